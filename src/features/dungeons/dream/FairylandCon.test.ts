/*
 * Tests the dream component against small tables, with stubs for the player, the scene manager and
 * the VIP manager. Before each test, a fresh component links its chapters and stages, and a spy on
 * `App.dispatch` collects the events. The tests then play the server: they pass stage and box
 * states straight to the component's handlers. Both kinds of state have to arrive before a default
 * stage is selected, so tests of the selection send both.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useMessages, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { FairylandCon } from './FairylandCon';

let player: TestPlayer;
let dreams: FairylandCon;
/**
 * Live list of the spy's calls, which `codes` empties as it reads.
 */
let told: unknown[][];

/**
 * Two chapters with six stages each. The stages aren't sorted. Each chapter has a box for 3 stars and a box
 * for 9 stars.
 */
beforeEach(() => {
  // `preId` equals the index, so stage 1 points to the unknown ID 0 and becomes the head. `x`
  // grows by 10 per stage: stage 5 needs a power of 50.
  const stages = Array.from({ length: 12 }, (_, index) => ({
    id: index + 1,
    section: 1 + Math.floor(index / 6),
    customs: 1 + (index % 6),
    preId: index,
    lv: 1,
    x: 10 * (index + 1),
  }));
  const star = [3, 9].map(num => ({ num, drop: 0 }));
  useTables({
    FairylandData: stages.toReversed(),
    ChapterData: [
      { id: 2, name: '二', preChapterId: 1, star },
      { id: 1, name: '一', preChapterId: 0, star },
    ],
  });
  useMessages({ common_stage_desc: '第{$0}关' });
  player = stubPlayer({ vipLevel: 5, ability: 0, fairylandRecordId: 0 } as object);
  stub('NewFunction', { isOpen: () => true });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('VipManager', { instance: { getVipData: () => ({ canFairylandMop: 1 }), getVipAddCount: () => 1 } });
  Object.assign(player, { _vipManager: { getVipAddCount: () => 1 } });
  told = vi.spyOn(App, 'dispatch').mock.calls;
  // Comes last because creating the component already reads the tables.
  dreams = GameService.createGameCom(FairylandCon, player, true);
});
afterEach(() => {
  vi.restoreAllMocks();
  dreams.onDestroy();
});

/**
 * Returns the codes dispatched since the previous call and clears them, so a bare `codes()`
 * discards the events of the setup.
 */
const codes = () => told.splice(0).map(([code]) => code);
const stage = (id: number) => dreams.getFairylandDungeonInfoByDungeonId(id)!;
const tellStages = (...states: [id: number, isDone: boolean, stars: number][]) =>
  dreams.onFairylandDungeonInfo(
    states.map(([fairylandId, isGetDrop, starNum]) => ({ fairylandId, isGetDrop, starNum })),
  );
/**
 * Without arguments the list of boxes is empty, yet it still counts as arrived.
 */
const tellBoxes = (...starDrop: boolean[]) =>
  dreams.onFairylandDungeonChapterInfo([{ chapterId: 1, starDrop }]);
const done = (count: number, stars = 3) =>
  Array.from({ length: count }, (_, index): [number, boolean, number] => [index + 1, true, stars]);

test('sorts chapters and stages, and numbers the stages across chapters', () => {
  expect(dreams.fairylandChapterInfoArr.map(({ id }) => id)).toEqual([1, 2]);
  const ids = dreams.fairylandChapterInfoArr.map(chapter =>
    chapter.fairylandDungeonInfoArr.map(({ id }) => id),
  );
  expect(ids).toEqual([
    [1, 2, 3, 4, 5, 6],
    [7, 8, 9, 10, 11, 12],
  ]);
  expect([9, 0].map(id => dreams.getCurrentStage(id))).toEqual([9, 0]);
});

test('keeps the current stage when earlier stages give rewards again on a new day', () => {
  tellBoxes(true);
  tellStages(...done(3));
  // Only resets today's passes. The stages have already arrived, so `#markArrived` returns before
  // it would select stage 1.
  tellStages([1, false, 3], [2, false, 3], [3, false, 3]);
  expect(dreams.curFairylandDungeonInfo).toBe(stage(4));
});

test.each([
  ['the stages first', () => tellStages([1, true, 3]), () => tellBoxes(true)],
  ['the boxes first', () => tellBoxes(true), () => tellStages([1, true, 3])],
])('dispatches events only after the stages and the boxes have arrived (%s)', (_, first, second) => {
  first();
  expect([codes(), dreams.curFairylandDungeonInfo]).toEqual([[], undefined]);
  second();
  expect([codes(), dreams.curFairylandDungeonInfo]).toEqual([
    [Events.dreamStageChanged, Events.dreamsKnown],
    stage(2),
  ]);
  second();
  expect(codes()).toEqual([]);
  // In the second case the claim arrives before the three stars that fill the box, and the later
  // star count must not reset it.
  const [box] = dreams.fairylandChapterHeadNode!.fairylandChapterBoxInfoArr;
  expect(box.status).toBe(2);
});

// Star counts only rise, so the later 2 stars for stage 7 and 1 star for stage 1 are ignored. The
// second case therefore falls through to the last stage, and the third finds stage 12 as the only
// one below three stars.
test.each<[string, [number, boolean, number][], number]>([
  ['the first stage that was not passed today', done(3), 4],
  [
    'the last stage if all stages were passed today with three stars',
    [...done(12), [5, true, 3], [7, true, 2]],
    12,
  ],
  [
    'the first stage without three stars if all stages were passed today',
    [...done(11), [12, true, 2], [1, true, 1]],
    12,
  ],
])('the default stage is %s', (_, states, shown) => {
  tellStages(...states);
  tellBoxes();
  expect(dreams.curFairylandDungeonInfo?.id).toBe(shown);
});

test('dispatches an event when the automatic challenge is turned on or off', () => {
  tellStages();
  tellBoxes();
  codes();
  // The second `true` changes nothing, hence two events for three calls.
  for (const isOn of [true, true, false]) dreams.set_isAutoChallenge(isOn);
  expect(codes()).toEqual([Events.dreamAutoChanged, Events.dreamAutoChanged]);
});

test('after a victory, updates the boxes and selects the next stage, which may be in the next chapter', () => {
  tellStages(...done(5, 1));
  tellBoxes();
  codes();
  // Five stages with 1 star plus these 3 stars make 8, which fills the box for 3 but not the one
  // for 9.
  dreams.setFairylandDungeonInfoPass(6, 3);
  expect(codes()).toEqual([
    Events.dreamStarsChanged,
    Events.dreamStagePassed,
    Events.dreamStageStarred,
    Events.dreamStageDone,
    Events.dreamStageChanged,
  ]);
  const boxes = dreams.fairylandChapterHeadNode!.fairylandChapterBoxInfoArr;
  expect([boxes.map(({ status }) => status), dreams.curFairylandDungeonInfo?.id]).toEqual([[1, 0], 7]);
});

// In the second case stage 1 blocks the sweep, and the prompt names it because stage 2 behind it
// could be swept. In the last case nothing follows the blocking stage 12, so the general prompt
// appears.
test.each<[string, [number, boolean, number][], (string | undefined)[]]>([
  [
    'a stage can be swept',
    [
      [1, true, 3],
      [2, false, 3],
    ],
    [],
  ],
  [
    'an earlier stage lacks stars',
    [
      [1, true, 1],
      [2, false, 3],
    ],
    ['fairyland_can_mop_after_all_pass', '一·第1关'],
  ],
  ['all stages were passed today', done(12), ['fairyland_no_dungeon_can_mop']],
  ['only the last stage lacks stars', [...done(11), [12, true, 2]], ['fairyland_no_dungeon_can_mop']],
])("`reqMopUpFairylandDungeon` sends a request, or shows why it can't: %s", (_, states, words) => {
  const prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  tellStages(...states);
  expect([dreams.reqMopUpFairylandDungeon(), prompts.flat()]).toEqual([!words.length, words]);
  expect(player.requests).toEqual(words.length ? [] : [['reqMopUpFairylandDungeon']]);
});

// Record 0 counts as stage 1, so stage 2 with its `x` of 20 is next. Stage 12 is refused at any
// power because it is the last.
test.each([
  [0, 20, 2],
  [4, 49, undefined],
  [4, 50, 5],
  [11, 999, undefined],
])('after stage %i and with a power of %i, `stageToPass` is %s', (record, ability, passed) => {
  Object.assign(player, { fairylandRecordId: record, ability });
  expect(dreams.stageToPass?.id).toBe(passed);
});
