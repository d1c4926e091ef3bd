/*
 * Plays one whole activity against a simulated world: the clock jumps to the next opening, one
 * strike fells the boss, and a second jump passes the closing, when unclaimed rewards are mailed.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { moveClock, nextWindow, now } from '../clock';
import { Fight } from '../core/fight.testing';
import { Guest } from '../core/guest.testing';
import { setFunction } from '../functions';
import { sharedBattleOf } from '../rooms/SharedBattle';

const CYCLE = 70_019;
const MINUTE = 60_000;

let fight: Fight;
beforeEach(async () => {
  fight = await Fight.start();
});
afterEach(() => {
  // Ending comes first, so faults logged while the fight shuts down fail the test too.
  fight.end();
  expect(fight.faults).toEqual([]);
});

test.each([true, false])(
  'sends the reward by mail at the end of the activity, unless it was claimed (claimed: %s)',
  async isTaken => {
    const guest = new Guest(fight.world, '小红', { level: 60 });
    setFunction(guest.player, CYCLE, 1);
    moveClock(fight.world, nextWindow(fight.world, CYCLE) - now(fight.world));
    await fight.play(2);
    guest.ask('reqChallenegBossBefail');
    const battle = sharedBattleOf(guest.player)!;
    const [boss] = battle.foes.keys();
    battle.strike(guest.player, battle.fighters.get(guest.rid)!.team.eids[0], boss, 1e12);
    await fight.play(1);
    if (isTaken) guest.ask('reqGetBossBefailAward');
    // The mail goes out when the window closes, so the jump has to reach past its end.
    moveClock(fight.world, 25 * MINUTE);
    await fight.play(2);
    const { mails } = guest.character.areas.mail as { mails: { text: string }[] };
    expect(mails.filter(({ text }) => text.includes('尚未领取'))).toHaveLength(isTaken ? 0 : 1);
  },
);
