import type { DisplayObject } from '#platform/engine/displayed';
import type { Stage } from '#platform/engine/Stage';
import type { View } from '#ui/View';

/** Sets the view's state to "down" while the player touches `part`, and to "up" afterwards. */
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
