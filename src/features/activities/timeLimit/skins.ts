import { group, scroller, tabs } from '#platform/kit/parts';
import { column, fill, part, row, skin } from '#platform/kit/skin';
import { pictureTab } from '#ui/widgets/blocks';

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

export const TimeLimitTabViewSkin = skin(pictureTab);

/** Pictures of activities between the arrows. */
export const TimeLimitTabsSkin = skin({
  height: 118,
  parts: {
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    scroller: scroller({ itemList: tabs([], { needSelection: false }) }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
  },
  layout: row({ gap: 10 }, 'leftBtn', fill('scroller'), 'rightBtn'),
});
