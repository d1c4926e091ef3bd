import type { Tables } from '#data/tables';
import { skinsIn } from '#platform/kit/skin';
import { zip } from '../zip';
import { withSources } from './shop/sources';
import { group, type PictureWords, type ResourceGroup, type TablePart } from './table';

const areas = import.meta.glob<Record<string, TablePart | ResourceGroup | PictureWords>>(
  ['./**/*.ts', '!./{index,table,faults}.ts', '!./**/*.test.ts'],
  { eager: true },
);
const all = Object.values(areas).flatMap(area => Object.values(area));

export const tableParts = merged(withSources(all.filter(entry => 'table' in entry)));
const groups = [
  ...all.filter(entry => 'group' in entry),
  group('config', { data_json: 'config/data.json' }),
  // Archive with all tables. It has the ending of a picture, because one mini-game platform can only download pictures.
  group('config_zip', { config_jpg: { path: 'config/config.jpg', kind: 'bytes' } }),
];
const spellings = new Map(
  all
    .flatMap(entry => ('words' in entry ? Object.entries(entry.words) : []))
    .flatMap(([name, words]): [string, string][] =>
      typeof words === 'string' ? [[name, words]] : words.map((word, index) => [`${name}${index + 1}`, word]),
    ),
);
/** Returns the names of all files in a resource group. Several modules can add files to the same group. */
const namesIn = (name: string) =>
  groups.flatMap(({ group, items }) => (group === name ? Object.keys(items) : []));

const skinFiles = import.meta.glob<Record<string, unknown>>('../../src/**/skins.ts');
/** Exports of all skin files. Omits files with a syntax error, so that the server starts anyway. */
const skins = await Promise.all(Object.values(skinFiles).map(load => load().catch(() => ({}))));

const files: Record<string, () => object> = {
  'resource/default.res.json': () => ({
    groups: Object.fromEntries(groups.map(({ group }) => [group, namesIn(group)])),
    items: Object.assign({}, ...groups.map(({ items }) => items)),
  }),
  'resource/default.thm.json': () => ({
    skins: skins.flatMap(skinsIn).map(([name]) => name),
  }),
  'resource/config/data.json': tables,
};

function tables(): Partial<Record<keyof Tables, object>> {
  const tables: Partial<Record<keyof Tables, object>> = {};
  for (const { table, rows } of tableParts) {
    const former = tables[table] ?? [];
    tables[table] = Array.isArray(rows) ? [...(former as object[]), ...rows] : { ...former, ...rows };
  }
  return tables;
}

const ARCHIVED = 5;

/** Returns the archive with all tables, or undefined for any other path. */
export function archive(path: string): Uint8Array | undefined {
  if (path !== 'resource/config/config.jpg') return undefined;
  const all = Object.entries(tables());
  const most = Math.ceil(all.length / ARCHIVED);
  const parts = Array.from({ length: ARCHIVED }, (_, index) => [
    `data${index + 1}.json`,
    JSON.stringify(Object.fromEntries(all.slice(index * most, (index + 1) * most))),
  ]);
  return zip(Object.fromEntries(parts));
}

type Row = { id: number; under?: number | number[]; childNodeList?: number[]; isLeafNode?: boolean };

/** Replaces `under` by the opposite column: each red point lists the points below it. */
function merged(parts: TablePart[]): TablePart[] {
  const points = parts.flatMap(({ table, rows }) => (table === 'RedPointData' ? (rows as Row[]) : []));
  const below = new Map<number, number[]>();
  for (const { id, under = [] } of points) {
    for (const above of [under].flat()) below.set(above, [...(below.get(above) ?? []), id]);
  }
  const placed = (row: Row): Row => {
    const { under: _, ...point } = row;
    const childNodeList = [...(row.childNodeList ?? []), ...(below.get(row.id) ?? [])];
    const isLeaf = !row.childNodeList && !childNodeList.length;
    return { ...point, ...(isLeaf ? { isLeafNode: true } : { childNodeList }) };
  };
  return parts.map(part =>
    part.table === 'RedPointData' ? { ...part, rows: (part.rows as Row[]).map(placed) } : part,
  );
}

/** Adds the text of a picture to its path, because the drawing code reads the text from there. */
export function spelled(path: string): string {
  const [, before, name, ending] = /^(.*?)([^/]+?)(\.\w+)$/.exec(path) ?? [];
  const words = spellings.get(name);
  return words ? `${before}${name}~${words}${ending}` : path;
}

/** Paths of the configuration files. */
export const paths = Object.keys(files);

export function content(path: string): string | undefined {
  return path in files ? JSON.stringify(files[path]()) : undefined;
}
