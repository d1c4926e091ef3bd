/*
 * Checks the content tables against each other and describes each problem in a line of text.
 * `contentFaults` first merges the parts into one list of rows per table and only then runs the
 * checks, so a row can refer to a table that comes later in the parts. The `rules` that the areas'
 * `tables.ts` modules export drive the checks in its loop, while duplicate keys and unknown item
 * IDs are found without them. `idsAt` reads the references in a row, and `keyOf` names the row in
 * the messages.
 */
import type { Prop } from '#data/PropUtils';
import type { DropGroupData, EquipRandomAttData, GrowthStep, TableRules } from '#data/tables';
import { cycles } from '../../tools/imports';
import { powerOf, stepped } from './attributes';
import type { TablePart } from './table';

type Row = Record<string, unknown>;
type Rows = Map<string, Row[]>;
type Refs = Record<string, Record<string, string | undefined>>;
type Columns = Record<string, Record<string, string[] | undefined>>;

/**
 * `eager` loads the modules at once, so the rules are ready without waiting. A module without
 * `rules` contributes an empty list, which `flatMap` drops.
 */
const areas = import.meta.glob<{ rules?: TableRules }>('../../src/**/tables.ts', { eager: true });
export const allRules = Object.values(areas).flatMap(({ rules }) => rules ?? []);

/** Checks the tables. Returns one line for each duplicate key, and for each row that breaks a rule of the client. */
export function contentFaults(parts: TablePart[], rules = allRules): string[] {
  const faults: string[] = [];
  const tables: Rows = new Map();
  const seen = new Set<string>();
  for (const { table, rows } of parts) {
    // A part holds either a list of rows or one object. The property names of an object are its
    // keys, so two parts that set the same parameter count as a duplicate.
    for (const key of Array.isArray(rows) ? rows.map(row => keyOf(table, row)) : Object.keys(rows)) {
      if (seen.has(`${table} ${key}`)) faults.push(`${table} has ${key} twice`);
      // Rows without a key stay out of `seen`, or the second of them would be reported as a
      // duplicate.
      if (key) seen.add(`${table} ${key}`);
    }
    tables.set(table, [...(tables.get(table) ?? []), ...[rows as Row].flat()]);
  }
  for (const { refs = {}, ends = {}, words = {}, rows = {}, growth = {}, previews = {} } of rules) {
    faults.push(...looseEnds(tables, refs), ...rings(tables, ends, refs), ...wrongLists(tables, words));
    faults.push(...wrongRows(tables, rows), ...losses(tables, growth));
    faults.push(...emptyPromises(tables, previews, refs));
  }
  // A key that occurs three times yields the same message twice, and the set keeps one.
  return [...new Set([...faults, ...unknownItems(tables)])];
}

/** Columns with this ending contain item IDs. Applies to all tables and to the configurations of activities. */
const ITEMS = /itemIds?$/i;

function unknownItems(tables: Rows): string[] {
  const known = new Set(tables.get('ItemData')?.map(({ id }) => String(id)));
  // Lists keep the path and objects extend it, so `{ data: [{ itemId: 5 }] }` is tested as
  // `data.itemId`. Zero and empty cells count as no item.
  const unknownIn = (cell: unknown, path: string): string[] => {
    if (Array.isArray(cell)) return cell.flatMap(each => unknownIn(each, path));
    if (cell && typeof cell === 'object')
      return Object.entries(cell).flatMap(([name, each]) => unknownIn(each, path ? `${path}.${name}` : name));
    return cell && ITEMS.test(path) && !known.has(String(cell)) ? [`${path} is ${cell}`] : [];
  };
  return [...tables].flatMap(([table, rows]) =>
    rows.flatMap(row =>
      unknownIn(row, '').map(slip => `${table} ${keyOf(table, row)}: ${slip}, and ItemData has no such row`),
    ),
  );
}

function wrongRows(tables: Rows, checks: NonNullable<TableRules['rows']>): string[] {
  const has = (table: string, key: unknown) =>
    !!tables.get(table)?.some(row => keyOf(table, row) === String(key));
  return Object.entries(checks).flatMap(([table, faultsOf]) =>
    (tables.get(table) ?? []).flatMap(row =>
      Array.from(faultsOf(row as never, has), fault => `${table} ${keyOf(table, row)}: ${fault}`),
    ),
  );
}

/** Returns the upgrades after which the player has less power than just before them. */
function losses(tables: Rows, growth: NonNullable<TableRules['growth']>): string[] {
  const attributes = new Map((tables.get('EquipRandomAttData') ?? []).map(row => [row.id, row]));
  // Merges the parameters into one object, because a step can name a parameter that holds the
  // row's ID instead of the ID itself.
  const params = Object.assign({}, ...(tables.get('SystemParamData') ?? []));
  const propsOf = ([row, times = 1]: GrowthStep['gives'] = [0]): Prop[] => {
    const { att = [] } = (attributes.get(params[row!] ?? row) ?? {}) as Partial<EquipRandomAttData>;
    // Counts the lowest roll. Row 2101 has `min` 125 and `max` 165 for `basePa`, and enters with
    // 125 if `times` is 1.
    return att.flatMap(entry => (entry ? stepped(entry.att, entry.min * times) : []));
  };
  return Object.entries(growth).flatMap(([table, waysOf]) =>
    waysOf((tables.get(table) ?? []) as never).flatMap((steps, way) =>
      steps.flatMap(({ gives }, place) => {
        const last = steps[place - 1];
        // The power just before a step comes from `gives` and `within` of the last step together.
        // With 130 before and 120 after, a loss of 10 is reported. A loss below 0.5 rounds to 0
        // and passes.
        const before = last ? powerOf([...propsOf(last.gives), ...propsOf(last.within)]) : 0;
        const loss = Math.round(before - powerOf(propsOf(gives)));
        return loss > 0 ? `${table}, way ${way + 1}: step ${place + 1} takes ${loss} power away` : [];
      }),
    ),
  );
}

/** Returns the items that a row shows in a preview, although players can't get them there. */
function emptyPromises(tables: Rows, previews: Columns, refs: Refs): string[] {
  const groups = new Map((tables.get('DropGroupData') ?? []).map(row => [String(row.id), row]));
  const coins = new Map((tables.get('MoneyListData') ?? []).map(({ id, itemId }) => [id, String(itemId)]));
  // Follows nested groups down to item IDs. Money becomes the ID of its item, so that a preview
  // with the coin's item matches a group that pays money.
  const goodsIn = (groupId: string): string[] =>
    ((groups.get(groupId) ?? {}) as Partial<DropGroupData>).data?.flatMap(({ item, money, drop }) =>
      drop ? goodsIn(String(drop.id)) : item ? String(item.id) : (coins.get(money?.type) ?? []),
    ) ?? [];
  return Object.entries(previews).flatMap(([table, columns]) => {
    const goodsAt = (row: Row, column: string) => {
      const ids = idsAt(row, column);
      return refs[table]?.[column] === 'DropGroupData' ? ids.flatMap(goodsIn) : ids;
    };
    return (tables.get(table) ?? []).flatMap(row =>
      Object.entries(columns).flatMap(([column, sources = []]) => {
        const real = new Set(sources.flatMap(source => goodsAt(row, source)));
        const empty = [...new Set(goodsAt(row, column))].filter(id => !real.has(id));
        return empty.map(
          id => `${table} ${keyOf(table, row)}: ${column} shows item ${id}, which it never gives`,
        );
      }),
    );
  });
}

function looseEnds(tables: Rows, refs: Refs): string[] {
  const faults: string[] = [];
  for (const [table, columns] of Object.entries(refs)) {
    for (const [column, target] of Object.entries(columns)) {
      // `target` is a table, or a table and a column, such as `A.b`. Without a column, `keyOf`
      // picks the table's usual key.
      const [place, key] = target!.split('.');
      const known = new Set(tables.get(place)?.map(row => keyOf(place, row, key)));
      for (const row of tables.get(table) ?? []) {
        for (const id of idsAt(row, column)) {
          if (known.has(id)) continue;
          faults.push(`${table} ${keyOf(table, row)}: ${column} is ${id}, and ${place} has no such row`);
        }
      }
    }
  }
  return faults;
}

function rings(tables: Rows, ends: Record<string, string[]>, refs: Refs): string[] {
  return Object.entries(ends).flatMap(([table, columns]) => {
    // The graph needs the same key that the columns refer to, or its edges wouldn't meet the rows
    // and rings would go unnoticed.
    const key = refs[table]?.[columns[0]]?.split('.')[1];
    const next = (row: Row) => columns.flatMap(column => idsAt(row, column));
    const graph = new Map((tables.get(table) ?? []).map(row => [keyOf(table, row, key), next(row)]));
    return cycles(graph).map(cycle => `${table} has a ${cycle}`);
  });
}

function wrongLists(tables: Rows, words: Record<string, number>): string[] {
  return (tables.get('MsgData') ?? []).flatMap(({ msgId, msg }) => {
    const needed = words[String(msgId)];
    const count = String(msg).split(',').length;
    return needed && count !== needed
      ? `MsgData ${msgId} has ${count} words, and the code needs ${needed}`
      : [];
  });
}

function keyOf(table: string, row: Row, column?: string): string {
  return String(row[column ?? (/^(Constant|Party)Data$/.test(table) ? 'lv' : 'id')] ?? '');
}

/** Returns the IDs in a column. `column` can be a path through nested lists and objects. */
export function idsAt(value: unknown, column: string): string[] {
  let found = [value];
  // `flat` opens one level of lists before each step. For item 2101, `equipAttGroup.id` first
  // finds the two entries, then `[9001]` and `[9011]`, and the result is '9001' and '9011'.
  for (const name of column.split('.')) found = found.flat().map(entry => (entry as Row | null)?.[name]);
  return found.flat().filter(Boolean).map(String);
}
