import { use } from '#platform/core/classes';
import { GameCom } from '#platform/core/entity/GameCom';
import type { Player } from './Player';

export const ACCESSORS = ['in', 'instance'];

/** A red point and its check, which gets the keys of the point: an id, a slot. */
export type RedCheck = readonly [code: number, check: (...keys: any[]) => unknown];

/**
 * A feature of the player. One that declares `static in: PetCon | undefined` (or `instance`) is reached by it,
 * from its making to its end.
 */
export class PlayerCom extends GameCom<Player> {
  /** The red points that this feature answers for, in the order in which they are asked. */
  protected readonly redChecks: readonly RedCheck[] = [];

  constructor() {
    super();
    const type: Record<string, any> = new.target;
    for (const name of ACCESSORS) if (Object.hasOwn(type, name)) type[name] = this;
  }

  override onCreate(): void {
    super.onCreate();
    for (const [code, check] of this.redChecks) use('RedManager')?.bindFunc(code, check, this);
  }

  /** Asks its red points anew, since something has changed that they tell of. */
  triggerRedTip(): void {
    for (const [code] of this.redChecks) use('RedManager')?.addCheckType(code);
  }

  /** The same: what comes from the server is routed to some features by this name. */
  triggerRedPoint(): void {
    this.triggerRedTip();
  }

  override onDestroy(): void {
    super.onDestroy();
    const type: Record<string, any> = this.constructor;
    // After a reconnection it may be the next player's by now.
    for (const name of ACCESSORS)
      if (Object.hasOwn(type, name) && type[name] === this) type[name] = undefined;
  }
}
