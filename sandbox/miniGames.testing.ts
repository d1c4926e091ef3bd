import { vi } from 'vitest';
import { playHost } from './miniGames';

const page = globalThis as unknown as Record<string, unknown>;

/**
 * Simulates the app in which a mini-game runs, for one test. `vi.unstubAllGlobals` removes the global variables that
 * the app adds.
 */
export function playHostOnce(address: string): void {
  const own = new Set(Object.keys(page));
  playHost(address);
  for (const name of Object.keys(page).filter(key => !own.has(key))) {
    const service = page[name];
    delete page[name];
    vi.stubGlobal(name, service);
  }
}
