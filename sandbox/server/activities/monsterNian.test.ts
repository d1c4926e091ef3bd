import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { ids } from '../../content/activities/monsterNian';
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
