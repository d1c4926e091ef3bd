/*
 * Describes the fund window, its two pages and a payout row as data: the parts with their fixed
 * texts, and the layout that places them by name. The views derive their types from these skins
 * with `PartsOf`, so renaming a part also affects the view that uses it. Texts and images left
 * empty here are filled in by the views.
 */
import { button, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { CLAIM, claimable, pill, rewards } from '#ui/widgets/blocks';

const { parts, ...window } = tabWindowSkin();
/**
 * Replaces only the properties of the tab bar and keeps the rest of the common window. `FundView`
 * sets the selected index to −1 when it opens and closes, so the bar has to work without a
 * selection.
 */
export const FundViewSkin = skin({
  ...window,
  parts: {
    ...parts,
    tabBar: { ...parts.tabBar, props: { itemRenderer: 'FundTabBarItemView', needSelection: false } },
  },
});

const PICTURE = 230;
/**
 * Shared by both buttons of a page. They lie in layers at the same place and only one is visible,
 * so a purchase looks like a change of label.
 */
const buttonSize = { width: 260 };

/** Layout of a fund's page: a picture with the price, the list of payouts, and the controls `names` at the bottom. */
const page = (...names: string[]) =>
  column(
    { gap: 12, align: 'fill' },
    layers(
      { height: PICTURE },
      fill('bannerImg'),
      column({ justify: 'end', align: 'start', pad: [14, 16] }, 'descGrp'),
    ),
    fill('itemScroller'),
    layers({ height: 80 }, ...names.map(name => row({ justify: 'center' }, name))),
  );

export const LevelFundViewSkin = skin({
  parts: {
    bannerImg: image('fund_banner_1'),
    descGrp: pill({ descTxt: label('bright', '一次购买，步步登高皆有厚礼', { fontSize: 20 }) }),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'LevelFundItemView', gap: 8 }) }),
    buyBtn: button('gold', '购买等级基金', buttonSize),
    boughtBtn: button('gold', '已购买', buttonSize),
  },
  layout: page('buyBtn', 'boughtBtn'),
});

/**
 * The time has a group of its own so that the view can hide it after the purchase while the price
 * stays.
 */
export const InvestFundViewSkin = skin({
  parts: {
    bannerImg: image(''),
    descGrp: group(
      untouched,
      {
        timeGrp: group(
          {},
          {
            timeTitle: label('label', '距停售', { fontSize: 20 }),
            dayTxt: label('bright', '', { fontSize: 20 }),
          },
          row({ frame: 'pill', pad: [5, 18], gap: 8 }, 'timeTitle', 'dayTxt'),
        ),
        priceGrp: group(
          {},
          {
            priceTitle: label('label', '售价', { fontSize: 20 }),
            priceTxt: label('bright', '', { fontSize: 20 }),
          },
          row({ frame: 'pill', pad: [5, 18], gap: 8 }, 'priceTitle', 'priceTxt'),
        ),
      },
      row({ gap: 12 }, 'timeGrp', 'priceGrp'),
    ),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'InvestFundItemView', gap: 8 }) }),
    buyBtn: button('gold', '', buttonSize),
    boughtBtn: button('gold', '已购买', buttonSize),
  },
  layout: page('buyBtn', 'boughtBtn'),
});

/**
 * `claimable` supplies the buttons that `FundRow` switches between, and `CLAIM` is their place in
 * the layout.
 */
export const FundItemSkin = skin({
  height: 132,
  frame: 'row',
  parts: {
    titleTxt: label('strong', '', { fontSize: 22 }),
    itemList: rewards(5, { width: 392 }),
    ...claimable('领取', '未解锁'),
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column({ gap: 6, align: 'start' }, 'titleTxt', 'itemList'),
    space(),
    CLAIM,
  ),
});
