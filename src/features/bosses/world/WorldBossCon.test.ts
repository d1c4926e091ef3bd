/*
 * Tests the world boss component with small tables and stubs for the player, features, scenes and
 * bag. Before each test, a new `WorldBossCon` starts on fake timers. Requests end up in `sent`,
 * and the tests play the server by calling the `on...` handlers themselves. To change what the
 * getters return, a test edits `owner` or `open`, which the stubs read at each call.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { recording } from '#player/testing';
import { WorldBossCon } from './WorldBossCon';
import { BossState } from './WorldBossInfo';

const sent: unknown[][] = [];
const hall = recording(sent);
const open = new Set<number>();
let owner: any;
let bosses: WorldBossCon;

const range = (minNum: number, maxNum: number, award = minNum) => ({ minNum, maxNum, award });

beforeEach(() => {
  vi.useFakeTimers();
  // Score 50 occurs in both reward rows. They share one tier, so `scoreList` has two entries, not
  // three.
  useTables({
    WildBossData: [
      { id: 2, award: 9, killerAward: 77, planLvLimit: 5, timeLimit: 60 },
      { id: 1, award: 8, reliveMoney: 2, reliveMoneyNum: [10, 20], reliveCountDown: 15 },
    ],
    RankAwardData: [
      { id: 8, datas: [range(1, 3), range(4, 10), range(11, 20), range(21, 999)] },
      { id: 9, datas: [range(1, 2), range(2, 5)] },
    ],
    WildBossRewardData: [
      { id: 1, name: '甲', datas: [{ awardNum: 50, boxPic: '1', boxName: '木', normAward: 1 }] },
      {
        id: 2,
        name: '乙',
        planLvLimit: 3,
        datas: [
          { awardNum: 90, boxPic: '2', boxName: '铜', normAward: 2 },
          { awardNum: 50, boxPic: '1', boxName: '木', normAward: 3 },
        ],
      },
    ],
  });
  owner = { hall, planId: 4, worldBossCount: 1, worldBossPoint: 60 };
  stub('Player', { in: owner });
  stub('NewFunction', { isOpen: (id: number) => open.has(id) });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('BagItems', { in: { checkAllCapability: () => true } });
  // 60_030 unlocks world bosses, 90_081 unlocks plans.
  open.add(60_030).add(90_081);
  bosses = new WorldBossCon();
  bosses.initialize(owner);
  bosses.onCreate();
});

afterEach(() => {
  bosses.onDestroy();
  sent.length = 0;
  vi.useRealTimers();
});

test('`getRankRewardList` returns a row for each medal, one for the other ranks, one for all players, and one for the killer', () => {
  const rows = (id: number) =>
    bosses.getRankRewardList(id).map(({ rank, rankLabel, rankMsg }) => [rank, rankLabel ?? rankMsg]);
  const joined = 'common_rank_join_text';
  // The ranges 11-20 and 21-999 both end at 20 or later, so both set the row for all players. The
  // last one wins, with rank 21 - 1 = 20.
  expect(rows(1)).toEqual([
    [1, undefined],
    [2, undefined],
    [3, undefined],
    [4, '4-10'],
    [20, joined],
    [0, undefined],
  ]);
  // The ranges 1-2 and 2-5 overlap, so rank 2 gets two medal rows. The rest of 2-5 becomes a
  // labelled row that carries its first rank. No range reaches 20, so the row for all players is
  // absent.
  expect(rows(2)).toEqual([
    [1, undefined],
    [2, undefined],
    [2, undefined],
    [3, undefined],
    [2, '2-5'],
    [0, undefined],
  ]);
  expect(rows(9)).toEqual([]);
});

test('dispatches an event when a boss appears, escapes or dies', () => {
  const heard: unknown[] = [];
  const hear = (id: number) => void heard.push(id);
  App.addL(Events.worldBossChanged, hear);
  const boss = bosses.items.get(2)!;
  const now = Math.floor(DateUtils.serverNow / 1000);
  expect([boss.getBossState(), bosses.showTip()]).toEqual([BossState.GONE, false]);
  bosses.onUpdateBossState(2, true, now);
  // Without a server record, `maxHp` falls back to 1, and `hp` copies it.
  expect([boss.bossInfo.hp, boss.getBossState(), bosses.showTip()]).toEqual([1, BossState.ALIVE, true]);
  // The boss escapes after 60 s and the event follows one second later, so 62 s covers both.
  vi.advanceTimersByTime(62_000);
  expect([heard, boss.getBossState()]).toEqual([[2, 2], BossState.ESCAPED]);
  bosses.onUpdateBossState(2, false, now);
  // The tables have no boss 7, so this call adds no event.
  bosses.onUpdateBossState(7, false, now);
  expect([heard.length, boss.getBossState()]).toEqual([3, BossState.GONE]);
  App.removeL(Events.worldBossChanged, hear);
});

test('dispatches an event when the world boss feature is unlocked', () => {
  const heard = vi.fn();
  App.addL(Events.worldBossEntryChanged, heard);
  for (const id of [60_031, 60_030]) App.dispatch(Events.functionOpened, { id } as never);
  expect(heard).toHaveBeenCalledTimes(1);
  App.removeL(Events.worldBossEntryChanged, heard);
});

test("selects rewards by the player's score and plan, and uses plan 0 while the plan feature is locked", () => {
  expect([bosses.scoreList, bosses.getScoreByCurrent(49), bosses.getScoreByCurrent(60)]).toEqual([
    [50, 90],
    0,
    50,
  ]);
  expect([bosses.getRewardInfo().current?.score, bosses.getRewardInfo().next?.score]).toEqual([50, 90]);
  // Plan 4 meets the limit 3 of reward row 2, but not the limit 5 of boss 2.
  expect([bosses.getPlanIdByCurrent(4), bosses.items.get(2)!.isLock()]).toEqual([2, true]);
  open.delete(90_081);
  expect(bosses.getPlanIdByCurrent(4)).toBe(1);
  owner.planId = 5;
  // The lock of a boss depends on the world boss feature, not on the plan feature, so plan 5
  // counts here although 90_081 is closed.
  expect(bosses.items.get(2)!.isLock()).toBe(false);
  open.delete(60_030);
  expect([bosses.items.get(2)!.isLock(), bosses.showTip()]).toEqual([true, false]);
});

test('sends no second challenge before the answer to the first one', () => {
  // Drops the request that `onCreate` has sent.
  sent.length = 0;
  bosses.challengeWorldBoss(1);
  bosses.challengeWorldBoss(1);
  expect(sent).toEqual([['challengeWorldBoss', 1]]);
  bosses.onChallengeWorldBoss(0);
  bosses.challengeWorldBoss(1);
  expect(sent).toHaveLength(2);
});

test('each revival costs more, up to the last price in the table', () => {
  const price = (times: number) => bosses.items.get(1)!.getReliveInfo(times).moneyNumber;
  // The table has two prices, so the fourth revival reuses the last one.
  expect([price(0), price(1), price(3)]).toEqual([10, 20, 20]);
});
