import { inOrder } from '#data/Claims';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { mailCalls } from './calls';
import { Flag, MailInfo } from './MailInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.mailsLoaded]: undefined;
    [Events.mailsChanged]: undefined;
    [Events.mailsToClaimChanged]: undefined;
    [Events.mailRedAsked]: undefined;
  }
}

export const RED_POINT = 11_500;
const CAPACITY = 50;

/**
 * Value for `getMailInfoArrByFlag` that returns all mails. The method also accepts the values of `Flag`, except
 * `FINISHED`.
 */
export const ALL = 4;

/**
 * The player's mails. The server adds and removes them. At most 50 are shown. Further mails wait until the player has
 * deleted others.
 */
export class MailCon extends PlayerCom implements Handles<typeof mailCalls> {
  static in: MailCon | undefined;

  private readonly _mailInfoDic = new Map<number, MailInfo>();
  private _tempMailInfoArr: MailInfo[] = [];
  #numOfUnreceived = 0;
  #isFinishedInit = false;
  #fullQuestion: ReturnType<typeof Prompt.confirm> | undefined;
  protected override readonly redChecks: readonly RedCheck[] = [[RED_POINT, this.checkMailRedTip]];

  /** Unused in this project, but kept for extensions. */
  get isFinishedInit(): boolean {
    return this.#isFinishedInit;
  }
  get numOfUnreceived(): number {
    return this.#numOfUnreceived;
  }
  get isEnoughSpace(): boolean {
    return this._mailInfoDic.size < CAPACITY;
  }
  get canDel(): boolean {
    return this.#bySerial.some(mail => mail.canDel);
  }

  has({ mailSN }: MailInfo): boolean {
    return this._mailInfoDic.has(mailSN);
  }

  get #bySerial(): MailInfo[] {
    return [...this._mailInfoDic.values()].sort((a, b) => a.mailSN - b.mailSN);
  }

  getMailInfoArrByFlag(kind: number, isSorted = false): MailInfo[] {
    const mails = this.#bySerial.filter(
      ({ flag }) => kind === ALL || (kind < Flag.FINISHED && flag === kind),
    );
    return isSorted ? this.sortOnMailInfoArr(mails) : mails;
  }

  /** Sorts mails by flag, so that unread ones come first, and then from the newest to the oldest. */
  sortOnMailInfoArr(mails: MailInfo[]): MailInfo[] {
    return mails.sort(
      inOrder(
        ({ flag }) => flag,
        ({ sendTime }) => -sendTime,
        ({ isAccessory }) => (isAccessory ? 0 : 1),
        ({ recvItems }) => (recvItems ? 1 : 0),
        ({ mailSN }) => mailSN,
      ),
    );
  }

  getUnReadMailCount(): number {
    return this.getMailInfoArrByFlag(Flag.UNREAD).length;
  }

  checkMailRedTip(): boolean {
    return this.getUnReadMailCount() > 0 || this.#numOfUnreceived > 0;
  }

  override triggerRedTip(): void {
    if (!NewFunction.isOpen(Feature.MAIL)) return;
    RedManager.addCheckType(RED_POINT);
    App.dispatch(Events.mailRedAsked);
  }

  /**
   * Marks a mail, for example as read. A read mail without attachments to claim is marked as finished. Returns whether
   * a request was sent.
   */
  setMailFlag(mailSN: number, flag: number): boolean {
    const mail = this._mailInfoDic.get(mailSN);
    if (!mail || mail.flag === flag) return false;
    const isFinished = flag !== Flag.UNREAD && !mail.isHaveAccessoryCanGet;
    this.owner.hall.setMailFlag(mailSN, isFinished ? Flag.FINISHED : flag);
    return true;
  }

  /**
   * Claims the attachments of a mail. Returns whether a request was sent. If the bag is full, shows a message instead.
   */
  getMailItems(mailSN: number): boolean {
    if (!hasRoom()) return false;
    if (!this._mailInfoDic.get(mailSN)?.isHaveAccessoryCanGet) return false;
    this.owner.hall.getMailItems(mailSN);
    return true;
  }

  getAllMailItems(): void {
    for (const mail of this.#bySerial) {
      const { mailSN } = mail;
      if (mail.isHaveAccessoryCanGet) {
        if (!this.getMailItems(mailSN)) return;
        this.setMailFlag(mailSN, Flag.FINISHED);
      } else if (mail.flag === Flag.UNREAD) this.setMailFlag(mailSN, Flag.READ);
    }
  }

  delMail(mails: MailInfo | readonly MailInfo[]): void {
    this.owner.hall.delMail([mails].flat().map(({ mailSN }) => mailSN));
  }

  delAllMail(): void {
    this.delMail(this.#bySerial.filter(mail => mail.canDel));
  }

  /** Unused in this project, but kept for extensions. */
  clearMail(): void {
    this.owner.hall.clearMail();
  }

  /** Unused in this project, but kept for extensions. */
  sendMail(receiver: string, title: string, text: string): void {
    if (!title) Prompt.msgId('mail_title_null');
    else if (!text) Prompt.msgId('mail_text_null');
    else this.owner.hall.sendMail(receiver, title, text);
  }

  onLoadMails(mails: readonly Struct<'Mail'>[]): void {
    const infos = mails.map(mail => this.#infoOf(mail));
    this.#add(infos.sort((a, b) => a.sendTime - b.sendTime || a.mailSN - b.mailSN));
    this.set_isFinishedInit(true);
    this.triggerRedTip();
  }

  onRecvMail(mail: Struct<'Mail'>): void {
    this.#add([this.#infoOf(mail)]);
    this.triggerRedTip();
  }

  onDelMail(mailSNs: readonly number[]): void {
    let unreceived = this.#numOfUnreceived;
    for (const mailSN of mailSNs) {
      if (this._mailInfoDic.get(mailSN)?.isHaveAccessoryCanGet) unreceived--;
      this._mailInfoDic.delete(mailSN);
    }
    this.set_numOfUnreceived(unreceived);
    // Leaves out the deleted mails, because the mails in `waiting` are shown next.
    const waiting = this._tempMailInfoArr.filter(({ mailSN }) => !mailSNs.includes(mailSN));
    this._tempMailInfoArr = this.isEnoughSpace ? [] : waiting;
    if (this.isEnoughSpace && waiting.length) this.#add(waiting);
    else this.#tell(Events.mailsChanged);
    this.triggerRedTip();
  }

  onMailFlag(mailSN: number, flag: number, expireTime: number): void {
    const mail = this._mailInfoDic.get(mailSN);
    if (!mail) return;
    mail.set_flag(flag);
    mail.set_expireTime(expireTime * 1000);
    this.triggerRedTip();
  }

  onGetMailItems(mailSN: number, ret: number): void {
    const mail = this._mailInfoDic.get(mailSN);
    tellRefusal(ret);
    if (ret || !mail) return;
    App.dispatch(Events.itemsFly, { itemIds: mail.itemIdArr });
    if (mail.isHaveAccessoryCanGet) {
      mail.set_recvItems(true);
      this.set_numOfUnreceived(this.#numOfUnreceived - 1);
    }
    this.triggerRedTip();
  }

  #infoOf(mail: Struct<'Mail'>): MailInfo {
    return new MailInfo(mail, () => this.#isFinishedInit);
  }

  #add(mails: readonly MailInfo[]): void {
    let unreceived = this.#numOfUnreceived;
    let isFull = false;
    for (const mail of mails) {
      if (!this.isEnoughSpace) {
        this._tempMailInfoArr.push(mail);
        isFull = true;
      } else if (!this._mailInfoDic.has(mail.mailSN)) {
        this._mailInfoDic.set(mail.mailSN, mail);
        if (mail.isHaveAccessoryCanGet) unreceived++;
      }
    }
    if (isFull) this.#askForRoom();
    this.set_numOfUnreceived(unreceived);
    this.#tell(Events.mailsChanged);
  }

  /** Asks the player to delete mails, unless this question is already open. */
  #askForRoom(): void {
    if (this.#fullQuestion?.stage) return;
    this.#fullQuestion = Prompt.confirm(Msg.getPHE('mail_full'), null, null, () => UI.in.openUI('MailView'));
  }

  set_numOfUnreceived(value: number): void {
    if (value === this.#numOfUnreceived) return;
    this.#numOfUnreceived = value;
    this.#tell(Events.mailsToClaimChanged);
  }

  set_isFinishedInit(value: boolean): void {
    if (!value || this.#isFinishedInit) return;
    this.#isFinishedInit = true;
    App.dispatch(Events.mailsLoaded);
  }

  /** Raises an event. Does nothing until the server has sent the player's mails after the login. */
  #tell(code: typeof Events.mailsChanged | typeof Events.mailsToClaimChanged): void {
    if (this.#isFinishedInit) App.dispatch(code);
  }

  override onDestroy(): void {
    super.onDestroy();
    this._mailInfoDic.clear();
    this._tempMailInfoArr = [];
  }
}

classes.register('com.MailCon', MailCon);
