import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { EventWith, Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { formatCycleTimeStr } from '#ui/common/texts';
import { LinkUtils } from '#ui/links/LinkUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { SparseItems } from '../itemsOf';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import { placesOf, type RankActivity, type RankPlace, showHolder } from './rankPlaces';
import type { RankPageParts } from './skins';
import { WinnerFigure } from './WinnerFigure';

/** Activity whose ranking the page shows. */
export interface RankEntry {
  readonly mainActivityId: number;
  /** Position of the activity in its group, from 1. */
  readonly index: number | undefined;
  /** Server time in seconds when the activity ends. */
  readonly endTime: number | undefined;
  readonly data?: RankActivity;
}

/** `mainActivityId` and `index` of the activity in which the player exchanges points for items. */
const EXCHANGE = '1000:4';
/** Window that closes when a link opens `SeekTreasureView`, so that `SeekTreasureView` isn't covered. */
const COVERING = 'RevelationRankView';

export interface RankActivityStackView extends RankPageParts {
  /** Opens the window with surprise packs. Only some skins have this button. */
  readonly entryBtn?: Button;
  /** Opens the shop that exchanges points for items. Only some skins have this button. */
  readonly exchangeBtn?: Button;
}

/** Page of a ranking. Shows the figure of the winner, a list of the other places, and the remaining time. */
export class RankActivityStackView extends StackViewBase<RankEntry> {
  static override skin = 'RankActivityStackViewSkin';
  #figure: WinnerFigure | undefined;
  /** Name of the window that the link has opened. */
  #linked = '';
  override commands: (EventWith<{ type: number } | undefined> | typeof Events.windowClosed)[] = [
    Events.activityOwnValue,
    Events.activityRankOver,
    Events.activityRankList,
    Events.pointsChanged,
    Events.windowClosed,
  ];

  protected override initUI(): void {
    this.#figure = new WinnerFigure(this.rolePic);
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
    this.onTap(this.commonBtn, this.#followLink);
    this.addL(this.playerIcon, 'tap', this.lookAtFirst);
    if (this.entryBtn) this.addL(this.entryBtn, 'tap', () => UI.in.openUI('SurpriseTimeView'));
    if (this.exchangeBtn) this.addL(this.exchangeBtn, 'tap', () => UI.in.openUI('TimeLimitView', EXCHANGE));
  }

  protected override onShow(): void {
    if (this.viewData?.mainActivityId) this.request(this.viewData);
  }

  protected request({ mainActivityId, index }: RankEntry): void {
    if (!index) return;
    TimeLimitCon.in?.getShowRankList(mainActivityId, index);
    // The server doesn't answer this request for rankings from the game's tables.
    DynamicActivityCon.in?.getOperRankList(mainActivityId);
  }

  override update(): void {
    const activity = this.viewData?.data;
    if (!activity) return;
    this.updateImage(this.bgImg, this.pictureOf());
    this.showPlaces(activity);
    if (this.rankNameTxt) this.rankNameTxt.text = Msg.getPHE('time_limit_rank_label1', activity.bannerRes);
    this.dayNameTxt.text = this.themeOf(activity);
    this.#startCountdown();
    this.commonBtn.label = activity.linkName;
    show(this.commonBtn, !!activity.linkType);
    show(this.entryBtn, NewFunction.isShow(Feature.SURPRISE_OFFERS));
  }

  override command(...[code, event]: Heard<this>): void {
    const activity = this.viewData?.data;
    if (!activity) return;
    if (code === Events.windowClosed) {
      // The player returns from the link's window, probably with a higher value.
      if (event.className === this.#linked) this.onShow();
      return;
    }
    if ((event?.type ?? activity.type) !== activity.type) return;
    if (code === Events.activityRankOver) this.#startCountdown();
    else if (code === Events.activityRankList) this.showPlaces(activity);
    else this.showOwnValue(activity);
  }

  protected override onHide(): void {
    this.#figure?.release();
  }

  protected override removeUI(): void {
    this.#figure?.release();
  }

  protected pictureOf(): string {
    return ConstD.getCommonImg('co_bg_2');
  }

  protected themeOf({ bannerRes }: RankActivity): string {
    return Msg.getPHE('time_limit_rank_label2', bannerRes);
  }

  protected formatValue(value: number): string {
    return String(value);
  }

  protected rewardsOf({ config }: RankPlace): SparseItems {
    return config?.get_items() ?? [];
  }

  protected showPlaces(activity: RankActivity): void {
    const [first, ...others] = placesOf(activity);
    this.myRankNumTxt.text = activity.myRankStr;
    this.showOwnValue(activity);
    showHolder(this, first, activity.typeDesc, this.formatValue);
    const rewards = this.rewardsOf(first);
    this.firstItemList.collection = rewards;
    this.#figure?.show(first, rewards);
    this.noDataGroup.visible = !first.rid;
    this.itemList.collection = others;
  }

  protected showOwnValue({ myValueDesc, myValue }: RankActivity): void {
    if (this.myValueTxt) this.myValueTxt.markup = PHE.format(myValueDesc, [this.formatValue(myValue)]);
  }

  protected lookAtFirst(): void {
    const row = this.viewData?.data?.showListArr[0];
    if (row?.rid && row.rank === 1) Player.in?.getAnotherPlayerInfo(row.rid);
  }

  #followLink(): void {
    const { linkType = 0, linkProcess = '' } = this.viewData?.data ?? {};
    // Stored now, because the link may open another window next time, for example after the first recharge.
    this.#linked = LinkUtils.modifyCmd(linkProcess.split(':')[0]);
    LinkUtils.openTypeLink(linkType, linkProcess, linkProcess.includes('SeekTreasureView') ? [COVERING] : []);
  }

  get #secondsLeft(): number {
    const { endTime = 0, data } = this.viewData ?? {};
    return Math.max(0, endTime + (data?.flag ? data.showTime : 0) - DateUtils.serverNow / 1000);
  }

  #startCountdown(): void {
    this.removeTask(this.hashCode);
    if (this.#secondsLeft > 0) {
      this.addCycle(1000, this.#showTime);
      this.#showTime();
    } else this.remainingTimeTxt.text = Msg.getContent('activity_not_open');
  }

  #showTime(): void {
    this.remainingTimeTitleTxt.text = Msg.getContent(
      this.viewData?.data?.flag
        ? 'time_limit_rank_remaining_time_title_1'
        : 'time_limit_rank_remaining_time_title_0',
    );
    this.remainingTimeTxt.text = formatCycleTimeStr(this.#secondsLeft);
  }
}

/** Page of the ranking by recruiting score. */
export class RankActivityStackView2 extends RankActivityStackView {
  static override skin = 'RevelationRankStackViewSkin';
}

classes.register('RankActivityStackView', RankActivityStackView);
classes.register('RankActivityStackView2', RankActivityStackView2);
