import { UIName } from '#data/UIName';
import type { DisplayObject } from '#platform/engine/displayed';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';

/**
 * Name of the outermost control whose visibility is checked. If no control has this name, all ancestors are
 * checked.
 */
const ROOT = 'CJ-QPM';

/** Returns the control with this name. Returns undefined if the control or one of its ancestors is hidden. */
export function shownControl(name: string): DisplayObject | undefined {
  const control = UIName.getUI<DisplayObject>(name);
  return DisplayObjectUtils.isVisible(control, UIName.getUI<DisplayObject>(ROOT)) ? control : undefined;
}
