import { classes } from '../../platform/core/classes';
import type { PartsOf } from '../../platform/kit/skin';
import { Layer } from '../../platform/views/LayerManager';
import { TabSwitch } from '../../ui/TabSwitch';
import { UI } from '../../ui/UI';
import { UISound } from '../../ui/UISound';
import { UIView } from '../../ui/UIView';
import { BagEquipView } from './BagEquipView';
import { BagItemView } from './BagItemView';
import type { BagViewSkin } from './skins';

export interface BagView extends PartsOf<typeof BagViewSkin> {}

/** The bag's window. It opens at the tab that its parameter names: a number, or the first extra of a link. */
export class BagView extends UIView<number | string | { readonly extra: readonly (number | string)[] }> {
  static override skin = 'BagViewSkin';
  override layerIndex = Layer.GROUND_PANEL;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  #pages!: TabSwitch;

  protected override initUI(): void {
    super.initUI();
    this.#pages = new TabSwitch([BagEquipView, BagItemView], this.viewStack);
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.addL(this.tabBar, 'itemTap', () => this.#choose(this.tabBar.selectedIndex));
    this.tabBar.collection?.refresh();
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    const { params } = this;
    const tab = typeof params === 'object' ? params?.extra?.[0] : params;
    this.#choose(Number.parseInt(String(tab), 10) || 0);
  }

  protected override removeUI(): void {
    // The next opening shows its tab anew.
    this.#choose(-1);
    super.removeUI();
  }

  protected override onDestroy(): void {
    this.#pages.dispose();
    super.onDestroy();
  }

  #choose(tab: number): void {
    this.tabBar.selectedIndex = tab;
    this.#pages.selectedIndex = tab;
    if (tab >= 0) this.panelBottomView.titleIndex = tab;
  }
}

classes.register('BagView', BagView);
declare module '../../platform/core/classes' {
  interface Classes {
    BagView: typeof BagView;
  }
}
