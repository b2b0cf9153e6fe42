import { reactive } from 'vue'

/** A newer version of the app that the server offers. */
export const update = reactive({
  /** The user is being asked. */
  update: false,
  /** What is new is plain text with line breaks. */
  data: { content: '' },
  /** It is installed and waits for a restart. */
  doUpdate: false,
})

export async function checkUpdate() {}
