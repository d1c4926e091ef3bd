/*
 * Sets up two hourly wars in which three camps fight over ten nodes on one map, all as rows for
 * data tables. `nodes` is built once and feeds both rows of `wars`; the second row changes only
 * the attack rule and the holding time. A war points to its activity through `activityId`, and the
 * activity to its schedule and function through `cycleList` and `funcId`, so these numbers must
 * change together. Rewards for nodes and for camp ranks end up in the same `drops` table.
 */
import { crossings, field } from '../../art/scenery/field';
import { mapHeight, mapWidth, tileSize } from '../../art/scenery/plane';
import { hallPages } from '../activities/hall';
import { prizes } from '../bosses/shared';
import { gold, item, jade } from '../drops';
import { functions, group, messages, redPoints, schedules, table, titles } from '../table';

const CITY = 303;
const FIGHT = 109;
const FUNCTION = 62_070;
const CAPTURE = 62_071;
const MAP = 40;
const SCENERY = 4000;
const EXEC_FUNCTION = 16;

/**
 * The first war runs from minute 0 to minute 50, the second from minute 10 to minute 55, so they
 * overlap for 40 minutes. `cycleDesc` in `activities` repeats these times as plain text and must
 * follow a change here.
 */
export const times = schedules([
  { id: FUNCTION, desc: '三营争锋', minute: '0', duration: 3000 },
  { id: CAPTURE, desc: '夺城之战', minute: '10', duration: 2700 },
]);

export const rooms = table('RoomData', [
  { id: CITY, roomName: 'ThreeCity', canEnterRoom: [FIGHT] },
  { id: FIGHT, roomName: 'ThreeRoom', isShowBattleName: true, hpType: 2 },
]);

export const map = table('MapData', [
  {
    id: MAP,
    sceneMap: 'war',
    mapWide: mapWidth,
    mapHeight,
    roadTop: 150,
    roadFloor: 1260,
    music: 'city',
    ground: { l3: { speed: 1, item: [SCENERY] } },
  },
]);
/**
 * As wide as the map, but only as high as the field: it starts at `field.y` and covers
 * `field.rows` tiles. Layer `l3` of the map refers to it by SCENERY.
 */
export const scenery = table('SceneElementData', [
  { id: SCENERY, guise: 'war_field', x: 0, y: field.y, width: mapWidth, height: field.rows * tileSize },
]);
export const cities = table('CitySceneData', [
  { id: CITY, mapId: MAP },
  { id: CITY + 1, mapId: MAP },
]);

/** IDs of the starting nodes of the three camps. Players can go there from every node. */
const HOMES = [1, 2, 3];
const [OWN, CONTESTED] = [1, 2];
/**
 * First of three consecutive drop groups: 62_100 for the nodes owned by a camp, 62_101 for nodes 7
 * to 9 and 62_102 for node 10. Keep new node groups below 62_110, the number given to `prizes` for
 * the ranks.
 */
const PRIZES = 62_100;
/** Names of the pictures for the first six nodes. The number selects the building and its colours. */
const looks = ['camp_5', 'camp_8', 'camp_14', 'mine_15', 'mine_3', 'mine_9'];
/**
 * The position in this list, counted from 1, is the number used in HOMES and the attack lists, so
 * a node inserted in the middle shifts the later references. `crossings` needs an entry for each
 * node, as spreading undefined throws. `...node` stands after `camp` so that nodes 4 to 6 keep
 * their own camp, and before `attackList` so that the short list is replaced by the full one. Node
 * 4 has no list of its own and gets [1, 2, 3, 7, 8, 9].
 */
const nodes = [
  { attackList: [4, 7, 8] },
  { attackList: [5, 7, 9] },
  { attackList: [6, 8, 9] },
  ...[1, 2, 3].map(camp => ({ camp, attackType: OWN, maxNum: 6, time: 60, timeDrop: PRIZES })),
  ...[
    [8, 9, 10],
    [7, 9, 10],
    [7, 8, 10],
  ].map(attackList => ({ attackList, attackType: CONTESTED, maxNum: 3, time: 45, timeDrop: PRIZES + 1 })),
  { attackList: [7, 8, 9], attackType: CONTESTED, maxNum: 2, time: 45, timeDrop: PRIZES + 2 },
].map((node, index) => ({
  camp: index < HOMES.length ? index + 1 : 0,
  guise: looks[index] ?? (index < 9 ? 'fort_7' : 'palace_6'),
  position: [...crossings[index], 1],
  ...node,
  attackList: [...HOMES, ...((node as { attackList?: number[] }).attackList ?? [7, 8, 9])],
}));
/**
 * The cast only informs the type checker, so HOMES must really hold three entries.
 */
const [camp1, camp2, camp3] = HOMES as [number, number, number];
const common = { waitTime: 30, camp1, camp2, camp3, battleTime: 120 };

/**
 * The homes have no `time`, so both wars share the same objects for them. The other seven nodes
 * are copied for the second war, which leaves the 60 and 45 seconds of the first war untouched.
 */
export const wars = table('AreaBattleData', [
  { id: 1, activityId: 1020, ...common, data: nodes },
  {
    id: 2,
    activityId: 1021,
    ...common,
    // In the second war, players can attack all nodes from the start, and get rewards sooner.
    isArbitrarilyAttack: true,
    data: nodes.map(node => ('time' in node ? { ...node, time: 30 } : node)),
  },
]);

/** `award`: ID of the row with the rewards for the ranks of the camps. */
export const ids = { award: 62_010 } as const;
/**
 * The two parts belong together: `row` goes to `rankAwards`, `groups` to `drops`.
 */
const awards = prizes(ids.award, 62_110, 14);
export const rankAwards = table('RankAwardData', [awards.row]);
export const drops = table('DropGroupData', [
  ...awards.groups,
  { id: PRIZES, data: [gold(3000), item(101)] },
  { id: PRIZES + 1, data: [item(102), gold(4000)] },
  { id: PRIZES + 2, data: [item(103), jade(4), gold(6000)] },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '三营争锋',
    picture: 'barracks-tent',
    level: 47,
    description: '三营会战，攻城略地。',
  },
  { id: CAPTURE, name: '夺城之战', picture: 'siege-tower', level: 47, isShowType: [] },
]);

/**
 * Spread first into both activities, so a field set there wins over the one here. `textLinkParam`
 * stays out because each war sends a different request.
 */
const activity = {
  type: 1,
  pageType: 2,
  textLink: EXEC_FUNCTION,
  showItems: [103, 102, 101],
};
export const activities = table('ActivityMgrData', [
  {
    ...activity,
    id: 1020,
    funcId: FUNCTION,
    order: 20,
    res: 'banner~三营争锋',
    cycleList: [FUNCTION],
    cycleDesc: '每个整点开启，历时50分钟',
    textLinkParam: 'reqEnterThreeCity',
    rules: '三营各据一方，三人成队，攻占据点。<br/>守住据点可得物资与积分，落幕时依阵营排名以信件奉上奖励。',
  },
  {
    ...activity,
    id: 1021,
    funcId: CAPTURE,
    order: 21,
    res: 'castle~夺城之战',
    cycleList: [CAPTURE],
    cycleDesc: '每小时第10分开启，历时45分钟',
    textLinkParam: 'reqEnterCaptureCity',
    rules: '城门大开，任一据点皆可直取。<br/>据点收益更快，争夺也更激烈。',
  },
]);

export const points = redPoints([
  { code: 20_603, under: hallPages.timed, funcIdList: [FUNCTION], playerPropList: ['inTeam'] },
]);

export const homeItem = table('HomeItemData', [
  {
    id: 1010,
    key: 'HomeThreeView',
    createNew: true,
    parent: 'itemGroup2',
    scenes: [CITY],
    showType: { other: 1 },
    // Places the panel below the display of the remaining time.
    layout: '{type:1,top:326,left:12}',
  },
]);

export const pictures = group('ui_pages', { arrow_12: 'assets/res/ui/common/arrow_12.png' });

export const windowTitles = titles({ ThreeNodeView: '据点', ThreeNodeRewardView: '据点收益' });

export const texts = messages('三营争锋', {
  // The main interface requests this text by its number.
  common_introduction_1000:
    '在本营结成三人小队，由队长点选据点出征。<br/>无主据点直接占领，敌营据点须先战胜守军。<br/>守满时限可得物资与积分，阵营积分决定最终排名。',
  threecity_activity_data_error: '活动尚未备好',
  threecity_area_data_error: '战场尚未备好',
  threecity_attack_is_fight: '正在交战，无法行动',
  threecity_attack_node_maxnum: '此据点已站满队伍',
  threecity_attack_node_moving: '尚未抵达此据点',
  threecity_attack_not_attack: '此处与所在据点不相连',
  threecity_attack_not_leader: '唯有队长可以号令全队',
  threecity_attack_not_node: '此据点不存在',
  threecity_camp_error: '此处是别营的领地',
  threecity_collection_confirm: '友军已在此驻守，是否一同驻扎？',
  threecity_coll_num: '{$0}/{$1}队',
  threecity_hp_msg: '{$0}%',
  threecity_in_team: '你已在队伍中',
  threecity_is_in_city: '你已身在战场',
  threecity_join_team_max: '这支队伍已满员',
  threecity_join_team_not_exist: '队伍已解散',
  threecity_node_tip_guard: '击败守军，便可占领此处',
  threecity_node_tip_self: '队长点选地图上的据点，全队一同出征',
  threecity_node_tip_team: '加入一支队伍，或自立门户',
  threecity_node_title_guard: '据点守军',
  threecity_node_title_self: '我的队伍',
  threecity_node_title_team: '本营队伍',
  threecity_not_open: '大战尚未开启',
  threecity_player_ability: '战力 {$0}',
  threecity_over: '大战已经落幕，阵营奖励随信奉上',
  threecity_quit_wait: '刚刚离开战场，{$0}秒后可再入',
  // The names of the camps have the same colours as on the map.
  threecity_rank_camp:
    '{color:#41d9cc}沧海营{/color},{color:#c632f1}紫霄营{/color},{color:#ffef6c}金乌营{/color}',
  threecity_rank_msg: '{$0} {$1} {color:#ffcf5a}{$2}{/color}',
  threecity_rank_name: '一,二,三',
  threecity_reward_desc_msg: '驻守至时限，即可获得{$0}',
  threecity_reward_num_msg: '每驻守{$0}秒结算一次',
  threecity_team_create_bron: '须在本营创建队伍',
  threecity_team_exist: '你已有队伍',
  threecity_team_kick_self: '不能请离自己',
  threecity_team_not_leader: '唯有队长可以请人离队',
  threecity_team_not_pos: '他已不在队伍中',
  threecity_team_onlyborn_node: '须在本营加入队伍',
});
