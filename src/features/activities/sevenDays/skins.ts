/*
 * Builds the skins for the window of login gifts and for its rows. The window has a banner of
 * fixed height above a scrolling list that takes the remaining space. The views fill the parts by
 * the names given here.
 */
import { group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { claimable, header, PAGE_WIDTH, rewards } from '#ui/widgets/blocks';

const BANNER = 220;
/**
 * A login day has no feature to open, so the row leaves out the link button that `claimable` also
 * provides.
 */
const { getBtn, receivedImg } = claimable();
const BUTTON_WIDTH = 132;

/**
 * `maskRect` lies 5 pixels inside the banner on each side, so its height is 220 - 10 = 210.
 * `bustContainer` needs no size, because the view sets its position and scale.
 */
export const ContinuousLoginViewSkin = skin({
  width: 730,
  height: 1014,
  parts: {
    panelBottomView: header,
    bannerGrp: group(
      { height: BANNER, ...untouched },
      {
        bannerImg: image('', whole),
        maskRect: group({ left: 5, top: 5, width: PAGE_WIDTH - 10, height: BANNER - 10 }),
        bustContainer: group({ width: 0, height: 0 }),
      },
      free,
    ),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'ContinuousLoginItemView', gap: 8 }) }),
  },
  layout: column(
    {},
    'panelBottomView',
    fill(column({ frame: 'paper', pad: 18, gap: 12, align: 'fill' }, 'bannerGrp', fill('itemScroller'))),
  ),
});

/**
 * The last four parts share one box of 132 × 72, since the view shows one of them at a time.
 */
export const ContinuousLoginItemViewSkin = skin({
  height: 112,
  frame: 'row',
  parts: {
    dayTitle: label('quiet', '第'),
    timeTxt: label('strong', '', { fontSize: 32 }),
    dayUnit: label('quiet', '天'),
    goodsItem: part('SingleItemView', { infoId: 3, width: 84, height: 84 }),
    itemList: rewards(3, { width: 262 }),
    getBtn,
    receivedImg,
    remainingTimeTxt: label('quiet', '', untouched),
    nextDayTxt: label('gain', '明日可领', { fontSize: 22, ...untouched }),
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    row({ width: 84, gap: 4, justify: 'center' }, 'dayTitle', 'timeTxt', 'dayUnit'),
    'goodsItem',
    'itemList',
    space(),
    layers(
      { width: BUTTON_WIDTH, height: 72 },
      ...['getBtn', 'receivedImg', 'remainingTimeTxt', 'nextDayTxt'].map(name =>
        row({ justify: 'center' }, name),
      ),
    ),
  ),
});
