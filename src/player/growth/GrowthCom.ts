import { use } from '#platform/core/classes';
import { type Asking, pay } from '#ui/common/pay';
import { type FuncChanges, type Hero, HeroCom } from '../HeroCom';
import type { GivenAtts } from './GivenAtts';

interface ItemPrice {
  readonly itemId: number;
  readonly num: number;
  /** The offer of the market that sells the item. */
  readonly marketId?: number;
}

/** What a request costs. Nothing comes of the currency 0. */
export interface Price extends ItemPrice {
  /** Items that it takes as well. */
  readonly also?: readonly ItemPrice[];
  readonly moneyType?: number;
  readonly moneyNum?: number;
}

/** What is short may be bought at once, where the player has chosen so. */
interface GrowthAsking extends Asking {
  readonly autoBuy?: boolean;
}

/**
 * A feature in which something grows: its records cost material to raise, and give attributes to all heroes.
 * It names its function, its red points and its lists, and asks the server in a few steps:
 *
 *     petLvUp(id: number, autoBuy = false): void {
 *       const pet = this.isOpen() && this.petSysInfo.getPetInfoById(id);
 *       if (!pet || refuses([!pet.isActive, 'pet_no_active'], [pet.levelInfo.isFullLevel, 'common_max_lv'])) return;
 *       this.pay(pet.levelInfo.price, { key: 'petLvUp', autoBuy }, () => this.owner.hall.petLvUp(id, +autoBuy));
 *     }
 *
 *     onPetLvUp(ret: number, state: PetState): void {
 *       if (isRefused(ret)) return;
 *       …
 *     }
 */
export abstract class GrowthCom extends HeroCom {
  protected abstract readonly funcId: number;
  /** Further functions on which it depends what the heroes get. */
  protected readonly furtherFuncIds: readonly number[] = [];
  protected abstract readonly given: readonly GivenAtts<any>[];

  override triggerRedTip(): void {
    if (this.isOpen(false)) super.triggerRedTip();
  }

  // What heroes get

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

  /** Tells the player why not, unless nobody has asked. */
  protected isOpen(prompt = true, funcId = this.funcId): boolean {
    return !!use('NewFunction')?.isOpen(funcId, prompt);
  }

  /**
   * `pay` for a step of growth, which takes material and often some money.
   */
  protected pay(price: Price | readonly Price[], asking: GrowthAsking, send: () => void): void {
    const { autoBuy, ...asked } = asking;
    const prices = [price].flat();
    // A table without a step would order an endless amount.
    if (prices.some(({ num, moneyNum = 0 }) => !Number.isFinite(num + moneyNum))) {
      asking.onCancel?.();
      return;
    }
    const ways = prices.map(({ itemId, num, marketId, also, moneyType, moneyNum = 0 }) => ({
      itemArr: also ? [{ itemId, num, marketId }, ...also] : { itemId, num, marketId },
      currencyArr: moneyType === undefined ? undefined : { moneyType, num: moneyNum },
      isCoin: autoBuy,
    }));
    pay(this, ways.length > 1 ? ways : ways[0], asked, send);
  }

  /**
   * For as many steps as the material allows: the server goes on by itself, so with material for one step it is
   * asked at once, and buys nothing. Else the gate is asked for the rest of the level, in `steps` that may be broken.
   */
  protected payAll(one: Price, rest: Price, asking: GrowthAsking, send: (autoBuy: 0 | 1) => void): void {
    if (holds(one.itemId, one.num)) send(0);
    else this.pay(rest, asking, () => send(asking.autoBuy ? 1 : 0));
  }
}

/** So many steps at once, broken ones included: the gate rounds what it sells. */
export const times = (price: Price, steps: number): Price => ({
  ...price,
  num: steps * price.num,
  moneyNum: price.moneyNum === undefined ? undefined : steps * price.moneyNum,
});

/** Whether so many of an item are in the bag. */
export const holds = (itemId: number, num: number): boolean =>
  (use('BagItems')?.getItemNumByItemId(itemId) ?? 0) >= num;
