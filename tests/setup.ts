import { vi } from 'vitest';
import { Random } from '#platform/core/Random';
import { START_TIME } from './startTime';
import { endTimers } from './timers';

// All test files run in the same process, so that PixiJS is only loaded once. Before each file, the mocks and timers of
// the previous file are removed, and the game's modules are loaded again.
vi.useRealTimers();
vi.unstubAllGlobals();
vi.restoreAllMocks();
endTimers();
vi.resetModules();
// Uses the same random numbers in each run, so that a failure can be repeated.
const chance = new Random(1);
Math.random = () => chance.random();
// Also lets tests without simulated timers begin at the fixed time.
const sinceStart = performance.now.bind(performance);
const begun = sinceStart();
Date.now = () => Math.floor(START_TIME + sinceStart() - begun);
await import('./pixi');
