/*
 * Connects the moving light of `LampPage` with an operator's activity: its record, its log, its
 * remaining time and an optional ranking with point rewards. `DynamicActivityCon` holds the data,
 * and the getters look it up again on each use. `update` draws the whole page, and afterwards
 * `command` redraws only what an event concerns. Ranking events are handled here, and the rest
 * goes to `onTurntable` of the subclass. Without a ranking, the page changes to the state
 * `no_rank` and the score and reward have nothing to show.
 */
import { Claim } from '#data/Claims';
import { FiltersUtils } from '#data/FiltersUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { PHE } from '#framework/messages/PHE';
import { Prompt } from '#framework/prompts/Prompt';
import type { EventWith, Heard } from '#platform/core/heard';
import { isAwaiting } from '#platform/core/remote/answers';
import { StringUtils } from '#platform/core/StringUtils';
import type { PartsOf } from '#platform/kit/skin';
import { formatCycleTimeStr } from '#ui/common/texts';
import { UI } from '#ui/UI';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { JackpotInfo } from './JackpotInfo';
import { LampPage } from './LampPage';
import type { rouletteParts } from './skins';
import { rankingOf, type TurntableData } from './TurntableData';

/** Number of spins that the player can buy at once. */
export const MANY = 10;

export interface RoulettePage<T extends TurntableData | JackpotInfo>
  extends Omit<PartsOf<{ parts: typeof rouletteParts }>, keyof LampPage<T, TimeLimitSubData>> {}

/** Page of an operator's turntable with a moving light. Some turntables give points for a ranking. */
export abstract class RoulettePage<T extends TurntableData | JackpotInfo> extends LampPage<
  T,
  TimeLimitSubData<T>
> {
  /**
   * `declare` creates no field here, so each subclass supplies its own list of events. The payload
   * can have an `id`, have a `type` or be absent, which `command` has to tell apart.
   */
  declare commands: EventWith<{ id: number } | { type: number } | undefined>[];

  protected get id(): number {
    return this.viewData?.mainActivityId ?? 0;
  }

  protected get turntable(): T | undefined {
    // The record in `viewData` is only the fallback for when `DynamicActivityCon` has none. It can
    // be older, so the lookup comes first.
    return DynamicActivityCon.in?.recordOf(this.id) ?? this.viewData?.data;
  }

  protected get logs() {
    return DynamicActivityCon.in?.getLogs(this.id) ?? [];
  }

  protected get ranking(): TimeLimitSubData | undefined {
    // The ranking is a separate activity, found by the name of the points that this turntable
    // gives. Requests for it therefore use `ranking.mainActivityId`, not `id`.
    return rankingOf(this.turntable?.pointPropName ?? '');
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.buyTenBtn, 'tap', () => this.buy(MANY));
    this.addL(this.rankBtn, 'tap', () => {
      const { funcId, orderIndex } = this.ranking ?? {};
      // The ranking can end while this page is open. `funcId` is then missing, and the player sees
      // a message instead of a window.
      if (funcId) UI.in.openUI('DynamicActivityView', `${funcId},${orderIndex}`);
      else Prompt.msgId('activity_over');
    });
    this.addL(this.getBtn, 'tap', () => {
      if (this.ranking) DynamicActivityCon.in?.reqRankPointReward(this.ranking.mainActivityId);
    });
  }

  /** Ignores taps while one of the buttons waits for the server, because the answer can change both prices. */
  protected override buy(times: number): void {
    // This check covers the wait for the answer. `super.buy` covers the time after it, when the
    // light is moving.
    if (!isAwaiting(this.buyOneBtn) && !isAwaiting(this.buyTenBtn)) super.buy(times);
  }

  protected requestRanking(): void {
    if (this.ranking) DynamicActivityCon.in?.getOperRankList(this.ranking.mainActivityId);
  }

  protected openLog(): void {
    UI.in.openUI('DynamicRouletteLogWindow', this.id);
  }

  override update(): void {
    if (!this.turntable) return;
    this.currentState = this.ranking ? 'rank' : 'no_rank';
    this.showCells();
    this.showLog();
    this.showTimes();
    this.#showScore();
    this.#showReward();
  }

  override command(...heard: Heard<this>): void {
    const [code, data] = heard;
    if (!this.turntable) return;
    // These events aren't compared with an ID. The score is simply read again from the current
    // ranking, so an event of another ranking changes nothing.
    if (code === Events.activityOwnValue || code === Events.activityRankList) this.#showScore();
    else if (code === Events.pointsChanged || code === Events.pointRewardChanged) {
      // `later` combines the events of several rewards into one request.
      this.later(this.requestRanking);
      // The reward is redrawn at once from the data already here, while the new ranking list is
      // still to be requested.
      this.#showReward();
    } else if (!data || !('id' in data) || data.id === this.id) this.onTurntable(...heard);
  }

  protected abstract onTurntable(...heard: Heard<this>): void;

  // Remaining time

  /** Updates the remaining time every second until it reaches 0. */
  protected showTimes(): void {
    // Comes before `addCycle` because this method runs again on every tick and every `update`, and
    // each run adds the cycle anew.
    this.removeTask(this.hashCode);
    const left = this.viewData?.remainTime ?? 0;
    this.remainingTime.text = formatCycleTimeStr(left);
    if (left > 0) this.addCycle(1000, this.showTimes);
  }

  // Ranking

  #showScore(): void {
    const ranking = this.ranking?.data;
    if (!ranking) return;
    const score = StringUtils.textToRichText(PHE.format(ranking.myValueDesc, [ranking.myValue]));
    // The colors of the markup are for a light background, so only the text is shown.
    this.scoreTxt.runs = score.map(({ text }) => ({ text }));
    // The rank isn't part of the formatted score: `myRankStr` is already a text and is put
    // directly behind the label.
    this.rankTxt.text = Msg.getContent('my_rank') + ranking.myRankStr;
  }

  #showReward(): void {
    const { ranking } = this;
    const reward = ranking && DynamicActivityCon.in?.getCurRewardInfo(ranking.activityId);
    // Without a reward, `isTaken` is false, so both the button and `haveGetImg` are hidden. A
    // claimed reward shows only the image. One that isn't claimed shows the button, in color if it
    // is ready and grey otherwise.
    const isTaken = reward?.get_status() === Claim.TAKEN;
    this.getBtn.visible = !!reward && !isTaken;
    this.getBtn.filters = reward?.get_status() === Claim.READY ? null : FiltersUtils.GRAY_FILTER;
    this.haveGetImg.visible = isTaken;
    if (!reward) return;
    this.pointTxt.markup = Msg.getPHE('double_eleven_point_progress', reward.progress);
    // Only the first item of the reward is shown. A reward without items hides the view, so that
    // no earlier item stays visible.
    const [item] = reward.get_rewardItems();
    this.rewardItem.data = item;
    this.rewardItem.visible = !!item;
  }
}
