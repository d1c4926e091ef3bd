import { Data } from '#data/Data';
import type { Tables } from '#data/tables';
import type { RedNode } from './RedNode';

export type Index = number | string;

/** Red point to create for a row of `RedPointData`. `record` is used to evaluate the row's condition. */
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

/**
 * Returns the entries of a list in a table row. `param` is "Table.list" or "Table.list.more". The row's ID can follow
 * after a comma. Without this ID, the row with the ID `ownId` is used.
 */
function entriesOfRow(param: string, ownId: Index | undefined): { entries: [number, any][]; more?: string } {
  const [path, id] = param.split(',');
  const [table, field, more] = path.split('.');
  const row = fromTable(name => Data.getItem(name, Number(id) || (ownId ?? '')), table);
  return { entries: entriesOf(row, field), more };
}

const KINDS: Readonly<Record<number, (param: string, parent: RedNode) => readonly Instance[]>> = {
  /** Creates a single red point. */
  1: param => [{ index: param }],

  /** Creates one red point for each number in a range such as "3:7". */
  2: param => {
    const [from, to] = param.split(':').map(part => Number.parseInt(part, 10));
    return Array.from({ length: Math.max(0, to - from + 1) || 0 }, (_, step) => ({ index: from + step }));
  },

  /**
   * Creates one red point for each row of a table. `param` is "Table" or "Table.column". The column contains
   * the index of the red point.
   */
  3: param => {
    const [table, column = 'id'] = param.split('.');
    const rows: Rec[] = Object.values(fromTable(Data.getDict, table) ?? {});
    return rows.filter(Boolean).map(row => ({ index: row[column], record: row }));
  },

  /**
   * Creates one red point for each entry of a list. The index of the red point is the position of the entry. With
   * "Table.list.column", it is the value of this column, and with "Table.list.$v", the entry itself.
   */
  4: (param, parent) => {
    const { entries, more } = entriesOfRow(param, parent.parentsIndices.at(-1));
    return entries.map(([place, entry]) => {
      let index: Index = place;
      if (more === '$v') index = typeof entry === 'number' ? entry : place;
      else if (more) index = entry[more] || 0;
      return { index, record: entry };
    });
  },

  /**
   * Creates one red point for each entry of a list. The index of the red point is the position of the entry. With
   * "Table.list.5", 5 is added to each index.
   */
  5: (param, parent) => {
    const { entries, more } = entriesOfRow(param, parent.index);
    return entries.map(([place, entry]) => ({ index: place + (Number(more) || 0), record: entry }));
  },

  /** Creates one red point for each value in a list such as "1,2,gem". */
  6: param => param.split(',').map(value => ({ index: value && !Number.isNaN(+value) ? +value : value })),

  /**
   * Creates one red point for each entry in the lists of all rows. The condition is evaluated for the row,
   * not for the entry.
   */
  7: param => {
    const [table, field, column] = param.split('.');
    const rows: readonly Rec[] = fromTable(Data.getData, table);
    return rows.flatMap(row =>
      column
        ? entriesOf(row, field).map(([, entry]) => ({ index: entry[column], record: row }))
        : Array.from(row[field] ?? [], (_, place) => ({ index: place, record: row })),
    );
  },
};

/** Returns the red points that a row of `RedPointData` creates below a parent. */
export function instancesOf(numType = 1, param: string | undefined, parent: RedNode): readonly Instance[] {
  if (numType !== 1 && !param) return [];
  return KINDS[numType]?.(String(param ?? ''), parent) ?? [];
}
