import { frame, group, image, label, untouched, whole } from '#platform/kit/parts';
import { free, part, row, skin } from '#platform/kit/skin';
import { IconPlace } from '#player/functions/tables';
import { letsThrough } from '../blocks';

/**
 * Returns the skin of a person whose feet are at `x` and `y`. The person's name is below the feet, or above
 * the head if `isNamedAbove` is set.
 */
const entry = (x: number, y: number, isNamedAbove = false) => {
  const plate = { x: x - 62, y: isNamedAbove ? y - 212 : y + 4, width: 124, height: 38, ...untouched };
  return {
    width: 2 * x,
    height: y + 40,
    parts: {
      // Touch area of the person, including the name.
      touchGrp: group({ x: x - 62, y: y - (isNamedAbove ? 212 : 170), width: 124, height: 222 }),
      titleBg: frame('pill', plate),
      titleGrp: group(
        { ...plate, x, y: plate.y + 19, width: 0, height: 0, scaleX: 0.62, scaleY: 0.62 },
        { title: image('', { horizontalCenter: 0, verticalCenter: 0 }) },
        free,
      ),
      markFlag: image('resource/assets/res/text/wz_双倍.png', {
        ...untouched,
        // Places the word "double" at the lower right corner of the person's name.
        x: x + 34,
        y: plate.y + 26,
        scaleX: 0.5,
        scaleY: 0.5,
        visible: false,
      }),
      redPrompt: part('RedPointView', { x: x + 50, y: plate.y - 8, visible: false }),
    },
    layout: free,
  } as const;
};

export const CityBuildingSkin = skin(entry(110, 200));
export const CityWantedSkin = skin(entry(97, 90, true));
export const CityServerSkin = skin(entry(95, 125, true));
export const CityPartySkin = skin(entry(127, 230, true));
export const CityActivitySkin = skin(entry(97, 215, true));
export const CityDailySkin = skin(entry(120, 190));
export const CityAwakeSkin = skin(entry(95, 125));

/**
 * Places a person in the city, with the feet at `x` and `y`. Only `touchGrp` reacts to touches, because the
 * skins of the persons overlap.
 */
const person = (skinName: string, [left, top]: readonly [number, number], x: number, y: number) =>
  part('HomeCity1Item', { skinName, x: x - left, y: y - top, ...letsThrough });

const icons = (LocationType: number, PositionParam: string, grid: object, place: object) => ({
  LocationType,
  PositionParam,
  IsHomeCity: true,
  ColumnGap: 100,
  RowGap: 118,
  ...grid,
  ...place,
});

/** Arrangement of small icons, which cover less of the city. */
const SMALL = { IsSmallIcon: true, MaxColumn: 8, ColumnGap: 81, RowGap: 108 };

export const HomeCitySkin = skin({
  parts: {
    night: frame('backdrop', whole),
    bg: image('ui_homeCity_json.bg', { horizontalCenter: 0, bottom: 0, ...untouched }),
    buttonGroup: group(
      { horizontalCenter: 0, bottom: 14, width: 750, height: 900, touchEnabled: false },
      {
        newCityBtn: part('HomeCity1Item', { skinName: 'CityBuildingSkin', x: 240, y: 232, ...untouched }),
        wantedBtn: person('CityWantedSkin', [97, 90], 165, 543),
        serverBtn: person('CityServerSkin', [95, 125], 585, 543),
        partyBtn: person('CityPartySkin', [127, 230], 300, 543),
        activityBtn: person('CityActivitySkin', [97, 215], 450, 543),
        effect: group({ x: 375, y: 650, width: 0, height: 0 }),
        dailyBtn: person('CityDailySkin', [120, 190], 210, 640),
        awakeBtn: person('CityAwakeSkin', [95, 125], 540, 640),
      },
      free,
    ),
    roleGrp: group(
      { left: 16, top: 8, ...untouched },
      {
        roleLevelTf: label('number', '', { fontSize: 24 }),
        roleNameTf: label('label', '', { fontSize: 24 }),
      },
      row({ gap: 10, frame: 'pill', pad: [6, 16] }, 'roleLevelTf', 'roleNameTf'),
    ),
    upMask: group(
      // The mask begins to the left of the first icon. Otherwise the icon's remaining time, which is wider
      // than the icon, would be clipped.
      { left: 0, top: 100, clipContent: true, touchEnabled: false },
      {
        upIconGroupView: part(
          'IconGroupViewBase',
          icons(IconPlace.cityTop, 'LUR', SMALL, { left: 5, top: 0 }),
        ),
      },
      free,
    ),
    arrowBtn: part('ToggleButton', { skinName: 'CityArrowSkin', right: 8 }),
    leftIconGroupView: part(
      'IconGroupViewBase',
      icons(IconPlace.cityLeft, 'LDC', { MaxRow: 5 }, { left: 4 }),
    ),
    rightIconGroupView: part(
      'IconGroupViewBase',
      icons(IconPlace.cityRight, 'RDC', { MaxRow: 6 }, { right: 3 }),
    ),
    downIconGroupView: part(
      'IconGroupViewBase',
      icons(
        IconPlace.cityFoot,
        'LUR',
        { MaxColumn: 8, ColumnGap: 86 },
        { horizontalCenter: -26, height: 130 },
      ),
    ),
  },
  layout: free,
});

export const CityArrowSkin = skin({
  width: 72,
  height: 72,
  frame: 'round',
  parts: {
    openTxt: label('label', '收起', { horizontalCenter: 0, verticalCenter: 0, fontSize: 20 }),
  },
  layout: free,
  states: { upAndSelected: { set: { openTxt: { text: '展开' } } } },
});

export const HomeMapBtnSkin = skin({
  width: 124,
  height: 104,
  parts: {
    button: part('Button', { ...whole, skinName: 'HomeMapPictureSkin' }),
    bg: frame('pill', { left: 0, right: 0, bottom: 2, height: 30, enabled: false }),
    bg2: frame('pill', { left: 20, right: 20, bottom: -22, height: 26, enabled: false }),
    cnName: label('label', '', { horizontalCenter: 0, bottom: 6, fontSize: 18, enabled: false }),
    numberName: label('small', '', { horizontalCenter: 0, bottom: -20, enabled: false }),
    redPrompt: part('RedPointView', { right: 21, top: 2, visible: false }),
  },
  layout: free,
});

export const HomeMapPictureSkin = skin({
  parts: { picture: image('home_map', { horizontalCenter: 0, top: 0, width: 80, height: 80 }) },
  layout: free,
});
