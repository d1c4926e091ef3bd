/*
 * Fills the template page.md and formats values as JSON text. `page` first collects all
 * replacement texts in `parts`: values and tables from the description, the caller's `more`, then
 * declarations cut out of source files. Only then does it replace the placeholders. The paths are
 * relative, so the code must run in the project's root folder.
 */
import { readFileSync } from 'node:fs';
import type { Description } from './packets';

/**
 * Declarations that are copied from the client's code into the page, together with their comments. The key is the file.
 */
const QUOTED = {
  'boot/platformLogin.ts': ['LoginData'],
  'boot/serverList.ts': ['ServerRecord', 'RecentServer', 'RecommendedServer'],
  'platform/core/remote/packets.ts': ['cover'],
  'platform/resources/ResManager.ts': ['ResConfig'],
  'platform/engine/animation/FrameArt.ts': ['FrameDescription', 'ActionDescription', 'FrameRecord'],
  'scene/map/MapTileCanvas.ts': ['TileDescription'],
};

/**
 * The match ends at the first `}` at the start of a line, so a quoted declaration must stand at
 * the top level with its closing brace unindented. A name that isn't found throws, because `exec`
 * returns null.
 */
const quote = (code: string, name: string): string =>
  new RegExp(`^(/\\*\\*(?:(?!\\*/)[\\s\\S])*\\*/\\n)?export (interface|function) ${name}\\b[\\s\\S]*?^}`, 'm')
    .exec(code)![0]
    .replace('export ', '')
    .replace('COVERED', '128');

/** Returns the formulas of the game as code. */
const formulaCode = () =>
  /^\/\*\* Power that[\s\S]*?(?=\n+\/\*\* Formulas of the game)/m.exec(
    readFileSync('src/data/Formula.ts', 'utf8'),
  )![0];

const json = (value: unknown) => `\`${JSON.stringify(value)}\``;
/**
 * The lookahead prevents a space after the last pair: `0a1b2c` becomes `0a 1b 2c`. An empty text
 * stays empty, which leaves a blank cell for a call without encrypted bytes.
 */
const bytes = (hex: string) => hex && `\`${hex.replace(/..(?=.)/g, '$& ')}\``;
/** Returns a table in Markdown. `head` is its first line. */
export const lines = (head: string, rows: readonly (readonly string[])[]) =>
  [head, head.replace(/[^|]+/g, ' --- '), ...rows.map(cells => `| ${cells.join(' | ')} |`)].join('\n');

/** Creates the page from the template page.md. Names in double braces are replaced by generated texts. */
export function page(
  { version, classes, wire: { longest, examples } }: Description,
  more: Readonly<Record<string, string>>,
): string {
  const { seed, calls, values, properties } = examples;
  const parts: Record<string, string> = {
    version: `${version}`,
    Account: `${classes.Account.number}`,
    Player: `${classes.Player.number}`,
    toClient: `${longest.toClient}`,
    toServer: `${longest.toServer}`,
    seed: `${seed}`,
    calls: lines(
      '| call | plain | encrypted |',
      calls.map(({ class: className, entity, name, arguments: args, ...packet }) => [
        `\`${className}${entity ? ` ${entity}` : ''}.${name}(${args.join(', ')})\``,
        bytes(packet.bytes),
        bytes(packet.covered ?? ''),
      ]),
    ),
    values: lines(
      '| kind | value | bytes |',
      values
        .filter(({ kind }) => !/^(int48|bool|float)$/.test(kind))
        .map(each => [`\`${each.kind}\``, json(each.value), bytes(each.bytes)]),
    ),
    formulaCode: `\`\`\`ts\n${formulaCode()}\n\`\`\``,
    properties: `${json(properties.values)} of a \`${properties.class}\` are ${bytes(properties.bytes)}.`,
    ...more,
  };
  // Runs after `more` is spread, so a quoted declaration replaces an entry of the same name in
  // `more`.
  for (const [file, names] of Object.entries(QUOTED)) {
    const code = readFileSync(`src/${file}`, 'utf8');
    for (const name of names) parts[name] = `\`\`\`ts\n${quote(code, name)}\n\`\`\``;
  }
  // The replacement is a function because quoted code can contain sequences such as `$&`, which
  // `replace` would expand in a plain string.
  return readFileSync('tools/describe/page.md', 'utf8').replace(/\{\{(\w+)\}\}/g, (_, name) => {
    if (!(name in parts)) throw new Error(`page.md uses {{${name}}}, which page.ts doesn't provide`);
    return parts[name];
  });
}

/** Formats a value as JSON. Short values and remote calls take a single line. */
export function listed(value: unknown, indent = '', isRow = false): string {
  const text = JSON.stringify(value);
  // The length excludes the key and the indent: 99 characters stay on one line, 100 are split.
  if (typeof value !== 'object' || !value || isRow || text.length < 100) return text;
  const inner = `${indent}  `;
  // An element with a `number` other than 0 is a row and stays on one line at any length.
  const members = Array.isArray(value)
    ? value.map(each => inner + listed(each, inner, !!each?.number))
    : Object.entries(value).map(([key, each]) => `${inner}${JSON.stringify(key)}: ${listed(each, inner)}`);
  const [open, close] = Array.isArray(value) ? '[]' : '{}';
  return `${open}\n${members.join(',\n')}\n${indent}${close}`;
}
