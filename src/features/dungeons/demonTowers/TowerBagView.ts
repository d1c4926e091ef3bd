/*
 * Lists the items in one tower's bag and lets the player take them. The same class serves both
 * towers: `kindOf(this)` supplies the event and the red dot, `towerOf(this)` the tower whose list
 * is shown and which gets the request. `params.quit` decides which of the two buttons is visible.
 */
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { WarehouseViewBase } from '#ui/widgets/chrome/WarehouseViewBase';
import { show } from '#ui/widgets/show';
import { forBoth, kindOf, towerOf } from './kinds';
import type { DarkTowerBagViewSkin } from './skins';

export interface TowerBagView extends PartsOf<typeof DarkTowerBagViewSkin> {}

/**
 * Window with the items that the bosses have dropped. If `params.quit` is set, the player leaves the tower
 * when taking the items.
 */
export class TowerBagView extends WarehouseViewBase {
  override commands = [kindOf(this).events.bag];

  protected override addUI(): void {
    super.addUI();
    const isQuitting = !!this.params?.quit;
    show(this.takeAllBtn, !isQuitting);
    show(this.quitAndTakeBtn, isQuitting);
    const quit = () => {
      // The request goes out before the player leaves the scene. If nothing was sent, the player
      // stays in the scene and the window stays open.
      if (!this.takeAllItems()) return;
      Player.in?.exitScene();
      this.close();
    };
    this.onTap(this.quitAndTakeBtn, quit);
    const { red, hasGuides } = kindOf(this);
    if (!hasGuides) return;
    this.bindItem(this.takeAllBtn, red);
    this.regUI(this.takeAllBtn, 'HAZT-QBQCAN');
    this.regUI(this.quitAndTakeBtn, 'HAZT-TCBQCAN');
    this.regUI(this, 'HAZT-LJSYJM');
    this.regGuide('DarkTowerBagView.takeAllItems', this.takeAllItems);
    this.regGuide('DarkTowerBagView.onQuitTakeTap', quit);
  }

  protected override getItems() {
    // Without a tower the window shows an empty list.
    return towerOf(this)?.bagList ?? [];
  }

  /** Returns true if the request for the items was sent. */
  protected override takeAllItems(): boolean {
    return !!towerOf(this)?.takeAll();
  }
}

forBoth('BagView', TowerBagView);
declare module '#platform/core/classes' {
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerBagView`, typeof TowerBagView> {}
}
