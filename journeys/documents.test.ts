import { expect, test } from './app'

test('a document opens by its id, and what is made to be shared goes to friends', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/article/details?id=14&title=服务协议')
  await phone.sees('一、服务内容')
  await expect(phone.top.getByLabel('发送给微信好友')).toHaveCount(0)
  await phone.tap('《未成年人保护》')
  await phone.sees('给家长的建议')

  await phone.open('pages/article/details?id=145&title=商家入驻须知')
  await expect(phone.top.locator('video')).toHaveJSProperty('readyState', 4)
  await phone.top.getByLabel('发送给微信好友').tap()
  await phone.sees('查看商家新手教程，更快更迅速的,了解商家入驻流程。')
})

test('a document that is gone says so', async ({ phone }) => {
  await phone.open('pages/article/details?id=9999&title=公告')
  await phone.sees('内容不存在或已下架')
})

const rights = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads'

/** What an editor may have written, and what is shown of it. */
const rewritten: [string, string][] = [
  [
    `<IMG width="900" class='big' SRC='/uploads/a.png' onerror="x()">`,
    '<img alt="" style="display: block; max-width: 100%;" src="CDN/uploads/a.png?w=1000" loading="lazy">',
  ],
  [
    '<video poster="/p.png" src="/a.mp4">旧</video>',
    '<video style="width: 100%;" controls="" width="350" src="/a.mp4">旧</video>',
  ],
  [
    '<iframe class="note-video-clip" src="/outside/official" width="640" srcdoc="x"></iframe>',
    `<iframe class="note-video-clip" sandbox="${rights}" allowfullscreen="" src="/outside/official"></iframe>`,
  ],
  ['<img alt="无"><img src="">', '<img alt="无"><img src="">'],
  ['<video><source src="/b.mp4"></video>', '<video><source src="/b.mp4"></video>'],
  ['<a href="javascript:x()" onclick="x()">去</a><script>x()</script>', '<a>去</a>'],
]

test('pictures and videos fit the phone, and nothing in a document acts', async ({ phone, baseURL }) => {
  const content = rewritten.map(([written]) => `<p>${written}</p>`).join('')
  await phone.page.route('**/article/details?*', route =>
    route.fulfill({ json: { code: 1, msg: '', data: { content } } }),
  )
  await phone.open('pages/article/details?id=1')
  await phone.sees('去')
  const shown = await phone.top.locator('.document p').evaluateAll(parts => parts.map(part => part.innerHTML))
  expect(shown).toEqual(rewritten.map(([, html]) => html.replace('CDN', `${baseURL}/cdn`)))
  phone.forgiveRefusals()
})
