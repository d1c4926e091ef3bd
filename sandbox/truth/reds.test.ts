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

const POOR: typeof PLAYERS = {
  'who owns nothing': async game => {
    game.player.props.vipLevel = 15;
    HAPPENINGS['his money is gone'](game);
    HAPPENINGS['his things are gone'](game);
    await game.pass(5000);
  },
};

test('red points lead to something, and go out', async () => {
  const game = await TroubledGame.start(SEED);
  const walk = new RedWalk(game);
  for (const [player, grow] of Object.entries({ ...PLAYERS, ...POOR }).slice(0, isLong ? 9 : 1)) {
    await grow(game);
    await walk.follow(player);
  }
  const told = walk.faults.join('\n');
  expect(told, told).toBe('');
  expect(game.errors).toEqual([]);
  game.end();
}, 3_600_000);

test('at no level they shine for what is still closed', async () => {
  const game = await TroubledGame.start(SEED);
  const walk = new RedWalk(game);
  for (let level = 2; level <= LAST_LEVEL; level += isLong ? 2 : 14) {
    game.player.props.level = level;
    await game.pass(3000);
    await walk.follow(`level ${level}`, 1);
  }
  const told = walk.faults.join('\n');
  expect(told, told).toBe('');
  game.end();
}, 3_600_000);
