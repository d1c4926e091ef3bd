import type { PointLike } from '../../platform/core/Random';
import { isA } from '../../scene/neighbours';
import type { Role } from '../units/Role';

/** How near to one another units of one side stand before they share a row. */
export const ROW = 30;
/** By so much they stand beside one another, and still share it. */
const SIDE = 22;
/** Nearer than this along the road they cover one another. */
const ELBOW = 45;
/** They come no nearer to an enemy than this to make room. */
const CLOSEST = 95;

/** From one number towards another, never past it. */
export function towards(from: number, to: number, step: number): number {
  return from < to ? Math.min(from + step, to) : Math.max(from - step, to);
}

/**
 * For a unit that would strike from the very place of a comrade: the next step to his side, or else up to the enemy, as
 * far as its blow reaches from there. Of two who share a place, the one who stands later in the list goes.
 */
export function placeAside(unit: Role, enemy: Role, reachY: number): PointLike | undefined {
  const { scene, side, x, y } = unit;
  const comrades: readonly Role[] = (isA(unit, 'Monster') ? scene?.monsterList : scene?.heroList) ?? [];
  for (const other of comrades) {
    if (other === unit) return undefined;
    const isNear = Math.abs(other.x - x) < ELBOW && Math.abs(other.y - y) < ROW;
    const place = isNear && !other.isDead && other.side === side && placeBeside(unit, other, enemy, reachY);
    if (place) return place;
  }
  return undefined;
}

function placeBeside(unit: Role, other: Role, enemy: Role, reachY: number): PointLike | undefined {
  const { x, y, runSpeedx, runSpeedy } = unit;
  if (Math.abs(other.y - y) < SIDE) {
    const { roadTop, roadFloor } = unit.scene!;
    const isBelow = other.y === y ? y <= (roadTop + roadFloor) / 2 : y > other.y;
    const row = isBelow ? y + runSpeedy : y - runSpeedy;
    const place = Math.abs(row - enemy.y) <= reachY ? unit.onAdjustPos(x, row) : undefined;
    if (place && place.y !== y) return place;
  }
  const isFree = Math.abs(enemy.x - x) > CLOSEST + runSpeedx;
  return isFree ? unit.onAdjustPos(towards(x, enemy.x, runSpeedx), y) : undefined;
}
