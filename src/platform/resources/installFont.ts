import { type BitmapFont, BitmapFontManager, Cache } from 'pixi.js';

/** From now on texts find the font under this name. */
export function installFont(name: string, font: BitmapFont): void {
  const key = `${name}-bitmap`;
  if (Cache.has(key)) Cache.remove(key);
  Cache.set(key, font);
  // What was measured with the stand-in from the device.
  BitmapFontManager.measureCache.clear();
}
