// Addresses that the apps of marketplaces follow: each with its own scheme before the link.

export const pinduoduoApp = (link: string) => `pinduoduo://com.xunmeng.pinduoduo/${link}`

/** The app takes its parameters as they stand, without any encoding of ours. */
export const jdApp = (link: string) =>
  `openapp.jdmobile://virtual?params=${JSON.stringify({
    category: 'jump',
    des: 'm',
    url: link,
    keplerID: '0',
    keplerFrom: '1',
    kepler_param: { source: 'kepler-open', otherData: { mopenbp7: '0' }, channel: '' },
    union_open: 'union_cps',
  })}`
