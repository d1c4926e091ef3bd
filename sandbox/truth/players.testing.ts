import { give } from '../server/bag';
import { rowsOf } from '../server/tables';
import type { TroubledGame } from '../trouble/TroubledGame.testing';
import { makeRoom } from './ledger.testing';

const HALF_WAY = 45;

/** The same player, as time goes by. */
export const PLAYERS: Readonly<Record<string, (game: TroubledGame) => Promise<void>>> = {
  'a new player': async () => {},

  'a player half-way': async game => {
    const { player } = game;
    player.props.level = HALF_WAY;
    for (const { propName } of rowsOf('MoneyListData')) player.props[propName as 'gold'] = 20_000;
    const materials = rowsOf('ItemData').filter(
      ({ type, listType, level = 0 }) => type === 1 && listType === 1 && level <= HALF_WAY,
    );
    give(
      player,
      materials.map(({ id }) => ({ id, num: 3 })),
    );
    await game.pass(5000);
  },

  'a player who has everything': async game => {
    await game.growRich();
    makeRoom(game.player);
  },
};
