/*
 * Lists the rewards for the month's activity points and lets the player claim them. The page
 * passes the entries of DailyTask to the rows. Each row compares the total of its entry with the
 * player's `monthActive`, and sends the claim by the ID of the entry.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { showClaim } from '#ui/widgets/claiming';
import { countColor } from './countColor';
import { DailyTask } from './DailyTask';
import type { ActiveAwardInfo } from './records';
import type { DailyMissionItemSkin3, DailyMissionStackViewSkin3 } from './skins';

export interface DailyMissionStackViewMonth extends PartsOf<typeof DailyMissionStackViewSkin3> {}

/** Page with the rewards for the activity points of the month. */
export class DailyMissionStackViewMonth extends StackViewBase {
  static override skin = 'DailyMissionStackViewSkin3';
  /**
   * `monthActiveChanged` isn't here because the rows listen for it themselves. New points thus
   * change their counters without a new list.
   */
  override commands = [Events.monthAwardsChanged, Events.levelChanged];

  override update(): void {
    this.itemList.collection = DailyTask.instance?.monthActiveAwards ?? [];
  }
}

export interface DailyMissionItemMonth extends PartsOf<typeof DailyMissionItemSkin3> {}

export class DailyMissionItemMonth extends ItemView<ActiveAwardInfo> {
  static override skin = 'DailyMissionItemSkin3';
  override commands = [Events.monthActiveChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getBtn, 'tap', () => DailyTask.instance?.receiveMonthActiveAward(this.data.id));
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.itemList.collection = data.rewards;
    showClaim({ getBtn: this.getBtn, receivedImg: this.markImg }, data.state);
    // Draws the counter with the same code that runs when the points change.
    this.command();
  }

  /**
   * Can run before the row has data, so the total falls back to 0. With 80 points and a total of
   * 100, the text is "80/100" and `countColor` gets false. From 100 points on, it gets true.
   */
  override command(): void {
    const { monthActive = 0 } = Player.in ?? {};
    const total = this.data?.total ?? 0;
    this.activityNumTxt.text = `${monthActive}/${total}`;
    this.activityNumTxt.textColor = countColor(monthActive >= total);
  }
}

classes.register('DailyMissionStackViewMonth', DailyMissionStackViewMonth);
classes.register('DailyMissionItemMonth', DailyMissionItemMonth);
