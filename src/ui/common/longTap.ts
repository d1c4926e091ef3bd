import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import type { DisplayObject } from '#platform/engine/displayed';

/** Events that end a press. `removed` is needed if the control is removed while it is pressed. */
const ENDS = ['touchEnd', 'touchCancel', 'touchOutside', 'removed'];

/** Functions that remove the long tap from a control. */
const cancels = new WeakMap<DisplayObject, () => void>();

/**
 * Calls the handler repeatedly while the control is pressed. Does nothing if the control already has a
 * handler.
 */
export function longTap(
  control: DisplayObject,
  handler: Handler,
  argument?: unknown,
  end?: Handler | null,
  ms = 100,
): void {
  if (cancels.has(control)) return;
  let taskId: ReturnType<typeof setInterval> | undefined;
  const stop = () => {
    const wasPressed = taskId !== undefined;
    clearInterval(taskId);
    taskId = undefined;
    return wasPressed;
  };
  const onBegin = () => {
    stop();
    taskId = setInterval(() => guarded(handler, undefined, argument), ms);
  };
  const onEnd = () => {
    if (stop()) end?.();
  };
  control.addListener('touchBegin', onBegin);
  for (const type of ENDS) control.addListener(type, onEnd);
  cancels.set(control, () => {
    stop();
    control.removeListener('touchBegin', onBegin);
    for (const type of ENDS) control.removeListener(type, onEnd);
  });
}

/** Unused in this project, but kept for extensions. */
export function cancelLongTap(control: DisplayObject): void {
  cancels.get(control)?.();
  cancels.delete(control);
}
