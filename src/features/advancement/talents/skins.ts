/*
 * Declares the skins of the talent page, its list items, the details window and the cost display.
 * A skin names its parts and then arranges them by these names in a layout, so a renamed part must
 * be changed in the layout, in the states and in the view class that reads it. The icon skins
 * share the parts from `icon` and differ in size and in the name label.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { button, frame, group, image, label, list, tabs, untouched } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { PAGE_WIDTH, panelBottomView, scenery, sheet } from '#ui/widgets/blocks';

// Width and height of the picture, and the vertical position of the talents in the picture, in pixels.
const HEIGHT = 488;
const SKY = 60;

/**
 * `descList` and `talentList1` lie over the picture, and `TalentStackView` places their entries
 * relative to each list. The star at [0, 0] is therefore at x 252, y 60 of the picture. The
 * description at [491, 92] starts at x 16 + 491 = 507 and ends at 507 + 178 = 685. Moving a list
 * or changing the item width shifts these sums, so check both files together.
 */
export const TalentStackViewSkin = skin({
  parts: {
    tabBar: tabs(
      [
        { label: '剑心', talentType: 1 },
        { label: '金身', talentType: 2 },
        { label: '灵犀', talentType: 3 },
        { label: '机缘', talentType: 4 },
      ],
      { itemRenderer: 'TabBarItem_Talent', needSelection: false },
    ),
    ...scenery('resource/assets/res/ui/role/talent_moon.png', 30, PAGE_WIDTH, HEIGHT),
    shade: frame('iconCover', { left: 4, right: 4, top: 4, bottom: 4, alpha: 0.5, ...untouched }),
    powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 12, ...untouched }),
    descList: list({ itemRenderer: 'TalentDescItem', left: 16, top: SKY, virtual: false, ...untouched }),
    talentList1: list({
      itemRenderer: 'TalentIconItem',
      itemRendererSkinName: 'TalentStarSkin',
      left: 252,
      top: SKY,
      virtual: false,
      ...untouched,
    }),
    talentList2: list({
      itemRenderer: 'TalentIconItem2',
      itemRendererSkinName: 'TalentCellSkin',
      layout: new RowLayout({}),
      virtual: false,
    }),
    lookBtn: button('jade', '天赋属性'),
    helpBtn: button('jade', '说 明'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    row({}, fill('tabBar')),
    layers({ height: HEIGHT }, 'scenery', 'shade', 'rim', 'talentList1', 'descList', 'powerNumView'),
    row({ frame: 'field', height: 128, justify: 'center' }, 'talentList2'),
    space(),
    row({ gap: 20 }, fill('helpBtn', 2), fill('lookBtn', 3)),
  ),
});

/**
 * The width of 178 is what the wrapped text can use, and 86 is less than the row distance of 92 or
 * 93 in `TalentStackView`, so that descriptions don't overlap. An inactive talent differs only in
 * the label style.
 */
export const TalentDescItemSkin = skin({
  width: 178,
  height: 86,
  parts: { descTxt: label('gainBright', '', { wrap: true, fillsWidth: true, fontSize: 19, bold: false }) },
  layout: column({ justify: 'center', align: 'fill' }, 'descTxt'),
  states: { active: {}, not_active: { set: { descTxt: { style: 'small', fontSize: 19 } } } },
});

/** Parts that all talent icons have. `size` is the width and height of the icon in pixels. */
const icon = (size: number) => {
  // Shared by the image and the lock group, so the shade covers exactly the area of the icon.
  const medal = { horizontalCenter: 0, top: 0, width: size, height: size } as const;
  // The shade is built with 78 pixels and scaled to the icon: for size 96 the factor is 96 / 78,
  // about 1.23. The level starts 20 pixels above the lower edge of the icon, at 76 for size 96,
  // and the red point starts at 82, counted from the left edge of the item.
  return {
    iconImg: image('', medal),
    lockGrp: group(
      medal,
      {
        shade: frame('roundShade', {
          width: 78,
          height: 78,
          scaleX: size / 78,
          scaleY: size / 78,
          alpha: 0.7,
        }),
        lockImg: image('icon_lock', { width: 34, height: 34, horizontalCenter: 0, verticalCenter: -4 }),
      },
      free,
    ),
    levelGrp: group(
      { horizontalCenter: 0, top: size - 20, ...untouched },
      { levelTxt: label('bar') },
      row({ pad: [1, 10], frame: 'pill' }, 'levelTxt'),
    ),
    redPrompt: part('RedPointView', { left: size - 14, top: 0, visible: false }),
  };
};

/**
 * The icon takes the upper 96 of the 140 pixels, which leaves 44 for the name at the bottom. All
 * three icon skins define `nameTxt`, even where it is hidden, so they offer the same set of parts.
 */
export const TalentIconItemSkin = skin({
  width: 120,
  height: 140,
  parts: { ...icon(96), nameTxt: label('strong', '', { horizontalCenter: 0, bottom: 0, fontSize: 22 }) },
  layout: free,
});

/** Icon of a talent in the picture. It can't be tapped. */
export const TalentStarSkin = skin({
  width: 72,
  height: 80,
  parts: { ...icon(72), nameTxt: label('bar', '', { visible: false }) },
  layout: free,
});

/**
 * With a height of 112 it fits into the 128 pixels of the row that holds `talentList2`.
 */
export const TalentCellSkin = skin({
  width: 84,
  height: 112,
  parts: { ...icon(76), nameTxt: label('strong', '', { horizontalCenter: 0, bottom: 0, fontSize: 18 }) },
  layout: free,
});

/**
 * Shared by both description labels, so that the current and the next level wrap in the same way
 * and can be compared side by side.
 */
const lines = { wrap: true, fillsWidth: true, lineSpacing: 6, fontSize: 22 } as const;
const box = (...parts: string[]) => column({ frame: 'tip', pad: 16, gap: 10, align: 'fill' }, ...parts);

/**
 * The states decide which groups are present. `active` compares the current with the next level,
 * `not_active` keeps just the next group under another title, and `full_level` keeps just the
 * current one. The hint `fullTxt` and the pair of cost and button exclude each other in all three
 * states.
 */
export const TalentDetailsViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    talentIconItem: part('TalentIconItem', { skinName: 'TalentStarSkin' }),
    qualityTitle: label('small', '品质', { fontSize: 22 }),
    qualityTxt: label('bright', '', { bold: true }),
    curGrp: group(
      {},
      {
        curTitle: label('label', '当前'),
        curLevelTxt: label('number', '', { fontSize: 24 }),
        curDescTxt: label('bright', '', lines),
        curAbilityTxt: label('small', '', { fontSize: 20 }),
      },
      box('curTitle', 'curLevelTxt', 'curDescTxt', 'curAbilityTxt'),
    ),
    nextGrp: group(
      {},
      {
        nextTitle: label('label', '下一级'),
        nextLevelTxt: label('number', '', { fontSize: 24 }),
        nextDescTxt: label('bright', '', lines),
        nextAbilityTxt: label('gainBright', '', { fontSize: 20 }),
      },
      box('nextTitle', 'nextLevelTxt', 'nextDescTxt', 'nextAbilityTxt'),
    ),
    costView: part('CostView', { skinName: 'TalentCostSkin', isTipColor: true }),
    upLevelBtn: button('gold', '升 级', { width: 220 }),
    fullTxt: label('gainBright', '已达到最高等级'),
  },
  layout: sheet(
    { gap: 20 },
    row({ gap: 18 }, 'talentIconItem', 'qualityTitle', 'qualityTxt'),
    row({ gap: 14, align: 'fill' }, fill('curGrp'), fill('nextGrp')),
    row({ height: 72 }, 'costView', 'fullTxt', space(), 'upLevelBtn'),
  ),
  states: {
    active: { without: ['fullTxt'] },
    not_active: {
      without: ['fullTxt', 'curGrp'],
      set: { nextTitle: { text: '激活后' }, upLevelBtn: { label: '激 活' } },
    },
    full_level: { without: ['nextGrp', 'costView', 'upLevelBtn'] },
  },
});

/**
 * Used by `costView` in the details window. Its height equals that of the row there, so change
 * both together.
 */
export const TalentCostSkin = skin({
  height: 72,
  parts: {
    goodsItem_1: part('SingleItemView', { infoId: 2, width: 70, height: 70 }),
    itemTipsNameTxt_1: label('bright', '', { fontSize: 20 }),
    itemCostTxt_1: label('bright'),
  },
  layout: row(
    { gap: 12 },
    'goodsItem_1',
    column({ align: 'start', gap: 2 }, 'itemTipsNameTxt_1', 'itemCostTxt_1'),
  ),
});
