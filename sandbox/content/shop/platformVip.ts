/*
 * Defines the rewards and the discounted packs for eight levels of platform membership, along with
 * their functions, red points and texts. Calls of `drop` supply the IDs that the rows refer to,
 * and `groups` supplies the matching rows for the drop table, so `drops` comes after the last of
 * these calls.
 */
import { gold, item, jade, numberedFrom } from '../drops';
import { functions, group, messages, pictureWords, redPoints, table, titles } from '../table';

export const funcs = { gifts: 90_060, packs: 90_070 };
const CITY = 2;

/**
 * Spread last in both functions, so these values win over earlier ones. `openLevel: undefined`
 * still sets the key, which leaving it out would not do.
 */
const quiet = { level: 12, openLevel: undefined, at: 'cityTop' as const, isShowType: [] };
export const opening = functions([
  { id: funcs.gifts, name: '平台会员', picture: 'id-card', order: 25, ...quiet },
  { id: funcs.packs, name: '会员特惠', picture: 'ticket', order: 26, ...quiet },
]);

export const points = redPoints([
  { code: 10_025, under: CITY, funcIdList: [funcs.gifts] },
  { code: 12_500, under: 10_025, playerPropList: ['platformVipLevel', 'platformVipDailyStatus'] },
  { code: 10_026, under: CITY, funcIdList: [funcs.packs] },
  { code: 12_601, under: [10_025, 10_026] },
]);

const LEVELS = 8;
const { drop, groups } = numberedFrom(74_000);

export const platforms = table('PlatformVipData', [
  {
    id: 1000,
    name: '平台会员',
    platform: 'wanba',
    items: Array.from({ length: LEVELS }, (_, index) => {
      const vipLevel = index + 1;
      // All amounts grow in proportion to the level. At market prices, the pack to buy is worth 48
      // + 2 * 15 + 3 * 20 = 138 for each level. The price of 60 must stay below that, and the
      // former price of 130 must not exceed it, or a test fails.
      return {
        vipLevel,
        dropId: drop(jade(20 * vipLevel), item(102, 5 * vipLevel)),
        dailyDropId: drop(gold(2000 * vipLevel), item(101, 3 * vipLevel), item(201, vipLevel)),
        buyDropId: drop(item(103, vipLevel), item(105, 2 * vipLevel), item(202, 3 * vipLevel)),
        price: 60 * vipLevel,
        originalPrice: 130 * vipLevel,
      };
    }),
  },
]);

/** Gifts that players claim on the platform. */
export const gifts = table('PlatformGiftData', [
  { id: 1, giftType: 2, name: '每日问候', dailyGift: 1, dropId: drop(jade(5), item(101, 5)) },
  { id: 2, giftType: 1, vipLevel: 1, dropId: drop(jade(20), item(102, 5)) },
]);
export const drops = table('DropGroupData', groups);

export const pictures = group('ui_pages', {
  platform_vip_banner: 'assets/res/ui/banner/platform_vip_banner.png',
});
export const words = pictureWords({ platform_vip_banner: '会员尊享' });

export const windowTitles = titles({
  QQVipShareView: '平台会员',
  QQVipSpecialView: '会员特惠',
  QQVipShareWindowView: '平台礼包',
});

export const texts = messages('平台会员', {
  platform_gift_gone: '礼包已领取，或尚不可领取',
  pvip_buy_btn_buy: '购 买',
  pvip_buy_btn_has_buy: '已购买',
  pvip_congratulate_msg: '恭喜少侠获得{$0}！',
  pvip_has_reward_msg: '此礼包已经领取过了',
  pvip_has_reward_vip_msg: '会员{$0}级礼包已经领取过了',
  pvip_remeber_get_reward_msg: '每日都有会员礼包，记得来领取',
  pvip_remember_tomorrow_msg: '明日还有好礼，记得再来',
  pvip_repeat_title: '重复领取',
  pvip_vip_gift_msg: '恭喜少侠获得会员{$0}级礼包！',
  welfarehall_get_fail: '领取失败',
});
