/*
 * Checks which result, items and parameters a room reports when the server tells it that a fight
 * was won or lost. The imports of `localRooms` and `remoteRooms` register the room classes, and
 * `make` creates an entity from one of them. The hooks replace `battleOver` with a recorder that
 * writes to `told`, while stubs from `feature` write to `heard`. Both lists are shared by the
 * tests, so they're emptied after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { classes } from '#platform/core/classes';
import { GameService } from '#platform/core/remote/GameService';
import { UI } from '#ui/UI';
import '#player/items/Item';
import { SceneManager } from '../SceneManager';
import { makeEntity, registerEntities } from '../testing';
import './localRooms';
import './remoteRooms';

// Each case contains a call of the server to a room, and the expected arguments of `battleOver`: the result,
// the dropped items and the parameters.

const item = (id: number, num = 1) => ({ idx: 0, id, num, extra: '' });
/**
 * Recorded calls of `battleOver`, without the first three arguments. Items are reduced to pairs of
 * ID and number.
 */
const told: unknown[][] = [];
/** Names and arguments of the methods that the rooms have called on other features. */
const heard: unknown[][] = [];
/**
 * Members in `more` are handed out as they are, so calls of them aren't recorded. Any other name
 * yields a function that records its call and returns undefined.
 */
const feature = (name: string, more: object = {}) =>
  stub(name, {
    in: new Proxy(more as Record<string, unknown>, {
      get: (own, key) =>
        key in own ? own[key as string] : (...args: unknown[]) => void heard.push([key, ...args]),
      // A `set` trap must return a true value, or the assignment throws in a module. `push`
      // returns the new length, which is at least 1, hence the `!!`.
      set: (own, key, value) => Reflect.set(own, key, value) && !!heard.push([key, value]),
    }),
  });

beforeEach(() => {
  useTables({
    RoomData: [
      { id: 15, roomName: 'TeamDungeonRoom' },
      { id: 21, roomName: 'MentorDungeonRoom' },
      { id: 103, roomName: 'BloodyBattleRoom' },
    ],
    ItemData: [1, 2, 24].map(id => ({ id, name: `${id}` })),
    ShuraMysteryData: [{ id: 4, starTime: 60 }],
  });
  stub('Player', { in: { rid: 1, isHold: () => true } });
  vi.spyOn(SceneManager.in, 'battleOver').mockImplementation(
    (_eid, _type, _battle, result, items, params) => {
      // `?.` keeps undefined apart from an empty list, because the cases below expect both.
      told.push([result, items?.map(({ id, num }) => [id, num]), params]);
    },
  );
});

// The spies are removed first, so `onDisconnect` runs with the real methods. The two lists are
// constants, so they're emptied in place.
afterEach(() => {
  vi.restoreAllMocks();
  SceneManager.in.onDisconnect();
  GameService.removeEntities();
  told.length = heard.length = 0;
});

function make(name: string, values: object = {}): any {
  registerEntities({ [name]: classes.find<any>(name)! });
  return makeEntity(name, values as Record<string, unknown>);
}

// If `over` is undefined, the room must not call `battleOver` at all. In the case of
// `MentorDungeonRoom`, the second argument, 500, comes back as 500 pieces of item 24 after the
// dropped item.
test.each<[room: string, values: object, call: string, args: unknown[], over: unknown[] | undefined]>([
  ['EncounterRoom', {}, 'onPass', [[item(1, 3)]], [1, [[1, 3]], undefined]],
  ['EncounterRoom', {}, 'onFail', [], [2, undefined, undefined]],
  ['OverlordRoom', {}, 'onPass', [[item(1)]], [1, undefined, undefined]],
  ['ScrambleBossRoom', {}, 'onFail', [[item(2)]], [2, [[2, 1]], undefined]],
  [
    'MentorDungeonRoom',
    {},
    'onPass',
    [[item(1)], 500],
    [
      1,
      [
        [1, 1],
        [24, 500],
      ],
      undefined,
    ],
  ],
  ['PersonalBossRoom', { personalId: 7 }, 'onPass', [12, 2, []], [1, [], { time: 12, rate: 2, bossId: 7 }]],
  [
    'PersonalBossRoom',
    { personalId: 7, startSeconds: 9 },
    'onFail',
    [],
    [2, undefined, { time: 9, rate: 0, bossId: 7 }],
  ],
  ['BossBefailRoom', {}, 'onPass', [[]], [1, undefined, { multiItems: [] }]],
  ['PKRoom', {}, 'onPass', [[]], [1, undefined, undefined]],
  ['BloodyBattleRoom', {}, 'onPass', [[item(1)]], undefined],
  ['MarryDungeonRoom', {}, 'onFail', [], undefined],
])('%s with %j ends the battle when the server calls %s with %j', (name, values, call, args, over) => {
  const room = make(name, values);
  room[call](...args);
  // Comparing the whole list also proves that `battleOver` was called just once.
  expect([room.waiting, told]).toEqual([true, over ? [over] : []]);
});

test("a defeated personal boss can't be challenged again", () => {
  // The stubs return these same objects, so the test sees what the rooms change in them.
  const own = { challengeTimes: 1, isCanRush: false };
  const guilds = { state: 0 };
  feature('BossPerCon', { getBossPersonalInfoById: () => own });
  feature('PartyPersonalBoss', { getBossInfo: () => guilds });
  make('PersonalBossRoom', { personalId: 7 }).onPass(12, 2, []);
  make('PartyPerBossRoom', { bossId: 3 }).onPass([]);
  expect([own, guilds]).toEqual([{ challengeTimes: 0, isCanRush: true }, { state: 1 }]);
});

test('a victory in a team dungeon shows all rewards, clears the team, and turns on automatic joining', () => {
  feature('TeamDungeonCon');
  const closed = vi.spyOn(UI.in, 'closeUI').mock.calls;
  const room = make('TeamDungeonRoom', { teamDungeonId: 4 });
  // Both effects come from creating the room, before a result arrives. `closed` is the live list
  // of calls, so it also shows the later ones.
  expect([room.isShowEndTime, closed]).toEqual([true, [['CrossServerHallView']]]);
  room.onPass([item(1)], [item(2)], 30);
  const [[result, drops, params]] = told as any;
  expect([result, drops, params.firstItems[0].id, params.exp]).toEqual([
    1,
    [
      [1, 1],
      [2, 1],
    ],
    2,
    30,
  ]);
  // Method calls and assignments are recorded in the same list, so this also checks their order.
  expect(heard).toEqual([
    ['onTeamDungeonPass', 4],
    ['set_curTeamDungeonTeamInfo', undefined],
    ['set_isAutoJoin', true],
  ]);
  expect(closed.at(-1)).toEqual(['RewardPreView']);
});
