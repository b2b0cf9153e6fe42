import { reactive } from 'vue'

/** What the shopper has put aside to buy. It lives on the phone alone. */
export const cart = reactive({ list: [] as unknown[] })

export function loadCart() {}
