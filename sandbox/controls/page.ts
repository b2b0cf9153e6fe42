import { pageHead } from '../http'
import { papers } from '../papers'

type Fields = Record<string, unknown>

/** A field without a value of its own is a number that may be left out. */
function field([name, value]: [string, unknown]) {
  if (typeof value === 'boolean')
    return `<label><input type="checkbox" name="${name}" ${value ? 'checked' : ''}> ${name}</label>`
  const kind = value === null || typeof value === 'number' ? 'number' : typeof value
  const text = kind === 'object' ? JSON.stringify(value) : String(value ?? '')
  return `<label>${name} <input type="${kind}" name="${name}" value="${text.replaceAll('"', '&quot;')}"></label>`
}

const form = ([name, { title, fields }]: [string, { title: string; fields: object }]) => `
  <form id="${name}">
    <h2>${title}</h2>
    ${Object.entries(fields as Fields)
      .map(field)
      .join('\n    ')}
    <button>${name}</button>
    <output></output>
  </form>`

const list = (links: Record<string, string>) =>
  Object.entries(links)
    .map(([name, url]) => `<a href="/#${url.replaceAll('&', '&amp;')}">${name}</a>`)
    .join('\n  ')

/** A plain page with the codes that were sent, the pages that nothing leads to, and a form for every deed. */
export const controlsPage = (
  deeds: Record<string, { title: string; fields: object }>,
  links: Record<string, string>,
) => `${pageHead('演示世界')}
<style>
  body { max-width: 720px; margin: 0 auto; padding: 16px; background: #f6f6f6; color: #1f1f1f; font: 15px/1.6 system-ui, sans-serif }
  section, form { margin: 12px 0; padding: 16px; border-radius: 12px; background: #fff }
  h1 { font-size: 20px } h2 { margin: 0 0 8px; font-size: 16px }
  label { display: inline-block; margin: 0 12px 8px 0; color: #666 }
  input { padding: 4px 8px; border: 1px solid #ddd; border-radius: 6px; font: inherit }
  input[type=number] { width: 90px } input[type=object] { width: 320px }
  button { padding: 5px 18px; border: 0; border-radius: 99px; background: #fe5400; color: #fff; font: inherit }
  a { display: inline-block; margin: 0 16px 8px 0; color: #fe5400 }
  output { display: block; color: #999; font-size: 13px; overflow-wrap: anywhere }
  td { padding-right: 20px } td:first-child { font: 600 18px monospace }
</style>
<h1>演示世界</h1>
<p><a href="/sandbox/counters">各门店的收款码和收银台</a></p>
<section>
  <h2>短信验证码</h2>
  <table id="codes"></table>
  <p>888888 始终有效。演示用户：13800000001 会员，13800000002 新用户，13800000003 商家，13800000004 好友。
  登录密码 dovena123，支付密码 123456。</p>
</section>
<section>
  <h2>只能按地址打开的页面</h2>
  ${list(links)}
</section>
<section>
  <h2>证件样张（存到相册，入驻时可以识别）</h2>
  ${Object.entries(papers)
    .map(([name, { title }]) => `<a href="/sandbox/papers/${name}" download="${name}.jpg">${title}</a>`)
    .join('\n  ')}
</section>
${Object.entries(deeds).map(form).join('')}
<script>
  const read = ({ name, value, checked }, kind) =>
    kind === 'checkbox' ? checked : kind === 'string' || !value ? value || undefined : JSON.parse(value)
  for (const form of document.forms)
    form.onsubmit = async event => {
      event.preventDefault()
      const output = form.querySelector('output')
      try {
        const fields = [...form.querySelectorAll('input')].map(input => [input.name, read(input, input.getAttribute('type'))])
        const answer = await fetch('/sandbox/' + form.id, {
          method: 'POST',
          headers: { 'Content-Type': 'application/json' },
          body: JSON.stringify(Object.fromEntries(fields)),
        })
        output.textContent = (answer.ok ? '完成 ' : '未完成 ') + (await answer.text()).replace(/^null$/, '')
      } catch (error) {
        output.textContent = error
      }
    }
  async function showCodes() {
    const codes = await (await fetch('/sandbox/codes')).json()
    document.getElementById('codes').replaceChildren(
      ...codes.slice(0, 8).map(({ code, mobile, event, createtime }) => {
        const row = document.createElement('tr')
        for (const text of [code, mobile, event, new Date(createtime * 1000).toLocaleTimeString()])
          row.insertCell().textContent = text
        return row
      }),
    )
  }
  showCodes()
  setInterval(() => document.hidden || showCodes().catch(() => {}), 2000)
</script>
</html>`
