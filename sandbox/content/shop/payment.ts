import { messages } from '../table';

export const paymentTexts = messages('充值', {
  common_bind_ingot_unenough: '是否花费{$0}{$1}<br/>',
  common_cost_ingot_alert: '是否花费{$0}<br/>',
  pvip_charge_problem: '支付未完成，如已扣款请稍候片刻',
  recharge_ios_prompt: '等级达到50级后开放充值',
  recharge_ios_prompt2: '暂未开放充值',
});
