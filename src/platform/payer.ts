/**
 * What the app does where the server doesn't know yet whose account is to pay: it names that here as it starts. False if
 * nobody could be asked.
 */
export const payer: { name?: () => Promise<boolean> } = {}
