import { expect, test } from 'vitest';
import { TroubledGame } from '../trouble/TroubledGame.testing';
import { Motion } from './Motion.testing';
import { PLAYERS, winAll } from './players.testing';
import { chosenViews, isShort, SEED } from './setting.testing';
import { lineOf } from './Witness.testing';

/**
 * In a short run, the test only opens every eighth window, beginning with the second one. Some of these windows destroy
 * items or take ingots without a question.
 */
const [HURRIES, FIRST] = [8, 1];
const HASTY = isShort
  ? ['a player who has won everything']
  : ['a player of level 45', 'a player who has won everything'];

test('charges nothing extra and loses no data after double taps, late answers and lost connections', async () => {
  const game = await TroubledGame.start(SEED);
  const motion = new Motion(game);
  for (const [player, grow] of Object.entries({ ...PLAYERS, 'a player who has won everything': winAll })) {
    await grow(game);
    if (!HASTY.includes(player)) continue;
    motion.player = player;
    for (const [place, view] of chosenViews().entries())
      if (!isShort) await motion.inspect(view);
      else if (place % HURRIES === FIRST) await motion.inspect(view, 1);
  }
  const told = [...motion.faults.map(lineOf), ...game.errors].join('\n');
  expect(told, told).toBe('');
  if (isShort) expect(motion.tried).toBeGreaterThan(0);
  game.end();
}, 3_600_000);
