import { frame, label, whole } from '#platform/kit/parts';
import { type BoxSpec, column, fill, layers, part, row } from '#platform/kit/skin';

// What the rankings of dungeons are made of.

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;

/** Rows take turns with their grounds. */
export const rankGround = { ground: frame('row', whole) } as const;
export const rankStripes = { 1: {}, 2: { set: { ground: { frame: 'field' } } } } as const;

/** The medal of one of the three best. A scale leaves the room that it takes, so it moves by half of the rest. */
export function medal(scale: number, place = 0) {
  const shift = 30 * (1 - scale);
  return part('View', {
    skinName: 'RankMedalSkin',
    currentState: place ? String(place) : '',
    scaleX: scale,
    scaleY: scale,
    horizontalCenter: shift,
    verticalCenter: shift,
  });
}

/** See `showPlace`. */
export const rankPlace = {
  rankImg: medal(0.7),
  rankTxt: label('strong', '', centred),
} as const;

/** The place, the name with all the room that is left, and values. */
export const rankRow = (name: string, ...values: string[]): BoxSpec =>
  layers(
    {},
    'ground',
    row(
      { gap: 14, pad: [8, 18] },
      layers({ width: 54, height: 48 }, 'rankImg', 'rankTxt'),
      fill(name),
      ...values,
    ),
  );

/** The list, and at its foot what the player himself has: each a title and a value. */
export const rankWindow = (list: string, ...own: (readonly [title: string, value: string])[]): BoxSpec =>
  column(
    { pad: [-22, 24, 24, 24], gap: 16, align: 'fill' },
    'panelBottomView',
    fill(list),
    row({ frame: 'field', pad: [14, 20], justify: 'between' }, ...own.map(pair => row({ gap: 10 }, ...pair))),
  );
