import type { Container } from 'pixi.js';
import { expect, test } from 'vitest';
import { GOLD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { runFor } from '#platform/core/remote/answers';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { Component } from '#platform/kit/Component';
import { Player } from '#player/Player';
import { pieceIds } from '#sandbox/content/equipment/godArms';
import { middleOf, tapAt, tapOn } from '#sandbox/inspect';
import { give, swap } from '#sandbox/server/bag';
import { giveOrder } from '#sandbox/server/bosses/wanted';
import { sendMail } from '#sandbox/server/social/mail';
import { rowsOf } from '#sandbox/server/tables';
import { watchRequests } from '#sandbox/truth/effects.testing';
import {
  agreeToAll,
  hold,
  open,
  openPage,
  player,
  playGame,
  row,
  tap,
  view,
  within,
  world,
} from '#sandbox/wholeGame.testing';
import { UI } from '#ui/UI';
import { EquipResolveView } from './advancement/resolve/EquipResolveView';

const GUILD_SHOP = 10_001;
const NAME_CARD = 4222;
const ENCHANTMENT = 152;
const USELESS = 2002;
const REBIRTH_SWORD = 3101;
const DRAWING = 4122;
const FOLLOWER = 777_001;
const INCENSE = 7405;
/** Surprise packs that cost ingots. */
const PACKS = [101, 103];

playGame({ level: 70, grade: 2, bindIngot: 1000, ingot: 1000, gold: 1e6 });
// Otherwise the questions would protect the player from some of the changes.
agreeToAll();

interface Case {
  /** Opens a window, and returns one of its controls. */
  readonly find: () => Promise<Container>;
  /** Changes what the control stands for, for example the record in the first row of a list. */
  readonly change: () => void;
  /** Name of the request that a tap on the control sends. */
  readonly request: string;
}

/** Sends the offers of the guild's shop, without the first `left` ones. */
function sendOffers(left: number): void {
  const rows = rowsOf('RandomShopData').filter(({ tag }) => tag === GUILD_SHOP);
  const offers = rows.slice(left).map(({ id }) => ({ id, num: 1, rebate: 1, stock: 1 }));
  player().client.onGetRandomShopList(GUILD_SHOP, offers, 0);
}

/** Returns an offer that costs only gold. */
const goldOffer = () =>
  rowsOf('RandomShopData').find(
    ({ cost }) => !cost?.item?.length && cost?.money?.length === 1 && cost.money[0].moneyType === GOLD,
  )!;

/** Sends an offer. `rebate` is the price as a fraction of the normal price. */
const sendPrice = (rebate: number) =>
  player().client.onGetRandomShopList(goldOffer().tag, [{ id: goldOffer().id, num: 1, rebate, stock: 9 }], 0);

/** Sends the surprise packs that are for sale. */
const sendPacks = (ids: readonly number[]) =>
  player().client.onSyncSurpriseTimeList(
    rowsOf('SurpriseTimeData').map(({ id }) => ({
      id,
      status: ids.includes(id) ? 1 : 0,
      endTime: Date.now() / 1000 + 3600,
      recharge: 0,
    })),
  );

/** Sends the number of today's runs with double experience. The player can pay for the remaining ones. */
const sendRuns = (num: number) =>
  player().client.onSyncHangUpExpList([{ multiple: 2, status: 0, num, startTime: 0 }]);

/** Sends the missed prestige tasks whose points are for sale. */
const sendMissed = (...taskIds: number[]) =>
  player().client.onSyncPrestigeRecycleList(taskIds.map(taskId => ({ taskId, num: 1 })));

const sendMultipliers = () =>
  player().client.onSyncHangUpExpList(
    [2, 3, 5].map(multiple => ({ multiple, status: 0, num: 1, startTime: 0 })),
  );

/** Dismantling equipment after the server has dismantled other equipment automatically. */
const dismantling = (name: 'resolveBtn' | 'vipResolveBtn'): Case => ({
  find: async () => {
    await hold([USELESS, 2]);
    return within(await open('ResolveView'), EquipResolveView)[name];
  },
  change: () => {
    give(player(), [{ id: USELESS, num: 1 }]);
    player().client.onResolvedEquips(0, []);
  },
  request: 'resolvedEquips',
});

const cases: Record<string, Case> = {
  "doesn't use a wanted order that has just moved to the place of another one of the same kind": {
    find: async () => {
      for (const _ of 'two') giveOrder(player(), 1);
      return row((await openPage('WantedOrderMainView')).myList);
    },
    change: () => player().client.onDelRewardToken(use('Wanted')!.wantedTokeList[0].info!.idx),
    request: 'useRewardToken',
  },
  "doesn't buy the wrong item when the offers of a shop change": {
    find: async () => {
      const { goodsList } = await open('GuildExcahngeView');
      sendOffers(0);
      await pass(100);
      return row(goodsList).exchangeBtn;
    },
    change: () => sendOffers(1),
    request: 'buyRandomShop',
  },
  "doesn't spend a duel on the wrong opponent when the list of opponents changes": {
    find: async () => row((await open('DuelKingMainView')).enemyList),
    change: () =>
      player().client.onGetKingList(900, false, use('DuelKingCon')!.kingList.toReversed() as never),
    request: 'challengeKing',
  },
  "doesn't apply to the wrong guild when the order of the guilds changes": {
    find: async () => row((await open('GuildCreateView')).partyList).applyBtn,
    change: () => {
      const { partyList } = view('GuildCreateView');
      partyList.collection = [...partyList.collection].reverse();
    },
    request: 'addParty',
  },
  "doesn't pay a price that has just risen": {
    find: async () => {
      sendRuns(1);
      return (await open('DailyActivityMainView', 3)).page.oneKeyBtn;
    },
    change: () => sendRuns(0),
    request: 'hangUpExpOneClick',
  },
  "doesn't destroy a weapon that has just taken the place of another one in the bag": {
    find: async () => {
      await hold([pieceIds[0], 1]);
      return row((await open('GodArmsResolveWindow')).itemList).resolveBtn;
    },
    change: () =>
      swap(player(), row(view('GodArmsResolveWindow').itemList).data.idx, {
        id: pieceIds[1],
        num: 1,
        extra: '',
      }),
    request: 'godEquipResolve',
  },
  "doesn't buy an item whose price has just risen": {
    find: async () => {
      sendPrice(0.5);
      await pass(100);
      const [item] = Player.in!.shop!.getRandomShopListById(goldOffer().tag);
      return (await open('BuyItemWindow', { item })).sureBtn;
    },
    change: () => sendPrice(1),
    request: 'buyRandomShop',
  },
  "doesn't pay for a random name that has just replaced another": {
    find: async () => {
      await hold([NAME_CARD, 1]);
      const { changeBtn, headList } = await open('ChangeSexView');
      await tap(row(headList, 1));
      return changeBtn;
    },
    change: () => App.dispatch('get_name_result', { name: '乙' }),
    request: 'changeJob',
  },
  "doesn't replace an enchantment with one that has just been offered": {
    find: async () => {
      await hold([ENCHANTMENT, 10]);
      const { enchantBtn, exchangeBtn } = await open('StoicEnchantWindowView');
      await tap(enchantBtn);
      return exchangeBtn;
    },
    change: () => {
      const { skillInfoArr } = use('StoicCon')!.stoicSysInfo.curStoicInfo!.enchantModuleInfo;
      const [slot] = skillInfoArr;
      slot.set_tempBuffIdArr([...slot.tempBuffIdArr]);
    },
    request: 'stoicSelectFmSlot',
  },
  "doesn't lock an attribute that has just replaced another": {
    find: async () => {
      await hold([REBIRTH_SWORD, 1], [DRAWING, 2]);
      await tap((await openPage('RebirthView', 1)).autoWearBtn);
      const { clearBtn, exchangeBtn, curPropList } = await openPage('RebirthView', 2);
      await tap(clearBtn, exchangeBtn, clearBtn);
      return row(curPropList).checkBox;
    },
    change: () => tapOn(view('RebirthView').page.exchangeBtn),
    request: 'reincarnationLock',
  },
  "on 熔炼 doesn't destroy equipment that has just appeared": dismantling('resolveBtn'),
  "on 一键熔炼 doesn't destroy equipment that has just appeared": dismantling('vipResolveBtn'),
  "doesn't order an offer that was selected automatically": {
    find: async () => {
      const { tabBar, buyBtn } = await open('DynamicOneYuanView', 71_087);
      await tap(row(tabBar, 1));
      return buyBtn;
    },
    change: () => App.dispatch(Events.activitiesChanged),
    request: 'oneYuanOperBuy',
  },
  "doesn't follow a player whose gift was there a moment ago": {
    find: async () => {
      player().client.onBeFollow(FOLLOWER, { rid: FOLLOWER, name: '甲', gift: 1, receiveStatus: 0 });
      const { list } = (await open('FriendView', 1)).page;
      const place = [...list.collection].findIndex(({ rid }) => rid === FOLLOWER);
      return row(list, place).receiveBtn;
    },
    change: () => player().client.onAcceptGiftAll([FOLLOWER]),
    request: 'following',
  },
  "doesn't start another multiplier when the selection has changed": {
    find: async () => {
      sendMultipliers();
      const { page } = await open('DailyActivityMainView', 3);
      await tap(row(page.itemList, 2));
      return page.receiveBtn;
    },
    change: sendMultipliers,
    request: 'startSpeedUpExp',
  },
  "doesn't buy the points of a task that has moved to the place of another one at midnight": {
    find: async () => {
      sendMissed(4, 5);
      return row((await open('DailyPrestigeFindBackWindowView')).itemList).findBtn;
    },
    change: () => sendMissed(2, 4),
    request: 'recoverPerstige',
  },
  "doesn't draw from an altar that has just replaced another": {
    find: async () => {
      await hold([INCENSE, 20]);
      return (await open('SeekTreasureView')).page.offer2.buyBtn;
    },
    change: () => {
      const { page } = view('SeekTreasureView');
      for (const [index, offer] of [page.offer1, page.offer2, page.offer3].entries())
        offer.setOffer(use('SeekTreasure')!.getInfoById(2), index + 1);
    },
    request: 'drawCard',
  },
  "doesn't buy a surprise pack that has just taken the place of another one": {
    find: async () => {
      sendPacks(PACKS);
      return (await open('SurpriseTimeView')).buyBtn;
    },
    change: () => sendPacks(PACKS.slice(1)),
    request: 'buySurpriseTime',
  },
  "doesn't expel a member who has just taken the place of another one": {
    find: async () => {
      const members = [player().character.rid, 8, 9].map(rid => ({
        info: { rid, name: `${rid}` },
        status: 0,
      }));
      const team = { teamId: 3, tokenId: 1, idx: 1, bossId: 0, leaderRid: members[0].info.rid, members };
      use('Wanted')!.onOfferRewardCreateTeam(0, 1, [team] as never);
      await pass(600);
      return row(view('WantedPublishView').memberList, 1).kickBtn;
    },
    change: () => player().client.onOfferRewardAnotherLeave(3, 8),
    request: 'reqRewardTokenKickSomeoneOut',
  },
  "doesn't buy a dearer house because the mate has just bought the selected one": {
    find: async () => {
      Object.assign(player().props, { mateRid: FOLLOWER, buildLevel: 1, ingot: 1000 });
      await pass(100);
      return (await open('FateHouseWindowView')).sureBtn;
    },
    change: () => Object.assign(player().props, { buildLevel: 2 }),
    request: 'setBuildLevel',
  },
  "doesn't compose equipment that the page has selected because the player has opened another tab": {
    find: async () => {
      player().props.planId = 9;
      await pass(100);
      return (await open('DiamondMainView', 1)).page.composeBtn;
    },
    change: () => view('DiamondMainView').page.tabList.choose(1),
    request: 'composeEquip',
  },
  "doesn't buy the gift of another VIP level because a payment has just arrived": {
    find: async () => {
      Object.assign(player().props, { vipLevel: 5, ingot: 1e5 });
      await pass(100);
      return (await open('VipWindowView', 4)).buyBtn;
    },
    change: () => Object.assign(player().props, { vipLevel: 6 }),
    request: 'getVipPrize',
  },
  "doesn't delete letters that 一键领取 has only just marked as read": {
    find: async () => {
      const send = async () => {
        sendMail(player(), { title: '问候', text: '近来可好？' });
        await pass(1000);
      };
      await send();
      const { delAllBtn, getAllBtn } = await open('MailView');
      tapOn(getAllBtn);
      await send();
      return delAllBtn;
    },
    change: () => tapOn(view('MailView').getAllBtn),
    request: 'delMail',
  },
  "doesn't buy the pack of a day that has just begun": {
    find: async () => {
      player().client.onGetOpenGiftInfo(
        rowsOf('OpenGiftData').map(({ id }) => ({ id, status: 1, gifts: [] })),
      );
      return (await open('OpenGiftView')).buyBtn;
    },
    change: () => {
      Player.in!.openServerTime! -= 86_400_000;
      App.dispatch(Events.openPacksKnown);
    },
    request: 'openGiftBuy',
  },
};

test.each(Object.entries(cases))('a tap %s', async (_, { find, change, request }) => {
  const control = await find();
  await pass(1000);
  const { x, y } = middleOf(control);
  const sent: string[] = [];
  watchRequests(({ name }) => name === request && sent.push(name));
  change();
  await pass(80);
  tapAt(screen.stage!, x, y);
  await pass(100);
  expect(sent).toEqual([]);
  await pass(1000);
  tapAt(screen.stage!, x, y);
  await pass(100);
  expect(sent).toEqual([request]);
});

test('a tap does not pay a price that has risen by itself, even if the server has not answered another tap yet', async () => {
  sendRuns(1);
  const { page } = await open('DailyActivityMainView', 3);
  await pass(1000);
  const { x, y } = middleOf(page.oneKeyBtn);
  const sent: string[] = [];
  watchRequests(({ name }) => name === 'hangUpExpOneClick' && sent.push(name));
  world.lag = 800;
  runFor(new Component(), () => Player.in!.hall.getKingList(false));
  await pass(300);
  page.costView.costNum_1++;
  await pass(80);
  tapAt(screen.stage!, x, y);
  world.lag = 0;
  await pass(1000);
  expect(sent).toEqual([]);
});

test("three quick taps on 删除已读 don't delete a letter that 一键领取 has only just marked as read", async () => {
  sendMail(player(), { title: '问候', text: '近来可好？' });
  // Otherwise the window would count as unexpected, because the previous test has just changed the screen.
  await pass(1000);
  runFor(new Component(), () => UI.in.openUI('MailView'));
  await pass(2000);
  const { getAllBtn, delAllBtn } = view('MailView');
  const sent: string[] = [];
  watchRequests(({ name }) => name === 'delMail' && sent.push(name));
  for (const button of [getAllBtn, delAllBtn, delAllBtn, delAllBtn]) {
    const { x, y } = middleOf(button);
    tapAt(screen.stage!, x, y);
    await pass(310);
  }
  expect(sent).toEqual([]);
});
