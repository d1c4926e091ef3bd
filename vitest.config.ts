import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vitest/config';

const pixiInOneFile = fileURLToPath(new URL('node_modules/pixi.js/dist/pixi.mjs', import.meta.url));

/** What such a file becomes depends on which others there are. */
const neverCacheGlobs: Plugin = {
  name: 'never-cache-globs',
  configureVitest: ({ experimental_defineCacheKeyGenerator: define }) =>
    define(({ sourceCode }) => (sourceCode.includes('import.meta.glob') ? false : undefined)),
};

/** Only a test that hangs takes so long, in milliseconds: how busy the machine is must not matter. */
const HANGS = 1_800_000;

export default defineConfig({
  test: {
    // Files that have not changed are not compiled again.
    experimental: { fsModuleCache: true },
    silent: 'passed-only',
    projects: [
      {
        // Those of the whole configuration don't count for its projects.
        plugins: [neverCacheGlobs],
        test: {
          name: 'node',
          include: ['{src,sandbox,tools}/**/*.test.ts', 'tests/operator/*.test.ts'],
          setupFiles: 'tests/setup.ts',
          pool: 'threads',
          isolate: false,
          testTimeout: HANGS,
          hookTimeout: HANGS,
          // Schedules open and close by the clock: a test must not depend on when it runs.
          fakeTimers: { now: Date.UTC(2026, 2, 4, 10, 20) },
          // Loads three times as fast as the same in 900 files.
          alias: [{ find: /^pixi\.js(\/.*)?$/, replacement: pixiInOneFile }],
        },
      },
      {
        test: {
          name: 'browser',
          include: ['tests/browser/**/*.test.ts'],
          globalSetup: 'tests/browser/setup.ts',
          testTimeout: HANGS,
          hookTimeout: HANGS,
        },
      },
    ],
  },
});
