import { readFileSync, writeFileSync } from 'node:fs';
import { isTest } from './isTest';

const FILE = 'src/classes.d.ts';
const HEAD = `// biome-ignore-all format: lines are as long as what they list.
// Written by \`npm run check\` from what the files register: nobody edits it.
export {};
`;

/** One call list, or several in brackets, maybe after a comment. */
const CALL_LISTS = /^export const (\w+) = (?:\[\s*(?:\/\/.*\s*|\/\*\*.*\*\/\s*)?)?calls\(/gm;

type Files = readonly (readonly [file: string, code: string])[];

const pathOf = (file: string) => file.replace(/^src\//, '#').replace(/\.ts$/, '');

/** The types of all that these files (code by path) register by a written name, and of the remote calls they declare. */
export function typeLists(sources: Readonly<Record<string, string>>): string {
  const files = Object.entries(sources).filter(([file]) => !isTest(file));
  return (
    HEAD +
    list('#platform/core/classes', 'Classes', [...classLines(files), ...rowLines(files)]) +
    list('#platform/core/remote/calls', 'CallLists', callLines(files)) +
    list('#platform/core/heard', 'Heard', heardLines(files))
  );
}

const list = (module: string, name: string, lines: readonly string[]) =>
  `\ndeclare module '${module}' {\n  interface ${name} {\n${[...lines].sort().join('')}  }\n}\n`;

/** The rows that a call of `recordRows` makes, by what stands in it. */
const ROW_LISTS = /^recordRows\(\{([\s\S]*?)\}\);$/gm;

const rowLines = (files: Files) =>
  files.flatMap(([, code]) =>
    [...code.matchAll(ROW_LISTS)].flatMap(([, rows]) =>
      Array.from(
        rows.matchAll(/^ (?: )?(\w+): \{/gm),
        ([, name]) => `    ${name}: typeof import('#ui/ItemView').ItemView;\n`,
      ),
    ),
  );

const callLines = (files: Files) =>
  files.flatMap(([file, code]) =>
    Array.from(
      code.matchAll(CALL_LISTS),
      ([, name]) => `    '${pathOf(file).slice(1)} ${name}': typeof import('${pathOf(file)}').${name};\n`,
    ),
  );

const classLines = (files: Files) =>
  files.flatMap(([file, code]) => {
    // Names that come out of a list are declared where it stands.
    const declared = [...code.matchAll(/\binterface Classes ([^}]*)\}/g)].map(found => found[1]).join('\n');
    return Array.from(code.matchAll(/\bclasses\.register\(\s*'(?:\w+\.)*(\w+)',\s*(\w+)\b/g))
      .filter(
        ([, name, type]) =>
          new RegExp(`\\bexport (abstract )?class ${type}\\b`).test(code) &&
          !new RegExp(`\\b${name}: `).test(declared),
      )
      .map(([, name, type]) => `    ${name}: typeof import('${pathOf(file)}').${type};\n`);
  });

/** By registered name the events that reach a `command` which takes their data; lists that are put together pass. */
const heardLines = (files: Files) =>
  files.flatMap(([, code]) =>
    code.split(/^(?=(?:export )?(?:abstract )?class )/m).flatMap(part => {
      const type = /^export (?:abstract )?class (\w+)/.exec(part)?.[1];
      const [, name] =
        new RegExp(`\\bclasses\\.register\\(\\s*'(?:\\w+\\.)*(\\w+)',\\s*${type}\\b`).exec(code) ?? [];
      const [, commands = ''] = /\bcommands = \[([^;]*)\];/.exec(part) ?? [];
      const codes = commands.match(/'\w+'|\bEvents\.\w+/g);
      if (!name || !codes || !/^ {2}override command\(\w+: \w+, /m.test(part)) return [];
      if (/[^\s.,[\]]/.test(commands.replace(/'\w+'|\bEvents\.\w+/g, ''))) return [];
      return `    ${name}: ${codes.map(each => each.replace('Events', "typeof import('#framework/events')")).join(' | ')};\n`;
    }),
  );

export function writeTypeLists(files: Readonly<Record<string, string>>): void {
  const lists = typeLists(files);
  let former = '';
  try {
    former = readFileSync(FILE, 'utf8');
  } catch {}
  if (lists !== former) writeFileSync(FILE, lists);
}
