import { hallPages } from '../activities/hall';
import { prizes } from '../bosses/shared';
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import type { Mood } from '../stages';
import { functions, messages, redPoints, schedules, table, titles } from '../table';
import { ofMembers } from './hall';

const FUNCTION = 70_016;
const SCENE_TYPE = 101;
const AWARDS = 7_204_000;
const TIERS = 7_204_100;
/** Seconds for which each beast stays. */
const STAY = 3300;
const FIGHT = 180;
const hours = (first: number) => Array.from({ length: 12 }, (_, index) => first + 2 * index).join();

interface Beast {
  readonly id: number;
  readonly name: string;
  readonly heroId: number;
  readonly map: Mood;
  readonly cycleId: number;
}
export const guildBeasts = named<Beast>(7_001_601, [
  { id: 1, name: '护山青龙', heroId: 3002, map: 'lake', cycleId: 70_016 },
  { id: 2, name: '浴火朱雀', heroId: 3003, map: 'lava', cycleId: 70_017 },
]);
/** Duration of a fight, in seconds. */
export const beastFight = { seconds: FIGHT } as const;

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'PartyRoom',
    isShowBattleName: true,
    quitUi: 'GuildBeastView',
    // Lists the rewards in the result window after a defeat, too.
    failState: '2',
  },
]);

export const times = schedules(
  guildBeasts.map(({ cycleId, name }, index) => ({
    id: cycleId,
    desc: name,
    hour: hours(index),
    minute: '0',
    duration: STAY,
  })),
);

export const opening = functions([
  {
    id: FUNCTION,
    name: '帮会神兽',
    picture: 'egyptian-bird',
    level: 41,
    description: '神兽苏醒之时，全帮上下合力迎战。',
    // The link opens the guild's window, because the window of the beasts is empty while no beast is present.
    linkProcess: 'GuildView',
  },
]);

export const activity = table('ActivityMgrData', [
  {
    id: 61,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 6,
    res: 'dragon~帮会神兽',
    cycleList: guildBeasts.map(({ cycleId }) => cycleId),
    cycleDesc: '每个整点苏醒',
    textLink: 3,
    textLinkParam: 'GuildBeastView',
    rules: '神兽每个整点苏醒，停留五十五分钟。<br/>帮众伤害累计达标，参战者皆有赏；个人伤害排名另有奖励。',
    showItems: [322, 103, 102],
  },
]);

/** ID of the chest that each damage reward contains. The window shows this chest as a picture of the reward. */
const CHEST = 402;
const damages = [50_000, 200_000, 600_000, 1_500_000, 4_000_000];
/** Ranges of ranks with the same reward. Guilds are small, so all ranks from 4 on get the same. */
const RANGES = [
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 999],
] as const;
const awards = guildBeasts.map(({ id }) => prizes(1100 + id, AWARDS + 10 * id, 6 + 2 * id, RANGES));
export const rankAwards = table(
  'RankAwardData',
  awards.map(({ row }) => row),
);
export const drops = table('DropGroupData', [
  ...awards.flatMap(({ groups }) => groups),
  ...damages.map((_, tier) => ({
    id: TIERS + tier,
    data: [
      item(CHEST, 1 + Math.floor(tier / 2)),
      tier < 3 ? item(321, 3 + 3 * tier) : item(322, 2 * tier - 3),
      gold(10_000 * (tier + 1)),
      jade(10 * (tier + 1)),
    ],
  })),
]);

export const beasts = table(
  'GuildBoss',
  guildBeasts.map(({ id, name, guiseId, cycleId }) => ({
    ...{ id, bossName: name, heroRes: guiseId, cycleId, rankAward: 1100 + id, timeLimit: FIGHT },
    datas: damages.map((normDamage, tier) => ({
      normDamage,
      normAward: TIERS + tier,
      level: tier + 1,
      name: '神兽宝匣',
    })),
  })),
);

export const parameters = table('SystemParamData', {
  PARTY_BOSS_USER_CHALLEGE_NUM: 3,
  PARTY_BOSS_BUY_COUNT: Object.fromEntries(
    Array.from({ length: 10 }, (_, index) => [index + 1, { type: 2, number: 20 * (index + 1) }]),
  ),
});

export const points = redPoints([
  { code: 20_610, under: [20_501, hallPages.timed], funcIdList: [FUNCTION], ...ofMembers },
]);

/** Panel with the guild's total damage during the fight. */
export const interfaceParts = table('HomeItemData', [
  {
    id: 2022,
    key: 'GuildBeastHomeView',
    createNew: true,
    parent: 'itemGroup2',
    scenes: [SCENE_TYPE],
    showType: { main: 1, other: 1 },
    // Position between the ranking on the left and the boss's speech on the right.
    layout: '{type:2,bottom:134,left:104}',
  },
]);

export const windowTitles = titles({
  GuildBeastView: '帮会神兽',
  GuildBeastBuyCountView: '购买次数',
  GuildBeastRewardView: '神兽奖励',
  GuildBeastResultView: '神兽战报',
});

export const texts = messages('帮会神兽', {
  common_introduction_GuildBeastViewSkin:
    '神兽每个整点苏醒，停留五十五分钟。<br/>帮众对它造成的伤害累计达到一档，参战者皆得宝匣。<br/>个人伤害排名的奖励以信件奉上。',
  party_boss_buy_count_not_enough: '挑战次数尚满，无需购买',
  party_boss_count_insufficient: '挑战次数不足',
  party_boss_home_view_damage: '累计伤害{$0}可得{$1}{$2}',
  party_boss_not_opened: '神兽尚未苏醒',
  party_boss_rank_format: '伤害 {$0}',
  party_boss_reward_text: '还差{$0}伤害，参战者可得{$1}',
  party_boss_top_reward_text: '参战者已得最高奖励：{$0}',
  party_boss_total_damage_num: '全帮伤害 {$0}',
});
