import { messages, table, titles } from '../table';

const MONTH_CARD = 2;
const LEVEL_FUND = 3;

/** Prices of the ingot products in tenths of a yuan. Players get one ingot for each tenth. */
const chests = [60, 300, 680, 980, 1980, 3280, 6480];

export const rechargeGoods = table('ChargeData', [
  ...chests.map((price, index) => ({
    id: index + 1,
    name: `${price}元宝`,
    desc: '充值元宝',
    price,
    value: price,
    type: 1,
    needShow: true,
    // Only products with this value give the reward for the first payment.
    first: 1,
    url: `ingot_${price}`,
    multiple: { first: 2, Notfirst: index > 3 ? 1.1 : 0 },
  })),
  { id: 21, name: '月卡', desc: '三十日月卡', price: 300, type: MONTH_CARD, url: 'month_card' },
  { id: 31, name: '等级基金', desc: '随等级领取元宝', price: 980, type: LEVEL_FUND, url: 'level_fund' },
]);

export const paymentTexts = messages('充值', {
  day_waits: '子时已过，待此战结束再买',
  charge_waits: '款项已收到，此战结束即发放',
  charge_as_ingots: '此商品已无法购得，所付已折为元宝',
  charge_no_goods: '此商品已下架',
  common_bind_ingot_unenough: '是否花费{$0}？<br/>',
  common_cost_ingot_alert: '是否花费{$0}<br/>',
  pvip_charge_problem: '支付未完成，如已扣款请稍候片刻',
  recharge_ios_prompt: '等级达到50级后开放充值',
  recharge_ios_prompt2: '暂未开放充值',
});

export const paymentTitles = titles({
  RechargePopUpWindow: '元宝告急',
  TencentNewsRecharge: '支付',
  VipWindowView: 'VIP特权',
});

export const guide = table('SystemParamData', { INGOT_COST_GUIDE: { currencyNum: 100 } });
