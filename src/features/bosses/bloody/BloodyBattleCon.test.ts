/*
 * Feeds server calls to `BloodyBattleCon` and checks its state, its requests and the messages it
 * shows. Each test gets a new component with ten chapters, while scenes, feature checks, prompts
 * and windows are stubbed. `load` plays the server's chapter list, so a test can write the states
 * of a chapter as a string of digits.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { BloodyBattleCon } from './BloodyBattleCon';

let player: TestPlayer & Record<string, any>;
let battles: BloodyBattleCon;
/**
 * The live call list of the `Prompt.msgId` spy, so it grows while a test runs.
 */
let prompts: unknown[][];
let results: unknown[][];

/** Ten chapters with six stages each. */
beforeEach(() => {
  const items = [1, 2, 3, 4, 5, 6].map(id => ({ id, stageName: `第${id}关` }));
  // The rows run from chapter 10 down to 1, but the component is expected to list its chapters in
  // ascending order.
  const chapters = Array.from({ length: 10 }, (_, at) => ({ id: 10 - at, chapterName: '', items }));
  useTables({ BloodyBattleData: chapters });
  results = [];
  stub('SceneManager', {
    in: {
      checkCanEnterScene: () => true,
      checkCanCreateTeam: () => true,
      battleOver: (...end: unknown[]) => results.push(end),
    },
  });
  stub('NewFunction', { isOpen: () => true });
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  player = stubPlayer({ rid: 7, name: '我', inTeam: false, bloodyHelpNum: 0 });
  battles = GameService.createGameCom(BloodyBattleCon, player, true);
});
afterEach(() => {
  battles.onDestroy();
  vi.restoreAllMocks();
});

/** Loads the states of stages. Each key is a chapter ID, and each digit the `status` of a stage. */
const load = (states: Record<number, string>) =>
  battles.onBloodyBattleList(
    Object.entries(states).map(([id, digits]) => ({
      id: Number(id),
      items: [...digits].map((status, at) => ({
        stageId: at + 1,
        status: Number(status),
        boxOpenned: 0,
        firstPass: Number(status > '1'),
      })),
    })),
  );

// In the third case chapters 1 and 2 are unlocked, so three locked ones follow and five are
// listed. Six stages of chapter 1 and one of chapter 2 are passed, which makes 7.
test.each([
  [{ 1: '100000' }, 4, 0, 0],
  [{ 1: '233100' }, 4, 3, 3],
  [{ 1: '222222', 2: '210000' }, 5, 7, 7],
])(
  'with the stage states %j, %i chapters are listed and %i stages are passed',
  (states, shown, passed, current) => {
    load(states);
    expect([battles.chapterList.length, battles.passedNumber, battles.getCurrentStage()]).toEqual([
      shown,
      passed,
      current,
    ]);
    // Chapter 2 has the index 1, so its third stage is number 6 × 1 + 3 = 9.
    expect(battles.getCurrentStage(2, 3)).toBe(9);
  },
);

test('`checkState` unlocks only the chapter after the last completed chapter', () => {
  load({ 1: '222222', 2: '000000', 3: '000000' });
  battles.checkState();
  // The second call must change nothing: chapter 2 is unlocked by now but not completed, so
  // chapter 3 stays locked.
  battles.checkState();
  const open = battles.chapterList.filter(({ preChapterPass }) => preChapterPass).map(({ id }) => id);
  expect([open, battles.getBloodyBattleItem(2, 1)!.status]).toEqual([[1, 2], 1]);
});

test.each([
  [true, '', true],
  [true, 'team_dungeon_have_team', false],
  [false, 'function_not_opened', false],
])(
  'if isOpen is %s, reqBloodyBattleJoinTeam shows the message "%s", and sends the request: %s',
  (isOpen, refusal, isSent) => {
    stub('NewFunction', { isOpen: () => isOpen });
    player.inTeam = refusal === 'team_dungeon_have_team';
    expect(battles.reqBloodyBattleJoinTeam(1, 2, 8)).toBe(isSent);
    expect([prompts.flat(), player.requests.length]).toEqual([refusal ? [refusal] : [], Number(isSent)]);
  },
);

test('lists the members and free places of the team, and ignores new members while the player has no team', () => {
  const friend = { rid: 8, name: '友', ability: 1, grade: 1, level: 1, vipLevel: 0, icon: 1 };
  // Ignored, because there is no team yet. If it had any effect, the list below would still look
  // right only by the later calls.
  battles.onBloodyBattleAnotherJoin(8, friend);
  battles.onBloodyBattleCreateTeam(0, 1, 2);
  battles.onBloodyBattleAnotherJoin(8, friend);
  // The same `rid` joins again with level 5. This must replace the member rather than take the
  // third place, which stays undefined.
  battles.onBloodyBattleAnotherJoin(8, { ...friend, level: 5 });
  const members = () => battles.myTeamInfo?.viewGetList().map(member => member && [member.rid, member.level]);
  expect(members()).toEqual([[7, player.level], [8, 5], undefined]);
  // A list without the player's team must not remove the team, so the player is still its leader.
  battles.onBloodyBattleTeamList([]);
  expect(battles.isLeader).toBe(true);
  battles.onBloodyBattleLeaveTeam();
  expect(members()).toBeUndefined();
});

test('requests the new state of the chapters after a victory, and returns the chapter of the last fight as `nextBattleStage`', () => {
  load({ 1: '210000' });
  battles.onBloodyBattleOver(1, 2, false, [], [], []);
  // 103 is the scene type, and the last number is the outcome: 2 for a defeat, 1 for a victory. A
  // defeat sends no request.
  expect([results.at(-1), player.requests]).toEqual([[0, 103, 0, 2], []]);
  battles.onBloodyBattleOver(1, 2, true, [], [], []);
  expect([results.at(-1), player.requests]).toEqual([[0, 103, 0, 1, []], [['getBloodyBattleChapterList']]]);
  expect(battles.nextBattleStage).toMatchObject({ data: { id: 1 }, stageId: 2 });
  battles.clearLastChapterId();
  expect(battles.nextBattleStage).toBeUndefined();
});

test('shows a red point if a stage can be swept, but on the button that sweeps all stages only after chapter 3 is completed', () => {
  load({ 1: '232222', 2: '222222', 3: '222220' });
  const stages = battles.getChapterInfo(1)!.items;
  const marks = () => [
    battles.checkBloodyBossChapterRedTip(1),
    battles.checkLeftArrowRedPoint(stages[1]),
    battles.checkRightArrowRedPoint(stages[1]),
    battles.checkMopAllBloodyBossRedTip(),
  ];
  // Only stage 2 of chapter 1 can be swept. The left arrow covers stage 1 alone, while the right
  // arrow includes stage 2 itself.
  expect(marks()).toEqual([true, false, true, false]);
  // Loads chapter 3 alone. Chapters 1 and 2 keep their states, so completing chapter 3 is the only
  // change.
  load({ 3: '222222' });
  expect(marks()).toEqual([true, false, true, true]);
  battles.onBloodyBattleMoppingAll(0, []);
  expect([marks(), stages[1].status]).toEqual([[false, false, false, false], 2]);
});
