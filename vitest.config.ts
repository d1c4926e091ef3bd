import { fileURLToPath } from 'node:url';
import { defineConfig, type Plugin } from 'vitest/config';
import { START_TIME } from './tests/startTime.ts';

const pixiInOneFile = fileURLToPath(new URL('node_modules/pixi.js/dist/pixi.mjs', import.meta.url));

/** Files with `import.meta.glob` can't be cached, because their result depends on which other files exist. */
const neverCacheGlobs: Plugin = {
  name: 'never-cache-globs',
  configureVitest: ({ experimental_defineCacheKeyGenerator: define }) =>
    define(({ sourceCode }) => (sourceCode.includes('import.meta.glob') ? false : undefined)),
};

/** Time limit in milliseconds. So high that only hanging tests reach it, also on a busy machine. */
const HANGS = 1_800_000;

export default defineConfig({
  test: {
    // Keeps compiled files between runs.
    experimental: { fsModuleCache: true },
    silent: 'passed-only',
    projects: [
      {
        // Must be set here, because projects ignore the plugins of the main configuration.
        plugins: [neverCacheGlobs],
        test: {
          name: 'node',
          include: ['{src,sandbox,tools}/**/*.test.ts', 'tests/operator/*.test.ts'],
          setupFiles: 'tests/setup.ts',
          pool: 'threads',
          isolate: false,
          testTimeout: HANGS,
          hookTimeout: HANGS,
          fakeTimers: { now: START_TIME },
          // Loads PixiJS from a single file, which is three times as fast as from its 900 modules.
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
