import { vi } from 'vitest';
import { Random } from '#platform/core/Random';
import { endTimers } from './timers';

// Test files share a process, so that PixiJS is only loaded once. Before each file, mocks and timers of the previous
// one are removed, and the game's modules are loaded again.
vi.useRealTimers();
vi.unstubAllGlobals();
vi.restoreAllMocks();
endTimers();
vi.resetModules();
// Uses the same random numbers in each run, so that failures can be reproduced.
const chance = new Random(1);
Math.random = () => chance.random();
await import('./pixi');
