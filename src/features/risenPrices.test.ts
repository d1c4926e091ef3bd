/*
 * Checks that a purchase asks for confirmation again when its price rises between the question and
 * the player's answer. Each case supplies `buy`, which leads to the question, and `raise`, which
 * makes the same purchase dearer. The test at the end records the question instead of showing it,
 * raises the price, and then confirms by calling the recorded success handler. The cases share one
 * game and change its state without resetting it, so later cases run with what earlier ones left
 * behind.
 */
import { expect, test, vi } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { Player } from '#player/Player';
import { take } from '#sandbox/server/bag';
import { rowsOf } from '#sandbox/server/tables';
import { hold, open, player, playGame } from '#sandbox/wholeGame.testing';

/** Status of a pack that is for sale. */
const FOR_SALE = 1;

playGame({ level: 70, grade: 2, gold: 1e8, mateRid: 5, buildLevel: 1, buildGrade: 1 });

/**
 * Looks the item up at each use, so `buy` and `raise` work on the current first item.
 */
const yinYangItem = () => [...use('YinYang')!.items.values()][0];
const shopOffer = rowsOf('RandomShopData').find(({ cost }) => cost?.money?.length)!;
const marketOffer = rowsOf('MarketData')[0];
/**
 * One shared object: the spy hands it out, and `raise` later changes its `ingot` from 10 to 20, so
 * the activity sees the new price without another message.
 */
const pack = { status: FOR_SALE, ingot: 10, listTypeArr: [] };

/** Sends an offer of a shop. `rebate` is the price as a fraction of the normal price. */
const sendOffer = (rebate: number) =>
  player().client.onGetRandomShopList(shopOffer.tag, [{ id: shopOffer.id, num: 1, rebate, stock: 9 }], 0);

const missDays = (num: number) => use('Prestige')!.onSyncPrestigeRecycleList([{ taskId: 1, num }]);

test.each<[what: string, buy: () => unknown, raise: () => unknown]>([
  [
    'material that an upgrade buys in the market',
    () => use('YinYang')!.upYinYang(yinYangItem().id, 1),
    () => {
      for (const offer of Player.in!.shop!.getMarketAllList()) offer.price *= 2;
    },
  ],
  [
    'a yin-yang item',
    () => use('YinYang')!.upYinYang(yinYangItem().id, 1),
    () => {
      yinYangItem().level += 40;
    },
  ],
  [
    'an upgrade whose material an earlier upgrade has used up',
    async () => {
      const { id, costId1 } = use('YinYang')!.itemList[1];
      // Provides exactly one piece, which the upgrade can use. `raise` takes it away again, so the
      // player would have to pay for the material as well.
      await hold([costId1, 1]);
      use('YinYang')!.upYinYang(id, 1);
    },
    () => take(player(), use('YinYang')!.itemList[1].costId1, 1),
  ],
  [
    'the house',
    () => use('FateCon')!.buildUpGrade(false),
    () => {
      player().props.buildGrade = 3;
    },
  ],
  [
    'an item in a shop that has drawn new discounts',
    async () => {
      sendOffer(0.5);
      // Gives the offer time to reach the client before the shop is read. The rebate then goes
      // from 0.5 to 1, which doubles the price.
      await pass(100);
      const [item] = Player.in!.shop!.getRandomShopListById(shopOffer.tag);
      (await open('BuyItemWindow', { item })).onSureBtnClick();
    },
    () => sendOffer(1),
  ],
  [
    'missing material',
    async () => {
      const item = Player.in!.shop!.getMarketItemInfo(marketOffer.id);
      (await open('BuyMaterialWindow', { item })).onSureBtnClick();
    },
    () => {
      const { shop } = Player.in!;
      const offer = shop!.getMarketItemInfo(marketOffer.id)!;
      // The new object inherits everything from the offer and shadows `totalPrice` alone with
      // twice its value, so the offer itself stays unchanged.
      vi.spyOn(shop!, 'getMarketItemInfo').mockReturnValue(
        Object.create(offer, { totalPrice: { value: 2 * offer.totalPrice } }),
      );
    },
  ],
  [
    'the remaining idle experience',
    () => {
      use('HangUpExp')!.hangUpExpList![0].num = 1;
      use('HangUpExp')!.hangUpExpOneClick();
    },
    () => {
      use('HangUpExp')!.hangUpExpList![0].num = 0;
    },
  ],
  [
    'the missing runs of a dungeon task',
    async () => {
      player().props.mentorDungeonNum = 1;
      await pass(100);
      use('DailyTask')!.receiveMentorDungeonRewards(true);
    },
    () => {
      // Fewer recorded runs mean more missing ones to pay for, so going from 1 to 0 raises the
      // price.
      player().props.mentorDungeonNum = 0;
    },
  ],
  [
    'the missed points of a prestige task',
    () => {
      missDays(1);
      use('Prestige')!.recoverPerstige(use('Prestige')!.recycleList![0]);
    },
    () => missDays(2),
  ],
  [
    'all missed prestige points',
    () => {
      missDays(1);
      use('Prestige')!.recoverPerstigeAll();
    },
    () => missDays(2),
  ],
  [
    'a pack of an activity',
    () => {
      const activities = use('DynamicActivityCon')!;
      vi.spyOn(activities, 'recordOf').mockReturnValue(pack);
      activities.buySurpriseTimeOper(1);
    },
    () => {
      pack.ingot = 20;
    },
  ],
])(
  'asks again if the price of %s has risen while the player was reading the question',
  async (_, buy, raise) => {
    const pay = vi.spyOn(use('PlatformUtils')!, 'costInterface').mockReturnValue(undefined);
    // Spying on a method that is already spied on returns the same spy, so calls from earlier
    // cases would otherwise be counted too.
    pay.mockClear();
    await buy();
    raise();
    await pass(100);
    // Plays the player's consent to the first question. A second call of `costInterface` shows
    // that the new price led to another question.
    pay.mock.lastCall![1].successHandler();
    expect(pay).toHaveBeenCalledTimes(2);
  },
);
