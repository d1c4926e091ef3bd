import type { DisplayObject } from '#platform/engine/displayed';
import type { Stage } from '#platform/engine/Stage';
import type { View } from '#ui/View';

/** Lets a view look pressed while a finger is on it, or on a part of it. */
export function showPresses(view: View, part: DisplayObject = view): void {
  const stage = view.stage as Stage;
  view.addL(part, 'touchBegin', () => {
    view.currentState = 'down';
  });
  for (const type of ['touchEnd', 'touchCancel'] as const) {
    view.addL(stage, type, () => {
      view.currentState = 'up';
    });
  }
}
