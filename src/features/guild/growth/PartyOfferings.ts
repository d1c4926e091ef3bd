/*
 * Checks and sends the player's offerings, and takes in the totals and the log that the server
 * returns. A request changes nothing here: `onPartySacrifice` writes the guild's totals into the
 * shared `partyInfo`, asks for the log again and passes the member's total on to
 * `onAddPartyDonate`. Listeners hear of a new log and of changed totals through two separate
 * events. The options are read once in the constructor, while the log is replaced with each
 * answer.
 */
import { CurrencyConstD, INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import type { Struct } from '#platform/core/remote/calls';
import { BagItems } from '#player/bag/BagItems';
import { UI } from '#ui/UI';
import { PartyPart } from '../hall/PartyPart';
import { PartyDonateInfo, PartySacrificeLog } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * Neither event carries data, so listeners read the new state from the part, the guild or the
     * member.
     */
    [Events.offeringsKnown]: undefined;
    [Events.offeringsChanged]: undefined;
  }
}

/** Subtype of the items that members can donate. */
export const DONATION_ITEMS = 21;

/** Part of `Party` for the daily offering and the boxes that members get for the guild's offerings. */
export class PartyOfferings extends PartyPart {
  readonly #options: ReadonlyMap<number, PartyDonateInfo>;
  #logs: readonly PartySacrificeLog[] = [];

  constructor(party: PartyPart['party']) {
    super(party);
    const { ingot, bindIngot, money } = Data.getSystemParam('PARTY_DONATE') ?? {};
    // Keys follow the position in the array: `ingot` is 1, `bindIngot` 2 and `money` 3. A missing
    // option gets a record without fields, which `sacrificeGod` ignores.
    this.#options = new Map(
      [ingot, bindIngot, money].map((option, index) => [index + 1, new PartyDonateInfo(option)]),
    );
  }

  override clear(): void {
    // The options stay, because they come from the configuration and only the constructor builds
    // them.
    this.#logs = [];
  }

  /** Kinds of offerings. The key is the type of money that they cost. */
  get donateInfo(): ReadonlyMap<number, PartyDonateInfo> {
    return this.#options;
  }
  /** Log of the offerings, from the newest to the oldest. */
  get sacrificeLogs(): readonly PartySacrificeLog[] {
    return this.#logs;
  }

  /** Whether the guild has made the maximum number of offerings today. */
  get #isFull(): boolean {
    const { sacrificeTimes = 0, partyCfg } = this.partyInfo ?? {};
    // Without guild data this compares 0 with infinity and is false, so the missing guild needs
    // its own condition in `sacrificeGod`.
    return sacrificeTimes >= (partyCfg?.sacrificeMaxTimes ?? Number.POSITIVE_INFINITY);
  }

  sacrificeGod(kind: number): void {
    if (!this.isOpen()) return;
    const isRefused = refuses(
      [this.owner.partyDaySacrifice > 0, 'party_sacrifice_god_num'],
      [!this.partyInfo, 'party_self_not_in_party'],
      [this.#isFull, 'party_sacrifice_max_times'],
    );
    if (isRefused) return;
    const { moneyType, num } = this.donateInfo.get(kind) ?? {};
    // Ends silently for an unknown kind or an option without fields. A `num` of 0 passes, as only
    // undefined is excluded.
    if (!moneyType || num === undefined) return;
    const send = () => this.owner.hall.sacrificeGod(kind);
    if (kind !== INGOT && !this.owner.checkCurrencyEnough(moneyType, num))
      Prompt.msgId('party_donation_no_enough', CurrencyConstD.getCurrencyNameByType(moneyType));
    // Asks the player before ingots are used instead of missing bound ingots.
    else this.party.payMoney({ moneyType, num }, 'party_donate_action', 'sacrificeGod', send);
  }

  getPartySacrificeLog(): void {
    if (this.isOpen()) this.owner.hall.getPartySacrificeLog();
  }

  getPartyDaySacrificeAward(): void {
    if (this.isOpen()) this.owner.hall.getPartyDaySacrificeAward();
  }

  onPartySacrificeLog(logs: readonly Struct<'PartySacrificeLog'>[]): void {
    // The received times are numbers, so subtracting them puts the larger, later one first: 200
    // comes before 100.
    this.#logs = logs.map(log => new PartySacrificeLog(log)).sort((a, b) => b.time - a.time);
    App.dispatch(Events.offeringsKnown);
  }

  onSacrificeGod(_kind: number, ret: number): void {
    tellRefusal(ret);
  }

  onPartySacrifice(
    rid: number,
    donate: number,
    _donateToday: number,
    sacrifice: number,
    sacrificeTimes: number,
  ): void {
    if (this.partyInfo) {
      // Both values are totals for the guild, so receiving the same message twice does no harm to
      // them.
      this.partyInfo.sacrifice = sacrifice;
      this.partyInfo.sacrificeTimes = sacrificeTimes;
    }
    // The message has no log entry, so the list is fetched again and arrives later in
    // `onPartySacrificeLog`.
    this.getPartySacrificeLog();
    this.onAddPartyDonate(rid, donate);
  }

  onAddPartyDonate(rid: number, donate: number): void {
    const member = this.party.getMemberInfoByRid(rid);
    // Only a known member is updated. The event is sent in either case, because the guild's totals
    // may have changed as well.
    if (member) member.donate = donate;
    App.dispatch(Events.offeringsChanged);
  }

  onGetPartyDaySacrificeAward(ret: number): void {
    if (!ret) UI.in.closeUI('GuildSacrificeRewardView');
  }

  // Red points

  checkPartySacrificeRedTip(): boolean {
    return this.party.mayAct && this.owner.partyDaySacrifice <= 0;
  }

  checkPartySacrificeBoxRedTip(box: number): boolean {
    const need = this.partyInfo?.partyCfg?.reward?.[box - 1]?.value;
    const isClosed = this.owner.partyDaySacrificeGrade < box;
    return this.party.mayAct && isClosed && Number(need) < (this.partyInfo?.sacrifice ?? 0);
  }

  checkPartyDonateRedTip(): boolean {
    // True only for a member with at least one such item. Without a bag the chain gives undefined,
    // which becomes false.
    return this.owner.partyId > 0 && !!BagItems.in?.getItemsBySubType(DONATION_ITEMS).length;
  }
}
