/*
 * Fills a page with the personal bosses that `BossPerCon` knows and offers two buttons, one for a
 * shop and one for sweeping the bosses in one go. `update` gives the list its collection, and a
 * change of level only renews the collection that is already there, so `renew` has an effect only
 * after `update` has run.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { BossPerCon } from './BossPerCon';
import type { BossPersonalViewSkin } from './skins';

const SHOP = 7001;

export interface BossPersonalView extends PartsOf<typeof BossPersonalViewSkin> {}

/** Page that lists the personal bosses. */
export class BossPersonalView extends StackViewBase {
  static override skin = 'BossPersonalViewSkin';
  override commands = [Events.levelChanged, Events.personalBossesKnown];

  protected override addUI(): void {
    super.addUI();
    // These buttons play no sound.
    this.addL(this.shopBtn, 'tap', () => Player.in?.shop?.openShopUI(SHOP));
    this.addL(this.oneKeySweepBtn, 'tap', () => BossPerCon.in?.autoMopPersonalBoss());
  }

  protected override onShow(): void {
    this.regUI(this, 'TZ-GRBOSS');
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_7001 ?? 0);
    this.bossList.scrollV = 0;
  }

  override update(): void {
    // Without `BossPerCon` the list gets an empty array, so the page opens without rows.
    this.bossList.collection = BossPerCon.in?.normalBossPersonalInfoArr ?? [];
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.levelChanged) {
      this.bossList.collection?.renew(BossPerCon.in?.normalBossPersonalInfoArr);
    } else this.update();
  }
}

classes.register('BossPersonalView', BossPersonalView);
