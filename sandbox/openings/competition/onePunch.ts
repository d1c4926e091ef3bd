import { use } from '#platform/core/classes';
import type { Openings } from '../index';

const tournament = () => use('FighterMathCon')!;

export const openings: Openings = {
  /** Shows the second round of the tournament, no matter what time it is. */
  OnePunchStackView() {
    const fighters = tournament().players.slice(0, 16);
    const players = fighters.map((player, index) => ({
      ...player,
      mathId: 1 + Math.floor(index / 2),
      isWin: index % 2 === 0,
    }));
    tournament().onFighterMathInfo(4, 1, players, [], undefined);
  },
  OnePunchBetWindow: () => tournament().players.slice(0, 2),
};
