/*
 * Plays seven simulated days once in `beforeAll`, with fake timers and a seeded `Math.random`, and
 * lets the tests judge what was recorded. Each day has three sessions that fight on the main
 * stage, report tasks and spend the items found; the middle one also visits dungeons. Between
 * these steps, `look` turns unlock messages into `moments` and `days`, while `grow` fills
 * `raised`. The first three tests read these records and the final level. The last two compare
 * tables with each other and use the player only to work out drops.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { Dump } from '#calls';
import type { Row } from '#data/tables';
import { Random } from '#platform/core/Random';
import { Condition } from '#player/tasks/tables';
import type { MarketRow } from '../content/shop/offers';
import { finds } from '../content/stages';
import { mainLine } from '../content/tasks/main';
import { stackAt } from './bag';
import { moveClock } from './clock';
import './core/areas';
import { Guest } from './core/guest.testing';
import { World } from './core/World';
import { dropsOf } from './items';
import { battleOf } from './rooms/Battle';
import { paramOf, rowOf, rowsOf } from './tables';

// Simulates the first week of a new player. Checks when features are unlocked, and whether the player finds enough
// items for upgrades.

/** Minutes of play per day. */
const MINUTES = 54;
/** Number of monsters that the player kills per minute. */
const PACE = 18;
const HOUR = 3_600_000;
const DAYS = 7;

/** Upgrade requests for each feature. None of them buys items. */
const growth: readonly (readonly [funcId: number, request: string, ...args: unknown[]])[] = [
  [40_010, 'intensifyEquipsAll'],
  [40_020, 'upGemEquipsAll'],
  [40_030, 'castingEquipsAll'],
  [40_060, 'reqLevelUpGemAll'],
  [81_000, 'avatarUpGradeAll', 0],
  [1002, 'reqLevelUpRewardBox', 1],
  [10_020, 'petActive', 1],
  [10_020, 'petLvUp', 1, 0],
  ...[1, 2, 3].map(id => [10_060, 'soldierActive', id] as const),
  [10_060, 'soldierLvUpAll', 0],
  [20_070, 'soldierGgLvUp', 0],
  [20_060, 'activateTitle', 1],
  ...[1, 4].flatMap(id => [[1993, 'reqActiveChain', id] as const, [1993, 'reqLvUpChain', id] as const]),
  [10_070, 'periActive', 1],
  [10_070, 'periLvUp', 1, 0],
  [20_100, 'periJjLvUpAll', 1],
  [20_030, 'reqUpVeinLv', 0],
  ...[1, 2, 3].map(slot => [30_010, 'talismanUpLv', slot, 0] as const),
  ...[1, 2, 3].map(slot => [30_060, 'soulUpLv', slot, 0] as const),
  ...[1, 2, 3, 4].map(kind => [30_070, 'reqAutoInleyRuen', kind] as const),
  [10_130, 'reqActiveWarSpirit', 1],
  [10_130, 'reqLvUpWarSpirit', 1],
  [10_080, 'stoicLvUpAll', 1, 0],
  [10_011, 'upYinYangLv', 1, 0],
  [1001, 'reqAvatarGiftLvUp', 11],
  [10_050, 'upGradeLv'],
  ...[1, 2, 3].map(slot => [90_100, 'upSpiritEquipSlot', slot] as const),
  ...[1, 2, 3].map(slot => [90_120, 'reqLvUpSoul', slot] as const),
  ...[1, 2, 3, 4].map(part => [10_012, 'reqActiveFragment', 1, part] as const),
  ...[1, 2, 3, 4].map(slot => [10_144, 'reqSoulIntensify', slot] as const),
  ...[10_061, 10_062, 10_063, 0, 0, 10_021, 10_022, 10_071, 10_073, 10_081, 10_082].flatMap(
    (funcId, index) => (funcId ? [[funcId, 'modeUpGradeAll', index + 1, 0] as const] : []),
  ),
  ...[1, 2, 6, 7].map(type => [10_051, 'modeAwakenUp', type, 0] as const),
];

/** Requests that put on items, by item type. */
const wearing: Readonly<
  Record<number, (slot: number, idx: number) => [request: string, ...args: unknown[]]>
> = {
  3: (part, idx) => ['useEquip', part, idx],
  7: (part, idx) => ['useTalismanEquip', part, idx],
  // These requests count slots from 1, but `equipPart` doesn't: a part of 75 becomes slot 1 here,
  // as does a part of 81 in the next entry.
  51: (part, idx) => ['useSpiritEquip', part - 74, idx],
  64: (part, idx) => ['reqSoulEquipOnce', [{ slotId: part - 80, idx }]],
};

/**
 * Lines that the world logs. `afterAll` expects none, so a single logged line fails the run.
 */
const faults: string[] = [];
let world: World;
let guest: Guest;
/** Names of the unlocked features. Each list contains the features that were unlocked at the same moment. */
const moments: string[][] = [];
/** Number of features that were unlocked on each day. */
const days: number[] = [];
/**
 * IDs of the features for which at least one request in `growth` has raised the player's ability.
 */
const raised = new Set<number>();

const props = () => guest.player.props;
const battle = () => battleOf(guest.player)!;

/**
 * Records the features unlocked since the previous call. Everything between two calls counts as
 * one moment, so callers must look after each step that can unlock something. Needs an entry in
 * `days` for the current day.
 */
async function look(): Promise<void> {
  await vi.advanceTimersByTimeAsync(1);
  const rows = guest
    .told('onFuncStateChanged')
    .flatMap(([id, , isFirst]) => (isFirst ? rowOf('OpenFunctionData', id as number)! : []));
  // Without this, the next call would count the same messages again.
  guest.forget();
  days[days.length - 1] += rows.length;
  // `days` counts all unlocked features, but `moments` only those with `openShow` or
  // `functionLocation`.
  const seen = rows.filter(({ openShow, functionLocation }) => openShow || functionLocation);
  if (seen.length) moments.push(seen.map(({ name }) => name));
}

/**
 * Kills all monsters of the current battle, wave by wave, then leaves it. The limit of 20 waves
 * keeps a battle that never ends from blocking the run. The keys are copied because kills can
 * change the map during the loop.
 */
function win(): void {
  for (let wave = 0; wave < 20 && battle().isPlaying; wave++)
    for (const eid of [...battle().monsters.keys()]) battle().kill(eid, 0, 0);
  battle().giveUp();
}

/** Plays the main stage for some minutes. To save time, each killed monster counts `worth` times. */
async function fight(minutes: number, worth: number): Promise<void> {
  props().expMultiple = worth;
  // With 18 minutes and a worth of 10, `left` starts at 18 * 18 / 10 = 32.4, which gives 33 rounds
  // with at most one ordinary kill each.
  for (let left = (minutes * PACE) / worth; left > 0; left--) {
    const { room, monsters } = battle();
    if (!monsters.size) battle().nextWave();
    for (const eid of [...monsters.keys()].slice(0, 1)) battle().kill(eid, 0, 0);
    if (room.props.power >= room.props.bossPower) {
      battle().callBoss();
      // The boss appears with a short delay.
      await vi.advanceTimersByTimeAsync(1000);
      win();
      guest.ask('enterNewChapter');
    }
    // The first levels rise automatically, which takes time.
    if (props().level < 10) await vi.advanceTimersByTimeAsync(60_000 / PACE);
    // Looks in every sixth round. `left` can be a fraction, such as 30.4, so the remainder is
    // compared with 1 instead of 0.
    if (left % 6 < 1) await look();
  }
  props().expMultiple = 0;
}

/**
 * Reports every task of the main line, whether or not it is finished. Panels that a task wants
 * opened are opened first, so that the report can succeed.
 */
async function report(): Promise<void> {
  for (const { id, data = [] } of mainLine) {
    for (const { condType, condParam } of data)
      if (condType === Condition.OPEN_SCREEN) guest.ask('taskOpenPanel', condParam);
    guest.ask('reportTask', id);
    await look();
  }
}

/**
 * Puts on or uses everything in the bag, then spends the materials on upgrades, and finally
 * requests levels. The bag comes first because used items can supply materials.
 */
async function grow(): Promise<void> {
  for (let idx = 1; idx <= 1100; idx++) {
    const stack = stackAt(guest.player, idx);
    const row = rowOf('ItemData', stack?.id);
    if (!stack || !row) continue;
    const wear = row.type === 3 && wearing[row.subType];
    if (wear) guest.ask(...wear(row.equipPart ?? 0, idx));
    else if (row.remindUse) guest.ask('useItemIndex', idx, row.isBatch ? stack.num : 1, 0);
  }
  guest.ask('changeCultivation', 1);
  for (const [funcId, request, ...args] of growth) {
    // Repeats a request as long as it helps. If the ability goes from 500 to 520 and then stays at
    // 520, the request is sent twice. The start value of -1 ensures a first attempt.
    for (let former = -1; former < props().ability; ) {
      former = props().ability;
      guest.ask(request, ...args);
      if (props().ability > former) raised.add(funcId);
    }
  }
  // Each request raises the level by at most one, and `look` runs after each, so features of
  // neighbouring levels count as separate moments.
  for (let former = 0; former < props().level; await look()) {
    former = props().level;
    guest.ask('reqPlayerLvUp');
  }
}

async function visitDungeons(): Promise<void> {
  const visits = [
    ...rowsOf('MaterialData').map(({ id }) => ['reqChallengeMaterialPlot', id] as const),
    ...rowsOf('PersonalBossData').map(({ id }) => ['challengePersonalBoss', id] as const),
  ];
  for (const [request, id] of [...visits, ...visits]) {
    const before = battle();
    guest.ask(request, id);
    // A refused request leaves the battle unchanged. Calling `win` then would play and give up the
    // battle that was already running.
    if (battle() !== before) win();
    await look();
  }
}

beforeAll(async () => {
  vi.useFakeTimers({ now: new Date('2026-03-04T10:20:00Z') });
  const chance = new Random(1);
  vi.spyOn(Math, 'random').mockImplementation(() => chance.random());
  world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  guest = new Guest(world, '新人');
  for (let day = 1; day <= DAYS; day++) {
    // Must come before the first `look` of the day, which adds to the last entry.
    days.push(0);
    await look();
    for (let part = 0; part < 3; part++) {
      // On the first day each kill counts once, because the low levels pass quickly and unlocks
      // must be seen one by one.
      await fight(MINUTES / 3, day === 1 ? 1 : 10);
      await report();
      await grow();
      if (part === 1) await visitDungeons();
    }
    guest.leave();
    moveClock(world, 23 * HOUR);
    // Also runs after the last day, so the player is online during the tests.
    guest.enter();
  }
});
afterAll(() => {
  guest.leave();
  vi.restoreAllMocks();
  vi.useRealTimers();
  // Comes last because a failure throws, which would skip the cleanup.
  expect(faults).toEqual([]);
});

test('unlocks at most two features at the same moment, and at least one each day', () => {
  expect(moments.filter(({ length }) => length > 2)).toEqual([]);
  expect(days.filter(count => !count)).toEqual([]);
});

test('unlocks all features within a week', () => {
  const closed = rowsOf('OpenFunctionData').filter(({ openLevel = 0 }) => openLevel > props().level);
  expect(closed.map(({ name }) => name)).toEqual([]);
});

// Requests with the same feature ID share one result: it is enough if either `petActive` or
// `petLvUp` raised the ability.
test('gives enough items for each kind of upgrade', () => {
  expect(growth.filter(([funcId]) => !raised.has(funcId)).map(([, request]) => request)).toEqual([]);
});

const idsIn = (groupId: number | undefined) => dropsOf(groupId, 1, guest.player).map(({ id }) => id);

/**
 * Functions that return the IDs of the items that players of a level find at a place. The keys are the IDs of the
 * places in `ResSourceData`.
 */
const sources: Readonly<Record<number, (level: number) => readonly number[]>> = {
  1: () => rowsOf('MarketData').map(row => (row as MarketRow).offer.itemId),
  // Monsters also drop gold, which is item 13.
  2: () => [...finds.map(({ id }) => id), 13],
  // Also follows `misc[0]` of each dropped item as a drop group, so the contents of a dropped box
  // count as found here. Bosses with a VIP limit don't count.
  3: level =>
    rowsOf('PersonalBossData')
      .filter(({ minLevelLimit = 0, vipLimit }) => minLevelLimit <= level && !vipLimit)
      .flatMap(({ dropId }) => idsIn(dropId))
      .flatMap(id => [id, ...idsIn(rowOf('ItemData', id)?.misc?.[0])]),
  8: level =>
    rowsOf('MaterialData')
      .filter(({ minLv = 0 }) => minLv <= level)
      .flatMap(({ datas }) => idsIn(datas[0].dropId)),
  9: () => rowsOf('PartyDungeonData').flatMap(({ dropId }) => idsIn(dropId)),
  // Item that players get by dismantling golden equipment.
  10: () => [paramOf('GOLD_EQUIP_PATCH') ?? 0],
  13: () => rowsOf('WeChatShareData').flatMap(({ dropId }) => idsIn(dropId)),
};

/**
 * Level for checks that don't depend on progress. Places that require a higher level count as
 * closed.
 */
const HIGHEST = 100;
/** Item that players can't own. Its tip shows how to get items for the guild. */
const SIGNPOST = 318;

// Checks every listed place on its own, unlike the next test, which is content with one. Places
// without an entry in `sources` are skipped.
test('offers each item at the places that its tip shows', () => {
  const missing = rowsOf('ItemData').flatMap(({ id, name, gainSource = [] }) =>
    gainSource
      .filter(source => id !== SIGNPOST && sources[source] && !sources[source](HIGHEST).includes(id))
      .map(source => `${id} ${name}: ${rowOf('ResSourceData', source)?.name}`),
  );
  expect(missing).toEqual([]);
});

test('offers the items that a feature needs when the feature is unlocked', () => {
  const points = rowsOf('RedPointData');
  // A point without its own `funcIdList` takes the features of all its parents, found by searching
  // the child lists upwards. This needs a hierarchy without cycles.
  const functionsOf = ({ id, funcIdList }: Row<'RedPointData'>): readonly number[] =>
    funcIdList ?? points.filter(({ childNodeList }) => childNodeList?.includes(id)).flatMap(functionsOf);
  const missing = points.flatMap(point => {
    // Uses the highest level among the features: 12 and 30 give 30. The 0 covers points without
    // features, for which `Math.max` would return -Infinity.
    const opensAt = Math.max(
      0,
      ...functionsOf(point).map(id => rowOf('OpenFunctionData', id)?.openLevel ?? 0),
    );
    return (point.itemIdList ?? []).flatMap(id => {
      const { name, gainSource = [] } = rowOf('ItemData', id)!;
      // A place without an entry in `sources` counts as not found here, so an item that has only
      // such places is reported. Items without any `gainSource` are not.
      const isFound = gainSource.some(source => sources[source]?.(opensAt).includes(id));
      return isFound || !gainSource.length ? [] : [`${name}, ${opensAt}: ${gainSource}`];
    });
  });
  expect([...new Set(missing)]).toEqual([]);
});
