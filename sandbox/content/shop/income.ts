/*
 * Defines a voucher that stands in for money in an exchange, and the limits and texts of the
 * income for time spent offline. The exports are separate parts. The voucher's ID ties the item,
 * its market offer, its use as a price and its red point together.
 */
import { goods } from '../goods';
import { group, messages, redPoints, table, titles } from '../table';
import { market } from './offers';

const VOUCHER = 130;

export const vouchers = goods(99, [
  [VOUCHER, '点金符', 'rune_gold', 4, '可代替元宝兑换一次金币，不计次数。'],
]);
export const offers = market([{ id: VOUCHER, price: 25 }]);

/**
 * In seconds, so the limits below are 86,400 and 28,800.
 */
const HOUR = 3600;
export const rules = table('SystemParamData', {
  MONEY_CONVERSION_COST: {
    item: { 1: { id: VOUCHER, num: 1 } },
    money: { 1: { moneyType: 1, num: 20 } },
  },
  ROUND_OFFLINE_REWARD_MAX_TIME: 24 * HOUR,
  ROUND_OFLINE_REWARD_DAMP: { time: 8 * HOUR, ratio: 0.5 },
});

export const points = redPoints([{ code: 110_000, under: 1, itemIdList: [VOUCHER], offset: '-24,22' }]);

export const windowTitles = titles({ OfflineRewardsView: '离线收益' });

export const texts = messages('收益', {
  round_exc_no_gold: '暂时无法兑换',
  round_not_exc_num_up_vip: '今日兑换次数已用完，提升VIP可增加次数',
  round_offline_reward_desc: '离线收益最多累积{$0}小时，{$1}小时后按{$2}%计算。',
  round_offline_time_desc: '离线 {$0}',
  round_offline_time_format: '天,小时,分',
});

/** Generic item icon. `OfflineRewardsView` shows it next to the number of items. */
export const pictures = group('ui_pages', { item: 'assets/res/icon/item/bag.png' });
