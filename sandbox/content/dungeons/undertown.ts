/*
 * Builds the chapters of the underground city, their rewards and the fights in them. A dungeon is
 * identified by a chapter ID and a dungeon ID, both counted from 1, while `spoils` and `worthOf`
 * take positions counted from 0. `chapters` and `drops` derive their group IDs from `groupOf` and
 * their first rewards from `spoils`, so what the window shows is what the group holds.
 * `undertownFight` works out a fight from the same list on request.
 */
import type { DropEntry } from '#data/tables';
import { gold, item, itemsIn } from '../drops';
import type { Mood } from '../stages';
import { functions, messages, redPoints, table, titles } from '../table';
import { powerAt } from './hall';
import { reds } from './team';

const FUNCTION = 60_091;
const SCENE_TYPE = 113;

export const room = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'UndertownRoom', isShowBattleName: true, canEnterRoom: [SCENE_TYPE] },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '地下城',
    picture: 'dungeon-gate',
    level: 43,
    description: '城下有城，三人同行，方可深入。',
  },
]);

interface Chapter {
  readonly name: string;
  readonly map: Mood;
  /** Level of the monsters in the first dungeon. Each further dungeon adds `RISE` levels. */
  readonly level: number;
  /**
   * Only the last chapter sets this. In the rows of the others it is undefined.
   */
  readonly vipLv?: number;
  readonly stages: readonly string[];
}

/**
 * Must keep the order and length of `BOSSES`. `chapters` picks the picture and `undertownFight`
 * picks the boss with the same sum of chapter and dungeon ID.
 */
const FIGURES = ['boss_king_1', 'boss_dragon_1', 'boss_phoenix_1'];
const BOSSES = [3001, 3002, 3003];
/**
 * `undertownFight` takes two entries that are three places apart. With seven entries, these are
 * always different kinds.
 */
const KINDS = [2001, 2006, 2004, 2008, 2010, 2002, 2003];
const RISE = 3;

/**
 * The position sets the chapter ID and the required previous chapter, so the order matters.
 */
const all: readonly Chapter[] = [
  { name: '幽暗水道', map: 'moon', level: 24, stages: ['入口', '暗渠', '蛟龙潭', '闸门'] },
  { name: '废弃矿坑', map: 'desert', level: 34, stages: ['塌方处', '矿车道', '晶石厅', '深井', '矿灵'] },
  { name: '地火熔炉', map: 'lava', level: 46, stages: ['铁桥', '锻台', '炉心', '火脉'] },
  { name: '沉眠古城', map: 'snow', level: 58, stages: ['残垣', '祭坛', '王座厅', '地宫'] },
  { name: '万丈冥渊', map: 'storm', level: 70, vipLv: 4, stages: ['渊口', '断魂崖', '冥河', '渊主'] },
];

/** Returns the map, level and monsters of a dungeon. */
export const undertownFight = (chaId: number, dunId: number) => {
  // An unknown chapter ID throws here. The dungeon ID isn't compared with the number of stages, so
  // callers must pass one that exists.
  const { level, map } = all[chaId - 1];
  // For chapter 2, dungeon 3, the sum is 5: the level is 34 + 3 × 2 = 40, the boss is 3003, and
  // the monsters are 2002 and 2006.
  const at = chaId + dunId;
  return {
    map,
    level: level + RISE * (dunId - 1),
    boss: BOSSES[at % BOSSES.length],
    kinds: [KINDS[at % KINDS.length], KINDS[(at + 3) % KINDS.length]],
  };
};

const FIRST_GROUP = 6_009_000;
/**
 * The first victory in chapter 2, dungeon 5 has the group 6,009,251. The digits stay apart only
 * while dungeon IDs and kinds are below 10.
 */
const groupOf = (chaId: number, dunId: number, kind: number) => FIRST_GROUP + 100 * chaId + 10 * dunId + kind;
const [FIRST, USUAL] = [1, 2];

/** Rewards of the first victory of the day. The last dungeon of a chapter gives more. */
const spoils = (index: number, stage: number): DropEntry[] => [
  ...(stage + 1 === all[index].stages.length ? [item(103, 1 + index), item(402)] : []),
  item(102, worthOf(index, stage)),
  item(105, 1 + index),
  gold(5000 * worthOf(index, stage)),
];
/**
 * A chapter adds 2 and a dungeon adds 1, so chapters overlap: the last dungeon of chapter 1 is
 * worth 4, the first of chapter 2 is worth 3. `spoils` uses this constant, so it must be defined
 * before `chapters` calls `spoils`.
 */
const worthOf = (index: number, stage: number): number => 2 * index + stage + 1;

/**
 * `showRewardItem` has two forms: a chapter holds the drop group of its last dungeon, a dungeon
 * holds a list of items. `power` uses the same level as `undertownFight`.
 */
export const chapters = table(
  'DungeonsData',
  all.map(({ name, vipLv, stages, level }, index) => {
    // `preId` below is the position, which equals the ID of the previous chapter, or 0 for the
    // first.
    const id = index + 1;
    return {
      id,
      chapterName: name,
      res: String(id),
      showRewardItem: groupOf(id, stages.length, FIRST),
      vipLv,
      preId: index,
      datas: stages.map((stageName, stage) => ({
        id: stage + 1,
        stageName,
        time: 180,
        bossPic: FIGURES[(id + stage + 1) % FIGURES.length],
        firstDropId: groupOf(id, stage + 1, FIRST),
        passDropId: groupOf(id, stage + 1, USUAL),
        showRewardItem: itemsIn(spoils(index, stage)),
        power: powerAt(level + RISE * stage),
      })),
    };
  }),
);

export const drops = table(
  'DropGroupData',
  all.flatMap(({ stages }, index) =>
    stages.flatMap((_, stage) => [
      { id: groupOf(index + 1, stage + 1, FIRST), data: spoils(index, stage) },
      {
        id: groupOf(index + 1, stage + 1, USUAL),
        data: [item(102, 1 + index), gold(3000 * worthOf(index, stage))],
      },
    ]),
  ),
);

/**
 * The rules in `undertown_ruler` also mention three rewarded helps per day, so change both
 * together.
 */
export const parameters = table('SystemParamData', {
  UNDERTOWN_CYCLE_WEEK_ID: 1,
  UNDERTOWN_GIVE_HAND_TIMES: 3,
});

const each = { funcIdList: [FUNCTION] };
/**
 * The points form a chain from the hall's tab to the chapter, then to the dungeon, which has two
 * points of its own.
 */
export const points = redPoints([
  { code: reds.undertown, under: reds.entry, ...each },
  { code: 20_314, under: reds.undertown, numType: 3, numTypeParam: 'DungeonsData', ...each },
  { code: 20_315, under: 20_314, numType: 4, numTypeParam: 'DungeonsData.datas.id', ...each },
  { code: 20_316, under: 20_315, ...each },
  { code: 20_317, under: 20_315, ...each },
]);

export const names = titles({ UnderTownRoomView: '地下城' });

export const texts = messages('地下城', {
  bloody_battle_not_allow_moppingall: '通关前两章后方可一键扫荡',
  undertown_chall_time_text: '本轮剩余',
  undertown_dunId_err: '没有这处地下城',
  undertown_has_mop: '今日已经完成',
  undertown_has_no_dun_can_mop: '暂无可扫荡的关卡',
  undertown_has_no_pass_recove: '尚未踏足',
  undertown_invite_msg: '{$0}邀你同往{$1}·{$2}，是否前往？',
  undertown_is_battle: '战斗尚未结束',
  undertown_need_pass_first: '请先通过第一关',
  undertown_need_pass_prev: '请先通过前面的关卡',
  undertown_needs_pass_thet: '通过之后方可扫荡',
  undertown_rela_time_text: '下一轮开启',
  undertown_ruler:
    '三人成行，逐层深入地下城。<br/>每处每日可得一次奖励；通过之后，次日起可直接扫荡。<br/>助他人通关，每日亦有三次酬谢。',
  undertown_svip_open: 'SVIP{$0}可进入',
  undertown_vip_open: 'VIP{$0}可进入',
});
