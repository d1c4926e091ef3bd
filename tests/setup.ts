import { vi } from 'vitest';
import { endTimers } from './timers';

// Test files share a process, so that PixiJS loads once; each gets our own modules anew, and nothing that the
// file before it left behind.
vi.useRealTimers();
vi.unstubAllGlobals();
vi.restoreAllMocks();
endTimers();
vi.resetModules();
await import('./pixi');
