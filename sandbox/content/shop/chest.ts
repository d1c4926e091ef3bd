/*
 * Defines a feature in which players open a limited number of boxes each day and earn rewards for
 * totals, friends and invitations. Rewards are registered while the tables are built: `drop` adds
 * a group to the shared list `groups` and returns its ID for the table that needs it. `drops`
 * exports this list, so it has to come after everything that calls `drop`.
 */
import type { DropEntry } from '#data/tables';
import { gold, item, jade } from '../drops';
import { functions, group, messages, pictureWords, redPoints, table, titles } from '../table';

const CHEST = 71_060;
const CITY = 2;

export const opening = functions([
  {
    id: CHEST,
    name: '江湖宝匣',
    picture: 'locked-chest',
    level: 20,
    description: '分享江湖见闻，每日可开十五个宝匣。',
    at: 'cityTop',
    order: 20,
    isShowType: [],
  },
]);

export const points = redPoints([
  {
    code: 10_019,
    under: CITY,
    funcIdList: [CHEST],
    playerPropList: ['shareBonus', 'sopenBox', 'sopenAddBox', 'scdOverTime'],
  },
]);

/**
 * Boxes use the drop IDs 73_901 to 73_915. With 20 boxes, the last ID would be 73_920, which
 * already belongs to the first total.
 */
const BOXES = 15;
/**
 * ID of the first drop group for each kind of reward: daily boxes, number of opened boxes, friends, friends' levels and
 * invitations.
 */
const DROPS = { box: 73_900, total: 73_920, friends: 73_930, upgrades: 73_940, invites: 73_950 };
/**
 * Filled by `drop` while the module loads. It doesn't check for duplicate IDs, so the ranges in
 * `DROPS` must stay apart.
 */
const groups: { id: number; data: DropEntry[] }[] = [];
const drop = (id: number, ...data: DropEntry[]): number => {
  groups.push({ id, data });
  return id;
};
const range = (count: number) => Array.from({ length: count }, (_, index) => index + 1);

/** Drop groups of the boxes that a player can open each day, by number. Every fifth box contains better items. */
const boxes = range(BOXES).map(number => [
  number,
  number % 5
    ? drop(DROPS.box + number, item(101, 2 + number), gold(1000 * number))
    : drop(DROPS.box + number, item(102, number), item(103), jade(2 * number)),
]);
/**
 * Pairs of a number of opened boxes and a drop ID. The ID follows the position: 5 boxes give
 * 73_920 and 240 boxes give 73_925.
 */
const totals = [5, 15, 30, 60, 120, 240].map((total, index) => [
  total,
  drop(DROPS.total + index, jade(10 * (index + 1)), item(102, 5 * (index + 1)), item(105, index + 1)),
]);

/**
 * `Object.fromEntries` turns the pairs into objects with the number of boxes as the key. The limit
 * and the daily rewards both follow `BOXES`, so each box that can be opened has a reward.
 */
export const rules = table('SystemParamData', {
  SHARE_OPEN_AWARD: Object.fromEntries(totals),
  SHARE_OPEN_LIMIT: BOXES,
  SHARE_SEND_AWARD: Object.fromEntries(boxes),
  SHARE_RECHARGE_AWARD_RATE: 0.1,
  SHARE_IVITE_MAX_LIMIT: 500,
});

const FAME = 4;
/**
 * Each later place gets 10 more: `places(50)` runs from 60 for the first to 110 for the sixth.
 */
const places = (num: number) =>
  range(6).map(place => ({ num: place, money: { type: FAME, num: num + 10 * place } }));
/** Returns the rewards for 1 to `count` friends. Only every `each`-th friend gives a reward. */
const steps = (first: number, count: number, each = 2) =>
  range(count).map(number =>
    number % each ? null : { dropId: drop(first + number, jade(5 * number), item(101, 3 * number)) },
  );

/**
 * `steps` keeps `null` for numbers without a reward, so that the position in the list still tells
 * the number. Six friends give rewards at 2, 4 and 6, with the IDs 73_932, 73_934 and 73_936. With
 * `each` = 1, all ten invitations give one.
 */
export const shares = table('ShareData', [
  { id: 1, lv: 20, data: places(50), num: steps(DROPS.friends, 6) },
  { id: 2, num: steps(DROPS.invites, 10, 1) },
  { id: 3, lv: 40, data: places(100), num: steps(DROPS.upgrades, 6) },
]);
export const drops = table('DropGroupData', groups);

export const pictures = group('ui_pages', {
  chest_banner: 'assets/res/ui/banner/chest_banner.png',
  chest_friend_1: 'assets/res/icon/head/head_chest_1.png',
  chest_friend_2: 'assets/res/icon/head/head_chest_2.png',
});
export const words = pictureWords({ chest_banner: '分享开宝匣' });

export const windowTitles = titles({
  'TreasureChestView:0': '江湖宝匣',
  'TreasureChestView:1': '好友助力',
  'TreasureChestView:2': '好友升级',
  'TreasureChestView:3': '邀请有礼',
  'TreasureChestView:4': '充值返利',
});

export const texts = messages('宝匣', {
  chest_box_gone: '宝匣尚未备好，请先邀请好友',
  chest_gone: '奖励已领取，或尚未达成',
  chest_resting: '请稍后再邀请',
  chest_today_over: '今日宝匣已全部开启',
  no_reward: '暂无奖励',
  share_cumulative_total: '累计开启{$0}个',
  share_help_title: '虚位以待·{$0}',
  share_invite_title: '邀请{$0}位好友',
  share_open_day_desc: '今日已开启 {$0}/{$1}',
  share_progress_green: '{color:#1d8a4c}{$0}/{$1}{/color}',
  share_progress_red: '{color:#c0392b}{$0}/{$1}{/color}',
  share_remaining_time: '{$0}后可再次邀请',
});
