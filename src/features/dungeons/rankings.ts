import type { List } from '#platform/kit/List';
import { label, list } from '#platform/kit/parts';
import { type BoxSpec, column, fill, row, type Settings, space } from '#platform/kit/skin';
import { sheet } from '#ui/widgets/blocks';

// Skin parts shared by the rankings of dungeons, in addition to `placeRow`.

export const rankStripes = { 1: {}, 2: { set: { ground: { frame: 'field' } } } } as const;

/** A row's value, and the title of its column. */
export const rankValue = (width: number) => label('strong', '', { fontSize: 20, width, align: 'right' });
export const rankHead = (title: string, width: number) => label('quiet', title, { width, align: 'right' });

export const rankList = (itemRenderer: NonNullable<Settings<List>['itemRenderer']>) =>
  list({ itemRenderer, emptyText: '尚无人上榜' });
/** Layout of the list below its column titles. */
export const rankTable = (scroller: string, ...heads: readonly string[]): BoxSpec =>
  fill(column({ gap: 4, align: 'fill' }, row({ pad: [0, 18], gap: 14 }, space(), ...heads), fill(scroller)));

/** Layout of the list with the player's own values below it, each with a title. */
export const rankWindow = (list: BoxSpec, ...own: (readonly [title: string, value: string])[]): BoxSpec =>
  sheet(
    { pad: 24, gap: 16 },
    'panelBottomView',
    list,
    row({ frame: 'field', pad: [14, 20], justify: 'between' }, ...own.map(pair => row({ gap: 10 }, ...pair))),
  );
