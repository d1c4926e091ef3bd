/*
 * Plays the life of a guild from the first application to disbanding, and checks both the client's
 * `Party` and the properties on the server. Requests go either through `party()`, with the
 * client's checks, or straight through `hall` or `guest.ask`, so that the server has to decide.
 * Each step then waits with `pass` until the answers have arrived. `told` collects the messages
 * that the player sees, and `hears` limits it to those of one step. The guild founded in the third
 * test, and the guest who joins it, are used until the last one.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { Guest } from '#sandbox/server/core/guest.testing';
import { everybody } from '#sandbox/server/people';
import { codeOf } from '#sandbox/server/tables';
import { agreeToAll, player, playGame, world } from '#sandbox/wholeGame.testing';
import { RedManager } from '#ui/red/RedManager';
import { Party } from './Party';

// Runs the client, its server and another player in one process. Each test needs the state in which the previous test
// has ended.

let guest: Guest;
const told = agreeToAll();

/**
 * Looks up the instance on each call, so that nothing reads `Party.in` while the module is
 * loading.
 */
const party = () => Party.in!;
/**
 * This name, like `toString` below, is also a property that every plain object inherits. Looking
 * up members by name in such an object would find a function instead of a player.
 */
const HOSTILE = 'constructor';

/** Calls functions that send requests. Returns the IDs of the messages that the player then sees. */
async function hears(...actions: (() => unknown)[]): Promise<unknown[]> {
  // Empties the array in place, because `agreeToAll` keeps adding to this same array. The copy
  // returned below isn't changed by later calls.
  told.length = 0;
  for (const action of actions) action();
  await pass(200);
  return [...told];
}

playGame({ level: 20, gold: 1e6, ingot: 1e4, bindIngot: 1e4, partyContri: 1e4 });
beforeAll(async () => {
  guest = new Guest(world, HOSTILE, { level: 20, gold: 1e6, ability: 5000 });
  await pass(500);
});

test('lets a player without a guild apply to a guild from the list, and join this guild', async () => {
  party().searchPartyList(1, Party.SEARCH_MAX_NUM);
  await pass(200);
  const list = party().getPartyList();
  expect(list.map(({ rank }) => rank)).toEqual([1, 2, 3, 4]);
  expect(list.every(({ curNum, maxNum }) => curNum > 0 && curNum <= maxNum)).toBe(true);
  // The first guild asks for more power than the player has, so the application ends with a
  // message. The last one takes the player.
  const strict = list[0];
  const open = list.at(-1)!;
  const { name } = Player.in!;
  expect(await hears(() => party().applyInParty(strict.partyId, strict.name, name))).toEqual([
    'party_ability_limit',
  ]);
  expect(await hears(() => party().applyInParty(open.partyId, open.name, name))).toEqual([
    'party_apply_in_party_succ',
  ]);
  expect(party().hasApplyPartyByPartyId(open.partyId)).toBe(true);
  // Much longer than the other waits, because the guild must first decide on the application.
  await pass(4000);
  expect(told).toContain(codeOf('party_joined'));
  expect([party().isInParty, party().partyInfo?.name, party().selfInfo?.partyJob]).toEqual([
    true,
    open.name,
    3,
  ]);
  // The player adds one member to the number in the list, and the pending application is gone.
  expect([party().partyInfo?.curNum, party().hasApplyPartyByPartyId(open.partyId)]).toEqual([
    open.curNum + 1,
    false,
  ]);
});

test('the server refuses requests that only leaders may make', async () => {
  const { hall, rid, name } = Player.in!;
  const { name: guild, createName, announcement } = party().partyInfo!;
  const other = party()
    .getMemberList()
    .find(member => member.rid !== rid)!;
  // Calls `hall` directly, because the methods of `Party` would stop some of these requests on the
  // client. The second one tries to make the player the leader.
  await hears(
    () => hall.delParty(other.name),
    () => hall.changePartyJob(rid, 0),
    () => hall.changePartyJob(other.rid!, 3),
    () => hall.disbandParty(),
    () => hall.changePartyName('新名字'),
    () => hall.changePartyAnnouncement('我来了'),
    () => hall.changePartyAbilityNeed(5),
    () => hall.addParty(guild, HOSTILE),
  );
  expect([party().partyInfo?.name, party().partyInfo?.createName, party().partyInfo?.announcement]).toEqual([
    guild,
    createName,
    announcement,
  ]);
  expect([party().getMemberInfoByRid(other.rid!)?.partyJob, guest.player.props.partyId]).toEqual([
    other.partyJob,
    0,
  ]);
  // With the player's own name, this means leaving. The following tests need a player without a
  // guild.
  hall.delParty(name);
  await pass(200);
  expect([party().isInParty, party().partyInfo, party().getMemberList()]).toEqual([false, undefined, []]);
});

test("removes the red points of the guild's shop and the cross-server boss when the player has left the guild", async () => {
  const { shop } = Player.in!;
  const { id } = Data.getData('RandomShopData').find(
    ({ tag, buyCondition }) => tag === 2003 && buyCondition,
  )!;
  // The boss only gets a red point while its activity is running, so the getter is replaced to
  // make this independent of the schedule.
  const activity = use('ActivityHallCon')!.getInfo_FuncId(70014)!;
  const isInCycle = vi.spyOn(activity, 'isInCycle', 'get').mockReturnValue(true);
  const redPoints = () => [RedManager.SHOP_TAG_2003!, 20204].map(code => RedManager.getNode(code));
  // This guild exists only on the client; the server still has the player without one. The cast is
  // needed because most fields of the structure are left out.
  const structure = { partyId: 1, name: '落霞帮', level: 9 } as Parameters<Party['onLoadParty']>[0];
  party().onLoadParty(structure, [], []);
  shop!.onGetRandomShopList(2003, [{ id, num: 1, rebate: 1, stock: 5 }]);
  await pass(1000);
  expect(redPoints()).toMatchObject([{ state: true }, { state: true }]);
  // Passing the player's own ID makes the client treat this as its own departure.
  party().onDelParty(Player.in!.rid, '', 0, '');
  await pass(1000);
  expect(redPoints()).toMatchObject([{ state: false }, { state: false }]);
  isInCycle.mockRestore();
});

test('founds a guild with the player as its leader, and charges nothing if the name is refused', async () => {
  const { hall } = Player.in!;
  const [gold, taken] = [player().props.gold, party().getPartyList()[0].name];
  // A name that is already taken, one with tags, one with braces, an empty one, and one with seven
  // characters. All go straight to the server, which must refuse each before it takes gold.
  for (const name of [taken, '<b>x</b>', '{user:a}', '', '七个字的帮会名'])
    hall.createParty(name, '', 0, false);
  await pass(200);
  expect([player().props.gold, player().props.partyId]).toEqual([gold, 0]);
  expect(party().createParty('落霞帮', '', 0, false)).toBe(true);
  await pass(300);
  expect([party().isPartyLeader, party().partyInfo?.name, party().partyInfo?.announcement]).toEqual([
    true,
    '落霞帮',
    Msg.getContent('party_default_announce'),
  ]);
  expect(player().props.gold).toBe(gold - 50_000);
  // The guild and its member list show the leader's new name and level.
  const { name } = player().props;
  // Changes the properties on the server, not on the client, so the new values must reach the
  // guild's records by themselves.
  Object.assign(player().props, { name: '杜甫', level: 21 });
  await pass(200);
  expect([party().partyInfo!.createName, party().selfInfo!.name, party().selfInfo!.level]).toEqual([
    '杜甫',
    '杜甫',
    21,
  ]);
  Object.assign(player().props, { name, level: 20 });
  await pass(1000);
  expect(RedManager.getNode(20_507)).toMatchObject({ state: true });
  // Simulated players apply to the new guild during this time.
  await pass(15_000);
  expect([party().getPlayerApplyList().length, party().checkPartyApplyRedTip()]).toEqual([3, true]);
  party().operatePlayerApply(1);
  await pass(200);
  // The three applicants and the leader make four members.
  expect([party().partyInfo?.curNum, party().hasPlayerApply()]).toEqual([4, false]);
});

test('lets the leader accept an offline player, and change the guild rank of this player', async () => {
  // With the guest's own name, this call is an application, not an invitation.
  guest.ask('addParty', '落霞帮', HOSTILE);
  await pass(200);
  const [applicant] = party().getPlayerApplyList();
  expect([applicant.name, applicant.rid]).toEqual([HOSTILE, guest.rid]);
  // The guest goes offline before being accepted, so the membership must be stored and sent with
  // the next login.
  guest.leave();
  await pass(100);
  party().agreePartyApply(applicant);
  await pass(200);
  const member = () => party().getMemberInfoByName(HOSTILE);
  // Nobody called `toString` has joined yet, so anything but undefined would be an inherited
  // property.
  expect([member()?.isOnline, party().getMemberInfoByName('toString')]).toEqual([false, undefined]);
  guest.enter();
  await pass(200);
  // The list of applicants is empty because the guest is an ordinary member at this time.
  expect(guest.told('onLoadParty').at(-1)).toMatchObject([{ name: '落霞帮' }, {}, []]);
  expect(member()?.isOnline).toBe(true);

  party().changePartyJob(guest.rid, 1);
  await pass(200);
  expect([member()?.partyJob, party().getViceLeaderNum()]).toEqual([1, 1]);
  const plain = party().getMemberList().at(-1)!;
  // The guest already holds the only post of deputy that this guild level allows, so the client
  // refuses before sending anything.
  expect(await hears(() => party().changePartyJob(plain.rid!, 1))).toEqual(['party_viceleader_num_exceed']);
  // As a deputy, the guest can't expel the leader, but can expel an ordinary member.
  guest.ask('delParty', Player.in!.name);
  guest.ask('delParty', plain.name);
  await pass(200);
  expect([party().isInParty, party().getMemberInfoByRid(plain.rid!)]).toEqual([true, undefined]);
  // The leader gets this message instead of the question whether to leave.
  expect(await hears(() => party().menuHandler(5))).toEqual(['party_quit_tip']);
});

test('keeps an invitation until the invited player logs in and refuses or accepts it', async () => {
  const other = new Guest(world, 'toString', { level: 20 });
  other.leave();
  expect(await hears(() => party().inviteInParty('toString'))).toEqual(['party_invite_msg_has_send']);
  other.enter();
  await pass(100);
  const invitation = { partyName: '落霞帮', inviter: Player.in!.name };
  // The invitation was made while the player was offline, so it arrives with the login data.
  expect(other.told('onLoadPartyReqList').at(-1)).toMatchObject([[invitation], [], {}]);
  other.ask('refuseInviteToParty', '落霞帮');
  await hears(() => party().inviteInParty('toString'));
  // Exactly one entry: the first invitation came with the login, and only the second was sent to a
  // player who was online.
  expect(other.told('onInviteToParty')).toEqual([[expect.any(Number), '落霞帮', Player.in!.name]]);
  other.ask('addParty', '落霞帮', 'toString');
  await pass(200);
  expect(party().getMemberInfoByName('toString')?.partyJob).toBe(3);
  other.leave();
});

test("escapes markup in the guild's announcement", async () => {
  const line = '<font color="#f00">红</font>{linkText:3;ShopIngotsView}点我{/linkText}';
  // The guest may do this as the deputy appointed two tests earlier.
  guest.ask('changePartyAnnouncement', line);
  await pass(200);
  const { announcement } = party().partyInfo!;
  expect(announcement).not.toMatch(/[<>{}]/);
  expect(announcement).toContain('点我');
  const lines = Player.in!._chatController!.getTypeMsgList(3);
  expect(lines.at(-1)?.msg).toBe(announcement);
});

test('allows one offering per day, and removes the attributes of guild skills when the guild is disbanded', async () => {
  const life = () => Player.in!.props.gv('baseHp');
  // This value already contains attributes from the guild. After disbanding, the result is
  // therefore 320 lower than this, not equal to it.
  const before = life();
  const power = player().props.ability;
  const { partyContri } = player().props;
  expect(party().checkPartySkillIdRedTip()).toBe(true);
  party().updatePartySkill(Player.in!.partySkillId);
  await pass(300);
  // Skill 1 has risen from level 1 to 2, and `partySkillId` has moved on to the next skill.
  expect([party().getPartySkillInfoById(1)?.level, Player.in!.partySkillId]).toEqual([2, 2]);
  expect([player().props.partyContri, player().props.ability > power]).toEqual([partyContri - 10, true]);
  expect(life()).toBe(before + 120);

  expect(party().checkPartySacrificeRedTip()).toBe(true);
  party().sacrificeGod(3);
  await pass(300);
  expect([
    party().partyInfo?.sacrificeTimes,
    party().partyInfo?.sacrifice,
    party().sacrificeLogs.length,
  ]).toEqual([1, 15, 1]);
  // The second offering on the same day is refused, so the task below still counts one.
  expect(await hears(() => party().sacrificeGod(3))).toEqual(['party_sacrifice_god_num']);
  expect(party().getPartyTaskData(1)?.times).toBe(1);

  const canRise: boolean[] = [];
  // The activity points are the same for both levels, so only the level decides: 9 can still rise,
  // 10 can't.
  for (const partyActivityLevel of [9, 10]) {
    Object.assign(player().props, { partyActivity: 1e4, partyActivityLevel });
    await pass(300);
    canRise.push(party().checkPartyActivityLevelRedTip());
  }
  expect(canRise).toEqual([true, false]);

  // The guest is offline when the guild ends, so the server must also reset members who aren't
  // connected.
  guest.leave();
  Player.in!.hall.disbandParty();
  await pass(300);
  expect([party().isInParty, guest.character.props.partyId]).toEqual([false, 0]);
  // The heroes no longer have the attributes from the skill and the activity level.
  expect(life()).toBe(before - 120 - 200);
  // Looks through everybody on the server, so that no former member keeps the guild's name.
  expect(everybody(world).filter(({ props }) => props.partyName === '落霞帮')).toEqual([]);
});
