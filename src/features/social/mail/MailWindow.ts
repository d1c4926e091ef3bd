/*
 * Displays the mail passed as `params`, and marks it as read by doing so. `update` fills
 * everything once for a mail, whereas later events only refresh the attachments and buttons
 * through `#showItems`. Claiming and deleting send requests through `MailCon` and close the window
 * without waiting for the answers.
 */
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { show } from '#ui/widgets/show';
import { MailCon } from './MailCon';
import { Flag, type MailInfo } from './MailInfo';
import type { MailWindowSkin } from './skins';

export interface MailWindow extends PartsOf<typeof MailWindowSkin> {}

/** Window with a mail. Has buttons to claim the attachments and to delete the mail. */
export class MailWindow extends DialogView<MailInfo> {
  static override skin = 'MailWindowSkin';
  override autoClose = true;
  override commands = [Events.mailFlagged, Events.mailGoodsChanged, Events.mailsChanged];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_1;
    this.itemList.layout = new GridLayout({ columns: 4, gap: 30, rowGap: 46, pad: [8, 10, 42, 10] });
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getItemBtn, this.#claim);
    this.onTap(this.delBtn, this.#delete);
    this.addL(this.descTxt, 'link', this.#follow);
  }

  override update(): void {
    const { params: mail } = this;
    if (!mail) return;
    this.titleTxt.text = mail.title;
    this.fromTxt.text = mail.fromNameStr;
    this.sendTimeTxt.text = mail.sendTimeStr;
    this.descTxt.markup = PHE.format(mail.text);
    this.#showItems(mail);
    // Starts at the top, since the window may have been scrolled for another mail.
    this.group.scrollV = this.itemList.scrollV = 0;
    // Only asks the server; the flag changes when `onMailFlag` arrives. Without attachments to
    // claim, `setMailFlag` sends `FINISHED` instead of `READ`, so the delete button can appear
    // while the window is open.
    if (mail.flag === Flag.UNREAD) MailCon.in?.setMailFlag(mail.mailSN, Flag.READ);
  }

  /**
   * Doesn't check which mail the event is about, as drawing the items again gives the same result.
   * It doesn't call `update`, which would scroll back to the top and could ask for the read flag
   * again.
   */
  override command(): void {
    if (this.params) this.#showItems(this.params);
  }

  #showItems(mail: MailInfo): void {
    this.itemList.collection = mail.itemArr;
    this.itemList.filters = mail.recvItems ? FiltersUtils.GRAY_FILTER : null;
    show(this.itemScroller, mail.isAccessory);
    show(this.noMailTxt, !mail.isAccessory);
    // A mail that the server has deleted can still be read, but its attachments can't be claimed.
    const isKept = !!MailCon.in?.has(mail);
    // At most one of the two buttons is visible, because `canDel` requires that nothing is left to
    // claim.
    show(this.getItemBtn, isKept && mail.isHaveAccessoryCanGet);
    show(this.delBtn, isKept && mail.canDel);
  }

  #claim(): void {
    if (!this.params?.isHaveAccessoryCanGet) return;
    MailCon.in?.getMailItems(this.params.mailSN);
    this.close();
  }

  #delete(): void {
    if (!this.params?.canDel) return;
    // The mail leaves the list only when the server confirms with `onDelMail`.
    MailCon.in?.delMail(this.params);
    this.close();
  }

  #follow(event: DisplayEvent<string>): void {
    LinkUtils.linkHandler(event);
    this.close();
  }
}

classes.register('MailWindow', MailWindow);
