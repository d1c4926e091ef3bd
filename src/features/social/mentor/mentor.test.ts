/*
 * Plays whole mentorships through the real client and the sandbox server, with `Guest` objects as
 * the other players. The tests share one world, one guest and the list `told`, and they build on
 * each other: the second needs the player to have graduated in the first. They move the world's
 * clock forward to reach new days and the ends of waiting times, then give the client time to
 * receive the changes.
 */
import { beforeAll, expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { tapOn } from '#sandbox/inspect';
import { did } from '#sandbox/server/actions';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll } from '#sandbox/server/functions';
import { codeOf } from '#sandbox/server/tables';
import { agreeToAll, player, playGame, tap, view, world } from '#sandbox/wholeGame.testing';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { FateCon } from '../marriage/FateCon';

// The player is first an apprentice, and later a master. A second player in the same world has the other role.

const TOKEN = 332;
const DAY = 86_400_000;
let guest: Guest;
/**
 * Collects what the game tells the player. The tests read it with `splice(0)`, which also empties
 * it, so that the next comparison sees only newer entries.
 */
const told = agreeToAll();

const con = () => FateCon.in!;
const myRid = () => Player.in!.rid;

/** Opens the page for mentorship and selects a tab. */
async function open(place: number): Promise<any> {
  // Closes the windows that open automatically when a new day begins.
  UI.in.closeOpenedUI();
  // The first number selects the mentorship page and the second its tab: 0 is the player's master,
  // 1 the apprentices, 2 the invitations.
  UI.in.openUI('FateView', `3,${place}`);
  await pass(300);
  return view('FateView').page.viewStack.getChildAt(0);
}

/** Waits until at least three players are looking for a master. */
async function findSeekers(): Promise<void> {
  // Each round moves the clock by 10 minutes and asks again. After nine rounds, or 90 minutes, it
  // returns without an error even if fewer than three were found.
  for (let tries = 0; con().baishiList.length < 3 && tries < 9; tries++) {
    moveClock(world, 600_000);
    con().getBaiShiMsgs();
    await pass(300);
  }
}

playGame({ level: 60, ingot: 1e4 });

beforeAll(async () => {
  // Level 80 lets the guest teach the player, whose level 60 is below 90 percent of it, which is
  // 72.
  guest = new Guest(world, '小红', { level: 80 });
  openAll(guest.player);
  await pass(1000);
});

test('an apprentice finds a master, collects experience and graduates', async () => {
  let page = await open(0);
  expect(page.currentState).toBe('noMaster');
  // Opens the page in the same way as a link in the chat.
  UI.in.openUI('FateView', '3,2');
  expect(view('FateView').page.tabBar.selectedIndex).toBe(2);
  page = await open(0);
  // Ends the waiting time between two searches.
  con().sendCd = -1e6;
  // The first tap announces the search, and the second only meets the new waiting time, so there
  // are two different entries.
  await tap(page.sendBtn, page.sendBtn);
  expect(told.splice(0)).toEqual([codeOf('mentor_sought'), 'mentor_send_time_limit']);
  guest.ask('getBaiShiMsgs');
  const [[seekers]] = guest.told('onGetBaiShiMsg') as any;
  expect(seekers.some(({ rid }: any) => rid === myRid())).toBe(true);

  give(guest.player, [{ id: TOKEN, num: 2 }]);
  // The loop runs twice, once per letter. Only the first offer succeeds, and the second costs
  // nothing, so one of the two tokens is left.
  for (const _ of 'ab') guest.ask('reqShouTu', myRid());
  expect([guest.told('onReqShouTu').map(([, ret]) => ret === 0), countOf(guest.player, TOKEN)]).toEqual([
    [true, false],
    1,
  ]);
  await pass(300);
  expect(con().checkHasInvite()).toBe(true);
  // The player refuses an invitation before the client receives a list that still contains this invitation. The refused
  // invitation must not appear again.
  const suitor = new Guest(world, '小刚', { level: 90 });
  openAll(suitor.player);
  give(suitor.player, [{ id: TOKEN, num: 1 }]);
  suitor.ask('reqShouTu', myRid());
  await pass(4000);
  // With this lag, the list is still on its way when the player refuses 100 ms after asking for
  // it. The lag ends only after the late answers have arrived.
  world.lag = 300;
  con().getReqShouTuList();
  await pass(100);
  con().rejectShouTu(suitor.rid);
  await pass(1500);
  world.lag = 0;
  await pass(500);
  expect(con().shoutuMap.has(suitor.rid)).toBe(false);
  page = await open(2);
  // The page shows this same list in the same order, so the index also finds the guest's row among
  // other invitations.
  const index = con()
    .getRequestMentorList()
    .findIndex(({ rid }) => rid === guest.rid);
  await tap(page.itemList.rendererAt(index).agreeBtn);
  expect([Player.in!.masterRid, con().masterInfo!.name]).toEqual([guest.rid, '小红']);

  page = await open(0);
  expect(page.currentState).toBe('masterCountdown');
  did(player(), 'tower', 2);
  for (const _ of 'ab') guest.ask('sendExpToAprentice', myRid());
  expect(guest.told('onSendExpToAprentice').map(([, ret]) => ret === 0)).toEqual([true, false]);
  await pass(300);
  // The finished task is the last one because open tasks come first.
  expect([page.currentState, con().taskList.at(-1)]).toMatchObject(['haveMaster', { num: 2, status: 2 }]);
  // Each entry holds the arguments of one call, here the apprentice's `rid` and then the tasks.
  const tasks = guest.told('onApprenticeTasksChanged').at(-1) as any;
  expect(tasks[1].find(({ taskId }: any) => taskId === 3).status).toBe(2);
  // The experience can raise the level and leave `exp` lower than before, so a rise of either one
  // counts.
  const { exp, level } = player().props;
  // The practice window waits 500 ms and then for its bar to fill before it calls the server,
  // hence the long wait after this tap.
  await tap(page.practiceBtn);
  await pass(3000);
  expect([Player.in!.masterExp, player().props.exp > exp || player().props.level > level]).toEqual([0, true]);

  // Too early to graduate: the player gets one message and keeps the master.
  con().leaveMaster(1);
  await pass(100);
  expect([told.splice(0).length, Player.in!.masterRid]).toEqual([1, guest.rid]);
  moveClock(world, 2 * DAY);
  // The client receives the data of the new day in this time.
  await pass(3000);
  page = await open(0);
  expect([page.currentState, con().canLeaveMaster()]).toEqual(['graduate', true]);
  const { ingot } = player().props;
  await tap(page.perfectBtn);
  expect([ingot - player().props.ingot, Player.in!.masterRid, con().masterInfo, page.currentState]).toEqual([
    300,
    0,
    null,
    'noMaster',
  ]);
  expect(guest.told('onKickoutAprentice')).toEqual([[myRid()]]);
});

test('a master can have two apprentices, teach each once a day, and dismiss them later', async () => {
  // Reverses the roles, as level 30 is well below 90 percent of the player's level.
  guest.player.props.level = 30;
  guest.ask('sendBaiShiMsg');
  give(player(), [{ id: TOKEN, num: 1 }]);
  let page = await open(2);
  const index = con()
    .getRequestMentorList()
    .findIndex(({ rid }) => rid === guest.rid);
  await tap(page.itemList.rendererAt(index).recruitBtn);
  expect(told.splice(0)).toEqual(['fate_shoutu_success']);
  guest.ask('agreeShouTu', myRid());
  await pass(300);

  page = await open(1);
  const place = page.firstApprentice;
  // Lists the visible parts in this fixed order, so a single name means that the other three are
  // hidden.
  const shownParts = () =>
    ['forceBtn', 'markImg', 'practiceBtn', 'waitGrp'].filter(name => place[name].visible).join();
  // State 1 is a place with an apprentice, and state 2 an empty one.
  expect([place.masterNameTxt.text, place.currentState, page.secondApprentice.currentState]).toEqual([
    '小红',
    '1',
    '2',
  ]);
  expect([shownParts(), con().checkSendExp(0), con().checkSendExp()]).toEqual(['practiceBtn', true, false]);
  await pass(1000);
  expect(RedManager.getNode(12_327, [0])).toMatchObject({ state: true });
  await tap(place.practiceBtn);
  await pass(3000);
  expect([shownParts(), guest.player.props.masterExp]).toEqual(['waitGrp', 60 * 200]);
  // Has no effect yet, because the apprenticeship is too new to be ended by the master.
  con().kickoutAprentice(guest.rid);
  await pass(100);
  expect(con().apprenticeList).toHaveLength(1);
  // Changes only the guest's data on the server. The open page must follow without being opened
  // again.
  Object.assign(guest.player.props, { level: 31, name: '小明' });
  await pass(100);
  expect([place.masterNameTxt.text, place.lvTxt.text]).toEqual(['小明', expect.stringContaining('31')]);

  // An apprentice's finished tasks start again each day, even if the apprentice is offline.
  const done = () => con().apprenticeList[0].taskList.filter(({ isFinished }) => isFinished).length;
  const days: number[] = [];
  // In each round the guest finishes one task, which gives 1, and the next day gives 0. The guest
  // is online at the first change of day and offline at the second.
  for (const goes of [false, true]) {
    did(guest.player, 'tower', 2);
    await pass(100);
    days.push(done());
    if (goes) guest.leave();
    moveClock(world, DAY);
    await pass(1500);
    page = await open(1);
    days.push(done());
  }
  expect(days).toEqual([1, 0, 1, 0]);
  guest.enter();
  await pass(100);
  expect(shownParts()).toBe('markImg');
  // Two days after the start the place showed `markImg`. Three more days are enough for
  // `forceBtn`.
  moveClock(world, 3 * DAY);
  await pass(1500);
  page = await open(1);
  expect(shownParts()).toBe('forceBtn');
  UI.in.closeUI('RankActivityResultTipView');
  await tap(place.forceBtn);
  expect([guest.player.props.masterRid, con().apprenticeList, place.currentState]).toEqual([0, [], '2']);
  expect(guest.told('onCommonRet').at(-1)).toEqual([codeOf('mentor_sent_away')]);
  // The button of an empty place leads to the tab with the invitations.
  await tap(place.sendBtn);
  expect(view('FateView').page.tabBar.selectedIndex).toBe(2);
});

test('a simulated master teaches the player, simulated apprentices finish tasks, and an unsuccessful invitation returns its token', async () => {
  // Clears any master and experience on the server, so that the result doesn't depend on the
  // earlier tests.
  Object.assign(player().props, { masterRid: 0, masterExp: 0 });
  con().sendCd = -1e6;
  con().sendBaiShiMsg();
  await pass(5000);
  con().agreeShouTu(con().shoutuList[0].rid);
  await pass(300);
  moveClock(world, DAY);
  await pass(3000);
  expect(Player.in!.masterExp).toBeGreaterThan(0);

  player().props.level = 100;
  await findSeekers();
  give(player(), [{ id: TOKEN, num: 3 }]);
  await pass(100);
  // Three offers meet room for two apprentices, so two players join and the third token comes back
  // by mail. `slice` also makes a copy, so changes to the list can't disturb the loop.
  for (const { rid } of con().baishiList.slice(0, 3)) con().reqShouTu(rid);
  await pass(5000);
  const { mails } = player().character.areas.mail as any;
  const returned = mails.filter(({ title }: any) => title === '收徒未成');
  expect([con().apprenticeList.length, returned.length]).toEqual([2, 1]);
  const merits = player().props.teachPoint;
  await pass(400_000);
  expect(player().props.teachPoint).toBeGreaterThan(merits);

  // Both simulated apprentices graduate in this time, and each brings the master one letter.
  moveClock(world, 3 * DAY);
  await pass(3000);
  const thanks = (player().character.areas.mail as any).mails.filter(
    ({ title }: any) => title === '弟子出师',
  );
  expect([con().apprenticeList.length, thanks.length]).toEqual([0, 2]);
});

test("returns the token of an invitation if the invited player doesn't answer", async () => {
  give(player(), [{ id: TOKEN, num: 1 }]);
  guest.leave();
  await pass(100);
  const letters = () =>
    (player().character.areas.mail as any).mails.filter((each: any) => each.title === '收徒未成');
  con().reqShouTu(guest.rid);
  await pass(100);
  // The previous test left a letter with the same title, so only the difference counts.
  const before = letters().length;
  moveClock(world, 2 * DAY);
  await pass(1500);
  expect([countOf(player(), TOKEN), letters().length - before]).toEqual([0, 1]);
});

test("a double tap doesn't spend a second token on the next player in the list", async () => {
  await findSeekers();
  give(player(), [{ id: TOKEN, num: 3 }]);
  // Keeps the button of the first row, which may belong to the next player by the second tap. Two
  // of three tokens must remain.
  const { recruitBtn } = (await open(2)).itemList.rendererAt(0);
  for (const _ of 'ab') {
    tapOn(recruitBtn);
    await pass(300);
  }
  expect(countOf(player(), TOKEN)).toBe(2);
});
