/*
 * Runs a real `KingHonor` against stubbed companions, tables and server time, and checks the
 * line-up, the requests and the reward steps. The match window is tested with a timer that is
 * advanced by hand. `beforeEach` builds a new component in the middle of the first period, and
 * `sent` collects the requests that a test causes. `owner` is shared by the tests, so a test that
 * changes it must restore it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { daily, stub, useTables } from '#data/testing';
import { DateUtils } from '#platform/core/DateUtils';
import { recording } from '#player/testing';
import { UI } from '#ui/UI';
import { HonorMatchView } from './HonorMatchView';
import { KingHonor } from './KingHonor';

/**
 * 04:00 UTC is 12:00 at an offset of eight hours, which matches the first cycle, `daily(12)`.
 */
const NOON = Date.UTC(2030, 0, 7, 4);
const sent: unknown[][] = [];
const hall = recording(sent);
const owner: any = { hall, upAvatarId: 1, kingHonorTimes: 1 };
let honor: KingHonor;

/**
 * Makes a lookup in which ID 0 finds nothing, ID 1 is owned, and other IDs exist but aren't
 * active. Those others are usable only while they are free.
 */
const some = (read: string) => ({ [read]: (id: number) => id && { id, isActive: id === 1 } });

beforeEach(() => {
  useTables({
    GloryKingsData: [
      { id: 1, cycleId: 1, freeSoliderId: [3], freeArmorGuiseId: [1], freeArmorLv: 20 },
      { id: 2, cycleId: 2 },
    ],
    CycleData: [12, 18].map((hour, index) => ({
      id: index + 1,
      duration: 3600,
      crontab: daily(hour),
    })),
    SystemParamData: {
      KING_HONOR_CYCLE_ID: 1,
      KING_HONOR_TIMES_AWARD: { 1: { times: 3, dropId: 1 }, 2: { times: 8, dropId: 2 } },
    },
  });
  stub('Player', { in: { ...owner, warSpirtCon: some('getInfo') } });
  stub('SoldierCon', { in: { sysInfo: some('getInfoById') } });
  stub('PetCon', { in: { petSysInfo: some('getPetInfoById') } });
  stub('PeriCon', { in: { periSysInfo: some('getPeriInfoById') } });
  // The player's own stoic has level 5, so a higher level in a line-up is valid only if the period
  // allows it.
  const stoic = { isActive: true, level: 5, getStoicInfoByLevel: (level: number) => ({ level }) };
  stub('StoicCon', { in: { stoicSysInfo: { getStoicInfoById: () => stoic } } });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('ActivityHallCon', { in: { getInfo_FuncId: () => null, checkIsInCycle: () => true } });
  // 12:30, halfway through the first period, which lasts 3600 seconds.
  DateUtils.serverNow = NOON + 1_800_000;
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  honor = new KingHonor();
  honor.initialize(owner);
  honor.onCreate();
  // `onCreate` has already requested the ranking. Clearing the array leaves just the requests of
  // the test itself.
  sent.length = 0;
});
afterEach(() => {
  honor.onDestroy();
  vi.restoreAllMocks();
});

/**
 * The IDs of all six slots, starting with the hero, followed by the level of the stoic.
 */
const ids = () => [...honor.embattleList.map(({ id }) => id), honor.embattleList[5].btLv];

test("`onLoadKingHonor` removes companions that the player doesn't own and can't use for free", () => {
  // Soldier 3 is free, and stoic 1 is free up to level 20. Pet 2 is neither owned nor free, so its
  // slot becomes 0.
  honor.onLoadKingHonor(3, 1, 2, 1, 1, 20);
  expect(ids()).toEqual([1, 3, 1, 0, 1, 1, 20]);
  // Between two periods, no companion is free. The stoic stays in the line-up, but its level is 0.
  DateUtils.serverNow = NOON + 3 * 3_600_000;
  honor.onLoadKingHonor(3, 1, 2, 1, 1, 20);
  expect(ids()).toEqual([1, 0, 1, 0, 1, 1, 0]);
  expect(honor.nextGloryKingData?.id).toBe(2);
  // War spirit 2 is removed, but level 5 stays without any free period, because the player's own
  // stoic has reached it.
  honor.onLoadKingHonor(1, 2, 1, 1, 1, 5);
  expect(ids()).toEqual([1, 1, 0, 1, 1, 1, 5]);
});

test("the line-up doesn't lose a fight with companions that were free only in the previous period", () => {
  const cycles = vi.spyOn(CronTriggerUtils, 'registerTriggerCycle');
  // Called again because the spy didn't exist yet during `beforeEach`. The stubbed hall entry is
  // null, so the cycle with ID 1 can only come from the period table.
  honor.onCreate();
  honor.onLoadKingHonor(3, 1, 1, 1, 1, 20);
  const [, , onEnd] = cycles.mock.calls.find(([id]) => id === 1)!;
  // 13:00, the end of the first period. The clock must move before the callback runs, because the
  // callback checks which period is open now.
  DateUtils.serverNow = NOON + 3_600_000;
  onEnd!.call(honor, NOON);
  expect(ids()).toEqual([1, 0, 1, 1, 1, 1, 0]);
});

test('`reqApplyKingHonor` waits for the answer before the next request, and `reqKingHonorPractice` refuses a line-up with an empty slot', () => {
  // Pet 2 is dropped, which leaves an empty slot. Practice is refused for that reason, but a
  // search may start with it.
  honor.onLoadKingHonor(1, 1, 2, 1, 1, 5);
  honor.reqKingHonorPractice(honor.embattleList);
  honor.reqApplyKingHonor(honor.embattleList);
  honor.reqApplyKingHonor(honor.embattleList);
  expect(sent).toEqual([['reqApplyKingHonor', 1, 1, 0, 1, 1, 5]]);
  // A nonzero result is a refusal: it ends the waiting, but the line-up from the answer isn't
  // stored, so the pet slot stays 0.
  honor.onApplyKingHonor(7, 1, 1, 1, 1, 1, 1);
  expect([honor.isWaitingApply, ids()[3]]).toEqual([false, 0]);
  owner.kingHonorTimes = 0;
  honor.reqApplyKingHonor(honor.embattleList);
  owner.kingHonorTimes = 1;
  expect(sent).toHaveLength(1);
});

test('`nextStep` is the number of the first unclaimed reward for battles', () => {
  // With 8 battles, both rewards are due (3 and 8 battles). Claiming step 1 sets `awardTimes` to 3
  // and step 2 sets it to 8, after which no further step exists.
  const rank = { battleTimes: 8, awardTimes: 0 };
  honor.onKingHonorRank(rank, [{ rank: 2 }, { rank: 1 }]);
  const steps = [honor.checkCanClaim() && honor.nextStep];
  for (const step of [1, 2]) {
    honor.onKingHonorTimesAward(0, step);
    steps.push(honor.checkCanClaim() && honor.nextStep);
  }
  expect([steps, honor.rankList.map(({ rank: place }) => place)]).toEqual([
    [1, 2, false],
    [1, 2],
  ]);
});

test('HonorMatchView requests a simulated opponent after 5 to 19 seconds, and can be closed after 30 seconds', () => {
  vi.useFakeTimers();
  // Chance 0 gives the threshold 10, which 30 seconds reach at tick 20. Chance 0.999 gives 10 + 14
  // = 24, reached at tick 6.
  for (const [chance, after] of [
    [0, 20],
    [0.999, 6],
  ]) {
    vi.spyOn(Math, 'random').mockReturnValue(chance);
    const view: any = new HonorMatchView();
    for (const part of ['waitTimeTxt', 'expectedTimeTxt', 'bgImg']) view[part] = {};
    const ticks: (() => void)[] = [];
    view.addCycle = (_: number, tick: () => void) => ticks.push(tick.bind(view));
    view.addUI();
    let asked = sent.length ? 1 : 0;
    // Starts at 2, because `addUI` has already run the first tick.
    for (let tick = 2; tick <= 30; tick++) {
      ticks[0]();
      if (sent.length && !asked) asked = tick;
    }
    expect([asked, sent.length, view.expectedTimeTxt.text, view.autoClose]).toEqual([after, 1, '0s', true]);
    sent.length = 0;
  }
  vi.useRealTimers();
});
