/*
 * Configures the slot machine activity and gives it an icon of its own. `FUNCTION` links the two:
 * it replaces the default `funcId` in `operation` and is the ID of the feature in `opening`.
 */
import { functions, messages, titles } from '../table';
import { operation } from './running';

const FUNCTION = 71_127;
const BOUND_INGOT = 2;
const odds = [1, 2, 3, 5];

/** Prizes. A higher `weight` makes a prize more likely. Only the server reads the weights. */
const symbols: readonly (readonly [id: number, num: number, weight: number])[] = [
  [101, 10, 20],
  [102, 3, 16],
  [201, 2, 16],
  [104, 3, 12],
  [105, 1, 6],
  [402, 1, 4],
  [103, 1, 2],
];
/**
 * The keys count positions in `odds`, not multiples: `amounts(10)` returns `itemNum1` to
 * `itemNum4` with 10, 20, 30 and 50.
 */
const amounts = (num: number) =>
  Object.fromEntries(odds.map((multiple, place) => [`itemNum${place + 1}`, num * multiple]));

// The symbols take the indexes 1 to 7, so an eighth symbol would clash with the consolation prize.
// All weights add up to 106, of which the consolation prize has 30, about 28%.
operation({
  id: 120,
  type: 20,
  name: '鸿运当头',
  days: 7,
  funcId: FUNCTION,
  config: {
    money: BOUND_INGOT,
    minMoney: 20,
    odds,
    items: [
      ...symbols.map(([id, num, weight], place) => ({
        index: place + 1,
        isReward: false,
        showItemId: id,
        itemId: id,
        weight,
        ...amounts(num),
      })),
      // Consolation prize if the three reels show different pictures.
      { index: 8, isReward: true, showItemId: 101, itemId: 101, weight: 30, ...amounts(1) },
    ],
    rule: '选定倍数，拉下摇杆。<br/>三轮同图即中奖，倍数越高，所得越多。',
  },
});

export const opening = functions([
  {
    id: FUNCTION,
    name: '鸿运当头',
    picture: 'slot-machine',
    level: 44,
    at: 'cityTop',
    isShowType: [],
  },
]);

export const windowTitles = titles({
  SlotMachineView: '鸿运当头',
  SlotMachineRecordListView: '中奖记录',
  SlotMachineResultTips: '恭喜中奖',
});

export const texts = messages('鸿运当头', {
  slot_machine_bet: '没有这样的倍数',
  treasure_hunting_time_msg: '剩余时间 {$0}',
});
