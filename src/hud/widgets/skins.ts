/*
 * Describes the widgets as data: their size, frame, named parts, layout and press states. The
 * views get the types of their parts from these objects through `PartsOf` and access the parts by
 * name, so a renamed part must also be renamed in its view. Skins with the layout `free` place
 * their parts by edges and centers, while `row` and `column` refer to parts by strings that must
 * match the keys.
 */
import {
  frame,
  group,
  image,
  label,
  number,
  PLAQUE_TOP,
  plaque,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, free, part, row, skin } from '#platform/kit/skin';
import { digits } from '#ui/widgets/blocks';
import { effect, effectAt } from '../blocks';

/**
 * The arguments of `row` set the order on the screen, so the grade stands before the level
 * although it is declared after it.
 */
export const CapacitySkin = skin({
  parts: {
    nameTxt: label('label', '', { fontSize: 24 }),
    levelAndGradeGroup: group(
      { height: 36 },
      {
        levelTxt: digits(),
        gradeTxt: digits(),
      },
      row({ gap: 6 }, 'gradeTxt', 'levelTxt'),
    ),
  },
  layout: column({ align: 'start', gap: 6 }, 'nameTxt', 'levelAndGradeGroup'),
});

/**
 * The icon is 60 wide with a margin of 6, so its center is 36 from the right edge and, at a height
 * of 92, 46 from the top. `glowGrp` sits on exactly this point. The origin of 30, 30 is the icon's
 * middle, so the icon stays in place when `HomeTaskView` changes its scale. If the icon is moved
 * or resized, these values must follow. The text ends 74 from the right, which leaves a gap of 8
 * to the icon.
 */
export const HomeTaskViewSkin = skin({
  width: 310,
  height: 92,
  frame: 'tip',
  parts: {
    taskEffect: effect,
    labelDisplay: label('bright', '', {
      fontSize: 20,
      lineSpacing: 6,
      left: 16,
      right: 74,
      verticalCenter: 0,
      wrap: true,
      touchEnabled: false,
    }),
    // This group scales `effect` to the size of the item's icon.
    glowGrp: group(
      { ...untouched, width: 0, height: 0, right: 36, top: 46, scaleX: 0.35, scaleY: 0.35 },
      { effect: effectAt({ left: 0, top: 0 }) },
      free,
    ),
    showItemIcon: image('', {
      right: 6,
      verticalCenter: 0,
      width: 60,
      height: 60,
      origin: { x: 30, y: 30 },
    }),
    rect: group({ right: 0, top: 0, width: 76, height: 92 }),
  },
  layout: free,
});

/**
 * `HomeTaskRewardView` fills `gold` and `exp` by these names.
 */
export const HomeTaskRewardViewSkin = skin({
  width: 420,
  frame: 'paper',
  parts: {
    titleDisplay: label('title', '任务奖励', { fontSize: 32 }),
    gold: part('SingleItemView', { infoId: 3, width: 100, height: 100 }),
    exp: part('SingleItemView', { infoId: 3, width: 100, height: 100 }),
  },
  layout: column(
    { pad: [PLAQUE_TOP, 32, 60, 32], gap: 26 },
    plaque('titleDisplay'),
    row({ gap: 40, justify: 'center' }, 'gold', 'exp'),
  ),
});

/** Group that scales `effect` to the size of a small button. */
const smallGlow = group(
  { ...untouched, width: 0, height: 0, left: 45, top: 42, scaleX: 0.6, scaleY: 0.6 },
  { effect: effectAt({ left: 0, top: 0 }) },
  free,
);

/**
 * The icon's center is at 5 + 40 = 45 and 2 + 40 = 42, which is where `smallGlow` is placed. Both
 * must move together. `lvTxt` is empty until `HomeWakeBtn` sets the plan's number.
 */
export const HomeWakeBtnSkin = skin({
  width: 90,
  height: 106,
  parts: {
    glowGrp: smallGlow,
    icon: image('home_plan', { width: 80, height: 80, left: 5, top: 2 }),
    titleTxt: label('label', '计划', { horizontalCenter: 0, top: 78, fontSize: 19 }),
    lvTxt: number('count', '', { right: 4, top: 4 }),
  },
  layout: free,
  states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
});

/**
 * `diamondGrp` and `canActiveImg` share the same place at the bottom and would overlap if both
 * were visible. The label therefore starts hidden.
 */
export const HomeDiamondBtnSkin = skin({
  width: 90,
  height: 106,
  parts: {
    glowGrp: smallGlow,
    icon: image('home_diamond', { width: 80, height: 80, left: 5, top: 2 }),
    diamondGrp: group(
      { horizontalCenter: 0, top: 78 },
      { repeatView: part('RepeatImgView') },
      row({}, 'repeatView'),
    ),
    canActiveImg: label('gainBright', '可激活', {
      horizontalCenter: 0,
      top: 78,
      fontSize: 19,
      visible: false,
    }),
  },
  layout: free,
  states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
});

/**
 * Both effects are centered on the icon: 14 + 64 / 2 = 46 from the right, and 84 / 2 = 42 from the
 * top. The text ends 82 from the right, 4 before the icon.
 */
export const HomeTargetViewSkin = skin({
  width: 358,
  height: 84,
  frame: 'tip',
  parts: {
    effect: effectAt({ right: 46, top: 42, scaleX: 0.6, scaleY: 0.6 }),
    labelDisplay: label('bright', '', {
      left: 16,
      right: 82,
      verticalCenter: 0,
      fontSize: 18,
      bold: true,
      wrap: true,
    }),
    rewardEffect: effectAt({ right: 46, top: 42, scaleX: 0.5, scaleY: 0.5 }),
    icon: image('', { right: 14, verticalCenter: 0, width: 64, height: 64 }),
    redPrompt: part('RedPointView', { right: 4, top: 4, visible: false }),
  },
  layout: free,
});

/**
 * The text and the bar both start at 104, which is 14 after the picture's right edge at 10 + 80 =
 * 90.
 */
export const HomeTargetPreViewSkin = skin({
  width: 430,
  height: 88,
  parts: {
    clickRect: frame('tip', whole),
    effectContainer: effectAt({ horizontalCenter: 0, top: 66 }),
    animatorContainer: effectAt({ left: 50, top: 76 }),
    img: image('', { left: 10, top: 4, width: 80, height: 80 }),
    descTxt: label('bright', '', { left: 104, right: 12, top: 10, fontSize: 20, wrap: true }),
    bar: part('ProgressBar', { skinName: 'LoadingBarSkin', left: 104, right: 14, bottom: 10, height: 24 }),
  },
  layout: free,
});

/**
 * The picture ends at 84 and the title starts at 70, so the title covers the picture's lower edge.
 */
export const HomeRewardBoxViewSkin = skin({
  width: 96,
  height: 92,
  parts: {
    effect,
    boxImg: image('', { width: 84, height: 84, horizontalCenter: 0, top: 0 }),
    effect1: effect,
    titleTxt: label('label', '宝盆', { horizontalCenter: 0, top: 70, fontSize: 19, ...untouched }),
    rect: group(whole),
  },
  layout: free,
  states: { up: {}, down: { set: { boxImg: { alpha: 0.75 } } } },
});

/**
 * The time starts at 58 and lies over the lower part of the picture, which is 74 high. The time
 * and the red point start hidden.
 */
export const HomeRecordViewSkin = skin({
  width: 74,
  height: 96,
  parts: {
    icon: image('zc_record', { width: 74, height: 74 }),
    record: frame('redPoint', { right: 4, top: 4, visible: false }),
    timeTxt: label('label', '', { horizontalCenter: 0, top: 58, fontSize: 18, visible: false }),
  },
  layout: free,
  states: { up: {}, down: { set: { icon: { alpha: 0.75 } } } },
});

/**
 * Has no size of its own and only carries the effect.
 */
export const HomeGoAheadEffectSkin = skin({ width: 0, height: 0, parts: { effect }, layout: free });
