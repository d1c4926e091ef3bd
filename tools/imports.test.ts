/*
 * Feeds small maps from path to code to `importFaults` and `steppedImports` and compares the lines
 * they return. The paths exist only as keys of these maps, and an import whose target is no key is
 * dropped, so each case must contain both ends of an import.
 */
import { describe, expect, test } from 'vitest';
import { importFaults, steppedImports } from './imports';

/**
 * Each row has a label, the importing file, its code and the path that the import resolves to.
 * `src/main.ts` is in none of the 14 layers and gets index 14, so it can import from `features`,
 * which has index 13.
 */
const free = [
  ['a lower folder', 'src/hud/a.ts', "import { b } from '../platform/core/b'", 'src/platform/core/b.ts'],
  ['a type of a higher folder', 'src/data/a.ts', "import type { B } from '../ui/b'", 'src/ui/b.ts'],
  ['a lower folder by its short name', 'src/hud/a.ts', "import '#data/b'", 'src/data/b.ts'],
  ['the sandbox in a test', 'src/data/a.test.ts', "import '../../sandbox/b'", 'sandbox/b.ts'],
  ['the game in the sandbox', 'sandbox/a.ts', "import '../src/hud/b'", 'src/hud/b.ts'],
  ['a feature in an entry', 'src/main.ts', "import('./features/bag/b')", 'src/features/bag/b.ts'],
  ['a file of the same area', 'src/features/bag/a.ts', "import './b'", 'src/features/bag/b.ts'],
];
const wrong = [
  ['a higher folder', 'src/data/a.ts', "import { b } from '../ui/b'", 'src/ui/b.ts'],
  [
    'a higher folder in an export',
    'src/platform/core/a.ts',
    "export * from '../kit'",
    'src/platform/kit/index.ts',
  ],
  ['a higher folder at run time', 'src/boot/a.ts', "await import('../hud/b')", 'src/hud/b.ts'],
  ['a higher folder by its short name', 'src/data/a.ts', "import '#ui/b'", 'src/ui/b.ts'],
  ['a different area', 'src/features/bag/a.ts', "import '../pets/b'", 'src/features/pets/b.ts'],
  ['the sandbox in the game', 'src/hud/a.ts', "import '../../sandbox/b'", 'sandbox/b.ts'],
  ['an entry in the game', 'src/hud/a.ts', "import '../main'", 'src/main.ts'],
];

test.each(free)('`importFaults` accepts the import of %s', (_, file, code, target) => {
  // The empty target file is needed. Without its key the import would not resolve, and the test
  // would pass without checking a rule.
  expect(importFaults({ [file]: code, [target]: '' })).toEqual([]);
});

test.each(wrong)('`importFaults` reports the import of %s', (_, file, code, target) => {
  expect(importFaults({ [file]: code, [target]: '' })).toEqual([
    expect.stringContaining(`${file} imports ${target}: `),
  ]);
});

test('`importFaults` reports each import cycle once, with all of its files', () => {
  // The walk starts at x and goes through a, b and c back to a. The road is cut at the first a, so
  // x is not part of the cycle. The import of x in c is only a type and doesn't count, but `{ type
  // T, c }` does because c is a value.
  const faults = importFaults({
    'src/ui/x.ts': "import './a'",
    'src/ui/a.ts': "import './b'",
    'src/ui/b.ts': "import { type T, c } from './c'",
    'src/ui/c.ts': "import './a'; import type { X } from './x'",
  });
  expect(faults).toEqual(['cycle: src/ui/a.ts → src/ui/b.ts → src/ui/c.ts → src/ui/a.ts']);
});

describe("importFaults and use('Name')", () => {
  // The line break matters: a registration is only found at the start of a line. The class must
  // also be exported, or no import is suggested.
  const b = "export class B {}\nclasses.register('com.B', B);";

  test('reports a call that could be an import', () => {
    expect(importFaults({ 'src/hud/a.ts': "use('B')?.c()", 'src/ui/b.ts': b })).toEqual([
      "src/hud/a.ts contains use('B'), but can import B from '#ui/b'",
    ]);
  });

  // In each case an import would break something. The first two break the folder rules, the third
  // closes a cycle, and the last makes the server load `src/ui/b.ts`, which it doesn't reach so
  // far.
  test.each([
    ['a higher folder', { 'src/data/a.ts': "use('B')", 'src/ui/b.ts': b }],
    ['a different area', { 'src/features/bag/a.ts': "use('B')", 'src/features/pets/b.ts': b }],
    ['a file that imports the caller', { 'src/ui/a.ts': "use('B')", 'src/ui/b.ts': `import './a';\n${b}` }],
    [
      'a file that the server of the sandbox does not load',
      { 'sandbox/server/s.ts': "import '#hud/a'", 'src/hud/a.ts': "use('B')", 'src/ui/b.ts': b },
    ],
  ])('accepts a call for a class from %s', (_, files) => {
    expect(importFaults(files)).toEqual([]);
  });
});

test('`steppedImports` reports relative paths to other folders of src/', () => {
  // From `src/hud/plot`, `../b` stays in `hud`, but `../../data/C` leads to `src/data/C`. Imports
  // of types count here too, because the paths are matched as text.
  const code =
    "import { a } from '../b';\nimport type { C } from '../../data/C';\nimport { D } from '#ui/D';\n";
  expect(steppedImports({ 'src/hud/plot/x.ts': code })).toEqual([
    "src/hud/plot/x.ts imports '#data/C' by a relative path",
  ]);
});
