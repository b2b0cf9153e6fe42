import { expect, test } from 'vitest'
import document from '../../docs/deployment.md?raw'
import { md5 } from './md5'
import { appKey, sign } from './signature'

// Whoever writes the real server goes by this document.

test('it signs a question as the app does', () => {
  const [, gateway, suffix] = /VITE_SOCKETURL=(\S+)`.*VITE_SIGN_SUFFIX=(\S+)`/.exec(document)!
  const [, key, path, fields, text, signed] =
    /^key +(\w+).*\nasked +POST (\S+) (.*)\ntext +(.*)\nsign +(\w+)/m.exec(document)!
  expect(key).toBe(appKey(gateway!, suffix!))
  expect(signed).toBe(sign(path!, JSON.parse(fields!), key!))
  expect(signed).toBe(md5(text!))
})

test('it names questions that the app does ask', () => {
  const files = import.meta.glob<string>('../api/*.ts', { query: '?raw', import: 'default', eager: true })
  const contract = Object.values(files).join()
  const named = document.match(/(GET|POST) \/[\w./]+(?=`)/g)!
  expect(named.filter(endpoint => !contract.includes(`'${endpoint}': `))).toEqual([])
})
