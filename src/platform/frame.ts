/** What a page from outside may do in its frame. One from the app's own server would see all that the app stores. */
export const frameRights = (address: string) =>
  [
    'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads',
    ...(new URL(address, location.href).origin === location.origin ? [] : ['allow-same-origin']),
  ].join(' ')
