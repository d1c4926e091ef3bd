/*
 * Runs the one shared city that players can walk into and the encounters there. `enterCity` checks
 * the request and `visitStreet` puts the player into the town called "street", whose plan points
 * back to the functions here. A tap on another figure reaches `ask` first: a real player gets a
 * challenge that waits for an answer, while a simulated one falls through to `meet` and fights at
 * once.
 */
import { mapOf } from '../../content/stages';
import { give } from '../bag';
import { fightOver } from '../competition/versus';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { type Person, personOf } from '../people';
import { spoils } from '../rooms/Battle';
import { begin } from '../rooms/duel';
import { away, enterMode } from '../rooms/modes';
import { Channel, say } from '../social/chat';
import { codeOf } from '../tables';
import { money } from '../wallet';
import { challenge } from './challenges';
import { type Standing, townOf, visitTown } from './Town';

type Player = Entity<'Player'>;

/** ID of the city that all players can enter. */
const STREET = 1;
const [HERB, DRUNKARD] = [1, 2];
const REAGENT = 201;
const GOLD = 3;

/**
 * `beaten` finds the defeated NPC by object identity, so these same objects must reach `fight`.
 * The ID isn't enough, because two entries share HERB.
 */
const npcs: readonly Standing[] = [
  { npcId: HERB, x: 420, y: 1180 },
  { npcId: HERB, x: 980, y: 1290 },
  { npcId: DRUNKARD, x: 1150, y: 1200 },
];

/**
 * Returns nothing, which `Town.fight` counts as 0, so the player stays marked as away.
 */
function fight(player: Player, npc: Standing): void {
  enterMode(player, 'LNpcRoom', {
    props: { npcId: npc.npcId },
    name: '醉酒山鬼',
    map: mapOf('moon'),
    level: player.props.level,
    waves: [[2108]],
    seconds: 90,
    won(room) {
      room.client.onPass(spoils(player, [{ id: REAGENT, num: 1 }, money(GOLD, 2000)]));
      townOf(player)?.beaten(npc);
    },
  });
}

/** Starts a fight against a simulated player. */
function meet(player: Player, person: Person): void {
  const me = personOf(player);
  fightOver(townOf(player)!, 'PKRoom', [[me], [person]], {
    name: '切磋',
    props: { srid: me.rid, trid: person.rid },
    seconds: 90,
    sides: [1, 2],
    decided() {},
  });
}

/** Asks a real player for a fight. Returns undefined for simulated players. */
function ask(player: Player, { player: other }: Person): number | undefined {
  const town = townOf(player)!;
  if (!other) return undefined;
  challenge(player, other, () => {
    // The challenged player may have started another fight before accepting the challenge.
    if (town.isAway(other)) return codeOf('city_in_fight');
    // The codes are for the challenged player, who accepts: here it is the challenger who is busy.
    if (town.isAway(player)) return codeOf('battle_target_in_fighting');
    // Marks both players as away. An error code from `begin` passes through both calls, and each
    // one clears its own player's mark.
    return town.fight(other, () => town.fight(player, () => begin([player, other])));
  });
  // The 0 returned below keeps `doAgent` from going on to `meet`, which would start the fight
  // without consent.
  player.client.onCommonRet(codeOf('bubble_point_send_request_success'));
  return 0;
}

export function visitStreet(player: Player): void {
  visitTown(player, 'street', {
    city: 'RCity',
    props: { cityId: STREET },
    crowd: 10,
    npcs,
    // The first visitor's plan serves everyone until the town closes, so callbacks must use the
    // player they are given, not `player` from `visitStreet`.
    collected: who => give(who, [{ id: REAGENT, num: 1 }]),
    fight,
    ask,
    meet,
  });
}

/** Seconds from the arrival until the welcome message is sent. */
const ARRIVED = 4;
const WELCOME = '点夜明菇即可采下，点山鬼、高手即可过招。';

answer('Player', {
  enterCity(player, cityId) {
    if (cityId !== STREET) return;
    const refusal = away(player);
    if (refusal) return player.client.onCommonRet(refusal);
    visitStreet(player);
    const street = townOf(player);
    player.addOnceTimer(ARRIVED, () => {
      // Within these seconds the player may have left, or the town may have closed and been
      // created anew as another object.
      if (townOf(player) === street)
        say(player, Channel.SYSTEM, { text: WELCOME, to: each => each === player });
    });
  },
});
