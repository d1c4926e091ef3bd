import type { Handler } from '#platform/core/Listeners';
import type { DisplayObject } from '#platform/engine/displayed';

/** Events after which an object that was placed over a control has to be placed again. */
const EVENTS = ['move', 'resize', 'change_visible', 'added', 'removed'];

/** Calls `update` when the control moves, changes its size or visibility, or gets another parent. */
export function follow(control: DisplayObject, update: Handler, owner: unknown): void {
  for (const type of EVENTS) control.addListener(type, update, owner);
  control.on('visibleChanged', update, owner);
}

export function unfollow(control: DisplayObject, update: Handler, owner: unknown): void {
  for (const type of EVENTS) control.removeListener(type, update, owner);
  control.off('visibleChanged', update, owner);
}
