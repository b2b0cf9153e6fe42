import { expect, test } from './app'

const evil = 'https://evil.example'
const cover = 'position: fixed; inset: 0; z-index: 99999; width: 100vw; height: 100vh; background: red'

/** What somebody may write into a description or a document. None of it may run, leave or cover. */
const texts = [
  '<img src="x:" onerror="ran()"><svg onload="ran()"></svg><script>ran()</script>',
  `<iframe src="javascript:parent.ran()"></iframe><iframe srcdoc="<script>parent.ran()</script>"></iframe>`,
  `<meta http-equiv="refresh" content="0;url=${evil}"><base href="${evil}">`,
  `<style>.page { display: none }</style><div style="${cover}">盖</div><div class="fixed inset-0 z-9999">盖</div>`,
  '<input type="password" placeholder="支付密码"><textarea></textarea><p contenteditable>验证码</p>',
  `<button popovertarget="top">红包</button><div id="top" popover style="${cover}">盖</div>`,
]

const links = ['#', '//evil.example', ' HTTPS:evil.example', '/\\evil.example', `${evil}/#/pages/index`]

/** Addresses that somebody may send. */
const addresses = [
  'javascript:opener.ran()',
  'data:text/html,<script>parent.ran()</script>',
  evil,
  `http://localhost@evil.example/outside/official`,
]

test('nothing from outside runs, leaves the app or covers it', async ({ phone, baseURL }) => {
  const { page, top } = phone
  const left: string[] = []
  await page.exposeFunction('ran', () => left.push('ran'))
  page.on('popup', popup => left.push(popup.url()))
  page.on('request', request => request.url().startsWith(baseURL!) || left.push(request.url()))
  await phone.signIn('13800000001')
  await phone.open('pages/index')

  const content =
    texts.join('') + links.map((href, index) => `<p><a href="${href}">链接${index}</a></p>`).join('')
  await page.route(/article\/details\?|product\/goods\?/, async route => {
    const answer = await (await route.fetch()).json()
    await route.fulfill({ json: { ...answer, data: { ...answer.data, content } } })
  })
  for (const path of ['pages/article/details?id=14&title=协议', 'pages/product/goods?id=3630']) {
    await phone.open(path)
    const box = top.locator('.rich')
    await expect(box).toContainText('链接0')
    await expect(box.locator('input, textarea, [contenteditable]')).toHaveCount(0)
    const bar = (await top.getByLabel('返回').first().boundingBox())!
    const covered = ([x, y]: number[]) => Boolean(document.elementFromPoint(x!, y!)?.closest('.rich'))
    expect(await page.evaluate(covered, [bar.x + bar.width / 2, bar.y + bar.height / 2])).toBe(false)
    for (const [index, href] of links.entries()) {
      await box.getByText(`链接${index}`).dispatchEvent('click')
      if (href !== '#') await page.getByRole('button', { name: '取消' }).tap()
    }
    await phone.isAt(path.split('?')[0]!)
  }

  for (const address of addresses) {
    await phone.open(`pages/webView?type=fish&url=${encodeURIComponent(JSON.stringify(address))}`)
    await phone.isAt('pages/webView')
    await expect(top.locator('iframe')).toHaveCount(0)
  }
  // What these pages show is taken for ours.
  await phone.open(`pages/shopsys/aishops/qrcode?qrcode=${encodeURIComponent(`"${evil}/code.png"`)}`)
  await expect(top.getByText('长按二维码入群')).toBeVisible()
  await phone.open(`pages/user/xuexi/invites?url=${evil}/poster.jpg`)
  await expect(top.getByText('海报不存在')).toBeVisible()
  await phone.open('pages/user/auth/perfect?token=stranger&platform=app_weixin')
  await phone.isAt('pages/user/auth/auth')
  expect(left).toEqual([])
  phone.forgiveRefusals()
})
