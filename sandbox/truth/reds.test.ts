import { expect, test } from 'vitest';
import { TroubledGame } from '../trouble/TroubledGame.testing';
import { EVENTS } from './events.testing';
import { PLAYERS } from './players.testing';
import { RedWalk } from './RedWalk.testing';
import { SEED } from './setting.testing';

// `npm test` only follows the red points of a new player, at some levels. This command tests all players and every
// second level, which takes some minutes:
// TRUTH=reds npx vitest run --project node sandbox/truth/reds.test.ts

const isLong = process.env.TRUTH === 'reds';
const LAST_LEVEL = 60;
/** Time in milliseconds that the server needs to answer. */
const LAG = 200;

const OTHERS = Object.entries({
  ...PLAYERS,
  'a player without money and materials': async (game: TroubledGame) => {
    game.player.props.vipLevel = 15;
    EVENTS['the player loses all money'](game);
    EVENTS['the player loses all materials'](game);
    await game.pass(5000);
  },
}).slice(1);

test('shows only red points that lead to an action, and removes them afterwards', async () => {
  const game = await TroubledGame.start(SEED);
  game.lag = LAG;
  const walk = new RedWalk(game);
  await walk.follow('a new player');
  // Tests higher levels as well, because features have no red points while they are locked.
  for (let level = 2; level <= LAST_LEVEL; level += isLong ? 2 : 14) {
    game.player.props.level = level;
    await game.pass(3000);
    await walk.follow(`a player of level ${level}`, 1);
  }
  for (const [player, grow] of isLong ? OTHERS : []) {
    await grow(game);
    await walk.follow(player);
  }
  const told = [...walk.faults, ...game.errors].join('\n');
  expect(told, told).toBe('');
  game.end();
}, 3_600_000);
