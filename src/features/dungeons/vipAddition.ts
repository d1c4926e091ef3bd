import { Player } from '#player/Player';

/** Returns the value of a VIP bonus at the player's VIP level. `kind` is the kind of bonus. */
export const vipAddition = (kind: number): number => {
  const player = Player.in;
  return player?._vipManager?.getVipAddCount(kind, player.vipLevel) ?? 0;
};

const ONE_STAGE = 22;
/** Returns true if the player's VIP level allows passing stages without a fight. */
export const mayPassAtOnce = (): boolean => vipAddition(ONE_STAGE) > 0;

/**
 * Returns true if the player has enough power to pass a stage without a fight. `power` is the required power.
 * Returns false if `power` is 0 or undefined, because such a stage always requires a fight.
 */
export const isInReach = (power: number | undefined): boolean =>
  !!power && (Player.in?.ability ?? 0) >= power;
