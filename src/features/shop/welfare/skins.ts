/*
 * Describes the look of the welfare windows, pages and list rows as data. Each skin declares its
 * parts by name, and its layout places them by the same names; some also have states that leave
 * out parts or preset texts. Views refer to a skin by its name as a string and take their part
 * types from it, so a renamed part or skin must be changed in the view too. Lists name the class
 * of their rows in `itemRenderer`, again as a string.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import {
  button,
  group,
  image,
  input,
  label,
  list,
  number,
  scroller,
  tabs,
  untouched,
} from '#platform/kit/parts';
import { column, fill, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import {
  banner,
  header,
  panelBottomView,
  pictureTab,
  pill,
  rewards,
  sheet,
  takenMark,
} from '#ui/widgets/blocks';

/**
 * The tab strip has a fixed height of 134, and the paper area takes what the header and the strip
 * leave. Its padding of 18 on both sides leaves pages a width of 730 − 36 = 694. `needSelection`
 * is false because the view sets `selectedIndex` to −1 while no page is chosen.
 */
export const WelfarehallViewSkin = skin({
  width: 730,
  height: 1014,
  parts: {
    panelBottomView: header,
    tabBar: tabs([], {
      itemRenderer: 'WelfarehallTabBtn',
      layout: new RowLayout({ gap: 6, justify: 'center' }),
      needSelection: false,
    }),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    row({ pad: [8, 14], height: 134, frame: 'night' }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});

export const WelfarehallTabButtonSkin = skin(pictureTab);

// Pages

const PICTURE = 220;
/**
 * Used by all six page skins under the same part name, so code shared by the pages can rely on
 * `bannerImg`.
 */
const bannerImg = image('');
const small = { fontSize: 20 } as const;
const middle = { fontSize: 22 } as const;
/**
 * Makes a square image. The default suits lines of text in a row; the offline window asks for 48.
 */
const icon = (size = 34) => image('', { width: size, height: size });
const goods = () => part('SingleItemView', { infoId: 3, width: 84, height: 84 });
/**
 * Shared by the claim button and the place reserved for it, so that the two can't drift apart.
 */
const BUTTON_WIDTH = 150;
/**
 * Spread into the row skins that offer a reward. It brings both names that `CLAIM_PLACE` refers
 * to, so a skin that uses one needs the other.
 */
const claim = { getBtn: button('gold', '领取', { width: BUTTON_WIDTH }), receivedImg: takenMark };
/**
 * Stacks the button and the mark in one place of fixed size, so the rest of the row doesn't move
 * when one replaces the other.
 */
const CLAIM_PLACE = layers({ width: BUTTON_WIDTH, height: 72 }, 'getBtn', 'receivedImg');

/**
 * Puts the banner above the content of a page. With a banner height of 220 and a gap of 12, the
 * content starts at 232. Content wrapped in `fill` takes the remaining height.
 */
const page = (...content: LayoutSpec[]) =>
  column({ gap: 12, align: 'fill' }, layers({ height: PICTURE }, fill('bannerImg')), ...content);

/**
 * Doesn't use `page`, because `timeGrp` has to lie on the banner. It repeats the same height and
 * gap, so the content starts at the same place as on the other pages.
 */
export const WelfarehallMonthlyCardViewSkin = skin({
  parts: {
    bannerImg,
    timeGrp: pill({ timeTxt: label('bright', '', small) }),
    itemScroller: scroller({
      itemList: list({ itemRenderer: 'WelfarehallMonthlyCardItem', gap: 10, virtual: false }),
    }),
    getBtn: button('jade', '', { width: 240 }),
    buyBtn: button('gold', '购买月卡', { width: 240 }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    banner(PICTURE, 'bannerImg', 'timeGrp'),
    fill('itemScroller'),
    row({ gap: 40, justify: 'center', height: 84 }, 'getBtn', 'buyBtn'),
  ),
});

/**
 * Builds part names from a prefix: `reward` gives `rewardTitle`, `rewardIcon` and `rewardTxt`. All
 * three must exist in the group that uses the row.
 */
const amount = (name: string) => row({ gap: 6 }, `${name}Title`, `${name}Icon`, `${name}Txt`);

/**
 * One row skin for several kinds of benefit. The three groups share one layer of height 72, and
 * each of the first three states leaves out the other two, so they never overlap. `state_3` leaves
 * out all three and presets no title, so its text has to come from elsewhere. A new group must be
 * added to `without` in the existing states.
 */
export const WelfarehallMonthlyCardItemSkin = skin({
  height: 132,
  frame: 'row',
  parts: {
    iconImg: image('', { width: 84, height: 84 }),
    titleTxt: label('strong'),
    rebateGrp: group(
      untouched,
      {
        rewardTitle: label('quiet', '立得'),
        rewardIcon: icon(),
        rewardTxt: label('gain', '', middle),
        dailyTitle: label('quiet', '每日'),
        dailyIcon: icon(),
        dailyTxt: label('gain', '', middle),
        totalTitle: label('quiet', '共返'),
        totalIcon: icon(),
        totalTxt: label('gain', '', middle),
      },
      column(
        { gap: 4, align: 'start' },
        row({ gap: 18 }, amount('reward'), amount('daily')),
        amount('total'),
      ),
    ),
    bonusGrp: group(
      untouched,
      {
        expTitle: label('quiet', '经验 +'),
        expTxt: label('gain', '', middle),
        coinTitle: label('quiet', '金币 +'),
        coinTxt: label('gain', '', middle),
      },
      row({ gap: 2 }, 'expTitle', 'expTxt', space(18), 'coinTitle', 'coinTxt'),
    ),
    bagGrp: group(
      untouched,
      { bagTitle: label('quiet', '装备背包格数'), bagTxt: label('gain', '', middle) },
      row({ gap: 6 }, 'bagTitle', 'bagTxt'),
    ),
    linkBtn: button('jade', '更多', { width: 110 }),
  },
  layout: row(
    { pad: [0, 16], gap: 16 },
    'iconImg',
    fill(
      column(
        { gap: 6, align: 'start' },
        'titleTxt',
        layers({ height: 72 }, 'rebateGrp', 'bonusGrp', 'bagGrp'),
      ),
    ),
    'linkBtn',
  ),
  states: {
    state_0: { without: ['bonusGrp', 'bagGrp'], set: { titleTxt: { text: '元宝返利' } } },
    state_1: { without: ['rebateGrp', 'bagGrp'], set: { titleTxt: { text: '修行加成' } } },
    state_2: { without: ['rebateGrp', 'bonusGrp'], set: { titleTxt: { text: '背包扩充' } } },
    state_3: { without: ['rebateGrp', 'bonusGrp', 'bagGrp'] },
  },
});

/**
 * The strip with the cumulative reward stands outside the scroller, so it stays in view while the
 * days scroll. The target sentence is split into three labels so that the view sets only the
 * number: with 7 it reads 累计签到满 7 天可领.
 */
export const WelfarehallSigninViewSkin = skin({
  parts: {
    bannerImg,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'WelfarehallSigninViewItem', gap: 8 }) }),
    pileItem: goods(),
    pileTxt: label('strong', '', middle),
    targetTitle: label('quiet', '累计签到满'),
    targetTxt: label('gain', '', middle),
    targetUnit: label('quiet', '天可领'),
    getBtn: button('gold', '领取', { width: BUTTON_WIDTH }),
  },
  layout: page(
    row(
      { frame: 'field', pad: [8, 16], gap: 16, height: 104 },
      'pileItem',
      fill(
        column(
          { gap: 6, align: 'start' },
          'pileTxt',
          row({ gap: 6 }, 'targetTitle', 'targetTxt', 'targetUnit'),
        ),
      ),
      'getBtn',
    ),
    fill('itemScroller'),
  ),
});

/**
 * The badge frame belongs to `doubleGrp`, so hiding the group removes the frame together with its
 * text. The fixed widths 150 + 270 + 150 and the padding of 32 take 602 of the 694 available,
 * before gaps.
 */
export const WelfarehallSigninViewItemSkin = skin({
  height: 112,
  frame: 'row',
  parts: {
    titleTxt: label('strong', '', middle),
    doubleGrp: group(
      untouched,
      { doubleTxt: label('label', '', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [2, 10] }, 'doubleTxt'),
    ),
    itemList: rewards(3, { width: 270 }),
    ...claim,
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column({ width: 150, gap: 6, align: 'start' }, 'titleTxt', 'doubleGrp'),
    'itemList',
    space(),
    CLAIM_PLACE,
  ),
});

export const WelfarehallLevelBenefitsViewSkin = skin({
  parts: {
    bannerImg,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'WelfarehallLevelGiftItemView', gap: 8 }) }),
  },
  layout: page(fill('itemScroller')),
});

/**
 * The rewards stand below the title, which gives them more width than in a sign-in row. Together
 * with the claim place and the padding they take 452 + 150 + 32 = 634, before gaps, so a wider
 * list soon runs out of room.
 */
export const WelfarehallLevelBenefitsItemSkin = skin({
  height: 148,
  frame: 'row',
  parts: {
    titleTxt: label('strong', '', middle),
    conditionTxt: label('text', '', small),
    itemList: rewards(5, { width: 452 }),
    ...claim,
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column({ gap: 6, align: 'start' }, row({ gap: 18 }, 'titleTxt', 'conditionTxt'), 'itemList'),
    space(),
    CLAIM_PLACE,
  ),
});

export const WelfarehallDailyBenefitsViewSkin = skin({
  parts: {
    bannerImg,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'WelfarehallDailyBenefitsItem', gap: 10 }) }),
  },
  layout: page(fill('itemScroller')),
});

/**
 * Serves two kinds of reward in one list. `online_reward` keeps every part, while `daily_supply`
 * drops the progress, since such a reward depends on the time of day and not on time collected.
 */
export const WelfarehallDailyBenefitsItemSkin = skin({
  height: 124,
  frame: 'row',
  parts: {
    item: goods(),
    titleTxt: label('strong', '', middle),
    descTxt: label('quiet'),
    progressTxt: label('text', '', small),
    ...claim,
  },
  layout: row(
    { pad: [0, 16], gap: 16 },
    'item',
    fill(column({ gap: 6, align: 'start' }, 'titleTxt', row({ gap: 16 }, 'descTxt', 'progressTxt'))),
    CLAIM_PLACE,
  ),
  states: { online_reward: {}, daily_supply: { without: ['progressTxt'] } },
});

/**
 * The column stretches its children to the full width, which suits the input. The hint and the
 * button each sit in a centred row, so that they keep their own width.
 */
export const WelfarehallActivationCodeViewSkin = skin({
  parts: {
    bannerImg,
    hintTxt: label('text', '输入礼包码，即可兑换其中珍宝', middle),
    codeInput: input(),
    getBtn: button('gold', '兑 换', { width: 240 }),
  },
  layout: page(
    column(
      { frame: 'field', pad: [36, 40], gap: 28, align: 'fill' },
      row({ justify: 'center' }, 'hintTxt'),
      'codeInput',
      row({ justify: 'center' }, 'getBtn'),
    ),
  ),
});

/**
 * The long text sits in `textGrp`, the group inside the scroller, and that is where the view
 * resets the scroll position. The label wraps at the width of the group and grows downwards.
 */
export const WelfarehallPlacardViewSkin = skin({
  parts: {
    bannerImg,
    titleTxt: label('heading'),
    textScroller: scroller({
      textGrp: group(
        {},
        { contentTxt: label('text', '', { wrap: true, fillsWidth: true, lineSpacing: 10 }) },
        column({ pad: [8, 14], align: 'fill' }, 'contentTxt'),
      ),
    }),
  },
  layout: page(
    row({ justify: 'center' }, 'titleTxt'),
    fill(column({ frame: 'field', pad: 12, align: 'fill' }, fill('textScroller'))),
  ),
});

// Offline rewards

const income = (name: string, ...more: string[]) =>
  row({ frame: 'row', pad: [0, 18], gap: 14, height: 72 }, `${name}Icon`, `${name}Txt`, space(), ...more);

/**
 * Each `income` line takes its icon and amount from a prefix, so `money` needs `moneyIcon` and
 * `moneyTxt`. Parts passed after the prefix go to the right, behind the space. No height is set
 * here, unlike in the main window, as the wrapped rule text can vary in length.
 */
export const OfflineRewardsSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    panelBottomView,
    timeTxt: label('heading', '', { fontSize: 28 }),
    moneyIcon: icon(48),
    moneyTxt: number('gain'),
    moneyAddTitle: label('quiet', '月卡'),
    moneyAddTxt: label('gain', '', middle),
    expIcon: icon(48),
    expTxt: number('gain'),
    expAddTitle: label('quiet', '月卡'),
    expAddTxt: label('gain', '', middle),
    itemIcon: icon(48),
    itemTxt: number('gain'),
    itemTitle: label('quiet', '种物品已入背包'),
    ruleTxt: label('quiet', '', { wrap: true, fillsWidth: true }),
    sureBtn: button('gold', '收 下', { width: 240 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    row({ justify: 'center' }, 'timeTxt'),
    income('money', 'moneyAddTitle', 'moneyAddTxt'),
    income('exp', 'expAddTitle', 'expAddTxt'),
    income('item', 'itemTitle'),
    'ruleTxt',
    row({ justify: 'center' }, 'sureBtn'),
  ),
});
