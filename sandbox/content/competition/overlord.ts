/*
 * Builds the content rows of a contest for three ranked seats, held twice a day and announced half
 * an hour ahead. The `seats` list drives both the seat rows and their drop groups, which meet
 * through the IDs counted up from `DROPS`. The exported `overlord` object and the system
 * parameters hand the function and schedule IDs on, so that other code need not repeat the
 * numbers.
 */
import { item, jade } from '../drops';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

/**
 * The function IDs have the same values as the schedule IDs below, but they belong to different
 * tables. Change them separately.
 */
const [FUNCTION, NEAR] = [70_020, 70_023];
const SCENE_TYPE = 24;
const [FIGHTS, ANNOUNCEMENT] = [70_020, 70_023];
const DROPS = 72_300;

export const overlord = {
  funcId: FUNCTION,
  nearId: NEAR,
  fights: FIGHTS,
  announcement: ANNOUNCEMENT,
} as const;

export const rooms = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'OverlordRoom', isShowBattleName: true, hpType: 1, quitUi: 'OverLordView' },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '霸主争夺',
    picture: 'throne-king',
    level: 61,
    description: '三张交椅，能者居之。',
    at: 'cityRight',
  },
  {
    id: NEAR,
    name: '争霸将启',
    picture: 'mounted-knight',
    level: 61,
    at: 'cityRight',
    isShowType: [],
  },
]);

/**
 * Container for the messages which announce that the holder of the first seat has come online. It is visible in all
 * scenes.
 */
export const notices = table('HomeItemData', [
  {
    id: FUNCTION,
    key: 'OverLordOnlineView',
    createNew: true,
    parent: 'itemGroup2',
    isHide: true,
    showType: { main: 1, other: 1 },
    // Lowest position of the messages, from which they move up.
    layout: '{type:1,top:690,hc:0}',
  },
]);

/**
 * The announcement runs for 1800 seconds from 11:30 and 19:30, so it ends just when the fights
 * start at 12:00 and 20:00.
 */
export const times = schedules([
  { id: FIGHTS, desc: '霸主争夺', hour: '12,20', minute: '0', duration: 3600 },
  { id: ANNOUNCEMENT, desc: '霸主争夺预告', hour: '11,19', minute: '30', duration: 1800 },
]);

/**
 * The order sets the seat ID, the number in the title picture and the drop group. Moving a seat
 * therefore changes its identity, not only its place in the list.
 */
const seats = [
  { name: '霸主', worth: 10 },
  { name: '左使', worth: 6 },
  { name: '右使', worth: 4 },
];

/**
 * Only `${name}` is filled in here. `{0}` and `{1}` stay in the strings as placeholders for later.
 * The second seat gets ID 2, picture title_左使_1 and drop group 72301.
 */
export const seatRows = table(
  'OverlordCompeteDate',
  seats.map(({ name }, index) => ({
    id: index + 1,
    titleRes: `title_${name}_${index}`,
    dropId: DROPS + index,
    changeRecord: `{color:#c00c0c}{0}{/color}击败{1}，夺得${name}之位`,
    seatRecord: `{color:#c00c0c}{0}{/color}坐上${name}之位`,
  })),
);

/**
 * Must use the same `DROPS + index` as `dropId` above. The first seat's `worth` of 10 gives 10 of
 * item 103, 20 of item 102 and 200 jade.
 */
export const drops = table(
  'DropGroupData',
  seats.map(({ worth }, index) => ({
    id: DROPS + index,
    data: [item(103, worth), item(102, 2 * worth), jade(20 * worth)],
  })),
);

export const parameters = table('SystemParamData', {
  OVERLORD_CYCLE_ID: FIGHTS,
  BEF_OVERLORD_CYCLE_ID: ANNOUNCEMENT,
});

export const points = redPoints([{ code: 10_035, under: 2, funcIdList: [FUNCTION] }]);

export const windowTitles = titles({ OverLordView: '霸主争夺', OverLordRecordView: '争霸战报' });

export const texts = messages('霸主争夺', {
  common_activity_close_time: '距结束',
  overlord_button_challenge: '挑 战',
  overlord_button_seat: '入 座',
  overlord_challenge_failure: '{0}挑战{1}，铩羽而归',
  overlord_challenge_time_out: '席位已经易主',
  overlord_over: '争霸已经结束，此战不作数',
  overlord_own_seat: '少侠已在此席',
  overlord_power_up_label: '争霸结束时，在席者各得重赏',
});
