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

/** Finds a row in the server's own tables. */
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

/** ID of a message, for answers that contain a reason. */
export function codeOf(msgId: string): number {
  codes ??= new Map([
    ...builtInMessages.map(([id, key]) => [key, id] as const),
    ...rowsOf('MsgData').map(row => [row.msgId, row.id] as const),
  ]);
  return codes.get(msgId)!;
}
