/*
 * Sets up a discount shop and an exchange shop, each in two forms that share one settings object.
 * `operation` gets the object directly as `config`, while `timeLimit` only refers to row 1 of the
 * data table that contains the same object. A change to `discounts` or `exchanges` therefore
 * affects both forms.
 */
import type { DiscountShopRow, ExchangeShopRow } from '#features/activities/shops/tables';
import { messages, pictureWords, table } from '../table';
import { operation, timeLimit } from './running';

const DISCOUNT = 7;
const EXCHANGE = 10;

/**
 * Values for `moneyType`. The constants below reuse the numbers 2 and 3 for other fields, so they
 * aren't interchangeable.
 */
const INGOT = 1;
const BOUND_INGOT = 2;
const GOLD = 3;

const VIP = 2;
const PANEL = 3;

const discounts: Omit<DiscountShopRow, 'id'> = {
  bannerRes: 'discount_shop',
  linkName: '充 值',
  linkType: PANEL,
  linkProcess: 'RechargeView',
  items: [
    { index: 1, itemId: 101, itemNum: 50, number: 2, rebate: 0.5, moneyType: BOUND_INGOT, buyMax: 5 },
    { index: 2, itemId: 102, itemNum: 20, number: 6, rebate: 0.85, moneyType: BOUND_INGOT, buyMax: 3 },
    { index: 3, itemId: 103, itemNum: 1, number: 48, rebate: 0.75, moneyType: INGOT, buyMax: 2 },
    { index: 4, itemId: 201, itemNum: 10, number: 500, moneyType: GOLD },
    {
      index: 5,
      itemId: 403,
      itemNum: 1,
      number: 100,
      rebate: 0.6,
      moneyType: INGOT,
      buyMax: 1,
      buyConditionType: VIP,
      buyParam: [3, 15],
    },
  ],
};

/**
 * The first three trades form a chain: 101 buys 102, 102 buys 103, and 103 buys 403. One 403 costs
 * 2 of item 103, which takes 15 of item 102, and thus four trades with 40 of item 101.
 */
const exchanges: Omit<ExchangeShopRow, 'id'> = {
  bannerRes: 'exchange_shop',
  items: [
    { index: 1, itemId: 102, itemNum: 4, costItemId: 101, costNum: 10, buyMax: 20 },
    { index: 2, itemId: 103, itemNum: 2, costItemId: 102, costNum: 15, buyMax: 5 },
    { index: 3, itemId: 403, itemNum: 1, costItemId: 103, costNum: 2, buyMax: 2 },
    { index: 4, itemId: 201, itemNum: 1, costItemId: 101, costNum: 2 },
  ],
};

operation({ id: 107, type: DISCOUNT, name: '折扣铺', days: 7, config: discounts });
operation({ id: 110, type: EXCHANGE, name: '以物易物', days: 7, config: exchanges });

export const discountRows = table('DiscountShopData', [{ id: 1, ...discounts }]);
export const exchangeRows = table('ExchangeShopData', [{ id: 1, ...exchanges }]);

// Without `openId`, both shops join the common group. There `index` sets the order of the tabs and
// must be unique, because `runningRows` builds the ID `1000:7` from it.
timeLimit({ index: 7, type: DISCOUNT, activityId: 1, tabName: '折扣铺', pageIcon: 'shop', days: 14 });
// Don't change `index`: a link in `RankActivityStackView` uses it to open this shop.
timeLimit({ index: 4, type: EXCHANGE, activityId: 1, tabName: '以物易物', pageIcon: 'trade', days: 14 });

export const activityShopPictures = pictureWords({ discount_shop: '折扣铺', exchange_shop: '以物易物' });

export const activityShopTexts = messages('活动商店', {
  common_cost_no_item: '材料不足',
  common_exchange_something: '兑换{$0}',
  shop_buy_no_limit: '不限',
  time_limit_discount_buy_limit: '剩余{$0}/{$1}',
  time_limit_discount_current_price: '{$0}',
  time_limit_discount_original_price: '原价{$0}',
  time_limit_discount_promote_condition: '{$0}达到{$1}阶可购',
  time_limit_exchange_no_time: '兑换次数已用完',
  time_limit_exchange_num: '剩余次数：{$0}',
});
