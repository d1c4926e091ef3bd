/*
 * Builds the table rows for two timed challenges, in which players beat a ladder of bosses round
 * by round. `ladders` holds the settings, and `each` flattens them into a list from which the drop
 * groups and the challenge rows are made. Both call `dropOf` and `treasureOf`, so a round shows
 * the item that its group contains. Functions, schedules, activities and red points are matched to
 * a challenge by position, so a further challenge needs an entry in each of those lists.
 */
import type { TimeChallengeData } from '#features/dungeons/limitedChallenge/tables';
import { gold, item } from '../drops';
import type { Mood } from '../stages';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const SCENE_TYPE = 13;
const FUNCTIONS = [90_030, 90_031] as const;
/**
 * The schedules have the same numbers as the functions but are rows of another table: `cycleId`
 * and `cycleList` take these, `funcId` takes `FUNCTIONS`.
 */
const [ALL_DAY, EVENING] = [90_030, 90_031];

export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'LimitedTimeBossRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1, 13],
  },
]);

/**
 * Durations are in seconds: 86,400 is the whole day from midnight, and 21,600 is six hours, from
 * 18:00 to midnight.
 */
export const times = schedules([
  { id: ALL_DAY, desc: '剑冢试锋', hour: '0', minute: '0', duration: 86_400 },
  { id: EVENING, desc: '百妖夜行', hour: '18', minute: '0', duration: 21_600 },
]);

export const opening = functions([
  {
    id: FUNCTIONS[0],
    name: '剑冢试锋',
    picture: 'sword-in-stone',
    level: 42,
    description: '剑冢十二关，一关一重锋芒。',
    at: 'cityRight',
  },
  {
    id: FUNCTIONS[1],
    name: '百妖夜行',
    picture: 'haunting',
    level: 58,
    description: '入夜之后，群妖出行。',
    at: 'cityRight',
  },
]);

/**
 * The length of `rounds` sets the number of rounds. Adding a name adds a boss and a drop group,
 * and moves the prize to the new last round.
 */
interface Ladder {
  readonly map: Mood;
  /** Level of the first boss. */
  readonly level: number;
  /** Number of levels by which each boss is stronger than the previous one. */
  readonly rise: number;
  /**
   * Hero IDs of beasts. The leader of the first beast is the boss of the first round, and so on. After the last beast,
   * the list starts again.
   */
  readonly kinds: readonly number[];
  /** Names of the bosses, by round. */
  readonly rounds: readonly string[];
  /** Item that players get for winning the last round. If the window shows a soldier, this item unlocks it. */
  readonly prize: number;
}

/** Settings of each challenge, by challenge ID. */
export const ladders: Readonly<Record<number, Ladder>> = {
  1: {
    map: 'storm',
    level: 22,
    rise: 4,
    kinds: [2001, 2006, 2004, 2008, 2010],
    rounds: ['锈刃', '断锋', '寒芒', '惊鸿', '破军', '秋水', '流光', '照胆', '龙吟', '霜天', '沉渊', '无锋'],
    prize: 2051,
  },
  2: {
    map: 'moon',
    level: 30,
    rise: 5,
    kinds: [2003, 2009, 2002, 2005, 2007],
    rounds: ['提灯者', '摇铃者', '抬轿者', '吹笛者', '撑伞者', '踏歌者', '夜行之主'],
    prize: 504,
  },
};

/**
 * Challenge 1 uses the groups 33,500 to 33,511 and challenge 2 uses 33,600 to 33,606. More than
 * 100 rounds would run into the next challenge's IDs.
 */
const dropOf = (id: number, index: number) => 33_400 + 100 * id + index;
const GOODS = [102, 103, 105, 402, 403];
/**
 * Goods repeat after five rounds. In challenge 2, the sixth round gives item 102 again and the
 * seventh, being the last, gives the prize 504.
 */
const treasureOf = ({ rounds, prize }: Ladder, index: number): number =>
  index + 1 < rounds.length ? GOODS[index % GOODS.length] : prize;
/**
 * The amount grows by one every two rounds: 1, 1, 2, 2, 3 and so on, up to 6 in round 11 of
 * challenge 1. The prize comes once.
 */
const amountOf = ({ rounds }: Ladder, index: number): number =>
  index + 1 < rounds.length ? 1 + Math.floor(index / 2) : 1;

/**
 * Object keys are strings, so the ID is turned back into a number for the arithmetic in `dropOf`
 * and the lookups by `id - 1`.
 */
const each = Object.entries(ladders).map(([id, ladder]) => ({ id: Number(id), ...ladder }));

export const drops = table(
  'DropGroupData',
  each.flatMap(ladder =>
    ladder.rounds.map((_, index) => ({
      id: dropOf(ladder.id, index),
      data: [
        item(treasureOf(ladder, index), amountOf(ladder, index)),
        item(201, 2),
        gold(5000 * (index + 1)),
      ],
    })),
  ),
);

/**
 * Challenge 1 reads its shown item from `ladders`, so it follows a change of the prize.
 */
const LOOKS: Readonly<Record<number, Partial<TimeChallengeData>>> = {
  1: { res: 'boss_king_1', showItemId: ladders[1].prize },
  2: { res: 'boss_phoenix_1', heroType: 1, heroIllusionId: 4 },
};

/**
 * The level in each description follows from `rise`: round 12 of challenge 1 shows 22 + 4 × 11 =
 * 66. `idRank` is true for every fifth round and the last one, so for rounds 5, 10 and 12, or 5
 * and 7. The description also spells out the limit of 90, so change it together with `time`.
 */
export const challenges = table(
  'TimeChallengeData',
  each.map(
    ({ id, rounds, level, rise }): TimeChallengeData => ({
      id,
      funcId: FUNCTIONS[id - 1],
      cycleId: [ALL_DAY, EVENING][id - 1],
      ...LOOKS[id],
      data: rounds.map((name, index) => ({
        id: index + 1,
        name: `第${index + 1}关 · ${name}`,
        showItemId: treasureOf(ladders[id], index),
        dropId: dropOf(id, index),
        idRank: index % 5 === 4 || index === rounds.length - 1,
        res: `守关者约有<font color="#a8432f">${level + rise * index}级</font>的修为，限时九十息。`,
        time: 90,
      })),
    }),
  ),
);

/**
 * The number after `LimitedChallengeView` is the challenge ID, counted from 1, as in `names`.
 */
export const activities = table(
  'ActivityMgrData',
  [
    { name: '剑冢试锋', cycleDesc: '全天' },
    { name: '百妖夜行', cycleDesc: '18:00－24:00' },
  ].map(({ name, cycleDesc }, index) => ({
    id: 6 + index,
    type: 1,
    pageType: 2,
    funcId: FUNCTIONS[index],
    order: 30 + index,
    res: `sword~${name}`,
    cycleList: [[ALL_DAY, EVENING][index]],
    cycleDesc,
    textLink: 3,
    textLinkParam: `LimitedChallengeView:${index + 1}`,
    showItems: [105, 402, 403],
  })),
);

/**
 * Each pair is the code of a button and the code of its rounds. The second lies under the first
 * and carries the challenge ID in `numTypeParam`.
 */
export const points = redPoints(
  [
    [10_009, 10_901],
    [10_032, 13_201],
  ].flatMap(([icon, round], index) => [
    { code: icon, under: 2 },
    {
      code: round,
      under: icon,
      offset: '-14,14',
      numType: 4,
      numTypeParam: `TimeChallengeData.data.id,${index + 1}`,
      funcIdList: [FUNCTIONS[index]],
    },
  ]),
);

export const names = titles({
  'LimitedChallengeView:1': '剑冢试锋',
  'LimitedChallengeView:2': '百妖夜行',
  LimitedChallengeWindow: '首破榜',
});

/**
 * This text repeats the opening hours from `times`, so the two must change together.
 */
export const texts = messages('限时挑战', {
  common_introduction_LimitedChallengeViewSkin:
    '开放期间，逐关挑战守关者。\n每关只可通过一次，奖励即刻到手。\n通过前一关，方可挑战后一关。\n剑冢试锋全天开放，百妖夜行每晚18:00至24:00开放。',
});
