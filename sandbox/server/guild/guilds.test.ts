import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { moveClock } from '../clock';
import '../core/areas';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { personOf } from '../people';
import { found, guildOf, join, levelRow } from './guilds';

const DAY = 86_400_000;

/** Two real players in a guild of their own. */
function start() {
  const faults: string[] = [];
  const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
  const [leader, member] = ['小红', '小明'].map(name => new Guest(world, name, { level: 60 }));
  const guild = found(personOf(leader.player), '长安帮', '', 3);
  join(personOf(member.player), guild);
  const letters = () => {
    const { mails } = member.character.areas.mail as { mails: { title: string; items: object[] }[] };
    return mails.filter(({ title }) => title.includes('帮会'));
  };
  return { faults, world, leader, member, guild, letters };
}

test.each([1, 2, 9])('boxes that were open when he went wait for him, %i days later, too', days => {
  const { faults, world, leader, member, guild, letters } = start();
  const boxes = levelRow(guild).reward!;
  guild.sacrifice = boxes[1].value;
  member.ask('getPartyDaySacrificeAward');
  member.leave();
  for (let day = 0; day < days; day++) {
    moveClock(world, DAY);
    leader.ask('getPartySacrificeLog');
    // What is offered without him is not for him.
    guildOf(leader.player)!.sacrifice = boxes[0].value;
  }
  member.enter();
  moveClock(world, DAY);
  expect(letters().map(({ title }) => title)).toEqual(['帮会祭祀奖励', '帮会祭祀奖励']);
  expect(faults).toEqual([]);
});

test.each(['delParty', 'disbandParty'])('who has lost his guild while he was away reads so: %s', deed => {
  const { faults, leader, member, letters } = start();
  member.leave();
  leader.ask(deed, '小明');
  member.enter();
  expect([letters().length, member.player.props.partyId]).toEqual([1, 0]);
  expect(faults).toEqual([]);
});
