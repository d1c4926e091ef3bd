import type { Plugin } from 'vite';

const all = /.*/s;

/**
 * What players would download and never run, by file: the text there, and what stands for it in the build. PixiJS
 * brings films, SVG, patterns and two further renderers along with what we draw with WebGL.
 */
const unused: [file: RegExp, text: RegExp, instead: string][] = [
  // Its index would also load input, accessibility and much else by itself.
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

  // Calls carry values in their order, so 'id: int, auto: int' can do without names: '_: int, _: int'.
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
