/*
 * Fills the profile window from one of two sources: the record in `#other`, or `Player.in` if
 * there is none. `onOpen` makes that choice, and the drawing methods follow it. `update` redraws
 * everything, while `command` redraws just the section that an event affects. Buttons, tabs and
 * follower icons come from the tables `ACTIONS`, `PAGES` and `FOLLOWERS`, whose functions get
 * `#other` and decide what is visible.
 */
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { StarUtils } from '#data/StarUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Animator } from '#platform/engine/animation/Animator';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { RenderUtils } from '#platform/views/RenderUtils';
import type { OtherPlayer } from '#player/answers/otherPlayers';
import { Player } from '#player/Player';
import { PlayerStruct } from '#player/profiles/PlayerStruct';
import { VipManager } from '#player/vip/VipManager';
import { CommonUtils } from '#ui/CommonUtils';
import { DialogView } from '#ui/DialogView';
import { FontMerge } from '#ui/FontMerge';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { avatarHead } from '#ui/widgets/icons/heads';
import { show } from '#ui/widgets/show';
import { FriendCon } from '../friends/FriendCon';
import { ACTIONS, type ActionName } from './playerActions';
import { type Companion, FOLLOWERS, PAGES, type Page } from './playerPages';
import { type PlayerInfoWindowViewSkin, slotPlaces, TABS } from './skins';

const SCALE = 0.7;
/**
 * The keys are also the names of the button parts, as `this[name]` shows, so a new action needs a
 * part of the same name in the skin. The cast is needed because `Object.keys` returns plain
 * strings.
 */
const BUTTONS = Object.keys(ACTIONS) as ActionName[];

/**
 * Merges with the class below, which gives `this` the types of the skin's parts. It creates
 * nothing at runtime.
 */
export interface PlayerInfoWindowView extends PartsOf<typeof PlayerInfoWindowViewSkin> {}

/**
 * Window with the profile of the player or of another player. The player's own profile has buttons for
 * settings. Other profiles have buttons such as "follow" and "chat".
 */
export class PlayerInfoWindowView extends DialogView<OtherPlayer> {
  static override skin = 'PlayerInfoWindowViewSkin';
  /**
   * `command` handles these events. One without its own branch there ends in the last `else` and
   * redraws only the labels for following and blocking.
   */
  override commands = [
    Events.followsChanged,
    Events.followersChanged,
    Events.blocksChanged,
    Events.otherPlayerKnown,
    Events.iconChanged,
    Events.nameChanged,
    Events.functionsSynced,
    Events.functionOpened,
    Events.functionClosed,
  ];

  /** Data of the other player. Undefined if the window shows the player's own profile. */
  #other: PlayerStruct | undefined;
  /**
   * Kept between pages, because `playAnimatorUrl` takes the previous animator and returns the one
   * to keep.
   */
  #animator: Animator | undefined;
  readonly #effect = new EffectSlot();

  protected override onOpen(): void {
    this.#other = this.params && new PlayerStruct(this.params.playerStruct);
  }

  protected override initUI(): void {
    this.starList.layout = new GridLayout({ columns: 7, gap: -6 });
    this.infoIcon?.set_isGrayEnable(false);
  }

  protected override addUI(): void {
    super.addUI();
    // Reads `#other` at the moment of the tap, not when the listener is added.
    for (const name of BUTTONS) this.onTap(this[name], () => ACTIONS[name].run(this.#other));
    this.onTap(this.copyNameBtn, this.#copyName);
    // Selected before the listener is added, so a change event sent during this assignment doesn't
    // reach `#showPage`. `update` draws the first page.
    this.tabBar.selectedIndex = 0;
    this.addL(this.tabBar, 'change', this.#showPage);
  }

  override update(): void {
    this.currentState = this.#other ? 'others_state' : 'self_state';
    this.updateImage(this.bg, ConstD.getFriendBg());
    for (const name of BUTTONS) {
      const { isShown } = ACTIONS[name];
      show(this[name], !isShown || isShown(this.#other));
    }
    this.#showPlayer();
    // Must follow the loop above. `vipBtn` and `svipBtn` have no `isShown`, so the loop shows
    // both, and `#showRanks` then hides the one that doesn't fit the VIP level.
    this.#showRanks();
    this.#showFollowers();
    this.#showIncome();
    this.#showTies();
    this.#showTabs();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.otherPlayerKnown) this.#onRecord(data);
    else if (code === Events.iconChanged || code === Events.nameChanged) this.#showPlayer();
    else if (
      code === Events.functionsSynced ||
      code === Events.functionOpened ||
      code === Events.functionClosed
    )
      this.#showTabs();
    else this.#showTies();
  }

  /**
   * Ignores records of anyone but the shown player, and ignores all of them in the player's own
   * profile. The existing `PlayerStruct` is refilled, not replaced.
   */
  #onRecord({ playerStruct }: OtherPlayer): void {
    if (!this.#other || playerStruct.master.rid !== this.#other.rid) return;
    this.#other.setData(playerStruct);
    this.update();
  }

  async #copyName(): Promise<void> {
    const name = this.nameTxt.text;
    if (name) Prompt.msgId((await CommonUtils.copyToClipboard(name)) ? 'name_copied' : 'name_not_copied');
  }

  #showPlayer(): void {
    const own = Player.in;
    const player = this.#other ?? own;
    if (!player) return;
    // An icon of 0 counts as not set and becomes 1. If no hero is found for the icon, the head of
    // the avatar is used.
    const head = use('LordCon')?.getHeroInfoById(player.icon || 1);
    const avatarId = this.#other ? this.#other.avatarId : own?.upAvatarId;
    this.headIcon.setHeadIcon(head ? ConstD.getLordHeadIconUrl(head.headPic) : avatarHead(avatarId));
    this.nameTxt.text = player.name;
    this.powerNumView.text = this.#other?.ability ?? own?.clientAbility ?? 0;
    this.levelTxt.text = String(player.level);
    this.partyTxt.text = player.partyName || Msg.getContent('common_nothing');
    show(this.mateGroup, !!player.mateRid);
    this.mateIcon.data = player.mateIcon;
    this.mateNameTxt.text = player.mateName ?? '';
  }

  /**
   * Shows the icons of the VIP level and the month card. An icon is grey if the shown player has no VIP level or no
   * month card. Grey icons can still be tapped.
   */
  #showRanks(): void {
    const { vipLevel = 0, monthCard_m = 0 } = this.#other ?? Player.in ?? {};
    const levels = VipManager.instance;
    const isSuper = !!levels?.isShowSvip(vipLevel);
    const [shown, hidden] = isSuper ? [this.svipBtn, this.vipBtn] : [this.vipBtn, this.svipBtn];
    show(hidden, false);
    shown.label = FontMerge.getKey(isSuper ? 'vip_8' : 'vip_5', levels?.getShowLevel(vipLevel) ?? 0);
    shown.filters = vipLevel > 0 ? null : FiltersUtils.GRAY_FILTER;
    this.monthCardBtn.filters = monthCard_m > 0 ? null : FiltersUtils.GRAY_FILTER;
  }

  #showFollowers(): void {
    for (const [name, tip, read] of FOLLOWERS) {
      const icon = this[name];
      const record = read(this.#other);
      show(icon, !!record);
      this.updateImage(icon, record?.headRes);
      // The tip is removed along with the companion, so a redraw can't leave the tip of an earlier
      // one on the icon.
      if (record) this.attachTip(icon, tip, record);
      else this.detachTip(icon);
    }
  }

  /**
   * Shows how much experience and money the player gets per minute in the next stage, and the player's bonuses for
   * both.
   */
  #showIncome(): void {
    const { ExpPreHour = 0, moneyPreHour = 0 } = Player.in?.stageHelp?.nextRoundCfg ?? {};
    const card = use('Welfarehall')?.monthCardInfo;
    const talents = use('TalentCon');
    // Rounds to six decimals first, because a sum such as 0.1 + 0.2 isn't exact.
    const percent = (ofCard = 0, ofTalents = 0) =>
      Math.floor(Number((100 * (ofCard + ofTalents)).toFixed(6)));
    this.expTxt.text = Msg.getPHE('comm_num_min', ExpPreHour);
    this.moneyTxt.text = Msg.getPHE('comm_num_min', moneyPreHour);
    // A missing card or talent rate counts as 0. With a card rate of 0.29 alone, 100 * 0.29 gives
    // 28.999999999999996; `toFixed(6)` turns that into 29 before `Math.floor` could make it 28.
    this.expRateTxt.text = Msg.getPHE('comm_exp_rate', percent(card?.realAddExp, talents?.totalExpRate));
    this.moneyRateTxt.text = Msg.getPHE(
      'comm_money_rate',
      percent(card?.realAddCoin, talents?.totalGoldRate),
    );
  }

  #showTies(): void {
    const friends = FriendCon.in;
    if (!this.#other || !friends) return;
    const { rid = 0 } = this.#other;
    // Uses the same test as the button's action in `ACTIONS`, so the label names what a tap will
    // do.
    this.followBtn.label = Msg.getContent(
      friends.isInFollow(rid) ? 'friend_cancel_follow_btn' : 'friend_follow_btn',
    );
    this.blackListBtn.label = Msg.getContent(
      friends.isInBlock(rid) ? 'friend_cancel_black_list_btn' : 'friend_black_list_btn',
    );
  }

  /** Shows the tabs that have a page. Keeps the selected tab if it still exists. */
  #showTabs(): void {
    const { tabBar } = this;
    // Read before the collection is replaced. `indexOf` finds the tab because `filter` keeps the
    // same objects from `TABS`. If the second of three tabs goes while the third is selected, the
    // index becomes 1; if the selected tab itself goes, -1 becomes 0.
    const chosen = tabBar.selectedItem;
    const tabs = TABS.filter(({ tFuncId }) => PAGES[tFuncId](this.#other));
    tabBar.collection = tabs;
    tabBar.selectedIndex = Math.max(0, tabs.indexOf(chosen));
    // Called even if the index stays the same, because the content of the page may have changed.
    this.#showPage();
  }

  #showPage(): void {
    const page = PAGES[this.tabBar.selectedItem.tFuncId](this.#other);
    if (!page) return;
    const { equipList } = this;
    const { slots, companion } = page;
    // The list must be empty while its row class changes, because the new class can't show the old data.
    equipList.collection = [];
    // Soldier and war spirit pages have no slots, so their list stays empty.
    if (slots) {
      equipList.layout = new AbsoluteLayout(slotPlaces(slots.records.length));
      equipList.itemRenderer = slots.renderer;
      equipList.itemRendererSkinName = slots.skin;
      equipList.collection = slots.records;
    }
    this.infoGroup.visible = !!companion;
    if (companion) this.#showCompanion(companion);
    this.#showFigure(page);
  }

  #showCompanion({ record, level, ability, stars = 0 }: Companion): void {
    // Removes the red point that the companion has in its own window.
    record.redPointType = undefined;
    if (this.infoIcon) this.infoIcon.data = record;
    this.qualityView.quality = record.quality;
    this.infoNameTxt.markup = ColorUtils.getTipsTextByQuality(record.name, record.quality);
    this.infoLevelTxt.text = Msg.getPHE('common_level_desc', level);
    this.infoPowerTxt.text = String(ability);
    this.infoDescTxt.text = record.heroCfg?.intro ?? '';
    // War spirits have no `stars`, so the default of 0 hides the list.
    show(this.starList, stars > 0);
    StarUtils.setStarData(this.starList, stars, 1, stars);
  }

  /**
   * Unloads the old figure first, because all tabs share one holder. The readers in `PAGES` supply
   * at most one kind of look: `hero` for equipment, `figure` for a companion or a fighting spirit,
   * and `effect` for a spirit that isn't fighting.
   */
  #showFigure({ hero, figure, effect }: Page): void {
    const holder = this.effect;
    CommonUtils.unloadPlayer(holder);
    this.#animator?.unload();
    holder.scaleX = holder.scaleY = SCALE;
    if (hero) CommonUtils.renderPlayer(holder, SCALE, ...hero);
    if (figure) {
      const { res, action } = figure;
      const root = ConstD.getAnimatorUrl();
      this.#animator = RenderUtils.playAnimatorUrl(holder, this.#animator, res, res, action, root, true);
    }
    this.#effect.show(holder, ConstD.getSkillEffectUrl(effect), effect && 'idle');
  }

  /**
   * Releases what `#showFigure` put into the holder. The fields are cleared last, because
   * `#animator` is still needed for `destroy`.
   */
  protected override removeUI(): void {
    CommonUtils.unrenderPlayer(this.effect);
    this.#animator?.destroy();
    this.#effect.dispose();
    this.#animator = this.#other = undefined;
  }
}

classes.register('PlayerInfoWindowView', PlayerInfoWindowView);
