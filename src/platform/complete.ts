import * as contract from 'virtual:contract'
import { filler } from './fill'

/** Makes any answer what its type says, whatever a server leaves out or writes in another way. */
export const complete = filler(contract)
