/*
 * Describes the ranking feature as table rows: its entry in the city, the rankings with a daily
 * act of worship, the red points and the texts. The number 70_030 ties the rows together. It is
 * the ID of the function, to which the red points refer, and also of the daily period, to which
 * `worship` refers.
 */
import { functions, group, messages, redPoints, table, titles } from '../table';

const CITY = 2;
const DAILY = 70_030;

export const opening = functions([
  {
    id: 70_030,
    name: '排行榜',
    picture: 'laurels-trophy',
    level: 10,
    description: '群雄并起，且看谁主沉浮。',
    isShowType: [],
    at: 'cityFoot',
    order: 50,
  },
]);

/** Rankings in the ranking window. `name` is also the name of the ranking on the server. */
export const rankings = table('RankData', [
  { id: 1, name: 'ability', desc: '战力榜', rankDesc: '', showInUI: true },
  { id: 2, name: 'level', desc: '等级榜', rankDesc: '{$0}级', showInUI: true },
  { id: 3, name: 'mainRound', desc: '关卡榜', rankDesc: '第{$0}关', showInUI: true },
]);

/**
 * Starts a period each day at 0:00. It lasts 86,400 seconds (24 × 60 × 60), so it ends exactly
 * when the next one begins.
 */
export const periods = table('CycleData', [
  {
    id: DAILY,
    crontab: {
      year: '*',
      month: '*',
      day: '*',
      week: '*',
      hour: '0',
      minute: '0',
      openDays: '*',
      combineDays: '*',
    },
    duration: 86_400,
    desc: '膜拜每日重置',
  },
]);

export const worship = table('SystemParamData', {
  RANK_WORSHIP_NUM_MAX: 1,
  RANK_RESET_CYCLE_ID: DAILY,
  RANK_WORSHIP_GOLD: '5000',
  RANK_WORSHIP_EXP: '2000',
});

const eachRanking = { numType: 3, numTypeParam: 'RankData.name' };
/**
 * Each `under` is the code of another row or `CITY`: 11_302 leads through 11_301 and 10_013 to the
 * city.
 */
export const points = redPoints([
  { code: 10_013, under: CITY, funcIdList: [70_030] },
  { code: 11_300, under: 10_013, funcIdList: [70_030], playerPropList: ['vipLevel'] },
  { code: 11_301, under: 10_013, funcIdList: [70_030], ...eachRanking },
  { code: 11_302, under: 11_301, funcIdList: [70_030] },
]);

export const pictures = group('ui_pages', {
  exp: 'assets/res/ui/common/currency_exp.png',
  ...Object.fromEntries(
    [1, 2, 3].map(rank => [`word_rank_${rank}`, `assets/res/ui/common/word_rank_${rank}.png`]),
  ),
});

export const windowTitles = titles({ RankingInterfaceBottomView: '排行榜' });

export const texts = messages('排行', {
  un_rank: '未上榜',
  worship_limit: '今日已膜拜过了',
  worship_no_object: '榜上无人可拜',
  worship_success: '膜拜成功',
});
