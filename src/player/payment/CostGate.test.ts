/*
 * Plays purchases through `costInterface`, `ingotBuy`, `pay` and `payMoney`, and checks what
 * happens and in which order. Messages, windows, questions and calls of the handlers are appended
 * to `steps`, which the tests compare as a whole. The replaced `Prompt.confirm` doesn't answer by
 * itself: it stores its handlers in `question`, and a test continues by calling `yes` or `no`.
 * Tests change `owned` in between to imitate a new balance.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { connection } from '#platform/core/remote/answers';
import { type CostInfo, pay, payMoney } from '#ui/common/pay';
import type { CostHideOptions, CostMessages } from './CostGate';
import { PlatformUtils } from './PlatformUtils';

/**
 * The bag holds 2 pieces of ore and no jade, so jade is short wherever a test needs it.
 */
const ORE = 101;
const JADE = 102;
const ORE_OFFER = 7;

let owned: Record<number, number>;
let bag: Record<number, number>;
let steps: unknown[][];
let question: { yes(isNoMore?: boolean): void; no(isNoMore?: boolean): void; hasBox: boolean } | undefined;
/**
 * Gets a new `hashCode` before each test, so that a remembered "don't ask again" doesn't affect
 * the next one.
 */
let thisObj: { hashCode: number };

beforeEach(() => {
  useTables({
    MoneyListData: [
      { id: 1, note: '元宝', itemId: 11 },
      { id: 2, note: '绑定元宝', itemId: 12 },
      { id: 3, note: '金币', itemId: 13 },
      { id: 4, note: '声望', itemId: 14 },
    ],
  });
  useMessages({ common_bind_ingot_unenough: '花费{$0}{$1}', common_cost_ingot_alert: '花费{$0}' });
  owned = { 1: 100, 2: 30, 3: 50, 4: 0 };
  bag = { [ORE]: 2 };
  steps = [];
  question = undefined;
  thisObj = { hashCode: Math.random() };
  const note =
    (...what: unknown[]) =>
    (...values: unknown[]) =>
      void steps.push([...what, ...values]);
  stub('Player', {
    in: {
      ownCurrencyNum: (kind: number) => owned[kind] ?? 0,
      shop: { getMarketItemInfo: (id: number) => (id === ORE_OFFER ? OFFER : undefined) },
    },
  });
  stub('BagItems', { in: { getItemNumByItemId: (id: number) => bag[id] ?? 0 } });
  stub('Item', { getItemObject: (_: number, id: number) => ({ id, itemTipsColorName: `item ${id}` }) });
  stub('UI', {
    in: {
      // Leaves out missing values, so a window without data is recorded by its name alone. `item`
      // can also be an offer, in which case the ID of the offer is recorded.
      openUI: (name: string, { item, num }: any = {}) =>
        steps.push(['opens', name, ...(item ? [item.id] : []), ...(num ? [num] : [])]),
    },
  });
  vi.spyOn(Prompt, 'msg').mockImplementation(note('says'));
  vi.spyOn(Prompt, 'msgId').mockImplementation(note('says'));
  vi.spyOn(Prompt, 'confirm').mockImplementation(((
    text: string,
    _: string,
    __: string,
    yes: any,
    no: any,
    ___: unknown,
    hasBox: boolean,
  ) => {
    steps.push(['asks', text]);
    // Keeps the handlers of the latest question, so a second question replaces the first.
    question = { yes, no, hasBox };
  }) as never);
});

afterEach(() => void vi.restoreAllMocks());

const OFFER = { id: ORE_OFFER, moneyType: 1, price: 4 };

const run = (
  cost: CostInfo | CostInfo[] | undefined,
  messages?: CostMessages,
  options?: CostHideOptions,
): unknown[][] => {
  // Creates a new array instead of emptying the old one, because earlier results may still refer
  // to it.
  steps = [];
  const handlers = {
    thisObj,
    successHandler: () => steps.push(['pays']),
    cancelHandler: () => steps.push(['cancels']),
  };
  PlatformUtils.costInterface(cost, handlers, messages, options);
  return steps;
};

const money = (moneyType: number, num: number) => ({ moneyType, num });
const item = (itemId: number, num: number, marketId?: number) => ({ itemId, num, marketId });
const NOT_ENOUGH = ['says', 'common_currency_not_enough'];
const NO_MATERIAL = ['says', 'common_material_num_not_enough'];

// The player has 100 ingots, 30 bound ingots, 50 gold and 2 ore. A price of 50 bound ingots takes
// these 30 plus 20 ingots. Two amounts of 20 are added up to 40 first, which leaves 10 for ingots.
// For 4.5 ore, 2.5 are missing, rounded up to 3. With `isCoin`, 3 missing ore at a price of 4 cost
// 12 ingots. Offer 8 doesn't exist, so the purchase window opens instead of a question.
test.each<[string, CostInfo | CostInfo[] | undefined, unknown[][], CostMessages?, CostHideOptions?]>([
  ['continues at once without a cost', undefined, [['pays']]],
  ['does nothing with an empty list of alternatives', [], []],
  ['ignores amounts of 0 and unknown currencies', { currencyArr: [money(1, 0), money(99, 5)] }, [['pays']]],
  ['takes gold without a question', { currencyArr: money(3, 50) }, [['pays']]],
  [
    'opens the exchange if gold is short',
    { currencyArr: money(3, 51) },
    [['opens', 'GoldExchangeView'], NOT_ENOUGH, ['cancels']],
  ],
  [
    'asks before it takes ingots',
    { currencyArr: money(1, 20) },
    [['asks', '花费20元宝买']],
    { actionMsg: '买' },
  ],
  [
    'offers ingots for missing bound ingots',
    { currencyArr: money(2, 50) },
    [['asks', '花费20元宝、30绑定元宝']],
  ],
  [
    'offers ingots if the bound ingots are enough for each of two amounts, but not for both',
    { currencyArr: [money(2, 20), money(2, 20)] },
    [['asks', '花费10元宝、30绑定元宝']],
  ],
  [
    'asks without amounts',
    { currencyArr: money(2, 50) },
    [['asks', '花费元宝、绑定元宝']],
    { isHideNum: true },
  ],
  ['takes ingots without a question', { currencyArr: money(1, 20) }, [['pays']], {}, { isHide: true }],
  [
    'opens the purchase window if a different currency is short',
    { currencyArr: money(4, 1) },
    [['opens', 'BuyMaterialWindow', 14], NOT_ENOUGH, ['cancels']],
  ],
  [
    'opens the purchase window if material is short',
    { itemArr: [item(ORE, 2), item(JADE, 3)] },
    [NO_MATERIAL, ['opens', 'BuyMaterialWindow', JADE, 3], ['cancels']],
  ],
  [
    'opens the given offer, and rounds the missing number up',
    { itemArr: item(ORE, 4.5, ORE_OFFER) },
    [['says', '4.5 2 3 item 101'], ['opens', 'BuyMaterialWindow', ORE_OFFER, 3], ['cancels']],
    { alertMsg: '{$0} {$1} {$2} {$3}' },
  ],
  [
    'asks for the price of missing material',
    { itemArr: item(ORE, 5, ORE_OFFER), isCoin: true },
    [['asks', '花费12元宝']],
  ],
  [
    'opens the purchase window if missing material has no price',
    { itemArr: item(JADE, 1, 8), isCoin: true },
    [NO_MATERIAL, ['opens', 'BuyMaterialWindow', JADE, 1], ['cancels']],
  ],
  ['takes the second alternative', [{ itemArr: item(JADE, 1) }, { itemArr: item(ORE, 2) }], [['pays']]],
  [
    'reports the first alternative if the player can pay neither',
    [{ currencyArr: money(3, 60) }, { itemArr: item(JADE, 1) }],
    [['opens', 'GoldExchangeView'], NOT_ENOUGH, ['cancels']],
  ],
  ['only shows a message', { itemArr: item(JADE, 1) }, [NO_MATERIAL], {}, { isHideMaterial: true }],
])('`costInterface` %s', (_, cost, expected, messages, options) => {
  expect(run(cost, messages, options)).toEqual(expected);
});

test('a second purchase takes no ingots without a question while the server is slow', () => {
  const answers: (() => void)[] = [];
  // Holds back the answers of the server, so the 20 bound ingots of the first purchase count as
  // spent although `owned` still shows 30. The second purchase therefore finds 10 and asks for 10
  // ingots.
  const ask = vi.spyOn(connection, 'ask').mockImplementation(answer => void answers.push(answer));
  expect(run({ currencyArr: money(2, 20) })).toEqual([['pays']]);
  expect(run({ currencyArr: money(2, 20) })).toEqual([['asks', '花费10元宝、10绑定元宝']]);
  // The new balance arrives before the answers. After them, the 20 must no longer be subtracted,
  // or the remaining 10 would not cover the last purchase.
  owned[2] -= 20;
  ask.mockRestore();
  for (const answer of answers) answer();
  expect(run({ currencyArr: money(2, 10) })).toEqual([['pays']]);
});

test('checks again whether the player has enough money after the player has agreed to pay', () => {
  run({ currencyArr: money(1, 20) });
  // There were 100 ingots when the question was asked. Now 10 don't cover the price of 20, so
  // agreeing leads to the recharge window and the cancel handler.
  owned[1] = 10;
  steps = [];
  question!.yes();
  expect(steps).toEqual([['opens', 'RechargeView'], NOT_ENOUGH, ['cancels']]);
});

test(`"don't ask again" only applies to the same isHideIndex and thisObj`, () => {
  const options = { isHideIndex: 'petLvUp' };
  const cost = { currencyArr: money(1, 20) };
  run(cost, {}, options);
  expect(question!.hasBox).toBe(true);
  // Agreeing with the box ticked stores the choice for this `isHideIndex` and `thisObj` together.
  question!.yes(true);
  expect(run(cost, {}, options)).toEqual([['pays']]);
  expect(run(cost, {}, { isHideIndex: 'petStarUp' })).toEqual([['asks', '花费20元宝']]);
  thisObj = { hashCode: Math.random() };
  expect(run(cost, {}, options)).toEqual([['asks', '花费20元宝']]);
});

/**
 * Also records the argument of the success handler, which is false if no question was asked.
 */
const buy = (kind: number, num: number, isHide = false) => {
  steps = [];
  PlatformUtils.ingotBuy(
    '买',
    '',
    kind,
    num,
    isNoMore => steps.push(['pays', isNoMore]),
    () => steps.push(['cancels']),
    thisObj,
    true,
    false,
    isHide,
  );
  return steps;
};

// The recharge case calls no handler, while the purchase window for a different currency is
// followed by the cancel handler. `isHide` skips the question for ingots, but not if ingots
// replace missing bound ingots, here 50 - 30 = 20.
test.each<[string, number, number, boolean, unknown[][]]>([
  ['ignores an unknown currency', 99, 1, false, []],
  ['takes gold without a question', 3, 5, false, [['pays', false]]],
  ['asks before it takes ingots', 1, 20, false, [['asks', '花费20元宝买']]],
  ['takes ingots without a question if isHide is set', 1, 20, true, [['pays', false]]],
  [
    'opens the recharge window if ingots are short',
    1,
    101,
    false,
    [
      ['says', 'common_item_un_enough', '元宝'],
      ['opens', 'RechargeView'],
    ],
  ],
  [
    'offers ingots for missing bound ingots',
    2,
    50,
    true,
    [
      ['says', 'common_item_un_enough', '绑定元宝'],
      ['asks', '花费30绑定元宝,20元宝买'],
    ],
  ],
  [
    'opens the purchase window if a different currency is short',
    4,
    1,
    false,
    [['says', 'common_item_un_enough', '声望'], ['opens', 'BuyMaterialWindow', 14], ['cancels']],
  ],
])('`ingotBuy` %s', (_, kind, num, isHide, expected) => {
  expect(buy(kind, num, isHide)).toEqual(expected);
});

test('`pay` asks again if the price has changed while the question was open, even if the player has ticked "don\'t ask again"', () => {
  let price = 20;
  steps = [];
  pay(
    thisObj,
    () => ({ currencyArr: money(1, price) }),
    { key: 'buy' },
    () => steps.push(['pays', price]),
  );
  // `pay` gets the cost as a function and calls it again after the answer, so it notices the new
  // price.
  price = 25;
  question!.yes(true);
  // `question` now holds the second question, the one about 25 ingots.
  question!.yes();
  expect(steps).toEqual([
    ['asks', '花费20元宝'],
    ['asks', '花费25元宝'],
    ['pays', 25],
  ]);
});

/** Asks for the payment of `price()`, and asks again if the price has changed when the player agrees. */
const purchases = {
  // `pay` can compare the prices itself, because it gets the function.
  pay: (price: () => number) =>
    pay(
      thisObj,
      () => ({ currencyArr: money(1, price()) }),
      { key: 'buy' },
      () => steps.push(['pays']),
    ),
  // `payMoney` gets a fixed amount, so the handler compares the prices and starts again after a
  // change.
  payMoney(price: () => number): void {
    const num = price();
    payMoney(thisObj, money(1, num), { remembered: 'bodyguard' }, () =>
      price() === num ? steps.push(['pays']) : purchases.payMoney(price),
    );
  },
};

test.each(['pay', 'payMoney'] as const)(
  '`%s` takes no ingots without a question if the player has ticked "don\'t ask again" for a former price, but declined the new one',
  name => {
    let price = 20;
    const buy = () => purchases[name](() => price);
    buy();
    price = 25;
    // Ticks the box for 20 ingots, which opens the question about 25. Declining that one must
    // discard the tick too, or the next purchase would take 25 ingots without asking.
    question!.yes(true);
    question!.no(false);
    steps = [];
    buy();
    expect(steps).toEqual([['asks', '花费25元宝']]);
  },
);

test.each(['pay', 'payMoney'] as const)(
  '`%s` takes no ingots without a question if the player has ticked "don\'t ask again", but declined',
  name => {
    const buy = () => purchases[name](() => 20);
    buy();
    // A tick counts only if the player also agrees.
    question!.no(true);
    steps = [];
    buy();
    expect(steps).toEqual([['asks', '花费20元宝']]);
  },
);
