/*
 * Triggers each happening while `BagView` is open, and fails if the list of open windows changes
 * during the next nine seconds.
 */
import { expect, test } from 'vitest';
import { classes } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { setFunction } from '#sandbox/server/functions';
import { rowsOf } from '#sandbox/server/tables';
import { HAPPENINGS } from '#sandbox/truth/happenings.testing';
import { player, playGame, world } from '#sandbox/wholeGame.testing';
import { UI } from './UI';

playGame({ level: 59, ingot: 5000, bindIngot: 5000 });

const happenings: typeof HAPPENINGS = {
  ...HAPPENINGS,
  'functions open'() {
    // Locks all functions before opening them, so that the second round is a real change even for
    // those that were already open.
    for (const isOpen of [0, 1])
      for (const { id } of rowsOf('OpenFunctionData')) setFunction(player(), id, isOpen);
  },
};
const opened = () => UI.in.opened.map(window => classes.nameOf(window));

/** Whatever the last one has left to show comes, and goes. */
async function settle(): Promise<void> {
  for (let time = 0; time < 12_000; time += 1500) {
    UI.in.closeOpenedUI();
    await pass(1500);
  }
}

test.each(Object.entries(happenings))(
  'no window comes over the one that he uses when %s',
  async (_, happen) => {
    await settle();
    UI.in.openUI('BagView');
    await pass(500);
    const before = opened();
    happen({ player: player(), world } as never);
    // Compares every 300 ms instead of once at the end, because a window could open and close by
    // itself in between.
    for (let time = 0; time < 9000; time += 300) {
      await pass(300);
      expect(opened()).toEqual(before);
    }
  },
);
