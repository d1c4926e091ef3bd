import { beforeEach, expect, test, vi } from 'vitest';
import { Prompt } from '#framework/prompts/Prompt';
import { pass } from '#platform/core/testing';
import { moveClock, now } from '#sandbox/server/clock';
import { type Page, staleAfter } from '#sandbox/truth/leftOpen.testing';
import { playGame, world } from '#sandbox/wholeGame.testing';

// Checks that open windows are updated when scheduled modes start or end.

const DAY = 86_400_000;
const MINUTE = 60_000;

playGame({ level: 80 }, new Date('2030-01-07T17:30:00+08:00'));

// Mails arrive each day, until the mailbox asks to be cleaned.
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
])('updates open windows %s', async (_, minute) => {
  const deed = async () => {
    const today = (now(world) + 8 * 60 * MINUTE) % DAY;
    moveClock(world, ((minute * MINUTE - today + DAY) % DAY) + 1000);
    await pass(3500);
  };
  const stale = await staleAfter(deed, pages);
  // Other players keep striking the bosses; the ranking is only requested at the opening.
  expect(stale.filter(part => !/^WorldBossView .*(rankGrp|hpBar)/.test(part))).toEqual([]);
});
