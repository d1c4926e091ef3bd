import { expect, test } from 'vitest';
import { importFaults, steppedImports } from './imports';

const free = [
  ['a lower folder', 'src/hud/a.ts', "import { b } from '../platform/core/b'", 'src/platform/core/b.ts'],
  ['a type from above', 'src/data/a.ts', "import type { B } from '../ui/b'", 'src/ui/b.ts'],
  ['a lower folder, by its short name', 'src/hud/a.ts', "import '#data/b'", 'src/data/b.ts'],
  ['a test', 'src/data/a.test.ts', "import '../../sandbox/b'", 'sandbox/b.ts'],
  ['the sandbox', 'sandbox/a.ts', "import '../src/hud/b'", 'src/hud/b.ts'],
  ['an entry', 'src/main.ts', "import('./features/bag/b')", 'src/features/bag/b.ts'],
  ['its own area', 'src/features/bag/a.ts', "import './b'", 'src/features/bag/b.ts'],
];
const wrong = [
  ['a folder above', 'src/data/a.ts', "import { b } from '../ui/b'", 'src/ui/b.ts'],
  ['a re-export', 'src/platform/core/a.ts', "export * from '../kit'", 'src/platform/kit/index.ts'],
  ['a late import', 'src/boot/a.ts', "await import('../hud/b')", 'src/hud/b.ts'],
  ['a folder above, by its short name', 'src/data/a.ts', "import '#ui/b'", 'src/ui/b.ts'],
  ['another feature', 'src/features/bag/a.ts', "import '../pets/b'", 'src/features/pets/b.ts'],
  ['the sandbox', 'src/hud/a.ts', "import '../../sandbox/b'", 'sandbox/b.ts'],
  ['an entry', 'src/hud/a.ts', "import '../main'", 'src/main.ts'],
];

test.each(free)('may import: %s', (_, file, code, target) => {
  expect(importFaults({ [file]: code, [target]: '' })).toEqual([]);
});

test.each(wrong)('may not import: %s', (_, file, code, target) => {
  expect(importFaults({ [file]: code, [target]: '' })).toEqual([
    expect.stringContaining(`${file} imports ${target}: `),
  ]);
});

test('a cycle is named once, with its whole road', () => {
  const faults = importFaults({
    'src/ui/x.ts': "import './a'",
    'src/ui/a.ts': "import './b'",
    'src/ui/b.ts': "import { type T, c } from './c'",
    'src/ui/c.ts': "import './a'; import type { X } from './x'",
  });
  expect(faults).toEqual(['cycle: src/ui/a.ts → src/ui/b.ts → src/ui/c.ts → src/ui/a.ts']);
});

test('another folder is named, not walked to', () => {
  const code =
    "import { a } from '../b';\nimport type { C } from '../../data/C';\nimport { D } from '#ui/D';\n";
  expect(steppedImports({ 'src/hud/plot/x.ts': code })).toEqual([
    "src/hud/plot/x.ts writes '#data/C' as a way through folders",
  ]);
});
