import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { tableParts } from '../sandbox/content';

// `npm run find -- 宝盆` tells which folder, class and function a thing of the game is. It looks for windows' titles,
// functions, classes, folders, events, and words on buttons; without a word it lists all windows and components.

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
const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
  file => file.endsWith('.ts') && !/[./]test(ing)?\.ts$|\.d\.ts$/.test(file),
);
for (const file of files.map(each => posix.join('src', each.replaceAll('\\', '/'))).sort()) {
  const code = readFileSync(file, 'utf8');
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
const widths = [0, 1].map(column => Math.max(...found.map(cells => cells[column].length)));
for (const [place, name, names] of found)
  console.log(`${place.padEnd(widths[0])}  ${name.padEnd(widths[1])}  ${names}`.trimEnd());
if (!found.length) console.log(`Nothing in the game is called ${word}`);
