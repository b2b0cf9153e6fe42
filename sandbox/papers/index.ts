import { readFileSync } from 'node:fs'
import type { Recognised } from '../../src/api/registration'
import { uploadName } from '../uploads'

interface Paper {
  title: string
  /** What registrations call its kind. */
  type: 0 | 1 | 2
  says: Recognised
}

/** Papers of people who don't exist, to be photographed. Each picture lies beside this file. */
export const papers: Record<string, Paper> = {
  licence: {
    title: '营业执照',
    type: 2,
    says: {
      creditCode: '91410100MA00000000',
      companyName: '郑州老周餐饮有限公司',
      businessScope: '餐饮服务；食品销售；外卖递送服务',
      businessAddress: '郑州市金水区文化路86号1层102',
      registeredCapital: '50万元人民币',
      RegistrationDate: '2019年03月08日',
    },
  },
  'identity-face': {
    title: '周大川的身份证（人像面）',
    type: 0,
    says: {
      face: {
        data: {
          idNumber: '410105199002300017',
          name: '周大川',
          address: '河南省演示市金水区文化路86号院3号楼',
        },
      },
    },
  },
  'identity-back': {
    title: '周大川的身份证（国徽面，2036年到期）',
    type: 0,
    says: { back: { data: { validPeriod: '2016.03.01-2036.03.01' } } },
  },
  'identity-face-2': {
    title: '苏念禾的身份证（人像面）',
    type: 0,
    says: {
      face: {
        data: {
          idNumber: '410104196202300020',
          name: '苏念禾',
          address: '河南省演示市管城区东大街12号院1号楼',
        },
      },
    },
  },
  'identity-back-2': {
    title: '苏念禾的身份证（国徽面，长期）',
    type: 0,
    says: { back: { data: { validPeriod: '2012.06.18-长期' } } },
  },
  'bank-card': { title: '周大川的银行卡', type: 1, says: { cardNumber: '6222000000000000128' } },
}

export const fileOf = (name: string) => new URL(`${name}.jpg`, import.meta.url)

/** What a picture says, if it shows a paper of that kind. Other pictures say nothing. */
export function recognise(type: number, address: unknown) {
  const file = String(address).split('/').at(-1)
  const [, paper] =
    Object.entries(papers).find(([name]) => uploadName(readFileSync(fileOf(name)), 'jpg') === file) ?? []
  return paper && paper.type === type ? paper.says : undefined
}
