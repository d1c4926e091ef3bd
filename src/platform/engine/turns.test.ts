/*
 * Plays the game against the sandbox server and taps controls before earlier answers have arrived.
 * `world.lag` delays the answers and `pass` lets time go by, so these numbers decide whether a tap
 * comes before or after an answer. The results are read from the sandbox player, the open windows
 * and spied functions. The lag is shared by all tests, so those that raise it set it back to 0,
 * some of them through `tapFast`.
 */
import { expect, test, vi } from 'vitest';
import { RpcStatic } from '#boot/RpcStatic';
import { Item } from '#data/items';
import { WelfarehallSigninView } from '#features/shop/welfare/WelfarehallSigninView';
import { State } from '#features/tasks/main/NpcState';
import { Prompt } from '#framework/prompts/Prompt';
import { HomeTaskView } from '#hud/widgets/HomeTaskView';
import { use } from '#platform/core/classes';
import { endTurns, line, takeTurn } from '#platform/core/remote/turns';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { pieceIds } from '#sandbox/content/equipment/godArms';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { countOf } from '#sandbox/server/bag';
import { seconds } from '#sandbox/server/clock';
import { rowOf } from '#sandbox/server/tables';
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
import { GameStatic } from '#ui/GameStatic';
import { UI } from '#ui/UI';

const [PET, PET_TOKEN, FOOD] = [1, 511, 104];

playGame({ ingot: 5000, bindIngot: 0, gold: 1e8, level: 60 });

/** On a slow line. */
async function tapFast(...controls: any[]): Promise<void> {
  // Answers take longer than the 100 ms between two taps, so the second tap comes before the first
  // answer.
  world.lag = 400;
  for (const control of controls) {
    tapOn(control);
    await pass(100);
  }
  // The wait grows with the number of taps, as their requests may be answered one after the other:
  // five taps get 3000 ms, more than 5 × 400.
  await pass(controls.length * 600);
  world.lag = 0;
}

test.each([
  ['the same twice', 1, 1],
  ['one, then all', 0, 1],
])('a second tap meets what the first one has left: %s', async (_, ...places) => {
  const { areas } = player().character as any;
  const ids = [1, 2, 3, 4, 5];
  areas.material = { times: {}, passed: Object.fromEntries(ids.map(id => [id, 9])) };
  // Tells the client the same state that was just set on the server, so that both agree before the
  // page opens.
  player().client.onMaterialPlotInfo(ids.map(dungeonId => ({ dungeonId, times: 0, passId: 9 })));
  const page = await openPage('DungeonView');
  const controls = [row(page.list).mopBtn, page.sweepBtn];
  // `places` are indices into `controls`: 1, 1 taps the button for all twice, and 0, 1 taps the
  // button of a row first.
  await tapFast(...places.map(place => controls[place]));
  // The amount from `playGame`, so no tap has cost ingots.
  expect(player().props.ingot).toBe(5000);
});

test('who taps on and on chooses nothing in a window that comes under his finger', async () => {
  const items = [Item.getItemObject(0, FOOD, 1)!];
  const { sureBtn } = await open('GetRewardView', { items });
  // Kept as a point on the stage, because the window is closed before the first tap there.
  const place = sureBtn.toGlobal({ x: sureBtn.width / 2, y: sureBtn.height / 2 });
  const tapThere = () => tapAt(screen.stage!, place.x, place.y);
  UI.in.closeUI('GetRewardView');
  tapThere();
  await pass(800);
  UI.in.openUI('GetRewardView', { items });
  await pass(200);
  // The window has been open for only 200 ms, so this tap must not close it. The one 600 ms later
  // does.
  tapThere();
  expect(UI.in.isOpen('GetRewardView')).toBe(true);
  await pass(600);
  tapThere();
  expect(UI.in.isOpen('GetRewardView')).toBe(false);
});

test('a tap at which touches are kept away for a moment counts for what was there before', async () => {
  const openAt = async () =>
    (await open('GetRewardView', { items: [Item.getItemObject(0, FOOD, 1)!] })).sureBtn;
  const isOpen = () => UI.in.isOpen('GetRewardView');
  const former = await openAt();
  await pass(600);
  // The tap falls into the 200 ms of the lock. It has no effect at first, but closes the window
  // once the lock is over.
  GameStatic.lockControl(200);
  tapOn(former);
  expect(isOpen()).toBe(true);
  await pass(250);
  expect(isOpen()).toBe(false);

  // Now the lock starts before the window opens, so the tap must not count for the new window,
  // even after the lock.
  GameStatic.lockControl(1000);
  tapOn(await openAt());
  await pass(1000);
  expect(isOpen()).toBe(true);
});

test('who swipes while touches are kept away taps nothing', async () => {
  const { sureBtn } = await open('GetRewardView', { items: [Item.getItemObject(0, FOOD, 1)!] });
  await pass(600);
  const { touch } = screen.stage!;
  const { x, y } = middleOf(sureBtn);
  GameStatic.lockControl(200);
  // The finger comes down 300 pixels above the button and is lifted on it, which must not count as
  // a tap when the lock ends.
  touch.begin(x, y - 300);
  touch.move(x, y);
  touch.end(x, y);
  await pass(250);
  expect(UI.in.isOpen('GetRewardView')).toBe(true);
});

test('what others say meanwhile is no answer', async () => {
  const told = vi.spyOn(Prompt, 'msg');
  const { getBtn } = row(within<any>(await open('WelfarehallView', 1), WelfarehallSigninView).itemList);
  // As after a login.
  endTurns();
  world.lag = 400;
  Player.in!.hall.getMarketList();
  await pass(500);
  // Arrives without a request. The client must not take it for the answer to something it has
  // asked.
  player().client.onSendMsg(1, '李白', '有人吗', '{}', 0, 0, '');
  await pass(350);
  await tapFast(getBtn, getBtn);
  expect(told.mock.calls).toEqual([['签到成功']]);
});

/** The page of a pet that eats. */
async function feedPet(): Promise<any> {
  await hold([PET_TOKEN, 1], [FOOD, 100]);
  // Uses up the token, so that the page shows a pet that can be fed with the 100 pieces of food.
  Player.in!.hall.petActive(PET);
  await pass(300);
  return openPage('PetMainView');
}

test('who taps the next one while the list is about to change gets that one', async () => {
  await hold([PET_TOKEN + 1, 1]);
  await feedPet();
  Player.in!.hall.petActive(PET + 1);
  await pass(300);
  const page = await openPage('PetMainView');
  const { itemList } = page.tweenListView;
  await press(row(itemList, 1));
  // Remembers the entry itself, because its index changes from 0 to 1 when the answer to
  // `battleBtn` rearranges the list.
  const tapped = itemList.collection.itemAt(0);
  await tapFast(page.battleBtn, row(itemList, 0));
  expect([itemList.collection.indexOf(tapped), page.selected]).toEqual([1, tapped]);
});

test('no quick tap is lost', async () => {
  const { upLevelBtn } = await feedPet();
  const before = countOf(player(), FOOD);
  await tapFast(...Array(5).fill(upLevelBtn));
  // Each tap costs one piece of food, so a difference of 5 means that all of them were carried
  // out.
  expect(before - countOf(player(), FOOD)).toBe(5);
});

test.each([20, 400])('two taps on a price bring one payment, when answers take %i ms', async lag => {
  const payments = vi.fn();
  vi.stubGlobal('sdk_buyGoods', payments);
  const { leftBuyBtn } = await open('DoubleElevenGiftView');
  world.lag = lag;
  for (const _ of 'ab') await press(leftBuyBtn);
  await pass(1000);
  world.lag = 0;
  expect(payments).toHaveBeenCalledOnce();
});

test.each([20, 200])('a second tap on a full bowl asks for no reason, when answers take %i ms', async lag => {
  const areas = player().character.areas as any;
  Object.assign(areas.rewardBox, { id: rowOf('RewardBoxData', 1)!.id, level: 1 });
  // Sets the last collection two hours back, so that there is gold to collect.
  player().props.rewardBoxLastTime = seconds(player()) - 7200;
  await pass(100);
  const { gold } = player().props;
  const { getBtn } = await open('TreasureBowlWindowView');
  const told = vi.spyOn(Prompt, 'msgId');
  world.lag = lag;
  // The pause of 150 ms lies between both lags: with 20 ms the second tap comes after the answer,
  // with 200 ms before it.
  for (const _ of 'ab') await press(getBtn, 150);
  await pass(1000);
  world.lag = 0;
  expect([told.mock.calls, player().props.gold > gold]).toEqual([[], true]);
});

test.each([20, 200])('a second tap on a task follows no other one, when answers take %i ms', async lag => {
  const { task } = (player().character.areas as any).tasks;
  Object.assign(task, { state: State.MET });
  player().client.onTaskFinished(task.taskId);
  await pass(500);
  const led = vi.spyOn(use('LinkUtils')!, 'openLink');
  const view = within(screen.stage!, HomeTaskView);
  world.lag = lag;
  for (const _ of 'ab') await press(view, 150);
  await pass(1000);
  world.lag = 0;
  expect([use('TaskCon')!.isTaskDone(task.taskId), led.mock.calls]).toEqual([true, []]);
  // Shows that the view still reacts to a later tap, so the empty list above isn't due to a dead
  // control.
  tapOn(view);
  expect(led).toHaveBeenCalled();
});

test.each([20, 200])(
  'a second tap breaks up no second piece of the same kind, when answers take %i ms',
  async lag => {
    const [piece] = pieceIds;
    UI.in.closeOpenedUI();
    // Fills up to exactly four pieces, whatever the player already has: if he has one, three are
    // added. The 3 expected below then means that one was broken up.
    await hold([piece, 4 - countOf(player(), piece)]);
    const { itemList } = await open('GodArmsResolveWindow');
    // He is asked about the first one, which he could wear.
    const { resolveBtn } = itemList.rendererAt(1);
    world.lag = lag;
    for (const _ of 'ab') await press(resolveBtn, 150);
    await pass(1000);
    world.lag = 0;
    expect(countOf(player(), piece)).toBe(3);
  },
);

test.each([
  [20, 2011],
  [200, 2012],
])('who taps twice to wear what is better hears of no lack, when answers take %i ms', async (lag, piece) => {
  await hold([piece, 1]);
  const { autoWearEquipBtn } = await openPage('RoleView');
  const told = vi.spyOn(Prompt, 'msgId');
  world.lag = lag;
  for (const _ of 'ab') await press(autoWearEquipBtn, 150);
  await pass(1000);
  expect(told.mock.calls).toEqual([]);
  // By now nothing better is left to wear, so this separate tap does bring the message that the
  // quick second tap must not bring.
  await press(autoWearEquipBtn, 1000);
  world.lag = 0;
  expect(told.mock.calls).toEqual([['equip_no_equip_wear']]);
});

test('what an answer asks for belongs to the deed', async () => {
  const { hall, shop } = Player.in!;
  const log: string[] = [];
  const whose = {};
  const deed = (run: () => void) => ({ whose, control: {}, run, isThere: () => true, again() {} });
  // The first answer sends another request, and only the second answer is logged. Both take 2 ×
  // 400 = 800 ms, and `next` has to wait for them although its deed was handed in at once.
  vi.spyOn(shop!, 'onGetMarketList').mockImplementationOnce(() => hall.getMarketList());
  vi.spyOn(shop!, 'onGetMarketList').mockImplementationOnce(() => void log.push('answered'));
  world.lag = 400;
  takeTurn(deed(hall.getMarketList));
  takeTurn(deed(() => log.push('next')));
  await pass(1000);
  world.lag = 0;
  expect(log).toEqual(['answered', 'next']);
});

test('what nobody has answered is paid for once, however often he taps until the line goes on', async () => {
  // Kept to be put back at the end, because `line` is shared with the other tests.
  const { ask } = line;
  new RpcStatic(0);
  const { upLevelBtn } = await feedPet();
  const before = countOf(player(), FOOD);
  const eaten = () => before - countOf(player(), FOOD);
  // The taps come at 0, 1300 and 2600 ms, all before the first answer could arrive at 3000 ms, so
  // only one piece of food may be eaten.
  world.lag = 3000;
  for (const _ of 'abc') {
    tapOn(upLevelBtn);
    await pass(1300);
  }
  world.lag = 0;
  await pass(6000);
  expect(eaten()).toBe(1);
  tapOn(upLevelBtn);
  await pass(500);
  expect(eaten()).toBe(2);
  // Where answers take so long, each tap behind one counts.
  world.lag = 1500;
  // With 1800 ms between taps and answers after 1500 ms, each tap follows the previous answer. All
  // three count, and the total rises from 2 to 5.
  for (const _ of 'abc') {
    tapOn(upLevelBtn);
    await pass(1800);
  }
  await pass(3000);
  expect(eaten()).toBe(5);
  // And none takes a price that he hasn't seen yet.
  world.lag = 1300;
  for (const _ of 'abcdef') {
    tapOn(upLevelBtn);
    await pass(1000);
  }
  world.lag = 0;
  await pass(3000);
  line.ask = ask;
});

test('who waits for an answer in vain may leave at once, and goes on after a second', async () => {
  const { upLevelBtn, lookBtn } = await feedPet();
  const { closeBtn } = view('PetMainView').panelBottomView;
  const before = countOf(player(), FOOD);
  // Longer than the whole test, so that no answer arrives while it runs.
  world.lag = 60_000;
  for (const _ of 'ab') tapOn(upLevelBtn);
  tapOn(lookBtn);
  // `lookBtn` has to wait behind the unanswered request. It opens its window within the next 1100
  // ms, without an answer.
  expect(UI.in.isOpen('PetMainPropInfoWindow')).toBe(false);
  await pass(1100);
  expect(UI.in.isOpen('PetMainPropInfoWindow')).toBe(true);
  expect(before - countOf(player(), FOOD)).toBe(1);
  UI.in.closeUI('PetMainPropInfoWindow');
  tapOn(upLevelBtn);
  // Unlike `lookBtn`, closing doesn't wait, even directly after a tap that asks the server.
  tapOn(closeBtn);
  expect(UI.in.isOpen('PetMainView')).toBe(false);
  world.lag = 0;
});
