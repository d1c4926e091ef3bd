/*
 * Shows what a stage's box contains and what it costs, and asks `BloodyBattleCon` to open it after
 * a tap. The stage arrives as `params` and serves both the item list and the request, while the
 * price comes from the controller.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { BloodyBattleCon } from './BloodyBattleCon';
import type { BloodyBattleItem } from './BloodyBattleInfo';
import type { BossBloodyOpenBoxViewSkin } from './skins';

export interface BossBloodyOpenBoxView extends PartsOf<typeof BossBloodyOpenBoxViewSkin> {}

/** Window that shows the rewards and the price of a stage's treasure box. */
export class BossBloodyOpenBoxView extends PanelView<BloodyBattleItem> {
  static override skin = 'BossBloodyOpenBoxViewSkin';

  protected override initUI(): void {
    listNamedRewards(this.itemList, 4);
    this.costView.costForm_1 = '{$1}';
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.openBtn, () => {
      // Without a stage there is nothing to open, so the tap has no effect.
      if (this.params) BloodyBattleCon.in?.openBloodyBattleTreasureBox(this.params);
    });
  }

  override update(): void {
    this.itemList.collection = this.params?.boxDropIdItems ?? [];
    const price = BloodyBattleCon.in?.boxPrice;
    // If the price isn't known, the cost view keeps its content, but the items are already set.
    if (!price) return;
    this.costView.currencyId_1 = price.moneyType;
    this.costView.costNum_1 = price.num;
  }
}

classes.register('BossBloodyOpenBoxView', BossBloodyOpenBoxView);
