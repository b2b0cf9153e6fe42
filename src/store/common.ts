import { reactive } from 'vue'
import type { AdData, AppConfig, AppStyle, Lengths, ModulesData, PageLayout } from '@/api/common'
import { ask, whileLoading } from '@/platform/feedback'
import { insist } from '@/platform/insist'
import { call, type Refused } from '@/platform/request'
import { storage } from '@/platform/storage'
import { wait } from '@/platform/wait'
import { settings } from '@/settings'
import { sameUser, signOut, user } from './user'

/** What the server says about the app as a whole. */
export const common = reactive({
  appStyle: {} as Partial<AppStyle>,
  appConfig: { domain: settings.appurl } as Partial<AppConfig>,
  appUrl: { api: settings.appurl, oss: settings.cdnurl },
  /** At first as they were at the last visit, so that pages don't jump when they arrive. */
  adData:
    storage.get('corvex:adverts') ??
    ({
      openAdverts: {},
      pageAdverts: [],
      categoryAdverts: [],
      firstAdverts: [],
      otherAdverts: [],
    } as AdData),
  modulesData: { categoryModules: [], searchModules: [] } as Partial<ModulesData> &
    Pick<ModulesData, 'categoryModules' | 'searchModules'>,
  /** Why the server hasn't given them. */
  refusal: undefined as Refused | undefined,
  /** Switches of the general settings page. */
  config: { screenshot: false, position: true, map: true },
  version: settings.versionName,
  versionCode: settings.versionCode,
  /** The tutorial that was opened last. */
  content_detail: '',
})

export function setConfig(switches: Partial<typeof common.config>) {
  for (const [name, value] of Object.entries(switches))
    if (name in common.config) Object.assign(common.config, { [name]: value })
}

export const setDetail = (text: string) => (common.content_detail = text)

/** Settles whether the stored login still holds, and loads configuration and adverts, whatever comes of it. */
export const initCommon = () => Promise.all([checkToken(), getAds(), getServices()])

async function checkToken() {
  const isSame = sameUser()
  const { code, msg } = await call('GET /corvex/token/check', {}, { background: true })
  // Who has logged in meanwhile is not meant.
  if (!isSame()) return
  if (code === 1 && msg === 'ok') user.isLogin = true
  // Only a clear no ends it: a server in trouble may answer anything. A guest has no login to lose.
  else if (code === 0 && user.token) signOut()
}

const services = insist(getServices)

export async function getServices() {
  const reply = await call('GET /corvex/common/init', { version: common.version }, { background: true })
  const isGranted = reply.code === 1
  common.refusal = isGranted ? undefined : reply
  // What has been told isn't asked for again by itself.
  services.note(isGranted || (reply.code !== undefined && reply.told))
  if (!isGranted || !reply.data.modulesData?.homeModules?.item) return
  const { data } = reply
  common.appConfig = { ...data.appConfig, domain: settings.domain }
  common.appStyle = data.appStyle
  common.modulesData = { ...data.modulesData, homeModules: inRpx(data.modulesData.homeModules) }
  storage.set('BindpayType', true)
}

/** For whoever asks once more: they see that it is being done, and what hangs doesn't hold them up. */
export const askAgain = () => whileLoading('加载中', Promise.race([getServices(), wait(3000)]))

const adverts = insist(getAds)

async function getAds() {
  const { code, data } = await call(
    'GET /corvex/common/adverts',
    { version: common.version },
    { background: true },
  )
  adverts.note(code !== undefined)
  if (code !== 1) return
  storage.set('corvex:adverts', (common.adData = data.data))
  if (data.syspopup) await ask({ content: data.syspopup, notice: true })
}

/** The server measures in px for a screen 375 px wide; the first length of each value becomes rpx. */
export const inRpx = (layout: PageLayout): PageLayout => ({
  ...layout,
  item: layout.item.map(part => ({ ...part, style: lengths(part.style), params: lengths(part.params) })),
})

const lengths = (values: Lengths = {}): Lengths =>
  Object.fromEntries(
    Object.entries(values).map(([name, value]) => [
      name,
      value && String(value).replace(/(\d+(?:\.\d+)?)px/, (_, number: string) => `${Number(number) * 2}rpx`),
    ]),
  )
