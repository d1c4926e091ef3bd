/*
 * Shows a reward that is still to be collected and requests it when the player taps the button.
 * The score selects the tier, and the plan selects the reward within it. `WorldBossCon` closes the
 * window, either when the answer arrives or at once if the bag has no room.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { WildBossGetRewardWindowSkin } from './skins';
import { WorldBossCon } from './WorldBossCon';

export interface WorldBossGetRewardView extends PartsOf<typeof WildBossGetRewardWindowSkin> {}

/** Window with the reward for yesterday's score. The window has no close button. */
export class WorldBossGetRewardView extends DialogView {
  static override skin = 'WildBossGetRewardWindowSkin';

  protected override addUI(): void {
    super.addUI();
    if (this.panelBottomView.closeBtn) this.panelBottomView.closeBtn.visible = false;
    this.onTap(this.getBtn, () => WorldBossCon.in?.getWorldBossAward());
  }

  override update(): void {
    const bosses = WorldBossCon.in;
    if (!bosses) return;
    const { worldBossLastPoint = 0, worldBossLastPlanId = 0 } = Player.in ?? {};
    // Tiers store their rewards by the ID of the reward row, so the plan must be converted first.
    const planId = bosses.getPlanIdByCurrent(worldBossLastPlanId);
    this.descTxt.text = Msg.getPHE('world_boss_get_reward_desc', worldBossLastPoint, planId);
    const tier = bosses.opposites.get(bosses.getScoreByCurrent(worldBossLastPoint));
    // A score below the lowest tier finds no tier, which leaves the list empty.
    this.itemList.collection = tier?.getItem(planId)?.getShowItem() ?? [];
  }
}

classes.register('WorldBossGetRewardView', WorldBossGetRewardView);
