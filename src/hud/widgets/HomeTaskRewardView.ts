/*
 * Fills a popup with two items, gold and experience, whose amounts come from the window's
 * parameters. `HomeTaskView` opens it with the values from the row of its current task, and
 * without parameters the popup leaves its items untouched.
 */
import { EXPERIENCE, type ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { CommonUtils } from '#ui/CommonUtils';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import type { HomeTaskRewardViewSkin } from './skins';

/** ID of the item that represents gold. */
const GOLD_ITEM = 13;

export interface HomeTaskRewardView extends PartsOf<typeof HomeTaskRewardViewSkin> {}

/** Shows how much gold and experience the player gets for a task. */
export class HomeTaskRewardView extends UIView<{ gold?: number; exp?: number }> {
  static override skin = 'HomeTaskRewardViewSkin';
  override layerIndex = Layer.FLOAT_DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  override autoClose = true;

  override update(): void {
    if (!this.params) return;
    this.gold.data = itemOf(GOLD_ITEM, this.params.gold);
    this.exp.data = itemOf(EXPERIENCE, this.params.exp);
  }
}

/**
 * An amount that isn't given becomes 0, so the item still appears. The amount is written straight
 * into the object that `getCostItem` returned.
 */
function itemOf(id: number, amount = 0): ItemLike | undefined {
  const item = CommonUtils.getCostItem(id);
  if (item) item.num = amount;
  return item;
}

classes.register('HomeTaskRewardView', HomeTaskRewardView);
