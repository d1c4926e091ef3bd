/*
 * Describes the look of the views in the guild's city: the task panel with its rows, the window
 * for resetting a task, the exchange shop with its rows, and the note on calling members. A skin
 * pairs a set of named parts with a layout that places those parts by name. The part names are a
 * contract with the views, whose types are derived from the skins, so renaming a part means
 * changing the layout and the view with it. Texts that depend on the game's state start empty
 * here.
 */
import {
  button,
  check,
  group,
  label,
  list,
  PLAQUE_TOP,
  plaque,
  scroller,
  untouched,
} from '#platform/kit/parts';
import { column, fill, layers, type PartSpecs, part, row, skin, space } from '#platform/kit/skin';
import { dialog, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

/**
 * Shared by the panel, the group inside it and the task rows, so that they stay equally wide.
 */
const WIDTH = 372;
/**
 * Size of the two buttons beside the fold button. Together with the two gaps of 10 they take 112 +
 * 112 + 20 = 244 of the 372, which leaves 128 for the fold button.
 */
const way = { width: 112, height: 60 } as const;

/** Panel at the edge of the screen in the guild's city. */
export const GuildMapViewSkin = skin({
  width: WIDTH,
  parts: {
    foldBtn: part('ToggleButton', { skinName: 'FoldBtnSkin' }),
    exchangeBtn: button('gold', '兑换', way),
    conveneBtn: button('dark', '召集', way),
    taskGroup: group(
      { width: WIDTH, touchEnabled: false },
      { taskList: list({ itemRenderer: 'GuildMapItem', gap: 8, virtual: false }) },
      column({ align: 'fill' }, 'taskList'),
    ),
  },
  layout: column(
    { gap: 8, align: 'start' },
    row({ gap: 10 }, 'foldBtn', 'exchangeBtn', 'conveneBtn'),
    'taskGroup',
  ),
});

/**
 * The three buttons of 160 in the last row add up to 480, more than the skin's width of 372. The
 * row therefore depends on GuildMapItem, which shows or hides them by the state of the task.
 */
export const GuildMapItemSkin = skin({
  width: WIDTH,
  frame: 'tip',
  parts: {
    nameTxt: label('label'),
    autoBox: check('自动', { textStyle: 'bright' }),
    progressTxt: label('bright', '', { fontSize: 20 }),
    itemList: rewards(4, { width: 312 }),
    costView: part('CostView', { skinName: 'CostLineBrightSkin' }),
    oneKeyBtn: button('jade', '一键完成', { width: 160 }),
    resetBtn: button('dark', '重 置', { width: 160 }),
    getBtn: button('gold', '领 取', { width: 160 }),
  },
  layout: column(
    { pad: [12, 16], gap: 8, align: 'fill' },
    row({ height: 44 }, 'nameTxt', space(), 'autoBox'),
    'progressTxt',
    'itemList',
    row({ gap: 14, height: 72 }, 'costView', space(), 'oneKeyBtn', 'resetBtn', 'getBtn'),
  ),
});

/**
 * The field holds the description and, below it, two pairs of title and value: the price of the
 * reset and the number of resets left today. The extra space of 20 between the pairs keeps them
 * apart, since the gap within a pair is only 10. The two buttons take 220 + 24 + 220 = 464 of the
 * width of 650.
 */
export const GuildMapResetViewSkin = skin({
  width: 650,
  frame: 'paper',
  parts: {
    panelBottomView,
    descTxt: label('text', '', { wrap: true, fillsWidth: true, align: 'center', lineSpacing: 8 }),
    costTitle: label('quiet', '重置需要'),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    leftTitle: label('quiet', '今日剩余次数'),
    leftTxt: label('strong'),
    vipTxt: label('quiet', '', { wrap: true, fillsWidth: true, align: 'center' }),
    cancelBtn: button('jade', '取 消', { width: 220 }),
    sureBtn: button('gold', '重 置', { width: 220 }),
  },
  layout: sheet(
    { gap: 20 },
    column(
      { frame: 'field', pad: 20, gap: 14, align: 'fill' },
      'descTxt',
      row({ gap: 10, justify: 'center' }, 'costTitle', 'costView', space(20), 'leftTitle', 'leftTxt'),
    ),
    'vipTxt',
    row({ gap: 24, justify: 'center' }, 'cancelBtn', 'sureBtn'),
  ),
});

/**
 * The height is fixed at 900, so the goods list sits in a scroller that fills what the bottom row
 * leaves over. A longer list scrolls instead of stretching the window. The bottom row keeps the
 * two refresh counters in a column on one side, and the price next to the refresh button on the
 * other.
 */
export const GuildExcahngeViewSkin = skin({
  width: 710,
  height: 900,
  frame: 'paper',
  parts: {
    panelBottomView,
    scroller: scroller({
      goodsList: list({ itemRenderer: 'GuildExcahngeItem', gap: 8, emptyText: '货架还空着' }),
    }),
    timeTitle: label('quiet', '免费刷新'),
    timeTxt: label('strong'),
    countTitle: label('quiet', '剩余刷新'),
    countTxt: label('strong'),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    refreshBtn: button('jade', '刷 新', { width: 160 }),
  },
  layout: sheet(
    { pad: 22, foot: 24, gap: 14 },
    fill(layers({ frame: 'field' }, column({ pad: 10, align: 'fill' }, fill('scroller')))),
    row(
      { gap: 10 },
      column(
        { gap: 6, align: 'start' },
        row({ gap: 8 }, 'timeTitle', 'timeTxt'),
        row({ gap: 8 }, 'countTitle', 'countTxt'),
      ),
      space(),
      'costView',
      'refreshBtn',
    ),
  ),
});

/** Item that the player pays in the exchange shop, with the number that the player owns. */
const cost = <const P extends PartSpecs>(place: 1 | 2, parts: P) =>
  group({ ...untouched }, parts, row({ gap: 8 }, `costTxt${place}`, `numTxt${place}`));
/**
 * These two are functions rather than constants, so that both cost groups get label specs of their
 * own.
 */
const name = () => label('quiet');
const num = () => label('strong', '', { fontSize: 20 });

/**
 * The number given to cost has to match the part names passed with it, because its layout looks
 * them up by that number: cost(1, …) places costTxt1 and numTxt1. The exchange button and the grey
 * one are equally wide, so either can take the other's place without shifting the rest of the row.
 */
export const GuildExcahngeItemSkin = skin({
  height: 120,
  frame: 'row',
  parts: {
    goodsItem: part('SingleItemView', { infoId: 3, width: 90, height: 90 }),
    nameTxt: label('strong'),
    cost1: cost(1, { costTxt1: name(), numTxt1: num() }),
    cost2: cost(2, { costTxt2: name(), numTxt2: num() }),
    exchangeBtn: button('gold', '兑 换', { width: 140 }),
    doneBtn: button('grey', '已兑换', { width: 140 }),
  },
  layout: row(
    { pad: [0, 14], gap: 14 },
    'goodsItem',
    column({ gap: 6, align: 'start' }, 'nameTxt', 'cost1', 'cost2'),
    space(),
    'exchangeBtn',
    'doneBtn',
  ),
});

/**
 * The shared dialog settings are spread first, so the parts and layout given here win over any of
 * the same name. The padding at the top is PLAQUE_TOP instead of 32, to leave room for the plaque
 * with the title. The text is complete as it stands: it tells the player to call the members in
 * the guild's chat channel, and the single button acknowledges it.
 */
export const GuildMapConveneViewSkin = skin({
  ...dialog,
  parts: {
    titleDisplay: label('title', '帮会召集'),
    descTxt: label('text', '想召集帮众？在聊天的帮会频道招呼一声，众人便可从帮会界面赶来驻地。', {
      wrap: true,
      fillsWidth: true,
      lineSpacing: 10,
    }),
    sureBtn: button('gold', '知道了', { width: 260 }),
  },
  layout: column({ pad: [PLAQUE_TOP, 32, 32, 32], gap: 28 }, plaque('titleDisplay'), 'descTxt', 'sureBtn'),
});
