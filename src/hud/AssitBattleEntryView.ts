/*
 * Shows a row of buttons for the companion features that are open, and opens the window of the one
 * that is tapped. `update` fills the row, `addUI` connects its taps and the listener that closes
 * it, and `onStageResize` keeps it above the menu.
 */
import { ConstD, type TabInfo } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import { DOUBLE_TAP_MS } from '#platform/engine/Touch';
import type { ItemTap } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { NewFunction } from '#player/functions/NewFunction';
import { bottomInset } from '#ui/insets';
import { SoundUtils } from '#ui/SoundUtils';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { UIView } from '#ui/UIView';
import { MENU_HEIGHT } from './BottomMenuView';
import type { AssitBattleEntryViewSkin } from './skins';

export interface AssitBattleEntryView extends PartsOf<typeof AssitBattleEntryViewSkin> {}

/**
 * Row of buttons above the bottom menu. They open the windows of the companions. Any tap on the screen closes the row.
 */
export class AssitBattleEntryView extends UIView {
  static override skin = 'AssitBattleEntryViewSkin';
  override layerIndex = Layer.SCENE_PANEL;
  override modal = false;
  override isCenter = false;

  constructor() {
    super();
    this.stretch();
    // Touches beside the buttons reach the menu and the scene.
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    this.tabBar.layout = new RowLayout({ gap: 16 });
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'itemTap', ({ data }: DisplayEvent<ItemTap<TabInfo>>) => {
      SoundUtils.playUISound(UISound.BTN_MENU, this.hashCode);
      UI.in.openUI(data.item.className);
    });
    const { touch } = this.stage!;
    // The last tap is read once, when the view opens, because later taps replace it. If there was
    // none, `opener` is undefined and the next tap closes the view.
    const { control: opener, at: openedAt = 0 } = touch.lastTap ?? {};
    this.addL(this.stage!, 'tap', ({ target }) => {
      // Otherwise a double tap would open and close this view.
      const isRepeated = target === opener && touch.touchedAt < openedAt + DOUBLE_TAP_MS;
      if (!isRepeated) this.close();
    });
  }

  override update(): void {
    this.tabBar.collection = ConstD.SYS_TAB_INFO_ARR.filter(({ funcId }) => NewFunction.isOpen(funcId));
  }

  protected override onStageResize(): void {
    // With an inset of 34 pixels, the row is 114 + 34 = 148 pixels above the lower edge, which is
    // also the height of the menu's background.
    this.grp.bottom = MENU_HEIGHT + bottomInset();
  }
}

classes.register('AssitBattleEntryView', AssitBattleEntryView);
