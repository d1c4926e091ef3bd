import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemType } from '#data/itemKinds';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes, use } from '#platform/core/classes';
import { BagItems } from '#player/bag/BagItems';
import { NewFunction } from '#player/functions/NewFunction';
import { holds } from '#player/growth/GrowthCom';
import type { RuneItem } from '#player/items/RuneItem';

const bagCount = (id: number): number => BagItems.in?.getItemNumByItemId(id) ?? 0;
export const isShown = (): boolean => NewFunction.isShow(Feature.RUNES);
export const bagRunes = () => (BagItems.in?.getItemsByType(ItemType.RUNE) ?? []) as RuneItem[];

/** Position for one rune in an equipment slot. It accepts runes of one type. */
export class RuneTypeInfo {
  id = 0;
  item: RuneItem | undefined;

  constructor(readonly typeId: number) {}

  setServerData(id: number): void {
    this.id = id;
    this.item = Item.getItemObject(0, id) as RuneItem | undefined;
  }

  get isEmpty(): boolean {
    return !this.item;
  }
  get quality(): number {
    return this.item?.quality ?? 0;
  }
  get grade(): number {
    return this.item?.grade ?? 0;
  }
  get colorName(): string {
    return this.item?.itemColorName ?? '';
  }
  /** Unused in this project, but kept for extensions. */
  get numDesc(): string {
    return this.item?.numDesc ?? '';
  }
  get defaultIconUrl(): string {
    return `rune_default_${this.typeId}`;
  }

  getProp(): Prop[] {
    return this.item?.getTotalBaseAtts() ?? [];
  }
  getMarketId(): number {
    return this.#row?.marketId ?? 0;
  }
  get #row(): Loaded<'RuneData'> | undefined {
    return Data.getItem('RuneData', this.id);
  }

  /**
   * Number of lowest-grade runes in the bag, minus the number still required for the next level. Negative if
   * runes are missing.
   */
  getOneLevelNeed(): number {
    const row = this.#row;
    if (!row?.nextItemId) return 0;
    let { itemId } = row;
    let need = (row.costNumber ?? 0) - bagCount(itemId) - 1;
    const below = use('Rune')?.runeTable;
    let lower = below?.get(itemId);
    while (lower) {
      need *= lower.costNumber ?? 0;
      itemId = lower.itemId;
      lower = below?.get(itemId);
    }
    return bagCount(itemId) - need;
  }

  /** True if the rune can be upgraded now. */
  get isBetter(): boolean {
    const row = this.#row;
    if (!isShown() || this.isEmpty || !row?.nextItemId) return false;
    return holds(row.itemId, (row.costNumber ?? 0) - 1) || this.getOneLevelNeed() >= 0;
  }

  /** True if the bag has a better rune for this position. */
  get hasBetter(): boolean {
    return (
      isShown() &&
      bagRunes().some(
        ({ runeType, grade }) => runeType === this.typeId && (this.isEmpty || grade > this.grade),
      )
    );
  }
}

classes.register('com.RuneTypeInfo', RuneTypeInfo);
