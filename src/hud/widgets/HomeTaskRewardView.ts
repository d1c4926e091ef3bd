import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { CommonUtils } from '#ui/CommonUtils';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import type { HomeTaskRewardViewSkin } from './skins';

const GOLD_ITEM = 13;
const EXP_ITEM = 24;

export interface HomeTaskRewardView extends PartsOf<typeof HomeTaskRewardViewSkin> {}

/** Shows how much gold and experience the player gets for a task. */
export class HomeTaskRewardView extends UIView<{ gold?: number; exp?: number }> {
  static override skin = 'HomeTaskRewardViewSkin';
  override layerIndex = Layer.FLOAT_DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override autoClose = true;

  override update(): void {
    super.update();
    if (!this.params) return;
    for (const [icon, id, amount] of [
      [this.gold, GOLD_ITEM, this.params.gold],
      [this.exp, EXP_ITEM, this.params.exp],
    ] as const) {
      const item = CommonUtils.getCostItem(id);
      if (item) item.num = amount ?? 0;
      icon.data = item;
    }
  }
}

classes.register('HomeTaskRewardView', HomeTaskRewardView);
