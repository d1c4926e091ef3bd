import { beforeEach, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { moveClock, now } from '#sandbox/server/clock';
import { type Page, staleAfter } from '#sandbox/truth/leftOpen.testing';
import { player, playGame, world } from '#sandbox/wholeGame.testing';

// Checks that windows which stay open are updated when a scheduled activity starts or ends.

const DAY = 86_400_000;
const MINUTE = 60_000;

playGame({ level: 80 }, new Date('2030-01-07T17:30:00+08:00'));

// Suppresses the question that opens when the player has too many mails. Each new day brings mails.
beforeEach(() => void vi.spyOn(Prompt, 'confirm').mockReturnValue({} as never));

const pages: readonly Page[] = [
  ['WorldBossView'],
  ['WantedOrderMainView'],
  ['ActivityHallView', 1],
  ['LimitedChallengeView', { id: 2 }],
];

test.each([
  ['at noon, when the double rewards of wanted bosses end', 12 * 60],
  ['at 18:00, when world bosses return and a limited challenge opens', 18 * 60],
  ['at midnight, when the limited challenge ends', 24 * 60],
])('updates open windows when a scheduled activity starts or ends: %s', async (_, minute) => {
  const action = async () => {
    const today = (now(world) + 8 * 60 * MINUTE) % DAY;
    moveClock(world, ((minute * MINUTE - today + DAY) % DAY) + 1000);
    await pass(3500);
  };
  const stale = await staleAfter(action, pages);
  // Two parts of `WorldBossView` may be outdated. Simulated players change the bosses' health all the time,
  // and the ranking is only requested when the window opens.
  expect(stale.filter(part => !/^WorldBossView .*(rankGrp|hpBar)/.test(part))).toEqual([]);
});

test('shows the new limit of purchases when the VIP level rises', async () => {
  const rise = () => void (player().props.vipLevel += 5);
  expect(await staleAfter(rise, [['EncountBattleShopView']])).toEqual([]);
});
