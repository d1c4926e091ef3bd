/*
 * Performs an action in a running game and expects `staleAfter` to return an empty list for the
 * given pages. The tests share one game world, in which `guest` is a second player in the same
 * guild. `beforeAll` builds that guild step by step, with a pause after each request so that the
 * next step finds its result. Changes stay in place from one test to the next, so a test that
 * needs a certain starting point has to set it itself.
 */
import { beforeAll, expect, test } from 'vitest';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { openings } from '#sandbox/openings/index';
import { moveClock, now } from '#sandbox/server/clock';
import { Guest } from '#sandbox/server/core/guest.testing';
import { openAll } from '#sandbox/server/functions';
import { contribute, guildOf, join, levelRow, personsOf, remove, rename } from '#sandbox/server/guild/guilds';
import { everybody } from '#sandbox/server/people';
import { type Page, staleAfter } from '#sandbox/truth/leftOpen.testing';
import { agreeToAll, hold, player, playGame, world } from '#sandbox/wholeGame.testing';

// Tests that an open window shows the same data as a window that has just been opened.

const DAY = 86_400_000;
let guest: Guest;

agreeToAll();
playGame({ level: 70, gold: 1e6, ingot: 1e4, bindIngot: 1e4 }, new Date('2030-01-07T19:40:00+08:00'));

beforeAll(async () => {
  guest = new Guest(world, '小红', { level: 40, ability: 9000, ingot: 1e5, partyContri: 1e4 });
  openAll(guest.player);
  Player.in!.hall.createParty('长安帮', '', 0, false);
  await pass(300);
  guest.ask('addParty', '长安帮', '小红');
  await pass(300);
  Player.in!._party!.operatePlayerApply(1);
  // Simulated players apply to the guild during this time.
  await pass(16_000);
});

/** Another member makes an offering. `left` is the number of offerings that the guild can still make today. */
const offer = async (left: number) => {
  // The counter is set one below the target, because the guest's own offering adds the last one.
  // With a maximum of 20 and `left` at 5, it is set to 14, and the offering brings it to 15.
  const guild = guildOf(player())!;
  guild.sacrificeTimes = levelRow(guild).sacrificeMaxTimes! - 1 - left;
  // The guest may have made an offering earlier on the same day, so the personal count goes back
  // to zero first.
  guest.player.props.partyDaySacrifice = 0;
  guest.ask('sacrificeGod', 1);
  await pass(300);
};

const actions = {
  async 'a member makes an offering, raises a skill, logs out and logs in'() {
    guest.ask('sacrificeGod', 1);
    guest.ask('updatePartySkill');
    await pass(300);
    guest.leave();
    await pass(300);
    guest.enter();
  },
  'a player joins the guild or leaves it'() {
    const guild = guildOf(player())!;
    // Looked up even when a member is removed instead, so the world needs a simulated player
    // without a guild only for the `else` branch.
    const free = everybody(player()).find(({ isMadeUp, props }) => isMadeUp && !props.partyId)!;
    const member = personsOf(player(), guild).find(({ isMadeUp }) => isMadeUp);
    if (member) remove(member, guild, member);
    else join(free, guild);
  },
  async 'a new day begins'() {
    await offer(0);
    // Moves to one second after the next midnight in UTC+8. At 19:40 there, the remainder is
    // 70,800,000 ms, so the clock moves by 15,600,000 + 1000 ms.
    moveClock(world, DAY - ((now(world) + 8 * 3_600_000) % DAY) + 1000);
    // The windows request new data, which arrives during this time.
    await pass(3500);
  },
};

/**
 * The second element, where present, is the argument that the window opens with, so one window can
 * appear once for each of its pages.
 */
const pages: readonly Page[] = [
  ['GuildView', 0],
  ...[0, 1].map((page): Page => ['GuildActivityMainView', page]),
  ['GuildMemberListView'],
  ['GuildApplicationView'],
  ['GuildExcahngeView'],
  ['GuildBossView'],
];

test.each(Object.entries(actions))('updates open windows when %s', async (_, action) => {
  expect(await staleAfter(action, pages)).toEqual([]);
});

test('updates the main page when the guild gets a higher level, a new name and a vice leader', async () => {
  const action = () => {
    contribute(guest.player, 50, 900);
    rename(player(), guildOf(player())!, '长安大帮');
    Player.in!.hall.changePartyJob(guest.rid, 1);
  };
  expect(await staleAfter(action, [['GuildView', 0], ['GuildApplicationView']])).toEqual([]);
});

test('updates the page of the offerings after the guild has made the last offering of the day', async () => {
  // The page has to open while offerings are left. Otherwise the action could leave the numbers on
  // it unchanged, and the test would prove nothing.
  await offer(5);
  expect(await staleAfter(() => offer(0), [['GuildView', 1]])).toEqual([]);
});

test('shows the new limits of purchases and resets when the VIP level rises', async () => {
  const rise = () => void (player().props.vipLevel += 4);
  const reset: Page = ['GuildMapResetView', openings.GuildMapResetView!()];
  expect(await staleAfter(rise, [['GuildBeastBuyCountView'], reset])).toEqual([]);
});

test('shows how many items the player has for an exchange', async () => {
  const { costItems } = Player.in!.shop!.getRandomShopListById(10_001, false)[0];
  // Gives the player 5 of each item that the first offer of this shop costs, so the counts shown
  // beside the price have to change.
  const action = () => hold(...costItems.map(({ id }) => [id, 5] as const));
  expect(await staleAfter(action, [['GuildExcahngeView']])).toEqual([]);
});
