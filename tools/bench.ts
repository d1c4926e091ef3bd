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

// `npm run bench -- calls` only runs the benchmarks whose file names contain "calls".
const names = readdirSync('bench')
  .filter(file => file.endsWith('.bench.ts') && file.includes(process.argv[3] ?? ''))
  .map(file => file.replace('.ts', ''));

// Builds the benchmarks first, because loading each module separately would slow them down.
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

/** Widths of the columns in characters. */
const [WHAT, VALUE, UNIT, BUDGET] = [72, 8, 14, 7];
const row = (what: string, value: string, unit: string, budget: string, end = '') =>
  console.log(
    `${what.padEnd(WHAT)} ${value.padStart(VALUE)} ${unit.padEnd(UNIT)} ${budget.padStart(BUDGET)}  ${end}`.trimEnd(),
  );

row('what', 'value', '', 'budget');
let failed = !names.length;
for (const name of names) {
  try {
    for (const { name: what, value, budget, unit = '' } of await run(name)) {
      // A time or size can't be 0, so such a value was not measured.
      const isMissing = !!budget && !(value > 0);
      const isOver = budget !== undefined && value > budget;
      failed ||= isMissing || isOver;
      const end = budget === undefined ? '' : isMissing ? 'NOT MEASURED' : isOver ? 'OVER' : 'ok';
      row(what, value.toPrecision(3), unit, `${budget ?? ''}`, end);
    }
  } catch (failure) {
    failed = true;
    console.log(`${name} ${(failure as Error).message}`);
  }
}
process.exit(failed ? 1 : 0);

/** Runs a benchmark in a separate process. The output of the process is only shown if the benchmark fails. */
function run(name: string): Promise<Figure[]> {
  const url = (file: string) => pathToFileURL(`${folder}/${file}.mjs`).href;
  const code = `
    await import('${url('pixi')}');
    const { run } = await import('${url(name)}');
    process.send(await run(), () => process.exit());`;
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, ['--input-type=module', '--eval', code], {
      stdio: ['ignore', 'pipe', 'pipe', 'ipc'],
    });
    let log = '';
    for (const stream of [child.stdout, child.stderr])
      stream?.on('data', (text: Buffer) => {
        log = (log + text).slice(-3000);
      });
    child.on('message', resolve);
    child.on('close', status => reject(new Error(`ended with ${status}\n${log}`)));
  });
}
