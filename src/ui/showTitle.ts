import { engineTime } from '#platform/core/clock';
import type { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { beginShow, restartShow } from './inTurn';

/**
 * All else waits while it plays. Its time begins when its picture is there; when that is late, it is no news any more.
 * `leave` takes it away before its time.
 */
export function showTitle(
  title: MmeRender | undefined,
  name: string,
  [loads, shows]: readonly [number, number],
  leave?: () => unknown,
): void {
  const until = engineTime() + loads;
  beginShow(loads, name, leave);
  title?.addOnceListener(RenderEvent.RES_READY, () => {
    if (engineTime() > until) title.dispose();
    else restartShow(shows, name);
  });
}
