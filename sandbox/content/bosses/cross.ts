/*
 * Sets up a timed battle in which parties from several servers fight a guard and then a boss in a
 * shared city. `crossBosses` supplies the NPCs of the city, and the parameters name which of them
 * is the guard and which the boss. The `CrossBossData` row ties together the city, the waiting
 * times and the rewards, and it refers to drop groups by ID. The schedule, the hall entry and the
 * panels are linked by the same constants, so an ID must be changed at its constant.
 */
import { hallPages } from '../activities/hall';
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import { Link } from '../pages';
import { townOf } from '../stages';
import { functions, messages, redPoints, schedules, table, titles } from '../table';
import { lifeAt } from './shared';

/**
 * Serves as the ID of both the function and the schedule, so `cycleList` in the activity row uses
 * it too.
 */
const FUNCTION = 70_014;
/**
 * `CITY` is a room ID, a city ID and a scene ID at once. The room row, the city row and the first
 * panel all rely on this.
 */
const [CITY, ROOM, DUEL] = [302, 107, 102];
const [GUARD, BOSS] = [100_100, 100_110];
const TERMS = 1000;
const ACTIVITY = 1002;
/**
 * `RULES` tells players about this minute in words, so the text must follow a change here.
 */
const WAIT = 60;
/**
 * Used in the row as well as in the message `cross_boss_fallen`, so these two stay in step.
 */
const RELIVE = 30;

/** The guard and the boss, with their positions in the city. */
export const crossBosses = named(7_001_401, [
  { npcId: GUARD, name: '镇渊鬼王', heroId: 3001, level: 40, health: 160 * lifeAt(40), x: 760, y: 1150 },
  { npcId: BOSS, name: '九渊青蛟', heroId: 3002, level: 50, health: 400 * lifeAt(50), x: 1180, y: 1190 },
]);

/**
 * 3000 seconds are 50 minutes, so a run lasts from minute 5 to minute 55. `cycleDesc` states the
 * same by hand.
 */
export const times = schedules([{ id: FUNCTION, desc: '九渊斩蛟', minute: '5', duration: 3000 }]);

export const rooms = table('RoomData', [
  { id: CITY, roomName: 'CrossBossCity', canEnterRoom: [ROOM, DUEL], quitUi: 'CrossServerBossStackView' },
  { id: ROOM, roomName: 'CrossBossRoom', isShowBattleName: true, quitUi: 'CrossServerBossStackView' },
]);
export const cities = table('CitySceneData', [{ id: CITY, mapId: townOf('storm'), battleType: [2] }]);
export const npcs = table(
  'NpcData',
  crossBosses.map(({ npcId, name, guiseId }) => ({
    ...{ id: npcId, npcName: name, guiseId },
    ...{ type: 1, battleId: 1, canBeAttack: true },
  })),
);

/**
 * `PLACES` is the first ID of a series with one group for each entry of `ranges`, here 85_910 to
 * 85_913.
 */
const [GUARDED, FELLED, LAST_BLOW, PLACES] = [85_900, 85_901, 85_902, 85_910];
/**
 * First rank, last rank and worth. The ranges must not overlap. No entry covers ranks after 10.
 */
const ranges = [
  [1, 1, 10],
  [2, 2, 7],
  [3, 3, 5],
  [4, 10, 3],
] as const;
/**
 * Place rewards grow with worth: ranks 4 to 10, at worth 3, get 3 of item 103, 9 of item 102,
 * 60,000 gold and 36 jade.
 */
export const drops = table('DropGroupData', [
  { id: GUARDED, data: [item(102, 4), item(101, 8), gold(20_000)] },
  { id: FELLED, data: [item(103, 2), item(102, 8), gold(50_000), jade(30)] },
  { id: LAST_BLOW, data: [item(103, 6), jade(100)] },
  ...ranges.map(([, , worth], index) => ({
    id: PLACES + index,
    data: [item(103, worth), item(102, 3 * worth), gold(20_000 * worth), jade(12 * worth)],
  })),
]);
/** Rewards for the fights against the guard and the boss. They are the same for all ranks. */
export const awards = table(
  'RankAwardData',
  [GUARDED, FELLED].map(award => ({ id: award, datas: [{ minNum: 1, maxNum: 9999, award }] })),
);

/**
 * `items` takes its drop IDs from the same index in `ranges` as the groups above, so the order of
 * that list links rank and reward.
 */
export const terms = table('CrossBossData', [
  {
    id: TERMS,
    name: '九渊青蛟',
    cityId: CITY,
    startCountdowns: WAIT,
    pkTime: 120,
    exitCountdown: 30,
    reliveCd: RELIVE,
    ...{ killerDropId: LAST_BLOW, showGuardReward: GUARDED, showBossReward: FELLED },
    ...{ moneyType: 2, money: 10 },
    partyLevel: 1,
    items: ranges.map(([startRank, endRank], index) => ({ startRank, endRank, dropId: PLACES + index })),
  },
]);
export const parameters = table('SystemParamData', {
  CROSS_BOSS_ID: TERMS,
  CROSS_BOSS_ACTIVITY_ID: ACTIVITY,
  CROSS_BOSS_NPC_ID: GUARD,
  CROSS_BOSS_NPC_ID2: BOSS,
});

export const opening = functions([
  {
    id: FUNCTION,
    name: '九渊斩蛟',
    picture: 'sea-serpent',
    level: 56,
    description: '各服帮会齐聚九渊，共斩青蛟。',
  },
]);
export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 20,
    res: 'dragon~九渊斩蛟',
    cycleList: [FUNCTION],
    cycleDesc: '每小时第5分开启，历时50分钟',
    crossLabel: true,
    textLink: Link.OPEN_PANEL,
    textLinkParam: 'CrossServerBossStackView',
    rules: '九渊之中，鬼王守关，青蛟在后。<br/>各服帮会以伤害论功，最后一击另有重赏。',
    showItems: [103, 102, 101],
  },
]);

export const points = redPoints([
  { code: 20_201, under: hallPages.timed, funcIdList: [FUNCTION] },
  { code: 20_204, under: 20_201, playerPropList: ['partyId'] },
]);

/**
 * Shared by two panels that differ in ID, scene and distance from the top.
 */
const panel = {
  key: 'CrossServerBossMain',
  createNew: true,
  parent: 'itemGroup2',
  showType: { other: 1 },
};
export const homeItem = table('HomeItemData', [
  { ...panel, id: 1050, scenes: [CITY], layout: '{type:1,top:150,left:12}' },
  // In fights, the panel is below the health of the boss.
  { ...panel, id: 1051, scenes: [ROOM], layout: '{type:1,top:290,left:12}' },
]);

export const windowTitles = titles({
  CrossServerBossStackView: '九渊斩蛟',
  CrossServerBossHurtRank: '帮会排名',
  CrossServerBossRewardView: '青蛟奖励',
  CrossServerBossPlayerInfoView: '侠士',
});

/**
 * Both windows show this text, through two message keys.
 */
const RULES =
  '开启一分钟后方可出手。先破鬼王，方能挑战青蛟。<br/>倒下后稍待即可复活，也可花费绑定元宝立即复活。<br/>落幕时，各帮依总伤害排名，以信件奉上奖励。';
export const texts = messages('九渊斩蛟', {
  battle_target_disappear: '对方已离开此地',
  common_activity_open_remain_time: '距开启 ',
  common_ingot_not_enough: '元宝不足',
  common_introduction_CrossServerBossMainSkin: RULES,
  common_introduction_CrossServerBossStackViewSkin: RULES,
  cross_boss_activity_no_start: '战斗尚未开始',
  cross_boss_guard_lives: '鬼王未除，无法接近青蛟',
  cross_boss_guard_reward: '鬼王奖励',
  cross_boss_last_kill_reward: '最后一击',
  cross_boss_open_time: '开战倒计时 ',
  cross_boss_fallen: `倒下后${RELIVE}秒内不可再入`,
  cross_boss_over: '此役已毕，下次再来吧',
  cross_boss_party_level_limit: '加入帮会后方可参战',
  cross_boss_rate_drop_reward: '青蛟奖励',
  cross_boss_lying: '伤势未愈，还需稍候',
  cross_boss_standing: '少侠并未倒下',
});
