import { posix } from 'node:path';
import { parseSync } from 'vite';
import { isTest } from './isTest';

/** The folders of src/, lowest first: each may import from those before it. */
const layers = [
  'platform/core',
  'platform/resources',
  'platform/engine',
  'platform/kit',
  'platform/views',
  'framework',
  'boot',
  'data',
  'ui',
  'scene',
  'player',
  'combat',
  'hud',
  'features',
];

/**
 * What is wrong with the imports of these files (code by path), a line each: cycles, and imports from a folder
 * that lies above. Imports of types vanish, so they are free; so are tests and their helpers in `testing.ts`.
 */
export function importFaults(files: Record<string, string>): string[] {
  const imports = new Map<string, string[]>();
  const faults: string[] = [];
  for (const [file, code] of Object.entries(files)) {
    if (isTest(file)) continue;
    const { always, later } = importsOf(file, code, files);
    imports.set(file, always);
    for (const target of [...always, ...later]) {
      const reason = forbidden(file, target);
      if (reason) faults.push(`${file} imports ${target}: ${reason}`);
    }
  }
  return [...faults, ...cycles(imports)];
}

/** Imports that leave their folder of src/ step by step, where `#data/Data` is the same in every file. */
export function steppedImports(files: Readonly<Record<string, string>>): string[] {
  const folderOf = (path: string) => path.split('/')[1];
  return Object.entries(files).flatMap(([file, code]) =>
    Array.from(code.matchAll(/\bfrom '(\.\.\/.*)';$/gm), ([, way]) => posix.join(posix.dirname(file), way))
      .filter(target => target.startsWith('src/') && folderOf(target) !== folderOf(file))
      .map(target => `${file} writes '${target.replace('src/', '#')}' as a way through folders`),
  );
}

function importsOf(file: string, code: string, files: Record<string, string>) {
  const { staticImports, staticExports, dynamicImports } = parseSync(file, code).module;
  const resolve = (names: (string | undefined)[]) =>
    [...new Set(names)].flatMap(name => {
      if (!name || !/^[.#]/.test(name)) return [];
      const path = name.startsWith('#')
        ? name.replace('#', name.startsWith('#sandbox/') ? '' : 'src/')
        : posix.join(posix.dirname(file), name);
      return [path, `${path}.ts`, `${path}/index.ts`].find(candidate => candidate in files) ?? [];
    });
  return {
    always: resolve([
      ...staticImports
        .filter(({ entries }) => !entries.length || entries.some(entry => !entry.isType))
        .map(({ moduleRequest }) => moduleRequest.value),
      ...staticExports.flatMap(({ entries }) =>
        entries.filter(entry => !entry.isType).map(entry => entry.moduleRequest?.value),
      ),
    ]),
    later: resolve(
      dynamicImports.map(({ moduleRequest: { start, end } }) => code.slice(start, end).replace(/['"`]/g, '')),
    ),
  };
}

function forbidden(file: string, target: string): string | undefined {
  if (!file.startsWith('src/')) return;
  if (!target.startsWith('src/')) return 'src/ stands on its own';
  const [from, to] = [layerOf(file), layerOf(target)];
  if (to > from) return 'that folder lies above; reach it by registered name, use(…)';
  const area = (path: string) => path.split('/')[2];
  if (from === layers.indexOf('features') && to === from && area(file) !== area(target)) {
    return "features don't import each other; reach it by registered name, use(…)";
  }
}

/** What the list doesn't name, such as the entries right in src/, lies above it all. */
function layerOf(path: string): number {
  const index = layers.findIndex(layer => path.startsWith(`src/${layer}/`));
  return index < 0 ? layers.length : index;
}

export function cycles(imports: Map<string, string[]>): string[] {
  const found: string[] = [];
  const done = new Set<string>();
  const road: string[] = [];
  const visit = (file: string) => {
    if (road.includes(file)) found.push(`cycle: ${[...road.slice(road.indexOf(file)), file].join(' → ')}`);
    if (done.has(file)) return;
    done.add(file);
    road.push(file);
    for (const target of imports.get(file) ?? []) visit(target);
    road.pop();
  };
  for (const file of imports.keys()) visit(file);
  return found;
}
