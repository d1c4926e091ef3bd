import type { EffectResData } from '#data/tables';
import type { Handler } from '#platform/core/Listeners';
import { BaseGuise } from '#scene/BaseGuise';
import type { BuffInfo } from '../BuffInfo';
import type { Role } from '../units/Role';

/** A copy of an effect's row: two copies are two effects. */
export type Effect = EffectResData & {
  uid: number;
  /** A buff whose own effect waits for the end of this one. */
  xbuff?: BuffInfo;
};

/** What fights ask of the guise of a unit. What a kind doesn't have does nothing. */
export abstract class UnitGuise extends BaseGuise {
  declare owner: Role | undefined;

  /** A direction of 0 is the unit's own. */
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
  /** These two tell whether a new body is on its way, which will be ready later. */
  updateFashion(): boolean {
    return false;
  }
  transBody(_starting: boolean): boolean {
    return false;
  }
}
