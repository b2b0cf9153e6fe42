import { askAlipay } from './bridge'
import { environment } from './environment'
import { present } from './feedback'

/**
 * What the code says that is held before the camera: a QR code or the bars on goods. Nothing when the user turns back.
 * `bars` is for those alone: whatever WeChat tells beside their number is left out.
 */
export const scan = ({ bars = false } = {}) => scanners[environment](bars).catch(byCamera)

const byCamera = () => present<string>('Scanner')

const scanners = {
  phone: byCamera,

  async wechat(bars: boolean) {
    const { scanQRCode } = await (await import('./wechat')).openBridge()
    return new Promise<string | undefined>((resolve, reject) =>
      scanQRCode({
        needResult: 1,
        scanType: ['qrCode', 'barCode'],
        // Bars come with the name of their kind before them.
        success: ({ resultStr }) =>
          resolve((bars && resultStr.split(',')[1]) || resultStr.replace(/^(CODE|EAN|UPC)_\w+,/, '')),
        cancel: () => resolve(undefined),
        fail: reject,
      }),
    )
  },

  async alipay() {
    const { codeContent, qrCode } = await askAlipay('scan', { type: 'qr' })
    return codeContent ?? qrCode
  },
}
