/*
 * Checks the rankings and the worshipping, from taps in the window to the gold in the server's own
 * data. The tests share one session and build on each other: the second one needs the new day on
 * which the first one ends, because only then are all rewards available again. Requests are
 * counted through the answers that reach the client. The last test measures how fast a long list
 * is filled.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { Alert } from '#framework/prompts/Alert';
import { use } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { pass, workTime } from '#platform/core/testing';
import { Player } from '#player/Player';
import { Ranking } from '#player/ranks/Ranking';
import { tapOn } from '#sandbox/inspect';
import { moveClock } from '#sandbox/server/clock';
import type { World } from '#sandbox/server/core/World';
import { enterGame, leaveGame, setStage } from '#sandbox/wholeGame';
import { UI } from '#ui/UI';
import type { RankingListItem } from './RankingListItem';

// Runs the client and its server in one process, with real taps.

const errors: unknown[] = [];
const { write } = GameLog;
let world: World;

const con = () => Ranking.in!;
const view = () => UI.in.getUI('RankingInterfaceBottomView')!;
/**
 * The player's data on the server, not the client's copy, so a reward counts only if the server
 * has given it.
 */
const props = () => world.players[0].props;
/** Returns whether the player can worship in a ranking, as its red point shows it. */
const red = (name: string) => (con() as any).redChecks[1][1](name);

beforeAll(async () => {
  vi.useFakeTimers();
  GameLog.write = (level, values) => void (level === 'error' && errors.push(values));
  setStage();
  // Each line that the server reports counts as an error as well.
  world = await enterGame(line => errors.push(line), pass);
  props().level = 10;
  await pass(1000);
  // After the login, windows about new game features open one after another. The rankings also arrive in this time.
  do {
    // Closes first and checks after 11 seconds, because the next window opens only some time after
    // the previous one is gone.
    UI.in.closeOpenedUI();
    await pass(11_000);
  } while (UI.in.isOpen('FuncNewWindow'));
});

afterEach(() => {
  UI.in.closeOpenedUI();
  vi.restoreAllMocks();
  // `splice(0)` empties the array while reading it, so an error fails only the test in which it
  // occurred.
  expect(errors.splice(0)).toEqual([]);
});

afterAll(() => {
  leaveGame();
  GameLog.write = write;
});

test('worshipping gives the shown reward once a day', async () => {
  // The client has requested all rankings after the login.
  expect(con().rankCfgList.map(({ name }) => con().getRankInfoByType(name).length)).toEqual([43, 43, 42]);
  UI.in.openUI('RankingInterfaceBottomView', { type: 'level' });
  await pass(300);
  const { tabList, rankList, worshipBtn } = view();
  // The parameter `type` selects the tab: 'level' is the second ranking, at index 1.
  expect([tabList.selectedIndex, view().myRankTxt.text]).toEqual([1, String(con().getSelfRank('level'))]);
  expect((rankList.rendererAt(0) as unknown as RankingListItem).valueTxt.text).toMatch(/^\d+级$/);
  rankList.scrollV = 200;
  // The answer fills the list again, which must bring it from 200 back to the top.
  con().getRankList('level', 0);
  await pass(300);
  expect(rankList.scrollV).toBe(0);
  const { gold } = props();
  // Three quick taps must give the reward of 5000 gold only once.
  for (let i = 0; i < 3; i++) tapOn(worshipBtn);
  await pass(300);
  expect([props().gold - gold, worshipBtn.enabled, red('level'), red('ability')]).toEqual([
    5000,
    false,
    false,
    true,
  ]);
  // The limit applies to each ranking separately, so the button is enabled again on the first tab.
  tapOn(tabList.rendererAt(0)!);
  await pass(300);
  expect([worshipBtn.enabled, view().firstNameTxt.text]).toEqual([
    true,
    con().getRankInfoByType('ability')[0].name,
  ]);

  // 86,400,000 ms is exactly one day.
  moveClock(world, 86_400_000);
  await pass(300);
  expect([red('level'), con().checkCanWorship('level', false)]).toEqual([true, true]);
  // After the new day has begun, the same tab is still selected, and the player can worship again.
  tapOn(worshipBtn);
  await pass(300);
  moveClock(world, 86_400_000);
  await pass(300);
  view().updateIfReady();
  // Index 0 is the tab tapped before the clock moved, so neither the new day nor the update has
  // changed the selection.
  expect([tabList.selectedIndex, worshipBtn.enabled]).toEqual([0, true]);
});

test('worshipping in all rankings with one tap requires a VIP level', async () => {
  const openPay = vi.spyOn(use('PlatformUtils')!, 'openPay').mockReturnValue(undefined as never);
  // Calls the real method, so that the test can take the opened prompt from the results and tap
  // its button.
  const show = vi.spyOn(Alert, 'show');
  const { gold } = props();
  con().onKeyWorship();
  await pass(700);
  expect(openPay).not.toHaveBeenCalled();
  tapOn(show.mock.results[0].value.sureBtn);
  await pass(100);
  expect(openPay).toHaveBeenCalledOnce();
  expect([props().gold - gold, con().checkCanWorShipInAll()]).toEqual([0, true]);
  // From here on the player has the VIP right that the first attempt lacked.
  vi.spyOn(Player.in!._vipManager!, 'getVipAddCount').mockReturnValue(1);
  con().worshipRank('ability');
  await pass(100);
  con().onKeyWorship();
  con().onKeyWorship();
  await pass(100);
  // The player has got each reward only once, although the client has sent the request again.
  expect([props().gold - gold, con().checkCanWorShipInAll()]).toEqual([15_000, false]);
});

test("sends at most one throttled request for a ranking in 10 seconds, and keeps the player's last place", async () => {
  const answers = vi.spyOn(con(), 'onGetRankList');
  // Waits for the answers and removes them from the record, so each check sees only the requests
  // made since the last one.
  const asked = async () => {
    await pass(100);
    return answers.mock.calls.splice(0).map(([name, union]) => `${name} ${union}`);
  };
  // Lets 10 seconds go by, so that no earlier request can hold back one of this test.
  await pass(10_000);
  answers.mockClear();
  con().getRankList('tower', 0);
  con().getRankList('tower', 0, true);
  con().getRankList('tower', 1, true);
  con().getRankList('tower', 0);
  // Of four calls, only the second is dropped: it is throttled and the same ranking was just
  // requested. A different `union` counts separately, and calls without `true` are always sent.
  expect(await asked()).toEqual(['tower 0', 'tower 1', 'tower 0']);
  // With the 100 ms in `asked`, 9800 ms have passed since the last request, so the next one is
  // still dropped. After another 100 + 300 ms it is 10,200 ms, and the request goes out.
  await pass(9700);
  con().getRankList('tower', 0, true);
  expect(await asked()).toEqual([]);
  await pass(300);
  con().getRankList('tower', 0, true);
  expect(await asked()).toEqual(['tower 0']);

  const { name } = Player.in!;
  con().onGetRankList('tower', 0, JSON.stringify([{ rank: 1, name, tower: 123_456 }]));
  // 万 stands for 10,000, so 123,456 is shown as 12.3万.
  expect(con().getSelfRankInfo('tower')).toMatchObject({ rankType: 'tower', desc: '12.3万' });
  // Covers an empty text, broken JSON, values that aren't lists, and a list without the player.
  // None of them may throw or erase the place 1 known from before.
  for (const text of ['', '{', '7', 'null', '[{"rank":1,"name":"别人"}]'])
    con().onGetRankList('tower', 0, text);
  expect([con().getRankInfoByType('tower').length, con().getSelfRank('tower')]).toEqual([1, 1]);
});

test('fills a list of 100 players in less than 16 ms', () => {
  // The test measures real work, so it can't run on a clock that only moves when told to.
  vi.useRealTimers();
  UI.in.openUI('RankingInterfaceBottomView');
  const rows = Array.from({ length: 100 }, (_, index) => ({
    ...con().getRankInfoByType('ability')[0],
    rank: index + 1,
  }));
  const times = Array.from({ length: 9 }, (_, round) => {
    const start = workTime();
    // Alternates between two orders, so that each round has to fill the rows with other entries.
    // `toReversed` makes a copy and leaves `rows` as it is.
    view().rankList.collection = round % 2 ? rows : rows.toReversed();
    // Does the pending work at once, so that it falls within the measured time.
    view().validateNow();
    return workTime() - start;
  });
  // Only the fastest round counts, because the first ones include the time for compiling the code.
  expect(Math.min(...times)).toBeLessThan(16);
});
