import type { PointLike } from '#platform/core/Random';
import { isA } from '#scene/neighbours';
import type { Role } from '../units/Role';

/** How near to one another units of one side stand before they share a row. */
export const ROW = 30;
/** By so much they stand beside one another, and still share it. */
const SIDE = 22;
/** Nearer than this along the road they cover one another. */
const ELBOW = 80;

/** How far apart two stand whose bodies touch. */
export const touching = (a: Role, b: Role): number =>
  ((a.heroResCfg?.width ?? 0) + (b.heroResCfg?.width ?? 0)) / 2;

/** From one number towards another, never past it. */
export function towards(from: number, to: number, step: number): number {
  return from < to ? Math.min(from + step, to) : Math.max(from - step, to);
}

/**
 * For a unit that would strike from the very place of a comrade: the next step behind him, where its blow reaches from
 * there. Else the one of the two who stands later in the list goes to the side, or up to the enemy.
 */
export function placeAside(unit: Role, enemy: Role, reachX: number, reachY: number): PointLike | undefined {
  const { scene, side, x, y } = unit;
  if (!scene) return undefined;
  const comrades: readonly Role[] = isA(unit, 'Monster') ? scene.monsterList : scene.heroList;
  let isLater = true;
  for (const other of comrades) {
    if (other === unit) isLater = false;
    else if (Math.abs(other.x - x) < ELBOW && Math.abs(other.y - y) <= 2 * ROW) {
      if (other.isDead || other.side !== side) continue;
      const place =
        placeBehind(unit, other, enemy, reachX) ?? (isLater && placeBeside(unit, other, enemy, reachY));
      if (place) return place;
    }
  }
  return undefined;
}

function placeBehind(unit: Role, other: Role, enemy: Role, reachX: number): PointLike | undefined {
  const { x, y, runSpeedx } = unit;
  const behind = x < enemy.x ? other.x - ELBOW : other.x + ELBOW;
  if (Math.abs(behind - enemy.x) > reachX) return undefined;
  const place = unit.onAdjustPos(towards(x, behind, runSpeedx), y);
  return place.x === x ? undefined : place;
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
  const isFree = Math.abs(enemy.x - x) > touching(unit, enemy) + runSpeedx;
  return isFree ? unit.onAdjustPos(towards(x, enemy.x, runSpeedx), y) : undefined;
}
