/*
 * Checks the helpers of `CommonUtils`, from plain functions for texts and numbers to those that
 * change controls. Tests of presses and taps use a real `Stage` and send touches to it, so the
 * position and visibility of a control count. Time is simulated, and the tests move it forward
 * themselves to trigger repeated or delayed work. For drawing players, the methods of `Animator`
 * are replaced, so no art is loaded.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { Animator } from '#platform/engine/animation/Animator';
import { Stage } from '#platform/engine/Stage';
import { Component, Label, List } from '#platform/kit/index';
import type { GridLayout } from '#platform/kit/layout/GridLayout';
import { CommonUtils } from './CommonUtils';

beforeEach(() => {
  vi.useFakeTimers();
  useTables({});
  // The second message puts its third value first, which is why the expected costs below begin
  // with a color.
  useMessages({ common_remain_time_unit_text: '天,小时,分,秒', common_progress_5: '{$2} {$0}/{$1}' });
});

afterEach(() => {
  vi.useRealTimers();
});

/**
 * The functions are called without their object, so they can't use `this`. Those passed to `map`
 * also receive an index and the list as further arguments.
 */
const { byteLimit, formatCycleTimeStr, formatCycleTimeStr2, numToPercent, percentToNum } = CommonUtils;

test.each<[string, () => unknown, unknown]>([
  ['number of bytes', () => CommonUtils.byteLen('a侠'), 4],
  ['a text within the limit', () => byteLimit('侠'.repeat(10), 30), '侠'.repeat(10)],
  ['a shortened text without an ellipsis', () => byteLimit('侠'.repeat(20), 30, null), '侠'.repeat(9)],
  ['a shortened text with an ellipsis', () => byteLimit('侠'.repeat(20), 30), `${'侠'.repeat(9)}..`],
  ['a limit that only fits the ellipsis', () => byteLimit('abc', 2), '..'],
  ['an hour', () => formatCycleTimeStr(3600), '01:00:00'],
  ['a day and some hours', () => formatCycleTimeStr(25.5 * 3600), '1天1小时'],
  ['a whole day', () => [formatCycleTimeStr(86_400), formatCycleTimeStr2(86_400)], ['1天', '1天0小时0分']],
  ['percents', () => [0.07, 0.25, 0.125, 1, 1e-7].map(numToPercent), [7, 25, 12.5, 100, 0.00001]],
  ['shares from percents', () => [7, 25, 12.5, 100, 0.1].map(percentToNum), [0.07, 0.25, 0.125, 1, 0.001]],
  ['a cost that the player lacks', () => CommonUtils.costText(1, 2), '#F95555 1/2'],
  ['a cost that the player has, on a light background', () => CommonUtils.costText(2, 2, 1), '#0c690e 2/2'],
  ['equal lists', () => CommonUtils.ArrayEquals([1, [2, 'a']], [1, [2, 'a']]), true],
  ['different lists', () => CommonUtils.ArrayEquals([1, [2]], [1, [3]]), false],
  ['a list and null', () => CommonUtils.ArrayEquals([], null), false],
])(
  'the functions for texts, percentages, costs and lists return the expected value for %s',
  (_, read, expected) => {
    expect(read()).toEqual(expected);
  },
);

// The texts have 6, 4 and 4 characters. A limit of 10 ends exactly after the second one, so the
// third is dropped without an ellipsis. A limit of 8 leaves 2 characters of the second one,
// followed by '...'.
test.each<[string, number, string[]]>([
  ['is at the end of a `TextRun`', 10, ['123456', 'abcd']],
  ['is inside a `TextRun`', 8, ['123456', 'ab...']],
  ['is higher than the length of the text', 40, ['123456', 'abcd', 'more']],
])('`textOverFlow` shortens a text to a limit that %s', (_, limit, texts) => {
  const label = new Label();
  label.runs = ['123456', 'abcd', 'more'].map(text => ({ text }));
  CommonUtils.textOverFlow(label, limit);
  expect(label.runs.map(({ text }) => text)).toEqual(texts);
});

test('`getCircularArray` provides the first three entries of a list, and moves entries between its start and end', () => {
  const ring = CommonUtils.getCircularArray([1, 2, 3, 4, 5, 6], 3, 1);
  expect(ring.getData()).toEqual([2, 3, 4]);
  ring.backward(2);
  // Going back from 2, the ring reaches 1 and then 6, and the entries appear in this order, not as
  // 6, 1.
  expect(ring.getData()).toEqual([1, 6, 2]);
  ring.forward(2);
  expect(ring.getData()).toEqual([2, 3, 4]);
});

// The expected text gives the state of the previous arrow, then of the next one. With a single
// page both are hidden, unless `disableSingle` keeps them visible but disabled. The last case
// shows that the first page needn't be 1.
test.each([
  [1, 1, 1, false, 'hidden hidden'],
  [1, 1, 1, true, 'off off'],
  [1, 1, 3, false, 'off on'],
  [2, 1, 3, false, 'on on'],
  [3, 1, 3, false, 'on off'],
  [3, 3, 5, false, 'off on'],
])(
  'updates the arrows on page %i of %i to %i, disableSingle %s: %s',
  (page, first, last, disableSingle, expected) => {
    const arrows = [new Component(), new Component()];
    CommonUtils.changePageBtns(page, first, last, arrows[0], arrows[1], 1, disableSingle);
    const stateOf = ({ visible, enabled }: Component) => (visible ? (enabled ? 'on' : 'off') : 'hidden');
    expect(arrows.map(stateOf).join(' ')).toBe(expected);
  },
);

test('`adjustListWH` distributes a few items over the whole width of the list', () => {
  const list = new List();
  list.collection = [1, 2];
  CommonUtils.adjustListWH(list, 4, 10);
  const { columns, rows, gap } = list.layout as GridLayout;
  // Two items need only two of the four possible columns, and the gap grows from 10 to 20 to fill
  // the width.
  expect([columns, rows, gap]).toEqual([2, 1, 20]);
});

test('`loopPic` moves pictures that leave a row on one side to the other side of the row', () => {
  const first = { x: 0, y: 0 };
  const second = { x: 90, y: 0 };
  const states = [
    { att1: 100, att2: 0 },
    { att1: 100, att2: 90 },
  ];
  CommonUtils.loopPic([first, second], 95, undefined, 10, 1, 1, states);
  // Both pictures move by 10. The second would get to 100, so it continues on the left at -90.
  expect([first.x, second.x]).toEqual([10, -90]);
  CommonUtils.loopPic([first, second], 95, undefined, 10, 1, 2, states);
  // In the other direction the first picture returns to 0. The second would get to -100, so it
  // continues on the right at 95.
  expect([first.x, second.x]).toEqual([0, 95]);
});

test('`longTap` calls the handler repeatedly until the press ends or the control is removed', () => {
  const stage = new Stage();
  const button = new Component();
  Object.assign(button, { width: 80, height: 80 });
  stage.addChild(button);
  const step = vi.fn();
  const end = vi.fn();
  CommonUtils.longTap(button, step, 5, end);
  // A second call for the same button must not replace the first handler. If it did, this one
  // would fail the test.
  CommonUtils.longTap(button, () => expect.fail('the first one stays'));
  stage.touch.begin(5, 5);
  expect(step).not.toHaveBeenCalled();
  vi.advanceTimersByTime(350);
  // The touch ends outside the button, which must end the press as well. The second that follows
  // shows that no further calls come.
  stage.touch.end(500, 500);
  vi.advanceTimersByTime(1000);
  expect([step.mock.calls, end.mock.calls.length]).toEqual([[[5], [5], [5]], 1]);
  stage.touch.begin(5, 5);
  // Removing the button during a press calls `end`, but not `step`.
  stage.removeChild(button);
  vi.advanceTimersByTime(1000);
  expect([step.mock.calls.length, end.mock.calls.length]).toEqual([3, 2]);
  stage.addChild(button);
  stage.touch.begin(5, 5);
  // Canceling is silent: neither handler is called, so the counts stay the same.
  CommonUtils.cancelLongTap(button);
  vi.advanceTimersByTime(1000);
  expect([step.mock.calls.length, end.mock.calls.length]).toEqual([3, 2]);
});

test('a locked button shows the reason when tapped, also after the button was moved', () => {
  const stage = new Stage();
  const panel = new Component();
  const other = new Component();
  const button = new Component();
  const reasons: string[] = [];
  Object.assign(button, { x: 300, y: 10, width: 80, height: 80 });
  panel.addChild(button);
  // Some pages move their controls when a child is added.
  panel.on('childAdded', () => {
    // The button moves from 300 to 10 while the tip is being set up, so the tap at 20 only works
    // if the tip follows it.
    button.x = 10;
  });
  stage.addChild(panel, other);
  const tap = (x: number) => {
    stage.touch.begin(x, 20);
    stage.touch.end(x, 20);
    // Returns the reasons shown by this tap and empties the list for the next one.
    return reasons.splice(0);
  };
  for (const tip of ['5级开启', '6级开启']) {
    CommonUtils.setGrayBtnTip(button, true, false, tip, reason => reasons.push(reason));
    // The panel holds the button and one more child. The second round must replace the tip, not
    // add another child.
    expect([tap(20), panel.childCount]).toEqual([[tip], 2]);
  }
  button.x = 200;
  // The button now covers 200 to 280, so the old place no longer reacts.
  expect([tap(20), tap(220)]).toEqual([[], ['6级开启']]);
  button.visible = false;
  expect(tap(220)).toEqual([]);
  button.visible = true;
  other.addChild(button);
  // The additional child has to leave the old parent together with the button.
  expect([tap(220), panel.childCount]).toEqual([['6级开启'], 0]);
  CommonUtils.clearGrayBtnTip(button);
  expect([tap(220), other.childCount, button.enabled]).toEqual([[], 1, true]);
});

test('`checkCost` compares costs with the items and the money of the player', () => {
  // The player owns as many pieces of an item as its ID, so 5 of item 5, and 100 of money type 1.
  // Costs of exactly these amounts can be paid, but one more of either can't. A missing or empty
  // cost can always be paid.
  stub('com.BagItems', { in: { getItemNumByItemId: (id: number) => id } });
  stub('com.Player', { in: { ownCurrencyNum: (type: number) => type * 100 } });
  const cost = (itemNum: number, moneyNum: number) => ({
    item: [{ id: 5, num: itemNum }],
    money: [{ moneyType: 1, num: moneyNum }],
  });
  expect(
    [cost(5, 100), cost(6, 100), cost(5, 101), undefined, {}].map(each => CommonUtils.checkCost(each)),
  ).toEqual([true, false, false, true, true]);
});

test('`renderPlayer` shows dress and weapon at the same time, and `unrenderPlayer` removes both', () => {
  // Loading only stores the ID and never reports 'ready', so the test decides when each part is
  // ready.
  const load = vi.spyOn(Animator.prototype, 'load').mockImplementation(function (this: Animator, id) {
    this.resId = id;
  });
  const play = vi.spyOn(Animator.prototype, 'play').mockImplementation(() => {});
  const exteriors: Record<number, string> = { 4: 'robe', 5: 'sword' };
  const player = {
    upAvatarId: 1,
    battlefashionId: 4,
    battleweaponId: 5,
    avatarTrain: {
      // Only avatars 1 and 2 have plain looks. They're used when the player wears no special
      // dress.
      getAvatarInfo: (id: number) => id < 3 && { fashionRes: `plain_${id}`, weaponRes: `stick_${id}` },
      getExteriorInfo: (id: number) => exteriors[id] && { getDragonByAvatarId: () => exteriors[id] },
    },
  };
  stub('com.Player', { in: player });
  const holder = new Component();
  const drawn = () => load.mock.calls.splice(0).map(([id]) => id);
  CommonUtils.renderPlayer(holder);
  // The second call comes before the first has drawn, so dress and weapon are loaded only once,
  // with the later scale.
  CommonUtils.renderPlayer(holder, 0.5);
  vi.advanceTimersByTime(100);
  expect([drawn(), holder.scaleX, holder.childCount]).toEqual([['robe', 'sword'], 0.5, 2]);
  const [fashion, weapon] = holder.children as Animator[];
  weapon.dispatch('ready');
  // The weapon has to wait for the dress. Both start when the second one is ready, so their
  // movements stay in step.
  expect(play).not.toHaveBeenCalled();
  fashion.dispatch('ready');
  expect(play.mock.contexts).toEqual([weapon, fashion]);

  // The event `fashionWorn` draws nothing if the player's dress and weapon are still the same.
  App.dispatch<string>(Events.fashionWorn);
  vi.advanceTimersByTime(100);
  expect(drawn()).toEqual([]);
  // Without a dress, the plain look of avatar 1 is used. The weapon is loaded again too, although
  // it's the same.
  player.battlefashionId = 0;
  App.dispatch<string>(Events.fashionWorn);
  vi.advanceTimersByTime(100);
  expect(drawn()).toEqual(['plain_1', 'sword']);
  expect(holder.childCount).toBe(2);
  // The event `fashionWorn` has no effect while `renderPlayer` waits to draw a different player.
  CommonUtils.renderPlayer(holder, 1, 2, 9, 4);
  App.dispatch<string>(Events.fashionWorn);
  vi.advanceTimersByTime(100);
  expect([drawn(), holder.childCount]).toEqual([['robe'], 2]);

  // `unrenderPlayer` also cancels a call of `renderPlayer` that waits to draw.
  CommonUtils.renderPlayer(holder, 1, 2);
  CommonUtils.unrenderPlayer(holder);
  App.dispatch<string>(Events.fashionWorn);
  // Waits much longer than a drawing needs, to show that neither the canceled call nor the event
  // draws later.
  vi.advanceTimersByTime(1000);
  expect([drawn(), holder.childCount]).toEqual([[], 0]);
  vi.restoreAllMocks();
});
