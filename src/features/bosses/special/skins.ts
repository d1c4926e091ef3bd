/*
 * Describes the special boss windows and cells as data: named parts, a layout that places them by
 * name, and states that hide or restyle some of them. The views fill the parts through these names
 * and choose a state through currentState, so a name changed here must change in the view as well.
 * Cells and status labels are linked by the names of their skins, given as strings.
 */
import { button, frame, group, image, label, list, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { header, panelBottomView, rewards, STAND_AT, scenery, sheet, wrapped } from '#ui/widgets/blocks';

/**
 * Width of the scenery. It is the window width of 730 less the padding of 14 on both sides. Half
 * of it, 351, is where the figure stands.
 */
const WIDTH = 702;
/**
 * Height of the scenery. The figure stands 50 above its lower edge, at 390, and the offset of the
 * scenery uses the same difference, so both follow a change of this value.
 */
const HEIGHT = 440;
/**
 * A function, so that each star list gets its own description instead of sharing one object.
 */
const stars = () => list({ itemRenderer: 'StarItemBase', virtual: false, fillsWidth: false });

/**
 * The states leave only what the player can do. A locked boss shows its conditions and no buttons,
 * an open one shows the buttons for challenging and sweeping, and a beaten one swaps the challenge
 * for the reset and its cost. Sweeping stays after a victory because it concerns the other bosses
 * of the tab too. Each tab carries the bossType that the view reads, so tab index 0 lists type 1.
 * Its funcId has to agree with FUNCTIONS in SpecialBossInfo. figureGrp has no size: it is only the
 * point where the figure is placed.
 */
export const SpecialBossViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs(
      [
        { label: '奇兽', bossType: 1, funcId: 62031, type: 14300, redIndex: '[1]' },
        { label: '觉醒', bossType: 2, funcId: 62032, type: 14300, redIndex: '[2]' },
        { label: '塔魔', bossType: 3, funcId: 62033, type: 14300, redIndex: '[3]' },
        { label: '魂魔', bossType: 4, funcId: 62034, type: 14300, redIndex: '[4]' },
        { label: '贵宾', bossType: 5, funcId: 62035, type: 14300, redIndex: '[5]' },
      ],
      { itemRenderer: 'TabBarItem1', needSelection: true },
    ),
    bossList: list({ itemRenderer: 'SpecialBossItem', needSelection: true, virtual: false, gap: 10 }),
    ...scenery('', STAND_AT - (HEIGHT - 50), WIDTH, HEIGHT),
    displayGrp: group(
      { ...whole },
      { figureGrp: group({ left: WIDTH / 2, top: HEIGHT - 50, width: 0, height: 0, ...untouched }) },
      free,
    ),
    starList: stars(),
    passedImg: group(
      { right: 30, top: 24, ...untouched },
      { passedTxt: label('place', '已通关') },
      row({}, 'passedTxt'),
    ),
    dropTitle: label('quiet', '可得'),
    dropList: rewards(4, { width: 312 }),
    firstTitle: label('quiet', '首通'),
    firstList: rewards(4, { width: 312 }),
    conditionTxt: label('lack', '', { ...wrapped, align: 'center' }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    resetBtn: button('jade', '再次挑战', { width: 170 }),
    challengeBtn: button('gold', '', { width: 230 }),
    sweepBtn: button('jade', '一键扫荡', { width: 190 }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(8),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(
      column(
        { frame: 'paper', pad: 14, gap: 12, align: 'fill' },
        row({ height: 132 }, fill('bossList')),
        layers(
          { height: HEIGHT },
          'scenery',
          'rim',
          'displayGrp',
          column({ pad: 16, align: 'start' }, row({ frame: 'pill', pad: [4, 12] }, 'starList')),
          'passedImg',
        ),
        row(
          { gap: 12, height: 118 },
          fill(column({ frame: 'field', pad: [8, 12], gap: 4, align: 'start' }, 'dropTitle', 'dropList')),
          fill(column({ frame: 'field', pad: [8, 12], gap: 4, align: 'start' }, 'firstTitle', 'firstList')),
        ),
        row(
          { height: 84, gap: 18, justify: 'center' },
          fill('conditionTxt'),
          // Messages about rare items appear in the middle. They must not cover `resetBtn`.
          fill(row({ gap: 18 }, 'resetBtn', 'costView')),
          'challengeBtn',
          'sweepBtn',
        ),
      ),
    ),
  ),
  states: {
    lock: { without: ['costView', 'resetBtn', 'challengeBtn', 'sweepBtn'] },
    unlock: { without: ['costView', 'resetBtn', 'conditionTxt'] },
    killed: { without: ['challengeBtn', 'conditionTxt'] },
  },
});

/**
 * Builds one state that changes just the text and the style of stateTxt, so the frame around it
 * stays the same in each state.
 */
const mark = (text: string, style: 'gainBright' | 'lackBright' | 'small') => ({
  set: { stateTxt: { text, style } },
});
/**
 * The label has no text until a state is set. SpecialBossItem picks one of the three on each
 * update.
 */
export const SpecialBossStateSkin = skin({
  height: 26,
  parts: { stateTxt: label('small') },
  layout: row({ frame: 'pill', pad: [2, 10], height: 26 }, 'stateTxt'),
  states: {
    lock: mark('未解锁', 'small'),
    killed: mark('已击败', 'lackBright'),
    canChallenge: mark('可挑战', 'gainBright'),
  },
});

/**
 * The parts overlap in the order in which they are listed, so the rim lies over the picture and
 * the status over both. The status starts at 68 and is 26 high, so it ends at 94, still within the
 * frame of 96. The name follows below at 100. Selecting a cell only exchanges the rim.
 */
export const SpecialBossItemSkin = skin({
  width: 108,
  height: 128,
  parts: {
    ground: frame('quality0', { left: 4, right: 4, top: 0, height: 96 }),
    headImg: image('', { left: 9, top: 5, width: 90, height: 86 }),
    rim: frame('portrait', { left: 4, right: 4, top: 0, height: 96 }),
    nameTxt: label('text', '', { horizontalCenter: 0, top: 100, fontSize: 18 }),
    stateImg: part('View', { skinName: 'SpecialBossStateSkin', horizontalCenter: 0, top: 68 }),
    cardImg: group(
      { left: 4, top: 0, ...untouched },
      { cardTxt: label('gold', '月卡', { fontSize: 18 }) },
      row({ frame: 'gold', pad: [2, 6] }, 'cardTxt'),
    ),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { rim: { frame: 'portraitChosen' } } } },
});

/**
 * The two states exclude each other: either the details of the next difficulty are shown, or the
 * note that the highest one is reached. The introduction stays in both.
 */
export const SpecialBossIntViewSkin = skin({
  width: 600,
  frame: 'paper',
  parts: {
    panelBottomView,
    descTxt: label('text', '', wrapped),
    nextTitle: label('quiet', '下一难度'),
    starList1: stars(),
    powerTxt: label('strong'),
    rewardTitle: label('quiet', '届时可得'),
    starList2: stars(),
    itemList: rewards(6, { width: 480 }),
    fullTxt: label('gain', '已达最高难度'),
  },
  layout: sheet(
    { pad: 28, foot: 32, gap: 16 },
    'descTxt',
    'fullTxt',
    column(
      { frame: 'field', pad: 18, gap: 10, align: 'start' },
      row({ gap: 12 }, 'nextTitle', 'starList1'),
      'powerTxt',
      row({ gap: 12 }, 'rewardTitle', 'starList2'),
      'itemList',
    ),
  ),
  states: {
    not_full: { without: ['fullTxt'] },
    full: {
      without: ['nextTitle', 'starList1', 'powerTxt', 'rewardTitle', 'starList2', 'itemList'],
    },
  },
});
