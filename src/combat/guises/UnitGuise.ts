import type { EffectResData } from '#data/tables';
import type { Handler } from '#platform/core/Listeners';
import { BaseGuise } from '#scene/BaseGuise';
import type { BuffInfo } from '../BuffInfo';
import type { Role } from '../units/Role';

/** Copy of an effect row. Each copy is a separate effect. */
export type Effect = EffectResData & {
  uid: number;
  /** Buff whose lasting effect starts after this one. */
  xbuff?: BuffInfo;
};

/** Base class of unit guises. Methods that a kind doesn't need do nothing. */
export abstract class UnitGuise extends BaseGuise {
  declare owner: Role | undefined;

  /** Plays an action. A `direction` of 0 stands for the unit's own. */
  abstract playAction(
    action: string,
    direction?: number,
    loop?: boolean,
    callback?: Handler | null,
    owner?: unknown,
    values?: readonly unknown[] | null,
  ): void;
  abstract endAction(): void;
  abstract hasActionByName(action: string): boolean;
  abstract getTotalFrameByActionName(action: string, direction?: number): number;

  startCharge(): void {}
  stopCharge(): void {}
  disappear(): void {}

  addSkillEffect(_effect: Effect, _visible?: boolean): void {}
  playSkillEffect(_effect: Effect, _direction?: number, _x?: number, _y?: number, _loop?: boolean): void {}
  removeSkillEffect(_effect: Effect): void {}
  addBuffEffect(_info: BuffInfo): void {}
  removeBuffEffect(_info: BuffInfo): void {}
  playSlowEffect(): void {}

  updateHp(): void {}
  updateSide(): void {}
  changeHp(_change: number): void {}
  showHp(): void {}
  hideHp(): void {}
  showEnterDialog(): void {}

  updateHaloEffect(): void {}
  updateTitleEffect(): void {}
  updateVipEffect(): void {}
  changeFashion(): void {}
  changeWeapon(): void {}
  /** Returns true if a new body is loading, like `transBody`. */
  updateFashion(): boolean {
    return false;
  }
  transBody(_starting: boolean): boolean {
    return false;
  }
}
