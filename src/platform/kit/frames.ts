import { CanvasSource, DOMAdapter, Rectangle, Texture } from 'pixi.js';
import type { NineGrid } from '../engine/Bitmap';
import { type FrameName, style } from './style';

export interface FrameStyle {
  /** Radius of the corners in pixels. */
  radius: number;
  /** Height in pixels for which the frame is drawn. For other heights, its middle is stretched. */
  height: number;
  /** Transparent border in pixels, which makes small buttons easier to hit. */
  margin?: number;
  /** Colours of a vertical gradient. */
  fill?: readonly string[];
  /** Colours of a radial gradient, starting in the middle. */
  glow?: readonly string[];
  edge?: { width: number; color: string };
  /** Second line inside the edge. */
  inner?: { width: number; color: string };
  /** Colour of a light line below the upper edge. */
  light?: string;
  /** Colour of a dark line above the lower edge. */
  shade?: string;
  /** Colour that fades from the edge towards the middle. */
  vignette?: string;
  shadow?: { y: number; blur: number; color: string };
  /** Line along the lower side of the frame. */
  under?: { width: number; color: string };
  /** Line along the upper side of the frame. */
  over?: { width: number; color: string };
  /** If true, the frame has no lower edge. Used for tabs that are connected to their page. */
  open?: boolean;
  /** Colour of the tick in the frame. If undefined, there is no tick. */
  tick?: string;
  /** Colour of the cross in the frame. If undefined, there is no cross. */
  cross?: string;
}

/** Texture of a frame, and the sizes of the edges that aren't stretched. */
export interface Frame {
  texture: Texture;
  nineGrid: NineGrid;
  /** Pixels by which the shadow extends beyond the frame. */
  outset: number;
}

/** Texture pixels for each pixel of the layout. Phone screens have a higher resolution than the layout. */
const SCALE = 2;
/** Size in pixels of the texture that contains all frames. */
const SHEET = { width: 2048, height: 1024 };
/** Minimum width in pixels of the parts at the left and right edge, which aren't stretched. */
const MIN_EDGE = 8;
/** Width in pixels of the part between them, which is stretched. */
const MIDDLE = 4;
/** Distance in pixels from the edge at which a vignette ends. */
const VIGNETTE = 28;

// Lines of a tick and a cross, relative to the size of the frame
const TICK = [
  [
    [0.27, 0.52],
    [0.44, 0.69],
    [0.74, 0.34],
  ],
];
const CROSS = [
  [
    [0.35, 0.35],
    [0.65, 0.65],
  ],
  [
    [0.65, 0.35],
    [0.35, 0.65],
  ],
];

let drawn: Map<string, Frame> | undefined;

/** Returns a frame that `style` defines. All frames share a texture, which makes drawing a window faster. */
export function frameOf(name: FrameName): Frame {
  drawn ??= drawAll();
  return drawn.get(name)!;
}

function drawAll(): Map<string, Frame> {
  const canvas = DOMAdapter.get().createCanvas(SHEET.width, SHEET.height);
  const context = canvas.getContext('2d') as unknown as CanvasRenderingContext2D;
  const source = new CanvasSource({ resource: canvas, resolution: SCALE });
  const frames = new Map<string, Frame>();
  let x = 0;
  let y = 0;
  let rowHeight = 0;
  const all = Object.entries(style.frames as Record<string, FrameStyle>);
  for (const [name, frame] of all.sort(([, a], [, b]) => b.height - a.height)) {
    const outset = frame.shadow ? Math.ceil(frame.shadow.blur + frame.shadow.y) : 0;
    const { margin = 0 } = frame;
    // The shadow of a hollow frame is also inside the edge, where it must not be stretched.
    const innerShadow = frame.fill || frame.glow ? 0 : (frame.shadow?.blur ?? 0);
    const corner =
      margin +
      Math.max(frame.radius, (frame.edge?.width ?? 0) + innerShadow, MIN_EDGE) +
      (frame.vignette ? VIGNETTE : 0);
    // Frames with a radial gradient or a tick are square.
    const width = frame.glow || frame.tick ? frame.height : 2 * corner + MIDDLE;
    const tileWidth = width + 2 * outset;
    const tileHeight = frame.height + 2 * outset;
    if ((x + tileWidth + 1) * SCALE > SHEET.width) {
      x = 0;
      y += rowHeight + 1;
      rowHeight = 0;
    }
    if ((y + tileHeight) * SCALE > SHEET.height)
      throw new Error(`The frame ${name} doesn't fit into the texture: increase SHEET.height`);
    const inset = outset + margin;
    context.setTransform(SCALE, 0, 0, SCALE, (x + inset) * SCALE, (y + inset) * SCALE);
    draw(context, frame, width - 2 * margin, frame.height - 2 * margin);
    const side = outset + (frame.glow ? Math.min(corner, width / 2 - 1) : corner);
    const end = outset + Math.min(corner, frame.height / 2 - 1);
    frames.set(name, {
      texture: new Texture({ source, frame: new Rectangle(x, y, tileWidth, tileHeight) }),
      nineGrid: { left: side, right: side, top: end, bottom: end },
      outset,
    });
    x += tileWidth + 1;
    rowHeight = Math.max(rowHeight, tileHeight);
  }
  return frames;
}

/** Values that are needed while a frame is drawn. */
interface Drawing {
  readonly context: CanvasRenderingContext2D;
  readonly frame: FrameStyle;
  readonly width: number;
  readonly height: number;
}

function draw(context: CanvasRenderingContext2D, frame: FrameStyle, width: number, height: number): void {
  const drawing: Drawing = { context, frame, width, height };
  const isHollow = !frame.fill && !frame.glow;

  context.save();
  if (!isHollow) castShadow(drawing);
  context.fillStyle = ground(drawing);
  outline(drawing, 0);
  context.fill();
  context.restore();

  drawInside(drawing);

  if (frame.edge) {
    context.save();
    if (isHollow) castShadow(drawing);
    strokeLine(drawing, frame.edge, 0);
    context.restore();
  }
  drawSigns(drawing);
}

function outline({ context, frame, width, height }: Drawing, inset: number): void {
  const radius = Math.max(0, Math.min(frame.radius, width / 2, height / 2) - inset);
  context.beginPath();
  const corners = frame.open ? [radius, radius, 0, 0] : radius;
  context.roundRect(inset, inset, width - 2 * inset, height - (frame.open ? 1 : 2) * inset, corners);
}

function castShadow({ context, frame: { shadow } }: Drawing): void {
  if (!shadow) return;
  context.shadowColor = shadow.color;
  context.shadowBlur = shadow.blur * SCALE;
  context.shadowOffsetY = shadow.y * SCALE;
}

function strokeLine(drawing: Drawing, line: { color: string; width: number }, inset: number): void {
  const { context } = drawing;
  context.strokeStyle = line.color;
  context.lineWidth = line.width;
  outline(drawing, inset + line.width / 2);
  context.stroke();
}

/** Draws vignette, light, shade and inner line, inside the edge. */
function drawInside(drawing: Drawing): void {
  const { context, frame, width, height } = drawing;
  const line = frame.edge?.width ?? 0;
  context.save();
  outline(drawing, line);
  context.clip();
  if (frame.vignette) drawVignette(drawing, line);
  if (frame.light) {
    context.fillStyle = frame.light;
    context.fillRect(0, line, width, 2);
  }
  if (frame.shade) {
    context.fillStyle = frame.shade;
    context.fillRect(0, height - line - 4, width, 4);
  }
  if (frame.inner) strokeLine(drawing, frame.inner, line);
  context.restore();
}

function drawVignette(drawing: Drawing, line: number): void {
  const { context, frame } = drawing;
  // The vignette must not be wider than the corners of the frame, because the other parts are stretched.
  const inside = VIGNETTE - frame.radius / 2;
  context.strokeStyle = frame.vignette!;
  context.lineWidth = 2;
  for (let ring = 0; ring < inside; ring++) {
    context.globalAlpha = 0.8 * (1 - ring / inside) ** 2;
    outline(drawing, line + ring);
    context.stroke();
  }
  context.globalAlpha = 1;
}

/** Draws the tick or cross, and the lines along the upper and lower side. */
function drawSigns(drawing: Drawing): void {
  const { context, frame, width, height } = drawing;
  if (frame.tick) drawStrokes(drawing, frame.tick, TICK);
  if (frame.cross) drawStrokes(drawing, frame.cross, CROSS);
  if (frame.over) {
    context.fillStyle = frame.over.color;
    context.fillRect(0, 0, width, frame.over.width);
  }
  if (frame.under) {
    context.fillStyle = frame.under.color;
    context.fillRect(0, height - frame.under.width, width, frame.under.width);
  }
}

function drawStrokes(
  { context, width, height }: Drawing,
  color: string,
  strokes: readonly number[][][],
): void {
  context.strokeStyle = color;
  context.lineWidth = height / 8;
  context.lineCap = context.lineJoin = 'round';
  context.beginPath();
  for (const [[startX, startY], ...others] of strokes) {
    context.moveTo(width * startX, height * startY);
    for (const [x, y] of others) context.lineTo(width * x, height * y);
  }
  context.stroke();
}

/** Returns the colour or gradient that fills the frame. */
function ground({ context, frame, width, height }: Drawing) {
  const colors = frame.glow ?? frame.fill ?? ['#0000'];
  if (colors.length === 1) return colors[0];
  // The middle of the radial gradient is a bit higher than that of the frame, as if the light came from above.
  const gradient = frame.glow
    ? context.createRadialGradient(width / 2, height * 0.35, 0, width / 2, height * 0.4, height * 0.62)
    : context.createLinearGradient(0, 0, 0, height);
  const stops = colors.length === 3 ? [0, 0.55, 1] : [0, 1];
  for (const [index, color] of colors.entries()) gradient.addColorStop(stops[index], color);
  return gradient;
}
