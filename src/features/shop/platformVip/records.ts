/*
 * Turns rows of PlatformVipData into objects that combine fixed data with statuses that change
 * during play. A `PlatformVipData` creates one `PlatformVipSubData` for each level and keeps it,
 * so a status set through the platform is seen by all who hold that level. Item lists are looked
 * up on first use.
 */
import { Claim, inOrder } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import { Sale } from '../Sale';

type Row = Loaded<'PlatformVipData'>;
type State = { readonly level: number; readonly status: number };

/** A VIP level on the platform. It has a gift, a daily gift, and a pack that can be bought. */
export class PlatformVipSubData {
  readonly vipLevel: number;
  readonly dropId: number;
  readonly dailyDropId: number;
  readonly buyDropId: number;
  readonly price: number;
  readonly originalPrice: number;
  /** Unused in this project, but kept for extensions. */
  vipLevelStatus: number = Claim.OPEN;
  vipBuyStatus: number = Sale.NONE;
  /**
   * Items by drop ID. Gifts with the same drop ID get the same array, so callers must not change
   * it.
   */
  readonly #items = new Map<number, ItemLike[]>();

  constructor(row: NonNullable<Row['items']>[number]) {
    this.vipLevel = row.vipLevel ?? 0;
    this.dropId = row.dropId ?? 0;
    this.dailyDropId = row.dailyDropId ?? 0;
    this.buyDropId = row.buyDropId ?? 0;
    this.price = row.price ?? 0;
    this.originalPrice = row.originalPrice ?? 0;
  }

  /** Unused in this project, but kept for extensions. */
  get dropAwards(): ItemLike[] {
    return this.#itemsOf(this.dropId);
  }
  get dailyAwards(): ItemLike[] {
    return this.#itemsOf(this.dailyDropId);
  }
  get buyAwards(): ItemLike[] {
    return this.#itemsOf(this.buyDropId);
  }

  #itemsOf(dropId: number): ItemLike[] {
    let items = this.#items.get(dropId);
    if (!items) {
      items = DropGroupUtils.getAllDropItems(dropId);
      this.#items.set(dropId, items);
    }
    return items;
  }
}

/** A platform with its VIP levels. */
export class PlatformVipData {
  readonly id: number;
  readonly name: string;
  readonly platform: string;
  readonly #levels: readonly PlatformVipSubData[];

  constructor({ id, name = '', platform = '', items = [] }: Row) {
    this.id = id;
    this.name = name;
    this.platform = platform;
    this.#levels = items.map(item => new PlatformVipSubData(item));
  }

  get datas(): PlatformVipSubData[] {
    // `toSorted` returns a copy, so callers can't change the order of `#levels`.
    return this.#levels.toSorted(inOrder(({ vipLevel }) => vipLevel));
  }
  /**
   * Gives undefined for a level without a row, which `QQVipShareView` uses to recognise the
   * highest level.
   */
  getSubData(level: number): PlatformVipSubData | undefined {
    return this.#levels.find(({ vipLevel }) => vipLevel === level);
  }

  setLevelStruct({ level, status }: State): void {
    const data = this.getSubData(level);
    if (data) data.vipLevelStatus = status;
  }
  /**
   * A status for a level that has no row is ignored.
   */
  setBuyStruct({ level, status }: State): void {
    const data = this.getSubData(level);
    if (data) data.vipBuyStatus = status;
  }
}
