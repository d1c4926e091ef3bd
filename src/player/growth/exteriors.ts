import { Data } from '#data/Data';
import { type Prop, type PropStep, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';

// What all exteriors have in common, whoever wears them.

interface Wearable {
  readonly id: number;
  readonly quality: number;
  /** 0 until it is won. */
  readonly level: number;
  /** It is worn. */
  readonly isSelect: boolean;
}

/** The worn one, then the best of those that are won, then the easiest of the others. */
export function byWear(a: Wearable, b: Wearable): number {
  if (a.isSelect !== b.isSelect) return a.isSelect ? -1 : 1;
  if (!a.level !== !b.level) return a.level ? -1 : 1;
  return a.level ? b.quality - a.quality || a.id - b.id : a.quality - b.quality || b.id - a.id;
}

/** The attributes of now, each with what the next level adds. */
export function stepsTo(now: readonly Prop[], next: readonly Prop[]): PropStep[] {
  const steps: PropStep[] = [];
  const byName = {};
  PropUtils.delTwoPropList(steps, byName, now);
  PropUtils.delTwoPropList(steps, byName, next, true);
  return steps;
}

const EQUIPMENT = 3;

/** What part of the figure an item dresses. One that has no part dresses all of it, unless it counts as `partless`. */
export function partNameOf(itemId: number, partless?: number): string {
  const item = Data.getItem('ItemData', itemId);
  if (!item) return '';
  const { type, equipPart = partless } = item;
  const isPiece = equipPart !== undefined && (equipPart <= 1 || type === EQUIPMENT);
  if (!isPiece) return Msg.getContent('avatar_exterior_part_name');
  return Msg.getContent('equip_slot_chinese_name').split(',')[equipPart] ?? '';
}
