import { defineConfig } from '@playwright/test'
import { browserOptions, phone } from './scripts/phone.js'

export default defineConfig({
  testDir: 'journeys',
  globalSetup: './scripts/journeys.js',
  fullyParallel: true,
  workers: '100%',
  retries: process.env.BUILT ? 1 : 0,
  reporter: 'list',
  // A machine that plays eight journeys at once takes its time.
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    ...phone,
    baseURL: process.env.APP_URL,
    launchOptions: browserOptions(),
    actionTimeout: 15_000,
    screenshot: 'only-on-failure',
  },
})
