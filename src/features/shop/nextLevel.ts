import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';

/**
 * Returns the next VIP level and the VIP points that the player still needs for it. Returns undefined at the highest
 * level.
 */
export function nextLevel() {
  const vip = VipManager.instance;
  const { vipLevel = 0, vipPoint = 0 } = Player.in ?? {};
  const next = vip?.getVipData(vipLevel + 1);
  if (!vip || !next) return undefined;
  return {
    shown: vip.getShowLevel(next.lv),
    isSuper: vip.isShowSvip(next.lv),
    needed: Math.max(0, next.exp - vipPoint),
  };
}
