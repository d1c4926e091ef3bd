import { Path2D, type SKRSContext2D } from '@napi-rs/canvas';
import { font } from '../type';
import { deep, fade } from './colours';

/** A colour, or a linear gradient between two points in the shape's coordinates. */
export type Fill = string | { from: [number, number, string]; to: [number, number, string] };

interface Outline {
  path: Path2D;
  reach: [number, number, number, number];
}

const outlines = new Map<string, Outline>();

/**
 * Parses an SVG path with the absolute commands M, L, C, Q and Z. The bounds include the control points. All parsed
 * paths stay in the cache. So only pass constant paths, and use `within` to move and scale them.
 */
function outline(path: string): Outline {
  let found = outlines.get(path);
  if (!found) {
    const reach: Outline['reach'] = [Infinity, Infinity, -Infinity, -Infinity];
    (path.match(/-?[\d.]+/g) ?? []).map(Number).forEach((value, i) => {
      const axis = i % 2;
      reach[axis] = Math.min(reach[axis], value);
      reach[axis + 2] = Math.max(reach[axis + 2], value);
    });
    found = { path: new Path2D(path), reach };
    outlines.set(path, found);
  }
  return found;
}

const RAD = Math.PI / 180;

/**
 * Draws shapes and records their bounds. Without a canvas, it only records the bounds. So the size of a picture is
 * known before the picture is painted.
 */
export class Pen {
  left = Infinity;
  top = Infinity;
  right = -Infinity;
  bottom = -Infinity;

  #a = 1;
  #b = 0;
  #c = 0;
  #d = 1;
  #e = 0;
  #f = 0;
  /** True if the canvas already has the current transformation. Setting it again would be slow. */
  #told = false;
  #filled?: Fill;

  constructor(private readonly canvas?: SKRSContext2D) {}

  /** Runs `draw` with coordinates that are moved, rotated in degrees and scaled. */
  within(x: number, y: number, turn: number, scale: number | [number, number], draw: () => void): void {
    const a = this.#a;
    const b = this.#b;
    const c = this.#c;
    const d = this.#d;
    const e = this.#e;
    const f = this.#f;
    const [sx, sy] = typeof scale === 'number' ? [scale, scale] : scale;
    const cos = Math.cos(turn * RAD);
    const sin = Math.sin(turn * RAD);
    this.#a = (a * cos + c * sin) * sx;
    this.#b = (b * cos + d * sin) * sx;
    this.#c = (c * cos - a * sin) * sy;
    this.#d = (d * cos - b * sin) * sy;
    this.#e = a * x + c * y + e;
    this.#f = b * x + d * y + f;
    this.#told = false;
    draw();
    this.#told = false;
    this.#a = a;
    this.#b = b;
    this.#c = c;
    this.#d = d;
    this.#e = e;
    this.#f = f;
  }

  /** Runs `draw` with an opacity and a blend mode. */
  blend(alpha: number, mode: 'source-over' | 'lighter' | 'destination-out', draw: () => void): void {
    const canvas = this.canvas;
    if (!canvas) {
      draw();
      return;
    }
    const before = canvas.globalAlpha;
    const former = canvas.globalCompositeOperation;
    canvas.globalAlpha = before * Math.max(0, Math.min(1, alpha));
    canvas.globalCompositeOperation = mode;
    draw();
    canvas.globalAlpha = before;
    canvas.globalCompositeOperation = former;
  }

  /** Makes the existing drawing more transparent. `share` is the part of the opacity that is removed, from 0 to 1. */
  thin(share: number): void {
    const canvas = this.canvas;
    if (!canvas || share <= 0) return;
    canvas.resetTransform();
    this.#told = false;
    canvas.globalCompositeOperation = 'destination-out';
    this.#filled = undefined;
    canvas.fillStyle = fade('#000000', Math.min(1, share));
    canvas.fillRect(this.left - 1, this.top - 1, this.right - this.left + 2, this.bottom - this.top + 2);
    canvas.globalCompositeOperation = 'source-over';
  }

  /** Draws a constant outline in SVG notation. Only supports absolute M, L, C, Q and Z. */
  path(path: string, fill?: Fill, edge?: string, width = 1): void {
    const { reach, path: shape } = outline(path);
    const half = edge ? width / 2 : 0;
    this.#take(reach[0] - half, reach[1] - half);
    this.#take(reach[2] + half, reach[1] - half);
    this.#take(reach[0] - half, reach[3] + half);
    this.#take(reach[2] + half, reach[3] + half);
    const canvas = this.canvas;
    if (!canvas) return;
    this.#tell(canvas);
    if (fill) {
      if (fill !== this.#filled) canvas.fillStyle = this.#paint(fill);
      this.#filled = fill;
      canvas.fill(shape);
    }
    if (edge) {
      canvas.strokeStyle = edge;
      canvas.lineWidth = width;
      canvas.lineJoin = canvas.lineCap = 'round';
      canvas.stroke(shape);
    }
  }

  /** Draws a polygon. `points` contains x and y of each corner in turn. */
  poly(points: readonly number[], fill: Fill): void {
    if (!this.#begin(points)) return;
    const canvas = this.canvas!;
    canvas.moveTo(points[0], points[1]);
    for (let i = 2; i < points.length; i += 2) canvas.lineTo(points[i], points[i + 1]);
    this.#finish(fill);
  }

  /** Draws a closed shape with smooth edges through `points`, which contains x and y of each point in turn. */
  blob(points: readonly number[], fill: Fill): void {
    const n = points.length;
    const at = (i: number) => points[(i + n * 2) % n];
    // Extends the bounds, because the curve can lie slightly outside its points.
    for (let i = 0; i < n; i += 2) {
      const outX = (at(i + 2) - at(i - 2)) * 0.075;
      const outY = (at(i + 3) - at(i - 1)) * 0.075;
      this.#take(at(i) + outX, at(i + 1) + outY);
      this.#take(at(i) - outX, at(i + 1) - outY);
    }
    if (!this.#begin(points)) return;
    const canvas = this.canvas!;
    canvas.moveTo(points[0], points[1]);
    for (let i = 0; i < n; i += 2) {
      canvas.bezierCurveTo(
        at(i) + (at(i + 2) - at(i - 2)) / 6,
        at(i + 1) + (at(i + 3) - at(i - 1)) / 6,
        at(i + 2) - (at(i + 4) - at(i)) / 6,
        at(i + 3) - (at(i + 5) - at(i + 1)) / 6,
        at(i + 2),
        at(i + 3),
      );
    }
    this.#finish(fill);
  }

  oval(x: number, y: number, rx: number, ry: number, fill: Fill, turn = 0): void {
    const cos = Math.cos(turn * RAD);
    const sin = Math.sin(turn * RAD);
    const wide = Math.hypot(rx * cos, ry * sin);
    const high = Math.hypot(rx * sin, ry * cos);
    if (!this.#begin([x - wide, y - high, x + wide, y - high, x - wide, y + high, x + wide, y + high]))
      return;
    this.canvas!.ellipse(x, y, Math.max(0, rx), Math.max(0, ry), turn * RAD, 0, Math.PI * 2);
    this.#finish(fill);
  }

  /** Draws a limb with round ends and light from above. The dark edge separates the limb from the parts behind it. */
  tube(x1: number, y1: number, r1: number, x2: number, y2: number, r2: number, colour: string): void {
    this.capsule(x1, y1, r1, x2, y2, r2, deep(colour));
    this.capsule(
      x1 + r1 * 0.16,
      y1 - r1 * 0.12,
      r1 * 0.76,
      x2 + r2 * 0.16,
      y2 - r2 * 0.12,
      r2 * 0.76,
      colour,
    );
  }

  capsule(x1: number, y1: number, r1: number, x2: number, y2: number, r2: number, fill: Fill): void {
    const box = [x1 - r1, y1 - r1, x1 + r1, y1 + r1, x2 - r2, y2 - r2, x2 + r2, y2 + r2];
    if (!this.#begin(box)) return;
    const canvas = this.canvas!;
    const length = Math.hypot(x2 - x1, y2 - y1);
    const turn = Math.atan2(y2 - y1, x2 - x1);
    if (length <= Math.abs(r1 - r2)) {
      const [x, y, r] = r1 > r2 ? [x1, y1, r1] : [x2, y2, r2];
      canvas.arc(x, y, r, 0, Math.PI * 2);
    } else {
      const open = Math.acos((r1 - r2) / length);
      canvas.arc(x1, y1, r1, turn + open, turn - open);
      canvas.arc(x2, y2, r2, turn - open, turn + open);
    }
    this.#finish(fill);
  }

  /**
   * Draws a band along points, for hair, tails and cloth. `width` returns the band's width for a position from 0
   * (start) to 1 (end).
   */
  band(points: readonly number[], width: (t: number) => number, fill: Fill): void {
    const count = points.length / 2;
    const there: number[] = [];
    const back: number[] = [];
    for (let i = 0; i < count; i++) {
      const before = Math.max(0, i - 1) * 2;
      const after = Math.min(count - 1, i + 1) * 2;
      const dx = points[after] - points[before];
      const dy = points[after + 1] - points[before + 1];
      const half = width(i / (count - 1)) / 2 / (Math.hypot(dx, dy) || 1);
      there.push(points[i * 2] - dy * half, points[i * 2 + 1] + dx * half);
      back.push(points[i * 2 + 1] - dx * half, points[i * 2] + dy * half);
    }
    this.blob([...there, ...back.reverse()], fill);
  }

  line(points: readonly number[], width: number, colour: string): void {
    const half = width / 2;
    const box: number[] = [];
    for (let i = 0; i < points.length; i += 2)
      box.push(points[i] - half, points[i + 1] - half, points[i] + half, points[i + 1] + half);
    if (!this.#begin(box)) return;
    const canvas = this.canvas!;
    canvas.moveTo(points[0], points[1]);
    for (let i = 2; i < points.length; i += 2) canvas.lineTo(points[i], points[i + 1]);
    canvas.strokeStyle = colour;
    canvas.lineWidth = width;
    canvas.lineJoin = canvas.lineCap = 'round';
    canvas.stroke();
  }

  /** Draws the outline of an ellipse. */
  hoop(x: number, y: number, rx: number, ry: number, width: number, colour: string): void {
    const half = width / 2;
    if (rx <= 0 || ry <= 0) return;
    if (
      !this.#begin([
        x - rx - half,
        y - ry - half,
        x + rx + half,
        y - ry - half,
        x - rx - half,
        y + ry + half,
        x + rx + half,
        y + ry + half,
      ])
    )
      return;
    const canvas = this.canvas!;
    canvas.ellipse(x, y, rx, ry, 0, 0, Math.PI * 2);
    canvas.strokeStyle = colour;
    canvas.lineWidth = width;
    canvas.stroke();
  }

  /** Draws a text in the font of titles, centred at x and y. */
  words(text: string, x: number, y: number, size: number, fill: Fill, edge: string): void {
    const half = [...text].length * size * 0.64;
    if (!this.#begin([x - half, y - size * 0.76, x + half, y + size * 0.76])) return;
    const canvas = this.canvas!;
    canvas.font = font('display', size, text);
    canvas.textAlign = 'center';
    canvas.textBaseline = 'middle';
    canvas.lineJoin = 'round';
    canvas.strokeStyle = edge;
    canvas.lineWidth = size * 0.17;
    canvas.strokeText(text, x, y);
    this.#filled = undefined;
    canvas.fillStyle = this.#paint(fill);
    canvas.fillText(text, x, y);
  }

  /** Draws a light that fades outwards. `core` is the part of the radius with full strength. */
  glow(x: number, y: number, rx: number, ry: number, colour: string, core = 0): void {
    if (!this.#begin([x - rx, y - ry, x + rx, y + ry]) || rx <= 0 || ry <= 0) return;
    const canvas = this.canvas!;
    this.#told = false;
    canvas.setTransform(
      this.#a * rx,
      this.#b * rx,
      this.#c * ry,
      this.#d * ry,
      this.#a * x + this.#c * y + this.#e,
      this.#b * x + this.#d * y + this.#f,
    );
    const full = colour.length > 7 ? Number.parseInt(colour.slice(7), 16) / 255 : 1;
    const light = canvas.createRadialGradient(0, 0, 0, 0, 0, 1);
    light.addColorStop(core, colour);
    light.addColorStop(core + (1 - core) * 0.4, fade(colour, 0.45 * full));
    light.addColorStop(core + (1 - core) * 0.7, fade(colour, 0.14 * full));
    light.addColorStop(1, fade(colour, 0));
    this.#filled = undefined;
    canvas.fillStyle = light;
    canvas.beginPath();
    canvas.arc(0, 0, 1, 0, Math.PI * 2);
    canvas.fill();
  }

  #take(x: number, y: number): void {
    const px = this.#a * x + this.#c * y + this.#e;
    const py = this.#b * x + this.#d * y + this.#f;
    if (px < this.left) this.left = px;
    if (px > this.right) this.right = px;
    if (py < this.top) this.top = py;
    if (py > this.bottom) this.bottom = py;
  }

  #begin(points: readonly number[]): boolean {
    for (let i = 0; i < points.length; i += 2) this.#take(points[i], points[i + 1]);
    if (!this.canvas) return false;
    this.#tell(this.canvas);
    this.canvas.beginPath();
    return true;
  }

  #tell(canvas: SKRSContext2D): void {
    if (this.#told) return;
    canvas.setTransform(this.#a, this.#b, this.#c, this.#d, this.#e, this.#f);
    this.#told = true;
  }

  #finish(fill: Fill): void {
    const canvas = this.canvas!;
    if (fill !== this.#filled) canvas.fillStyle = this.#paint(fill);
    this.#filled = fill;
    canvas.fill();
  }

  #paint(fill: Fill): string | CanvasGradient {
    if (typeof fill === 'string') return fill;
    const { from, to } = fill;
    const run = this.canvas!.createLinearGradient(from[0], from[1], to[0], to[1]);
    run.addColorStop(0, from[2]);
    run.addColorStop(1, to[2]);
    return run;
  }
}
