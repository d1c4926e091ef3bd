/*
 * Shows the chapters from `BloodyBattleCon` and gives access to the shop. The page keeps no
 * chapters of its own: `update` reads the current list from the controller.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { BloodyBattleCon } from './BloodyBattleCon';
import type { BossBloodyBattleViewSkin } from './skins';

/**
 * ID of the shop that the button opens. `BossBloodyRoomView` uses it for its own shop button too.
 */
export const SHOP = 6001;

export interface BossBloodyBattleView extends PartsOf<typeof BossBloodyBattleViewSkin> {}

/** Page that lists the chapters of the bloody battle. */
export class BossBloodyBattleView extends StackViewBase {
  static override skin = 'BossBloodyBattleViewSkin';
  override commands = [Events.bloodyBattlesKnown, Events.bloodyStageChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_6001 ?? 0);
  }

  override update(): void {
    // Shows an empty list while there is no controller or chapter list.
    this.itemList.collection = BloodyBattleCon.in?.chapterList ?? [];
  }
}

classes.register('BossBloodyBattleView', BossBloodyBattleView);
