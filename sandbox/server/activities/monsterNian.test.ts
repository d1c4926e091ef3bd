/*
 * Tests the boss activity through its requests: the player's own rank, when damage buffs are sold,
 * and when a firecracker goes off. The first two tests call the server through a guest, while the
 * last one also runs the client's room. Timers are faked, so fights advance only when a test moves
 * time on.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import { use } from '#platform/core/classes';
import { EntityTypeD } from '#scene/EntityTypeD';
import { SceneManager } from '#scene/SceneManager';
import { ids, nians } from '../../content/activities/monsterNian';
import { moveClock, nextWindow, now } from '../clock';
import { openAll } from '../functions';
import { type SharedBattle, sharedBattleOf } from '../rooms/SharedBattle';
import '../core/areas';
import type { Entity } from '../core/Entity';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { everybody } from '../people';
import { rankings } from '../rankings';

// Loads the client's modules only for what they do on import; the result is not used. Test files
// and skins are left out.
import.meta.glob(
  ['../../../src/{features/activities,player}/**/*.ts', '!../../../src/**/*{test,testing,skins}.ts'],
  { eager: true },
);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Moves the clock to one second after the next boss has appeared. */
function comeTo(world: World): void {
  // Takes the earliest window of all bosses. The extra 1000 ms put the clock inside the window
  // instead of on its edge.
  const next = Math.min(...nians.map(({ refreshCycleId }) => nextWindow({ world }, refreshCycleId)));
  moveClock({ world }, next - now({ world }) + 1000);
}

test("sends the player's own rank, even if the ranking shows only better players", () => {
  // Any line that the world logs fails the test.
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60 });
  const people = everybody({ world });
  const scores = rankings.get('nianScore')!;
  // The guest is the only one with 20 points, so it comes last, behind more players than the list
  // shows.
  for (const person of people) scores.add(person, person.isMadeUp ? 100 : 20);
  const [, shown, own] = guest.answerTo('reqLinkBossScoreRank', 'onLinkBossScoreRank', ids.operation);
  expect([shown.length, own]).toEqual([
    20,
    expect.objectContaining({ allRank: people.length, name: '小红', score: 20 }),
  ]);
  guest.leave();
});

test.each([
  [
    'the death of the player, while others continue the fight',
    (battle: SharedBattle, player: Entity<'Player'>) => battle.fall(player),
  ],
  ['the end of the fight, before its result is sent', (battle: SharedBattle) => battle.part()],
])('sells no buffs after %s', (_, end) => {
  const world = new World({ schema: Dump.instance, log: line => expect.unreachable(line) });
  const guest = new Guest(world, '小红', { level: 60, bindIngot: 500 });
  openAll(guest.player);
  comeTo(world);
  // The second value of the answer is the return code, and 0 means that the buff was sold.
  const buy = () => guest.answerTo('reqLinkBossBuff', 'onLinkBossBuff', ids.operation)[1] === 0;
  expect(guest.answerTo('reqChallengeLinkBoss', 'onChallengeLinkBoss', ids.operation)[1]).toBe(0);
  const battle = sharedBattleOf(guest.player)!;
  battle.ready(guest.player);
  vi.advanceTimersByTime(30_000);
  // This purchase has to succeed. Otherwise the later refusal could have another cause, such as
  // too little money or a fight that has not begun.
  const before = buy();
  end(battle, guest.player);
  // The battle must still be playing, which shows that the refusal does not depend on the whole
  // battle being over.
  expect([before, buy(), battle.isPlaying]).toEqual([true, false, true]);
  guest.leave();
});

test('throws a firecracker only after the boss has landed', async () => {
  const fight = await Fight.start();
  const { world } = fight;
  const [player] = world.players;
  Object.assign(player.props, { level: 60 });
  openAll(player);
  comeTo(world);
  await fight.play(1);
  use('DynamicActivityCon')!.reqChallengeLinkBoss(ids.operation);
  const room = () => SceneManager.in.room as any;
  // Waits until the room exists and its first monster has a guise, since the steps below read
  // both.
  expect(
    await fight.play(10, () => room()?.$className === 'LinkBossRoom' && room().monsterList[0]?.guise),
  ).toBe(true);
  const [beast] = room().monsterList;
  // Set before the firecracker is requested, so that its bullet cannot be missed.
  const bangs = vi.spyOn(EntityTypeD, 'createBullet');
  expect(beast.canbeHit).toBe(false);
  room().onLinkBossBullet();
  const isLit = () => bangs.mock.calls.some(([{ bid }]) => bid === room().record.bulletId);
  // The array is evaluated from left to right, so canbeHit is read only after the wait for the
  // bullet.
  expect([await fight.play(3, isLit), beast.canbeHit]).toEqual([true, true]);
  fight.end();
  expect(fight.faults).toEqual([]);
});
