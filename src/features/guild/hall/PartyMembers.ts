/*
 * Keeps the records of the guild's members and applicants, along with the members that are marked
 * as selected. The server's messages change these maps, then messages for the guild, red points
 * and events follow from the new state. The player's own record lies among the members, and the
 * rights of the player are worked out from its job number, where a smaller number is a higher
 * post. When the player leaves or is removed, the work passes to Party.loseParty, which clears
 * this part as well.
 */
import { inOrder } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { serverSeconds } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { Player } from '#player/Player';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import { PartyPart, postToGuild } from './PartyPart';
import { Job, PlayerPartyInfo } from './records';

interface OfMember {
  rid: number;
}

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildApplicantWaits]: { isShowTip: boolean };
    [Events.guildMemberCame]: undefined;
    [Events.guildMemberGone]: OfMember;
    [Events.guildMemberPresence]: OfMember;
    [Events.guildMemberLevel]: OfMember;
    [Events.guildMemberPower]: OfMember;
    [Events.guildMemberName]: OfMember;
    [Events.guildApplicantsChanged]: undefined;
    [Events.guildPostChanged]: { rid: number; nowPost: number; oldPost: number };
  }
}

/** Updates the red points of the shop, because some of its goods depend on the guild. */
export const checkShop = () => Player.in?.shop?.triggerRedTip();

/**
 * Sort key: online players get 0 and therefore come before offline players, who get 1.
 */
const onlineFirst = ({ isOnline }: PlayerInfo): number => (isOnline ? 0 : 1);

/** Part of `Party` for the members of the guild, and for players who have applied to it. */
export class PartyMembers extends PartyPart {
  /**
   * The key is the player's rid. Later messages change the stored objects in place, and
   * GuildMemberListView relies on that to redraw a single row.
   */
  private readonly _partyMembers = new Map<number, PlayerPartyInfo>();
  private readonly _playerApplyList = new Map<number, PlayerInfo>();
  private readonly _selectedMemberList = new Map<number, boolean>();

  override clear(): void {
    for (const map of [this._partyMembers, this._playerApplyList, this._selectedMemberList]) map.clear();
  }

  get selfInfo(): PlayerPartyInfo | undefined {
    return this._partyMembers.get(this.owner.rid);
  }
  isInPartyByRid(rid: number): PlayerPartyInfo | false | undefined {
    // The result is false without a guild and undefined for a player who isn't a member, so test
    // it only for being truthy.
    return this.party.isInParty && this._partyMembers.get(rid);
  }
  getMemberList(): PlayerPartyInfo[] {
    // Later keys count only when the earlier ones are equal. Donations and ability are negated to
    // put large values first: of two online members with the same post, 50 donated gives -50 and
    // comes before 20 with -20. The rid settles the remaining ties, so the order doesn't depend on
    // the order of arrival.
    return [...this._partyMembers.values()].sort(
      inOrder<PlayerPartyInfo>(
        onlineFirst,
        ({ partyJob }) => partyJob,
        ({ donate }) => -donate,
        ({ ability }) => -ability,
        ({ rid }) => rid!,
      ),
    );
  }
  /** Unused in this project, but kept for extensions. */
  getBatchExpelList(): PlayerPartyInfo[] {
    const own = this.selfInfo;
    // The comparison is strict, so the player and everyone with an equal or higher post are left
    // out.
    return own ? this.getMemberList().filter(({ partyJob }) => partyJob > own.partyJob) : [];
  }

  /**
   * Returns the members who have donated. `kind` 1: sorted by today's donations, 2: sorted by all donations. Unused in
   * this project, but kept for extensions.
   */
  getDonateRankList(kind: number): PlayerPartyInfo[] {
    const givers = [...this._partyMembers.values()].filter(({ donate }) => donate);
    const sorted = (amount: (member: PlayerPartyInfo) => number) =>
      givers.filter(amount).sort(
        inOrder<PlayerPartyInfo>(
          member => -amount(member),
          ({ partyJob }) => partyJob,
          ({ rid }) => rid!,
        ),
      );
    if (kind === 1) return sorted(({ donateToday }) => donateToday);
    return kind === 2 ? sorted(({ donate }) => donate) : givers;
  }

  getMemberInfoByRid(rid: number): PlayerPartyInfo | undefined {
    return this._partyMembers.get(rid);
  }
  getMemberInfoByName(name: string | undefined): PlayerPartyInfo | undefined {
    return [...this._partyMembers.values()].find(member => member.name === name);
  }
  getViceLeaderNum(): number {
    return [...this._partyMembers.values()].filter(({ partyJob }) => partyJob === Job.VICE_LEADER).length;
  }

  /** Unused in this project, but kept for extensions. */
  setSelectedMemberByRid(rid: number, isSelected: boolean): void {
    this._selectedMemberList.set(rid, isSelected);
  }
  /** Unused in this project, but kept for extensions. */
  getSelectedMemberByRid(rid: number): boolean {
    return !!this._selectedMemberList.get(rid);
  }
  clearSelectedMemberByRid(rid: number): void {
    this._selectedMemberList.delete(rid);
  }
  /** Unused in this project, but kept for extensions. */
  clearSelectedMemberList(): void {
    this._selectedMemberList.clear();
  }

  // Members

  setMembers(members: readonly Struct<'PlayerPartyInfo'>[]): void {
    // New objects replace the old records, so a record that was fetched before a reload no longer
    // receives changes.
    this._partyMembers.clear();
    for (const member of members) this._partyMembers.set(member.rid, new PlayerPartyInfo(member));
  }

  onAddParty(data: Struct<'PlayerPartyInfo'>): void {
    if (!this.party.isInParty) return;
    const member = new PlayerPartyInfo(data);
    this._partyMembers.set(data.rid, member);
    if (this.partyInfo) this.partyInfo.curNum++;
    postToGuild('party_add_member_tip', playerText(member.name));
    checkShop();
    App.dispatch(Events.guildMemberCame);
  }

  onDelParty(rid: number, name: string, operatorRid: number, operatorName: string): void {
    if (rid === this.owner.rid) {
      // loseParty drops partyInfo, so the name for the message is read first. The message appears
      // only if somebody else removed the player; on leaving, operatorRid equals rid.
      const previous = this.partyInfo?.name ?? '';
      this.party.clearPartyInvite();
      this.party.loseParty();
      if (operatorRid !== rid) Prompt.msgId('party_self_kicked_out', previous);
      return;
    }
    // The record is fetched before it is deleted, because the exit message still needs the
    // member's sex.
    const member = this._partyMembers.get(rid);
    this._partyMembers.delete(rid);
    if (this.partyInfo) this.partyInfo.curNum--;
    this.clearSelectedMemberByRid(rid);
    if (operatorRid === rid)
      postToGuild('party_member_exit_tip', playerText(name), ConstD.getRoleSexCall(member?.sex ?? 0));
    else {
      const operator = this._partyMembers.get(operatorRid);
      const post = operator ? ConstD.getPartyPost(operator.partyJob) : '';
      postToGuild('party_member_kick_out_tip', playerText(name), playerText(operatorName), post);
    }
    App.dispatch(Events.guildMemberGone, { rid });
    checkShop();
  }

  onChangePartyJob(rid: number, job: number, applicants: readonly Struct<'PlayerInfo'>[]): void {
    // The new applicants are stored even if the member is unknown and the method stops below.
    this.setApplicants(applicants);
    const member = this._partyMembers.get(rid);
    if (!member) return;
    const { partyJob: previous, name } = member;
    member.partyJob = job;
    if (job === Job.LEADER && this.partyInfo) {
      // partyInfo has its own copy of the leader's name and rid, which must follow the change of
      // post.
      this.partyInfo.createName = playerText(name);
      this.partyInfo.createRid = rid;
    }
    const own = this.selfInfo;
    if (own) {
      // Selected members must rank below the player. After a change of post, those with an equal
      // or higher post lose their mark, the player included.
      for (const each of this._partyMembers.values())
        if (each.partyJob <= own.partyJob) this.clearSelectedMemberByRid(each.rid!);
    }
    // The message names the higher of the two posts. With job numbers 5 and 2, a change from 5 to
    // 2 is a promotion and names post 2; a change from 2 to 5 is a demotion and names the lost
    // post 2.
    const isPromoted = previous > job;
    postToGuild(
      isPromoted ? 'party_post_up_tip' : 'party_post_down_tip',
      playerText(name),
      ConstD.getPartyPost(isPromoted ? job : previous),
      ConstD.getRoleSexCall(member.sex ?? 0),
    );
    // This must follow the new job number, because hasPlayerApply reads the player's own post. A
    // player who has just lost an office gets isShowTip false.
    this.tellApplications();
    App.dispatch(Events.guildPostChanged, { rid, nowPost: job, oldPost: previous });
  }

  // Applicants

  getPlayerApplyList(): PlayerInfo[] {
    return [...this._playerApplyList.values()].sort(
      inOrder<PlayerInfo>(
        onlineFirst,
        ({ ability }) => -ability,
        ({ rid }) => rid!,
      ),
    );
  }
  hasPlayerApply(): boolean {
    // Waiting applications count only for the leader and vice leaders, whose job numbers go up to
    // VICE_LEADER.
    const isOfficer = !!this.selfInfo && this.selfInfo.partyJob <= Job.VICE_LEADER;
    return this.party.isInParty && !!this.partyInfo && isOfficer && this._playerApplyList.size > 0;
  }

  setApplicants(players: readonly Struct<'PlayerInfo'>[]): void {
    this._playerApplyList.clear();
    for (const player of players) this._playerApplyList.set(player.rid, new PlayerInfo(player));
  }

  tellApplications(): void {
    App.dispatch(Events.guildApplicantWaits, { isShowTip: this.hasPlayerApply() });
  }

  onApplyToParty(data: Struct<'PlayerPartyInfo'>): void {
    const applicant = new PlayerInfo(data);
    this._playerApplyList.set(data.rid, applicant);
    const { vipAutoAccept, abilityApplyNeed = 0 } = this.partyInfo ?? {};
    // The applicant is stored first, because autoVipPlayerApply gets no argument. The limit is
    // inclusive: if 1000 is needed, an ability of 1000 passes and 999 doesn't. Without partyInfo
    // nothing is accepted automatically.
    if (vipAutoAccept && applicant.ability >= abilityApplyNeed) this.party.autoVipPlayerApply();
    this.tellApplications();
    App.dispatch(Events.guildApplicantsChanged);
  }

  onApplyToPartyDel(rid: number): void {
    this._playerApplyList.delete(rid);
    this.tellApplications();
    App.dispatch(Events.guildApplicantsChanged);
  }

  // Changes of members and applicants

  #change(rid: number, write: (player: PlayerInfo) => void): void {
    // The player may be in either map, so both are searched. An unknown rid changes nothing, but
    // the callers still send their event.
    for (const player of [this._partyMembers.get(rid), this._playerApplyList.get(rid)])
      if (player) write(player);
  }

  onNotifyOnline(rid: number, isOnline: boolean): void {
    this.#change(rid, player => {
      player.isOnline = isOnline;
      // The time is stored only when the player goes offline; coming online leaves the old value
      // in place.
      if (!isOnline) player.offlineTime = serverSeconds();
    });
    App.dispatch(Events.guildMemberPresence, { rid });
  }
  onNotifyLevel(rid: number, level: number): void {
    this.#change(rid, player => {
      player.level = level;
    });
    App.dispatch(Events.guildMemberLevel, { rid });
  }
  onNotifyAbility(rid: number, ability: number): void {
    this.#change(rid, player => {
      player.ability = ability;
    });
    App.dispatch(Events.guildMemberPower, { rid });
  }
  onNotifyName(rid: number, name: string): void {
    this.#change(rid, player => {
      player.name = name;
    });
    // The leader's name is also kept in partyInfo and must be renamed along with the record.
    if (this.partyInfo?.createRid === rid) this.partyInfo.createName = playerText(name);
    App.dispatch(Events.guildMemberName, { rid });
  }
  onNotifyIcon(rid: number, icon: number): void {
    const member = this._partyMembers.get(rid);
    if (member) member.icon = icon;
    // A new icon has no event of its own. The presence event makes the member list redraw the row,
    // which includes the head.
    App.dispatch(Events.guildMemberPresence, { rid });
  }
  onNotifySex(rid: number, sex: number): void {
    const member = this._partyMembers.get(rid);
    // The stored value is later used for the wording of messages about exits and changes of post.
    if (member) member.sex = sex;
    App.dispatch(Events.guildMemberPresence, { rid });
  }
}
