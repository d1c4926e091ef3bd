/*
 * Tests the team logic without a server or views. The tests call the `on…` methods as the server
 * would, let time pass with `wait`, and compare the requests, prompts and events that follow.
 * `beforeEach` builds a new controller with two dungeons and replaces everything around it, so the
 * tests don't depend on each other.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { TeamDungeonCon } from './TeamDungeonCon';

const ME = 7;
const member = (rid: number) => ({
  rid,
  name: `侠${rid}`,
  robId: 0,
  icon: 1,
  level: 1,
  grade: 0,
  ability: 9,
});

let player: TestPlayer;
let con: TeamDungeonCon;
let prompts: unknown[][];
let told: unknown[][];
let mayEnter: boolean;

beforeEach(() => {
  vi.useFakeTimers();
  // The listener functions do nothing, so timers only advance when `wait` calls `onFrame`.
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  useTables({
    ShuraMysteryData: [
      { id: 2, name: '高处', lv: 50 },
      { id: 1, name: '入口' },
    ],
    ActivityMgrData: [],
    SystemParamData: { TEAM_DUNGEON_NUM: 3 },
  });
  mayEnter = true;
  // `mayEnter` is read at each call, so a test can change the answer while a team exists.
  stub('SceneManager', { in: { checkCanEnterScene: () => mayEnter, checkCanCreateTeam: () => true } });
  stub('NewFunction', { isOpen: () => true });
  // `mock.calls` is the live array: later calls appear in it without another lookup.
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  told = vi.spyOn(App, 'dispatch').mock.calls;
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  player = stubPlayer({ rid: ME, name: '我', teamDungeonNum: 1 });
  con = GameService.createGameCom(TeamDungeonCon, player, true);
  // No row has the id 99, so the controller also has to cope with an unknown dungeon.
  con.onTeamDungeonInfo([1, 99]);
});
afterEach(() => {
  con.onDestroy();
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/** Lets `seconds` pass, and returns the names of the requests that were sent. */
function wait(seconds: number): string[] {
  player.requests.splice(0);
  // One second consists of 20 frames of 50 ms, so 10.5 seconds are 210 frames.
  for (let frame = 0; frame < seconds * 20; frame++) {
    vi.advanceTimersByTime(50);
    TimerManager.onFrame();
  }
  return player.requests.map(([name]) => name);
}

test('starts the dungeon five seconds after the team is full, and tries again after a refusal', () => {
  con.onCreateTeam(0, 1);
  // A simulated player is requested every five seconds, here after 5 and 10. The additional half
  // second is a margin.
  expect(wait(10.5)).toEqual(['reqRobotJoinTeam', 'reqRobotJoinTeam']);
  // Together with the leader, these two make the team of three complete.
  for (const rid of [8, 9]) con.onAnotherJoin(rid, '', 1, 1, 1, 0, 1);
  expect(wait(4)).toEqual([]);
  // Four of the five seconds have passed. The departure has to cancel the start, and the search
  // for players continues.
  con.onAnotherLeave(9);
  expect(wait(4)).toEqual(['reqRobotJoinTeam']);
  con.onAnotherJoin(9, '', 1, 1, 1, 0, 1);
  expect(wait(6.5)).toEqual(['reqStartDungeon']);
  // A result other than 0 is a refusal. The countdown then runs again.
  con.onStartDungeon(3);
  expect(wait(6.5)).toEqual(['reqStartDungeon']);
  con.onTeamDissolve();
  expect(wait(70)).toEqual([]);
});

test("requests no more simulated players when the leader can't enter the dungeon", () => {
  con.onCreateTeam(0, 1);
  mayEnter = false;
  expect(wait(11)).toEqual([]);
  mayEnter = true;
  // The search doesn't resume by itself when entering becomes possible again.
  expect(wait(5.5)).toEqual([]);
  con.onLeaveTeam(0);
});

test('starts the dungeon with an incomplete team after a minute, unless the player has turned this off', () => {
  con.onCreateTeam(0, 1);
  // Filtered, because requests for simulated players are sent during the same minute.
  expect(wait(60.5).filter(name => name === 'reqStartDungeon')).toHaveLength(1);
  con.onLeaveTeam(0);
  con.onCreateTeam(0, 1);
  con.set_isAutoChallenge_second(false);
  // Applies the changed setting to the team that already exists.
  con.updateStartChallenge();
  expect(wait(70)).not.toContain('reqStartDungeon');
});

test('starts the dungeon only if the player is the leader, and removes the team when the player leaves', () => {
  // The third argument is the leader, here player 8. Seventy seconds exceed both the five seconds
  // and the minute.
  con.onJoinTeam(0, 1, 8, [8, ME, 9].map(member));
  expect([con.isLeader, wait(70)]).toEqual([false, []]);
  con.onAnotherLeave(ME);
  expect(con.curTeamDungeonTeamInfo).toBeUndefined();
  // The team no longer exists when these calls arrive.
  con.onAnotherJoin(5, '', 0, 1, 1, 0, 1);
  con.onKickAnotherOut(0, 9);
});

test.each<[string, () => void, string[], boolean]>([
  ['a locked dungeon', () => con.reqCreateTeam(2), ['team_dungeon_unreach_condition'], false],
  ['an unknown dungeon', () => con.reqJoinTeam(5, 8), ['team_dungeon_unreach_condition'], false],
  [
    'a second team',
    () => {
      con.onCreateTeam(0, 1);
      con.reqJoinTeam(1, 8);
    },
    ['team_dungeon_have_team'],
    false,
  ],
])('refuses a request for %s and turns off automatic joining', (_, ask, messages, joins) => {
  ask();
  expect([prompts.flat(), con.isAutoJoin]).toEqual([messages, joins]);
  expect(player.requests).toEqual([]);
});

test('`autoJoinTeam` joins the team with the most members, or creates a team if there is none', () => {
  const team = (leaderRid: number, ...rids: number[]) => ({
    dungeonId: 1,
    leaderRid,
    players: [leaderRid, ...rids].map(member),
  });
  // The first team has one member and the second has two, so the request goes to leader 30.
  con.onTeamList(0, [team(20), team(30, 31)]);
  con.autoJoinTeam(1);
  con.onTeamList(0, []);
  con.autoJoinTeam(1);
  expect(player.requests).toEqual([
    ['reqJoinTeam', 1, 30],
    ['reqCreateTeam', 1],
  ]);
});

test('an expelled player is not sent back into the team automatically', () => {
  con.onJoinTeam(0, 1, 8, [member(8), member(ME)]);
  const joins = [con.isAutoJoin];
  // Joining had turned `isAutoJoin` on. Without this reset, the player could return at once.
  con.onBeKickedOut();
  expect([...joins, con.isAutoJoin]).toEqual([true, false]);
});

test('opens CrossServerHallView only if the player has joined the team through a link', () => {
  con.onJoinTeam(0, 1, 30, [member(30)]);
  expect(UI.in.openUI).not.toHaveBeenCalled();
  con.onLeaveTeam(0);
  // The third argument marks a request that comes from a link.
  con.reqJoinTeam(1, 30, true);
  con.onJoinTeam(0, 1, 30, [member(30)]);
  expect(UI.in.openUI).toHaveBeenCalledWith('CrossServerHallView');
});

test('`set_remainingTimes` ignores negative and invalid numbers', () => {
  // Three entries per day (`TEAM_DUNGEON_NUM`) minus one used entry (`teamDungeonNum`).
  expect(con.remainingTimes).toBe(2);
  told.splice(0);
  // 2 is the current value and causes no event, -1 and NaN are ignored, and only 0 is stored and
  // reported.
  for (const left of [2, -1, Number.NaN, 0]) con.set_remainingTimes(left);
  expect([con.remainingTimes, told]).toEqual([0, [[Events.teamEntriesChanged]]]);
});
