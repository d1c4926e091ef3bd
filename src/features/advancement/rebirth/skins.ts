/*
 * Declares the parts, layout and states of the rebirth windows, pages and rows. Views refer to a
 * skin by its name as a string and get the types of its parts through `PartsOf`, so renaming a
 * skin or a part affects both sides. The pages with slots share the `slotPage` parts, and both
 * attribute rows share `attribute` and `attributeBox`. A state lists the parts it leaves out or
 * the values it sets.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { bar, button, check, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { resolveRow, resolveWindow } from '#player/resolving/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import {
  aside,
  compared,
  dialog,
  INGOTS_FOR_LACK,
  lines,
  PAGE_WIDTH,
  panelBottomView,
  scenery,
  sheet,
} from '#ui/widgets/blocks';

/**
 * The tabs stand in the order in which `RebirthView` lists its pages: grade, equipment,
 * attributes. A page that is added or moved there needs the same change here.
 */
export const RebirthViewSkin = skin(
  tabWindowSkin(
    { label: '转生', funcId: 10050, type: 30701 },
    { label: '前世装备', funcId: 10050, type: 30702 },
    { label: '洗练', funcId: 10050, type: 30711 },
  ),
);

// Grades

const GRADE_STAGE = 332;

/**
 * The stage places its parts freely over the scenery, and the rest follows below in a column. Both
 * states keep the stage and the current attributes. Below the highest grade only `fullTxt` is left
 * out. At the highest grade it takes the place of the next attributes, the reward, the
 * requirements and the buttons.
 */
export const RebirthMainStackViewSkin = skin({
  parts: {
    stageGrp: group(
      { width: PAGE_WIDTH, height: GRADE_STAGE },
      {
        ...scenery('resource/assets/res/ui/role/rebirth_autumn.png', 190, PAGE_WIDTH, GRADE_STAGE),
        emblem: image('rebirth_figure', {
          width: 230,
          height: 230,
          horizontalCenter: 0,
          top: 62,
          alpha: 0.85,
          ...untouched,
        }),
        curGradeTxt: label('shout', '', { horizontalCenter: 0, top: 142, ...untouched }),
        powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 14, ...untouched }),
        limitGrp: group(
          { horizontalCenter: 0, bottom: 14, ...untouched },
          { levelLimitedTxt: label('label') },
          row({ frame: 'pill', pad: [5, 20] }, 'levelLimitedTxt'),
        ),
      },
      free,
    ),
    nowTitle: label('quiet', '当前属性'),
    curPropList: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '下一转'),
    nextPropList: lines(),
    rewardTitle: label('quiet', '转生奖励'),
    itemList: list({ itemRenderer: 'SingleItemView', layout: new RowLayout({ gap: 14 }), fillsWidth: false }),
    curLevelTxt: label('text'),
    needCulTxt: label('text'),
    getLinkBtn: button('jade', '获取修为'),
    upGradeBtn: button('gold', '转 生'),
    fullTxt: label('heading', '九世圆满　更无来生'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'stageGrp',
    compared(['nowTitle', 'curPropList'], 'arrow', ['nextTitle', 'nextPropList'], 164),
    row({ frame: 'field', height: 118, pad: [8, 18], gap: 20 }, 'rewardTitle', 'itemList'),
    space(),
    row({ justify: 'center' }, 'fullTxt'),
    row({ justify: 'even', height: 34 }, 'curLevelTxt', 'needCulTxt'),
    row({ gap: 20 }, fill('getLinkBtn', 2), fill('upGradeBtn', 3)),
  ),
  states: {
    notFullLevel_state: { without: ['fullTxt'] },
    fullLevel_state: {
      without: [
        'arrow',
        'nextTitle',
        'nextPropList',
        'rewardTitle',
        'itemList',
        'curLevelTxt',
        'needCulTxt',
        'getLinkBtn',
        'upGradeBtn',
      ],
    },
  },
});

// Slots and the upgrade page

const SLOT = 78;

/**
 * Cell that `equipItemList` uses through `itemRendererSkinName`. Eight cells of 78 and seven gaps
 * of 10 take 694 in width. The chosen frame reaches 3 beyond each edge, which stays inside the
 * gap, and only `upAndSelected` shows it.
 */
export const RebirthSlotSkin = skin({
  width: SLOT,
  height: SLOT,
  parts: {
    defaultImg: image('', whole),
    equipItem: part('SingleItemView', { infoId: 8, ...untouched, ...whole }),
    starList: list({ visible: false, ...untouched }),
    starGrp: group({ visible: false, ...untouched }, { starNumTxt: label('count') }),
    chosen: frame('portraitChosen', { left: -3, right: -3, top: -3, bottom: -3, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

/** Parts that all pages with equipment slots have. */
const slotPage = {
  equipItemList: list({
    itemRenderer: 'EquipItem_NoTip',
    itemRendererSkinName: 'RebirthSlotSkin',
    layout: new RowLayout({ gap: 10 }),
  }),
  nameGrp: group(
    { horizontalCenter: 0, bottom: 16, ...untouched },
    { nameTxt: label('strong', '', { fontSize: 26 }) },
    row({ frame: 'row', height: 44, pad: [0, 24] }, 'nameTxt'),
  ),
  powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 14, ...untouched }),
  collectionBtn: aside('套装', 12),
  helpBtn: aside('说明', 84),
};

/** Only declares the types of the parts for `RebirthSlotPage`. Each page has its own skin. */
export const RebirthSlotPageSkin = skin({ parts: slotPage });

/**
 * Leaves room for the parts placed by fixed offsets: the piece covers 110 to 250 from the top, and
 * the name plate, 44 high and 16 from the bottom, covers 300 to 344.
 */
const EQUIP_STAGE = 360;

/**
 * `RebirthUpLevelStackView` picks the state in `showSlot`. `costView` and `fullTxt` share a row,
 * but no state shows both, and an empty slot shows neither. `goodsItem` and `nameGrp` are in no
 * `without` list, because the view hides them through `visible`. The buttons for materials and
 * automatic wearing stay in every state, so an empty slot can still be filled.
 */
export const RebirthUpLevelStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/rebirth_lake.png', 180, PAGE_WIDTH, EQUIP_STAGE),
    ...slotPage,
    goodsItem: part('SingleItemView', {
      infoId: 2,
      width: 140,
      height: 140,
      horizontalCenter: 0,
      top: 110,
    }),
    emptyTxt: label('label', '此处尚无前世装备', { horizontalCenter: 0, top: 170, ...untouched }),
    nowTitle: label('quiet', '当前属性'),
    curBasePropList: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '升阶后'),
    nextBasePropList: lines(),
    costView: part('CostView', { skinName: 'MaterialCostSkin' }),
    fullTxt: label('strong', '已达最高阶'),
    getLinkBtn: button('jade', '获取材料', { width: 160 }),
    autoWearBtn: button('jade', '一键穿戴'),
    upLevelBtn: button('gold', '升 阶'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'equipItemList',
    layers(
      { height: EQUIP_STAGE },
      'scenery',
      'rim',
      'goodsItem',
      'emptyTxt',
      'nameGrp',
      'powerNumView',
      'collectionBtn',
      'helpBtn',
    ),
    compared(['nowTitle', 'curBasePropList'], 'arrow', ['nextTitle', 'nextBasePropList'], 140),
    space(),
    row({ height: 72, gap: 12, pad: [0, 6] }, 'costView', 'fullTxt', space(), 'getLinkBtn'),
    row({ gap: 20 }, fill('autoWearBtn', 2), fill('upLevelBtn', 3)),
  ),
  states: {
    notFullLevel_state: { without: ['fullTxt', 'emptyTxt'] },
    fullLevel_state: {
      without: ['emptyTxt', 'arrow', 'nextTitle', 'nextBasePropList', 'costView', 'upLevelBtn'],
    },
    emptySlot_state: {
      without: ['fullTxt', 'arrow', 'nextTitle', 'nextBasePropList', 'costView', 'upLevelBtn'],
    },
  },
});

// Attribute slots

const DRAW_STAGE = 168;
/**
 * Both arguments are names of parts, not texts. The current and the rerolled column get the same
 * frame and padding, so they can be compared side by side.
 */
const drawn = (title: string, rows: string) =>
  fill(column({ frame: 'field', pad: [10, 12], gap: 6, align: 'fill' }, title, rows));

/**
 * Both lists use the renderer `RebirthPropItem`. The rerolled one names another skin, which hides
 * the lock, and the current one names none. The `checkBox` here belongs to the page and is
 * separate from the check boxes in the rows, which are the locks.
 */
export const RebirthPerfectionStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/rebirth_snow.png', 260, PAGE_WIDTH, DRAW_STAGE),
    ...slotPage,
    curTitle: label('quiet', '当前属性（勾选可锁定）'),
    curPropList: list({ itemRenderer: 'RebirthPropItem' }),
    tempTitle: label('quiet', '洗练所得'),
    tempPropList: list({ itemRenderer: 'RebirthPropItem', itemRendererSkinName: 'RebirthDrawnItemSkin' }),
    normalCostView: part('CostView', { skinName: 'ItemCostSkin' }),
    lockPromptGrp: group(
      {},
      { lockTxt: label('quiet'), lockCostView: part('CostView', { skinName: 'CostLineSkin' }) },
      column({ gap: 2, align: 'start' }, 'lockTxt', 'lockCostView'),
    ),
    checkBox: check(INGOTS_FOR_LACK),
    exchangeBtn: button('jade', '替 换'),
    clearBtn: button('gold', '洗 练'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'equipItemList',
    layers({ height: DRAW_STAGE }, 'scenery', 'rim', 'nameGrp', 'powerNumView', 'collectionBtn', 'helpBtn'),
    fill(
      row({ gap: 12, align: 'fill' }, drawn('curTitle', 'curPropList'), drawn('tempTitle', 'tempPropList')),
    ),
    row({ height: 72, gap: 18, pad: [0, 6] }, 'normalCostView', 'lockPromptGrp', space(), 'checkBox'),
    row({ gap: 20 }, fill('exchangeBtn', 2), fill('clearBtn', 3)),
  ),
});

/**
 * `RebirthPropItem` uses `checkBox`, `propNameTxt` and `propValueTxt` without asking whether they
 * exist. Each skin of that row therefore needs them, which is why the rerolled one has a check box
 * that is invisible and takes no room in the layout.
 */
const attribute = {
  propNameTxt: label('text', '', { fontSize: 20 }),
  propValueTxt: label('gain', '', { fontSize: 20 }),
  bar: bar('barGold', { height: 18 }),
};
const attributeBox = fill(
  column({ gap: 6, align: 'fill' }, row({ justify: 'between' }, 'propNameTxt', 'propValueTxt'), 'bar'),
);

export const RebirthPropItemSkin = skin({
  height: 74,
  parts: { ...attribute, checkBox: check('', { width: 44, height: 72 }) },
  layout: row({ gap: 10 }, attributeBox, 'checkBox'),
});

/** Row of a rerolled attribute. It has no lock. */
export const RebirthDrawnItemSkin = skin({
  height: 74,
  parts: { ...attribute, checkBox: check('', { visible: false, inLayout: false }) },
  layout: row({}, attributeBox, 'checkBox'),
});

// Windows

const inside = { gap: 20 } as const;

/**
 * `dialog` is spread first, so the parts and layout given here take precedence over any of its
 * own. The experience to pay stands above the arrow and the cultivation to gain below it.
 */
export const RebirthExchangeWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    costExpNumTxt: label('text'),
    arrow: label('gain', '▼'),
    getCulNumTxt: label('strong', '', { fontSize: 28 }),
    remainExchangeTimesTxt: label('text'),
    addBtn: button('jade', '购买次数', { width: 170 }),
    checkBox: check('不再提醒我兑换'),
    exchangeBtn: button('gold', '兑 换'),
  },
  layout: sheet(
    inside,
    column({ frame: 'field', pad: 24, gap: 12, align: 'center' }, 'costExpNumTxt', 'arrow', 'getCulNumTxt'),
    row({ pad: [0, 6] }, 'remainExchangeTimesTxt', space(), 'addBtn'),
    'exchangeBtn',
    row({ justify: 'center' }, 'checkBox'),
  ),
});

/**
 * The fixed label asks about one exchange, which fits `buyCultivateCount`, a call without an
 * amount. `RebirthPurchaseWindow` fills the empty parts: icon and price in `update`, the remaining
 * count in `#showTimes`.
 */
export const RebirthPurchaseWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    askTxt: label('text', '购买一次修为兑换'),
    currencyIconImg: image('', { width: 44, height: 44 }),
    costNumTxt: label('strong', '', { fontSize: 32 }),
    remainTitle: label('text', '还可购买'),
    remainNumTxt: label('text'),
    cancelBtn: button('jade', '取 消'),
    confirmBtn: button('gold', '购 买'),
  },
  layout: sheet(
    inside,
    column(
      { frame: 'field', pad: 26, gap: 16, align: 'center' },
      'askTxt',
      row({ gap: 10, justify: 'center' }, 'currencyIconImg', 'costNumTxt'),
      row({ gap: 8, justify: 'center' }, 'remainTitle', 'remainNumTxt'),
    ),
    row({ gap: 20 }, fill('cancelBtn'), fill('confirmBtn')),
  ),
});

/**
 * The first argument is the name under which the row class is registered, the second the text for
 * a bag without rebirth equipment.
 */
export const RebirthResolveWindowSkin = resolveWindow('RebirthResolveWindowItem', '背包中没有前世装备');
export const RebirthResolveWindowItemSkin = resolveRow();
