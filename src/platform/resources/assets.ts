import type { Texture } from 'pixi.js';

export type AssetCallback = (content: Texture | undefined, source: string) => void;

/**
 * Loads the pictures of components by name, address or "sheet#part". May call back before returning. The content is
 * undefined if there is no such picture. `AssetAdapter` replaces this function; most tests don't load any pictures.
 */
export const assets: { getAsset: (source: string, callback: AssetCallback, owner: unknown) => void } = {
  getAsset: (source, callback, owner) => callback.call(owner, undefined, source),
};
