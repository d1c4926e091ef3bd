/*
 * Describes the look of shared widgets as data: a skin lists its parts, the layout that places
 * them and, where needed, states that remove parts or change their properties. Views write to the
 * parts by name, and layouts and states refer to them by the same names as strings, so a renamed
 * part must be renamed in all these places. Small factories and shared constants build the
 * variants of a skin. Some exports are further names for one skin object, so a change to it
 * reaches all of those names.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import {
  button,
  frame,
  group,
  image,
  inside,
  label,
  list,
  number,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, type PartSpecs, part, row, skin, space } from '#platform/kit/skin';
import type { FrameName, TextName } from '#platform/kit/style';
import { dialog, digits, panelBottomView, sheet, tapToGoOn, wrapped } from './blocks';

/**
 * Edge length in pixels of the square in which icons are drawn. Positions of parts inside an icon
 * refer to this size and not to the size on the screen, because the view scales the whole group.
 */
const SIZE = 100;

/** Group with the parts of an icon. Its size is fixed, and the view scales it. */
const scaled = <const P extends PartSpecs>(parts: P, place = {}) =>
  group({ width: SIZE, height: SIZE, ...untouched, ...place }, parts, free);

const picture = (name = '') => part('UIImage', { source: name, ...whole });
/**
 * The group has no size and lies in the centre, so its origin is the middle of the icon. An effect
 * that is added at 0, 0 therefore starts at 50, 50 of the icon.
 */
const effect = group({ width: 0, height: 0, horizontalCenter: 0, verticalCenter: 0 });
/**
 * The name starts at 100 + 6 = 106 pixels, which is below the icon and outside its box. It needs
 * free space under the icon, because the size of the skin does not include it.
 */
const name = label('strong', '', { horizontalCenter: 0, top: SIZE + 6, fontSize: 20, bold: false });

/**
 * States of an icon, which determine the visible texts: the amount in the corner, and the name below the
 * picture.
 */
const iconStates = {
  none_state: { without: ['numTxt', 'nameTxt'] },
  num_state: { without: ['nameTxt'] },
  name_state: { without: ['numTxt'] },
  num_name_state: {},
} as const;

/**
 * The parts are listed from back to front: the quality background, the picture, the effect, and
 * then the marks and texts. The states name `numTxt` and `nameTxt` directly although both are
 * nested in `scaleGrp`.
 */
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
      nameTxt: name,
    }),
  },
  layout: free,
  states: iconStates,
});

/** Icon that is part of another icon. Taps are handled by the outer icon. */
const goodsItem = part('GoodsItem_Normal', { showTip: false, ...whole });
/**
 * Base for icons that put marks over a complete `GoodsItem_Normal`. The inner icon has a skin and
 * states of its own, so its amount and name are not parts of the outer skin.
 */
const composite = { width: SIZE, height: SIZE, layout: free } as const;
/**
 * Mark in the upper left corner. `contain` keeps the proportions of the picture: one of 64 by 32
 * pixels is shown as 32 by 16.
 */
const sign = (source = '') => image(source, { left: 4, top: 4, width: 32, height: 32, fit: 'contain' });
const grade = { gradeTxt: label('count', '', { right: 7, bottom: 3, fontSize: 28 }) };

export const GoodsItem_AssistActive_Skin = skin({
  ...composite,
  parts: { scaleGrp: scaled({ goodsItem, qualityImg: sign() }) },
});

/**
 * The first four states have the same names as those of the plain icon, and each of them removes
 * the level. Only `lv_state` shows it. Amount and name do not occur here, because they belong to
 * the inner icon.
 */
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
      percentTxt: digits({ horizontalCenter: 0, bottom: 4 }),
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
        { probability: label('bar', '', { fontSize: 25 }) },
        row({ pad: [2, 8] }, 'probability'),
      ),
    }),
  },
});

/**
 * This skin has its own `nameTxt` besides the one of the inner icon. There is no amount at this
 * level, so the four states differ only in whether they remove the name: `num_state` looks like
 * `none_state`, and `num_name_state` looks like `name_state`.
 */
export const GoodsItem_PromoteEquip_Skin = skin({
  ...composite,
  parts: { scaleGrp: scaled({ goodsItem, partImg: sign(), ...grade, nameTxt: name }) },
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
/**
 * This and the next export are the same object as the skin above. Parts that are added for one of
 * the three kinds appear in all of them.
 */
export const GoodsItem_Soul_Skin = GoodsItem_PromotePellet_Skin;
export const GoodsItem_Spirit_Skin = GoodsItem_PromotePellet_Skin;

/**
 * `iconGrp` is empty here and gets its pictures from the view, 2 pixels apart: five pictures of 20
 * pixels take 5 * 20 + 4 * 2 = 108 pixels. `num_state` removes nothing, so it leaves both the
 * pictures and the number in place, whereas `icon_state` drops the number.
 */
export const RepeatImgViewSkin = skin({
  parts: { iconGrp: group({ layout: new RowLayout({ gap: 2 }) }), numTxt: label('count') },
  layout: row({ gap: 2 }, 'iconGrp', 'numTxt'),
  states: { icon_state: { without: ['numTxt'] }, num_state: {} },
});

/** Dropped item on the battle map, with a beam of light behind the icon. */
export const Goods_item_drop_skin1 = skin({
  width: 80,
  height: 80,
  parts: {
    dropEffect: group({ width: 0, height: 0, left: 40, top: 74 }),
    // The icon is larger than the skin. The skin must have a width of 80 pixels, because `GoodsItemDrop1` sets the
    // anchor at 40 pixels.
    scaleGrp: scaled(
      {
        quality: picture(),
        icon: picture(),
        numTxt: number('count', '', { right: 9, bottom: 7 }),
        // The outline keeps the name readable over any background.
        nameTxt: label('label', '', { horizontalCenter: 0, top: SIZE + 4, fontSize: 28, stroke: 4 }),
      },
      { horizontalCenter: 0 },
    ),
  },
  layout: free,
});

/**
 * Row for one picture and one amount. It is the renderer skin behind the item lists of the next
 * two skins, which name the renderer `SmallItemView` as a string.
 */
export const SmallItemViewSkin = skin({
  height: 40,
  parts: { image: image('', { width: 36, height: 36 }), showNum: label('strong') },
  layout: row({ gap: 6 }, 'image', 'showNum'),
});

export const ShopCostViewSkin = skin({
  parts: { itemList: list({ itemRenderer: 'SmallItemView' }) },
  layout: layers({}, 'itemList'),
});

export const ResolveSmallItemViewSkin = skin({
  parts: { showText: label('quiet'), itemList: list({ itemRenderer: 'SmallItemView' }) },
  layout: row({ gap: 10 }, 'showText', 'itemList'),
});

/**
 * The shade is laid out at 78 pixels and scaled by 100 / 78, so that it covers exactly 78 * (100 /
 * 78) = 100 pixels and its corners grow with it. If `SIZE` changes, the factor follows. The level
 * pill has no width of its own and depends on its text plus 8 pixels on each side.
 */
export const SkillIconItemSkin = skin({
  width: SIZE,
  height: SIZE,
  parts: {
    icon: picture(),
    lockGrp: group(
      { ...whole, ...untouched },
      {
        shade: frame('round', { width: 78, height: 78, scaleX: SIZE / 78, scaleY: SIZE / 78, alpha: 0.8 }),
        lock: image('icon_lock', { width: 48, height: 48, horizontalCenter: 0, verticalCenter: 0 }),
      },
      free,
    ),
    lvGrp: group(
      { horizontalCenter: 0, bottom: 0, touchEnabled: false },
      { lvTxt: label('count', '', { fontSize: 23 }) },
      row({ pad: [0, 8], frame: 'pill' }, 'lvTxt'),
    ),
  },
  layout: free,
});

/**
 * Parts that both buff skins share, so that a view finds the same names in either one. The picture
 * is inset by 8 pixels on each side, which leaves 84 by 84 pixels inside the quality background of
 * 100.
 */
const buffIcon = {
  qualityImg: picture(),
  iconImg: image('', { left: 8, right: 8, top: 8, bottom: 8 }),
  effect,
};

/** Buff icon that only shows the picture and the level. It is empty if there is no buff. */
export const BuffIconItem_skin1 = skin({
  width: SIZE,
  height: SIZE,
  parts: {
    hasItemGrp: group(
      whole,
      {
        ...buffIcon,
        lvGrp: group(
          { right: 8, bottom: 6, touchEnabled: false },
          { lvTxt: label('count') },
          row({ justify: 'end' }, 'lvTxt'),
        ),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * Both groups are in the layout, and no state chooses between them, so the choice has to be made
 * on the parts themselves. The skin has no fixed height, because the description wraps and makes
 * the row taller. For the texts, 570 - 2 * 14 - 100 - 18 = 424 pixels remain beside the icon.
 */
export const BuffIconItemSkin = skin({
  width: 570,
  frame: 'row',
  parts: {
    noItemGrp: group(
      { fillsWidth: true },
      { noItemTxt: label('quiet', '暂无') },
      row({ pad: 36, justify: 'center' }, 'noItemTxt'),
    ),
    hasItemGrp: group(
      { fillsWidth: true },
      {
        iconGrp: group(
          { width: SIZE, height: SIZE, ...untouched },
          { ...buffIcon, qualityCirImg: image('', { visible: false, ...whole }) },
          free,
        ),
        buffNameTxt: label('strong'),
        lvGrp: group({}, { lvTxt: label('quiet') }),
        descTxt: label('text', '', { wrap: true, fillsWidth: true }),
      },
      row(
        { pad: 14, gap: 18, align: 'start' },
        'iconGrp',
        fill(column({ gap: 6, align: 'fill' }, row({ gap: 12 }, 'buffNameTxt', 'lvGrp'), 'descTxt')),
      ),
    ),
  },
  layout: column({}, 'noItemGrp', 'hasItemGrp'),
});

/**
 * The rim comes after the portrait and so covers its edges. The question mark and the sex icon are
 * hidden at first and appear only when something makes them visible; until then the icon shows
 * just the frame and the portrait.
 */
export const PlayerHeadIconSkin = skin({
  width: 84,
  height: 84,
  parts: {
    ground: frame('quality0', inside),
    noHeadIcon: label('number', '?', { horizontalCenter: 0, verticalCenter: 0, visible: false }),
    headIcon: image('', inside),
    rim: frame('portrait', whole),
    sexIcon: image('', { right: 2, bottom: 2, width: 26, height: 26, visible: false }),
  },
  layout: free,
});

/**
 * Provides only the size of a cell in `listRewards`. It has no parts, so the renderer must bring
 * the icon itself. With the gap of 8 pixels used there, four columns take 4 * 72 + 3 * 8 = 312
 * pixels.
 */
export const RewardCellSkin = skin({ width: 72, height: 72, parts: {}, layout: free });

/**
 * Creates the state for one medal. Frame and number are set together, so a medal cannot show the
 * metal of one place and the number of another.
 */
const place = (text: string, metal: FrameName) => ({ set: { medal: { frame: metal }, placeTxt: { text } } });

/**
 * The states are named after the places, because `medal` and `showMedal` pass the place as a
 * string. Outside these states the medal is gold and has no number. The size of 60 pixels must
 * agree with `MEDAL_SIZE`, from which `medal` computes its shift: at a scale of 0.8, this is 30 *
 * 0.2 = 6 pixels.
 */
export const RankMedalSkin = skin({
  width: 60,
  height: 60,
  parts: { medal: frame('medalGold', whole), placeTxt: label('gold', '', { fontSize: 32 }) },
  layout: row({ justify: 'center' }, 'placeTxt'),
  states: { 1: place('1', 'medalGold'), 2: place('2', 'medalSilver'), 3: place('3', 'medalBronze') },
});

/**
 * `vipTypeTxt` is an image in spite of its name: `VipItem` switches between two pictures of words
 * through its `source`. The digits next to it are text.
 */
export const VipItemSkin = skin({
  height: 30,
  frame: 'badge',
  parts: { vipTypeTxt: image('word_vip'), vipLvTxt: digits() },
  layout: row({ gap: 3, pad: [0, 8] }, 'vipTypeTxt', 'vipLvTxt'),
});

export const QualityViewSkin = skin({ parts: { qualityImg: image() } });

/**
 * Only the title differs between the skins made here. The part names stay the same, so one view
 * can work with any of them.
 */
export const powerSkin = (title: string) =>
  skin({
    height: 44,
    parts: { powerTitle: label('number', title), powerLab: digits() },
    layout: row({ gap: 10, justify: 'center' }, 'powerTitle', 'powerLab'),
  });

export const PowerNumViewSkin = powerSkin('战力');

/**
 * `up` is empty, which means the look given in `parts`. The selected state changes the frame and
 * the text style together, because the text has to suit its background. The label has 26 pixels on
 * each side, so a tab grows with its text.
 */
export const TabBarItemSkin = skin({
  height: 62,
  parts: { ground: frame('tab', whole), labelDisplay: label('tab') },
  layout: layers({}, 'ground', row({ pad: [0, 26], justify: 'center', align: 'center' }, 'labelDisplay')),
  states: {
    up: {},
    upAndSelected: { set: { ground: { frame: 'tabChosen' }, labelDisplay: { style: 'tabChosen' } } },
  },
});

/** Title of a window, placed on the upper edge. The window must have a padding of 32 pixels. */
export const PanelBottomViewSkin = skin({
  height: 66,
  parts: {
    titleDisplay: label('title', '', { fontSize: 34, letterSpacing: 4 }),
    closeBtn: button('close', '', { width: 72, right: -50, top: 2 }),
  },
  layout: column({}, row({ frame: 'titleBar', width: 360, height: 66, justify: 'center' }, 'titleDisplay')),
});

/** Header of a full-screen window, above its tabs. */
export const PanelHeaderSkin = skin({
  height: 72,
  frame: 'titleBar',
  parts: { titleDisplay: label('title'), closeBtn: button('close', '', { width: 72 }) },
  layout: row({ pad: [0, 0, 0, 26], justify: 'between' }, 'titleDisplay', 'closeBtn'),
});

/**
 * Without a text, as for the two outer buttons of the stepper, the label stays undefined here.
 */
const step = (text?: string) => part('LongPressButton', { skinName: 'StepButtonSkin', label: text });
/**
 * The two variants differ only in the skin of the input field. With buttons of 72 pixels and an
 * input of 150, the row is 4 * 72 + 150 + 4 * 10 = 478 pixels wide, which a window must have room
 * for.
 */
const stepper = (skinName: string) =>
  skin({
    parts: {
      minusBtn_Ten: step(),
      minusBtn: step('－'),
      numLabelDisplay: part('InputField', { skinName, isNumber: true }),
      addBtn: step('＋'),
      addBtn_Ten: step(),
    },
    layout: row({ gap: 10 }, 'minusBtn_Ten', 'minusBtn', 'numLabelDisplay', 'addBtn', 'addBtn_Ten'),
  });
export const StepNumViewSkin = stepper('StepInputSkin');
export const StepNumDarkSkin = stepper('StepInputDarkSkin');

/** Button with a sign such as "+", or a short text, in its centre. The label stays centred if the width changes. */
const signButton = (look: 'jade' | 'dark' | 'grey', width: number, height: number, fontSize: number) =>
  skin({
    width,
    height,
    frame: look,
    parts: { labelDisplay: label(look, '', { horizontalCenter: 0, verticalCenter: 0, fontSize }) },
    layout: free,
  });
export const StepButtonSkin = signButton('jade', 72, 64, 26);
export const PageButtonSkin = signButton('dark', 46, 72, 34);
export const ClosedButtonSkin = signButton('grey', 80, 72, 22);

/**
 * The margins of 12 pixels leave 150 - 2 * 12 = 126 pixels for the digits, which are centred in
 * that space.
 */
const stepInput = (look: FrameName, text: TextName, textColor?: number) =>
  skin({
    width: 150,
    height: 64,
    frame: look,
    parts: {
      textDisplay: label(text, '', { left: 12, right: 12, verticalCenter: 0, align: 'center', textColor }),
    },
    layout: free,
  });
export const StepInputSkin = stepInput('input', 'strong');
/** Number input for tips, which have a dark background. */
export const StepInputDarkSkin = stepInput('tip', 'bright', 0xebd8ca);

/** Row with the picture of an item and an amount whose colour shows whether the player has enough. */
const costLine = (style: TextName) =>
  skin({
    parts: { itemImg_1: image('', { width: 40, height: 40 }), itemCostTxt_1: label(style) },
    layout: row({ gap: 8 }, 'itemImg_1', 'itemCostTxt_1'),
  });
export const CostLineSkin = costLine('strong');
export const CostLineBrightSkin = costLine('bright');

/**
 * The number at the end of a part name tells which cost the part belongs to. `MaterialCostSkin`
 * adds a second cost with `_2`, so both can stand in one skin without a clash of names.
 */
const itemCost = {
  goodsItem_1: part('SingleItemView', { infoId: 2, width: 70, height: 70 }),
  itemNameTxt_1: label('quiet'),
  itemCostTxt_1: label('strong'),
};
/**
 * Places the parts of `itemCost` and has to be changed together with it. It is spread into the
 * rows of both skins below, so that the item looks the same with and without a price.
 */
const itemCostPlace = [
  'goodsItem_1',
  column({ align: 'start', gap: 2 }, 'itemNameTxt_1', 'itemCostTxt_1'),
] as const;

/** Item with its name and amount. */
export const ItemCostSkin = skin({
  height: 72,
  parts: itemCost,
  layout: row({ gap: 12 }, ...itemCostPlace),
});

/** Item with its name and amount, and the price in money. */
export const MaterialCostSkin = skin({
  height: 72,
  parts: {
    ...itemCost,
    itemImg_2: image('', { width: 38, height: 38 }),
    itemCostTxt_2: label('strong'),
  },
  layout: row({ gap: 12 }, ...itemCostPlace, space(18), 'itemImg_2', 'itemCostTxt_2'),
});

/** Button that is placed over a picture. The area that accepts taps is larger than the visible button. */
export const StageButtonSkin = skin({
  width: 84,
  height: 72,
  parts: {
    ground: frame('dark', { left: 4, right: 4, top: 8, bottom: 8 }),
    labelDisplay: label('dark', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 22 }),
  },
  layout: free,
});

/**
 * Base of the windows with a dark background. With the padding of 32 pixels that the title needs,
 * 614 - 2 * 32 = 550 pixels remain, which is the width of the attribute groups below.
 */
const dark = { width: 614, frame: 'night' } as const;
const inner = { gap: 22, align: 'center' } as const;

/**
 * The window is as high as its text requires until the text area reaches 620 pixels. Longer texts
 * scroll inside the field, while the button below stays in view.
 */
export const IntroductionViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    closeBtn: button('gold', '知道了', { width: 260 }),
    introScroller: scroller(
      {
        introGrp: group(
          { fillsWidth: true },
          { descTxt: label('text', '', wrapped) },
          column({ pad: 18 }, 'descTxt'),
        ),
      },
      { maxHeight: 620 },
    ),
  },
  layout: sheet(inner, column({ frame: 'field' }, 'introScroller'), row({ justify: 'center' }, 'closeBtn')),
});

/**
 * A function and not a constant, so each use gets a list description of its own, such as the two
 * lists of `EquipSuitViewSkin`. The skin of the rows is given as a string, which has to match the
 * name of the export below.
 */
const attributes = () =>
  list({
    itemRenderer: 'PropItemBase',
    itemRendererSkinName: 'PropItemNameValue_22_Skin2',
    touchEnabled: false,
  });

export const PropItemNameValue_22_Skin2 = skin({
  height: 34,
  parts: { propTxt: label('bright', '', { fontSize: 22 }) },
  layout: row({}, 'propTxt'),
});

/**
 * The space without a size takes up the free width and pushes the gain to the right edge, whatever
 * the length of the attribute text.
 */
export const ShowPropItemSkin = skin({
  height: 40,
  parts: {
    propTxt: label('text'),
    numAddGrp: group(
      {},
      { arrow: label('gain', '↑'), numAddTxt: label('gain') },
      row({ gap: 4 }, 'arrow', 'numAddTxt'),
    ),
  },
  layout: row({ gap: 14, pad: [0, 12] }, 'propTxt', space(), 'numAddGrp'),
});

/**
 * Both flags are needed: `visible` alone would leave a gap where the part stands in the layout. To
 * reveal such a part, both must be set again, as `show` does.
 */
const hidden = { visible: false, inLayout: false } as const;

const attributeGroup = {
  titleBg: image('', whole),
  titleTxt: label('label', '', { left: 18, verticalCenter: 0, fontSize: 22 }),
  propList: attributes(),
};
/** Group of attributes with a title, but without parts for skills and buffs. */
export const HeroEquipsTipsListItemSkin1 = skin({
  width: 550,
  parts: attributeGroup,
  layout: column({ gap: 8, align: 'fill' }, layers({ height: 42 }, 'titleBg', 'titleTxt'), 'propList'),
});
/**
 * The buff, the skill and the row of repeated pictures start hidden and outside the layout, so a
 * group without them looks like a plain list with a description. The description takes the width
 * that is left: all 550 pixels without an icon, and 550 - 100 - 12 = 438 beside the buff icon.
 */
export const PropGrpItemSkin = skin({
  width: 550,
  parts: {
    ...attributeGroup,
    buffItem: part('BuffIconItem2', { skinName: 'BuffIconItem_skin1', ...hidden }),
    skillIconItem: part('SkillIconItem2', hidden),
    repeatImgView: part('RepeatImgView', hidden),
    descTxt: label('bright', '', { ...wrapped, fontSize: 22 }),
  },
  layout: column(
    { gap: 8, align: 'fill' },
    layers({ height: 42 }, 'titleBg', 'titleTxt'),
    'propList',
    'repeatImgView',
    row({ gap: 12 }, 'buffItem', 'skillIconItem', fill('descTxt')),
  ),
});

/** Group of attributes for windows with a light background. */
export const PropGrpPaperSkin = skin({
  ...PropGrpItemSkin,
  parts: { ...PropGrpItemSkin.parts, titleTxt: label('strong', '', { left: 0, verticalCenter: 0 }) },
});
/**
 * Further names for the dark group above. They do not include the changed title of
 * `PropGrpPaperSkin`, which is a separate skin.
 */
export const HeroEquipsTipsListItemSkin3 = PropGrpItemSkin;
export const SoulEquipListItemSkin = PropGrpItemSkin;

/**
 * Unlike the lists from `attributes`, `suitPropList` names no skin for its rows. Beside the buff
 * picture, 550 - 60 - 12 = 478 pixels remain for its name and description, which wraps.
 */
export const ItemEquipUpStarItemSkin = skin({
  width: 550,
  parts: {
    suitNameTxt: label('bright', '', { fontSize: 22, bold: true }),
    conditionTxt: label('bright', '', { ...wrapped, fontSize: 20 }),
    suitPropList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
    skillGrp: group(
      { fillsWidth: true },
      {
        buffIconGrp: group({}, { buffIcon: image('', { width: 60, height: 60 }) }, row({}, 'buffIcon')),
        buffName: label('bright', '', { fontSize: 22 }),
        buffDesc: label('bright', '', { ...wrapped, fontSize: 20 }),
      },
      row({ gap: 12 }, 'buffIconGrp', fill(column({ gap: 4, align: 'start' }, 'buffName', 'buffDesc'))),
    ),
  },
  layout: column({ gap: 6, align: 'start' }, 'suitNameTxt', 'conditionTxt', 'suitPropList', 'skillGrp'),
});

/**
 * State 2 drops the description, and state 1 keeps everything. Neither state touches `emptyTxt`,
 * so whether the list or this text is seen does not depend on the state.
 */
export const CommonPropViewSkin = skin({
  ...dark,
  parts: {
    panelBottomView,
    descTxt: label('bright', '', { ...wrapped, align: 'center' }),
    propList: attributes(),
    emptyTxt: label('bright', '尚未获得属性', { align: 'center' }),
  },
  layout: sheet(inner, 'descTxt', 'propList', 'emptyTxt'),
  states: { 1: {}, 2: { without: ['descTxt'] } },
});

const centredText = (style: TextName) => label(style, '', { ...wrapped, align: 'center' });
/**
 * Panel for one level of a suit. It takes part names, so the current and the next level get the
 * same arrangement from different parts.
 */
const suitLevel = (...parts: string[]) =>
  column({ frame: 'tip', pad: 16, gap: 10, align: 'center' }, ...parts);

/**
 * Compares the current level of a suit with the next one. At first the current level is marked as
 * active and the next one as not active; each side has both labels, so a view can swap them.
 * `fullLevel_state` removes the power gain and all parts of the next level, because there is
 * nothing left to compare, and keeps the text about the highest level.
 */
export const EquipSuitViewSkin = skin({
  ...dark,
  parts: {
    panelBottomView,
    addPowerTitle: label('number', '战力+'),
    addPowerTxt: label('number'),
    curNameTxt: centredText('label'),
    curDescTxt: centredText('small'),
    curPropList: attributes(),
    curActiveImg: label('gainBright', '已激活'),
    curNotActiveImg: label('small', '未激活', { visible: false }),
    nextNameTxt: centredText('label'),
    nextDescTxt: centredText('small'),
    nextPropList: attributes(),
    nextActiveImg: label('gainBright', '已激活', { visible: false }),
    nextNotActiveImg: label('small', '未激活'),
    fullLevelTxt: label('gainBright', '已达到最高等级'),
  },
  layout: sheet(
    inner,
    row({ justify: 'center', gap: 0 }, 'addPowerTitle', 'addPowerTxt'),
    row(
      { gap: 14, align: 'fill' },
      fill(suitLevel('curNameTxt', 'curDescTxt', 'curPropList', 'curActiveImg', 'curNotActiveImg')),
      fill(suitLevel('nextNameTxt', 'nextDescTxt', 'nextPropList', 'nextActiveImg', 'nextNotActiveImg')),
    ),
    'fullLevelTxt',
  ),
  states: {
    notFullLevel_state: { without: ['fullLevelTxt'] },
    fullLevel_state: {
      without: [
        'addPowerTitle',
        'addPowerTxt',
        'nextNameTxt',
        'nextDescTxt',
        'nextPropList',
        'nextActiveImg',
        'nextNotActiveImg',
      ],
    },
  },
});
/**
 * The windows for the other kinds of suits share the object above under names of their own. To
 * change only one of them, give it a separate skin, as `PropGrpPaperSkin` does with a spread.
 */
export const RebirthSuitViewSkin = EquipSuitViewSkin;
export const IntensifySuitViewSkin = EquipSuitViewSkin;
export const GemSuitViewSkin = EquipSuitViewSkin;
export const CastingSuitViewSkin = EquipSuitViewSkin;
export const CameoSuitViewSkin = EquipSuitViewSkin;
export const RuneSuitViewSkin = EquipSuitViewSkin;
export const TalismanSuitViewSkin = EquipSuitViewSkin;
export const GoddessSuitViewSkin = EquipSuitViewSkin;

/**
 * Keeps the bars 2 pixels inside the frame, so a full bar in the skin below measures 196 by 30
 * pixels.
 */
const filling = { left: 2, right: 2, top: 2, bottom: 2 } as const;

/**
 * Both bars start from the same place, and `tempThumb` lies behind `thumb`. It is seen only where
 * it is longer: at widths of 120 and 80 pixels, a gold strip of 40 pixels shows.
 */
export const MultProgressBarSkin = skin({
  width: 200,
  height: 34,
  frame: 'barBack',
  parts: {
    tempThumb: frame('barGold', filling),
    thumb: frame('barJade', filling),
    labelDisplay: label('bar', '', { horizontalCenter: 0, verticalCenter: 0 }),
  },
  layout: free,
});

/**
 * The buttons keep their 46 pixels, and the scroller takes the rest: 600 - 2 * 46 - 2 * 10 = 488
 * pixels in a row of 600. The list has no renderer here, so its user must set one.
 */
export const TweenListViewSkin = skin({
  height: SIZE,
  parts: {
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    scroller: scroller({ itemList: list() }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
  },
  layout: row({ gap: 10 }, 'leftBtn', fill('scroller'), 'rightBtn'),
});

/** The window has no background of its own, because everything behind the window is darkened. */
export const ShareViewSkin = skin({
  width: 750,
  height: 1206,
  parts: {
    effect: group({ width: 0, height: 0, x: 375, y: 609 }),
    allGroup: group(
      { width: 750, y: 0, ...untouched },
      {
        headroom: group({ width: 10, height: 300 }),
        labelGrp: group(
          { width: 526, height: 40 },
          {
            labelImg: image('word_active_succ', { horizontalCenter: 0, verticalCenter: 0 }),
            labelEffect: group({ width: 0, height: 0, x: 263, y: 20 }),
          },
          free,
        ),
        iconTop: group({ width: 10, height: 20 }),
        picGroup: group({}, { fullSizePic: image() }, column({}, 'fullSizePic')),
        // Peris are effects whose origin is in their centre, so they are placed lower than other figures.
        iconEfct: group({ width: 0, height: 0 }, { periEfct: group({ width: 0, height: 0, y: 130 }) }, free),
        spList: list({ width: SIZE, height: SIZE, fillsWidth: false }),
        iconBottom: group({ width: 10, height: 20 }),
        itemList: list(),
      },
      column(
        {},
        'headroom',
        'labelGrp',
        space(60),
        'iconTop',
        'picGroup',
        'iconEfct',
        'spList',
        'iconBottom',
        'itemList',
      ),
    ),
    hintGrp: tapToGoOn(150),
    shareGroup: group(
      { right: 30, bottom: 60, visible: false },
      { shareBtn: button('gold', '分 享', { width: 180 }) },
      row({}, 'shareBtn'),
    ),
  },
  layout: free,
  states: {
    pic_State: { without: ['iconEfct', 'spList', 'nameTxt', 'descTxt'] },
    effect_State: { without: ['picGroup', 'spList', 'nameTxt', 'descTxt'] },
    item_State: { without: ['picGroup', 'iconEfct'], set: { headroom: { height: 613 } } },
  },
});

/**
 * `recordRow` refers to this skin by its name and writes the text of the record to `btn`, so
 * neither name can change here alone.
 */
export const MenuItemSkin = skin({
  width: 180,
  parts: { btn: button('dark', '', { width: 180 }) },
  layout: row({}, 'btn'),
});
