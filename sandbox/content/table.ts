import type { Tables } from '../../src/data/tables';

/** What one area puts into a table; several areas may add rows to the same one. */
export interface TablePart {
  table: keyof Tables;
  rows: object;
}

export function table<T extends keyof Tables>(
  name: T,
  rows: Tables[T] extends unknown[] ? Tables[T] : Partial<Tables[T]>,
): TablePart {
  return { table: name, rows };
}

/** Texts by key. Nobody names their ids, so those come from the keys. */
export function messages(assort: string, texts: Record<string, string>): TablePart {
  const rows = Object.entries(texts).map(([msgId, msg]) => ({ id: idOf(msgId), msgId, msg, assort }));
  return table('MsgData', rows);
}

/** Above all ids that the server sends as a result. */
function idOf(key: string): number {
  let hash = 0;
  for (const char of key) hash = (hash * 31 + char.charCodeAt(0)) % 899_999_981;
  return 100_000_000 + hash;
}

/** The picture of an item, drawn after what its name says in English, pinyin or Chinese. */
export const itemIcon = (name: string): string => `resource/assets/res/icon/item/${name}.png`;

/** Files that the client loads together: resource name to path below "resource/". */
export interface ResourceGroup {
  group: string;
  items: Record<string, string>;
}

export function group(name: string, items: Record<string, string>): ResourceGroup {
  return { group: name, items };
}
