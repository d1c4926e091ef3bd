import { frame, whole } from '#platform/kit/parts';
import { type BoxSpec, fill, layers, row } from '#platform/kit/skin';
import { sheet } from '#ui/widgets/blocks';
import { placed, placeMark } from '#ui/widgets/places';

// What the rankings of dungeons are made of. Rows take turns with their grounds.

export const rankPlace = { ground: frame('row', whole), ...placeMark } as const;
export const rankStripes = { 1: {}, 2: { set: { ground: { frame: 'field' } } } } as const;
export const rankRow = (...values: readonly string[]): BoxSpec => layers({}, 'ground', placed(...values));

/** The list, and at its foot what the player himself has: each a title and a value. */
export const rankWindow = (list: string, ...own: (readonly [title: string, value: string])[]): BoxSpec =>
  sheet(
    { pad: 24, gap: 16 },
    'panelBottomView',
    fill(list),
    row({ frame: 'field', pad: [14, 20], justify: 'between' }, ...own.map(pair => row({ gap: 10 }, ...pair))),
  );
