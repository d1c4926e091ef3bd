/*
 * Describes the look of the recommendation window as nested skins: the window's `strongList`
 * renders `StrongItem` rows, and the `sourceList` in such a row renders `StrongSourceItem` rows.
 * In each skin, `parts` creates the named parts and `layout` places them by the same names, so a
 * part has to be renamed in both places.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import {
  bar,
  button,
  group,
  image,
  label,
  list,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, row, skin, space } from '#platform/kit/skin';
import { header } from '#ui/widgets/blocks';

/**
 * The padding of 18 on both sides leaves 730 - 36 = 694 for the content, enough for rows that are
 * 690 wide.
 */
export const StrongViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs(
      [
        { label: '战力', strongType: 1 },
        { label: '经验', strongType: 2 },
      ],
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

/**
 * No height is set, because `descTxt` wraps and the number of rows in `sourceList` varies. The
 * middle column gets the width that the icon and the button leave: even with 14 of padding on both
 * sides, 690 - 28 - 84 - 124 - 2 * 14 = 426, so `abilityBar` with its 400 still fits. `iconGrp`
 * has a free layout, in which `activityIcon` positions itself and hangs 6 below the lower edge of
 * the icon.
 */
export const StrongItemSkin = skin({
  width: 690,
  parts: {
    sourceGroup: group(
      { fillsWidth: true },
      { sourceList: list({ itemRenderer: 'StrongSourceItem', virtual: false, gap: 6 }) },
      column({ frame: 'field', pad: 12, align: 'fill' }, 'sourceList'),
    ),
    itemGroup: group(
      { fillsWidth: true },
      {
        iconGrp: group(
          { width: 84, height: 84, ...untouched },
          {
            funcIcon: image('', whole),
            activityIcon: label('gain', '进行中', { horizontalCenter: 0, bottom: -6, fontSize: 18 }),
          },
          free,
        ),
        funcName: image('', untouched),
        starList: list({
          itemRenderer: 'StarItemBase',
          layout: new RowLayout({ gap: -2 }),
          virtual: false,
          fillsWidth: false,
          ...untouched,
        }),
        descTxt: label('text', '', { wrap: true, fillsWidth: true, fontSize: 20, ...untouched }),
        rankTxt: label('text', '', { fontSize: 20, ...untouched }),
        abilityBar: bar('barJade', { width: 400, height: 26, ...untouched }),
        linkBtn: button('gold', '前往', { width: 124 }),
      },
      row(
        { frame: 'row', pad: [12, 14], gap: 14 },
        'iconGrp',
        fill(
          column(
            { gap: 4, align: 'start' },
            row({ gap: 12 }, 'funcName', 'starList'),
            'descTxt',
            'rankTxt',
            'abilityBar',
          ),
        ),
        'linkBtn',
      ),
    ),
  },
  layout: column({ gap: 4, align: 'fill' }, 'itemGroup', 'sourceGroup'),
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
