import { UIName } from '#data/UIName';
import type { DisplayObject } from '#platform/engine/displayed';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';

/** Name of a control at which the check of visible ancestors ends. */
const ROOT = 'CJ-QPM';

/** Returns the control with this name if it is visible. */
export function shownControl(name: string): DisplayObject | undefined {
  const control = UIName.getUI<DisplayObject>(name);
  return DisplayObjectUtils.isVisible(control, UIName.getUI<DisplayObject>(ROOT)) ? control : undefined;
}
