import { vi } from 'vitest';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import type { CostInfo } from '#ui/common/pay';
import { UIView } from '#ui/UIView';
import { CostView } from '#ui/widgets/CostView';
import { shown } from './inspect';
import type { Goods } from './server/bag';
import { Session } from './server/core/Session';
import { rowOf, rowsOf } from './server/tables';
import { INGOT } from './server/wallet';
import { watchRequests } from './truth/effects.testing';
import { changesOf, goodsOf, INGOTS, type Owner } from './truth/ledger.testing';

/**
 * Amount of each item or kind of money. The key is the item's ID. Each kind of money has such an ID, too. Bound ingots
 * are counted as ingots, because players can pay with both.
 */
type Price = ReadonlyMap<number, number>;

/** Prices that the player knew at the moment when a request was sent. */
interface Deal {
  /** Costs to which the player has agreed. Undefined if the game sent the request without asking for a payment. */
  readonly agreed: readonly CostInfo[] | undefined;
  /** Costs that were visible on the screen. */
  readonly seen: readonly Goods[];
}

type Note = (request: string, taken: Price, deal: Deal) => void;
const notes: Note[] = [];

/** Calls `note` for each request with which the server takes money or items from the player. */
export function watchPayments(note: Note): void {
  const { run } = Session.prototype;
  if (!vi.isMockFunction(run)) {
    notes.length = 0;
    const sent = followDeals();
    vi.spyOn(Session.prototype, 'run').mockImplementation(function (this: Session, name, step) {
      const { player } = this;
      if (!player || player.eid !== Player.in?.$eid) return run.call(this, name, step);
      // The connection has ended, so the server won't answer the remaining requests.
      if (name === 'left') sent.clear();
      const deal = sent.get(name)?.shift();
      const taken = takenFrom(player, () => run.call(this, name, step));
      if (deal && taken.size) for (const each of notes) each(name.split('.')[1], taken, deal);
    });
  }
  notes.push(note);
}

/** Reports each request that costs more or less than the screen has shown, or than the player has agreed to pay. */
export function watchPrices(tell: (fault: string) => void): void {
  watchPayments((request, taken, { agreed, seen }) => {
    // Ignores payments in which money can replace missing items, because the price then depends on the player's items.
    if (!agreed || agreed.some(({ isCoin }) => isCoin)) return;
    const prices = agreed.map(pricesIn);
    // Accepts any cost if the price is empty. This happens if the player exchanges vouchers for gold.
    if (!prices.some(price => !price.size || isSame(price, taken)))
      tell(`${request} takes ${text(taken)} for ${prices.map(text).join(' or ')}`);
    for (const [id, num] of taken) {
      const said = seen.filter(cost => paidWith(cost.id) === id).map(cost => cost.num);
      // A multiple of the visible price is correct, because a button can repeat an action several times.
      if (said.length && !said.some(each => num % each === 0))
        tell(`${request} takes ${num} of ${id}, and its window says ${said}`);
    }
  });
}

/**
 * Records which prices the player knows when a request is sent. Returns these records for each kind of request, in the
 * order of sending.
 */
function followDeals(): Map<string, Deal[]> {
  const sent = new Map<string, Deal[]>();
  let agreed: readonly CostInfo[] | undefined;
  const agree = <V>(to: readonly CostInfo[], send: () => V): V => {
    agreed = to;
    try {
      return send();
    } finally {
      agreed = undefined;
    }
  };
  const { costInterface, ingotBuy } = PlatformUtils;
  vi.spyOn(PlatformUtils, 'costInterface').mockImplementation((costs, handlers, ...rest) => {
    const { successHandler, thisObj } = handlers;
    const send = () => agree(listOf(costs), () => successHandler.call(thisObj));
    return costInterface.call(PlatformUtils, costs, { ...handlers, successHandler: send }, ...rest);
  });
  vi.spyOn(PlatformUtils, 'ingotBuy').mockImplementation(
    (action, question, moneyType, num, send, ...rest) => {
      const sendPaid = (isNoMore: boolean) =>
        agree([{ currencyArr: { moneyType, num } }], () => send(isNoMore));
      return ingotBuy.call(PlatformUtils, action, question, moneyType, num, sendPaid, ...rest);
    },
  );
  watchRequests(({ className, name }) => {
    const request = `${className}.${name}`;
    sent.set(request, [...(sent.get(request) ?? []), { agreed, seen: agreed ? costsInSight() : [] }]);
  });
  return sent;
}

/**
 * Runs `step` and returns everything that it takes from the player. Money that the player receives in the same step
 * isn't subtracted.
 */
function takenFrom(player: Owner, step: () => void): Price {
  const before = goodsOf(player);
  const { props } = player;
  const spent = new Map<string, number>();
  const watched = new Proxy(props, {
    set(_, name: 'gold', value) {
      if (value < props[name]) spent.set(name, (spent.get(name) ?? 0) + props[name] - value);
      props[name] = value;
      return true;
    },
  });
  Object.assign(player, { props: watched });
  step();
  Object.assign(player, { props });
  const purse = new Map(rowsOf('MoneyListData').map(({ itemId, propName }) => [itemId, propName]));
  const items = [...changesOf(before, goodsOf(player))].filter(([id]) => !purse.has(id));
  return priceOf([
    ...items.map(([id, num]) => ({ id, num: -num })),
    ...Array.from(purse, ([id, name]) => ({ id, num: spent.get(name) ?? 0 })),
  ]);
}

/**
 * Returns all costs that are visible. A `CostView` can show an item and a kind of money, so the result contains both.
 */
function costsInSight(): Goods[] {
  const all = [...shown(screen.stage!)];
  const front = new Set(shown(all.findLast(each => each instanceof UIView && each.modal) ?? screen.stage!));
  const lines = all.flatMap(view => {
    if (!(view instanceof CostView)) return [];
    const both = [
      [view.itemId_1, view.currencyId_1, view.discountNum_1 ?? view.costNum_1],
      [view.itemId_2, view.currencyId_2, view.discountNum_2 ?? view.costNum_2],
    ] as const;
    // Ignores costs of 0 in windows that are behind another one, because these windows may have nothing to sell.
    return front.has(view) ? both : both.filter(([, , num]) => num > 0);
  });
  return lines.flatMap(([id, kind, num]) => [
    { id, num },
    { id: itemOf(kind), num },
  ]);
}

const listOf = <T>(value: T | readonly T[] | undefined) => (value ? [value].flat() : []) as readonly T[];
const itemOf = (kind: number) => rowOf('MoneyListData', kind)?.itemId ?? 0;
const paidWith = (id: number) => (INGOTS.includes(id) ? itemOf(INGOT) : id);

const pricesIn = ({ itemArr, currencyArr }: CostInfo): Price =>
  priceOf([
    ...listOf(itemArr).map(({ itemId, num }) => ({ id: itemId, num })),
    ...listOf(currencyArr).map(({ moneyType, num }) => ({ id: itemOf(moneyType), num })),
  ]);

function priceOf(goods: readonly Goods[]): Price {
  const price = new Map<number, number>();
  for (const { id, num } of goods) if (num > 0) price.set(paidWith(id), (price.get(paidWith(id)) ?? 0) + num);
  return price;
}

const isSame = (one: Price, other: Price) =>
  one.size === other.size && [...one].every(([id, num]) => other.get(id) === num);
const text = (price: Price) => Array.from(price, ([id, num]) => `${num} of ${id}`).join(' and ') || 'nothing';
