/*
 * Times `con.onGetOperationList` on a list of 100 rows, made by repeating the sandbox's sample
 * activities under new IDs. The component runs with an empty item table, a stubbed bag and a
 * stubbed player. The same list is passed in 60 rounds, and the median is reported.
 */
import { stub, useMessages, useTables } from '#data/testing';
import { DynamicActivityCon } from '#features/activities/dynamic/DynamicActivityCon';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer } from '#player/testing';
import '#features/activities/shops/DiscountActivityData';
import '#features/activities/shops/ExchangeActivityData';
import '#features/activities/targets/AccumulateData';
import '#features/activities/targets/AdvancedActivityData';
import '#features/activities/targets/AdvancedAllData';
import { operations } from '../sandbox/content/activities/running';
import '../sandbox/content/activities/shops';
import '../sandbox/content/activities/targets';

const COUNT = 100;
/**
 * Must be even, because the median is read at index `ROUNDS / 2`, here 30.
 */
const ROUNDS = 60;

/** Measures how long the client needs to process the list of activities, which the server sends after the login. */
export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  useTables({ ItemData: [] });
  useMessages({});
  stub('BagItems', { in: { getItemNumByItemId: () => 0 } });
  const con = GameService.createGameCom(DynamicActivityCon, stubPlayer() as never);
  con.onCreate();
  const rows = Array.from({ length: COUNT }, (_, id) => {
    const { config, days: _days, ...sample } = operations[id % operations.length];
    const cfg = JSON.stringify(config);
    // 37 and 100 have no common factor, so each row gets its own `orderIndex` and the list arrives
    // unsorted: IDs 0 to 3 get 0, 37, 74 and 11.
    return { ...sample, id, actId: id, startTime: 0, stopTime: 4e9, orderIndex: (id * 37) % COUNT, cfg };
  });
  const times = Array.from({ length: ROUNDS }, () => {
    const before = performance.now();
    con.onGetOperationList(rows);
    return performance.now() - before;
  }).sort((a, b) => a - b);
  // Without this check, a list that was dropped would look very fast.
  if (con.getInfosByType(1).length < 10) throw new Error('The activities have not arrived');
  return [
    { name: `reading a list of ${COUNT} activities`, value: times[ROUNDS / 2], budget: 16, unit: 'ms' },
  ];
}
