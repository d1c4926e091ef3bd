/*
 * Sends the guild requests that depend on rank, and applies the answers to the client's copy of
 * the guild. Request methods check on the client whether the guild is open, the player's rank or
 * the price, show a message if something forbids the action, and otherwise call `owner.hall` or
 * `party.addParty`. Except for some messages, they change nothing locally: the `on...` methods
 * write the new values into the shared `partyInfo` and then dispatch the events declared below.
 * Ranks are numbers where lower means higher, so `partyJob > Job.VICE_LEADER` means anyone below a
 * deputy.
 */
import { Channel } from '#data/ChatConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { playerText } from '#framework/messages/playerText';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { Utils } from '#platform/core/Utils';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { payAgreed } from '#ui/common/pay';
import { UI } from '#ui/UI';
import { actions, LEAVE, menuOf } from './memberMenu';
import { PartyPart } from './PartyPart';
import { Job, type PartyInfo, type PlayerPartyInfo } from './records';

/**
 * These events carry no data. Listeners read the new values from `partyInfo`, so a handler must
 * change it before it dispatches.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildNoticeChanged]: undefined;
    [Events.guildTermsChanged]: undefined;
    [Events.guildRenamed]: undefined;
  }
}

/** Part of `Party` for actions that require a certain guild rank. */
export class PartyOffice extends PartyPart {
  // Invitations and applications

  /** Unused in this project, but kept for extensions. */
  inviteInParty(playerName: string): void {
    const { partyInfo } = this;
    const own = this.party.getMemberInfoByName(this.owner.name);
    const isMember = this.party.isInParty && !!partyInfo && !!own;
    // `isMember` is false if `own` is missing, so after this line `own!` can't be undefined. The
    // second `!partyInfo` only narrows the type.
    if (refuses([!isMember, 'party_self_not_in_party']) || !partyInfo) return;
    if (refuses([own!.partyJob > Job.VICE_LEADER, 'party_player_invite_limit']) || !this.isOpen()) return;
    Prompt.msgId('party_invite_msg_has_send');
    this.party.addParty(partyInfo.name, playerName);
  }

  agreePartyApply(applicant: PlayerInfo): void {
    const { partyInfo } = this;
    const { selfInfo } = this.party;
    if (refuses([!this.party.isInParty || !partyInfo, 'party_self_not_in_party'])) return;
    if (!selfInfo || !partyInfo) return;
    if (refuses([selfInfo.partyJob > Job.VICE_LEADER, 'party_agree_in_party_not_permit'])) return;
    // The same call also invites and applies. With the own guild's name and an applicant's name,
    // it accepts the application.
    this.party.addParty(partyInfo.name, applicant.name);
  }

  refuseApplyToParty(playerName: string): void {
    if (!this.isOpen()) return;
    this.owner.hall.refuseApplyToParty(playerName);
  }

  /**
   * `kind` is 1 to accept all applicants, 2 to refuse them. Unused in this project, but kept for extensions.
   */
  operatePlayerApply(kind: number): void {
    const { partyInfo } = this;
    if (!partyInfo) return;
    const applicants = this.party.getPlayerApplyList();
    // The message doesn't end the method, but with an empty list the loop below does nothing.
    if (!applicants.length)
      Prompt.msgId(
        kind === 2 ? 'party_ignore_all_no_player_apply_tip' : 'party_agree_all_no_player_apply_tip',
      );
    for (const { name } of applicants) {
      if (kind === 1) this.party.addParty(partyInfo.name, name);
      else if (kind === 2) this.refuseApplyToParty(name);
    }
  }

  /** Accepts all applicants whose power is at least the minimum that the guild requires. */
  autoVipPlayerApply(): void {
    const { partyInfo } = this;
    // If automatic acceptance is off, the method ends before `refuses` is called, so the player
    // sees no message about missing rights.
    if (!partyInfo?.vipAutoAccept || refuses([!this.party.isOfficer, 'party_auto_permission_denied'])) return;
    for (const { name, ability } of this.party.getPlayerApplyList())
      if (ability >= partyInfo.abilityApplyNeed) this.party.addParty(partyInfo.name, name);
  }

  changeVipAuto(isOn: boolean): void {
    if (!this.isOpen() || refuses([!this.party.isOfficer, 'party_no_authority_modify'])) return;
    this.owner.hall.changeVipAuto(isOn);
  }
  changePartyAbilityNeed(ability: number): void {
    if (this.isOpen()) this.owner.hall.changePartyAbilityNeed(ability);
  }

  // Actions of leaders and members

  changePartyAnnouncement(text: string): void {
    if (!this.isOpen()) return;
    // This only sends the text. `partyInfo.announcement` keeps the old one until
    // `onChangePartyAnnouncement` is called.
    this.owner.hall.changePartyAnnouncement(text);
    Prompt.msgId('party_change_announcement_succ_tip');
  }

  changePartyName(name: string): void {
    if (!this.isOpen()) return;
    // The price is the second entry of `money`. If the parameter is missing, both numbers fall
    // back to 0.
    const { moneyType = 0, num = 0 } = Data.getSystemParam('PARTY_CHANGE_NAME_COST')?.money?.[1] ?? {};
    // Inside this method, this constant hides the imported function `isRefused`, which the answers
    // below use.
    const isRefused = refuses(
      [!name, 'guild_name_empty'],
      [!Utils.checkSpecialChar(name), 'sys_role_name_illegal'],
      [!this.owner.checkCurrencyEnough(moneyType, num), 'common_currency_not_enough'],
    );
    if (!isRefused) payAgreed(this.party, { moneyType, num }, () => this.owner.hall.changePartyName(name));
  }

  changePartyJob(rid: number, job: number): void {
    if (!this.isOpen()) return;
    const max = this.party.getPartyBaseData(this.party.level)?.viceleaderNum ?? 0;
    // The limit only counts when appointing a deputy; demotions and handing over the leadership
    // pass. With a limit of 1 and one deputy, 1 >= 1 refuses the next. Without data for the
    // guild's level, the limit is 0 and nobody can be appointed.
    const isFull = job === Job.VICE_LEADER && this.party.getViceLeaderNum() >= max;
    if (!refuses([isFull, 'party_viceleader_num_exceed'])) this.owner.hall.changePartyJob(rid, job);
  }

  /**
   * The actor must be the leader or a deputy and rank strictly above the target. A deputy (1) can
   * expel an elite (2), but not another deputy, because 1 >= 1. If either member is missing, the
   * result is false without a message, even with `prompt`.
   */
  isCanExpelMember(
    actor: PlayerPartyInfo | undefined,
    target: PlayerPartyInfo | undefined,
    prompt = true,
  ): boolean {
    if (!actor || !target) return false;
    let reason = '';
    if (actor.partyJob > Job.VICE_LEADER) reason = 'party_not_permit';
    else if (actor.rid === target.rid) reason = 'party_not_permit_remove_self';
    else if (actor.partyJob >= target.partyJob) reason = 'party_not_permit';
    if (reason && prompt) Prompt.msgId(reason);
    return !reason;
  }

  expelParty(member: PlayerPartyInfo): void {
    // Refuses silently, because `prompt` is false. The check also keeps out the player's own
    // record, with whose name `delParty` would mean leaving the guild.
    if (this.isOpen() && this.isCanExpelMember(this.party.selfInfo, member, false))
      this.owner.hall.delParty(member.name);
  }

  exitParty(): void {
    // Doesn't check whether the player is the leader. `menuHandler` does this before it asks the
    // question.
    if (this.isOpen()) this.owner.hall.delParty(this.owner.name);
  }

  /** Unused in this project, but kept for extensions. */
  disbandParty(): void {
    if (this.isOpen() && !refuses([!this.party.isPartyLeader, 'party_disband_not_permit']))
      this.owner.hall.disbandParty();
  }

  partyRecruitAd(): void {
    const own = this.isOpen() && this.party.selfInfo;
    if (own && !refuses([own.partyJob > Job.VICE_LEADER, 'party_operation_limit']))
      this.owner.hall.partyRecruitAd();
  }

  /**
   * Returns the labels of the actions that are possible with a member. Unused in this project, but kept for
   * extensions.
   */
  getMenus(member: PlayerPartyInfo): string[] {
    return menuOf(this.party.selfInfo, member).map(key => Msg.getContent(key));
  }

  /**
   * Asks the player, and then does an action. `code` is 1 to make the member leader, 2 to demote, 3 to appoint as vice
   * leader, 4 to expel, 5 to leave the guild.
   */
  menuHandler(code: number, member?: PlayerPartyInfo): void {
    const action = actions[code];
    // An action with a menu label is about another member and can't run without one. Leaving has
    // no label and its `run` ignores the second argument, which is why `member!` below may be
    // undefined there.
    if (!action || (action.menu && !member)) return;
    if (code === LEAVE && refuses([this.party.isPartyLeader, 'party_quit_tip'])) return;
    const question = Msg.getPHE(action.question, playerText(member?.name));
    // The action's own checks, such as the limit of deputies, only run after the confirmation, on
    // the state at that time.
    Prompt.confirm(question, null, null, () => action.run(this.party, member!), null, this);
  }

  // Answers

  onChangePartyAnnouncement(announcement: string): void {
    const { partyInfo } = this;
    if (!partyInfo) return;
    // Escaped before it is stored, because the same string is also shown in the chat.
    partyInfo.announcement = playerText(announcement);
    // The answer doesn't tell who changed the text, so the line appears under the leader's name.
    use('ChatCon')?.onSendMsg(Channel.GUILD, partyInfo.createName, partyInfo.announcement);
    App.dispatch(Events.guildNoticeChanged);
  }

  onChangePartyAbilityNeed(abilityApplyNeed: number): void {
    this.#changeTerms({ abilityApplyNeed });
  }
  onChangeVipAuto(vipAutoAccept: boolean): void {
    this.#changeTerms({ vipAutoAccept });
  }
  #changeTerms(terms: Partial<PartyInfo>): void {
    if (!this.partyInfo) return;
    // Overwrites just the fields in `terms`, so a change of the minimum power leaves
    // `vipAutoAccept` as it is, and the other way round.
    Object.assign(this.partyInfo, terms);
    App.dispatch(Events.guildTermsChanged);
  }

  onChangePartyName(_name: string, ret: number): void {
    // Only closes the window, which stays open after a refusal. The new name arrives separately
    // through `onPartyNameChanged`, which all members get.
    if (!isRefused(ret)) UI.in.closeUI('GuildModifyNameWindowView');
  }
  onPartyNameChanged(name: string): void {
    if (this.partyInfo) this.partyInfo.name = playerText(name);
    App.dispatch(Events.guildRenamed);
  }
  onPartyRecruitAd(ret: number): void {
    if (!isRefused(ret)) Prompt.msgId('party_invite_msg_has_send');
  }
}
