/*
 * Gives each merchant the world starts with an approved company registration, numbered from 50000
 * by position. Merchants with a store get shop type 1, others 2, so merchants and stores must be
 * there before this seed runs.
 */
import type { Seeds, World } from '..'
import { now } from '../clock'
import { signOf } from '../merchants/merchants'
import { storeById } from '../merchants/stores'
import type { Registration } from './registrations'

export interface RegistrationsRecords {
  registrations: Registration[]
}

/** Whoever sells here was looked at once. */
const seedRegistrations = (world: World): Registration[] =>
  world.merchants.map((merchant, index) => ({
    ...{ id: 50_000 + index, user: merchant.owner, kind: 'company' },
    shop_type: storeById(world, merchant.id) ? 1 : 2,
    ...{ audit_status: 'Y', audit_desc: '', is_edit: 0 },
    paper: { short_name: signOf(world, merchant).shopname },
    createtime: now(world),
  }))

export const registrations: Seeds<RegistrationsRecords> = { registrations: seedRegistrations }
