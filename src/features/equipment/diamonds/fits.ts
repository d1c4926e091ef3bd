import { use } from '#platform/core/classes';

interface Worth {
  readonly quality: number;
  readonly equipLv?: number;
  /** Colour of the diamond. */
  readonly color1?: number;
  /** Level of the diamond. */
  readonly level?: number;
}

/** Returns true if a piece of equipment is good enough for a suit that requires `target`. */
export function fits(piece: Worth, target: Worth): boolean {
  if (piece.quality < target.quality) return false;
  if (!target.level) return piece.quality > target.quality || (piece.equipLv ?? 0) >= (target.equipLv ?? 0);
  const color = piece.color1 ?? 0;
  const wanted = target.color1 ?? 0;
  return color > wanted || (color === wanted && (piece.level ?? 0) >= target.level);
}

interface Filtered {
  readonly lvForFilter: number;
}

/** Returns the entries that the player has unlocked through the target plan, and the next entry. */
export function visible<T extends Filtered>(list: readonly T[]): T[] {
  const isReached = ({ lvForFilter }: T) => !!use('Plan')?.judgeIsFitPlanId(lvForFilter, true);
  const next = list[list.findLastIndex(isReached) + 1];
  return [...list.filter(isReached), ...(next ? [next] : [])];
}
