/*
 * Describes the layouts of the screens for outside bosses: the map page with its boss cells, the
 * chapter window, the revive window and the panel shown during a fight. Each skin declares named
 * parts with their looks in `parts`, and `layout` then arranges them by these names, or is `free`,
 * in which case the parts carry their own coordinates. Skins and item renderers are linked by name
 * in strings, so renaming one means changing the strings too. Parts that share a `layers` box
 * overlap in the same place. Most labels start empty.
 */
import {
  bar,
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, digits, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

// Map

const open = { x: 0, y: 0 } as const;
/**
 * The page is split vertically into HEAD, MAP and FOOT. Together they must equal the height of
 * `OutSideViewSkin`: 72 + 798 + 104 = 974. If one changes, another or the page height has to
 * change by the same amount.
 */
const HEAD = 72;
/**
 * Height of the map window. `ground`, `mapScroller` and `rim` all use it together with HEAD, so
 * background, tiles and border cover the same strip.
 */
const MAP = 798;
/**
 * Used for both `footGrp` and the row inside it, so that the framed row fills the whole group.
 */
const FOOT = 104;

/**
 * The tiles and the bosses lie in the same scrolled group, both from `open`, the point 0, 0. They
 * therefore move together, and a position in map pixels means the same place for both. The
 * scroller is 728 wide and starts at 1, which leaves one pixel on each side of the 730 wide page.
 */
export const OutSideViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin', left: 0, right: 0, top: 0 }),
    // Background that is visible until the tiles are loaded.
    ground: frame('night', { left: 0, right: 0, top: HEAD, height: MAP, ...untouched }),
    mapScroller: scroller(
      {
        mapGroup: group(
          {},
          {
            tileMap: part('TileMapView', { ...open, ...untouched }),
            bossList: list({ ...open, itemRenderer: 'OutSideItemView', virtual: false }),
          },
          free,
        ),
      },
      { left: 1, top: HEAD, width: 728, height: MAP },
    ),
    rim: frame('portrait', { left: 0, right: 0, top: HEAD, height: MAP, ...untouched }),
    footGrp: group(
      { left: 0, right: 0, bottom: 0, height: FOOT },
      {
        stageTxt: label('title', '', { fontSize: 26 }),
        timesTxt: label('label', '', { fontSize: 20 }),
        addBtn: part('Button', { skinName: 'PageButtonSkin', label: '+' }),
        helpTxt: label('label', '', { fontSize: 20 }),
        cdTxt: label('lackBright', '', { fontSize: 20 }),
        switchBtn: button('gold', '切换战场', { width: 180 }),
      },
      row(
        { frame: 'night', pad: [12, 22], gap: 14, height: FOOT },
        fill(column({ align: 'start', gap: 4 }, 'stageTxt', 'cdTxt')),
        column({ align: 'start', gap: 8 }, 'timesTxt', 'helpTxt'),
        'addBtn',
        'switchBtn',
      ),
    ),
  },
  layout: free,
});

/** Cell of a boss on the map. `OutSideItemView` scales it down. */
export const OutSideBossItemSkin = skin({
  width: 362,
  height: 508,
  parts: {
    stateTxt: label('label', '', { fontSize: 24 }),
    ground: frame('quality0', whole),
    headImg: image('', { ...centred, width: 142, height: 142 }),
    rim: frame('portrait', whole),
    killedGrp: group(
      { ...centred, ...untouched },
      { killedTxt: label('shout', '已击败', { fontSize: 36 }) },
      row({}, 'killedTxt'),
    ),
    nameTxt: label('label', '', { fontSize: 26 }),
    hpBar: bar('barRed', { width: 280, fillsWidth: false }),
    itemList: rewards(3, { width: 232 }),
    challengeBtn: button('gold', '挑 战', { width: 220, height: 92 }),
  },
  layout: column(
    { gap: 8, justify: 'end' },
    row({ justify: 'center' }, row({ frame: 'pill', pad: [4, 18] }, 'stateTxt')),
    layers({ width: 154, height: 154 }, 'ground', 'headImg', 'rim', 'killedGrp'),
    column({ frame: 'tip', pad: 12, gap: 8 }, 'nameTxt', 'hpBar', 'itemList'),
    layers({ width: 220, height: 92 }, 'challengeBtn'),
  ),
});

/**
 * The window has no fixed height; only the list is limited. With rows of 148 and gaps of 10, four
 * chapters take 4 * 148 + 3 * 10 = 622 pixels and fit into `maxHeight`. A fifth brings this to
 * 780, more than 700, so the list then has to scroll.
 */
export const OutSideSwitchWindowSkin = skin({
  width: 680,
  frame: 'paper',
  parts: {
    panelBottomView,
    chapterScroller: scroller(
      { chapterList: list({ itemRenderer: 'OutSideSwitchItemView', gap: 10 }) },
      { maxHeight: 700 },
    ),
  },
  layout: sheet({ pad: 26, gap: 18 }, 'chapterScroller'),
});

/**
 * `space()` separates the chapter's name and rewards on the left from the state and the button on
 * the right. The frame around `strideTxt` belongs to `strideGrp`, so hiding the group removes the
 * text and its frame at once.
 */
export const OutSideSwitchItemSkin = skin({
  height: 148,
  frame: 'row',
  parts: {
    nameTxt: label('heading', '', { fontSize: 26 }),
    strideGrp: group(
      {},
      { strideTxt: label('label', '跨服', { fontSize: 18 }) },
      row({ frame: 'quality6', pad: [2, 10] }, 'strideTxt'),
    ),
    itemList: rewards(4, { width: 312 }),
    stateTxt: label('quiet', '', { fontSize: 20 }),
    goBtn: button('gold', '前 往', { width: 140 }),
  },
  layout: row(
    { pad: [10, 18], gap: 12 },
    column({ align: 'start', gap: 6 }, row({ gap: 12 }, 'nameTxt', 'strideGrp'), 'itemList'),
    space(),
    'stateTxt',
    'goBtn',
  ),
});

// Window for reviving, and panel during the fight

export const OutSideReliveViewSkin = skin({
  width: 520,
  frame: 'night',
  parts: {
    effectGrp: group({ ...centred, width: 0, height: 0, ...untouched }),
    ground: frame('quality0', whole),
    // Visible while no portrait is loaded, for example because the killer has already left.
    unseen: label('shout', '?', centred),
    headImg: image('', { ...centred, width: 112, height: 112 }),
    rim: frame('portrait', whole),
    killerTxt: label('label'),
    costTitle: label('small', '花费'),
    costView: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
    closeBtn: button('jade', '', { width: 210 }),
    reliveBtn: button('gold', '立即复活', { width: 210 }),
  },
  layout: column(
    { pad: 28, gap: 18 },
    layers({ width: 268, height: 90 }, 'effectGrp'),
    layers({ width: 124, height: 124 }, 'ground', 'unseen', 'headImg', 'rim'),
    'killerTxt',
    row({ gap: 10, justify: 'center' }, 'costTitle', 'costView'),
    row({ gap: 20, justify: 'center' }, 'closeBtn', 'reliveBtn'),
  ),
});

/**
 * Width and height of a buff button. Keep both equal, because the button is round.
 */
const SIDE = 77;
/**
 * Makes a part cover its whole button with the settings of `untouched`, for the picture and the
 * shades that lie on top of each other.
 */
const over = { ...whole, ...untouched } as const;

/** Round button for a buff. It shows the remaining cooldown and the percentage of the buff. */
const buff = (picture: string) =>
  ({
    width: SIDE,
    height: SIDE,
    parts: {
      icon: image(`resource/assets/res/icon/buff/buff_${picture}.png`, over),
      cdIcon: frame('roundShade', over),
      cdItem: group(over),
      cdTxt: digits(centred),
      perCent: label('gainBright', '', { horizontalCenter: 0, bottom: -4, fontSize: 20 }),
    },
    layout: free,
  }) as const;

/**
 * The argument becomes part of the picture's path, here `buff_鼓舞.png`, so it must match the file
 * name exactly. `inspireBtn` in `OutSideRoomViewSkin` refers to this skin by name.
 */
export const OutSideInspireSkin = skin(buff('鼓舞'));
/**
 * Differs from `OutSideInspireSkin` only in its picture, since both come from `buff`. `healBtn`
 * uses it.
 */
export const OutSideHealSkin = skin(buff('疗伤'));

/**
 * Shared by the owner's row and the list of players, so that their rows line up. In
 * `OutSideRoomItemSkin`, the left padding of 78, the health bar of 150, the button box of 72 and
 * the right padding of 6 take 306, which leaves 10 for gaps.
 */
const WIDTH = 316;
/**
 * Takes the name of a part, not the part itself. The name must be a key in `parts` of the skin
 * whose layout uses the result.
 */
const priced = (name: string) => row({ frame: 'pill', pad: [2, 12] }, name);
/**
 * One description for `inspireCost` and `healCost`, so a change here affects the prices of both
 * buffs.
 */
const cost = part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true });

/**
 * The owner stands above the scrolling list and uses the same item view and skin as the list. The
 * list's height of 340 shows exactly four rows: 4 * 82 + 3 * 4 = 340. `ownerTitle` and
 * `noOwnerTitle` sit in one pill and have opposite meanings, so one of them should be visible at a
 * time.
 */
export const OutSideRoomViewSkin = skin({
  width: 726,
  parts: {
    ownerTitle: label('label', '首领归属', { fontSize: 20 }),
    noOwnerTitle: label('label', '首领尚无归属', { fontSize: 20 }),
    ownerItem: part('OutSideRoomItemView', { skinName: 'OutSideRoomItemSkin', width: WIDTH }),
    playerScroller: scroller(
      {
        playerList: list({
          itemRenderer: 'OutSideRoomItemView',
          itemRendererSkinName: 'OutSideRoomItemSkin',
          gap: 4,
        }),
      },
      { width: WIDTH, height: 340, fillsWidth: false },
    ),
    inspireBtn: part('RoomSkillButton', { skinName: 'OutSideInspireSkin' }),
    inspireCost: cost,
    healBtn: part('RoomSkillButton', { skinName: 'OutSideHealSkin' }),
    healCost: cost,
    helpBtn: button('jade', '求援', { width: 110 }),
  },
  layout: row(
    { align: 'start' },
    column(
      { align: 'start', gap: 4 },
      row({ frame: 'pill', pad: [4, 16] }, 'ownerTitle', 'noOwnerTitle'),
      'ownerItem',
      'playerScroller',
    ),
    space(),
    column({ gap: 8 }, 'inspireBtn', priced('inspireCost'), 'healBtn', priced('healCost'), 'helpBtn'),
  ),
});

/**
 * The portrait and `helpMark` have fixed positions, and the row beside them starts after a left
 * padding of 78. The portrait ends at 6 + 64 = 70 and the mark at 4 + 68 = 72, so neither reaches
 * the name. The mark covers the lower edge of the portrait. The height of 82 is the box of 72 plus
 * 5 above and below. That box holds `attackingMark` and both buttons in the same place.
 */
export const OutSideRoomItemSkin = skin({
  height: 82,
  frame: 'tip',
  parts: {
    headImg: image('', { left: 6, top: 8, width: 64, height: 64 }),
    helpMark: image('', { left: 4, top: 54, width: 68, height: 24 }),
    nameTxt: label('label', '', { fontSize: 20 }),
    partyMark: label('gainBright', '同帮', { fontSize: 18 }),
    hpBar: bar('barRed', { width: 150, height: 26, fillsWidth: false }),
    attackingMark: label('lackBright', '攻击中', { fontSize: 18 }),
    attackBtn: part('Button', { skinName: 'OutSideButtonSkin', label: '攻' }),
    defendBtn: part('Button', { skinName: 'OutSideButtonSkin', label: '反' }),
  },
  layout: layers(
    {},
    'headImg',
    'helpMark',
    row(
      { pad: [5, 6, 5, 78], gap: 4 },
      column({ align: 'start', gap: 4 }, row({ gap: 6 }, 'nameTxt', 'partyMark'), 'hpBar'),
      space(),
      layers({ width: 72, height: 72 }, 'attackingMark', 'attackBtn', 'defendBtn'),
    ),
  ),
});

/** Round button in the row of a player. A tap attacks this player. */
export const OutSideButtonSkin = skin({
  width: 72,
  height: 72,
  parts: {
    ground: frame('round', { width: 58, height: 58, ...centred }),
    labelDisplay: label('dark', '', { fontSize: 24, ...centred }),
  },
  layout: free,
  states: { down: { set: { ground: { alpha: 0.7 } } } },
});
