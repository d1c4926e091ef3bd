/*
 * Shows `EquipResolveView` in a window, as the only tab of a `TabSwitch`. Each update selects that
 * tab, removing the window deselects it, and destroying the window disposes of the switch.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { TabSwitch } from '#ui/TabSwitch';
import { EquipResolveView } from './EquipResolveView';
import type { ResolveViewSkin } from './skins';

export interface ResolveView extends PartsOf<typeof ResolveViewSkin> {}

/** Window in which the player dismantles equipment. */
export class ResolveView extends DialogView {
  static override skin = 'ResolveViewSkin';
  override autoClose = true;
  #switch!: TabSwitch;

  protected override initUI(): void {
    this.#switch = new TabSwitch([EquipResolveView], this.viewStack);
  }

  override update(): void {
    this.#switch.selectedIndex = 0;
  }

  protected override removeUI(): void {
    // The index -1 matches no tab, so the page doesn't stay selected after the window is removed.
    this.#switch.selectedIndex = -1;
  }

  protected override onDestroy(): void {
    this.#switch.dispose();
    super.onDestroy();
  }
}

classes.register('ResolveView', ResolveView);
