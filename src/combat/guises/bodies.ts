import { ObjectPool } from '#platform/core/ObjectPool';
import type { DSprite } from '#platform/engine/animation/DSprite';
import { FrameEventCenter } from '#platform/engine/animation/FrameEventCenter';
import { UnitBody } from '#platform/engine/animation/UnitBody';
import { UIImage } from '#platform/kit/UIImage';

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

/** Creates the image for the shadow under a unit. The unit stands in its centre. */
export function groundShadow(): UIImage {
  const shadow = new UIImage();
  shadow.width = 121;
  shadow.height = 80;
  shadow.position.set(-60.5, -40);
  return shadow;
}
