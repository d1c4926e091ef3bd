import { ColumnLayout } from '#platform/kit/layout/BoxLayout';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import { aside, digits, PAGE_WIDTH, stage } from '../blocks';

// Pages of exteriors. They show a figure, the list of exteriors, and the attributes and costs of the selected
// exterior.

const EDGE = 4;
const EXTERIOR_STAGE = 350;
const EXTERIOR_LIST = 322;

export const exteriorList = {
  scroll: scroller(
    { itemList: list({ layout: new ColumnLayout({ gap: 8 }), places: 2 }) },
    { width: EXTERIOR_LIST, fillsWidth: false, canScrollH: false },
  ),
};

/** Parts around the figure that the exterior page and the buff page have in common. */
export const exteriorStage = {
  ...stage(PAGE_WIDTH, EXTERIOR_STAGE),
  dusk: frame('nightfall', { left: EDGE, right: EDGE, top: EDGE, height: 96, ...untouched }),
  whoGrp: group(
    { left: 20, top: 16, ...untouched },
    {
      qualityImg: image('', { width: 44, height: 44 }),
      showNameTxt: label('place'),
      levelText: label('label'),
    },
    row({ gap: 10 }, 'qualityImg', 'showNameTxt', 'levelText'),
  ),
  powerNumView: part('PowerNumView', { right: 20, top: 14, ...untouched }),
  lookBtn: aside('属性', 68),
};

/** Group for the figure. The view sets its scale, so the group around it has the scale for the page. */
const rolePic = group({ width: 0, height: 0 });

export const figureOf = (scale: number) =>
  group(
    { left: PAGE_WIDTH / 2, top: 322, width: 0, height: 0, scaleX: scale, scaleY: scale, ...untouched },
    { rolePic },
    free,
  );

export const exteriorPage = {
  ...exteriorStage,
  ...exteriorList,
  figureGrp: figureOf(0.85),
  previewBtn: aside('试穿', 140),
  cancelPreBtn: aside('取消', 140),
  propTitle: label('quiet', '外观属性'),
  propList: list({ itemRenderer: 'PropItemWithDelta', touchEnabled: false }),
  partTitle: label('quiet', '部位'),
  partName: label('strong'),
  gainTitle: label('quiet', '战力'),
  addNumTxt: label('gain'),
  itemCost: part('CostView', { skinName: 'ItemCostSkin' }),
  costView: part('CostView', { skinName: 'ItemCostSkin' }),
  activationBtn: button('gold', '激 活', { width: 200 }),
  strengthenBtn: button('gold', '强 化', { width: 200 }),
  fullTxt: label('strong', '已达最高'),
};

/** Only used for the types of its parts. No view has this skin. */
export const ExteriorPageSkin = skin({ parts: exteriorPage });

/** Layout with the list beside the details. The costs and the button are below them. */
export const exteriorLayout = (
  onStage: readonly string[],
  about: readonly LayoutSpec[],
  costs: readonly LayoutSpec[],
) =>
  column(
    { gap: 12, align: 'fill' },
    layers(
      { height: EXTERIOR_STAGE },
      'bgImg',
      'dusk',
      'rim',
      ...onStage,
      'whoGrp',
      'powerNumView',
      'lookBtn',
    ),
    fill(
      row(
        { gap: 12, align: 'fill' },
        'scroll',
        fill(column({ frame: 'field', pad: [12, 10], gap: 6, align: 'fill' }, ...about)),
      ),
    ),
    row({ frame: 'field', pad: [8, 8, 8, 16], height: 92, gap: 12 }, ...costs),
  );

/** Layout for pages without the buttons for a preview. */
export const wornPageLayout = (...onStage: string[]) =>
  exteriorLayout(
    ['figureGrp', ...onStage],
    [
      row({ gap: 10, pad: [0, 12] }, 'propTitle', space(), 'partTitle', 'partName'),
      'propList',
      space(),
      row({ gap: 10, pad: [0, 12] }, 'gainTitle', 'addNumTxt'),
    ],
    ['itemCost', 'costView', 'fullTxt', space(), 'activationBtn', 'strengthenBtn'],
  );
export const exteriorPageLayout = (...onStage: string[]) =>
  wornPageLayout(...onStage, 'previewBtn', 'cancelPreBtn');

export const exteriorPageStates = {
  /** State for a page without any exterior. */
  none: {
    without: [
      'qualityImg',
      'showNameTxt',
      'levelText',
      'powerNumView',
      'itemCost',
      'costView',
      'fullTxt',
      'activationBtn',
      'strengthenBtn',
      'partTitle',
      'partName',
      'gainTitle',
      'addNumTxt',
    ],
  },
  not_activation: { without: ['costView', 'fullTxt', 'strengthenBtn'] },
  normal: { without: ['itemCost', 'fullTxt', 'activationBtn', 'partTitle', 'partName'] },
  full_lv: {
    without: [
      'itemCost',
      'costView',
      'activationBtn',
      'strengthenBtn',
      'partTitle',
      'partName',
      'gainTitle',
      'addNumTxt',
    ],
  },
} as const;

/** Row for an exterior, with one button to put it on and one to take it off. */
export const ShowEquipItemSkin = skin({
  width: EXTERIOR_LIST,
  height: 120,
  parts: {
    ground: frame('row', whole),
    item: part('SingleItemView', { infoId: 8, left: 12, top: 22, width: 76, height: 76 }),
    itemNameTxt: label('strong', '', { left: 98, top: 16, fontSize: 22 }),
    notActive: label('quiet', '战力', { left: 98, bottom: 26, ...untouched }),
    powerLab: digits({ left: 172, top: 66, scaleX: 0.7, scaleY: 0.7, ...untouched }),
    showBtn: part('Button', { skinName: 'SmallButtonSkin', label: '穿戴', right: 6, bottom: 0 }),
    unShowBtn: part('Button', { skinName: 'SmallButtonSkin', label: '卸下', right: 6, bottom: 0 }),
    redPrompt: part('RedPointView', { right: 4, top: 4, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

export const SmallButtonSkin = skin({
  width: 104,
  height: 72,
  parts: {
    ground: frame('dark', { left: 4, right: 4, top: 4, bottom: 4 }),
    labelDisplay: label('dark', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 22 }),
  },
  layout: free,
});
