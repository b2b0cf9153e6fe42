import decodeQR from 'qr/decode.js'
import { expect, test, type Phone } from './app'

/** The pixels of a picture on the page, as a camera would see them. */
const photograph = (phone: Phone, name: string) =>
  phone.top.getByAltText(name).evaluate((image: HTMLImageElement) => {
    const canvas = document.createElement('canvas')
    canvas.width = image.naturalWidth / 2
    canvas.height = image.naturalHeight / 2
    const pen = canvas.getContext('2d')!
    pen.drawImage(image, 0, 0, canvas.width, canvas.height)
    const { data, width, height } = pen.getImageData(0, 0, canvas.width, canvas.height)
    return { data: Array.from(data), width, height }
  })

test('a friend gets the goods as a card with the way back to who sent it', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/product/goods?id=3630')
  const sent = phone.page.evaluate(
    () =>
      new Promise<{ title: string; href: string }>(resolve =>
        addEventListener('shared', event => resolve((event as CustomEvent).detail)),
      ),
  )
  await phone.top.getByLabel('分享', { exact: true }).tap()
  await phone.tap('微信好友')
  await phone.sees('好友收到的就是这样')
  await phone.tap('发送')
  const { title, href } = await sent
  await phone.seesNo('好友收到的就是这样')
  expect(href).toMatch(/\/#\/pages\/product\/goods\?id=3630&QRtype=goods&invite_code=800001$/)
  await phone.page.goto(href)
  await phone.sees(title.split('-')[1]!)
})

test('who follows a shared link keeps their place there, and signs up as brought along by its sender', async ({
  phone,
}) => {
  const { page, top } = phone
  const pages = () => page.evaluate(() => window.app.stack.map(({ route }) => route))
  const goods = 'pages/product/goods'
  const openSheet = async () => {
    await top.getByLabel('分享', { exact: true }).tap()
    await phone.sees('分享到')
  }
  await phone.open(`${goods}?id=3630&QRtype=goods&invite_code=800001`)
  await openSheet()
  await page.goBack()
  await phone.seesNo('分享到')
  await page.goForward()
  await openSheet()
  await phone.reload()
  await phone.isAt(goods)
  expect(await pages()).toEqual([goods])

  await phone.open('pages/notice/chat?goods={}&id=1')
  await phone.open('pages/user/order/addorder?data={}')
  await phone.sees('还没有选择要购买的商品')
  await page.goBack()
  await page.goBack()
  await phone.isAt(goods)

  await top.getByText('收藏', { exact: true }).tap()
  await phone.logIn('13900007777')
  await phone.isAt(goods)
  await phone.rest()
  await top.getByText('收藏', { exact: true }).dblclick()
  await phone.sees('取消收藏')
  const inviter = () => page.evaluate(() => JSON.parse(localStorage.getItem('userinfo')!).superior_id)
  await expect.poll(inviter).toBe(1)
})

test.describe('in the browser of WeChat', () => {
  test.use({ userAgent: 'MicroMessenger/8.0' })

  test('its own menu shares what the page tells it, and never the code of who has sent it before', async ({
    phone,
  }) => {
    await phone.page.addInitScript(() => {
      const told: Record<string, { title?: string }> = {}
      const invoke = (name: string, send: object, done: (answer: object) => void) => {
        told[name] = send
        done({ err_msg: `${name}:ok` })
      }
      Object.assign(window, { told, WeixinJSBridge: { invoke, on() {} } })
    })
    const told = () => phone.page.evaluate(() => JSON.stringify((window as unknown as { told: object }).told))
    await phone.signIn('13800000001')
    await phone.open('pages/product/goods?id=3630&invite_code=800004')
    await expect.poll(told).toContain('#/pages/product/goods?id=3630&invite_code=800001')
    await phone.top.getByLabel('分享', { exact: true }).tap()
    await phone.tap('微信朋友圈')
    await phone.sees('分享到朋友圈')
    expect(await told()).toContain('Dovena商城甄选好物')
  })

  test('a link that WeChat has added its words to loads from the address that its bridge is signed for', async ({
    phone,
  }) => {
    const { page } = phone
    await phone.open('pages/cart')
    const goods: string[] = []
    page.on('request', request => {
      if (request.url().includes('/corvex/product/goods?')) goods.push(request.url())
    })
    await page.goto(
      '/?from=singlemessage&isappinstalled=0&id=1&QRtype=goods#/pages/product/goods?id=3630&invite_code=800001',
    )
    await page.waitForURL('/#/pages/product/goods?id=1&QRtype=goods&id=3630&invite_code=800001')
    await phone.isAt('pages/product/goods')
    await phone.rest()
    expect(goods.map(url => new URL(url).searchParams.get('id'))).toEqual(['3630'])
    await page.goBack()
    await phone.isAt('pages/cart')
  })
})

test('a poster leads whoever scans it to the shared page, and never to another site', async ({
  phone,
  baseURL,
}) => {
  await phone.signIn('13800000001')
  const scanPoster = async (link: string) => {
    await phone.open(`pages/user/qrcode/qrcode?url=${encodeURIComponent(link)}`)
    const { data, ...size } = await photograph(phone, '海报')
    return decodeQR({ data: Uint8Array.from(data), ...size })
  }
  expect(await scanPoster(`https://evil.example/?${baseURL}/#/`)).toBe(
    `${baseURL}/#/pages/index?QRtype=user&invite_code=800001`,
  )
  const link = `${baseURL}/#/pages/product/goods?id=3630&QRtype=goods&invite_code=800001`
  expect(await scanPoster(link)).toBe(link)
  const download = phone.page.waitForEvent('download')
  await phone.tap('保存到相册')
  expect((await download).suggestedFilename()).toMatch(/\.jpg$/)
  await phone.sees('保存成功')
})

test('a new face, cut from a photo', async ({ phone }) => {
  await phone.signIn('13800000001')
  await phone.open('pages/user/portrait/portrait')
  await phone.tap('点击修改头像')
  const chooser = phone.page.waitForEvent('filechooser')
  await phone.tap('从相册选择')
  const photo =
    '<svg xmlns="http://www.w3.org/2000/svg" width="600" height="900"><path d="M150 0h300v300H150z" fill="blue"/></svg>'
  await (
    await chooser
  ).setFiles({
    name: 'photo.svg',
    mimeType: 'image/svg+xml',
    buffer: Buffer.from(photo),
  })
  await phone.page.getByLabel('裁剪图片').locator('img').waitFor()
  // Nobody is as quick as this one: the list of choices has only just closed.
  await phone.rest()
  const { mouse } = phone.page
  await mouse.move(200, 300)
  await mouse.down()
  await mouse.move(200, 600)
  await mouse.up()
  await phone.tap('确定')
  await phone.sees('头像已更新')
  const face = phone.top.getByLabel('头像').locator('img')
  const cut = await face.evaluate((image: HTMLImageElement) => {
    const pen = document.createElement('canvas').getContext('2d')!
    pen.drawImage(image, 0, 0, 100, 100)
    const blue = (x: number, y: number) => pen.getImageData(x, y, 1, 1).data[0]! < 128
    return [image.naturalWidth, image.naturalHeight, blue(50, 5), blue(50, 45), blue(50, 55), blue(20, 20)]
  })
  // The photo was drawn down to its upper edge, nothing is squeezed, and what was transparent is white.
  expect(cut).toEqual([500, 500, true, true, false, false])
})
