import { beforeAll, expect, test, vi } from 'vitest';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { moveClock, nextWindow, now } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll } from '#sandbox/server/functions';
import { codeOf } from '#sandbox/server/tables';
import { agreeToAll, open, player, playGame, tap, within, world } from '#sandbox/wholeGame.testing';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';

// Actions of other members while the player is busy with the guild.

const BEAST = 70_016;
const told = agreeToAll();
let guest: Guest;

const ofGuild = () => UI.registeredNames.filter(name => name.startsWith('Guild') && UI.in.isOpen(name));

playGame({ level: 70, gold: 1e6 }, new Date('2030-01-07T12:00:00+08:00'));

beforeAll(() => {
  guest = new Guest(world, '小红', { level: 60, gold: 1e7, bindIngot: 1e5, ingot: 1e5, vipLevel: 5 });
  openAll(guest.player);
});

async function joinGuest(): Promise<void> {
  guest.ask('createParty', '长安帮', '', 0, false);
  guest.ask('addParty', '长安帮', player().props.name);
  await pass(300);
  Player.in!._party!.addParty('长安帮', player().props.name);
  await pass(300);
  expect(player().props.partyName).toBe('长安帮');
}

test.each([
  ['sent away', 'delParty', 'party_self_kicked_out'],
  ['without a guild any more', 'disbandParty', 'party_disbanded'],
])("brings a player who is %s during the beast's fight home, with the reason", async (_, deed, reason) => {
  await joinGuest();
  moveClock(world, nextWindow(world, BEAST) - now(world));
  await pass(500);
  Player.in!.hall.challengePartyBoss(1);
  await pass(1000);
  expect(SceneManager.in.room?.$className).toBe('PartyRoom');
  told.length = 0;
  guest.ask(deed, player().props.name);
  await pass(2000);
  expect([SceneManager.in.room?.$className, ofGuild()]).toEqual(['MainRoom', []]);
  expect(told.map(key => (key === codeOf(reason) ? reason : key))).toEqual([reason]);
  if (deed === 'delParty') guest.ask('disbandParty');
});

const question = () => within(screen.stage!, Dialog);

test('closes the question about a price together with its window', async () => {
  await joinGuest();
  vi.mocked(Prompt.confirm).mockRestore();
  player().props.ingot = 100;
  await tap((await open('GuildExcahngeView')).refreshBtn);
  expect(question()).toBeDefined();
  await pass(4000);
  guest.ask('delParty', player().props.name);
  await pass(300);
  expect([question(), UI.in.isOpen('GuildExcahngeView')]).toEqual([undefined, false]);
  guest.ask('disbandParty');
});

test('closes the question about a member when the member leaves', async () => {
  await joinGuest();
  for (const job of [1, 0]) guest.ask('changePartyJob', player().props.rid, job);
  await pass(300);
  vi.mocked(Prompt.confirm).mockRestore();
  const party = Player.in!._party!;
  party.menuHandler(1, party.getMemberInfoByRid(guest.rid));
  await pass(300);
  expect(question()).toBeDefined();
  guest.ask('delParty', '小红');
  await pass(300);
  expect(question()).toBeUndefined();
});
