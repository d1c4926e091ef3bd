/*
 * Checks the rewards for sharing, inviting friends, subscribing and platform membership by driving
 * the client's managers against the sandbox server. Each test starts a new fight with a level 40
 * player, sends requests through the client, lets `settle` carry the answers back, and then
 * compares server props with the client's state. Many requests are sent twice in a row, to prove
 * that a reward is given once. Tests for one platform first call `comeFrom`, because a new player
 * belongs to none of the platforms tested here.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameShareManager } from '#features/shop/chest/GameShareManager';
import type { TreasureChestHelpInfo } from '#features/shop/chest/records';
import '#player/payment/PlatformUtils';
import { PlatformVip } from '#features/shop/platformVip/PlatformVip';
import { ShareCon } from '#features/social/share/ShareCon';
import { WxSub } from '#features/social/subscriptions/WxSub';
import { App } from '#platform/core/App';
import '#player/bag/BagItems';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { countOf } from '../bag';
import { moveClock } from '../clock';
import { Fight } from '../core/fight.testing';
import { isOpenFor, openAll } from '../functions';
import { giveGift } from './platformVip';

// Rewards for actions on a platform. The client's requests go to the real handlers of the sandbox.

const MINUTE = 60_000;
const DAY = 1440 * MINUTE;

let fight: Fight;
/**
 * A function rather than a constant, because `fight` is replaced before each test.
 */
const server = () => fight.world.players[0];
const shares = () => GameShareManager.in!;
const hall = () => Player.in!.hall;
const settle = () => fight.play(0.3);
const opened = () => vi.mocked(UI.in.openUI).mock.calls.map(([name]) => name);

/**
 * Earns and opens one box per round. The box is opened only after the server has handled the
 * share, and the clock then moves on by a minute for the next round.
 */
async function share(times = 1): Promise<void> {
  for (let time = 0; time < times; time++) {
    shares().shareSuccess();
    await settle();
    shares().openShareBox();
    await settle();
    moveClock(server(), MINUTE);
  }
}

/** Changes the player's account to an account of the given platform. */
async function comeFrom(platform: string): Promise<void> {
  // The server and the client learn the platform separately, so both the account and the global
  // must change.
  Object.assign(server().character, { account: `${platform}:7` });
  vi.stubGlobal('$serverData', { platform, uid: 7 });
  // Going through 11 makes the next line a real change of level even if the player is already at
  // 20, as in the later calls of the last test.
  server().props.level = 11;
  server().props.level = 20;
  await settle();
}

beforeEach(async () => {
  fight = await Fight.start();
  vi.spyOn(UI.in, 'openUI').mockReturnValue();
  Object.assign(server().props, { level: 40, ingot: 1000 });
  openAll(server());
  await settle();
});

afterEach(() => {
  vi.unstubAllGlobals();
  // The faults are read after the end, so that errors from shutting down count too.
  fight.end();
  expect(fight.faults).toEqual([]);
});

test('gives up to 15 boxes a day for shares, and further rewards for opened boxes', async () => {
  const page = vi.fn();
  vi.stubGlobal('sdk_showShare', page);
  expect([shares().checkGameShareInviteButtonRedTip(), shares().flag]).toEqual([true, false]);
  // No box is earned yet, so this request must leave `sopenBox` at 0.
  hall().openShareBox();
  for (const _ of 'ab') shares().shareSuccess();
  await settle();
  expect([page.mock.calls.length, shares().flag, Player.in!.sopenBox]).toEqual([1, true, 0]);
  expect(shares().checkGameShareInviteButtonRedTip()).toBe(false);
  // Two quick shares earned a single box, so the second request opens nothing.
  for (const _ of 'ab') hall().openShareBox();
  await settle();
  expect([shares().flag, Player.in!.sopenBox]).toEqual([false, 1]);
  expect(opened()).toContain('GetRewardView');

  moveClock(server(), MINUTE);
  await share(4);
  const boxes = shares().viewGetInfoById(10)!;
  expect([boxes.checkTreasureChestInfoRedTip(), boxes.cumulativeTotal]).toEqual([true, 15]);
  const jade = server().props.bindIngot;
  // Five boxes are open by now (1 + 4), so only the first request can pay. The second repeats it,
  // 15 isn't reached, and 7 is no step of the rewards.
  for (const num of [5, 5, 15, 7]) shares().openAddBox(num);
  await settle();
  expect([server().props.bindIngot - jade, boxes.checkTreasureChestInfoRedTip()]).toEqual([10, false]);

  // 5 + 11 = 16 shares, one more than the daily limit, so both counts must stop at 15.
  await share(11);
  expect([Player.in!.sopenBox, Player.in!.sopenAddBox]).toEqual([15, 15]);
  expect([shares().checkGameShareInviteButtonRedTip(), shares().checkGameShareOpenBoxRedTip()]).toEqual([
    false,
    false,
  ]);
  moveClock(server(), DAY);
  await settle();
  // Only the count of the day starts again; `sopenAddBox` keeps its value across days.
  expect([Player.in!.sopenBox, Player.in!.sopenAddBox]).toEqual([0, 15]);
});

test('sends an earned box by mail if the player logs in again before opening it', async () => {
  shares().shareSuccess();
  await settle();
  fight.disconnect();
  await fight.connect();
  await settle();
  // The mailed box counts as opened, so it uses up one of the day's boxes.
  const { mails } = server().character.areas.mail as { mails: { title: string }[] };
  expect([mails.at(-1)?.title, Player.in!.sopenBox]).toEqual(['江湖宝匣', 1]);
});

test('gives each reward for invited friends once: for their level, their number and their purchases', async () => {
  await share(6);
  const ask = async () => {
    shares().getShareInfo();
    await settle();
  };
  await ask();
  const row = shares().viewGetInfoById(1) as TreasureChestHelpInfo;
  const names = () => row.list.map(({ rid }) => rid);
  expect([row.list.length, new Set(names()).size]).toEqual([6, 6]);
  // Two friends whose reward is ready are needed: one to claim, and one to show that wrong
  // requests leave a ready reward untouched.
  const [ready, other] = row.list.filter(({ status }) => status === 1);
  const fame = () => server().props.resort;

  let before = fame();
  const { slotId, rid, rewardNumber } = ready;
  for (const _ of 'ab') shares().levelAward(1, slotId, rid);
  // The reward for the first friend was already claimed, and player 12345 isn't a friend.
  shares().levelAward(1, other.slotId, rid);
  shares().levelAward(1, other.slotId, 12_345);
  await settle();
  expect([fame() - before, ready.isClaim, other.status]).toEqual([rewardNumber, true, 1]);
  await ask();
  // A claimed friend moves to the end of the list, and the refreshed list still has six different
  // friends.
  expect([new Set(names()).size, row.list.at(-1)!.rid]).toEqual([6, rid]);

  // Copied first, because the answer updates `row` in place. The index moves from 2 to 4 once,
  // although the same reward is requested twice.
  const { index } = row;
  for (const _ of 'ab') shares().postAward(1, index);
  shares().postAward(2, 10);
  await settle();
  expect([index, row.index]).toEqual([2, 4]);

  const rebates = shares().viewGetInfoById(20)!;
  // `first` is kept, because the claimed entry disappears from the list and its reward is still
  // needed for the comparison.
  const [first] = rebates.list as { rid: number; reward: number }[];
  before = fame();
  for (const _ of 'ab') shares().getInviteAward(first.rid);
  await settle();
  expect([fame() - before, rebates.list.some(({ rid }: any) => rid === first.rid)]).toEqual([
    first.reward,
    false,
  ]);

  // The claimed rewards must be saved.
  fight.disconnect();
  await settle();
  await fight.connect();
  await settle();
  await ask();
  // Fetched anew after the reconnect, so that the values come from what the server kept and not
  // from the old client objects.
  const again = shares().viewGetInfoById(1) as TreasureChestHelpInfo;
  expect([again.index, again.list.at(-1)!.isClaim]).toEqual([4, true]);
  expect(
    shares()
      .viewGetInfoById(20)!
      .list.some(({ rid }: any) => rid === first.rid),
  ).toBe(false);
});

test('shows the red point for invited friends only on platforms that have a page for friends', async () => {
  await share(4);
  shares().getShareInfo();
  await settle();
  // With all 15 boxes of the day opened, sharing itself no longer causes a red point, so only the
  // invited friends can.
  server().props.sopenBox = 15;
  await settle();
  const isRed = () => (shares() as any).checkEntry();
  expect(isRed()).toBe(false);
  // `App` is shared by the tests of this file, so its own descriptor is kept and put back below.
  // `configurable` is what allows putting it back.
  const own = Object.getOwnPropertyDescriptor(App, 'isWxGame')!;
  Object.defineProperty(App, 'isWxGame', { value: true, configurable: true });
  expect(isRed()).toBe(true);
  Object.defineProperty(App, 'isWxGame', own);
  server().props.shareBonus = 0;
  await settle();
  expect(isRed()).toBe(false);
});

test('gives one gift each for adding the game to the favourites, following its account and reading the guide', async () => {
  const jade = () => server().props.bindIngot;
  const before = jade();
  // The game isn't a favourite yet, so asking for the reward must give nothing.
  for (const _ of 'ab') hall().getCollectAward();
  await settle();
  expect(jade()).toBe(before);
  for (const gift of ['Collect', 'Focus', 'Guide'] as const) {
    shares()[`set${gift}State`]();
    await settle();
    for (const _ of 'ab') shares()[`get${gift}Award`]();
    // Reporting the action again after the claim must not make the gift available a second time:
    // the states stay at 2, and the three gifts add up to 150.
    shares()[`set${gift}State`]();
    await settle();
  }
  const { collectAwardState, focusAwardState, guideAwardState } = Player.in!;
  expect([jade() - before, collectAwardState, focusAwardState, guideAwardState]).toEqual([150, 2, 2, 2]);
});

test('counts shares for tasks and accepts subscriptions only on WeChat', async () => {
  const coins = () => countOf(server(), 26);
  const con = ShareCon.in!;
  // The player doesn't come from WeChat yet, so neither the client's report nor a direct request
  // may count.
  con.weChatShareSuccess();
  hall().weChatShareSuccess();
  await settle();
  expect([coins(), con.getShowInfoArr()[0].num]).toEqual([0, 0]);

  await comeFrom('wxgame');
  for (const _ of 'ab') con.weChatShareSuccess();
  for (const _ of 'ab') hall().openShareBox();
  await settle();
  expect(Player.in!.sopenBox).toBe(1);
  const [task] = con.getShowInfoArr();
  expect([coins(), task.state, Player.in!.wechatShareAwardCount]).toEqual([1, 1, 1]);
  for (const _ of 'ab') con.receiveWeChatShareTaskAward(task.cfg.id);
  // The first claim raises the coins from 1 to 2. The repeated claim and the wrong task ID add
  // nothing.
  con.receiveWeChatShareTaskAward(task.cfg.id + 1);
  await settle();
  expect([coins(), con.getNumOfShareCoin(), con.getShowInfoArr()[0].state]).toEqual([2, 1, 2]);

  const notices = WxSub.in!;
  const elixirs = countOf(server(), 201);
  // Two valid subscriptions and an unknown one give the 5 items only once. Cancelling notice 1
  // leaves one active notice and doesn't take the reward back.
  for (const id of [2, 1, 99]) notices.wxSubscribe(id);
  notices.wxUnsubscribe(1);
  await settle();
  expect(notices.getSubDatas().map(({ state }) => state)).toEqual([0, 1, 0, 0]);
  expect([countOf(server(), 201) - elixirs, Player.in!.wxSubAward]).toEqual([5, 1]);
});

test('gives daily gifts, level gifts and packs to members of a platform', async () => {
  const vip = () => PlatformVip.in!;
  const pack = (level: number) => vip().getPlatformDataById(1000)!.getSubData(level)!;
  vi.stubGlobal('tencentGetVip', (answer: (info: string) => void) => answer('{"level":3}'));
  // The platform answers level 3, but the server ignores it, because the account doesn't belong to
  // a platform with memberships.
  vip().reqTencentGetVip();
  await settle();
  expect(Player.in!.platformVipLevel).toBe(0);

  await comeFrom('wanba');
  vip().reqTencentGetVip();
  await settle();
  expect([Player.in!.platformVipLevel, pack(3).vipBuyStatus]).toEqual([3, 1]);
  const { gold, ingot } = server().props;
  for (const _ of 'ab') vip().receivePlatformVipDailyGift(1000);
  vip().receivePlatformVipDailyGift(7);
  // Level 3 is sold once for 180 ingots. The repeat is refused, and level 4 is above the player's
  // level 3.
  for (const level of [3, 3, 4]) hall().platformVipBuy(1000, level);
  await settle();
  expect([server().props.gold - gold, ingot - server().props.ingot]).toEqual([6000, 180]);
  expect([pack(3).vipBuyStatus, pack(4).vipBuyStatus]).toEqual([2, 0]);
  moveClock(server(), DAY);
  await settle();
  expect(Player.in!.platformVipDailyStatus).toBe(0);

  const told = vi.spyOn(Player.in as any, 'onPlatformGiftAward');
  // The repeated gift is reported without an error but with the repeat flag, while the unknown
  // gift 77 gets an error code.
  for (const id of [1, 1, 77]) giveGift(server(), id);
  await settle();
  expect(told.mock.calls.map(([ret, repeat]) => [!!ret, repeat])).toEqual([
    [false, 0],
    [false, 1],
    [true, 0],
  ]);
});

test('unlocks the features of a platform only for its players', async () => {
  const newcomer = () => [71_020, 71_023, 90_060, 100_050].map(id => isOpenFor(server(), id));
  // Unlocked functions are stored with the character, so they are cleared before each change of
  // platform. Otherwise those from `openAll` or from the previous platform could remain open.
  server().character.areas.functions = {};
  await comeFrom('wxgame');
  expect(newcomer()).toEqual([true, true, false, false]);
  server().character.areas.functions = {};
  await comeFrom('wanba');
  expect(newcomer()).toEqual([true, false, true, false]);
  server().character.areas.functions = {};
  await comeFrom('kevo');
  expect(newcomer()).toEqual([false, false, false, true]);
});
