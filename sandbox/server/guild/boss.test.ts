import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { guildBeasts } from '#sandbox/content/guild/beast';
import { moveClock, nextWindow, now } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { personOf } from '../people';
import { battleOf } from '../rooms/Battle';
import { guildsFor, join } from './guilds';

test('a floor that is won when the ladder has begun anew brings its prize, and no place on the new one', () => {
  const faults: string[] = [];
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  const { player } = guest;
  for (const id of [72_020, 72_023]) setFunction(player, id, 1);
  join(personOf(player), guildsFor(player).at(-1)!);
  const fight = (floor: number, meanwhile = () => {}) => {
    guest.ask('reqChallengePartyPerBoss', floor);
    expect(guest.told('onChallengePartyPerBoss')).toEqual([[0, floor]]);
    meanwhile();
    const battle = battleOf(player)!;
    for (const eid of [...battle.monsters.keys()]) battle.kill(eid, 0, 0);
  };
  fight(1);
  const { gold } = player.props;
  fight(2, () => moveClock(world, nextWindow(world, 72_024) - now(world)));
  expect([player.props.gold - gold, player.props.partyPerBossMaxId]).toEqual([3000, 2]);
  guest.told('onChallengePartyPerBoss');
  guest.ask('reqChallengePartyPerBoss', 3);
  expect(guest.told('onChallengePartyPerBoss')[0][0]).toBeGreaterThan(0);
  fight(1);
  world.close();
  expect(faults).toEqual([]);
});

test('what the others do to a beast counts whether anybody looks or not', () => {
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
    moveClock(world, 3 * 3_600_000);
    look();
    return JSON.parse(guest.told('onPartyBossRankList').at(-1)![1] as string) as object[];
  });
  expect(unseen.length).toBeGreaterThan(0);
  expect(unseen).toEqual(seen);
  expect(faults).toEqual([]);
});

test('what the others do to a beast counts once, however often the server is started anew', () => {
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
  world.areas = structuredClone(areas);
  guest = new Guest(world, '小明', { level: 60 });
  join(personOf(guest.player), guildsFor(guest.player).at(-1)!);
  expect(former).toBeGreaterThan(0);
  expect(total() / former).toBeCloseTo(1, 1);
  expect(faults).toEqual([]);
});
