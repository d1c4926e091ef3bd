import { frame, image, label } from '#platform/kit/parts';
import { fill, layers, row, skin } from '#platform/kit/skin';

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;

/** Two of them fill the width of a page. */
export const DiamondInlayItemSkin = skin({
  width: 342,
  height: 96,
  frame: 'row',
  parts: {
    slotImg: frame('quality0', { width: 72, height: 72 }),
    itemImg: image('', { width: 68, height: 68, ...centred }),
    lockImg: image('icon_lock', { width: 44, height: 44, alpha: 0.7, ...centred }),
    addTxt: label('number', '+', { fontSize: 44, ...centred }),
    descTxt: label('text', '', { fontSize: 20, wrap: true, fillsWidth: true, lineSpacing: 4 }),
  },
  layout: row(
    { pad: 12, gap: 14 },
    layers({ width: 72, height: 72 }, 'slotImg', 'itemImg', 'lockImg', 'addTxt'),
    fill('descTxt'),
  ),
  states: {
    lock: { without: ['itemImg', 'addTxt'], set: { descTxt: { style: 'quiet' } } },
    unlock: { without: ['itemImg', 'lockImg'] },
    item: { without: ['lockImg', 'addTxt'], set: { slotImg: { frame: 'quality6' } } },
  },
});
