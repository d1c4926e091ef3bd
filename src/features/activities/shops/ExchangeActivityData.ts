import { ConstD } from '#data/ConstD';
import { classes, use } from '#platform/core/classes';
import { RedManager } from '#ui/red/RedManager';
import { type ActivityRecord, activityType, type Config, rowsIn } from '../activityTypes';
import { type GoodsState, ShopGoods, setCounts } from './ShopGoods';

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
export class ExchangeActivityData implements ActivityRecord {
  /** Whether any of these shops may draw attention: not again once the player has looked at one. */
  static isShow = true;

  isDynamic = false;
  private readonly goods: readonly ExchangeActivitySubData[];
  private readonly byIndex: ReadonlyMap<number, ExchangeActivitySubData>;

  constructor(
    private readonly config: Config,
    index = 0,
  ) {
    const rows = rowsIn(config.items).filter(row => row.index !== undefined);
    this.goods = rows.map(row => new ExchangeActivitySubData(row, index)).sort((a, b) => a.id - b.id);
    this.byIndex = new Map(this.goods.map(goods => [goods.id, goods]));
  }

  get bannerRes(): string {
    return ConstD.getTimeLimitBanner(this.config.bannerRes);
  }
  /** The operator's own picture. */
  get bannerRes2(): string {
    return ConstD.getDynamicActivitiesRes(`banner/${this.config.bannerRes}`);
  }

  getSubData(index: number): ExchangeActivitySubData | undefined {
    return this.byIndex.get(index);
  }

  setServerData(states: readonly GoodsState[], openId: number): void {
    setCounts(this.byIndex, states, openId);
  }

  get list(): readonly ExchangeActivitySubData[] {
    return this.goods;
  }

  hasReward(): boolean {
    return ExchangeActivityData.isShow && this.goods.some(each => each.checkNumEnough && each.canBuy());
  }

  hasSubReward(_index: number): boolean {
    return false;
  }
}

activityType(10, {
  record: (config, { index }) => new ExchangeActivityData(config, index),
  table: 'ExchangeShopData',
  // The list says nothing of its goods, so they are asked for.
  take: (_record, _items, { mainActivityId, index = 0 }) =>
    use('TimeLimitCon')?.getExchangeShopList(mainActivityId, index),
  operationPage: 'DynamicExchangeStackView',
  timeLimitPage: 'ExchangeActivityStackView',
});

classes.register('com.ExchangeActivityData', ExchangeActivityData);
declare module '#platform/core/classes' {
  interface Classes {
    ExchangeActivityData: typeof ExchangeActivityData;
  }
}
