import type { Texture } from 'pixi.js';

export type AssetCallback = (content: Texture | undefined, source: string) => void;

/**
 * Loads a picture for a component by name, address or "sheet#part". May call back before returning. The content is
 * undefined if there is no such picture. `AssetAdapter` replaces the default function, which finds no pictures and is
 * only used in tests.
 */
export const assets: { getAsset: (source: string, callback: AssetCallback, owner: unknown) => void } = {
  getAsset: (source, callback, owner) => callback.call(owner, undefined, source),
};
