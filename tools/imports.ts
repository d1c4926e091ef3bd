import { posix } from 'node:path';
import { parseSync } from 'vite';
import { isTest } from './isTest';

/** Folders of src/, from the lowest to the highest. Each folder can only import from the folders before it. */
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
 * Returns a line for each import cycle, for each import from a higher folder, and for each `use('Name')` that could be
 * an import. `files` contains the code by path. Ignores imports of types, because the compiler removes them. Also
 * ignores tests and `testing.ts` files.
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
  return [...faults, ...cycles(imports), ...avoidedImports(files, imports)];
}

/** Matches files that run without PixiJS, because the sandbox's server or the build loads them. */
const WITHOUT_PIXI = /^(sandbox\/(server|content|art)|tools\/describe)\/|^src\/.*\/(calls|tables)\.ts$/;

/** Returns a line for each `use('Name')` in src/ that could be an import. */
function avoidedImports(files: Record<string, string>, imports: Map<string, string[]>): string[] {
  const paths = [...imports.keys()];
  const needed = (...roots: string[]) => {
    const found = new Set(roots);
    for (const file of found) for (const target of imports.get(file) ?? []) found.add(target);
    return found;
  };
  const served = needed(...paths.filter(file => WITHOUT_PIXI.test(file)));
  const homes = new Map(
    paths.flatMap(file =>
      Array.from(
        files[file]!.matchAll(/^classes\.register\(\s*'(?:\w+\.)*(\w+)',\s*(\w+)\b/gm),
        ([, name, type]) => [name, { file, type }] as const,
      ).filter(([, { type }]) => new RegExp(`^export .*\\b${type}\\b`, 'm').test(files[file]!)),
    ),
  );
  return paths.flatMap(file =>
    [...new Set(files[file]!.match(/\buse\('\w+'\)/g))].flatMap(call => {
      const { file: home, type } = homes.get(call.slice(5, -2)) ?? {};
      if (!home || !file.startsWith('src/') || forbidden(file, home) || needed(home).has(file)) return [];
      if (served.has(file) && !served.has(home)) return [];
      return `${file} contains ${call}, but can import ${type} from '${home.replace('src/', '#').replace('.ts', '')}'`;
    }),
  );
}

/**
 * Returns a line for each import from a different folder of src/ that uses a relative path. The path should have the
 * form `#data/Data`.
 */
export function steppedImports(files: Readonly<Record<string, string>>): string[] {
  const folderOf = (path: string) => path.split('/')[1];
  return Object.entries(files).flatMap(([file, code]) =>
    Array.from(code.matchAll(/\bfrom '(\.\.\/.*)';$/gm), ([, way]) => posix.join(posix.dirname(file), way))
      .filter(target => target.startsWith('src/') && folderOf(target) !== folderOf(file))
      .map(target => `${file} imports '${target.replace('src/', '#')}' by a relative path`),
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
  if (!target.startsWith('src/')) return "src/ can't import from other folders";
  const [from, to] = [layerOf(file), layerOf(target)];
  if (to > from) return "folders can't import from higher ones. Use the registered name: use(…)";
  const area = (path: string) => path.split('/')[2];
  if (from === layers.indexOf('features') && to === from && area(file) !== area(target)) {
    return "areas can't import from each other. Use the registered name: use(…)";
  }
}

/** Returns the index of a path in `layers`. Files outside of these folders get the highest index. */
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
