import { functions, pictureWords, redPoints, titles } from '../table';

// The gifts themselves are the welfare hall's.

const FUNCTION = 70_040;
const LOGINS = 3100;

export const opening = functions([
  {
    id: FUNCTION,
    name: '七日有礼',
    picture: 'calendar',
    level: 7,
    at: 'cityTop',
    order: 1,
    openShow: false,
    isShowType: [],
  },
]);

export const points = redPoints([
  { code: 10_017, under: 2 },
  { code: 11_700, under: 10_017, funcIdList: [LOGINS], numType: 3, numTypeParam: 'SevenDaysLoginData' },
]);

export const windowTitles = titles({ ContinuousLoginView: '七日有礼' });
export const banners = pictureWords({ login_2: '次日有礼', login_7_stage: '七日豪礼' });
