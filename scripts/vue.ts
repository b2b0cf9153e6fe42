import type { Plugin } from 'vite'

/** Vue as a script that anything can run, and the file that holds it. */
let code = ''
let file = ''

/**
 * Code asks for Vue when it needs it. A text is made ready then, or in an idle moment before: a file that the phone has
 * kept stands there compiled. That one is written into the document, so that the app comes after it.
 */
const start = () => `
  window.vue = () => {
    if (!vue.parts)
      document.head.append(Object.assign(document.createElement('script'), { text: document.getElementById('vue').text }))
    return vue.parts
  }
  vue.file = '/${file}'
  try {
    vue.isKept = localStorage.getItem('corvex:vue') === JSON.stringify(vue.file)
  } catch {}
  if (vue.isKept) document.write('<script defer src="' + vue.file + '"><\\/script>')`

/** Code that puts what a file exports there instead, if it exports anything. */
function partsOf({ code }: { code: string }, place: string) {
  const [given, names = ''] = /export\s*\{([^}]*)\};?\s*$/.exec(code) ?? []
  return (
    given && `${code.slice(0, -given.length)}${place}={${names.replace(/([\w$]+) as ([\w$]+)/g, '$2:$1')}}`
  )
}

const nameOf = (file: string) => file.replace(/.*\//, '')

/**
 * Until a file that the document asks for begins to come, a slow network could have brought 30 KB more of the document.
 * So that brings Vue along, as a text. Later starts have it from a file: browsers keep those compiled, and texts not.
 */
export const vueAhead: Plugin = {
  name: 'vue-ahead',
  generateBundle: {
    order: 'pre',
    handler(_, bundle) {
      const chunks = Object.values(bundle).filter(file => file.type === 'chunk')
      const vue = chunks.find(({ name }) => name === 'vue')!
      const helpers = chunks.find(({ name }) => name === 'rolldown-runtime')!
      file = vue.fileName
      const [parts, tools] = [partsOf(vue, 'vue.parts'), partsOf(helpers, 'vue.parts.helpers')]
      code = `vue.parts||(()=>{${parts}})(),(()=>{${tools}})()`
      if (!parts || !tools || vue.imports.length || /<\/?script/.test(code))
        this.error("Vue doesn't fit into the document.")
      vue.code = code
      delete bundle[helpers.fileName]

      const sources: Record<string, string> = {
        [nameOf(file)]: 'vue()',
        [nameOf(helpers.fileName)]: 'vue().helpers',
      }
      for (const chunk of chunks) {
        chunk.imports = chunk.imports.filter(needed => !(nameOf(needed) in sources))
        chunk.code = chunk.code.replace(
          /import\s*\{([^}]*)\}\s*from\s*"\.\/([^"]+)";?/g,
          (whole, parts: string, from: string) =>
            from in sources ? `const{${parts.replaceAll(' as ', ':')}}=${sources[from]};` : whole,
        )
        const missed = Object.keys(sources).find(name => chunk.code.includes(name))
        if (missed) this.error(`${chunk.fileName} takes ${missed} in a way that isn't known here.`)
      }
    },
  },
  transformIndexHtml: (html, { bundle }) =>
    bundle &&
    html
      .replace('<head>', head => `${head}<script>${start()}</script>`)
      // Phones need no indentation, and no comments.
      .replace(/\n(\s|\/\/.*|<!--.*-->)+/g, '\n')
      .replace(
        '</body>',
        end =>
          `<script type="text/plain" id="vue">${code}</script>` +
          `<script>vue.isKept || window.requestIdleCallback?.(vue)</script>${end}`,
      ),
}
