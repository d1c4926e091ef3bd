/*
 * Tests Undertown without a server: the tests call its server handlers directly to set up progress
 * and teams, then check the recorded requests, prompts and battle results. The fake tables hold
 * three chapters with two dungeons each, on which all expected values depend. Each test starts
 * with a new component and a player without a team.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { GameService } from '#platform/core/remote/GameService';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { Undertown } from './Undertown';

let player: TestPlayer;
let undertown: Undertown;
/**
 * The spy's own list of calls, so prompts shown later in a test appear in it too.
 */
let prompts: unknown[][];
let results: unknown[][];

beforeEach(() => {
  const datas = [1, 2].map(id => ({ id, stageName: `第${id}处` }));
  useTables({ DungeonsData: [1, 2, 3].map(id => ({ id, chapterName: `第${id}章`, datas })) });
  results = [];
  // Keeps the arguments of each battleOver call, so that a test can read the outcome from the
  // fourth one.
  stub('SceneManager', {
    in: { checkCanEnterScene: () => true, battleOver: (...end: unknown[]) => results.push(end) },
  });
  stub('NewFunction', { isOpen: () => true });
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  player = stubPlayer({ rid: 7, name: '我', inTeam: false });
  undertown = GameService.createGameCom(Undertown, player, true);
});
afterEach(() => {
  undertown.onDestroy();
  vi.restoreAllMocks();
});

type Place = [chaId: number, dunId: number];
/**
 * Loads the last passed dungeon, and after it the dungeons already passed or swept today. A second
 * call replaces both.
 */
const pass = ([chaId, dunId]: Place, ...today: Place[]) =>
  undertown.onLoadUndertown(
    { chaId, dunId },
    [],
    today.map(([cha, dun]) => ({ chaId: cha, dunId: dun })),
  );

// Each string has one digit per dungeon, chapter by chapter. The dungeons up to the one after the
// last victory have a 1: after dungeon 1 of chapter 2, the third passed in all, that makes four.
test.each<[Place, string]>([
  [[0, 0], '133333'],
  [[1, 1], '113333'],
  [[1, 2], '111333'],
  [[2, 1], '111133'],
  [[3, 2], '111111'],
])('if the last passed dungeon is %j, the states of all dungeons are %s', (last, states) => {
  pass(last);
  const shown = undertown.dungeonsInfo.flatMap(({ duns }) => duns.map(({ stateShow }) => stateShow));
  expect(shown.join('')).toBe(states);
});

// The last case has a dungeon that doesn't exist, and gets its own message because existence is
// checked before progress.
test.each<[Place, Place, string | undefined]>([
  [[0, 0], [1, 1], undefined],
  [[0, 0], [1, 2], 'undertown_need_pass_first'],
  [[1, 2], [2, 1], undefined],
  [[1, 2], [2, 2], 'undertown_need_pass_prev'],
  [[1, 2], [2, 3], 'undertown_dunId_err'],
])(
  'if the last passed dungeon is %j, creating a team for the dungeon %j shows the message %s',
  (last, place, refusal) => {
    pass(last);
    undertown.reqCreateUndertownTeam(...place);
    expect(prompts.flat()).toEqual(refusal ? [refusal] : []);
    expect(player.requests).toEqual(refusal ? [] : [['reqCreateUndertownTeam', ...place]]);
  },
);

test('stores a victory only if the dungeon was open to the player, but always shows the result', () => {
  pass([1, 1]);
  // The first victory moves the progress to dungeon 2, the second must not move it back, and the
  // third is in a chapter that isn't reached yet.
  for (const place of [
    [1, 2],
    [1, 1],
    [3, 1],
  ] as Place[])
    undertown.onUndertownBattleEnd(...place, 8, true, []);
  expect(undertown.undertownPass).toEqual({ chaId: 1, dunId: 2 });
  expect([undertown.isMoped(1, 1), undertown.isMoped(1, 2), undertown.isMoped(3, 1)]).toEqual([
    true,
    true,
    false,
  ]);
  expect(results.map(([, , , result]) => result)).toEqual([1, 1, 1]);
});

test('sweeps each passed dungeon once a day, and all dungeons with one request if the second chapter is completed', () => {
  pass([2, 1], [1, 1]);
  // The first dungeon is already done today, the second is sent, and the third isn't passed yet.
  for (const place of [
    [1, 1],
    [1, 2],
    [2, 2],
  ] as Place[])
    undertown.reqMopUndertown(...place);
  undertown.reqMopAllUndertown();
  expect(prompts.flat()).toEqual([
    'undertown_has_mop',
    'undertown_needs_pass_thet',
    'bloody_battle_not_allow_moppingall',
  ]);
  // Loading again also empties today's list, so chapter 1 and dungeon 1 are the defaults again.
  // Chapter 9 doesn't exist, which gives dungeon 1 as well.
  pass([2, 2]);
  undertown.reqMopAllUndertown();
  expect(player.requests).toEqual([['reqMopUndertown', 1, 2], ['reqMopAllUndertown']]);
  expect([undertown.getDefautChaId(), undertown.getDefautDunId(9)]).toEqual([1, 1]);
});

test('lists the free places of a new team as undefined', () => {
  // Arrives before there is a team, and must neither fail nor add a member to the later one.
  undertown.onAnotherJoinUndertown(8, '', 1, 1, 0, 1);
  undertown.onCreateUndertownTeam(0, 1, 1);
  expect(undertown.undertownTeamInfo!.players.map(member => member?.rid)).toEqual([7, undefined, undefined]);
});

test('refuses a second invitation in the chat within 30 seconds', () => {
  undertown.onCreateUndertownTeam(0, 1, 1);
  undertown.sendUndertownInviteMsg(2, 7, 100, '来');
  undertown.sendUndertownInviteMsg(3, 7, 100, '来');
  // The second argument is 0, not the 7 that was passed in.
  expect(player.requests).toEqual([['sendUndertownInviteMsg', 2, 0, 100, '来']]);
  expect(prompts.flat()).toEqual(['wanted_chat_in_cd']);
});
