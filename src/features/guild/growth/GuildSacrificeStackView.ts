/*
 * Lets the player make one offering a day in one of three currencies, and shows how far the
 * guild's offerings have come. The page gives its three rows their prices from Party.donateInfo,
 * and a row sends the chosen currency back to Party. The results return as events: one renews the
 * log, the other the progress. The reward boxes and limits come from the data row for the guild's
 * current level, and a tapped box opens GuildSacrificeRewardView.
 */
import { BOUND_INGOT, GOLD, INGOT } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { Party, Red } from '../hall/Party';
import type { PartyDonateInfo } from './records';
import type { GuildSacrificeItemSkin, GuildSacrificeStackViewSkin } from './skins';

export interface GuildSacrificeStackView extends PartsOf<typeof GuildSacrificeStackViewSkin> {}

/**
 * Page on which the player makes the daily offering. Shows the progress of the guild's offerings, and the reward boxes.
 */
export class GuildSacrificeStackView extends StackViewBase {
  static override skin = 'GuildSacrificeStackViewSkin';
  override commands = [Events.offeringsKnown, Events.offeringsChanged];

  protected override addUI(): void {
    super.addUI();
    // Places count from 1 while array indexes count from 0; the red points of the boxes use the
    // same numbering.
    for (const [index, box] of this.#boxes.entries()) {
      this.onTap(box, () => this.#openBox(index + 1));
    }
  }

  /**
   * The order fixes the place of a box, and has to match the order of the rewards in the guild's
   * data row.
   */
  get #boxes() {
    return [this.box1, this.box2, this.box3];
  }

  /**
   * Undefined until the guild's info is there, so callers stop early in that case.
   */
  get #guildRow() {
    const party = Party.in;
    return party?.partyInfo && party.getPartyBaseData(party.level);
  }

  #openBox(place: number): void {
    const data = this.#guildRow?.reward?.[place - 1];
    if (!data) return;
    const taken = Player.in?.partyDaySacrificeGrade ?? 0;
    // The player's grade is the place of the last box claimed. With a grade of 1, box 1 opens as
    // received and box 2 does not.
    UI.in.openUI('GuildSacrificeRewardView', { data, hasReceive: taken >= place });
  }

  override update(): void {
    const options = Party.in?.donateInfo;
    // An option that isn't known yet is passed as undefined, and the row then skips its update.
    this.ingotItem.data = options?.get(INGOT);
    this.boundItem.data = options?.get(BOUND_INGOT);
    this.goldItem.data = options?.get(GOLD);
    for (const [index, box] of this.#boxes.entries()) this.bindItem(box, Red.OFFERING_BOX, [index + 1]);
    this.#showLog();
    this.#showProgress();
  }

  override command(...[code]: Heard<this>): void {
    // Only two events are listened to, so the other branch stands for offeringsChanged.
    if (code === Events.offeringsKnown) this.#showLog();
    else this.#showProgress();
  }

  #showLog(): void {
    const logs = Party.in?.sacrificeLogs ?? [];
    this.logList.collection = logs;
    // Puts the log back to its start, since the old scroll position has no meaning for the new
    // entries.
    this.logList.scrollV = 0;
    show(this.scroller, logs.length > 0);
    show(this.emptyTxt, !logs.length);
  }

  #showProgress(): void {
    const info = Party.in?.partyInfo;
    const row = this.#guildRow;
    if (!info || !row) return;
    const { sacrificeMaxNum = 0, sacrificeMaxTimes = 0, reward } = row;
    // The label ignores what the bar passes in and shows the raw numbers, such as 30/200. It keeps
    // the limit of this data row, so this method has to run again when the limit changes.
    this.progressBar.labelFunction = () => `${info.sacrifice}/${sacrificeMaxNum}`;
    // Set before the value, so that the new value isn't measured against the limit of an earlier
    // level.
    this.progressBar.maximum = sacrificeMaxNum;
    this.progressBar.value = info.sacrifice;
    this.timesTxt.text = `${info.sacrificeTimes}/${sacrificeMaxTimes}`;
    // The labels stand in the same order as the boxes. A box without a reward in the data row gets
    // an empty label.
    for (const [index, text] of [this.needTxt1, this.needTxt2, this.needTxt3].entries())
      text.text = reward?.[index]?.value ?? '';
  }
}

export interface GuildSacrificeItem extends PartsOf<typeof GuildSacrificeItemSkin> {}

/** One of the three kinds of offerings, with its price. */
export class GuildSacrificeItem extends ItemView<PartyDonateInfo> {
  static override skin = 'GuildSacrificeItemSkin';
  override commands = [Events.partyDaySacrificeChanged];
  /** Name of the icon. Set by the skin. */
  picture = '';

  protected override addUI(): void {
    super.addUI();
    // The page has three of these rows, so it requests the log three times.
    Party.in?.getPartySacrificeLog();
    // The picture is read once, here, so the skin has to have set it by now.
    this.pictureImg.source = `resource/assets/res/icon/item/${this.picture}.png`;
    this.onTap(this.sacrificeBtn, () => {
      if (this.data) Party.in?.sacrificeGod(this.data.moneyType);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { moneyType, num, exp, contri, sacrifice } = this.data;
    this.costView.costForm_1 = '{$1}';
    this.costView.currencyId_1 = moneyType;
    this.costView.costNum_1 = num;
    // An amount of 0 becomes an empty text, here and in the next two lines, so the message shows
    // no zero.
    this.expTxt.text = Msg.getPHE('party_exp_value', exp || '');
    this.contriTxt.text = Msg.getPHE('party_contri_value', contri || '');
    this.sacrificeTxt.text = Msg.getPHE('party_sacrifice_value', sacrifice || '');
    // The count belongs to the player and not to the kind of offering, so one offering greys out
    // the buttons of all three rows.
    const isDone = (Player.in?.partyDaySacrifice ?? 0) > 0;
    this.sacrificeBtn.style = isDone ? 'grey' : 'gold';
    this.sacrificeBtn.enabled = !isDone;
  }
}

classes.register('GuildSacrificeStackView', GuildSacrificeStackView);
classes.register('GuildSacrificeItem', GuildSacrificeItem);
