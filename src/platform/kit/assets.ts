import type { Texture } from 'pixi.js';

export type AssetCallback = (content: Texture | undefined, source: string) => void;

/**
 * Where pictures come from by name, address or "sheet#part". The resource manager puts itself here; it may
 * answer before it returns, and answers none for what doesn't exist.
 */
export const assets: { getAsset: (source: string, callback: AssetCallback, owner: unknown) => void } = {
  getAsset: (source, callback, owner) => callback.call(owner, undefined, source),
};
