/*
 * Puts the player into a guild that the guest leads, starts the fight against the beast, and lets
 * the guest end the player's membership in the middle of it. Both cases share one world, so the
 * first one has to clear away its guild before the second can create it again. `told` collects the
 * messages that the player sees and is emptied just before the request under test.
 */
import { beforeAll, expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll } from '#sandbox/server/functions';
import { codeOf } from '#sandbox/server/tables';
import { agreeToAll, player, playGame, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';

// Tests actions of other members while the player is in a fight of the guild.

const BEAST = 70_016;
const told = agreeToAll();
let guest: Guest;

const ofGuild = () => UI.registeredNames.filter(name => name.startsWith('Guild') && UI.in.isOpen(name));

playGame({ level: 70, gold: 1e6 }, new Date('2030-01-07T12:00:00+08:00'));

beforeAll(() => {
  guest = new Guest(world, '小红', { level: 60, gold: 1e7, bindIngot: 1e5, ingot: 1e5, vipLevel: 5 });
  openAll(guest.player);
});

/**
 * Joining takes two halves: the guest names the player in `addParty`, then the player sends the
 * same request. The final check stops the test here if the membership has not come about.
 */
async function joinGuest(): Promise<void> {
  guest.ask('createParty', '长安帮', '', 0, false);
  guest.ask('addParty', '长安帮', player().props.name);
  await pass(300);
  Player.in!._party!.addParty('长安帮', player().props.name);
  await pass(300);
  expect(player().props.partyName).toBe('长安帮');
}

test.each([
  ['is expelled', 'delParty', 'party_self_kicked_out'],
  ['loses the guild', 'disbandParty', 'party_disbanded'],
])('ends the fight against the beast if the player %s, and shows the reason', async (_, request, reason) => {
  await joinGuest();
  // `moveClock` takes a distance, not a point in time, so the current time is subtracted from the
  // start of the next window.
  moveClock(world, nextWindow(world, BEAST) - now(world));
  await pass(500);
  Player.in!.hall.challengePartyBoss(1);
  await pass(1000);
  expect(SceneManager.in.room?.$className).toBe('PartyRoom');
  // Emptied in place, because `told` is the same array that goes on collecting messages.
  told.length = 0;
  guest.ask(request, player().props.name);
  await pass(2000);
  expect([SceneManager.in.room?.$className, ofGuild()]).toEqual(['MainRoom', []]);
  // After the fight, the game tries to open the guild's window again. This is refused.
  const refusal = 'party_self_not_in_party';
  // The reason arrives as a code from the tables and is turned back into its name, while the
  // refusal already arrives as a name. The order counts: first the reason, then the refusal.
  expect(told.map(key => (key === codeOf(reason) ? reason : key))).toEqual([reason, refusal]);
  // After an expulsion the guest still has the guild, which would be in the way of `createParty`
  // in the next case.
  if (request === 'delParty') guest.ask('disbandParty');
});
