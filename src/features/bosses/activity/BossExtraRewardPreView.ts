import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import type { BossReward } from '../BossExtraRewardItemView';
import type { BossFieldRewardTipsSkin } from './skins';

export interface BossExtraRewardPreView extends PartsOf<typeof BossFieldRewardTipsSkin> {}

/** Window with the rewards that players get for each rank in a fight against a boss. */
export class BossExtraRewardPreView extends UIView<readonly BossReward[]> {
  static override skin = 'BossFieldRewardTipsSkin';
  override autoClose = true;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;

  override update(): void {
    this.itemList.collection = [...(this.params ?? [])];
  }
}

classes.register('BossExtraRewardPreView', BossExtraRewardPreView);
