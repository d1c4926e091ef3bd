import type { WebGLRenderer } from 'pixi.js';
import type { Stage } from './Stage';

/** The current renderer and stage. Outside a browser there is no renderer. */
export const screen: { renderer: WebGLRenderer | undefined; stage: Stage | undefined } = {
  renderer: undefined,
  stage: undefined,
};
