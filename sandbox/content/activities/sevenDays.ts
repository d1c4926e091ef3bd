import { functions, pictureWords, redPoints, schedules, table, titles } from '../table';

// Window for rewards on the first seven login days. `shop/welfare.ts` defines the rewards.

const FUNCTION = 70_040;
const LOGINS = 3100;

export const opening = functions([
  {
    id: FUNCTION,
    name: '七日有礼',
    picture: 'calendar',
    level: 3,
    at: 'cityTop',
    order: 1,
    isShowType: [],
  },
]);

const SECOND_DAY = 70_041;
export const secondDay = schedules([
  { id: SECOND_DAY, desc: '次日有礼', openDays: '2', hour: '0', minute: '0', duration: 86_400 },
]);
/** Opens `ContinuousLoginView` automatically when a player logs in on the server's second day. */
export const atLogin = table('SystemParamData', {
  LOGIN_POP_UI: [JSON.stringify({ cycleId: SECOND_DAY, linkType: 3, linkProcess: 'ContinuousLoginView' })],
});

export const points = redPoints([
  { code: 10_017, under: 2 },
  { code: 11_700, under: 10_017, funcIdList: [LOGINS], numType: 3, numTypeParam: 'SevenDaysLoginData' },
]);

export const windowTitles = titles({ ContinuousLoginView: '七日有礼' });
export const banners = pictureWords({ login_2: '七日有礼', login_7: '七日豪礼' });
