import { use } from '#platform/core/classes';

/** The VIP level that comes next, as it is shown, and the points that it still takes; nothing at the top. */
export function nextLevel() {
  const vip = use('VipManager');
  const { vipLevel = 0, vipPoint = 0 } = use('Player') ?? {};
  const next = vip?.getVipData(vipLevel + 1);
  return (
    vip &&
    next && {
      shown: vip.getShowLevel(next.lv),
      isSuper: vip.isShowSvip(next.lv),
      needed: Math.max(0, next.exp - vipPoint),
    }
  );
}
