/*
 * Shows the mailbox as a sorted list, with buttons to claim everything and to delete everything
 * that can be deleted. The data stays in `MailCon`: taps only call its methods, and the view
 * changes when the resulting events arrive. Tapping a row opens `MailWindow` with that mail.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { ALL, MailCon, RED_POINT } from './MailCon';
import type { MailInfo } from './MailInfo';
import type { MailViewSkin } from './skins';

export interface MailView extends PartsOf<typeof MailViewSkin> {}

export class MailView extends PanelView {
  static override skin = 'MailViewSkin';
  override commands = [
    Events.mailsChanged,
    Events.mailsToClaimChanged,
    Events.mailFlagged,
    Events.mailGoodsChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    this.scroller.stopScroll();
    this.mailList.scrollV = 0;
    this.onTap(this.getAllBtn, () => MailCon.in?.getAllMailItems());
    this.onTap(this.delAllBtn, () => MailCon.in?.delAllMail());
    this.bindItem(this.getAllBtn, RED_POINT);
    this.addL(this.mailList, 'itemTap', ({ data }) =>
      UI.in.openUI('MailWindow', (data as ItemTap<MailInfo>).item),
    );
  }

  override update(): void {
    this.#showList();
    this.#showGetAll();
    this.#showDelAll();
  }

  /**
   * The list is filled again only if mails were added or removed. Changes to a single mail are
   * drawn by its own row, so a mail that has just been read keeps its place until the next refill.
   */
  override command(...[code]: Heard<this>): void {
    this.#showGetAll();
    if (code === Events.mailsToClaimChanged) return;
    this.#showDelAll();
    if (code === Events.mailsChanged) this.#showList();
  }

  /** Fills the list again. Keeps the scroll position if the new list is long enough. */
  #showList(): void {
    const { mailList } = this;
    const at = mailList.scrollV;
    const all = MailCon.in?.getMailInfoArrByFlag(ALL, true) ?? [];
    mailList.collection = all;
    // Lays out the new rows now, because the next line needs their total height.
    this.validateNow();
    // With 900 of content and 600 shown, an old position of 500 becomes 300. If the content is
    // shorter than the shown part, the difference is negative and the result is 0.
    mailList.scrollV = Math.max(0, Math.min(at, mailList.contentSize.height - mailList.shownSize.height));
    show(this.emptyTxt, !all.length);
  }

  #showGetAll(): void {
    const con = MailCon.in;
    // Unread mails count even without attachments, because `getAllMailItems` also marks those as
    // read.
    const isWanted = !!con && (con.numOfUnreceived > 0 || con.getUnReadMailCount() > 0);
    setBtnEnabled(this.getAllBtn, isWanted);
  }

  #showDelAll(): void {
    setBtnEnabled(this.delAllBtn, !!MailCon.in?.canDel);
  }
}

classes.register('MailView', MailView);
