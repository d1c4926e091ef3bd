import type { List } from '#platform/kit/List';
import { label, list } from '#platform/kit/parts';
import { type BoxSpec, column, fill, row, type Settings, space } from '#platform/kit/skin';
import { sheet } from '#ui/widgets/blocks';

// What the rankings of dungeons are made of, besides the `placeRow`. Rows take turns with their grounds.

export const rankStripes = { 1: {}, 2: { set: { ground: { frame: 'field' } } } } as const;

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
