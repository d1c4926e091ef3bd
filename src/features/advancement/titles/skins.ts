/*
 * Declares how the title window, its page, a cell of the title list and a dialog with the total
 * power look. Each skin names its parts, and `layout` arranges them by these names or, if it is
 * `free`, leaves them at their own coordinates. A state changes a skin by leaving out the parts
 * under `without` and by overriding properties under `set`. A part that is renamed must therefore
 * be renamed in the layout and in the states as well.
 */
import { Feature } from '#data/features';
import { button, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, dialog, PAGE_WIDTH, panelBottomView, scenery, sheet } from '#ui/widgets/blocks';

export const TitleViewSkin = skin(tabWindowSkin({ label: '称号', funcId: Feature.TITLES }));

// Size of the area that shows the selected title, in pixels.
const HEIGHT = 420;

/** Container without a size. It is the origin for the effect. */
const point = (x: number, y: number) => group({ x, y, width: 0, height: 0, inLayout: false, ...untouched });
/**
 * Puts a pill-shaped frame around a part. `text` is the name of the part, such as 'activeNumTxt',
 * not the words to show.
 */
const pill = (text: string) => row({ frame: 'pill', pad: [5, 18] }, text);

/**
 * The four states differ in the bottom row. Without its item, a title shows the item, its name and
 * `getItemBtn`; with the item at hand, `readyTxt` and `activeBtn`; once active, `activeTxt` and
 * `wearBtn`. The worn state leaves out the same parts as the active one and just changes two
 * texts. A part added to that row appears in the four states until their `without` lists name it.
 * The origin of the effect is the middle of the stage, at y = 420 / 2 = 210.
 */
export const TitleStackViewSkin = skin({
  parts: {
    tweenListView: part('TweenListView', { height: 92 }),
    stageGrp: group(
      { width: PAGE_WIDTH, height: HEIGHT },
      {
        ...scenery('resource/assets/res/bg/title_cherry.png', 120, PAGE_WIDTH, HEIGHT),
        titleEffectContainer: point(PAGE_WIDTH / 2, HEIGHT / 2),
        powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 16, ...untouched }),
        totalsGrp: group(
          { left: 16, bottom: 14, ...untouched },
          { activeNumTxt: label('label'), totalPowerTxt: label('label') },
          row({ gap: 10 }, pill('activeNumTxt'), pill('totalPowerTxt')),
        ),
        lookBtn: part('Button', { skinName: 'StageButtonSkin', label: '总览', right: 14, bottom: 8 }),
      },
      free,
    ),
    propTitle: label('quiet', '称号属性'),
    propList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
    goodsItem: part('SingleItemView', { infoId: 2, width: 70, height: 70 }),
    needTitle: label('quiet', '激活所需'),
    itemNameTxt: label('strong'),
    readyTxt: label('gain', '信物已备，可以激活'),
    activeTxt: label('gain', '已激活'),
    getItemBtn: button('jade', '获取信物', { width: 220 }),
    activeBtn: button('gold', '激 活', { width: 220 }),
    wearBtn: button('gold', '佩 戴', { width: 220 }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'tweenListView',
    'stageGrp',
    fill(column({ frame: 'field', pad: [16, 22], gap: 8, align: 'start' }, 'propTitle', 'propList')),
    row(
      { frame: 'field', pad: [8, 10, 8, 18], height: 92, gap: 14 },
      'goodsItem',
      column({ align: 'start', gap: 2 }, 'needTitle', 'itemNameTxt'),
      'readyTxt',
      'activeTxt',
      space(),
      'getItemBtn',
      'activeBtn',
      'wearBtn',
    ),
  ),
  states: {
    cannot_activated_state: { without: ['readyTxt', 'activeTxt', 'activeBtn', 'wearBtn'] },
    can_activated_state: {
      without: ['goodsItem', 'needTitle', 'itemNameTxt', 'activeTxt', 'getItemBtn', 'wearBtn'],
    },
    active_and_no_wear_state: {
      without: ['goodsItem', 'needTitle', 'itemNameTxt', 'readyTxt', 'getItemBtn', 'activeBtn'],
    },
    active_and_wear_state: {
      without: ['goodsItem', 'needTitle', 'itemNameTxt', 'readyTxt', 'getItemBtn', 'activeBtn'],
      set: { activeTxt: { text: '佩戴中' }, wearBtn: { label: '已佩戴' } },
    },
  },
});

/**
 * Selecting a cell changes nothing but the frame of `ground`. Neither state touches `maskImg` or
 * `isWearImg`, so the skin by itself shows both the lock and the badge, and hiding them is not a
 * matter of states. `redPrompt` is the one part that starts hidden.
 */
export const TitleListItemSkin = skin({
  width: 160,
  height: 88,
  parts: {
    ground: frame('row', whole),
    titleNameTxt: label('strong', '', centred),
    maskImg: group(
      whole,
      {
        veil: frame('veil', whole),
        lockImg: image('icon_lock', { width: 28, height: 28, right: 6, bottom: 6 }),
      },
      free,
    ),
    isWearImg: group(
      { left: 4, top: 0, ...untouched },
      { wornTxt: label('count', '佩戴', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [0, 8], height: 28 }, 'wornTxt'),
    ),
    redPrompt: part('RedPointView', { right: 4, top: 4, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * The effect has its origin at x = 275, half of the width of 550, but at y = 150, which is 30
 * pixels below the middle of the 240 pixels of height.
 */
export const TitleInfoWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    stageGrp: group(
      { width: 550, height: 240 },
      {
        ...scenery('resource/assets/res/bg/title_cherry.png', 236, 550, 240),
        titleEffectContainer: point(275, 150),
      },
      free,
    ),
    powerGrp: group(
      {},
      { powerTitle: label('text', '称号总战力'), powerTxt: label('gain', '', { fontSize: 28 }) },
      row({ gap: 12 }, 'powerTitle', 'powerTxt'),
    ),
    propList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
  },
  layout: sheet(
    { gap: 20 },
    'stageGrp',
    row({ justify: 'center' }, 'powerGrp'),
    column({ frame: 'field', pad: [16, 22], gap: 8, align: 'start' }, 'propList'),
  ),
});
