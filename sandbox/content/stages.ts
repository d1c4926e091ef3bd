import type { CopyData, MapData, SceneElementData } from '#data/tables';
import { sceneryRows } from '../art/scenery/rows';
import { leaderOf } from './combat';
import { gold, item } from './drops';
import { group, messages, table, titles } from './table';

/** Names of the maps. The ID of a map is its position in this list, starting at 1. */
const moods = [
  'sunset',
  'cherry',
  'autumn',
  'bamboo',
  'lake',
  'moon',
  'storm',
  'desert',
  'snow',
  'lava',
  'city',
] as const;
export type Mood = (typeof moods)[number];
export const mapOf = (mood: Mood) => moods.indexOf(mood) + 1;
/** Returns the ID of the map for cities. There, players can use the whole height of the road. */
export const townOf = (mood: Mood) => 50 + mapOf(mood);

/** Settings of a team fight, which only the server reads. */
export interface TeamFight {
  readonly map: Mood;
  /** Level of the monsters in the fight. */
  readonly level: number;
  readonly kinds: readonly number[];
  readonly boss: number;
}

/** Lower edge of the road in fights, in pixels. Below it, skill buttons and the chat cover the road. */
const FIGHTERS_FLOOR = 1200;
export const floorOfFights = () => FIGHTERS_FLOOR;

const mapRows: MapData[] = [];
const elementRows: SceneElementData[] = [];
for (const mood of moods) {
  const id = mapOf(mood);
  const { map, elements } = sceneryRows(mood, 100 * id);
  const row = { music: mood === 'city' ? 'city' : 'fight', ...map };
  mapRows.push({ id, ...row, roadFloor: FIGHTERS_FLOOR }, { id: townOf(mood), ...row });
  elementRows.push(...elements);
}
export const maps = table('MapData', mapRows);
export const mapElements = table('SceneElementData', elementRows);

export const rooms = table('RoomData', [{ id: 1, roomName: 'MainRoom', isShowBattleName: true }]);

const FIRST_ROUND = 10_010;
const ROUNDS = 10;

/**
 * Chapters of ten rounds. `kills`: number of kills after which players can call the boss of the first round. `might`:
 * strength of the first nine bosses, and of the last one. `power`: recommended power for the first, the ninth and the
 * last boss. The last boss requires more power than the first bosses of the next chapter, because other players can
 * help in this fight.
 */
export const chapters = [
  {
    name: '落霞山道',
    levelLimit: 1,
    maps: ['sunset', 'cherry', 'autumn'],
    monsters: [2001, 2006, 2007, 2002, 2008],
    boss: 3001,
    kills: 14,
    might: [1, 1.32],
    power: [470, 1490, 5000],
  },
  {
    name: '青蛟寒泽',
    levelLimit: 14,
    maps: ['bamboo', 'lake', 'storm'],
    monsters: [2004, 2003, 2010, 2005, 2009],
    boss: 3002,
    kills: 16,
    might: [1, 1.1],
    power: [1750, 2780, 10_700],
  },
  {
    name: '赤凰焦土',
    levelLimit: 26,
    maps: ['desert', 'lava'],
    monsters: [2009, 2007, 2008, 2003, 2002],
    boss: 3003,
    kills: 18,
    might: [1, 0.95],
    power: [3030, 4060, 16_300],
  },
  {
    name: '玄霜雪岭',
    levelLimit: 38,
    maps: ['autumn', 'snow'],
    monsters: [2001, 2010, 2005, 2003, 2002],
    boss: 3004,
    kills: 40,
    might: [1.2, 1.8],
    power: [15_000, 32_000, 42_000],
  },
  {
    name: '幻月狐丘',
    levelLimit: 48,
    maps: ['lake', 'cherry', 'moon'],
    monsters: [2006, 2004, 2010, 2005, 2007],
    boss: 3005,
    kills: 70,
    might: [2, 3.8],
    power: [36_000, 62_000, 87_000],
  },
  {
    name: '九霄雷泽',
    levelLimit: 58,
    maps: ['bamboo', 'lava', 'storm'],
    monsters: [2003, 2009, 2001, 2008, 2002],
    boss: 3006,
    kills: 110,
    might: [3, 4],
    power: [66_000, 92_000, 103_000],
  },
] as const;

export const chapterRows = table(
  'MainChapterData',
  chapters.map(({ name, levelLimit }, index) => ({
    id: index + 1,
    section: `第${'一二三四五六'[index]}章 ${name}`,
    levelLimit,
    preChapterId: index,
  })),
);

/** Settings of a round, which only the server reads. */
export interface Round {
  readonly id: number;
  readonly map: number;
  /** Level of the monsters in the round. */
  readonly level: number;
  /** Number of kills after which the boss can be called. */
  readonly kills: number;
  readonly monsters: readonly number[];
  readonly boss: number;
  /** Factor for the health and the attack of the boss. */
  readonly might: number;
  /** Time limit of the boss fight in seconds. */
  readonly timeout: number;
  /** Power that a player needs to deal full damage to the boss. */
  readonly power: number;
}

export const rounds: readonly Round[] = chapters.flatMap(
  ({ maps, monsters, boss, kills, might, power }, chapter) =>
    Array.from({ length: ROUNDS }, (_, index) => {
      const serial = chapter * ROUNDS + index;
      // The first three rounds of a chapter and the last one have two kinds of monsters, the others have three.
      // Stronger kinds appear later.
      const first = Math.min(Math.floor(index / 3), monsters.length - 2);
      const kinds = monsters.slice(first, first + (index < 3 ? 2 : 3));
      const isLast = index === ROUNDS - 1;
      const [early, late, lords] = power;
      return {
        id: FIRST_ROUND + 10 * serial,
        map: mapOf(maps[Math.floor((index * maps.length) / ROUNDS)]),
        // The levels rise more slowly after the third chapter, like those of the players.
        level: Math.round(1 + 1.5 * Math.min(serial, 30) + Math.max(0, serial - 30)),
        kills: kills + 2 * Math.min(index, 4),
        monsters: kinds,
        boss: isLast ? boss : leaderOf(kinds[index % kinds.length]),
        might: might[Number(isLast)],
        timeout: 90,
        power: isLast ? lords : Math.round(early + ((late - early) * index) / (ROUNDS - 2)),
      };
    }),
);

/** Titles above the hero. The first value is the round that gives the title. */
const ranks = [
  [1, '初入江湖', 'wind'],
  [6, '山道游侠', 'earth'],
  [11, '落霞剑客', 'light'],
  [16, '踏浪行者', 'water'],
  [21, '斩蛟英豪', 'ice'],
  [26, '焦土战神', 'thunder'],
  [31, '凤鸣九天', 'fire'],
  [36, '踏雪无痕', 'ice'],
  [41, '撼岳真人', 'earth'],
  [46, '花间醉客', 'light'],
  [51, '揽月剑仙', 'dark'],
  [56, '御雷天君', 'thunder'],
  [61, '九霄龙尊', 'blood'],
] as const;
export const heroRanks = table(
  'VipTitleData',
  ranks.map(([beginNum, name, element], index) => ({
    ...{ id: index + 1, beginNum, endNum: (ranks[index + 1]?.[0] ?? 1000) - 1 },
    ...{ titleUrl: `viptitle_${name}_${element}_${index}`, titlePic: 'titlePic', titlePic1: 'titlePic1' },
  })),
);

/** Items that normal monsters drop. `from` is the level of the monsters from which an item drops. */
export const finds = [
  { id: 101, from: 1 },
  { id: 104, from: 14 },
  { id: 107, from: 22 },
  { id: 115, from: 26 },
] as const;

const EQUIPMENT = 2001;
const SLOTS = 8;
const FIRST_DROP = 1000;
const USUAL_DROP = 1100;

export const stageDrops = table(
  'DropGroupData',
  rounds.flatMap(({ level }, serial) => {
    const set = Math.min(5, Math.floor(level / 10));
    const piece = EQUIPMENT + 10 * set + (serial % SLOTS);
    const isLast = serial % ROUNDS === ROUNDS - 1;
    return [
      {
        id: USUAL_DROP + serial,
        data: [
          item(201 + Math.min(2, Math.floor(serial / 12)), Math.max(1, Math.floor(serial / 12) - 1)),
          // The last boss of a chapter drops no ore.
          ...(isLast ? [] : [item(101, 5)]),
          gold(200 * level),
          // Food for pets and peris. It drops from the level at which players have them.
          ...(level >= 14 ? [item(104)] : []),
          ...(level >= 22 ? [item(107)] : []),
        ],
      },
      { id: FIRST_DROP + serial, data: [item(piece), ...(isLast ? [item(402), item(103)] : [])] },
    ];
  }),
);

export const roundRows = table(
  'CopyData',
  rounds.map(
    ({ id, map }, serial): CopyData => ({
      id,
      serialNumber: serial + 1,
      posId: rounds[serial + 1]?.id ?? 0,
      sectionId: Math.floor(serial / ROUNDS) + 1,
      roundMap: map,
      firstDropId: FIRST_DROP + serial,
      dropId: USUAL_DROP + serial,
    }),
  ),
);

export const pace = table('SystemParamData', { ROUND_BATTLE_OVER_DELAY: 3 });

/** Loads the font of the damage numbers at the start. Otherwise, the first hits would show other characters. */
export const numbers = group('common', { font_damage_1_fnt: 'assets/res/ui/common/font_damage_1_fnt.fnt' });

export const signs = group('common', {
  stage_map_sign: 'assets/res/ui/common/stage_map_sign.png',
  stage_map_passed: 'assets/res/ui/common/stage_map_passed.png',
});

export const windowTitles = titles({
  StageMapView: '江湖舆图',
  StageMapWindowView: '章节',
  StageHelpFailWindowView: '尚未开启',
});

export const texts = messages('关卡', {
  round_in_other_dungeon: '你还在别处：关上窗口，打完或点靴子离开',
  round_select_cur_round_tip: '首领战正在进行',
  round_challenge_not_enough_power: '击败更多妖怪，首领才会现身',
  round_chapter_passed: '本章首领已尽数伏诛',
  round_is_not_mainroom: '请先回到主线关卡',
  battle_time_short: '还剩30秒，此战须分胜负',
  battle_time_over: '时限已到，此战未胜',
  common_has_team: '你已有队伍',
  common_create_team_error: '当前场景无法组队',
  common_stage_desc: '第{$0}关',
  seek_help_new_chapter_condition: '通关「{$0}」\n等级达到{$1}级',
  seek_help_can_not_self: '不能援助自己',
  msg_party_no: '你还没有加入帮会',
  sys_wait_other_player: '等待其他玩家……',
});
