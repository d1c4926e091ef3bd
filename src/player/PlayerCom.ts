import { GameCom } from '../platform/core/entity/GameCom';
import type { Player } from './Player';

export const ACCESSORS = ['in', 'instance'];

/**
 * A feature of the player. One that declares `static in: PetCon | undefined` (or `instance`) is reached by it,
 * from its making to its end.
 */
export class PlayerCom extends GameCom<Player> {
  constructor() {
    super();
    const type: Record<string, any> = new.target;
    for (const name of ACCESSORS) if (Object.hasOwn(type, name)) type[name] = this;
  }

  override onDestroy(): void {
    super.onDestroy();
    const type: Record<string, any> = this.constructor;
    // After a reconnection it may be the next player's by now.
    for (const name of ACCESSORS)
      if (Object.hasOwn(type, name) && type[name] === this) type[name] = undefined;
  }
}
