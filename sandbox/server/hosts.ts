import { follow, whenJoined } from './core/area';
import type { Entity } from './core/Entity';
import { HIDDEN, isOpenFor, setFunction } from './functions';
import { rowOf } from './tables';

// Game features that are only available on some platforms, such as rewards for following the game's account. Example:
//   onlyOn(['wxgame'], funcs.notices);

type Player = Entity<'Player'>;

/** Returns the platform of the player's account, or an empty text for players on the web page. */
export const platformOf = ({ character }: Pick<Player, 'character'>): string =>
  character.account.includes(':') ? character.account.split(':')[0] : '';

/** Player level that unlocks the first feature of the player's platform. Each further level unlocks the next one. */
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
whenJoined(offer, 1);
follow('level', offer);

/** Hides the icons of features that have nothing more to offer to the player. */
export function retire(player: Player, ...funcIds: readonly number[]): void {
  for (const funcId of funcIds) if (isOpenFor(player, funcId)) setFunction(player, funcId, HIDDEN);
}
