/*
 * Describes the windows that sell packs and offers as data: a set of named parts, and a layout
 * that places these parts by name. A name in a layout must therefore match a key of `parts`.
 * `surpriseSkin` and `surpriseLayout` hold what surprise windows have in common, and a skin adds
 * its own picture and the parts in front of it. Where a picture spans a window, its width is the
 * window's width minus the side padding of 24 on the left and on the right.
 */
import {
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  PLAQUE_TOP,
  plaque,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { type BoxSpec, column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { offerSkin } from '#player/purchases/offerSkin';
import { bust, pill, rewards, scenery, stage } from '#ui/widgets/blocks';

/**
 * Several skins below share this button. The negative offsets let it stick out of the window's
 * frame at the top right corner.
 */
const closeBtn = button('close', '', { width: 72, right: -10, top: -26 });

// Surprise packs

const PACK = { width: 640, height: 800 };

/** Parts of a `SurpriseWindow`. */
export const surpriseSkin = {
  ...PACK,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '江湖奇遇', untouched),
    tabBarScroller: scroller(
      { tabBar: tabs([], { itemRenderer: 'DynamicTabBtn', needSelection: false, height: 62 }) },
      { height: 62, canScrollV: false },
    ),
    descGroup: group(
      untouched,
      { descTxt: label('bright', '', { fontSize: 22 }) },
      row({ frame: 'pill', pad: [6, 20] }, 'descTxt'),
    ),
    itemList: list({ itemRenderer: 'SingleItemView', fillsWidth: false }),
    conditionGrp: group(
      untouched,
      {
        conditionTxt: label('text'),
        currencyIcon: image('', { width: 36, height: 36 }),
        currencyNum: label('strong', '', { fontSize: 30 }),
      },
      row({ gap: 8 }, 'conditionTxt', 'currencyIcon', 'currencyNum'),
    ),
    timeGrp: pill({
      timeTitle: label('label', '距结束', { fontSize: 20 }),
      timeTxt: label('bright', '', { fontSize: 20 }),
    }),
    buyBtn: button('goldLarge', '', { width: 300 }),
    closeBtn,
  },
} as const;

/**
 * Layout of a `SurpriseWindow`. From top to bottom, the window has tabs, a picture, and the items of the pack. `over`
 * is the layout of the parts in front of the picture.
 */
export const surpriseLayout = (height: number, picture: string, over: BoxSpec) =>
  layers(
    {},
    column(
      { pad: [PLAQUE_TOP, 24, 26, 24], gap: 16, align: 'fill' },
      row({ justify: 'center' }, plaque('titleTxt')),
      'tabBarScroller',
      layers({ height }, picture, 'rim', over),
      fill(column({ frame: 'field', align: 'center', justify: 'center' }, 'itemList')),
      row({ justify: 'center' }, 'conditionGrp'),
      row({ justify: 'center' }, 'buyBtn'),
    ),
    'closeBtn',
  );

/**
 * Height of the picture. `stage` and `surpriseLayout` must get the same value, or the picture and
 * its place in the column would differ in size.
 */
const SURPRISE_STAGE = 350;
/**
 * The width is 640 - 48 = 592, which is what the column's padding leaves free.
 */
const { bgImg: titleImg, rim } = stage(PACK.width - 48, SURPRISE_STAGE, 480);

/**
 * `titleTxt` comes after the spread parts, so its text replaces the one from `surpriseSkin`. The
 * column in front of the picture is aligned to the bottom, so the chest and the texts stay at the
 * lower edge.
 */
export const DynamicSurpriseViewSkin = skin({
  ...surpriseSkin,
  parts: {
    titleImg,
    rim,
    ...surpriseSkin.parts,
    titleTxt: label('title', '惊喜礼包', untouched),
    chestImg: image('resource/assets/res/ui/rewardBox/surprise_5.png', untouched),
    textImg: image('', { height: 60, ...untouched }),
  },
  layout: surpriseLayout(
    SURPRISE_STAGE,
    'titleImg',
    column(
      { justify: 'end', align: 'center', pad: 22, gap: 8 },
      'chestImg',
      'textImg',
      'descGroup',
      'timeGrp',
    ),
  ),
});

// Offers for a small amount of money

/** Background that only defines the shape of a mask. The background itself isn't drawn. */
const shape = frame('backdrop', whole);
/**
 * Both masks keep 24 free on each side. With the values below, they cover the heights 216 to 338
 * and 636 to 800.
 */
const masking = { left: 24, right: 24, ...untouched } as const;

/**
 * Extends `offerSkin` by two masks and leaves its other parts as they are. The spread of
 * `offerSkin.parts` is needed because `parts` replaces the whole object from the first spread.
 */
export const DynamicOneYuanViewSkin = skin({
  ...offerSkin,
  parts: {
    ...offerSkin.parts,
    // Masks of `tabBar` and `bottomGroup`. Each mask is larger than its part, because the part moves after a purchase.
    buttonBg: group({ ...masking, top: 216, height: 122 }, { buttonShape: shape }, free),
    totalMask: group({ ...masking, top: 636, height: 164 }, { totalShape: shape }, free),
  },
});

/**
 * Each call creates new parts, so the two halves of the window don't share any object.
 */
const deal = () => ({
  list: rewards(3),
  valueTxt: label('quiet'),
  priceTxt: label('strong'),
  noDiscountTxt: label('quiet', '', { wrap: true, width: 240, align: 'center' }),
  checkBox: check('使用抵扣券'),
  buyBtn: button('gold', '', { width: 220 }),
});
const left = deal();
const right = deal();
/**
 * Names of lists, texts and buttons start with the side, but names of check boxes and notes end
 * with a number. The arguments must match: `left` belongs to 1, and `right` to 2. The check box
 * and the note lie on top of each other in a box of fixed size, so the button below stays in place
 * whichever of them is visible.
 */
const half = (side: 'left' | 'right', place: 1 | 2) =>
  fill(
    column(
      { frame: 'row', pad: [18, 12], gap: 10, align: 'center' },
      `${side}List`,
      `${side}ValueTxt`,
      `${side}PriceTxt`,
      layers(
        { width: 270, height: 60 },
        row({ justify: 'center' }, `checkBox${place}`),
        row({ justify: 'center' }, `noDiscountTxt${place}`),
      ),
      `${side}BuyBtn`,
    ),
  );

/**
 * The window is 660 wide, and its padding of 24 on each side leaves 612 for the picture.
 */
const PAIR = { width: 612, height: 260 };
const pair = stage(PAIR.width, PAIR.height, 260);

/**
 * The two portraits stand 120 to the left and right of the centre. `rim` is the last layer of the
 * picture, so it covers their edges.
 */
export const DynamicOneYuanViewSkin2 = skin({
  width: 660,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '双重好礼', untouched),
    bgImg: pair.bgImg,
    leftImg: bust('avatar_4', 246, { horizontalCenter: -120 }),
    rightImg: bust('avatar_6', 246, { horizontalCenter: 120 }),
    rim: pair.rim,
    leftList: left.list,
    leftValueTxt: left.valueTxt,
    leftPriceTxt: left.priceTxt,
    noDiscountTxt1: left.noDiscountTxt,
    checkBox1: left.checkBox,
    leftBuyBtn: left.buyBtn,
    rightList: right.list,
    rightValueTxt: right.valueTxt,
    rightPriceTxt: right.priceTxt,
    noDiscountTxt2: right.noDiscountTxt,
    checkBox2: right.checkBox,
    rightBuyBtn: right.buyBtn,
    closeBtn,
  },
  layout: layers(
    {},
    column(
      { pad: [PLAQUE_TOP, 24, 26, 24], gap: 18, align: 'fill' },
      row({ justify: 'center' }, plaque('titleTxt')),
      layers({ height: PAIR.height }, 'bgImg', 'leftImg', 'rightImg', 'rim'),
      row({ gap: 14, align: 'fill' }, half('left', 1), half('right', 2)),
    ),
    'closeBtn',
  ),
});

/**
 * The width of the window below follows from this one: 480 + 2 * 24 = 528. Change both together.
 */
const BOWL = { width: 480, height: 300 };

/**
 * In `valueGrp`, the thin bar is centred vertically in front of the text and stretched to its
 * width, so it strikes the value through however long the number is.
 */
export const TreasureBowlPopViewSkin = skin({
  width: 528,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '聚宝盆', untouched),
    ...scenery('treasureBowl_bg', 480, BOWL.width, BOWL.height),
    singleItem: part('SingleItemView', { infoId: 3, width: 140, height: 140 }),
    timeGrp: pill({ remainTimeTxt: label('bright', '', { fontSize: 20 }) }),
    hintTxt: label('text', '置于案头，日积月累，自有所得'),
    valueGrp: group(
      untouched,
      { valueTxt: label('quiet', '', { fontSize: 24 }), delLineImg: frame('barRed', { height: 3 }) },
      layers({}, 'valueTxt', column({ justify: 'center', align: 'fill' }, 'delLineImg')),
    ),
    buyBtn: button('goldLarge', '', { width: 300 }),
    closeBtn,
  },
  layout: layers(
    {},
    column(
      { pad: [PLAQUE_TOP, 24, 28, 24], gap: 16, align: 'fill' },
      row({ justify: 'center' }, plaque('titleTxt')),
      layers(
        { height: BOWL.height },
        'scenery',
        'rim',
        column({ justify: 'end', align: 'center', pad: 16, gap: 24 }, 'singleItem', 'timeGrp'),
      ),
      row({ justify: 'center' }, 'hintTxt'),
      row({ justify: 'center' }, 'valueGrp'),
      row({ justify: 'center' }, 'buyBtn'),
    ),
    'closeBtn',
  ),
});
