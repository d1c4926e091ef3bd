/*
 * Describes a ranking in which the winner of a challenge takes the loser's place, with rewards by
 * rank every evening. `bands` divides the ranks once, and the position of a band links its row in
 * `ranks` to its group in `drops`. Victory and defeat have separate groups, which `encounters`
 * hands to other modules together with the settlement schedule and the reward row.
 */
import { cycles, hallPages } from '../activities/hall';
import { coins, gold, item, jade } from '../drops';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 61_020;
const SCENE_TYPE = 10;
const SETTLEMENT = 61_020;
const AWARDS = 2;
const DROPS = 72_000;
const [ARENA, ARENA_ITEM] = [10, 20];
const arena = (min: number) => coins(ARENA, min);

export const encounters = {
  funcId: FUNCTION,
  settlement: SETTLEMENT,
  awards: AWARDS,
  victory: DROPS,
  defeat: DROPS + 1,
} as const;

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'EncounterRoom',
    isShowBattleName: true,
    hpType: 1,
    quitUi: 'EncounterBattleStackView',
    winState: '2',
    failState: '2',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '江湖榜',
    picture: 'podium',
    level: 22,
    description: '江湖座次，拳脚上见分晓。',
  },
]);

export const times = schedules([
  { id: SETTLEMENT, desc: '江湖榜结算', hour: '21', minute: '0', duration: 60 },
]);

export const activity = table('ActivityMgrData', [
  {
    id: FUNCTION,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 12,
    res: 'arena~江湖榜',
    cycleList: [cycles.always],
    cycleDesc: '全天',
    textLink: 3,
    textLinkParam: 'EncounterBattleStackView',
    rules: '挑战榜上高手，胜者取而代之。<br/>每晚九点按排名结算。',
    showItems: [ARENA_ITEM, 102, 101],
  },
]);

/**
 * The bands must follow each other without gap or overlap, so that a rank matches exactly one of
 * them. `rank` is a label written by hand and must be changed together with `minNum` and `maxNum`.
 */
const bands = [
  { rank: '1', minNum: 1, maxNum: 1, worth: 10 },
  { rank: '2', minNum: 2, maxNum: 2, worth: 8 },
  { rank: '3', minNum: 3, maxNum: 3, worth: 7 },
  { rank: '4-10', minNum: 4, maxNum: 10, worth: 5 },
  { rank: '11-20', minNum: 11, maxNum: 20, worth: 3 },
  { rank: '21-40', minNum: 21, maxNum: 40, worth: 2 },
  { rank: '41以后', minNum: 41, maxNum: 9999, worth: 1 },
];
const BANDS = DROPS + 10;

/**
 * The rank rewards grow in proportion to `worth`. First place, with 10, gets 600 of ARENA, 20 of
 * item 101, 200_000 gold and 100 jade; ranks from 41 on get a tenth of that.
 */
export const drops = table('DropGroupData', [
  { id: DROPS, data: [arena(30), item(102, 1), gold(10_000)] },
  { id: DROPS + 1, data: [arena(10)] },
  ...bands.map(({ worth }, index) => ({
    id: BANDS + index,
    data: [arena(60 * worth), item(101, 2 * worth), gold(20_000 * worth), jade(10 * worth)],
  })),
]);

export const ranks = table('RankAwardData', [
  {
    id: AWARDS,
    datas: bands.map(({ rank, minNum, maxNum }, index) => ({ rank, minNum, maxNum, award: BANDS + index })),
  },
]);

/**
 * The introduction below repeats some of these values in words: a challenge returns every 1800
 * seconds, at most ten a day, and the sweep is open to the first 20 ranks. Change the text along
 * with them.
 */
export const parameters = table('SystemParamData', {
  ENCOUNTER_CHALLENGE_FREE_COUNT: 10,
  ENCOUNT_COUNT_TIME: 1800,
  ENCOUNT_REFLASH_COUNT: 10,
  ENCOUNTER_COUNT_INGOT_NUM: 20,
  ENCOUNTER_PURCHASE_MAX: 3,
  ENCOUNTER_MOP_RANK: 20,
  ENCOUNT_ROOM_TIMEOUT: 90,
});

export const points = redPoints([
  { code: 20_100, under: hallPages.daily, funcIdList: [FUNCTION] },
  { code: 20_104, under: 20_100 },
  { code: 20_105, under: 20_100, playerPropList: ['encounterCount'] },
  { code: 20_106, under: 20_104, playerPropList: ['encounterReward'] },
  { code: 20_107, under: 20_100, playerPropList: ['encounterCount', 'encounterRank', 'vipLevel'] },
]);

export const windowTitles = titles({
  EncounterBattleStackView: '江湖榜',
  EncounterBattleRewardWindow: '排名奖励',
  EncountBattleShopView: '购买挑战',
});

export const texts = messages('江湖榜', {
  arena_no_challenge_count: '免费挑战次数尚未用完',
  arena_purchase_max: '今日购买次数已用完',
  common_introduction_EncounterBattleStackViewSkin:
    '挑战榜上高手，胜者取而代之。<br/>挑战次数每半小时恢复一次，每日至多十次，亦可购买。<br/>名列前二十者，可扫荡榜上后来之人。<br/>每晚九点按排名结算奖励。',
  encounter_award_got: '奖励已领取，或尚未结算',
  encounter_battle_rank_txt: '第{$0}名',
  ladder_rival_fallen: '对手已失其位，少侠名次未变',
  encounter_gone: '对手的名次已变，请重新挑选',
  encounter_mop_rank_not_enough: '名次不足，尚不可扫荡',
  encounter_not_challenge_count: '挑战次数不足',
  encounter_not_rank: '未上榜',
});
