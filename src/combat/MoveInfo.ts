import { classes } from '#platform/core/classes';

/** Duration of a frame in seconds. */
const FRAME = 1 / 24;
const FRICTION = 2500;
const GRAVITY = 980;
/** Horizontal speed in the air, as a fraction of the speed on the ground. */
const FLIGHT = 0.4;

/** Returns how far a unit has slid over the ground after `t` seconds. Friction grows with time, hence `t ** 3`. */
const distanceAt = (t: number, speed: number): number =>
  speed * t + 0.5 * (speed >= 0 ? -FRICTION : FRICTION) * t ** 3;
/** Returns the height of a unit in the air after `t` seconds. */
const heightAt = (t: number, speed: number): number => speed * t - 0.5 * GRAVITY * t ** 2;

/** Values of `moveType`: movement by `speedX` and `speedY`, or by the frames of the unit's animation. */
export const MoveType = { THROWN: 1, ANIMATED: 2 } as const;

/** Movement of a unit by a hit, a fall or its own animation. */
export class MoveInfo {
  // The IDs and `bulletDirType` are unused in this project, but kept for extensions.
  srceid = 0;
  desteid = 0;
  skillId = 0;
  moveType = 0;
  moveRateX = 1;
  moveRateY = 1;
  /** Horizontal speed in pixels per second. */
  speedX = 0;
  speedY = 0;
  /** Direction of the movement: 1 the bullet's direction, 2 away from the bullet's owner. */
  bulletDirType = 0;
  moveRight = false;
  /** Whether the horizontal movement of the animation is reversed. */
  forceAdjust = false;

  curFrameX = 0;
  curFrameY = 0;
  skipRenderFrameX = 0;
  skipRenderFrameY = 0;
  /** Whether the unit has passed the highest point and is falling. */
  isFisterDown = false;
  hasPlayFlyDown = false;
  /** Whether the slide over the ground has ended. */
  stopPlayDefenceAction = false;

  constructor(values?: Partial<MoveInfo>) {
    if (values) Object.assign(this, values);
  }

  isSkipFormulaRenderX(): boolean {
    return this.skipRenderFrameX > 0;
  }

  isSkipFormulaRenderY(): boolean {
    return this.skipRenderFrameY > 0;
  }

  skipFormulaRenderX(): void {
    this.skipRenderFrameX--;
  }

  skipFormulaRenderY(): void {
    this.skipRenderFrameY--;
  }

  /** Returns how far the unit moves horizontally in each frame while it is in the air. */
  getUniformFormulaDistanceX(_frame: number): number {
    return FLIGHT * this.speedX * FRAME;
  }

  /**
   * Returns how far the unit moves horizontally in a frame on the ground. The movement ends when friction has
   * stopped the unit.
   */
  getVariableFormulaDistanceX(frame: number): number {
    const { speedX } = this;
    if (!speedX) return 0;
    const distance = distanceAt((frame + 1) * FRAME, speedX) - distanceAt(frame * FRAME, speedX);
    if (distance * speedX >= 0) return distance;
    this.stopPlayDefenceAction = true;
    return 0;
  }

  /** Returns how far the unit moves vertically in a frame. Positive values are upwards. */
  getVariableFormulaDistanceY(frame: number): number {
    const { speedY } = this;
    const distance = heightAt((frame + 1) * FRAME, speedY) - heightAt(frame * FRAME, speedY);
    if (distance < 0 && speedY > 0) this.isFisterDown = true;
    return distance;
  }
}

classes.register('com.MoveInfo', MoveInfo);
