import { classes, use } from '#platform/core/classes';
import type { SurpriseTimeTabBarInfo } from '../offers/SurpriseTimeTabBarInfo';
import { SurpriseWindow } from '../offers/SurpriseWindow';

const PACK_POINT = 12_701;

/** The packs that the game itself opens for the player. */
export class SurpriseTimeView extends SurpriseWindow<SurpriseTimeTabBarInfo> {
  static override skin = 'SurpriseTimeViewSkin';

  protected override initUI(): void {
    super.initUI();
    this.tabBar.itemRenderer = 'SurpriseTimeTabBtn';
  }

  override get tabs(): readonly SurpriseTimeTabBarInfo[] {
    return use('SurpriseTimeCon')?.tabBarInfoArr ?? [];
  }

  protected packOf(pack: SurpriseTimeTabBarInfo): SurpriseTimeTabBarInfo {
    return pack;
  }

  protected secondsLeft({ remainingTime }: SurpriseTimeTabBarInfo): number {
    return remainingTime;
  }

  protected markFree({ id }: SurpriseTimeTabBarInfo): void {
    this.bindItem(this.buyBtn, PACK_POINT, [id]);
  }

  protected buy({ id }: SurpriseTimeTabBarInfo): void {
    use('SurpriseTimeCon')?.buySurpriseTime(id);
  }
}

classes.register('SurpriseTimeView', SurpriseTimeView);
