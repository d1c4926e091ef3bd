/*
 * Builds the skins and shared parts for composing equipment as plain data, without any behaviour.
 * `composePage` holds the parts and `composePageLayout` arranges them by name, so a part that is
 * renamed in one must be renamed in the other. `ComposePage` reads the same names through the type
 * of `ComposePageSkin`. The remaining skins draw single entries: a required piece, a tab and the
 * special attributes of a grade.
 */
import { ColumnLayout, RowLayout } from '#platform/kit/layout/BoxLayout';
import { button, frame, group, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { PAGE_WIDTH, stage } from '#ui/widgets/blocks';

/**
 * Height in pixels of the upper area. `composePage` passes it to `stage` and `composePageLayout`
 * gives it to the layers, so both stay in step.
 */
const STAGE = 270;
const PIECE = 84;

/**
 * `ComposePieceItem` switches `lackRect` and `markImg` for each piece. With three pieces needed,
 * one worn and one more in the bag, only the third gets the shade, because 1 < 2 + 0.
 */
export const ComposePieceSkin = skin({
  width: PIECE,
  height: PIECE,
  parts: {
    singleItemView: part('SingleItemView', { infoId: 2, ...whole }),
    lackRect: frame('iconCover', { left: 6, right: 6, top: 6, bottom: 6, alpha: 0.6 }),
    markImg: group(
      { left: -2, top: -4 },
      { markTxt: label('count', '已装备', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [0, 6], height: 26 }, 'markTxt'),
    ),
  },
  layout: free,
});

/**
 * A function, so that the grade list and the slot list each get their own `RowLayout`.
 */
const choices = () =>
  list({
    itemRenderer: 'TabBarItem1',
    itemRendererSkinName: 'ComposeTabSkin',
    layout: new RowLayout({ gap: 8 }),
    fillsWidth: true,
  });

/**
 * `propList` isn't virtual because `ComposePage` looks up rows with `rendererAt` to scroll to them
 * and to attach an effect, which also has to work for rows outside the visible area.
 */
export const composePage = {
  gradeList: choices(),
  slotList: choices(),
  ...stage(PAGE_WIDTH, STAGE, 240),
  dusk: frame('nightfall', { left: 4, right: 4, top: 4, height: 90, ...untouched }),
  targetGrp: group(
    { horizontalCenter: 0, top: 14 },
    {
      singleItemView: part('SingleItemView', { infoId: 2, width: 100, height: 100 }),
      itemNameTxt: label('place'),
    },
    column({ gap: 2, align: 'center' }, 'singleItemView', 'itemNameTxt'),
  ),
  itemList: list({ layout: new RowLayout({ gap: 14 }), horizontalCenter: 0, bottom: 14 }),
  effectContainer1: group({ left: PAGE_WIDTH / 2, top: 70, width: 0, height: 0, ...untouched }),
  propScroller: scroller(
    {
      propList: list({
        virtual: false,
        touchEnabled: false,
        layout: new ColumnLayout({ gap: 8, align: 'fill' }),
      }),
    },
    { canScrollH: false },
  ),
  composeBtn: button('gold', '合 成'),
};

/** No view uses this skin. It only provides the types of the parts for `ComposePage`. */
export const ComposePageSkin = skin({ parts: composePage });

/**
 * `propScroller` takes the height that the other parts leave. `ComposePage` subtracts this height
 * when it scrolls: a row that ends at 390 in a scroller of 250 gives `scrollV` 140.
 */
export const composePageLayout = column(
  { gap: 12, align: 'fill' },
  'gradeList',
  layers({ height: STAGE }, 'bgImg', 'dusk', 'rim', 'targetGrp', 'itemList', 'effectContainer1'),
  'slotList',
  fill(column({ align: 'fill' }, fill('propScroller'))),
  'composeBtn',
);

export const ComposeTabSkin = skin({
  height: 54,
  parts: { ground: frame('row', whole), labelDisplay: label('text', '', { fontSize: 22 }) },
  layout: row({ justify: 'center' }, 'labelDisplay'),
  states: {
    up: {},
    upAndSelected: { set: { ground: { frame: 'rowChosen' }, labelDisplay: { style: 'strong' } } },
  },
});

/** Parts for the special attributes of one grade. `left` is the horizontal position of `conditionTxt` in pixels. */
const line = (
  title: 'strong' | 'label',
  text: 'text' | 'bright',
  aside: 'quiet' | 'small',
  left: number,
) => ({
  head: group(
    { fillsWidth: true, height: 30 },
    {
      typeTxt: label(title, '', { left: 0, verticalCenter: 0, fontSize: 22 }),
      gradeTxt: label(aside, '', { left: 130, verticalCenter: 0, fontSize: 20 }),
      conditionTxt: label(aside, '', { left, verticalCenter: 0, fontSize: 20 }),
    },
    free,
  ),
  descTxt: label(text, '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 4 }),
});

/** Special attributes of one grade on a compose page. A shade covers them while they are inactive. */
export const SpiritSpecialPropItemSkin = skin({
  parts: {
    ground: frame('rowChosen', whole),
    ...line('strong', 'text', 'quiet', 508),
    shade: frame('veil', { ...whole, ...untouched }),
  },
  layout: layers({}, 'ground', column({ pad: [8, 16], gap: 4, align: 'fill' }, 'head', 'descTxt'), 'shade'),
  states: { normal_state: { without: ['shade'] }, gray_state: { set: { ground: { frame: 'row' } } } },
});
/**
 * Has the same text parts and state names as `SpiritSpecialPropItemSkin`, but no ground or shade,
 * so inactive attributes are dimmed through `alpha` instead.
 */
export const SpiritSpecialPropItemSkin2 = skin({
  parts: line('label', 'bright', 'small', 410),
  layout: column({ pad: [6, 0], gap: 2, align: 'fill' }, 'head', 'descTxt'),
  states: { normal_state: {}, gray_state: { set: { head: { alpha: 0.6 }, descTxt: { alpha: 0.6 } } } },
});
