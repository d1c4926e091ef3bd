/*
 * Holds the player's guild on the client and joins the parts that do the work for members, entry,
 * office, skills, activity and offerings. Requests go out through owner.hall, and the on...
 * methods take in the answers, update partyInfo and the parts, and then dispatch events for the
 * windows. The parts share partyInfo through this component and call each other through it. A
 * guild's data arrives in onLoadParty and goes away in loseParty; both update the state first and
 * notify afterwards, so that listeners read the new state.
 */
import { Channel } from '#data/ChatConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, isA, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { exposePart } from '#player/fields';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { Hero } from '#player/HeroCom';
import type { RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { pay } from '#ui/common/pay';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import type { partyGrowthCalls } from '../growth/calls';
import { PartyActivity } from '../growth/PartyActivity';
import { PartyOfferings } from '../growth/PartyOfferings';
import { PartySkills } from '../growth/PartySkills';
import type { partyCalls } from './calls';
import { ALL_PARTIES, PartyEntry } from './PartyEntry';
import { checkShop, PartyMembers } from './PartyMembers';
import { PartyOffice } from './PartyOffice';
import { type PartyPart, postToGuild } from './PartyPart';
import { Job, PartyInfo, PartyRewardInfo } from './records';

/** Codes of red points. */
export const Red = {
  APPLICATION: 20_504,
  OFFERING: 20_507,
  OFFERING_BOX: 20_508,
  SKILL: 20_510,
  ACTIVITY_LEVEL: 20_513,
  ACTIVITY_REWARD: 20_514,
  DONATION: 20_522,
} as const;

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildLoaded]: undefined;
    [Events.guildLost]: undefined;
    [Events.guildGrew]: undefined;
    [Events.guildRewardTaken]: { itemId: number; result: number };
  }
}

/** Seconds that a player must wait between two throws of the dice. */
const THROW_PAUSE = 10;
/**
 * Windows that close when the player is no longer in a guild. `GuildListView` isn't one of them, because players
 * without a guild can use it to find one.
 */
const OF_MEMBERS: readonly WindowName[] = [
  'GuildView',
  'GuildMemberListView',
  'GuildApplicationView',
  'GuildRecordListView',
  'GuildModifyNameWindowView',
  'GuildModifyNoticeWindowView',
  'GuildDonateWindowView',
  'GuildSacrificeRewardView',
  'GuildActivityMainView',
  'GuildActivityPreviewWindowView',
  'GuildExcahngeView',
  'GuildMapResetView',
  'GuildMapConveneView',
  'GuildBossView',
  'GuildBeastView',
  'GuildBeastRewardView',
  'GuildBeastBuyCountView',
];

/** Updates the red points of the shop and the cross-server bosses, which depend on the guild's level. */
function checkNeighbours(): void {
  use('CrossBossCon')?.triggerRedTip();
  checkShop();
}

/**
 * Keeps the members that a part adds itself, without those of the base class and those whose names
 * start with an underscore. Merging the interface into the class only informs the type checker;
 * the exposePart calls below have to supply the same members at run time, so a new part needs
 * both.
 */
type Offers<P extends PartyPart> = Omit<P, keyof PartyPart | `_${string}`>;
export interface Party
  extends Offers<PartyMembers>,
    Offers<PartyEntry>,
    Offers<PartyOffice>,
    Offers<PartySkills>,
    Offers<PartyActivity>,
    Offers<PartyOfferings> {}

/**
 * The player's guild. `PartyPart` classes implement most of this component. The state only changes when the server
 * answers.
 */
export class Party extends GrowthCom implements Handles<typeof partyCalls>, Handles<typeof partyGrowthCalls> {
  static in: Party | undefined;
  static readonly SEARCH_MAX_NUM = 20;

  partyInfo: PartyInfo | undefined;

  /**
   * The parts must stand above given, because fields are initialised from top to bottom and given
   * reads two of them. PartyEntry also reads its prices from the configuration in its constructor,
   * so the configuration must be loaded before a Party is created.
   */
  readonly #members = new PartyMembers(this);
  readonly #entry = new PartyEntry(this);
  readonly #office = new PartyOffice(this);
  readonly #skills = new PartySkills(this);
  readonly #activity = new PartyActivity(this);
  readonly #offerings = new PartyOfferings(this);
  /**
   * These calls sit in a static block because only code inside the class body can read the private
   * fields.
   */
  static {
    exposePart(Party, party => party.#members, PartyMembers);
    exposePart(Party, party => party.#entry, PartyEntry);
    exposePart(Party, party => party.#office, PartyOffice);
    exposePart(Party, party => party.#skills, PartySkills);
    exposePart(Party, party => party.#activity, PartyActivity);
    exposePart(Party, party => party.#offerings, PartyOfferings);
  }

  protected override readonly funcId = Feature.GUILD;
  /**
   * The checks are arrow functions, so each one looks at the state when it is called and not when
   * the component is created.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.APPLICATION, () => this.checkPartyApplyRedTip()],
    [Red.OFFERING, () => this.checkPartySacrificeRedTip()],
    [Red.OFFERING_BOX, box => this.checkPartySacrificeBoxRedTip(box)],
    [Red.SKILL, () => this.checkPartySkillIdRedTip()],
    [Red.ACTIVITY_LEVEL, () => this.checkPartyActivityLevelRedTip()],
    [Red.ACTIVITY_REWARD, () => this.checkPartyActivityRewardRedTip()],
    [Red.DONATION, () => this.checkPartyDonateRedTip()],
  ];
  /**
   * The two values are read once, at construction. If a part later assigned a new object to its
   * field, this array would still hold the old one.
   */
  protected override readonly given = [this.#skills._partySkillAtts, this.#activity._partyActiveAtts];

  /**
   * A value of -1 means that no throw has been made yet, so the first throw needs no wait.
   */
  private _lastSendCrapsTime = -1;

  get isInParty(): boolean {
    return this.owner.partyId > 0;
  }
  hasParty(): boolean {
    return !!this.owner.partyName && this.owner.partyId !== 0;
  }
  get isPartyLeader(): boolean {
    return this.#hasPost(Job.LEADER);
  }
  get isPartySecond(): boolean {
    return this.#hasPost(Job.VICE_LEADER);
  }
  get isOfficer(): boolean {
    return this.isPartyLeader || this.isPartySecond;
  }
  /**
   * The guild id can be set before the guild's data has arrived, so the id, partyInfo and the own
   * member record must all be there. Until then the player holds no post, and isOfficer is false.
   */
  #hasPost(job: number): boolean {
    return this.isInParty && !!this.partyInfo && this.selfInfo?.partyJob === job;
  }
  /** Unused in this project, but kept for extensions. */
  isSelfParty(name: string): boolean {
    return this.partyInfo?.name === name;
  }

  get level(): number {
    return this.partyInfo?.level ?? 0;
  }
  getPartyBaseData(lv: number): Row<'PartyData'> | undefined {
    return Data.getItem('PartyData', lv);
  }
  /**
   * Returns the gift for a guild level, with the lowest and the highest level that give this gift. Unused in
   * this project, but kept for extensions.
   */
  getPartyRewardByLevel(lv: number): PartyRewardInfo | undefined {
    const rows = Data.getData('PartyData').filter(({ giftItemId }) => giftItemId);
    // Each distinct gift becomes one range of levels. If levels 1 to 3 give gift 501 and levels 4
    // to 5 give gift 502, level 4 falls in the range 4 to 5 and returns gift 502. This relies on
    // the levels of a gift being consecutive; if ranges overlap, the smallest gift id wins.
    const gifts = [...new Set(rows.map(({ giftItemId }) => giftItemId!))].sort((a, b) => a - b);
    const rewards = gifts.map(gift => {
      const levels = rows.filter(({ giftItemId }) => giftItemId === gift).map(({ lv }) => lv);
      return new PartyRewardInfo(gift, Math.min(...levels), Math.max(...levels));
    });
    return rewards.find(({ minLv, maxLv }) => minLv <= lv && lv <= maxLv);
  }

  /** Unused in this project, but kept for extensions. */
  getPartyReward(): void {
    if (this.isOpen() && !refuses([!this.owner.partyReward, 'party_no_reward']))
      this.owner.hall.getPartyReward();
  }

  /** Unused in this project, but kept for extensions. */
  sendCraps(): void {
    if (!this.isOpen()) return;
    const now = engineTime();
    // The pause is 1000 * 10 = 10,000 ms. After a throw at 50,000, a try at 57,000 is refused and
    // one at 60,000 goes through. A refused try doesn't store its time, so it doesn't prolong the
    // wait.
    if (this._lastSendCrapsTime > 0 && now - this._lastSendCrapsTime < 1000 * THROW_PAUSE)
      Prompt.msgId('msg_party_craps_seconds', THROW_PAUSE);
    else {
      this._lastSendCrapsTime = now;
      this.owner.hall.sendCraps();
    }
  }

  /** Requests to enter the guild's city. Returns false if this isn't possible, or if the player is already there. */
  reqEnterPartyCity(): boolean {
    if (!this.isOpen()) return false;
    const scenes = SceneManager.in;
    const isThere = isA(scenes.city, 'PartyCity');
    // The scene check is skipped for a player who is already in the city. The request is still
    // sent and the window still closes in that case; only the result differs.
    if (!isThere && !scenes.checkCanEnterScene(SceneType.GUILD_CITY)) return false;
    this.owner.hall.reqEnterPartyCity();
    UI.in.closeUI('GuildView');
    return !isThere;
  }

  onLoadPartyReqList(
    invitations: readonly Struct<'InvitePartyInfo'>[],
    applications: readonly Struct<'InvitePartyInfo'>[],
    skills: readonly Struct<'PartySkill'>[],
  ): void {
    // The skills must be stored before refreshAllHero, so that the heroes are refreshed with the
    // new ones.
    this.setPartySkills(skills);
    this.setRequests(invitations, applications);
    this.refreshAllHero();
  }

  onLoadParty(
    party: Struct<'PartyInfo'>,
    members: readonly Struct<'PlayerPartyInfo'>[],
    applicants: readonly Struct<'PlayerInfo'>[],
  ): void {
    // An existing PartyInfo is refilled and not replaced, so references to it stay valid when the
    // data is loaded again.
    this.partyInfo ??= new PartyInfo();
    this.partyInfo.setData(party);
    // The number of members comes from the list itself. onAddParty and onDelParty then adjust it
    // by one until the next load.
    this.partyInfo.curNum = members.length;
    this.setMembers(members);
    this.setApplicants(applicants);
    // Members and applicants must be stored before this line, because isOfficer looks up the
    // player's own post among the members.
    if (this.partyInfo.vipAutoAccept && this.isOfficer) this.autoVipPlayerApply();
    this.searchPartyList(1, ALL_PARTIES);
    App.dispatch(Events.guildLoaded);
    this.tellApplications();
    checkNeighbours();
  }

  onDisbandParty(): void {
    // The message needs the guild's name, which loseParty drops, so it is posted first.
    postToGuild('party_disband_succ_tip', this.partyInfo?.name ?? '');
    this.loseParty();
  }

  loseParty(): void {
    // The guild's data goes first. tellApplications then reports that no applications wait, and
    // listeners of guildLost find no guild. The guild id of the owner isn't touched here.
    this.partyInfo = undefined;
    this.#members.clear();
    use('ChatCon')?.clearTypeMsgList(Channel.GUILD);
    this.tellApplications();
    this.refreshAllHero();
    for (const window of OF_MEMBERS) UI.in.closeUI(window);
    App.dispatch(Events.guildLost);
    checkNeighbours();
  }

  onPartyExpLevel(exp: number, level: number): void {
    const { partyInfo } = this;
    if (!partyInfo) return;
    // Both comparisons need the old values, so they come before the assignments. If exp goes from
    // 120 to 150, the message shows 30; if it stays equal or falls, there is no message.
    const gain = exp - partyInfo.exp;
    const isRaised = level !== partyInfo.level;
    partyInfo.exp = exp;
    partyInfo.level = level;
    if (gain > 0) Prompt.msgId('party_add_exp_msg', gain);
    if (isRaised) postToGuild('party_up_level_tip', level);
    checkNeighbours();
    App.dispatch(Events.guildGrew);
  }

  onGetPartyReward(itemId: number, result: number): void {
    App.dispatch(Events.guildRewardTaken, { itemId, result });
  }

  checkPartyApplyRedTip(): boolean {
    return this.isOpen(false) && this.hasParty() && this.hasPlayerApply();
  }
  /** Unused in this project, but kept for extensions. */
  checkPartyHallRedTip(): boolean {
    return this.checkPartyApplyRedTip();
  }

  override addProps(hero: Hero): void {
    // The bonuses stay stored in the parts, but a hero gets them only while the player has a
    // guild.
    if (this.isInParty) super.addProps(hero);
  }
  override onPropsAdd(): void {
    this.#skills.keepAtts();
    this.#activity.keepAtts();
  }

  /** Public here, so that the `PartyPart` classes can call it. */
  override isOpen(prompt = true): boolean {
    return super.isOpen(prompt);
  }
  /** Whether the game feature for guilds is open and the player is in a guild. */
  get mayAct(): boolean {
    return this.isOpen(false) && this.isInParty;
  }
  payMoney(
    { moneyType, num }: { readonly moneyType: number; readonly num: number },
    action: string,
    key: string,
    send: () => void,
  ) {
    return pay(this, { currencyArr: { moneyType, num } }, { key, action }, send);
  }

  override onDestroy(): void {
    this.partyInfo = undefined;
    this.onPropsDel();
    // Clearing PartyEntry also empties its price table, which only its constructor fills, so a
    // destroyed Party can't be used to found a guild again.
    const parts = [this.#members, this.#entry, this.#office, this.#skills, this.#activity, this.#offerings];
    for (const part of parts) part.clear();
    super.onDestroy();
  }
}

classes.register('com.Party', Party);
