import { give } from '../server/bag';
import { rowsOf } from '../server/tables';
import type { TroubledGame } from '../trouble/TroubledGame.testing';
import { makeRoom } from './ledger.testing';

const HALF_WAY = 45;

/**
 * Stages of a player's progress. The key describes the player. Each function continues with the player of the previous
 * stage.
 */
export const PLAYERS: Readonly<Record<string, (game: TroubledGame) => Promise<void>>> = {
  'a new player': async () => {},

  'a player of level 45': async game => {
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

/** Marks all dungeons and bosses as defeated. This unlocks the buttons with which a player can skip a fight. */
export async function winAll(game: TroubledGame): Promise<void> {
  const { props, areas } = game.player.character as { props: Record<string, unknown>; areas: object };
  const each = <V>(
    table: 'MaterialData' | 'PersonalBossData' | 'TrialBossData' | 'FairylandData',
    value: V,
  ) => Object.fromEntries(rowsOf(table).map(({ id }: { id: number }) => [id, value]));
  Object.assign(areas, {
    material: { times: {}, passed: each('MaterialData', 99) },
    personalBosses: { times: {}, beaten: Object.keys(each('PersonalBossData', 0)).map(Number) },
    specialBosses: each('TrialBossData', { passed: 1, times: 1, today: 0 }),
    dreams: { stars: each('FairylandData', 3), today: [], boxes: {} },
  });
  Object.assign(props, { maxTowerId: 20, lastTowerId: 20, encounterRank: 5, maxAbyssDungeonId: 10_010 });
  game.restart();
  await game.pass(500);
  await game.comeBack();
}
