import prettier from 'eslint-config-prettier'
import vue from 'eslint-plugin-vue'
import typescript from 'typescript-eslint'

/** The folders of `src/`, from the ground up. Nothing imports from above its own layer. */
const layers = [['api'], ['platform'], ['corvex', 'store'], ['ui'], ['components'], ['pages']]

const forbid = (files, regex, message) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns: [{ regex, message }] }] },
})

/** A browser too old for one of these doesn't run the file that holds it. */
const looksBehind = {
  selector: 'Literal[regex.pattern=/\\(\\?<[=!]/]',
  message: 'Safari looks behind in patterns only since 16.4.',
}

const phoneClock = {
  selector: `CallExpression[callee.object.name='Date'][callee.property.name='now'], NewExpression[callee.name='Date'][arguments.length=0]`,
  message:
    'Many phones have the wrong time. That of the server is `now()` in platform/clock, and `performance.now()` measures how long something takes.',
}

const wayOut = {
  selector:
    "CallExpression[callee.object.name='location'][callee.property.name=/^(assign|replace)$/], AssignmentExpression[left.object.name='location']:not([right.quasis.0.value.raw='tel:'])",
  message:
    'What has just closed may stop the browser on its way: `leaveApp` in platform/outside waits for that.',
}

/** Real storages hold what the build leaves for them: see `src/static/pictures.ts`. */
const sandboxFile = {
  selector: ':matches(Literal[value=/^.demo./], TemplateElement[value.raw=/^.demo./])',
  message: 'Only the sandbox has this. The pictures of the app itself are an appstc().',
}

const tap = 'VAttribute[key.name.name=/^(on|to)$/]'

/** Within a form, a button sends that unless it says otherwise. One that does something else when it is tapped has to. */
const sender = button => ({
  selector: `${button}:not(:has(VAttribute[key.name='type']))`,
  message: 'Within a form, it would send that: give it type="button".',
})

const deafField = {
  selector: 'VElement[name=/^(input|textarea)$/] > VStartTag > VAttribute[key.name.name="model"]',
  message:
    'It misses a word that the keyboard still holds: `fieldOf` in ui/forms/kinds fills in what people see.',
}

const lostItem = {
  selector:
    'VElement[name=/^(li|article|section|header|h[1-6])$/] > VStartTag > VAttribute:matches([key.name.name="to"], [key.name="role"][value.value=/^(link|button)$/])',
  message:
    'Whoever hears the app would no longer learn that it is an item or a title: put it on a <div> within.',
}

/** What templates may not hold. Of two rules for a file the last one counts, so each brings all of it. */
const inTemplates = (files, button) => ({
  files,
  rules: { 'vue/no-restricted-syntax': ['error', sender(button), deafField, lostItem, phoneClock] },
})

export default typescript.config(
  { ignores: ['dist', 'node_modules', 'looks', 'test-results'] },
  ...typescript.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.vue'],
    languageOptions: { parserOptions: { parser: typescript.parser } },
  },
  {
    rules: {
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'no-console': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
    },
  },
  {
    files: ['src/**/*.{ts,vue}'],
    rules: { 'no-restricted-syntax': ['error', looksBehind, phoneClock, sandboxFile, wayOut] },
  },
  {
    files: ['src/settings.ts', 'src/**/{*.,}demo.{ts,vue}'],
    rules: { 'no-restricted-syntax': ['error', looksBehind, phoneClock] },
  },
  // What only concerns the phone goes by its clock.
  {
    files: ['src/platform/{clock,request,storage}.ts', 'src/ui/forms/countdown.ts', '**/*.test.ts'],
    rules: { 'no-restricted-syntax': ['error', looksBehind] },
  },
  inTemplates(['src/**/*.vue'], `VElement[name='form'] VElement[name='button']:has(${tap})`),
  // Pieces of any page, and of forms, end up within the forms of others.
  {
    ...inTemplates(
      ['src/ui/**/*.vue', 'src/components/{address,map,registration}/**/*.vue'],
      `VElement[name='button']:not(VElement[name='form'] :not(:has(${tap})))`,
    ),
    ignores: ['src/ui/shell/**', '**/*.demo.vue'],
  },
  ...layers.slice(0, -1).map((folders, level) => {
    const above = layers.slice(level + 1).flat()
    return forbid(
      folders.map(folder => `src/${folder}/**`),
      // The page table, `src/pages.ts`, is there for all.
      `^(@|[./]+)/(?!pages$)(${above.join('|')})(/|$)|/sandbox/`,
      `${folders.join(' and ')} lie below: ${above.join(', ')} may use them, not the other way round.`,
    )
  }),
  forbid(
    ['src/pages/**'],
    '^@/pages/|^[.]|/sandbox/',
    'A page imports no page: what several need lives in components/ or store/.',
  ),
  prettier,
)
