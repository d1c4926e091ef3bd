import { ObjectPool } from '#platform/core/ObjectPool';
import type { DSprite } from '#platform/engine/animation/DSprite';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { UnitBody } from '#platform/engine/animation/UnitBody';

/** Object that displays a unit's body. */
interface Bodied {
  readonly owner?: { readonly direction: number };
  readonly bodyContainer: DSprite;
  body: UnitBody | undefined;
}

/** Creates the body. With `fights`, loads the pictures of all actions immediately and raises frame events. */
export function takeBody(guise: Bodied, folder: string, fights = false): void {
  const body = ObjectPool.pop(UnitBody);
  body.initialize();
  FrameEventCenter.addEventProxy(body, guise);
  guise.body = body;
  guise.bodyContainer.addChildAt(body, 0);
  body.createBody(folder, 'C_idle', guise.owner!.direction, 0, true, fights, fights);
}

export function dropBody(guise: Bodied): void {
  const { body } = guise;
  if (!body) return;
  guise.body = undefined;
  FrameEventCenter.removeEventProxy(body);
  FrameEventCenter.clearTargetEvent(body);
  body.dispose();
  ObjectPool.push(body);
}
