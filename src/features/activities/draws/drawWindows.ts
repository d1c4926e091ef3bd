/*
 * Fills five dialogs around drawing with data that `SeekTreasure`, `DrawInfo` and `TimeLimitCon`
 * own; the dialogs read it anew in `update` and keep no copies. Three of them get a pool ID as
 * their parameter, one gets the `DrawInfo` itself, and one a ranking ID. Taps that claim something
 * go through `SeekTreasure`, which sends the request to the server. The dialogs don't change any
 * state at the tap: the events in `commands` tell them when there is something new to show or when
 * to close.
 */
import { Claim } from '#data/Claims';
import { enoughColor } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { DialogView } from '#ui/DialogView';
import { FontMerge } from '#ui/FontMerge';
import { TabSwitch } from '#ui/TabSwitch';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { SCORE_RED } from '../ranks/pointRewards';
import { RankActivityStackView2 } from '../ranks/RankActivityStackView';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import type { DrawInfo } from './DrawInfo';
import { BAG_RED, RECRUIT_RANKING, SeekTreasure } from './SeekTreasure';
import type {
  LotteryPopupWindowSkin,
  RevelationRankViewSkin,
  SeekAltarBagWindowSkin,
  SeekTreasureLogViewSkin,
  SeekTreasurePreviewSkin,
} from './skins';

/** Number of entries of the log that the window shows. */
const LOG_LINES = 50;

interface OfPool {
  /** ID of the pool. */
  readonly id: number;
}

export interface SeekTreasurePreview extends PartsOf<typeof SeekTreasurePreviewSkin> {}

/** Window with the possible prizes of a pool. */
export class SeekTreasurePreview extends DialogView<OfPool> {
  static override skin = 'SeekTreasurePreviewSkin';
  override autoClose = true;

  protected override initUI(): void {
    listNamedRewards(this.itemList, 4);
  }

  override update(): void {
    // Without a parameter, the lookup uses ID 0. If no pool has the ID, the collection is
    // undefined.
    this.itemList.collection = SeekTreasure.in?.getInfoById(this.params?.id ?? 0)?.showItems;
    this.itemList.scrollV = 0;
  }
}

export interface SeekTreasureLogView extends PartsOf<typeof SeekTreasureLogViewSkin> {}

/** Window with the log of prizes that players have drawn from a pool. */
export class SeekTreasureLogView extends DialogView<OfPool> {
  static override skin = 'SeekTreasureLogViewSkin';
  override autoClose = true;
  /**
   * The event carries no pool ID, so it also arrives when the log of another pool has grown.
   */
  override commands = [Events.drawLogChanged];

  override update(): void {
    const lines = SeekTreasure.in?.getInfoById(this.params?.id ?? 0)?.getLogMsg(LOG_LINES);
    this.logTxt.runs = lines ?? [];
    // Covers both cases without lines: an unknown pool, where `lines` is undefined, and an empty
    // log.
    this.emptyTxt.visible = !lines?.length;
  }
}

export interface LotteryPopupWindow extends PartsOf<typeof LotteryPopupWindowSkin> {}

/** Offers ten draws after the player's first draws, and shows the number of draws until the guaranteed prize. */
export class LotteryPopupWindow extends DialogView<DrawInfo> {
  static override skin = 'LotteryPopupWindowSkin';
  override centerOffsetV = 0;
  /**
   * `SeekTreasure` raises this event right after it has sent a paid draw, without waiting for the
   * answer. A free draw doesn't raise it.
   */
  override commands = [Events.drawPaid];
  readonly #hand = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.closeBtn, 'tap', this.close);
    this.addL(this.rechargeBtn, 'tap', () => PlatformUtils.openPay());
  }

  override update(): void {
    const pool = this.params;
    if (!pool) return;
    // Counts down with the draws that the server has reported: if `num` is 50 and `specialDrawNum`
    // is 10, the text says 40.
    this.countTxt.text = FontMerge.getKey('lottery_1', (pool.special.num ?? 0) - pool.specialDrawNum);
    this.specialItem.data = pool.specialItem;
    // Further draws lead to the second reward for the recruiting score.
    this.exchangeItem.data = SeekTreasure.in?.rankTargetRewardInfoArr[1]?.rewardItems[0];
    // Kind 2 stands for ten draws.
    this.offer.setOffer(pool, 2);
    this.#hand.show(this.effectContainer, ConstD.getUIEffect('yindao_shou/'), 'xiaoshouzhi');
  }

  override command(): void {
    this.close();
  }

  protected override removeUI(): void {
    this.#hand.dispose();
  }
}

export interface SeekAltarBagWindow extends PartsOf<typeof SeekAltarBagWindowSkin> {}

/** Window with the storage of an altar, which keeps the prizes until the player moves them to the bag. */
export class SeekAltarBagWindow extends DialogView<OfPool & { readonly altarType: number }> {
  static override skin = 'SeekAltarBagWindowSkin';
  override commands = [Events.drawBagChanged];

  get #pool(): DrawInfo | undefined {
    return SeekTreasure.in?.getInfoById(this.params?.id ?? 0);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.takeAllBtn, this.takeAllItems);
  }

  /**
   * Only sends the request. The items stay in the list until the server's answer changes the
   * storage and raises `drawBagChanged`, which brings the window up to date.
   */
  takeAllItems(): void {
    const { bagIndex = 0 } = this.#pool ?? {};
    const draws = SeekTreasure.in;
    // An empty storage is handled here because `putItemsInBag` silently ignores it. That method
    // also checks that `bagIndex` is above 0, so the fallback value 0 never reaches the server.
    if (draws?.getBagItems(bagIndex).length) draws.putItemsInBag(bagIndex);
    else Prompt.msgId('time_limit_no_reward');
  }

  override update(): void {
    const pool = this.#pool;
    if (!pool) return;
    // Padded to pages of 30 places: 45 items give 60 places, and an empty storage gives 30.
    // Exactly 30 items also give 60, since a full last page is followed by an empty one.
    this.itemList.collection = SeekTreasure.in?.getBagItems(pool.bagIndex, true);
    this.itemList.scrollV = 0;
    // The check behind `BAG_RED` expects the type of the altar, not the pool ID, which is why the
    // window needs both as parameters.
    this.bindItem(this.takeAllBtn, BAG_RED, [this.params?.altarType]);
    this.regUI(this.takeAllBtn, `ZHSTCK-QBQCAN${pool.drawId}`);
    this.regGuide('SeekAltarBagWindow.takeAllItems', this.takeAllItems);
  }

  /**
   * Storages of all altars share this event, so changes to another altar's storage are skipped.
   */
  override command(...[, { bagIndex }]: Heard<this>): void {
    if (bagIndex === this.#pool?.bagIndex) this.update();
  }
}

export interface RevelationRankView extends PartsOf<typeof RevelationRankViewSkin> {}

/**
 * Window with the ranking by recruiting score, and the next reward for the player's score. The parameter can only be
 * `RECRUIT_RANKING`.
 */
export class RevelationRankView extends DialogView<number> {
  static override skin = 'RevelationRankViewSkin';
  override commands = [Events.pointRewardChanged, Events.pointsChanged];
  #switch!: TabSwitch;

  /**
   * Looks up the activity on each access. The result is undefined for any other ranking ID, or
   * while the group or its first activity is missing; `update` then leaves the window as it is.
   */
  get #ranking() {
    if ((this.params ?? RECRUIT_RANKING) !== RECRUIT_RANKING) return undefined;
    const group = TimeLimitCon.in?.getTimeLimitActivity(RECRUIT_RANKING);
    const entry = group?.getSubDataByActivityId(1);
    return group && entry ? { titleRes: group.titleRes ?? '', entry } : undefined;
  }

  protected override initUI(): void {
    this.#switch = new TabSwitch([RankActivityStackView2], this.viewStack);
  }

  protected override addUI(): void {
    super.addUI();
    // Sets the data first, because the page requests the ranking as soon as the page is selected.
    this.#switch.setData([this.#ranking?.entry]);
    this.#switch.selectedIndex = 0;
    this.addL(this.helpBtn, 'tap', () =>
      UI.in.openUI('IntroductionView', { skinName: `RevelationRankViewSkin_${this.#ranking?.titleRes}` }),
    );
    // The button also reacts while it is gray: `reqRecruitScoreReward` checks the status and shows
    // a message if the reward isn't ready.
    this.addL(this.getBtn, 'tap', () => {
      const draws = SeekTreasure.in;
      const target = draws?.getCurRewardInfo();
      if (target) draws?.reqRecruitScoreReward(target.id);
    });
  }

  override update(): void {
    const ranking = this.#ranking;
    if (!ranking) return;
    const { titleRes, entry } = ranking;
    this.#switch.setData([entry]);
    this.#switch.updateView(0);
    this.titleImg.source = `revelation_title_${titleRes}`;
    this.wordImg.source = `revelation_text_${titleRes}`;
    this.ruleTxt.markup = Msg.getPHE(`common_rule_RankActivityStackView_${titleRes}`);
    this.bindItem(this.getBtn, SCORE_RED);
    this.#showReward();
  }

  /**
   * Both events concern only the score and its rewards, so the ranking page and the titles aren't
   * set again.
   */
  override command(): void {
    this.#showReward();
  }

  /** Shows the player's score and the next reward for it. */
  #showReward(): void {
    // Gets the first unclaimed reward in the order of `sortNum`. Once all are claimed, it is the
    // last one, and `receivedImg` replaces the button.
    const target = SeekTreasure.in?.getCurRewardInfo();
    if (!target) return;
    const { curVal, integral, status, rewardItems } = target;
    // Reaching the threshold exactly is enough: a score of 100 for an `integral` of 100 gets the
    // color for a sufficient amount.
    const color = enoughColor(curVal >= integral);
    this.valueTxt.markup = Msg.getPHE('common_progress_5', curVal, integral, color);
    this.rewardItem.data = rewardItems[0];
    this.rewardItem.visible = !!rewardItems[0];
    this.getBtn.visible = status !== Claim.TAKEN;
    this.getBtn.filters = status === Claim.READY ? null : FiltersUtils.GRAY_FILTER;
    this.receivedImg.visible = status === Claim.TAKEN;
  }

  protected override removeUI(): void {
    // Undoes the selection made in `addUI`. The switch itself is kept until `onDestroy`, because
    // `initUI` creates it.
    this.#switch.selectedIndex = -1;
  }
  protected override onDestroy(): void {
    this.#switch.dispose();
    super.onDestroy();
  }
}

classes.register('SeekTreasurePreview', SeekTreasurePreview);
classes.register('SeekTreasureLogView', SeekTreasureLogView);
classes.register('LotteryPopupWindow', LotteryPopupWindow);
classes.register('SeekAltarBagWindow', SeekAltarBagWindow);
classes.register('RevelationRankView', RevelationRankView);
