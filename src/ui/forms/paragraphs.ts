export const escapeHtml = (text: string) =>
  text.replace(/[&<>]/g, sign => ({ '&': '&amp;', '<': '&lt;', '>': '&gt;' })[sign]!)

/** Lines as HTML. Where somebody has deleted everything, browsers leave a line break: that is nothing. */
export const paragraphs = (text: string) =>
  text
    .trim()
    .split('\n')
    .map(line => line.trimEnd())
    .map(line => line && `<p>${escapeHtml(line)}</p>`)
    .join('')

/** Is it nothing but such lines? Any other HTML may show what lies elsewhere, and tell its owner who reads it. */
export const areParagraphs = (html: unknown): html is string =>
  typeof html === 'string' && /^(<p>([^<>&]|&(amp|lt|gt);)+<\/p>)+$/.test(html)

/** The lines that such HTML has come from. */
export const linesOf = (html: string) =>
  [...new DOMParser().parseFromString(html, 'text/html').querySelectorAll('p')]
    .map(({ textContent }) => textContent)
    .join('\n')
