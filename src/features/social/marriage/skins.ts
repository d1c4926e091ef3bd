/*
 * Describes the windows, pages and list rows of the marriage feature as data: a skin declares
 * named parts, and its layout places them by those names. The views reach parts by the same names,
 * so a rename has to be made on both sides. Pages with two situations list in `states` what each
 * one leaves out, and `currentState` tells which one applies. Helpers such as `choices`, `choice`
 * and `card` give similar windows one common build.
 */
import {
  bar,
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import {
  column,
  fill,
  type LayoutSpec,
  layers,
  type PartSpecs,
  part,
  row,
  skin,
  space,
} from '#platform/kit/skin';
import { DropDownRowSkin } from '#ui/skins';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { aside, bust, PAGE_WIDTH, panelBottomView, rewards, sheet, stage, stand } from '#ui/widgets/blocks';

/**
 * The position of a tab is the index used to open the view: 0 is the wedding, 1 the house and 2
 * the dungeon. A new tab in between would therefore shift the pages that callers ask for.
 */
export const FateViewSkin = skin(
  tabWindowSkin(
    { label: '婚礼' },
    { label: '爱巢', type: 12_300 },
    { label: '同心劫', type: 12_310 },
    { label: '师徒', type: 12_320 },
  ),
);

/**
 * Price line of the wedding and house rows and of the three gifts, so a change here affects them
 * all.
 */
const cost = part('CostView', { skinName: 'CostLineSkin' });
const inMiddle = { horizontalCenter: 0 } as const;

// Selecting a friend to marry

const WEDDING = 560;
/**
 * Both figures stand at the same distance from the middle, and the distance grows with their
 * height: 440 gives 154 to each side, 300 gives 105.
 */
const couple = (height: number) => ({
  leftImg: bust('avatar_1', height, { horizontalCenter: -0.35 * height }),
  rightImg: bust('avatar_2', height, { horizontalCenter: 0.35 * height }),
});
const CHOICES = 350;

/**
 * State 1 is for a single player and state 2 for a married one; each leaves out the texts and
 * buttons of the other. `dropDownGroup` comes last in the layers, so the open list lies above the
 * rest of the page. Its bottom distance of 92 keeps it 8 above the row of buttons, which is 84
 * high.
 */
export const FateWeddingStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, WEDDING, 180),
    ...couple(440),
    helpBtn: aside('说明', 14),
    shopBtn: aside('商店', 92),
    singleTxt: label('heading', '执子之手　与子偕老', { fontSize: 28 }),
    marriedTxt: label('heading', '良缘已结　永以为好', { fontSize: 28 }),
    playerIcon: part('PlayerHeadIcon'),
    chooseBtn: button('jade', '选择心仪之人', { width: 330 }),
    marryBtn: button('gold', '求 婚', { width: 210 }),
    divorceBtn: button('dark', '解除姻缘', { width: 230 }),
    dropDownGroup: group(
      { left: 104, bottom: 92, width: 330, height: CHOICES },
      {
        candidateScroller: scroller({
          candidateList: list({ gap: 4, emptyText: '先与侠士互相关注' }),
        }),
      },
      column({ frame: 'paper', pad: 12, align: 'fill' }, fill('candidateScroller')),
    ),
  },
  layout: layers(
    {},
    column(
      { gap: 18, align: 'fill' },
      layers({ height: WEDDING }, 'bgImg', 'leftImg', 'rightImg', 'rim', 'helpBtn', 'shopBtn'),
      space(),
      row({ justify: 'center' }, 'singleTxt', 'marriedTxt'),
      space(),
      row({ gap: 20, height: 84, justify: 'center' }, 'playerIcon', 'chooseBtn', 'marryBtn', 'divorceBtn'),
    ),
    'dropDownGroup',
  ),
  states: {
    1: { without: ['marriedTxt', 'divorceBtn'] },
    2: { without: ['singleTxt', 'playerIcon', 'chooseBtn', 'marryBtn', 'dropDownGroup'] },
  },
});
export const FateWeddingNameItemSkin = DropDownRowSkin;

// Rows of weddings and houses

const choices = (mateTitle: string, sureText: string, itemRenderer: Renderer) =>
  ({
    width: 710,
    height: 900,
    frame: 'paper',
    parts: {
      panelBottomView,
      mateTitle: label('quiet', mateTitle),
      nameTxt: label('strong'),
      scroller: scroller({ itemList: list({ itemRenderer, gap: 10 }) }),
      sureBtn: button('gold', sureText, { width: 260 }),
    },
    layout: sheet(
      { pad: 22, foot: 24, gap: 16 },
      row({ gap: 12, justify: 'center' }, 'mateTitle', 'nameTxt'),
      fill('scroller'),
      row({ justify: 'center' }, 'sureBtn'),
    ),
  }) as const;
/**
 * Limits `choices` to these two row views, so a misspelled renderer name fails the type check.
 */
type Renderer = 'FateWeddingListItemView' | 'FateHouseListItemView';

export const FateWeddingWindowViewSkin = skin(choices('意中人', '求 婚', 'FateWeddingListItemView'));
export const FateHouseWindowViewSkin = skin(choices('伴侣', '营 造', 'FateHouseListItemView'));

/** Text for rewards that the player has already received, and can't receive again. */
const RECEIVED = '此礼已领取过';

/**
 * Builds a row for a wedding or a house, which differ only in the text of the mark. `ground` is
 * the lowest layer, so the content lies on it, and the selected state changes nothing but its
 * frame.
 */
const choice = (mark: string) =>
  ({
    height: 172,
    parts: {
      ground: frame('row', whole),
      nameImg: image(),
      descImg: image(),
      markImg: label('gain', mark),
      receivedImg: label('quiet', RECEIVED),
      // Taps between the icons select the row.
      itemList: rewards(4, { width: 330, touchEnabled: false }),
      costView: cost,
    },
    layout: layers(
      {},
      'ground',
      column(
        { pad: [14, 18], gap: 10, align: 'fill', justify: 'center' },
        row({ gap: 14 }, 'nameImg', 'descImg', space(), 'markImg'),
        row(
          { gap: 14, height: 76 },
          'itemList',
          space(),
          column({ gap: 6, align: 'end' }, 'receivedImg', 'costView'),
        ),
      ),
    ),
    states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
  }) as const;

export const FateWeddingListItemViewSkin = skin(choice('爱巢已有'));
export const FateHouseListItemViewSkin = skin(choice('已建成'));

// Proposal and wedding windows

const CARD = 650;
const PICTURE = 320;

/** Window with a title and a picture, and texts on the picture. */
const card = (
  figures: readonly string[],
  inPicture: readonly LayoutSpec[],
  ...below: readonly LayoutSpec[]
) =>
  sheet(
    { pad: 22, foot: 26, gap: 18 },
    layers(
      { height: PICTURE },
      'bgImg',
      ...figures,
      'shade',
      'rim',
      column({ pad: [20, 20, 26, 20], gap: 14, justify: 'end' }, ...inPicture),
    ),
    ...below,
  );
/**
 * Supplies parts that `card` places by name, so the two have to be used together. The width `CARD
 * - 44`, or 606, is the window less the padding of 22 on each side. `shade` lies above the figures
 * but below the texts, so it dims the picture without covering the words.
 */
const pictured = <const P extends PartSpecs>(figures: P) => ({
  panelBottomView,
  ...stage(CARD - 44, PICTURE, 480),
  ...figures,
  shade: frame('dusk', { left: 4, right: 4, top: 4, bottom: 4 }),
});

export const FateWeddingProposeWindowViewSkin = skin({
  width: CARD,
  frame: 'paper',
  parts: {
    ...pictured(couple(300)),
    nameTxt: label('place'),
    askTxt: label('bright', '愿与你共结连理'),
    kindImg: image(),
    itemList: rewards(5),
    receivedImg: label('quiet', RECEIVED),
    refuseBtn: button('dark', '婉 拒', { width: 220 }),
    agreeBtn: button('gold', '应 允', { width: 220 }),
  },
  layout: card(
    ['leftImg', 'rightImg'],
    ['nameTxt', 'askTxt'],
    row({ justify: 'center' }, 'kindImg'),
    row({ justify: 'center' }, 'itemList'),
    row({ justify: 'center' }, 'receivedImg'),
    row({ gap: 30, justify: 'center' }, 'refuseBtn', 'agreeBtn'),
  ),
});

/**
 * Builds part names from the index, so 1 needs `playerIcon1` and `nameTxt1` among the parts of the
 * skin.
 */
const ofPerson = (index: number) => fill(column({ gap: 10 }, `playerIcon${index}`, `nameTxt${index}`));

/**
 * The two persons stand on either side of `knotTxt`. For the player who has proposed, number 2 is
 * the mate.
 */
export const FateWeddingResultWindowViewSkin = skin({
  width: CARD,
  frame: 'paper',
  parts: {
    ...pictured(couple(300)),
    playerIcon1: part('PlayerHeadIcon'),
    nameTxt1: label('place', '', { fontSize: 26 }),
    playerIcon2: part('PlayerHeadIcon'),
    nameTxt2: label('place', '', { fontSize: 26 }),
    knotTxt: label('shout', '囍'),
    wordTxt: label('heading', '从此同心　白首不离', { fontSize: 28 }),
    sureBtn: button('gold', '确 定', { width: 260 }),
  },
  layout: card(
    ['leftImg', 'rightImg'],
    [row({ gap: 10, align: 'center' }, ofPerson(1), 'knotTxt', ofPerson(2))],
    row({ justify: 'center' }, 'wordTxt'),
    row({ justify: 'center' }, 'sureBtn'),
  ),
});

/**
 * Builds one gift column from numbered parts: 2 stands for `giftItem2`, `costView2` and
 * `sendBtn2`. A further gift needs all three declared in the skin and one more column in its
 * layout.
 */
const gift = (index: number) =>
  fill(
    column({ frame: 'field', pad: 14, gap: 12 }, `giftItem${index}`, `costView${index}`, `sendBtn${index}`),
  );
const giftItem = part('SingleItemView', { infoId: 3, width: 84, height: 84 });
const sendBtn = button('gold', '祝 福', { width: 160 });

export const FateWeddingBlessingWindowViewSkin = skin({
  width: CARD,
  frame: 'paper',
  parts: {
    ...pictured(couple(300)),
    proposerTxt: label('place'),
    andTxt: label('number', '与'),
    mateTxt: label('place'),
    newsTxt: label('bright', '喜结良缘，贺礼归新人，少侠另得谢礼'),
    giftItem1: giftItem,
    costView1: cost,
    sendBtn1: sendBtn,
    giftItem2: giftItem,
    costView2: cost,
    sendBtn2: sendBtn,
    giftItem3: giftItem,
    costView3: cost,
    sendBtn3: sendBtn,
  },
  layout: card(
    ['leftImg', 'rightImg'],
    [row({ gap: 14, justify: 'center' }, 'proposerTxt', 'andTxt', 'mateTxt'), 'newsTxt'],
    row({ gap: 12 }, gift(1), gift(2), gift(3)),
  ),
});

// House

const HOUSE = 500;

/**
 * State 1 is for a house that can still be upgraded, and state 2 for one at the last grade, where
 * `fullTxt` replaces the controls. `autoBtn` and `stopBtn` share one box of 200 by 72, so swapping
 * them doesn't move the row, but only one may be visible at a time. The 75 of `mateNameTxt` is
 * half of the 150 added to the width in `mateGroup`, so figure and name should be moved together.
 */
export const FateHouseStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, HOUSE, 350),
    nameImg: image('', { ...inMiddle, top: 18 }),
    playerGroup: stand(394, 425),
    mateGroup: stand(PAGE_WIDTH + 150, 425),
    nameTxt: label('label', '', { horizontalCenter: -150, top: 440 }),
    mateNameTxt: label('label', '', { horizontalCenter: 75, top: 440 }),
    lookBtn: aside('属性', 14),
    houseBtn: aside('营造', 92),
    expBtn: aside('心意', 170),
    shopBtn: aside('商店', 248),
    gradeTxt: label('heading', '', { fontSize: 28 }),
    abilityTitle: label('quiet', '战力'),
    abilityTxt: label('gain', '', { fontSize: 26 }),
    expBar: bar('barGold'),
    coinCheckBox: check('材料不足时用元宝购买'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    upBtn: button('jade', '装 点', { width: 180 }),
    autoBtn: button('gold', '一键装点', { width: 200 }),
    stopBtn: button('dark', '停 止', { width: 200 }),
    fullTxt: label('strong', '爱巢已装点至极'),
  },
  layout: column(
    { gap: 16, align: 'fill' },
    layers(
      { height: HOUSE },
      'bgImg',
      'rim',
      'nameImg',
      'playerGroup',
      'mateGroup',
      'nameTxt',
      'mateNameTxt',
      'lookBtn',
      'houseBtn',
      'expBtn',
      'shopBtn',
    ),
    row({ gap: 10, pad: [0, 6] }, 'gradeTxt', space(), 'abilityTitle', 'abilityTxt'),
    'expBar',
    space(),
    row({ justify: 'center' }, 'fullTxt', 'coinCheckBox'),
    row(
      { frame: 'field', pad: [8, 8, 8, 22], gap: 16 },
      'costView',
      space(),
      'upBtn',
      layers({ width: 200, height: 72 }, 'autoBtn', 'stopBtn'),
    ),
  ),
  states: {
    1: { without: ['fullTxt'] },
    2: { without: ['coinCheckBox', 'costView', 'upBtn', 'autoBtn', 'stopBtn'] },
  },
});

const LOOK = 300;

/**
 * The picture is 666 wide, which is the window's 710 less the padding of 22 on both sides, so
 * these numbers have to change together. The list takes the height that the picture and the
 * ability line leave.
 */
export const FateHouseInfoWindowViewSkin = skin({
  width: 710,
  height: 820,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...stage(666, LOOK, 220),
    playerGroup: stand(666, 272),
    abilityTitle: label('quiet', '爱巢战力'),
    abilityTxt: label('gain', '', { fontSize: 28 }),
    scroller: scroller({ itemList: list({ itemRenderer: 'FateHouseInfoListItem', gap: 8 }) }),
  },
  layout: sheet(
    { pad: 22, foot: 24, gap: 16 },
    layers({ height: LOOK }, 'bgImg', 'rim', 'playerGroup'),
    row({ gap: 10, justify: 'center' }, 'abilityTitle', 'abilityTxt'),
    fill('scroller'),
  ),
});

/**
 * Title and value of the next grade form one group, so that they can be hidden together. `space()`
 * pushes the group to the right edge whatever the length of the condition.
 */
export const FateHouseInfoListItemSkin = skin({
  height: 72,
  frame: 'row',
  parts: {
    propItem: part('PropItemBase', { width: 220 }),
    conditionTxt: label('quiet'),
    nextGroup: group(
      { ...untouched },
      { nextTitle: label('quiet', '下一阶加成'), nextTxt: label('strong', '', { fontSize: 22 }) },
      row({ gap: 8 }, 'nextTitle', 'nextTxt'),
    ),
  },
  layout: row({ pad: [0, 18], gap: 14 }, 'propItem', 'conditionTxt', space(), 'nextGroup'),
});

export const FateHouseExpWindowViewSkin = skin({
  width: 614,
  height: 640,
  frame: 'paper',
  parts: {
    panelBottomView,
    scroller: scroller({
      itemList: list({ itemRenderer: 'FateHouseExpItem', gap: 8, emptyText: '伴侣还没有送来心意' }),
    }),
    getBtn: button('gold', '收 下', { width: 260 }),
  },
  layout: sheet({ gap: 20 }, fill('scroller'), row({ justify: 'center' }, 'getBtn')),
});

/**
 * Only `expNumTxt` is filled from the record; the title is the same in each row.
 */
export const FateHouseExpItemSkin = skin({
  height: 56,
  frame: 'row',
  parts: { titleTxt: label('quiet', '伴侣所赠经验'), expNumTxt: label('gain') },
  layout: row({ pad: [0, 18], justify: 'between' }, 'titleTxt', 'expNumTxt'),
});
