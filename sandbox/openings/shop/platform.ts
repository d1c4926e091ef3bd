/*
 * Prepares the chest and membership windows by changing shared objects, and opens them without a
 * parameter. The last window gets a fixed gift instead.
 */
import { PlatformVip } from '#features/shop/platformVip/PlatformVip';
import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Openings } from '../index';

/**
 * Derives the icon and ingots from `rid`: 1 gives `chest_friend_2` and 900, 2 gives
 * `chest_friend_1` and 1800.
 */
const friend = (rid: number, name: string, level: number) => ({
  rid,
  name,
  icon: `chest_friend_${1 + (rid % 2)}`,
  level,
  vipLevel: 3,
  ingot: 900 * rid,
});

/** Adds opened boxes and invited friends to the player's data. */
function fillChest(): undefined {
  const player = use('Player');
  const shares = use('GameShareManager');
  // Changes nothing unless both objects exist.
  if (!player || !shares) return;
  // `scdOverTime` is in seconds and lies 45 seconds after the server's time.
  Object.assign(player, { sopenBox: 4, sopenAddBox: 18, scdOverTime: DateUtils.serverNow / 1000 + 45 });
  const friends = [
    friend(1, '慕容听潮', 62),
    friend(2, '沈清漪', 34),
    friend(3, '独孤问剑', 21),
    friend(4, '江拂衣', 12),
  ];
  // Replaces the request to the server, because the server's answer contains no friends.
  shares.getShareInfo = () =>
    shares.onShareInfo(
      [5],
      [1, 3].map(shareId => ({ shareId, slots: [] })) as never,
      friends as never,
      [1, 2, 3].map(shareId => ({ shareId, count: 3, indexs: [1] })) as never,
      friends.map(shareInfo => ({ shareInfo, inviteTotal: 0 })) as never,
    );
}

/**
 * Sets the level on the player and reports the privileges separately, so the second step happens
 * even without a player.
 */
function becomeMember(level: number): void {
  const id = PlatformVip.PLATFORM_WANBA_ID;
  const player = use('Player');
  if (player) player.platformVipLevel = level;
  // These states don't depend on `level`. Levels 1 to 3 get a status above 0, which fits the 3
  // that both callers pass.
  const states = [2, 1, 1, 0, 0, 0, 0, 0].map((status, index) => ({ level: index + 1, status }));
  use('PlatformVip')?.onGetPlatformVipPrivilege(id, [], states as never);
}

export const openings: Openings = {
  TreasureChestView: fillChest,
  QQVipShareView: () => becomeMember(3),
  QQVipSpecialView: () => becomeMember(3),
  QQVipShareWindowView: () => ({
    result: 0,
    repeat: 0,
    giftData: { id: 1, giftType: 2, name: '每日问候', dailyGift: 1, dropId: 227 },
  }),
};
