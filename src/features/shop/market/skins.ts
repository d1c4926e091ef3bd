/*
 * Skins for the windows, pages and rows in which the player buys items or dismantles equipment.
 * Each skin creates its parts and places them in the layout by name, and the views use the same
 * names, so a part must be renamed in all these places. Renderers are also given by name and must
 * match a registered class. Windows with tabs share `shopWindow`; the page and the window without
 * tabs share `offers` and `offersLayout`.
 */
import { button, frame, group, label, list, scroller, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog, header, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Common skin of the six windows below, so a change here reaches all of them. The tabs and the
 * view stack start empty; nothing here ties a window to its shops.
 */
const shopWindow = skin({
  width: 730,
  height: 1014,
  parts: {
    panelBottomView: header,
    tabBar: tabs([], { itemRenderer: 'ShopTabBarItemView', needSelection: false }),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(6),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: [12, 16] }, fill('viewStack'))),
  ),
});

export const ShopEquipmentViewSkin = skin(shopWindow);
export const ShopIngotsViewSkin = skin(shopWindow);
export const ShopSocialViewSkin = skin(shopWindow);
export const ShopTournamentViewSkin = skin(shopWindow);
export const ShopDuelKingViewSkin = skin(shopWindow);
export const FetterShopViewSkin = skin(shopWindow);

/** Parts of a page with offers: the list, the player's progress, and the player's money. */
const offers = {
  itemScroller: scroller({ itemList: list({ itemRenderer: 'ShopItemView' }) }),
  progressTxt: label('text', '', { fontSize: 22 }),
  balanceGrp: group(
    { height: 48, ...untouched },
    { balanceTitle: label('quiet', '拥有'), balanceView: part('CostView', { skinName: 'CostLineSkin' }) },
    row({ frame: 'field', pad: [0, 18], gap: 10 }, 'balanceTitle', 'balanceView'),
  ),
};
/**
 * Used by two skins, so both must contain the parts `itemScroller`, `progressTxt` and
 * `balanceGrp`.
 */
const offersLayout = column(
  { gap: 4, align: 'fill' },
  fill('itemScroller'),
  row({ pad: [0, 6] }, 'progressTxt', space(), 'balanceGrp'),
);

export const ShopStackViewSkin = skin({ parts: offers, layout: offersLayout });

/**
 * The parts of `offers` are spread at the top level, next to the header. `showPurse` can therefore
 * fill this window in the same way as a page, as it needs only `balanceGrp`, `balanceView` and
 * `progressTxt`.
 */
export const ShopCommonViewSkin = skin({
  width: 730,
  height: 980,
  parts: { panelBottomView: header, ...offers },
  layout: column(
    { gap: 12, align: 'fill' },
    'panelBottomView',
    fill(column({ frame: 'paper', pad: [14, 16], align: 'fill' }, fill(offersLayout))),
  ),
});

const goodsItem = (size: number) =>
  part('SingleItemView', { infoId: 3, width: size, height: size, ...untouched });
/**
 * Size of a card in pixels. `showOffers` computes scroll positions from it: the height 141 and the
 * gap of 9 make its `LINE` of 150, so a new height must be entered there too. In width, two cards
 * and their gap take 344 + 8 + 344 = 696 of the 698 pixels that a window of 730 has left between
 * paddings of 16.
 */
const offer = { width: 344, height: 141 };

export const ShopItemViewSkin = skin({
  ...offer,
  parts: {
    back: frame('row', whole),
    chosen: frame('rowChosen', { ...whole, ...untouched }),
    detailGrp: group(
      whole,
      {
        goodsItem: goodsItem(96),
        nameTxt: label('strong', ''),
        costView: part('ShopCostView', { horizontalGap: 4, ...untouched }),
        conditionTxt: label('quiet', ''),
      },
      row(
        { pad: [0, 10, 0, 14], gap: 14 },
        'goodsItem',
        fill(column({ gap: 4, align: 'start' }, 'nameTxt', 'costView', 'conditionTxt')),
      ),
    ),
  },
  layout: free,
});

/**
 * Here `chosen` frames only the icon, 104 pixels around 96, and not the whole row as on a card. It
 * starts hidden, because `update` sets its visibility only once the row has data.
 */
export const ShopEquipmentItemSkin = skin({
  height: 150,
  frame: 'row',
  parts: {
    chosen: frame('portraitChosen', { ...untouched, visible: false, width: 104, height: 104 }),
    goodsItem: goodsItem(96),
    nameTxt: label('strong'),
    levelTxt: label('quiet'),
    costView: part('ShopCostView', { horizontalGap: 4, ...untouched }),
    conditionTxt: label('quiet'),
    abilityGrp: group(
      {},
      { abilityTitle: label('quiet', '战力'), abilityTxt: label('gain') },
      row({ gap: 6 }, 'abilityTitle', 'abilityTxt'),
    ),
    buyBtn: button('gold', '购 买', { width: 140 }),
  },
  layout: row(
    { pad: [0, 16], gap: 16 },
    layers({ width: 104, height: 104 }, row({ justify: 'center' }, 'goodsItem'), 'chosen'),
    fill(
      column(
        { gap: 4, align: 'start' },
        row({ gap: 8 }, 'nameTxt', 'levelTxt'),
        'abilityGrp',
        'costView',
        'conditionTxt',
      ),
    ),
    'buyBtn',
  ),
});

/**
 * The title of the cost line means "total price", and the button says "buy". The description
 * wraps, so a long text takes more lines instead of more width.
 */
export const BuyItemWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    goodsItem: part('SingleItemView', { infoId: 3, width: 110, height: 110 }),
    nameTxt: label('strong', '', { fontSize: 28 }),
    descTxt: label('quiet', '', { wrap: true, fillsWidth: true, fontSize: 22 }),
    conditionTxt: label('text'),
    stepNumView: part('StepNumView'),
    costTitle: label('quiet', '总价'),
    costView: part('ShopCostView'),
    sureBtn: button('gold', '购 买', { width: 300 }),
  },
  layout: sheet(
    { gap: 22 },
    row(
      { gap: 20 },
      'goodsItem',
      fill(column({ gap: 8, align: 'start' }, 'nameTxt', 'descTxt', 'conditionTxt')),
    ),
    row({ justify: 'center' }, 'stepNumView'),
    row({ frame: 'field', pad: [8, 16], gap: 12, height: 60 }, 'costTitle', space(), 'costView'),
    row({ justify: 'center' }, 'sureBtn'),
  ),
});

/**
 * Despite its name, `emptyImg` is a label. It says that the bag has no spare golden equipment and
 * lies in the same layers as the list, so it should be visible only while the list is empty. The
 * other titles mean "materials owned" and "ways to obtain".
 */
export const ShopEquipmentResolveWindowSkin = skin({
  width: 660,
  height: 1060,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'ShopEquipmentResolveItemView', gap: 8 }) }),
    emptyImg: label('quiet', '背包中没有多余的金装', { fontSize: 24, ...untouched }),
    balanceTitle: label('quiet', '已有材料'),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    wayTitle: label('heading', '获取途径', { fontSize: 26 }),
    wayList: list({ itemRenderer: 'MaterialSourceItem', gap: 10 }),
    backBtn: button('jade', '返 回', { width: 260 }),
  },
  layout: sheet(
    { pad: 28, gap: 18 },
    fill(
      layers(
        { frame: 'field' },
        column({ pad: 10, align: 'fill' }, fill('itemScroller')),
        row({ justify: 'center' }, 'emptyImg'),
      ),
    ),
    row({ gap: 12 }, 'balanceTitle', 'costView'),
    'wayTitle',
    'wayList',
    row({ justify: 'center' }, 'backBtn'),
  ),
});

/**
 * Row of the list in `ShopEquipmentResolveWindowSkin`. With the gap of 8 there, five rows take 5 ×
 * 116 + 4 × 8 = 612 pixels.
 */
export const ShopEquipmentResolveItemSkin = skin({
  height: 116,
  frame: 'row',
  parts: {
    goodsItem: part('SingleItemView', { infoId: 2, width: 90, height: 90 }),
    nameTxt: label('strong'),
    resolveView: part('ResolveSmallItemView', untouched),
    resolveBtn: button('gold', '分 解', { width: 130 }),
  },
  layout: row(
    { pad: [0, 14], gap: 14 },
    'goodsItem',
    fill(column({ gap: 8, align: 'start' }, 'nameTxt', 'resolveView')),
    'resolveBtn',
  ),
});
