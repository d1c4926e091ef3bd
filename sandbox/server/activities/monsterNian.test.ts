import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { ids, nians } from '../../content/activities/monsterNian';
import { moveClock, nextWindow, now } from '../clock';
import { openAll } from '../functions';
import { sharedBattleOf } from '../rooms/SharedBattle';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { everybody } from '../people';
import { rankings } from '../rankings';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('who stands behind the shown places is told his own', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  const people = everybody({ world });
  const scores = rankings.get('nianScore')!;
  for (const person of people) scores.add(person, person.isMadeUp ? 100 : 20);
  const [, shown, own] = guest.answerTo('reqLinkBossScoreRank', 'onLinkBossScoreRank', ids.operation);
  expect([shown.length, own]).toEqual([
    20,
    expect.objectContaining({ allRank: people.length, name: '小红', score: 20 }),
  ]);
  guest.leave();
});

test('whoever has fallen pays for nothing more, though others fight on', () => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60, bindIngot: 500 });
  openAll(guest.player);
  const next = Math.min(...nians.map(({ refreshCycleId }) => nextWindow({ world }, refreshCycleId)));
  moveClock({ world }, next - now({ world }) + 1000);
  const buy = () => guest.answerTo('reqLinkBossBuff', 'onLinkBossBuff', ids.operation)[1] === 0;
  expect(guest.answerTo('reqChallengeLinkBoss', 'onChallengeLinkBoss', ids.operation)[1]).toBe(0);
  const battle = sharedBattleOf(guest.player)!;
  battle.ready(guest.player);
  vi.advanceTimersByTime(30_000);
  const before = buy();
  battle.fall(guest.player);
  expect([before, buy(), battle.isPlaying]).toEqual([true, false, true]);
  guest.leave();
});
