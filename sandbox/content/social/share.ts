/*
 * Defines small functions that reward players for actions such as sharing or following, with their
 * icons, red points, tasks and prizes. The IDs in `funcs` link the icons to the red points. The
 * share tasks and their prizes are both built from `shares`, and the position in that list
 * connects a task with its prize.
 */
import { item } from '../drops';
import { functions, group, messages, pictureWords, redPoints, table, titles } from '../table';

export const funcs = { favourites: 71_020, account: 71_030, guide: 71_050, desktop: 100_050, app: 100_051 };
const CITY = 2;
const SHARE_COIN = 26;

/** Table columns for icons at the side of the city. Each platform shows only some of these icons. */
const quiet = { level: 12, openLevel: undefined, at: 'cityLeft' as const, isShowType: [] };
/**
 * Where `at` differs from `quiet`, it must come after the spread, because the later property wins.
 * Placed before it, 'cityTop' would be replaced by 'cityLeft'.
 */
export const opening = functions([
  { id: funcs.favourites, name: '收藏有礼', picture: 'bookmarklet', order: 21, ...quiet },
  { id: funcs.account, name: '关注有礼', picture: 'heart-plus', order: 22, ...quiet },
  { id: funcs.guide, name: '操作指南', picture: 'open-book', order: 23, ...quiet, at: 'cityTop' },
  { id: funcs.desktop, name: '桌面有礼', picture: 'smartphone', order: 21, ...quiet },
  { id: funcs.app, name: '下载游戏', picture: 'cloud-download', order: 24, ...quiet, at: 'cityTop' },
]);

const collected = { playerPropList: ['collectAwardState', 'showDesktop'] };
const followed = { playerPropList: ['focusAwardState', 'focusBonus'] };
export const points = redPoints([
  { code: 10_010, under: CITY, funcIdList: [funcs.desktop] },
  { code: 11_000, under: 10_010, ...collected },
  { code: 11_001, under: 10_010, ...collected },
  { code: 10_012, under: CITY, funcIdList: [funcs.favourites] },
  { code: 11_200, under: 10_012, ...collected },
  { code: 10_011, under: CITY, funcIdList: [funcs.account] },
  { code: 11_100, under: 10_011, ...followed },
  { code: 11_101, under: 10_011, ...followed },
  { code: 10_024, under: CITY, funcIdList: [funcs.guide] },
  { code: 12_400, under: 10_024, playerPropList: ['guideAwardState'] },
]);

const DROPS = 73_970;
const shares = [1, 3, 10, 30];
/**
 * The third entry of `shares` becomes task 103 in group 3, with 10 as its condition and 73_972 as
 * its prize.
 */
export const tasks = table(
  'WeChatShareData',
  shares.map((condValue, index) => ({
    id: 101 + index,
    groupId: index + 1,
    dropId: DROPS + index,
    condValue,
    taskProcess: '累计分享江湖见闻 ',
  })),
);
/**
 * IDs must be counted like `dropId` above. Group 73_972 holds 3 of `SHARE_COIN` and 15 of item
 * 101.
 */
export const drops = table(
  'DropGroupData',
  shares.map((_, index) => ({
    id: DROPS + index,
    data: [item(SHARE_COIN, index + 1), item(101, 5 * (index + 1))],
  })),
);

/**
 * The keys are also the file names of the pictures, so a renamed key needs a renamed file.
 */
const banners = {
  desktop_banner: '一点即入江湖',
  favourite_banner: '收藏江湖',
  share_banner: '呼朋唤友',
  guide_page_1: '归途指引',
  guide_page_2: '随时归来',
};
export const pictures = group(
  'ui_pages',
  Object.fromEntries(Object.keys(banners).map(name => [name, `assets/res/ui/banner/${name}.png`])),
);
export const words = pictureWords(banners);

export const windowTitles = titles({
  DesktopAddWindowView: '下载游戏',
  DesktopShareWindowView: '桌面有礼',
  FavoriteShareView: '收藏有礼',
  FollowView: '关注有礼',
  OperationGuideView: '操作指南',
});

export const texts = messages('分享', {
  peerage_has_get_reward: '奖励已领取',
  share_gift_gone: '奖励已领取，或尚未达成',
  share_rests: '每小时只有一次分享可得分享币，稍后再来',
  share_day_over: '今日的分享币已经得满',
});
