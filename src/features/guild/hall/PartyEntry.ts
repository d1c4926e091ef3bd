/*
 * Covers the player's way into a guild: looking through guilds, applying, answering invitations
 * and founding a new one. Requests are checked on the client first and then sent through
 * owner.hall. The server's answers arrive in the on... methods, which rewrite the maps of guilds,
 * applications and invitations and dispatch the matching events. Applying to a guild needs its
 * record from an earlier search, so a search answer has to come before applyInParty can do
 * anything.
 */
import { inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Utils } from '#platform/core/Utils';
import { payAgreed } from '#ui/common/pay';
import { PartyPart, postToGuild } from './PartyPart';
import { InvitePartyInfo, PartyCreateInfo, PartyRankInfo } from './records';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildInvitesKnown]: undefined;
    [Events.guildInvitesChanged]: undefined;
    [Events.guildInviteWaits]: { isShowTip: boolean };
    [Events.guildApplied]: { partyId: number };
    [Events.guildFounded]: { result: number };
    [Events.guildJoined]: { result: number };
    [Events.guildsKnown]: undefined;
  }
}

/** Error code for players whose VIP level is too low for founding a guild. */
const VIP_TOO_LOW = 4002;
/**
 * Count that is passed with page 1 to request the list of guilds without a search term.
 */
export const ALL_PARTIES = 100;

/** Part of `Party` for joining a guild: the list of guilds, applications, invitations, and founding a new guild. */
export class PartyEntry extends PartyPart {
  /**
   * The three maps have the guild id as their key, so a guild that is reported twice takes up one
   * entry. The apply list holds the guilds that the player has applied to, not applicants.
   */
  private readonly _partyList = new Map<number, PartyRankInfo>();
  private readonly _partyApplyList = new Map<number, InvitePartyInfo>();
  private readonly _partyInviteList = new Map<number, InvitePartyInfo>();
  /** Price and required VIP level of the last guild that the player tried to found. */
  #wanted: PartyCreateInfo | undefined;
  readonly #prices = new Map<number, PartyCreateInfo>();

  constructor(party: PartyPart['party']) {
    super(party);
    // Object.entries gives the keys as strings, while createParty looks prices up by number. Key
    // '2' must therefore become 2, or the lookup would find nothing. Missing costs count as 0.
    for (const [key, { vip = 0, cost }] of Object.entries(Data.getSystemParam('PARTY_COST') ?? {})) {
      const { moneyType = 0, num = 0 } = cost?.money?.[1] ?? {};
      this.#prices.set(Number(key), new PartyCreateInfo(vip, moneyType, num));
    }
  }

  /** Price and VIP level that founding a guild requires. The key is the level at which the guild starts. */
  get createLimit(): ReadonlyMap<number, PartyCreateInfo> {
    return this.#prices;
  }
  get createPartyList(): Row<'PartyData'>[] {
    // The two rows are the possible starting levels, the same 1 and 2 that createParty looks up in
    // the price table.
    return Data.getData('PartyData').filter(({ lv }) => lv <= 2);
  }

  override clear(): void {
    // The prices aren't read again after this, and without them createParty returns false. Use
    // this only when the component ends, not when the player leaves a guild.
    for (const map of [this._partyList, this._partyApplyList, this._partyInviteList, this.#prices])
      map.clear();
  }

  getPartyList(): PartyRankInfo[] {
    return [...this._partyList.values()].sort(inOrder(({ rank }) => rank));
  }
  getPartyInviteList(): InvitePartyInfo[] {
    return [...this._partyInviteList.values()].sort(inOrder(({ partyId }) => partyId));
  }
  getPartyRankInfo(partyId: number): PartyRankInfo | undefined {
    return this._partyList.get(partyId);
  }
  hasApplyPartyByPartyId(partyId: number): boolean {
    return this._partyApplyList.has(partyId);
  }
  hasPartyInvite(): boolean {
    return this._partyInviteList.size > 0;
  }

  createParty(name: string, announcement: string, kind: number, isSecondLevel: boolean): boolean {
    // Without a configured price for the starting level, the method ends without a message. The
    // result true means that the checks have passed and the payment step has begun; whether the
    // guild exists is known only in onCreateParty.
    const limit = this.createLimit.get(isSecondLevel ? 2 : 1);
    if (!limit || refuses([!Utils.checkSpecialChar(name), 'sys_role_name_illegal'])) return false;
    if (this.owner.vipLevel < limit.vip) {
      Prompt.msgId('party_level', limit.vip);
      return false;
    }
    const canPay = this.owner.checkCurrencyEnough(limit.moneyType, limit.num);
    if (refuses([!canPay, 'party_create_not_currency'])) return false;
    const text = announcement || Msg.getContent('party_default_announce');
    payAgreed(this.party, limit, () => {
      // The price is remembered when the request is sent, because the server's refusal for a low
      // VIP level doesn't bring the required level with it.
      this.#wanted = limit;
      this.owner.hall.createParty(name, text, kind, isSecondLevel);
    });
    return true;
  }

  applyInParty(partyId: number, partyName: string, playerName: string): void {
    if (refuses([this.party.isInParty, 'party_self_already_in'])) return;
    const party = this.getPartyRankInfo(partyId);
    if (!party) return;
    // A maxNum of 0 means that no limit is known, so such a guild never counts as full. With
    // maxNum 30, a guild is full from 30 members on.
    const isFull = party.maxNum > 0 && party.curNum >= party.maxNum;
    if (refuses([isFull, 'party_full'], [this.owner.ability < party.abilityApplyNeed, 'party_ability_limit']))
      return;
    // The message only confirms that the request was sent. The application is recorded later, in
    // onReqApplyToParty.
    if (this.addParty(partyName, playerName)) Prompt.msgId('party_apply_in_party_succ');
  }

  /** Unused in this project, but kept for extensions. */
  quickInParty(): void {
    if (refuses([this.party.isInParty, 'party_already_in'])) return;
    // Guilds that already have an application or ask for more ability are left out. Full guilds
    // stay in, and applyInParty refuses them with its own message.
    const open = this.getPartyList().filter(
      ({ partyId, abilityApplyNeed }) =>
        !this.hasApplyPartyByPartyId(partyId) && abilityApplyNeed <= this.owner.ability,
    );
    for (const { partyId, name } of open) this.applyInParty(partyId, name, this.owner.name);
    if (!open.length) Prompt.msgId('party_quick_in_cant_find_party');
  }

  /** Sends an application or an invitation, or accepts one. Returns whether the request was sent. */
  addParty(partyName: string, playerName: string): boolean {
    if (!this.isOpen()) return false;
    this.owner.hall.addParty(partyName, playerName);
    return true;
  }

  refuseInviteToParty(partyName: string): void {
    if (this.isOpen()) this.owner.hall.refuseInviteToParty(partyName);
  }
  /** Unused in this project, but kept for extensions. */
  ingnoreAllPartyInvite(): void {
    // The loop runs over a sorted copy, so removing invitations from the map meanwhile can't
    // disturb it.
    for (const { partyName } of this.getPartyInviteList()) this.refuseInviteToParty(partyName);
  }

  searchPartyList(page: number, count: number): void {
    if (this.isOpen()) this.owner.hall.searchPartyList(page, count);
  }
  /** Unused in this project, but kept for extensions. */
  searchPartyName(name: string): void {
    if (this.isOpen()) this.owner.hall.searchPartyName(name);
  }

  clearPartyInvite(): void {
    // This only empties the local list; it sends no refusal to the server.
    this._partyInviteList.clear();
    this.#tellInvitations();
  }

  #note(
    map: Map<number, InvitePartyInfo>,
    data: Partial<Pick<InvitePartyInfo, 'partyId' | 'partyName' | 'inviter'>>,
  ): void {
    // Notifications carry only some of the fields, so a new record is made and the given ones are
    // filled in. A second record for the same guild replaces the first.
    const info = new InvitePartyInfo();
    info.setData(data);
    map.set(info.partyId, info);
  }

  #tellInvitations(): void {
    App.dispatch(Events.guildInvitesChanged);
    App.dispatch(Events.guildInviteWaits, { isShowTip: this.hasPartyInvite() });
  }

  setRequests(
    invitations: readonly Struct<'InvitePartyInfo'>[],
    applications: readonly Struct<'InvitePartyInfo'>[],
  ): void {
    // The server sends complete lists here, so the old entries go first. Otherwise withdrawn
    // invitations and applications would remain.
    this._partyInviteList.clear();
    this._partyApplyList.clear();
    for (const each of invitations) this.#note(this._partyInviteList, each);
    for (const each of applications) this.#note(this._partyApplyList, each);
    App.dispatch(Events.guildInvitesKnown);
    this.#tellInvitations();
  }

  onAddPartyOK(_partyName: string): void {
    this.clearPartyInvite();
    use('PartyBossManager')?.getPartyBossList();
    App.dispatch(Events.guildJoined, { result: 0 });
  }

  onCreateParty(name: string, _partyId: number, ret: number): void {
    // This code is handled apart because its message needs the required VIP level as a number. The
    // other codes go through isRefused. guildFounded is sent after a failure too, so listeners
    // must look at the result.
    if (ret === VIP_TOO_LOW) Prompt.msgId(ret, this.#wanted?.vip ?? 0);
    else if (!isRefused(ret)) {
      this.clearPartyInvite();
      this.party.refreshAllHero();
      use('PartyBossManager')?.getPartyBossList();
      postToGuild('party_create_succ_tip', playerText(name));
    }
    App.dispatch(Events.guildFounded, { result: ret });
  }

  onReqApplyToParty(partyId: number, partyName: string): void {
    this.#note(this._partyApplyList, { partyId, partyName });
    App.dispatch(Events.guildApplied, { partyId });
  }

  onReqApplyToPartyDel(partyId: number): void {
    this._partyApplyList.delete(partyId);
    // The same event reports a new and a removed application. Listeners find out which it was with
    // hasApplyPartyByPartyId, so the map must be changed before the event is sent.
    App.dispatch(Events.guildApplied, { partyId });
  }

  onInviteToParty(partyId: number, partyName: string, inviter: string): void {
    this.#note(this._partyInviteList, { partyId, partyName, inviter });
    this.#tellInvitations();
  }

  onInviteToPartyDel(partyId: number): void {
    this._partyInviteList.delete(partyId);
    App.dispatch(Events.guildInvitesChanged);
  }

  onSearchPartyList(_page: number, _total: number, parties: readonly Struct<'PartyRankInfo'>[]): void {
    // Each answer replaces the whole list, whatever its page is; pages aren't added up.
    this._partyList.clear();
    for (const each of parties) {
      const party = new PartyRankInfo();
      party.setData(each);
      this._partyList.set(party.partyId, party);
    }
    App.dispatch(Events.guildsKnown);
  }

  onSearchPartyName(_name: string, parties: readonly Struct<'PartyRankInfo'>[]): void {
    // Search results take the place of the known guilds. If nothing matches, the old entries stay
    // until the answer to the new request for the full list arrives.
    if (parties.length) this.onSearchPartyList(1, parties.length, parties);
    else {
      Prompt.msgId('party_search_null');
      this.searchPartyList(1, ALL_PARTIES);
    }
  }
}
