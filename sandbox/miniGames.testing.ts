import { vi } from 'vitest';
import { playHost } from './miniGames';

const page = globalThis as unknown as Record<string, unknown>;

/** Starts a mini-game host for one test. `vi.unstubAllGlobals` removes its global variables again. */
export function playHostOnce(address: string): void {
  const own = new Set(Object.keys(page));
  playHost(address);
  for (const name of Object.keys(page).filter(key => !own.has(key))) {
    const service = page[name];
    delete page[name];
    vi.stubGlobal(name, service);
  }
}
