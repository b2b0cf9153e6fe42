/** Where money that was earned has gone, by the number that the server gives it. */
export const channels: Record<number, { name: string; account: string; icon: string }> = {
  1: { name: '微信', account: '微信零钱', icon: 'i-mingcute-wechat-fill text-#07c160' },
  2: { name: '支付宝', account: '支付宝余额', icon: 'i-mingcute-alipay-fill text-#1677ff' },
  3: { name: '消费券', account: '消费券', icon: 'i-fluent-emoji-flat-ticket' },
}
