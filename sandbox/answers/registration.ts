/*
 * Takes in papers from people who want to open a shop, and shows them how those papers stand. All
 * four filing paths run through one function that differs only in the kind, company or personal.
 * Reading goes through the registrations module with the asker passed along, and the stored paper
 * is reshaped into the fields that the form reads. The rest are lookups the form needs: regions,
 * banks, service groups, recognised documents and a place picked on the map.
 */
import type { RegistrationApi, SentPaper, StoredPaper } from '../../src/api/registration'
import { granted, refuse } from '../outcome'
import { recognise } from '../papers'
import { type Answers, number, paged } from '../question'
import type { World } from '../world'
import { entryStatus } from '../world/alliance/entries'
import { serviceGroups } from '../world/merchants/services'
import { inviteCode, type Person } from '../world/people/people'
import { dropPick, pickedPlace } from '../world/people/picks'
import { branchName, findBanks } from '../world/registrations/banks'
import {
  filedBy,
  register,
  type Registration,
  registrationById,
  registrationFor,
} from '../world/registrations/registrations'
import { codedRegions } from '../world/site/regions'

/**
 * Takes the kind when the table below is built and returns the handler. Filing and editing get the
 * same handler, so telling a new paper from a changed one is left to register.
 */
const file =
  (kind: Registration['kind']) =>
  ({ world, send, me }: { world: World; send: SentPaper; me: () => Person }) => {
    register(world, me(), kind, send)
    return granted(null, '提交成功')
  }

export const registrationAnswers: Answers<RegistrationApi> = {
  'GET /merch/query': ({ world, send, me }) => {
    const found = registrationFor(world, me(), send) ?? refuse('')
    // Only these four fields go out; the paper itself is left to getShopData.
    const { id, audit_status, is_edit, audit_desc } = found
    return { id, audit_status, is_edit, audit_desc }
  },
  'POST /merch/entryStatus': ({ world, me }) => {
    const { status, msg } = entryStatus(world, me().id)
    return granted({ status }, msg)
  },
  'GET /merch/agentLogs': ({ world, send, me }) =>
    paged(filedBy(world, me().id), send.page).data.map(
      ({ id, user, kind, shop_type, audit_status, audit_desc, paper }) => ({
        ...{ id, shop_type, audit_status, audit_desc, user_id: inviteCode(user) },
        state: kind === 'company' ? 1 : 2,
        short_name: paper.short_name ?? '',
      }),
    ),
  'GET /merch/getShopData': ({ world, send, me }) => {
    const { paper } = registrationById(world, me(), number(send.reg_id))
    // The defaults apply before String is called below. Without them a paper with no position
    // would send the text "undefined" instead of an empty one.
    const { lng = '', lat = '', agentid = '', discount = 0, mcc_id } = paper
    // The paper is spread first, so auth and bank_name replace fields of the same name in it.
    return {
      ...(paper as StoredPaper),
      auth: { lng: String(lng), lat: String(lat), agentid, discount, cate_id: Number(mcc_id) },
      bank_name: branchName(paper.branch_code),
    }
  },
  'POST /merch/register': file('company'),
  'POST /merch/edit': file('company'),
  'POST /merch_indv/register': file('personal'),
  'POST /merch_indv/updPerson': file('personal'),

  'GET /merch/pcd': () => codedRegions,
  'GET /index/getAllGroupStore': () => serviceGroups,
  'GET /merch/bankSearch': ({ send }) => findBanks(send.keyword, number(send.pid)),
  'POST /ocr/recognize'({ send, me }) {
    // The result isn't needed. The call is there so that nobody gets a picture read without being
    // known as a person.
    me()
    return recognise(send.type, send.url) ?? refuse('没有认出证件')
  },
  'GET /index/getWxQrcode': () => ({ qrcode: '/assets/addons/corvex/img/common/account.png' }),

  'GET /index/getPeriphery': ({ world, me }) => {
    // With no place picked the answer is null. Otherwise lonlat puts the longitude first: lng
    // 121.5 and lat 31.2 give "121.5,31.2".
    const place = pickedPlace(world, me().id)
    return place ? { address: place.address, lonlat: `${place.lng},${place.lat}` } : null
  },
  'POST /index/setPeriphery': ({ world, me }) => dropPick(world, me().id),
}
