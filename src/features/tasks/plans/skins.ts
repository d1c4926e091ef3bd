/*
 * Describes the look of the windows and rows for the target plan and the achievements. Each skin
 * declares its parts under a key and then arranges them in a layout that refers to these keys as
 * strings, so a part must be renamed in both places. The row classes also derive the types of
 * their parts from these skins, and lists find their row class by the name in `itemRenderer`.
 * Parts that replace one another share a place, and the view or a state of the skin decides which
 * one is visible.
 */
import { ColumnLayout } from '#platform/kit/layout/BoxLayout';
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
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import {
  CLAIM,
  centred,
  claimable,
  digits,
  header,
  rewards,
  scenery,
  sheet,
  takenMark,
} from '#ui/widgets/blocks';

const title = part('PanelBottomView');
const small = { fontSize: 20 } as const;
const wrapped = { wrap: true, fillsWidth: true } as const;
/**
 * Description of a reward icon, used by the next stage's preview and by the rows for skipping a
 * stage. A change of its size affects both, and both give it exactly 72 pixels of height.
 */
const item = part('SingleItemView', { infoId: 3, width: 72, height: 72 });

// Target plan

const WIDTH = 702;
/**
 * The stage fits the window of `TargetPlanStackViewSkin`: 730 − 2 × 14 gives the width of 702. It
 * ends at 82 + 530 = 612, just above the task list at 614, so a change of the height must also
 * move the list.
 */
const HEIGHT = 530;
/**
 * Yields two parts, `scenery` and `rim`. The skin lists the effect, the figure and the icon
 * between them, so that the rim comes after these.
 */
const stage = scenery('', 676, WIDTH, HEIGHT);
/** Empty group for a figure. `left` is the horizontal position of the figure's feet, in pixels. */
const place = (left: number) => group({ left, top: 470, width: 0, height: 0, ...untouched });

/**
 * Window of the target plan, with fixed positions instead of a flowing layout. The task list spans
 * 614 to 878, which leaves 96 pixels at the bottom for `completeBtn` or `maxTxt`; these two
 * overlap. `reward` and `funcGrp` also start at the same point, and no state removes either, so
 * the view must choose between them. The state `normal` drops the text for the last stage, and
 * `full` drops the preview of the next one.
 */
export const TargetPlanStackViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    ground: frame('paper', { left: 0, right: 0, top: 66, bottom: 0 }),
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin', left: 0, right: 0, top: 0 }),
    stageGrp: group(
      { left: 14, top: 82, width: WIDTH, height: HEIGHT },
      {
        bgImg: stage.scenery,
        effect: place(372),
        aniPic: place(448),
        iconImg: image('', { left: 342, top: 230, width: 140, height: 140 }),
        rim: stage.rim,
        reward: group(
          { left: 24, top: 20 },
          { rewardTitle: label('label', '本阶奖励'), rewardItem: item },
          row({ frame: 'tip', pad: [8, 14], gap: 12 }, 'rewardTitle', 'rewardItem'),
        ),
        funcGrp: group(
          { left: 24, top: 20, ...untouched },
          { funcTitle: label('label', '本阶开启'), descImg: image('', { height: 44 }) },
          row({ frame: 'tip', pad: [12, 14], gap: 12 }, 'funcTitle', 'descImg'),
        ),
        lastTxt: label('shout', '终章', { left: 130, top: 160, ...untouched }),
        nextGrp: group(
          { left: 24, top: 98, width: 270 },
          {
            nextTitle: label('label', '下一阶'),
            lvNumTxt: digits(),
            planTitle: label('gold', '', { ...wrapped, fontSize: 26, textColor: 0xffe2a3 }),
            descTxt: label('bright', '', { ...wrapped, ...small }),
            item,
            itemNameTxt: label('bright', '', { ...wrapped, ...small }),
            funcBtn: group(
              { height: 60, ...untouched },
              { icon: image('', { width: 56, height: 56 }), title: image('', { height: 32 }) },
              row({ gap: 10 }, 'icon', 'title'),
            ),
            planTitleTxt: label('small', '', wrapped),
          },
          column(
            { frame: 'tip', pad: [10, 16], gap: 8, align: 'fill' },
            row({ gap: 10 }, 'nextTitle', 'lvNumTxt'),
            'planTitle',
            'descTxt',
            row({ gap: 12, height: 72 }, 'item', fill('itemNameTxt')),
            'funcBtn',
            'planTitleTxt',
          ),
        ),
      },
      free,
    ),
    // `totalOpGrp` and `opGrp2` need fixed positions, because animations move them.
    totalOpGrp: group(
      { left: 93, top: 530 },
      {
        opGrp1: button('dark', '获取通关令', { width: 200 }),
        wakeCost: part('CostView', {
          skinName: 'CostLineBrightSkin',
          horizontalCenter: 0,
          verticalCenter: 0,
        }),
      },
      layers({ width: 200, height: 72, frame: 'tip' }, 'opGrp1', 'wakeCost'),
    ),
    opGrp2: button('dark', '灵宠相随', { left: 520, top: 502, width: 170 }),
    detailBtn: part('Button', { skinName: 'StageButtonSkin', label: '详情', right: 24, top: 98 }),
    itemScroller: scroller(
      {
        itemList: list({
          itemRenderer: 'TargetPlanItemView',
          // The space at the top leaves room for the red point of the first row.
          layout: new ColumnLayout({ gap: 6, align: 'fill', pad: [8, 0, 0, 0] }),
        }),
      },
      { left: 14, right: 14, top: 614, height: 264 },
    ),
    completeBtn: button('gold', '', { horizontalCenter: 0, bottom: 14, width: 280 }),
    maxTxt: label('heading', '计划已全部达成', { horizontalCenter: 0, bottom: 34 }),
  },
  layout: free,
  states: { normal: { without: ['lastTxt'] }, full: { without: ['nextGrp'] } },
});

/**
 * Row of a task in the plan. The height of 82 less the pad of 5 above and below leaves 72, enough
 * for the icon of 66. The texts take the width that the icon and the claim area leave. `TaskRow`
 * needs `goBtn` and `getBtn`, which come from `claimable()`, so its parts and `CLAIM` in the
 * layout belong together.
 */
export const TargetPlanItemViewSkin = skin({
  height: 82,
  parts: {
    item: part('SingleItemView', { infoId: 3, width: 66, height: 66 }),
    nameTxt: label('strong', '', { fontSize: 22 }),
    progressTxt: label('strong', '', small),
    ...claimable(),
  },
  layout: row(
    { frame: 'row', pad: [5, 14], gap: 14 },
    'item',
    fill(column({ align: 'start', gap: 2 }, 'nameTxt', 'progressTxt')),
    CLAIM,
  ),
});

/**
 * Window for skipping a stage: a hint, the tasks, and a bar with the cost. The task list fills the
 * height that the other two leave, and `costView` fills the bar beside the two buttons, so a long
 * cost can't push them away. `panelBottomView` isn't among the arguments of `sheet`, which lists
 * only the content.
 */
export const TargetStraightWindowViewSkin = skin({
  width: 620,
  height: 590,
  frame: 'paper',
  parts: {
    panelBottomView: title,
    hintTxt: label('quiet', '以通关令补足未竟之事，直入下一阶'),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'TargetStraightItemView', gap: 8 }) }),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    goBtn: button('jade', '获取', { width: 120 }),
    completeBtn: button('gold', '直接完成', { width: 190 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    row({ justify: 'center' }, 'hintTxt'),
    fill('itemScroller'),
    row({ frame: 'field', pad: [8, 10, 8, 18], gap: 12 }, fill('costView'), 'goBtn', 'completeBtn'),
  ),
});

/**
 * Row without buttons. `completeImg` and `unCompleteImg` lie on top of each other in a box of
 * fixed size, and the view shows exactly one, so the texts keep their width in both cases.
 * `unCompleteImg` is a label in spite of its name. The height of 88 less 2 × 8 leaves exactly the
 * 72 of the icon.
 */
export const TargetStraightItemViewSkin = skin({
  height: 88,
  parts: {
    item,
    nameTxt: label('strong', '', { fontSize: 22 }),
    progressTxt: label('strong', '', small),
    completeImg: image('resource/assets/res/text/wz_已完成.png', { ...centred, height: 34 }),
    unCompleteImg: label('quiet', '未完成', { ...centred, fontSize: 22 }),
  },
  layout: row(
    { frame: 'row', pad: [8, 16], gap: 14 },
    'item',
    fill(column({ align: 'start', gap: 4 }, 'nameTxt', 'progressTxt')),
    layers({ width: 120, height: 60 }, 'completeImg', 'unCompleteImg'),
  ),
});

// Achievements

const high = 216;
/**
 * The width of 694 is the window's 730 less the pad of 18 on both sides of the paper. If that pad
 * changes, this number must change with it.
 */
const hall = scenery('resource/assets/res/ui/target/bg/bg_2.png', 420, 694, high);
/**
 * Empty group without a size, a fixed point to which an animation can be attached. Both uses pass
 * 96, which is close to the middle of the buff icon: 20 for the group, 18 for its pad and half of
 * 120 make 98.
 */
const light = (left: number) => group({ left, top: 104, width: 0, height: 0, ...untouched });

/**
 * Window of the achievements. The level's panel keeps its height of 216 and the list takes the
 * rest. `levelGrp` is 40 lower than the scenery, which leaves 20 above and below it. `effect` and
 * `sweep` come last in the layers, so they lie over the buff icon and not behind it. The state
 * `lock` only dims that icon; `unlock` sets nothing, so the icon has its normal look there.
 */
export const TargetGrowStackViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    scenery: hall.scenery,
    rim: hall.rim,
    levelGrp: group(
      { left: 20, top: 20, right: 20, height: high - 40, touchEnabled: false },
      {
        buffIconItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', width: 120, height: 120 }),
        targetImg: image('', { height: 48, ...untouched }),
        skillLvTxt: label('bright'),
        nextTitle: label('small', '下一级'),
        targetTxt: label('number', '', { fontSize: 24 }),
        expBar: bar('barGold', { height: 28 }),
        rewardBtn: button('gold', '等级奖励', { width: 170 }),
        lookBtn: button('dark', '查看加成', { width: 170 }),
      },
      row(
        { frame: 'tip', pad: [12, 18], gap: 18 },
        'buffIconItem',
        fill(
          column(
            { align: 'fill', gap: 8 },
            row({ height: 48 }, 'targetImg'),
            row({}, 'skillLvTxt'),
            row({ gap: 8 }, 'nextTitle', 'targetTxt'),
            'expBar',
          ),
        ),
        column({ gap: 8 }, 'rewardBtn', 'lookBtn'),
      ),
    ),
    effect: light(96),
    sweep: light(96),
    scrollBar: scroller({ itemList: list({ itemRenderer: 'TargetGrowItemView', gap: 8 }) }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(6),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 14, align: 'fill' },
        layers({ height: high }, 'scenery', 'rim', 'levelGrp', 'effect', 'sweep'),
        fill('scrollBar'),
      ),
    ),
  ),
  states: { unlock: {}, lock: { set: { buffIconItem: { alpha: 0.55 } } } },
});

/**
 * Row of an achievement. Both backgrounds cover the whole row, and the view shows one of them. The
 * reward sits in a box with a fixed width of 76, which stays in the layout even if `costView` is
 * hidden, so the progress bars have the same length in all rows.
 */
export const TargetGrowItemViewSkin = skin({
  height: 112,
  parts: {
    bgImg1: frame('rowChosen', whole),
    bgImg2: frame('row', whole),
    nameTxt: label('strong'),
    expTitle: label('quiet', '成就'),
    growExpTxt: label('gain', '', small),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    expBar: bar('barJade', { height: 26 }),
    ...claimable(),
  },
  layout: layers(
    {},
    'bgImg1',
    'bgImg2',
    row(
      { pad: [10, 16], gap: 18 },
      fill(
        column(
          { align: 'fill', gap: 8 },
          row({ gap: 10 }, 'nameTxt', space(), 'expTitle', 'growExpTxt'),
          row({ gap: 14, height: 40 }, fill('expBar'), row({ width: 76 }, 'costView')),
        ),
      ),
      CLAIM,
    ),
  ),
});

/**
 * Window with the daily reward at the top and the rewards of the levels in the list below.
 * `getBtn` and `receivedImg` share a box of 140 × 72, so the rewards beside them don't move when
 * the button gives way to the mark.
 */
export const TargetGrowRewardWindowViewSkin = skin({
  width: 680,
  height: 900,
  frame: 'paper',
  parts: {
    panelBottomView: title,
    dailyTitle: label('heading', '每日俸禄', { fontSize: 28 }),
    rewardList: rewards(4),
    getBtn: button('gold', '领取', { width: 140 }),
    receivedImg: takenMark,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'TargetGrowRewardItemView', gap: 8 }) }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    row(
      { frame: 'field', pad: [12, 18], gap: 14 },
      fill(column({ align: 'start', gap: 8 }, 'dailyTitle', 'rewardList')),
      layers({ width: 140, height: 72 }, 'getBtn', 'receivedImg'),
    ),
    fill('itemScroller'),
  ),
});

/**
 * Row for the reward of one level. `itemList` holds the reward's items here, not rows as in the
 * windows. The `space()` pushes `timeTxt` to the right edge, away from the name and the progress.
 * The box around `getBtn` and `receivedImg` is as wide as the button, so change both widths
 * together.
 */
export const TargetGrowRewardItemViewSkin = skin({
  height: 132,
  parts: {
    targetNameTxt: label('strong'),
    progressTxt: label('strong', '', small),
    timeTxt: label('lack', '', small),
    itemList: rewards(5),
    getBtn: button('gold', '', { width: 168 }),
    receivedImg: takenMark,
  },
  layout: row(
    { frame: 'row', pad: [8, 16], gap: 12 },
    fill(
      column(
        { align: 'fill', gap: 6 },
        row({ gap: 12 }, 'targetNameTxt', 'progressTxt', space(), 'timeTxt'),
        'itemList',
      ),
    ),
    layers({ width: 168, height: 72 }, 'getBtn', 'receivedImg'),
  ),
});

/**
 * Window with a single list that fills the whole sheet. What it shows comes from its rows.
 */
export const TargetGrowTipsViewSkin = skin({
  width: 640,
  height: 860,
  frame: 'night',
  parts: {
    panelBottomView: title,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'TargetGrowTipsItemView', gap: 8 }) }),
  },
  layout: sheet({ pad: 28, gap: 16 }, fill('itemScroller')),
});

/**
 * Row with a skill's texts on the left and its properties on the right. `curActiveImg` covers the
 * same area as `ground` and comes after it, but before the texts, so the highlight never hides
 * them. `propList` has no scroller of its own, so it turns off virtual rendering, which only helps
 * a list that scrolls.
 */
export const TargetGrowTipsItemViewSkin = skin({
  height: 176,
  parts: {
    ground: frame('pill', whole),
    curActiveImg: frame('portraitChosen', whole),
    skillTxt: label('number', '', { fontSize: 24 }),
    skillDescTxt: label('bright', '', small),
    descTxt: label('small'),
    propList: list({ itemRenderer: 'PropItemBase', gap: 2, virtual: false }),
  },
  layout: layers(
    {},
    'ground',
    'curActiveImg',
    row(
      { pad: [12, 18], gap: 14 },
      fill(column({ align: 'start', gap: 8 }, 'skillTxt', 'skillDescTxt', 'descTxt')),
      column({ width: 230, align: 'fill' }, 'propList'),
    ),
  ),
});
