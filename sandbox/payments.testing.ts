import { vi } from 'vitest';
import { PlatformUtils } from '#features/shop/payment/PlatformUtils';
import { screen } from '#platform/engine/screen';
import { Player } from '#player/Player';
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

/** Amounts by item ID. Money has the ID of its item. Bound ingots count as ingots, because ingots can replace them. */
type Price = ReadonlyMap<number, number>;

/** Prices that the player knew when a request was sent. */
interface Deal {
  /** Costs that the player has agreed to. Undefined if the request isn't a payment. */
  readonly ways: readonly CostInfo[] | undefined;
  /** Costs that the open windows show. */
  readonly seen: readonly Goods[];
}

type Note = (request: string, taken: Price, deal: Deal) => void;
const notes: Note[] = [];

/** Calls `note` for each of the player's requests that takes money or items. */
export function watchPayments(note: Note): void {
  const { run } = Session.prototype;
  if (!vi.isMockFunction(run)) {
    notes.length = 0;
    const sent = followDeals();
    vi.spyOn(Session.prototype, 'run').mockImplementation(function (this: Session, name, step) {
      const { player } = this;
      if (!player || player.eid !== Player.in?.$eid) return run.call(this, name, step);
      // The connection has ended, so unanswered requests are lost.
      if (name === 'farewell') sent.clear();
      const deal = sent.get(name)?.shift();
      const taken = takenFrom(player, () => run.call(this, name, step));
      if (deal && taken.size) for (const each of notes) each(name.split('.')[1], taken, deal);
    });
  }
  notes.push(note);
}

/** Reports requests for which the server takes a different price than the one that was shown or agreed to. */
export function watchPrices(tell: (fault: string) => void): void {
  watchPayments((request, taken, { ways, seen }) => {
    // Missing items may be bought in the same step, which changes the price.
    if (!ways || ways.some(({ isCoin }) => isCoin)) return;
    const prices = ways.map(pricesIn);
    // An empty price means that vouchers are exchanged.
    if (!prices.some(price => !price.size || isSame(price, taken)))
      tell(`${request} takes ${text(taken)} for ${prices.map(text).join(' or ')}`);
    for (const [id, num] of taken) {
      const said = seen.filter(cost => paidWith(cost.id) === id).map(cost => cost.num);
      // One button may repeat an action, so a multiple of the shown price is correct.
      if (said.length && !said.some(each => num % each === 0))
        tell(`${request} takes ${num} of ${id}, and its window says ${said}`);
    }
  });
}

/** Records a deal for each request that is sent. Returns the deals by request, in the order of sending. */
function followDeals(): Map<string, Deal[]> {
  const sent = new Map<string, Deal[]>();
  let ways: readonly CostInfo[] | undefined;
  const agree = <V>(to: readonly CostInfo[], send: () => V): V => {
    ways = to;
    try {
      return send();
    } finally {
      ways = undefined;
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
    sent.set(request, [...(sent.get(request) ?? []), { ways, seen: ways ? costsInSight() : [] }]);
  });
  return sent;
}

/** Runs a step and returns what it takes from the player, without subtracting prizes. */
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

/** Returns all costs that are shown. A `CostView` can contain an item and money, so both are included. */
function costsInSight(): Goods[] {
  const all = [...shown(screen.stage!)];
  const front = new Set(shown(all.findLast(each => each instanceof UIView && each.modal) ?? screen.stage!));
  const lines = all.flatMap(view => {
    if (!(view instanceof CostView)) return [];
    const both = [
      [view.itemId_1, view.currencyId_1, view.discountNum_1 ?? view.costNum_1],
      [view.itemId_2, view.currencyId_2, view.discountNum_2 ?? view.costNum_2],
    ] as const;
    // Ignores costs of 0 in windows behind the front one, which may have nothing to sell.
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
