/*
 * Shows the guild's name, leader, notice, members and experience, and leads to its other windows.
 * The buttons are wired once, with rights checked at the moment of the tap. Events then refresh as
 * little as they can: growth touches the level and the bar, a new notice only its text, and the
 * remaining changes the basic data. All the display methods read the guild through `#info`, and
 * leave the page as it is when the player has no guild.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import type { WindowName } from '#ui/registration/views';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { PartyBossManager } from '../beast/PartyBossManager';
import { Party, Red } from './Party';
import { Job } from './records';
import type { GuildHallStackViewSkin } from './skins';

/**
 * The red point of the shop button uses `RedManager.SHOP_TAG_2003`, which carries the same number.
 * Change the two together.
 */
const SHOP = 2003;
/** Codes of the red points on the buttons that open features of the guild. */
const FeatureRed = { TASKS: 20_505, CITY: 20_506, TOWER: 20_523, BEAST: 20_610 } as const;

/**
 * A lower number means a higher post, so the comparison covers the leader and the vice leader. A
 * player whose own record hasn't arrived counts as an ordinary member.
 */
const isOfficer = () => (Party.in?.selfInfo?.partyJob ?? Job.MEMBER) <= Job.VICE_LEADER;
/**
 * Returns a handler instead of opening the window at once, so it can be given directly to `onTap`.
 */
const open = (view: WindowName) => () => UI.in.openUI(view);

/**
 * Returns a function that opens a window. If the player is neither leader nor vice leader, the function shows a message
 * instead.
 */
const openIfAllowed = (view: WindowName) => () => {
  // Checked on every tap, not when the button is wired, so a promotion or demotion takes effect
  // while the page is open.
  if (isOfficer()) UI.in.openUI(view);
  else Prompt.msgId('party_modify_announce_no_permit');
};

export interface GuildHallStackView extends PartsOf<typeof GuildHallStackViewSkin> {}

/** Main page of the guild. Shows its data, and has buttons for all its features. */
export class GuildHallStackView extends StackViewBase {
  static override skin = 'GuildHallStackViewSkin';
  override commands = [
    Events.guildLoaded,
    Events.guildGrew,
    Events.guildMemberCame,
    Events.guildMemberGone,
    Events.guildMemberName,
    Events.guildPostChanged,
    Events.guildRenamed,
    Events.guildNoticeChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.applyBtn, openIfAllowed('GuildApplicationView'));
    this.onTap(this.noticeBtn, openIfAllowed('GuildModifyNoticeWindowView'));
    this.onTap(this.renameBtn, () => this.#rename());
    this.onTap(this.recruitBtn, () => Party.in?.partyRecruitAd());
    this.onTap(this.donateBtn, open('GuildDonateWindowView'));
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    this.onTap(this.memberBtn, open('GuildMemberListView'));
    this.onTap(this.listBtn, open('GuildListView'));
    this.onTap(this.taskBtn, open('GuildActivityMainView'));
    this.onTap(this.mapBtn, () => Party.in?.reqEnterPartyCity());
    this.onTap(this.warBtn, open('GuildBossView'));
    this.onTap(this.beastBtn, () => this.#openBeast());
    this.bindItem(this.applyBtn, Red.APPLICATION);
    this.bindItem(this.donateBtn, Red.DONATION);
    // Falls back to 0 if the red point for this shop isn't defined.
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_2003 ?? 0);
    this.bindItem(this.taskBtn, FeatureRed.TASKS);
    this.bindItem(this.mapBtn, FeatureRed.CITY);
    this.bindItem(this.warBtn, FeatureRed.TOWER);
    this.bindItem(this.beastBtn, FeatureRed.BEAST);
    this.regFunc(this.warBtn, Feature.GUILD_BOSSES);
  }

  /**
   * A missing own record also fails the test for officers, so both conditions hold in that case.
   * It stands first because it has a more exact message.
   */
  #rename(): void {
    const isRefused = refuses(
      [!Party.in?.selfInfo, 'party_self_not_in_party'],
      [!isOfficer(), 'party_operation_limit'],
    );
    if (!isRefused) UI.in.openUI('GuildModifyNameWindowView');
  }

  #openBeast(): void {
    // The window opens only if the current cycle has a boss. Otherwise the player gets a message.
    if (PartyBossManager.in?.getBossByCycle()) UI.in.openUI('GuildBeastView');
    else Prompt.msgId('party_boss_not_open');
  }

  protected override onShow(): void {
    // `onShow` can come before the page is ready, when there may be no notice to scroll yet.
    if (this.isReady) this.noticeGroup.scrollV = 0;
  }

  override update(): void {
    this.#showBase();
    this.#showLevel();
  }

  /**
   * The last branch takes the events about members, posts and names, so an event added to
   * `commands` without a branch of its own refreshes the basic data.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.guildLoaded) this.update();
    else if (code === Events.guildGrew) this.#showLevel();
    else if (code === Events.guildNoticeChanged) this.#showNotice();
    else this.#showBase();
  }

  /**
   * Undefined outside a guild, even if `Party` still holds data of one. That is why every method
   * below checks it first.
   */
  get #info() {
    return Party.in?.isInParty ? Party.in.partyInfo : undefined;
  }

  #showBase(): void {
    const info = this.#info;
    if (!info) return;
    this.leaderTxt.text = info.createName;
    this.nameTxt.text = info.name;
    this.#showNumbers();
    this.#showNotice();
  }

  /**
   * Called for the basic data and for the level alike: members coming or going change the count,
   * and growth changes the level.
   */
  #showNumbers(): void {
    const info = this.#info;
    if (!info) return;
    this.levelTxt.text = Msg.getPHE('common_level_desc_1', info.level);
    this.memberTxt.text = `${info.curNum}/${info.maxNum}`;
  }

  #showNotice(): void {
    if (this.#info) this.noticeTxt.markup = this.#info.announcement;
  }

  /**
   * Below the highest level the bar runs from 0 to the experience needed, so 300 of 1000 fills
   * three tenths. At the highest level there is no next goal, and 1 of 1 shows a full bar with a
   * fixed text.
   */
  #showLevel(): void {
    const info = this.#info;
    if (!info) return;
    this.#showNumbers();
    const need = info.getMaxExp(info.level);
    const isFull = info.level >= info.maxLevel;
    const text = isFull
      ? Msg.getContent('party_exp_full')
      : `${CurrencyConstD.formatMoney(info.exp)}/${CurrencyConstD.formatMoney(need)}`;
    // Replaces the bar's own label with the finished text. The function holds the text of this
    // call, so it has to be set again whenever the numbers change.
    this.expBar.labelFunction = () => text;
    this.expBar.maximum = isFull ? 1 : need;
    this.expBar.value = isFull ? 1 : info.exp;
  }
}

classes.register('GuildHallStackView', GuildHallStackView);
