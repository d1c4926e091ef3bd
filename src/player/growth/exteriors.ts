import { Data } from '#data/Data';
import { ItemType } from '#data/itemKinds';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';

// Functions for exteriors of all kinds.

interface Wearable {
  readonly id: number;
  readonly quality: number;
  /** 0 until the exterior is unlocked. */
  readonly level: number;
  /** Set while the exterior is worn. */
  readonly isSelect: boolean;
}

/** Sorts the worn exterior first, then unlocked ones by descending quality, then the others by ascending quality. */
export function byWear(a: Wearable, b: Wearable): number {
  if (a.isSelect !== b.isSelect) return a.isSelect ? -1 : 1;
  if (a.level > 0 && b.level > 0) return b.quality - a.quality || a.id - b.id;
  if (a.level > 0 || b.level > 0) return a.level > 0 ? -1 : 1;
  return a.quality - b.quality || b.id - a.id;
}

/** Returns the current attributes with their increase at the next level. */
export function stepsTo(now: readonly Prop[], next: readonly Prop[]): PropStep[] {
  const steps: PropStep[] = [];
  const byName = {};
  PropUtils.delTwoPropList(steps, byName, now);
  PropUtils.delTwoPropList(steps, byName, next, true);
  return steps;
}

/**
 * Returns the name of the body part on which the item is worn. For an item without `equipPart`, `partless` is
 * used. If both are missing, the item covers the whole figure.
 */
export function partNameOf(itemId: number, partless?: number): string {
  const item = Data.getItem('ItemData', itemId);
  if (!item) return '';
  const { type, equipPart = partless } = item;
  const isPiece = equipPart !== undefined && (equipPart <= 1 || type === ItemType.EQUIPMENT);
  if (!isPiece) return Msg.getContent('avatar_exterior_part_name');
  return Msg.getContent('equip_slot_chinese_name').split(',')[equipPart] ?? '';
}
