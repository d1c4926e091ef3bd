/*
 * Finishes a guild task without reporting it, takes the player offline while the day ends or the
 * membership is removed, and counts the reward letters in the stored mail. The clock moves on by a
 * day in both cases.
 */
import { expect, test } from 'vitest';
import { Dump } from '#calls';
import { moveClock } from '../clock';
import '../core/areas';
import { did } from '../actions';
import { Guest } from '../core/guest.testing';
import { World } from '../core/World';
import { personOf } from '../people';
import { guildOf, guildsFor, join, remove } from './guilds';

test.each(['the day ends', 'the player leaves the guild'])(
  'mails the unclaimed reward of a finished task when %s',
  event => {
    const faults: string[] = [];
    const world = new World({ schema: Dump.instance, log: line => faults.push(line) });
    const guest = new Guest(world, '小红', { level: 60 });
    join(personOf(guest.player), guildsFor(guest.player).at(-1)!);
    did(guest.player, 'guildHunt', 99);
    const letters = () => {
      const { mails } = guest.character.areas.mail as { mails: { title: string }[] };
      return mails.filter(({ title }) => title === '帮会任务奖励').length;
    };
    const person = personOf(guest.player);
    // The second round must add no letter: the reward has already been mailed, so neither another
    // midnight nor a return without a guild may pay it again.
    for (const _ of 'ab') {
      guest.leave();
      const guild = guildOf(person);
      if (guild && event !== 'the day ends') remove(person, guild, person);
      moveClock(world, 86_400_000);
      guest.enter();
      expect(letters()).toBe(1);
    }
    expect(faults).toEqual([]);
  },
);
