/*
 * Shows what the player gains with the next star of the `MaterialInfo` that the opener passes as
 * `params`. `initUI` prepares the lists once, and `update` then fills them from the round after
 * the current one. If there is no such round, only the rule text, the card mark and the `full`
 * state are set.
 */
import { StarUtils } from '#data/StarUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { listRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import type { MaterialInfo } from './MaterialInfo';
import type { DungeonMaterialInfoViewSkin } from './skins';

const SHOWN_REWARDS = 5;

export interface DungeonMaterialInfoView extends PartsOf<typeof DungeonMaterialInfoViewSkin> {}

/** Window with the power that a dungeon's next star requires, and the rewards of that star. */
export class DungeonMaterialInfoView extends DialogView<MaterialInfo> {
  static override skin = 'DungeonMaterialInfoViewSkin';
  override autoClose = true;

  protected override initUI(): void {
    listRewards(this.itemDataGrp, SHOWN_REWARDS);
    for (const list of [this.starDataGrp1, this.starDataGrp2])
      list.layout = new GridLayout({ rows: 1, gap: 2 });
  }

  override update(): void {
    const { params: info } = this;
    if (!info) return;
    this.descTxt.markup = Msg.getPHE('material_copy_rule');
    show(this.markImg, !!use('Welfarehall')?.hasMonthCard());
    this.currentState = info.isFull() ? 'full' : 'not_full';
    // Without a next round, the getters below would return only empty values, 0 or the text for a
    // full dungeon.
    if (info.isFull()) return;
    this.conditionTxt.markup = info.getNextStarDesc();
    this.rewardTxt.markup = info.getRewardText();
    const stars = info.getNextStar();
    // The next star serves as both count and maximum, unlike in the dungeon's row, which passes
    // `maxStar` as the maximum.
    for (const list of [this.starDataGrp1, this.starDataGrp2]) StarUtils.setStarData(list, stars, 1, stars);
    this.itemDataGrp.collection = info.getNextItem();
  }
}

classes.register('DungeonMaterialInfoView', DungeonMaterialInfoView);
