/*
 * Tests `TroBattleCon` and `BubblePoint` without a server or a scene. Requests to the hall and
 * prompts land in the same `sent` array, so a test can compare in one place what went out and what
 * the player was told. `beforeEach` renews this array, the messages and the tables, and `made`
 * then builds a component for a fake owner.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { recording } from '#player/testing';
import '#player/items/Item';
import { TroBattleCon } from './battleground/TroBattleCon';
import { BubblePoint } from './passion/BubblePoint';

let sent: unknown[][];
/**
 * `hall` comes last, so `fields` can't replace the recorder. Call this inside a test: `recording`
 * receives the array that `sent` holds at that moment, and `beforeEach` assigns a new one.
 */
const owner = (fields: object) => ({
  rid: 7,
  level: 40,
  coms: [],
  ...fields,
  hall: recording(sent),
});

beforeEach(() => {
  sent = [];
  useMessages({
    common_big_num1: '零,一,二,三',
    common_big_num3: '千,百,十',
    common_can_get: 'now',
    common_parentheses: '({$0})',
    common_progress_5: '{$0}/{$1} {$2}',
    common_rank_form_0: '#{$0}',
    common_times_x: 'x',
    scramble_boss_no_owner: 'nobody',
    tro_bat_gro_no_reward: 'none',
    bubble_point_rank_msg: '{$0}: {$1}: {$2}',
  });
  // The point rewards are out of order and include a null on purpose. The tests expect 20 points
  // first, then 50, and nothing after that.
  useTables({
    DropGroupData: [{ id: 5, data: [{ dropType: 0, item: { id: 1 }, min: 3 }] }],
    ItemData: [{ id: 1, name: 'tea', type: 1, subType: 1 }],
    RankAwardData: [{ id: 100, datas: [1, 2, 3].map(place => ({ minNum: place, maxNum: place, award: 5 })) }],
    BubblePointData: [{ id: 1, levelLowerLimit: 1, levelUpperLimit: 39, oneReward: 5, twoReward: 5 }],
    SystemParamData: {
      TROUBLE_B_G_POINT_LIST: { 2: { point: 50, drop: 5 }, 1: { point: 20, drop: 5 }, 3: null },
      BUBBLE_POINT_PERSON_NUM: 20,
    },
  });
  // Scenes and features are open here, so these checks can't be what stops a request.
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('NewFunction', { isOpen: () => true });
  // Records the key of the message and drops its values.
  vi.spyOn(Prompt, 'msgId').mockImplementation(key => void sent.push(['says', key]));
});

const made = <T extends { initialize(owner: any): void; onCreate(): void }>(
  type: new () => T,
  fields = {},
): T => {
  const com = new type();
  com.initialize(owner(fields));
  com.onCreate();
  return com;
};

// The cases lie on both sides of a limit: 19 and 20 points for the first reward, 49 for the
// second. After two claims, the text stays at the last limit, 50.
test.each<[points: number, claimed: number, text: string, reward: string, canClaim: boolean]>([
  [19, 0, '19/20 #c00c0c', 'teax3', false],
  [20, 0, '20/20(now) #3aff1a', 'teax3', true],
  [49, 1, '49/50 #c00c0c', 'teax3', false],
  [90, 2, '90/50 #3aff1a', 'none', false],
])(
  'with %i points and %i claimed rewards, viewGetPointAndReward returns %s and %s',
  (points, claimed, point, reward, canClaim) => {
    const ground = made(TroBattleCon, {
      TroubledBattleGroundPoint: points,
      TroubledBattleGroundAwardTimes: claimed,
    });
    expect([ground.viewGetPointAndReward(), ground.viewGetCanClaim()]).toEqual([{ point, reward }, canClaim]);
    // The request is expected even with too few points, as with 19. Just the lack of a further
    // reward leads to a prompt.
    ground.reqTroubledBattleGroundAward();
    expect(sent).toEqual([
      claimed < 2 ? ['reqTroubledBattleGroundAward'] : ['says', 'tro_bat_gro_no_reward'],
    ]);
  },
);

test("`onTroubledBattleGroundRank` empties the rows that a new ranking doesn't contain, and escapes markup in names", () => {
  const ground = made(TroBattleCon);
  const entry = (rank: number, name: string) => ({ rank, name, point: 9, icon: 2, rid: rank });
  ground.onTroubledBattleGroundRank(0, 0, [entry(3, 'c'), entry(1, '<b>'), entry(2, 'b')]);
  expect(ground.scoreRankList.map(({ playerName }) => playerName)).toEqual(['＜b＞', 'b', 'c']);
  // Holds rank 1 alone, so ranks 2 and 3 must lose `b` and `c` from the first call.
  ground.onTroubledBattleGroundRank(0, 1, [entry(1, 'a')]);
  expect(ground.viewGetScoreRankList().map(row => [row.rankText, row.playerName, row.playerScore])).toEqual([
    ['#一', 'a', 9],
    ['#二', 'nobody', 0],
    ['#三', 'nobody', 0],
  ]);
});

// The limit in the table is 20. 18 + 1 = 19 may enter, while 19 + 1 = 20 counts as full.
test.each([
  [18, 1, 'reqBubblePointCity'],
  [19, 1, 'says'],
])(
  'reqBubblePointCity checks whether a copy of the scene with %i players and %i entering players is full',
  (personNum, entering, answer) => {
    const chat = made(BubblePoint);
    chat.onGetLines([{ line: 2, personNum, entering } as never]);
    chat.reqBubblePointCity(2);
    expect(sent.map(([name]) => name)).toEqual(['getLines', answer]);
    chat.reqBubblePointCity();
    expect(sent.at(-1)).toEqual(['reqBubblePointCity', 0]);
    // The owner has level 40, above the upper limit of 39 in the one row of the table.
    expect(chat.getBubblePointCfg()).toBeUndefined();
  },
);
