/*
 * Asks the player to confirm the reset of a city task and shows its cost and the resets left. The
 * task comes in as the window's `params`, and its ID decides whether the counter for kill tasks or
 * the one for pick tasks is shown. Confirming passes the ID on to `Party`, which makes the reset.
 */
import { VipRight } from '#data/VipRight';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { TaskInfo } from '#player/tasks/TaskInfo';
import { VipManager } from '#player/vip/VipManager';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { isKillTask, isPickTask } from '../growth/PartyActivity';
import { Party } from '../hall/Party';
import type { GuildMapResetViewSkin } from './skins';

export interface GuildMapResetView extends PartsOf<typeof GuildMapResetViewSkin> {}

/** Window in which the player resets a finished task of the guild's city. */
export class GuildMapResetView extends DialogView<TaskInfo> {
  static override skin = 'GuildMapResetViewSkin';
  override commands = [Events.vipLevelChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, () => {
      // `params` can be missing, and then the tap does nothing.
      if (this.params) Party.in?.resetPartyTask(this.params.taskId);
    });
    this.onTap(this.cancelBtn, () => this.close());
  }

  override update(): void {
    if (!this.params) return;
    const { taskId, resetCost } = this.params;
    // A task without `resetCost` shows neither the title nor the price.
    show(this.costTitle, !!resetCost);
    show(this.costView, !!resetCost);
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = resetCost?.moneyType ?? 0;
    this.costView.costNum_1 = resetCost?.num ?? 0;
    // The two kinds of task have separate counters. Without a player, both count as 0.
    const { remainPartyKillResetNum = 0, remainPartyPickResetNum = 0 } = Player.in ?? {};
    if (isKillTask(taskId)) this.#tell('party_reset_fight', remainPartyKillResetNum, VipRight.KILL_RESETS);
    else if (isPickTask(taskId))
      this.#tell('party_reset_pick', remainPartyPickResetNum, VipRight.PICK_RESETS);
    else this.vipTxt.text = '';
  }

  /**
   * `left` is the number of resets that remain, and `right` selects the VIP right that the hint
   * below it is about.
   */
  #tell(question: string, left: number, right: number): void {
    this.descTxt.text = Msg.getContent(question);
    this.leftTxt.text = left;
    this.vipTxt.markup = VipManager.instance?.getVipAddCountTipMsg(right) ?? '';
  }
}

classes.register('GuildMapResetView', GuildMapResetView);
