import { group, image, scroller, tabs, untouched } from '#platform/kit/parts';
import { column, fill, part, row, skin } from '#platform/kit/skin';
import { header, pictureTab } from '#ui/widgets/blocks';

export const TimeLimitViewSkin = skin({
  width: 730,
  height: 1014,
  parts: {
    panelBottomView: header,
    tweenListView: part('TweenListView', { skinName: 'TimeLimitTabsSkin' }),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    row({ pad: [0, 8, 8, 8], frame: 'night' }, fill('tweenListView')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});

/** Height above a tab, in pixels, for the glow of the selected tab. */
const GLOW = 16;
export const TimeLimitTabViewSkin = skin({
  ...pictureTab,
  height: pictureTab.height + GLOW,
  parts: {
    effect: group({ left: 56, top: 44 + GLOW, width: 0, height: 0, ...untouched }),
    nameIcon: image('', { horizontalCenter: 0, top: 4 + GLOW, width: 80, height: 80 }),
    labelDisplay: pictureTab.parts.labelDisplay,
  },
});

/** Row of picture tabs. It can be scrolled, and has an arrow at each end. */
export const TimeLimitTabsSkin = skin({
  height: pictureTab.height + GLOW,
  parts: {
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    scroller: scroller({ itemList: tabs([], { needSelection: false }) }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
  },
  layout: row({ gap: 10 }, 'leftBtn', fill('scroller'), 'rightBtn'),
});
