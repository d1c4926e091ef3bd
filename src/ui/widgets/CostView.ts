/*
 * Keeps two cost lines as plain data and writes them into whichever skin parts exist. Assignments
 * such as `itemId_1 = 5` pass through accessors, defined after the class, to `write`, which stores
 * the value and redraws only that line. Drawing has two halves: the head (icon, picture, name,
 * tip) depends on what has to be paid, the amount also on what the player owns. Events about
 * changed items or money therefore redraw amounts only. Without a skin, drawing does nothing, and
 * the stored data stays until `update` draws both lines in full.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Item, type ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { type CostColors, ON_DARK, ON_PAPER } from '../common/texts';
import { ITEM_TIP } from '../Tips';
import { View } from '../View';
import type { GoodsItem_Base } from './icons/GoodsItem_Base';

/** Cost in one line of a `CostView`: an item or a currency, and the amount. */
interface Line {
  /**
   * Of `itemId` and `currencyId`, the one written last decides what the line shows. The other
   * keeps its value but is ignored.
   */
  itemId: number;
  currencyId: number;
  costNum: number;
  /** Number that is shown instead of the amount that the player owns. */
  haveNum: number | undefined;
  /**
   * Template of the text. Placeholders: {$0} owned amount, {$1} cost, {$2} colour that shows whether the
   * player has enough.
   */
  costForm: string;
  /** Cost after a discount. The original cost is also shown, but struck through. */
  discountNum: number | undefined;
}

/**
 * Start values of a line. The keys also decide which properties the loop after the class defines,
 * so `haveNum` and `discountNum` must be listed although they are undefined.
 */
const EMPTY: Line = {
  itemId: 0,
  currencyId: 0,
  costNum: 0,
  haveNum: undefined,
  costForm: '',
  discountNum: undefined,
};

/** Parts of the skin for one line with a cost. All of them are optional. */
interface LineParts {
  goodsItem: GoodsItem_Base;
  itemImg: Image;
  itemNameTxt: Label;
  itemTipsNameTxt: Label;
  itemCostTxt: Label;
  itemNameNumTxt: Label;
  discountTxt: Label;
  deleteLine: Image;
}

/**
 * Kinds of parts that cause the head of their line to be redrawn when they are added to a view
 * that has been entered.
 */
const HEAD_PARTS = ['goodsItem', 'itemImg', 'itemNameTxt'];
const AMOUNT_PARTS = ['itemCostTxt', 'itemNameNumTxt'];

type Which = 1 | 2;
const LINES: readonly Which[] = [1, 2];

/**
 * Turns each property into two: `costNum` becomes `costNum_1` and `costNum_2`, both with the type
 * of `costNum`.
 */
type Numbered<T> = { [K in keyof T & string as `${K}_${Which}`]: T[K] };

/**
 * Properties and parts of the first line have names that end in "_1", those of the second line end in "_2".
 */
export interface CostView extends Numbered<Line>, Partial<Readonly<Numbered<LineParts>>> {}

/**
 * Shows the cost of an action and the amount that the player owns. There can be two lines, each for one item
 * or currency.
 */
export class CostView extends View {
  /**
   * Each line needs its own copy of `EMPTY`, because `write` changes the object in place.
   */
  readonly #lines: Record<Which, Line> = { 1: { ...EMPTY }, 2: { ...EMPTY } };
  readonly #isCurrency: Record<Which, boolean> = { 1: false, 2: false };
  #isOnDark = false;
  #ownColors: CostColors | undefined;
  override commands = [Events.itemsChanged, Events.moneyChanged];

  /** Whether the view is on a dark background, which needs brighter text colours. */
  get isTipColor(): boolean {
    return this.#isOnDark;
  }
  set isTipColor(value: boolean) {
    if (value === this.#isOnDark) return;
    this.#isOnDark = value;
    for (const which of LINES) this.#showAmount(which);
  }

  /** Sets the text colours of the first line. They are reset when the view gets a new skin. */
  setColor(colors: CostColors | undefined): void {
    // Nothing is redrawn here. The colours take effect the next time the amount of the first line
    // is shown.
    this.#ownColors = colors;
  }

  read<K extends keyof Line>(which: Which, name: K): Line[K] {
    return this.#lines[which][name];
  }

  write<K extends keyof Line>(which: Which, name: K, value: Line[K]): void {
    const line = this.#lines[which];
    const isHead = name === 'itemId' || name === 'currencyId';
    const isCurrency = name === 'currencyId';
    // An equal value can still change the kind of the line. After `itemId` 5, `currencyId` 2 and
    // `itemId` 5 again, the stored id is already 5, but the line must switch back from the
    // currency to the item.
    if (line[name] === value && (!isHead || isCurrency === this.#isCurrency[which])) return;
    line[name] = value;
    if (isHead) {
      this.#isCurrency[which] = isCurrency;
      this.#showHead(which);
    }
    this.#showAmount(which);
  }

  override update(): void {
    for (const which of LINES) {
      this.#showHead(which);
      this.#showAmount(which);
    }
  }

  override command(...[code, data]: Heard<this>): void {
    for (const which of LINES) {
      const { itemId, currencyId } = this.#lines[which];
      const isCurrency = this.#isCurrency[which];
      // `commands` lists just two events, so the second branch means changed items. A currency
      // line ignores them, even if its old `itemId` is among them.
      const isAffected =
        code === Events.moneyChanged
          ? isCurrency && data.currencyType === currencyId
          : !isCurrency && data.itemIds.includes(itemId);
      if (isAffected) this.#showAmount(which);
    }
  }

  protected override partAdded(name: string, part: any): void {
    super.partAdded(name, part);
    if (!this.isEntered) return;
    const [kind, which] = split(name);
    if (HEAD_PARTS.includes(kind)) this.#showHead(which);
    else if (AMOUNT_PARTS.includes(kind)) this.#showAmount(which);
  }

  protected override partRemoved(name: string, part: any): void {
    super.partRemoved(name, part);
    this.#ownColors = undefined;
    if (split(name)[0] === 'itemImg') this.detachTip(part);
  }

  #part<K extends keyof LineParts>(which: Which, name: K): LineParts[K] | undefined {
    return (this as any)[`${name}_${which}`];
  }

  /**
   * A currency is looked up as an item through its own item id, so icons and tips work alike for
   * both kinds. An id of 0 gives no item.
   */
  #itemOf(which: Which): ItemLike | undefined {
    const { itemId, currencyId } = this.#lines[which];
    const id = this.#isCurrency[which] ? CurrencyConstD.getCurrencyItemId(currencyId) : itemId;
    return id ? Item.getItemObject(0, id) : undefined;
  }

  #showHead(which: Which): void {
    if (!this.hasSkin) return;
    const { currencyId } = this.#lines[which];
    const isCurrency = this.#isCurrency[which];
    const item = this.#itemOf(which);
    const icon = this.#part(which, 'goodsItem');
    if (icon) icon.data = item;

    const image = this.#part(which, 'itemImg');
    if (image) {
      const picture = isCurrency
        ? ConstD.getCurrencyIconByType(currencyId)
        : item && ConstD.getItemIcon(item.icon);
      this.updateImage(image, picture);
      this.#explain(image, item);
    }
    const currencyName = isCurrency ? CurrencyConstD.getCurrencyNameByType(currencyId) : undefined;
    for (const [name, text] of [
      ['itemNameTxt', currencyName ?? item?.itemColorName],
      ['itemTipsNameTxt', currencyName ?? item?.itemTipsColorName],
    ] as const) {
      const label = this.#part(which, name);
      if (!label) continue;
      label.markup = text ?? '';
      // The tip belongs to the picture. A label gets it only if the line has no picture.
      if (!image) this.#explain(label, item);
    }
  }

  #explain(control: Image | Label, item: ItemLike | undefined): void {
    if (item) this.attachTip(control, ITEM_TIP, item);
    else this.detachTip(control);
  }

  #showAmount(which: Which): void {
    if (!this.hasSkin) return;
    const { costNum, costForm, discountNum } = this.#lines[which];
    const owned = this.#ownedOf(which);
    const cost = CurrencyConstD.formatMoney(costNum);
    const usual = this.#isOnDark ? ON_DARK : ON_PAPER;
    const [lack, enough] = (which === 1 && this.#ownColors) || usual;
    // Owning exactly the cost is enough: for a cost of 50, owning 49 selects `lack` and owning 50
    // selects `enough`.
    const values = [CurrencyConstD.formatMoney(owned), cost, costNum > owned ? lack : enough];

    const costTxt = this.#part(which, 'itemCostTxt');
    if (costTxt) {
      costTxt.markup = PHE.format(costForm, values) || Msg.getPHE('common_progress_5', ...values);
    }
    // A discounted cost of 0 counts as a discount, undefined and NaN do not.
    const isReduced = typeof discountNum === 'number' && !Number.isNaN(discountNum);
    const discountTxt = this.#part(which, 'discountTxt');
    if (discountTxt) {
      discountTxt.visible = isReduced;
      discountTxt.text = isReduced ? CurrencyConstD.formatMoney(discountNum) : '';
    }
    const line = this.#part(which, 'deleteLine');
    if (line) {
      line.visible = isReduced;
      // Makes the line stick out equally on both sides of the text. With the text at 30, 40 wide,
      // and the line at 25, the width is 2 * 5 + 40 = 50, so the line ends at 75 and the text at
      // 70.
      if (isReduced && costTxt) line.width = 2 * (costTxt.x - line.x) + costTxt.width;
    }
    const both = this.#part(which, 'itemNameNumTxt');
    if (both) both.markup = this.#nameWith(which, cost);
  }

  #ownedOf(which: Which): number {
    const { haveNum, itemId, currencyId } = this.#lines[which];
    // A `haveNum` of 0 is used as it is. Only undefined falls back to what the player owns.
    if (haveNum !== undefined) return haveNum;
    return this.#isCurrency[which]
      ? (use('Player')?.ownCurrencyNum(currencyId) ?? 0)
      : (use('BagItems')?.getItemNumByItemId(itemId) ?? 0);
  }

  #nameWith(which: Which, cost: string): string {
    if (this.#isCurrency[which])
      return `${CurrencyConstD.getCurrencyNameByType(this.#lines[which].currencyId)}X${cost}`;
    const item = this.#itemOf(which);
    return item ? ColorUtils.getTextByQuality(`${item.name}X${cost}`, item.quality) : `X${cost}`;
  }
}

/**
 * Splits `itemImg_2` into `itemImg` and 2. A name without an underscore gives NaN as its number.
 */
function split(part: string): [name: string, which: Which] {
  const [name, which] = part.split('_');
  return [name, Number(which) as Which];
}

for (const which of LINES) {
  for (const name of Object.keys(EMPTY) as (keyof Line)[]) {
    // The accessors sit on the prototype and are shared, so `this` selects the view whose line is
    // read or written.
    Object.defineProperty(CostView.prototype, `${name}_${which}`, {
      get(this: CostView) {
        return this.read(which, name);
      },
      set(this: CostView, value) {
        this.write(which, name, value);
      },
    });
  }
}

classes.register('CostView', CostView);
