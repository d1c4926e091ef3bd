import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { WildBossRankRewardWindowSkin } from './skins';
import { WorldBossCon } from './WorldBossCon';

export interface WorldBossRankRewardView extends PartsOf<typeof WildBossRankRewardWindowSkin> {}

/** Window with the rewards for the ranks of a boss. `params` is the ID of the boss. */
export class WorldBossRankRewardView extends DialogView<number> {
  static override skin = 'WildBossRankRewardWindowSkin';

  override update(): void {
    this.rewardList.collection = WorldBossCon.in?.getRankRewardList(this.params ?? 0) ?? [];
  }
}

classes.register('WorldBossRankRewardView', WorldBossRankRewardView);
