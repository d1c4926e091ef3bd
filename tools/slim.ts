import type { Plugin } from 'vite';

const all = /.*/s;

/**
 * Changes that remove unused code from the build. Each entry has a pattern for the file, a pattern for the code, and
 * the new code. PixiJS supports videos, SVG, patterns and two further renderers, which the game doesn't need.
 */
const unused: [file: RegExp, text: RegExp, instead: string][] = [
  // Removes lines from index.mjs that load modules for input, accessibility and other things that the game doesn't
  // need.
  [/pixi\.js.lib.index\.mjs$/, /extensions\.add\(browserExt, webworkerExt\);/, ''],
  [/pixi\.js.lib.index\.mjs$/, /import '.\/spritesheet\/init\.mjs';/, ''],
  [/lib.rendering.init\.mjs$/, /VideoSource,/, ''],
  [/(graphics|text-bitmap).init\.mjs$/, /extensions\.add\(Canvas\w+\);/g, ''],
  [/canvasUtils\.mjs$/, all, 'export const canvasUtils = undefined;'],
  [/SVGParser\.mjs$/, all, 'export const SVGParser = undefined;'],
  [/parseSVGPath\.mjs$/, all, 'export const parseSVGPath = undefined;'],
  [/shader.GpuProgram\.mjs$/, all, 'export const GpuProgram = { from() {} };'],
  [/compileHighShaderToProgram\.mjs$/, /(function compileHighShaderGpuProgram\().*?\n}/s, '$1) {}'],
  [/\.wgsl\.mjs$/, all, `export default '';`],

  // Replaces the argument names of remote calls with "_", because only the order of the arguments matters: 'id: int,
  // auto: int' → '_: int, _: int'.
  [/calls(.\w+)?\.ts$/, /(?<=['`](\w+: [\w[\]]+, )*)\w+(?=: )/g, '_'],
];

export function slim(): Plugin {
  return {
    name: 'slim',
    apply: 'build',
    enforce: 'pre',
    transform: {
      filter: { id: unused.map(([file]) => file) },
      handler(code, id) {
        for (const [file, text, instead] of unused) if (file.test(id)) code = code.replace(text, instead);
        return { code, map: null };
      },
    },
  };
}
