/*
 * Adds up what a set of items yields when dismantled and shows the sums as a list with a caption.
 * Items can be given as objects, as ids or both; `update` combines the two sources. The caption
 * has its own path, so changing it doesn't rebuild the list.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { getCostItem } from '../common/costs';
import { GridOfItems } from './GridOfItems';
import type { ResolveSmallItemViewSkin } from './skins';

type Several<T> = T | readonly T[] | undefined;
/**
 * Flattens one level, so a single value and an array both end up as a plain array. Only undefined
 * gives an empty one.
 */
const listOf = <T>(value: Several<T>): readonly T[] => (value === undefined ? [] : ([value].flat() as T[]));

const CAPTION = 'item_resolve_can_get';

export interface ResolveSmallItemView extends PartsOf<typeof ResolveSmallItemViewSkin> {}

/** Items that the player receives when dismantling other items. */
export class ResolveSmallItemView extends GridOfItems {
  static override skin = 'ResolveSmallItemViewSkin';
  #items: readonly ItemLike[] = [];
  #ids: readonly number[] = [];
  #text = '';
  #msgId = CAPTION;

  get items(): readonly ItemLike[] {
    return this.#items;
  }
  set items(value: Several<ItemLike>) {
    this.#items = listOf(value);
    this.updateIfReady();
  }

  get itemIds(): readonly number[] {
    return this.#ids;
  }
  set itemIds(value: Several<number>) {
    this.#ids = listOf(value);
    this.updateIfReady();
  }

  get text(): string {
    return this.#text;
  }
  set text(value: string) {
    this.#text = value;
    // `text` and `msgId` clear each other, so the one set last wins.
    this.#msgId = '';
    this.#showCaption();
  }

  get msgId(): string {
    return this.#msgId;
  }
  set msgId(value: string) {
    this.#msgId = value;
    this.#text = '';
    this.#showCaption();
  }

  override update(): void {
    // Sums by item id: two items that each return 3 of item 7 give one entry with 6. Repeated ids
    // in `itemIds` count each time.
    const returns = new Map<number, number>();
    for (const item of [...this.#items, ...this.#ids.map(id => getCostItem(id))]) {
      // An item that is missing or has no drop group adds nothing.
      const group = item?.decomposeDropId;
      for (const { id, num } of group ? DropGroupUtils.getAllDropItems(group) : []) {
        returns.set(id, (returns.get(id) ?? 0) + num);
      }
    }
    this.itemList.collection = Array.from(returns, ([itemId, showNum]) => ({ itemId, showNum }));
    this.showText.visible = returns.size > 0;
    this.#showCaption();
  }

  protected override removeUI(): void {
    this.#items = [];
    this.#ids = [];
    this.#text = '';
    this.#msgId = CAPTION;
  }

  #showCaption(): void {
    // Until the view is ready, the setters only store the caption, and `update` shows it later.
    if (!this.isReady) return;
    const text = this.#msgId ? Msg.getPHE(this.#msgId) : this.#text || Msg.getPHE(CAPTION);
    this.showText.markup = text;
  }
}

classes.register('ResolveSmallItemView', ResolveSmallItemView);
