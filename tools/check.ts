/*
 * Runs the project's checks as a script and prints their faults by step. The sources of `src` and
 * `sandbox` are read once into objects of code by path, which several steps share. Compiler and
 * linter run as child processes, while the other checks run in this process. Each step ends in a
 * list of faults, and a single fault is enough for exit code 1.
 */
import { exec } from 'node:child_process';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { TablePart } from '../sandbox/content/table';
import { oneLine } from '../sandbox/modules';
import { writeTypeLists } from './classes';
import { importFaults, steppedImports } from './imports';
import { looseLinks } from './links';
import { nameFaults, stateFaults, unanswered, undeclaredAnswers, unraised } from './names';
import { redFaults } from './reds';
import { missingSigns } from './signs';

/** Runs a command of an installed package. Returns the lines of its output that match `mark`. */
function faultsOf(command: string, mark: RegExp): Promise<string[]> {
  return new Promise(resolve => {
    // `maxBuffer` is far above Node's default, at which a command with long output would be
    // stopped.
    exec(join('node_modules/.bin', command), { maxBuffer: 1e8 }, (failure, output, errors) => {
      // The indented lines after an error explain it. Only the last of them is kept and added to the error, because it
      // is the most specific one.
      const lines = `${output}\n${errors}`
        .replace(/\n(?: {2,}.*\n)*? {2,}(.*)(?=\n\S)/g, ' $1')
        .split('\n')
        .filter(line => mark.test(line));
      // A failure with matching lines just means that the command found faults. Without such lines
      // the command itself failed, so its whole output becomes one fault and the step can't pass
      // unnoticed.
      resolve(failure && !lines.length ? [`${command}\n${output}${errors}`] : lines);
    });
  });
}

/** If there are errors about unknown names, returns only those, because they cause most of the other errors. */
function rootsOf(faults: string[]): string[] {
  const roots = faults.filter(fault => /error TS(2304|2305|2307|2552|2724):/.test(fault));
  const others = faults.length - roots.length;
  // With 3 such errors among 40, this returns 4 entries, the last being "37 more errors, …". If
  // all or none are of this kind, the list stays as it is.
  return roots.length && others ? [...roots, `${others} more errors, which may have the same cause`] : faults;
}

/**
 * Paths begin with the folder and contain `/` on Windows too, because `writeTypeLists` and the
 * filters compare them as text.
 */
function sources(folder: string): [path: string, code: string][] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter(name => name.endsWith('.ts'))
    .map(name => join(folder, name).replaceAll('\\', '/'))
    .map(path => [path, readFileSync(path, 'utf8')]);
}

/**
 * The modules are imported here and not at the top, so that an error while loading them becomes a
 * fault of this step instead of ending the script.
 */
async function contentStep(): Promise<string[]> {
  const { contentFaults } = await import('../sandbox/content/faults');
  const { tableParts } = await import('../sandbox/content');
  const { runningRows } = await import('../sandbox/content/activities/running');
  return contentFaults([...tableParts, ...(runningRows() as TablePart[])]);
}

async function namesStep(): Promise<string[]> {
  const { knownNames } = await import('../sandbox/content/names');
  const { layoutFaults } = await import('./layouts');
  const { findSkin } = await import('#platform/kit/skin');
  const { namedCodes } = await import('#ui/red/codes');
  const { Dump } = await import('#calls');
  const requests = Dump.instance.methodsOf('Player', 'hall');
  const { tableParts } = await import('../sandbox/content');
  return [
    ...nameFaults(client, knownNames(client)),
    ...stateFaults(client, skin => findSkin(skin)?.states),
    ...unanswered(client, sandbox),
    ...undeclaredAnswers(client, name => {
      const request = requests.get(name);
      return request && Dump.instance.answerTo(request);
    }),
    ...unraised(client),
    ...layoutFaults(),
    ...looseLinks({ ...client, ...sandbox }, tableParts),
    ...redFaults(client, tableParts, Object.values(namedCodes)),
  ];
}

const started = performance.now();
const client = Object.fromEntries(sources('src'));
const sandbox = Object.fromEntries(sources('sandbox'));
// Has to come before the steps, so that `tsc` starts with the current lists.
writeTypeLists(client);
/**
 * All steps start while this object is created. The `catch` calls are attached at once, because a
 * rejection during the wait for an earlier step would otherwise end the process.
 */
const steps = {
  types: faultsOf('tsc --noEmit --pretty false', /error TS/).then(rootsOf),
  'format and lint': faultsOf(
    'biome check --reporter=concise --error-on-warnings --max-diagnostics=200',
    /^[×!] /,
  ),
  imports: [
    ...importFaults({ ...client, ...sandbox, ...Object.fromEntries(sources('tools')) }),
    ...steppedImports(client),
  ],
  signs: missingSigns(
    [...sources('src'), ...sources('sandbox/content')].filter(([path]) => !/test/.test(path)),
  ),
  content: contentStep().catch(failure => [oneLine(failure)]),
  names: namesStep().catch(failure => [oneLine(failure)]),
};
let count = 0;
// Prints in the order of `steps`, whichever finishes first. `await` also accepts the plain arrays.
for (const [step, result] of Object.entries(steps)) {
  const faults = await result;
  count += faults.length;
  if (faults.length) console.log(`\n${step}:\n  ${faults.join('\n  ')}`);
}
const seconds = ((performance.now() - started) / 1000).toFixed(1);
console.log(
  count ? `\n${count} faults (${seconds} s)` : `${Object.keys(steps).join(', ')}: all right (${seconds} s)`,
);
process.exitCode = count ? 1 : 0;
