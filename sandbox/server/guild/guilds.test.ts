/*
 * Checks which letters reach members who are offline or expelled, and which names stay reserved.
 * The tests share a setup with a leader and a member in one guild, act mostly through client
 * requests, and read the member's letters from the stored character, which also holds them after
 * the member has left.
 */
import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { Feature } from '#data/features';
import { give } from '../bag';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { setFunction } from '../functions';
import { personById, personOf } from '../people';
import { codeOf, paramOf } from '../tables';
import { found, guildOf, join, levelRow } from './guilds';

const DAY = 86_400_000;

/** Creates a guild with two real players. */
function start() {
  const faults: string[] = [];
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const [leader, member] = ['小红', '小明'].map(name => new Guest(world, name, { level: 60 }));
  const guild = found(personOf(leader.player), '长安帮', '', 3);
  join(personOf(member.player), guild);
  const letters = () => {
    const { mails } = member.character.areas.mail as { mails: { title: string; items: object[] }[] };
    // Keeps only letters about guilds or their leaders, so other mail can't disturb the exact
    // lists below.
    return mails.filter(({ title }) => /帮会|会长/.test(title));
  };
  return { faults, world, leader, member, guild, letters };
}

test.each([1, 2, 9])('mails unclaimed boxes to a member who returns after %i days', days => {
  const { faults, world, leader, member, guild, letters } = start();
  const boxes = levelRow(guild).reward!;
  // Offerings worth the second box's value open two boxes. The member claims the first, so one is
  // left.
  guild.sacrifice = boxes[1].value;
  member.ask('getPartyDaySacrificeAward');
  member.leave();
  for (let day = 0; day < days; day++) {
    moveClock(world, DAY);
    // The request calls `guildOf`, which starts the guild's new day while the member is offline.
    leader.ask('getPartySacrificeLog');
    // Offerings on later days open no boxes for a member who is offline.
    guildOf(leader.player)!.sacrifice = boxes[0].value;
  }
  member.enter();
  moveClock(world, DAY);
  // One letter is for the box left on the first day, the other for the box of the day of return,
  // which ends while the member is online. The days between add none, so there are two letters
  // after 1, 2 or 9 days alike.
  expect(letters().map(({ title }) => title)).toEqual(['帮会祭祀奖励', '帮会祭祀奖励']);
  expect(faults).toEqual([]);
});

test('mails unclaimed boxes only once to a member who is expelled twice', () => {
  const { faults, leader, member, guild, letters } = start();
  const boxes = levelRow(guild).reward!;
  guild.sacrifice = boxes[1].value;
  member.ask('getPartyDaySacrificeAward');
  for (const _ of 'ab') {
    leader.ask('delParty', '小明');
    join(personById(leader.player, member.rid)!, guild);
  }
  expect(letters().map(({ title }) => title)).toEqual(['帮会祭祀奖励']);
  // One claimed box and one mailed box make a grade of 2, which leaving and rejoining doesn't
  // lower.
  expect([member.player.props.partyDaySacrificeGrade, faults]).toEqual([2, []]);
});

test('tells offline players by mail that they have joined or left a guild, or become its leader', () => {
  const { faults, leader, member, guild, letters } = start();
  member.leave();
  // Job 0 hands over the leadership, so the member can send the same requests after returning.
  for (const job of [1, 0]) leader.ask('changePartyJob', member.rid, job);
  member.enter();
  for (const job of [1, 0]) member.ask('changePartyJob', leader.rid, job);
  member.leave();
  leader.ask('delParty', '小明');
  join(personById(leader.player, member.rid)!, guild);
  leader.ask('disbandParty');
  member.enter();
  expect(letters().map(({ title }) => title)).toEqual(['继任会长', '离开帮会', '加入帮会', '帮会解散']);
  expect([member.player.props.partyId, faults]).toEqual([0, []]);
});

test('refuses former names of players and guilds, because lists may still show them', () => {
  const { faults, world, leader, member, guild } = start();
  // Both players get items for two name changes, because the member also changes back.
  for (const { player } of [leader, member]) {
    player.props.ingot = 1e5;
    give(player, [{ id: paramOf('CHANGE_NAME_COST_ITEM_ID')!, num: 2 }]);
  }
  member.ask('changeName', '小亮');
  for (const name of ['小明', '我', '系统']) leader.ask('changeName', name);
  // The former owner may take the name back, although the leader was refused it.
  member.ask('changeName', '小明');
  leader.ask('changePartyName', '洛阳帮');
  const stranger = new Guest(world, '小青', { level: 60, ingot: 1e5, vipLevel: 9 });
  setFunction(stranger.player, Feature.GUILD, 1);
  stranger.ask('createParty', '长安帮', '', 0);
  const unfit = codeOf('sys_role_name_illegal');
  expect([leader.told('onChangeName'), member.player.props.name]).toEqual([
    [[codeOf('lord_name_taken')], [unfit], [unfit]],
    '小明',
  ]);
  expect([guild.name, stranger.told('onCreateParty')]).toEqual([
    '洛阳帮',
    [['长安帮', 0, codeOf('party_name_taken')]],
  ]);
  expect(faults).toEqual([]);
});
