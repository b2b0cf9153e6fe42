import { expect, test } from './app'

test('who counts what is on the shelf signs in at the tills, scans and saves', async ({ phone }) => {
  const { page, top } = phone
  const scan = async (code: string) => {
    await phone.tap('扫一扫')
    await page.getByPlaceholder('输入编号').fill(code)
    await page.getByPlaceholder('输入编号').press('Enter')
    await phone.rest()
  }
  // Nobody of ours is known there.
  const letters: Record<string, string>[] = []
  page.on('request', request => request.url().includes('/cashier/') && letters.push(request.headers()))
  await phone.signIn('13800000003')

  await phone.open('pages/scanQrcode/login')
  await phone.fill('请输入员工编号', '1001')
  await phone.fill('请输入员工密码', 'wrong')
  await phone.tap('登录')
  await phone.sees('员工编号或密码错误')
  await phone.tap('确定')
  await phone.fill('请输入员工密码', '123456')
  await top.getByRole('button', { name: '登录' }).tap()
  await phone.isAt('pages/scanQrcode/scanQrcode')

  await phone.tap('保存')
  await phone.sees('请先扫描商品条码')
  await scan('6901234500024')
  await phone.sees('产品名称：原味薯片 75g')
  await phone.fill('请输入实盘库存', '35')
  // Another barcode has another count, and nobody has that one.
  await scan('6900000000000')
  await phone.sees('暂无此产品')
  await phone.tap('确定')
  await expect(top.getByPlaceholder('请输入实盘库存')).toHaveValue('')

  await scan('6901234500024')
  await phone.fill('请输入实盘库存', '35')
  // Their login ends, and what they have counted waits for them.
  await page.evaluate(() => localStorage.setItem('scanToken', '"old"'))
  await phone.tap('保存')
  await phone.isAt('pages/scanQrcode/login')
  await phone.fill('请输入员工编号', '1001')
  await phone.fill('请输入员工密码', '123456')
  await top.getByRole('button', { name: '登录' }).tap()
  await phone.isAt('pages/scanQrcode/scanQrcode')
  await phone.tap('保存')
  await phone.sees('操作成功')
  await phone.tap('确定')
  await phone.seesNo('产品条码')
  await scan('6901234500024')
  await phone.sees('产品库存：35')
  expect(letters.length).toBeGreaterThan(5)
  for (const letter of letters)
    expect([letter.token, letter.sign, letter.uuid]).toEqual(Array(3).fill(undefined))
})
