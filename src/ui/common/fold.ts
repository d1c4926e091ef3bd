import { Tween } from '#platform/engine/tween/Tween';
import type { Group } from '#platform/kit/Group';

/** Distance in pixels that the content moves further than its height, so that nothing of it stays visible. */
const GAP = 20;

/**
 * Hides the content of a group by moving it up, or shows it again. The movement takes `ms` milliseconds. Hidden content
 * can't be tapped.
 */
export function fold(group: Group, isFolded: boolean, ms: number): void {
  group.touchEnabled = group.touchChildren = !isFolded;
  Tween.stop(group);
  Tween.on(group).to({ scrollV: isFolded ? group.height + GAP : 0 }, ms);
}
