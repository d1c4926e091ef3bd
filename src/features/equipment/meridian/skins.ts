/*
 * Describes the meridian window and the lines of its chart as data. `JingMaiMainView` uses the
 * part names as its members through `PartsOf`, so a rename must be made in both places. `GrpLine`
 * and `GrpBall` start empty and are filled by `VeinChart`. The cost row and the buttons share one
 * area with `levelMax`, and the view shows one or the other, depending on whether a next level
 * exists.
 */
import { button, check, frame, group, image, label, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, compared, header, INGOTS_FOR_LACK, lines, PAGE_WIDTH, scenery } from '#ui/widgets/blocks';

/**
 * Has to match the picture height that the point coordinates in `VeinChart` assume. Their width of
 * 694 follows from the window: 730 less a padding of 18 on both sides.
 */
const HEIGHT = 430;

export const JingMaiMainViewSkin = skin({
  width: 730,
  height: 900,
  parts: {
    panelBottomView: header,
    ...scenery('resource/assets/res/ui/role/vein_moon.png', 70, PAGE_WIDTH, HEIGHT),
    figure: image('vein_figure', {
      width: 420,
      height: 420,
      horizontalCenter: 0,
      top: 8,
      alpha: 0.35,
      ...untouched,
    }),
    GrpLine: group({ ...whole, ...untouched }),
    GrpBall: group({ ...whole, ...untouched }),
    nameLab: label('place', '', { left: 24, top: 18, ...untouched }),
    lvLab: label('label', '', { left: 26, top: 66, ...untouched }),
    powerGrp: group(
      { right: 22, top: 18, ...untouched },
      { powerTitle: label('number', '战力'), powerLab: label('number') },
      row({ gap: 8 }, 'powerTitle', 'powerLab'),
    ),
    nowTitle: label('quiet', '当前属性'),
    list1: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '冲穴之后'),
    list2: lines(),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    checkBox: check(INGOTS_FOR_LACK),
    getLab: button('jade', '获取材料'),
    breakBtn: button('gold', ''),
    levelMax: label('heading', '八脉俱通　真气圆满', centred),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 14, align: 'fill' },
        layers(
          { height: HEIGHT },
          'scenery',
          'rim',
          'figure',
          'GrpLine',
          'GrpBall',
          'nameLab',
          'lvLab',
          'powerGrp',
        ),
        compared(['nowTitle', 'list1'], 'arrow', ['nextTitle', 'list2'], 150),
        layers(
          { height: 158 },
          column(
            { gap: 14, align: 'fill' },
            row({ height: 72, pad: [0, 6] }, 'costView', space(), 'checkBox'),
            row({ gap: 20 }, fill('getLab', 2), fill('breakBtn', 3)),
          ),
          'levelMax',
        ),
      ),
    ),
  ),
});

/**
 * `VeinChart` gives each line a height of 12 as well, so change both together. With insets of 2 at
 * top and bottom, the thumb is 8 pixels high.
 */
export const VeinLineSkin = skin({
  height: 12,
  frame: 'barThin',
  parts: { thumb: frame('barJade', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
});
