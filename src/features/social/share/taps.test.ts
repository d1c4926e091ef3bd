/*
 * Opens the windows by name, taps their buttons, and checks both what is visible and what is
 * stored for the player. Time is advanced with `pass`, so the tests of delays depend on the
 * durations in the views. Where the platform's answer matters, a test puts its own `platform`
 * object in place.
 */
import { expect, test, vi } from 'vitest';
import { pass } from '#platform/core/testing';
import { open, player, playGame, row, tap } from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';

// Tests the windows for features of the platform. Runs the client and its server in one process, with real taps.

playGame({ level: 30 });

test("the guide changes its pages automatically, and gives its gift after a countdown that doesn't start again", async () => {
  let view = await open('OperationGuideView');
  // Current page, then whether the left arrow and the gift's button are visible.
  const page = () => [view.pageList.selectedIndex, view.leftBtn.visible, view.getBtn.visible];
  expect(page()).toEqual([0, false, false]);
  const marks = [0, 1].map(place => row(view.pageList, place).labelDisplay);
  expect(marks.map(({ visible, text }) => visible && text)).toEqual(['1', '2']);
  // The page turns after 1500 ms and the button follows 1500 ms after the event, so the countdown
  // has just begun. The pattern allows 3 to 5 to leave room for the exact moment.
  await pass(4000);
  expect([page(), view.getBtn.label]).toEqual([[1, true, true], expect.stringMatching(/[345]/)]);
  await tap(view.leftBtn);
  expect(page()[0]).toBe(0);
  await pass(2600);
  expect(page()[0]).toBe(1);
  // The player can only claim the gift after the countdown has ended.
  await tap(view.getBtn);
  // Still 1, ready but not taken, because a tap during the countdown does nothing.
  expect(player().props.guideAwardState).toBe(1);
  // At least 9.6 seconds have now passed in total, while the countdown ends after about 8.
  await pass(3000);
  UI.in.closeUI('OperationGuideView');
  view = await open('OperationGuideView');
  // The count is static and already at 0, so the new window offers the gift immediately.
  expect(view.getBtn.label).toBe('领取奖励');
  await tap(view.getBtn);
  expect([player().props.guideAwardState, UI.in.isOpen('OperationGuideView')]).toEqual([2, false]);
});

test('adds the game to the desktop, and then gives the gift for it in the same window', async () => {
  const view = await open('DesktopShareWindowView');
  expect([view.addBtn.visible, view.getBtn.visible]).toEqual([true, false]);
  await tap(view.addBtn);
  // The window was not opened again: the event for the gift makes it exchange its buttons.
  expect([view.addBtn.visible, view.getBtn.visible]).toEqual([false, true]);
  await tap(view.getBtn);
  expect([player().props.collectAwardState, UI.in.isOpen('DesktopShareWindowView')]).toEqual([2, false]);
});

test('lets the player open a box after sharing the game, and shows the waiting time for the next box', async () => {
  const view = await open('TreasureChestView', '0');
  const page = [...view.viewStack.children][0] as any;
  // Visibility of the button for sharing, the button for opening the box, and the waiting time.
  const buttons = () => [page.inviteBtn.visible, page.openBtn.visible, page.timeTxt.visible];
  expect([view.tabBar.elementCount, buttons()]).toEqual([1, [true, false, false]]);
  await tap(page.inviteBtn);
  expect(buttons()).toEqual([false, true, true]);
  await tap(page.openBtn);
  UI.in.closeUI('GetRewardView');
  expect([buttons(), view.dayTxt.text]).toEqual([[true, false, true], '今日已开启 1/15']);
  // Sets the count to the daily maximum of 15. The button for sharing then stays visible but is
  // disabled.
  player().props.sopenBox = 15;
  await open('TreasureChestView');
  expect([buttons(), page.inviteBtn.enabled]).toEqual([[true, false, true], false]);
});

test("asks the platform for the player's consent before it subscribes to a notice", async () => {
  // Each request takes the next answer from the front. The last one has no entry for the notice at
  // all, which must count as not accepted.
  const answers: Record<string, unknown>[] = [
    { 'notice-1': 'accept' },
    { 'notice-1': 'reject' },
    { errCode: 7 },
  ];
  const log = vi.spyOn(console, 'log').mockReturnValue(undefined);
  const view = await open('WeixinSubView');
  const isOn = () => row(view.itemList).checkBox.selected;
  // There is no stubbed `platform` yet, so this tap must leave the box unselected.
  await tap(row(view.itemList));
  expect(isOn()).toBe(false);
  vi.stubGlobal('platform', {
    name: 'wxgame',
    requestSubscribeMessage: ({ tmplIds, success }: any) => success({ tmplIds, ...answers.shift() }),
  });
  const states = [];
  // Runs three times, once for each answer. Only the first one leaves the box selected.
  for (const _ of 'abc') {
    await tap(row(view.itemList));
    UI.in.closeUI('GetRewardView');
    states.push(isOn());
  }
  expect([states, view.markImg.visible, log.mock.calls.length]).toEqual([[true, false, false], true, 3]);
  log.mockRestore();
});

test('shows the result after the player has claimed a gift of the platform', async () => {
  // Opens the window with one result and returns its state, title, message and whether the extra
  // prompt is visible.
  const told = async (result: number, repeat: number, gift: object) => {
    const view = await open('QQVipShareWindowView', {
      result,
      repeat,
      giftData: { id: 1, dropId: 227, ...gift },
    });
    return [view.currentState, view.titleTxt.text, view.msgTxt.text, view.promptTxt.visible];
  };
  const named = { giftType: 2, name: '每日问候', dailyGift: 1 };
  expect(await told(0, 0, named)).toEqual(['2', '领取成功', '恭喜少侠获得每日问候！', true]);
  expect(await told(0, 1, named)).toEqual(['2', '重复领取', '此礼包已经领取过了', true]);
  expect(await told(0, 0, { vipLevel: 3 })).toEqual(['2', '领取成功', '恭喜少侠获得会员3级礼包！', false]);
  // A repeated claim differs by kind of gift: the named gift changes the title, while the one for
  // a level keeps it and changes the state and the message.
  expect(await told(0, 1, { vipLevel: 3 })).toEqual(['1', '领取成功', '会员3级礼包已经领取过了', false]);
  expect((await told(15, 0, named)).slice(0, 2)).toEqual(['1', '领取失败']);
});
