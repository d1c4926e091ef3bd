/*
 * Lists level awards with one tab per promotion system. `update` builds the tabs and selects the
 * one of the window's type, and from then on the selected tab decides which system's awards are
 * listed. Switching tabs and award events both refill the list from that system.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';
import { PromoteCon } from './PromoteCon';
import type { PromoteSysInfo } from './PromoteSysInfo';
import { PromoteWindow } from './PromoteWindow';
import { redCode } from './redPoints';
import type { PromoteRewardViewSkin } from './skins';

/** Tab of a promotion system. */
export class PromoteRewardTabItem extends TabBarItemBase<PromoteSysInfo> {
  override updateLabel(): void {
    this.labelDisplay.text = this.data?.name ?? '';
  }

  override redPoint(): void {
    // A tab without data binds the red point of type 0.
    this.bindItem(this, redCode('REWARD_TAB', this.data?.type ?? 0));
  }
}

export interface PromoteRewardView extends PartsOf<typeof PromoteRewardViewSkin> {}

/** Window with the awards of all promotion systems. */
export class PromoteRewardView extends PromoteWindow {
  static override skin = 'PromoteRewardViewSkin';
  override commands = [Events.promotionsLoaded, Events.promotionRewardChanged];

  /** Promotion system of the selected tab. */
  protected override get system(): PromoteSysInfo | undefined {
    // The tab bar isn't read before the window is ready, so callers must accept `undefined` until
    // then.
    return this.isReady ? (this.tabBar.selectedItem as PromoteSysInfo | undefined) : undefined;
  }

  protected override initUI(): void {
    // Renderers are given by name, so this must match the name registered at the end of the file.
    this.tabBar.itemRenderer = 'PromoteRewardTabItem';
    this.tabBar.layout = new GridLayout({ columns: 5, gap: 8, justify: 'cells' });
    this.itemList.itemRenderer = 'PromoteRewardItem';
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.tabBar, 'change', this.#showRows);
    this.itemList.scrollV = 0;
  }

  override update(): void {
    // Systems without an award ID get no tab.
    const systems = PromoteCon.in?.promoteSysInfoArr.filter(({ upgradeAwardId }) => upgradeAwardId) ?? [];
    this.tabBar.collection = systems;
    // The index counts within the filtered list, not within all systems. If the first of three
    // systems has no awards, the third one gets index 1. A type without a tab gives -1, which
    // selects none.
    this.tabBar.selectedIndex = systems.findIndex(({ type }) => type === this.type);
    // Must follow the selection, because `system` reads the selected tab.
    super.update();
    // Also removes the rows of the previous system if the new one has no awards.
    this.#showRows();
  }

  /**
   * Empty because `#showRows` fills the list, which must also happen when the tab changes.
   */
  protected override show(): void {}

  #showRows(): void {
    this.itemList.collection = this.system?.rewardInfoArr ?? [];
  }

  /**
   * Refills the whole list on either event, whichever system it concerns.
   */
  protected override onChange(): void {
    this.#showRows();
  }
}

classes.register('PromoteRewardTabItem', PromoteRewardTabItem);
classes.register('PromoteRewardView', PromoteRewardView);
