/*
 * Describes the looks of the guild's donation, offering and skill pages as data. Each skin names
 * its parts first, and its layout then places them by those same names, so renaming a part means
 * changing both places and the code that fills it. Lists name their row class as a string in
 * `itemRenderer`, which ties them to a class registered under that name. Labels without a text
 * here are left for the views to fill. Small helpers build the parts that repeat.
 */
import { bar, button, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, type PartSpecs, part, row, skin, space } from '#platform/kit/skin';
import { compared, lines, paid, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Spread into both dialog skins, so a change of width here resizes the two together. `as const`
 * keeps 'paper' a literal type instead of a plain string.
 */
const dialog = { width: 650, frame: 'paper' } as const;

/**
 * The scroller and `emptyGroup` have the same height of 400, so showing one in place of the other
 * doesn't move the sources and the button below them.
 */
export const GuildDonateWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    scroller: scroller(
      { donateList: list({ itemRenderer: 'GuildDonateWindowItem', gap: 8 }) },
      { height: 400, canScrollH: false },
    ),
    emptyGroup: group(
      { height: 400, fillsWidth: true },
      {
        emptyImg: image('resource/assets/res/icon/item/bag.png', { width: 120, height: 120, alpha: 0.6 }),
        emptyTxt: label('quiet', '背包中没有可捐献的物资'),
      },
      column({ frame: 'field', gap: 14, justify: 'center' }, 'emptyImg', 'emptyTxt'),
    ),
    sourceTitle: label('heading', '何处可得', { fontSize: 26 }),
    sourceList: list({ itemRenderer: 'MaterialSourceItem', gap: 8 }),
    backBtn: button('jade', '返 回', { width: 260 }),
  },
  layout: sheet(
    { gap: 18, align: 'center' },
    'scroller',
    'emptyGroup',
    'sourceTitle',
    'sourceList',
    'backBtn',
  ),
});

/**
 * The item picture of 90 leaves 13 free above and below in the row of 116. `space()` takes up the
 * spare width and so pushes the button to the right edge, however long the name is.
 */
export const GuildDonateWindowItemSkin = skin({
  height: 116,
  frame: 'row',
  parts: {
    goodsItem: part('SingleItemView', { infoId: 2, width: 90, height: 90 }),
    nameTxt: label('strong'),
    worthTitle: label('quiet', '帮会贡献'),
    worthTxt: label('gain'),
    donateBtn: button('gold', '捐 献', { width: 140 }),
  },
  layout: row(
    { pad: [0, 14], gap: 14 },
    'goodsItem',
    column({ gap: 8, align: 'start' }, 'nameTxt', row({ gap: 8 }, 'worthTitle', 'worthTxt')),
    space(),
    'donateBtn',
  ),
});

/**
 * The three offerings differ only in the picture name handed over here. Their prices and gains are
 * not part of the skin.
 */
const offering = (kind: string) => part('GuildSacrificeItem', { picture: kind, fillsWidth: true });
/**
 * Puts the labels in `need` below the chest, in the order of their keys. The `const` type
 * parameter keeps a key such as `needTxt1` in the type of the skin. The width of 92 belongs
 * together with the side padding of 119 in the row of boxes: the first centre is at 119 + 46 =
 * 165, a quarter of a row 660 wide, and the last is at 660 - 165 = 495. Changing either number
 * alone shifts the boxes against the bar.
 */
const box = <const P extends PartSpecs>(place: number, need: P) =>
  group(
    { width: 92, height: 104, touchChildren: false },
    { chest: image(`resource/assets/res/icon/item/chest_${place}.png`, { width: 76, height: 76 }), ...need },
    column({ gap: 2 }, 'chest', ...Object.keys(need)),
  );
const need = () => label('strong', '', { fontSize: 20 });

/**
 * The three offerings share the width equally, each inside its own `fill`, and the log gets the
 * height that remains. `emptyTxt` lies in a layer above the scroller, so it takes no room from the
 * log.
 */
export const GuildSacrificeStackViewSkin = skin({
  parts: {
    progressTitle: label('heading', '今日祭祀', { fontSize: 28 }),
    timesTitle: label('quiet', '祭祀次数'),
    timesTxt: label('strong'),
    progressBar: bar('barGold'),
    box1: box(1, { needTxt1: need() }),
    box2: box(2, { needTxt2: need() }),
    box3: box(3, { needTxt3: need() }),
    goldItem: offering('herb_incense'),
    boundItem: offering('wood_incense'),
    ingotItem: offering('fire_incense'),
    logTitle: label('heading', '祭祀记录', { fontSize: 26 }),
    scroller: scroller({ logList: list({ itemRenderer: 'GuildSacrificeListItem', gap: 4 }) }),
    emptyTxt: label('quiet', '今日尚无人祭祀', untouched),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    column(
      { frame: 'field', pad: 16, gap: 12, align: 'fill' },
      row({ gap: 8 }, 'progressTitle', space(), 'timesTitle', 'timesTxt'),
      // The boxes stand at a quarter, at half and at three quarters of the progress bar.
      row({ justify: 'between', pad: [0, 119] }, 'box1', 'box2', 'box3'),
      'progressBar',
    ),
    row({ gap: 12, align: 'fill' }, fill('goldItem'), fill('boundItem'), fill('ingotItem')),
    'logTitle',
    fill(
      layers(
        { frame: 'field' },
        column({ pad: 10, align: 'fill' }, fill('scroller')),
        row({ justify: 'center' }, 'emptyTxt'),
      ),
    ),
  ),
});

export const GuildSacrificeItemSkin = skin({
  frame: 'row',
  parts: {
    pictureImg: image('', { width: 84, height: 84 }),
    expTxt: label('gain', '', { fontSize: 20 }),
    contriTxt: label('gain', '', { fontSize: 20 }),
    sacrificeTxt: label('gain', '', { fontSize: 20 }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    sacrificeBtn: button('gold', '祭 祀', { fillsWidth: true }),
  },
  layout: column(
    { pad: 14, gap: 6 },
    'pictureImg',
    'expTxt',
    'contriTxt',
    'sacrificeTxt',
    'costView',
    'sacrificeBtn',
  ),
});

/**
 * There are no states here, so the skin itself doesn't choose between `takenTxt`, `closedBtn` and
 * `claimBtn`. The view has to show the one that applies. `itemList` doesn't fill the width, which
 * lets the sheet centre a short row of rewards.
 */
export const GuildSacrificeRewardViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    needTitle: label('text', '祭祀值达到'),
    needTxt: label('strong', '', { fontSize: 28 }),
    itemList: list({ itemRenderer: 'SingleItemView', virtual: false, fillsWidth: false }),
    takenTxt: label('gain', '已领取', { fontSize: 28 }),
    closedBtn: button('grey', '未达成', { width: 260 }),
    claimBtn: button('gold', '领 取', { width: 260 }),
  },
  layout: sheet(
    { gap: 22, align: 'center' },
    row({ gap: 10, justify: 'center' }, 'needTitle', 'needTxt'),
    'itemList',
    'takenTxt',
    'closedBtn',
    'claimBtn',
  ),
});

/**
 * Side of the square skill list. The row that holds the list has the same height, so the overview
 * panel beside it ends level with it.
 */
const RING = 450;

/**
 * State 1 is for a skill that can still rise, and leaves out only the text for the highest level.
 * State 2 drops the arrow, the next level, the price and the button, but keeps the current values.
 * A new part that concerns the next level also belongs in the list of state 2.
 */
export const GuildSkillStackViewSkin = skin({
  parts: {
    skillList: list({ itemRenderer: 'GuildSkillItem', width: RING, height: RING, ...untouched }),
    allTitle: label('heading', '技能总览', { fontSize: 26 }),
    powerTitle: label('quiet', '战力'),
    powerTxt: label('gain', '', { fontSize: 26 }),
    allList: lines(),
    nameTxt: label('heading', '', { fontSize: 28 }),
    levelTxt: label('strong'),
    noteTxt: label('quiet'),
    nowTitle: label('quiet', '当前'),
    nowList: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '下一级'),
    nextList: lines(),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    upBtn: button('gold', '提 升', { width: 220 }),
    topTxt: label('strong', '已至顶峰'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    row(
      { gap: 14, align: 'fill', height: RING },
      'skillList',
      fill(
        column(
          { frame: 'field', pad: 16, gap: 8, align: 'start' },
          'allTitle',
          row({ gap: 8 }, 'powerTitle', 'powerTxt'),
          'allList',
        ),
      ),
    ),
    row({ gap: 14 }, 'nameTxt', 'levelTxt', space(), 'noteTxt'),
    compared(['nowTitle', 'nowList'], 'arrow', ['nextTitle', 'nextList'], 158),
    row({ gap: 14 }, fill(paid('costView', 'upBtn')), 'topTxt'),
  ),
  states: {
    1: { without: ['topTxt'] },
    2: { without: ['arrow', 'nextTitle', 'nextList', 'costView', 'upBtn'] },
  },
});

/**
 * The icon is 4 smaller than its frame on every side: 68 + 2 × 4 = 76. With 14 free on both sides,
 * the frame is centred in the width of 104, and the name starts at 76, right below it. Selecting
 * the item changes only the frame's picture.
 */
export const GuildSkillItemSkin = skin({
  width: 104,
  height: 112,
  parts: {
    ground: frame('portrait', { left: 14, top: 0, width: 76, height: 76 }),
    iconImg: image('', { left: 18, top: 4, width: 68, height: 68 }),
    nameTxt: label('strong', '', { horizontalCenter: 0, top: 76, fontSize: 18 }),
    levelTxt: label('count', '', { right: 12, top: 52 }),
  },
  layout: layers({}, 'ground', 'iconImg', 'nameTxt', 'levelTxt'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'portraitChosen' } } } },
});

/**
 * The row registration looks up these part names, so they must stay the same as the keys there.
 */
export const GuildSacrificeListItemSkin = skin({
  height: 56,
  frame: 'row',
  parts: { playerNameTxt: label('strong'), itemNameTxt: label('text'), timeTxt: label('quiet') },
  layout: row({ pad: [0, 18], gap: 16 }, 'playerNameTxt', 'itemNameTxt', space(), 'timeTxt'),
});
