import type { List } from '#platform/kit/List';
import { frame, label, list, whole } from '#platform/kit/parts';
import { type BoxSpec, column, fill, layers, row, type Settings, space } from '#platform/kit/skin';
import { sheet } from '#ui/widgets/blocks';
import { placed, placeMark } from '#ui/widgets/places';

// What the rankings of dungeons are made of. Rows take turns with their grounds, and the first has its own.

export const firstBg = frame('titleBar', { ...whole, visible: false });
export const rankPlace = { ground: frame('row', whole), firstBg, ...placeMark } as const;
export const rankStripes = { 1: {}, 2: { set: { ground: { frame: 'field' } } } } as const;
export const rankRow = (...values: readonly string[]): BoxSpec =>
  layers({}, 'ground', 'firstBg', placed(...values));

/** A value of each row, and its title over the list. */
export const rankValue = (width: number) => label('strong', '', { fontSize: 20, width, align: 'right' });
export const rankHead = (title: string, width: number) => label('quiet', title, { width, align: 'right' });

export const rankList = (itemRenderer: NonNullable<Settings<List>['itemRenderer']>) =>
  list({ itemRenderer, emptyText: '尚无人上榜' });
/** The list under the titles of its values. */
export const rankTable = (scroller: string, ...heads: readonly string[]): BoxSpec =>
  fill(column({ gap: 4, align: 'fill' }, row({ pad: [0, 18], gap: 14 }, space(), ...heads), fill(scroller)));

/** The list, and at its foot what the player himself has: each a title and a value. */
export const rankWindow = (list: BoxSpec, ...own: (readonly [title: string, value: string])[]): BoxSpec =>
  sheet(
    { pad: 24, gap: 16 },
    'panelBottomView',
    list,
    row({ frame: 'field', pad: [14, 20], justify: 'between' }, ...own.map(pair => row({ gap: 10 }, ...pair))),
  );
