/*
 * Takes a new name or announcement for the guild from an input field and hands it to Party, which
 * sends the request. Neither window changes the guild's data itself. The announcement window
 * starts with the current text and waits for guildNoticeChanged before it closes.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { Party } from './Party';
import type { GuildModifyNameWindowViewSkin, GuildModifyNoticeWindowViewSkin } from './skins';

export interface GuildModifyNameWindowView extends PartsOf<typeof GuildModifyNameWindowViewSkin> {}

/** Window for renaming the guild. It closes when the server has accepted the new name. */
export class GuildModifyNameWindowView extends DialogView {
  static override skin = 'GuildModifyNameWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.nameInput.text = '';
    this.onTap(this.modifyBtn, () => Party.in?.changePartyName(StringUtils.trim(this.nameInput.text)));
    this.onTap(this.cancelBtn, () => this.close());
  }

  override update(): void {
    // The price is the entry with key 1 of the configured money. If any step of the path is
    // missing, type and amount both fall back to 0.
    const { moneyType = 0, num = 0 } = Data.getSystemParam('PARTY_CHANGE_NAME_COST')?.money?.[1] ?? {};
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = moneyType;
    this.costView.costNum_1 = num;
  }
}

export interface GuildModifyNoticeWindowView extends PartsOf<typeof GuildModifyNoticeWindowViewSkin> {}

/** Window for changing the guild's announcement. It closes when the server has sent the new announcement. */
export class GuildModifyNoticeWindowView extends DialogView {
  static override skin = 'GuildModifyNoticeWindowViewSkin';
  override commands = [Events.guildNoticeChanged];

  protected override addUI(): void {
    super.addUI();
    this.noticeInput.runs = StringUtils.textToRichText(this.#announcement);
    this.onTap(this.saveBtn, this.#save);
  }

  get #announcement(): string {
    return Party.in?.partyInfo?.announcement ?? '';
  }

  #save(): void {
    const { text } = this.noticeInput;
    // An unchanged text gets the success message at once, without a request to the server.
    if (text === this.#announcement) Prompt.msgId('party_change_announcement_succ_tip');
    else Party.in?.changePartyAnnouncement(text);
  }

  override command(): void {
    // The event code needs no check, because commands holds a single event.
    this.close();
  }
}

classes.register('GuildModifyNameWindowView', GuildModifyNameWindowView);
classes.register('GuildModifyNoticeWindowView', GuildModifyNoticeWindowView);
