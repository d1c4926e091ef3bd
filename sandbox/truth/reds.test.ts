import { expect, test } from 'vitest';
import { TroubledGame } from '../trouble/TroubledGame.testing';
import { HAPPENINGS } from './happenings.testing';
import { PLAYERS } from './players.testing';
import { RedWalk } from './RedWalk.testing';
import { SEED } from './setting.testing';

// `npm test` follows a newcomer. All players, and a look at each level, in some minutes:
//
//   TRUTH=reds npx vitest run --project node sandbox/truth/reds.test.ts

const isLong = process.env.TRUTH === 'reds';
const LAST_LEVEL = 60;
/** Milliseconds in which the server answers. */
const LAG = 200;

const OTHERS = Object.entries({
  ...PLAYERS,
  'who owns nothing': async (game: TroubledGame) => {
    game.player.props.vipLevel = 15;
    HAPPENINGS['his money is gone'](game);
    HAPPENINGS['his things are gone'](game);
    await game.pass(5000);
  },
}).slice(1);

test('red points lead to something, and go out', async () => {
  const game = await TroubledGame.start(SEED);
  game.lag = LAG;
  const walk = new RedWalk(game);
  await walk.follow('a new player');
  // What is still closed has none.
  for (let level = 2; level <= LAST_LEVEL; level += isLong ? 2 : 14) {
    game.player.props.level = level;
    await game.pass(3000);
    await walk.follow(`a player of level ${level}`, 1);
  }
  for (const [player, grow] of isLong ? OTHERS : []) {
    await grow(game);
    await walk.follow(player);
  }
  const told = walk.faults.join('\n');
  expect(told, told).toBe('');
  expect(game.errors).toEqual([]);
  game.end();
}, 3_600_000);
