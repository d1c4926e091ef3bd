import { vi } from 'vitest';
import { playHost } from './miniGames';

const page = globalThis as unknown as Record<string, unknown>;

/** Plays a host around one test: `vi.unstubAllGlobals` takes away what it puts into the page. */
export function playHostOnce(address: string): void {
  const own = new Set(Object.keys(page));
  playHost(address);
  for (const name of Object.keys(page).filter(key => !own.has(key))) {
    const service = page[name];
    delete page[name];
    vi.stubGlobal(name, service);
  }
}
