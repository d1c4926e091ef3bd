import {
  BitmapTextPipe,
  DOMAdapter,
  extensions,
  FilterPipe,
  FilterSystem,
  GraphicsContextSystem,
  GraphicsPipe,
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

// Parts of PixiJS that the game needs. The default lists of PixiJS would also include those of other renderers.
extensions.add(GraphicsContextSystem, GraphicsPipe, MeshPipe, BitmapTextPipe, FilterSystem, FilterPipe);

export interface EngineOptions {
  /** Registered name of the class whose instance is added to the stage after the start. */
  entry: string;
  host: HTMLElement;
  contentWidth?: number;
  contentHeight?: number;
  scaleMode?: ScaleMode;
  frameRate?: number;
  /** Number of canvas pixels for each pixel of the page. By default that of the device, but at most 2. */
  canvasScaleFactor?: number;
  /**
   * Called with true when the WebGL context has been lost for `DARK_AFTER` milliseconds and nothing is visible. Called
   * with false when the context is restored.
   */
  onDark?(isDark: boolean): void;
}

/** Milliseconds between two frames while the page is hidden. Browsers then don't request any frames. */
const HIDDEN_INTERVAL = 1000;

/** Milliseconds for which other tasks, such as messages from the server, can wait before frames are skipped. */
const LONGEST_WAIT = 50;
/** Maximum number of frames that are skipped in a row. */
const MOST_SKIPPED = 6;

/**
 * Milliseconds between the loss of the WebGL context and the call of `onDark`. Most browsers restore the context
 * earlier.
 */
const DARK_AFTER = 5000;

/**
 * Milliseconds after which PixiJS frees the textures of hidden texts, and between two searches for them. With the defaults
 * of PixiJS, players who open many windows would need 55 MB for the texts of closed windows.
 */
const HIDDEN_TEXTS_STAY = 10_000;

export async function startEngine(options: EngineOptions): Promise<Stage> {
  const stage = new Stage(options.contentWidth, options.contentHeight);
  stage.scaleMode = options.scaleMode ?? 'showAll';
  stage.frameRate = options.frameRate ?? 60;

  paintOnProcessor();
  const renderer = new WebGLRenderer();
  await renderer.init({
    width: stage.stageWidth,
    height: stage.stageHeight,
    backgroundColor: 0x0d121c,
    antialias: false,
    powerPreference: 'high-performance',
    skipExtensionImports: true,
    gcMaxUnusedTime: HIDDEN_TEXTS_STAY,
    gcFrequency: HIDDEN_TEXTS_STAY,
  });
  const { canvas } = renderer;
  options.host.append(canvas);
  screen.renderer = graphicsCard.renderer = renderer;
  canvas.addEventListener('webglcontextrestored', Resource.uploadAll);
  followContext(canvas, options);
  screen.stage = stage;

  followSize(stage, renderer, options);
  followTouch(stage, canvas);
  followFocus(stage);
  onPhase('tweens', Tween.update);
  onPhase('planning', () => planDrawing(stage, renderer));
  onPhase('drawing', () => renderer.render({ container: stage }));
  runFrames(stage);

  const Entry = classes.find<new () => DisplayObject>(options.entry);
  if (!Entry)
    throw new Error(`The entry class ${options.entry} is not registered: import its file before the start`);
  stage.addChild(new Entry());
  // Compiles the shader for pictures while the first files are loading, because it can take up to a second.
  renderer.render({ container: new Sprite(Texture.WHITE) });
  return stage;
}

/** Calls `onDark` when the WebGL context is lost and restored. */
function followContext(canvas: HTMLCanvasElement, { onDark }: EngineOptions): void {
  let timer = 0;
  canvas.addEventListener('webglcontextlost', () => {
    timer = window.setTimeout(() => onDark?.(true), DARK_AFTER);
  });
  canvas.addEventListener('webglcontextrestored', () => {
    clearTimeout(timer);
    onDark?.(false);
  });
}

/** Calculates positions and batches before the frame is drawn. PixiJS has no public method for this. */
function planDrawing(stage: Stage, renderer: WebGLRenderer): void {
  if (stage.renderGroup) (renderer as any).renderGroup._updateRenderGroups(stage.renderGroup);
}

/**
 * Makes canvases use the processor instead of the graphics card. Texts and window frames are drawn on a canvas only
 * once, and then uploaded. Waiting for the graphics card would delay the first views by half a second.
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
      return canvas;
    },
  });
}

function followSize(stage: Stage, renderer: WebGLRenderer, options: EngineOptions): void {
  const { host } = options;
  // Only style sheets can read the size of a notch, so the page's style sheet provides it in variables.
  const covered = (edge: string) =>
    Number.parseFloat(getComputedStyle(host).getPropertyValue(`--covered-${edge}`)) || 0;
  const measure = () =>
    stage.fit(host.clientWidth, host.clientHeight, { top: covered('top'), bottom: covered('bottom') });
  // Adapts the canvas to the stage. The size of the stage changes with the page and with the scale mode.
  stage.addListener('resize', () => {
    const { stageWidth, stageHeight, pageScale } = stage;
    const pixels = options.canvasScaleFactor ?? Math.min(2, window.devicePixelRatio || 1);
    // In a very small window, the canvas keeps a quarter of the design's resolution.
    renderer.resize(stageWidth, stageHeight, Math.max(0.25, pageScale * pixels));
    renderer.canvas.style.width = `${stageWidth * pageScale}px`;
    renderer.canvas.style.height = `${stageHeight * pageScale}px`;
  });
  new ResizeObserver(measure).observe(host);
  measure();
}

/**
 * Distance in pixels of the page by which a finger may miss a control, or move during a tap. A control with a height of 28
 * can be touched on a height of 44.
 */
const FINGER = 8;

/** Distance in pixels of the page by which a finger moves to scroll or zoom. Thumbs that tap in turn can slip by less. */
const GESTURE = 20;

/**
 * Milliseconds after which a finger on the screen no longer delays the taps of other fingers. The hand that holds the
 * phone often touches its edge, while the other hand taps. A finger can also hold a button, such as +10, until another one
 * taps.
 */
const RESTING = 400;

/** Milliseconds in which a busy phone passes on the events that have come before a timer. */
const CATCH_UP = 50;

/** Maximum number of milliseconds by which an event can be late. */
const LATEST = 10_000;

/** Passes mouse and touch events of the canvas to the stage. */
export function followTouch(stage: Stage, canvas: HTMLCanvasElement): void {
  /** ID of the finger that the stage follows. NaN after a gesture with three fingers, until the next touch begins. */
  let pointer: number | undefined;
  /** Event with which this touch or gesture has begun. */
  let start: PointerEvent;
  /** Position of this event on the stage. */
  let startAt: [number, number];
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Touches of other fingers, which wait until the first one was lifted. `end` is undefined while a finger is down. */
  let waiting: { readonly start: PointerEvent; end?: PointerEvent }[] = [];
  /** True if a finger has moved while two were down. The touch can then scroll, but doesn't tap. */
  let isZoom = false;
  /** True while the graphics card has dropped the page. The screen is then black. */
  let isDark = false;
  const at = (event: MouseEvent): [number, number] => {
    const { left, top } = canvas.getBoundingClientRect();
    return [(event.clientX - left) / stage.pageScale, (event.clientY - top) / stage.pageScale];
  };
  /** Returns the waiting touch of a finger that is still down. */
  const waitingTouch = ({ pointerId }: PointerEvent) =>
    waiting.find(touch => touch.start.pointerId === pointerId && !touch.end);
  const distance = (from: MouseEvent, to: MouseEvent) =>
    Math.hypot(to.clientX - from.clientX, to.clientY - from.clientY);
  const begin = (event: PointerEvent) => {
    pointer = event.pointerId;
    start = event;
    startAt = at(event);
    isZoom = false;
    const reach = event.pointerType === 'touch' ? FINGER / stage.pageScale : 0;
    // A busy phone passes events on late. Some browsers time events with another clock, whose values are useless here.
    const late = engineTime() - event.timeStamp;
    stage.touch.begin(...startAt, reach, late > 0 && late < LATEST ? event.timeStamp : engineTime());
  };
  const end = (event: PointerEvent) => {
    // A hasty finger can slip off a small control while it taps.
    const moved = distance(start, event);
    if (isZoom) stage.touch.takeOver();
    stage.touch.end(...(moved > FINGER ? at(event) : startAt));
    if (isZoom || moved > GESTURE) waiting = [];
    followNext();
    prepareFrame();
  };
  const followNext = () => {
    pointer = undefined;
    const next = waiting.shift();
    if (next) begin(next.start);
    if (next?.end) end(next.end);
  };
  /** Handles the waiting taps although the first finger is still down. */
  const skipResting = () => {
    // If the second finger is still down, the player may be about to zoom.
    if (isZoom || !waiting[0]?.end) return;
    stage.touch.cancel();
    followNext();
  };
  canvas.style.touchAction = 'none';
  canvas.addEventListener('webglcontextlost', () => {
    isDark = true;
  });
  canvas.addEventListener('webglcontextrestored', () => {
    isDark = false;
    stage.touch.ignore();
  });
  canvas.addEventListener('pointerdown', event => {
    if (isDark || event.button > 0) return;
    canvas.setPointerCapture(event.pointerId);
    if (pointer !== undefined && !event.isPrimary) {
      // Three fingers are a gesture of the system, such as a screenshot.
      if (waiting.some(touch => !touch.end)) {
        stage.touch.cancel();
        pointer = Number.NaN;
        start = event;
        waiting = [];
        return;
      }
      // Two thumbs that tap in turn overlap a little.
      if (event.timeStamp - start.timeStamp < RESTING) {
        if (!Number.isNaN(pointer)) waiting.push({ start: event });
        return;
      }
      skipResting();
    }
    // If the new pointer is a primary one, no other finger is down: a menu or a gesture of the system has received the end of
    // the previous touch.
    if (pointer !== undefined) stage.touch.cancel();
    waiting = [];
    begin(event);
  });
  // Prevents that a field loses the focus again after a tap on its edge, which its input element doesn't cover.
  canvas.addEventListener('mousedown', event => event.preventDefault());
  // Prevents the browser's menu, which would receive the end of the touch.
  canvas.addEventListener('contextmenu', event => event.preventDefault());
  canvas.addEventListener('wheel', event => {
    // Some devices report lines or pages instead of pixels.
    const unit = [1, 40, 800][event.deltaMode] / stage.pageScale;
    stage.touch.scroll(...at(event), (event.deltaY || event.deltaX) * unit);
    event.preventDefault();
  });
  canvas.addEventListener('pointermove', event => {
    const from = event.pointerId === pointer ? start : waitingTouch(event)?.start;
    if (from && distance(from, event) > GESTURE) {
      waiting = waiting.filter(touch => !touch.end);
      isZoom ||= waiting.length > 0;
    }
    if (event.pointerId === pointer) stage.touch.move(...at(event));
  });
  canvas.addEventListener('pointerup', event => {
    const touch = waitingTouch(event);
    if (touch) {
      touch.end = event;
      clearTimeout(timer);
      // A busy phone runs timers before the events that have come earlier. The first finger may have been lifted.
      timer = setTimeout(
        () => {
          timer = setTimeout(skipResting, CATCH_UP);
        },
        start.timeStamp + RESTING - event.timeStamp,
      );
    }
    if (event.pointerId === pointer) end(event);
  });
  canvas.addEventListener('pointercancel', event => {
    if (event.pointerId !== pointer && !waitingTouch(event)) return;
    pointer = undefined;
    waiting = [];
    stage.touch.cancel();
  });
  // A tap on a dialog of the page, such as a payment, can close it. A second tap would hit what is below the dialog.
  canvas.ownerDocument.addEventListener('pointerup', ({ target }) => {
    const isText = (target as Element | null)?.matches?.('input, textarea');
    if (target !== canvas && !isText) stage.touch.ignore();
  });
}

function followFocus(stage: Stage): void {
  document.addEventListener('visibilitychange', () =>
    stage.dispatch(document.hidden ? 'deactivate' : 'activate'),
  );
}

/** Draws the frames. Exported for tests. */
export function runFrames(stage: Stage): void {
  let last = 0;
  /** Engine time at which a task was added that hasn't run yet. Undefined if there is none. */
  let waitingSince: number | undefined;
  let skipped = 0;
  const stopWaiting = () => {
    waitingSince = undefined;
  };
  const frame = () => {
    requestAnimationFrame(frame);
    const now = engineTime();
    // Screens with 120 Hz request twice as many frames as the game draws. Frames may come some milliseconds early.
    if (now - last < 1000 / stage.frameRate - 4) return;
    // While the player taps, browsers prefer frames to all other tasks. On a busy phone, the server's answers would then
    // wait for seconds, and further taps on the same button would be lost.
    if (waitingSince !== undefined && now - waitingSince > LONGEST_WAIT && skipped < MOST_SKIPPED) {
      skipped++;
      return;
    }
    skipped = 0;
    last = now;
    if (waitingSince === undefined) {
      waitingSince = now;
      setTimeout(stopWaiting);
    }
    guarded(runFrame, undefined, now);
  };
  requestAnimationFrame(frame);
  setInterval(() => {
    if (document.hidden) guarded(runFrame, undefined, engineTime());
  }, HIDDEN_INTERVAL);
}
