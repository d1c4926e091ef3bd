/*
 * Plays the team modes from forming a team to the fight and back. The player acts through windows,
 * while `guest` sends requests with `ask` and keeps the answers, which `told` returns by name as
 * lists of arguments. `pass` advances the time, in which simulated players join and countdowns run
 * out. The tests share one world and one guest, so a test that starts a fight also has to end it
 * and leave the team before the next one begins. The guest leaves in the first test of the wanted
 * orders and isn't used after that.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { shown } from '#sandbox/inspect';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll } from '#sandbox/server/functions';
import { battleOf, goHome } from '#sandbox/server/rooms/Battle';
import { codeOf } from '#sandbox/server/tables';
import {
  agreeToAll,
  open,
  player,
  playGame,
  row,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { RedPromptView } from '#ui/red/RedPromptView';
import { UI } from '#ui/UI';
import { InviteType } from './bosses/wanted/inviteModes';
import { TeamDungeonCon } from './dungeons/team/TeamDungeonCon';

// Forms teams with real taps. The other members are a second connected player (`guest`) and simulated
// players.

let guest: Guest;
/**
 * Collects the messages that the player is shown. `splice(0)` returns and removes them in one
 * step, so that an expectation doesn't see messages from earlier steps.
 */
const told = agreeToAll();

const roomName = () => SceneManager.in.room?.$className;

/**
 * Opens the city and taps one of its figures. `person` is the name of a part of `HomeCityView`,
 * and the tap goes to the `touchGrp` inside it.
 */
async function enterFrom(person: string): Promise<void> {
  UI.in.openUI('HomeCityView');
  await pass(300);
  await tap(view('HomeCityView')[person].touchGrp);
}
/** Leaves the fight before its end. This also removes the player from the team. */
async function comeHome(): Promise<void> {
  // Ends the fight on the server. The client needs a moment to change the scene, and the
  // expectation then makes sure that the next test starts in the main room without a team.
  goHome(player());
  await pass(1500);
  expect([roomName(), Player.in!.inTeam]).toEqual(['MainRoom', false]);
}

playGame({ level: 60, gold: 1e6, ingot: 1e4, bindIngot: 1e4 });

beforeAll(async () => {
  // The braces in the name matter: the team list is expected to show them as full-width braces.
  guest = new Guest(world, '小{红}', { level: 60, ability: 900 });
  // The guest needs the functions to be open on the server, because its requests don't go through
  // any window.
  openAll(guest.player);
  await pass(1000);
});

test("team dungeon: a player who has left the page by the menu isn't taken into a team", async () => {
  await enterFrom('serverBtn');
  // Leaves the hall through another window rather than its close button. No team may take the
  // player in during the following 12 seconds.
  await open('BagView');
  await pass(12_000);
  expect(Player.in!.inTeam).toBe(false);
});

test("team dungeon: a player whom the leader has removed can't return, and simulated players fill the team", async () => {
  await enterFrom('serverBtn');
  const { page } = view('CrossServerHallView');
  // The dungeon is chosen before the team is created. Once the team exists, the tap on another
  // dungeon below is refused with a message.
  await tap(page.joinCheckBox, page.tweenListView.itemList.rendererAt(0), page.createTeamBtn);
  expect([page.createTeamBtn.visible, page.challengeBtn.visible, Player.in!.inTeam]).toEqual([
    false,
    true,
    true,
  ]);
  await tap(page.tweenListView.itemList.rendererAt(1));
  expect(told.splice(0)).toEqual(['team_dungeon_have_team_no_switch_dungeon']);

  guest.ask('reqTeamList', 1);
  const { rid } = Player.in!;
  // Takes the second argument of the first `onTeamList` that the guest has received.
  const [[, teams]] = guest.told('onTeamList') as any;
  expect(teams.find((team: any) => team.leaderRid === rid).players).toHaveLength(1);
  // The team is for dungeon 1, so the request with 2 must fail although the leader is right. The
  // second request shows that the guest itself is allowed to join.
  guest.ask('reqJoinTeam', 2, rid);
  guest.ask('reqJoinTeam', 1, rid);
  expect(guest.told('onJoinTeam').map(([ret]) => ret === 0)).toEqual([false, true]);
  await pass(700);
  expect([page.infoList.elementCount, row(page.infoList, 1).playerNameTxt.text]).toEqual([2, '小｛红｝']);
  // A player can't be in two teams, even if the teams are for different modes.
  guest.ask('reqCreateUndertownTeam', 1, 1);
  expect(guest.told('onCreateUndertownTeam')[0][0]).not.toBe(0);

  // Row 1 is the guest, as checked above. The guest must be told about the removal, lose its team,
  // and disappear from the leader's list.
  await tap(row(page.infoList, 1).kickBtn);
  expect([guest.told('onBeKickedOut').length, guest.player.props.inTeam, page.infoList.elementCount]).toEqual(
    [1, false, 1],
  );
  expect(guest.told('onCommonRet').at(-1)).toEqual([codeOf('wanted_kickout_team')]);
  guest.ask('reqJoinTeam', 1, rid);
  // Trying to join again is answered with the same code as the removal.
  expect(guest.told('onJoinTeam').at(-1)![0]).toBe(codeOf('wanted_kickout_team'));
  // Nothing is tapped during these 20 seconds. The team fills up and the fight starts without the
  // leader's button.
  await pass(20_000);
  expect(roomName()).toBe('TeamDungeonRoom');
  expect(UI.in.isOpen('CrossServerHallView')).toBe(false);
  // A player can have several heroes in the room, so the owners are counted without duplicates. As
  // the guest was removed, the other two are simulated.
  expect(new Set(SceneManager.in.room!.heroList.map(({ prid }) => prid)).size).toBe(3);
  await comeHome();
  // The client no longer stores the team after the fight, so that the player can create a new one.
  expect(TeamDungeonCon.in!.curTeamDungeonTeamInfo).toBeUndefined();
});

test('a simulated leader waits for a member who is fighting the boss of the main stage', async () => {
  const { hall } = Player.in!;
  // Reads the list at each call, because a new answer can replace it.
  const teams = () => TeamDungeonCon.in!.teamDungeonTeamInfoArr;
  // Waits up to 10 minutes of game time for a simulated leader to offer a team. The list has to be
  // requested in each round, since it is only compared with what the server last sent.
  for (let minute = 0; minute < 10 && !teams().length; minute++) {
    await pass(60_000);
    hall.reqTeamList(1);
    await pass(700);
  }
  const stage = battleOf(player())! as any;
  // Fills the power up to the amount for the boss, so that the boss can be called without fighting
  // first.
  stage.room.props.power = stage.room.props.bossPower;
  stage.callBoss();
  hall.reqJoinTeam(1, teams()[0].leaderRid);
  await pass(15_000);
  // After 15 seconds the player is in the team but still faces the boss, so the leader hasn't
  // started. Losing to the boss then clears the way, and the fight begins within 10 seconds.
  expect([roomName(), stage.room.props.isBoss, Player.in!.inTeam]).toEqual(['MainRoom', true, true]);
  stage.fail();
  await pass(10_000);
  expect(roomName()).toBe('TeamDungeonRoom');
  await comeHome();
});

test('undertown: invites through the chat, and dissolves the team when the leader leaves', async () => {
  await enterFrom('serverBtn');
  view('CrossServerHallView').tabBar.selectedIndex = 1;
  await pass(300);
  await tap(view('CrossServerHallView').page.enterButton);
  const window = view('UnderTownRoomView');
  const { foldBtn, channelList, inputTxt, sendBtn } = window.chatPlugin;
  // Unfolds the chat and chooses the third channel before the text is entered.
  await tap(foldBtn, row(channelList, 2));
  inputTxt.text = '求组';
  await tap(sendBtn);
  // Simulated players chat, too.
  const sent = guest.told('onSendMsg').findLast(message => (message as string[])[1] === Player.in!.name);
  expect([inputTxt.text, sent]).toEqual(['', [11, Player.in!.name, '求组', expect.anything(), 1101, 0, '']]);
  // Waits until the chat accepts the next message.
  await pass(10_000);
  // The second chapter is refused because the first hasn't been passed. The same taps with the
  // first row then create the team.
  await tap(row(window.itemList, 1), window.createTeamBtn);
  expect(told.splice(0)).toEqual(['undertown_need_pass_first']);
  await tap(row(window.itemList, 0), window.createTeamBtn);
  // The list shows 3 places although the player is still alone, so an empty place has the button
  // for invitations.
  expect([window.memberList.elementCount, window.challengeBtn.visible]).toEqual([3, true]);

  await tap(row(window.memberList, 1).inviteBtn);
  view('WantedInviteWindowView').inputTxt.text = '一起来';
  await tap(view('WantedInviteWindowView').worldBtn);
  // The last argument of the chat message is a JSON text with the data of the team. The guest
  // joins below with the leader's ID from this text, which shows that the invitation leads to the
  // right team.
  const extra = JSON.parse((guest.told('onSendMsg').at(-1) as string[])[6]);
  expect(extra).toMatchObject({
    chaId: 1,
    dunId: 1,
    leaderRid: player().character.rid,
    num: 1,
    msg: '一起来',
  });
  guest.ask('reqJoinUndertownTeam', 1, 1, extra.leaderRid);
  await pass(5000);
  // The player and the guest make two. The third member has joined by itself within the 5 seconds.
  expect(Player.in!._undertown!.undertownTeamInfo!.memberNum).toBe(3);

  await tap(window.quitTeamBtn);
  // When the leader leaves, the team isn't passed on to the guest but ends for both.
  expect([guest.told('onUndertownTeamDissolve').length, guest.player.props.inTeam]).toEqual([1, false]);
  expect([window.memberList.visible, window.createTeamBtn.visible]).toEqual([false, true]);

  // Creates a new team and starts at once, without waiting for others to fill it.
  await tap(window.createTeamBtn, window.challengeBtn);
  await pass(1000);
  expect([roomName(), UI.in.isOpen('UnderTownRoomView')]).toEqual(['UndertownRoom', false]);
  await comeHome();
});

test('undertown: closes the windows of the members when the leader starts the fight', async () => {
  const window = await open('UnderTownRoomView', 2);
  // Keeps the name of the second chapter. The guest's team is for the first one, so joining it
  // must also switch the page, and the name must then differ.
  const { text: second } = window.chapterNameTxt;
  guest.ask('reqCreateUndertownTeam', 1, 1);
  Player.in!.hall.reqJoinUndertownTeam(1, 1, guest.rid);
  await pass(300);
  expect([window.chapterNameTxt.text === second, window.memberList.visible]).toEqual([false, true]);
  UI.in.closeOpenedUI();
  UI.in.openUI('BagView');
  await tap(view('BagView').tabBar);
  // Two kinds of window are open now, a full one and the one for invitations. The start of the
  // fight has to close both, although the player is only a member and taps nothing.
  UI.in.openUI('WantedInviteWindowView', InviteType.UNDERTOWN);
  guest.ask('reqStartUndertown');
  await pass(2000);
  expect([roomName(), UI.in.hasFullUI, UI.in.isOpen('WantedInviteWindowView')]).toEqual([
    'UndertownRoom',
    false,
    false,
  ]);
  // The guest is in the fight as well and must be brought back separately.
  goHome(guest.player);
  await comeHome();
});

test('bloody battle: the right arrow has a red point if a later stage gives rewards without a fight, also when the window opens again', async () => {
  const battles = Player.in!._bloodyBattle!;
  // Only stage 5 has the status 3. The window opens at stage 1, so the arrow must look beyond the
  // next stage to find it.
  const items = [2, 2, 2, 2, 3, 2].map((status, at) => ({
    stageId: at + 1,
    status,
    boxOpenned: 1,
    firstPass: 1,
  }));
  battles.onBloodyBattleList([{ id: 1, items }] as never);
  // Searches everything that is visible inside the button, so it doesn't matter where the red
  // point is attached.
  const isRed = () =>
    [...shown(view('BossBloodyRoomView').rightBtn)].some(each => each instanceof RedPromptView);
  // The second round opens the window again after it was closed, which must give the same result.
  // The number of the round is compared too, so that a failure shows which one it was.
  for (let time = 1; time <= 2; time++) {
    UI.in.openUI('BossBloodyRoomView', { data: battles.getChapterInfo(1), stageId: 1 });
    await pass(500);
    expect([time, isRed()]).toEqual([time, true]);
    UI.in.closeUI('BossBloodyRoomView');
    await pass(100);
  }
  // Requests the real list from the server, to replace the invented one before the next test.
  battles.getBloodyBattleChapterList();
  await pass(700);
});

test("wanted order: the leader can't start before all members are ready, but can start alone when they have left", async () => {
  await enterFrom('wantedBtn');
  const { page } = view('WantedOrderMainView');
  const free = row(page.orderList, 0);
  await tap(free.getBtn);
  expect([free.getBtn.enabled, page.myList.elementCount]).toEqual([false, 1]);
  // Notes the gold after the first order, which costs nothing. Taking the second one costs 20,000.
  const { gold } = player().props;
  await tap(row(page.orderList, 1));
  expect([player().props.gold, page.myList.elementCount]).toEqual([gold - 20_000, 2]);

  await tap(row(page.myList, 0));
  const window = view('WantedPublishView');
  expect([window.challengeBtn.visible, window.readyBtn.visible]).toEqual([true, false]);
  expect(window.challengeBtn.label).toMatch(/^\d+秒后挑战$/);
  // The label still counts down, so this tap must not start the fight, and the window stays open.
  await tap(window.challengeBtn);
  expect(UI.in.isOpen('WantedPublishView')).toBe(true);

  Player.in!._wanted!.rewardTokenInvitePlayer({ rid: guest.rid });
  await pass(700);
  const [[teamId]] = guest.told('onOfferRewardBeInvite') as any;
  guest.ask('reqRewardTokenJoinTeam', teamId, true);
  await pass(1200);
  // Drops the messages so far, so that the next expectation counts only the one caused by the tap.
  told.splice(0);
  await tap(window.challengeBtn);
  // The guest has joined but isn't ready. The leader gets one message and stays in the main room.
  expect([told.splice(0).length, roomName()]).toEqual([1, 'MainRoom']);
  guest.ask('setRewardTokenReadyStatus', 1);
  await pass(700);
  expect(row(window.memberList, 1).readyIcon.visible).toBe(true);
  guest.leave();
  await pass(700);
  // The guest was ready and then left. The team must shrink to the leader, who can now start
  // alone.
  expect(Player.in!._wanted!.currentTeam!.members).toHaveLength(1);

  await tap(window.challengeBtn);
  await pass(1000);
  expect(roomName()).toBe('OfferRewardRoom');
  // After a defeat, the team still exists and its window opens again.
  goHome(player());
  // `comeHome` can't be used here, because it expects that the player has no team after the fight.
  // This team lasts until its window is closed.
  await pass(1500);
  expect([roomName(), UI.in.isOpen('WantedPublishView')]).toEqual(['MainRoom', true]);
  await tap(view('WantedPublishView').panelBottomView.closeBtn);
  expect([UI.in.isOpen('WantedPublishView'), Player.in!.inTeam]).toEqual([false, false]);
});

test('wanted order: a new invitation replaces one that is still open', async () => {
  const wanted = Player.in!._wanted!;
  const [token] = Data.getData('RewardTokenData');
  // Replaces the request, so that the invented team IDs don't reach the server and the call can be
  // inspected.
  const joins = vi.spyOn(wanted, 'reqRewardTokenJoinTeam').mockReturnValue(true);
  // Until now, questions were answered without a dialog. This brings the real dialog back, which
  // the tap below needs.
  vi.mocked(Prompt.confirm).mockRestore();
  for (const teamId of [11, 12])
    wanted.onOfferRewardBeInvite(teamId, token.id, token.items![0].bossId!, { name: '小红' });
  await tap(within(screen.stage!, Dialog).sureBtn);
  // Both invitations arrive before any answer. Agreeing once must join team 12 only, and 11 must
  // not be joined as well.
  expect(joins.mock.calls.map(([teamId]) => teamId)).toEqual([12]);
});
