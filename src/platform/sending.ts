import { isOwn } from './request'
import { timeout, tokenHeader } from './wire'

/**
 * Sends a large file, however long that takes, and tells how far it is, in bytes. Given up is only what has stopped
 * moving. Brings the HTTP status, 0 when the server wasn't reached.
 */
export function sendLarge(
  url: URL,
  form: FormData,
  { tell, signal }: { tell: (sent: number, total: number) => void; signal: AbortSignal },
) {
  const request = new XMLHttpRequest()
  let patience: ReturnType<typeof setTimeout>
  const wait = () => {
    clearTimeout(patience)
    patience = setTimeout(() => request.abort(), timeout)
  }
  return new Promise<number>(resolve => {
    request.upload.onprogress = ({ loaded, total }) => {
      wait()
      tell(loaded, total)
    }
    request.onloadend = () => {
      clearTimeout(patience)
      resolve(request.status)
    }
    signal.addEventListener('abort', () => request.abort())
    request.open('POST', url)
    for (const [name, value] of Object.entries(isOwn(url) ? tokenHeader() : {}))
      request.setRequestHeader(name, value)
    wait()
    request.send(form)
  })
}
