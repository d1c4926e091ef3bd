import { Player } from '#player/Player';

/** Bonus of this kind for the player's VIP level. */
export const vipAddition = (kind: number): number => {
  const player = Player.in;
  return player?._vipManager?.getVipAddCount(kind, player.vipLevel) ?? 0;
};

const ONE_STAGE = 22;
/** Whether the VIP level allows passing stages without a fight, up to the player's power. */
export const mayPassAtOnce = (): boolean => vipAddition(ONE_STAGE) > 0;

/** Stages without a required power must be fought. */
export const isInReach = (power: number | undefined): boolean =>
  !!power && (Player.in?.ability ?? 0) >= power;
