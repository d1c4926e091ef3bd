/*
 * Declares, as data, the looks of the activity window, its list pages and the rows in those lists.
 * The views find their skins by name, and their code uses the part names given here, so renaming a
 * part means changing the view as well.
 */
import { bar, button, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { free, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { aside, rewards } from '#ui/widgets/blocks';

/**
 * Two tabs, as many as `ActivityHallView` has entries in `pages` and `pageData`. Keep all three in
 * step when adding or moving a tab.
 */
export const ActivityHallViewSkin = skin(
  tabWindowSkin({ label: '日常', type: 20_006 }, { label: '限时', type: 20_007 }),
);

export const ActivityCommonStackViewSkin = skin({
  parts: { itemList: list({ itemRenderer: 'ActivityCommonItemView', gap: 12 }) },
});

const small = { width: 118 };

/**
 * `btnGroup`, `getBtn`, `timeBtn` and `notRefreshBtn` share the bottom right corner, and the last
 * three start hidden. Code that shows one of them has to hide `btnGroup`, or they overlap. `bar`
 * lies over the right end of `timeGrp` and is made visible by `progress_bar_state`.
 */
export const ActivityCommonItemViewSkin = skin({
  height: 238,
  frame: 'row',
  parts: {
    bgImg: image('', { left: 6, right: 6, top: 6, height: 100 }),
    linkServerFlag: group(
      { left: 14, top: 10, ...untouched },
      { linkTxt: label('label', '跨服', { fontSize: 20 }) },
      row({ frame: 'badge', pad: [3, 12] }, 'linkTxt'),
    ),
    introductionBtn: aside('规则', 28),
    timeGrp: group(
      { left: 6, right: 6, top: 106, height: 34, ...untouched },
      { timeTxt: label('text', '', { fontSize: 20 }), extraTxt: label('text', '', { fontSize: 20 }) },
      row({ frame: 'row', pad: [2, 14] }, 'timeTxt', space(), 'extraTxt'),
    ),
    bar: bar('barRed', { right: 16, top: 110, width: 270, height: 26, visible: false }),
    scroller: scroller({ itemList: rewards(4) }, { left: 14, top: 150, width: 358, height: 80 }),
    btnGroup: group(
      { right: 14, bottom: 14, touchEnabled: false },
      {
        commonBtn: button('jade', '备战', small),
        shopBtn: button('jade', '商店', small),
        linkBtn: button('gold', '前往', small),
      },
      row({ gap: 8 }, 'commonBtn', 'shopBtn', 'linkBtn'),
    ),
    getBtn: button('gold', '领取', { ...small, right: 14, bottom: 14, visible: false }),
    timeBtn: button('grey', '', { right: 14, bottom: 14, width: 190, visible: false }),
    notRefreshBtn: button('grey', '未刷新', { ...small, right: 14, bottom: 14, visible: false }),
    lockGroup: group(
      { right: 16, bottom: 34, visible: false, ...untouched },
      { lockImg: image('icon_lock', { width: 34, height: 34 }), unlockLevelLab: label('lack') },
      row({ gap: 8 }, 'lockImg', 'unlockLevelLab'),
    ),
  },
  layout: free,
  states: { common_state: {}, label_state: {}, progress_bar_state: { set: { bar: { visible: true } } } },
});
