import { expect, test } from 'vitest';
import { TroubledGame } from '../trouble/TroubledGame.testing';
import { PLAYERS } from './players.testing';
import { chosenViews, isShort, SEED } from './setting.testing';
import { lineOf, Witness } from './Witness.testing';

/**
 * `witness.wait` only tests every 24th window. In a long run, it tests all windows for the last player in `PLAYERS`.
 */
const WAITS = 24;
/**
 * `witness.wander` only tests every 25th window. In a long run, it tests all windows for the last player in `PLAYERS`.
 */
const WANDERS = 25;
/** `witness.inspect` only tests every 8th window. For the last player in `PLAYERS`, it tests all windows. */
const LOOKS = 8;

test('shows the same content in open windows as after opening them again', async () => {
  const game = await TroubledGame.start(SEED);
  const views = chosenViews();
  expect(views, 'No area or window has the name in TRUTH').not.toEqual([]);
  const witness = new Witness(game);
  const stages = Object.entries(PLAYERS);
  for (const [stage, [player, grow]] of stages.entries()) {
    await grow(game);
    witness.player = player;
    const isLast = stage === stages.length - 1;
    for (const [place, view] of views.entries()) {
      if (!isShort && isLast) {
        await witness.inspect(view);
        await witness.wait(view);
        await witness.wander(view);
      } else if (place % WAITS === stage) await witness.wait(view, 1);
      else if (place % WANDERS === stage) await witness.wander(view, 1);
      // The last player has unlocked the most features, so every window is tested with this player.
      else if (isLast || place % LOOKS === 0) await witness.inspect(view, 1);
    }
  }
  const told = [...witness.faults.map(lineOf), ...game.errors].join('\n');
  expect(told, told).toBe('');
  game.end();
}, 3_600_000);
