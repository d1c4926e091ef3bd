/*
 * Declares the skins of the bag window, its equipment and goods pages, and the dialog for buying
 * more slots. Each skin names its parts, and its layout places them by those names, so a renamed
 * part must be renamed in the layout too.
 */
import { button, frame, group, label, list, scroller, tabs } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog, header, paid, panelBottomView, sheet } from '#ui/widgets/blocks';

export const BagViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs(
      [
        { label: '装备', funcId: 50010, type: 11602 },
        { label: '道具', type: 11604 },
      ],
      { itemRenderer: 'TabBarItem1', needSelection: false },
    ),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: [20, 18, 18, 18] }, fill('viewStack'))),
  ),
});

/**
 * Both pages share this scroller and differ only in the number of places and the text for an empty
 * list.
 */
const cells = (places: number, emptyText: string) =>
  scroller({ itemList: list({ itemRenderer: 'BagGoodsItem', places, emptyText }) });

/**
 * `capacityTxt` starts without text, so the numbers must be set at runtime.
 */
export const BagEquipViewSkin = skin({
  parts: {
    itemScroller: cells(36, '背包中没有装备'),
    capacityTitle: label('quiet', '容量'),
    capacityTxt: label('strong', '', { touchEnabled: false }),
    addBtn: button('jade', '扩充', { width: 150 }),
    resolveBtn: button('gold', '分解', { width: 200 }),
  },
  layout: column(
    { gap: 16 },
    fill(layers({ frame: 'field' }, column({ pad: 8 }, fill('itemScroller')))),
    row({ pad: [0, 8], gap: 14 }, 'capacityTitle', 'capacityTxt', 'addBtn', space(), 'resolveBtn'),
  ),
});

export const BagItemViewSkin = skin({
  parts: { itemScroller: cells(30, '背包中没有道具') },
  layout: layers({ frame: 'field' }, column({ pad: 8 }, fill('itemScroller'))),
});

/**
 * `dialog` is spread first, so `parts` and `layout` below replace entries of the same name instead
 * of being merged with them. `paid` groups the price with the button that confirms the purchase.
 */
export const OpenSlotViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    hintTxt: label('text', '选择要扩充的格数'),
    stepNumView: part('StepNumView'),
    line: frame('field', { height: 2, fillsWidth: true }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    cancelBtn: button('jade', '取 消', { width: 150 }),
    sureBtn: button('gold', '扩 充', { width: 190 }),
  },
  layout: sheet(
    { gap: 24, align: 'center' },
    'hintTxt',
    'stepNumView',
    'line',
    row({ gap: 18 }, 'cancelBtn', fill(paid('costView', 'sureBtn'))),
  ),
});
