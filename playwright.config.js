import { defineConfig } from '@playwright/test'
import { browserOptions, phone } from './scripts/phone.js'

const patience = process.env.BUILT ? 15_000 : 45_000

export default defineConfig({
  testDir: 'journeys',
  globalSetup: './scripts/journeys.js',
  fullyParallel: true,
  workers: '100%',
  retries: process.env.BUILT ? 1 : 0,
  reporter: 'list',
  // A machine that plays eight journeys at once takes its time, and more of it where pages are compiled on the way.
  timeout: process.env.BUILT ? 60_000 : 180_000,
  expect: { timeout: patience },
  use: {
    ...phone,
    baseURL: process.env.APP_URL,
    launchOptions: browserOptions(),
    actionTimeout: patience,
    screenshot: 'only-on-failure',
  },
})
