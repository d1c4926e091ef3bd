import type { List } from '#platform/kit/List';
import { label, list } from '#platform/kit/parts';
import { type BoxSpec, column, fill, row, type Settings, space } from '#platform/kit/skin';
import { sheet } from '#ui/widgets/blocks';

// Skin parts that the rankings of several dungeons use.

/** States of the rows. Every second row has a background. */
export const rankStripes = { 1: {}, 2: { set: { ground: { frame: 'field' } } } } as const;

/** Label for a value in a row of a ranking, for example the number of stars. */
export const rankValue = (width: number) => label('strong', '', { fontSize: 20, width, align: 'right' });
/** Label for the title of a column in a ranking. */
export const rankHead = (title: string, width: number) => label('quiet', title, { width, align: 'right' });

export const rankList = (itemRenderer: NonNullable<Settings<List>['itemRenderer']>) =>
  list({ itemRenderer, emptyText: '尚无人上榜' });
/** Layout of a ranking, with the column titles above the list. */
export const rankTable = (scroller: string, ...heads: readonly string[]): BoxSpec =>
  fill(column({ gap: 4, align: 'fill' }, row({ pad: [0, 18], gap: 14 }, space(), ...heads), fill(scroller)));

/** Layout of a ranking window. Below the list, it shows the player's own values with their titles. */
export const rankWindow = (list: BoxSpec, ...own: (readonly [title: string, value: string])[]): BoxSpec =>
  sheet(
    { pad: 24, gap: 16 },
    list,
    row({ frame: 'field', pad: [14, 20], justify: 'between' }, ...own.map(pair => row({ gap: 10 }, ...pair))),
  );
