import { group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, free, part, row, skin } from '#platform/kit/skin';

export const TimeLimitViewSkin = skin({
  width: 730,
  height: 1034,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin' }),
    tweenListView: part('TweenListView', { skinName: 'TimeLimitTabsSkin' }),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    row({ pad: [8, 8] }, fill('tweenListView')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});

export const TimeLimitTabViewSkin = skin({
  width: 112,
  height: 118,
  parts: {
    effect: group({ left: 56, top: 44, width: 0, height: 0, ...untouched }),
    nameIcon: image('', { horizontalCenter: 0, top: 4, width: 80, height: 80 }),
    labelDisplay: label('label', '', { horizontalCenter: 0, bottom: 2, fontSize: 20 }),
  },
  layout: free,
});

/** Pictures of activities between the arrows. */
export const TimeLimitTabsSkin = skin({
  height: 118,
  parts: {
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    scroller: scroller({ itemList: list() }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
  },
  layout: row({ gap: 10 }, 'leftBtn', fill('scroller'), 'rightBtn'),
});
