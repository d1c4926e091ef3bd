/*
 * Describes the parts and the layout of the subscription window and of its rows. The views get the
 * parts as fields through PartsOf, and the layouts name them as strings, so a part must have the
 * same name in all these places.
 */
import { check, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, rewards, sheet, takenMark } from '#ui/widgets/blocks';

/**
 * `itemRenderer` is the name under which the row class is registered with `classes`.
 */
export const WeixinSubViewSkin = skin({
  width: 614,
  height: 740,
  frame: 'paper',
  parts: {
    panelBottomView,
    hintTxt: label('text', '首次订阅江湖消息，即赠好礼', { fontSize: 22 }),
    list: rewards(4, { width: 360 }),
    markImg: takenMark,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'WeixinSubItem', gap: 8 }) }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    column(
      { frame: 'field', pad: [14, 16], gap: 10, align: 'fill' },
      'hintTxt',
      row({}, 'list', space(), 'markImg'),
    ),
    fill('itemScroller'),
  ),
});

export const WeixinSubItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    nameTxt: label('strong'),
    descTxt: label('quiet'),
    checkBox: check('', untouched),
  },
  layout: row(
    { pad: [0, 18], gap: 14 },
    fill(column({ gap: 8, align: 'start' }, 'nameTxt', 'descTxt')),
    'checkBox',
  ),
});
