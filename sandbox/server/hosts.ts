import { follow, greet } from './core/area';
import type { Entity } from './core/Entity';
import { HIDDEN, isOpenFor, setFunction } from './functions';
import { rowOf } from './tables';

// What there is only on some platforms: their own deeds, such as following the game's account.
//
//   onlyOn(['wxgame'], funcs.notices);           for players from there; one opens at each level from 12 on

type Player = Entity<'Player'>;

/** The platform through which a player has come; a plain web page has none. */
export const platformOf = ({ character }: Pick<Player, 'character'>): string =>
  character.account.includes(':') ? character.account.split(':')[0] : '';

/** There is little else to open then. */
const LEVEL = 12;
const offers: { readonly platforms: readonly string[]; readonly funcId: number }[] = [];

export function onlyOn(platforms: readonly string[], ...funcIds: readonly number[]): void {
  for (const funcId of funcIds) if (rowOf('OpenFunctionData', funcId)) offers.push({ platforms, funcId });
}

function offer(player: Player): void {
  const own = offers.filter(({ platforms }) => platforms.includes(platformOf(player)));
  for (const { funcId } of own.slice(0, Math.max(0, player.props.level - LEVEL + 1)))
    if (!isOpenFor(player, funcId)) setFunction(player, funcId, 1);
}
greet(offer, 1);
follow('level', offer);

/** Nothing is left to be done there: its icon goes. */
export function retire(player: Player, ...funcIds: readonly number[]): void {
  for (const funcId of funcIds) if (isOpenFor(player, funcId)) setFunction(player, funcId, HIDDEN);
}
