/*
 * Describes the gift window as data: named parts, then a layout that places them by name.
 * `DoubleElevenGiftView` takes its members from the same names, so renaming a part means changing
 * the layout and the view too. Both offers go through `half`, which keeps their columns alike.
 */
import { button, check, image, label, PLAQUE_TOP, plaque, untouched } from '#platform/kit/parts';
import { column, fill, layers, row, skin } from '#platform/kit/skin';
import { rewards, scenery } from '#ui/widgets/blocks';

/**
 * Inner width of the window: 660 less the padding of 24 on both sides.
 */
const WIDTH = 612;
const STAGE = 240;

/**
 * A function, so that the left and right lists are separate parts.
 */
const goods = () => rewards(3);
const buyButton = () => button('gold', '', { width: 240 });
/**
 * The names in `choice` are stacked in one place. On the right, the view shows either the check
 * box or the hint, so they don't overlap. The fixed height of 60 keeps the buy buttons of both
 * halves level.
 */
const half = (title: string, items: string, choice: string[], buyBtn: string) =>
  fill(
    column(
      { frame: 'row', pad: [16, 12], gap: 12, align: 'center' },
      title,
      row({ height: 168, justify: 'center' }, items),
      layers({ width: 270, height: 60 }, ...choice.map(name => row({ justify: 'center' }, name))),
      buyBtn,
    ),
  );

export const DoubleElevenGiftViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '佳节双礼', untouched),
    ...scenery('resource/assets/res/ui/friend/city_festival.png', 500, WIDTH, STAGE),
    wordsImg: image('resource/assets/res/text/wz_佳节同庆·双礼临门.png', { height: 56, ...untouched }),
    chestImg: image('resource/assets/res/ui/rewardBox/festival_6.png', untouched),
    leftTitle: label('heading', '小礼'),
    leftList: goods(),
    leftHint: label('quiet', '每周限购一次'),
    leftBuyBtn: buyButton(),
    rightTitle: label('heading', '大礼'),
    rightList: goods(),
    checkBox: check('使用抵扣券', { visible: false, ...untouched }),
    noDiscountTxt: label('quiet', '持抵扣券可享优惠'),
    rightBuyBtn: buyButton(),
    closeBtn: button('close', '', { width: 72, right: -10, top: -26 }),
  },
  layout: layers(
    {},
    column(
      { pad: [PLAQUE_TOP, 24, 26, 24], gap: 18, align: 'fill' },
      row({ justify: 'center' }, plaque('titleTxt')),
      layers(
        { height: STAGE },
        'scenery',
        'rim',
        column({ justify: 'end', align: 'center', pad: 14 }, 'chestImg', 'wordsImg'),
      ),
      row(
        { gap: 14, align: 'fill' },
        half('leftTitle', 'leftList', ['leftHint'], 'leftBuyBtn'),
        half('rightTitle', 'rightList', ['checkBox', 'noDiscountTxt'], 'rightBuyBtn'),
      ),
    ),
    'closeBtn',
  ),
});
