import type { Art } from './draw';

export { type CachedArt, cached } from './cache';
export type { Art };

/** Draws in the thread that asks. The drawing code is large, so it is loaded only then. */
export const art = async (path: string): Promise<Art | undefined> => (await import('./draw')).draw(path);

/** What the README has to name: drawings and fonts by others. */
export const credits = (): string[] => [
  'Icons: game-icons.net by its authors, CC BY 3.0 (https://creativecommons.org/licenses/by/3.0/), recoloured',
  'Fonts: Noto Sans SC and ZCOOL XiaoWei, SIL Open Font License 1.1',
];
