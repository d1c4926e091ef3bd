import type { Handler } from '#platform/core/Listeners';
import { BaseGuise } from '#scene/BaseGuise';
import type { Effect as SceneEffect } from '#scene/map/BaseMapView';
import type { BuffInfo } from '../BuffInfo';
import type { Role } from '../units/Role';

export type Effect = SceneEffect & {
  /** Buff whose permanent effect starts when this effect has ended. */
  xbuff?: BuffInfo;
};

/**
 * Base class of the objects that display units. Methods that some kinds of units don't need do nothing here.
 */
export abstract class UnitGuise extends BaseGuise {
  declare owner: Role | undefined;

  /** Plays an action. If `direction` is 0, the body has the unit's direction. */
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
  abstract getTotalFrameByActionName(action: string): number;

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
  /** Changes the fashion. Returns true if a new body is being loaded, for which the unit has to wait. */
  updateFashion(): boolean {
    return false;
  }
  transBody(_starting: boolean): boolean {
    return false;
  }
}
