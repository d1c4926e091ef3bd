/*
 * Checks what quick, repeated or badly timed taps do to payments, orders and other requests while
 * a sandbox server answers late. A test typically opens a page or window, sets `world.lag` to the
 * delay in milliseconds, taps the stage, lets time run with `pass`, and then compares balances,
 * spied calls or open windows. The order of tap, answer and next tap is what matters, so the waits
 * are chosen relative to the lag. `world.lag` is shared and outlives a helper call, so it is set
 * back to 0 after use.
 */
import { expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { Item } from '#data/items';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { HomeTaskView } from '#hud/widgets/HomeTaskView';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { handleTap } from '#platform/core/remote/answers';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Button } from '#platform/kit/Button';
import { Player } from '#player/Player';
import { State } from '#player/tasks/NpcState';
import { pieceIds } from '#sandbox/content/equipment/godArms';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { openings } from '#sandbox/openings/index';
import { countOf } from '#sandbox/server/bag';
import {
  hold,
  open,
  openPage,
  player,
  playGame,
  press,
  row,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';

const GUILD_SHOP = 10_001;
const PET = 1;
const OTHER_PET = 2;
const PET_TOKEN = 511;
const FOOD = 104;
const TICKET = 401;
/** Items that upgrade yin-yang items. */
const STONES = [4101, 4102];

// The first sweep test compares with exactly these 5000 ingots. Tests that spend ingots or gold
// later read the balance themselves just before the step they check.
playGame({ ingot: 5000, bindIngot: 0, gold: 1e8, level: 60 });

/** Taps with 100 ms between them, while the server takes 400 ms to answer. */
async function tapFast(...controls: any[]): Promise<void> {
  world.lag = 400;
  for (const control of controls) {
    tapOn(control);
    await pass(100);
  }
  // Leaves 600 ms per tap, more than the lag of 400 ms, so that even taps that wait for each other
  // are answered before the lag is reset. Two controls give 1200 ms here.
  await pass(controls.length * 600);
  world.lag = 0;
}

/** Taps a control twice, while the server takes `lag` milliseconds to answer. Waits for the answers. */
async function tapTwice(control: any, lag = 0, gap = 300): Promise<void> {
  // The point is read once, before the first tap. The second tap therefore hits whatever is at
  // that place by then, even if the control has moved or its window has closed.
  const { x, y } = middleOf(control);
  world.lag = lag;
  // With a lag of 400 and the default gap, the taps come at 0 and 300 ms, so the second one
  // precedes the answer. With a lag of 20, it follows the answer.
  for (const ms of [gap, 1000 + lag]) {
    tapAt(screen.stage!, x, y);
    await pass(ms);
  }
  world.lag = 0;
}

/** Taps two controls. The answer to the first tap arrives 150 ms before the second tap. */
async function tapBoth(first: any, second: any, lag: number): Promise<void> {
  // Must be read before the first tap, because the answer to that tap can move, hide or replace
  // the second control.
  const { x, y } = middleOf(second);
  world.lag = lag;
  tapOn(first);
  await pass(lag + 150);
  tapAt(screen.stage!, x, y);
  await pass(2000);
  world.lag = 0;
}

/** Opens the page of two pets that the player can feed. */
async function feedPet(): Promise<any> {
  // One token for each of the two pets, and more food than the 30 portions that the longest
  // feeding test uses.
  await hold([PET_TOKEN, 1], [PET_TOKEN + 1, 1], [FOOD, 100]);
  for (const pet of [PET, OTHER_PET]) Player.in!.hall.petActive(pet);
  await pass(500);
  return openPage('PetMainView');
}

test('the second tap on a sweep button asks for the price and takes no ingots', async () => {
  const { areas } = player().character as any;
  const ids = [1, 2, 3, 4, 5];
  // Changes the character on the server. The next line tells the client the same numbers, because
  // both sides must agree before the page opens.
  areas.material = { times: {}, passed: Object.fromEntries(ids.map(id => [id, 9])) };
  player().client.onMaterialPlotInfo(ids.map(dungeonId => ({ dungeonId, times: 0, passId: 9 })));
  const { mopBtn } = row((await openPage('DungeonView')).list, 1);
  // The second tap comes after 100 ms, long before the first answer at 400 ms. If it paid without
  // asking, the balance would fall below 5000.
  await tapFast(mopBtn, mopBtn);
  expect(player().props.ingot).toBe(5000);
});

test('a shop asks for the next price only after the server has answered the previous payment', async () => {
  // Makes the two prices easy to tell apart: the first refresh costs 10 and the next one 500. A
  // question that was built before the first payment was answered could not show 500.
  Object.assign(Data.getItem('RandomShopRefreshData', GUILD_SHOP)!, { refreshCost: [10, 500] });
  const { refreshBtn } = await open('GuildExcahngeView');
  const question = () => within(screen.stage!, Dialog);
  await press(refreshBtn);
  world.lag = 400;
  // Only 250 of the 400 ms pass, so the next press comes 150 ms before the payment is answered.
  await press(question().sureBtn, 250);
  await press(refreshBtn, 1500);
  world.lag = 0;
  expect(question().txtMsg.text).toContain('500');
  Dialog.hide(question());
});

test('a payment asks for confirmation again if the price has risen while the first dialog was open', async () => {
  const question = () => within(screen.stage!, Dialog);
  Object.assign(Data.getItem('BuyBag', 2)!, { price: 70 });
  const { sureBtn } = await open('OpenSlotView');
  await press(sureBtn, 400);
  // Buys directly, past the open dialog, so that the dialog still shows the old price when it is
  // confirmed.
  use('BagItems')!.buyItemGrids(2, 1);
  await pass(500);
  // Read after the direct purchase, so that its cost doesn't count. Confirming the outdated dialog
  // must then take 0 ingots and bring up a question with the new price of 70.
  const before = player().props.ingot;
  await press(question().sureBtn, 400);
  expect([before - player().props.ingot, question()?.txtMsg.text]).toEqual([
    0,
    expect.stringContaining('70'),
  ]);
  Dialog.hide(question());
});

test('a sweep never costs more than its window shows', async () => {
  const { areas } = player().character as any;
  const ids = [1, 2, 3, 4, 5];
  const each = (count: number) => Object.fromEntries(ids.map(id => [id, count]));
  player().props.vipLevel = 10;
  areas.material = { times: each(2), passed: each(9) };
  player().client.onMaterialPlotInfo(ids.map(dungeonId => ({ dungeonId, times: 2, passId: 9 })));
  const { mopBtn } = row((await openPage('DungeonView')).list, 1);
  await press(mopBtn, 400);
  const { price, sureBtn } = view('BuyMaterialDungeonTimesLimitWindow');
  // The payment is answered after 1000 ms, but the window is opened again after 250 ms. It thus
  // shows the old price for a while and is still open when the answer arrives.
  world.lag = 1000;
  await press(sureBtn, 250);
  // Opens the window again before the server has answered. The answer raises the price.
  await press(mopBtn, 2500);
  world.lag = 0;
  UI.in.closeUI('GetRewardView');
  const before = player().props.ingot;
  // This press must not pay, but leave the window showing the price of 40. The next press takes
  // exactly these 40 ingots.
  await press(sureBtn, 600);
  expect([before - player().props.ingot, price.text]).toEqual([0, '40']);
  await press(sureBtn, 500);
  expect(before - player().props.ingot).toBe(40);
});

test.each([60, 400])('30 quick taps feed a pet 30 times if the server answers after %i ms', async lag => {
  const { upLevelBtn } = await feedPet();
  const before = countOf(player(), FOOD);
  world.lag = lag;
  // Six taps a second. With a lag of 60 ms, each answer arrives before the next tap. With 400 ms,
  // taps come faster than answers, so they have to wait their turn without getting lost.
  for (let taps = 0; taps < 30; taps++) {
    tapOn(upLevelBtn);
    await pass(1000 / 6);
  }
  // Enough for 30 answers one after another: 12 seconds at a lag of 400 ms. Tapping itself takes
  // only about 5 seconds.
  await pass(30 * lag);
  world.lag = 0;
  expect(before - countOf(player(), FOOD)).toBe(30);
});

test('quick taps on 提升 all count on a phone with seven frames a second, although the price rises', async () => {
  await hold(...STONES.map(id => [id, 99] as const));
  const { upLevelBtn } = await openPage('YinYangMainView');
  await pass(1000);
  // The spy still calls the real method, so the upgrades happen and the price rises between the
  // taps.
  const upgrade = vi.spyOn(use('YinYang')!, 'upYinYang');
  const { x, y } = middleOf(upLevelBtn);
  // Runs once for each letter, so four times. Frames of 150 ms give about 1000 / 150 = 6.7 frames
  // a second, which leaves one frame for each tap.
  for (const _ of 'four') {
    tapAt(screen.stage!, x, y);
    await pass(150, 150);
  }
  expect(upgrade).toHaveBeenCalledTimes(4);
});

test('a button ignores taps until the server has answered, even if this takes more than a second', async () => {
  const { upLevelBtn } = await feedPet();
  const before = countOf(player(), FOOD);
  world.lag = 3000;
  for (const _ of 'ab') tapOn(upLevelBtn);
  await pass(1100);
  tapOn(upLevelBtn);
  // Affects only packets that are sent from now on. The answer to the first tap still takes its
  // 3000 ms, which the next line waits for. Of the three taps so far, one may count.
  world.lag = 0;
  await pass(3000);
  expect(before - countOf(player(), FOOD)).toBe(1);
  tapOn(upLevelBtn);
  await pass(500);
  expect(before - countOf(player(), FOOD)).toBe(2);
});

test('a window that opens after an order for real money does not allow a second order earlier', async () => {
  const { sureBtn } = await open('GetRewardView', { items: [Item.getItemObject(0, FOOD, 1)!] });
  const { x, y } = middleOf(sureBtn);
  // The shorter period must not replace the longer one. After 500 ms, the 300 ms would be over,
  // but the 800 ms are not, so the tap below has to be ignored.
  for (const ms of [800, 300]) screen.stage!.touch.ignore(ms);
  await pass(500);
  tapAt(screen.stage!, x, y);
  expect(UI.in.isOpen('GetRewardView')).toBe(true);
  UI.in.closeUI('GetRewardView');
});

test('a tap on a question that closes by itself does not hit the button behind it', async () => {
  const { sureBtn } = await open('GetRewardView', { items: [Item.getItemObject(0, FOOD, 1)!] });
  const question = Prompt.confirm('接受邀请？');
  await pass(1000);
  // Closes the question without a tap. The place of the button behind it stays protected for a
  // moment, and the same tap works again 1100 ms later.
  question.close();
  const { x, y } = middleOf(sureBtn);
  tapAt(screen.stage!, x, y);
  expect(UI.in.isOpen('GetRewardView')).toBe(true);
  await pass(1100);
  tapAt(screen.stage!, x, y);
  expect(UI.in.isOpen('GetRewardView')).toBe(false);
});

test.each([20, 400])('a double tap on a price opens only one payment if answers take %i ms', async lag => {
  const payments = vi.fn();
  vi.stubGlobal('sdk_buyGoods', payments);
  // The client opens no second dialog within five seconds.
  await pass(5000);
  const { leftBuyBtn } = await open('DoubleElevenGiftView');
  await tapTwice(leftBuyBtn, lag);
  expect(payments).toHaveBeenCalledOnce();
});

// `gap` is the time between the two orders, and `closesAfter` the time from the second order until
// the first dialog is closed. The first order is answered after 3000 ms. In the first row, the
// second order comes at 1400 ms and the dialog closes at 3500 ms. In the last row, nothing closes
// it.
test.each<[when: string, gap: number, closesAfter?: number]>([
  ['before the server has answered the first order', 1400, 2100],
  ['shortly before the player closes the first dialog', 4000, 500],
  ['while a very slow phone opens the first dialog', 7500],
])(
  'a second offer for real money opens no payment dialog if it is tapped %s',
  async (_, gap, closesAfter) => {
    const payments = vi.fn();
    vi.stubGlobal('sdk_buyGoods', payments);
    await pass(5000);
    world.lag = 3000;
    use('VipManager')!.buyGoods(1);
    await pass(gap);
    use('VipManager')!.buyGoods(2);
    if (closesAfter) {
      await pass(closesAfter);
      App.dispatch(App.APPEVENT_RESUME);
    }
    await pass(4000);
    expect(payments).toHaveBeenCalledOnce();
    world.lag = 0;
    // Waits for the packets that are still delayed.
    await pass(3000);
    // The block must not last: once the first payment is over, the same offer has to open a
    // dialog.
    use('VipManager')!.buyGoods(2);
    await pass(500);
    expect(payments).toHaveBeenCalledTimes(2);
  },
);

test.each([20, 200])(
  'a double tap on a finished task does not open the next task if answers take %i ms',
  async lag => {
    const { task } = (player().character.areas as any).tasks;
    Object.assign(task, { state: State.MET });
    player().client.onTaskFinished(task.taskId);
    await pass(500);
    // Following a task would call `openLink`, so an empty list of calls shows that the second tap
    // did not reach the next task.
    const followed = vi.spyOn(use('LinkUtils')!, 'openLink');
    const taskView = within(screen.stage!, HomeTaskView);
    await tapTwice(taskView, lag, 150);
    expect([use('TaskCon')!.isTaskDone(task.taskId), followed.mock.calls]).toEqual([true, []]);
  },
);

// The pairs cover both orders of events. With a gap of 150 and a lag of 200, the second tap comes
// 50 ms before the answer. With 300 and 200, it comes 100 ms after it.
test.each([
  [150, 20],
  [150, 200],
  [300, 20],
  [300, 200],
])('two taps within %i ms dismantle only one of two equal pieces if answers take %i ms', async (gap, lag) => {
  const [piece] = pieceIds;
  // Tops the pieces up to exactly four, whatever the player already has, so that three must be
  // left after one is dismantled.
  await hold([piece, 4 - countOf(player(), piece)]);
  const { itemList } = await open('GodArmsResolveWindow');
  const { resolveBtn } = itemList.rendererAt(1);
  await tapTwice(resolveBtn, lag, gap);
  expect(countOf(player(), piece)).toBe(3);
});

test('a button looks disabled while the server takes more than a second, so that the player knows why taps are ignored', async () => {
  const { upLevelBtn } = await feedPet();
  world.lag = 3000;
  tapOn(upLevelBtn);
  const looks: boolean[] = [];
  // Looks at the button 900, 1200 and 6200 ms after the tap. A short wait doesn't change its look,
  // a longer one does, and the answer after 3000 ms restores it.
  for (const ms of [900, 300, 5000]) {
    await pass(ms);
    looks.push(upLevelBtn.isWaiting);
  }
  world.lag = 0;
  // Waits for the packets that are still delayed. They would also delay the packets of the next test.
  await pass(3000);
  expect(looks).toEqual([false, true, false]);
});

test('a second tap waits for the first one, even if no call answers the request', async () => {
  const button = {};
  const request = vi.fn(() => Player.in!.hall.refreshMentorDungeonStar());
  world.lag = 400;
  // Any object can stand for the button, since it only identifies who is tapped. The second
  // request is held back at 300 ms and must have run by 1300 ms, although no call answers the
  // first.
  for (const _ of 'ab') handleTap(button, request);
  await pass(300);
  expect(request).toHaveBeenCalledOnce();
  await pass(1000);
  world.lag = 0;
  expect(request).toHaveBeenCalledTimes(2);
});

test('a silent server sells one pull of the slot machine, even if the player opens the window again', async () => {
  player().props.bindIngot = 100;
  const { joystickCon } = await open('SlotMachineView', openings.SlotMachineView?.());
  world.lag = 5000;
  await press(joystickCon, 2600);
  UI.in.closeUI('SlotMachineView');
  // Pulls again in the reopened window. One pull costs 20, so 80 of the 100 are left only if this
  // second pull is not sold.
  await press((await open('SlotMachineView')).joystickCon, 9000);
  world.lag = 0;
  expect(player().props.bindIngot).toBe(80);
});

test('a player does not agree to a question that a busy phone has not drawn yet', async () => {
  const agreed = vi.fn();
  const { sureBtn } = Prompt.confirm('花费元宝？', '', '', agreed);
  const { x, y } = middleOf(sureBtn);
  // Moves the clock without drawing a frame, unlike `pass`. The question is then 2000 ms old but
  // was never visible, so the first tap must not count. The second one does, after `pass` has
  // drawn it.
  await vi.advanceTimersByTimeAsync(2000);
  for (const count of [0, 1]) {
    tapAt(screen.stage!, x, y);
    expect(agreed).toHaveBeenCalledTimes(count);
    await pass(1100);
  }
});

test('a slow server sells one order, even if the player taps its name, its picture and its price', async () => {
  const order = row((await openPage('WantedOrderMainView')).orderList, 1);
  const before = player().props.gold;
  world.lag = 2000;
  // Three points on the diagonal of the same row, tapped within 800 ms and thus before the first
  // answer at 2000 ms.
  for (const share of [0.2, 0.5, 0.8]) {
    const { x, y } = order.toGlobal({ x: order.width * share, y: order.height * share });
    tapAt(screen.stage!, x, y);
    await pass(400);
  }
  // Long enough for three answers of 2000 ms in a row, so that extra orders would show up in the
  // gold.
  await pass(6000);
  world.lag = 0;
  expect(before - player().props.gold).toBe(20_000);
});

test.each([60, 400])('a double tap on 创建队伍 does not leave the new team (%i ms)', async lag => {
  const { createTeamBtn } = await openPage('CrossServerHallView');
  await tapTwice(createTeamBtn, lag);
  expect(Player.in!.inTeam).toBe(true);
  // Leaves the team again, because the player would otherwise enter the following tests as a
  // member.
  use('TeamDungeonCon')!.reqLeaveTeam();
  await pass(500);
});

test('a double tap on the x of a window does not use up a challenge behind it', async () => {
  const { helpBtn } = await open('DuelKingMainView');
  const challenge = vi.spyOn(use('DuelKingCon')!, 'challengeKing');
  await press(helpBtn, 800);
  await tapTwice(view('IntroductionView').closeBtn);
  expect([UI.in.isOpen('IntroductionView'), challenge.mock.calls]).toEqual([false, []]);
});

test('a double tap on 确定 does not agree to a second question that was not read', async () => {
  const agreed = vi.fn();
  Prompt.confirm('花费元宝？', '', '', agreed);
  await pass(1000);
  const invitation = Prompt.confirm('接受邀请？', '', '', agreed);
  await pass(1000);
  const { x, y } = middleOf(invitation.sureBtn);
  // A finger doesn't hit exactly the same place again.
  for (const beside of [0, 24]) {
    tapAt(screen.stage!, x + beside, y);
    await pass(250);
  }
  expect(agreed).toHaveBeenCalledOnce();
  Dialog.hide(within(screen.stage!, Dialog));
});

test.each([60, 400])('a double tap on 扫荡 spends no ticket on the next attempt (%i ms)', async lag => {
  await hold([TICKET, 5]);
  (player().character.areas as any).specialBosses = { 1: { passed: 1, times: 1, today: 0 } };
  player().client.onTrialBoss([{ bossId: 1, passId: 1, totalTimes: 1, dayTimes: 0 }]);
  const { challengeBtn } = await open('SpecialBossView');
  const before = countOf(player(), TICKET);
  await tapTwice(challengeBtn, lag);
  // The first attempt is free and kills the boss. An unchanged number of tickets shows that the
  // second tap did not buy another attempt.
  expect([use('SpecialBossCon')!.get_sysInfo().bosses.get(1)!.isKilled, countOf(player(), TICKET)]).toEqual([
    true,
    before,
  ]);
});

test('a tap on a window that the server has just closed does not spend a challenge behind it', async () => {
  await open('DuelKingMainView');
  const challenge = vi.spyOn(use('DuelKingCon')!, 'challengeKing');
  const { closeBtn } = await open('IntroductionView', { content: '' });
  const { x, y } = middleOf(closeBtn);
  await pass(1000);
  UI.in.closeUI('IntroductionView');
  await pass(150);
  // No tap closed the window, so the protection has to come from the closing itself. 150 ms are
  // too short for a player to notice that the window is gone.
  tapAt(screen.stage!, x, y);
  expect(challenge).not.toHaveBeenCalled();
});

test('taps on 喂养 that wait for a slow server give no food to the pet that is selected next', async () => {
  const { upLevelBtn, tweenListView } = await feedPet();
  const { itemList } = tweenListView;
  const fed = vi.spyOn(use('PetCon')!, 'petLvUp');
  // The id is read now, because the last tap changes the selection.
  const [chosen, other] = [itemList.selectedItem.id, row(itemList, 1)];
  // The taps come at 0, 100, 200 and 300 ms, all before the first answer at 400 ms. The two
  // waiting taps must be dropped when the selection changes, which leaves one call with the pet
  // chosen first.
  await tapFast(upLevelBtn, upLevelBtn, upLevelBtn, other);
  expect([itemList.selectedItem, fed.mock.calls.map(([pet]) => pet)]).toEqual([other.data, [chosen]]);
});

test.each([60, 400])(
  'taps on 扫荡 and on a message about a rare item take no ticket after 一键扫荡 has shown 再次挑战 (%i ms)',
  async lag => {
    await hold([TICKET, 5]);
    player().props.vipLevel = 11;
    (player().character.areas as any).specialBosses = { 1: { passed: 1, times: 1, today: 0 } };
    player().client.onTrialBoss([{ bossId: 1, passId: 1, totalTimes: 1, dayTimes: 0 }]);
    const { sweepBtn, challengeBtn } = await open('SpecialBossView');
    const before = countOf(player(), TICKET);
    const { y } = middleOf(sweepBtn);
    await tapBoth(sweepBtn, challengeBtn, lag);
    // The left edge of the message, which is 360 pixels wide
    tapAt(screen.stage!, screen.stage!.stageWidth / 2 - 179, y);
    await pass(500);
    expect(countOf(player(), TICKET)).toBe(before);
  },
);

test('a tap on 快速加入 does not start the dungeon alone if the answer to 创建队伍 has just shown 开始挑战 there', async () => {
  // Makes sure that the player starts without a team, whatever the tests before have left behind.
  use('TeamDungeonCon')!.reqLeaveTeam();
  await pass(500);
  const start = vi.spyOn(use('TeamDungeonCon')!, 'reqStartDungeon');
  const { createTeamBtn, quickJoinBtn } = await openPage('CrossServerHallView');
  await tapBoth(createTeamBtn, quickJoinBtn, 400);
  expect([Player.in!.inTeam, start.mock.calls]).toEqual([true, []]);
});

test('tabs react at once, even if the server has not answered the requests of their pages yet', async () => {
  const { tabBar } = await open('DiamondMainView');
  // Gives each tab tap a request that stays unanswered for 3000 ms. All three taps are over after
  // 2100 ms, so none of them could wait for an answer and still pass.
  tabBar.addListener('itemTap', () => Player.in!.hall.getKingList(false));
  world.lag = 3000;
  const pages: number[] = [];
  for (const index of [1, 0, 1]) {
    tapOn(row(tabBar, index));
    await pass(700);
    pages.push(tabBar.selectedIndex);
  }
  world.lag = 0;
  await pass(3000);
  expect(pages).toEqual([1, 0, 1]);
});

test('a tap that has waited for the server does not count if the button has got another label', async () => {
  const button = Object.assign(new Button(), { width: 100, height: 100, label: '领取' });
  const request = vi.fn(() => Player.in!.hall.getKingList(false));
  button.addListener('tap', request);
  screen.stage!.addChild(button);
  await pass(1000);
  world.lag = 400;
  for (const _ of 'ab') tapOn(button);
  // The first tap has already sent its request, and the second is waiting for the answer. It was
  // meant for the old label, so it must be dropped when the answer arrives after 400 ms.
  button.label = '购买';
  await pass(1500);
  world.lag = 0;
  button.removeFromParent();
  expect(request).toHaveBeenCalledOnce();
});
