import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Struct } from '#platform/core/remote/calls';
import { PlayerInfo } from '#player/profiles/PlayerInfo';
import { ordered } from './ordered';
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
export const checkShop = () => use('Player')?.shop?.triggerRedTip();

const online = ({ isOnline }: PlayerInfo): number => (isOnline ? -1 : 0);

/** Part of `Party` for the members of the guild, and for players who have applied to it. */
export class PartyMembers extends PartyPart {
  readonly #members = new Map<number, PlayerPartyInfo>();
  readonly #applicants = new Map<number, PlayerInfo>();
  readonly #selected = new Map<number, boolean>();

  override clear(): void {
    for (const map of [this.#members, this.#applicants, this.#selected]) map.clear();
  }

  get selfInfo(): PlayerPartyInfo | undefined {
    return this.#members.get(this.owner.rid);
  }
  isInPartyByRid(rid: number): PlayerPartyInfo | false | undefined {
    return this.party.isInParty && this.#members.get(rid);
  }
  getMemberList(): PlayerPartyInfo[] {
    return ordered(this.#members.values(), member => [
      online(member),
      member.partyJob,
      -member.donate,
      -member.ability,
      member.rid!,
    ]);
  }
  /** Unused in this project, but kept for extensions. */
  getBatchExpelList(): PlayerPartyInfo[] {
    const own = this.selfInfo;
    return own ? this.getMemberList().filter(({ partyJob }) => partyJob > own.partyJob) : [];
  }

  /**
   * `kind` is 1 for today's donations, 2 for all donations. Unused in this project, but kept for extensions.
   */
  getDonateRankList(kind: number): PlayerPartyInfo[] {
    const givers = [...this.#members.values()].filter(({ donate }) => donate);
    if (kind === 1)
      return ordered(
        givers.filter(({ donateToday }) => donateToday),
        ({ donateToday, partyJob, rid }) => [-donateToday, partyJob, rid!],
      );
    return kind === 2 ? ordered(givers, ({ donate, partyJob, rid }) => [-donate, partyJob, rid!]) : givers;
  }

  getMemberInfoByRid(rid: number): PlayerPartyInfo | undefined {
    return this.#members.get(rid);
  }
  getMemberInfoByName(name: string | undefined): PlayerPartyInfo | undefined {
    return [...this.#members.values()].find(member => member.name === name);
  }
  getViceLeaderNum(): number {
    return [...this.#members.values()].filter(({ partyJob }) => partyJob === Job.VICE_LEADER).length;
  }

  /** Unused in this project, but kept for extensions. */
  setSelectedMemberByRid(rid: number, isSelected: boolean): void {
    this.#selected.set(rid, isSelected);
  }
  /** Unused in this project, but kept for extensions. */
  getSelectedMemberByRid(rid: number): boolean {
    return !!this.#selected.get(rid);
  }
  clearSelectedMemberByRid(rid: number): void {
    this.#selected.delete(rid);
  }
  /** Unused in this project, but kept for extensions. */
  clearSelectedMemberList(): void {
    this.#selected.clear();
  }

  // Members

  setMembers(members: readonly Struct<'PlayerPartyInfo'>[]): void {
    this.#members.clear();
    for (const member of members) this.#members.set(member.rid, new PlayerPartyInfo(member));
  }

  onAddParty(data: Struct<'PlayerPartyInfo'>): void {
    if (!this.party.isInParty) return;
    const member = new PlayerPartyInfo(data);
    this.#members.set(data.rid, member);
    if (this.partyInfo) this.partyInfo.curNum++;
    postToGuild('party_add_member_tip', playerText(member.name));
    checkShop();
    App.dispatch(Events.guildMemberCame);
  }

  onDelParty(rid: number, name: string, operatorRid: number, operatorName: string): void {
    if (rid === this.owner.rid) {
      const former = this.partyInfo?.name ?? '';
      this.party.clearPartyInvite();
      this.party.loseParty();
      if (operatorRid !== rid) Prompt.msgId('party_self_kicked_out', former);
      return;
    }
    const member = this.#members.get(rid);
    this.#members.delete(rid);
    if (this.partyInfo) this.partyInfo.curNum--;
    this.clearSelectedMemberByRid(rid);
    if (operatorRid === rid)
      postToGuild('party_member_exit_tip', playerText(name), ConstD.getRoleSexCall(member?.sex ?? 0));
    else {
      const operator = this.#members.get(operatorRid);
      const post = operator ? ConstD.getPartyPost(operator.partyJob) : '';
      postToGuild('party_member_kick_out_tip', playerText(name), playerText(operatorName), post);
    }
    App.dispatch(Events.guildMemberGone, { rid });
    checkShop();
  }

  onChangePartyJob(rid: number, job: number, applicants: readonly Struct<'PlayerInfo'>[]): void {
    this.setApplicants(applicants);
    const member = this.#members.get(rid);
    if (!member) return;
    const { partyJob: former, name } = member;
    member.partyJob = job;
    if (job === Job.LEADER && this.partyInfo)
      Object.assign(this.partyInfo, { createName: playerText(name), createRid: rid });
    const own = this.selfInfo;
    for (const each of own ? this.#members.values() : [])
      if (each.partyJob <= own!.partyJob) this.clearSelectedMemberByRid(each.rid!);
    const [key, post] = former > job ? ['party_post_up_tip', job] : ['party_post_down_tip', former];
    postToGuild(
      key as string,
      playerText(name),
      ConstD.getPartyPost(post as number),
      ConstD.getRoleSexCall(member.sex ?? 0),
    );
    this.tellApplications();
    App.dispatch(Events.guildPostChanged, { rid, nowPost: job, oldPost: former });
  }

  // Applicants

  getPlayerApplyList(): PlayerInfo[] {
    return ordered(this.#applicants.values(), each => [online(each), -each.ability, each.rid!]);
  }
  hasPlayerApply(): boolean {
    const isOfficer = !!this.selfInfo && this.selfInfo.partyJob <= Job.VICE_LEADER;
    return this.party.isInParty && !!this.partyInfo && isOfficer && this.#applicants.size > 0;
  }

  setApplicants(players: readonly Struct<'PlayerInfo'>[]): void {
    this.#applicants.clear();
    for (const player of players) this.#applicants.set(player.rid, new PlayerInfo(player));
  }

  tellApplications(): void {
    App.dispatch(Events.guildApplicantWaits, { isShowTip: this.hasPlayerApply() });
  }

  onApplyToParty(data: Struct<'PlayerPartyInfo'>): void {
    const applicant = new PlayerInfo(data);
    this.#applicants.set(data.rid, applicant);
    const { vipAutoAccept, abilityApplyNeed = 0 } = this.partyInfo ?? {};
    if (vipAutoAccept && applicant.ability >= abilityApplyNeed) this.party.autoVipPlayerApply();
    this.tellApplications();
    App.dispatch(Events.guildApplicantsChanged);
  }

  onApplyToPartyDel(rid: number): void {
    this.#applicants.delete(rid);
    this.tellApplications();
    App.dispatch(Events.guildApplicantsChanged);
  }

  // Changes of members and applicants

  #change(rid: number, write: (player: PlayerInfo) => void): void {
    for (const player of [this.#members.get(rid), this.#applicants.get(rid)]) if (player) write(player);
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
    if (this.partyInfo?.createRid === rid) this.partyInfo.createName = playerText(name);
    App.dispatch(Events.guildMemberName, { rid });
  }
  onNotifyIcon(rid: number, icon: number): void {
    const member = this.#members.get(rid);
    if (member) member.icon = icon;
    App.dispatch(Events.guildMemberPresence, { rid });
  }
  onNotifySex(rid: number, sex: number): void {
    const member = this.#members.get(rid);
    if (member) member.sex = sex;
    App.dispatch(Events.guildMemberPresence, { rid });
  }
}
