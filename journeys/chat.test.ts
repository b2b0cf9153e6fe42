import { expect, test, type Phone } from './app'

const write = async ({ top }: Phone, text: string) => {
  await top.getByLabel('消息').fill(text)
  await top.getByLabel('发送').tap()
}

test('a shop answers what it is asked about its goods', async ({ phone }) => {
  const { top, page } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/product/goods?id=401')
  await phone.tap('客服')
  await phone.sees('山野茶铺-在线')
  await phone.tap('发送商家')
  await phone.seesNo('发送商家')
  await phone.sees(/有现货的/)

  await write(phone, '<i>多久发货</i>[微笑]')
  await phone.sees('<i>多久发货</i>')
  await expect(top.getByAltText('[微笑]').last()).toBeVisible()
  await phone.sees(/付款后48小时内发出/)

  await top.getByLabel('更多').tap()
  await phone.tap('订单')
  await phone.tap('发送订单')
  await phone.sees('订单详情：')
  await phone.sees(/我这就帮您查一下/)

  await page.goBack()
  await phone.open('pages/notice/notice')
  await phone.sees(/我这就帮您查一下/)
  await phone.tap('山野茶铺')
  await phone.sees('掌柜的，这款适合送长辈吗？')
})

test('pictures and voice messages arrive', async ({ phone }) => {
  const { top, page } = phone
  await phone.signIn('13800000001')
  const greeted = page.waitForResponse('**/chat/shake')
  await phone.open('pages/notice/chat?shop_id=4&status=1')
  await phone.sees('周六十一点半，店门口见')
  await phone.sees(/-离线/)
  await greeted
  await phone.control('say', { from: 4, to: 1, text: '我已经出门了' })
  await phone.sees(/-在线/)
  // What only newer builds can say.
  const message = { type: 'film', content: {} }
  await phone.control('sendFrame', { user: 1, frame: { type: 'chat', form: { id: 4 }, message } })
  await phone.sees('[未知类型消息]')

  await phone.control('answerNext', { path: '/corvex/common/uploadData', code: 0, msg: '上传失败' })
  const album = page.waitForEvent('filechooser')
  await top.getByLabel('更多').tap()
  await phone.seesNo('订单')
  await phone.tap('照片')
  await (await album).setFiles({ name: '票.png', mimeType: 'image/png', buffer: await page.screenshot() })
  const failed = top.getByLabel('发送失败')
  await expect(failed).toBeVisible()
  await phone.reload()
  await failed.tap()
  const picture = top.getByAltText('图片').last()
  await expect(picture).toHaveAttribute('src', /^http.*\/cdn\/upload\/\w+\.png$/)

  await top.getByLabel('语音').tap()
  await phone.rest()
  const talk = top.getByText('按住 说话')
  await talk.hover()
  await page.mouse.down()
  await phone.sees('1″')
  await page.mouse.up()
  const voice = top.getByRole('button', { name: /^1″$/ })
  // It is over soon: to look now and then could miss it.
  await Promise.all([voice.locator('.animate-pulse').waitFor(), voice.tap()])
})

test('what the keyboard still holds is sent, and Enter sends nothing that is being put together', async ({
  phone,
}) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/notice/chat?shop_id=4&status=1')
  const field = top.getByLabel('消息')
  const keyboard = await page.context().newCDPSession(page)
  const hold = (text: string) =>
    keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })

  await field.tap()
  await keyboard.send('Input.insertText', { text: '我到了，' })
  await hold('ok')
  await top.getByLabel('发送').tap()
  await phone.sees('我到了，ok')
  // Some keyboards bring the word once more.
  await keyboard.send('Input.insertText', { text: 'ok' })
  await expect(field).toHaveValue('')
  await hold('see you')
  await page.keyboard.press('Enter')
  await phone.sees('see you')
  await expect(field).toHaveValue('')

  await field.fill('zai')
  // Safari tells of the key that has ended a word after that has ended.
  await field.dispatchEvent('compositionend', { data: 'zai' })
  await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 })
  await expect(field).toHaveValue('zai')
})

test('a photo arrives upright and without its place, a long screenshot can be read', async ({ phone }) => {
  const { page, top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/notice/chat?shop_id=4&status=1')
  await phone.sees('周六十一点半，店门口见')
  const draw = async (width: number, height: number, type: string) => {
    const drawn = await page.evaluate(
      ([width, height, type]) => {
        const canvas = Object.assign(document.createElement('canvas'), { width, height })
        return canvas.toDataURL(type)
      },
      [width, height, type] as const,
    )
    return Buffer.from(drawn.split(',')[1]!, 'base64')
  }
  const send = async (name: string, mimeType: string, buffer: Buffer) => {
    await top.getByLabel('更多').tap()
    await phone.rest()
    const album = page.waitForEvent('filechooser')
    await phone.tap('照片')
    await (await album).setFiles({ name, mimeType, buffer })
  }
  const arrived = async (count: number) => {
    const picture = top.getByAltText('图片').nth(count)
    await expect(picture).toHaveAttribute('src', /\/cdn\/upload\//)
    const [address] = (await picture.getAttribute('src'))!.split('?')
    const file = await (await page.request.get(address!)).body()
    const size = await page.evaluate(async address => {
      const image = Object.assign(new Image(), { src: address })
      await image.decode()
      return [image.naturalWidth, image.naturalHeight]
    }, address!)
    return { file, size }
  }
  const before = await top.getByAltText('图片').count()

  // Its first note tells that it lies on its side.
  const notes = Buffer.from('4d4d002a00000008000101120003000000010006000000000000', 'hex')
  const place = Buffer.from('34.7479,113.7656')
  const camera = Buffer.concat([Buffer.from([0xff, 0xe1, 0, 50]), Buffer.from('Exif\0\0'), notes, place])
  const photo = await draw(400, 300, 'image/jpeg')
  const taken = Buffer.concat([photo.subarray(0, 2), camera, photo.subarray(2)])
  await send('家.jpg', 'image/jpeg', taken)
  const { file, size } = await arrived(before)
  expect(size).toEqual([300, 400])
  expect(file.includes(place)).toBe(false)

  await send('长图.png', 'image/png', await draw(1080, 10_000, 'image/png'))
  expect((await arrived(before + 1)).size).toEqual([1080, 10_000])
  await send('全景.png', 'image/png', await draw(8000, 3200, 'image/png'))
  expect((await arrived(before + 2)).size).toEqual([4000, 1600])

  await send('合同.jpg', 'image/jpeg', Buffer.from('%PDF-1.7'))
  await phone.sees('这张图片打不开，换一张吧')
})

test('a picture that could not be sent is gone after a logout, whatever was looked at since', async ({
  phone,
}) => {
  const chat = 'pages/notice/chat?shop_id=4&status=1'
  await phone.signIn('13800000001')
  await phone.open(chat)
  await phone.control('answerNext', { path: '/corvex/common/uploadData', code: 0, msg: '上传失败' })
  const album = phone.page.waitForEvent('filechooser')
  await phone.top.getByLabel('更多').tap()
  await phone.tap('照片')
  const picture = { name: '票.png', mimeType: 'image/png', buffer: await phone.page.screenshot() }
  await (await album).setFiles(picture)
  await expect(phone.top.getByLabel('发送失败')).toBeVisible()

  await phone.page.goto('/#/pages/user/setting/setting')
  await phone.reload()
  await phone.tap('退出当前账户')
  await phone.tap('确认')
  await phone.isAt('pages/user/auth/phone')
  await phone.logIn('13800000001')
  await phone.isAt('pages/index')
  await phone.open(chat)
  await phone.sees('周六十一点半，店门口见')
  await expect(phone.top.getByLabel('发送失败')).toHaveCount(0)
})

test('the message centre keeps count', async ({ phone }) => {
  const { top } = phone
  await phone.signIn('13800000001')
  await phone.open('pages/notice/notice')
  await phone.sees('3条 未读消息')
  await phone.control('say', { from: 3, to: 1, text: '给您留了一饼' })
  await phone.sees('4条 未读消息')
  await phone.sees('给您留了一饼')
  await phone.swipe('山野茶铺', -150)
  await top.locator('li', { hasText: '山野茶铺' }).getByText('删除').tap()
  await phone.seesNo('山野茶铺')
  await phone.sees('2条 未读消息')
  await top.getByLabel('全部已读').tap()
  await phone.tap('确定')
  await phone.sees('全部已读')
  await phone.sees('没有未读消息')
})

test('a message is heard where only a player that was made within a tap can be', async ({ phone }) => {
  const { page } = phone
  await page.addInitScript(() => {
    const made = new WeakSet<object>()
    window.Audio = class extends Audio {
      constructor(src?: string) {
        super(src)
        if (event?.type === 'click') made.add(this)
      }
    }
    HTMLMediaElement.prototype.play = async function () {
      document.body.dataset.heard = made.has(this) ? this.src : 'nothing'
    }
  })
  await phone.signIn('13800000001')
  // What is said before the gateway knows them shows without a sound.
  const greeted = page.waitForResponse('**/chat/shake')
  await phone.open('pages/notice/notice')
  await phone.sees('3条 未读消息')
  await greeted
  await page.locator('body').dispatchEvent('click')
  await phone.control('say', { from: 3, to: 1, text: '给您留了一饼' })
  await expect(page.locator('body')).toHaveAttribute('data-heard', 'nothing')
  await phone.tap('消息中心')
  await phone.control('say', { from: 3, to: 1, text: '还有一壶' })
  await expect(page.locator('body')).toHaveAttribute('data-heard', /chat/)
})
