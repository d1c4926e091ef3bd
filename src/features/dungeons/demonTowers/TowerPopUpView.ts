/*
 * Offers up to three shortcuts to places where the player gets the tower's power item. `update`
 * goes from the item's row through its `gainSource` ids to the source rows, and from these to the
 * function that each icon opens. Icons without a configured function are hidden.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { functionOf } from '#player/purchases/sources';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { show } from '#ui/widgets/show';
import { forBoth, kindOf } from './kinds';
import type { DarkTowerPopUpViewSkin } from './skins';

const VIP_SHOP = 100_120;

export interface TowerPopUpView extends PartsOf<typeof DarkTowerPopUpViewSkin> {}

/**
 * Window with offers that contain power items. It is only shown on the first days after the server's opening.
 */
export class TowerPopUpView extends UIView {
  override layerIndex = Layer.DIALOG;
  override commands = [Events.oneYuanBought];

  get #icons() {
    return [this.icon0, this.icon1, this.icon2];
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    for (const icon of this.#icons) {
      this.addL(icon, 'tap', () => {
        // The icon opens the shop itself. These windows would cover the shop.
        if (icon.funcId !== VIP_SHOP) return;
        this.close();
        UI.in.closeUI(`${kindOf(this).name}BossView`);
      });
    }
  }

  override update(): void {
    // Ids without a row are dropped, and the later sources move up. If the second of three ids has
    // no row, the third source gets the second icon. Sources after the third are not shown.
    const sources = (Data.getItem('ItemData', kindOf(this).itemId)?.gainSource ?? []).flatMap(
      id => Data.getItem('ResSourceData', id) ?? [],
    );
    for (const [index, icon] of this.#icons.entries()) {
      // An icon without a source gets 0, which also overwrites the function of an earlier update.
      icon.funcId = functionOf(sources[index]?.functionId) ?? 0;
      icon.cfg = Data.getItem('OpenFunctionData', icon.funcId);
      show(icon, !!icon.cfg);
      if (icon.cfg) icon.updateIfReady();
    }
  }
}

forBoth('PopUpView', TowerPopUpView);
declare module '#platform/core/classes' {
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerPopUpView`, typeof TowerPopUpView> {}
}
