import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, free, part, row, skin } from '#platform/kit/skin';
import { MAP } from './chapterPlaces';

const panelBottomView = part('PanelBottomView');

export const StageMapViewSkin = skin({
  width: 690,
  frame: 'paper',
  parts: {
    panelBottomView,
    mapFrame: group(
      { fillsWidth: true, height: MAP.height },
      {
        mapScroller: scroller(
          {
            mapGroup: group(
              {},
              {
                landImg: image('', { width: MAP.width, height: MAP.height }),
                placeGroup: group(
                  { top: MAP.top, bottom: 0, width: MAP.width },
                  {
                    chapterList: list({ itemRenderer: 'StageMapItemView', ...whole }),
                    headIcon: part('LordHeadIcon', {
                      ...untouched,
                      skinName: 'HomeHeadSkin',
                      width: 64,
                      height: 64,
                    }),
                    handEffect: group(untouched),
                  },
                  free,
                ),
              },
              free,
            ),
          },
          { ...whole, canScrollV: false, bounce: false },
        ),
        mapEdge: frame('portrait', { ...whole, ...untouched }),
      },
      free,
    ),
    closeBtn: button('jade', '返 回', { width: 260 }),
  },
  layout: column({ pad: [-22, 22, 26, 22], gap: 18 }, 'panelBottomView', 'mapFrame', 'closeBtn'),
});

export const StageMapItemViewSkin = skin({
  width: 156,
  height: 140,
  parts: {
    signImg: image('stage_map_sign', { left: 0, top: 0, width: 156, height: 128 }),
    nameBg: frame('pill', { left: 8, right: 8, bottom: 0, height: 40 }),
    nameTxt: label('label', '', { horizontalCenter: 0, bottom: 5 }),
    passedImg: image('stage_map_passed', { right: 0, top: 8, width: 52, height: 52 }),
  },
  layout: free,
});

const chapterWindow = { width: 560, frame: 'paper' } as const;
const nameTxt = label('heading', '', { fontSize: 44 });
const told = (...lines: string[]) =>
  column(
    { pad: [-22, 32, 36, 32], gap: 26 },
    'panelBottomView',
    'nameTxt',
    row({ frame: 'field', pad: [22, 20], justify: 'center' }, ...lines),
  );

export const StageMapWindowViewSkin = skin({
  ...chapterWindow,
  parts: {
    panelBottomView,
    nameTxt,
    current: label('strong', '少侠正在此地历练'),
    passed: label('gain', '此地妖患已平'),
  },
  layout: told('current', 'passed'),
});

export const StageHelpFailWindowViewSkin = skin({
  ...chapterWindow,
  parts: { panelBottomView, nameTxt, conditionTxt: label('text', '', { align: 'center', lineSpacing: 12 }) },
  layout: told('conditionTxt'),
});
