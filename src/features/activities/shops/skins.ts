/*
 * Describes the parts and layouts of the shops' pages and rows. The views get the parts as typed
 * properties through `PartsOf`, so the part names here and the names used in the views must agree.
 * Each kind of page comes from one function that takes the name of the row class, and both
 * discount rows share one description. Some parts overlap on purpose, and the views decide which
 * of them is visible.
 */
import { button, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { digits } from '#ui/widgets/blocks';
import { pictured, picturedLayout } from '../pageSkins';

/** An item with its amount. The amount must be visible, because the price is for the whole amount. */
const goods = () => part('SingleItemView', { infoId: 3, width: 96, height: 96 });
/**
 * Only reserves the size. The row sets the picture from the offer's currency, with the same icon
 * for both prices.
 */
const money = () => image('', { width: 30, height: 30, ...untouched });

// Shops with reduced prices

const discount = (itemRenderer: 'DynamicDiscountItemView' | 'DiscountActivityItemView') =>
  ({
    parts: {
      ...pictured,
      rechargeBtn: button('gold', '', { width: 180 }),
      itemScroller: scroller({ itemList: list({ itemRenderer, gap: 10 }) }),
    },
    layout: column(
      { gap: 12, align: 'fill' },
      fill(picturedLayout('itemScroller')),
      row({ justify: 'center' }, 'rechargeBtn'),
    ),
  }) as const;

/**
 * The two pages differ only in the row class, whose name must be the one passed to
 * `classes.register`.
 */
export const DynamicDiscountStackViewSkin = skin(discount('DynamicDiscountItemView'));
export const DiscountActivityStackViewSkin = skin(discount('DiscountActivityItemView'));

/**
 * The layout puts the item with its rebate badge on the left, the texts in the middle and the
 * button on the right. `deleteLine` is layered over the original price and its icon to strike out
 * both. `buyBtn` and `soldOutTxt` share a cell of 140 by 72, so showing both would draw one over
 * the other.
 */
const discountRow = {
  height: 136,
  frame: 'row',
  parts: {
    item: goods(),
    rebateGroup: group(
      { left: -4, top: -2, scaleX: 0.6, scaleY: 0.6, ...untouched },
      { rebateNum: digits() },
      row({ frame: 'badge', pad: [2, 10] }, 'rebateNum'),
    ),
    nameTxt: label('strong', '', { fontSize: 24 }),
    currencyIcon1: money(),
    originalPrice: label('quiet', '', { fontSize: 20 }),
    deleteLine: frame('scrollBar', { left: 0, right: 0, verticalCenter: 0, height: 3, ...untouched }),
    currencyIcon2: money(),
    currentPrice: label('strong', '', { fontSize: 24 }),
    num: label('text', '', { fontSize: 20 }),
    buyBtn: button('gold', '购 买', { width: 140 }),
    soldOutTxt: label('quiet', '已售罄', { fontSize: 24 }),
  },
  layout: row(
    { pad: [0, 16], gap: 16 },
    layers({ width: 104, height: 110 }, row({ justify: 'center' }, 'item'), 'rebateGroup'),
    fill(
      column(
        { gap: 4, align: 'start' },
        'nameTxt',
        row(
          { gap: 8 },
          'currencyIcon2',
          'currentPrice',
          space(10),
          layers({}, row({ gap: 4 }, 'currencyIcon1', 'originalPrice'), 'deleteLine'),
        ),
        'num',
      ),
    ),
    layers(
      { width: 140, height: 72 },
      row({ justify: 'center' }, 'buyBtn'),
      row({ justify: 'center' }, 'soldOutTxt'),
    ),
  ),
} as const;
/**
 * Both row classes run the same `update`, so both skins need the same parts. They have separate
 * names because each class sets its own `skin`.
 */
export const DynamicDiscountItemViewSkin = skin(discountRow);
export const DiscountActivityItemViewSkin = skin(discountRow);

// Exchange shops

const exchange = (itemRenderer: 'DynamicExchangeItemView' | 'ExchangeActivityItemView') =>
  ({
    parts: { ...pictured, scroller: scroller({ itemList: list({ itemRenderer, gap: 10 }) }) },
    layout: picturedLayout('scroller'),
  }) as const;

/**
 * The scroller has another name than in the discount pages, but the list inside is also called
 * `itemList`, which the page classes rely on. There is no button below, so the pictured layout
 * takes the whole page.
 */
export const DynamicExchangeStackViewSkin = skin(exchange('DynamicExchangeItemView'));
export const ExchangeStackViewSkin = skin(exchange('ExchangeActivityItemView'));

/**
 * `haveItem` in the row below refers to this skin by its name as a string, so a new name has to be
 * changed there too.
 */
export const ExchangeCostSkin = skin({
  parts: { goodsItem_1: part('SingleItemView', { infoId: 2, width: 80, height: 80 }) },
  layout: column({}, 'goodsItem_1'),
});

/**
 * Used by both exchange rows, because the operator variant inherits `skin`. The number owned
 * stands below the price, and `remainText` fills the free width, which pushes the last cell to the
 * right edge. That cell holds both `exchangeBtn` and `markImg`, of which the row shows one.
 */
export const ExchangeItemViewSkin = skin({
  height: 136,
  frame: 'row',
  parts: {
    haveItem: part('CostView', { skinName: 'ExchangeCostSkin' }),
    arrowTxt: label('gain', '换', { fontSize: 24 }),
    exchangeItem: goods(),
    remainText: label('quiet', '', { fontSize: 20 }),
    itemNum: label('text', '', { fontSize: 20 }),
    exchangeBtn: button('gold', '兑 换', { width: 140 }),
    markImg: label('quiet', '已换完', { fontSize: 24 }),
  },
  layout: row(
    { pad: [0, 16], gap: 16 },
    column({ width: 100, gap: 2, justify: 'center', align: 'center' }, 'haveItem', 'itemNum'),
    'arrowTxt',
    'exchangeItem',
    fill(column({ justify: 'center', align: 'start' }, 'remainText')),
    layers(
      { width: 140, height: 72 },
      row({ justify: 'center' }, 'exchangeBtn'),
      row({ justify: 'center' }, 'markImg'),
    ),
  ),
});
