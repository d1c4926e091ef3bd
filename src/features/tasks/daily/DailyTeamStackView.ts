/*
 * Shows the team dungeon task from the player's counters, the settings in `DailyTask` and the
 * remaining runs in `TeamDungeonCon`. Opening the page fills the reward list and then runs
 * `command`, which also handles both events, so the numbers are drawn in one place. The claim
 * buttons leave all checks and the payment to `DailyTask`.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { bindDailyRed } from './bindDailyRed';
import { countColor } from './countColor';
import { DailyTask } from './DailyTask';
import { type DutyParts, showDungeonDuty } from './duty';
import { TAKEN } from './records';
import { Red } from './redPoints';
import type { DailyTeamStackViewSkin } from './skins';

export interface DailyTeamStackView extends PartsOf<typeof DailyTeamStackViewSkin>, DutyParts {}

/** Page of the team dungeon. Shows the progress of the daily task in this dungeon, and the reward of the task. */
export class DailyTeamStackView extends StackViewBase {
  static override skin = 'DailyTeamStackViewSkin';
  override commands = [Events.teamDungeonRewardStatusChanged, Events.teamDungeonRewardNumChanged];

  protected override addUI(): void {
    super.addUI();
    this.updateImage(this.bg, ConstD.getDailyActivityBg('ww_bg_2'));
    // `true` pays for the runs that are still missing; `false` on the next button claims without
    // paying.
    this.addL(this.oneKeyBtn, 'tap', () => DailyTask.instance?.receiveTeamDungeonRewards(true));
    this.addL(this.getRewardBtn, 'tap', () => DailyTask.instance?.receiveTeamDungeonRewards(false));
    this.addL(this.goBtn, 'tap', () => {
      UI.in.openUI('CrossServerHallView');
      UI.in.closeUI('DailyActivityMainView');
    });
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    // `timesNumTxt` shows the numbers.
    this.expBar.labelFunction = () => '';
    this.regUI(this, 'RC-ZD');
    this.regUI(this.goBtn, 'RC-ZD-QWZDAN');
  }

  override update(): void {
    this.itemList.collection = DailyTask.instance?.teamDungeonInfo.rewards ?? [];
    // Draws the counters, since no event may arrive while the page opens.
    this.command();
    bindDailyRed(this, this.getRewardBtn, Red.TEAM_REWARD, Red.TEAM);
  }

  override command(): void {
    // Counts as 0 while the component is not available, and the text then gets the colour for
    // "none left".
    const left = use('TeamDungeonCon')?.remainingTimes ?? 0;
    this.incomeTxt.text = String(left);
    this.incomeTxt.textColor = countColor(left > 0);
    const { teamDungeonRewardNum = 0, teamDungeonRewardStatus = 0 } = Player.in ?? {};
    const info = DailyTask.instance?.teamDungeonInfo;
    const { teamDungeonTaskNum: needed = 0, teamDungeonTaskCost: price } = info ?? {};
    // With 2 of 3 runs done, this shows "2/3".
    this.timesNumTxt.text = `${teamDungeonRewardNum}/${needed}`;
    // The same method gives `DailyTask` the number of runs to pay for, so the page and the payment
    // use the same count.
    const missing = info?.remainDungeonTaskNum() ?? 0;
    showDungeonDuty(this, teamDungeonRewardNum, needed, teamDungeonRewardStatus === TAKEN, price, missing);
  }
}

classes.register('DailyTeamStackView', DailyTeamStackView);
