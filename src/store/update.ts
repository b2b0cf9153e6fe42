import { reactive } from 'vue'

/** A newer version of the app that the server offers. */
export const update = reactive({ update: false })

export async function checkUpdate() {}
