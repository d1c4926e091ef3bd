/*
 * Describes the parts and the arrangement of the VIP window and of one row in its list of rights.
 * The names under `parts` are the link to the rest: the layouts refer to them as strings, and
 * `VipWindowView` uses them as its fields, so a renamed part has to change in all these places.
 * Texts and images given here are starting values, many of which the view replaces when it
 * refreshes.
 */
import { bar, button, group, image, label, list, scroller, tabs, untouched } from '#platform/kit/parts';
import { column, fill, layers, row, skin, space } from '#platform/kit/skin';
import { digits, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Lettering drawn as an image. The height is fixed and the width left open, so the view can swap
 * in a word of another length, such as 'vip_text_13' for 'vip_text_10', without changing the
 * height of the row.
 */
const word = (source: string, height = 34) => image(source, { height });

/**
 * Some parts share a place and rely on the view to show the right one: `fullTxt` replaces
 * `nextGrp` and `tipGrp` when no level is left, and `boughtGrp` replaces `notBuyGrp` once the gift
 * is claimed. The `showtype` of the tab entries is data for the view, which passes it to
 * `VipManager` to get the page range, so it has to agree with the `showtype` of the VIP levels.
 */
export const VipWindowViewSkin = skin({
  width: 700,
  height: 930,
  frame: 'paper',
  parts: {
    panelBottomView,
    vipGrp: group(
      { fillsWidth: true },
      {
        typeImg: word('vip_text_10'),
        vipLvTxt: digits(),
        vipBar: bar('barGold'),
        nextGrp: group(
          untouched,
          { progressImg: word('vip_text_12'), nextLvTxt: digits() },
          row({ gap: 4 }, 'progressImg', 'nextLvTxt'),
        ),
        tipGrp: group(
          untouched,
          {
            tipTxt: label('bright', '还需', { fontSize: 20 }),
            needTxt: digits(),
            tipEndTxt: label('bright', '点', { fontSize: 20 }),
          },
          row({ gap: 6 }, 'tipTxt', 'needTxt', 'tipEndTxt'),
        ),
        fullTxt: label('number', '已至巅峰', { fontSize: 22 }),
        buyVipBtn: button('gold', '充 值', { width: 140 }),
      },
      row(
        { frame: 'night', pad: [14, 20], gap: 18, height: 116 },
        row({ gap: 4 }, 'typeImg', 'vipLvTxt'),
        fill(
          column(
            { gap: 8, align: 'fill' },
            'vipBar',
            row({ gap: 14, height: 40 }, 'nextGrp', 'tipGrp', 'fullTxt'),
          ),
        ),
        'buyVipBtn',
      ),
    ),
    tabGrp: group(
      { fillsWidth: true },
      {
        tabBar: tabs(
          [
            { label: 'VIP', showtype: 1, type: 26505 },
            { label: 'SVIP', showtype: 2, type: 26506 },
          ],
          { itemRenderer: 'TabBarItem2', needSelection: false },
        ),
      },
      row({}, fill('tabBar')),
    ),
    leftBtn: button('jade', '‹', { width: 72 }),
    rightBtn: button('jade', '›', { width: 72 }),
    pageTypeImg: word('vip_text_1', 46),
    pageLvTxt: digits(),
    privilegeScroller: scroller({ privilegeList: list({ itemRenderer: 'VipPrivilegeItemView' }) }),
    giftTypeImg: word('vip_text_5', 42),
    giftLvTxt: digits(),
    giftDescTxt: label('quiet'),
    giftList: list(),
    notBuyGrp: group(
      untouched,
      {
        priceTitle: label('quiet', '售价'),
        priceImg: image('', { width: 34, height: 34 }),
        priceTxt: label('strong'),
      },
      row({ gap: 8 }, 'priceTitle', 'priceImg', 'priceTxt'),
    ),
    boughtGrp: group(untouched, { boughtTxt: label('gain', '已购买') }, row({}, 'boughtTxt')),
    buyBtn: button('gold', '购买礼包', { width: 220 }),
    shopBtn: button('jade', 'SVIP商店', { width: 220 }),
  },
  layout: sheet(
    { pad: 22, gap: 14 },
    'vipGrp',
    'tabGrp',
    row(
      { height: 72 },
      layers({ width: 72, height: 72 }, 'leftBtn'),
      space(),
      row({ frame: 'titleBar', pad: [0, 36], gap: 6, height: 62 }, 'pageTypeImg', 'pageLvTxt'),
      space(),
      layers({ width: 72, height: 72 }, 'rightBtn'),
    ),
    fill(layers({ frame: 'field' }, column({ pad: 12, align: 'fill' }, fill('privilegeScroller')))),
    column(
      { frame: 'row', pad: [14, 20], gap: 12, align: 'fill' },
      row(
        {},
        row({ frame: 'titleBar', pad: [0, 20], gap: 6, height: 54 }, 'giftTypeImg', 'giftLvTxt'),
        space(),
        'giftDescTxt',
      ),
      row({ height: 84 }, 'giftList', space(), 'notBuyGrp', 'boughtGrp'),
    ),
    row({ height: 72 }, 'shopBtn', space(), 'buyBtn'),
  ),
});

/**
 * `privilegeTxt` starts empty and gets its string from the row class. It wraps and takes the width
 * beside the mark, so a long right continues on further lines.
 */
export const VipPrivilegeItemViewSkin = skin({
  parts: { mark: label('gain', '◆'), privilegeTxt: label('text', '', { wrap: true, fillsWidth: true }) },
  layout: row({ pad: [8, 12], gap: 12 }, 'mark', fill('privilegeTxt')),
});
