/*
 * Tests the windows for items, purchases and rewards in a running game, which is entered once and
 * shared by all tests. A typical test fills bag positions, opens a window, taps a button and
 * compares the recorded requests with the expected ones. Since the bag outlives a test, what one
 * test lays there is still present in the next unless it is taken away. An error in the log also
 * fails the test during which it was written.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import { stub } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { use } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { pass } from '#platform/core/testing';
import { LayerManager } from '#platform/views/LayerManager';
import type { BagItems } from '#player/bag/BagItems';
import { EquipInfo } from '#player/equipment/EquipInfo';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { enterGame, setStage } from '#sandbox/wholeGame';
import { RegisterClass } from '../registration/RegisterClass';
import { UI } from '../UI';
import { CostView } from './CostView';

// Client and server run in the same process. The requests of the bag aren't sent, but stored in `asked`.

const ELIXIR = 203;
const ORE = 101;
const BOUND = 12;
const RELIC = 601;
const CHOICE = 411;
const CASKET = 412;

let bag: BagItems;
let asked: unknown[][];
let errors: unknown[];

/**
 * Kept so that the log can be restored after the last test.
 */
const { write } = GameLog;
beforeAll(async () => {
  vi.useFakeTimers();
  // Ignores warnings, because pictures can't be loaded here.
  GameLog.write = (level, values) => void (level === 'error' && errors.push(values));
  setStage();
  RegisterClass.registerClass();
  await enterGame(() => {}, pass);
  bag = use('BagItems')!;
  Player.in!.hall.clientTest('changeMoney', '[1,10000]');
  await pass(500);
});

beforeEach(() => {
  vi.useFakeTimers();
  asked = [];
  errors = [];
  // Makes a replacement that records its name and then its arguments: a call of useItemIndex with
  // 900 and 1 becomes ['use', 900, 1].
  const note =
    (name: string) =>
    (...values: unknown[]) =>
      asked.push([name, ...values]);
  vi.spyOn(bag, 'useItemIndex').mockImplementation(note('use') as never);
  vi.spyOn(bag, 'disappearIndex').mockImplementation(note('resolve'));
  vi.spyOn(bag, 'buyItemGrids').mockImplementation(note('grids') as never);
  vi.spyOn(Player.in!, 'reqDecomposeItems').mockImplementation(note('destroy'));
  // Each payment succeeds at once, so the request that follows a purchase is recorded right after
  // the payment.
  stub('PlatformUtils', {
    costInterface({ currencyArr: cost }: any, { successHandler }: any) {
      asked.push(['pay', cost.moneyType, cost.num]);
      successHandler();
    },
  });
  // Answers yes immediately, so no test has to tap through a question.
  vi.spyOn(Prompt, 'confirm').mockImplementation(((_text, _title, _labels, onYes) =>
    onYes?.()) as typeof Prompt.confirm);
});

afterEach(() => {
  // The windows close while the replacements are still in place, and the errors are compared last,
  // so that errors during closing count too.
  UI.in.closeOpenedUI(false);
  vi.restoreAllMocks();
  expect(errors).toEqual([]);
});

afterAll(() => {
  GameLog.write = write;
});

/**
 * Changes the content of a bag position, as an answer of the server would. With a `num` of 0, the position
 * becomes empty.
 */
function lay(idx: number, id: number, num = 1): void {
  const held = bag.getItemByIdx(idx);
  // Here num is the new total of the position and mod is the difference from before.
  const change = (type: number, item: number, count: number, mod: number) =>
    bag.onItemChange([{ idx, type, id: item, num: count, extra: '', fromId: 0, mod }]);
  // The old item has to go before the new one comes. If one casket is replaced by 50 ore, the bag
  // first gets item 412 with total 0 and difference -1, then item 101 with total 50 and difference
  // 50.
  if (held) change(0, held.id, 0, -held.num);
  if (num) change(1, id, num, num);
}

/**
 * Opens a window and gives it 100 ms of game time before its view is read. The result is untyped,
 * so that tests can reach the parts of any skin.
 */
async function open(name: string, params: unknown): Promise<any> {
  UI.in.openUI(name, params);
  await pass(100);
  return UI.getClassVO(name)!.view;
}

const tip = (data: unknown) => ({ type: 10001, data, params: { inBag: true } });

test.each<
  [window: string, id: number, params: (item: ItemLike) => unknown, button: string, request: unknown[]]
>([
  ['ItemUseTip', ELIXIR, tip, 'useBtn', ['use', 900, 1]],
  ['ItemResolveTip', RELIC, tip, 'useBtn', ['resolve', 900]],
  ['ChooseItemWindowTip', CHOICE, data => ({ data, num: 1 }), 'sureBtn', ['use', 900, 1, 31]],
  ['ItemBoxDropTip', CASKET, tip, 'openBtn', ['use', 900, 1]],
])(
  '%s does nothing if the bag position contains a different item by now',
  async (name, id, params, button, request) => {
    // The first round shows that the button works while the item is still there. In the second,
    // ore replaces the item after the window was opened, and the tap must add no request. The
    // single expected request therefore comes from the first round.
    for (const isGone of [false, true]) {
      lay(900, id);
      const view = await open(name, params(bag.getItemByIdx(900)!));
      if (isGone) lay(900, ORE, 50);
      view[button].dispatch('tap');
      await pass(100);
      UI.in.closeUI(name);
    }
    expect(asked).toEqual([request]);
    lay(900, ORE, 0);
  },
);

test('ChooseItemWindowTip still uses the chosen item after the player has looked at its details', async () => {
  lay(900, CHOICE);
  const view = await open('ChooseItemWindowTip', { data: bag.getItemByIdx(900)!, num: 1 });
  // Index 1 is the second choice. The tap also opens its details, which are closed again before
  // the confirmation. The request must end with 32, whereas it ends with 31 in the test above,
  // where nothing was chosen by a tap.
  tapOn(view.itemList.rendererAt(1).goodsItem);
  await pass(100);
  UI.in.closeUI('ItemEquipTip');
  view.sureBtn.dispatch('tap');
  expect(asked).toEqual([['use', 900, 1, 32]]);
  lay(900, ORE, 0);
});

test('ItemUseTip uses an item without a bag position from any position in the bag', async () => {
  // An item made from its id alone has no position to send, so the request goes through useItem
  // with the id.
  vi.spyOn(bag, 'useItem').mockImplementation(((...values: unknown[]) =>
    asked.push(['any', ...values])) as never);
  lay(900, ELIXIR);
  const view = await open('ItemUseTip', tip(Item.getItemObject(0, ELIXIR)));
  view.useBtn.dispatch('tap');
  expect(asked).toEqual([['any', ELIXIR, 1]]);
  lay(900, ELIXIR, 0);
});

test('ItemUseTip destroys items from as many bag positions as necessary', async () => {
  Object.assign(Data.getItem('ItemData', ORE)!, { decomposeDropId: 52, isBatch: true });
  for (const [index, num] of [3, 4, 5].entries()) lay(901 + index, ORE, num);
  const view = await open('ItemUseTip', tip(bag.getItemByIdx(902)));
  // Of the 12 pieces in three positions, 6 are taken: all 3 from position 901 and 3 of the 4 from
  // 902. The search starts at 901 although the tip was opened for 902, and 903 stays untouched.
  view.stepNumView.num = 6;
  view.destoryBtn.dispatch('tap');
  const [[request, taken]] = asked as [string, { idx: number; num: number }[]][];
  expect([request, taken.map(({ idx, num }) => [idx, num])]).toEqual([
    'destroy',
    [
      [901, 3],
      [902, 3],
    ],
  ]);
  for (const idx of [901, 902, 903]) lay(idx, ORE, 0);
});

// The last list holds the chosen number, the maximum and the price paid. In the first row, money
// of 100 buys three items at 30, fewer than the limit of 4, so the wanted 10 becomes 3 and costs
// 90. In the second, 1000 divided by the reduced 80 gives 12. A limit of -1 doesn't restrict the
// number, and the maximum never falls below 1 in these rows.
test.each([
  ['money for three items', { totalPrice: 30, personalLimit: 4 }, 100, 10, [3, 3, 90]],
  ['a reduced price', { price: 100, totalPrice: 80, personalLimit: -1 }, 1000, 2, [2, 12, 160]],
  ['no number, after a purchase of two', { totalPrice: 80, personalLimit: -1 }, 1000, undefined, [1, 12, 80]],
  ['too little money for one item', { totalPrice: 30, personalLimit: -1 }, 20, undefined, [1, 1, 30]],
  ['a used-up personal limit', { totalPrice: 30, personalLimit: 0 }, 1000, 5, [1, 1, 0]],
])(
  'BuyMaterialWindow limits the number of items and calculates the price with %s',
  async (_, offer, money, num, [count, max, paid]) => {
    const owned = vi.spyOn(Player.in!, 'ownCurrencyNum').mockReturnValue(money);
    const item = Item.getItemObject(0, ORE, 1);
    const view = await open('BuyMaterialWindow', { item: { id: 7, item, moneyType: 1, ...offer }, num });
    expect([view.stepNumView.num, view.stepNumView.maximum]).toEqual([count, max]);
    view.sureBtn.dispatch('tap');
    // A price of 0 in the table means that no payment may be requested at all. Too little money,
    // in contrast, still leads to a request for one item.
    expect(asked).toEqual(paid ? [['pay', 1, paid]] : []);
    owned.mockRestore();
  },
);

test('BuyMaterialWindow shows which source the player unlocks next while all sources are locked', async () => {
  const view = await open('BuyMaterialWindow', { item: Item.getItemObject(0, BOUND) });
  expect([view.getWayList.collection.length, view.nextWayTxt.text]).toEqual([0, '福利：4级开启']);
});

test('BuyMaterialWindow shows the total while the player types, because a tap on 购买 pays it at once', async () => {
  const owned = vi.spyOn(Player.in!, 'ownCurrencyNum').mockReturnValue(1000);
  const offer = {
    id: 7,
    item: Item.getItemObject(0, ORE, 1),
    moneyType: 1,
    totalPrice: 30,
    personalLimit: 9,
  };
  const { stepNumView, costView } = await open('BuyMaterialWindow', { item: offer });
  // Only change events are sent, as the input keeps its focus. 4 items cost 120, 45 are cut to the
  // personal limit of 9 and cost 270, an empty field counts as one item, and the full-width digit
  // is read as 3.
  const totals = ['4', '45', '', '３'].map(typed => {
    stepNumView.numLabelDisplay.text = typed;
    stepNumView.numLabelDisplay.dispatch('change');
    return costView.costNum_1;
  });
  expect(totals).toEqual([120, 270, 30, 90]);
  owned.mockRestore();
});

test('OpenSlotView rounds the typed number of bag positions up to a multiple of five', async () => {
  const view = await open('OpenSlotView', undefined);
  // 12 becomes 15 and 1 becomes 5. Text without a number also gives 5, and this last value is the
  // one that is bought below.
  for (const [typed, times] of [
    ['12', 3],
    ['1', 1],
    ['x', 1],
  ] as const) {
    view.stepNumView.numLabelDisplay.text = typed;
    view.stepNumView.numLabelDisplay.dispatch('focusOut');
    expect(view.stepNumView.num).toBe(times * 5);
  }
  view.sureBtn.dispatch('tap');
  // The amount of money is left open, but the payment must come before the request for the
  // positions.
  expect(asked).toEqual([
    ['pay', 1, expect.any(Number)],
    ['grids', 2, 1],
  ]);
});

test.each<[name: string, id: number, isWorn: boolean, shows: { link: boolean; stars: boolean }]>([
  ['worn', 2001, true, { link: true, stars: false }],
  ['in the bag', 2001, false, { link: false, stars: false }],
  ["worn, can't be bought, and can gain stars", 2051, true, { link: false, stars: true }],
])('shows the tip of equipment that is %s', async (_, id, isWorn, { link, stars }) => {
  const slot = new EquipInfo(1);
  slot.updateEquip(id);
  // A worn item is passed as its whole slot, an item in the bag as the bare equipment. The tip
  // tells the two cases apart by this.
  const data = isWorn ? slot : slot.equip;
  const view = await open('ItemEquipTip', { type: 10004, data });
  expect(view.goodsItem.data).toBe(data);
  expect([view.btnGrp.visible, view.expGrp.visible, view.upStarGrp.visible]).toEqual([link, stars, stars]);
  const base = view.propGrpList.collection.itemAt(0);
  expect(base.propArr.map(({ name }: { name: string }) => name)).toContain('basePa');
});

test('CostView shows whether the player has enough, and follows changes of the bag', async () => {
  const SCALE = 111;
  const view = new CostView();
  view.skinName = 'CostLineSkin';
  // The fields ending in _1 belong to one cost line. In its text, {$0} becomes the number owned,
  // {$1} the number needed and {$2} a colour.
  Object.assign(view, { costForm_1: '{$0} of {$1}, {$2}', itemId_1: SCALE, costNum_1: 5 });
  LayerManager.getLayer(0).addChild(view);
  // Nothing but the bag changes between the readings, so a new text proves that the view follows
  // it. Owning exactly 5 of 5 is already enough.
  const texts = [0, 4, 5].map(num => {
    lay(910, SCALE, num);
    return view.itemCostTxt_1?.text;
  });
  expect(texts).toEqual(['0 of 5, #c00c0c', '4 of 5, #c00c0c', '5 of 5, #0c690e']);
  view.parent!.removeChild(view);
});

test('GetRewardView adds new rewards if it is already open', async () => {
  // Returns the ids as a separate array, so that rewards added later can't change an earlier
  // result.
  const show = async (id: number) => {
    const view = await open('GetRewardView', { items: [Item.getItemObject(0, id, 3)] });
    return Array.from(view.itemList.collection as ItemLike[], each => each.id);
  };
  expect([await show(ORE), await show(ELIXIR)]).toEqual([[ORE], [ORE, ELIXIR]]);
  // Closing must empty the list, so the next opening shows the relic alone.
  UI.in.closeUI('GetRewardView');
  expect(await show(RELIC)).toEqual([RELIC]);
});
