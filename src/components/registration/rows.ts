/*
 * Describes both registration forms as data: three steps for each kind, made of sections, made of
 * rows. Small helpers build the rows, and those that both kinds need are constants spread into
 * each. A Situation decides through `when` which sections and rows apply. fieldsOf turns a row
 * into the names it fills in, and stepWith finds the step that holds an id, so ids here have to
 * match those that the checks lead to.
 */
import type { Paper, Slot } from '@/api/registration'
import type { Facts } from './checks'
import type { ChoiceName } from './choices'
import type { Kind } from './paper'
import { fieldsOfTree, type TreeName } from './trees'

/** What decides which rows a form has. */
export interface Situation extends Pick<Paper, 'shop_type' | 'ent_type' | 'card_type'> {
  kind: Kind
  /** An agent files it for somebody who isn't named yet. */
  asksWhom: boolean
}

export interface Input {
  /**
   * A field of the paper, so a name that the paper lacks doesn't compile.
   */
  name: keyof Paper
  hint: string
  /** `long` has room for more than a line. */ kind?:
    'mobile' | 'email' | 'id' | 'agent' | 'serial' | 'bankAccount' | 'long'
  /** Takes the same text. */
  also?: keyof Paper
}

/** A row shows one of these kinds of fields below its label. */
export interface Row {
  label?: string
  notes?: string[]
  /** Where checks lead to. */
  id?: string
  /**
   * Without it the row is bound to no condition.
   */
  when?: (situation: Situation) => boolean
  /** Side by side. */
  inputs?: Input[]
  /** Stands between them. */
  between?: string
  choice?: ChoiceName
  tree?: TreeName
  /**
   * Each slot stands for two fields of the paper, its own name and the same with `_image`.
   */
  slots?: Slot[]
  /** Stands in an empty one. */
  caption?: string
  /**
   * Rows that need more than plain inputs. A part that fills in a field is listed in `parts` as
   * well.
   */
  part?: 'place' | 'environment' | 'goods' | 'bio' | 'address' | 'bank' | 'branch' | 'letter'
}

/**
 * Has `id` and `when` like a row, which lets stepWith search sections and rows in one go.
 */
interface Section {
  title?: string
  rows: Row[]
  id?: string
  when?: Row['when']
  /** Chosen beside the title. */
  choice?: ChoiceName
}

/**
 * Makes a row with a single input out of flat options, so that most rows fit on one line.
 */
const input = (
  label: string | undefined,
  name: Input['name'],
  hint: string,
  more: Partial<Input> & Pick<Row, 'id' | 'when' | 'notes'> = {},
): Row => {
  // These three belong to the row; what is left, such as `kind` and `also`, goes to the input.
  const { id, when, notes, ...rest } = more
  return { label, id, when, notes, inputs: [{ name, hint, ...rest }] }
}

/**
 * Compares with the number 2. readPaper turns the server's text into a number first; '2' would
 * count as offline.
 */
const isOnline = ({ shop_type }: Situation) => shop_type === 2
const isOffline = ({ shop_type }: Situation) => shop_type !== 2
/**
 * 0 is a firm's account, 1 and 2 are paid to a person, and 2 to somebody other than the legal
 * person of a company. So a card_type of 2 fits both this and isToOthers.
 */
const isPersonally = ({ card_type }: Situation) => card_type !== 0
const isFirm = ({ card_type }: Situation) => card_type === 0
const isToOthers = ({ card_type }: Situation) => card_type === 2

/** Said in red. */
export const tooLarge = '图片大小不可超过2M'
const onSite = '可上传正面角度拍摄的经营/服务现场照片(图片大小不可超过2M)'
const noAddress = '如无固定经营地址，请填写经营地详细路段'

const basics: Row[] = [
  input('入驻的商家用户ID（必填）', 'id_number', '请填写入驻的商家用户ID', {
    id: 'id_number',
    kind: 'id',
    // Only an agent who hasn't named the merchant sees this row.
    when: ({ asksWhom }) => asksWhom,
  }),
  input('商务ID（必填）', 'agentid', '请填写商务ID', { id: 'agentid', kind: 'agent' }),
]

/**
 * The ids are where checks lead to and needn't be names of fields: `rate` holds the discount.
 */
const rates: Row[] = [
  { label: '入驻店铺打折比例（必选）', id: 'rate', choice: 'discount' },
  { label: '免费券打折比例（必选）', id: 'free_coupon_rate', choice: 'free_coupon_rate' },
]

/**
 * Passing undefined for the notes gives the usual one about size, which is how a caller reaches
 * `when` without writing notes.
 */
const slot = (label: string, id: string, slot: Slot, notes = [tooLarge], when?: Row['when']): Row => ({
  ...{ label, id, notes, when },
  slots: [slot],
})

/**
 * Stands in both forms, and disappears unless the shop sells online.
 */
const online: Row[] = [
  slot('线上经营-公司前台（必填）', 'url12', 'online_company_pic', undefined, isOnline),
  slot('线上经营-工作区域（必填）', 'url13', 'online_company_area_pic', undefined, isOnline),
]

const environment = (note: string): Row => ({
  label: '店铺环境图片(3-5张图片)',
  id: 'environment_pic_list',
  notes: [note],
  part: 'environment',
})

/**
 * The condition is on the section, so the place and its address come and go together. A company
 * gives isOffline here, a person nothing.
 */
const place = (when?: Row['when'], notes?: string[]): Section => ({
  when,
  rows: [
    {
      label: '选择位置（必填）',
      id: 'shop_address',
      notes: ['位置有误将会影响顾客到店，请仔细确认'],
      part: 'place',
    },
    { label: '店面详细地址', notes, part: 'address' },
  ],
})

const offers: Section[] = [
  { rows: [{ label: '商品/服务名称(最少3款)', id: 'goods_service', part: 'goods' }] },
  { rows: [{ label: '店铺简介', id: 'bio', part: 'bio' }] },
]

/**
 * Shared by both kinds. Recognising the two pictures fills in the fields of `owner`, which follows
 * it in both forms.
 */
const identity: Row = {
  id: 'url2',
  notes: [tooLarge],
  slots: ['legal_cert_front_pic', 'legal_cert_back_pic'],
}

const owner: Row[] = [
  input('姓名', 'legal_name', '请输入法人姓名'),
  input('身份证号', 'legal_cert_no', '请输入法人身份证号', { kind: 'serial' }),
  {
    label: '证件有效期',
    between: '至',
    inputs: [
      { name: 'legal_cert_begin_date', hint: '开始日期' },
      { name: 'legal_cert_end_date', hint: '终止日期' },
    ],
  },
  input('证件地址', 'legal_addr', '请输入法人证件地址'),
]

/**
 * The first three rows are for accounts of persons. The account number, bank, city and branch have
 * no condition, since a firm's account needs them too.
 */
const card: Row[] = [
  {
    ...{ slots: ['settle_card_front_pic'], caption: '上传结算银行卡', notes: [tooLarge] },
    when: isPersonally,
  },
  input('请填写结算银行开户人姓名', 'card_name', '请填写结算银行开户人姓名', { when: isPersonally }),
  input('请填写银行卡绑定手机号', 'mp', '请填写银行卡绑定手机号', { when: isPersonally, kind: 'mobile' }),
  input('结算账户', 'card_no', '请输入结算账户', { kind: 'bankAccount' }),
  { label: '办理银行卡总行', part: 'bank' },
  { label: '请选择银行卡注册城市', tree: 'card' },
  { label: '请选择并选择您办理银行卡的支行名称', part: 'branch' },
]

/**
 * The outer list holds the steps in the order of stepNames. The first row after `basics` fills
 * receipt_name and short_name with one text, and its id is that of the latter. In the last step
 * card_type is chosen beside the title and decides which rows and whether the second section
 * apply.
 */
const company: Section[][] = [
  [
    {
      rows: [
        ...basics,
        input('商户简称（必填）', 'receipt_name', '请输入商户简称', { id: 'short_name', also: 'short_name' }),
        {
          label: '选择公司类型（必选）',
          id: 'ent_type',
          notes: ['分类错误会影响审核结果，请仔细确认'],
          choice: 'ent_type',
        },
        ...rates,
      ],
    },
    {
      title: '商户联系信息',
      id: 'concat',
      rows: [
        {
          inputs: [
            { name: 'contact_name', hint: '请输入名字' },
            { name: 'contact_mobile_no', hint: '请输入联系电话', kind: 'mobile' },
          ],
        },
        input(undefined, 'contact_email', '请输入联系人邮箱', { kind: 'email' }),
        input(undefined, 'service_phone', '请填写法人/客服电话', { kind: 'mobile', id: 'service_phone' }),
      ],
    },
    place(isOffline),
    {
      rows: [
        slot('门脸照片（必填）', 'url11', 'store_header_pic', [
          '建议上传带有招牌信息的门脸照片，并提供左右邻居商户或环境图，方便用户找店',
          tooLarge,
        ]),
        ...online,
        slot('收银台照片（必填）', 'url8', 'store_cashier_desk_pic'),
        slot('店铺内照片（必填）', 'url9', 'store_indoor_pic'),
        environment(tooLarge),
      ],
    },
    ...offers,
  ],
  [
    {
      title: '上传营业执照',
      id: 'url1',
      rows: [
        { notes: ['请您上传最新执照', tooLarge], slots: ['license_pic'] },
        { label: '服务范围', id: 'fuwuname', tree: 'service' },
        { label: '经营城市', id: 'addressData1', tree: 'business' },
        input('经营地详细地址', 'detail_addr', '请填写经营详细地址', { id: 'detail_addr' }),
        { label: '营业执照注册城市', id: 'addressData2', tree: 'registered' },
        input('注册地详细地址', 'reg_detail', '请输入注册地详细地址', { id: 'reg_detail' }),
        input('注册资本', 'reg_capital', '请输入注册资本', {
          id: 'reg_capital',
          // A strict comparison with a number: readPaper makes ent_type one, or '' where there is
          // none, and with '' the capital is asked for.
          when: ({ ent_type }) => ent_type !== 5,
        }),
        input('营业执照名称', 'reg_name', '请输入营业执照名称'),
        input('成立时间', 'found_date', '请输入成立时间'),
        input('营业执照编码', 'license_code', '请输入营业执照编码', { kind: 'serial' }),
        {
          label: '营业执照有效期',
          between: '至',
          inputs: [
            { name: 'license_begin_date', hint: '开始日期' },
            { name: 'license_end_date', hint: '终止日期' },
          ],
        },
        input('经营范围', 'business_scope', '请输入经营范围', { id: 'business_scope', kind: 'long' }),
        input('营业执照地址', 'reg_detail', '请输入营业执照地址'),
      ],
    },
    {
      title: '上传法人身份证明',
      rows: [
        identity,
        ...owner,
        input('法人手机号', 'legal_mobile_no', '法人手机号', { id: 'legal_mobile_no', kind: 'mobile' }),
      ],
    },
  ],
  [
    {
      title: '上传结算资料',
      choice: 'card_type',
      rows: [
        { slots: ['reg_acct_pic'], caption: '上传开户许可资料', notes: [tooLarge], when: isFirm },
        input('请填写结算企业名称', 'card_name', '请填写结算企业名称', { when: isFirm }),
        input('请填写基本存款账户编号或核准号', 'open_licence_no', '请填写基本存款账户编号或核准号', {
          kind: 'serial',
          when: isFirm,
        }),
        ...card,
        {
          ...{ slots: ['auth_enturst_pic'], caption: '上传授权结算委托书', notes: [tooLarge] },
          when: isToOthers,
        },
        { part: 'letter', when: isToOthers },
      ],
    },
    {
      title: '上传非法人身份证明',
      when: isToOthers,
      rows: [
        { slots: ['settle_cert_front_pic', 'settle_cert_back_pic'], notes: [tooLarge] },
        input('身份证号', 'cert_no', '请输入非法人身份证号', { kind: 'serial' }),
      ],
    },
  ],
]

/**
 * There is no licence here, so the service and the city move up into the first step. The last step
 * offers no choice of card_type: blankPaper sets 2, and readPaper never gives a person 0, so the
 * rows under isPersonally show.
 */
const personal: Section[][] = [
  [
    {
      rows: [
        ...basics,
        input('商户简称（必填）', 'short_name', '请输入商户简称', { id: 'short_name' }),
        input('负责人姓名（必填）', 'reg_name', '请输入负责人姓名', { id: 'reg_name' }),
        ...rates,
        { label: '服务范围（必选）', id: 'fuwuname', tree: 'service' },
        { label: '经营城市（必选）', id: 'addressData1', tree: 'business' },
        input('经营地详细地址（必填）', 'detail_addr', '请填写经营详细地址', {
          id: 'detail_addr',
          notes: [noAddress],
        }),
      ],
    },
    {
      title: '商户联系信息',
      id: 'concat',
      rows: [
        input(undefined, 'contact_mobile_no', '请输入联系电话', { kind: 'mobile' }),
        input(undefined, 'contact_email', '请输入联系人邮箱', { kind: 'email' }),
      ],
    },
    place(undefined, [noAddress]),
    {
      rows: [
        slot('店铺门头照（必填）', 'url11', 'store_header_pic', [onSite]),
        ...online,
        slot('收银台照片（必填）', 'url8', 'store_cashier_desk_pic', [onSite]),
        slot('工作区域照（必填）', 'url9', 'store_indoor_pic', [onSite]),
        environment(onSite),
      ],
    },
    ...offers,
  ],
  [{ title: '上传个人身份证明', rows: [identity, ...owner] }],
  [{ title: '上传结算资料', rows: card }],
]

/**
 * `placed` is a fact for the checks and no field of the paper. Parts that aren't listed yield
 * undefined, as a missing `also` or `choice` does, so the list from fieldsOf has gaps: the
 * company's short name gives receipt_name, short_name and two times undefined. Whoever uses it has
 * to skip those.
 */
const parts: Partial<Record<NonNullable<Row['part']>, keyof Facts>> = {
  place: 'placed',
  environment: 'environment_pic',
  goods: 'goods_service',
  bio: 'bio',
  branch: 'bank_code',
}

/** What a row fills in. */
export const fieldsOf = ({ inputs = [], choice, tree, slots = [], part }: Row) => [
  ...inputs.flatMap(({ name, also }) => [name, also]),
  ...slots.flatMap(slot => [slot, `${slot}_image` as const]),
  ...(tree ? fieldsOfTree(tree) : []),
  choice,
  part && parts[part],
]

/** What each of the three steps asks for. */
export const steps: Record<Kind, Section[][]> = { company, personal }

/**
 * The names go by position with `steps`. stepWith counts from 0 and gives -1 for an id that the
 * kind doesn't have: `fuwuname` is on step 1 for a company and on step 0 for a person, and `url1`
 * gives -1 for a person.
 */
export const stepNames: Record<Kind, string[]> = {
  company: ['填写店铺信息', '上传店铺资料', '填写结算资料'],
  personal: ['填写店铺信息', '上传个人资料', '填写结算资料'],
}

/** The step on which something is mended. */
export const stepWith = (kind: Kind, id: string) =>
  steps[kind].findIndex(sections =>
    sections.some(section => [section, ...section.rows].some(row => row.id === id)),
  )
