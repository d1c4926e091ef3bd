import type { Art } from './draw';

export { type CachedArt, cached } from './cache';
export type { Art };

/** Draws pictures and sounds in the current thread. Loads the drawing code on the first call, because it is large. */
export const art = async (path: string): Promise<Art | undefined> => (await import('./draw')).draw(path);
