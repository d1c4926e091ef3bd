import { VipRight } from '#data/VipRight';
import { Player } from '#player/Player';
import { vipAddition } from '#player/vip/vipAddition';

/** Returns true if the player's VIP level allows passing stages without a fight. */
export const mayPassAtOnce = (): boolean => vipAddition(VipRight.PASSING_STAGES) > 0;

/**
 * Returns true if the player has enough power to pass a stage without a fight. `power` is the required power.
 * Returns false if `power` is 0 or undefined, because such a stage always requires a fight.
 */
export const isInReach = (power: number | undefined): boolean =>
  !!power && (Player.in?.ability ?? 0) >= power;
