import type { Prop } from '#data/PropUtils';
import { listOf } from './attributes';
import { take } from './bag';
import type { Entity } from './core/Entity';
import { addUselessCheck } from './shop/market';
import { rowOf, rowsOf } from './tables';

// Exteriors of avatars and spirits, such as weapons and fashions. Each companion's module saves the levels of its own
// exteriors.

type Player = Entity<'Player'>;
export type Wardrobe = Record<number, number>;

const wardrobes: ((player: Player) => Wardrobe)[] = [];
/**
 * Registers a function that returns the player's exterior levels. Shops don't sell items for exteriors at the highest
 * level.
 */
export const keepsExteriors = (wardrobeOf: (player: Player) => Wardrobe): void =>
  void wardrobes.push(wardrobeOf);

addUselessCheck((player, itemId) => {
  const takers = rowsOf('ExteriorData').filter(
    ({ activationItem, datas = [] }) =>
      activationItem === itemId || datas.some(({ costItem }) => costItem === itemId),
  );
  const isLast = ({ id, datas = [] }: (typeof takers)[number]) =>
    wardrobes.some(wardrobeOf => wardrobeOf(player)[id] >= datas.length);
  return takers.length > 0 && takers.every(isLast);
});

/** Returns the row of an exterior. Returns undefined if the exterior's type isn't `type`. */
const known = (id: number, type: number) => {
  const row = rowOf('ExteriorData', id);
  return row?.type === type ? row : undefined;
};

export function winExterior(player: Player, wardrobe: Wardrobe, id: number, type: number): boolean {
  const row = known(id, type);
  const isPaid = !!row && !wardrobe[id] && take(player, row.activationItem ?? 0, row.costNum ?? 0);
  if (isPaid) wardrobe[id] = 1;
  return isPaid;
}

export function raiseExterior(player: Player, wardrobe: Wardrobe, id: number, type: number): boolean {
  const level = wardrobe[id] ?? 0;
  const stepAt = (at: number) => known(id, type)?.datas?.find(each => each.level === at);
  const step = level ? stepAt(level) : undefined;
  const isPaid = !!step && !!stepAt(level + 1) && take(player, step.costItem ?? 0, step.costNum ?? 0);
  if (isPaid) wardrobe[id]++;
  return isPaid;
}

/** Returns the attributes of all exteriors. They count even if the feature to which they belong is locked. */
export const exteriorGains = (wardrobe: Wardrobe): Prop[] =>
  Object.entries(wardrobe).flatMap(([id, level]) =>
    listOf(rowOf('ExteriorData', Number(id))?.datas?.find(each => each.level === level)?.attId),
  );
