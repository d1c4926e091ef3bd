/*
 * Describes how the windows, rows and controls of demon slaying look. Each skin names its parts
 * and arranges them with a layout, or with `free`, where the parts keep their own coordinates. A
 * view reaches the parts as its own fields, even those inside groups, as `DemonSlayMainView` does
 * with `levelTxt`. Names must therefore differ within a whole skin, and a renamed part must also
 * be renamed in its view. Skins and row classes refer to each other by strings such as
 * `PainkillerBarSkin`, which must match the declared names.
 */
import {
  bar,
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { centred, digits, panelBottomView, rewards, sheet, wrapped } from '#ui/widgets/blocks';

/**
 * `bgImg` is 900 high and starts 450 above its group, which is 270 high and clips its content. The
 * visible band is therefore the one from 450 to 720 of the picture's height. Without
 * `clipContent`, the picture would cover the texts and buttons below.
 */
export const PainkillerMainViewSkin = skin({
  width: 690,
  height: 850,
  frame: 'paper',
  parts: {
    panelBottomView,
    pictureGrp: group(
      { height: 270, fillsWidth: true, clipContent: true, ...untouched },
      {
        bgImg: image('', { left: -60, top: -450, width: 750, height: 900 }),
        demon: image('resource/assets/res/bust/ghost_1.png', { right: 110, top: -14, height: 230 }),
        shade: frame('dusk', { left: 0, right: 0, bottom: 0, height: 120 }),
        rim: frame('portrait', whole),
        levelTxt: label('place', '', { left: 24, top: 18 }),
        expBar: bar('barGold', { left: 24, right: 24, bottom: 20, fillsWidth: false }),
      },
      free,
    ),
    rulesTxt: label('text', '', { ...wrapped, fontSize: 22 }),
    curTxt: label('strong'),
    nextTxt: label('quiet'),
    itemList: rewards(6, { width: 480 }),
    freeTxt: label('text'),
    buyTxt: label('text'),
    vipTxt: label('quiet'),
    backBtn: button('jade', '返 回', { width: 200 }),
    goBtn: button('gold', '前往斩魂', { width: 260 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    'pictureGrp',
    column({ frame: 'field', pad: 18 }, 'rulesTxt'),
    column(
      { frame: 'field', pad: [14, 18], gap: 10, align: 'start' },
      row({ gap: 24 }, 'curTxt', 'nextTxt'),
      'itemList',
    ),
    column({ gap: 6, align: 'start', pad: [0, 18] }, row({ gap: 30 }, 'freeTxt', 'buyTxt'), 'vipTxt'),
    space(),
    row({ gap: 30, justify: 'center' }, 'backBtn', 'goBtn'),
  ),
});

/**
 * `DemonSlayRecordItem` uses these two parts without checking that they exist, so a skin for that
 * row can't do without them.
 */
const record = { itemList: rewards(5, { width: 400 }), bossName: label('label') };

/**
 * The row fills `bossTime` only if the skin has it, which is why that part is added here and isn't
 * in `record`.
 */
export const PainkillerRecordItemSkin = skin({
  width: 560,
  height: 132,
  frame: 'tip',
  parts: { ...record, bossTime: label('small') },
  layout: column(
    { pad: [10, 18], gap: 6, align: 'fill' },
    row({ justify: 'between' }, 'bossName', 'bossTime'),
    'itemList',
  ),
});

/**
 * Five rows of 132 with four gaps of 10 need a height of 700, more than the 560 of the window, so
 * the list is inside a scroller. It finds its row class by the registered name.
 * `DemonSlayRewardView` imports `SHOWN_AWARDS` from the module of that class, which also runs the
 * registration.
 */
export const PainkillerRewardViewSkin = skin({
  width: 620,
  height: 560,
  frame: 'night',
  parts: {
    titleTxt: label('title', '斩魂所得', { fontSize: 34 }),
    recordScroller: scroller({
      recordList: list({
        itemRenderer: 'DemonSlayRecordItem',
        gap: 10,
        emptyText: '还没有斩落魔头',
        emptyStyle: 'bright',
      }),
    }),
    sureBtn: button('gold', '确 定', { width: 240 }),
  },
  layout: column({ pad: 26, gap: 18 }, 'titleTxt', fill('recordScroller'), 'sureBtn'),
});

// Panel during demon slaying

const SOUL = 110;

/**
 * Round frame with the diameter `size`. The original frame is scaled, because a different width would distort
 * its edge.
 */
const round = (size: number) =>
  frame('round', { left: 0, top: 0, width: 78, height: 78, scaleX: size / 78, scaleY: size / 78 });

/** Round progress bar for the experience of a run. */
export const PainkillerBarSkin = skin({
  width: SOUL,
  height: SOUL,
  parts: {
    ground: round(SOUL),
    maskRect: group({ left: 0, top: 0, width: SOUL, height: SOUL, ...untouched }),
    effect: group({ left: SOUL / 2, top: 0, width: 0, height: 0, ...untouched }),
    getMark: group(
      { ...centred, ...untouched, visible: false },
      { markTxt: label('gainBright', '可领取', { stroke: 2 }) },
      row({}, 'markTxt'),
    ),
    labelDisplay: label('number', '', { ...centred, fontSize: 22 }),
  },
  layout: free,
});

/**
 * `effect` has no size and is centred, so content at its origin appears around the middle of the
 * button. `round(92)` enlarges the frame by 92 / 78, about 1.18, to match the size of the skin.
 */
export const PainkillerCallBtnSkin = skin({
  width: 92,
  height: 92,
  parts: {
    ground: round(92),
    effect: group({ ...centred, width: 0, height: 0, ...untouched }),
    titleTxt: label('number', '唤魔', { ...centred, fontSize: 24 }),
  },
  layout: free,
});

/**
 * `props` is spread last, so a caller can replace the defaults as well as set the position. The
 * bar should keep the width of its skin, because its frame and its mask are laid out for a circle
 * of 110.
 */
const vessel = (props = {}) =>
  part('ProgressBar', { skinName: 'PainkillerBarSkin', fillsWidth: false, ...props });
const small = (text = '') => label('label', text, { fontSize: 20 });
/** Text that moves up and fades out. */
const rising = () => digits({ left: 250, top: 87, alpha: 0 });

/**
 * Place shared by `curIncome` and `speedIncome`. They would cover each other, so both start hidden
 * and only one may be shown at a time. The area ends at 168 + 190 = 358, just inside the panel's
 * height of 360.
 */
const popUp = { left: 60, top: 168, width: 490, height: 190, visible: false, inLayout: false } as const;

/**
 * `nowIncome` and `lastIncome` both start at 122, 48 and neither is hidden here, so whoever uses
 * the skin must show only one of them. `recordGrp` starts at 366, below the pop-ups, and reaches
 * down to 786. An open report thus extends far beyond the panel's own height of 360 but doesn't
 * cover a pop-up. `sureBtn` ends at 208 + 150 = 358, and `speedBtn` starts at 60 + 490 - 20 - 170
 * = 360, so moving `popUp` requires moving `sureBtn` too.
 */
export const PainkilleRoomViewSkin = skin({
  width: 610,
  height: 360,
  parts: {
    ground: frame('tip', { left: 40, top: 12, width: 560, height: 136, ...untouched }),
    bar: vessel({ left: 0, top: 24 }),
    labelDisplay: group({ left: 0, top: 134, width: SOUL, height: 28 }),
    curStageTxt: label('label', '', { left: 122, top: 20, fontSize: 20 }),

    nowIncome: group(
      { left: 122, top: 48, ...untouched },
      { nowExp: small(), nowPower: small(), expProgress: small(), remainTime: small() },
      column({ align: 'start', gap: 0 }, row({ gap: 16 }, 'nowExp', 'nowPower'), 'expProgress', 'remainTime'),
    ),
    lastIncome: group(
      { left: 122, top: 48, ...untouched },
      { lastTitle: small('上次所得'), lastExp: small(), lastPower: small() },
      column({ align: 'start', gap: 0 }, 'lastTitle', 'lastExp', 'lastPower'),
    ),
    challengeGrp: group(
      { left: 278, top: 22, width: 216 },
      {
        challengeBtn: button('gold', '开始斩魂', { width: 170 }),
        buyCostView: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
        buyNumBg: frame('pill', { width: 10, height: 1, visible: false }),
        buyNum: small(),
      },
      column({ gap: 2 }, 'challengeBtn', row({ gap: 8 }, 'buyCostView', 'buyNum')),
    ),

    callBtn: part('Button', { skinName: 'PainkillerCallBtnSkin', left: 498, top: 18 }),
    bossNum: label('label', '', { left: 526, top: 112, fontSize: 20 }),
    restoreTxt: label('small', '', { left: 420, top: 152 }),
    foldBtn: part('ToggleButton', { skinName: 'PainkillerFoldSkin', left: 498, top: 172 }),

    curIncome: group(
      popUp,
      {
        curIncomeBg: frame('night', whole),
        fullBar: vessel({ left: 18, top: 40 }),
        curExp: label('label', '', { left: 146, top: 22 }),
        curPower: label('label', '', { left: 146, top: 54 }),
        powerLabInCur: digits({ left: 146, top: 92 }),
        powerInCur: rising(),
        receiveBtn: button('gold', '领 取', { right: 20, bottom: 20, width: 150 }),
      },
      free,
    ),
    speedIncome: group(
      popUp,
      {
        speedIncomeBg: frame('night', whole),
        bar1: vessel({ left: 18, top: 40 }),
        speedRule: label('label', '', { left: 146, top: 18, width: 320, wrap: true, fontSize: 20 }),
        powerLabInSpeed: digits({ left: 146, top: 76 }),
        powerUpinSpeed: rising(),
        costView: part('CostView', {
          skinName: 'CostLineBrightSkin',
          isTipColor: true,
          left: 146,
          bottom: 16,
        }),
        speedBtn: button('jade', '立即完成', { right: 20, bottom: 20, width: 170 }),
      },
      free,
    ),
    // Placed next to `speedBtn`, because that button stays visible.
    sureBtn: button('gold', '确 定', { left: 208, top: 266, width: 150 }),
    recordGrp: group(
      { left: 20, top: 366, width: 570, height: 420, visible: false },
      { recordScroller: scroller({ recordList: list({ itemRenderer: 'DemonSlayRecordItem', gap: 6 }) }) },
      column({ align: 'fill' }, fill('recordScroller')),
    ),
  },
  layout: free,
});

/**
 * Selecting the button changes only the style of `mark`, so its size stays the same. The width of
 * 92 equals that of `PainkillerCallBtnSkin`, and both buttons start at 498 in the panel, so their
 * edges line up.
 */
export const PainkillerFoldSkin = skin({
  width: 92,
  height: 72,
  frame: 'pillButton',
  parts: { mark: label('dark', '战报', centred) },
  layout: free,
  states: { upAndSelected: { set: { mark: { style: 'gainBright' } } } },
});
