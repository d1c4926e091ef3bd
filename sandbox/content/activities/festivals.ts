/*
 * Defines four festival activities: a group purchase, wishes at a tree, daily sign-ins and a
 * display page. Each has a row with ID 1 in its own table, and the `timeLimit` calls refer to it
 * by type and activity ID. Sign-ins supply the coupons that wishes consume. Rewards become
 * numbered drops, which are put into their table after the last one is created.
 */
import { item, jade, numberedFrom } from '../drops';
import { messages, pictureWords, table, titles } from '../table';
import { timeLimit } from './running';

/**
 * Since every activity ID below is 1, the type alone tells which table an entry means.
 */
const [GROUP_BUY, WISH, ATTENDANCE, DISPLAY] = [3, 4, 5, 6];

const { drop, groups: drops } = numberedFrom(75_201);

/**
 * Rewards grow with the tier: the third, for 60 people, gives 30 of item 101 in the first drop,
 * and 9 of item 103 with 300 jade in the last.
 */
export const groupBuy = table('GroupBuyData', [
  {
    id: 1,
    items: [
      { num: 10, ingot: 60 },
      { num: 30, ingot: 300 },
      { num: 60, ingot: 980 },
    ].map(({ num, ingot }, place) => ({
      index: place + 1,
      num,
      dropId: drop(item(101, 10 * (place + 1)), item(201, 5)),
      dropId1: drop(item(102, 10 * (place + 1)), item(402)),
      dropId2: drop(item(103, 3 * (place + 1)), item(403), jade(100 * (place + 1))),
      ingot,
      bannerRes: `group_buy_${place + 1}`,
    })),
  },
]);

/**
 * ID of the item with which players pay for wishes. The red point for wishes depends on the number of these items in
 * the bag.
 */
const COUPONS = 124;
/**
 * A wish costs ten coupons and each sign-in gives five, so two days pay for one wish and all eight
 * days for four.
 */
export const wish = table('WishData', [
  {
    id: 1,
    bannerRes: 'cherry_wish_stage',
    tree: 'cherry_prayer_scene',
    des: '福袋券可由佳节签到得来。集齐十张系于花树，便可许愿换取福袋。',
    cost: { item: { id: COUPONS, num: 10 } },
    dropid: drop(item(402, 2), item(104, 20), item(105, 5), jade(50)),
  },
]);
const NAMES = ['初一', '初二', '初三', '初四', '初五', '初六', '初七', '初八'];
/**
 * The item cycles through IDs 101 to 104 while amounts rise daily. Day 8 has place 7, so it gives
 * 12 of item 104, five coupons and 45 jade.
 */
export const attendance = table('DailySignData', [
  {
    id: 1,
    bannerRes: 'attendance',
    bgRes: 'lantern_way',
    des: '佳节八日，每日签到皆有好礼。轻触某日，可先睹其赠礼。',
    items: NAMES.map((name, place) => ({
      index: place + 1,
      name,
      dropId: drop(item(101 + (place % 4), 5 + place), item(COUPONS, 5), jade(10 + 5 * place)),
    })),
  },
]);

export const display = table('ShowResData', [
  {
    id: 1,
    bannerRes: 'festival_city',
    bgRes: 'city_festival',
    des: '佳节将至，京城张灯结彩。城中诸般热闹，尽在活动大厅。',
    linknote: '前 往',
    linkType: 3,
    linkProcess: 'ActivityHallView',
  },
]);

export const festivalDrops = table('DropGroupData', drops);

/**
 * Shared by all four activities, so they have the same length. It exceeds the eight sign-in days.
 */
const days = 14;
timeLimit({ index: 3, type: GROUP_BUY, activityId: 1, tabName: '众人同购', pageIcon: 'guild', days });
timeLimit({ index: 10, type: WISH, activityId: 1, tabName: '花树许愿', pageIcon: 'flower', days });
timeLimit({ index: 5, type: ATTENDANCE, activityId: 1, tabName: '佳节签到', pageIcon: 'sign', days });
timeLimit({ index: 6, type: DISPLAY, activityId: 1, tabName: '京城盛会', pageIcon: 'lantern', days });

/**
 * The keys repeat the `bannerRes` values above. The group purchase needs one text per tier,
 * because its banners are numbered from 1 to 3.
 */
export const festivalWords = pictureWords({
  group_buy_: ['众人同购', '众人同购', '众人同购'],
  cherry_wish_stage: '花树许愿',
  attendance: '佳节签到',
  festival_city: '京城盛会',
});

export const windowTitles = titles({ FestivalAttendancePreviewView: '当日赠礼' });

export const festivalTexts = messages('节日活动', {
  time_limit_group_buy_progress_green: '{color:#0c690e}{$0}/{$1}人{/color}',
  time_limit_group_buy_progress_red: '{color:#c00c0c}{$0}/{$1}人{/color}',
  time_limit_group_buy_tab_name: '{$0}人团',
  time_limit_group_buy_title_1: '满{$0}人充值，人人可领',
  time_limit_group_buy_title_2: '满{$0}人充值，充值任意金额可领',
  time_limit_group_buy_title_3: '满{$0}人充值，累充{$1}元可领',
});
