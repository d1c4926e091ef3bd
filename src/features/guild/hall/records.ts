import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import type { ItemLike } from '#data/items';
import type { Row } from '#data/tables';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { classes } from '#platform/core/classes';
import { DAY_SECONDS, HOUR_SECONDS } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { Player } from '#player/Player';
import { PlayerInfo } from '#player/profiles/PlayerInfo';

type PartyRow = Row<'PartyData'>;

export const Job = { LEADER: 0, VICE_LEADER: 1, ELITE: 2, MEMBER: 3 } as const;

const rowOfLevel = (lv: number): PartyRow | undefined => Data.getItem('PartyData', lv);

/**
 * The player's guild. Markup in texts that players have written is escaped. `partyId`, `nameId`, `createTime`, `icon`
 * and `chIconNum` are unused in this project, but kept for extensions.
 */
export class PartyInfo {
  partyId = 0;
  name = '';
  nameId: number | undefined;
  level = 0;
  exp = 0;
  createTime = 0;
  /** Player ID of the current leader. `createName` is the leader's name. */
  createRid = 0;
  createName = '';
  announcement = '';
  vipAutoAccept = false;
  abilityApplyNeed = 0;
  icon: number | undefined;
  chIconNum: number | undefined;
  sacrifice = 0;
  sacrificeTimes = 0;
  curNum = 0;

  setData(party: Struct<'PartyInfo'>): void {
    this.partyId = Number(party.partyId);
    this.name = playerText(party.name);
    this.nameId = party.nameId;
    this.level = party.level;
    this.exp = party.exp;
    this.createTime = party.createTime;
    this.createRid = party.createRid;
    this.createName = playerText(party.createName);
    this.announcement = playerText(party.announcement);
    this.vipAutoAccept = party.vipAutoAccept;
    this.abilityApplyNeed = party.abilityApplyNeed;
    this.icon = party.icon;
    this.chIconNum = party.chIconNum;
    this.sacrifice = party.sacrifice;
    this.sacrificeTimes = party.sacrificeTimes;
  }

  get partyCfg(): PartyRow | undefined {
    return rowOfLevel(this.level);
  }
  get maxLevel(): number {
    return Math.max(0, ...Data.getData('PartyData').map(({ lv }) => lv));
  }
  get maxNum(): number {
    return this.partyCfg?.memberNum ?? 0;
  }
  get maxSkillLv(): number {
    return this.partyCfg?.maxSkillLv ?? 0;
  }

  getMaxExp(lv: number): number {
    return rowOfLevel(lv)?.exp ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  getPartyCfgByLv(lv: number): PartyRow | undefined {
    return rowOfLevel(lv);
  }

  /**
   * Returns the lowest guild level at which members can reach a skill level; 0 if there is none. Unused in
   * this project, but kept for extensions.
   */
  getSkillLimitLevel(skillLevel: number): number {
    for (let lv = 1; lv <= this.maxLevel; lv++) {
      if (Number(rowOfLevel(lv)?.maxSkillLv) >= skillLevel) return lv;
    }
    return 0;
  }
}

const ACTIVE_DAYS = 30;

export class PlayerPartyInfo extends PlayerInfo<Partial<Struct<'PlayerPartyInfo'>>> {
  partyJob = 0;
  donate = 0;
  donateToday = 0;

  constructor(data?: Partial<Struct<'PlayerPartyInfo'>> | null) {
    super();
    this.setData(data);
  }

  override setData(data?: Partial<Struct<'PlayerPartyInfo'>> | null): void {
    super.setData(data);
    const { partyJob = 0, donate = 0, donateToday = 0 } = this.serverData;
    this.partyJob = partyJob;
    this.donate = donate;
    this.donateToday = donateToday;
  }

  override get offlineTimeDesc(): string {
    if (this.isOnline) return Msg.getPHE('party_on_line');
    const seconds = this.offlineTimeSecond;
    if (seconds < HOUR_SECONDS) return Msg.getContent('party_off_line_in_one_hour');
    if (seconds < DAY_SECONDS) return Msg.getPHE('party_off_line_in_one_day', this.offlineTimeHours);
    if (seconds < ACTIVE_DAYS * DAY_SECONDS)
      return Msg.getPHE('party_off_line_pass_one_day', this.offlineTimeDays);
    return Msg.getContent('party_off_line_disappear');
  }

  /** Unused in this project, but kept for extensions. */
  get isActivePlayer(): boolean {
    return this.offlineTimeDays < ACTIVE_DAYS;
  }
}

/** Unused in this project, but kept for extensions. */
export class PlayerTeamInfo extends PlayerInfo {
  isSelf(): boolean {
    return this.rid === Player.in?.rid;
  }
  isMember(): boolean {
    return false;
  }
  isLeader(): boolean {
    return false;
  }
}

/**
 * An invitation that the player has received, or an application that the player has sent. `inviter` is unused in this
 * project, but kept for extensions.
 */
export class InvitePartyInfo {
  partyId = 0;
  partyName = '';
  inviter: string | undefined;

  setData({ partyId, partyName, inviter }: Partial<Struct<'InvitePartyInfo'>>): void {
    this.partyId = Number(partyId);
    this.partyName = partyName ?? '';
    this.inviter = inviter;
  }
}

/**
 * A guild in the list of all guilds. `nameId`, `announcement`, `ability` and `vipInfo` are unused in this project, but
 * kept for extensions.
 */
export class PartyRankInfo {
  partyId = 0;
  name = '';
  nameId: number | undefined;
  level = 0;
  leaderName = '';
  announcement = '';
  abilityApplyNeed = 0;
  ability = 0;
  rank = 0;
  curNum = 0;
  vipAutoAccept = false;
  vipInfo: Partial<Struct<'PartyOwnerVip'>> | undefined;

  setData(party: Struct<'PartyRankInfo'>): void {
    this.partyId = Number(party.partyId);
    this.name = playerText(party.name);
    this.nameId = party.nameId;
    this.level = party.level;
    this.leaderName = playerText(party.leaderName);
    this.announcement = playerText(party.announcement);
    this.abilityApplyNeed = party.abilityApplyNeed;
    this.ability = party.ability;
    this.rank = party.rank;
    this.curNum = party.membersNum;
    this.vipAutoAccept = party.vipAutoAccept ?? false;
    const vip = party.ownerVipInfo;
    if (!vip) return;
    const { platformVipType, platformVipLevel, platformVipIsYear, vipLevel } = vip;
    this.vipInfo = { platformVipType, platformVipLevel, platformVipIsYear, vipLevel };
  }

  get partyCfg(): PartyRow | undefined {
    return rowOfLevel(this.level);
  }
  get maxNum(): number {
    return this.partyCfg?.memberNum ?? 0;
  }
}

/** Price and VIP level that founding a guild requires. */
export class PartyCreateInfo {
  constructor(
    readonly vip: number,
    readonly moneyType: number,
    readonly num: number,
  ) {}
}

/** A gift of the guild, and the guild levels at which members get it. */
export class PartyRewardInfo {
  #rewards: ItemLike[] | undefined;

  constructor(
    readonly giftItemId: number,
    public minLv: number,
    public maxLv: number,
  ) {}

  get rewardList(): ItemLike[] {
    const gift = Data.getItem('ItemData', this.giftItemId);
    this.#rewards ??= gift ? ItemUtils.decodeDropItemsByIds(gift.misc ?? []) : [];
    return this.#rewards;
  }
}

classes.register('com.PartyInfo', PartyInfo);
classes.register('com.PlayerPartyInfo', PlayerPartyInfo);
classes.register('com.PlayerTeamInfo', PlayerTeamInfo);
classes.register('com.InvitePartyInfo', InvitePartyInfo);
classes.register('com.PartyRankInfo', PartyRankInfo);
classes.register('com.PartyCreateInfo', PartyCreateInfo);
classes.register('com.PartyRewardInfo', PartyRewardInfo);
