import { classes } from '#platform/core/classes';
import { RedManager } from '#ui/red/RedManager';
import { Activity, activityType, type Config } from '../activityTypes';
import { TimeLimitCon } from '../timeLimit/TimeLimitCon';
import { ShopGoods, ShopRecord } from './ShopGoods';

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

/** A shop that exchanges items for other items. */
export class ExchangeActivityData extends ShopRecord<ExchangeActivitySubData> {
  /**
   * Whether exchange shops can have a red point. Set to false when the player opens an exchange page, and to true when
   * the player gets or loses items with the ID 106.
   */
  static isShow = true;

  constructor(config: Config, index = 0) {
    super(config, row => new ExchangeActivitySubData(row, index));
    this.goods.sort((a, b) => a.id - b.id);
  }

  get list(): readonly ExchangeActivitySubData[] {
    return this.goods;
  }

  hasReward(): boolean {
    return ExchangeActivityData.isShow && this.goods.some(each => each.checkNumEnough && each.canBuy());
  }
}

activityType(Activity.EXCHANGE, {
  record: (config, { index }) => new ExchangeActivityData(config, index),
  table: 'ExchangeShopData',
  // The server's list of activities doesn't contain the state of the goods, so the client requests this state.
  applyState: (_record, _items, { mainActivityId, index = 0 }) =>
    TimeLimitCon.in?.getExchangeShopList(mainActivityId, index),
  operationPage: 'DynamicExchangeStackView',
  timeLimitPage: 'ExchangeActivityStackView',
});

classes.register('com.ExchangeActivityData', ExchangeActivityData);
