import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.mailFlagged]: { mailSN: number };
    [Events.mailGoodsChanged]: { mailSN: number };
    [Events.mailExpiryChanged]: { mailSN: number };
  }
}

/** States of a mail. `FINISHED_2` and `FINISHED` have the same meaning. */
export const Flag = { UNREAD: 0, READ: 1, FINISHED_2: 2, FINISHED: 3 } as const;

/** A mail. `sendTime` and `expireTime` are in milliseconds. */
export class MailInfo {
  readonly title: string;
  readonly text: string;
  readonly fromName: string;
  readonly mailSN: number;
  readonly sendTime: number;
  expireTime: number;
  flag: number;
  recvItems: boolean;
  // Data of reports about bosses, which the server doesn't send. Unused in this project, but kept for extensions.
  readonly type = 0;
  readonly damageValue = 0;
  readonly rank = 0;
  readonly #attachments: Struct<'Mail'>['items'];

  constructor(
    mail: Struct<'Mail'>,
    /** Returns whether the mail raises events for its changes. */
    private readonly isTold: () => boolean,
  ) {
    // Markup is only allowed in system mails, so the texts of players are escaped.
    const read = mail.fromName ? playerText : String;
    this.title = read(mail.title);
    this.text = read(mail.text);
    this.fromName = playerText(mail.fromName);
    this.mailSN = mail.mailSN;
    this.sendTime = mail.sendTime * 1000;
    this.expireTime = mail.expireTime * 1000;
    this.flag = mail.flag;
    this.#attachments = mail.items ?? [];
    this.recvItems = mail.recvItems;
  }

  /** Unused in this project, but kept for extensions. */
  get isSystemType(): boolean {
    return !this.fromName;
  }
  get fromNameStr(): string {
    return this.fromName || Msg.getContent('mail_send_name_is_system');
  }
  get sendTimeStr(): string {
    return DateUtils.formatTime(this.sendTime);
  }
  /** Unused in this project, but kept for extensions. */
  get expireTimeStr(): string {
    return DateUtils.formatTime(this.expireTime, 'yyyy-MM-dd-HH:mm');
  }

  get itemArr() {
    return this.#attachments.flatMap(
      ({ idx = 0, id = 0, num = 0, extra }) => Item.getItemObject(idx, id, num, extra) ?? [],
    );
  }
  get itemIdArr(): number[] {
    return this.#attachments.map(({ id = 0 }) => id);
  }

  get isAccessory(): boolean {
    return this.#attachments.length > 0;
  }
  get isHaveAccessoryCanGet(): boolean {
    return this.isAccessory && !this.recvItems;
  }
  /** Whether the player can delete the mail: if it is marked as finished, and has no attachments to claim. */
  get canDel(): boolean {
    return (this.flag === Flag.FINISHED_2 || this.flag === Flag.FINISHED) && !this.isHaveAccessoryCanGet;
  }

  set_flag(value: number): void {
    if (value === this.flag) return;
    this.flag = value;
    this.#tell(Events.mailFlagged);
  }
  set_recvItems(value: boolean): void {
    if (value === this.recvItems) return;
    this.recvItems = value;
    this.#tell(Events.mailGoodsChanged);
  }
  set_expireTime(value: number): void {
    if (value === this.expireTime) return;
    this.expireTime = value;
    this.#tell(Events.mailExpiryChanged);
  }

  #tell(
    code: typeof Events.mailFlagged | typeof Events.mailGoodsChanged | typeof Events.mailExpiryChanged,
  ): void {
    if (this.isTold()) App.dispatch(code, { mailSN: this.mailSN });
  }
}

classes.register('com.MailInfo', MailInfo);
