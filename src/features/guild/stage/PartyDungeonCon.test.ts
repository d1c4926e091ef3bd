/*
 * Drives `PartyDungeonCon` by calling its `on…` methods as if messages had arrived, then checks
 * its state, the requests it sends, the events it dispatches and the prompts it shows. Before each
 * test, `beforeEach` builds a new controller on fake timers, with stubs around it. The recording
 * arrays are live and keep growing, so tests empty them with `splice(0)` when they want to see
 * only what happens next.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NoMoreConst } from '#data/NoMoreConst';
import { stub, useTables } from '#data/testing';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { GameService } from '#platform/core/remote/GameService';
import { TimerManager } from '#platform/core/TimerManager';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { PartyDungeonCon } from './PartyDungeonCon';

const ME = 7;
const member = (rid: number, level = 1) => ({
  rid,
  name: `侠${rid}`,
  icon: 1,
  level,
  grade: 0,
  ability: 9,
  vipLevel: 0,
});
/**
 * The first id is the leader: `team(1, 30, 31)` is a team of two for stage 1, led by 30.
 */
const team = (dungeonId: number, ...rids: number[]) => ({
  dungeonId,
  leaderRid: rids[0],
  items: rids.map(rid => member(rid)),
});

let player: TestPlayer;
let con: PartyDungeonCon;
let prompts: unknown[][];
/**
 * Read through a getter in the stub of `Party`, so a test can change the level after the
 * controller has been created.
 */
let guildLevel: number;
let told: unknown[][];

beforeEach(() => {
  // Comes before the timer manager and the controller start, so that their time moves only when a
  // test advances it.
  vi.useFakeTimers();
  TimerManager.initialize({ frameRate: 60, addListener() {}, removeListener() {} });
  useTables({
    PartyDungeonData: [
      { id: 3, name: '深处', levelLimit: 4, firstDropId: 0, dropId: 0 },
      { id: 1, name: '入口', levelLimit: 2, firstDropId: 0, dropId: 0 },
      { id: 2, name: '中途', levelLimit: 3, firstDropId: 0, dropId: 0 },
    ],
    SystemParamData: { PARTY_DUNGEON_NUM: 2, PARTY_DUNGEON_HELP_NUM: 3 },
  });
  guildLevel = 3;
  stub('Party', {
    in: {
      get level() {
        return guildLevel;
      },
    },
  });
  stub('SceneManager', { in: { checkCanEnterScene: () => true, checkCanCreateTeam: () => true } });
  stub('NewFunction', { isOpen: () => true });
  prompts = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  told = vi.spyOn(App, 'dispatch').mock.calls;
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  player = stubPlayer({ rid: ME, name: '我', partyDungeonNum: 2, partyDungeonHelpNum: 3 });
  con = GameService.createGameCom(PartyDungeonCon, player, true);
  // Stage 99 has no row in the table above, so every test starts with a list that contains an
  // unknown stage.
  con.onPartyDungeonList([{ id: 1, status: 1 }, { id: 99, status: 1 } as never]);
  // Drops the events from the setup, so that tests see only their own.
  told.splice(0);
});
afterEach(() => {
  con.onDestroy();
  // This flag lives outside the controller. Left on, it would suppress the question in later
  // tests.
  NoMoreConst.partyDungeonChallenge = false;
  vi.restoreAllMocks();
  vi.useRealTimers();
});

/**
 * Returns the codes of the events so far and forgets them, so a second call sees only newer
 * events.
 */
const codes = () => told.splice(0).map(([code]) => code);

test("`defaultDungeonId` is the stage of the player's team, or the highest stage that is open", () => {
  // Level 1 opens no stage and falls back to stage 1. Level 2 opens stage 1, level 3 opens stage
  // 2, and level 9 opens all of them, which gives 3. The table's rows are out of order, so the
  // result can't depend on their position.
  const found = [1, 2, 3, 9].map(level => {
    guildLevel = level;
    return con.defaultDungeonId;
  });
  // The guild level is still 9 here, which alone would give stage 3. The team for stage 2 takes
  // precedence.
  con.onPartyDungeonCreateTeam(0, 2);
  expect([found, con.defaultDungeonId]).toEqual([[1, 1, 2, 3], 2]);
});

test('asks before the player starts a stage alone and without rewards, unless the player has turned off this question', () => {
  con.onPartyDungeonCreateTeam(0, 1);
  const asked = vi.spyOn(Prompt, 'confirm').mockReturnValue(undefined as never);
  const starts = () => player.requests.splice(0).length;
  con.reqPartyDungeonStartDungeon();
  expect([asked.mock.calls.length, starts()]).toEqual([1, 0]);
  // The fourth argument of `confirm` is the callback for the answer. Calling it with `true` sends
  // the first start and turns the question off, so the next call sends a second start without
  // asking.
  asked.mock.calls[0][3]!(true);
  con.reqPartyDungeonStartDungeon();
  expect([asked.mock.calls.length, starts()]).toEqual([1, 2]);
  // The question is possible again, but the team now has two members, so the start goes out
  // without it.
  NoMoreConst.partyDungeonChallenge = false;
  con.onPartyDungeonAnotherJoin(8, member(8));
  con.reqPartyDungeonStartDungeon();
  expect([asked.mock.calls.length, starts()]).toEqual([1, 1]);
});

test("a link to a team selects the team's stage, even if the player can't join the team", () => {
  con.reqPartyDungeonJoinTeam(2, 30, true);
  // The refusal with code 508 leaves the player without a team and shows one prompt, but `reqData`
  // keeps stage 2 for the page to select.
  con.onPartyDungeonJoinTeam(508, 2, 30, []);
  expect([con.team, con.reqData?.dungeonId, prompts]).toEqual([undefined, 2, [[508]]]);
  con.onPartyDungeonJoinTeam(0, 2, 30, [member(30), member(ME)]);
  expect(UI.in.openUI).toHaveBeenCalledWith('GuildView', 2);
  // Refused on the spot because the player now has a team, so the number of requests stays at 1.
  con.reqPartyDungeonJoinTeam(1, 40);
  expect([prompts.at(-1), player.requests.length]).toEqual([['team_dungeon_have_team'], 1]);
});

// Each row holds the title, the message that ends the membership, the events expected in order,
// and the requests expected within 400 ms. Only a player who leaves by choice causes no new
// request for the list of teams here.
test.each<[string, () => void, string[], unknown[]]>([
  [
    'after leaving',
    () => con.onPartyDungeonLeaveTeam(),
    [Events.guildTeamReplaced, Events.guildTeamLeft],
    [],
  ],
  [
    'after being removed from the team',
    () => con.onPartyDungeonBeKickedOut(),
    [Events.guildJoinChanged, Events.guildTeamReplaced, Events.guildTeamChanged],
    [['reqPartyDungeonTeamList', 2]],
  ],
  [
    'after the team was dissolved',
    () => con.onPartyDungeonTeamDissolve(),
    [Events.guildTeamReplaced, Events.guildTeamDissolved],
    [['reqPartyDungeonTeamList', 2]],
  ],
])(
  '%s, the player has no team, and later messages about the old team change nothing',
  (_, end, events, requests) => {
    con.onPartyDungeonJoinTeam(0, 2, 30, [member(30), member(ME)]);
    told.splice(0);
    end();
    vi.advanceTimersByTime(400);
    expect([con.team, codes(), player.requests.splice(0)]).toEqual([undefined, events, requests]);
    // The same ending arrives a second time, followed by messages about members of the old team.
    // They must not bring the team back or send requests. Two events are dispatched in all three
    // cases, even in the one that had three at first.
    end();
    con.onPartyDungeonKickAnotherOut(0, 30);
    con.onPartyDungeonAnotherJoin(9, member(9));
    con.onPartyDungeonAnotherLeave(9);
    vi.advanceTimersByTime(400);
    expect([con.team, codes().length, player.requests]).toEqual([undefined, 2, []]);
  },
);

test('an expelled player is not sent back into the team automatically', () => {
  con.onPartyDungeonJoinTeam(0, 2, 30, [member(30), member(ME)]);
  // The value is stored before the message arrives, because the property changes afterwards.
  const joins = [con.isAutoJoin];
  con.onPartyDungeonBeKickedOut();
  expect([...joins, con.isAutoJoin]).toEqual([true, false]);
});

test('the automatic start of a full team ends with a refusal, so that the refusal is not repeated', () => {
  con.onPartyDungeonCreateTeam(0, 2);
  const starts = [con.isAutoChallenge_full];
  // Any start that is refused, here with code 508, has to switch the automatic start off; a full
  // team would otherwise trigger it again.
  con.onPartyDungeonStartDungeon(508);
  expect([...starts, con.isAutoChallenge_full]).toEqual([true, false]);
});

test("recognises the player's own team in a list, and `quickJoin` joins the team with the most members", () => {
  con.onPartyDungeonTeamList([team(1, 20), team(1, 30, 31)]);
  // Stage 1 has teams of one and two members, so the request names 30, the leader of the larger
  // one. Stage 2 has no team in the list, so a new one is requested.
  for (const stageId of [1, 2]) con.quickJoin(stageId);
  con.onPartyDungeonTeamList([team(2, 40, ME)]);
  // Member 40 is already in the team, so the message replaces the entry instead of adding one:
  // there are still two rows, and 40 now has level 12.
  con.onPartyDungeonAnotherJoin(40, member(40, 12));
  expect([player.requests, con.team?.stageId, con.team?.items.map(({ rid, level }) => [rid, level])]).toEqual(
    [
      [
        ['reqPartyDungeonJoinTeam', 1, 30],
        ['reqPartyDungeonCreateTeam', 2],
      ],
      2,
      [
        [40, 12],
        [ME, 1],
      ],
    ],
  );
});
