import { classes } from '#platform/core/classes';

/** Seconds of one frame. */
const FRAME = 1 / 24;
const FRICTION = 2500;
const GRAVITY = 980;
/** The share of its speed that a unit keeps in the air. */
const FLIGHT = 0.4;

/** Distance after so many seconds over the ground. */
const wayAt = (t: number, speed: number): number =>
  speed * t + 0.5 * (speed >= 0 ? -FRICTION : FRICTION) * t ** 3;
/** Height after so many seconds in the air. */
const heightAt = (t: number, speed: number): number => speed * t - 0.5 * GRAVITY * t ** 2;

/** How a unit is moved by something else than its legs: a blow, a fall, the pictures of its own action. */
export class MoveInfo {
  srceid = 0;
  desteid = 0;
  skillId = 0;
  /** 1 thrown by the speeds, 2 moved by the pictures of the playing action. */
  moveType = 0;
  moveRateX = 1;
  moveRateY = 1;
  /** Points a second. */
  speedX = 0;
  speedY = 0;
  /** 1 along the bullet's way, 2 away from the unit behind it. */
  bulletDirType = 0;
  moveRight = false;
  /** Moves against the pictures: theirs step back from a blow. */
  forceAdjust = false;

  curFrameX = 0;
  curFrameY = 0;
  skipRenderFrameX = 0;
  skipRenderFrameY = 0;
  /** The flight has begun to fall. */
  isFisterDown = false;
  hasPlayFlyDown = false;
  /** The slide has come to rest. */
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

  /** Through the air: the same way in every frame. */
  getUniformFormulaDistanceX(_frame: number): number {
    return FLIGHT * this.speedX * FRAME;
  }

  /** Over the ground, until the friction would turn it back. */
  getVariableFormulaDistanceX(frame: number): number {
    const { speedX } = this;
    if (!speedX) return 0;
    const distance = wayAt((frame + 1) * FRAME, speedX) - wayAt(frame * FRAME, speedX);
    if (distance * speedX >= 0) return distance;
    this.stopPlayDefenceAction = true;
    return 0;
  }

  /** Upwards. */
  getVariableFormulaDistanceY(frame: number): number {
    const { speedY } = this;
    const distance = heightAt((frame + 1) * FRAME, speedY) - heightAt(frame * FRAME, speedY);
    if (distance < 0 && speedY > 0) this.isFisterDown = true;
    return distance;
  }
}

classes.register('com.MoveInfo', MoveInfo);
