import type { Container } from 'pixi.js';
import { type Classes, classes } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';
import { screen } from '#platform/engine/screen';

/** Returns all visible views of the class `name` inside `within`. */
export function shown<K extends 'FocusRect' | 'Arrow' | 'BustHint' | 'PlotDialog' | 'PlotChatDialogItemL'>(
  name: K,
  within: Container = screen.stage!,
): InstanceType<Classes[K]>[] {
  if (!within.visible) return [];
  if (within instanceof classes.find(name)!) return [within as InstanceType<Classes[K]>];
  return within.children.flatMap(child => shown(name, child));
}

export const middleOf = (part: Container): PointLike =>
  part.toGlobal({ x: part.width / 2, y: part.height / 2 });

/** Simulates a tap at this position of the screen. */
export function tapAt({ x, y }: PointLike): void {
  screen.stage!.touch.begin(x, y);
  screen.stage!.touch.end(x, y);
}
