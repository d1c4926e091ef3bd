import {
  button,
  frame,
  group,
  image,
  label,
  PLAQUE_TOP,
  plaque,
  untouched,
  whole,
} from '../platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '../platform/kit/skin';
import type { FrameName, TextName } from '../platform/kit/style';

// Red points

const size = (scale: number) => ({ set: { dot: { scaleX: scale, scaleY: scale } } });

export const RedPointSkin = skin({
  width: 22,
  height: 22,
  // It grows and shrinks around its middle.
  parts: { dot: frame('redPoint', { width: 22, height: 22, origin: { x: 11, y: 11 } }) },
  layout: free,
  states: { small: {}, big: size(1.4), gem: size(0.75) },
});

export const RedEffectSkin = skin({
  width: 0,
  height: 0,
  parts: { effect: group({ width: 0, height: 0, ...untouched }) },
  layout: free,
});

// Rows whose list names no skin

/** A line of a log. */
export const LogRowSkin = skin({
  parts: { labelDisplay: label('text', '', { wrap: true, fillsWidth: true }) },
  layout: column({ pad: [6, 12], align: 'fill' }, 'labelDisplay'),
});

export const DropDownRowSkin = skin({
  height: 56,
  parts: { ground: frame('row', whole), labelDisplay: label('text') },
  layout: row({ pad: [0, 18] }, 'labelDisplay'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

export const PictureRowSkin = skin({
  width: 96,
  height: 72,
  frame: 'row',
  parts: { timesImg: image() },
  layout: row({ justify: 'center' }, 'timesImg'),
  states: { up: {}, upAndSelected: { set: { timesImg: { scaleX: 1.1, scaleY: 1.1 } } } },
});

export const MenuItemSkin = skin({
  width: 180,
  parts: { btn: button('dark', '', { width: 180 }) },
  layout: row({}, 'btn'),
});

export const QualityRowSkin = skin({
  width: 120,
  height: 72,
  parts: { ground: frame('box', whole), label: label('strong') },
  layout: row({ justify: 'center' }, 'label'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

export const SingleItemRowSkin = skin({
  width: 100,
  height: 100,
  parts: {
    singleItemView: part('SingleItemView', whole),
    tagGrp: group(
      { left: -4, top: -4, ...untouched, visible: false },
      { tagTxt: label('bar') },
      row({ pad: [2, 8], frame: 'pill' }, 'tagTxt'),
    ),
  },
  layout: free,
});

export const NamedItemRowSkin = skin({
  width: 120,
  parts: {
    goodsItem: part('SingleItemView', { width: 100, height: 100 }),
    nameTxt: label('quiet', '', { align: 'center' }),
  },
  layout: column({ gap: 6 }, 'goodsItem', 'nameTxt'),
});

export const StoreCellSkin = skin({
  width: 100,
  height: 100,
  parts: { bg: frame('quality0', whole), item: part('SingleItemView', whole) },
  layout: free,
});

export const StarItemSkin = skin({
  width: 34,
  height: 34,
  parts: {
    starBg: label('starEmpty', '★', { fontSize: 32, ...whole, align: 'center' }),
    star: label('number', '★', { fontSize: 32, ...whole, align: 'center' }),
  },
  layout: free,
  states: {
    1: { without: ['star'] },
    2: { without: ['starBg'] },
    3: { without: ['starBg'], set: { star: { style: 'starRed' } } },
    4: { without: ['starBg'], set: { star: { style: 'starViolet' } } },
  },
});

// Tabs and buttons

const tabSkin = (plain: FrameName, chosen: FrameName, letters: TextName, chosenLetters: TextName) =>
  ({
    height: 62,
    parts: { ground: frame(plain, whole), labelDisplay: label(letters) },
    layout: row({ pad: [0, 18], justify: 'center' }, 'labelDisplay'),
    states: {
      up: {},
      upAndSelected: { set: { ground: { frame: chosen }, labelDisplay: { style: chosenLetters } } },
    },
  }) as const;

export const Tab_btn_skin1 = skin(tabSkin('tab', 'tabChosen', 'tab', 'tabChosen'));
export const Tab_btn_skin5 = skin(tabSkin('row', 'rowChosen', 'text', 'strong'));
export const WantedChannelItemSkin = skin(tabSkin('dark', 'gold', 'dark', 'gold'));

export const Common_check_box_skin3 = skin({
  height: 72,
  parts: { box: frame('box', { width: 40, height: 40 }), labelDisplay: label('text') },
  layout: row({ gap: 12 }, 'box', 'labelDisplay'),
  states: { up: {}, upAndSelected: { set: { box: { frame: 'boxChosen' } } } },
});

export const DungeonTowerTowerItemSkin = skin({
  width: 210,
  height: 54,
  parts: { ground: frame('titleBar', whole), namtTxt: label('dark') },
  layout: row({ justify: 'center' }, 'namtTxt'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'gold' }, namtTxt: { style: 'gold' } } } },
});

/** A page mark: the label is for those who made the pages. */
export const OperationGuideRadioBtnViewSkin = skin({
  width: 30,
  height: 30,
  parts: {
    dot: frame('barNight', whole),
    labelDisplay: label('small', '', { visible: false, inLayout: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { dot: { frame: 'barGold' } } } },
});

export const OpenServerTab2ViewSkin = skin({
  width: 160,
  height: 72,
  parts: { ground: frame('tab', whole), dayTxt: image() },
  layout: row({ justify: 'center' }, 'dayTxt'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'tabChosen' } } } },
});

export const HonorHeroBtnViewSkin = skin({
  width: 216,
  height: 300,
  parts: { rim: frame('portrait', whole), addTxt: label('shout', '+'), nameTxt: label('label') },
  layout: layers({}, 'rim', column({ pad: 12, justify: 'center' }, 'addTxt', 'nameTxt')),
  states: { up: {}, upAndSelected: { set: { rim: { frame: 'portraitChosen' } } } },
});

export const FateStageBtnViewSKin = skin({
  width: 78,
  height: 78,
  parts: { ground: frame('round', whole), numTxt: label('number') },
  layout: row({ justify: 'center' }, 'numTxt'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'roundChosen' } } } },
});

/** A round of a challenge: passed, or still ahead. */
export const RoundMarkSkin = skin({
  width: 40,
  height: 40,
  parts: { disc: frame('round', whole) },
  layout: free,
  states: { 1: { set: { disc: { frame: 'roundChosen' } } }, 2: {} },
});

// Lines

const logLine = (style: TextName) =>
  ({
    parts: { labelDisplay: label(style, '', { wrap: true, fillsWidth: true }) },
    layout: column({ pad: [6, 12], align: 'fill' }, 'labelDisplay'),
  }) as const;

/** On the dark ground of its own window, and on the paper of the turntable itself. */
export const TurntableLogSkin = skin(logLine('bright'));
export const TurntableLog2Skin = skin(logLine('text'));

export const KingFightRecordItemSkin = skin({
  frame: 'row',
  parts: { descTxt: label('text', '', { wrap: true, fillsWidth: true }) },
  layout: column({ pad: [16, 20], align: 'fill' }, 'descTxt'),
});

export const GuildSacrificeListItemSkin = skin({
  height: 56,
  frame: 'row',
  parts: { playerNameTxt: label('strong'), itemNameTxt: label('text'), timeTxt: label('quiet') },
  layout: row({ pad: [0, 18], gap: 16 }, 'playerNameTxt', 'itemNameTxt', space(), 'timeTxt'),
});

export const VipPrivilegeItemViewSkin = skin({
  parts: { mark: label('gain', '◆'), privilegeTxt: label('text', '', { wrap: true, fillsWidth: true }) },
  layout: row({ pad: [8, 12], gap: 12 }, 'mark', fill('privilegeTxt')),
});

export const SoulSuitTipItemSkin = skin({
  parts: {
    titleAndPropTxt: label('label'),
    attrTF: label('bright', '', { wrap: true, fillsWidth: true }),
  },
  layout: column({ pad: [8, 0], gap: 6, align: 'fill' }, 'titleAndPropTxt', 'attrTF'),
});

export const PropComparePropItemSkin = skin({
  height: 40,
  parts: { propTxt: label('text') },
  layout: row({ pad: [0, 12] }, 'propTxt'),
});

export const FateHouseExpItemSkin = skin({
  height: 56,
  frame: 'row',
  parts: { titleTxt: label('quiet', '经验'), expNumTxt: label('gain') },
  layout: row({ pad: [0, 18], justify: 'between' }, 'titleTxt', 'expNumTxt'),
});

// Items and pictures

export const SeekAltarLuckyMarkSkin = skin({
  width: 46,
  height: 46,
  frame: 'medalGold',
  parts: { luckyNumTxt: label('strong', '', { fontSize: 18 }) },
  layout: row({ justify: 'center' }, 'luckyNumTxt'),
});

export const Tips_ChooseItemItemViewSKin = skin({
  width: 130,
  parts: {
    ground: frame('tip', whole),
    goodsItem: part('SingleItemView', { width: 100, height: 100 }),
    itemName: label('small', '', { align: 'center' }),
  },
  layout: column({ pad: 12, gap: 8 }, 'goodsItem', 'itemName'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'portraitChosen' } } } },
});

export const EmotionImgSkin = skin({
  width: 84,
  height: 84,
  parts: { c_img: image('', { width: 72, height: 72 }) },
  layout: row({ justify: 'center' }, 'c_img'),
});

export const ChangeSexItemSkin = skin({
  width: 120,
  height: 132,
  parts: {
    ground: frame('portrait', { left: 0, right: 0, top: 0, height: 120 }),
    headIcon: image('', { left: 8, top: 8, width: 104, height: 104, ...untouched }),
    sexIcon: image('', { right: 4, bottom: 8, width: 34, height: 34, ...untouched }),
    chosen: frame('portraitChosen', { left: 0, right: 0, top: 0, height: 120, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

export const UnderTownChaItemSkin = skin({
  width: 135,
  height: 138,
  parts: {
    ground: frame('picture', whole),
    rim: frame('portraitChosen', whole),
    icon: image('', { width: 84, height: 84 }),
    nameLab: label('label', '', { fontSize: 20 }),
  },
  layout: column({ pad: 10, gap: 6 }, 'icon', 'nameLab'),
  states: { up: { without: ['rim'] }, upAndSelected: {} },
});

// Small views

export const PlotDialogBgSkin = skin({
  height: 420,
  parts: { shade: frame('nightfall', whole) },
  layout: free,
});

export const BattleSceneNameViewSkin = skin({
  parts: { nameTxt: label('place') },
  layout: row({ justify: 'center' }, 'nameTxt'),
});

export const SystemFightPowerItemSkin = skin({
  parts: { c_text: part('GlyphLabel', { font: 'font_merge_fnt' }) },
  layout: row({ justify: 'center' }, 'c_text'),
});

export const SystemNoticeSkin = skin({
  width: 690,
  height: 48,
  frame: 'pill',
  parts: {
    window: group(
      { left: 16, right: 16, top: 0, bottom: 0, clipContent: true },
      { c_text: part('ImgTxtGroup', { verticalCenter: 0, ground: 'night' }) },
      free,
    ),
  },
  layout: free,
});

export const GuildMapConveneViewSkin = skin({
  width: 614,
  frame: 'paper',
  parts: {
    titleDisplay: label('title', '帮会召集'),
    descTxt: label('text', '会长一声令下，在线的帮众都会收到邀请，点击即可赶到会长身边。', {
      wrap: true,
      fillsWidth: true,
      lineSpacing: 10,
    }),
    sureBtn: button('gold', '知道了', { width: 260 }),
  },
  layout: column({ pad: [PLAQUE_TOP, 32, 32, 32], gap: 28 }, plaque('titleDisplay'), 'descTxt', 'sureBtn'),
});
