import { enoughColor } from '#data/ColorUtils';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { ItemTap, List } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { pay } from '#ui/common/pay';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { DynamicActivityCon } from '../../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../../TimeLimitSubData';
import { moneyCostOf } from '../costs';
import type { WishDrawChooseItemSkin, WishDrawChooseViewSkin } from './skins';
import { WishDrawChooseData } from './WishDrawChooseData';
import type { WishDrawData } from './WishDrawData';

const QUALITIES = [1, 2, 3] as const;
const COLUMNS = 5;
const AMOUNT = '{$1}';

export interface WishDrawChooseView extends PartsOf<typeof WishDrawChooseViewSkin> {}

/** Window in which the player chooses wishes. The number of wishes is limited for each quality. */
export class WishDrawChooseView extends DialogView<TimeLimitSubData<WishDrawData>> {
  static override skin = 'WishDrawChooseViewSkin';
  override commands = [Events.wishPrizesChanged];
  /** Wishes that can be chosen, with an array for each quality in `QUALITIES`. */
  #wishes: WishDrawChooseData[][] = [];

  /** Current record of the activity. Looked up on each use, because a new list of activities replaces all records. */
  get #record(): WishDrawData | undefined {
    return DynamicActivityCon.in?.recordOf(this.params?.mainActivityId ?? 0) ?? this.params?.data;
  }

  get #groups(): readonly List[] {
    return [this.group0, this.group1, this.group2];
  }

  protected override initUI(): void {
    for (const group of this.#groups) group.layout = new GridLayout({ columns: COLUMNS, gap: 20 });
  }

  protected override addUI(): void {
    super.addUI();
    this.#wishes = [];
    this.addL(this.trueBtn, 'tap', this.#confirm);
    this.addL(this.checkBox, 'change', this.#showTips);
    for (const [index, group] of this.#groups.entries()) {
      group.scrollV = 0;
      this.addL(group, 'itemTap', ({ data }: { data: ItemTap<WishDrawChooseData> }) =>
        this.#toggle(index, data.item),
      );
    }
  }

  override update(): void {
    const record = this.#record;
    if (!record) return;
    // Keeps the selected wishes when the window is updated, such as at the start of a new day.
    const chosen = new Map(this.#wishes.flat().map(({ index, selected }) => [index, selected]));
    this.#wishes = QUALITIES.map(quality =>
      record
        .getAllSubDatas()
        .filter(({ rewardQuality }) => rewardQuality === quality)
        .map(
          ({ index, item, selected }) =>
            new WishDrawChooseData(index, item, quality, chosen.get(index) ?? selected),
        ),
    );
    const cost = moneyCostOf(record.getCfg().changeCost);
    this.currentState = record.isFirst ? 'first' : 'more';
    this.costView.visible = !record.isFirst && !!cost;
    if (cost) {
      this.costView.costForm_1 = AMOUNT;
      this.costView.currencyId_1 = cost.moneyType;
      this.costView.costNum_1 = cost.num;
    }
    for (const index of this.#groups.keys()) this.#showGroup(index);
    this.#showTips();
  }

  /** Closes the window after the server has accepted the selected wishes. */
  override command(): void {
    this.close();
  }

  /** Returns how many wishes of the quality `QUALITIES[index]` the player must choose. */
  #limitOf(index: number): number {
    return this.#record?.getMaxCount(QUALITIES[index]) ?? 0;
  }

  #showGroup(index: number): void {
    const wishes = this.#wishes[index];
    const limit = this.#limitOf(index);
    const count = countOf(wishes);
    for (const wish of wishes) wish.enabled = count < limit || wish.selected;
    const text = [this.oneTxt, this.twoTxt, this.threeTxt][index];
    text.text = `( ${count}/${limit} )`;
    text.textColor = enoughColor(count >= limit);
    this.#groups[index].collection = wishes;
    const isFull = this.#wishes.every((group, groupIndex) => countOf(group) >= this.#limitOf(groupIndex));
    this.trueBtn.filters = isFull ? null : FiltersUtils.GRAY_FILTER;
  }

  /**
   * Sets what a tap on a wish does. While the check box is checked, the tap shows a description instead of selecting the
   * wish.
   */
  #showTips(): void {
    const styles = this.checkBox.selected ? GoodsItem_Base.LIST_STYLE_3 : GoodsItem_Base.LIST_STYLE_6;
    for (const group of this.#groups) {
      group.params = styles;
      group.collection?.refresh();
    }
  }

  #toggle(index: number, wish: WishDrawChooseData): void {
    if (this.checkBox.selected || !wish.enabled) return;
    wish.selected = !wish.selected;
    this.#showGroup(index);
  }

  #confirm(): void {
    const record = this.#record;
    if (!record) return;
    const selected = this.#wishes.flat().filter(wish => wish.selected);
    const indexes = selected.map(({ index }) => index);
    const previous = record.getSubDatas();
    const isSame =
      previous.length === indexes.length && previous.every(({ index }) => indexes.includes(index));
    if (!record.isFirst && isSame) {
      this.close();
      return;
    }
    if (selected.length !== record.totalCount) {
      Prompt.msgId('tip_wishdraw_unmet');
      return;
    }
    const id = this.params?.mainActivityId ?? 0;
    const send = () => DynamicActivityCon.in?.changeWishDrawRewards(id, indexes);
    const cost = moneyCostOf(record.getCfg().changeCost);
    if (record.isFirst || !cost) {
      Prompt.confirm(Msg.getContent('tip_wishDraw_twice'), undefined, undefined, send);
      return;
    }
    pay(this, { currencyArr: cost }, { actionMsg: Msg.getPHE('tip_wishdraw_buy', cost.num) }, send);
  }
}

const countOf = (wishes: readonly WishDrawChooseData[]) => wishes.filter(({ selected }) => selected).length;

export interface WishDrawChooseItem extends PartsOf<typeof WishDrawChooseItemSkin> {}

/** A prize that can be chosen as a wish. Selected wishes have a mark. */
export class WishDrawChooseItem extends ItemView<WishDrawChooseData> {
  static override skin = 'WishDrawChooseItemSkin';

  override update(): void {
    if (!this.data) return;
    const { item, selected, enabled } = this.data;
    const list = this.parent as List | undefined;
    this.item.infoMap = list?.params ?? GoodsItem_Base.LIST_STYLE_6;
    this.item.data = item;
    this.upS.visible = selected;
    this.filters = enabled ? null : FiltersUtils.GRAY_FILTER;
  }
}

classes.register('WishDrawChooseView', WishDrawChooseView);
classes.register('WishDrawChooseItem', WishDrawChooseItem);
