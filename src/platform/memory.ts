// Browsers that may keep nothing throw when the app only looks. There it remembers until it is closed.

const memory = {
  getItem(this: Record<string, string>, key: string) {
    return this[key] ?? null
  },
  setItem(this: Record<string, string>, key: string, value: string) {
    this[key] = value
  },
  removeItem(this: Record<string, string>, key: string) {
    delete this[key]
  },
}

for (const name of ['localStorage', 'sessionStorage'] as const)
  try {
    void window[name].getItem
  } catch {
    Object.defineProperty(window, name, { value: Object.create(memory) })
  }
