/*
 * Describes the look of the purchase windows and of the rows in them as plain data. Each skin
 * names its parts and then arranges them by these names in its layout. The names are also the
 * fields through which the views reach the parts, as `GoldExchangeView` does, so a renamed part
 * has to be renamed in the layout, the states and the view.
 */
import { button, check, group, image, label, list, scroller } from '#platform/kit/parts';
import { column, fill, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog, panelBottomView, sheet } from '#ui/widgets/blocks';

const inner = { gap: 22, align: 'center' } as const;
/**
 * Returns a new description for each call, because a window can contain several prices:
 * `BuyMaterialWindowSkin` uses one for the unit price and one for the total.
 */
const cost = () => part('CostView', { skinName: 'CostLineSkin' });
/**
 * For texts of unknown length: they take the full width and continue on a new line.
 */
const wrapped = { wrap: true, fillsWidth: true } as const;

/** Row with a title and a price. */
const priced = (title: string, value: string) =>
  row({ frame: 'field', pad: [8, 16], gap: 12 }, title, space(), value);
const pair = (left: string, right: string) => row({ gap: 24 }, fill(left), fill(right));

/**
 * Window for an item that can be bought, obtained elsewhere, or both. State 1 shows everything,
 * state 2 leaves out the list of sources with its title and hint, and state 3 leaves out the
 * purchase controls. The item itself is visible in all three.
 */
export const BuyMaterialWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    goodsItem: part('SingleItemView', { infoId: 4, width: 110, height: 110 }),
    buyGrp: group(
      { fillsWidth: true },
      {
        priceTitle: label('quiet', '单价'),
        priceCostView: cost(),
        stepNumView: part('StepNumView'),
        costTitle: label('quiet', '总价'),
        costView: cost(),
        rechargeBtn: button('jade', '充 值'),
        sureBtn: button('gold', '购 买'),
      },
      column(
        { gap: 16 },
        priced('priceTitle', 'priceCostView'),
        row({ justify: 'center' }, 'stepNumView'),
        priced('costTitle', 'costView'),
        pair('rechargeBtn', 'sureBtn'),
      ),
    ),
    wayTitle: label('heading', '获取途径', { fontSize: 26 }),
    // Shows which source of the item the player unlocks next. Only visible while all sources are locked.
    nextWayTxt: label('quiet'),
    wayScroller: scroller(
      { getWayList: list({ itemRenderer: 'MaterialSourceItem', gap: 10 }) },
      { maxHeight: 330 },
    ),
  },
  layout: sheet(
    inner,
    row({ justify: 'center', pad: [0, 0, 18, 0] }, 'goodsItem'),
    'buyGrp',
    column({ pad: [10, 0, 0, 0], gap: 14, align: 'center' }, 'wayTitle', 'nextWayTxt'),
    'wayScroller',
  ),
  states: { 1: {}, 2: { without: ['wayTitle', 'nextWayTxt', 'wayScroller'] }, 3: { without: ['buyGrp'] } },
});

/**
 * The height determines when the list in `BuyMaterialWindowSkin` has to scroll. With gaps of 10,
 * three rows take 3 × 84 + 20 = 272 pixels and fit into its 330, while four take 366.
 */
export const MaterialSourceItemSkin = skin({
  height: 84,
  frame: 'row',
  parts: {
    icon: image('', { width: 60, height: 60 }),
    getWayName: label('strong'),
    goTxt: label('gain', '前往 ›'),
  },
  layout: row({ pad: [0, 20, 0, 14], gap: 16 }, 'icon', 'getWayName', space(), 'goTxt'),
});

/**
 * Framed block for the question in a confirmation window, with one centred line for each argument.
 */
const question = (...lines: LayoutSpec[]) =>
  column({ frame: 'field', pad: [26, 20], gap: 14, align: 'center' }, ...lines);

/**
 * The price, the text after it and the name of the dungeon have no text here, so the view has to
 * set them. The name has a line of its own and can wrap.
 */
export const BuyMaterialDungeonTimesLimitWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    costTitle: label('text', '花费'),
    price: label('strong'),
    sweepTxt: label('text'),
    dungeonName: label('heading', '', { ...wrapped, align: 'center' }),
    selectedCheckBox: check('本次登录不再提示'),
    cancelBtn: button('jade', '取 消'),
    sureBtn: button('gold', '确 定'),
  },
  layout: sheet(
    inner,
    question(row({ gap: 8, justify: 'center' }, 'costTitle', 'price', 'sweepTxt'), 'dungeonName'),
    row({ justify: 'center' }, 'selectedCheckBox'),
    pair('cancelBtn', 'sureBtn'),
  ),
});

/**
 * Differs from the dungeon window in that it shows a currency icon and the remaining purchases,
 * and has no check box for skipping the question.
 */
export const BuyTimesLimitWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    costTitle: label('text', '花费'),
    coinIcon: image('', { width: 40, height: 40 }),
    price: label('strong'),
    buyTxt: label('text', '购买一次挑战？'),
    limitTitle: label('quiet', '今日剩余购买次数'),
    timeLimit: label('strong'),
    vipTxt: label('quiet', '', { ...wrapped, align: 'center' }),
    cancelBtn: button('jade', '取 消'),
    sureBtn: button('gold', '购 买'),
  },
  layout: sheet(
    inner,
    question(
      row({ gap: 8, justify: 'center' }, 'costTitle', 'coinIcon', 'price', 'buyTxt'),
      row({ gap: 8, justify: 'center' }, 'limitTitle', 'timeLimit'),
    ),
    'vipTxt',
    pair('cancelBtn', 'sureBtn'),
  ),
});

/**
 * The cost and the gain are both a `CostView` with different skins, so the view fills them through
 * the same fields, such as `costNum_1`. The arrow between them points from the price down to the
 * gold.
 */
export const GoldExchangeViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    costView: cost(),
    arrowTxt: label('heading', '▼', { fontSize: 26 }),
    gainView: part('CostView', { skinName: 'GoldGainSkin' }),
    timesTxt: label('text'),
    vipTxt: label('quiet', '', { ...wrapped, align: 'center' }),
    getBtn: button('goldLarge', '兑 换', { width: 300 }),
  },
  layout: sheet(
    inner,
    layers(
      { frame: 'field' },
      column({ pad: 26, gap: 12, align: 'center' }, 'costView', 'arrowTxt', 'gainView'),
    ),
    'timesTxt',
    'getBtn',
    'vipTxt',
  ),
});

/**
 * Used by `gainView` above, which refers to it by its name as text. A new name therefore has to be
 * entered there too.
 */
export const GoldGainSkin = skin({
  parts: {
    itemImg_1: image('', { width: 64, height: 64 }),
    itemCostTxt_1: label('number', '', { fontSize: 40 }),
  },
  layout: row({ gap: 10 }, 'itemImg_1', 'itemCostTxt_1'),
});
