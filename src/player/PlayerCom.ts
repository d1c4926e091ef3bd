import { GameCom } from '#platform/core/entity/GameCom';
import { RedManager } from '#ui/red/RedManager';
import type { Player } from './Player';

export const ACCESSORS = ['in', 'instance'];

/** Code of a red point and its condition. The condition receives the red point's indices, such as an ID or slot. */
export type RedCheck = readonly [code: number, check: (...keys: any[]) => unknown];

/**
 * Base class of the player's features. A subclass can declare a static property `in` or `instance`. This
 * property then contains the current instance of the subclass.
 */
export class PlayerCom extends GameCom<Player> {
  /** Red points of this feature, in the order in which they are checked. */
  protected readonly redChecks: readonly RedCheck[] = [];

  constructor() {
    super();
    const type: Record<string, any> = new.target;
    for (const name of ACCESSORS) if (Object.hasOwn(type, name)) type[name] = this;
  }

  override onCreate(): void {
    super.onCreate();
    for (const [code, check] of this.redChecks) RedManager.bindFunc(code, check, this);
  }

  /** Checks the feature's red points again. */
  triggerRedTip(): void {
    for (const [code] of this.redChecks) RedManager.addCheckType(code);
  }

  /** Same as `triggerRedTip`. Some calls of the server are routed to this name. */
  triggerRedPoint(): void {
    this.triggerRedTip();
  }

  override onDestroy(): void {
    super.onDestroy();
    const type: Record<string, any> = this.constructor;
    // Only clears the static property if it contains this instance. After a reconnection, the property can
    // already contain the instance of the new player.
    for (const name of ACCESSORS)
      if (Object.hasOwn(type, name) && type[name] === this) type[name] = undefined;
  }
}
