/*
 * Declares how the windows for changing the lord's portrait, name and sex look, along with the
 * cells of their lists. Each skin names its parts, and the layout then places them by these names,
 * so a renamed part must be renamed in both places. The three dialogs start from `dialog` and
 * stack their rows with `sheet`, while `ChangeSexViewSkin` and its cell use `free` and give each
 * part its own coordinates. Lists refer to their cells by string, so those names must match too.
 */
import { button, frame, group, image, input, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { dialog, sheet } from '#ui/widgets/blocks';
import { PlayerHeadIconSkin } from '#ui/widgets/skins';

/**
 * The three dialogs below pass this to `sheet`, so a change here moves the rows in all of them.
 */
const inner = { gap: 20 } as const;
/**
 * One part object that the three dialogs share as their `panelBottomView`.
 */
const title = part('PanelBottomView');

/**
 * The own keys come after `...dialog`, so they win over keys of the same name there. The portrait
 * list isn't named in the layout, because it lies inside `headScroller`, whose fixed height of 232
 * keeps the buttons in place however many portraits there are.
 */
export const LordChangeHeadWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView: title,
    playerHeadIcon: part('PlayerHeadIcon', { width: 100, height: 100, ...untouched }),
    headIconNameTxt: label('strong'),
    headIconDescTxt: label('text', '', { fontSize: 20 }),
    approachTxt: label('gain', '', { fontSize: 20 }),
    headScroller: scroller(
      {
        headIconList: list({
          itemRenderer: 'LordHeroHeadItem',
          itemRendererSkinName: 'LordHeadItemSkin',
          virtual: false,
        }),
      },
      { height: 232 },
    ),
    closeBtn: button('jade', '取 消', { width: 200 }),
    confirmChangeBtn: button('gold', '更 换', { width: 240 }),
  },
  layout: sheet(
    inner,
    row(
      { frame: 'field', pad: 16, gap: 20 },
      'playerHeadIcon',
      column({ gap: 6, align: 'start' }, 'headIconNameTxt', 'headIconDescTxt', 'approachTxt'),
    ),
    'headScroller',
    row({ justify: 'center', gap: 24 }, 'closeBtn', 'confirmChangeBtn'),
  ),
});

/** Portrait in the list, with a frame around the selected one. */
export const LordHeadItemSkin = skin({
  ...PlayerHeadIconSkin,
  width: 97,
  height: 97,
  states: { up: {}, upAndSelected: { set: { rim: { frame: 'portraitChosen' } } } },
});

/**
 * The placeholder promises at most six characters, which is the limit that `LONGEST` sets in
 * names.ts. The text here doesn't enforce anything, so both must change together, as must the same
 * placeholder in `ChangeSexViewSkin`. The input fills what the button, 120 wide, leaves of its
 * row.
 */
export const LordChangeNameWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView: title,
    inputNameTxt: input('新的名字，最多六个字'),
    randomNameBtn: button('jade', '随机', { width: 120 }),
    costNameTxt: label('quiet'),
    costIcon: image('', { width: 52, height: 52, ...untouched }),
    haveAndCostTxt: label('strong'),
    cancelBtn: button('jade', '取 消', { width: 200 }),
    confirmBtn: button('gold', '改 名', { width: 240 }),
  },
  layout: sheet(
    inner,
    row({ gap: 14 }, fill('inputNameTxt'), 'randomNameBtn'),
    row({ justify: 'center', gap: 12 }, 'costNameTxt', 'costIcon', 'haveAndCostTxt'),
    row({ justify: 'center', gap: 24 }, 'cancelBtn', 'confirmBtn'),
  ),
});

/**
 * The shared group `lordSex` ties the radio buttons together, so that choosing one clears the
 * other. `value` tells them apart.
 */
const sex = (text: string, value: number) => part('RadioButton', { label: text, value, group: 'lordSex' });

export const LordChangeSexWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView: title,
    maleBtn: sex('男', 1),
    femaleBtn: sex('女', 2),
    cancelBtn: button('jade', '取 消', { width: 200 }),
    confirmBtn: button('gold', '确 定', { width: 240 }),
  },
  layout: sheet(
    inner,
    row({ justify: 'center', gap: 80 }, 'maleBtn', 'femaleBtn'),
    row({ justify: 'center', gap: 24 }, 'cancelBtn', 'confirmBtn'),
  ),
});

/** Number of pixels by which the tallest screens extend beyond the window, above and below. */
const BEYOND = 250;

/**
 * With `BEYOND` at 250, the picture is 1206 + 2 * 250 = 1706 high. The upper shade is 410 high and
 * ends at y = 160, and the lower one is 610 high and starts at y = 846. `ani` has no size of its
 * own: it only marks a point, halfway across the width of 750. Inside `buttonGrp`, a column
 * arranges the controls, although the window itself is laid out freely.
 */
export const ChangeSexViewSkin = skin({
  width: 750,
  height: 1206,
  parts: {
    // The picture extends above and below the window, so that it fills tall screens.
    ground: image('resource/assets/res/bg/change_sex_moon.jpg', {
      left: 0,
      right: 0,
      top: -BEYOND,
      bottom: -BEYOND,
      fit: 'cover',
    }),
    headShade: frame('nightfall', { left: 0, right: 0, top: -BEYOND, height: BEYOND + 160 }),
    footShade: frame('dusk', { left: 0, right: 0, bottom: -BEYOND, height: BEYOND + 360 }),
    ani: group({ left: 375, y: 936, width: 0, height: 0, ...untouched }),
    headList: list({ itemRenderer: 'ChangeSexItem', left: 24, top: 180, gap: 20, virtual: false }),
    titleTxt: label('title', '阴阳易转', { horizontalCenter: 0, top: 60, ...untouched }),
    hintTxt: label('label', '另选形象，或另取一名，便可转换', {
      horizontalCenter: 0,
      top: 130,
      ...untouched,
    }),
    closeBtn: button('close', '', { width: 72, right: 20, top: 46 }),
    buttonGrp: group(
      { left: 40, right: 40, bottom: 36 },
      {
        inputNameTxt: input('新的名字，最多六个字'),
        randomNameBtn: button('jade', '随机', { width: 120 }),
        costView: part('CostView', { skinName: 'CostLineBrightSkin', ...untouched }),
        cancelBtn: button('jade', '取 消', { width: 170 }),
        changeBtn: button('gold', '转 换', { width: 210 }),
      },
      column(
        { gap: 16, align: 'fill' },
        row({ gap: 14 }, fill('inputNameTxt'), 'randomNameBtn'),
        row({ gap: 16 }, 'costView', space(), 'cancelBtn', 'changeBtn'),
      ),
    ),
  },
  layout: free,
});

/**
 * The portrait frame takes the upper 120 of the 132 pixels, and the icon sits 6 pixels inside it
 * on each side: 120 - 2 * 6 = 108. The sex icon reaches from y = 90 to 124, so it hangs 4 pixels
 * below the frame. `chosen` covers the same area as `ground` and stays hidden until the cell is
 * selected.
 */
export const ChangeSexItemSkin = skin({
  width: 120,
  height: 132,
  parts: {
    ground: frame('portrait', { left: 0, right: 0, top: 0, height: 120 }),
    chosen: frame('portraitChosen', { left: 0, right: 0, top: 0, height: 120, visible: false }),
    headIcon: image('', { left: 6, top: 6, width: 108, height: 108, ...untouched }),
    sexIcon: image('', { right: 4, bottom: 8, width: 34, height: 34, ...untouched }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});
