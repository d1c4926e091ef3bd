/*
 * Lets the player choose a name and a starting level, and sends the request to found a guild. The
 * options come from `Party`, and each row looks up the price of its level there. The window
 * doesn't close on sending: it waits for the answer, and stays open if founding failed. The change
 * of the player's guild is a separate event, which leads on to the guild's main window.
 */
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { StringUtils } from '#platform/core/StringUtils';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { VipManager } from '#player/vip/VipManager';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { hasJoined } from './hasJoined';
import { Party } from './Party';
import type { GuildCreateWindowItemSkin, GuildCreateWindowSkin } from './skins';

type PartyRow = Row<'PartyData'>;

/**
 * Counted in characters, not in bytes or UTF-16 units.
 */
const LONGEST_NAME = 6;

export interface GuildCreateWindow extends PartsOf<typeof GuildCreateWindowSkin> {}

/** Window in which the player founds a guild. The guild can start at level 1 or 2. */
export class GuildCreateWindow extends DialogView {
  static override skin = 'GuildCreateWindowSkin';
  override commands = [Events.guildFounded, Events.partyIdChanged];

  protected override initUI(): void {
    this.optionList.layout = new GridLayout({ columns: 2, gap: 14 });
  }

  protected override addUI(): void {
    super.addUI();
    this.nameInput.text = '';
    // Preselects the first option, so that the player can found a guild without touching the list.
    this.optionList.selectedIndex = 0;
    this.onTap(this.createBtn, this.#create);
  }

  override update(): void {
    this.optionList.collection = Party.in?.createPartyList ?? [];
  }

  #create(): void {
    const { text } = this.nameInput;
    // Spreading the string splits it by code points. A rare Chinese character outside the basic
    // plane has a `length` of 2, but counts as 1 here, so six of them still fit.
    const length = [...StringUtils.trim(text)].length;
    if (refuses([!text, 'guild_name_empty'], [length > LONGEST_NAME, 'sys_name_illegal'])) return;
    const option: PartyRow | undefined = this.optionList.selectedItem;
    // The last argument tells whether the guild starts above level 1: false for the option with
    // level 1, true for level 2. Without a selected option nothing is sent.
    if (option) Party.in?.createParty(text, '', 0, option.lv > 1);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.guildFounded) {
      // A `result` other than zero means failure. The window then stays open with the name still
      // in the field, so the player can change it and try again.
      if (!data.result) this.close();
    } else if (hasJoined(data)) {
      this.close();
      UI.in.openUI('GuildView');
    }
  }
}

export interface GuildCreateWindowItem extends PartsOf<typeof GuildCreateWindowItemSkin> {}

/** A level at which the new guild can start, with its price. */
export class GuildCreateWindowItem extends ItemView<PartyRow> {
  static override skin = 'GuildCreateWindowItemSkin';

  override update(): void {
    if (!this.data) return;
    const { lv, memberNum = 0 } = this.data;
    this.levelTxt.text = Msg.getPHE('common_level_desc_1', lv);
    // A level without an entry in `createLimit` has no known price. Its row shows just the level,
    // and the method ends before it reads the limit.
    const limit = Party.in?.createLimit.get(lv);
    // Sets the visibility in both directions, because a row can get other data later and must then
    // show again what it had hidden.
    for (const part of [this.memberTitle, this.memberTxt, this.costView]) show(part, !!limit);
    // The notice appears only for a level above 1 that has a price. The VIP line below depends on
    // the required VIP level alone, and is hidden when that is 0.
    show(this.noticeTxt, !!limit && lv > 1);
    show(this.vipTxt, !!limit?.vip);
    if (!limit) return;
    this.memberTxt.text = memberNum;
    const vips = VipManager.instance;
    const text = vips?.isShowSvip(limit.vip) ? 'party_need_svip_msg' : 'party_need_vip_msg';
    // Falls back to the plain number from the limit if there is no VIP manager.
    this.vipTxt.text = Msg.getPHE(text, vips?.getShowLevel(limit.vip) ?? limit.vip);
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = limit.moneyType;
    this.costView.costNum_1 = limit.num;
  }
}

classes.register('GuildCreateWindow', GuildCreateWindow);
classes.register('GuildCreateWindowItem', GuildCreateWindowItem);
