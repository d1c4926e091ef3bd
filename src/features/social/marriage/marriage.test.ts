/*
 * Plays the marriage feature from end to end: the local player taps real views or calls the
 * controller, while `guest` sends its own requests to the same world. `Player.in` and `con()` hold
 * the client's state and `player()` the state in the world, so checks can compare the two sides.
 * The tests must run in order, because later ones build on the marriage, house level and hints
 * that earlier ones leave, and several write props back at their end for that reason. `pass` lets
 * time run so that requests and answers can arrive before a check.
 */
import { beforeAll, expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll, setFunction } from '#sandbox/server/functions';
import { everybody } from '#sandbox/server/people';
import { codeOf } from '#sandbox/server/tables';
import { agreeToAll, open, player, playGame, press, tap, view, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { FateCon } from './FateCon';

// Runs the client with real taps, and a second player in the same world.

const FATE = 64_035;
const BEAN = 331;
let guest: Guest;
/**
 * Collects the hints that the client shows. Tests take them with `splice(0)`, which also empties
 * the list, so that hints from one step don't appear in the next check.
 */
const told = agreeToAll();

const con = () => FateCon.in!;
/**
 * Lists the attribute slots that marriage fills on the client, such as `baseHp Marry_t_exp_0`. The
 * prefix separates them from the slots of other features, and the empty array makes `flatMap` drop
 * those.
 */
const slots = () =>
  [...(Player.in!.props as any).props].flatMap(([name, { slots: own }]: any) =>
    [...(own ?? [])].flatMap(([key]) => (key.startsWith('Marry_') ? `${name} ${key}` : [])),
  );

playGame({ level: 60, gold: 1e6, ingot: 1e4, bindIngot: 1e4 });

beforeAll(async () => {
  guest = new Guest(world, '小{红}', { level: 60, gold: 1e6, bindIngot: 1e4 });
  openAll(guest.player);
  await pass(1000);
});

test('refunds the price if the proposal is refused, and marries the players if it is accepted', async () => {
  UI.in.openUI('FateView', { closeShowCity: true });
  await pass(300);
  const { page } = view('FateView');
  await tap(page.marryBtn);
  expect(told.splice(0)).toEqual(['fate_no_mate_object']);
  for (const tab of [1, 2]) await tap(view('FateView').tabBar.rendererAt(tab));
  expect([told.splice(0), view('FateView').tabBar.selectedIndex]).toEqual([
    ['marry_no_operation', 'marry_dungeon_no_marry'],
    0,
  ]);

  // Candidates are players who follow each other, so both sides have to follow before the guest
  // can be chosen.
  Player.in!._friendController!.following(guest.player.props.name);
  guest.ask('following', Player.in!.name);
  await pass(300);
  UI.in.closeUI('FateView');
  UI.in.openUI('FateView', 0);
  await pass(300);
  // `page` was read before the view was closed, so this relies on the view keeping the same page
  // object when it opens again.
  await tap(page.chooseBtn, page.candidateList.rendererAt(0), page.marryBtn);
  const window = view('FateWeddingWindowView');
  // Destructuring copies the number, so `gold` stays the balance before the payment.
  const { gold } = player().props;
  await tap(window.sureBtn);
  expect([gold - player().props.gold, UI.in.isOpen('FateWeddingWindowView')]).toEqual([100_000, false]);
  expect(guest.told('onBeProposeMarry')).toEqual([[Player.in!.rid, Player.in!.name, 1]]);
  // The first proposal is still unanswered, so a second one must not take the price again. Any
  // hint that it causes is discarded below.
  con().proposeMarry(guest.rid, 1);
  await pass(100);
  expect(player().props.gold).toBe(gold - 100_000);
  told.length = 0;

  guest.ask('rejectMarry', Player.in!.rid);
  await pass(100);
  expect(told.splice(0)).toEqual(['marry_decline_msg']);
  // The refund comes by mail. `toMatchObject` also compares the length of arrays, so there must be
  // exactly two mails, and `{}` accepts any content for the first.
  expect(player().character.areas.mail).toMatchObject({ mails: [{}, { items: [{ num: 100_000 }] }] });

  // A player who is offline receives the proposal at the next login.
  guest.leave();
  con().proposeMarry(guest.rid, 2);
  await pass(100);
  guest.enter();
  expect(guest.told('onBeProposeMarry')).toHaveLength(1);
  // Accepts twice on purpose. The first answer uses up the proposal, so the second one must get a
  // code other than 0.
  guest.ask('agreeMarry', Player.in!.rid);
  guest.ask('agreeMarry', Player.in!.rid);
  await pass(300);
  expect(guest.told('onAgreeMarry').map(([ret]) => ret === 0)).toEqual([true, false]);
  expect([Player.in!.mateRid, Player.in!.buildLevel, guest.player.props.mateRid]).toEqual([
    guest.rid,
    2,
    Player.in!.rid,
  ]);
  expect(view('FateWeddingResultWindowView').nameTxt2.text).toContain('小');
  expect(page.currentState).toBe('2');
});

// With 10 `bindIngot` left, a proposal of kind 2 is paid with those 10 and 510 of another type,
// 520 in all. The mail must return the two amounts separately, not 520 of one type.
test('refunds a proposal in the same types of money that were paid', async () => {
  const { mateRid } = player().props;
  // Makes both players single by writing the props directly. Both sides are changed, here and
  // again at the end, because a marriage that only one side knows would upset the following tests.
  Object.assign(player().props, { mateRid: 0, bindIngot: 10 });
  guest.player.props.mateRid = 0;
  await pass(100);
  con().proposeMarry(guest.rid, 2);
  await pass(100);
  guest.ask('rejectMarry', Player.in!.rid);
  await pass(100);
  const { mails } = player().character.areas.mail as any;
  expect(mails.at(-1).items.map(({ id, num }: any) => [id, num])).toEqual([
    [12, 10],
    [11, 510],
  ]);
  Object.assign(player().props, { mateRid, bindIngot: 1e4 });
  guest.player.props.mateRid = Player.in!.rid;
  told.length = 0;
  await pass(100);
});

test('raises the grade of the house with items, and gives its attributes only while the game feature for marriage is open', async () => {
  give(player(), [{ id: BEAN, num: 40 }]);
  UI.in.openUI('FateView', 1);
  await pass(300);
  const { page } = view('FateView');
  await tap(page.upBtn);
  // One upgrade brings 15 experience. Two attributes now come from experience and one from the
  // grade, which makes the three slots checked next.
  expect([Player.in!.buildExp, con().expAttrList.length, con().gradeAttrList.length]).toEqual([15, 2, 1]);
  expect(slots()).toEqual(
    expect.arrayContaining(['baseHp Marry_t_exp_0', 'basePa Marry_t_exp_1', 'baseHp Marry_t_grade_0']),
  );
  expect(slots()).toHaveLength(3);
  // The list has all four attributes, including those that the house doesn't give yet.
  expect(con().buildProps.map(({ props }) => props[0].num)).toEqual([422.5, 2.25, 1.5, 0.75]);
  // Compares the client's value with the one in the world, so a slot counted on only one side
  // would show up here.
  expect(Player.in!.clientAbility).toBe(player().props.ability);

  await tap(page.autoBtn);
  expect(page.stopBtn.visible).toBe(true);
  await pass(5000);
  expect(Player.in!.buildGrade).toBe(2);
  await tap(page.stopBtn);
  const { buildExp } = Player.in!;
  await pass(2000);
  expect([Player.in!.buildExp, page.autoBtn.visible]).toEqual([buildExp, true]);

  // Closing the feature must take away the attributes but not the house. After it is opened again
  // the slots return, now four instead of three, because the house has grown since the first
  // check.
  setFunction(player(), FATE, 0);
  await pass(300);
  expect([slots(), con().buildAbility, con().canUpGrade()]).toEqual([[], 0, false]);
  setFunction(player(), FATE, 1);
  await pass(300);
  expect(slots()).toHaveLength(4);

  // If the house is beyond the last grade, it keeps the attributes of the last one.
  const power = con().buildAbility;
  Object.assign(player().props, { buildGrade: 11, buildExp: 1000 });
  await pass(300);
  expect(con().buildAbility).toBeGreaterThan(power);
  const { abilityTxt } = await open<any>('FateHouseInfoWindowView');
  expect(abilityTxt.text).toBe(String(con().buildAbility));
  UI.in.closeUI('FateHouseInfoWindowView');
  // State 2 of the page is the one without upgrade buttons. A direct call to `buildUpGrade` must
  // be refused as well, with a hint.
  expect([page.currentState, Player.in!.clientAbility === player().props.ability]).toEqual(['2', true]);
  con().buildUpGrade();
  expect(told.pop()).toBe('marry_build_grade_full');
  Object.assign(player().props, { buildGrade: 1, buildExp: 20 });
  await pass(100);
});

test('gives the rewards that the window shows when the player buys a better house', async () => {
  const window = await open<any>('FateHouseWindowView');
  const { rewards } = window.itemList.selectedItem;
  const counts = () => rewards.map(({ id }: { id: number }) => countOf(player(), id));
  const before = counts();
  // The second tap comes so soon that it must not buy the next house.
  world.lag = 200;
  // With a lag of 200 ms, the answer to the first tap is still on its way when the second tap
  // follows after 80 ms. That tap must have no effect, or the house would reach level 4.
  await press(window.sureBtn, 80);
  await press(window.sureBtn, 1500);
  world.lag = 0;
  expect([Player.in!.buildLevel, guest.player.props.buildLevel]).toEqual([3, 3]);
  const goods = rewards.map(({ num }: { num: number }, place: number) => before[place] + num);
  // Each expected count is the count before plus the reward's `num`, for example 2 + 5 = 7. This
  // holds only if the three compared rewards have different ids.
  expect(counts().slice(0, 3)).toEqual(goods.slice(0, 3));
  expect(window.itemList.selectedItem.buildLevel).toBe(4);

  // Both sides go back to level 2, which the test about divorce expects.
  Object.assign(player().props, { buildLevel: 2 });
  guest.player.props.buildLevel = 2;
  await pass(100);
});

test('lets the player collect the experience that the mate has sent, but only once', async () => {
  give(guest.player, [{ id: BEAN, num: 5 }]);
  guest.ask('buildUpGrade', false);
  await pass(100);
  // The client already knows that something can be collected, but `exps` stays empty until the
  // window is opened.
  expect([con().canReceiveMateExp(), con().exps]).toEqual([true, []]);
  UI.in.openUI('FateHouseExpWindowView');
  await pass(300);
  expect(con().exps).toEqual([3]);
  const { buildExp } = Player.in!;
  await tap(view('FateHouseExpWindowView').getBtn);
  // Collects a second time right after the tap. A difference of 3 rather than 6 proves that the
  // gift is paid only once.
  con().receiveBuildMateExp();
  await pass(200);
  expect([Player.in!.buildExp - buildExp, con().canReceiveMateExp()]).toEqual([3, false]);

  const rows = async () => {
    const { itemList } = await open<any>('FateHouseExpWindowView');
    await pass(300);
    return itemList.elementCount;
  };
  const sums: number[] = [];
  // Adds 1, 1 and 58 gifts, so the totals are 1, 2 and 60. The list stops at 20 rows, while the
  // sum of `exps` must still cover all 60 gifts with at least 3 each, or 180.
  for (const times of [1, 1, 58]) {
    give(guest.player, [{ id: BEAN, num: 5 * times }]);
    for (let time = 0; time < times; time++) guest.ask('buildUpGrade', false);
    await pass(300);
    sums.push(await rows());
    UI.in.closeUI('FateHouseExpWindowView');
  }
  expect(sums).toEqual([1, 2, 20]);
  const { props } = guest.player;
  const sent = con().exps.reduce((sum, exp) => sum + exp, 0);
  expect(sent).toBeGreaterThanOrEqual(60 * 3);
  expect(props.buildGrade).toBeGreaterThan(1);
  // Collects what is left and then resets the house, so that neither carries over into later
  // tests.
  con().receiveBuildMateExp();
  await pass(100);
  Object.assign(player().props, { buildGrade: 1, buildExp: 20 });
  await pass(100);
});

test('shows the weddings of other players one after another', async () => {
  const { rid } = Player.in!;
  // A notice about the player's own wedding must not open the window.
  con().onMarryNotice(9, rid, '', 5, '乙');
  expect(UI.in.isOpen('FateWeddingBlessingWindowView')).toBe(false);
  for (const sn of [11, 12, 13]) con().onMarryNotice(sn, 1, `甲${sn}`, 2, '乙');
  await pass(2000);
  const shown = () => view('FateWeddingBlessingWindowView')?.proposerTxt.text;
  // Waits in steps of one second, for at most 60 seconds, and returns `undefined` if no window
  // appears by then.
  const next = async () => {
    for (let second = 0; second < 60 && !shown(); second++) await pass(1000);
    return shown();
  };
  expect(await next()).toBe('甲11');
  UI.in.closeOpenedUI();
  expect(await next()).toBe('甲12');
  // Without gold the first gift only gives a hint, and the window stays on the same couple. Unlike
  // `ingot`, the gold isn't restored here; later tests in which this player pays with gold set it
  // first.
  player().props.gold = 0;
  await pass(100);
  await tap(view('FateWeddingBlessingWindowView').sendBtn1);
  expect([told.splice(0), shown()]).toEqual([['fate_cash_no_enough'], '甲12']);
  await tap(view('FateWeddingBlessingWindowView').panelBottomView.closeBtn);
  expect(await next()).toBe('甲13');
  // The window also closes if the player doesn't have enough ingots for the gift.
  const { ingot } = player().props;
  player().props.ingot = 10;
  await pass(100);
  await tap(view('FateWeddingBlessingWindowView').sendBtn3);
  player().props.ingot = ingot;
  expect([UI.in.isOpen('FateWeddingBlessingWindowView'), con().marryNoticeMap.size]).toEqual([false, 0]);
});

test('shows several proposals one after another', async () => {
  const asks = () => view('FateWeddingProposeWindowView')?.nameTxt.text;
  // These proposals are passed to the client alone, and the world doesn't know them. Agreeing to
  // the second one therefore ends with `marry_no_proposal`.
  con().onBeProposeMarry(1, '甲', 1);
  con().onBeProposeMarry(2, '乙', 2);
  expect(asks()).toBe('甲');
  await tap(view('FateWeddingProposeWindowView').refuseBtn);
  expect(asks()).toBe('乙');
  await pass(1000);
  await tap(view('FateWeddingProposeWindowView').agreeBtn);
  expect([asks(), told.splice(0)]).toEqual([undefined, [codeOf('marry_no_proposal')]]);
});

test('in a dungeon team, the member gives a hint and the leader selects a mask', async () => {
  UI.in.openUI('FateView', 2);
  await pass(300);
  const { page } = view('FateView');
  await tap(page.stageList.rendererAt(3));
  expect(told.splice(0)).toEqual(['msg_team_no']);
  await tap(page.createTeamBtn);
  expect(guest.told('onBeMarryDungeonInvite')).toHaveLength(1);
  expect([page.teamOrPlayerInfoList.elementCount, page.challengeBtn.visible]).toEqual([2, true]);
  guest.ask('reqMarryDungeonJoinTeam', Player.in!.rid);
  guest.ask('sendDungeonPrompt', 4, 4);
  await pass(600);
  expect([con().flag, page.promptGrp.visible, con().myTeamInfo!.isFull]).toEqual([4, true, true]);
  await tap(page.teamOrPlayerInfoList.rendererAt(1).kickBtn);
  expect(guest.told('onMarryDungeonBeKickedOut')).toHaveLength(1);
  // The hint of the removed member no longer counts, so the leader must wait for a new hint.
  expect(con().flag).toBe(0);
  guest.ask('reqMarryDungeonJoinTeam', Player.in!.rid);
  await pass(300);
  // The list counts from 0 and the masks from 1, so index 2 sets `flag` to 3. The choice is kept
  // even though no hint has come, and the player is told so.
  await tap(page.stageList.rendererAt(2));
  expect([told.splice(0), con().flag]).toEqual([[codeOf('marry_dungeon_no_hint')], 3]);
  await tap(page.quitTeamBtn);
  expect([con().flag, con().myTeamInfo, page.createTeamBtn.visible]).toEqual([0, undefined, true]);

  // As a member, the player sees which mask is right, and can give a hint but not start the dungeon.
  guest.ask('reqMarryDungeonCreateTeam');
  await pass(1200);
  await tap(page.teamOrPlayerInfoList.rendererAt(0).joinBtn);
  const right = con().systemFlag;
  expect([right >= 1 && right <= 6, page.challengeBtn.visible]).toEqual([true, false]);
  const marked = [0, 1, 2, 3, 4, 5].filter(index => page.stageList.rendererAt(index).promptFlag.visible);
  expect(marked).toEqual([right - 1]);
  await tap(page.stageList.rendererAt(right - 1));
  expect(guest.told('onShowDungeonPrompt')).toEqual([[right]]);
  con().reqMarryDungeonStartDungeon();
  expect(told.splice(0)).toEqual(['battle_not_leader']);
  guest.ask('reqMarryDungeonLeaveTeam');
  await pass(300);
  expect([con().myTeamInfo, con().systemFlag]).toEqual([undefined, 0]);
});

test('a player whom the mate has removed from the team does not return automatically', async () => {
  UI.in.openUI('FateView', 2);
  guest.ask('reqMarryDungeonCreateTeam');
  // Long enough for automatic joining to act. The same wait after the removal shows that it
  // doesn't act again.
  await pass(11_000);
  const joined = !!con().myTeamInfo;
  guest.ask('reqMarryDungeonKickSomeoneOut', Player.in!.rid);
  await pass(11_000);
  expect([joined, con().myTeamInfo]).toEqual([true, undefined]);
  guest.ask('reqMarryDungeonLeaveTeam');
  // The removal has stopped automatic joining, so it is switched on again for the later tests.
  con().set_isAutoJoin(true);
  await pass(300);
});

test("joins the mate's team and opens the page of the team when the mate sends an invitation", async () => {
  guest.ask('reqMarryDungeonCreateTeam');
  guest.ask('inviteMarryDungeon');
  await pass(300);
  const { tabBar } = view('FateView');
  // Compares `told` as it stands, so a hint left over from an earlier test would also fail this
  // check.
  expect([con().myTeamInfo?.leaderRid, tabBar.selectedIndex, told]).toEqual([guest.rid, 2, []]);
  guest.ask('reqMarryDungeonLeaveTeam');
  await pass(300);
  UI.in.closeOpenedUI();
});

test('keeps the house after a divorce, and allows the player to marry again', async () => {
  UI.in.openUI('FateView', 1);
  await pass(300);
  guest.ask('divorce');
  await pass(300);
  expect([Player.in!.mateRid, Player.in!.buildLevel]).toEqual([0, 2]);

  // Each player has proposed to the other one.
  con().proposeMarry(guest.rid, 2);
  guest.ask('proposeMarry', Player.in!.rid, 1);
  await pass(1200);
  await tap(view('FateWeddingProposeWindowView').agreeBtn);
  expect([Player.in!.mateRid, told.splice(0)]).toEqual([guest.rid, [codeOf('marry_asked_already')]]);
  UI.in.closeOpenedUI();

  UI.in.openUI('FateView', 0);
  await pass(300);
  await tap(view('FateView').page.divorceBtn);
  // Level 2 has now outlasted two divorces and the wedding between them.
  expect([Player.in!.mateRid, guest.player.props.mateRid, Player.in!.buildLevel]).toEqual([0, 0, 2]);
  expect(view('FateView').page.currentState).toBe('1');
});

test('keeps the order of friends while their list is open, and clears the portrait of a player who is no longer a friend', async () => {
  const other = new Guest(world, '小蓝', { level: 60 });
  Player.in!._friendController!.following('小蓝');
  other.ask('following', Player.in!.name);
  UI.in.openUI('FateView', 0);
  await pass(300);
  const { page } = view('FateView');
  const names = () => [0, 1].map(index => page.candidateList.rendererAt(index).data.name);
  await tap(page.chooseBtn);
  const before = names();
  const isFirst = before[0] === guest.player.props.name;
  // Changes the guest's ability so that the sorted order is reversed: very low if the guest is
  // first, very high if second.
  guest.player.props.ability = isFirst ? 1 : 1e12;
  await pass(300);
  expect(names()).toEqual(before);
  // The first tap closes the list and the second opens it again, which is when the new order is
  // applied.
  await tap(page.chooseBtn, page.chooseBtn);
  expect(names()).toEqual(before.toReversed());

  const { sexIcon } = page.playerIcon;
  await tap(page.candidateList.rendererAt(names().indexOf('小蓝')));
  expect(sexIcon.visible).toBe(true);
  other.ask('unfollow', Player.in!.rid);
  await pass(300);
  await tap(page.chooseBtn);
  expect(sexIcon.visible).toBe(false);
  UI.in.closeOpenedUI();
  other.leave();
});

test("refunds a proposal that isn't answered within two days", async () => {
  player().props.gold = 1e6;
  guest.leave();
  await pass(300);
  con().proposeMarry(guest.rid, 1);
  await pass(300);
  const { gold } = player().props;
  moveClock(player(), 2 * 86_400_000);
  await pass(3000);
  expect(told.splice(0)).toContain('marry_decline_msg');
  // This proposal is charged only because the first one has expired; while that was open, a second
  // one would cost nothing. The difference is exactly one price, since `gold` was read after the
  // first payment and the refund comes by mail, not straight into the balance.
  con().proposeMarry(guest.rid, 1);
  await pass(300);
  expect(gold - player().props.gold).toBe(100_000);
  guest.enter();
  guest.ask('rejectMarry', Player.in!.rid);
  await pass(300);
  UI.in.closeOpenedUI();
});

test('a simulated player accepts a proposal, joins the dungeon team, and gives a hint', async () => {
  const mate = everybody(player()).find(
    ({ isMadeUp, isOnline, rid, props }) => isMadeUp && isOnline && rid % 8 && props.level >= 30,
  )!;
  Object.assign(player().props, { gold: 1e6, marryDungeonNum: 0 });
  Player.in!._friendController!.following(mate.name);
  // Nobody sends requests for the mate in this test. The waits give the simulated player time to
  // agree, join and give a hint by itself.
  await pass(4000);
  con().proposeMarry(mate.rid, 1);
  await pass(4000);
  expect([Player.in!.mateRid, mate.props.mateRid]).toEqual([mate.rid, Player.in!.rid]);
  con().reqMarryDungeonCreateTeam();
  await pass(8000);
  expect([con().myTeamInfo!.memberNum, con().flag > 0]).toEqual([2, true]);
  con().reqMarryDungeonStartDungeon();
  await pass(1500);
  expect(SceneManager.in.room?.$className).toBe('MarryDungeonRoom');
});
