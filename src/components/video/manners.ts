/** How videos are told of, and what people can do about them. */
export const manners = {
  /** In the feed. */
  feed: {
    /** Lines of text. */
    lines: 'line-clamp-2',
    /** A merchant shows as the shop, not in person. */
    asShop: false,
    /** Whom one follows can be left again here. */
    unfollows: false,
    /** One without words can be liked and shared, and talked about even where the server has turned that off. */
    always: true,
    /** A bar tells how far it is, and moves it. */
    seeks: true,
    /** Its sound waits for a touch, also where it could play at once. */
    silent: false,
  },
  /** In a pane of its own. */
  pane: {
    lines: 'line-clamp-3',
    asShop: true,
    unfollows: true,
    always: false,
    seeks: false,
    silent: true,
  },
}

export type Manner = (typeof manners)[keyof typeof manners]
