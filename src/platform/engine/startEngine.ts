import {
  BitmapTextPipe,
  DOMAdapter,
  extensions,
  FilterPipe,
  FilterSystem,
  GraphicsContextSystem,
  GraphicsPipe,
  type ICanvas,
  MeshPipe,
  Sprite,
  Texture,
  WebGLRenderer,
} from 'pixi.js';
import { classes } from '../core/classes';
import { engineTime } from '../core/clock';
import { onPhase, prepareFrame, runFrame } from '../core/frame';
import { guarded } from '../core/log';
import { Resource } from '../resources/Resource';
import { graphicsCard } from '../resources/uploads';
import type { DisplayObject } from './displayed';
import { type ScaleMode, Stage } from './Stage';
import { screen } from './screen';
import { Tween } from './tween/Tween';

// What WebGL draws besides pictures. PixiJS's own lists would bring the same for two further renderers.
extensions.add(GraphicsContextSystem, GraphicsPipe, MeshPipe, BitmapTextPipe, FilterSystem, FilterPipe);

export interface EngineOptions {
  /** Registered name of the class that is made, and put on the stage, once everything stands. */
  entry: string;
  host: HTMLElement;
  contentWidth?: number;
  contentHeight?: number;
  scaleMode?: ScaleMode;
  orientation?: Stage['orientation'];
  frameRate?: number;
  maxTouches?: number;
  /** Pixels of the canvas for each pixel of the page; without it as many as the device has, up to 2. */
  canvasScaleFactor?: number;
  /** Hears when the graphics card has been gone for seconds, so that nothing shows, and when it is back. */
  onDark?(isDark: boolean): void;
}

/** The engine's clock goes on this often while the page is hidden, where browsers draw no frames. */
const HIDDEN_INTERVAL = 1000;

/** Milliseconds in which most browsers give a lost graphics card back. */
const DARK_AFTER = 5000;

export async function startEngine(options: EngineOptions): Promise<Stage> {
  const stage = new Stage(options.contentWidth, options.contentHeight);
  stage.scaleMode = options.scaleMode ?? 'showAll';
  stage.orientation = options.orientation ?? 'auto';
  stage.frameRate = options.frameRate ?? 60;
  stage.maxTouches = options.maxTouches ?? 1;

  paintOnProcessor();
  const renderer = new WebGLRenderer();
  await renderer.init({
    width: stage.stageWidth,
    height: stage.stageHeight,
    backgroundColor: 0x0d121c,
    antialias: false,
    powerPreference: 'high-performance',
    skipExtensionImports: true,
  });
  const canvas = renderer.canvas as HTMLCanvasElement;
  options.host.append(canvas);
  screen.renderer = graphicsCard.renderer = renderer;
  canvas.addEventListener('webglcontextrestored', Resource.uploadAll);
  followDarkness(canvas, options);
  screen.stage = stage;

  followSize(stage, renderer, options);
  followTouch(stage, canvas);
  followFocus(stage);
  onPhase('tweens', Tween.update);
  onPhase('planning', () => planDrawing(stage, renderer));
  onPhase('drawing', () => renderer.render({ container: stage }));
  runFrames(stage);

  const Entry = classes.find<new () => DisplayObject>(options.entry);
  if (!Entry) throw new Error(`No entry class ${options.entry}`);
  stage.addChild(new Entry());
  // The shader for pictures takes long to compile, up to a second: best while the first files are on their way.
  renderer.render({ container: new Sprite(Texture.WHITE) });
  return stage;
}

function followDarkness(canvas: HTMLCanvasElement, { onDark }: EngineOptions): void {
  let timer = 0;
  canvas.addEventListener('webglcontextlost', () => {
    timer = window.setTimeout(() => onDark?.(true), DARK_AFTER);
  });
  canvas.addEventListener('webglcontextrestored', () => {
    clearTimeout(timer);
    onDark?.(false);
  });
}

/** The first half of PixiJS's drawing, which it keeps private: places and batches. Drawing then finds them done. */
function planDrawing(stage: Stage, renderer: WebGLRenderer): void {
  if (stage.renderGroup) (renderer as any).renderGroup._updateRenderGroups(stage.renderGroup);
}

/**
 * Texts and frames are painted once and then copied to the graphics card. Canvases that it paints itself would each
 * wait for their turn there, which keeps the first screens back for half a second.
 */
function paintOnProcessor(): void {
  const adapter = DOMAdapter.get();
  DOMAdapter.set({
    ...adapter,
    createCanvas(width, height) {
      const canvas = adapter.createCanvas(width, height) as HTMLCanvasElement;
      const getContext = canvas.getContext.bind(canvas) as (type: string, options?: object) => any;
      canvas.getContext = (type: string, options?: object) =>
        getContext(type, type === '2d' ? { willReadFrequently: true, ...options } : options);
      return canvas as ICanvas;
    },
  });
}

function followSize(stage: Stage, renderer: WebGLRenderer<HTMLCanvasElement>, options: EngineOptions): void {
  const { host } = options;
  // Only style sheets learn what a notch covers: the page's own hands it on.
  const covered = (edge: string) =>
    Number.parseFloat(getComputedStyle(host).getPropertyValue(`--covered-${edge}`)) || 0;
  const measure = () =>
    stage.fit(host.clientWidth, host.clientHeight, { top: covered('top'), bottom: covered('bottom') });
  // Another scale mode gives the stage another size as well.
  stage.addListener('resize', () => {
    const { stageWidth, stageHeight, pageScale } = stage;
    const pixels = options.canvasScaleFactor ?? Math.min(2, window.devicePixelRatio || 1);
    renderer.resize(stageWidth, stageHeight, Math.max(0.25, pageScale * pixels));
    Object.assign(renderer.canvas.style, {
      width: `${stageWidth * pageScale}px`,
      height: `${stageHeight * pageScale}px`,
    });
  });
  new ResizeObserver(measure).observe(host);
  measure();
}

/** So many pixels of the page beside a control still count as it: one 28 high is hit as if it were 44. */
const FINGER = 8;

/** Mouse and finger alike. What goes wrong in a handler stays with it; see `Listeners`. */
export function followTouch(stage: Stage, canvas: HTMLCanvasElement): void {
  let pointer: number | undefined;
  const at = (event: MouseEvent): [number, number] => {
    const { left, top } = canvas.getBoundingClientRect();
    return [(event.clientX - left) / stage.pageScale, (event.clientY - top) / stage.pageScale];
  };
  canvas.style.touchAction = 'none';
  canvas.addEventListener('pointerdown', event => {
    if (event.button > 0 || (pointer !== undefined && !event.isPrimary)) return;
    // A first finger tells that no other is down any more: menus and gestures of the system may swallow its end.
    if (pointer !== undefined) stage.touch.cancel();
    pointer = event.pointerId;
    canvas.setPointerCapture(event.pointerId);
    stage.touch.begin(...at(event), event.pointerType === 'touch' ? FINGER / stage.pageScale : 0);
  });
  // Its end would never come: the browser's menu takes it.
  canvas.addEventListener('contextmenu', event => event.preventDefault());
  canvas.addEventListener('wheel', event => {
    // Some devices count lines or pages.
    const unit = [1, 40, 800][event.deltaMode] / stage.pageScale;
    stage.touch.scroll(...at(event), (event.deltaY || event.deltaX) * unit);
    event.preventDefault();
  });
  canvas.addEventListener('pointermove', event => {
    if (event.pointerId === pointer) stage.touch.move(...at(event));
  });
  canvas.addEventListener('pointerup', event => {
    if (event.pointerId !== pointer) return;
    pointer = undefined;
    stage.touch.end(...at(event));
    prepareFrame();
  });
  canvas.addEventListener('pointercancel', event => {
    if (event.pointerId !== pointer) return;
    pointer = undefined;
    stage.touch.cancel();
  });
}

function followFocus(stage: Stage): void {
  document.addEventListener('visibilitychange', () =>
    stage.dispatch(document.hidden ? 'deactivate' : 'activate'),
  );
}

function runFrames(stage: Stage): void {
  let last = 0;
  const frame = () => {
    requestAnimationFrame(frame);
    const now = engineTime();
    // A screen of 120 Hz asks twice as often as the game draws.
    if (now - last < 1000 / stage.frameRate - 4) return;
    last = now;
    guarded(runFrame, undefined, now);
  };
  requestAnimationFrame(frame);
  setInterval(() => {
    if (document.hidden) guarded(runFrame, undefined, engineTime());
  }, HIDDEN_INTERVAL);
}

export type { Texture };
