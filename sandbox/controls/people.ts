import { isMobile } from '../../src/ui/forms/rules'
import { refuse } from '../outcome'
import { join, personByMobile } from '../world/people/people'
import { openSession } from '../world/people/sessions'
import { userinfo } from '../world/people/userinfo'
import { deed } from './deed'

export const peopleDeeds = {
  signIn: deed('登录（没有的号码会新建用户）', { mobile: '13800000001' }, (world, { mobile }) => {
    if (!isMobile(mobile)) refuse('手机号不正确')
    const person = personByMobile(world, mobile) ?? join(world, mobile)
    const token = openSession(world, person.id)
    return { userinfo: userinfo(world, person, token), token }
  }),
}
