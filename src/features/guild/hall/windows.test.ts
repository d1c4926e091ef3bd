/*
 * Plays through the life of a guild in one game that all tests share, so their order matters:
 * later tests rely on what earlier ones left behind. The player founds the guild in the second
 * test. The guest joins in the third, is expelled, joins again for the team and finally expels the
 * player. A tap makes the client ask the server, and `pass` lets simulated time go by until the
 * answer has arrived. Where a test changes a guild directly on the server, it often has to tell or
 * change the client as well.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { countOf, give } from '#sandbox/server/bag';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll } from '#sandbox/server/functions';
import { guildByName, guildOf, recordOf } from '#sandbox/server/guild/guilds';
import { everybody, type Person } from '#sandbox/server/people';
import { goHome } from '#sandbox/server/rooms/Battle';
import { agreeToAll, player, playGame, row, tap, view, within, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { Party } from './Party';

// Tests the windows of the guild with real taps, a server and another player.

let guest: Guest;
/**
 * Collects the messages shown to the player. Checks read it with `splice(0)`, which also empties
 * it, so that a message from one step isn't counted in the next.
 */
const told = agreeToAll();

const party = () => Party.in!;
/**
 * Names of the open windows of the guild. Windows of other features are left out, so an empty
 * array doesn't mean that nothing is open.
 */
const open = () => UI.registeredNames.filter(name => name.startsWith('Guild') && UI.in.isOpen(name));

const page = () => view('GuildView').page;
/**
 * Also works while the window is already open. The index follows the tabs of `GuildViewSkin`: 0
 * hall, 1 offerings, 2 stages, 3 skills. The page is read after the 300 ms, when the new tab is
 * there.
 */
async function turnTo(tab: number): Promise<any> {
  UI.in.openUI('GuildView', tab);
  await pass(300);
  return page();
}

playGame({ level: 20, gold: 1e6, ingot: 1e4, bindIngot: 1e4, partyContri: 100 });

beforeAll(async () => {
  // `__proto__` is accepted as a name here but is a special key of plain objects, so lookups by
  // player name are tested with an awkward case. The power of 900 lies above the minimum of 800
  // that a later test sets, which lets the guest be accepted automatically.
  guest = new Guest(world, '__proto__', { level: 20, ability: 900 });
  await pass(1000);
});

test('an application to a full guild is refused at once instead of being announced as sent', async () => {
  UI.in.openUI('GuildCreateView');
  await pass(300);
  const { partyList } = view('GuildCreateView');
  const guild = partyList.collection.itemAt(0);
  // Changes the client's record alone, so the server still has room in this guild. The message
  // therefore has to come from the client's own check.
  guild.curNum = guild.maxNum;
  await tap(row(partyList, 0).applyBtn);
  expect(told.splice(0)).toEqual(['party_full']);
});

test('shows the list of guilds until the player has founded a guild, and then the window of this guild', async () => {
  UI.in.openUI('GuildCreateView', { closeShowCity: true });
  await pass(300);
  const list = view('GuildCreateView').partyList;
  expect([list.elementCount, row(list, 0).applyBtn.visible, row(list, 0).appliedTxt.visible]).toEqual([
    4,
    true,
    false,
  ]);
  await tap(row(list, 0).applyBtn);
  expect(told.splice(0)).toEqual(['party_ability_limit']);
  // The guild has set a minimum power after the list was sent.
  const needs = () => [0, 1, 2, 3].map(place => row(list, place).abilityTxt.text);
  const place = needs().indexOf('0');
  guildByName(player(), row(list, place).nameTxt.text)!.abilityApplyNeed = 5000;
  await tap(row(list, place).applyBtn);
  // The client still believed in 0 when the button was tapped. What counts is that the refusal
  // corrects the list to 5000; the message itself isn't checked.
  told.length = 0;
  expect(needs()[place]).toBe('5000');

  await tap(view('GuildCreateView').createBtn);
  const window = view('GuildCreateWindow');
  // Spaces around a name don't count: ' 落霞 ' has four characters with them and is refused, while
  // '落霞帮' with three passes below.
  for (const [name, refusal] of [
    ['', 'guild_name_empty'],
    [' 七个字的帮会名 ', 'sys_name_illegal'],
    [' 落霞 ', 'sys_role_name_illegal'],
  ]) {
    window.nameInput.text = name;
    await tap(window.createBtn);
    expect(told.splice(0)).toEqual([refusal]);
  }
  window.nameInput.text = '落霞帮';
  await tap(window.createBtn);
  await pass(300);
  expect([open(), party().isPartyLeader]).toEqual([['GuildView'], true]);
  expect([page().nameTxt.text, page().memberTxt.text]).toEqual(['落霞帮', '1/20']);
});

test('GuildApplicationView refuses an applicant, and accepts applicants automatically if their power is high enough', async () => {
  guest.ask('addParty', '落霞帮', '__proto__');
  await pass(200);
  const hall = await turnTo(0);
  await tap(hall.applyBtn);
  const window = view('GuildApplicationView');
  expect(row(window.applyList, 0).nameTxt.text).toBe('__proto__');
  await tap(row(window.applyList, 0).refuseBtn);
  expect([window.applyList.elementCount, guest.told('onReqApplyToPartyDel').length]).toEqual([0, 1]);

  window.abilityInput.text = '9999999';
  // Losing the focus is enough to save the value, without `modifyBtn`. It is capped on the way:
  // 9999999 becomes 1000000. Together with the change to 800 below, a single success message is
  // expected.
  window.abilityInput.dispatch('focusOut');
  await pass(200);
  expect([window.abilityInput.text, party().partyInfo?.abilityApplyNeed]).toEqual(['1000000', 1_000_000]);
  window.abilityInput.text = '800';
  await tap(window.modifyBtn);
  expect([party().partyInfo?.abilityApplyNeed, told.splice(0)]).toEqual([800, ['party_modify_success']]);

  guest.ask('addParty', '落霞帮', '__proto__');
  await pass(200);
  // The guest applied again before the box was ticked, so ticking has to accept those who are
  // already waiting, not just later applicants.
  await tap(window.autoCheckBox);
  expect([party().partyInfo?.vipAutoAccept, party().getMemberInfoByName('__proto__')?.rid]).toEqual([
    true,
    guest.rid,
  ]);
});

/** Opens the list of applicants and adds three players. Returns the buttons in their rows. */
async function receiveApplications(): Promise<{ people: Person[]; buttons: any[] }> {
  party().changeVipAuto(false);
  // Simulated players apply during the first seconds of a guild.
  await pass(15_000);
  await tap((await turnTo(0)).applyBtn);
  const { applyList } = view('GuildApplicationView');
  const guild = guildOf(player())!;
  const people = everybody(player())
    .filter(({ props, rid }) => !props.partyId && !guild.applicants.includes(rid))
    .slice(0, 3);
  // Adding to the server's list sends nothing, so the client is told about each application
  // separately.
  for (const person of people) {
    guild.applicants.push(person.rid);
    player().client.onApplyToParty(recordOf(guild, person));
  }
  await pass(1000);
  // The list may have another order and contain older applicants, so each row is looked up by
  // player ID. `buttons[i]` belongs to `people[i]`.
  const records = [...applyList.collection];
  return {
    people,
    buttons: people.map(({ rid }) =>
      row(
        applyList,
        records.findIndex(each => each.rid === rid),
      ),
    ),
  };
}

test('a tap does not accept the wrong applicant because another one has withdrawn', async () => {
  const { people, buttons } = await receiveApplications();
  const accept = vi.spyOn(party(), 'agreePartyApply').mockReturnValue(undefined);
  // The position is taken before the list moves. After the withdrawal, another applicant's button
  // can be at this point, as under a finger that was already on its way.
  const { x, y } = middleOf(buttons[0].agreeBtn);
  player().client.onApplyToPartyDel(people[0].rid);
  await pass(80);
  tapAt(screen.stage!, x, y);
  expect(accept).not.toHaveBeenCalled();
  // The lock ends by itself: 680 ms after the withdrawal, the same tap counts.
  await pass(600);
  tapAt(screen.stage!, x, y);
  expect(accept).toHaveBeenCalledOnce();
});

test('a tap does not accept the wrong applicant because the player has just refused another one', async () => {
  const { buttons } = await receiveApplications();
  const accept = vi.spyOn(party(), 'agreePartyApply').mockReturnValue(undefined);
  const refuse = vi.spyOn(party(), 'refuseApplyToParty');
  const [refused, aim] = [buttons[0].refuseBtn, buttons[1].agreeBtn].map(middleOf);
  // The lag delays the answer to the refusal, so the second tap, 350 ms after the first, comes
  // just after the rows have moved up. Unlike `agreePartyApply`, `refuseApplyToParty` is only
  // watched and still does its work.
  world.lag = 250;
  tapAt(screen.stage!, refused.x, refused.y);
  await pass(350);
  world.lag = 0;
  tapAt(screen.stage!, aim.x, aim.y);
  expect([refuse.mock.calls.length, accept.mock.calls.length]).toEqual([1, 0]);
  party().changeVipAuto(true);
});

// With a lag of 1500 ms, one case unticks the box within the lag and the other after it. The 6000
// ms at the end give a delayed acceptance time to show itself.
test.each([700, 2000])('accepts nobody if the leader unticks the box after %i ms', async wait => {
  await receiveApplications();
  const { autoCheckBox } = view('GuildApplicationView');
  const invite = vi.spyOn(party(), 'addParty').mockReturnValue(false);
  world.lag = 1500;
  for (const ms of [wait, 6000]) {
    tapOn(autoCheckBox);
    await pass(ms);
  }
  world.lag = 0;
  expect([invite.mock.calls, autoCheckBox.selected]).toEqual([[], false]);
  invite.mockRestore();
});

test('does not automatically accept an applicant whose refusal the server has not answered yet', async () => {
  await receiveApplications();
  const [refused, ...others] = party()
    .getPlayerApplyList()
    .map(({ name }) => name);
  const invite = vi.spyOn(party(), 'addParty').mockReturnValue(false);
  world.lag = 1500;
  tapOn(view('GuildApplicationView').autoCheckBox);
  await pass(1100);
  // At 1100 ms, the lag of 1500 ms hasn't passed since the tick. The client has to take its own
  // refusal into account, since the server has confirmed nothing yet.
  party().refuseApplyToParty(refused);
  await pass(9000);
  world.lag = 0;
  expect(invite.mock.calls.map(([, name]) => name)).toEqual(others);
  invite.mockRestore();
  party().changeVipAuto(false);
});

test('double taps refuse and accept only one applicant each', async () => {
  await receiveApplications();
  const first = row(view('GuildApplicationView').applyList, 0);
  const guild = guildOf(player())!;
  const numbers = [guild.applicants.length];
  for (const name of ['refuseBtn', 'agreeBtn']) {
    // Two rounds, so two taps 300 ms apart. After the first, the row may already show the next
    // applicant, who would be hit by the second.
    for (const _ of 'ab') {
      tapOn(first[name]);
      await pass(300);
    }
    await pass(1000);
    numbers.push(guild.applicants.length);
  }
  // With 7 applicants at first, the counts 7, 6, 5 become 0, 1, 2. If the second taps counted too,
  // the result would be 0, 2, 4.
  expect(numbers.map(each => numbers[0] - each)).toEqual([0, 1, 2]);
  party().changeVipAuto(true);
});

test('a double tap in the exchange shop pays for one item, not for two', async () => {
  UI.in.openUI('GuildExcahngeView');
  await pass(500);
  const { exchangeBtn, data } = row(view('GuildExcahngeView').goodsList, 1);
  const [{ id, num = 1 }] = Data.getItem('RandomShopData', data.id)!.cost!.item!;
  // Enough for two purchases. With the price of one, the second tap would fail for lack of items,
  // and the test would prove nothing.
  give(player(), [{ id, num: 2 * num }]);
  const before = countOf(player(), id);
  for (const _ of 'ab') {
    tapOn(exchangeBtn);
    await pass(250);
  }
  expect(before - countOf(player(), id)).toBe(num);
});

test('keeps the minimum power that an officer is typing when somebody applies', async () => {
  await tap((await turnTo(0)).applyBtn);
  const { abilityInput } = view('GuildApplicationView');
  // Pretends that the cursor is in the field. The event below makes the window refresh, which must
  // not replace the typed 12 with the guild's saved value.
  vi.spyOn(abilityInput, 'hasFocus', 'get').mockReturnValue(true);
  abilityInput.text = '12';
  App.dispatch(Events.guildApplicantsChanged);
  expect(abilityInput.text).toBe('12');
});

test("changes the guild's name and announcement, and closes the window after each change", async () => {
  const hall = await turnTo(0);
  await tap(hall.renameBtn);
  view('GuildModifyNameWindowView').nameInput.text = ' 孤鹜帮 ';
  const { ingot } = player().props;
  await tap(view('GuildModifyNameWindowView').modifyBtn);
  expect([hall.nameTxt.text, player().props.ingot, open()]).toEqual(['孤鹜帮', ingot - 100, ['GuildView']]);
  expect(guest.told('onPartyNameChanged')).toEqual([['孤鹜帮']]);

  await tap(hall.noticeBtn);
  const window = view('GuildModifyNoticeWindowView');
  // Saving the unchanged text reports success, but the guest hears of no new announcement, and the
  // window remains usable for the next step.
  await tap(window.saveBtn);
  expect([told.splice(0), guest.told('onChangePartyAnnouncement')]).toEqual([
    ['party_change_announcement_succ_tip'],
    [],
  ]);
  window.noticeInput.text = '今晚<b>集合</b>';
  await tap(window.saveBtn);
  expect([hall.noticeTxt.text, open()]).toEqual(['今晚＜b＞集合＜/b＞', ['GuildView']]);
});

test("the buttons in a member's row change the member's guild rank and expel the member", async () => {
  await tap((await turnTo(0)).memberBtn);
  const list = view('GuildMemberListView').memberList;
  const buttons = (index: number) => {
    const { demiseBtn, demotionBtn, appointBtn, kickBtn } = row(list, index);
    return [demiseBtn, demotionBtn, appointBtn, kickBtn].map(button => button.visible);
  };
  // Looked up again for each step, because a new guild rank can move the member to another row.
  // After the expulsion it is -1.
  const place = () =>
    party()
      .getMemberList()
      .findIndex(({ rid }) => rid === guest.rid);
  expect([buttons(0), buttons(place())]).toEqual([
    [false, false, false, false],
    [false, false, true, true],
  ]);
  await tap(row(list, place()).appointBtn);
  expect(buttons(place())).toEqual([true, true, false, false]);
  await tap(view('GuildMemberListView').quitBtn);
  expect(told.splice(0)).toEqual(['party_quit_tip']);
  // The row of a vice leader shows no `kickBtn`, so the demotion has to come first.
  await tap(row(list, place()).demotionBtn);
  await tap(row(list, place()).kickBtn);
  expect([place(), guest.player.props.partyId]).toEqual([-1, 0]);
});

test('lets the player donate items, make an offering, claim a reward box, and raise a skill', async () => {
  const RICE = 321;
  const LEFT = countOf(player(), 321);
  // Tops the supply up to 5 whatever the player already holds: with 2 left, it adds 3.
  give(player(), [{ id: RICE, num: 5 - LEFT }]);
  await pass(200);
  await tap((await turnTo(0)).donateBtn);
  const donations = view('GuildDonateWindowView');
  const { partyContri } = player().props;
  expect(row(donations.donateList, 0).worthTxt.text).toBe('100');
  await tap(row(donations.donateList, 0).donateBtn);
  expect([countOf(player(), RICE), player().props.partyContri]).toEqual([0, partyContri + 100]);
  UI.in.closeUI('GuildDonateWindowView');

  const offerings = await turnTo(1);
  await tap(offerings.goldItem.sacrificeBtn);
  expect([offerings.goldItem.sacrificeBtn.enabled, offerings.progressBar.value]).toEqual([false, 15]);
  await tap(offerings.box1);
  expect(view('GuildSacrificeRewardView').closedBtn.visible).toBe(true);
  UI.in.closeUI('GuildSacrificeRewardView');
  // The value is set on both sides, here and in the client's record below, so that they agree
  // without a message.
  guildOf(player())!.sacrifice = 115;
  party().partyInfo!.sacrifice = 115;
  await tap(offerings.box1);
  await tap(view('GuildSacrificeRewardView').claimBtn);
  expect([open(), Player.in!.partyDaySacrificeGrade]).toEqual([['GuildView'], 1]);
  await tap(offerings.box1);
  expect(view('GuildSacrificeRewardView').takenTxt.visible).toBe(true);
  UI.in.closeUI('GuildSacrificeRewardView');

  const skills = await turnTo(3);
  expect([skills.levelTxt.text, skills.skillList.selectedIndex]).toEqual(['1/5', 0]);
  await tap(skills.upBtn);
  expect([party().getPartySkillInfoById(1)?.level, skills.skillList.selectedIndex]).toEqual([2, 1]);
});

test("the window of a reward box doesn't give the smaller reward of an earlier box", async () => {
  const offerings = await turnTo(1);
  // The second and the third box are reached. The server always gives the next one.
  guildOf(player())!.sacrifice = party().partyInfo!.sacrifice = 1000;
  // The previous test claimed the first box, so the second is next. A claim in the third box's
  // window would bring the second's reward, so its button has to stay hidden.
  const claims: boolean[] = [];
  for (const box of [offerings.box2, offerings.box3]) {
    await tap(box);
    claims.push(view('GuildSacrificeRewardView').claimBtn.visible);
    UI.in.closeUI('GuildSacrificeRewardView');
  }
  expect(claims).toEqual([true, false]);
});

test('sends unclaimed rewards for activity and offerings by mail at midnight', async () => {
  player().props.partyDayActivity = 50;
  // Moves to one second after midnight in UTC+8; 28,800,000 ms are the 8 hours. If it is 08:00
  // there, the remainder is 8 hours, and the clock moves by 16 hours and 1 second. The unclaimed
  // offerings come from the previous tests.
  moveClock(world, 86_400_000 - ((now(world) + 28_800_000) % 86_400_000) + 1000);
  await pass(2000);
  const { mails } = player().character.areas.mail as { mails: { title: string }[] };
  expect(
    mails
      .filter(({ title }) => title.startsWith('帮会'))
      .map(({ title }) => title)
      .sort(),
  ).toEqual(['帮会活跃奖励', '帮会祭祀奖励']);
  expect(player().props.partyDayActivity).toBe(0);
});

test('GuildBeastView shows the ranking of a beast that appears while the window is open', async () => {
  UI.in.openUI('GuildBeastView');
  await pass(300);
  moveClock(world, nextWindow(world, 70_017) - now(world));
  await pass(1000);
  expect(view('GuildBeastView').progressTxt.text).toMatch(/\d/);
  UI.in.closeUI('GuildBeastView');
});

test("starts fights against the guild's beast and in the guild's tower, and lets members form a team for a stage", async () => {
  const roomName = () => SceneManager.in.room?.$className;
  const home = async () => {
    goHome(player());
    await pass(1500);
    expect(roomName()).toBe('MainRoom');
    UI.in.closeOpenedUI();
  };
  moveClock(world, nextWindow(world, 70_016) - now(world));
  await pass(500);
  await tap((await turnTo(0)).beastBtn);
  const { partyBossCount } = player().props;
  await tap(view('GuildBeastView').challengeBtn);
  await pass(1000);
  expect([roomName(), open(), player().props.partyBossCount]).toEqual(['PartyRoom', [], partyBossCount - 1]);
  await home();

  await tap((await turnTo(0)).warBtn);
  const floors = view('GuildBossView');
  expect([floors.challengeBtn.visible, floors.mopBtn.visible]).toEqual([true, false]);
  await tap(row(floors.tabList, 1));
  expect([floors.challengeBtn.visible, floors.stateTxt.visible]).toEqual([false, true]);
  await tap(row(floors.tabList, 0), floors.challengeBtn);
  await pass(1000);
  expect([roomName(), open()]).toEqual(['PartyPerBossRoom', []]);
  await home();

  openAll(guest.player);
  const stages = await turnTo(2);
  await tap(stages.createTeamBtn);
  const { rid } = player().props;
  const { stageId } = Player.in!._partyDungeon!.team!;
  const chosen = stages.dungeonInfoList.selectedIndex;
  // The guest was expelled earlier, so the first attempt to join the team fails. `addParty` brings
  // the guest back, as applicants are still accepted automatically, and the same request then
  // succeeds.
  guest.ask('reqPartyDungeonJoinTeam', stageId, rid);
  guest.ask('addParty', player().props.partyName, '__proto__');
  await pass(200);
  guest.ask('reqPartyDungeonJoinTeam', stageId, rid);
  await pass(200);
  expect(guest.told('onPartyDungeonJoinTeam').map(([ret]) => ret === 0)).toEqual([false, true]);
  const members = stages.teamOrPlayerInfoList;
  expect([members.elementCount, stages.challengeBtn.visible]).toEqual([2, true]);
  await tap(row(stages.dungeonInfoList, chosen + 1));
  expect([told.splice(0), stages.dungeonInfoList.selectedIndex]).toEqual([
    ['team_dungeon_have_team_no_switch_dungeon'],
    chosen,
  ]);
  await tap(row(members, 1).kickBtn);
  expect([members.elementCount, guest.told('onPartyDungeonBeKickedOut').length]).toEqual([1, 1]);
  await tap(stages.quitTeamBtn);
  expect([Player.in!.inTeam, stages.createTeamBtn.visible]).toEqual([false, true]);
});

test("offers tasks and an exchange shop in the guild's city until the player is expelled", async () => {
  const hunt = () => Player.in!._task!.getTaskInfo(9001);
  const gather = () => Player.in!._task!.getTaskInfo(9002);
  await tap((await turnTo(0)).mapBtn);
  await pass(1000);
  const city = SceneManager.in.city as any;
  expect(city).toBeInstanceOf(classes.find('PartyCity'));
  expect(open()).toEqual([]);

  // The panel is on the stage although `open()` is empty, so it is searched for by its class and
  // not among the open windows.
  const panel = within(screen.stage!, classes.find('GuildMapView')!) as any;
  const first = row(panel.taskList, 0);
  const second = row(panel.taskList, 1);
  await tap(second.autoBox);
  expect([city.autoPick, city.autoKill]).toEqual([true, false]);
  // The button asks before it spends ingots. The question stays open while the figure collects the last items.
  const { bindIngot } = player().props;
  player().props.bindIngot = 0;
  await pass(100);
  // Replaces the automatic consent once with a real dialog, so that nobody answers while the items
  // are being collected.
  vi.mocked(Prompt.confirm).mockImplementationOnce(text => Dialog.show(text));
  await tap(second.oneKeyBtn);
  const question = within(screen.stage!, Dialog);
  expect(question).toBeDefined();
  for (let count = 0; count < 60 && !gather()?.canSumbit; count++) await pass(1000);
  // The player collects the last item, which finishes the task.
  expect([gather()?.valueList, second.autoBox.visible, city.autoPick]).toEqual([[5], false, false]);
  question.close();
  player().props.bindIngot = bindIngot;

  const buttons = () => [first.oneKeyBtn, first.getBtn, first.resetBtn].map(({ visible }) => visible);
  expect(buttons()).toEqual([true, false, false]);
  await tap(first.oneKeyBtn);
  expect(buttons()).toEqual([false, true, false]);
  const { partyContri } = player().props;
  await tap(first.getBtn);
  expect([buttons(), player().props.partyContri]).toEqual([[false, false, true], partyContri + 40]);
  player().props.vipLevel = 5;
  await tap(first.resetBtn);
  await tap(view('GuildMapResetView').sureBtn);
  expect([hunt()?.accepted, open()]).toEqual([true, []]);

  give(player(), [{ id: 321, num: 30 }]);
  await tap(panel.exchangeBtn);
  const goods = view('GuildExcahngeView').goodsList;
  const bartered = () => [countOf(player(), 321), row(goods, 0).doneBtn.visible];
  const held = countOf(player(), 321);
  const { cost, stock } = Data.getItem('RandomShopData', row(goods, 0).data.id)!;
  // Buys the whole stock. The items given above have to cover the price times the stock.
  for (let count = 0; count < stock!; count++) await tap(row(goods, 0).exchangeBtn);
  expect(bartered()).toEqual([held - stock! * cost!.item![0].num!, true]);

  // The expelled player sees a message and is back in the main stage, and all windows of the guild are closed.
  guest.ask('addParty', player().props.partyName, '__proto__');
  await pass(300);
  if (!guest.player.props.partyId) party().operatePlayerApply(1);
  await pass(300);
  // In `Job`, 1 is vice leader and 0 is leader. The guest passes through the first to become
  // leader, and can then expel the player.
  for (const job of [1, 0]) Player.in!.hall.changePartyJob(guest.rid, job);
  await pass(300);
  // Leaves a window open, so that the check below proves that the expulsion closes it.
  UI.in.openUI('GuildActivityMainView');
  told.length = 0;
  guest.ask('delParty', player().props.name);
  await pass(2000);
  expect([open(), told, party().isInParty, hunt()]).toEqual([
    [],
    ['party_self_kicked_out'],
    false,
    undefined,
  ]);
  expect([SceneManager.in.city, SceneManager.in.room?.$className]).toEqual([undefined, 'MainRoom']);
});
