import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { tableParts } from '../sandbox/content';

// `npm run find -- 宝盆` tells which folder, class and function a thing of the game is. It looks for windows' titles,
// functions, classes, folders, events, words on buttons and remote calls, which it follows to the server and back;
// without a word it lists all windows and components.

type Row = Readonly<Record<string, unknown>>;

const [word = ''] = process.argv.slice(3);
/** Words of two letters are written with a gap on buttons. */
const holds = (text: string) => text.replaceAll(' ', '').includes(word.replaceAll(' ', ''));
const rowsOf = (name: string) =>
  tableParts.filter(({ table }) => table === name).flatMap(({ rows }) => [rows as Row[]].flat());

/** What players read of each window: its titles, and the functions that open it. */
const known = new Map<string, Set<string>>();
const tell = (link: unknown, what: string) => {
  const [window] = String(link).split(':');
  known.set(window, (known.get(window) ?? new Set()).add(what));
};
for (const { UIId, name } of rowsOf('UIViewNameData')) tell(UIId, `${name}`);
for (const { id, name, opens, linkProcess } of rowsOf('OpenFunctionData'))
  if (opens ?? linkProcess) tell(opens ?? linkProcess, `${name} (${id})`);

const found: string[][] = [];
const read = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !/[./]test(ing)?\.ts$|\.d\.ts$/.test(file))
    .map(file => posix.join(folder, file.replaceAll('\\', '/')))
    .sort()
    .map(file => [file, readFileSync(file, 'utf8')] as const);
const files = read('src');
for (const [file, code] of files) {
  for (const [, name] of code.matchAll(/\bclasses\.register\(\s*'(?:\w+\.)*(\w+)'/g)) {
    const names = [...(known.get(name) ?? [])].join(', ');
    const isAsked = word ? [file, name, names].some(holds) : names || /Con$/.test(name);
    if (isAsked) found.push([file, name, names]);
  }
  if (!word) continue;
  for (const [, told, name, event] of code.matchAll(/^\/\*\* (.*) \*\/\nexport const (\w+) = '(c\d+)';/gm))
    if ([told, name, event].some(holds)) found.push([file, `Events.${name}`, `${event}: ${told}`]);
  if (!file.endsWith('skins.ts')) continue;
  let skin = '';
  for (const [index, line] of code.split('\n').entries()) {
    skin = /^export const (\w+) = skin\(/.exec(line)?.[1] ?? skin;
    const [, part, text] = /^\s*(\w+): \w+\(.*'([^']*)'/.exec(line) ?? [];
    if (text && holds(text)) found.push([`${file}:${index + 1}`, `${skin} ${part}`, text]);
  }
}

/** Where a request is sent and answered, and where the answer arrives. */
const declared = files
  .filter(([file]) => /[Cc]alls\.ts$|\/calls\//.test(file))
  .flatMap(([, code]) => [...code.matchAll(/\b(\w+): ['`](?=\w+: |['`])/g)]);
for (const name of new Set(declared.map(([, name]) => name).filter(name => word && holds(name)))) {
  for (const [file, code] of [...files, ...read('sandbox/server')]) {
    for (const [index, line] of code.split('\n').entries()) {
      if (new RegExp(`^[^/*]*\\b${name}(\\(|:|,|$)`).test(line))
        found.push([`${file}:${index + 1}`, name, line.trim()]);
    }
  }
}

const widths = [0, 1].map(column => Math.max(...found.map(cells => cells[column].length)));
for (const [place, name, names] of found)
  console.log(`${place.padEnd(widths[0])}  ${name.padEnd(widths[1])}  ${names}`.trimEnd());
if (!found.length) console.log(`Nothing in the game is called ${word}`);
