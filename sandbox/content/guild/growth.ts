/*
 * Defines what makes a guild and its members stronger: donations, offerings, skills and daily
 * activity, with the rewards for them. Most parts only build tables, but the loop over the guild
 * levels changes the rows of `hall.ts` in place while this module loads. Code that needs the
 * columns for offerings, tasks or skills must therefore run after this module has been loaded.
 * Rewards are linked by drop group IDs, which appear as plain numbers in several tables.
 */
import type { Row } from '#data/tables';
import { action } from '../actions';
import { coins, item } from '../drops';
import type { Gains } from '../gains';
import { effects } from '../goods';
import { Link } from '../pages';
import { itemIcon, messages, redPoints, table } from '../table';
import { levels as guildLevels, ofMembers, reds } from './hall';

/**
 * Currency that several prizes pay out. The red point of the skills watches it, so that it can
 * react when the amount changes.
 */
const CONTRIBUTION = 6;
const [INGOT, BOUND_INGOT, GOLD] = [1, 2, 3];
/**
 * The red point 20522 in `hall.ts` lists the same subtype as a plain number, so both must change
 * together.
 */
const DONATION = 21;

export const points = redPoints([
  { code: 20_507, under: reds.offering, ...ofMembers },
  { code: 20_508, under: reds.offering, numType: 2, numTypeParam: '1:3', ...ofMembers },
  { code: 20_510, under: reds.skills, currencyList: [CONTRIBUTION], ...ofMembers },
  { code: 20_513, under: reds.activity, ...ofMembers },
  { code: 20_514, under: reds.activity, ...ofMembers },
]);

/**
 * `worth` goes into both the description and `misc`, so the text can't differ from the stored
 * value.
 */
const donation = (id: number, name: string, picture: string, color: number, worth: number) => ({
  id,
  name,
  type: 1,
  subType: DONATION,
  color,
  icon: itemIcon(picture),
  desc: `捐给帮会，可得${worth}点帮会贡献。`,
  listType: 1 as const,
  displayInBag: true,
  isBatch: true,
  useEffect: effects.donation,
  misc: [worth],
  gainSource: [9],
});
/**
 * The other guild files repeat these IDs as plain numbers in their rewards, prices and red points.
 * A changed ID must be changed there too.
 */
export const donations = table('ItemData', [
  donation(321, '帮会米粮', 'bag_rice', 2, 20),
  donation(322, '帮会军械', 'sword_crossed', 3, 60),
  donation(323, '帮会藏宝', 'treasure', 5, 200),
]);

/**
 * `sacrifice` counts towards the boxes of the guild levels, the last of which needs 180. At 40
 * each, that takes five offerings of bound ingots; at 15 each, twelve offerings of gold.
 */
export const offerings = table('SystemParamData', {
  PARTY_DONATE: {
    ingot: { moneyType: INGOT, num: 50, exp: 100, contri: 200, sacrifice: 180 },
    bindIngot: { moneyType: BOUND_INGOT, num: 50, exp: 40, contri: 80, sacrifice: 40 },
    money: { moneyType: GOLD, num: 20_000, exp: 15, contri: 30, sacrifice: 15 },
  },
});

const [ORE, FINE_ORE, PILL, POTION, CHEST] = [101, 102, 104, 201, 402];

/**
 * The groups 7001 to 7003 belong to the offering boxes, 7011 to 7014 to `activityRewards`, 7021
 * and 7022 to the guild levels and 7031 to `activityLevels`. Group 7041 is the `openReward` in
 * `hall.ts`.
 */
export const prizes = table('DropGroupData', [
  { id: 7001, data: [coins(GOLD, 5000), item(321, 2), item(ORE, 5)] },
  { id: 7002, data: [coins(GOLD, 10_000), item(321, 3), item(FINE_ORE, 3)] },
  { id: 7003, data: [coins(BOUND_INGOT, 20), item(322, 1), item(CHEST, 1)] },
  // Rewards for the activity points of a day
  { id: 7011, data: [coins(GOLD, 5000), item(POTION, 1)] },
  { id: 7012, data: [coins(CONTRIBUTION, 30), item(PILL, 3)] },
  { id: 7013, data: [coins(CONTRIBUTION, 60), item(321, 2)] },
  { id: 7014, data: [coins(BOUND_INGOT, 20), item(322, 1)] },
  // Rewards in the guild's city
  { id: 7021, data: [coins(GOLD, 8000), coins(CONTRIBUTION, 40)] },
  { id: 7022, data: [coins(GOLD, 5000), coins(CONTRIBUTION, 30), item(PILL, 2)] },
  // Rewards for a new activity level, and for unlocking guilds
  { id: 7031, data: [coins(CONTRIBUTION, 100), item(322, 1)] },
  { id: 7041, data: [item(321, 3), item(322, 1)] },
]);

type GuildRow = Row<'PartyData'>;

/** Adds the columns for offerings, tasks and skills to the levels of guilds. */
for (const row of guildLevels.rows as GuildRow[]) {
  // `memberNum` must already be in the row, as it also limits the number of offerings. Guild level
  // 3 gets skills up to level 15, 24 offerings, 6000 `killExp` and 4500 `pickExp`.
  const { lv } = row;
  Object.assign(row, {
    maxSkillLv: 5 * lv,
    killDropId: 7021,
    killExp: 2000 * lv,
    pickDropId: 7022,
    pickExp: 1500 * lv,
    sacrificeMaxNum: 240,
    sacrificeMaxTimes: row.memberNum,
    // The required values are the same at each guild level. Otherwise, a new level could close a box that was already
    // open. One offering of ingots opens all boxes.
    reward: [7001, 7002, 7003].map((reward, box) => ({ value: 60 * (box + 1), reward })),
  } satisfies Partial<GuildRow>);
}

/**
 * Equals `maxSkillLv` of the highest guild level, 5 * 10. If guilds get more levels, this must
 * grow too, or the limit would exceed the last level of a skill.
 */
const SKILL_LEVELS = 50;
/**
 * The gains are those of one skill level. A skill's ID is its position, so inserting one in the
 * middle would renumber those after it.
 */
const skills: readonly (readonly [name: string, picture: string, gains: Gains, note: string])[] = [
  ['铁骨', 'body', { baseHp: 120 }, '熬筋锻骨，生命随之增长。'],
  ['破锋', 'sword', { basePa: 10 }, '出手更重，攻击随之增长。'],
  ['磐石', 'shield', { basePd: 7 }, '守如磐石，防御随之增长。'],
  ['鹰眼', 'eye', { hit: 3 }, '目力过人，命中随之增长。'],
  ['流云', 'wind', { parry: 3 }, '卸力如云，格挡随之增长。'],
  ['惊雷', 'thunder', { critical: 3 }, '一击如雷，暴击随之增长。'],
  ['定风', 'mountain', { resilience: 3 }, '处变不惊，韧性随之增长。'],
  ['穿云', 'arrow', { penetration: 3 }, '箭透重甲，破甲随之增长。'],
];

/**
 * Multiplies each gain: `{ baseHp: 120 }` with 3 becomes one entry for `baseHp` with 360.
 */
const given = (gains: Gains, times: number) =>
  Object.entries(gains).map(([property, gain]) => ({ property, num: gain * times }));

/**
 * `prop` holds the total for a level, not the increase over the one before. The cost rises from 10
 * for level 1 to 255 for level 50, which makes 6625 for a whole skill.
 */
export const skillRows = table(
  'PartySkillData',
  skills.map(([name, picture, gains, note], index) => ({
    id: index + 1,
    name,
    icon: `resource/assets/res/icon/skill/skill_${picture}.png`,
    note,
    skill: Array.from({ length: SKILL_LEVELS }, (_, level) => ({
      lv: level + 1,
      prop: given(gains, level + 1),
      cost: 10 + 5 * level,
    })),
  })),
);

const RANKS = ['新晋', '可靠', '活跃', '得力', '骨干', '栋梁', '砥柱', '功臣', '元勋', '传奇'];
/**
 * Level 1 needs 60 points and has no reward group; level 10 needs 600 and gives ten times the
 * gains of level 1.
 */
export const activityLevels = table(
  'PartyActiveLevelData',
  RANKS.map((name, index) => ({
    id: index + 1,
    name,
    needActiveNum: 60 * (index + 1),
    rewardId: index ? 7031 : 0,
    prop: given({ baseHp: 200, basePa: 16, basePd: 10 }, index + 1),
  })),
);

export const activityRewards = table('PartyDayActiveRewardData', [
  { id: 1, needActiveNum: 20, reward: 7011 },
  { id: 2, needActiveNum: 50, reward: 7012 },
  { id: 3, needActiveNum: 80, reward: 7013 },
  // Players can earn 100 activity points even if a low guild level prevents upgrades of guild skills.
  { id: 4, needActiveNum: 100, reward: 7014 },
]);

const duty = (
  name: string,
  taskDesc: string,
  done: string,
  activeNum: number,
  maxNUM: number,
  way: string,
) => ({
  ...{ name, taskDesc, activeNum, maxNUM },
  taskType: action(done),
  textLink: Link.OPEN_PANEL,
  textLinkParam: way,
  textLinkClose: ['GuildActivityMainView'],
});
/**
 * All tasks together yield 130 points. Without the 30 for guild skills, exactly 100 remain, which
 * is what the last daily reward needs; lowering another task would put it out of reach for guilds
 * that can't upgrade skills. The number after the colon in a link selects a tab, as in the window
 * titles of `hall.ts`.
 */
export const duties = table(
  'PartyTaskData',
  [
    duty('焚香祭祀', '在帮会祭祀一次', 'offer', 20, 1, 'GuildView:1'),
    duty('慷慨解囊', '向帮会捐献物资', 'donate', 10, 3, 'GuildDonateWindowView'),
    duty('勤修苦练', '提升帮会技能', 'guildSkill', 10, 3, 'GuildView:3'),
    duty('独战群魔', '挑战个人首领', 'personalBoss', 10, 2, 'DungeonView:1'),
    duty('筹集物资', '挑战材料副本', 'materialDungeon', 10, 3, 'DungeonView:0'),
  ].map((row, index) => ({ id: index + 1, ...row })),
);

/**
 * Two limits have their own messages: `party_skill_cur_max` is for the limit set by the guild's
 * level, `party_skill_max` for a skill that can't rise further at all.
 */
export const texts = messages('帮会成长', {
  party_skill_cur_max: '已达帮会等级所限',
  party_skill_max: '此技能已至顶峰',
  party_skill_not_exist: '帮会还不能传授此技能',
  party_contri_notenough: '帮会贡献不足',
  party_active_no_enough: '活跃度不足',
  party_active_reward_msg: '活跃度达到{$0}',
  party_activity_lv_msg: '活跃等级{$0}级',
  party_task_one_finish: '用于一键完成',
  party_task_reset_tip: '今日重置次数已用完',
  task_money_not_enough: '货币不足，无法重置',
  party_sacrifice_god_num: '今日已经祭祀过了',
  party_sacrifice_max_times: '今日帮会祭祀次数已满',
  party_donate_action: '用于帮会祭祀',
  party_donation_no_enough: '{$0}不足',
  party_exp_value: '帮会经验+{$0}',
  party_contri_value: '帮会贡献+{$0}',
  party_sacrifice_value: '祭祀值+{$0}',
  common_item_num_txt: '{$0} x{$1}',
  party_box_closed: '祭祀值还不够',
  party_nothing_to_claim: '没有可领取的奖励',
});
