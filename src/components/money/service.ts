import { choose } from '@/platform/feedback'
import { services, type Service } from '@/platform/payment'

const names: Record<Service, string> = { wxpay: '微信', alipay: '支付宝' }

/** Asks by which of the payment services somebody wants to pay, if at all. */
export const chooseService = async (): Promise<Service | undefined> =>
  services[await choose({ title: '选择支付类型', items: services.map(service => names[service]) })]
