/*
 * Draws the ladder's main window from the data that `DuelKingCon` stores, and turns taps into
 * requests or other windows. `addUI` connects the buttons and requests the opponents once.
 * `update` draws everything and then requests the ranking, and the replies come back as events
 * that `command` answers by redrawing only the affected parts. The season's remaining time runs on
 * its own cycle of one second. Each opponent in the list is drawn by `DuelKingMainItemView`.
 */
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DAY_SECONDS, DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { renderPlayer, unloadPlayer, unrenderPlayer } from '#ui/common/figures';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { bindChallenges, countDown, showChallenges } from './challenges';
import { DuelKingCon, type KingInfo, Tab } from './DuelKingCon';
import type { DuelKingMainItemViewSkin, DuelKingMainViewSkin } from './skins';

/** Units for the remaining time of the season, while it is longer than a day: days and hours. */
const DAYS = ['天', '#小时'];
/** Units for the remaining time on the last day of the season: hours and minutes. */
const HOURS = ['天', '#小时', '##分'];
const FIGURE_SCALE = 0.5;
const SHOP = 11_001;
const SHOP_RED = 20_116;
const REFLASH_TASK = 'DuelKingMainView.reflashTime';

/** Coordinates of the opponents in pixels. */
const PLACES = [
  { x: 263, y: 0 },
  { x: 0, y: 110 },
  { x: 264, y: 247 },
  { x: 32, y: 395 },
  { x: 264, y: 522 },
];

/**
 * Merges with the class of the same name, so that the parts of the skin are typed as its members.
 * It adds nothing at run time.
 */
export interface DuelKingMainView extends PartsOf<typeof DuelKingMainViewSkin> {}

/**
 * Main window of the duel ladder. It shows five opponents, the player's grade, and the first player of the
 * ladder.
 */
export class DuelKingMainView extends PanelView {
  static override skin = 'DuelKingMainViewSkin';
  override commands = [
    Events.kingOpponentsKnown,
    Events.kingCountChanged,
    Events.kingRankingKnown,
    'ladderStandingChanged',
  ] as const;
  /** Time when the season ends, in seconds. */
  endTime = 0;

  protected override initUI(): void {
    // The layout has one place for each opponent, so `#showOpponents` must not pass more items
    // than `PLACES` has.
    this.enemyList.layout = new AbsoluteLayout(PLACES);
  }

  protected override addUI(): void {
    super.addUI();
    this.updateImage(this.bgImg, ConstD.getDuelBg('bg_1', true));
    bindChallenges(this, false);
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { content: rules() }));
    this.onTap(this.rankBtn, () => UI.in.openUI('DuelKingRankView'));
    this.onTap(this.recordBtn, () => UI.in.openUI('DuelKingRecordView'));
    this.onTap(this.rewardBtn, () => UI.in.openUI('DuelKingSettlementView'));
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    this.onTap(this.challengeBtn, this.#rise);
    // `challengeKing` checks the challenges that are left, the room in the bag and the scene
    // before it sends anything, so the tap needs no checks here.
    this.addL(this.enemyList, 'itemTap', ({ data }: DisplayEvent<ItemTap<KingInfo>>) =>
      DuelKingCon.in?.challengeKing(false, data.item.id ?? 0),
    );
    const ladder = DuelKingCon.in;
    // Requests the opponents here and not in `update`, so that they don't change while the player compares
    // them.
    ladder?.getKingList(false);
    // The check is passed without its object, so `ladder` goes along as the `this` that the method
    // needs.
    this.regRed(this.rewardBtn, Tab.ANY, ladder?.checkDuelKingAward, ladder, undefined, ...TAB_CORNER);
    this.bindItem(this.shopBtn, SHOP_RED);
  }

  protected override removeUI(): void {
    unrenderPlayer(this.leaderPic);
  }

  /**
   * Shows what is already known first, so the window isn't blank while the ranking is on its way.
   * The request belongs here and not in `command`: there, each reply would trigger the next
   * request.
   */
  override update(): void {
    const ladder = DuelKingCon.in;
    if (!ladder) return;
    this.#showStanding();
    this.#showLeader();
    showChallenges(this);
    this.#startSeason();
    this.#showOpponents();
    ladder.getKingRankList();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.kingCountChanged) showChallenges(this);
    else if (code === Events.kingRankingKnown) this.#showLeader();
    else {
      if (code === Events.kingOpponentsKnown) this.#showOpponents();
      // The reply with the opponents also carries the player's current rank, which `onGetKingList`
      // stores before it dispatches the event. The standing is therefore redrawn together with the
      // list.
      this.#showStanding();
    }
  }

  /**
   * If the player's rank is too low, `checkRise` has already shown the required rank. During the
   * cool down the window still opens, but `getKingList` sends nothing and `riseList` keeps the
   * previous reply.
   */
  #rise(): void {
    if (!DuelKingCon.in?.checkRise()) return;
    UI.in.openUI('DuelKingChallengeWindow');
    DuelKingCon.in.getKingList(true);
  }

  #showOpponents(): void {
    countDown(this, false, REFLASH_TASK);
    this.enemyList.collection = (DuelKingCon.in?.kingList ?? []).slice(0, PLACES.length);
  }

  /**
   * Requires that `DuelKingCon.in` exists.
   */
  #showStanding(): void {
    const ladder = DuelKingCon.in!;
    this.currentState = ladder.isMaxGuard ? 'king' : 'normal';
    // Subtracts the ranks above the grade even for a player below the last grade. If the grade
    // before the last one ends at 10, rank 60 is shown as 50, whereas `getRelaRank` would return
    // 60.
    this.rankTxt.text = ladder.relaRank;
    this.guardTxt.text = ladder.guardName;
    this.riseTxt.text = ladder.guardRiseInfo;
    this.guardImg.source = `icon_${ladder.myGuard?.res ?? ''}`;
  }

  #showLeader(): void {
    // Until the ranking arrives `rankList` is empty, so the defaults apply: no name and no figure.
    const { name = '', ability = 0, avatarId, weaponId, fashionId } = DuelKingCon.in?.rankList[0] ?? {};
    this.leaderName.text = name;
    // Without a leader the power stays blank instead of showing 0.
    this.leaderPower.text = name ? ability : '';
    if (avatarId) renderPlayer(this.leaderPic, FIGURE_SCALE, avatarId, weaponId, fashionId);
    else unloadPlayer(this.leaderPic);
  }

  // Season

  #startSeason(): void {
    this.#findEnd();
    // `update` can run again, so the task is removed before a new cycle is added. This comes
    // before the check of `endTime`, so that no old cycle goes on without an end time.
    this.removeTask(this.hashCode);
    if (!this.endTime) return;
    this.#showSeason();
    this.addCycle(SECOND, this.#showSeason);
  }

  #findEnd(): void {
    const cycleId = Data.getSystemParam('KING_AWARD_TIME') ?? 0;
    // Converts milliseconds to seconds, the unit of `endTime`.
    this.endTime = CronUtils.instance.getDefaultNextStartTime(cycleId) / SECOND;
  }

  #showSeason(): void {
    // Whole seconds, rounded down and never negative: 59.7 seconds left count as 59.
    const left = Math.max(0, Math.trunc(this.endTime - DateUtils.serverNow / SECOND));
    // Exactly one day left already uses the units of the last day.
    this.timeTxt.text = DateUtils.formatTimespan(left, left > DAY_SECONDS ? DAYS : HOURS);
    // At 0 the next end is looked up. This tick still shows 0, and the next one counts down to the
    // new end.
    if (!left) this.#findEnd();
  }
}

/** Returns the rules. If the message is missing, `getPHE` returns its key, which isn't shown. */
const rules = () => {
  const text = Msg.getPHE('duel_king_ruler');
  return text === 'duel_king_ruler' ? '' : text;
};

export interface DuelKingMainItemView extends PartsOf<typeof DuelKingMainItemViewSkin> {}

export class DuelKingMainItemView extends ItemView<KingInfo> {
  static override skin = 'DuelKingMainItemViewSkin';

  /**
   * False if the avatar ID is missing or 0.
   */
  protected get hasFigure(): boolean {
    return !!this.data?.avatarId;
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { rank = 0, ability = 0, name = '', avatarId, weaponId, fashionId } = data;
    // Shows the rank within the opponent's grade. Without the component, the rank in the whole
    // ladder is shown.
    this.rankTxt.text = DuelKingCon.in?.getRelaRank(rank) ?? rank;
    this.powerTxt.text = ability;
    this.nameTxt.text = name;
    if (this.hasFigure) renderPlayer(this.rolePic, FIGURE_SCALE, avatarId, weaponId, fashionId);
    else unloadPlayer(this.rolePic);
  }

  protected override removeUI(): void {
    unrenderPlayer(this.rolePic);
  }
}

// `challengeKing` closes the window by this name, so both must change together.
classes.register('DuelKingMainView', DuelKingMainView);
classes.register('DuelKingMainItemView', DuelKingMainItemView);
