/** What somebody searches for: every word has to be somewhere, in capitals or not. */
export const fits = (search = '', ...texts: string[]) =>
  search
    .toLowerCase()
    .split(/\s+/)
    .every(word => texts.some(text => text.toLowerCase().includes(word)))
