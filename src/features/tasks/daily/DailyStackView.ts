/*
 * Keeps the tab bar and the page switch on the same index. A change in the bar is passed on by a
 * listener, while opening and closing the page set both through `#choose`.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { TabSwitch } from '#ui/TabSwitch';
import { UISound } from '#ui/UISound';
import { DailyMissionStackViewDay, DailyMissionStackViewLimit } from './DailyMissionStackView';
import { DailyMissionStackViewMonth } from './DailyMissionStackViewMonth';
import type { DailyStackViewSkin } from './skins';

export interface DailyStackView extends PartsOf<typeof DailyStackViewSkin> {}

/**
 * Page with tabs for the daily missions, the missions that can only be done at certain times, and the rewards of the
 * month.
 */
export class DailyStackView extends StackViewBase<number> {
  static override skin = 'DailyStackViewSkin';
  #switch!: TabSwitch;

  protected override initUI(): void {
    // The order of the classes must match the tabs in the bar, because the tab's index selects the
    // class.
    this.#switch = new TabSwitch(
      [DailyMissionStackViewDay, DailyMissionStackViewLimit, DailyMissionStackViewMonth],
      this.viewStack,
    );
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.onProperty(this.tabBar, 'selectedIndex', () => {
      this.#switch.selectedIndex = this.tabBar.selectedIndex;
    });
  }

  override update(): void {
    // `viewData` is the index of the tab to open; without it, the first tab opens.
    this.#choose(this.viewData ?? 0);
  }

  protected override removeUI(): void {
    // -1 is not the index of a page, so neither the bar nor the switch keeps a selection.
    this.#choose(-1);
  }

  protected override onDestroy(): void {
    this.#switch.dispose();
    super.onDestroy();
  }

  #choose(page: number): void {
    this.tabBar.selectedIndex = page;
    this.#switch.selectedIndex = page;
  }
}

classes.register('DailyStackView', DailyStackView);
