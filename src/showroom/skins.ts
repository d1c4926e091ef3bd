/*
 * Describes the look of the showroom's views as data: each skin names its parts and then arranges
 * them by these names in a layout. The view classes derive the types of their fields from the
 * skins through `PartsOf`, so renaming a part also means changing the class that uses it.
 */
import { button, check, frame, group, input, label, list, scroller, tabs } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog } from '#ui/widgets/blocks';
import { FIGURES } from './figures';

/**
 * The tabs take their labels from `FIGURES`, so a new group there gets a tab without a change
 * here. `figureList` is nested in the scroller `figures`, and the layout places only the scroller.
 */
export const GallerySkin = skin({
  frame: 'backdrop',
  parts: {
    titleTxt: label('title', '画廊'),
    searchBtn: button('jade', '寻找'),
    tabBar: tabs(Object.keys(FIGURES)),
    scenery: part('Image', { source: 'resource/assets/res/ui/common/co_bg_1.png' }),
    nameTxt: label('shout'),
    stand: group({ touchEnabled: false }),
    figures: scroller({ figureList: list({ itemRenderer: 'FigureRow', gap: 10 }) }),
  },
  layout: column(
    { pad: [14, 16], gap: 0 },
    row({ justify: 'between', align: 'center', height: 84 }, 'titleTxt', 'searchBtn'),
    'tabBar',
    fill(
      column(
        { frame: 'paper', pad: 16, gap: 14 },
        layers({ height: 420 }, fill('scenery'), fill('stand'), 'nameTxt'),
        fill('figures'),
      ),
    ),
  ),
});

/**
 * The label changes its style while the row is selected, which marks the figure chosen in the
 * list.
 */
export const FigureRowSkin = skin({
  frame: 'row',
  parts: { nameTxt: label('strong'), actionList: list({ itemRenderer: 'ActionChip', virtual: false }) },
  layout: column({ pad: 14, gap: 10, align: 'start' }, 'nameTxt', 'actionList'),
  states: { upAndSelected: { set: { nameTxt: { style: 'gain' } } } },
});

export const ActionChipSkin = skin({
  height: 44,
  frame: 'field',
  parts: { labelDisplay: label('quiet') },
  layout: row({ pad: [0, 14] }, 'labelDisplay'),
});

/**
 * `parts` and `layout` come after the spread, so they replace those of `dialog` instead of being
 * merged with them.
 */
export const SearchSkin = skin({
  ...dialog,
  parts: {
    titleDisplay: label('heading', '寻找形象'),
    hintTxt: label('quiet', '任何名字都有形象：词语决定种类，数字决定模样。', {
      wrap: true,
      fillsWidth: true,
    }),
    nameInput: input('例如 wolf_7 或 boss_dragon', { maxChars: 40 }),
    effectBox: check('这是特效'),
    line: frame('field', { height: 2, fillsWidth: true }),
    cancelBtn: button('jade', '返回'),
    sureBtn: button('gold', '看看'),
  },
  layout: column(
    { pad: 32, gap: 20 },
    'titleDisplay',
    'hintTxt',
    'nameInput',
    row({}, 'effectBox', space()),
    'line',
    row({ gap: 24 }, fill('cancelBtn'), fill('sureBtn')),
  ),
});
