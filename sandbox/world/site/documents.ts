import { existsSync, readFileSync } from 'node:fs'
import { marked } from 'marked'
import type { Article } from '../../../src/api/article'

/** The documents of the platform lie in a folder as Markdown, by id: a title, a line that sums it up, and the text. */
export function findDocument(id: number): Article | undefined {
  const file = new URL(`../../documents/${Math.trunc(id)}.md`, import.meta.url)
  if (!existsSync(file)) return
  const parts = marked.lexer(readFileSync(file, 'utf8'))
  const textOf = (type: string) => (parts.find(part => part.type === type) as { text: string }).text
  return { id, title: textOf('heading'), description: textOf('paragraph'), content: marked.parser(parts) }
}
