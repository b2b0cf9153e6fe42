import { choose } from '@/platform/feedback'
import { services, type Service } from '@/platform/payment'

const names: Record<Service, string> = { wxpay: '微信', alipay: '支付宝' }
export const serviceIcons: Record<Service, string> = {
  wxpay: 'i-mingcute-wechat-pay-fill text-#07c160',
  alipay: 'i-mingcute-alipay-fill text-#1677ff',
}

/** Asks by which of the payment services somebody wants to pay, if at all. */
export const chooseService = async (): Promise<Service | undefined> =>
  services[
    await choose({
      title: '选择支付类型',
      items: services.map(service => names[service]),
      icons: services.map(service => serviceIcons[service]),
    })
  ]
