import { expect, test, type Phone } from './app'

async function putAside(phone: Phone, ...goods: number[]) {
  for (const id of goods) {
    await phone.open(`pages/product/goods?id=${id}`)
    await phone.tap('加入购物车')
    await phone.tap('完成')
    await phone.sees('已加入购物车')
  }
}

test('the cart tells what changed, and settles what is chosen', async ({ phone }) => {
  const { page, top } = phone
  // Not every server names what is empty.
  await phone.control('leaveOut')
  await putAside(phone, 1, 501)
  await phone.control('restock', { goods: 1, price: '199.00', stock: 5 })
  await phone.control('restock', { goods: 501, price: '1.00', stock: 0 })
  await phone.open('pages/cart')
  await phone.sees('购物车（共2件宝贝）')
  await phone.sees('比加入时降￥100.00')
  await phone.sees('已售罄')

  await top.getByRole('spinbutton').fill('9')
  await phone.sees('数量不能超过库存 5 件')
  await expect(top.locator('footer')).toContainText('995.00')

  await phone.tap('去结算')
  await phone.isAt('pages/user/auth/phone')
  await page.goBack()
  await phone.reload()
  await expect(top.locator('footer')).toContainText('995.00')
})

test('lines are removed, and moved to the favourites', async ({ phone }) => {
  await phone.signIn('13800000001')
  await putAside(phone, 1, 701)
  await phone.open('pages/cart')
  await phone.tap('管理')
  await phone.top.getByRole('checkbox', { name: '降噪蓝牙耳机' }).tap()
  await phone.tap('删除')
  await phone.sees('购物车（共1件宝贝）')
  await phone.tap('全选')
  await phone.tap('移动关注')
  await phone.sees('哎呀，购物车空空如也！')
  await phone.tap('全选')
  await phone.sees('购物车没有任何宝贝，马上去选一个心仪的宝贝吧~')
})
