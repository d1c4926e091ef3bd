import { button, label, list, scroller } from '#platform/kit/parts';
import { column, fill, layers, type PartSpec, part, row, skin, space } from '#platform/kit/skin';
import { sheet } from '#ui/widgets/blocks';

/** Creates the skin of a `ResolveWindow`. `none` is the text that is shown if there is nothing to dismantle. */
export const resolveWindow = (
  itemRenderer: 'GodArmsResolveWindowItem' | 'RebirthResolveWindowItem',
  none: string,
) =>
  skin({
    width: 614,
    frame: 'paper',
    parts: {
      panelBottomView: part('PanelBottomView'),
      itemScroller: scroller({ itemList: list({ itemRenderer, gap: 8, places: 4 }) }, { height: 408 }),
      noItemImg: label('quiet', none, { horizontalCenter: 0, verticalCenter: 0 }),
      wayTitle: label('heading', '获取途径', { fontSize: 26 }),
      getWayList: list({ itemRenderer: 'MaterialSourceItem', gap: 10 }),
    },
    layout: sheet(
      { gap: 20 },
      layers({}, fill(column({ frame: 'field', pad: 8 }, 'itemScroller')), 'noItemImg'),
      'wayTitle',
      'getWayList',
    ),
  });

/** Creates the skin of a `ResolveRow`. `details` are further parts beside the name. */
export const resolveRow = (details: Readonly<Record<string, PartSpec>> = {}) =>
  skin({
    height: 96,
    frame: 'row',
    parts: {
      equipItem: part('SingleItemView', { infoId: 2, width: 76, height: 76 }),
      nameTxt: label('strong'),
      ...details,
      costView: part('CostView', { skinName: 'CostLineSkin' }),
      resolveBtn: button('gold', '分 解', { width: 130 }),
    },
    layout: row(
      { pad: [0, 12], gap: 16 },
      'equipItem',
      column({ gap: 2, align: 'start' }, row({ gap: 12 }, 'nameTxt', ...Object.keys(details)), 'costView'),
      space(),
      'resolveBtn',
    ),
  });
