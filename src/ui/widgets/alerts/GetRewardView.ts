import { BAG_BUTTON } from '#data/ItemFromID_D';
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { GoodsItem_Base } from '../icons/GoodsItem_Base';
import type { FuncGetItemsWindowSkin, GetRewardViewSkin } from './skins';

/** Gaps and padding of the reward list in pixels. */
const GRID = { gap: 36, rowGap: 48, pad: [8, 12, 44, 12] } as const;
const COLUMNS = 4;
const gridOf = (count: number) => new GridLayout({ ...GRID, columns: Math.min(COLUMNS, count) });

interface Reward {
  readonly items: readonly ItemLike[];
  readonly btnLabel?: string;
  readonly title?: string;
  /** Set to false if the items shouldn't fly to the bag when the player taps `sureBtn`. */
  readonly isStartAnimation?: boolean;
}

export interface GetRewardView extends PartsOf<typeof GetRewardViewSkin> {}

/** Window that shows received rewards. A tap on `sureBtn` closes the window, and the items fly to the bag. */
export class GetRewardView extends DialogView<Reward> {
  static override skin = 'GetRewardViewSkin';
  override autoClose = true;

  /** Appends the new items if the window is already open. */
  override onOpenUI(params?: Reward): void {
    const shown = (this.isShow && this.params?.items) || [];
    super.onOpenUI(params && { ...params, items: [...shown, ...params.items] });
  }

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_1;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.#onSure, UISound.OPEN_BOX);
    this.itemList.scrollV = 0;
  }

  override update(): void {
    const { items, btnLabel, title } = this.params ?? {};
    this.sureBtn.label = btnLabel || Msg.getContent('get_item_and_quit');
    this.panelBottomView.title = title || Msg.getContent('prompt_task_default_title');
    if (!items?.length) return;
    this.itemList.layout = gridOf(items.length);
    this.itemList.collection = items;
    this.itemList.scrollH = 0;
  }

  #onSure(): void {
    const { items = [], isStartAnimation } = this.params ?? {};
    if (isStartAnimation !== false)
      App.dispatch(Events.itemsFly, { itemIds: items.map(({ id }) => id), toUI: BAG_BUTTON });
    UI.in.closeUI('GetRewardView');
  }
}

export interface FuncGetItemsWindow extends PartsOf<typeof FuncGetItemsWindowSkin> {}

/** Window that shows the items that the player has won in several prize draws. */
export class FuncGetItemsWindow extends DialogView<readonly ItemLike[]> {
  static override skin = 'FuncGetItemsWindowSkin';
  override autoClose = true;

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_1;
  }

  override update(): void {
    const items = this.params ?? [];
    this.itemList.layout = gridOf(items.length || COLUMNS);
    this.itemList.collection = items;
  }
}

classes.register('GetRewardView', GetRewardView);
classes.register('FuncGetItemsWindow', FuncGetItemsWindow);
