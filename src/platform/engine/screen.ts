import type { WebGLRenderer } from 'pixi.js';
import type { Stage } from './Stage';

/** What the engine draws with. Outside a browser there is a stage but no renderer: nothing here may need one. */
export const screen: { renderer: WebGLRenderer | undefined; stage: Stage | undefined } = {
  renderer: undefined,
  stage: undefined,
};
