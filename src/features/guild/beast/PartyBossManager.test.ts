/*
 * Runs the beast manager against stubbed tables, payments and a stubbed player, and checks what
 * leaves it: requests to the server, messages to the player and opened windows. `beforeEach`
 * builds a new manager at 8:30, while the beast with ID 1 can be fought. The tests then call the
 * manager's methods, feed it the server's answers by hand and move the clock with `at`. `said` and
 * `opened` collect the calls of the spies, so their entries are in call order.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { daily, stub, stubPayments, useTables } from '#data/testing';
import { Prompt } from '#framework/prompts/Prompt';
import { DateUtils } from '#platform/core/DateUtils';
import { GameService } from '#platform/core/remote/GameService';
import { Player } from '#player/Player';
import { stubPlayer, type TestPlayer } from '#player/testing';
import { UI } from '#ui/UI';
import { PartyBossManager } from './PartyBossManager';

const ME = 7;
const FULL = 3;
const ALLOWED = 2;
/**
 * Rewards don't matter for these tests, so the drop group is 0 in each tier.
 */
const tier = (level: number, normDamage: number) => ({ level, normDamage, normAward: 0, name: '宝匣' });
const own = { partyBossCount: 1, partyBossBuyCount: 0 };

let player: TestPlayer;
let beasts: PartyBossManager;
let said: unknown[][];
let opened: unknown[][];
const boss = () => beasts.getBossInfoById(1)!;
/**
 * Sets the server's clock to half past the hour: `at(8)` lies within the schedule of beast 1, and
 * `at(9)` after its end.
 */
const at = (hour: number) => {
  DateUtils.serverNow = DateUtils.getSummerTime(2026, 6, 1, hour, 30);
};

beforeEach(() => {
  useTables({
    GuildBoss: [
      // The tiers are in the wrong order on purpose.
      { id: 1, bossName: '青龙', heroRes: 0, rankAward: 0, cycleId: 5, datas: [tier(2, 500), tier(1, 100)] },
      { id: 2, bossName: '朱雀', heroRes: 0, rankAward: 0, cycleId: 99, datas: [] },
    ],
    CycleData: [{ id: 5, desc: '', duration: 3600, crontab: daily(8) }],
    SystemParamData: {
      PARTY_BOSS_USER_CHALLEGE_NUM: FULL,
      PARTY_BOSS_BUY_COUNT: { 1: { type: 2, number: 20 } },
    },
  });
  at(8);
  stubPayments();
  stub('Party', { in: { hasParty: () => true } });
  stub('NewFunction', { isOpen: () => true });
  stub('SceneManager', { in: { checkCanEnterScene: () => true } });
  stub('VipManager', { instance: { getVipAddCount: () => ALLOWED } });
  // `mock.calls` is a live array, so `said` grows while a test runs and needs no second read.
  said = vi.spyOn(Prompt, 'msgId').mockReturnValue().mock.calls;
  // Plain texts go into the same array as the message IDs, so one comparison covers both kinds.
  vi.spyOn(Prompt, 'msg').mockImplementation(text => void said.push([text]));
  opened = vi.spyOn(UI.in, 'openUI').mockReturnValue().mock.calls;
  player = stubPlayer({ rid: ME, vipLevel: 1, ...own });
  Player.in = player;
  beasts = GameService.createGameCom(PartyBossManager, player, true);
});
afterEach(() => {
  beasts.onDestroy();
  Player.in = undefined;
  vi.restoreAllMocks();
});

/**
 * The place comes from the position, so pass the damage in descending order: `ranks(300, 50)` puts
 * the player first with 300 and rid 8 second with 50.
 */
const ranks = (...hurts: number[]) =>
  JSON.stringify(
    hurts.map((hurt, index) => ({ rid: ME + index, name: `侠${index}`, hurt, allRank: index + 1 })),
  );

// The tiers need 100 and 500. At 500 no tier is left: the next level is empty, and `nextDamage`
// stays at 500.
test.each([
  [99, 0, 1, 100],
  [100, 1, 2, 500],
  [500, 2, '', 500],
])('with %i damage, tier %s is reached and tier %s is next', (total, reached, next, nextDamage) => {
  const found = boss().getDamageRewardInfo(total);
  expect([found.curDropInfo.level || 0, found.nextDropInfo.level, found.nextDamage]).toEqual([
    reached,
    next,
    nextDamage,
  ]);
});

// Covers text that can't be parsed as well as valid JSON of the wrong shape. An empty ranking
// still has three entries, all without data.
test.each(['no JSON', '{', 'null', '[null]', '{"a":1}'])('treats the invalid ranking %j as empty', text => {
  boss().updateRankList(text);
  const { rankList, rank, totalDamage } = boss().selfRankInfo;
  expect([rankList, rank, totalDamage]).toEqual([[{}, {}, {}], 0, 0]);
});

test('sends one challenge at a time, and only while the fights are open', () => {
  // The first call sets `isBattle`, and the two later calls stop at that flag.
  expect([beasts.challengePartyBoss(1), beasts.challengePartyBoss(1), beasts.challengePartyBoss(3)]).toEqual([
    true,
    false,
    false,
  ]);
  // The refusal clears `isBattle`, so the next challenge gets as far as the schedule.
  beasts.onChallengePartyBoss(508);
  at(9);
  expect([beasts.getBossByCycle(), beasts.challengePartyBoss(1), beasts.checkCanChallenge()]).toEqual([
    undefined,
    false,
    false,
  ]);
  expect([said, player.requests]).toEqual([[[508], ['party_boss_not_opened']], [['challengePartyBoss', 1]]]);
});

test.each<[string, object, unknown[][]]>([
  ['succeeds', {}, []],
  [
    'fails if no purchase is left today',
    { partyBossBuyCount: ALLOWED, partyBossCount: FULL },
    [['sys_buy_times_fail']],
  ],
  [
    'fails if the player still has all challenges',
    { partyBossCount: FULL },
    [['party_boss_buy_count_not_enough']],
  ],
])('buying a challenge %s', (_, state, messages) => {
  // In the second case both refusals apply, but one message is expected: the purchase limit comes
  // first.
  Object.assign(player, state, { checkCurrencyEnough: () => true });
  beasts.reqBuyPartyBossCount(1);
  expect([said, player.requests.length]).toEqual([messages, messages.length ? 0 : 1]);
});

test('opens the result window once after the fights have closed, if the player is in the ranking', () => {
  boss().onCronEnd();
  expect(player.requests).toEqual([['getPartyBossRankList', 1]]);
  beasts.onPartyBossRankList(1, ranks(300, 50));
  beasts.onPartyBossRankList(1, ranks(300, 50));
  expect([opened, boss().selfRankInfo.totalDamage]).toEqual([[['GuildBeastResultView', 1]], 350]);
  // This time the ranking arrives with the list of beasts. It is empty, so the player isn't in it
  // and no second window opens.
  boss().onCronEnd();
  beasts.onPartyBossList([{ id: 1, rankList: '[]' } as never]);
  expect(opened).toHaveLength(1);
});
