import {
  bar,
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';

export const StrongViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin' }),
    tabBar: tabs(
      [
        { label: '战力', strongType: 1 },
        { label: '经验', strongType: 2 },
      ] as never,
      { itemRenderer: 'TabBarItem1', needSelection: false },
    ),
    bar: bar('barGold', { height: 34 }),
    scroller: scroller({ strongList: list({ itemRenderer: 'StrongItem', virtual: false, gap: 10 }) }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: 18, gap: 14, align: 'fill' }, 'bar', fill('scroller'))),
  ),
});

export const StrongItemSkin = skin({
  width: 690,
  parts: {
    sourceGroup: group(
      { fillsWidth: true },
      { sourceList: list({ itemRenderer: 'StrongSourceItem', virtual: false, gap: 6 }) },
      column({ frame: 'field', pad: 12, align: 'fill' }, 'sourceList'),
    ),
    itemGroup: group(
      { height: 124, fillsWidth: true },
      {
        ground: frame('row', whole),
        funcIcon: image('', { left: 16, verticalCenter: 0, width: 80, height: 80, ...untouched }),
        activityIcon: label('gain', '进行中', { left: 20, bottom: 6, fontSize: 18, ...untouched }),
        funcName: image('', { left: 112, top: 12, scaleX: 0.8, scaleY: 0.8, ...untouched }),
        starList: list({ itemRenderer: 'StarItemBase2', left: 300, top: 16, ...untouched }),
        descTxt: label('text', '', {
          left: 112,
          top: 50,
          width: 440,
          height: 26,
          fontSize: 20,
          ...untouched,
        }),
        rankTxt: label('text', '', { left: 112, top: 54, fontSize: 20, ...untouched }),
        abilityBar: bar('barJade', { left: 112, bottom: 12, width: 400, height: 26, ...untouched }),
        linkBtn: button('gold', '前往', { right: 16, verticalCenter: 0, width: 124 }),
      },
      free,
    ),
  },
  layout: column({ gap: 4, align: 'fill' }, 'sourceGroup', 'itemGroup'),
});

export const StrongSourceItemSkin = skin({
  height: 76,
  parts: {
    nameTxt: label('strong', '', { fontSize: 22 }),
    contentTxt: label('text', '', { fontSize: 20 }),
    linkBtn: button('jade', '前往', { width: 120 }),
  },
  layout: row({ pad: [0, 8], gap: 14 }, 'nameTxt', 'contentTxt', space(), 'linkBtn'),
});
