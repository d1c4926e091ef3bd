import { button, frame, group, image, label, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, row, space } from '#platform/kit/skin';
import { rewards } from '#ui/widgets/blocks';

const WIDTH = 620;
/** Distance in pixels between the upper edge of the window and the area with the offers. */
const TOP = 236;
const across = { left: 24, right: 24 } as const;
const centred = { horizontalCenter: 0, ...untouched } as const;

/**
 * Skin of an `OfferWindow`. The upper half shows the offers, and the lower half contains the button for buying the
 * selected offer. The strip between the halves contains the button for buying all offers together.
 */
export const offerSkin = {
  width: WIDTH,
  height: 800,
  parts: {
    bgImg: image('', { ...whole, fit: 'cover', ...untouched }),
    shade: frame('dusk', { left: 0, right: 0, bottom: 0, height: 620, ...untouched }),
    rim: frame('portrait', { ...whole, ...untouched }),
    sloganImg: image('', { ...centred, top: 44, width: 266, height: 84, fit: 'contain' }),
    timeGrp: group(
      { ...centred, top: 156 },
      {
        timeTitle: label('label', '距结束', { fontSize: 20 }),
        remainTimeTxt: label('bright', '', { fontSize: 20 }),
      },
      row({ frame: 'pill', pad: [5, 18], gap: 8 }, 'timeTitle', 'remainTimeTxt'),
    ),
    bodyGrp: group(
      { left: 0, right: 0, top: TOP, height: 600, touchEnabled: false },
      {
        // This strip is behind the two halves of the window, which cover it when they move together.
        totalGrp: group(
          { ...across, top: 356, height: 80, touchEnabled: false },
          {
            totalLabel: label('bright', '', { fontSize: 22 }),
            offerBtn: button('jade', '', { width: 210 }),
            effect: group({ right: 121, top: 40, scaleX: 0.8, width: 0, height: 0, ...untouched }),
          },
          layers({}, row({ frame: 'tip', pad: [4, 16] }, 'totalLabel', space(), 'offerBtn'), 'effect'),
        ),
        upGroup: group(
          { ...across, height: 350 },
          {
            tabBar: tabs([], { itemRenderer: 'TabBarItem1', needSelection: false }),
            itemList: rewards(3),
          },
          column(
            { align: 'fill' },
            'tabBar',
            fill(column({ frame: 'paper', justify: 'center', align: 'center' }, 'itemList')),
          ),
        ),
        bottomGroup: group(
          { ...across, height: 100, touchEnabled: false },
          { buyBtn: button('goldLarge', '', { width: 340 }) },
          row({ justify: 'center' }, 'buyBtn'),
        ),
      },
      free,
    ),
    closeBtn: button('close', '', { width: 72, right: -10, top: -26 }),
  },
  layout: free,
} as const;
