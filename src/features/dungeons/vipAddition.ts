import { Player } from '#player/Player';

/** What the player's VIP level adds of a kind. */
export const vipAddition = (kind: number): number => {
  const player = Player.in;
  return player?._vipManager?.getVipAddCount(kind, player.vipLevel) ?? 0;
};

const ONE_STAGE = 22;
/** The VIP right to pass stages at once, which a mode grants up to what the player's power reaches. */
export const mayPassAtOnce = (): boolean => vipAddition(ONE_STAGE) > 0;

/** A stage without a power can't be passed so. */
export const isInReach = (power: number | undefined): boolean =>
  !!power && (Player.in?.ability ?? 0) >= power;
