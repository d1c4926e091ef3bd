import { type BitmapFont, BitmapFontManager, Cache } from 'pixi.js';

/** Makes a bitmap font available to texts by its name. */
export function installFont(name: string, font: BitmapFont): void {
  const key = `${name}-bitmap`;
  if (Cache.has(key)) Cache.remove(key);
  Cache.set(key, font);
  // Removes measurements that were made with the device's default font.
  BitmapFontManager.measureCache.clear();
}
