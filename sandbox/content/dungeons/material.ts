import type { DropEntry } from '#data/tables';
import type { MaterialData } from '#features/dungeons/material/tables';
import { gold, group, item } from '../drops';
import { functions, messages, redPoints, table } from '../table';
import { powerAt, reds } from './hall';

const SCENE_TYPE = 3;
const FUNCTION = 62_020;

export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'MaterialRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1],
    quitUi: 'DungeonView:0',
    winState: '1',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '材料副本',
    picture: 'mine-wagon',
    level: 9,
    description: '强化之材，尽在其中。',
    openReward: 14,
    openShow: true,
  },
]);

/** Returns the items that upgrade these promotion systems. Later rounds give more. */
const promoting = (round: number, ...types: number[]) => types.map(type => item(3900 + type, 8 + 4 * round));

/** Player level for each round. The round requires the usual power of a player of this level. */
const ROUNDS = [1, 12, 20, 30, 42, 56, 72];
const DROPS = 30_100;

interface Sort {
  readonly name: string;
  readonly level: number;
  readonly map: 'lava' | 'desert' | 'moon' | 'bamboo' | 'snow';
  readonly monsters: readonly number[];
  readonly boss: number;
  /** Returns the rewards of a round. The first round is 0. */
  readonly yields: (round: number) => DropEntry[];
}

/** Material dungeons. The ID of a dungeon is its position, starting at 1. */
export const materialSorts: readonly Sort[] = [
  {
    name: '玄铁矿洞',
    level: 9,
    map: 'lava',
    monsters: [2006, 2007],
    boss: 2107,
    yields: round => [item(101, 6 + 4 * round), item(102, 1 + round), gold(2000 * (round + 1))],
  },
  {
    name: '金沙古道',
    level: 12,
    map: 'desert',
    monsters: [2001, 2009],
    boss: 2109,
    yields: round => [gold(12_000 * (round + 1)), item(204, 1)],
  },
  {
    name: '月华灵池',
    level: 16,
    map: 'moon',
    monsters: [2004, 2010],
    boss: 2110,
    yields: round => [item(201, 2 + round), item(202, 1 + Math.floor(round / 2)), ...promoting(round, 1)],
  },
  {
    name: '青竹药谷',
    level: 22,
    map: 'bamboo',
    monsters: [2002, 2005],
    boss: 2105,
    yields: round => [
      item(111, 2 + round),
      item(112, 1 + round),
      item(105, 1 + round),
      ...promoting(round, 6, 2, 3),
    ],
  },
  {
    name: '寒玉雪窟',
    level: 30,
    map: 'snow',
    monsters: [2003, 2008],
    boss: 2108,
    yields: round => [
      item(103, 1 + Math.floor(round / 2)),
      item(108, 1 + round),
      gold(5000 * (round + 1)),
      ...promoting(round, 7, 8, 9, 10, 11),
    ],
  },
];

/** Returns the ID of a round's drop group. With a month card, players get twice as many items. */
const groupOf = (dungeon: number, round: number, hasCard: boolean) =>
  DROPS + 100 * dungeon + 2 * round + Number(hasCard);

/** Schedules of the material dungeons. In the evening, the rewards are doubled. */
export const materialCycles = { evening: 62_021, restOfDay: 62_023 } as const;
/** A round's drop group contains two groups, of which only one is open. These numbers are added to its ID. */
const [EVENING, REST_OF_DAY] = [50, 70];

export const drops = table(
  'DropGroupData',
  materialSorts.flatMap(({ yields }, dungeon) =>
    ROUNDS.flatMap((_, round) =>
      [false, true].flatMap(hasCard => {
        const id = groupOf(dungeon, round, hasCard);
        const times = (count: number) =>
          yields(round).map(each => ({ ...each, min: (each.min ?? 1) * (hasCard ? 2 : 1) * count }));
        return [
          { id, data: [group(id + EVENING), group(id + REST_OF_DAY)] },
          { id: id + EVENING, dropCycle: [materialCycles.evening], data: times(2) },
          { id: id + REST_OF_DAY, dropCycle: [materialCycles.restOfDay], data: times(1) },
        ];
      }),
    ),
  ),
);

export const dungeons = table(
  'MaterialData',
  materialSorts.map(
    ({ name, level }, dungeon): MaterialData => ({
      id: dungeon + 1,
      showLv: Math.max(1, level - 8),
      minLv: level,
      openfunctionId: FUNCTION,
      offDesc: `${level}级开启`,
      bossName: name,
      // Background picture of the dungeon in `DungeonView`.
      picId: `${name}_stage`,
      challengeTimss: 2,
      cleanConsume: [20, 40, 60, 80, 100, 120, 140, 160],
      datas: ROUNDS.map((from, round) => ({
        rewardTxt: '产出更丰',
        powerNum: round ? 2 * powerAt(from) : 0,
        dropId: groupOf(dungeon, round, false),
        cardDropId: groupOf(dungeon, round, true),
        starNum: round + 1,
      })),
    }),
  ),
);

export const halo = table('SystemParamData', { HALO_AWARD_COST_TYPE: 1, HALO_AWARD_COST_NUM: 50 });

export const points = redPoints([
  {
    ...{ code: 20_404, under: reds.material, numType: 3, numTypeParam: 'MaterialData' },
    ...{ playerPropList: ['level'], funcIdList: [FUNCTION] },
  },
  { code: 20_407, under: reds.material, funcIdList: [FUNCTION] },
]);

export const texts = messages('材料副本', {
  material_closed: '副本尚未开启',
  material_copy_rule:
    '战力越高，可挑战的星级越高，奖励也越丰厚。<br/>每一星级首次须亲自挑战，此后便可直接扫荡。<br/>一键扫荡按已通关的最高星级发放奖励。',
  material_free_times: '免费次数：',
  material_plot_challenge_times: '剩余次数：',
  material_item_full: '已达最高星级',
  material_item_next_power: '战力达到{$0}',
  material_next_level: '下一星级',
  material_no_challenge_times: '今日次数已用完',
  meterial_has_no_sweep: '暂无可扫荡的副本',
  welfarehall_month_card_material_profit: '持有月卡，材料副本产出翻倍',
});
