import type { Texture } from 'pixi.js';

export type AssetCallback = (content: Texture | undefined, source: string) => void;

/**
 * Where the kit's pictures come from, by name, address or "sheet#part". It may answer before it returns, and
 * answers none for what doesn't exist. `AssetAdapter` puts itself here; without it, as in most tests, pictures stay
 * empty.
 */
export const assets: { getAsset: (source: string, callback: AssetCallback, owner: unknown) => void } = {
  getAsset: (source, callback, owner) => callback.call(owner, undefined, source),
};
