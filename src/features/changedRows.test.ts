/*
 * Checks that a tap is ignored shortly after the data behind a control has changed, and that the
 * same tap works again about a second later. Each case supplies a way to open a window and pick a
 * control, a change that puts something else behind that control, and the request that the tap
 * would send. One shared test body runs all of the cases: it finds the control, changes the data,
 * taps, waits and taps again at the same point. A new window is covered by adding an entry to
 * `cases`.
 */
import type { Container } from 'pixi.js';
import { expect, test } from 'vitest';
import { use } from '#platform/core/classes';
import { pass } from '#platform/core/testing';
import { screen } from '#platform/engine/screen';
import { pieceIds } from '#sandbox/content/equipment/godArms';
import { middleOf, tapAt } from '#sandbox/inspect';
import { swap } from '#sandbox/server/bag';
import { giveOrder } from '#sandbox/server/bosses/wanted';
import { rowsOf } from '#sandbox/server/tables';
import { watchRequests } from '#sandbox/truth/effects.testing';
import { agreeToAll, hold, open, openPage, player, playGame, row, view } from '#sandbox/wholeGame.testing';

/**
 * Serves both as the `tag` that selects the rows of the shop and as the shop ID that is sent to
 * the client.
 */
const GUILD_SHOP = 10_001;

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
  // Dropping offers from the front moves the others up: after `sendOffers(1)`, the first offer is
  // the one that was second after `sendOffers(0)`.
  const offers = rows.slice(left).map(({ id }) => ({ id, num: 1, rebate: 1, stock: 1 }));
  player().client.onGetRandomShopList(GUILD_SHOP, offers, 0);
}

/** Sends the missed prestige tasks whose points are for sale. */
const sendMissed = (...taskIds: number[]) =>
  player().client.onSyncPrestigeRecycleList(taskIds.map(taskId => ({ taskId, num: 1 })));

const cases: Record<string, Case> = {
  "doesn't use a wanted order that has just moved to the place of another one of the same kind": {
    find: async () => {
      // More than one order of the same kind is needed, so that another one can move up when the
      // first is deleted.
      for (const _ of 'two') giveOrder(player(), 1);
      return row((await openPage('WantedOrderMainView')).myList);
    },
    change: () => player().client.onDelRewardToken(use('Wanted')!.wantedTokeList[0].info!.idx),
    request: 'useRewardToken',
  },
  "doesn't buy the wrong item when the offers of a shop change": {
    find: async () => {
      const { goodsList } = await open('GuildExcahngeView');
      // The offers are sent once the window is open, and the short wait lets the list show them
      // before the button of its first row is taken.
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
      // `reverse` works in place, so it gets a copy, and the list receives a new array instead of
      // its own one in another order.
      partyList.collection = [...partyList.collection].reverse();
    },
    request: 'addParty',
  },
  "doesn't destroy a weapon that has just taken the place of another one in the bag": {
    find: async () => {
      await hold([pieceIds[0], 1]);
      return row((await open('GodArmsResolveWindow')).itemList).resolveBtn;
    },
    // Puts another piece into the bag slot that the first row stands for. The slot stays the same
    // and only its content differs.
    change: () =>
      swap(player(), row(view('GodArmsResolveWindow').itemList).data.idx, {
        id: pieceIds[1],
        num: 1,
        extra: '',
      }),
    request: 'godEquipResolve',
  },
  "doesn't buy the points of a task that has moved to the place of another one at midnight": {
    find: async () => {
      sendMissed(4, 5);
      return row((await open('DailyPrestigeFindBackWindowView')).itemList).findBtn;
    },
    // Task 4 was first in the list 4, 5. In the list 2, 4 it is second, and task 2 has its former
    // place.
    change: () => sendMissed(2, 4),
    request: 'recoverPerstige',
  },
};

test.each(Object.entries(cases))('a tap %s', async (_, { find, change, request }) => {
  const control = await find();
  await pass(1000);
  // The point is measured before the change and used for both taps, like a finger that was already
  // aiming at the old content.
  const { x, y } = middleOf(control);
  const sent: string[] = [];
  watchRequests(({ name }) => name === request && sent.push(name));
  change();
  // The first tap comes 80 ms after the change, when the new content has only just appeared.
  await pass(80);
  tapAt(screen.stage!, x, y);
  await pass(100);
  expect(sent).toEqual([]);
  await pass(1000);
  tapAt(screen.stage!, x, y);
  await pass(100);
  // Exactly one request shows that the first tap was dropped and not merely delayed. It also
  // proves that the point hits a working control, without which the first check would pass for
  // nothing.
  expect(sent).toEqual([request]);
});
