import { Player } from '../Player';

/** Returns the value of a VIP right at the player's VIP level. `right` is a value of `VipRight`. */
export const vipAddition = (right: number): number => {
  const player = Player.in;
  return player?._vipManager?.getVipAddCount(right, player.vipLevel) ?? 0;
};
