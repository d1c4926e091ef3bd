/*
 * Runs `RewardBoxCon` against small tables and a stubbed bag, payment and player. Events, messages
 * and payments go to `told` in the order in which they happen, and requests go to
 * `player.requests`, so the tests can compare whole sequences. Each test starts with a new
 * component and an empty log.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import '#player/items/index';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { RewardBoxCon } from './RewardBoxCon';

/**
 * Server time in seconds. `serverNow` is in milliseconds, hence the factor 1000 below.
 */
const NOW = 1_000_000;

let player: TestPlayer & { rewardBoxLastTime: number };
let box: RewardBoxCon;
let told: unknown[];
/**
 * The `idx` is fixed, so successive calls describe the same slot with new amounts.
 */
const found = (num: number, type = 1) =>
  ({ idx: 1, type, id: 11, num, extra: '', fromId: 0, mod: 0 }) as never;

beforeEach(() => {
  useTables({
    ItemData: [11, 12, 13].map(id => ({ id, type: 5, subType: 1, equipPart: 9 })),
    RewardBoxData: [
      { id: 1, itemId: 11, costNum: 2, profit: 0.02, profitMaxLv: 5 },
      { id: 2, itemId: 12, costNum: 2, profit: 0.1 },
      { id: 3, itemId: 13, profit: 0.1 },
    ],
  } as never);
  stub('NewFunction', { isOpen: () => true });
  stub('com.BagItems', {
    in: {
      checkAllCapability: () => true,
      // Item 13 belongs to the best box but can't be used, and it comes before item 12, so
      // `canEquip` has to skip it.
      getItemByEquipPart: () => [
        { id: 11, canUse: true },
        { id: 13, canUse: false },
        { id: 12, canUse: true },
      ],
    },
  });
  stub('PlatformUtils', {
    costInterface: (cost: any, { successHandler }: any) => {
      told.push(`${cost.itemArr.num} of ${cost.itemArr.itemId}`);
      // Payment succeeds at once, so a request is already sent when `reqLevelUpRewardBox` returns.
      successHandler();
    },
  });
  told = [];
  vi.spyOn(App, 'dispatch').mockImplementation(
    (code, data?: any) => void told.push(data ? [code, data] : code),
  );
  vi.spyOn(Prompt, 'msgId').mockImplementation(id => void told.push(id));
  vi.spyOn(DateUtils, 'serverNow', 'get').mockReturnValue(NOW * 1000);
  player = stubPlayer() as typeof player;
  box = GameService.createGameCom(RewardBoxCon, player, true);
});
afterEach(() => {
  box.onDestroy();
  vi.restoreAllMocks();
});

test('equips a reward box, upgrades it, and replaces it with a better one', () => {
  const worn = box.get_curInfo();
  expect([worn.slotId, worn.get_realProfit(), worn.curAtts]).toEqual([9, 0, []]);
  // The ID 0 matches no row: the player wears no box yet.
  box.onLoadRewardBox(0, 1);
  // The second call comes before the answer to the first one, and doesn't upgrade the box.
  expect([box.autoWearBox(), box.autoWearBox()]).toEqual([true, true]);
  // Equips box 1 and clears the awaited ID. Only then does the next request for box 1 count as an
  // upgrade, which costs 2 of item 11 and not 1.
  box.onLevelUpRewardBox(0, 1);
  box.reqLevelUpRewardBox(1);
  box.onLevelUpRewardBox(0, 1);
  expect([worn.id, worn.lv, box.canEquip()?.id]).toEqual([1, 2, 12]);
  // A refused answer leaves the box as it is and only reports its code. The next one succeeds and
  // puts box 3 at level 1, although box 1 had reached level 2.
  box.onLevelUpRewardBox(508, 3);
  box.onLevelUpRewardBox(0, 3);
  expect([worn.id, worn.lv]).toEqual([3, 1]);
  // The last box can't be upgraded, and a worse box can't replace it.
  box.reqLevelUpRewardBox(3);
  // Box 2 ranks below the worn box 3, so this call ends without a message. The message in `told`
  // comes from the call before.
  box.reqLevelUpRewardBox(2);
  // Five calls lead to two requests: one equips box 1, the other upgrades it.
  expect(player.requests).toEqual([
    ['reqLevelUpRewardBox', 1],
    ['reqLevelUpRewardBox', 1],
  ]);
  expect(told).toEqual([
    ...[
      Events.treasureBowlKnown,
      '1 of 11',
      Events.treasureBowlWorn,
      '2 of 11',
      Events.treasureBowlRaised,
      508,
      Events.treasureBowlWorn,
    ],
    'common_material_num_not_enough',
  ]);
});

// Box 1 gives 0.02 per level up to level 5: level 3 gives 3 × 0.02 = 0.06, and level 7 is capped
// at 5 × 0.02 = 0.1.
test.each([
  [3, 0.06],
  [7, 0.1],
])('at level %i, the reward box increases the idle income by the fraction %d', (level, profit) => {
  box.onLoadRewardBox(1, level);
  expect(box.get_curInfo().get_realProfit()).toBeCloseTo(profit);
});

test('`reqGetRewardBox` sends no request in the first minute after the last claim', () => {
  player.rewardBoxLastTime = NOW - 59;
  box.reqGetRewardBox();
  expect([player.requests, told]).toEqual([[], ['welfarehall_daily_benefits_online_time_not_enough']]);
  // Exactly 60 seconds are enough, because `canClaim` compares with `>=`.
  player.rewardBoxLastTime = NOW - 60;
  box.reqGetRewardBox();
  expect(player.requests).toEqual([['reqGetRewardBox']]);
});

test('the event `treasureBowlFilled` contains whether the amount of an item has increased', () => {
  box.onRewardBoxBag([found(3)]);
  box.onRewardBoxBagChange([found(2, 2)]);
  box.onRewardBoxBagChange([found(4, 2)]);
  // A change replaces the entry of its slot, so 4 is the new amount and isn't added to the earlier
  // 2.
  expect(box.rewardItems.map(({ num }) => num)).toEqual([4]);
  box.onRewardBoxBagChange([found(0, 0)]);
  // The amounts run 3, 2, 4, 0, so `isAdd` is true for the first load and for the rise from 2 to 4
  // only.
  expect([box.rewardItems, told.map(event => (event as any)[1].isAdd)]).toEqual([
    [],
    [true, false, true, false],
  ]);
});
