import { vi } from 'vitest';

// Test files share a process, so that PixiJS loads once; each gets our own modules anew.
vi.resetModules();
await import('./pixi');
