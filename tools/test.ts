/*
 * Runs the project's check as a child process and then Vitest in this process, and adds both
 * results to one tally. The exit code is 1 if anything in that tally failed.
 */
import { execSync } from 'node:child_process';
import { ensureChromium } from './chromium';

const count = { passed: 0, failed: 0, skipped: 0, pending: 0 };

// A non-zero exit code makes execSync throw, so a failed check counts as one failure and the tests
// still run.
try {
  execSync('node tools/run.mjs check', { stdio: 'inherit' });
  count.passed++;
} catch {
  count.failed++;
}

if (!ensureChromium())
  console.log(
    '\nChromium was not found, so browser tests are skipped. Install it, or set CHROMIUM to its path.',
  );

// Vite has set NODE_ENV while it loaded this file. Vitest needs a different value, and only sets it if there is none.
delete process.env.NODE_ENV;
if (!process.stdout.isTTY) process.env.NO_COLOR = '1';
const { startVitest } = await import('vitest/node');
const vitest = await startVitest('test', process.argv.slice(3), { run: true, reporters: ['dot'] });
const modules = vitest.state.getTestModules();
for (const module of modules) {
  const tests = [...module.children.allTests()];
  for (const test of tests) count[test.result().state]++;
  // A file can fail outside its tests, for example while it is imported. Then no test shows the
  // failure, so the file itself is counted.
  if (!module.ok() && tests.every(test => test.ok())) count.failed++;
}
// Tests still pending after the run never finished, so they count as failures.
count.failed += vitest.state.getUnhandledErrors().length + count.pending;
await vitest.close();

if (!modules.length) {
  console.log('No test matches.');
  count.failed++;
}
const skipped = count.skipped ? `, ${count.skipped} skipped` : '';
console.log(`\n${count.passed} passed, ${count.failed} failed${skipped}`);
process.exit(count.failed ? 1 : 0);
