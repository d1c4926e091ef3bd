import { spawn } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { pathToFileURL } from 'node:url';
import { build } from 'vite';

interface Figure {
  name: string;
  value: number;
  budget?: number;
  unit?: string;
}

const folder = '.sandbox/bench';

// `npm run bench -- calls` runs those whose file names hold "calls".
const names = readdirSync('bench')
  .filter(file => file.endsWith('.bench.ts') && file.includes(process.argv[3] ?? ''))
  .map(file => file.replace('.ts', ''));

// Built as for players, since a module loader would put a getter around every import.
process.env.NODE_ENV = 'production';
await build({
  configFile: false,
  logLevel: 'error',
  build: {
    ssr: true,
    outDir: folder,
    rolldownOptions: {
      input: ['tests/pixi.ts', ...names.map(name => `bench/${name}.ts`)],
      output: { entryFileNames: '[name].mjs', chunkFileNames: '[name].[hash].mjs' },
    },
  },
});

const rows: string[][] = [];
let failed = !names.length;
for (const name of names) {
  try {
    for (const { name: what, value, budget, unit = '' } of await run(name)) {
      const over = budget !== undefined && !(value <= budget);
      failed ||= over;
      rows.push([
        what,
        value.toPrecision(3),
        unit,
        `${budget ?? ''}`,
        budget === undefined ? '' : over ? 'OVER' : 'ok',
      ]);
    }
  } catch (failure) {
    failed = true;
    rows.push([name, '', '', '', (failure as Error).message]);
  }
}

const columns = [['what', 'value', '', 'budget', ''], ...rows];
const widths = columns[0].map((_, i) => Math.max(...columns.map(row => row[i].length)));
for (const row of columns)
  console.log(
    row
      .map((cell, i) => cell.padEnd(widths[i]))
      .join('  ')
      .trimEnd(),
  );
process.exit(failed ? 1 : 0);

/** Each in a process of its own, one after the other. */
function run(name: string): Promise<Figure[]> {
  const url = (file: string) => pathToFileURL(`${folder}/${file}.mjs`).href;
  const code = `
    await import('${url('pixi')}');
    const { run } = await import('${url(name)}');
    process.send(await run(), () => process.exit());`;
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, ['--input-type=module', '--eval', code], {
      stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
    });
    child.on('message', resolve);
    child.on('exit', status => reject(new Error(`ended with ${status}`)));
  });
}
