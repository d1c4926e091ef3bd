import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, isA, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { Utils } from '#platform/core/Utils';
import { isRefused, refuses } from '#player/growth/GrowthCom';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { PartyGrowth } from '../growth/PartyGrowth';
import type { partyCalls } from './calls';
import { deeds, menuOf } from './memberMenu';
import {
  InvitePartyInfo,
  Job,
  PartyCreateInfo,
  PartyInfo,
  PartyRankInfo,
  PartyRewardInfo,
  PlayerPartyInfo,
} from './records';

interface OfMember {
  rid: number;
}

declare module '#platform/core/App' {
  interface AppEvents {
    /** Invitations, own applications and skills have come. */
    c370: undefined;
    /** Invitations have changed, and whether there is one. */
    c371: undefined;
    c372: { isShowTip: boolean };
    /** The guild is loaded. */
    c373: undefined;
    /** Whether players wait to be let in. */
    c374: { isShowTip: boolean };
    /** A member has come; the player has lost his guild; another member has gone. */
    c375: undefined;
    c376: undefined;
    c377: OfMember;
    /** The guild's experience or level. */
    c378: undefined;
    /** A member's presence, head or sex; his level, power and name. */
    c379: OfMember;
    c380: OfMember;
    c381: OfMember;
    c382: OfMember;
    /** Applications to the guild, and the player's own one to another. */
    c383: undefined;
    c384: { partyId: number };
    /** Founded, or let in. */
    c385: { result: number };
    c386: { result: number };
    c387: { itemId: number; result: number };
    /** The list of guilds, the announcement, the terms for applicants, a member's post, the guild's name. */
    c389: undefined;
    c390: undefined;
    c391: undefined;
    c392: { rid: number; nowPost: number; oldPost: number };
    c395: undefined;
  }
}

const GUILD_CHANNEL = 3;
const CITY = 201;
const THROW_PAUSE = 10;
const VIP_TOO_LOW = 4002;
const ALL_PARTIES = 100;
/** The list of all guilds leads on to the way into another one. */
const OF_MEMBERS: readonly WindowName[] = [
  ...(['GuildView', 'GuildMemberListView', 'GuildApplicationView', 'GuildRecordListView'] as const),
  ...(['GuildModifyNameWindowView', 'GuildModifyNoticeWindowView', 'GuildDonateWindowView'] as const),
  ...(['GuildSacrificeRewardView', 'GuildActivityMainView', 'GuildActivityPreviewWindowView'] as const),
  ...(['GuildExcahngeView', 'GuildMapResetView', 'GuildMapConveneView', 'GuildBossView'] as const),
  ...(['GuildBeastView', 'GuildBeastRewardView', 'GuildBeastBuyCountView'] as const),
];

/** The numbers decide one after the other; what is to come first the larger it is has a minus. */
function ordered<T>(list: Iterable<T>, keysOf: (each: T) => readonly number[]): T[] {
  const keyed = Array.from(list, each => ({ each, keys: keysOf(each) }));
  const compare = (a: readonly number[], b: readonly number[]) => {
    const place = a.findIndex((key, index) => key !== b[index]);
    return place < 0 ? 0 : a[place] - b[place];
  };
  return keyed.sort((a, b) => compare(a.keys, b.keys)).map(({ each }) => each);
}

const online = ({ isOnline }: PlayerInfo): number => (isOnline ? -1 : 0);

/**
 * The guild of the player, his way into one, and what members may do there. The server decides; nothing changes here
 * before it has said so.
 */
export class Party extends PartyGrowth implements Handles<typeof partyCalls> {
  static in: Party | undefined;
  static readonly SEARCH_MAX_NUM = 20;

  private readonly _playerApplyList = new Map<number, PlayerInfo>();
  private readonly _partyApplyList = new Map<number, InvitePartyInfo>();
  private readonly _partyInviteList = new Map<number, InvitePartyInfo>();
  private readonly _partyList = new Map<number, PartyRankInfo>();
  private readonly _selectedMemberList = new Map<number, boolean>();
  /** By the level that a guild begins with. */
  readonly createLimit = new Map<number, PartyCreateInfo>();
  createPartyList: Row<'PartyData'>[] = [];
  private readonly _partyRewardMap = new Map<number, PartyRewardInfo>();
  private _lastSendCrapsTime = -1;
  /** What the player would found. */
  #wanted: PartyCreateInfo | undefined = undefined;

  override onCreate(): void {
    super.onCreate();
    this.initPartyCfg();
  }

  protected override initPartyCfg(): void {
    super.initPartyCfg();
    for (const [key, { vip = 0, cost }] of Object.entries(Data.getSystemParam('PARTY_COST') ?? {})) {
      const { moneyType = 0, num = 0 } = cost?.money?.[1] ?? {};
      this.createLimit.set(Number(key), new PartyCreateInfo(vip, moneyType, num));
    }
    const rows = Data.getData('PartyData');
    this.createPartyList = rows.filter(({ lv }) => lv <= 2);
    for (const { lv, giftItemId } of rows) {
      if (!giftItemId) continue;
      const range = this._partyRewardMap.get(giftItemId);
      if (!range) this._partyRewardMap.set(giftItemId, new PartyRewardInfo(giftItemId, lv, lv));
      else {
        range.minLv = Math.min(range.minLv, lv);
        range.maxLv = Math.max(range.maxLv, lv);
      }
    }
  }

  // Who the player is there

  get isInParty(): boolean {
    return this.owner.partyId > 0;
  }
  get hasParty(): boolean {
    return !!this.owner.partyName && this.owner.partyId !== 0;
  }
  get selfInfo(): PlayerPartyInfo | undefined {
    return this._partyMembers.get(this.owner.rid);
  }
  get isPartyLeader(): boolean {
    return this.#hasPost(Job.LEADER);
  }
  get isPartySecond(): boolean {
    return this.#hasPost(Job.VICE_LEADER);
  }
  get level(): number {
    return this.partyInfo?.level ?? 0;
  }

  #hasPost(job: number): boolean {
    return this.isInParty && !!this.partyInfo && this.selfInfo?.partyJob === job;
  }
  get #isOfficer(): boolean {
    return this.isPartyLeader || this.isPartySecond;
  }

  isInPartyByRid(rid: number): PlayerPartyInfo | false | undefined {
    return this.isInParty && this._partyMembers.get(rid);
  }
  isSelfParty(name: string): boolean {
    return this.partyInfo?.name === name;
  }

  // Lists

  getMemberList(): PlayerPartyInfo[] {
    return ordered(this._partyMembers.values(), member => [
      online(member),
      member.partyJob,
      -member.donate,
      -member.ability,
      member.rid!,
    ]);
  }
  getPlayerApplyList(): PlayerInfo[] {
    return ordered(this._playerApplyList.values(), each => [online(each), -each.ability, each.rid!]);
  }
  getPartyList(): PartyRankInfo[] {
    return ordered(this._partyList.values(), ({ rank }) => [rank]);
  }
  getPartyInviteList(): InvitePartyInfo[] {
    return ordered(this._partyInviteList.values(), ({ partyId }) => [partyId]);
  }
  getBatchExpelList(): PlayerPartyInfo[] {
    const own = this.selfInfo;
    return own ? this.getMemberList().filter(({ partyJob }) => partyJob > own.partyJob) : [];
  }
  /** 1 of today, 2 of all days. */
  getDonateRankList(kind: number): PlayerPartyInfo[] {
    const givers = [...this._partyMembers.values()].filter(({ donate }) => donate);
    if (kind === 1)
      return ordered(
        givers.filter(({ donateToday }) => donateToday),
        ({ donateToday, partyJob, rid }) => [-donateToday, partyJob, rid!],
      );
    return kind === 2 ? ordered(givers, ({ donate, partyJob, rid }) => [-donate, partyJob, rid!]) : givers;
  }

  getMemberInfoByRid(rid: number): PlayerPartyInfo | undefined {
    return this._partyMembers.get(rid);
  }
  getMemberInfoByName(name: string | undefined): PlayerPartyInfo | undefined {
    return [...this._partyMembers.values()].find(member => member.name === name);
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
  hasPlayerApply(): boolean {
    const isOfficer = !!this.selfInfo && this.selfInfo.partyJob <= Job.VICE_LEADER;
    return this.isInParty && !!this.partyInfo && isOfficer && this._playerApplyList.size > 0;
  }
  getViceLeaderNum(): number {
    return [...this._partyMembers.values()].filter(({ partyJob }) => partyJob === Job.VICE_LEADER).length;
  }
  getPartyBaseData(lv: number): Row<'PartyData'> | undefined {
    return Data.getItem('PartyData', lv);
  }
  getPartyRewardByLevel(lv: number): PartyRewardInfo | undefined {
    const gifts = ordered(this._partyRewardMap.values(), ({ giftItemId }) => [giftItemId]);
    return gifts.find(({ minLv, maxLv }) => minLv <= lv && maxLv >= lv);
  }

  setSelectedMemberByRid(rid: number, isSelected: boolean): void {
    this._selectedMemberList.set(rid, isSelected);
  }
  getSelectedMemberByRid(rid: number): boolean {
    return !!this._selectedMemberList.get(rid);
  }
  clearSelectedMemberByRid(rid: number): void {
    this._selectedMemberList.delete(rid);
  }
  clearSelectedMemberList(): void {
    this._selectedMemberList.clear();
  }

  // Founding and joining

  createParty(name: string, announcement: string, kind: number, isSecondLevel: boolean): boolean {
    const limit = this.createLimit.get(isSecondLevel ? 2 : 1);
    if (!limit || refuses([!Utils.checkSpecialChar(name), 'sys_role_name_illegal'])) return false;
    if (this.owner.vipLevel < limit.vip) {
      Prompt.msgId('party_level', limit.vip);
      return false;
    }
    const canPay = this.owner.checkCurrencyEnough(limit.moneyType, limit.num);
    if (refuses([!canPay, 'party_create_not_currency'])) return false;
    this.#wanted = limit;
    const text = announcement || Msg.getContent('party_default_announce');
    this.owner.hall.createParty(name, text, kind, isSecondLevel);
    return true;
  }

  applyInParty(partyId: number, partyName: string, playerName: string): void {
    if (refuses([this.isInParty, 'party_self_already_in'])) return;
    const party = this.getPartyRankInfo(partyId);
    if (!party) return;
    const isRefused = refuses(
      [party.isFull, 'party_full'],
      [this.owner.ability < party.abilityApplyNeed, 'party_ability_limit'],
    );
    if (isRefused) return;
    if (this.addParty(partyName, playerName)) Prompt.msgId('party_apply_in_party_succ');
  }

  quickInParty(): void {
    if (refuses([this.isInParty, 'party_already_in'])) return;
    const open = this.getPartyList().filter(
      ({ partyId, abilityApplyNeed, isFull }) =>
        !isFull && !this.hasApplyPartyByPartyId(partyId) && abilityApplyNeed <= this.owner.ability,
    );
    for (const { partyId, name } of open) this.applyInParty(partyId, name, this.owner.name);
    if (!open.length) Prompt.msgId('party_quick_in_cant_find_party');
  }

  /** An application, its acceptance or an invitation. Tells whether the request went out. */
  addParty(partyName: string, playerName: string): boolean {
    if (!this.isOpen()) return false;
    this.owner.hall.addParty(partyName, playerName);
    return true;
  }

  refuseInviteToParty(partyName: string): void {
    if (this.isOpen()) this.owner.hall.refuseInviteToParty(partyName);
  }
  ingnoreAllPartyInvite(): void {
    for (const { partyName } of this.getPartyInviteList()) this.refuseInviteToParty(partyName);
  }

  searchPartyList(page: number, count: number): void {
    if (this.isOpen()) this.owner.hall.searchPartyList(page, count);
  }
  searchPartyName(name: string): void {
    if (this.isOpen()) this.owner.hall.searchPartyName(name);
  }

  // Letting others in

  inviteInParty(playerName: string): void {
    const { partyInfo } = this;
    const own = this.getMemberInfoByName(this.owner.name);
    const isMember = this.isInParty && !!partyInfo && !!own;
    if (refuses([!isMember, 'party_self_not_in_party']) || !partyInfo) return;
    if (refuses([own!.partyJob > Job.VICE_LEADER, 'party_player_invite_limit']) || !this.isOpen()) return;
    Prompt.msgId('party_invite_msg_has_send');
    this.addParty(partyInfo.name, playerName);
  }

  agreePartyApply(applicant: PlayerInfo): void {
    const { partyInfo, selfInfo } = this;
    if (refuses([!this.isInParty || !partyInfo, 'party_self_not_in_party'])) return;
    if (!selfInfo || !partyInfo) return;
    if (refuses([selfInfo.partyJob > Job.VICE_LEADER, 'party_agree_in_party_not_permit'])) return;
    this.addParty(partyInfo.name, applicant.name);
  }

  refuseApplyToParty(playerName: string): void {
    if (this.isOpen()) this.owner.hall.refuseApplyToParty(playerName);
  }

  /** 1 lets all in, 2 none. */
  operatePlayerApply(kind: number): void {
    const { partyInfo } = this;
    if (!partyInfo) return;
    const applicants = this.getPlayerApplyList();
    if (!applicants.length)
      Prompt.msgId(
        kind === 2 ? 'party_ignore_all_no_player_apply_tip' : 'party_agree_all_no_player_apply_tip',
      );
    for (const { name } of applicants) {
      if (kind === 1) this.addParty(partyInfo.name, name);
      else if (kind === 2) this.refuseApplyToParty(name);
    }
  }

  /** Lets in all who are strong enough. */
  autoVipPlayerApply(): void {
    const { partyInfo } = this;
    if (!partyInfo?.vipAutoAccept || refuses([!this.#isOfficer, 'party_auto_permission_denied'])) return;
    for (const { name, ability } of this.getPlayerApplyList())
      if (ability >= partyInfo.abilityApplyNeed) this.addParty(partyInfo.name, name);
  }

  /** For all officers who are here: one client is enough, that of the highest. */
  #letInStrong(): void {
    const { rid: own } = this.owner;
    const first = this.getMemberList().find(({ isOnline, rid }) => isOnline || rid === own);
    if (this.#isOfficer && first?.rid === own) this.autoVipPlayerApply();
  }

  changeVipAuto(isOn: boolean): void {
    if (!this.isOpen() || refuses([!this.#isOfficer, 'party_no_authority_modify'])) return;
    this.owner.hall.changeVipAuto(isOn);
  }
  changePartyAbilityNeed(ability: number): void {
    if (this.isOpen()) this.owner.hall.changePartyAbilityNeed(ability);
  }

  // Leading

  changePartyAnnouncement(text: string): void {
    if (!this.isOpen()) return;
    this.owner.hall.changePartyAnnouncement(text);
    Prompt.msgId('party_change_announcement_succ_tip');
  }

  changePartyName(name: string): void {
    if (!this.isOpen()) return;
    const { moneyType = 0, num = 0 } = Data.getSystemParam('PARTY_CHANGE_NAME_COST')?.money?.[1] ?? {};
    const isRefused = refuses(
      [!name, 'guild_name_empty'],
      [!Utils.checkSpecialChar(name), 'sys_role_name_illegal'],
      [!this.owner.checkCurrencyEnough(moneyType, num), 'common_currency_not_enough'],
    );
    if (!isRefused) this.owner.hall.changePartyName(name);
  }

  changePartyJob(rid: number, job: number): void {
    if (!this.isOpen()) return;
    const most = this.getPartyBaseData(this.level)?.viceleaderNum ?? 0;
    const isFull = job === Job.VICE_LEADER && this.getViceLeaderNum() >= most;
    if (!refuses([isFull, 'party_viceleader_num_exceed'])) this.owner.hall.changePartyJob(rid, job);
  }

  isCanExpelMember(
    actor: PlayerPartyInfo | undefined,
    target: PlayerPartyInfo | undefined,
    prompt = true,
  ): boolean {
    if (!actor || !target) return false;
    const reason =
      actor.partyJob > Job.VICE_LEADER
        ? 'party_not_permit'
        : actor.rid === target.rid
          ? 'party_not_permit_remove_self'
          : actor.partyJob >= target.partyJob
            ? 'party_not_permit'
            : undefined;
    if (reason && prompt) Prompt.msgId(reason);
    return !reason;
  }

  expelParty(member: PlayerPartyInfo): void {
    if (this.isOpen() && this.isCanExpelMember(this.selfInfo, member, false))
      this.owner.hall.delParty(member.name);
  }

  exitParty(): void {
    if (this.isOpen()) this.owner.hall.delParty(this.owner.name);
  }

  disbandParty(): void {
    if (this.isOpen() && !refuses([!this.isPartyLeader, 'party_disband_not_permit']))
      this.owner.hall.disbandParty();
  }

  partyRecruitAd(): void {
    const own = this.isOpen() && this.selfInfo;
    if (own && !refuses([own.partyJob > Job.VICE_LEADER, 'party_operation_limit']))
      this.owner.hall.partyRecruitAd();
  }

  /** What the player may do to a member, as texts. */
  getMenus(member: PlayerPartyInfo): string[] {
    return menuOf(this.selfInfo, member).map(key => Msg.getContent(key));
  }

  /** Asks first. 1 hands over the guild, 2 demotes, 3 appoints, 4 expels; 5 leaves it. */
  menuHandler(code: number, member?: PlayerPartyInfo): void {
    const deed = deeds[code];
    if (!deed || (deed.needsMember && !member)) return;
    if (code === 5 && refuses([this.isPartyLeader, 'party_quit_tip'])) return;
    const question = Msg.getPHE(deed.question, playerText(member?.name));
    Prompt.confirm(question, null, null, () => deed.run(this, member!), null, this);
  }

  // Belonging

  getPartyReward(): void {
    if (this.isOpen() && !refuses([!use('Player')?.partyReward, 'party_no_reward']))
      this.owner.hall.getPartyReward();
  }

  sendCraps(): void {
    if (!this.isOpen()) return;
    const now = engineTime();
    if (this._lastSendCrapsTime > 0 && now - this._lastSendCrapsTime < 1000 * THROW_PAUSE)
      Prompt.msgId('msg_party_craps_seconds', THROW_PAUSE);
    else {
      this._lastSendCrapsTime = now;
      this.owner.hall.sendCraps();
    }
  }

  /** Tells whether the player is on his way: he may be there already. */
  reqEnterPartyCity(): boolean {
    if (!this.isOpen()) return false;
    const scenes = use('SceneManager');
    const isThere = isA(scenes?.city, 'PartyCity');
    if (!isThere && !scenes?.checkCanEnterScene(CITY)) return false;
    this.owner.hall.reqEnterPartyCity();
    UI.in.closeUI('GuildView');
    return !isThere;
  }

  // The server tells: at the login, and at joining

  onLoadPartyReqList(
    invitations: readonly Struct<'InvitePartyInfo'>[],
    applications: readonly Struct<'InvitePartyInfo'>[],
    skills: readonly Struct<'PartySkill'>[],
  ): void {
    for (const [map, list] of [
      [this._partyInviteList, invitations],
      [this._partyApplyList, applications],
    ] as const) {
      map.clear();
      for (const each of list) this.#note(map, each);
    }
    for (const { skillId, level } of skills) {
      const skill = this.getPartySkillInfoById(skillId);
      if (skill) skill.level = level;
    }
    App.dispatch(Events.guildInvitesKnown);
    this.#tellInvitations();
    this.refreshAllHero();
  }

  #note(
    map: Map<number, InvitePartyInfo>,
    data: Partial<Pick<InvitePartyInfo, 'partyId' | 'partyName' | 'inviter'>>,
  ): void {
    const info = new InvitePartyInfo();
    info.setData(data);
    map.set(info.partyId, info);
  }

  #tellInvitations(): void {
    App.dispatch(Events.guildInvitesChanged);
    App.dispatch(Events.guildInviteWaits, { isShowTip: this.hasPartyInvite() });
  }

  #tellApplications(): void {
    App.dispatch(Events.guildApplicantWaits, { isShowTip: this.hasPlayerApply() });
  }

  clearPartyInvite(): void {
    this._partyInviteList.clear();
    this.#tellInvitations();
  }

  #setApplicants(players: readonly Struct<'PlayerInfo'>[]): void {
    this._playerApplyList.clear();
    for (const player of players) this._playerApplyList.set(player.rid, new PlayerInfo(player));
  }

  onLoadParty(
    party: Struct<'PartyInfo'>,
    members: readonly Struct<'PlayerPartyInfo'>[],
    applicants: readonly Struct<'PlayerInfo'>[],
  ): void {
    this._partyMembers.clear();
    this.partyInfo ??= new PartyInfo();
    this.partyInfo.setData(party);
    this.partyInfo.curNum = members.length;
    for (const member of members) this._partyMembers.set(member.rid, new PlayerPartyInfo(member));
    this.#setApplicants(applicants);
    this.#letInStrong();
    this.searchPartyList(1, ALL_PARTIES);
    App.dispatch(Events.guildLoaded);
    this.#tellApplications();
    this.#checkNeighbours();
  }

  /** Other areas' offers depend on the guild's level. */
  #checkNeighbours(): void {
    use('CrossBossCon')?.triggerRedTip();
    this.#checkShop();
  }
  #checkShop(): void {
    use('Player')?.shop?.triggerRedTip();
  }

  onAddPartyOK(_partyName: string): void {
    this.clearPartyInvite();
    use('PartyBossManager')?.getPartyBossList();
    App.dispatch(Events.guildJoined, { result: 0 });
  }

  onCreateParty(name: string, _partyId: number, ret: number): void {
    if (ret === VIP_TOO_LOW) Prompt.msgId(ret, this.#wanted?.vip ?? 0);
    else if (!isRefused(ret)) {
      this.clearPartyInvite();
      this.refreshAllHero();
      use('PartyBossManager')?.getPartyBossList();
      this.#post('party_create_succ_tip', playerText(name));
    }
    App.dispatch(Events.guildFounded, { result: ret });
  }

  /** Into the guild's channel. What players wrote has to be plain by now. */
  #post(key: string, ...values: readonly (string | number)[]): void {
    use('ChatCon')?.onSendMsg(GUILD_CHANNEL, '', Msg.getPHE(key, ...values));
  }

  // Members come and go

  onAddParty(data: Struct<'PlayerPartyInfo'>): void {
    if (!this.isInParty) return;
    const member = new PlayerPartyInfo(data);
    this._partyMembers.set(data.rid, member);
    if (this.partyInfo) this.partyInfo.curNum++;
    this.#post('party_add_member_tip', playerText(member.name));
    this.#checkShop();
    App.dispatch(Events.guildMemberCame);
  }

  onDelParty(rid: number, name: string, operatorRid: number, operatorName: string): void {
    if (rid === this.owner.rid) {
      const former = this.partyInfo?.name ?? '';
      this.clearPartyInvite();
      this.#loseParty();
      if (operatorRid !== rid) Prompt.msgId('party_self_kicked_out', former);
      return;
    }
    const member = this._partyMembers.get(rid);
    if (this._partyMembers.delete(rid) && this.partyInfo) this.partyInfo.curNum--;
    this.clearSelectedMemberByRid(rid);
    if (operatorRid === rid)
      this.#post('party_member_exit_tip', playerText(name), ConstD.getRoleSexCall(member?.sex ?? 0));
    else {
      const operator = this._partyMembers.get(operatorRid);
      const post = operator ? ConstD.getPartyPost(operator.partyJob) : '';
      this.#post('party_member_kick_out_tip', playerText(name), playerText(operatorName), post);
    }
    App.dispatch(Events.guildMemberGone, { rid });
    this.#checkShop();
  }

  onDisbandParty(): void {
    this.#post('party_disband_succ_tip', this.partyInfo?.name ?? '');
    this.#loseParty();
    this.#checkShop();
  }

  #loseParty(): void {
    this.#forgetParty();
    use('ChatCon')?.clearTypeMsgList(GUILD_CHANNEL);
    this.#dropApplicants();
    this.refreshAllHero();
    for (const window of OF_MEMBERS) UI.in.closeUI(window);
    App.dispatch(Events.guildLost);
  }

  #forgetParty(): void {
    this._partyMembers.clear();
    this.partyInfo = undefined;
    this.clearSelectedMemberList();
  }

  #dropApplicants(): void {
    this._playerApplyList.clear();
    App.dispatch(Events.guildApplicantWaits, { isShowTip: false });
  }

  onChangePartyJob(rid: number, job: number, applicants: readonly Struct<'PlayerInfo'>[]): void {
    this.#setApplicants(applicants);
    const member = this._partyMembers.get(rid);
    if (!member) return;
    const { partyJob: former, name } = member;
    member.partyJob = job;
    if (job === Job.LEADER && this.partyInfo)
      Object.assign(this.partyInfo, { createName: playerText(name), createRid: rid });
    const own = this.selfInfo;
    for (const each of own ? this._partyMembers.values() : [])
      if (each.partyJob <= own!.partyJob) this.clearSelectedMemberByRid(each.rid!);
    const [key, post] = former > job ? ['party_post_up_tip', job] : ['party_post_down_tip', former];
    this.#post(
      key as string,
      playerText(name),
      ConstD.getPartyPost(post as number),
      ConstD.getRoleSexCall(member.sex ?? 0),
    );
    this.#tellApplications();
    App.dispatch(Events.guildPostChanged, { rid, nowPost: job, oldPost: former });
  }

  // Applications and invitations

  onApplyToParty(data: Struct<'PlayerPartyInfo'>): void {
    const applicant = new PlayerInfo(data);
    this._playerApplyList.set(data.rid, applicant);
    if (applicant.ability >= (this.partyInfo?.abilityApplyNeed ?? 0)) this.#letInStrong();
    this.#tellApplications();
    App.dispatch(Events.guildApplicantsChanged);
  }

  onApplyToPartyDel(rid: number): void {
    this._playerApplyList.delete(rid);
    this.#tellApplications();
    App.dispatch(Events.guildApplicantsChanged);
  }

  onReqApplyToParty(partyId: number, partyName: string): void {
    this.#note(this._partyApplyList, { partyId, partyName });
    App.dispatch(Events.guildApplied, { partyId });
  }

  onReqApplyToPartyDel(partyId: number): void {
    this._partyApplyList.delete(partyId);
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
    this._partyList.clear();
    for (const each of parties) {
      const party = new PartyRankInfo();
      party.setData(each);
      this._partyList.set(party.partyId, party);
    }
    App.dispatch(Events.guildsKnown);
  }

  onSearchPartyName(_name: string, parties: readonly Struct<'PartyRankInfo'>[]): void {
    if (parties.length) this.onSearchPartyList(1, parties.length, parties);
    else {
      Prompt.msgId('party_search_null');
      this.searchPartyList(1, ALL_PARTIES);
    }
  }

  // The guild itself

  onPartyExpLevel(exp: number, level: number): void {
    const { partyInfo } = this;
    if (!partyInfo) return;
    const [gain, isRaised] = [exp - partyInfo.exp, level !== partyInfo.level];
    Object.assign(partyInfo, { exp, level });
    if (gain > 0) Prompt.msgId('party_add_exp_msg', gain);
    if (isRaised) this.#post('party_up_level_tip', level);
    this.#checkNeighbours();
    App.dispatch(Events.guildGrew);
  }

  onChangePartyAnnouncement(announcement: string): void {
    const { partyInfo } = this;
    if (!partyInfo) return;
    partyInfo.announcement = playerText(announcement);
    // Without a sender: any officer may have written it.
    use('ChatCon')?.onSendMsg(GUILD_CHANNEL, '', partyInfo.announcement);
    App.dispatch(Events.guildNoticeChanged);
  }

  onChangePartyAbilityNeed(abilityApplyNeed: number): void {
    this.#changeTerms({ abilityApplyNeed });
    this.#letInStrong();
  }
  onChangeVipAuto(vipAutoAccept: boolean): void {
    this.#changeTerms({ vipAutoAccept });
  }
  #changeTerms(terms: Partial<PartyInfo>): void {
    if (!this.partyInfo) return;
    Object.assign(this.partyInfo, terms);
    App.dispatch(Events.guildTermsChanged);
  }

  onChangePartyName(_name: string, ret: number): void {
    if (!isRefused(ret)) UI.in.closeUI('GuildModifyNameWindowView');
  }
  onPartyNameChanged(name: string): void {
    if (this.partyInfo) this.partyInfo.name = playerText(name);
    App.dispatch(Events.guildRenamed);
  }
  onPartyRecruitAd(ret: number): void {
    if (!isRefused(ret)) Prompt.msgId('party_invite_msg_has_send');
  }
  onGetPartyReward(itemId: number, result: number): void {
    App.dispatch(Events.guildRewardTaken, { itemId, result });
  }

  // What becomes of members and applicants

  #change(rid: number, write: (player: PlayerInfo) => void): void {
    for (const player of [this._partyMembers.get(rid), this._playerApplyList.get(rid)])
      if (player) write(player);
  }

  onNotifyOnline(rid: number, isOnline: boolean): void {
    this.#change(rid, player => {
      player.isOnline = isOnline;
      if (!isOnline) player.offlineTime = Math.floor(DateUtils.serverNow / 1000);
    });
    App.dispatch(Events.guildMemberPresence, { rid });
  }
  onNotifyLevel(rid: number, level: number): void {
    this.#change(rid, player => void (player.level = level));
    App.dispatch(Events.guildMemberLevel, { rid });
  }
  onNotifyAbility(rid: number, ability: number): void {
    this.#change(rid, player => void (player.ability = ability));
    App.dispatch(Events.guildMemberPower, { rid });
  }
  onNotifyName(rid: number, name: string): void {
    this.#change(rid, player => void (player.name = name));
    App.dispatch(Events.guildMemberName, { rid });
  }
  onNotifyIcon(rid: number, icon: number): void {
    const member = this._partyMembers.get(rid);
    if (member) member.icon = icon;
    App.dispatch(Events.guildMemberPresence, { rid });
  }
  onNotifySex(rid: number, sex: number): void {
    const member = this._partyMembers.get(rid);
    if (member) member.sex = sex;
    App.dispatch(Events.guildMemberPresence, { rid });
  }

  // Red points

  checkPartyApplyRedTip(): boolean {
    return this.isOpen(false) && this.hasParty && this.hasPlayerApply();
  }
  checkPartyHallRedTip(): boolean {
    return this.checkPartyApplyRedTip();
  }

  override onDestroy(): void {
    this.#forgetParty();
    this.clearGrowth();
    const maps = [
      ...[this._playerApplyList, this._partyApplyList, this._partyInviteList, this._partyList],
      ...[this.createLimit, this._partyRewardMap],
    ];
    for (const map of maps) map.clear();
    super.onDestroy();
  }
}

classes.register('com.Party', Party);
