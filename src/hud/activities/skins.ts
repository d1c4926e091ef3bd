import { button, frame, group, image, label, untouched } from '#platform/kit/parts';
import { column, free, part, row, skin } from '#platform/kit/skin';

/**
 * Returns the skin of an activity's icon. `size` is the width of the picture in pixels. The title covers the
 * picture's lower edge, and the remaining time is below.
 */
const activityIcon = (size: number, titleScale: number, timeScale = 1) =>
  ({
    width: size + 10,
    height: size + 34,
    parts: {
      effect: group({ ...untouched, width: 0, height: 0, horizontalCenter: 0, top: size / 2 }),
      icon: image('', { width: size, height: size, horizontalCenter: 0, top: 0 }),
      titleGrp: group(
        { horizontalCenter: 0, top: size, width: 0, height: 0, scaleX: titleScale, scaleY: titleScale },
        { title: image('', { horizontalCenter: 0, verticalCenter: 0 }) },
        free,
      ),
      timeGrp: group(
        {
          horizontalCenter: 0,
          top: size + 10,
          width: 0,
          height: 0,
          scaleX: timeScale,
          visible: false,
        },
        {
          timePill: group(
            { horizontalCenter: 0 },
            { timeTxt: label('bar', '', { fontSize: 18 }) },
            row({ pad: [1, 6], frame: 'pill' }, 'timeTxt'),
          ),
        },
        free,
      ),
      redPrompt: part('RedPointView', { right: 4, top: 2, visible: false }),
    },
    layout: free,
    states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
  }) as const;

export const ActivityIconSkin = skin(activityIcon(84, 0.55));
export const ActivityIconMainSkin = skin(activityIcon(84, 0.55));
/** Smaller icons that are close together. The text with the remaining time is therefore narrower. */
export const ActivitySmallIconSkin = skin(activityIcon(74, 0.43, 0.76));

export const IconGroupSkin = skin({ parts: {}, layout: free });

export const FirstRechargeAdViewSkin = skin({
  parts: {
    adGroup: group(
      { width: 260, height: 190, visible: false, inLayout: false, touchEnabled: false },
      {
        // Moves the advert down to the row of the icon for the first recharge. At this height, the advert
        // covers neither the tasks above nor the target plan below.
        besideIcon: group(
          { touchEnabled: false, x: -6, y: 196, width: 260, height: 162, scaleX: 0.6, scaleY: 0.6 },
          {
            firstRechargeAd: image('', { width: 260, height: 162 }),
            titleEffect: group({ ...untouched, x: 130, y: 142 }),
            effect: group({ ...untouched, x: 130, y: 130 }),
            item: part('SingleItemView', { infoId: 3, width: 84, height: 84, x: 88, y: 90, ...untouched }),
            adWord: image('resource/assets/res/text/wz_首充豪礼.png', {
              x: 8,
              y: 6,
              width: 136,
              height: 44,
              ...untouched,
            }),
          },
          free,
        ),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * Width and frame of the views that remind the player of an activity. These views cover the banner of the
 * target plan.
 */
const overPlan = { width: 370, frame: 'night' } as const;

export const ActivityRemindViewSkin = skin({
  ...overPlan,
  parts: {
    activityItemView: part('ActivityNoticeItemView', { ...untouched, isShowTime: false, height: 100 }),
    doubleImg: image('resource/assets/res/text/wz_双倍.png', {
      left: 6,
      top: 4,
      scaleX: 0.6,
      scaleY: 0.6,
      inLayout: false,
    }),
    remainTimeTxt: label('bright'),
    cancelBtn: button('dark', '忽略', { width: 106 }),
    goBtn: button('gold', '前往', { width: 106 }),
  },
  layout: row(
    { pad: [5, 12], gap: 12, justify: 'center' },
    'activityItemView',
    column({ gap: 4 }, 'remainTimeTxt', row({ gap: 8 }, 'cancelBtn', 'goBtn')),
  ),
});

export const ImperialExamRemindViewSkin = skin({
  ...overPlan,
  parts: {
    nameTxt: label('number', '科举', { fontSize: 24 }),
    questionOrderTxt: label('bright', '', { fontSize: 20 }),
    remainTimeTxt: label('bright', '', { fontSize: 20 }),
    remainTimeBar: part('ProgressBar', { skinName: 'ExamBarSkin', width: 224, slideDuration: 0 }),
    // This button has no listener of its own, because a tap anywhere on the view opens the exam.
    goBtn: button('dark', '前往', { width: 98 }),
  },
  layout: row(
    { pad: [11, 14], gap: 12 },
    column(
      { gap: 6, align: 'start' },
      row({ gap: 12 }, 'nameTxt', 'questionOrderTxt'),
      'remainTimeTxt',
      'remainTimeBar',
    ),
    'goBtn',
  ),
});

export const ExamBarSkin = skin({
  height: 14,
  frame: 'barThin',
  parts: { thumb: frame('barGold', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
});
