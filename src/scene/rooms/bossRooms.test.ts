/*
 * Checks the rules of the boss rooms: who wins, who may be attacked, when the revival window opens
 * and which boss's health is shown. The rooms are real classes, created by name through `make`,
 * while the player, the boss data and the user interface are replaced. Results are read from
 * `told`, `opened` and `shown`, which the replacements fill. Fake timers drive the repeated change
 * of the shown boss.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';
import { UI } from '#ui/UI';
import '#player/items/Item';
import { RRoomAgent } from '../agents/RRoomAgent';
import { SceneManager } from '../SceneManager';
import { makeEntity, registerEntities } from '../testing';
import './bossRooms';
import './demonRooms';

/**
 * Each entry holds the result, the item IDs and the parameters of one `battleOver` call.
 */
const told: unknown[][] = [];
const opened: unknown[][] = [];
let shown: { isShow: boolean; target: any };

beforeEach(() => {
  vi.useFakeTimers();
  useTables({ ItemData: [{ id: 1, name: '1' }] });
  stub('Player', { in: { rid: 1, isHold: ({ prid }: { prid: number }) => prid === 1 } });
  shown = { isShow: false, target: undefined };
  stub('GameStatic', {
    bossInfo: shown,
    // Writes into the same object that `bossInfo` refers to, so the room and the test see each
    // change. A call without a target sets `target` to undefined.
    setBossInfo: (isShow: boolean, target?: object) => Object.assign(shown, { isShow, target }),
    triggerGC() {},
  });
  vi.spyOn(UI.in, 'openUI').mockImplementation((...args: unknown[]) => void opened.push(args));
  vi.spyOn(SceneManager.in, 'battleOver').mockImplementation(
    (_eid, _type, _battle, result, items, params) => {
      told.push([result, items?.map(({ id }) => id), params]);
    },
  );
});

afterEach(() => {
  vi.restoreAllMocks();
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
  vi.useRealTimers();
  // The mocks keep references to these arrays, so they are emptied instead of replaced.
  told.length = opened.length = 0;
});

/**
 * The class must already be known to `classes`, which is why the room modules are imported only
 * for their effects. It is registered as an entity before `makeEntity` can create it by name.
 */
function make(name: string, values: object = {}): any {
  registerEntities({ [name]: classes.find<any>(name)! });
  return makeEntity(name, values as Record<string, unknown>);
}

const item = { idx: 0, id: 1, num: 1, extra: '' };

test('only the owner of an outside boss wins, and all others see who the owner is', () => {
  const room = make('SBossRoom', { bossOwnerRid: 1 });
  room.onPass([item]);
  // Player 1 is the own player, so owner 5 turns the result from 1 into 2 and the items are no
  // longer passed on.
  room.bossOwnerRid = 5;
  room.agentRids.set(5, { name: '萧', icon: 7 });
  room.onPass([item]);
  room.agentRids.clear();
  room.onPass([]);
  expect(told).toEqual([
    [1, [1], undefined],
    [2, undefined, { name: '萧', icon: 7 }],
    [2, undefined, { name: '', icon: '' }],
  ]);
  expect([room.waiting, room.over]).toEqual([true, true]);
});

test('players can attack a player on the same side only if they have selected this player as a target', () => {
  const room = make('SBossRoom');
  // Gives the agent its methods without running the constructor. It is stored under 1, the `rid`
  // of the own player.
  const agent = Object.assign(Object.create(RRoomAgent.prototype), { targetRid: 0 });
  room.agentRids.set(1, agent);
  const own = { side: 1, prid: 1 };
  const other = { side: 1, prid: 2 };
  expect([room.checkTargetIsEnemy(own, other), room.checkTargetIsTeam(own, other)]).toEqual([false, false]);
  agent.targetRid = 2;
  // Selecting a target works in one direction: player 2 matches `targetRid`, but player 1 doesn't
  // become an enemy of player 2.
  expect([room.checkTargetIsEnemy(own, other), room.checkTargetIsEnemy(other, own)]).toEqual([true, false]);
});

test('WorldRoom opens the revival window when all heroes are dead, but not after the end of the fight', () => {
  // Returns its argument, so `{ times: 2 }` in the result proves that `reliveTime` was passed.
  const getReliveInfo = vi.fn((times: number) => ({ times }));
  stub('WorldBossCon', { in: { items: new Map([[3, { getReliveInfo, bossInfo: { timeOut: 60 } }]]) } });
  const room = make('WorldRoom', { bossId: 3, startTime: 100 });
  room.isAllDead = () => true;
  room.reliveTime = 2;
  room.openRelive();
  // The end is the start plus the boss's time limit: 100 + 60 = 160.
  expect([opened, room.getEndTime()]).toEqual([[['WorldBossReliveView', { times: 2 }]], 160]);
  room.onFail([item]);
  room.openRelive();
  expect([opened.length, told]).toEqual([1, [[2, [1], undefined]]]);
});

test('SBossRoom resets the number of bought buffs and raises an event when a hero dies', () => {
  const changed = vi.fn();
  App.addL(Events.bossRoomChanged, changed);
  const items = new Map([[2, { getReliveInfo: () => ({}) }]]);
  stub('OutSideCon', { in: { items } });
  const room = make('SBossRoom', { chaId: 2 });
  // Not all heroes count as dead yet, so this call raises the event but opens no window. The
  // second call does both, which explains two events and one window.
  room.openRelive();
  room.isAllDead = () => true;
  room.inspireGrade = 3;
  room.openRelive();
  expect([changed.mock.calls.length, opened.length, room.inspireGrade]).toEqual([2, 1, 0]);
  App.removeL(Events.bossRoomChanged, changed);
});

test.each(['WorldRoom', 'SBossRoom'])('%s closes the revival window when the room is removed', name => {
  const close = vi.spyOn(UI.in, 'closeUI');
  const room = make(name);
  // Read before the removal, so the check doesn't depend on what the room still holds afterwards.
  const { reliveView } = room;
  GameService.removeEntities();
  expect(close).toHaveBeenCalledWith(reliveView);
});

test('CutSoulRoom shows the health of the next boss every two seconds, unless only one boss is alive', () => {
  const room = make('CutSoulRoom');
  const unit = (isBoss: boolean) => ({ isBoss, isDead: false });
  const units = [false, true, false, true, false, true].map(unit);
  room.monsterList.push(...units);
  Object.assign(shown, { isShow: true, target: units[3] });
  const seen: number[] = [];
  // The bosses have the indexes 1, 3 and 5. Index 3 is shown at first, so this call moves on to 5,
  // and the timer then continues with 1 and 3.
  room.updateBossInfo();
  for (let turn = 0; turn < 3; turn++) {
    seen.push(units.indexOf(shown.target));
    vi.advanceTimersByTime(2000);
  }
  expect(seen).toEqual([5, 1, 3]);
  // After the loop, one more turn has passed and index 5 is shown. All other units die, so the
  // next five turns must keep it.
  for (const each of units) each.isDead = each !== shown.target;
  vi.advanceTimersByTime(10_000);
  expect([shown.isShow, shown.target.isDead]).toEqual([true, false]);
  shown.target.isDead = true;
  room.updateBossInfo();
  expect(shown.isShow).toBe(false);
  // The units are plain objects rather than entities, so they are taken out before the room is
  // removed.
  room.monsterList.length = 0;
});
