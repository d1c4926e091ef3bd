import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { codeOf } from '../tables';
import { townOf } from './Town';

type Player = Entity<'Player'>;

/** Unanswered challenges: for each challenged player, the challengers and the functions that start the fights. */
const challenges = new WeakMap<Player, Map<Player, () => number>>();

/** Asks a real player in the same city for a fight. */
export function challenge(by: Player, target: Player, begin: () => number): void {
  const asked = challenges.get(target) ?? new Map();
  challenges.set(target, asked.set(by, begin));
  const { rid, name, level, ability } = by.props;
  townOf(target)?.ownAgentOf(target)?.client.onBeReqQc(rid, name, level, ability);
}

/**
 * Removes a challenge and returns it. Returns undefined if there is none, or if the players are no longer in the same
 * city.
 */
function take(player: Player | undefined, rid: number) {
  const asked = player && challenges.get(player);
  const [by, begin] = [...(asked ?? [])].find(([{ props }]) => props.rid === rid) ?? [];
  if (!player || !by || !begin) return undefined;
  asked!.delete(by);
  const town = townOf(player);
  return town && town === townOf(by) ? { by, begin, town } : undefined;
}

answer('CityAgent', {
  acceptQC(agent, rid) {
    agent.client.onAcceptQC(rid, take(agent.session.player, rid)?.begin() ?? codeOf('battle_target_miss'));
  },
  rejectQC(agent, rid) {
    const { player } = agent.session;
    const found = take(player, rid);
    found?.town.ownAgentOf(found.by)?.client.onBeRejectQC(player!.props.rid, player!.props.name);
  },
});
