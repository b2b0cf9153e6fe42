/** What a page from outside may do in its frame. One from the app's own server would see all that the app stores. */
export function frameRights(address: string) {
  const { origin } = Object.assign(document.createElement('a'), { href: address })
  const rights = 'allow-scripts allow-forms allow-popups allow-popups-to-escape-sandbox allow-downloads'
  return origin === location.origin ? rights : `${rights} allow-same-origin`
}
