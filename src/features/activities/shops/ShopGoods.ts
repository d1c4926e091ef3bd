import { ConstD } from '#data/ConstD';
import { Item, type ItemLike } from '#data/items';
import { type ActivityRecord, type Config, rowsIn } from '../activityTypes';

/** State of an offer on the server. `num` is the number of purchases that are left, or negative for no limit. */
export interface GoodsState {
  readonly index: number;
  readonly num: number;
}

type NamedItem = ItemLike & { readonly itemColorName: string };

/** An offer in the shop of an activity. */
export abstract class ShopGoods {
  /** Number that identifies the offer in its shop. */
  readonly subIndex: number;
  readonly itemId: number;
  readonly itemNum: number;
  readonly buyMax: number;
  /**
   * ID of the operator's activity that contains the shop. For shops from the game's tables, the ID of their activity
   * group. 0 until the server has sent `remaining`.
   */
  openId = 0;
  #item: NamedItem | undefined;

  constructor(
    config: Config,
    /** Position of the activity in its group. */
    readonly index: number,
    /** Number of purchases that are left; negative for no limit. */
    public remaining: number,
  ) {
    this.subIndex = Number(config.index);
    this.itemId = Number(config.itemId) || 0;
    this.itemNum = Number(config.itemNum) || 0;
    this.buyMax = Number(config.buyMax) || 0;
  }

  get id(): number {
    return this.subIndex;
  }

  get item(): NamedItem | undefined {
    this.#item ??= Item.getItemObject(0, this.itemId, this.itemNum);
    return this.#item;
  }

  get isNoLimit(): boolean {
    return this.buyMax <= 0 || this.remaining < 0;
  }

  get checkNumEnough(): boolean {
    return this.isNoLimit || this.remaining > 0;
  }
}

/** Base class for the data of shops in activities. */
export abstract class ShopRecord<G extends ShopGoods> implements ActivityRecord {
  isDynamic = false;
  protected readonly goods: G[];
  readonly #byIndex: ReadonlyMap<number, G>;

  constructor(
    readonly configData: Config,
    make: (row: Config) => G,
  ) {
    const rows = rowsIn(configData.items).filter(row => row.index !== undefined);
    this.goods = rows.map(make);
    this.#byIndex = new Map(this.goods.map(goods => [goods.id, goods]));
  }

  get bannerRes(): string {
    return ConstD.getTimeLimitBanner(this.configData.bannerRes);
  }
  /** Path of the banner image for an operator's shop. */
  get bannerRes2(): string {
    return ConstD.getDynamicActivitiesRes(`banner/${this.configData.bannerRes}`);
  }

  getSubData(index: number): G | undefined {
    return this.#byIndex.get(index);
  }

  /** Sets how many purchases are left for each offer. Ignores offers that the shop doesn't have. */
  setServerData(states: readonly GoodsState[], openId: number): void {
    for (const { index, num } of states) {
      const known = this.getSubData(index);
      if (known) {
        known.remaining = num;
        known.openId = openId;
      }
    }
  }

  abstract hasReward(): boolean;

  hasSubReward(_index: number): boolean {
    return false;
  }
}
