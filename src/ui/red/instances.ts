import { Data } from '#data/Data';
import type { Tables } from '#data/tables';
import type { RedNode } from './RedNode';

export type Index = number | string;

/** One of the red points that a row stands for. Its condition looks at the record, where it has one. */
interface Instance {
  readonly index?: Index;
  readonly record?: unknown;
}

type Rec = Readonly<Record<string, any>>;

const fromTable = <T>(read: (table: keyof Tables) => T, table: string): T => read(table as keyof Tables);
const entriesOf = (row: Rec | undefined, field: string): [number, any][] => {
  const list = row?.[field];
  return Array.isArray(list) ? [...list.entries()].filter(([, entry]) => entry) : [];
};

/** The entries of a list in one row: "Table.list", with a further part, and with the row's id behind a comma. */
function entriesOfRow(param: string, ownId: Index | undefined): { entries: [number, any][]; more?: string } {
  const [path, id] = param.split(',');
  const [table, field, more] = path.split('.');
  const row = fromTable(name => Data.getItem(name, Number(id) || (ownId ?? '')), table);
  return { entries: entriesOf(row, field), more };
}

const KINDS: Readonly<Record<number, (param: string, parent: RedNode) => readonly Instance[]>> = {
  /** One. */
  1: param => [{ index: param }],

  /** "3:7": one for each number. */
  2: param => {
    const [from, to] = param.split(':').map(part => Number.parseInt(part, 10));
    return Array.from({ length: Math.max(0, to - from + 1) || 0 }, (_, step) => ({ index: from + step }));
  },

  /** "Table" or "Table.column": one for each row. */
  3: param => {
    const [table, column = 'id'] = param.split('.');
    const rows: Rec[] = Object.values(fromTable(Data.getDict, table) ?? {});
    return rows.filter(Boolean).map(row => ({ index: row[column], record: row }));
  },

  /** One for each entry: by its place, by a column of it, or with "$v" by itself. */
  4: (param, parent) => {
    const { entries, more } = entriesOfRow(param, parent.parentsIndices.at(-1));
    return entries.map(([place, entry]) => {
      const column = more === '$v' ? undefined : more;
      const index = column ? entry[column] || 0 : more && typeof entry === 'number' ? entry : place;
      return { index, record: entry };
    });
  },

  /** One for each entry by its place, counted from a number. */
  5: (param, parent) => {
    const { entries, more } = entriesOfRow(param, parent.index);
    return entries.map(([place, entry]) => ({ index: place + (Number(more) || 0), record: entry }));
  },

  /** "1,2,gem": one for each value. */
  6: param => param.split(',').map(value => ({ index: value && !Number.isNaN(+value) ? +value : value })),

  /** As 4, over the lists of all rows; the condition looks at the row. */
  7: param => {
    const [table, field, column] = param.split('.');
    const rows: readonly Rec[] = fromTable(Data.getData, table);
    return rows.flatMap(row =>
      entriesOf(row, field).map(([place, entry]) => ({
        index: column ? entry[column] : place,
        record: row,
      })),
    );
  },
};

/** How many red points a row makes under a parent, and by which number or text each is known. */
export function instancesOf(numType = 1, param: string | undefined, parent: RedNode): readonly Instance[] {
  if (numType !== 1 && !param) return [];
  return KINDS[numType]?.(String(param ?? ''), parent) ?? [];
}
