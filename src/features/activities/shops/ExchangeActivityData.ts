import { classes, use } from '#platform/core/classes';
import { RedManager } from '#ui/red/RedManager';
import { activityType, type Config } from '../activityTypes';
import { ShopGoods, ShopRecord } from './ShopGoods';

const owned = (itemId: number): number => use('BagItems')?.getItemNumByItemId(itemId) ?? 0;

export class ExchangeActivitySubData extends ShopGoods {
  readonly costItemId: number;
  readonly costNum: number;

  constructor(config: Config, index: number) {
    super(config, index, 0);
    this.costItemId = Number(config.costItemId) || 0;
    this.costNum = Number(config.costNum) || 0;
  }

  get currentNum(): number {
    return this.remaining;
  }

  canBuy(): boolean {
    return RedManager.checkItemEnough(this.costItemId, this.costNum);
  }
}

/** A shop that takes items for items. */
export class ExchangeActivityData extends ShopRecord<ExchangeActivitySubData> {
  /** Whether any of these shops may draw attention: not again once the player has looked at one. */
  static isShow = true;
  /** What the shops take: how much of it the player had last, and their prices. */
  private static readonly held = new Map<number, { count: number; readonly prices: Set<number> }>();

  static look(): void {
    ExchangeActivityData.isShow = false;
    for (const [id, money] of ExchangeActivityData.held) money.count = owned(id);
  }

  /** Whether he can pay for something now that was beyond him. */
  static notice(itemIds: readonly number[]): boolean {
    let hasMore = false;
    for (const id of itemIds) {
      const money = ExchangeActivityData.held.get(id);
      if (!money) continue;
      const count = owned(id);
      hasMore ||= [...money.prices].some(price => money.count < price && price <= count);
      money.count = count;
    }
    if (hasMore) ExchangeActivityData.isShow = true;
    return hasMore;
  }

  constructor(config: Config, index = 0) {
    super(config, row => new ExchangeActivitySubData(row, index));
    this.goods.sort((a, b) => a.id - b.id);
    for (const { costItemId: id, costNum } of this.goods) {
      const { prices = new Set<number>() } = ExchangeActivityData.held.get(id) ?? {};
      ExchangeActivityData.held.set(id, { count: owned(id), prices: prices.add(costNum) });
    }
  }

  get list(): readonly ExchangeActivitySubData[] {
    return this.goods;
  }

  hasReward(): boolean {
    return ExchangeActivityData.isShow && this.goods.some(each => each.checkNumEnough && each.canBuy());
  }
}

activityType(10, {
  record: (config, { index }) => new ExchangeActivityData(config, index),
  table: 'ExchangeShopData',
  // The list says nothing of its goods, so they are asked for; those of one that is over are nobody's. In its last
  // second it may be: this clock runs behind the server's.
  take: (_record, _items, { isShown, remainTime, mainActivityId, index = 0 }) =>
    isShown && remainTime > 0 && use('TimeLimitCon')?.getExchangeShopList(mainActivityId, index),
  operationPage: 'DynamicExchangeStackView',
  timeLimitPage: 'ExchangeActivityStackView',
});

classes.register('com.ExchangeActivityData', ExchangeActivityData);
