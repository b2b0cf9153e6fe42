import * as contract from 'virtual:contract'
import { filler } from './fill'

/** Puts back what a server leaves out of any answer because it is empty. */
export const complete = filler(contract)
