import type { Device } from '@/api/support'
import { settings } from '@/settings'
import { environment } from './environment'

interface Hints {
  platform: string
  platformVersion: string
  model: string
  fullVersionList: { brand: string; version: string }[]
}
const { userAgentData } = navigator as {
  userAgentData?: { getHighEntropyValues(names: (keyof Hints)[]): Promise<Hints> }
}

/** What an older browser says of itself, such as "Linux; Android 14; PGT-AN10 Build/HONOR". */
function spoken(agent: string): Hints {
  const [first = '', system = '', model = ''] = (agent.match(/\(([^)]*)\)/)?.[1] ?? '').split(/;\s*/)
  const isApple = /iPhone|iPad/.test(first)
  const [, brand = '', version = ''] = agent.match(/(Chrome|Version|Firefox)\/([\d.]+)/) ?? []
  return {
    platform: isApple ? 'iOS' : system.replace(/\s*[\d._]+$/, ''),
    platformVersion: system.match(/[\d._]+/)?.[0].replaceAll('_', '.') ?? '',
    model: isApple ? first : model.replace(/\s+Build.*/, ''),
    fullVersionList: [{ brand, version }],
  }
}

/** The phone and the app on it, for those who look into a fault. */
export async function deviceFacts(): Promise<Device> {
  const { platform, platformVersion, model, fullVersionList } =
    (await userAgentData
      ?.getHighEntropyValues(['platform', 'platformVersion', 'model', 'fullVersionList'])
      .catch(() => undefined)) ?? spoken(navigator.userAgent)
  const runtime = fullVersionList?.at(-1)
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[]
  return {
    language: navigator.language,
    brand: platform === 'iOS' ? 'Apple' : (model.split(/[\s-]/)[0] ?? ''),
    model,
    system: `${platform} ${platformVersion}`.trim(),
    platform: platform.toLowerCase(),
    startupTime: Math.round(performance.timeOrigin),
    launchLoadedTime: Math.round(performance.timeOrigin + (start?.loadEventEnd ?? 0)),
    kitVersion: runtime?.version ?? '',
    innerVersion: runtime?.brand ?? '',
    versionCode: settings.versionCode,
    version: settings.versionName,
    origin: environment,
  }
}
