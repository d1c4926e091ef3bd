import type { Art } from './draw';

export { type CachedArt, cached } from './cache';
export type { Art };

/** Draws in the current thread. Loads the drawing code on the first call, because it is large. */
export const art = async (path: string): Promise<Art | undefined> => (await import('./draw')).draw(path);

/** Credits for icons and fonts, which the README must include. */
export const credits = (): string[] => [
  'Icons: game-icons.net by its authors, CC BY 3.0 (https://creativecommons.org/licenses/by/3.0/), recoloured',
  'Fonts: Noto Sans SC and ZCOOL XiaoWei, SIL Open Font License 1.1',
];
