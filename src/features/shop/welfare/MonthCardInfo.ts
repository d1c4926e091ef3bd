import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { CallLater } from '#platform/core/CallLater';
import { use } from '#platform/core/classes';
import { DAY_SECONDS, DateUtils } from '#platform/core/DateUtils';
import { ResolveCon } from '#player/resolving/ResolveCon';
import { numToPercent } from '#ui/common/texts';

/** Returns the item in the drop group `reward`. Returns undefined if the group doesn't contain exactly one item. */
function singleItem(reward: number): ItemLike | undefined {
  const items = DropGroupUtils.getAllDropItems(reward);
  return items.length === 1 ? items[0] : undefined;
}

/**
 * A month card, with its benefits and its expiry. `id`, `name`, `price`, `res` and `desc` are unused in this project, but
 * kept for extensions.
 */
export class MonthCardInfo {
  readonly id: number;
  readonly name: string;
  readonly price: number;
  readonly res: string;
  readonly desc: string;
  /** Number of seconds for which a card is valid. */
  readonly time: number;
  readonly reward: number;
  readonly dailyAward: number;
  readonly addExp: number;
  readonly addCoin: number;
  readonly addBag: number;
  readonly linkType: number;
  readonly linkProcess: string;
  #expiry = 0;
  #rebate = 0;

  constructor(row: Partial<Loaded<'MonthCardDatas'>> = {}) {
    this.id = row.id ?? 0;
    this.name = row.name ?? '';
    this.price = row.price ?? 0;
    this.res = row.res ?? '';
    this.desc = row.desc ?? '';
    this.time = row.time ?? 0;
    this.reward = row.reward ?? 0;
    this.dailyAward = row.dailyAward ?? 0;
    this.addExp = row.addExp ?? 0;
    this.addCoin = row.addCoin ?? 0;
    this.addBag = row.addBag ?? 0;
    this.linkType = row.linkType ?? 0;
    this.linkProcess = row.linkProcess ?? '';
  }

  get day(): number {
    return this.time / DAY_SECONDS;
  }
  get rewardItem(): ItemLike | undefined {
    return singleItem(this.reward);
  }
  get dailyAwardItem(): ItemLike | undefined {
    return singleItem(this.dailyAward);
  }
  get realAddExp(): number {
    return this.monthCard_m > 0 ? this.addExp : 0;
  }
  get realAddCoin(): number {
    return this.monthCard_m > 0 ? this.addCoin : 0;
  }
  get addExpStr(): string {
    return this.addExp ? Msg.getPHE('common_percent_symbol_1', numToPercent(this.addExp)) : '';
  }
  get addCoinStr(): string {
    return this.addCoin ? Msg.getPHE('common_percent_symbol_1', numToPercent(this.addCoin)) : '';
  }
  get addBagStr(): string {
    return this.addBag ? Msg.getContent('common_att_bound_symbol_1') + this.addBag : '';
  }

  /** Time when the player's card expires on the server's clock, in milliseconds; 0 if the player has no card. */
  get monthCard_m(): number {
    return this.#expiry;
  }
  set monthCard_m(value: number) {
    const expiry = value > DateUtils.serverNow ? value : 0;
    if (expiry !== this.#expiry) {
      this.forget();
      this.#expiry = expiry;
      if (expiry) CronTriggerUtils.registerTriggerAbsoluteTime(expiry, this.expireCallBack, this);
      App.dispatch(Events.monthCardChanged);
      if (expiry) ResolveCon.in?.checkAutoResolve();
      const bosses = use('SpecialBossCon')?.get_sysInfo();
      if (bosses) CallLater.add(bosses.updateBossIsUnlock, bosses);
    }
    if (!expiry) ResolveCon.in?.setAutoResolve(false);
  }

  /** Called when the card has expired. The setter of `monthCard_m` replaces the expired time with 0. */
  expireCallBack(): void {
    this.monthCard_m = this.#expiry;
  }

  forget(): void {
    CronTriggerUtils.removeTriggerAbsoluteTime(this.#expiry, this.expireCallBack, this);
  }

  /** Status of today's reward: 0 if the player has no card, 1 if it can be claimed, 2 if it was claimed. */
  get monthCardPrize_m(): number {
    return this.#rebate;
  }
  set monthCardPrize_m(value: number) {
    if (value === this.#rebate) return;
    this.#rebate = value;
    App.dispatch(Events.monthRebateChanged);
  }
}
