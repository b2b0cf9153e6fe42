import type { World } from '..'
import type { LoginApi } from '../../../src/api/login'
import { refuse } from '../../outcome'
import { useCode } from '../people/codes'
import {
  editProfile,
  join,
  mayBeKnownBy,
  type Person,
  personByInviteCode,
  personByMobile,
} from '../people/people'
import { acceptInviter, canInvite } from '../people/relations'
import { awaitsGift, giftLevel, mayRise } from './levels'

type Form = LoginApi['POST /corvex/user/updateUserMobile']['send']

/**
 * Somebody new, who gets a level as a gift. Whoever has come in with an account of another service, and has no number yet,
 * stays who they are.
 */
export function registerMember(world: World, form: Form, visitor?: Person) {
  const { mobile, captcha, gender, birthday, bind_cashier } = form
  const owner = personByMobile(world, mobile)
  if (owner && !awaitsGift(world, owner)) {
    if (owner === visitor) mayRise(owner, giftLevel)
    refuse('该手机号已注册，新用户才能免费开通会员')
  }
  // Who came this far before, and sends the form again, has shown whose number it is.
  if (!owner || owner !== visitor) useCode(world, 'changemobile', mobile, captcha)
  mayBeKnownBy(world, { mobile }, owner)
  const person = owner ?? (visitor && !visitor.mobile ? visitor : join(world, mobile))
  person.mobile = mobile
  if (person.level_id < giftLevel && !owner) world.levelGifts.push(person.id)
  const inviter = personByInviteCode(world, bind_cashier)
  if (inviter && canInvite(world, person.id, inviter.id)) acceptInviter(world, person.id, inviter.id)
  editProfile(person, { gender: gender ? 1 : 0, birthday })
  return person
}
