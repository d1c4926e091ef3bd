/*
 * Shows the places of a recharge ranking with their rewards, the player's own place and the
 * remaining time. Opening the window requests the ranking, and an event redraws the list when it
 * is known. If the window has opened by itself, it also changes the shared state of the activity's
 * icon for as long as it is open, so `onOpen` and `onClose` belong together.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { FunctionState } from '#player/functions/tables';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { Activity } from '../activityTypes';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { showOrLeave } from '../firstUnder';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { FeedbackData, FeedbackSubData } from './FeedbackData';
import type { DynamicFeedbackItemSkin, DynamicFeedbackViewSkin } from './skins';

/** Number of places that are shown with a medal. */
const MEDALS = 3;

interface Opened {
  readonly funcId: number;
  /**
   * Whether the window has opened automatically. In this case, the icon of the activity is hidden until the window
   * closes.
   */
  readonly dispatch?: boolean;
}

export interface DynamicFeedbackView extends PartsOf<typeof DynamicFeedbackViewSkin> {}

/** Window with the ranking of recharges on all servers, and the reward for each place. */
export class DynamicFeedbackView extends PanelView<Opened> {
  static override skin = 'DynamicFeedbackViewSkin';
  override commands = [Events.serverRankingKnown, Events.activitiesChanged];
  /** `funcId` of the activity whose icon is hidden. */
  #hiddenId = 0;

  /**
   * Several activities can share a `funcId`, so the type selects the right one.
   */
  get #entry(): TimeLimitSubData<FeedbackData> | undefined {
    const all = DynamicActivityCon.in?.getInfoArrByFuncId(this.params?.funcId ?? 0);
    return all?.find(({ type }) => type === Activity.FEEDBACK);
  }

  protected override onOpen(): void {
    const { params } = this;
    const entry = this.#entry;
    if (entry) DynamicActivityCon.in?.getFullSvrRanks(entry.mainActivityId);
    if (!params?.dispatch) return;
    // Kept apart from the parameters, so that `onClose` restores exactly the icon that was hidden
    // here. If the player has opened the window, this stays 0 and `onClose` changes nothing.
    this.#hiddenId = params.funcId;
    setIcon(params.funcId, FunctionState.HIDDEN);
  }

  protected override onClose(): void {
    const hiddenId = this.#hiddenId;
    this.#hiddenId = 0;
    // Shows the icon again. It stays hidden if the activity has ended while the window was open.
    if (hiddenId && NewFunction.openFuncMap.get(hiddenId) === FunctionState.HIDDEN)
      setIcon(hiddenId, FunctionState.OPEN);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, () => PlatformUtils.openPay());
    this.onTap(this.closeBtn, this.close);
  }

  override update(): void {
    const record = this.#entry?.data;
    if (!record) return;
    this.updateImage(this.titleImg, record.titleUrl);
    this.updateImage(this.bgImg, record.bgUrl);
    this.ruleTxt.markup = record.ruleText;
    this.#showTime();
    this.#showRanking();
  }

  /**
   * The only other event in `commands` is the one for a new ranking.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.activitiesChanged) showOrLeave(this, this.#entry);
    else this.#showRanking();
  }

  /**
   * Only redraws the ranking, so the timer and the images from `update` stay as they are.
   */
  #showRanking(): void {
    const record = this.#entry?.data;
    // The event can arrive before the window's parts are ready. `update` calls this method too, so
    // the ranking is shown then.
    if (!this.isReady || !record) return;
    this.itemList.collection = record.getList();
    const { myRank, totalRecharge } = record;
    // The place counts from 1 and is 0 without a place, so 0 must not count as a medal. The images
    // count from 0: place 1 uses `feedback_icon_0`. Place 4 is shown as a number.
    const hasMedal = myRank > 0 && myRank <= MEDALS;
    this.rankImg.visible = hasMedal;
    this.rankTxt.visible = !hasMedal;
    if (hasMedal) this.updateImage(this.rankImg, `feedback_icon_${myRank - 1}`);
    else this.rankTxt.text = myRank || Msg.getContent('un_rank');
    this.desctxt.text = Msg.getPHE('time_limit_feedback_total_desc', totalRecharge);
  }

  /**
   * Replaces its own timer on each run, so only one is active.
   */
  #showTime(): void {
    this.removeTask(this.hashCode);
    const record = this.#entry?.data;
    if (!record) return;
    // The time runs out before the activity ends: an hour before `endTime`, a `durationShowTime`
    // of 10 leaves 50 minutes. After that, the timer isn't renewed, and `getTimeText` returns the
    // stop text.
    if (record.getRemainTime() > 0) this.addCycle(1000, this.#showTime);
    this.timetxt.text = record.getTimeText();
  }
}

/**
 * Stores the state before sending the event, so that listeners that read the map find the new
 * state. `isFirst` and `special` are set only when the icon comes back.
 */
function setIcon(funcId: number, state: number): void {
  NewFunction.openFuncMap.set(funcId, state);
  const isBack = state === FunctionState.OPEN;
  App.dispatch(Events.functionStateChanged, { funcId, state, isFirst: isBack, special: isBack });
}

export interface DynamicFeedbackItemView extends PartsOf<typeof DynamicFeedbackItemSkin> {}

export class DynamicFeedbackItemView extends ItemView<FeedbackSubData> {
  static override skin = 'DynamicFeedbackItemSkin';

  override update(): void {
    // The images follow the position in the list, from 0, but the text shows `rank`, from 1. Both
    // agree as long as the configured ranks start at 1 and have no gaps, because `getList` sorts
    // by rank.
    const { data, itemIndex: index } = this;
    if (!data) return;
    const hasMedal = index < MEDALS;
    // The first four places have their own figures, and the first two have another pattern.
    this.updateImage(this.figureImg, `feedback_figure_${Math.min(index, 4)}`);
    this.updateImage(this.patternImg, index < 2 ? 'feedback_pattern_0' : 'feedback_pattern_1');
    this.rankImg.visible = hasMedal;
    this.rabkGrp.visible = !hasMedal;
    if (hasMedal) this.updateImage(this.rankImg, `feedback_icon_${index}`);
    this.rankTxt.text = data.rank;
    this.updateImage(this.rankTextImg, data.titleRes);
    this.itemList.collection = data.getDropList();
    this.descTxt.text = Msg.getPHE('first_recharge_recharge_num', data.total);
    // A place that nobody holds has empty names and a total of 0. It is still listed with its
    // reward, and these texts fill the gaps.
    this.serverTxt.text = data.regionName || Msg.getContent('time_limit_feedback_no_region');
    this.playerNameTxt.text = data.name || Msg.getContent('time_limit_feedback_no_player');
  }
}

classes.register('DynamicFeedbackView', DynamicFeedbackView);
classes.register('DynamicFeedbackItemView', DynamicFeedbackItemView);
