/*
 * Supplies the data for masters and apprentices: the invitation item and its market offer, waiting
 * times, graduation rewards and the apprentice's tasks. Parameters and tasks refer to the drop
 * groups in `prizes` by plain numbers, so an ID has to change in both places. The red points hang
 * below the mentor tab of the marriage window, except for one that is directly under 1.
 */
import { action } from '../actions';
import { coins, gold, item, jade } from '../drops';
import { goods } from '../goods';
import { Link } from '../pages';
import { market } from '../shop/offers';
import { messages, redPoints, table, titles } from '../table';
import { reds } from './marriage';

const [INGOT, TEACHING] = [1, 8];
/** ID of the item that players pay to invite an apprentice. */
const TOKEN = 332;
const DAY = 86_400;

/**
 * Codes 12_323 and 12_324 are below 12_322, which is below the tab, which in turn is below the
 * marriage icon.
 */
export const points = redPoints([
  { code: reds.mentors, under: reds.entry },
  { code: 12_322, under: reds.mentors },
  { code: 12_323, under: 12_322 },
  { code: 12_324, under: 12_322 },
  { code: 12_321, under: reds.mentors },
  { code: 12_326, under: reds.mentors },
  // Red points of the two places for a master's apprentices.
  { code: 12_327, under: 1, numType: 2, numTypeParam: '0:1' },
]);

export const materials = goods(99, [
  [
    TOKEN,
    '收徒帖',
    'scroll_mentor',
    4,
    '言明师门规矩，可收一名弟子。弟子的等级须低于师父的九成，且尚无师父。',
  ],
]);
/**
 * The offer has the same ID as the item, so `MENTOR_SHITU_MARKET_ID` can be `TOKEN`, too.
 */
export const offers = market([{ id: TOKEN, price: 50 }]);

/**
 * Times are in seconds: 172_800 for two days and 432_000 for five. The introduction states both in
 * words. The perfect variant costs 300 ingots and uses groups 7141 and 7143, the normal one 7142
 * and 7144.
 */
export const parameters = table('SystemParamData', {
  MENTOR_SEND_BAISHI_CD: 180,
  MENTOR_TUDU_LEAVE_TIME: 2 * DAY,
  MENTOR_SHIFU_LEAVE_TIME: 5 * DAY,
  MENTOR_SHITU_ITEM_ID: TOKEN,
  MENTOR_SHITU_MARKET_ID: TOKEN,
  MENTOR_PERFECT_COST: { money: { 1: { moneyType: INGOT, num: 300 } } },
  MENTOR_PERFECT_DROP_ID1: 7141,
  MENTOR_NORMAL_DROP_ID1: 7142,
  MENTOR_PERFECT_DROP_ID2: 7143,
  MENTOR_NORMAL_DROP_ID2: 7144,
});

const merit = (min: number) => coins(TEACHING, min);
export const prizes = table('DropGroupData', [
  { id: 7141, data: [item(103, 5), item(203, 3), merit(300), jade(100)] },
  { id: 7142, data: [item(102, 5), item(202, 3), merit(100)] },
  { id: 7143, data: [item(103, 5), item(TOKEN, 1), merit(500), gold(100_000)] },
  { id: 7144, data: [item(102, 5), merit(200), gold(30_000)] },
  // Rewards of the master when an apprentice completes a task
  { id: 7151, data: [merit(10)] },
  { id: 7152, data: [merit(20)] },
]);

/**
 * The master's reward defaults to group 7151 with 10 teaching coins. Harder tasks pass 7152 for
 * 20. `name` repeats the number in `condValue`, so the two must be changed together.
 */
const duty = (name: string, done: string, condValue: number, linkProcess: string, masterDropId = 7151) => ({
  ...{ name, condValue, linkProcess, masterDropId },
  condType: action(done),
  linkType: Link.OPEN_PANEL,
});
/**
 * IDs come from the position, so a task inserted in the middle renumbers those after it.
 * Completing all five once brings the master 70 teaching coins: three times 10 and twice 20.
 */
export const duties = table(
  'MentorTaskData',
  [
    duty('喂养灵宠3次', 'feedPet', 3, 'PetMainView'),
    duty('挑战材料副本2次', 'materialDungeon', 2, 'DungeonView:0'),
    duty('挑战试炼塔2次', 'tower', 2, 'DungeonView:2'),
    duty('击败个人首领1次', 'personalBoss', 1, 'DungeonView:1', 7152),
    duty('完成组队副本1次', 'teamDungeon', 1, 'CrossServerHallView:0', 7152),
  ].map((row, index) => ({ id: index + 1, ...row })),
);

export const windowTitles = titles({ FateMentorPracticeWindowView: '传功' });

/**
 * Rules such as two apprentices, two and five days, or nine tenths of the master's level are
 * written out in the texts and don't follow the parameters.
 */
export const texts = messages('师徒', {
  get_day: '{$0}天',
  mentor_send_time_limit: '拜师帖刚刚送出，稍候再发吧',
  mentor_tudi_full: '门下已有两名弟子',
  mentor_leave_master_msg: '用于圆满出师',
  fate_shoutu_success: '收徒之意已送达，静候佳音',
  fate_big_disciple_desc: '大弟子之位尚空',
  fate_small_disciple_desc: '小弟子之位尚空',
  common_introduction_FateMentorStackViewSkin:
    '广发拜师帖，静候名师；亦可持收徒帖，将求师之人收入门下。<br/>每人可拜一师，收两徒。师父每日可为弟子传功一次。<br/>弟子完成师门任务，师徒皆有所得。<br/>满两日弟子即可出师，满五日师父可请弟子离开。',
  // Chat message of a player who looks for a master
  mentor_seeks: '{0}（{1}级）诚心求师，{shouTu:1}收入门下{/shouTu}',
  // Messages that only the server sends
  mentor_sought: '拜师帖已广发江湖，静候名师',
  mentor_has_master: '对方已有师父',
  mentor_self_has_master: '你已有师父',
  mentor_not_possible: '现在还不能结为师徒',
  mentor_not_above: '弟子的等级须低于师父的九成',
  mentor_asked_already: '已经送过帖子了',
  mentor_not_asked: '这份收徒之意已经作罢',
  mentor_apprentice_gone: '弟子已不在门下',
  mentor_taught_already: '今日已传过功了',
  mentor_too_early: '时日未到，尚不能出师',
  mentor_too_early_to_part: '时日未到，还不能请弟子离开',
  mentor_bound: '新弟子已拜入你的门下',
  mentor_sent_away: '师父已请你离开师门，师徒缘尽',
});
