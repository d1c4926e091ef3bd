import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { codeOf } from '../tables';
import { townOf } from './Town';

type Player = Entity<'Player'>;

/** Open challenges by challenged player and challenger, each with the start of its fight. */
const challenges = new WeakMap<Player, Map<Player, () => number>>();

/** Asks a real player in the same town before a fight. */
export function challenge(by: Player, target: Player, begin: () => number): void {
  const asked = challenges.get(target) ?? new Map();
  challenges.set(target, asked.set(by, begin));
  const { rid, name, level, ability } = by.props;
  townOf(target)?.ownAgentOf(target)?.client.onBeReqQc(rid, name, level, ability);
}

/** Takes an open challenge, which can be answered once and while both players are there. */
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
