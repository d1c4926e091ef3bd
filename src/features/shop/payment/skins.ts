/*
 * Skins for the payment and recharge windows, each made of named parts, a layout that places the
 * parts by those names, and in some cases states that change them. Skins refer to one another by
 * string: the amount lines name `BalanceLineSkin`, the recharge window names
 * `FirstChargeFlagSkin`, and an item names the two badge skins. A renamed skin or part must
 * therefore be renamed in those strings too. Window classes such as `TencentNewsRecharge` take the
 * types of their fields from here through `PartsOf`, and write amounts and visibility into the
 * parts.
 */
import { bar, button, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { digits, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Makes a new part on each call, so the balance and the price have separate lines with the same
 * look. `TencentNewsRecharge.update` writes to `itemCostTxt_1` inside both, so that name must stay
 * in `BalanceLineSkin`.
 */
const cost = () => part('CostView', { skinName: 'BalanceLineSkin' });

/** An amount of the platform's money. */
export const BalanceLineSkin = skin({
  height: 40,
  parts: { itemCostTxt_1: label('strong') },
  layout: row({}, 'itemCostTxt_1'),
});

/**
 * The row holds three buttons, but `TencentNewsRecharge.update` shows either `buyBtn` or
 * `rechargeBtn`, depending on the balance. With a balance of 100 and a price of 60 it is `buyBtn`;
 * with 50 and 60 it is `rechargeBtn`. An equal balance counts as enough. The spelling of this name
 * must match the string in the `skin` field of that class.
 */
export const TecentNewsRechargeSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    balanceTitle: label('quiet', '平台余额'),
    balanceView: cost(),
    costTitle: label('quiet', '需支付'),
    costView: cost(),
    cancelBtn: button('jade', '取 消'),
    buyBtn: button('gold', '购 买'),
    rechargeBtn: button('gold', '充 值'),
  },
  layout: sheet(
    { gap: 20 },
    row({ frame: 'field', pad: [8, 18], height: 60 }, 'balanceTitle', space(), 'balanceView'),
    row({ frame: 'field', pad: [8, 18], height: 60 }, 'costTitle', space(), 'costView'),
    row({ gap: 24 }, fill('cancelBtn'), fill('buyBtn'), fill('rechargeBtn')),
  ),
});

// Recharge window

export const RechargeViewSkin = skin({
  width: 700,
  height: 980,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '充值', untouched),
    closeBtn: button('close', '', { width: 72, right: -8, top: -30 }),
    vipGrp: group(
      { fillsWidth: true, ...untouched },
      {
        vipTypeImg: image('word_vip'),
        vipLvTxt: digits(),
        vipBar: bar('barGold'),
        nextGrp: group(
          {},
          {
            nextText: label('bright', '再充', { fontSize: 20 }),
            needTxt: digits(),
            nextPoints: label('bright', '点', { fontSize: 20 }),
            nextTypeImg: image('recharge_word_2', { height: 34, width: 104, fit: 'contain' }),
            nextLvTxt: digits(),
          },
          row({ gap: 6 }, 'nextText', 'needTxt', 'nextPoints', 'nextTypeImg', 'nextLvTxt'),
        ),
        fullTxt: label('number', '已至巅峰', { fontSize: 22 }),
      },
      row(
        { frame: 'night', pad: [16, 24], gap: 22, height: 116 },
        row({ gap: 4 }, 'vipTypeImg', 'vipLvTxt'),
        fill(column({ gap: 8, align: 'fill' }, 'vipBar', row({ height: 40 }, 'nextGrp', 'fullTxt'))),
      ),
    ),
    firstCharge: group(
      { fillsWidth: true, ...untouched },
      { imageFlag: part('View', { skinName: 'FirstChargeFlagSkin' }) },
      row({ justify: 'center' }, 'imageFlag'),
    ),
    qqStarGrp: group(
      untouched,
      { qqStarTitle: label('quiet', '星币'), qqStarTxt: label('strong') },
      row({ gap: 8 }, 'qqStarTitle', 'qqStarTxt'),
    ),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'RechargeListItemView' }) }),
  },
  layout: layers(
    {},
    sheet(
      {
        title: row(
          { justify: 'center' },
          row({ frame: 'titleBar', width: 320, height: 66, justify: 'center' }, 'titleTxt'),
        ),
        pad: 22,
        gap: 14,
      },
      'vipGrp',
      row({ justify: 'center', gap: 20 }, 'firstCharge', 'qqStarGrp'),
      fill('itemScroller'),
    ),
    'closeBtn',
  ),
});

/**
 * State 0 changes nothing. State 1 takes out `flagTxt`, the only part, so the message disappears
 * while the skin still declares its height of 44.
 */
export const FirstChargeFlagSkin = skin({
  height: 44,
  parts: { flagTxt: label('lack', '每档首次充值，元宝翻倍', { fontSize: 24 }) },
  layout: row({ frame: 'field', pad: [4, 24] }, 'flagTxt'),
  states: { 0: {}, 1: { without: ['flagTxt'] } },
});

/** State that shows by how much the ingots are multiplied. */
const times = (word: string) => ({ set: { timesTxt: { text: word } } });
/**
 * Builds a badge whose states are keyed by the multiplier itself, so the factor selects the text.
 * With the name '首充', state 1.5 reads '首充多得50%' and state 2 reads '首充双倍'. A factor without an
 * entry, such as 4, has no text of its own, so a new factor in the data needs a new state here.
 */
const bonus = (name: string) =>
  skin({
    height: 34,
    parts: { timesTxt: label('bar', name, { fontSize: 18 }) },
    layout: row({ frame: 'badge', pad: [2, 8] }, 'timesTxt'),
    states: {
      1.1: times(`${name}多得10%`),
      1.2: times(`${name}多得20%`),
      1.5: times(`${name}多得50%`),
      2: times(`${name}双倍`),
      3: times(`${name}三倍`),
    },
  });
/**
 * The name is both the label's initial text and the prefix in each state, so state 3 reads '首充三倍'.
 */
export const FirstTimesSkin = bonus('首充');
/**
 * Gets its states from the same function as `FirstTimesSkin`, so a factor added in `bonus` reaches
 * both badges.
 */
export const LaterTimesSkin = bonus('');

/**
 * The badges lie in a second layer over the picture, so showing or hiding them doesn't move the
 * column below. Their top padding of 50 lines them up with the icon: 12 of padding, 34 of title
 * and a gap of 4. The column needs 12 + 34 + 4 + 110 + 4 + 52 + 10 = 226 of the height of 228, so
 * a taller part needs a taller skin.
 */
export const RechargeItemViewSkin = skin({
  width: 210,
  height: 228,
  frame: 'row',
  parts: {
    titleImg: image('', { height: 34 }),
    iconImg: image('', { width: 110, height: 110 }),
    priceImg: image('', { height: 34 }),
    firstMark: part('View', { skinName: 'FirstTimesSkin', ...untouched }),
    specialMark: part('View', { skinName: 'LaterTimesSkin', ...untouched }),
  },
  layout: layers(
    {},
    column(
      { pad: [12, 10, 12, 10], gap: 4, align: 'center' },
      'titleImg',
      'iconImg',
      row({ frame: 'gold', width: 170, height: 52, justify: 'center' }, 'priceImg'),
    ),
    column({ pad: [50, 0, 0, 0], align: 'start' }, 'firstMark', 'specialMark'),
  ),
});

// Offers for players who have too few ingots

export const RechargePopUpWindowSkin = skin({
  width: 640,
  frame: 'paper',
  parts: {
    panelBottomView,
    adImg: image('resource/assets/res/ui/popUp/元宝告急.png', {
      width: 576,
      height: 360,
      fit: 'cover',
      ...untouched,
    }),
    investTxt: label('strong', '投资基金：日日返还', { fontSize: 26 }),
    investBtn: button('gold', '前 往', { width: 160 }),
    monthTxt: label('strong', '月卡：每日领取绑定元宝', { fontSize: 26 }),
    monthBtn: button('gold', '前 往', { width: 160 }),
    levelTxt: label('strong', '等级基金：升级即得', { fontSize: 26 }),
    levelBtn: button('gold', '前 往', { width: 160 }),
    closeBtn: button('jade', '以后再说', { width: 260 }),
  },
  layout: sheet(
    { gap: 16 },
    'adImg',
    row({ frame: 'row', height: 96, pad: [0, 18] }, 'investTxt', space(), 'investBtn'),
    row({ frame: 'row', height: 96, pad: [0, 18] }, 'monthTxt', space(), 'monthBtn'),
    row({ frame: 'row', height: 96, pad: [0, 18] }, 'levelTxt', space(), 'levelBtn'),
    row({ justify: 'center' }, 'closeBtn'),
  ),
});

/**
 * Both parts take `whole` in a `free` layout, so they share the same 100 by 100 area instead of
 * standing side by side.
 */
export const RechargePreViewSkin = skin({
  width: 100,
  height: 100,
  parts: { picture: image('', whole), goodsItem: part('SingleItemView', whole) },
  layout: free,
});
