/*
 * Creates a `Player` with small data tables before each test, then feeds it server calls and
 * property values and checks what follows. After `record`, calls of features and raised events
 * collect in the shared `steps` array as they happen, so the expected lists also fix their order.
 * Time passes only when a test advances the fake timers. Errors that are caught and logged don't
 * fail a test by themselves but collect in `faults`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { useTables } from '#data/testing';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { runFrame } from '#platform/core/frame';
import { GameLog } from '#platform/core/log';
import type { Props } from '#platform/core/remote/calls';
import { GameService } from '#platform/core/remote/GameService';
import { SystemAlertManager } from '#ui/widgets/alerts/SystemAlertManager';
import { block, makePlayer, playerType, record, steps } from './answers/testing';
import { COMPONENTS, type Field } from './components';
import { Player } from './Player';
import { PlayerCom } from './PlayerCom';
import { routed } from './routes';

// Loads the features of this folder.
import.meta.glob(['./**/*.ts', '!./**/*.test.ts', '!./**/skins.ts'], { eager: true });

/**
 * `beforeEach` replaces `GameLog.write` by plain assignment, which `vi.restoreAllMocks` doesn't
 * undo, so the original is kept here.
 */
const { write } = GameLog;

let faults: unknown[];
let player: Player;

beforeEach(() => {
  // Comes before `makePlayer`, so that the timers of the new player are fake and can be advanced.
  vi.useFakeTimers();
  faults = [];
  GameLog.write = (_, parts) => faults.push(parts[0]);
  useTables({
    MoneyListData: [
      { id: 2, propName: 'bindIngot' },
      { id: 3, propName: 'gold' },
    ],
    AttData: [
      { id: 1, name: 'ability', type: 0 },
      { id: 2, name: 'maxHp', type: 0, display: true },
    ],
    SystemParamData: { INGOT_COST_GUIDE: { currencyNum: 100 }, TEAM_DUNGEON_NUM: 5, LEVEL_UP_EFFECT: 99 },
  });
  player = makePlayer({ gold: 100, ingot: 60, bindIngot: 40 });
});

afterEach(() => {
  // Runs while the timers are still fake, because `Player.onDestroy` clears an interval that was
  // created with them.
  GameService.removeEntities();
  vi.restoreAllMocks();
  vi.useRealTimers();
  GameLog.write = write;
});

test('a new player has default properties and all features', () => {
  expect(player).toMatchObject({ level: 1, worldBossAwardIsGot: true, mateName: undefined, prid: 100 });
  const written = Object.entries(COMPONENTS).filter(([, name]) => classes.find(name));
  // Without registered classes, the loop below would pass without checking anything.
  expect(written.length).toBeGreaterThan(3);
  for (const [field, name] of written) {
    const feature = player[field as Field];
    expect(feature, name).toBeInstanceOf(classes.find(name)!);
    // A class whose static `in` is missing or undefined passes through the default. Otherwise,
    // `in` must hold this very instance.
    const { in: one = feature } = classes.find<any>(name)!;
    expect(one).toBe(feature);
  }
  expect(faults).toEqual([]);
});

test('a removed player leaves no timers and no features behind', () => {
  // Ten seconds go past the red point start at 6 seconds, so the first count already includes that
  // interval. Each later player gets the same time, which keeps the counts comparable.
  vi.advanceTimersByTime(10_000);
  const timers = vi.getTimerCount();
  for (let round = 0; round < 5; round++) {
    GameService.removeEntities();
    expect([Player.in, player.coms.length, player._items]).toEqual([undefined, 0, undefined]);
    player = makePlayer();
    vi.advanceTimersByTime(10_000);
  }
  expect(Player.in).toBe(player);
  expect(vi.getTimerCount()).toBe(timers);
  expect(faults).toEqual([]);
});

test('passes a call of the server to the feature that has a method of the same name', () => {
  const heard = vi.fn();
  class Sword extends PlayerCom {
    static in: Sword | undefined = undefined;
    onSwordLvUp = heard;
  }
  classes.register('test.Sword', Sword);
  // Features are created together with their player, so the player from `beforeEach` has no
  // `Sword`.
  player = makePlayer();
  player.receive('onSwordLvUp', [0, 5]);
  expect([Sword.in?.owner, heard.mock.calls]).toEqual([player, [[0, 5]]]);
});

test('delivers all calls listed in routes.ts', () => {
  record(player);
  for (const name of Object.keys(routed)) {
    steps.length = 0;
    player.receive(name, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11]);
    // The two named calls may cause no steps, since even a length of 0 exceeds -1. Others need at
    // least one.
    expect(steps.length, name).toBeGreaterThan(name.match(/^on(BuyGoods|PlatformGiftAward)$/) ? -1 : 0);
    for (const [path] of steps as [string][]) {
      const [field, operation] = path.split('.');
      const feature = classes.find<any>(COMPONENTS[field as Field]);
      if (feature) expect(feature.prototype, path).toHaveProperty(operation);
    }
  }
  expect(faults).toEqual([]);
});

// Each row holds a call, its arguments and the expected steps in order. Arguments can be dropped
// or converted: `onAvatarUpGrade` passes on three of five, and `onUpVeinLv` turns its second 0
// into false.
test.each<[call: string, args: unknown[], ...unknown[][]]>([
  ['onAvatarUpGrade', [0, 1, 2, 3, 4], ['avatarTrain.onAvatarUpGrade', 0, 1, 2]],
  ['onBloodyBattleLeaveTeam', [5], ['_bloodyBattle.onBloodyBattleLeaveTeam']],
  ['onChallengePersonalSBoss', [0, 7, 8], ['_outSideCon.onChallengeSBoss', 0, 7, 8]],
  ['onUpVeinLv', [0, 0, '{}'], ['_heroVein.onUpVeinLv', 0, false, '{}']],
  ['onSendMsgId', [1, 2, 3, 4, 5, 6, 7], ['_chatController.onSendMsgId', 1, 2, 3, 4, 5, 6, 0, 7]],
  ['onDelNoticeMsg', [3], ['_gmAnnounce.removeAnnouncement', 3]],
  ['onPetActive', [0, 9], ['_petController.onPetActive', 0, 9], ['_posterSuit.triggerRedPoint']],
  [
    'onSyncPlanBList',
    [[]],
    ['_plan.onSyncPlanBList', []],
    ['_plan.refreshAllHero'],
    ['_plan.triggerRedPoint'],
  ],
  [
    'onLoadHeroEquips',
    [1, 2, 3],
    ['_heroEquips.onLoadHeroEquips', 1, 2, 3],
    ['_godEquipController.onLoadHeroEquips', 1],
  ],
])('delivers %s to the right features', (call, args, ...expected) => {
  record(player);
  player.receive(call, args);
  expect(steps).toEqual(expected);
});

test('a feature receives a call even if the previous feature has thrown an error', () => {
  record(player);
  // Assigned after `record`, so that this object receives the call and throws. The error ends up
  // in `faults`, and `_friendController` still gets its turn.
  player._party = {
    onNotifyLevel() {
      throw new Error('party');
    },
  } as any;
  player.receive('onNotifyLevel', [1, 2]);
  expect([steps, faults]).toEqual([[['_friendController.onNotifyLevel', 1, 2]], [new Error('party')]]);
});

test('raises each event only once when a property changes', () => {
  record(player);
  const others: Record<string, unknown> = { string: '侠', bool: true };
  for (const { name, type: kind, first } of playerType.props) {
    steps.length = 0;
    // Only a value that differs from the initial one is a change, so a property that starts as
    // true gets false.
    const value = first === true ? false : (others[kind.name] ?? 20);
    player.readProp(block({ [name]: value } as object), true);
    const events = steps.flatMap(([path]) => (/^c\d/.test(path as string) ? path : []));
    expect(new Set(events).size, `${name}: ${events}`).toBe(events.length);
  }
  expect(faults).toEqual([]);
});

// The values of a row are applied in turn and their steps add up: 30 and 1 for `signDay` give
// three. With `TEAM_DUNGEON_NUM` at 5, a `teamDungeonNum` of 2 leaves 3.
test.each<[prop: keyof Props<'Player'>, values: unknown[], ...unknown[][]]>([
  ['icon', [3], [Events.iconChanged]],
  ['exp', [50], [Events.expChanged, { now: 50, old: 0, addValue: 50 }]],
  [
    'grade',
    [2],
    [Events.gradeChanged, { oldVal: 0, newVal: 2 }],
    ['_rebirthController.updateLevelProp'],
    ['_bossPersonalController.onLevelChange'],
  ],
  [
    'partyActivityLevel',
    [2],
    ['_party.updateActivityLevel'],
    [Events.partyActivityLevelChanged],
    ['_party.triggerRedTip'],
  ],
  ['partyDungeonNum', [1], ['_partyDungeon.triggerRedTip'], [Events.partyDungeonNumChanged]],
  ['titleId', [9], ['_titleController.set_wearId', 9, 0]],
  ['teamDungeonNum', [2], ['_teamDungeonController.set_remainingTimes', 3]],
  ['worldBossCount', [2], [Events.worldBossCountChanged], [Events.worldBossEntryChanged]],
  [
    'signDay',
    [30, 1],
    [Events.signDayChanged],
    ['_welfarehall.onRedTipStatusChange'],
    ['_welfarehall.onRedTipStatusChange'],
  ],
])('runs the actions for a change of %s', (prop, values, ...expected) => {
  record(player);
  for (const value of values) player.readProp(block({ [prop]: value }), true);
  expect(steps).toEqual(expected);
});

test('reports changes of currencies together after half a second', () => {
  record(player);
  const pay = (values: Partial<Props<'Player'>>) => player.readProp(block(values), true);
  pay({ gold: 150 });
  vi.advanceTimersByTime(300);
  pay({ ingot: 61 });
  pay({ gold: 120 });
  // 300 + 199 ms is just short of the 500 ms, which count from the first change and aren't
  // restarted by later ones.
  vi.advanceTimersByTime(199);
  expect(steps).toEqual([]);
  vi.advanceTimersByTime(1);
  // Changes of one currency are merged: gold goes from 100 to 150 to 120 and is reported once,
  // with a gain of 20. Gold comes first because it changed first.
  expect(steps).toEqual([
    [Events.moneyChanged, { currencyType: 3, now: 120, old: 100, addValue: 20 }],
    [Events.moneyChanged, { currencyType: 1, now: 61, old: 60, addValue: 1 }],
  ]);
  // Changes that cancel each other out are still reported, with an `addValue` of 0.
  pay({ gold: 130 });
  pay({ gold: 120 });
  vi.advanceTimersByTime(500);
  expect(steps.at(-1)).toEqual([Events.moneyChanged, { currencyType: 3, now: 120, old: 120, addValue: 0 }]);
});

test('shows gained attributes, but not those that the player already has at the login', () => {
  const show = vi.fn();
  vi.spyOn(SystemAlertManager, 'instance', 'get').mockReturnValue({ showPropValue: show } as never);
  const grow = (value: number) => {
    player.props.setProp('maxHp', value);
    runFrame();
    vi.advanceTimersByTime(1500);
  };
  // The 1500 ms in this call also let the timer that sets `hasArrived` run out, so the next rise,
  // from 100 to 130, counts as a gain of 30.
  grow(100);
  expect(show).not.toHaveBeenCalled();
  grow(130);
  expect(show.mock.calls).toEqual([['maxHp', 30]]);
});

test('`checkCurrencyEnough` accepts ingots for missing bound ingots, unless `withIngot` is false', () => {
  // The player has 40 bound ingots and 60 ingots, which together just cover 100. The defaults
  // differ: `checkCurrencyEnough` includes ingots, `ownCurrencyNum` doesn't.
  expect([player.checkCurrencyEnough(2, 100), player.checkCurrencyEnough(2, 100, false)]).toEqual([
    true,
    false,
  ]);
  expect([player.ownCurrencyNum(2), player.ownCurrencyNum(2, true)]).toEqual([40, 100]);
  // An unknown currency type is never enough, even for an amount of 0.
  expect([player.checkCurrencyEnough(99, 0), player.ownCurrencyNum(99)]).toEqual([false, 0]);
});
