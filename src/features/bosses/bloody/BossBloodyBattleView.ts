import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { StackViewBase } from '#ui/StackViewBase';
import { BloodyBattleCon } from './BloodyBattleCon';
import type { BossBloodyBattleViewSkin } from './skins';

export const SHOP = 6001;

export interface BossBloodyBattleView extends PartsOf<typeof BossBloodyBattleViewSkin> {}

/** Page that lists the chapters of the bloody battle. */
export class BossBloodyBattleView extends StackViewBase {
  static override skin = 'BossBloodyBattleViewSkin';
  override commands = [Events.bloodyBattlesKnown, Events.bloodyStageChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.shopBtn, () => use('Player')?.shop?.openShopUI(SHOP));
    this.bindItem(this.shopBtn, use('RedManager')?.SHOP_TAG_6001 ?? 0);
  }

  override update(): void {
    super.update();
    this.itemList.collection = BloodyBattleCon.in?.chapterList ?? [];
  }

  override command(): void {
    this.update();
  }
}

classes.register('BossBloodyBattleView', BossBloodyBattleView);
