/*
 * Fills a window with one row per guild member and keeps the rows current while it is open. Party
 * owns the member records; the window copies their sorted list into its own collection, which the
 * list control draws from. Events that add, remove or re-rank members refill the whole collection,
 * while a change to one member redraws just that row. A tap on a row's button reaches Party as a
 * code together with the row's member.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { showHead } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { LEAVE } from './memberMenu';
import { showOwnPost } from './ownPost';
import { Party } from './Party';
import { Job, type PlayerPartyInfo } from './records';
import type { GuildMemberListItemSkin, GuildMemberListViewSkin } from './skins';

export interface GuildMemberListView extends PartsOf<typeof GuildMemberListViewSkin> {}

/** Window with the members of the guild. Each row has buttons for what the player can do with the member. */
export class GuildMemberListView extends DialogView {
  static override skin = 'GuildMemberListViewSkin';
  override commands = [
    Events.guildPostChanged,
    Events.guildMemberCame,
    Events.guildMemberGone,
    Events.guildMemberPresence,
    Events.guildMemberLevel,
    Events.guildMemberPower,
    Events.guildMemberName,
    Events.partyIdChanged,
  ];
  readonly #members = new ListCollection<PlayerPartyInfo>();

  protected override initUI(): void {
    this.memberList.collection = this.#members;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.quitBtn, () => Party.in?.menuHandler(LEAVE));
  }

  override update(): void {
    this.#showAll();
    // The scroll position is reset here and not in #showAll, so that a refill after an event
    // doesn't send the player back to the top.
    this.memberList.scrollV = 0;
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.partyIdChanged) {
      if (!Party.in?.isInParty) this.close();
    } else if (
      code === Events.guildMemberPresence ||
      code === Events.guildMemberLevel ||
      code === Events.guildMemberPower ||
      code === Events.guildMemberName
    ) {
      // PartyMembers changes its records in place, so the object found here is the one already in
      // the collection. These events are also sent for applicants, who have no member record; then
      // nothing is redrawn.
      const member = Party.in?.getMemberInfoByRid(data.rid);
      if (member) this.#members.refreshItem(member);
    } else this.#showAll();
  }

  #showAll(): void {
    showOwnPost(this);
    this.#members.replaceAll(Party.in?.getMemberList());
  }
}

const OWN_COLOR = 0x0c690e;
const OTHER_COLOR = 0x86310c;

export interface GuildMemberListItem extends PartsOf<typeof GuildMemberListItemSkin> {}

export class GuildMemberListItem extends ItemView<PlayerPartyInfo> {
  static override skin = 'GuildMemberListItemSkin';

  protected override addUI(): void {
    super.addUI();
    for (const [index, button] of this.#buttons.entries()) {
      this.onTap(button, () => {
        // The member is read at the time of the tap, because the row's data can change after the
        // handlers are set. Index 3, the kick button, gives code 4.
        if (this.data) Party.in?.menuHandler(index + 1, this.data);
      });
    }
  }

  /** Buttons in the order of the codes for `menuHandler`. The first button has code 1. */
  get #buttons() {
    return [this.demiseBtn, this.demotionBtn, this.appointBtn, this.kickBtn];
  }

  override update(): void {
    const { data: member } = this;
    if (!member) return;
    const { name, rid, partyJob, donate, ability, grade = 0, level } = member;
    this.nameTxt.text = name;
    this.nameTxt.textColor = rid === Player.in?.rid ? OWN_COLOR : OTHER_COLOR;
    showHead(this.headIcon, member);
    this.postTxt.markup = ConstD.getPartyPost(partyJob);
    this.donateTxt.text = donate;
    this.abilityTxt.text = ability;
    this.onlineTxt.markup = member.offlineTimeDesc;
    this.levelTxt.text = grade
      ? Msg.getPHE('hero_grade_limit', grade, level)
      : Msg.getPHE('hero_level_lv_txt', level);
    this.#showButtons(member);
  }

  #showButtons({ rid, partyJob }: PlayerPartyInfo): void {
    const own = Party.in?.selfInfo;
    // On the player's own row, or while the own record is unknown, the player counts as a plain
    // member, so no button shows. Otherwise a leader gets demise and demotion for a vice leader,
    // and appoint and kick for lower posts. A vice leader gets only kick, and only for larger job
    // numbers, which mean lower posts.
    const job = own && own.rid !== rid ? own.partyJob : Job.MEMBER;
    const leads = job === Job.LEADER;
    const isVice = partyJob === Job.VICE_LEADER;
    show(this.demiseBtn, leads && isVice);
    show(this.demotionBtn, leads && isVice);
    show(this.appointBtn, leads && !isVice);
    show(this.kickBtn, (leads && !isVice) || (job === Job.VICE_LEADER && partyJob > Job.VICE_LEADER));
  }
}

classes.register('GuildMemberListView', GuildMemberListView);
classes.register('GuildMemberListItem', GuildMemberListItem);
