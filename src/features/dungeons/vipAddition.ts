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
 * Returns true if the player has enough power to pass a stage without a fight. Without a required power, the
 * stage must be fought.
 */
export const isInReach = (power: number | undefined): boolean =>
  !!power && (Player.in?.ability ?? 0) >= power;
