import { EnterType } from '#scene/constants';
import { Caster } from './Caster';

/** Base class of pets and peris. `enterType` determines the place at which they appear. */
export abstract class ArrivingCaster extends Caster {
  declare basicLv: number;
  /** Value of `basicLv` before the server set it to 0. The server does this before the unit leaves. */
  lastBasicLv = 0;

  on_basicLv(old: number): void {
    if (this.basicLv) this.lastBasicLv = 0;
    else if (old) this.lastBasicLv = old;
  }

  protected override get savedLevel(): number {
    return this.lastBasicLv;
  }

  override reset(isEntering: boolean): void {
    super.reset(isEntering);
    this.lastBasicLv = 0;
  }

  override onEndUseSkill(): void {
    super.onEndUseSkill();
    this.resetFlyHeight();
  }

  protected override preRenderAction(dt: number): void {
    if (this.enterType === EnterType.RIDING || this.enterType === EnterType.CARRYING) this.#ride();
    super.preRenderAction(dt);
  }

  /**
   * Moves to the avatar's position. The enter type determines whether the companion is drawn in front of the
   * avatar or behind it.
   */
  #ride(): void {
    const { avatar } = this;
    if (!avatar) return;
    const y = avatar.y + (this.enterType === EnterType.RIDING ? 1 : -1);
    this.onClientLocation(avatar.x, y, avatar.z, avatar.right);
  }

  /** Returns the x at which the companion appears if `enterType` doesn't define a place. */
  protected abstract usualX(isLeft: boolean): number;

  protected override takePlace(): void {
    const { scene, avatar, enterType } = this;
    if (!scene) return;
    if (enterType === EnterType.RIDING || enterType === EnterType.CARRYING) {
      this.#ride();
      return;
    }
    if (enterType === EnterType.BEFORE || enterType === EnterType.BEHIND) {
      if (!avatar) return;
      const { offsetx = 0, offsety = 0 } = this.heroResCfg?.enter ?? {};
      const x = avatar.x + (avatar.right ? offsetx : -offsetx);
      const y = avatar.y + offsety + (enterType === EnterType.BEFORE ? 1 : -1);
      this.onClientLocation(x, y, 0, avatar.right);
      return;
    }
    const isLeft = this.isLeftSide();
    const { roadTop, roadFloor, camera, offsety } = scene;
    const middle = roadTop + Math.ceil((roadFloor - roadTop) / 2);
    const isOnScreen = enterType === EnterType.SCREEN || enterType === EnterType.SCREEN_TOP;
    const x = isOnScreen ? Math.ceil(camera.width / 2) : this.usualX(isLeft);
    this.onClientLocation(x, enterType === EnterType.SCREEN_TOP ? middle - offsety : middle, 0, isLeft);
  }
}
