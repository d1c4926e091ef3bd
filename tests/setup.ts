import { vi } from 'vitest';
import { Random } from '#platform/core/Random';
import { endTimers } from './timers';

// Test files share a process, so that PixiJS loads once; each gets our own modules anew, and nothing that the
// file before it left behind.
vi.useRealTimers();
vi.unstubAllGlobals();
vi.restoreAllMocks();
endTimers();
vi.resetModules();
// All runs take the same course, so that whatever fails can be found again.
const chance = new Random(1);
Math.random = () => chance.random();
await import('./pixi');
