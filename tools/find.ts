import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { Feature } from '#data/features';
import { tableParts } from '../sandbox/content';
import { isTest } from './isTest';

// `npm run find -- 宝盆` lists all places in the code that belong to a word. The word can be a window's title, a class, a
// folder, an event, a remote call, an ID or any text on the screen. For a text on the screen, the list also contains
// the code that uses it, such as the view with the button. Without a word, all windows and components are listed.

type Row = Readonly<Record<string, unknown>>;

const [word = ''] = process.argv.slice(3);
const isNumber = /^[\d_]+$/.test(word);
const number = new RegExp(`(?<![\\w.])${[...word.replace(/\D/g, '')].join('_?')}(?![\\w.])`);
/**
 * Returns whether a text contains the word. Ignores spaces, because buttons with two characters have a space between
 * them.
 */
const holds = (text: string) =>
  isNumber ? number.test(text) : text.replaceAll(' ', '').includes(word.replaceAll(' ', ''));
const rowsOf = (name: string) =>
  tableParts.filter(({ table }) => table === name).flatMap(({ rows }) => [rows as Row[]].flat());

/** Titles of each window, and names of the game features that open the window. */
const known = new Map<string, Set<string>>();
const tell = (link: unknown, what: string) => {
  const [window] = String(link).split(':');
  known.set(window, (known.get(window) ?? new Set()).add(what));
};
for (const { UIId, name } of rowsOf('UIViewNameData')) tell(UIId, `${name}`);
for (const { id, name, opens, linkProcess } of rowsOf('OpenFunctionData'))
  if (opens ?? linkProcess) tell(opens ?? linkProcess, `${name} (${id})`);

type Files = readonly (readonly [file: string, code: string])[];
const read = (folder: string): Files =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(file => file.endsWith('.ts') && !isTest(file) && !file.endsWith('.d.ts'))
    .map(file => posix.join(folder, file.replaceAll('\\', '/')))
    .sort()
    .map(file => [file, readFileSync(file, 'utf8')] as const);
const game = read('src');
const server = read('sandbox/server');
const content = read('sandbox/content');
const all = [...game, ...server, ...content];

const escaped = (text: string) => text.replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');

const found: string[][] = [];
/** Adds all lines of code that match the pattern `has` to the result. Ignores comments. */
const follow = (files: Files, name: string, has: string) => {
  const line = new RegExp(`^(?! *[/*]).*${has}`);
  for (const [file, code] of files) {
    for (const [index, text] of code.split('\n').entries()) {
      const place = `${file}:${index + 1}`;
      if (line.test(text) && !found.some(([told]) => told === place)) found.push([place, name, text.trim()]);
    }
  }
};

for (const [file, code] of game) {
  const classes = code.matchAll(
    /\bclasses\.register\(\s*'(?:\w+\.)*(\w+)'|^export (?:abstract )?class (\w+)/gm,
  );
  for (const name of new Set(Array.from(classes, ([, registered, own]) => registered ?? own))) {
    const names = [...(known.get(name) ?? [])].join(', ');
    const isAsked = word ? [file, name, names].some(holds) : names || /Con$/.test(name);
    if (isAsked) found.push([file, name, names]);
  }
}

/** Adds the texts of skins that contain the word. Also adds the lines that use the same part of the skin. */
function findParts(): void {
  for (const [file, code] of game.filter(([file]) => file.endsWith('skins.ts'))) {
    for (const { index, 1: text } of code.matchAll(/'([^'\n]+)'/g)) {
      // Ignores names of styles, pictures and parts.
      if (!holds(text) || /^[a-z]?\w*[a-z]\w*$/.test(text)) continue;
      const before = code.slice(0, index);
      const [, isShared, declared] =
        [...before.matchAll(/^(?:export )?(const|function) (\w+)/gm)].at(-1) ?? [];
      if (!isShared) continue;
      const part =
        [...before.slice(before.lastIndexOf(declared)).matchAll(/\b(\w+): \w+\(/g)].at(-1)?.[1] ?? '';
      found.push([`${file}:${before.split('\n').length}`, `${declared} ${part}`.trim(), text]);
      const views = game.filter(([, view]) => view.includes(`skin = '${declared}'`));
      const using = part ? views.filter(([, view]) => new RegExp(`\\b${part}\\b`).test(view)) : [];
      if (using.length) follow(using, '', `\\b${part}\\b`);
      else if (views.length) follow(views, '', `skin = '${declared}'`);
      else follow([[file, code]], '', `(?<!(const|function) )\\b${declared}\\b`);
    }
  }
}

/** Adds events of `src/framework/events.ts` that match the word, and all lines that use them. */
function findEvents(): void {
  for (const [file, code] of game) {
    for (const [, told, name, event] of code.matchAll(
      /^\/\*\* (.*) \*\/\nexport const (\w+) = '(c\d+)';/gm,
    )) {
      if (![told, name, event].some(holds)) continue;
      found.push([file, `Events.${name}`, `${event}: ${told}`]);
      follow(game, '', `(?<!typeof )\\bEvents\\.${name}\\b`);
    }
  }
}

/** Adds the lines in which a remote call is declared, sent, answered or received. */
function findCalls(): void {
  const declared = game
    .filter(([file]) => /[Cc]alls\.ts$|\/calls\//.test(file))
    .flatMap(([, code]) => [...code.matchAll(/\b(\w+): ['`](?=\w+: |['`])/g)]);
  for (const name of new Set(declared.map(([, name]) => name).filter(holds)))
    follow([...game, ...server], name, `\\b${name}(\\(|:|,|$)`);
}

/** Adds messages that match the word, and the lines that show them. */
function findMessages(isAsked: (text: string) => boolean): void {
  for (const { msgId, msg } of rowsOf('MsgData')) {
    if (!isAsked(`${msg}`)) continue;
    follow(content, `${msgId}`, `\\b${msgId}: ['\`]|^ +${msgId}:$`);
    follow(game, '', `'${msgId}'`);
  }
}

/**
 * Returns whether the searched word can be this message with values in its placeholders. For example, 27秒后狂暴 can be the
 * message `{color:#ffb08a}{$0}秒后狂暴{/color}`.
 */
function fits(text: string): boolean {
  const parts = text.replace(/\{(?!\$)[^}]*\}|\s/g, '').split(/\{\$\d+\}/);
  const pattern = parts.map(escaped).join('.+');
  return parts.join('').length > 1 && new RegExp(`^${pattern}$`).test(word.replace(/\s/g, ''));
}

if (isNumber) {
  follow(all, '', number.source);
  const feature = Object.entries(Feature).find(([, id]) => holds(String(id)))?.[0];
  if (feature) follow(all, '', `\\bFeature\\.${feature}\\b`);
} else if (word) {
  findParts();
  findEvents();
  findCalls();
  const plain = escaped(word);
  if (/^\w+$/.test(word)) {
    follow(all, '', `\\b(const|function|interface|type) ${word}\\b`);
    follow(all, '', `'${word}'`);
    follow(content, '', `\\b${word}: ['\`]`);
  } else {
    findMessages(holds);
    follow(
      game.filter(([file]) => !file.endsWith('skins.ts')),
      '',
      `['\`][^'\`]*${plain}`,
    );
    follow(content, '', `'[^']*${plain}`);
    if (!found.length) findMessages(fits);
  }
}

const widths = [0, 1].map(column => Math.max(...found.map(cells => cells[column].length)));
const lines = found.map(([place, name, names]) =>
  `${place.padEnd(widths[0])}  ${name.padEnd(widths[1])}  ${names}`.trimEnd(),
);
console.log(lines.join('\n') || `Nothing was found for ${word}`);
