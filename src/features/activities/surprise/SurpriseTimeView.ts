/*
 * Shows the packs held by `SurpriseTimeCon` as tabs of the shared surprise window. Each tab's data
 * is itself the pack, so the hooks below read the remaining time and the id directly from it, and
 * a purchase goes back to the same controller.
 */
import { classes } from '#platform/core/classes';
import type { SurpriseTimeTabBarInfo } from '../offers/SurpriseTimeTabBarInfo';
import { SurpriseWindow } from '../offers/SurpriseWindow';
import { SurpriseTimeCon } from './SurpriseTimeCon';

/** Window with the surprise packs from the game's tables. */
export class SurpriseTimeView extends SurpriseWindow<SurpriseTimeTabBarInfo> {
  static override skin = 'SurpriseTimeViewSkin';

  protected override initUI(): void {
    super.initUI();
    this.tabBar.itemRenderer = 'SurpriseTimeTabBtn';
  }

  override get tabs(): readonly SurpriseTimeTabBarInfo[] {
    // Without a controller, the window gets no tabs.
    return SurpriseTimeCon.in?.tabBarInfoArr ?? [];
  }

  protected packOf(pack: SurpriseTimeTabBarInfo): SurpriseTimeTabBarInfo {
    return pack;
  }

  protected secondsLeft({ remainingTime }: SurpriseTimeTabBarInfo): number {
    return remainingTime;
  }

  protected buy({ id }: SurpriseTimeTabBarInfo): void {
    SurpriseTimeCon.in?.buySurpriseTime(id);
  }
}

classes.register('SurpriseTimeView', SurpriseTimeView);
