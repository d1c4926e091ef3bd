/*
 * Describes the material dungeon page, its rows, their cost display and an information window as
 * plain data. In each skin, `parts` creates the named elements, `layout` places them by these
 * names, and `states` takes out the elements that a state doesn't need. A name in `layout` or
 * `without` therefore has to match a key in `parts`. The skins refer to item renderers and to each
 * other by registered names, as strings.
 */
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, part, row, skin } from '#platform/kit/skin';
import { ANY, inLine, panelBottomView, rewards, sheet, wrapped } from '#ui/widgets/blocks';

/** List of stars. The view sets the layout of the list. */
const stars = (props = {}) =>
  list({ itemRenderer: 'StarItemBase', virtual: false, fillsWidth: false, ...props });

/**
 * The list takes the height that the row of 76 at the bottom leaves. In this row, `descTxt` takes
 * the free width and so pushes the button, the cost and the sweep button to the right.
 */
export const DungeonMaterialViewSkin = skin({
  parts: {
    listScroller: scroller({ list: list({ itemRenderer: 'DungeonMaterialItem' }) }),
    descTxt: label('quiet', '', wrapped),
    monthCardBtn: button('jade', '月卡', { width: 120 }),
    costView: part('CostView', { skinName: 'DungeonCostSkin' }),
    sweepBtn: button('gold', '一键扫荡', { width: 200 }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    fill('listScroller'),
    row({ height: 76, gap: 12, pad: [0, 6] }, fill('descTxt'), 'monthCardBtn', 'costView', 'sweepBtn'),
  ),
});

/** Cost in one currency. */
export const DungeonCostSkin = skin({
  height: 36,
  parts: { itemImg_1: image('', { width: 34, height: 34 }), itemCostTxt_1: label('strong') },
  layout: row({ gap: 4 }, 'itemImg_1', 'itemCostTxt_1'),
});
/**
 * Has the same part names as `DungeonCostSkin`, so that `CostView` works with either skin. Only
 * the style of the amount differs. The dungeon rows use this one.
 */
export const DungeonCostBrightSkin = skin({
  height: 36,
  parts: { itemImg_1: image('', { width: 34, height: 34 }), itemCostTxt_1: label('label') },
  layout: row({ gap: 4 }, 'itemImg_1', 'itemCostTxt_1'),
});

/**
 * Includes a gap below each row: `picture` and `rim` end 10 above the bottom edge. Inside
 * `picture`, the background starts at -30 and is 232 high, so clipping removes its upper 30 and it
 * ends at 202.
 */
const HEIGHT = 216;

/**
 * A row is either `open`, with cost and buttons, or `locked`, with the text about the required
 * level. The buttons are 170 wide and end 20 before the right edge, so they begin at 694 - 20 -
 * 170 = 504. A locked row has no buttons, which is why its rewards get 650 instead of 476.
 */
export const DungeonMaterialItemSkin = skin({
  width: 694,
  height: HEIGHT,
  parts: {
    picture: group(
      { ...whole, bottom: 10, clipContent: true, ...untouched },
      {
        dungeonBg: image('', { left: 2, top: -30, width: 690, height: 232, fit: 'cover' }),
        shade: frame('dusk', { left: 0, right: 0, bottom: 0, height: 130 }),
      },
      free,
    ),
    rim: frame('portrait', { ...whole, bottom: 10, ...untouched }),
    starList: stars({ left: 24, top: 8 }),
    markImg: group(
      { left: 300, top: 12, ...untouched },
      { markTxt: label('gold', '月卡加成', { fontSize: 18 }) },
      row({ frame: 'gold', pad: [4, 12] }, 'markTxt'),
    ),
    rewardScroller: scroller({ rewardItemList: rewards(ANY) }, inLine(476, { left: 20, bottom: 20 })),
    unlockGroup: group(
      { right: 20, bottom: 22, width: 230 },
      {
        timeTxt: label('label', '', { fontSize: 20 }),
        costView: part('CostView', { skinName: 'DungeonCostBrightSkin' }),
        challageBtn: button('gold', '挑 战', { width: 170 }),
        mopBtn: button('jade', '扫 荡', { width: 170 }),
      },
      column(
        { gap: 6, align: 'end' },
        row({ frame: 'pill', pad: [2, 14], gap: 10, justify: 'center' }, 'costView', 'timeTxt'),
        'challageBtn',
        'mopBtn',
      ),
    ),
    lockGroup: group(
      { right: 20, top: 24, ...untouched },
      { unlockLevelLab: label('label') },
      row({ frame: 'pill', pad: [10, 20] }, 'unlockLevelLab'),
    ),
  },
  layout: free,
  states: {
    open: { without: ['lockGroup'] },
    locked: { without: ['unlockGroup'], set: { rewardScroller: inLine(650) } },
  },
});

/**
 * `not_full` shows the condition and the rewards of the next star, while `full` removes all of
 * these and leaves `fullTxt` in the first box. `markImg` is in neither list, so the state doesn't
 * hide it.
 */
export const DungeonMaterialInfoViewSkin = skin({
  width: 600,
  frame: 'paper',
  parts: {
    panelBottomView,
    descTxt: label('text', '', wrapped),
    markImg: label('gain', '月卡加成生效中'),
    conditionTitle: label('quiet', '下一星级'),
    starDataGrp1: stars(),
    conditionTxt: label('text', '', wrapped),
    rewardTitle: label('quiet', '届时可得'),
    starDataGrp2: stars(),
    rewardTxt: label('text', '', wrapped),
    itemDataGrp: list(),
    fullTxt: label('gain', '已达最高星级'),
  },
  layout: sheet(
    { pad: 28, foot: 32, gap: 16 },
    'descTxt',
    'markImg',
    column(
      { frame: 'field', pad: 18, gap: 10, align: 'start' },
      row({ gap: 12 }, 'conditionTitle', 'starDataGrp1'),
      'conditionTxt',
      'fullTxt',
    ),
    column(
      { frame: 'field', pad: 18, gap: 10, align: 'start' },
      row({ gap: 12 }, 'rewardTitle', 'starDataGrp2'),
      'rewardTxt',
      'itemDataGrp',
    ),
  ),
  states: {
    not_full: { without: ['fullTxt'] },
    full: {
      without: [
        'conditionTitle',
        'starDataGrp1',
        'conditionTxt',
        'rewardTitle',
        'starDataGrp2',
        'rewardTxt',
        'itemDataGrp',
      ],
    },
  },
});
