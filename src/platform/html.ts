/**
 * HTML that is only read: nothing in it loads or acts. It is no document of its own, as browsers never give one back in
 * which a video with controls stands.
 */
export const readHtml = (html: string) =>
  Object.assign(document.createElement('template'), { innerHTML: html }).content
