import { button, frame, group, image, label, number } from '../../platform/kit/parts';
import { column, layers, type PartSpecs, part, row, skin } from '../../platform/kit/skin';

/** Numbers in the game's own letters; `FontMerge` writes them. */
const MERGED_FONT = 'font_merge_fnt';

const SIZE = 100;
const whole = { left: 0, right: 0, top: 0, bottom: 0 } as const;
const free = layers({});

/** All icons are drawn in this size, and scaled to the one that they get. */
const scaled = <const P extends PartSpecs>(parts: P) =>
  group({ width: SIZE, height: SIZE, touchEnabled: false, touchChildren: false }, parts, free);

const picture = (name = '') => part('UIImage', { source: name, ...whole });
const effect = group({ width: 0, height: 0, left: SIZE / 2, top: SIZE / 2 });
const name = (style: 'strong' | 'bright') =>
  label(style, '', { horizontalCenter: 0, top: SIZE + 6, fontSize: 20, bold: false });

/** What stands where: the amount in the corner, the name below the picture. */
const iconStates = {
  none_state: { without: ['numTxt', 'nameTxt'] },
  num_state: { without: ['nameTxt'] },
  name_state: { without: ['numTxt'] },
  num_name_state: {},
} as const;

export const GoodsItem_Normal_Skin = skin({
  width: SIZE,
  height: SIZE,
  parts: {
    scaleGrp: scaled({
      quality: picture(),
      icon: picture(),
      effect,
      limitTimeImg: image('icon_limit_time', { left: 3, top: 3, height: 24 }),
      numTxt: number('count', '', { right: 9, bottom: 7 }),
      nameTxt: name('strong'),
    }),
  },
  layout: free,
  states: iconStates,
});

/** The icon inside an icon: it leaves taps to the outer one. */
const goodsItem = part('GoodsItem_Normal', { showTip: false, ...whole });
const composite = { width: SIZE, height: SIZE, layout: free } as const;
const sign = (source = '') => image(source, { left: 4, top: 4, width: 32, height: 32 });
const grade = { gradeTxt: label('count', '', { right: 9, bottom: 6 }) };

export const GoodsItem_AssistActive_Skin = skin({
  ...composite,
  parts: { scaleGrp: scaled({ goodsItem, qualityImg: sign() }) },
});

export const GoodsItem_Equip_Skin = skin({
  ...composite,
  parts: {
    scaleGrp: scaled({
      goodsItem,
      godMark: sign('icon_god'),
      repeatView: part('RepeatImgView', { left: 6, bottom: 6 }),
      levelTxt: label('bar', '', { horizontalCenter: 0, bottom: 6 }),
    }),
  },
  states: {
    none_state: { without: ['levelTxt'] },
    num_state: { without: ['levelTxt'] },
    name_state: { without: ['levelTxt'] },
    num_name_state: { without: ['levelTxt'] },
    lv_state: {},
  },
});

export const GoodsItem_Jackpot_Skin = skin({
  ...composite,
  parts: {
    scaleGrp: scaled({
      goodsItem,
      percentTxt: part('GlyphLabel', { font: MERGED_FONT, horizontalCenter: 0, bottom: 4 }),
    }),
  },
});

export const GoodsItem_Probability_Skin = skin({
  ...composite,
  parts: {
    scaleGrp: scaled({
      goodsItem,
      proGroup: group(
        { horizontalCenter: 0, bottom: 0 },
        { probability: label('bar') },
        row({ pad: [2, 8] }, 'probability'),
      ),
    }),
  },
});

export const GoodsItem_PromoteEquip_Skin = skin({
  ...composite,
  parts: { scaleGrp: scaled({ goodsItem, partImg: sign(), ...grade, nameTxt: name('strong') }) },
  states: {
    none_state: { without: ['nameTxt'] },
    num_state: { without: ['nameTxt'] },
    name_state: {},
    num_name_state: {},
  },
});

export const GoodsItem_PromotePellet_Skin = skin({
  ...composite,
  parts: { scaleGrp: scaled({ goodsItem, ...grade }) },
});
export const GoodsItem_Soul_Skin = GoodsItem_PromotePellet_Skin;
export const GoodsItem_Spirit_Skin = GoodsItem_PromotePellet_Skin;

export const RepeatImgViewSkin = skin({
  parts: { iconGrp: group({ layout: undefined }), numTxt: label('count') },
  layout: row({ gap: 2 }, 'iconGrp', 'numTxt'),
  states: { icon_state: { without: ['numTxt'] }, num_state: {} },
});

// Tabs and frames of windows

export const TabBarItemSkin = skin({
  height: 62,
  parts: { ground: frame('tab', whole), labelDisplay: label('tab') },
  layout: layers({}, 'ground', row({ pad: [0, 18], justify: 'center', align: 'center' }, 'labelDisplay')),
  states: {
    up: {},
    upAndSelected: { set: { ground: { frame: 'tabChosen' }, labelDisplay: { style: 'tabChosen' } } },
  },
});

/** On the upper edge of a window whose padding is 32. */
export const PanelBottomViewSkin = skin({
  height: 66,
  parts: {
    titleDisplay: label('title', '', { fontSize: 34, letterSpacing: 4 }),
    closeBtn: button('close', '', { width: 72, right: -52, top: 2 }),
  },
  layout: column({}, row({ frame: 'titleBar', width: 360, height: 66, justify: 'center' }, 'titleDisplay')),
});

/** The head of a full window, over its tabs. */
export const PanelHeaderSkin = skin({
  height: 72,
  frame: 'titleBar',
  parts: { titleDisplay: label('title'), closeBtn: button('close', '', { width: 72 }) },
  layout: row({ pad: [0, 0, 0, 26], justify: 'between' }, 'titleDisplay', 'closeBtn'),
});

// Numbers and costs

const step = (text: string) => part('LongPressButton', { style: 'jade', label: text, width: 72 });

export const StepNumViewSkin = skin({
  parts: {
    minusBtn_Ten: step('-10'),
    minusBtn: step('－'),
    numLabelDisplay: part('InputField', { skinName: 'StepInputSkin', isNumber: true }),
    addBtn: step('＋'),
    addBtn_Ten: step('+10'),
  },
  layout: row({ gap: 10 }, 'minusBtn_Ten', 'minusBtn', 'numLabelDisplay', 'addBtn', 'addBtn_Ten'),
});

export const StepInputSkin = skin({
  width: 150,
  height: 64,
  frame: 'input',
  parts: { textDisplay: label('strong', '', { left: 12, right: 12, verticalCenter: 0, align: 'center' }) },
  layout: layers({}),
});

/** One line: the picture, and the amount in the colour that tells whether there is enough. */
export const CostLineSkin = skin({
  parts: { itemImg_1: image('', { width: 40, height: 40 }), itemCostTxt_1: label('strong') },
  layout: row({ gap: 8 }, 'itemImg_1', 'itemCostTxt_1'),
});
