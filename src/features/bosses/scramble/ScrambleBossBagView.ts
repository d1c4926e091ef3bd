/*
 * Fills the shared warehouse window with the items in the bag of `ScrambleCon`. The base class
 * asks for the items and for the claim through `getItems` and `takeAllItems`, and
 * `scrambleBoxChanged` is the event that the window listens to.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { WarehouseViewBase } from '#ui/widgets/chrome/WarehouseViewBase';
import { BAG_RED, ScrambleCon } from './ScrambleCon';

/** Window with the rewards that the player has got for holding a boss. */
export class ScrambleBossBagView extends WarehouseViewBase {
  static override skin = 'BossScrambleBagViewSkin';
  override commands = [Events.scrambleBoxChanged];

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.takeAllBtn, BAG_RED);
  }

  protected override getItems() {
    return ScrambleCon.in?.bagItems ?? [];
  }
  protected override takeAllItems(): void {
    ScrambleCon.in?.reqScrambleBossItemBox();
  }
}

classes.register('ScrambleBossBagView', ScrambleBossBagView);
