/*
 * Describes the controls and layouts of the windows and rows for game features as data. In each
 * skin, `parts` creates the controls under their names, and `layout` places them by these names
 * or, if it is `free`, leaves them at their own positions. Views reach the parts as properties of
 * the same names, including nested ones such as `currencyIcon` in `funcBtnGroup`. Renaming a part
 * therefore means changing the layout and the view as well.
 */
import { button, frame, group, image, label, list, scroller, tabs } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog, sheet } from '#ui/widgets/blocks';

/**
 * Shared settings for descriptions, which break into lines at the full width. Skins spread them
 * first and then add their own settings.
 */
const wrapped = { wrap: true, fillsWidth: true } as const;

/** Title plate on the upper edge of a window. */
const plaque = (text: string) => layers({ frame: 'titleBar', width: 320, height: 66 }, text);
/**
 * Title label that belongs on the plate of `plaque`, which takes it by its part name: `nameTxt:
 * onPlaque()` goes with `plaque('nameTxt')`. The text is empty by default for titles that the view
 * sets later, as `FuncWindow` does.
 */
const onPlaque = (text = '') =>
  label('title', text, { horizontalCenter: 0, verticalCenter: 0, fontSize: 34, letterSpacing: 4 });

/** Announcement of the next game feature, shown above the scene. Its icon floats above a pedestal. */
export const FuncViewSkin = skin({
  width: 132,
  height: 156,
  parts: {
    effectContainer: group({ horizontalCenter: 0, top: 86, width: 0, height: 0, touchEnabled: false }),
    funcBtnGroup: group(
      { horizontalCenter: 0, width: 120, height: 116 },
      {
        currencyIcon: image('', { width: 88, height: 88, horizontalCenter: 0, top: 0 }),
        // The title images are made for a larger window, so they are scaled down here.
        nameGroup: group(
          { horizontalCenter: 0, top: 78, width: 0, height: 0, scaleX: 0.65, scaleY: 0.65 },
          { currencyNameIcon: image('', { horizontalCenter: 0, top: 0 }) },
          free,
        ),
      },
      free,
    ),
    txtGroup: group(
      { left: 0, right: 0, top: 118, height: 40 },
      { conditionTxt: label('gainBright', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 20 }) },
      layers({ frame: 'pill' }),
    ),
  },
  layout: free,
});

/**
 * `dialog` is spread first, so `parts` and `layout` given here replace entries of the same name.
 * Both images lie in the same picture, which is 230 high. The icon's centre is at 115 - 16 = 99,
 * so it covers 27 to 171 and leaves 59 below it for the title image.
 */
export const FuncWindowSkin = skin({
  ...dialog,
  parts: {
    nameTxt: onPlaque(),
    curIcon: image('', { width: 144, height: 144, horizontalCenter: 0, verticalCenter: -16 }),
    titleIcon: image('', { horizontalCenter: 0, bottom: 4 }),
    descTxt: label('text', '', { ...wrapped, align: 'center', lineSpacing: 10 }),
    conditionTxt: label('lack', '', { align: 'center' }),
    goBtn: button('gold', '知道了', { width: 260 }),
  },
  layout: sheet(
    { title: plaque('nameTxt'), gap: 22, align: 'center' },
    layers({ frame: 'picture', width: 550, height: 230 }, 'curIcon', 'titleIcon'),
    'descTxt',
    layers(
      { frame: 'field', width: 300, height: 48 },
      column({ justify: 'center', align: 'center' }, 'conditionTxt'),
    ),
    'goBtn',
  ),
});

/**
 * The banner fills the width between the margins: 700 - 2 * 28 = 644. `needSelection: false` lets
 * the tabs have no selection, which `FuncPreView` needs for a day without a tab. `closeBtn` is
 * missing from the layout on purpose of its own offsets, which put it 20 beyond the upper right
 * corner.
 */
export const FuncPreViewSkin = skin({
  width: 700,
  height: 1020,
  frame: 'paper',
  parts: {
    titleDisplay: onPlaque('功能预告'),
    banner: image('', { width: 644, height: 205 }),
    tabScroller: scroller({ tabList: tabs([], { needSelection: false }) }),
    itemScroller: scroller({ itemList: list({ gap: 10, needSelection: false }) }),
    closeBtn: button('close', '', { width: 72, right: -20, top: -20 }),
  },
  layout: sheet(
    { title: row({ justify: 'center' }, plaque('titleDisplay')), pad: 28, gap: 16, align: 'center' },
    'banner',
    layers({ height: 62 }, fill('tabScroller')),
    fill(layers({ frame: 'field' }, column({ pad: 12 }, fill('itemScroller')))),
  ),
});

/**
 * `FuncPreItem` selects one of the `states` by name. Each state lists only its difference from the
 * parts above: `lock` turns the gold button grey, and `unlock` leaves out the condition, which no
 * longer matters once the feature is open.
 */
export const FuncPreItemSkin = skin({
  height: 160,
  frame: 'row',
  parts: {
    icon: image('', { width: 96, height: 96 }),
    title: image(),
    descTxt: label('quiet', '', wrapped),
    conditionTxt: label('lack', '', { fontSize: 20 }),
    goBtn: button('gold', '前往', { width: 132 }),
  },
  layout: row(
    { pad: [12, 16], gap: 16, align: 'center' },
    'icon',
    fill(
      column({ justify: 'center' }, row({ gap: 12, align: 'center' }, 'title', 'conditionTxt'), 'descTxt'),
    ),
    'goBtn',
  ),
  states: {
    lock: { set: { goBtn: { style: 'grey' } } },
    unlock: { without: ['conditionTxt'] },
  },
});

/** Window that shows the icon of a new game feature above its description. */
export const FuncNewWindowSkin = skin({
  width: 614,
  height: 620,
  parts: {
    c_effect: group({ horizontalCenter: 0, top: 310, width: 0, height: 0 }),
    nameTxt: label('shout', '', { fontSize: 52 }),
    iconGroup: group(
      { width: 160, height: 200 },
      {
        currencyIcon: image('', { width: 140, height: 140, horizontalCenter: 0, top: 0 }),
        titleIcon: image('', { horizontalCenter: 0, top: 140 }),
      },
      free,
    ),
    descriptionTxt: label('text', '', { ...wrapped, align: 'center', lineSpacing: 10 }),
  },
  layout: column(
    // The space at the top is for the text of a level-up, which often appears at the same time.
    { gap: 32, align: 'center', justify: 'center', pad: [120, 0, 0, 0] },
    'nameTxt',
    'iconGroup',
    column({ frame: 'paper', pad: [24, 30], width: 560 }, 'descriptionTxt'),
  ),
});

/**
 * Flying icon of a game feature. Has the same size as the icon in `FuncNewWindowSkin`, where the flight
 * starts.
 */
export const FuncFlyIconSkin = skin({
  width: 160,
  height: 200,
  parts: {
    icon: image('', { width: 140, height: 140, horizontalCenter: 0, top: 0 }),
    titleIcon: image('', { horizontalCenter: 0, top: 140 }),
  },
  layout: free,
});

/**
 * `container` has no size and serves as an anchor in the middle of the picture, 40 above its lower
 * edge. What is added to it is placed relative to this point. The two `space()` entries share the
 * free width on both sides of `goBtn`, which keeps the button centred. `closeBtn` isn't in the
 * layout, because its own offsets place it at the corner.
 */
export const FuncNewItemWindowSkin = skin({
  ...dialog,
  parts: {
    titleDisplay: onPlaque('新的伙伴'),
    container: group({ horizontalCenter: 0, bottom: 40, width: 0, height: 0, touchEnabled: false }),
    goodsItem: part('SingleItemView', { infoId: 3 }),
    descTxt: label('text', '', { ...wrapped, lineSpacing: 8 }),
    line: frame('field', { height: 2, fillsWidth: true }),
    goBtn: button('gold', '前往激活', { width: 260 }),
    closeBtn: button('close', '', { width: 72, right: -20, top: -20 }),
  },
  layout: sheet(
    { title: row({ justify: 'center' }, plaque('titleDisplay')), gap: 20, align: 'center' },
    layers({ frame: 'picture', height: 380 }, 'container'),
    row({ gap: 18, align: 'center' }, 'goodsItem', fill('descTxt')),
    'line',
    row({}, space(), 'goBtn', space()),
  ),
});
