/*
 * Lists the items that a box can contain in a grid of four columns, in addition to what the
 * inherited item tip shows. The box's `misc` values name the drop group, and the state given to
 * the constructor is all that separates the two registered classes.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { ItemUseTip } from './ItemUseTip';
import type { ItemBoxTipSkin } from './skins';

export interface ItemBoxTip extends Pick<PartsOf<typeof ItemBoxTipSkin>, 'itemList'> {}

/** Tip of a box that contains random items. Shows all possible items. */
export class ItemBoxTip extends ItemUseTip {
  static override skin = 'ItemBoxTipSkin';

  /**
   * `state` is assigned after `super()` returns, so `getCurrentState` would return undefined if a
   * base constructor called it.
   */
  constructor(private readonly state = 'random_state') {
    super();
  }

  protected override getCurrentState(): string {
    return this.state;
  }

  protected override initUI(): void {
    super.initUI();
    this.itemList.params = GoodsItem_Base.LIST_STYLE_10;
    this.itemList.layout = new GridLayout({ columns: 4, gap: 26, rowGap: 44, pad: [8, 10, 40, 10] });
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  override update(): void {
    super.update();
    if (this.item) this.updateBoxItemList();
  }

  updateBoxItemList(): void {
    // Only the first value of `misc` counts: `[12, 3]` lists group 12. Without `misc`, group 0 is
    // used.
    const [group = 0] = this.item?.itemCfg?.misc ?? [];
    this.itemList.collection = DropGroupUtils.getAllDropItems(group);
  }
}

/** Tip of a box that always contains the same items. */
export class ItemBoxTip2 extends ItemBoxTip {
  constructor() {
    super('nonrandom_state');
  }
}

classes.register('ItemBoxTip', ItemBoxTip);
classes.register('ItemBoxTip2', ItemBoxTip2);
