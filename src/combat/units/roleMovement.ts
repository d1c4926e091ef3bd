import { Data } from '#data/Data';
import { State } from '#data/unitStates';
import { Tween } from '#platform/engine/tween/Tween';
import { type MoveInfo, MoveType } from '../MoveInfo';
import type { Role } from './Role';

/** Methods for the position of a unit, its movement by hits and animations, and its charge. */
export const movement = {
  onSynPos(x: number, y: number, right: boolean): void {
    this.x = x;
    this.y = y;
    this.changeDirection(right);
    this.updateBox();
  },

  onSynHeight(z: number): void {
    this.z = z;
  },

  updateBox(): void {
    const { pivot, width = 0, height = 0 } = this.heroResCfg ?? {};
    this.updateRectangle(pivot || 1, this.x, this.y + this.z, width, height);
  },

  /**
   * Called for each frame of the current animation. `dx` and `dy` are 0 if the frame doesn't move the unit.
   */
  onAvatarActionMove(dx: number, dy: number): void {
    const info = this._curMoveInfo;
    if (!info) return;
    const wasFly = this.isFly;
    const isThrown = info.moveType === MoveType.THROWN;
    let x = 0;
    let y = 0;
    if (info.moveType === MoveType.ANIMATED) {
      x = dx * info.moveRateX * (info.forceAdjust ? -1 : 1);
      y = dy * info.moveRateY;
    } else if (isThrown) {
      if (info.isSkipFormulaRenderX()) info.skipFormulaRenderX();
      else {
        const frame = info.curFrameX++;
        x = wasFly ? info.getUniformFormulaDistanceX(frame) : info.getVariableFormulaDistanceX(frame);
      }
      if (info.isSkipFormulaRenderY()) info.skipFormulaRenderY();
      else y = -info.getVariableFormulaDistanceY(info.curFrameY++);
    }

    if (x) {
      const place = this.onAdjustPos(info.moveRight ? this.x + x : this.x - x, this.y);
      this.onSynPos(place.x, place.y, this.right);
    }
    if (y) rise(this, y, info, wasFly);
    if (info.stopPlayDefenceAction && this._curMoveInfo === info) this.onHurtEnd();
  },

  // Charge

  charge(targetX: number, skillId: number, skillLv: number): void {
    if (this.isDead || this.state === State.CHARGE) return;
    this.setRoleState(State.CHARGE);
    this.guise?.startCharge();
    this._chargeTime = this.chargeTime(targetX, skillId, skillLv) || 1;
  },

  /** Returns how many milliseconds the unit has to charge until the skill can hit the target. */
  chargeTime(targetX: number, skillId: number, skillLv: number): number {
    const reach = Data.getSkillLvItem(skillId, skillLv).skillResCfg?.attackDistanceX ?? 0;
    const gap = Math.max(Math.abs(this.x - targetX) - reach, 0);
    return Math.abs(gap - (Data.getSystemParam('CHARGE_ADJUST_DISTANCE') || 0)) * msPerPixel();
  },

  rush(dt: number): void {
    this._chargeTime -= dt;
    if (this._chargeTime <= 0) {
      this.onChargeEnd();
      return;
    }
    const distance = dt / msPerPixel();
    const place = this.onAdjustPos(this.right ? this.x + distance : this.x - distance, this.y);
    this.onSynPos(place.x, place.y, this.right);
  },

  onChargeEnd(): void {
    if (this.state !== State.CHARGE) return;
    this._chargeTime = 0;
    this.guise?.stopCharge();
    this.idle();
  },

  stopCharge(): void {
    if (this.state !== State.CHARGE) return;
    this._chargeTime = 0;
    // Only extensions start tweens that move the unit.
    Tween.stop(this);
    this.guise?.stopCharge();
  },
} satisfies ThisType<Role>;
export type Movement = typeof movement;

function rise(unit: Role, y: number, info: MoveInfo, wasFly: boolean): void {
  if (unit.state === State.DEAD) {
    unit.resetFlyHeight();
    return;
  }
  unit.onSynHeight(Math.min(unit.z + y, 0));
  unit.updateBox();
  if (info.moveType !== MoveType.THROWN) return;
  // Ends the movement if the unit has landed, or if the hit was too weak to lift it.
  if (!unit.isFly && (wasFly || info.isFisterDown)) unit.flyToLand();
  else if (unit.isFly && info.isFisterDown && !info.hasPlayFlyDown) {
    info.hasPlayFlyDown = true;
    unit.action.playAirDownAction();
  }
}

function msPerPixel(): number {
  return Data.getSystemParam('HERO_CHARGE_SPEED') || 1;
}
