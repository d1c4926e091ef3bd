import type { OpenFunctionData } from '#data/tables';
import { tableParts } from '../content';
import { updateAbility } from './attributes';
import { eachDay, openDay } from './clock';
import { follow, keep } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf } from './tables';
import { NAMED_ELSEWHERE, reward } from './wallet';

type Player = Entity<'Player'>;

/** State of each game feature that was ever unlocked, by its ID in `OpenFunctionData`. */
const states = keep('functions', (): Record<number, number> => ({}));

/** Rows of the game features, sorted by the level that unlocks them. */
const rows = tableParts
  .flatMap(({ table, rows }) => (table === 'OpenFunctionData' ? (rows as OpenFunctionData[]) : []))
  .sort((a, b) => (a.openLevel ?? 0) - (b.openLevel ?? 0));

export const [SHOWN, HIDDEN] = [1, 3];

const endings: ((player: Player, funcId: number) => boolean)[] = [];
/** Registers a function that returns true if a temporary feature has ended. The icon of such a feature is hidden. */
export function hideWhen(isOver: (player: Player, funcId: number) => boolean): void {
  endings.push(isOver);
}

/** Unlocks all features for the player's level. Returns the IDs of the newly unlocked features. */
function openReached(player: Player): number[] {
  const known = states(player);
  const reached = rows.filter(
    ({ id, openLevel = Infinity }) => !(id in known) && player.props.level >= openLevel,
  );
  for (const { id } of reached) known[id] = endings.some(isOver => isOver(player, id)) ? HIDDEN : SHOWN;
  return reached.map(({ id }) => id);
}

/** Returns whether a feature is unlocked. For simulated players, this only depends on the level. */
export function isOpenFor(of: Pick<Player, 'props' | 'world' | 'character'>, funcId: number): boolean {
  if (of.character.account) return !!states(of)[funcId];
  const { openLevel = Number.POSITIVE_INFINITY } = rowOf('OpenFunctionData', funcId) ?? {};
  return of.props.level >= openLevel;
}

export function sendFunctions(player: Player): void {
  openReached(player);
  const list = Object.entries(states(player)).map(([id, state]) => ({ funcId: Number(id), state }));
  player.client.onSyncNewFunc(list);
}

const arrivals = new Map<number, (player: Player) => void>();
/** Calls `begin` when `setFunction` unlocks the feature `funcId`. */
export function whenGiven(funcId: number, begin: (player: Player) => void): void {
  arrivals.set(funcId, begin);
}

/** Sets the state of a feature: 0 for locked, 1 for unlocked, 3 for unlocked with a hidden icon. */
export function setFunction(player: Player, funcId: number, state: number): void {
  const isFirst = !states(player)[funcId];
  states(player)[funcId] = state;
  player.client.onFuncStateChanged(funcId, state, isFirst);
  if (state) arrivals.get(funcId)?.(player);
  updateAbility(player);
}

/** Unlocks all features without showing their announcements. */
export function openAll(player: Player): void {
  for (const { id } of rows) {
    if (states(player)[id] === 1) continue;
    states(player)[id] = 1;
    player.client.onFuncStateChanged(id, 1, false);
  }
  updateAbility(player);
}

follow('level', player => {
  const opened = openReached(player);
  for (const id of opened) {
    const state = states(player)[id];
    player.client.onFuncStateChanged(id, state, state === SHOWN);
  }
  // The announcement window of a new feature also shows the reward, so the client shows no other message about the
  // reward.
  for (const { openReward, openShow } of opened.map(id => rowOf('OpenFunctionData', id)!))
    reward(player, openReward, openShow ? NAMED_ELSEWHERE : 0);
  // Unlocked features can increase the attributes.
  if (opened.length) updateAbility(player);
});

/** ID of the feature that previews the events of the server's first days. */
export const PREVIEW = 10_026;
const lastDay = Math.max(...rows.map(({ dayNum = 0 }) => dayNum));
hideWhen((player, funcId) => funcId === PREVIEW && openDay(player) > lastDay);
eachDay(player => {
  if (openDay(player) > lastDay && states(player)[PREVIEW] === SHOWN) setFunction(player, PREVIEW, HIDDEN);
});
