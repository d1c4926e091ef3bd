import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import type { SlotMachineItem1Skin, SlotMachineItemSkin } from './skins';

/** A prize on the reels. */
export interface SlotSymbol {
  readonly index: number;
  readonly item: ItemLike;
}

declare module '#platform/engine/events' {
  interface DisplayEvents {
    /**
     * Dispatched when the reel has stopped. `itemId` is the index of the symbol in the middle, or −1 if the reel has
     * stopped without a result. `index` is the number of the reel, from 0.
     */
    roundComplete: DisplayEvent<{ itemId: number; index: number }>;
  }
}

interface Slot {
  symbol: SlotSymbol;
  y: number;
  /** Distance in pixels between the symbol and `firstY` at the start of the reel's current movement. */
  offset: number;
}

export interface SlotMachineItem1 extends PartsOf<typeof SlotMachineItem1Skin> {}

/** A symbol on a reel. */
export class SlotMachineItem1 extends ItemView<SlotSymbol | undefined> {
  static override skin = 'SlotMachineItem1Skin';

  override update(): void {
    if (!this.data) return;
    this.goodsItem.infoMap = GoodsItem_Base.LIST_STYLE_3;
    this.goodsItem.data = this.data.item;
  }
}

const VIEWS = 4;
const SPACING = 130;
/** Row in which the reel shows its result. Row 0 is at the top. */
const CENTER_ROW = 2;
/** Duration in milliseconds of a full turn, in which all symbols pass once. */
const ROUND = 500;
/** Number of turns after which the reel stops if the server doesn't answer. */
const FREE_ROUNDS = 1000;
const NO_RESULT = -1;

export interface SlotMachineItem extends PartsOf<typeof SlotMachineItemSkin> {}

/** A reel of the slot machine. Stops with the result in the middle. */
export class SlotMachineItem extends ItemView {
  static override skin = 'SlotMachineItemSkin';
  /** Number of the reel, from 0. */
  index = 0;
  private slots: Slot[] = [];
  /** Indexes in `slots` of the symbols that the four views show. */
  #shown: number[] = [];
  #distance = 0;

  get #views(): readonly SlotMachineItem1[] {
    return [this.symbol0, this.symbol1, this.symbol2, this.symbol3];
  }

  get #firstY(): number {
    return Math.trunc(this.holder.height / 2) - CENTER_ROW * SPACING;
  }

  get #endY(): number {
    return this.#firstY + VIEWS * SPACING;
  }

  get #roundLength(): number {
    return this.slots.length * SPACING;
  }

  /** Sets the symbols. The first call determines their order. Later calls update the symbols in place. */
  setItems(symbols: readonly SlotSymbol[]): void {
    if (this.slots.length) {
      for (const slot of this.slots)
        slot.symbol = symbols.find(({ index }) => index === slot.symbol.index) ?? slot.symbol;
    } else {
      this.slots = symbols.map((symbol, index) => ({
        symbol,
        y: this.#firstY + SPACING * index,
        offset: SPACING * index,
      }));
      this.#shown = [...this.slots.keys()].slice(0, VIEWS);
    }
    this.#show();
  }

  /** Turns the reel until `endAt` is called, or for `FREE_ROUNDS` rounds at most. */
  start(): void {
    this.#move(FREE_ROUNDS * this.#roundLength, FREE_ROUNDS * ROUND, NO_RESULT);
  }

  endAt(index: number): void {
    const slot = this.slots.find(({ symbol }) => symbol.index === index);
    if (!slot) {
      this.stop();
      this.#reportStop(index);
      return;
    }
    const roundLength = this.#roundLength;
    const distance = (roundLength + CENTER_ROW * SPACING - (slot.y - this.#firstY)) % roundLength;
    this.#move(distance, (distance / roundLength) * ROUND, index);
  }

  stop(): void {
    Tween.stop(this);
  }

  get distance(): number {
    return this.#distance;
  }
  set distance(value: number) {
    this.#distance = value;
    const { slots } = this;
    const firstY = this.#firstY;
    const endY = this.#endY;
    const roundLength = this.#roundLength;
    for (const slot of slots) slot.y = ((value + slot.offset) % roundLength) + firstY;
    // When a symbol has left the reel at the bottom, its view shows another symbol.
    const isVisible = (index: number) => slots[index].y < endY;
    const entering = [...slots.keys()].filter(index => isVisible(index) && !this.#shown.includes(index));
    this.#shown = this.#shown.map(index => (isVisible(index) ? index : (entering.pop() ?? index)));
    this.#show();
  }

  #move(distance: number, ms: number, index: number): void {
    this.stop();
    if (!this.slots.length) return;
    for (const slot of this.slots) slot.offset = slot.y - this.#firstY;
    this.distance = 0;
    Tween.on(this)
      .to({ distance }, ms)
      .call(() => this.#reportStop(index));
  }

  #reportStop(itemId: number): void {
    this.dispatch('roundComplete', { itemId, index: this.index });
  }

  #show(): void {
    for (const [index, view] of this.#views.entries()) {
      const slot = this.slots[this.#shown[index]];
      view.visible = !!slot;
      if (!slot) continue;
      view.y = slot.y - view.height / 2;
      if (view.data !== slot.symbol) view.data = slot.symbol;
    }
  }

  protected override removeUI(): void {
    this.stop();
    // Moves the nearest symbol to the middle, so that no symbol is cut off when the reel is shown again.
    this.distance = SPACING * Math.round(this.#distance / SPACING);
  }
}

classes.register('SlotMachineItem', SlotMachineItem);
classes.register('SlotMachineItem1', SlotMachineItem1);
