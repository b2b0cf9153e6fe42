/*
 * Answers what the app asks about people who post: their profile, the people around them, follows,
 * likes, followed shops and the picture behind their page. The app names people by a public
 * number, which is turned into a person first; the world's own ids are used from there on. An
 * unknown number ends in refuse, which throws, so the lines after it can count on a person.
 * Replies on follows and likes are 1 or 0, taken from what the switch returns.
 */
import type { ProfileApi } from '../../src/api/profile'
import { refuse } from '../outcome'
import { type Answers, pagedAs } from '../question'
import { arePictures } from '../uploads'
import { followedShops, switchFollow } from '../world/find/follows'
import { switchLike } from '../world/find/likes'
import { visiblePost } from '../world/find/posts'
import { numberOf, personByNumber, profileRecord, profilesAround } from '../world/find/profiles'
import { groundOf, layGround, themes } from '../world/find/themes'
import { shopRecord } from '../world/merchants/shops'

export const profileAnswers: Answers<ProfileApi> = {
  'POST /corvex/find/user/userInfo': ({ world, send, visitor, me }) =>
    profileRecord(
      world,
      send.id ? (personByNumber(world, String(send.id)) ?? refuse('用户不存在')) : me(),
      visitor?.id,
    ),

  'POST /corvex/find/user/getList': ({ world, send, visitor }) => {
    // Unlike userInfo, this has no fallback to the asker: a missing id becomes the text
    // "undefined" and is looked up like any other number.
    const person = personByNumber(world, String(send.id)) ?? refuse('用户不存在')
    return profilesAround(world, person, send.type).map(other => profileRecord(world, other, visitor?.id))
  },

  'POST /corvex/find/user/setFindUser': ({ world, send, me }) => {
    const { id } = me()
    // The type decides what send.id means: a post's id for 'likes', a person's public number
    // otherwise.
    if (send.type === 'likes') {
      const post = visiblePost(world, Number(send.id), id) ?? refuse('内容不存在或已删除')
      return { data: switchLike(world, id, { type: 'post', about: post.id }) ? 1 : 0 }
    }
    const person = personByNumber(world, String(send.id)) ?? refuse('用户不存在')
    // The world's ids are compared, not the public numbers, and before switchFollow runs, so a
    // refused request changes no follow.
    if (person.id === id) refuse('不能关注自己')
    return { data: switchFollow(world, id, numberOf(world, person.id)) ? 1 : 0 }
  },

  'POST /corvex/find/user/getShopList': ({ world, send, me }) =>
    pagedAs(followedShops(world, me().id), send.page, shop => ({
      ...{ id: shop.id, user_no: shop.user_no, isFollow: 1 },
      shop,
    })),

  'GET /corvex.find.user/getShopList': ({ world, me }) => ({
    data: followedShops(world, me().id).map(shop => ({
      user_no: shop.user_no,
      shop: shopRecord(world, shop),
    })),
  }),

  'POST /corvex/find/user/getTheme': ({ world, me }) => {
    const { id } = me()
    return { ...groundOf(world, id), user_no: numberOf(world, id), list: themes }
  },

  'POST /corvex/find/user/editTheme': ({ world, send, me }) => {
    const { id } = me()
    // A picture from the list brings its own colour. Any other has to pass arePictures, and theme
    // stays undefined for it.
    const theme = themes.find(({ image }) => image === send.url)
    if (!theme && !arePictures([send.url])) refuse('图片无效，请重新选择')
    // groundOf is read while the argument is being built, before layGround runs, so an uploaded
    // picture keeps the colour that was there before.
    layGround(world, { user: id, image: send.url, color: theme?.color ?? groundOf(world, id).color })
    const { image, color } = groundOf(world, id)
    return { image, color }
  },
}
