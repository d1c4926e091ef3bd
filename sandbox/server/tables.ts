import { type ByKey, indexed } from '#data/rows';
import type { Row, Tables } from '#data/tables';
import { builtInMessages } from '#framework/messages/builtInMessages';
import { tableParts } from '../content';

const tables: { [T in keyof Tables]?: ByKey<Row<T>> } = {};
const lists: { [table: string]: readonly unknown[] } = {};

export function rowsOf<T extends keyof Tables>(table: T): readonly Row<T>[] {
  lists[table] ??= tableParts.flatMap(part => (part.table === table ? (part.rows as Row<T>[]) : []));
  return lists[table] as readonly Row<T>[];
}

/** Returns a row of the server's tables, or undefined if there is none with this ID. */
export function rowOf<T extends keyof Tables>(table: T, id: number | undefined): Row<T> | undefined {
  const known: ByKey<any> | undefined = tables[table];
  if (known) return known[id ?? 0];
  tables[table] = indexed(rowsOf(table) as any[], row => row.id) as any;
  return rowOf(table, id);
}

export function paramOf<P extends keyof Tables['SystemParamData']>(
  name: P,
): Tables['SystemParamData'][P] | undefined {
  const parts = tableParts.filter(part => part.table === 'SystemParamData');
  return (parts.findLast(({ rows }) => name in rows)?.rows as any)?.[name];
}

let codes: ReadonlyMap<string, number> | undefined;

/** Returns the numeric ID of a message, which is sent as an error code. */
export function codeOf(msgId: string): number {
  codes ??= new Map([
    ...builtInMessages.map(([id, key]) => [key, id] as const),
    ...rowsOf('MsgData').map(row => [row.msgId, row.id] as const),
  ]);
  return codes.get(msgId)!;
}
