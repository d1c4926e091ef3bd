/*
 * Lists the next online reward in the first row and the timed supplies below it. Both kinds share
 * one row class, which tells them apart with `instanceof OnlineRewardItemInfo`. Taps go to
 * `Welfarehall`, and its events bring changes back: the page swaps the online row or rebuilds the
 * list, while a supply row refreshes itself.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { MINUTE_SECONDS } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { type DailySupplyItemInfo, OnlineRewardItemInfo } from './records';
import type { WelfarehallDailyBenefitsItemSkin, WelfarehallDailyBenefitsViewSkin } from './skins';
import { RED, Welfarehall } from './Welfarehall';
import { showPrize, WelfarePage } from './WelfarePage';

const REACHED = '#86310c';
const SHORT = '#c00c0c';

const minutes = (seconds: number) => Math.floor(seconds / MINUTE_SECONDS);

export interface WelfarehallDailyBenefitsView extends PartsOf<typeof WelfarehallDailyBenefitsViewSkin> {}

/** Page with the next reward for online time, and the rewards for certain times of day. */
export class WelfarehallDailyBenefitsView extends WelfarePage {
  static override skin = 'WelfarehallDailyBenefitsViewSkin';
  override commands = [Events.onlineGiftsKnown, Events.onlineGiftTaken, Events.timedGiftsKnown];
  protected readonly banner = 4;

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  protected override showPage(): void {
    const hall = Welfarehall.in;
    // The online reward must stay at index 0, where `command` replaces it. It can be undefined, in
    // which case the row's `update` does nothing.
    this.itemList.collection = [hall?.returnOnlineRewardListItem(), ...(hall?.dailySupplyItemInfoArr ?? [])];
  }

  /**
   * Only the timed supplies need a full rebuild. Events about online rewards replace the first
   * row, because the next reward may now be a different one.
   */
  override command(...[code]: Heard<this>): void {
    const online = Welfarehall.in?.returnOnlineRewardListItem();
    if (code === Events.timedGiftsKnown) this.update();
    else this.itemList.collection?.replaceAt(0, online);
  }
}

export interface WelfarehallDailyBenefitsItem extends PartsOf<typeof WelfarehallDailyBenefitsItemSkin> {}

export class WelfarehallDailyBenefitsItem extends ItemView<OnlineRewardItemInfo | DailySupplyItemInfo> {
  static override skin = 'WelfarehallDailyBenefitsItemSkin';
  override commands = [Events.timedGiftTaken];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => {
      const hall = Welfarehall.in;
      if (this.data instanceof OnlineRewardItemInfo) hall?.getOnlineRewardPrize(this.data.id);
      else hall?.reqDayTimingGetRewar(this.data.id);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    // A row can get new data while its progress timer is running. The timer is stopped first, so
    // that a row that now shows a supply isn't updated as an online reward.
    this.removeTask(this.hashCode);
    const [item] = data.itemArr;
    this.item.data = item;
    this.item.visible = !!item;
    this.titleTxt.text = data.name;
    if (data instanceof OnlineRewardItemInfo) {
      this.currentState = 'online_reward';
      const text = 'welfarehall_daily_benefits_online_reward_desc';
      this.descTxt.text = Msg.getPHE(text, minutes(data.time));
      this.bindItem(this.getBtn, RED.online);
      this.#showProgress();
    } else {
      this.currentState = 'daily_supply';
      this.descTxt.text = Data.getItem('CycleData', data.cycleId)?.desc ?? '';
      this.bindItem(this.getBtn, RED.supply, [data.id]);
    }
    showPrize(this, data.status);
  }

  /**
   * Every row hears this event, so each compares the ID with its own. Online rewards are left out
   * because their IDs come from another table and may be equal.
   */
  override command(...[, { id }]: Heard<this>): void {
    const { data } = this;
    if (data && !(data instanceof OnlineRewardItemInfo) && id === data.id) showPrize(this, data.status);
  }

  /** Shows the online time in minutes, and updates it every minute. */
  #showProgress(): void {
    const { data } = this;
    if (!(data instanceof OnlineRewardItemInfo)) return;
    const online = Welfarehall.in?.curTotalTime() ?? 0;
    const now = minutes(online);
    const wanted = minutes(data.time);
    this.progressTxt.markup = Msg.getPHE('common_progress_2', now >= wanted ? REACHED : SHORT, now, wanted);
    // Waits until the next full minute of online time. At 130 seconds the text shows 2 minutes,
    // and the wait is 1000 * (60 - 10) = 50,000 ms. The wait is worked out anew on each run.
    this.addCycle(1000 * (MINUTE_SECONDS - (online % MINUTE_SECONDS)), this.#showProgress);
  }
}

classes.register('WelfarehallDailyBenefitsView', WelfarehallDailyBenefitsView);
classes.register('WelfarehallDailyBenefitsItem', WelfarehallDailyBenefitsItem);
