/*
 * Checks that the README's example of a feature works when a reader follows it. `recipe` cuts the
 * example into files, `withImports` adds the import lines that the README leaves out, and the test
 * writes the results into a temporary copy of the project. The project's own checks and two test
 * files then run there, so the working folder stays unchanged.
 */
import { spawnSync } from 'node:child_process';
import {
  cpSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterAll, expect, test } from 'vitest';

// Copies the project, adds the feature that the README contains as an example, and runs all checks in the copy.

const copy = mkdtempSync(join(tmpdir(), 'recipe-'));
afterAll(() => rmSync(copy, { recursive: true, force: true }));

/**
 * Folders that the copy doesn't take over. The test links `node_modules` instead of copying it.
 */
const LEFT_OUT = /^(node_modules|dist.*|\.git|\.sandbox)$/;

/** Returns the files of the README's example: path and code. */
function recipe(): [path: string, code: string][] {
  const [, blocks] = /## Adding a feature[\s\S]*?```ts\n([\s\S]*?)```/.exec(
    readFileSync('README.md', 'utf8'),
  )!;
  // Splits at lines such as `// src/ui/a.ts`. The lookahead keeps the path as the first line of
  // its block, where the next step reads it.
  return blocks
    .split(/^\/\/ (?=\S+\.ts$)/m)
    .filter(Boolean)
    .map(block => {
      const [path, ...lines] = block.split('\n');
      return [path, `${lines.join('\n').trim()}\n`];
    });
}

/** For each name that files in a folder import, returns the module from which it is imported most often. */
function sourcesOf(folder: string): Map<string, string> {
  const counts = new Map<string, Map<string, number>>();
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.ts') || name.includes('.test')) continue;
    for (const [, names, from] of readFileSync(join(folder, name), 'utf8').matchAll(
      /^import (?:type )?\{([^}]*)\} from '([^']+)';/gm,
    ))
      for (const each of names.split(',').map(part => part.replace(/\btype\b/, '').trim())) {
        const sources = counts.get(each) ?? new Map<string, number>();
        counts.set(each, sources.set(from, (sources.get(from) ?? 0) + 1));
      }
  }
  // If a name comes from one module five times and from another once, the first module wins. In a
  // tie, the module found first wins.
  return new Map(
    [...counts].map(([name, sources]) => [name, [...sources].sort((a, b) => b[1] - a[1])[0][0]] as const),
  );
}

/** Adds the missing imports to a file, as an editor would do. */
function withImports(path: string, code: string, own: ReadonlyMap<string, string>): string {
  // Searches one level above the file's folder: for `src/ui/a.ts`, that is all of `src`.
  const known = sourcesOf(dirname(dirname(path)));
  // Candidates are words outside of strings and line comments. Members after a dot, overridden
  // methods and names before a colon are skipped, because they need no import.
  const words = new Set(
    code.replace(/'[^']*'|\/\/.*/g, '').match(/(?<![.\w]|override )[A-Za-z]\w*(?!\w|:)/g),
  );
  const imports = [...words].flatMap(word => {
    // The example's own files take precedence over modules that export the same name.
    const from = own.get(word) ?? known.get(word);
    const isOwn = new RegExp(`(const|class|interface) ${word}\\b`).test(code);
    return from && !isOwn ? [`import { ${word} } from '${from}';`] : [];
  });
  return `${imports.join('\n')}\n\n${code}`;
}

test("the README's example of a feature passes all checks", () => {
  for (const name of readdirSync('.'))
    if (!LEFT_OUT.test(name)) cpSync(name, join(copy, name), { recursive: true });
  symlinkSync(join(process.cwd(), 'node_modules'), join(copy, 'node_modules'));
  const files = recipe();
  // Guards against a README whose example is no longer split into files, which would leave little
  // to check.
  expect(files.length).toBeGreaterThan(5);
  const own = new Map(
    files.flatMap(([path, code]) =>
      [...code.matchAll(/export (?:const|class) (\w+)/g)].map(
        ([, name]) => [name, `./${path.split('/').at(-1)!.replace('.ts', '')}`] as const,
      ),
    ),
  );
  for (const [path, code] of files) {
    mkdirSync(join(copy, dirname(path)), { recursive: true });
    writeFileSync(join(copy, path), withImports(path, code, path.startsWith('src') ? own : new Map()));
  }
  // Returns the output of both streams and ignores the exit code, so the expectations below look
  // for words in the text.
  const run = (command: string, ...words: string[]) => {
    const env = { ...process.env, SWEEP: 'Well' };
    const { stdout, stderr } = spawnSync(command, words, { cwd: copy, encoding: 'utf8', env });
    return stdout + stderr;
  };
  const bin = (name: string) => join('node_modules', '.bin', name);
  // Tidies the files first, because `withImports` writes one unsorted import line per name.
  run(bin('biome'), 'check', '--write', ...files.map(([path]) => path));
  expect(run('node', 'tools/run.mjs', 'check')).toContain('all right');
  const tests = ['src/ui/sweep.test.ts', 'sandbox/trouble/requests.test.ts'];
  expect(run(bin('vitest'), 'run', '--project', 'node', ...tests)).toMatch(/Tests .*passed/);
});
