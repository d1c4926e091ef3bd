import type { Handler } from '#platform/core/Listeners';
import type { DisplayObject } from '#platform/engine/displayed';

/** After these, whatever was laid on a control or beside it may stand wrong. */
const EVENTS = ['move', 'resize', 'change_visible', 'added', 'removed'];

/** Calls back when a control moves, grows, hides, or goes somewhere else. */
export function follow(control: DisplayObject, update: Handler, owner: unknown): void {
  for (const type of EVENTS) control.addListener(type, update, owner);
  control.on('visibleChanged', update, owner);
}

export function unfollow(control: DisplayObject, update: Handler, owner: unknown): void {
  for (const type of EVENTS) control.removeListener(type, update, owner);
  control.off('visibleChanged', update, owner);
}
