import { Data } from '#data/Data';
import { ItemType } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import { BagItems } from '#player/bag/BagItems';
import { HeroEquips } from '#player/equipment/HeroEquips';
import { Equip, Item } from '#player/items/index';
import { Player } from '#player/Player';
import type { ShopOffer } from './calls';
import { affords, closedText, isSeenBy, leftText, soldOutText } from './offerText';
import { isDone, lockedText } from './progress';
import type { OfferCost } from './tables';

/** Returns whether `part` is one of the hero's equipment slots, which are 1 to 8. */
const isHeroSlot = (part: number) => part >= 1 && part <= 8;

/** An offer of a shop. */
export class ShopItemInfo {
  readonly id: number;
  /** Number of items that the player gets with each purchase. */
  readonly num: number;
  /** Factor by which the price is multiplied: 0.8 is a discount of 20 percent. */
  readonly rebate: number;
  /** Number of purchases that are left; −1 for no limit. */
  remainStock: number;

  readonly tag: number;
  readonly itemId: number;
  readonly itemNum: number;
  readonly sortId: number;
  readonly location: number;
  readonly stock: number;
  readonly conditionType: number;
  readonly conditionParam: number;
  readonly displayVipLv: number;
  readonly condition: { readonly minLv?: number; readonly maxLv?: number } | undefined;
  readonly allCost: OfferCost | undefined;

  #item: Item | undefined;
  #costItems: Item[] | undefined;

  constructor({ id, num, rebate, stock }: ShopOffer) {
    this.id = id;
    this.num = num;
    this.rebate = rebate;
    this.remainStock = stock;
    const row = Data.getItem('RandomShopData', id);
    this.tag = row?.tag ?? 0;
    this.itemId = row?.item ?? 0;
    this.itemNum = row?.number ?? 0;
    this.sortId = row?.sortId ?? 0;
    this.location = row?.location ?? 0;
    this.stock = row?.stock ?? 0;
    this.conditionType = row?.buyCondition ?? 0;
    this.conditionParam = row?.buyParam ?? 0;
    this.displayVipLv = row?.displayVipLv ?? 0;
    this.condition = row?.condition;
    this.allCost = row?.cost;
  }

  get item(): Item | undefined {
    this.#item ??= Item.getItemObject(0, this.itemId, this.num);
    return this.#item;
  }

  get costItems(): readonly Item[] {
    this.#costItems ??= (this.allCost?.item ?? []).flatMap(
      ({ id, num = 1 }) => (id && Item.getItemObject(0, id, num)) || [],
    );
    return this.#costItems;
  }

  get costMoneys(): readonly { readonly moneyType: number; readonly num: number }[] {
    return (this.allCost?.money ?? []).filter(({ moneyType }) => moneyType);
  }

  get moneyType(): number {
    return this.allCost?.money?.[0]?.moneyType ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get price(): number {
    return this.allCost?.money?.[0]?.num ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get costType(): number {
    return this.allCost?.item?.[0]?.id ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get costNum(): number {
    return this.allCost?.item?.[0]?.num ?? 0;
  }

  get isSellOut(): boolean {
    return this.remainStock === 0;
  }

  get isUnLock(): boolean {
    return isDone(this.conditionType, this.conditionParam);
  }

  /** Whether the offer is shown at the player's level and VIP level. */
  get isShow(): boolean {
    const { minLv, maxLv } = this.condition ?? {};
    const level = Player.in?.level ?? 0;
    return isSeenBy(this.displayVipLv) && (!minLv || level >= minLv) && (!maxLv || level <= maxLv);
  }

  /** Number of purchases that the player can pay and that the stock allows. Infinite if neither limits the number. */
  get canBuyMax(): number {
    if (this.isSellOut || !this.allCost) return 0;
    const { item = [], money = [] } = this.allCost;
    // An entry without a type ends the list of money.
    const end = money.findIndex(({ moneyType }) => !moneyType);
    const prices = [
      ...item
        .filter(({ id }) => id)
        .map(({ id, num = 1 }) => [BagItems.in?.getItemNumByItemId(id) ?? 0, num]),
      ...(end < 0 ? money : money.slice(0, end)).map(({ moneyType, num }) => [affords(moneyType), num]),
    ];
    const affordable = prices
      .map(([held, num]) => [held, Math.ceil(num * this.rebate)])
      .filter(([, price]) => price > 0)
      .map(([held, price]) => Math.floor(held / price));
    return Math.min(this.remainStock < 0 ? Infinity : this.remainStock, ...affordable);
  }

  get conditionText(): string {
    if (this.isSellOut) return soldOutText();
    if (!this.isUnLock) return closedText(lockedText(this.conditionType, this.conditionParam));
    return leftText(this.remainStock, this.stock);
  }

  /**
   * Returns whether the offer is for sale and unlocked, and the player can pay its full price. Ignores the discount.
   */
  canBuy(): boolean {
    return (
      !this.isSellOut &&
      this.isUnLock &&
      this.costItems.every(({ id, num }) => (BagItems.in?.getItemNumByItemId(id) ?? 0) >= num) &&
      this.costMoneys.every(({ moneyType, num }) => Player.in?.checkCurrencyEnough(moneyType, num))
    );
  }

  checkRedTip(): boolean {
    return this.isShow && this.isUnLock && this.stock !== 0 && this.canBuyMax > 0;
  }

  /** Returns whether the offer is equipment that the player can buy, and that is better than the worn equipment. */
  checkEquipRedTip(): boolean {
    const { item } = this;
    if (!(item instanceof Equip) || item.type !== ItemType.EQUIPMENT || !isHeroSlot(item.equipPart))
      return false;
    if (!this.isShow || !this.isUnLock || this.canBuyMax <= 0 || !item.canUse) return false;
    const slot = HeroEquips.in?.getEquipInfoBySlotId(item.equipPart);
    return !!slot?.checkChangeByEquip(item) && item.ability > (slot.equip?.ability ?? 0);
  }
}

classes.register('com.ShopItemInfo', ShopItemInfo);
