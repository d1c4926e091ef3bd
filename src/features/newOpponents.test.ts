/*
 * Checks in three windows that a tap meant for one opponent doesn't start a fight with another who
 * has just taken the same place. Each case prepares its window and replaces the request for the
 * fight with a spy, so nothing is sent. The common test then swaps the opponent and taps the same
 * point twice.
 */
import { expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { middleOf, tapAt } from '#sandbox/inspect';
import { open, player, playGame, row, view } from '#sandbox/wholeGame.testing';

playGame({ level: 80, grade: 3, vipLevel: 10 });

/** For each window: returns the button that starts the fight, changes the opponent, and returns the function that fights. */
const cases = {
  async OverLordView() {
    const seats = Player.in!.overLord!;
    vi.spyOn(seats, 'isOpen', 'get').mockReturnValue(true);
    // The rank stays 2 and only the player's ID changes, so the new opponent appears in the same
    // row.
    const take = (rid: number) => seats.onOverlordInfos([{ rid, rank: 2, name: `P${rid}` }] as never, []);
    take(8);
    const { itemList } = await open('OverLordView');
    return {
      button: row(itemList).challengeBtn,
      change: () => take(9),
      fight: vi.spyOn(seats, 'reqChallenegOverlord').mockReturnValue(true),
    };
  },
  async ScrambleBossWindowView() {
    const con = use('ScrambleCon')!;
    const boss = con.itemList[1];
    vi.spyOn(boss, 'isSatisfied', 'get').mockReturnValue(true);
    const { challengeBtn } = await open('ScrambleBossWindowView', boss);
    return {
      button: challengeBtn,
      change: () => player().client.onScrambleBossIsScrambled(boss.id, 99, 1, '高手', 9e8, 1, 7200),
      fight: vi.spyOn(con, 'reqScrambleBoss').mockReturnValue(undefined),
    };
  },
  async OutSideView() {
    const con = use('OutSideCon')!;
    const { bossList } = await open('OutSideView');
    const [first, second] = [...con.items.values()].map(chapter => chapter.getList());
    bossList.collection = first;
    // Gives the list time to build its rows before the button is looked up.
    await pass(100);
    return {
      button: row(bossList).challengeBtn,
      change: () => {
        view('OutSideView').bossList.collection = second;
      },
      fight: vi.spyOn(con, 'challengeSBoss').mockReturnValue(undefined as never),
    };
  },
};

test.each(Object.entries(cases))(
  'a tap in %s does not attack an opponent who has just replaced another one',
  async (_, prepare) => {
    const { button, change, fight } = await prepare();
    await pass(1500);
    // Measured before the change, as a finger already on its way would aim at the old button.
    const { x, y } = middleOf(button);
    change();
    // Pauses before each tap, with the total number of fights expected after it. The taps come 80
    // and 780 milliseconds after the change, so the block has to end between them.
    for (const [ms, fights] of [
      [80, 0],
      [700, 1],
    ]) {
      await pass(ms);
      tapAt(screen.stage!, x, y);
      expect(fight).toHaveBeenCalledTimes(fights);
    }
  },
);
