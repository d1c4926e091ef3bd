import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { WildBossRankRewardWindowSkin } from './skins';
import { WorldBossCon } from './WorldBossCon';

export interface WorldBossRankRewardView extends PartsOf<typeof WildBossRankRewardWindowSkin> {}

/** What the places in a boss's ranking bring; the parameter is his id. */
export class WorldBossRankRewardView extends DialogView<number> {
  static override skin = 'WildBossRankRewardWindowSkin';

  override update(): void {
    super.update();
    this.rewardList.collection = WorldBossCon.in?.getRankRewardList(this.params ?? 0) ?? [];
  }
}

classes.register('WorldBossRankRewardView', WorldBossRankRewardView);
