/*
 * Generates a tower of 50 floors in five layers, with its room, first-victory rewards, red points
 * and messages. One list of indices from 0 to 49 feeds both the floor rows and the reward groups,
 * so the reward of a floor is found at `AWARDS` plus its index. Floor IDs count from 1 and
 * therefore differ from the index by one.
 */
import { gold, item } from '../drops';
import { callsToFight, functions, messages, redPoints, table } from '../table';
import { powerAt, reds } from './hall';

const SCENE_TYPE = 9;
const FUNCTION = 62_040;

/** Players can enter the next floor without leaving the room first. */
export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'TowerRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1, 9],
    quitUi: 'DungeonView:2',
    winState: '3',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '试炼塔',
    picture: 'pagoda',
    level: 19,
    description: '一层一重天，且看你能登多高。',
  },
]);

const LAYERS = 5;
const FLOORS = 10;
const AWARDS = 31_000;

/** Returns the level of the monsters on a floor. The first floor is 0. */
export const levelOfFloor = (index: number): number => 16 + Math.floor(1.6 * index);

const indices = Array.from({ length: LAYERS * FLOORS }, (_, index) => index);

/**
 * Ordinary floors have three entries and the last floor of a layer has four, which with experience
 * fills the five places. Index 9 gives two 102, one 402, two 103 and 10,200 gold; index 10 gives
 * three 102, two 202 and 11,000 gold.
 */
export const awards = table(
  'DropGroupData',
  indices.map(index => ({
    id: AWARDS + index,
    data: [
      item(102, 1 + Math.floor(index / 5)),
      // The result window has room for five rewards in a row, including gold and experience.
      ...(index % FLOORS === FLOORS - 1
        ? [item(402, 1), item(103, 2)]
        : [item(201 + (index % 3), 1 + Math.floor(index / 10))]),
      gold(3000 + 800 * index),
    ],
  })),
);

/**
 * `preId` holds the ID of the floor that comes next, and 0 on the top floor. Index 23 becomes
 * floor 24: layer 3, floor 4 in it, `minLv` 41, monsters of level 52, 3850 experience and reward
 * group 31023. `layer` and `floor` count from 1.
 */
export const floors = table(
  'TowerData',
  indices.map(index => ({
    id: index + 1,
    preId: index + 1 < indices.length ? index + 2 : 0,
    layer: Math.floor(index / FLOORS) + 1,
    floor: (index % FLOORS) + 1,
    minLv: 18 + index,
    x: Math.round(3 * powerAt(levelOfFloor(index))),
    exp: 400 + 150 * index,
    firstAward: AWARDS + index,
  })),
);

/**
 * The second point also lists `level` and `maxTowerId`, as the floors have a minimum level and are
 * climbed in order.
 */
export const points = redPoints([
  { code: 20_405, under: reds.tower, funcIdList: [FUNCTION] },
  {
    code: 20_406,
    under: reds.tower,
    funcIdList: [FUNCTION],
    playerPropList: ['level', 'maxTowerId'],
    ...callsToFight(SCENE_TYPE),
  },
]);

export const texts = messages('试炼塔', {
  auto_challenge_off: '自动挑战',
  auto_challenge_count_down: '{$0}秒后挑战',
  everday_lv_limit: '需达{$0}',
  everyday_challenging: '挑战中：{$0}',
  everyday_stage_text: '可直达{$0}',
  everyday_tower_floor: '{$0}层',
  everyday_tower_floor_award: '第{$0}层首通奖励',
  everyday_tower_guard: '{$0}重天',
  tower_all_passed: '已登临塔顶',
  tower_level_too_low: '等级不足，尚不能挑战此层',
  tower_box_first: '登塔之后，次日起每日可领宝箱',
  tower_box_tomorrow: '首个宝箱明日可领',
  tower_no_box: '今日宝箱已领取',
  tower_not_at_once: '战力不足，请逐层挑战',
});
