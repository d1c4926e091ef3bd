/*
 * Declares how the stoic windows, pages, slots and offers look: their parts, the layout that
 * places them, and the states that leave parts out or change them. The names of the parts and
 * states bind a skin to its view: `StoicUpLevelStackView` uses `expBar` as a field and returns
 * `fullLevel_state` as its state, so a renaming has to cover both sides. Pieces that several skins
 * need, such as `stand`, `dusk` and `lock`, are declared once and put into each of them.
 */
import { Feature } from '#data/features';
import { ColumnLayout, RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { bar, button, check, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, dialog, PAGE_WIDTH, panelBottomView, sheet } from '#ui/widgets/blocks';
import { aside, skillCell, stage } from '../skins';

/**
 * The first tab takes its `funcId` from `Feature`, the others give theirs as numbers. `funcId` and
 * `type` are separate IDs, and each tab needs its own pair.
 */
export const StoicMainViewSkin = skin(
  tabWindowSkin(
    { label: '升阶', funcId: Feature.STOICS, type: 90001 },
    { label: '附灵', funcId: 20090, type: 90002 },
    { label: '甲魂', funcId: 10081, type: 90299 },
    { label: '神印', funcId: 10082, type: 90399 },
  ),
);

/** Group with the figures of the player and the stoic. They are in one group, so that either can be in front. */
const stand = (left: number, top: number) =>
  group(
    { left, top, width: 0, height: 0, ...untouched },
    {
      stoicEffectContainer: part('Group', { x: 34, y: -16, width: 0, height: 0 }),
      effectContainer: part('Group', { x: -64, width: 0, height: 0 }),
    },
    free,
  );

/**
 * Goes to both `stage` and the `layers` of the level page, so that the picture and the space kept
 * for it have the same height.
 */
const HIGH = 500;
/**
 * Strip behind the texts at the top of the picture. Both pages list it after `bgImg` and before
 * the figures and texts, so that it darkens only the background.
 */
const dusk = frame('nightfall', { left: 4, right: 4, top: 4, height: 96, ...untouched });
/**
 * Shared by the level page and the enchanting page. The windows declare their own, with a margin
 * of 16 instead of 20.
 */
const power = part('PowerNumView', { right: 20, top: 14, ...untouched });

/**
 * `side` holds the edge to which the arrow keeps, such as `{ left: 12 }`. It is spread last, so it
 * would also override the shared values. The middle of an arrow is at 236 + 96 / 2 = 284.
 */
const arrow = (label: string, side: object) =>
  part('Button', { skinName: 'PageButtonSkin', label, top: 236, height: 96, ...side });
/**
 * Used by `haveShowImg` and `noActivatedGrp`, which share the bottom centre of the picture with
 * `showBtn`. They can overlap there because the view chooses by the browsed level which of them is
 * visible.
 */
const signOnStage = { horizontalCenter: 0, bottom: 16, ...untouched } as const;

/**
 * Page for raising the level: the picture with everything that lies on it, then the bar, the price
 * and the buttons. `fullTxt` stands between two spaces. At the last level it is alone in its row
 * and therefore centred; before that it is left out, and the spaces push `costView` and
 * `promptGrp` to opposite ends. The rows with a fixed height keep it when a state empties them.
 * The origin of the figures is at 432, which is 68 above the bottom edge.
 */
export const StoicUpLevelStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, HIGH),
    dusk,
    standGrp: stand(PAGE_WIDTH / 2 - 40, 432),
    whoGrp: group(
      { left: 20, top: 16, ...untouched },
      { nameTxt: label('place'), lvTxt: label('label') },
      row({ gap: 10 }, 'nameTxt', 'lvTxt'),
    ),
    powerNumView: power,
    ...skillCell,
    helpBtn: aside('说明', 68),
    lookBtn: aside('属性', 140),
    leftBtn: arrow('‹', { left: 12 }),
    rightBtn: arrow('›', { right: 12 }),
    showBtn: button('jade', '展 示', { width: 150, horizontalCenter: 0, bottom: 12 }),
    haveShowImg: group(
      signOnStage,
      { shownTxt: label('gainBright', '展示中') },
      row({ frame: 'pill', pad: [8, 20] }, 'shownTxt'),
    ),
    noActivatedGrp: group(
      signOnStage,
      {
        conditionTxt: label('bright'),
        addPowerTitle: label('label', '战力', { fontSize: 20 }),
        addPowerTxt: label('gainBright'),
      },
      row({ frame: 'pill', pad: [8, 20], gap: 10 }, 'conditionTxt', 'addPowerTitle', 'addPowerTxt'),
    ),
    expBar: part('MultProgressBar', {}),
    promptGrp: group({}, { promptTxt: label('quiet') }, row({}, 'promptTxt')),
    costView: part('CostView', { skinName: 'MaterialCostSkin' }),
    autoCheckBox: check('材料不足时用元宝购买'),
    upLevelBtn: button('jade', '升 阶'),
    autoUpLevelBtn: button('gold', '一键升阶'),
    fullTxt: label('strong', '已达最高'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: HIGH },
      'bgImg',
      'dusk',
      'rim',
      'standGrp',
      'whoGrp',
      'powerNumView',
      'skillIconItem',
      'skillLvTxt',
      'helpBtn',
      'lookBtn',
      'leftBtn',
      'rightBtn',
      'showBtn',
      'haveShowImg',
      'noActivatedGrp',
    ),
    'expBar',
    row({ height: 72, gap: 12, pad: [0, 6] }, 'costView', space(), 'fullTxt', space(), 'promptGrp'),
    row({ height: 44 }, 'autoCheckBox'),
    row({ gap: 20 }, fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3)),
  ),
  states: {
    notFullLevel_state: { without: ['fullTxt'] },
    fullLevel_state: {
      without: ['expBar', 'promptGrp', 'costView', 'autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn'],
    },
  },
});

/**
 * Window that `lookBtn` of the level page opens for a stoic. The height 440 is given twice, to
 * `stage` and to `layers`, and has to stay equal. The figures have their origin at 392, 48 above
 * the bottom edge, so it has to move with the height. `propList` is only for reading and takes no
 * taps.
 */
export const StoicMainPropInfoWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    ...stage(550, 440),
    standGrp: stand(214, 392),
    whoGrp: group(
      { left: 16, top: 14, ...untouched },
      { nameTxt: label('place'), lvTxt: label('label') },
      row({ gap: 10 }, 'nameTxt', 'lvTxt'),
    ),
    powerNumView: part('PowerNumView', { right: 16, top: 14, ...untouched }),
    propList: list({
      itemRenderer: 'PropGrpItem',
      itemRendererSkinName: 'PropGrpPaperSkin',
      touchEnabled: false,
    }),
  },
  layout: sheet(
    { gap: 20 },
    layers({ height: 440 }, 'bgImg', 'rim', 'standGrp', 'whoGrp', 'powerNumView'),
    'propList',
  ),
});

// Enchantments

const icon = part('BuffIconItem', { skinName: 'BuffIconItem_skin1', left: 8, top: 8, width: 84, height: 84 });
/**
 * Parts of `lockGrp` in both slot skins. The shade has the same position and size as `empty` and
 * the icon, so it covers them exactly. The padlock ends at 20 + 34 = 54, just above the condition
 * at 60.
 */
const lock = {
  shade: frame('iconCover', { left: 8, top: 8, width: 84, height: 84, alpha: 0.6 }),
  lock: image('icon_lock', { width: 34, height: 34, horizontalCenter: 0, top: 20 }),
  unlockConditionTxt: label('count', '', { horizontalCenter: 0, top: 60, fontSize: 18 }),
};
/**
 * Ground of a slot. With 8 on each side, 84 fills the cell: 8 + 84 + 8 = 100.
 */
const empty = frame('quality0', { left: 8, top: 8, width: 84, height: 84 });
/**
 * Listed before the icon in both slot skins, so that an icon hides it.
 */
const add = label('number', '＋', { horizontalCenter: 0, verticalCenter: 0, fontSize: 36, ...untouched });
/**
 * Size of a slot. `free` leaves the parts at their own coordinates, which are all based on a cell
 * of 100.
 */
const CELL = { width: 100, height: 100, layout: free } as const;

/** An enchantment slot that can be selected. */
export const StoicSkillItemSkin = skin({
  ...CELL,
  parts: {
    empty,
    add,
    buffIconItem: icon,
    lockGrp: group({ ...whole, ...untouched }, lock, free),
    selectedImg: frame('portraitChosen', { ...whole, visible: false }),
  },
  states: { up: {}, upAndSelected: { set: { selectedImg: { visible: true } } } },
});

/** An enchantment slot that can't be selected. */
export const StoicSlotSkin = skin({
  ...CELL,
  parts: { empty, add, buffIconItem: icon, lockGrp: group({ ...whole, ...untouched }, lock, free) },
});

/** An offered enchantment with its description. */
export const StoicOfferSkin = skin({
  width: 534,
  height: 80,
  parts: {
    ground: frame('row', whole),
    buffIconItem: part('BuffIconItem', {
      skinName: 'BuffIconItem_skin1',
      left: 12,
      top: 8,
      width: 64,
      height: 64,
    }),
    buffNameTxt: label('strong', '', { left: 92, top: 8 }),
    descTxt: label('quiet', '', { left: 92, top: 42 }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * Height of the picture on the enchanting page. The figures' origin at 372 is 48 above its bottom
 * edge and doesn't follow a change of this number.
 */
const ENCHANT_HIGH = 420;

/**
 * Page that shows the enchant level and the slots. The slots can't be tapped here, hence
 * `StoicSlotSkin`, which has no selected state. `expBar` and `fullTxt` take turns: each state
 * leaves one of them out. Both buttons stay in either state.
 */
export const StoicEnchantingStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, ENCHANT_HIGH),
    dusk,
    standGrp: stand(PAGE_WIDTH / 2 - 40, 372),
    levelGrp: group(
      { left: 20, top: 16, ...untouched },
      {
        lvImg: image('', { width: 52, height: 52 }),
        starList: list({ itemRenderer: 'StarItemBase', layout: new RowLayout({ gap: -2 }), virtual: false }),
      },
      row({ gap: 10 }, 'lvImg', 'starList'),
    ),
    powerNumView: power,
    helpBtn: aside('说明', 68),
    lookBtn: aside('属性', 140),
    expBar: bar('barJade'),
    skillList: list({
      itemRenderer: 'StoicSkillItem',
      itemRendererSkinName: 'StoicSlotSkin',
      layout: new GridLayout({ columns: 4, gap: 14 }),
      ...untouched,
    }),
    enchantBtn: button('gold', '附 灵'),
    strenthenBtn: button('jade', '强化', {
      icon: 'resource/assets/res/icon/func/func_anvil.png',
      iconSize: 54,
    }),
    fullTxt: label('strong', '附灵已满'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: ENCHANT_HIGH },
      'bgImg',
      'dusk',
      'rim',
      'standGrp',
      'levelGrp',
      'powerNumView',
      'helpBtn',
      'lookBtn',
    ),
    'expBar',
    'fullTxt',
    row({ frame: 'field', pad: [4, 14], justify: 'center' }, 'skillList'),
    row({ gap: 20 }, fill('strenthenBtn', 2), fill('enchantBtn', 3)),
  ),
  states: { notFullLevel_state: { without: ['fullTxt'] }, fullLevel_state: { without: ['expBar'] } },
});

/**
 * Used twice in the enchanting window, once for each button. The skin is given by its name as a
 * string, so renaming `StoicPriceSkin` has to include it.
 */
const price = () => part('CostView', { skinName: 'StoicPriceSkin' });

/** Price in items, above a button. */
export const StoicPriceSkin = skin({
  height: 44,
  parts: { itemImg_1: image('', { width: 40, height: 40 }), itemCostTxt_1: label('strong') },
  layout: row({ gap: 8, justify: 'center' }, 'itemImg_1', 'itemCostTxt_1'),
});

/**
 * Window for enchanting a slot: the slots at the top, the offers in `tempSkillList`, and a price
 * above each of the two buttons. Both lists use `StoicSkillItem`, but the offers give it the wider
 * `StoicOfferSkin`. The field is exactly high enough for five offers: 5 × 80 + 4 × 6 = 424, plus a
 * pad of 8 at both ends = 440. `emptyTxt` lies in the same field as the list.
 */
export const StoicEnchantWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    skillList: list({ itemRenderer: 'StoicSkillItem', layout: new GridLayout({ columns: 4, gap: 14 }) }),
    offersTitle: label('heading', '附灵结果'),
    helpBtn: button('dark', '说明', { width: 110 }),
    tempSkillList: list({
      itemRenderer: 'StoicSkillItem',
      itemRendererSkinName: 'StoicOfferSkin',
      layout: new ColumnLayout({ gap: 6 }),
    }),
    emptyTxt: label('quiet', '附灵后，可在此选择要替换的灵纹', centred),
    exchangeBtn: button('jade', '替 换', { width: 170 }),
    descTxt: label('quiet'),
    autoCheckBox: check('材料不足时用元宝购买'),
    costView1: price(),
    costView2: price(),
    enchantBtn: button('jade', '附灵一次'),
    enchantFiveBtn: button('gold', '附灵五次'),
  },
  layout: sheet(
    { gap: 14 },
    row({ justify: 'center' }, 'skillList'),
    row({ height: 72, gap: 12 }, 'offersTitle', space(), 'helpBtn', 'exchangeBtn'),
    layers({ height: 440, frame: 'field' }, column({ align: 'fill', pad: 8 }, 'tempSkillList'), 'emptyTxt'),
    row({ height: 44 }, 'autoCheckBox', space(), 'descTxt'),
    row(
      { gap: 20 },
      fill(column({ align: 'fill', gap: 4 }, 'costView1', 'enchantBtn')),
      fill(column({ align: 'fill', gap: 4 }, 'costView2', 'enchantFiveBtn')),
    ),
  ),
});

/**
 * Sets its own width and frame instead of using `dialog`. `costView` and `fullTxt` can share a row
 * because each state leaves one of them out. At the last level only the picture, its overlays and
 * `fullTxt` remain above the bottom panel's content. The height 560 has to be the same in `stage`
 * and `layers`.
 */
export const StoicStrengthenWindowSkin = skin({
  width: 700,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...stage(636, 560),
    standGrp: stand(279, 532),
    whoGrp: group(
      { left: 16, top: 14, ...untouched },
      { nameTxt: label('place'), lvTxt: label('label') },
      row({ gap: 10 }, 'nameTxt', 'lvTxt'),
    ),
    powerNumView: part('PowerNumView', { right: 16, top: 14, ...untouched }),
    lookBtn: aside('属性', 68),
    expBar: part('MultProgressBar', {}),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    autoCheckBox: check('材料不足时用元宝购买'),
    upLevelBtn: button('jade', '强 化'),
    autoUpLevelBtn: button('gold', '一键强化'),
    fullTxt: label('strong', '强化已满'),
  },
  layout: sheet(
    { gap: 14 },
    layers({ height: 560 }, 'bgImg', 'rim', 'standGrp', 'whoGrp', 'powerNumView', 'lookBtn'),
    'expBar',
    row({ height: 72 }, 'costView', 'fullTxt'),
    'autoCheckBox',
    row({ gap: 20 }, fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3)),
  ),
  states: {
    notFullLevel_state: { without: ['fullTxt'] },
    fullLevel_state: { without: ['expBar', 'costView', 'autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn'] },
  },
});
