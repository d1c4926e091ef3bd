// Prepares Node so that PixiJS can create display objects and measure texts with the game's fonts.
import { createRequire } from 'node:module';
import { createCanvas, GlobalFonts, Image } from '@napi-rs/canvas';

// PixiJS reads `navigator` when it is imported. Node 20 has none, so it must be defined before the import.
(globalThis as any).navigator ??= { userAgent: 'node', platform: 'node', maxTouchPoints: 0 };
const { DOMAdapter } = await import('pixi.js');
const Context2D = createCanvas(1, 1).getContext('2d').constructor;

DOMAdapter.set({
  ...DOMAdapter.get(),
  createCanvas: (width = 1, height = 1) => createCanvas(width, height) as any,
  createImage: () => new Image() as any,
  getCanvasRenderingContext2D: () => Context2D as any,
  getBaseUrl: () => 'http://localhost/',
  getFontFaceSet: () => null,
});

const { resolve } = createRequire(import.meta.url);
const fonts = {
  'Noto Sans SC': '@fontsource/noto-sans-sc/files/noto-sans-sc-chinese-simplified-400-normal.woff',
  'ZCOOL XiaoWei': '@fontsource/zcool-xiaowei/files/zcool-xiaowei-chinese-simplified-400-normal.woff',
};
for (const [family, file] of Object.entries(fonts)) {
  if (!GlobalFonts.has(family)) GlobalFonts.registerFromPath(resolve(file), family);
}
