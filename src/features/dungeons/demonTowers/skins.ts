/*
 * Builds the skins for the room panel, stage list, boss list, bag, power item dialog and pop-up of
 * both demon towers. The factories `panel`, `stageItem` and `bossItem` hold a common skin and take
 * as argument just the parts in which the towers differ. Where nothing differs, the soul tower's
 * constant is the very object of the dark tower. Layouts refer to parts by name, so a part must be
 * renamed in `parts` and in `layout` together. The exported names matter too: `forBoth` builds a
 * view's skin name from the tower's name, the view's name and "Skin".
 */
import { GridLayout } from '#platform/kit/layout/GridLayout';
import {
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
import { column, fill, free, layers, type PartSpecs, part, row, skin, space } from '#platform/kit/skin';
import { centred, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

// Skins of the two demon towers, which share most of them.

const dialog = { frame: 'paper' } as const;
/**
 * Common spacing of the dialogs that use `sheet`. The dialog for power items spreads it and raises
 * the gap from 16 to 22, so a change here reaches that dialog except for its gap.
 */
const inner = { pad: 26, foot: 28, gap: 16 } as const;

/** Scale of the item icons that show a probability. */
const ICON = 0.74;
/**
 * The size is given before scaling. At 0.74 the list of 440 by 100 is drawn at about 326 by 74,
 * which has to go with the 320 by 76 of the group from `yields`. The stage rows and the boss rows
 * of the dark tower share this one spec, so a change affects both.
 */
const chances = list({
  left: 0,
  top: 0,
  width: 440,
  height: 100,
  scaleX: ICON,
  scaleY: ICON,
  itemRenderer: 'GoodsItem_Probability',
  virtual: false,
  layout: new GridLayout({ columns: 4, gap: 10 }),
});
/**
 * The fixed size keeps rows alike whichever icon list is put in. The `const` type parameter keeps
 * the literal part names, so that the type of the finished skin still knows them.
 */
const yields = <const P extends PartSpecs>(icons: P) => group({ width: 320, height: 76 }, icons, free);

// Panel of the room

const WIDTH = 650;
const toggle = (text: string) => part('ToggleButton', { skinName: 'TowerToggleSkin', label: text });
const round = (text: string, props = {}) =>
  part('Button', { skinName: 'TowerWaySkin', label: text, ...props });

/**
 * The plate is inset by 8 at the top and bottom, so a control 72 high shows a plate of 56.
 * Selection changes both the frame and the label style; a new state has to set both as well, or
 * the text keeps its dark style on another ground.
 */
export const TowerToggleSkin = skin({
  width: 146,
  height: 72,
  parts: {
    ground: frame('dark', { left: 0, right: 0, top: 8, bottom: 8 }),
    labelDisplay: label('dark', '', { ...centred, fontSize: 22 }),
  },
  layout: free,
  states: { upAndSelected: { set: { ground: { frame: 'gold' }, labelDisplay: { style: 'gold' } } } },
});

export const TowerWaySkin = skin({
  width: 78,
  height: 78,
  frame: 'round',
  parts: { labelDisplay: label('number', '', { ...centred, fontSize: 22 }) },
  layout: free,
});

/**
 * The lower group is placed by hand, not by a row, so its parts must be kept apart by their
 * numbers. In the width of 650, `lookBtn` takes 4 to 82, the image starts at 94, the tower's own
 * button takes 206 to 284, `switchBtn` 312 to 462 and `challengeBtn` 476 to 650. The upper group
 * ends at 88 and the lower one spans 100 to 182 of the height of 190.
 */
const panel = <const P extends PartSpecs>(extra: P) =>
  skin({
    width: WIDTH,
    height: 190,
    parts: {
      curStage: group(
        { horizontalCenter: 0, top: 0, ...untouched },
        { timeTxt: label('number', '', { fontSize: 24 }) },
        row({ frame: 'pill', pad: [6, 24] }, 'timeTxt'),
      ),
      rightTopGrp: group(
        { left: 0, right: 0, top: 0, height: 88 },
        {
          curStageTxt: label('label'),
          powerTxt: label('label', '', { fontSize: 20 }),
          addBtn: part('Button', { skinName: 'StageButtonSkin', label: '＋' }),
          autoUseBtn: toggle('自动补充'),
          autoChallengeBtn: toggle('自动挑战'),
        },
        row(
          { frame: 'tip', pad: [0, 10, 0, 18], gap: 8 },
          column({ align: 'start', gap: 4 }, 'curStageTxt', 'powerTxt'),
          space(),
          'addBtn',
          'autoUseBtn',
          'autoChallengeBtn',
        ),
      ),
      rightBottomGrp: group(
        { left: 0, right: 0, top: 100, height: 82 },
        {
          lookBtn: round('所得', { left: 4, top: 2 }),
          rareEquip: image('resource/assets/res/text/wz_珍宝.png', {
            x: 94,
            top: 25,
            height: 32,
            ...untouched,
          }),
          ...extra,
          switchBtn: button('jade', '选 层', { right: 188, top: 4, width: 150 }),
          challengeBtn: button('gold', '挑战首领', { right: 0, top: 4, width: 174 }),
        },
        free,
      ),
    },
    layout: free,
  });

const extraWay = (text: string) => round(text, { left: 206, top: 2 });
/**
 * The key must equal `extra.part` of the tower in kinds.ts, here "diamondBtn" for the dark tower
 * and "cpsBtn" for the soul tower.
 */
export const DarkTowerRoomViewSkin = panel({ diamondBtn: extraWay('钻石') });
export const SoulTowerRoomViewSkin = panel({ cpsBtn: extraWay('魂印') });

// Stages

export const DarkTowerStageWindowSkin = skin({
  ...dialog,
  width: 660,
  height: 860,
  parts: {
    panelBottomView,
    tweenList: part('TweenListView', { skinName: 'TowerStageListSkin', isHorizontal: false }),
  },
  layout: sheet(inner, fill('tweenList')),
});
/**
 * Window with the stages of the soul tower. It is smaller than the window of the dark tower, because the soul
 * tower has fewer stages.
 */
export const SoulTowerStageWindowSkin = { ...DarkTowerStageWindowSkin, height: 520 };

/**
 * Used by name in `tweenList` of the stage window, and through the spread of that window's skin in
 * both towers.
 */
export const TowerStageListSkin = skin({
  parts: { scroller: scroller({ itemList: list({ gap: 10 }) }) },
  layout: column({ align: 'fill' }, fill('scroller')),
});

/**
 * The row lies over `ground`, which is sized by `whole`. The `space()` takes up the free width, so
 * the description and the button stay at the right edge however wide the rewards are.
 */
const stageItem = <const P extends PartSpecs>(icons: P) =>
  skin({
    height: 128,
    parts: {
      ground: frame('row', whole),
      stageNumTxt: label('strong'),
      listGrp: yields(icons),
      descTxt: label('quiet', '', { fontSize: 22 }),
      goBtn: button('gold', '进 入', { width: 130 }),
    },
    layout: layers(
      {},
      'ground',
      row(
        { pad: [0, 20], gap: 14 },
        column({ align: 'start', gap: 6 }, 'stageNumTxt', 'listGrp'),
        space(),
        'descTxt',
        'goBtn',
      ),
    ),
  });
/**
 * Both towers name the icon list `list`, so code common to the two can reach it under one name.
 * The same holds for `itemList` in the boss rows.
 */
export const DarkTowerStageItemSkin = stageItem({ list: chances });
export const SoulTowerStageItemSkin = stageItem({ list: rewards(4, { width: 312 }) });

// Bosses

export const DarkTowerBossWindowSkin = skin({
  ...dialog,
  width: 690,
  height: 880,
  parts: {
    panelBottomView,
    powerTxt: label('text', '', { fontSize: 22 }),
    bossScroller: scroller(
      { bossList: list({ gap: 10, emptyText: '入塔之后，首领方会现身' }) },
      { height: 620 },
    ),
    specialGrp: group(
      { left: 160, y: 708, width: 370, height: 64, inLayout: false, ...untouched },
      {
        specialItem: part('SingleItemView', { infoId: 8, width: 56, height: 56 }),
        specialTxt: label('gain', '首次充值即赠', { fontSize: 22 }),
      },
      row({ gap: 12, justify: 'center' }, 'specialItem', 'specialTxt'),
    ),
    startBtn: button('gold', '开始自动挑战', { width: 280 }),
    rechargeBtn: button('gold', '充 值', { width: 240 }),
  },
  layout: sheet(
    inner,
    row({ justify: 'center' }, 'powerTxt'),
    'bossScroller',
    space(),
    row({ justify: 'center', gap: 24 }, 'startBtn', 'rechargeBtn'),
  ),
});
/**
 * An alias, not a copy: a change to the dark tower's skin changes this one too. To let the towers
 * differ, spread the skin and override a property, as `SoulTowerStageWindowSkin` does with the
 * height.
 */
export const SoulTowerBossWindowSkin = DarkTowerBossWindowSkin;

/**
 * Side of the square that holds a boss's picture. The icon is 92 wide inside a quality image of
 * 100, so 4 pixels of the quality image remain on each side.
 */
const HEAD = 100;

const bossItem = <const P extends PartSpecs>(icons: P) =>
  skin({
    height: 150,
    parts: {
      ground: frame('row', whole),
      bossIcon: image('', { ...centred, width: 0.92 * HEAD, height: 0.92 * HEAD }),
      quality: image('', { ...centred, width: HEAD, height: HEAD }),
      nameTxt: label('strong', '', { fontSize: 22 }),
      powerTxt: label('quiet'),
      itemGrp: yields(icons),
      challengeGroup: group(
        { width: 130 },
        {
          challengeBtn: button('gold', '挑 战', { width: 130 }),
          stateTxt: label('lack', '', { fontSize: 22 }),
          timeTxt: label('quiet'),
        },
        column({ gap: 4 }, 'challengeBtn', 'stateTxt', 'timeTxt'),
      ),
      lockBox: check('自动挑战'),
    },
    layout: layers(
      {},
      'ground',
      row(
        { pad: [0, 16], gap: 14 },
        layers({ width: HEAD, height: HEAD }, 'bossIcon', 'quality'),
        column({ align: 'start', gap: 6 }, row({ gap: 12 }, 'nameTxt', 'powerTxt'), 'itemGrp'),
        space(),
        'challengeGroup',
        'lockBox',
      ),
    ),
  });
export const DarkTowerBossItemSkin = bossItem({ itemList: chances });
/**
 * Four columns of 72 with three gaps of 8 make 312, which fits the width of 320 that `yields`
 * gives. A wider item or a fifth column would not fit.
 */
export const SoulTowerBossItemSkin = bossItem({
  itemList: list({
    itemRenderer: 'SoulTowerBossItem1',
    itemRendererSkinName: 'SoulTowerBossItem1Skin',
    virtual: false,
    layout: new GridLayout({ columns: 4, gap: 8 }),
    fillsWidth: false,
  }),
});

/**
 * The label image covers 56 to 84 of the height and the icon 0 to 72, so they overlap by 16
 * pixels.
 */
export const SoulTowerBossItem1Skin = skin({
  width: 72,
  height: 84,
  parts: {
    item: part('SingleItemView', { infoId: 2, left: 0, top: 0, width: 72, height: 72 }),
    labImg: image('', {
      horizontalCenter: 0,
      bottom: 0,
      width: 72,
      height: 28,
      fit: 'contain',
      ...untouched,
    }),
  },
  layout: free,
});

// Bag, power items and offers

export const DarkTowerBagViewSkin = skin({
  ...dialog,
  width: 620,
  height: 760,
  parts: {
    panelBottomView,
    bagScroller: scroller({
      itemList: list({
        layout: new GridLayout({ columns: 5, gap: 12 }),
        emptyText: '塔中首领所遗之物，都收在这里',
      }),
    }),
    takeAllBtn: button('gold', '全部取出', { width: 260 }),
    quitAndTakeBtn: button('gold', '取出并离开', { width: 260 }),
  },
  layout: sheet(
    inner,
    fill(column({ frame: 'field', pad: 14, align: 'fill' }, fill('bagScroller'))),
    row({ justify: 'center' }, 'takeAllBtn', 'quitAndTakeBtn'),
  ),
});
export const SoulTowerBagViewSkin = DarkTowerBagViewSkin;

/**
 * The skin sets no height. The list of sources is bounded by `maxHeight` instead, so a long list
 * scrolls within 380 pixels.
 */
export const DarkTowerUseItemWindowSkin = skin({
  ...dialog,
  width: 614,
  parts: {
    panelBottomView,
    item: part('SingleItemView', { infoId: 1, width: 110, height: 110 }),
    stepNumView: part('StepNumView'),
    useBtn: button('gold', '使 用', { width: 240 }),
    wayTitle: label('heading', '获取途径', { fontSize: 26 }),
    wayScroller: scroller(
      { sourceList: list({ itemRenderer: 'MaterialSourceItem', gap: 10 }) },
      { maxHeight: 380 },
    ),
  },
  layout: sheet(
    { ...inner, gap: 22 },
    row({ justify: 'center', pad: [0, 0, 18, 0] }, 'item'),
    row({ justify: 'center' }, 'stepNumView'),
    row({ justify: 'center' }, 'useBtn'),
    'wayTitle',
    'wayScroller',
  ),
});
export const SoulTowerUseItemWindowSkin = DarkTowerUseItemWindowSkin;

/**
 * One spec serves three icon parts, which limits the pop-up to three entries. The row around them
 * has a fixed height of 110, so the row does not depend on what the icons contain.
 */
const way = part('ActivityIconView');

export const DarkTowerPopUpViewSkin = skin({
  width: 560,
  frame: 'night',
  parts: {
    titleTxt: label('title', '体力不足？', { fontSize: 34 }),
    hintTxt: label('bright', '由此可得，再战首领'),
    icon0: way,
    icon1: way,
    icon2: way,
    closeBtn: button('dark', '稍后再说', { width: 220 }),
  },
  layout: column(
    { pad: [34, 30, 30, 30], gap: 22 },
    'titleTxt',
    'hintTxt',
    row({ gap: 40, justify: 'center', height: 110 }, 'icon0', 'icon1', 'icon2'),
    'closeBtn',
  ),
});
export const SoulTowerPopUpViewSkin = DarkTowerPopUpViewSkin;
