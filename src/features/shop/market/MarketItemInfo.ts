import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import { Item } from '#player/items/index';
import { Player } from '#player/Player';
import type { MarketOffer } from './calls';
import { affords, isSeenBy, leftText, soldOutText } from './offerText';
import type { MarketData } from './tables';

/** A purchase limit, with the VIP levels for which it applies. */
interface LevelLimit {
  minLv: number;
  maxLv: number;
  readonly value: number;
}

const NOT_FOR_SALE = -2;

/** An offer of the market. */
export class MarketItemInfo {
  id = 0;
  itemId = 0;
  /** Number of items that the player gets with each purchase. */
  itemNum = 0;
  /** Unused in this project, but kept for extensions. */
  isBinding = false;
  moneyType = 0;
  /** Price of one item, before the discount. */
  price = 0;
  /** Unused in this project, but kept for extensions. */
  isHot = false;
  /** Unused in this project, but kept for extensions. */
  isNew = false;
  rebate = 0;
  /** Number of purchases that are left. −1 means no limit, −2 that the offer isn't for sale. */
  personalLimit = -1;
  timeLimit = 0;

  marketItemCfg: Readonly<MarketData> | undefined;
  sort = 0;
  /** Unused in this project, but kept for extensions. */
  limitVipLv = -1;
  readonly vipLimitMap = new Map<number, LevelLimit>();
  #item: Item | undefined;

  constructor(offer: MarketOffer) {
    const { number, ...same } = offer;
    Object.assign(this, same, { price: number });
    this.marketItemCfg = Data.getItem('MarketData', this.id);
    this.sort = this.marketItemCfg?.sort ?? 0;
    const limits = this.marketItemCfg?.vipLimit ?? [];
    for (const [level, value] of limits.entries()) {
      const group = [...this.vipLimitMap.values()].find(each => each.value === value);
      if (group) group.maxLv = level;
      this.vipLimitMap.set(level, group ?? { minLv: level, maxLv: level, value });
    }
    this.limitVipLv = limits.findIndex(value => value !== NOT_FOR_SALE);
  }

  get type(): number {
    return this.marketItemCfg?.type ?? 1;
  }

  get displayVipLv(): number {
    return this.marketItemCfg?.displayVipLv ?? 0;
  }

  get isShow(): boolean {
    return isSeenBy(this.displayVipLv);
  }

  get item(): Item | undefined {
    this.#item ??= Item.getItemObject(0, this.itemId, this.itemNum);
    return this.#item;
  }

  /** Unused in this project, but kept for extensions. */
  get costMoneys(): readonly { readonly moneyType: number; readonly num: number }[] {
    return [{ moneyType: this.moneyType, num: this.price }];
  }

  /** Price of one purchase after the discount. */
  get totalPrice(): number {
    return Math.ceil(this.price * this.rebate) * this.itemNum;
  }

  get isSellOut(): boolean {
    return this.personalLimit === 0;
  }

  get canBuyMax(): number {
    if (this.personalLimit === NOT_FOR_SALE) return 0;
    const affordable = this.totalPrice ? Math.floor(affords(this.moneyType) / this.totalPrice) : Infinity;
    return this.personalLimit < 0 ? affordable : Math.min(affordable, this.personalLimit);
  }

  get conditionText(): string {
    if (this.isSellOut) return soldOutText();
    if (this.personalLimit === -1) return leftText(-1, undefined);
    const limit = this.vipLimitMap.get(Player.in?.vipLevel ?? 0)?.value;
    return leftText(this.personalLimit, limit ?? this.personalLimit);
  }

  /**
   * End of the sale on the server's clock, in milliseconds; the current time if the sale has no schedule. Unused in this
   * project, but kept for extensions.
   */
  get endTime(): number {
    const cycle = this.timeLimit ? Data.getItem('CycleData', this.timeLimit) : undefined;
    if (!cycle) return DateUtils.serverNow;
    return CronUtils.instance.getDefaultStartTime(this.timeLimit) + cycle.duration * 1000;
  }
}

classes.register('com.MarketItemInfo', MarketItemInfo);
