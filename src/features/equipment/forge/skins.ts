/*
 * Describes the size, parts and arrangement of an upgrade view, its four pages and their item
 * cells as data for `skin`. The outer view puts a tab bar above an empty view stack. The pages
 * share their construction: `common` supplies the parts they have in common, `next` adds the
 * second side of the attribute comparison, and `page` arranges the parts by key. Layouts and
 * states name parts by string, so a renamed part has to change in `parts`, `layout` and `states`
 * together.
 */
import type { KnownClass } from '#platform/core/classes';
import { button, frame, group, image, label, list, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { compared, header, PAGE_WIDTH, scenery } from '#ui/widgets/blocks';

/**
 * The padding of 18 on both sides of the 730 wide view leaves 694 for `viewStack`. The pages place
 * their centred effects at x = 347, half of that, so a new width or padding here means new effect
 * positions there.
 */
export const ForgeViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs(
      [
        { label: '强化', funcId: 40010, type: 40100 },
        { label: '精炼', funcId: 40020, type: 40200 },
        { label: '铸魂', funcId: 40030, type: 40300 },
        { label: '宝石', funcId: 40060, type: 40400 },
      ],
      { itemRenderer: 'TabBarItem1', needSelection: false },
    ),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});

/** Returns a container without a size. Its position is the centre of an effect. */
const effectAt = (x: number, y: number) =>
  group({ left: x, top: y, width: 0, height: 0, touchEnabled: false });

// Slots

const level = label('count', '', { right: 8, bottom: 5, fontSize: 22 });
const equipItem = part('EquipItemBase', whole);
/**
 * Reaches 4 beyond the cell on every side, so it measures 86 by 86 around a cell of 78. It starts
 * hidden and has to be switched on for the selected cell.
 */
const chosen = frame('portraitChosen', { left: -4, right: -4, top: -4, bottom: -4, visible: false });
/**
 * The effects in the cells sit at (39, 39), half of this size, and have to move if the size
 * changes.
 */
const cell = { width: 78, height: 78, layout: free } as const;

export const ForgeEquipItemSkin = skin({
  ...cell,
  parts: { equipItem, levelTxt: level, choose_bg: chosen, effect: effectAt(39, 39) },
});

export const CameoEquipItemSkin = skin({
  ...cell,
  parts: { equipItem, levelTxt: level, effect: effectAt(39, 39) },
});

/**
 * The two groups cover the same area, and `lockGroup` starts hidden, so a cell looks unlocked
 * until code swaps their visibility. `choose_bg` lies outside both groups and can therefore mark a
 * cell in either condition.
 */
export const GemEquipItemSkin = skin({
  ...cell,
  parts: {
    unlockGroup: group(whole, { equipItem, levelTxt: level }, free),
    lockGroup: group({ ...whole, visible: false }, { lockImg: frame('quality0', whole) }, free),
    choose_bg: chosen,
  },
});

export const GemSelectedItemSkin = skin({ ...cell, parts: { equipItem, levelTxt: level } });

// Pages, from top to bottom: the slot that is upgraded next, all eight slots, the attributes, the cost and
// the buttons

const attributes = (itemRenderer: KnownClass = 'PropItemBase') => list({ itemRenderer, touchEnabled: false });

/**
 * `place` becomes part of the picture's file name, so it has to match an existing asset. If
 * `attributeRenderer` is left out, `undefined` reaches `attributes` and its default,
 * `PropItemBase`, applies. `page` also names the parts `scenery` and `rim`, which have to come
 * from the `scenery` call spread here.
 */
const common = (place: string, itemRenderer: KnownClass, attributeRenderer?: KnownClass) => ({
  ...scenery(`resource/assets/res/ui/role/forge_${place}.png`, 225, PAGE_WIDTH, 330),
  dusk: frame('nightfall', { left: 4, right: 4, top: 4, height: 100, ...untouched }),
  slotNameTxt: label('place', '', { left: 24, top: 18 }),
  powerGrp: group(
    { right: 22, top: 18, ...untouched },
    { powerTitle: label('number', '战力'), powerTxt: label('number') },
    row({ gap: 8 }, 'powerTitle', 'powerTxt'),
  ),
  equipList: list({ itemRenderer, ...untouched }),
  curTitle: label('quiet', '当前属性'),
  curAttList: attributes(attributeRenderer),
  costView: part('CostView', { skinName: 'MaterialCostSkin' }),
  getMaterialLinkBtn: button('jade', '获取材料', { width: 160 }),
  fullTxt: label('strong', '该部位已达最高等级'),
});

/**
 * Goes with the comparison layout of `page`. A page that leaves these parts out has to pass
 * `false` as the third argument, because the comparison refers to them by key.
 */
const next = { arrow: label('gain', '▶'), nextTitle: label('quiet', '下一级'), nextAttList: attributes() };

/**
 * `costView` and `fullTxt` share one row, and each state removes what doesn't apply: the notice
 * while the slot can still rise, the cost and the material button once it can't.
 */
const states = {
  notFullLevel: { without: ['fullTxt'] },
  fullLevel: { without: ['costView', 'getMaterialLinkBtn'] },
} as const;

/**
 * `attributes` is the boolean parameter here and hides the list helper of the same name. If true,
 * current and next attributes are compared and a spacer takes the remaining height. If false, the
 * framed list of current attributes fills that height itself, so no spacer is added. `buttons`
 * needs two entries, and further ones would be ignored.
 */
const page = (stage: readonly string[], buttons: readonly string[], attributes = true) =>
  column(
    { gap: 16, align: 'fill' },
    layers({ height: 330 }, 'scenery', 'dusk', 'rim', 'slotNameTxt', 'powerGrp', ...stage),
    'equipList',
    attributes
      ? compared(['curTitle', 'curAttList'], 'arrow', ['nextTitle', 'nextAttList'])
      : fill(column({ frame: 'field', pad: [12, 18], gap: 4, align: 'start' }, 'curTitle', 'curAttList')),
    ...(attributes ? [space()] : []),
    row({ height: 72, gap: 12, pad: [0, 6] }, 'costView', 'fullTxt', space(), 'getMaterialLinkBtn'),
    row({ gap: 20 }, fill(buttons[0], 2), fill(buttons[1], 3)),
  );

/** Size and position of the large cell in the middle of the picture. */
const large = { width: 140, height: 140, horizontalCenter: 0, top: 108 } as const;
/**
 * The argument is the offset from the middle of the picture. With -120 and 120, the cells of width
 * 120 cover -180 to -60 and 60 to 180, which leaves a gap of 120 for the arrow and the material
 * cell of 78.
 */
const beside = (horizontalCenter: number) => ({ width: 120, height: 120, horizontalCenter, top: 84 });

/**
 * The effect's y of 178 is the middle of the large cell: top 108 plus half of its height of 140.
 */
export const IntensifyViewSkin = skin({
  parts: {
    ...common('lava', 'IntensifyEquipItem'),
    ...next,
    showItem: part('IntensifyEquipItem', large),
    intensifyEffect: effectAt(347, 178),
    suitBtn: button('jade', '强化大师'),
    intensifyBtn: button('gold', '一键强化'),
  },
  layout: page(['showItem', 'intensifyEffect'], ['suitBtn', 'intensifyBtn']),
  states,
});

/**
 * Both effects are at y = 144, the middle of the side cells (84 + 60). `barEffect` is centred
 * between the cells, and `gemEffect` lies over `nextItem` at 347 + 120 = 467. At full level there
 * is no next item to show, so that state also removes the right cell, the arrow and the material,
 * and moves `showItem` to the centre.
 */
export const GemViewSkin = skin({
  parts: {
    ...common('lake', 'GemEquipItem'),
    ...next,
    showItem: part('GemSelectedItem', beside(-120)),
    towards: label('number', '▶', { horizontalCenter: 0, top: 126 }),
    nextItem: part('GemSelectedItem', beside(120)),
    materialItem: part('GemSelectedItem', { width: 78, height: 78, horizontalCenter: 0, bottom: 18 }),
    barEffect: effectAt(347, 144),
    gemEffect: effectAt(467, 144),
    suitBtn: button('jade', '精炼大师'),
    levelUpBtn: button('gold', '一键精炼'),
  },
  layout: page(
    ['showItem', 'towards', 'nextItem', 'materialItem', 'barEffect', 'gemEffect'],
    ['suitBtn', 'levelUpBtn'],
  ),
  states: {
    ...states,
    fullLevel: {
      without: [...states.fullLevel.without, 'towards', 'nextItem', 'materialItem'],
      set: { showItem: { horizontalCenter: 0 } },
    },
  },
});

export const CastingViewSkin = skin({
  parts: {
    ...common('storm', 'CastingEquipItem'),
    ...next,
    showItem: part('CastingEquipItem', large),
    castingEffect: effectAt(347, 178),
    suitBtn: button('jade', '铸魂大师'),
    castingBtn: button('gold', '一键铸魂'),
  },
  layout: page(['showItem', 'castingEffect'], ['suitBtn', 'castingBtn']),
  states,
});

/**
 * Leaves out `next` and passes `false` to `page`, so this page lists current attributes without a
 * comparison. Its attribute rows use `CameoPropItem` instead of the default renderer.
 */
export const CameoViewSkin = skin({
  parts: {
    ...common('cherry', 'CameoEquipItem', 'CameoPropItem'),
    showItem: part('CameoEquipItem', large),
    castingEffect: effectAt(347, 178),
    masterBtn: button('jade', '宝石大师'),
    castingBtn: button('gold', '一键镶嵌'),
  },
  layout: page(['showItem', 'castingEffect'], ['masterBtn', 'castingBtn'], false),
  states,
});

export const CameoPropItemSkin = skin({
  height: 40,
  parts: { icon: image('diamond_icon_4', { width: 30, height: 30 }), propTxt: label('text') },
  layout: row({ gap: 12 }, 'icon', 'propTxt'),
});
