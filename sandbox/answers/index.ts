import type { Api } from '../../src/api'
import type { Answers } from '../question'
import { accountAnswers } from './account'
import { activityAnswers } from './activity'
import { addressAnswers } from './address'
import { allianceAnswers } from './alliance'
import { articleAnswers } from './article'
import { bargainAnswers } from './bargain'
import { billsAnswers } from './bills'
import { centreAnswers } from './centre'
import { businessAnswers } from './business'
import { chatAnswers } from './chat'
import { commentAnswers } from './comment'
import { commonAnswers } from './common'
import { consoleAnswers } from './console'
import { counterAnswers } from './counter'
import { couponAnswers } from './coupon'
import { dealsAnswers } from './deals'
import { findAnswers } from './find'
import { giftsAnswers } from './gifts'
import { groupsAnswers } from './groups'
import { homeAnswers } from './home'
import { layoutAnswers } from './layout'
import { levelAnswers } from './level'
import { liveAnswers } from './live'
import { loginAnswers } from './login'
import { materialAnswers } from './material'
import { merchantAnswers } from './merchant'
import { noticeAnswers } from './notice'
import { orderAnswers } from './order'
import { packetsAnswers } from './packets'
import { parcelAnswers } from './parcel'
import { partnersAnswers } from './partners'
import { payAnswers } from './pay'
import { pickupAnswers } from './pickup'
import { productAnswers } from './product'
import { profileAnswers } from './profile'
import { refundAnswers } from './refund'
import { registrationAnswers } from './registration'
import { searchAnswers } from './search'
import { shopAnswers } from './shop'
import { signinAnswers } from './signin'
import { smsAnswers } from './sms'
import { storedAnswers } from './stored'
import { storesAnswers } from './stores'
import { supportAnswers } from './support'
import { offersAnswers } from './offers'
import { userAnswers } from './user'
import { walletAnswers } from './wallet'

export const answers: Answers<Api> = {
  ...accountAnswers,
  ...activityAnswers,
  ...addressAnswers,
  ...allianceAnswers,
  ...articleAnswers,
  ...bargainAnswers,
  ...billsAnswers,
  ...centreAnswers,
  ...businessAnswers,
  ...chatAnswers,
  ...commentAnswers,
  ...commonAnswers,
  ...consoleAnswers,
  ...counterAnswers,
  ...couponAnswers,
  ...dealsAnswers,
  ...findAnswers,
  ...giftsAnswers,
  ...groupsAnswers,
  ...homeAnswers,
  ...layoutAnswers,
  ...levelAnswers,
  ...liveAnswers,
  ...loginAnswers,
  ...materialAnswers,
  ...merchantAnswers,
  ...noticeAnswers,
  ...orderAnswers,
  ...packetsAnswers,
  ...parcelAnswers,
  ...partnersAnswers,
  ...payAnswers,
  ...pickupAnswers,
  ...productAnswers,
  ...profileAnswers,
  ...refundAnswers,
  ...registrationAnswers,
  ...searchAnswers,
  ...shopAnswers,
  ...signinAnswers,
  ...smsAnswers,
  ...storedAnswers,
  ...storesAnswers,
  ...supportAnswers,
  ...offersAnswers,
  ...userAnswers,
  ...walletAnswers,
}
