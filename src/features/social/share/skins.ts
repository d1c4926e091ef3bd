/*
 * Describes the windows for installing, keeping and following the game, and the guide with its two
 * pages. The windows spread `dialog` and stack their parts in a `sheet`, and small helpers at the
 * top keep texts and buttons alike. Some skins hold alternatives together, such as two buttons or
 * two groups, and the view shows the one that fits. Others have numbered states that only change a
 * button's label.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, row, skin, space } from '#platform/kit/skin';
import { banner, bust, centred, dialog, panelBottomView, pill, rewards, sheet } from '#ui/widgets/blocks';

/**
 * Wraps and fills the width like `step` below, but is centred, because it introduces a window
 * instead of listing instructions.
 */
const hint = (text: string) => label('text', text, { wrap: true, fillsWidth: true, align: 'center' });
const buttonSize = { width: 280 };

// Installation on the phone

const step = (text: string) => label('text', text, { wrap: true, fillsWidth: true });

/**
 * `addGrp` and `guideGrp` are both in the layout, and the view shows one of them at a time. With
 * `touchChildren` off, a tap on any of the steps counts as a tap on `guideGrp` itself, which is
 * where the view listens in order to go back.
 */
export const DesktopAddWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    bannerImg: image('desktop_banner'),
    addGrp: group(
      {},
      {
        hintTxt: hint('把落霞放到手机桌面，一点即入江湖。'),
        addBtn: button('gold', '添加到桌面', buttonSize),
        downloadBtn: button('gold', '下载安装包', buttonSize),
      },
      column({ gap: 22, align: 'center' }, 'hintTxt', 'addBtn', 'downloadBtn'),
    ),
    guideGrp: group(
      { touchChildren: false },
      {
        step1: step('一、点击浏览器底部的「分享」按钮'),
        step2: step('二、在菜单中选择「添加到主屏幕」'),
        step3: step('三、点击右上角的「添加」，大功告成'),
        backTxt: label('quiet', '轻触此处返回'),
      },
      column(
        { frame: 'field', pad: 22, gap: 16, align: 'fill' },
        'step1',
        'step2',
        'step3',
        row({ justify: 'center' }, 'backTxt'),
      ),
    ),
  },
  layout: sheet({ gap: 22 }, banner(180, 'bannerImg'), 'addGrp', 'guideGrp'),
});

// Gifts

const prizes = list({ itemRenderer: 'SingleItemView' });

/**
 * The view shows either `addBtn` or `getBtn`, depending on whether the gift can be claimed. The
 * list comes from `prizes`, which `FollowViewSkin` uses as well, so a change there affects both
 * windows.
 */
export const DesktopShareWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    bannerImg: image('desktop_banner'),
    hintTxt: hint('将游戏添加到桌面，即可领取以下好礼。'),
    itemList: prizes,
    addBtn: button('gold', '添加到桌面', buttonSize),
    getBtn: button('gold', '领取奖励', buttonSize),
  },
  layout: sheet(
    { gap: 20, align: 'center' },
    banner(180, 'bannerImg'),
    'hintTxt',
    row({ justify: 'center' }, 'itemList'),
    'addBtn',
    'getBtn',
  ),
});

/**
 * The states are the claim states of the gift as strings: 0 for open, 1 for ready, 2 for taken.
 * State 0 sets nothing, so the button keeps the label from `parts`. A state must exist here for
 * each value that the view can assign to `currentState`.
 */
export const FavoriteShareViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    cacheGroup: group(
      { fillsWidth: true, ...untouched },
      { bannerImg: image('favourite_banner') },
      banner(180, 'bannerImg'),
    ),
    hintTxt: hint('收藏游戏，下次一点直达，还有好礼。'),
    itemList: rewards(3),
    getBtn: button('gold', '收藏游戏', buttonSize),
  },
  layout: sheet({ gap: 20, align: 'center' }, 'cacheGroup', 'hintTxt', 'itemList', 'getBtn'),
  states: {
    0: {},
    1: { set: { getBtn: { label: '领取奖励' } } },
    2: { set: { getBtn: { label: '已领取' } } },
  },
});

/**
 * The background reaches 40 below the lower edge of `pictureGrp`, and `clipContent` cuts off what
 * sticks out. The states have the same meaning as in `FavoriteShareViewSkin`, but follow the gift
 * for following the account.
 */
export const FollowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    pictureGrp: group(
      { height: 300, clipContent: true, ...untouched },
      {
        bgImg: image('', { horizontalCenter: 0, bottom: -40 }),
        guideImg: bust('avatar_6', 280),
        rim: frame('portrait', whole),
      },
      free,
    ),
    hintTxt: hint('关注落霞公众号，江湖消息早知道。'),
    itemList: prizes,
    followBtn: button('gold', '去关注', buttonSize),
  },
  layout: sheet(
    { gap: 20 },
    'pictureGrp',
    'hintTxt',
    row({ justify: 'center' }, 'itemList'),
    row({ justify: 'center' }, 'followBtn'),
  ),
  states: {
    0: {},
    1: { set: { followBtn: { label: '领取奖励' } } },
    2: { set: { followBtn: { label: '已领取' } } },
  },
});

// Guide

export const GUIDE_WIDTH = 550;
/**
 * Shared by the pages, their banners and the area around the scroller, so that a page fills the
 * area exactly.
 */
const GUIDE_HEIGHT = 300;

/**
 * Places the pages next to each other: page 0 at `x` 0 and page 1 at 550. As the visible area is
 * 550 wide too, only the first page is in view at the start.
 */
const page = (place: number) => ({
  x: place * GUIDE_WIDTH,
  width: GUIDE_WIDTH,
  height: GUIDE_HEIGHT,
  ...untouched,
});

/**
 * Scrolling is off in both directions because the view turns the pages by changing the `x` of
 * `pc1` and `pc2`. Their group uses `free`, which leaves these positions to the view. The entries
 * of `pageList` stand for the pages in order, and its selected index is the current page. `getBtn`
 * gets its label from the countdown in the view.
 */
export const OperationGuideViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    scroller: scroller(
      {
        pageGrp: group(
          {},
          {
            pc1: group(
              page(0),
              {
                menuImg: image('guide_page_1'),
                menuGrp: pill({ menuTxt: label('bright', '点开右上角的菜单') }),
              },
              banner(GUIDE_HEIGHT, 'menuImg', 'menuGrp'),
            ),
            pc2: group(
              page(1),
              {
                keepImg: image('guide_page_2'),
                keepGrp: pill({ keepTxt: label('bright', '选择「添加到我的」') }),
              },
              banner(GUIDE_HEIGHT, 'keepImg', 'keepGrp'),
            ),
          },
          free,
        ),
      },
      { canScrollH: false, canScrollV: false, ...whole },
    ),
    leftBtn: button('dark', '‹', { width: 72 }),
    rightBtn: button('dark', '›', { width: 72 }),
    pageList: list({
      itemRenderer: 'OperationGuideRadioBtnItem',
      layout: new RowLayout({ gap: 14, justify: 'center' }),
      virtual: false,
      collection: [{ label: '1' }, { label: '2' }],
      ...untouched,
    }),
    hintTxt: hint('记住归途，即可领取好礼。'),
    itemList: rewards(3),
    getBtn: button('gold', '', { width: 320 }),
  },
  layout: sheet(
    { gap: 18, align: 'center' },
    layers({ width: GUIDE_WIDTH, height: GUIDE_HEIGHT }, fill('scroller')),
    row({ width: GUIDE_WIDTH }, 'leftBtn', space(), 'pageList', space(), 'rightBtn'),
    'hintTxt',
    'itemList',
    'getBtn',
  ),
});

/** Dot with the number of a page. */
export const OperationGuideRadioBtnViewSkin = skin({
  width: 30,
  height: 30,
  parts: {
    dot: frame('barNight', whole),
    labelDisplay: label('small', '', centred),
  },
  layout: free,
  states: {
    up: {},
    upAndSelected: { set: { dot: { frame: 'barGold' }, labelDisplay: { textColor: 0x5b2c07 } } },
  },
});
