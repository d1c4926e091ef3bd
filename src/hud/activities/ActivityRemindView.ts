/*
 * Counts down the reminder of a started activity. The activity is held in `ActivityHallCon`, and
 * `update`, each tick and the button that opens it read it anew from there. Cancelling, expiry and
 * a successfully opened link all end in the same method, which sets that shared field to null.
 */
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { PreType } from '#player/activities/ActivityInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { LinkUtils } from '#ui/links/LinkUtils';
import { View } from '#ui/View';
import type { ActivityRemindViewSkin } from './skins';

export interface ActivityRemindView extends PartsOf<typeof ActivityRemindViewSkin> {}

/**
 * Reminds the player of an activity that has started. A button opens the activity. The reminder disappears
 * after some time.
 */
export class ActivityRemindView extends View {
  static override skin = 'ActivityRemindViewSkin';

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.cancelBtn, 'tap', this.#close);
    this.addL(this.goBtn, 'tap', this.#openActivity);
  }

  override update(): void {
    const info = ActivityHallCon.in?.infoInRemind;
    if (!info) return;
    this.activityItemView.data = info;
    this.doubleImg.visible = info.preType === PreType.DOUBLE_REWARDS;
    this.#showRemainingTime();
  }

  /**
   * Each call schedules its successor, so the previous cycle is removed first. Without an activity
   * the expiry time counts as 0, which closes the reminder.
   */
  #showRemainingTime(): void {
    const info = ActivityHallCon.in?.infoInRemind;
    const left = Math.max(0, (info?.remindExpireTime ?? 0) - DateUtils.serverNow);
    this.removeTask(this.hashCode);
    if (!left) {
      this.#close();
      return;
    }
    // The first wait ends on a full second. With 4300 ms left, the text shows 5 and the next call
    // comes after 300 ms, then every 1000 ms.
    this.addCycle(left % SECOND || SECOND, () => this.#showRemainingTime());
    this.remainTimeTxt.markup = Msg.getPHE('common_time_unit_second', Math.ceil(left / SECOND));
  }

  #close(): void {
    const hall = ActivityHallCon.in;
    if (hall) hall.infoInRemind = null;
  }

  /**
   * The reminder stays if the feature is closed, the activity is out of its cycle or the link
   * doesn't open.
   */
  #openActivity(): void {
    const info = ActivityHallCon.in?.infoInRemind;
    if (!info || !NewFunction.isOpen(info.funcId, true)) return;
    if (!info.isInCycle) Prompt.msgId('activity_hall_not_in_cycle');
    else if (LinkUtils.openTypeLink(info.textLinkType, info.textLinkParam)) this.#close();
  }
}

classes.register('ActivityRemindView', ActivityRemindView);
