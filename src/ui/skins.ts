/*
 * Defines the looks of small controls that repeat within windows: red points, list rows, item
 * cells, stars and tabs. Each skin names its parts, arranges them with a layout, and describes its
 * states as differences from those parts, so an empty state changes nothing.
 */
import { frame, group, label, untouched, whole } from '#platform/kit/parts';
import { column, free, part, row, skin } from '#platform/kit/skin';
import type { FrameName, TextName } from '#platform/kit/style';

/**
 * Builds a state that only scales `dot`. At 1.4, the 22 pixel dot measures 30.8 pixels and extends
 * 4.4 pixels beyond each edge of the skin.
 */
const size = (scale: number) => ({ set: { dot: { scaleX: scale, scaleY: scale } } });

export const RedPointSkin = skin({
  width: 22,
  height: 22,
  // The dot grows and shrinks around its centre.
  parts: { dot: frame('redPoint', { width: 22, height: 22, origin: { x: 11, y: 11 } }) },
  layout: free,
  states: { small: {}, big: size(1.4), gem: size(0.75) },
});

export const RedEffectSkin = skin({
  width: 0,
  height: 0,
  parts: { effect: group({ width: 0, height: 0, ...untouched }) },
  layout: free,
});

export const LogRowSkin = skin({
  parts: { labelDisplay: label('text', '', { wrap: true, fillsWidth: true }) },
  layout: column({ pad: [6, 12], align: 'fill' }, 'labelDisplay'),
});

export const DropDownRowSkin = skin({
  height: 56,
  parts: { ground: frame('row', whole), labelDisplay: label('text') },
  layout: row({ pad: [0, 18] }, 'labelDisplay'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * The tag starts hidden, so setting the text of `tagTxt` isn't enough: `tagGrp` must also be made
 * visible.
 */
export const SingleItemRowSkin = skin({
  width: 100,
  height: 100,
  parts: {
    singleItemView: part('SingleItemView', whole),
    tagGrp: group(
      { left: -4, top: -4, ...untouched, visible: false },
      { tagTxt: label('bar') },
      row({ pad: [2, 8], frame: 'pill' }, 'tagTxt'),
    ),
  },
  layout: free,
});

/**
 * Both stars fill the same place, so each state leaves one out: 1 keeps the empty star, 2 to 4 the
 * full one, which 3 and 4 recolour.
 */
export const StarItemSkin = skin({
  width: 34,
  height: 34,
  parts: {
    starBg: label('starEmpty', '★', { fontSize: 32, ...whole, align: 'center' }),
    star: label('number', '★', { fontSize: 32, ...whole, align: 'center' }),
  },
  layout: free,
  states: {
    1: { without: ['star'] },
    2: { without: ['starBg'] },
    3: { without: ['starBg'], set: { star: { style: 'starRed' } } },
    4: { without: ['starBg'], set: { star: { style: 'starViolet' } } },
  },
});

const tabSkin = (plain: FrameName, chosen: FrameName, letters: TextName, chosenLetters: TextName) =>
  ({
    height: 62,
    parts: { ground: frame(plain, whole), labelDisplay: label(letters) },
    layout: row({ pad: [0, 18], justify: 'center' }, 'labelDisplay'),
    states: {
      up: {},
      upAndSelected: { set: { ground: { frame: chosen }, labelDisplay: { style: chosenLetters } } },
    },
  }) as const;

export const Tab_btn_skin1 = skin(tabSkin('tab', 'tabChosen', 'tab', 'tabChosen'));
export const Tab_btn_skin5 = skin(tabSkin('row', 'rowChosen', 'text', 'strong'));
/**
 * The first `dark` and `gold` name frames, the last two name text styles.
 */
export const WantedChannelItemSkin = skin(tabSkin('dark', 'gold', 'dark', 'gold'));
