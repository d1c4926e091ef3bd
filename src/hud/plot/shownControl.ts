import { UIName } from '#data/UIName';
import type { DisplayObject } from '#platform/engine/displayed';
import { DisplayObjectUtils } from '#platform/views/DisplayObjectUtils';

/** Where a control has this name, nothing outside of it counts for whether others show. */
const ROOT = 'CJ-QPM';

/** The control of that name, while it shows. */
export function shownControl(name: string): DisplayObject | undefined {
  const control = UIName.getUI<DisplayObject>(name);
  return DisplayObjectUtils.isVisible(control, UIName.getUI<DisplayObject>(ROOT)) ? control : undefined;
}
