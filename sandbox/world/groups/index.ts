import type { Seeds } from '..'
import { seedTeams } from './demo'
import type { Team } from './teams'

export interface GroupsRoom {
  teams: Team[]
}

export const groups: Seeds<GroupsRoom> = {
  teams: seedTeams,
}
