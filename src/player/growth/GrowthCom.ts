import { pauseTaps } from '#platform/core/remote/answers';
import { type Asking, pay } from '#ui/common/pay';
import { BagItems } from '../bag/BagItems';
import { NewFunction } from '../functions/NewFunction';
import { type FuncChanges, type Hero, HeroCom } from '../HeroCom';
import type { GivenAtts } from './GivenAtts';

interface ItemPrice {
  readonly itemId: number;
  readonly num: number;
  /** ID of the market offer that sells the item. */
  readonly marketId?: number;
}

/** Price of a request. A `moneyType` of 0 means that no money is required. */
export interface Price extends ItemPrice {
  /** Further items that the request costs. */
  readonly also?: readonly ItemPrice[];
  readonly moneyType?: number;
  readonly moneyNum?: number;
}

type Prices = Price | readonly Price[];

/** With `autoBuy`, missing items are bought. */
interface GrowthAsking extends Asking {
  readonly autoBuy?: boolean;
}

/**
 * Base class of features whose records are upgraded with materials and give attributes to all heroes.
 * Subclasses define `funcId`, `redChecks` and `given`, and send requests like this:
 *
 *     petLvUp(id: number, autoBuy = false): void {
 *       const pet = this.isOpen() && this.petSysInfo.getPetInfoById(id);
 *       if (!pet || refuses([!pet.isActive, 'pet_no_active'], [pet.levelInfo.isFullLevel, 'common_max_lv'])) return;
 *       const { price } = pet.levelInfo;
 *       this.pay(price, { key: 'petLvUp', autoBuy }, buys => this.owner.hall.petLvUp(id, buys));
 *     }
 *
 *     onPetLvUp(ret: number, state: PetState): void {
 *       if (isRefused(ret)) return;
 *       …
 *     }
 */
export abstract class GrowthCom extends HeroCom {
  protected abstract readonly funcId: number;
  /** `funcId` of further game features that change the attributes when they open. */
  protected readonly furtherFuncIds: readonly number[] = [];
  protected abstract readonly given: readonly GivenAtts<any>[];

  override triggerRedTip(): void {
    if (this.isOpen(false)) super.triggerRedTip();
  }

  // Attributes of the heroes

  override addProps(hero: Hero): void {
    for (const atts of this.given) atts.addTo(hero);
  }

  override delProps(hero: Hero): void {
    for (const atts of this.given) atts.removeFrom(hero);
  }

  override onPropsDel(): void {
    for (const atts of this.given) atts.clear();
  }

  override onPropsRefreshByFunc(changes: FuncChanges): void {
    const own = [this.funcId, ...this.furtherFuncIds];
    if (changes.some(({ funcId }) => own.includes(funcId))) this.refreshAllHero();
  }

  // Requests

  /** Returns whether the game feature is open. With `prompt`, shows the reason if it is closed. */
  protected isOpen(prompt = true, funcId = this.funcId): boolean {
    return NewFunction.isOpen(funcId, prompt);
  }

  /**
   * Pays for an upgrade with materials, and optionally money, then calls `send`. If the price can change while the
   * question is open, `price` is a function that returns the current price. The argument of `send` tells the server
   * whether it may buy missing items. If the bag contains them, the player wasn't asked for money. The server then mustn't
   * buy any, even if an earlier request that it hasn't handled yet uses them up.
   */
  protected pay(price: Prices | (() => Prices), asking: GrowthAsking, send: (autoBuy: 0 | 1) => void): void {
    const { autoBuy, ...asked } = asking;
    const pricesNow = () => [typeof price === 'function' ? price() : price].flat();
    // Cancels if the tables contain no price for this upgrade.
    if (pricesNow().some(({ num, moneyNum = 0 }) => !Number.isFinite(num + moneyNum))) {
      asking.onCancel?.();
      return;
    }
    const costsNow = () => {
      const costs = pricesNow().map(({ itemId, num, marketId, also, moneyType, moneyNum = 0 }) => ({
        itemArr: also ? [{ itemId, num, marketId }, ...also] : { itemId, num, marketId },
        currencyArr: moneyType === undefined ? undefined : { moneyType, num: moneyNum },
        isCoin: autoBuy,
      }));
      return costs.length > 1 ? costs : costs[0];
    };
    pay(this, costsNow, asked, () => send(autoBuy && !pricesNow().some(isInBag) ? 1 : 0));
  }

  /**
   * Upgrades as often as the material allows. The server repeats the upgrade, so the bag only needs the
   * material for one upgrade. If the bag doesn't contain this material, the material for the rest of the
   * level is bought first. Further taps only count after the player has seen the new level and its price.
   */
  protected payAll(
    one: Price,
    rest: Price | (() => Price),
    asking: GrowthAsking,
    send: (autoBuy: 0 | 1) => void,
  ): void {
    const sendOnce = (autoBuy: 0 | 1) => {
      pauseTaps();
      send(autoBuy);
    };
    if (holds(one.itemId, one.num)) sendOnce(0);
    else this.pay(rest, asking, sendOnce);
  }
}

/** Returns the price of several upgrades. `steps` can be a fraction, because `pay` rounds the amounts up. */
export const times = (price: Price, steps: number): Price => ({
  ...price,
  num: steps * price.num,
  moneyNum: price.moneyNum === undefined ? undefined : steps * price.moneyNum,
});

/** Returns whether the bag contains at least `num` of an item. */
export const holds = (itemId: number, num: number): boolean =>
  (BagItems.in?.getItemNumByItemId(itemId) ?? 0) >= num;

const isInBag = ({ itemId, num, also = [] }: Price): boolean =>
  [{ itemId, num }, ...also].every(each => holds(each.itemId, each.num));
