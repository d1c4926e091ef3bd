/*
 * Shows one mail as a list row and keeps it current while it is on screen. `update` fills the
 * whole row from `data`, while `command` redraws just the part that an event concerns. The
 * remaining time has no event of its own for each tick, so a task repeats every second and
 * compares the expiry time with the server's clock.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, MINUTE_SECONDS } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { Flag, type MailInfo } from './MailInfo';
import type { MailItemSkin } from './skins';

export interface MailItem extends PartsOf<typeof MailItemSkin> {}

export class MailItem extends ItemView<MailInfo | undefined> {
  static override skin = 'MailItemSkin';
  override commands = [Events.mailFlagged, Events.mailGoodsChanged, Events.mailExpiryChanged];

  override update(): void {
    if (!this.data) return;
    this.sendTimeTxt.text = this.data.sendTimeStr;
    this.#showTitle(this.data);
    this.#showAccessory(this.data);
    this.#countDown();
  }

  override command(...[code, { mailSN }]: Heard<this>): void {
    const { data } = this;
    // Events carry only a `mailSN`, so a row must ignore those about other mails. This also covers
    // a row without data.
    if (data?.mailSN !== mailSN) return;
    if (code === Events.mailFlagged) this.#showTitle(data);
    else if (code === Events.mailGoodsChanged) this.#showAccessory(data);
    else this.#countDown();
  }

  #showTitle({ title, flag }: MailInfo): void {
    this.titleTxt.text = title;
    show(this.noReadTxt, flag === Flag.UNREAD);
    show(this.alreadyReadTxt, flag !== Flag.UNREAD);
  }

  #showAccessory({ isAccessory, recvItems }: MailInfo): void {
    const { accessoryFlag } = this;
    accessoryFlag.visible = isAccessory;
    accessoryFlag.currentState = recvItems ? '2' : '1';
    accessoryFlag.filters = recvItems ? FiltersUtils.GRAY_FILTER : null;
  }

  #countDown(): void {
    // The task is added before the first display, because `#showTimeLeft` removes it at once if
    // the mail has already expired.
    this.addCycle(1000, this.#showTimeLeft);
    this.#showTimeLeft();
  }

  #showTimeLeft(): void {
    let seconds = Math.max(0, ((this.data?.expireTime ?? 0) - DateUtils.serverNow) / 1000);
    if (!seconds) this.removeTask(this.hashCode);
    // From one minute on, the seconds are cut off: 220 becomes 180, shown as 3 minutes. Below a
    // minute, the seconds themselves are shown.
    if (seconds >= MINUTE_SECONDS) seconds -= seconds % MINUTE_SECONDS;
    const words = Msg.getContent('common_remain_time_unit_text').split(',');
    const text = Msg.getPHE('common_remaining_time_2', DateUtils.formatTimespan(seconds, words));
    if (text !== this.leftTimeTxt.text) this.leftTimeTxt.text = text;
  }
}

classes.register('MailItem', MailItem);
