import { defineAsyncComponent, type Component } from 'vue'
import { fetchPart } from './parts'

/** How often a view that got lost is asked for again. */
const tries = 5

/** A view whose code comes when it first shows, or a moment later, where the network fails. */
export const lateView = <View extends Component>(load: () => Promise<{ default: View }>) =>
  defineAsyncComponent({
    loader: () => fetchPart(load),
    onError: (_, again, giveUp, count) => (count > tries ? giveUp() : setTimeout(again, 3000 * count)),
  })
