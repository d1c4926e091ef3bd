import { expect, test } from 'vitest';
import { TroubledGame } from '../trouble/TroubledGame.testing';
import { makeRoom } from './ledger.testing';
import { chosenViews, isShort, SEED } from './setting.testing';
import { type Fault, Witness } from './Witness.testing';

const line = ({ area, window, page, part, says, should, after }: Fault) =>
  `${area}: ${window} ${page}\n  ${part} says ${says}\n  and should say ${should}\n  after ${after}`;

test('what is shown is true', async () => {
  const game = await TroubledGame.start(SEED);
  const views = chosenViews();
  expect(views, 'No area or window has this name').not.toEqual([]);
  await game.growRich();
  makeRoom(game.player);
  const witness = new Witness(game);
  for (const view of views) await witness.look(view, isShort ? 1 : undefined);
  const told = witness.faults.map(line).join('\n');
  expect(told, told).toBe('');
  expect(game.errors).toEqual([]);
  game.end();
}, 3_600_000);
