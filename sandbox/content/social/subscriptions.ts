/*
 * Offers players subscriptions to notices, with an icon in the city, the kinds of notices and an
 * award.
 */
import { functions, table, titles } from '../table';

export const funcs = { notices: 71_023 };

export const opening = functions([
  {
    id: funcs.notices,
    name: '订阅有礼',
    picture: 'ringing-bell',
    level: 12,
    openLevel: undefined,
    at: 'cityTop',
    order: 24,
    isShowType: [],
  },
]);

/**
 * The position in the list gives both IDs: the third row gets 3 and `notice-3`. A row inserted
 * earlier would shift them.
 */
export const notices = table(
  'WeixinSubscribeData',
  [
    ['世界首领', '首领现身时提醒少侠前往讨伐'],
    ['离线收益', '收益将满时提醒少侠回来领取'],
    ['帮会盛会', '帮会活动开启时提醒少侠赴会'],
    ['每日签到', '每日清晨提醒少侠签到领奖'],
  ].map(([name, desc], index) => ({ id: index + 1, name, desc, templateId: `notice-${index + 1}` })),
);

export const award = table('SystemParamData', {
  SUB_WECHAT_AWARD: [
    { itemId: 101, itemNum: 10 },
    { itemId: 201, itemNum: 5 },
  ],
});

export const windowTitles = titles({ WeixinSubView: '订阅有礼' });
