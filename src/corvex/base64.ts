/** Base64 over UTF-8: any text comes back as it was. */
export const encode = (text: string) =>
  btoa(Array.from(new TextEncoder().encode(text), byte => String.fromCharCode(byte)).join(''))

export const decode = (text: string) =>
  new TextDecoder().decode(Uint8Array.from(atob(text), letter => letter.charCodeAt(0)))
