import { Data } from '#data/Data';
import type { Row } from '#data/tables';
import { Msg } from '#framework/messages/Msg';
import { Player } from '#player/Player';
import { isInReach, mayPassAtOnce } from '../passing';

export type Floor = Row<'TowerData'>;

/** Number of floors with the same `layer`. */
export const FLOORS_OF_LAYER = 10;
/** ID of the first floor. */
export const FIRST = 1;

const rowOf = (id: number | undefined): Floor | undefined => (id ? Data.getItem('TowerData', id) : undefined);
/** Returns the next floor, whose ID is in `preId` in spite of the name. */
const after = ({ preId }: Floor): Floor | undefined => rowOf(preId);

/**
 * Returns the highest passed floor and the next one. Before the first victory, both are the first floor.
 * After the last floor, `next` is undefined.
 */
export function floorsOf(maxTowerId: number): { current: Floor | undefined; next: Floor | undefined } {
  const passed = rowOf(maxTowerId);
  return passed ? { current: passed, next: after(passed) } : { current: rowOf(FIRST), next: rowOf(FIRST) };
}

const canPass = ({ x, minLv = 0 }: Floor): boolean => isInReach(x) && (Player.in?.level ?? 0) >= minLv;

export const canAutoPass = (next: Floor): boolean => mayPassAtOnce() && canPass(next);

/**
 * Starts at the floor `from`, and returns the first floor that the player can't pass without a fight. Returns
 * the last floor if there is no such floor.
 */
export function stopFloor(from: Floor): Floor {
  let floor = from;
  const seen = new Set<Floor>();
  while (canPass(floor) && !seen.has(floor)) {
    seen.add(floor);
    const following = after(floor);
    if (!following) break;
    floor = following;
  }
  return floor;
}

export const layerText = (layer = 0): string => Msg.getPHE('everyday_tower_guard', layer);
export const floorText = (floor = 0): string => Msg.getPHE('everyday_tower_floor', floor);
export const fullText = (floor: Floor | undefined): string =>
  layerText(floor?.layer) + floorText(floor?.floor);
