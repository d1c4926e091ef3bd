import type { Container } from 'pixi.js';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { TouchEvent } from '#platform/engine/events';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { getCostItem } from '#ui/common/costs';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { BagItems } from '../bag/BagItems';
import type { RewardPreViewSkin, RewardPreviewTipsSkin, Tips_ChooseItemWindowViewSKin } from './skins';

const COLUMNS = 4;
const grid = () => new GridLayout({ columns: COLUMNS, gap: 30, rowGap: 46, pad: [8, 10, 42, 10] });

type Ids = number | readonly number[];
const listOf = (ids: Ids = []): readonly number[] => (typeof ids === 'number' ? [ids] : ids);

export interface CommonRewardPreView extends PartsOf<typeof RewardPreViewSkin> {}

/** Window that shows possible rewards. They are given by item IDs and by the IDs of drop groups. */
export class CommonRewardPreView extends DialogView<{
  readonly itemId?: Ids;
  readonly dropId?: Ids;
}> {
  static override skin = 'RewardPreViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_1;
    this.itemList.layout = grid();
  }

  override update(): void {
    if (!this.params) return;
    const { itemId, dropId } = this.params;
    this.itemList.collection = [
      ...listOf(itemId).flatMap(id => getCostItem(id) ?? []),
      ...listOf(dropId).flatMap(id => DropGroupUtils.getAllDropItems(id)),
    ];
  }
}

interface Claim {
  readonly items: readonly ItemLike[];
  /** Called when the player taps the button that takes the reward. */
  readonly callBack?: () => unknown;
  readonly hasGet?: boolean;
}

export interface RewardPreviewTips extends PartsOf<typeof RewardPreviewTipsSkin> {}

/** Preview of a reward, with a button that takes it. */
export class RewardPreviewTips extends DialogView<Claim> {
  static override skin = 'RewardPreviewTipsSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.list.params = GoodsItem_Base.LIST_STYLE_9;
    this.list.layout = grid();
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.sureBtn, 'tap', () => {
      this.params?.callBack?.();
      UI.in.closeUI('RewardPreviewTips');
    });
  }

  override update(): void {
    if (!this.params) return;
    this.list.collection = this.params.items;
    this.currentState = this.params.hasGet ? 'hasGet' : 'normal';
  }

  protected override removeUI(): void {
    this.params = undefined;
  }
}

/** Item that the player can choose, and the ID of its drop group. */
interface Choice {
  readonly item: ItemLike;
  readonly dropId: number;
}

export interface ChooseItemWindowTip extends PartsOf<typeof Tips_ChooseItemWindowViewSKin> {}

/** Window for opening `num` boxes. The player chooses one of several items, and receives this item from each box. */
export class ChooseItemWindowTip extends DialogView<{ readonly data: ItemLike; readonly num: number }> {
  static override skin = 'Tips_ChooseItemWindowViewSKin';
  #choices: readonly Choice[] = [];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.sureBtn, 'tap', this.#onSure);
    this.addL(this, 'tap', this.#onTap);
    this.addL(this.itemList, 'touchBegin', this.#onPress);
    this.itemList.scrollH = this.itemList.scrollV = this.itemList.selectedIndex = 0;
  }

  override update(): void {
    if (!this.params) return;
    const { data, num } = this.params;
    this.#choices = (data.itemCfg?.misc ?? []).flatMap(dropId => {
      // Shows the total amount for all boxes.
      const [item] = DropGroupUtils.getTimesDropItems(dropId, num);
      return item ? { item, dropId } : [];
    });
    this.itemList.layout = new GridLayout({
      columns: Math.max(1, Math.min(COLUMNS, this.#choices.length)),
      gap: 14,
    });
    this.itemList.collection = this.#choices.map(({ item }) => item);
  }

  /**
   * Selects the item when it is pressed. A tap can't select it, because the icon stops the tap and opens a
   * tip.
   */
  #onPress({ target }: TouchEvent): void {
    const { itemList } = this;
    let row: Container | null = target;
    while (row && row.parent !== itemList) row = row.parent;
    const index = itemList.indexOfRenderer(row);
    if (index >= 0) itemList.choose(index);
  }

  #onSure(event: TouchEvent): void {
    event.stop();
    const choice = this.#choices[this.itemList.selectedIndex];
    const { data, num } = this.params ?? {};
    const bag = BagItems.in;
    if (!choice || !data) return;
    if (bag?.holds(data)) bag.useItemIndex(data.idx, num!, choice.dropId);
    this.close();
  }

  #onTap(event: TouchEvent): void {
    const { x, y } = event.localTo(this.c_bg);
    if (!this.c_bg.hits(x, y)) this.close();
  }
}

classes.register('CommonRewardPreView', CommonRewardPreView);
classes.register('RewardPreviewTips', RewardPreviewTips);
classes.register('ChooseItemWindowTip', ChooseItemWindowTip);
