/*
 * Shows the tasks of the current stage with the price for skipping them in pass items. One button
 * asks Plan to pass the stage, and the other opens the purchase window for the pass item. Both
 * look up their IDs when tapped.
 */
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { Plan, Red } from './Plan';
import type { TargetStraightWindowViewSkin } from './skins';

export interface TargetStraightWindowView extends PartsOf<typeof TargetStraightWindowViewSkin> {}

/** Window in which the player skips the open tasks of a stage. */
export class TargetStraightWindowView extends UIView {
  static override skin = 'TargetStraightWindowViewSkin';
  override commands = [Events.planIdChanged, Events.plansChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.completeBtn, 'tap', () => Plan.instance?.passPlanB(Player.in?.planId ?? 0));
    this.addL(this.goBtn, 'tap', () => {
      // Without a current stage the ID falls back to 0. The purchase window opens only if an item
      // object comes back.
      const item = Item.getItemObject(0, Plan.instance?.currentPlan?.passItemId ?? 0);
      if (item) UI.in.openUI('BuyMaterialWindow', { item });
    });
  }

  override update(): void {
    const plan = Plan.instance?.currentPlan;
    // Without a current stage, the contents stay as they were.
    if (!plan) return;
    this.itemList.collection = plan.items;
    this.costView.itemId_1 = plan.passItemId;
    this.costView.costNum_1 = plan.consumeNum;
    this.bindItem(this.completeBtn, Red.PASS);
  }
}

classes.register('TargetStraightWindowView', TargetStraightWindowView);
