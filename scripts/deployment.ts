import type { Plugin } from 'vite'

/** Without one of these, a part of the app fails, or asks for what only the sandbox has. */
const needed = [
  'VITE_CDNURL',
  'VITE_SOCKETURL',
  'VITE_SIGN_SUFFIX',
  'VITE_STREAMURL',
  'VITE_LINKURL',
  'VITE_CASHIERURL',
  'VITE_APPID',
  'VITE_ALIPAYID',
  'VITE_OFFICIALURL',
  'VITE_BUSINESSURL',
  'VITE_UPDATEURL',
  'VITE_SHANGWUURL',
  'VITE_GAMEURL',
  'VITE_DOWNLOADURL',
  'VITE_PROMOTIONURL',
  'VITE_ACCOUNTURL',
  'VITE_PICKERURL',
  'VITE_TIANDITUURL',
  'VITE_RECHARGE_PICTURE',
  'VITE_PROMOTION_PICTURES',
  'VITE_DEMO_VIDEO',
]

/** A build for a real server tells what it lacks. */
export const deployment: Plugin = {
  name: 'deployment',
  apply: 'build',
  configResolved({ env, logger }) {
    const missing = needed.filter(name => env[name] === undefined)
    if (env.VITE_APPURL && missing.length)
      logger.warn(`These settings are missing (see docs/deployment.md): ${missing.join(', ')}`)
  },
}
