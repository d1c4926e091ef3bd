/*
 * Plays guild fights, purchases and damage rankings in a World whose clock is moved by hand, with
 * guests who send requests and read the answers. Time-dependent behaviour is provoked by moving
 * the clock between two requests, or in the middle of a fight. Log lines count as failures too:
 * they are either collected in `faults`, which must stay empty, or reported at once.
 */
import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { guildBeasts } from '#sandbox/content/guild/beast';
import { moveClock, nextWindow, now, TIME_ZONE } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { personOf } from '../people';
import { battleOf } from '../rooms/Battle';
import { codeOf } from '../tables';
import { guildsFor, join } from './guilds';

test("gives the reward for a floor, but doesn't mark it as cleared, if the floors are reset during the fight", () => {
  const faults: string[] = [];
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const [guest, mate] = ['小红', '小明'].map(name => new Guest(world, name, { level: 60 }));
  const { player } = guest;
  for (const each of [guest.player, mate.player]) {
    for (const id of [72_020, 72_023]) setFunction(each, id, 1);
    join(personOf(each), guildsFor(each).at(-1)!);
  }
  // Pauses between the accepted request and the kills, so that `meanwhile` can change the world
  // while the boss is still alive.
  const fight = (who: Guest, floor: number, meanwhile = () => {}) => {
    who.ask('reqChallengePartyPerBoss', floor);
    expect(who.told('onChallengePartyPerBoss')).toEqual([[0, floor]]);
    meanwhile();
    const battle = battleOf(who.player)!;
    for (const eid of [...battle.monsters.keys()]) battle.kill(eid, 0, 0);
  };
  fight(guest, 1);
  const { gold } = player.props;
  // The order matters: the clock passes the reset first, so the mate's victory on floor 1 belongs
  // to the new period, and must appear in the list that the guest gets after the fight.
  fight(guest, 2, () => {
    moveClock(world, nextWindow(world, 72_024) - now(world));
    fight(mate, 1);
    guest.forget();
  });
  // The highest floor becomes 2 even though the victory doesn't count for the new period, since
  // `clear` raises it before it compares the reset times.
  expect([player.props.gold - gold, player.props.partyPerBossMaxId]).toEqual([3000, 2]);
  // The client has wrongly marked the floor as cleared, so the server sends all floors again.
  const calls = guest.toldAll();
  const [cleared, passes] = calls.at(-1)!.args as [number[], { passPlayer: { name: string }[] }[]];
  expect([calls.at(-1)!.name, cleared, passes[0].passPlayer.map(({ name }) => name)]).toEqual([
    'onLoadPartyPerBoss',
    [],
    ['小明'],
  ]);
  // Floor 2 isn't cleared in the new period, so floor 3 is locked, while floor 1 can be fought
  // again.
  guest.ask('reqChallengePartyPerBoss', 3);
  expect(guest.told('onChallengePartyPerBoss')[0][0]).toBeGreaterThan(0);
  fight(guest, 1);
  world.close();
  expect(faults).toEqual([]);
});

test("sells no attempts against guild beasts after the day's last beast has left", () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60, bindIngot: 1000, vipLevel: 10 });
  const { props } = guest.player;
  const day = 86_400_000;
  const codes = [30, 3].map(minutes => {
    // The remainder is the time since local midnight, so `day` minus the remainder is the wait
    // until the next midnight. The first round stops at 23:30, and the second moves on by 27
    // minutes to 23:57.
    moveClock(world, day - ((now({ world }) + TIME_ZONE * 3_600_000) % day) - minutes * 60_000);
    props.partyBossCount = 0;
    return guest.answerTo('reqBuyPartyBossCount', 'onBuyPartyBossCount', 1)[0];
  });
  expect([codes, props.bindIngot]).toEqual([[0, codeOf('party_boss_not_opened')], 980]);
  world.close();
});

test('adds the same damage of simulated members, however often a player opens the damage ranking', () => {
  const faults: string[] = [];
  const [{ id, cycleId }] = guildBeasts;
  const [unseen, seen] = [0, 3].map(looks => {
    const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
    const guest = new Guest(world, '小红', { level: 60 });
    join(personOf(guest.player), guildsFor(guest.player).at(-1)!);
    moveClock(world, nextWindow(world, cycleId) - now(world) + 1000);
    const look = () => guest.ask('getPartyBossRankList', id);
    for (let time = 0; time < looks; time++) {
      moveClock(world, 300_000);
      look();
    }
    // One world ends 3 hours after the opening and the other 3 hours and 15 minutes after it, so
    // equal lists also require that the damage has stopped growing by then.
    moveClock(world, 3 * 3_600_000);
    look();
    return JSON.parse(guest.told('onPartyBossRankList').at(-1)![1] as string) as object[];
  });
  expect(unseen.length).toBeGreaterThan(0);
  expect(unseen).toEqual(seen);
  expect(faults).toEqual([]);
});

test('adds the damage of simulated members only once, even if the server restarts', () => {
  const faults: string[] = [];
  const [{ id, cycleId }] = guildBeasts;
  let world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  let guest = new Guest(world, '小红', { level: 60 });
  join(personOf(guest.player), guildsFor(guest.player).at(-1)!);
  moveClock(world, nextWindow(world, cycleId) - now(world) + 1_200_000);
  const total = (): number => {
    guest.ask('getPartyBossRankList', id);
    const ranks: { hurt: number }[] = JSON.parse(guest.told('onPartyBossRankList').at(-1)![1] as string);
    return ranks.reduce((sum, { hurt }) => sum + hurt, 0);
  };
  const former = total();
  const { areas } = world;
  guest.leave();
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  // The copy shares no objects with the old world, and is in place before the new guest enters.
  world.areas = structuredClone(areas);
  guest = new Guest(world, '小明', { level: 60 });
  join(personOf(guest.player), guildsFor(guest.player).at(-1)!);
  expect(former).toBeGreaterThan(0);
  // One decimal digit allows a deviation of less than 0.05, so damage that is added twice, with a
  // ratio near 2, fails.
  expect(total() / former).toBeCloseTo(1, 1);
  expect(faults).toEqual([]);
});
