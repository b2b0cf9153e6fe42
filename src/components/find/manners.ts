/** How posts show in the find feed, and among those of shops. */
export const manners = {
  feed: {
    /** Lines of text. */
    lines: 'line-clamp-3',
    /** An even number of pictures stands two in a row. */
    pairs: true,
    /** What is said of those who saw a live room that is over. */
    watched: '在看',
    /** The picture of a person follows them, and that of a shop leads there. */
    opensProfile: false,
  },
  shops: { lines: 'line-clamp-2', pairs: false, watched: '看过', opensProfile: true },
}

export type Manner = (typeof manners)[keyof typeof manners]
