import type { OpenFunctionData } from '#data/tables';
import { tableParts } from '../content';
import { updateAbility } from './attributes';
import { eachDay, openDay } from './clock';
import { follow, keep } from './core/area';
import type { Entity } from './core/Entity';
import { rowOf } from './tables';
import { NAMED_ELSEWHERE, reward } from './wallet';

type Player = Entity<'Player'>;

/** The state of each function that has ever been open, by its id. */
const states = keep('functions', (): Record<number, number> => ({}));

/** In the order in which players reach them. */
const rows = tableParts
  .flatMap(({ table, rows }) => (table === 'OpenFunctionData' ? (rows as OpenFunctionData[]) : []))
  .sort((a, b) => (a.openLevel ?? 0) - (b.openLevel ?? 0));

export const [SHOWN, HIDDEN] = [1, 3];

const endings: ((player: Player, funcId: number) => boolean)[] = [];
/** For what is there for a while: who reaches its level when it is over hears nothing of it. */
export function hideWhen(isOver: (player: Player, funcId: number) => boolean): void {
  endings.push(isOver);
}

/** Opens what the player has reached, and gives what is new. */
function openReached(player: Player): number[] {
  const known = states(player);
  const reached = rows.filter(
    ({ id, openLevel = Infinity }) => !(id in known) && player.props.level >= openLevel,
  );
  for (const { id } of reached) known[id] = endings.some(isOver => isOver(player, id)) ? HIDDEN : SHOWN;
  return reached.map(({ id }) => id);
}

/** For the made-up their level alone decides. */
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
/** For what begins with a function: something else than a level may bring it. */
export function whenGiven(funcId: number, begin: (player: Player) => void): void {
  arrivals.set(funcId, begin);
}

/** For developers: 0 closed, 1 open, 3 open but hidden. */
export function setFunction(player: Player, funcId: number, state: number): void {
  const isFirst = !states(player)[funcId];
  states(player)[funcId] = state;
  player.client.onFuncStateChanged(funcId, state, isFirst);
  if (state) arrivals.get(funcId)?.(player);
  updateAbility(player);
}

/** All at once, and without a celebration of each. */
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
  // A celebration names its gift.
  for (const { openReward, openShow } of opened.map(id => rowOf('OpenFunctionData', id)!))
    reward(player, openReward, openShow ? NAMED_ELSEWHERE : 0);
  // What is open may count from now on.
  if (opened.length) updateAbility(player);
});

/** It announces what comes on a server's first days. */
export const PREVIEW = 10_026;
const lastDay = Math.max(...rows.map(({ dayNum = 0 }) => dayNum));
hideWhen((player, funcId) => funcId === PREVIEW && openDay(player) > lastDay);
eachDay(player => {
  if (openDay(player) > lastDay && states(player)[PREVIEW] === SHOWN) setFunction(player, PREVIEW, HIDDEN);
});
