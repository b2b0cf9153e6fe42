/*
 * Ends the wait of a group-buying team, filled or expired, and replies with the id of the team
 * taken.
 */
import { expireTeam, fillTeam } from '../world/groups/teams'
import { deed } from './deed'

export const groupsDeeds = {
  fillTeam: deed('拼团凑满人数', { team: null as number | null }, (world, { team }) => ({
    team: fillTeam(world, team).id,
  })),
  expireTeam: deed('拼团到期未满', { team: null as number | null }, (world, { team }) => ({
    team: expireTeam(world, team).id,
  })),
}
