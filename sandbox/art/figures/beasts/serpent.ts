/*
 * Draws a snake as a chain of points from tail to head, which the pose bends and tapering bands
 * then cover. `paint` blends a coiled shape with a straight one, adds the head as a last point,
 * and draws the body in three sections, followed by the belly stripe and the skull. The order of
 * drawing decides what covers what, so later sections lie over earlier coils. Nothing is kept
 * between pictures: each one follows from the pose, the beat and `kind`.
 */
import { deep, fade, lit } from '../colours';
import { type Point, towards } from '../motion/bones';
import type { Pen } from '../Pen';
import type { Beast, BeastPose } from './beast';

/** Snake that rears up. */
export interface Serpent {
  /**
   * Must have the form "#rrggbb", because `deep` and `lit` read its six digits to derive the
   * outline and the highlight.
   */
  scales: string;
  belly: string;
  mark: string;
  eye: string;
  /** Shape of the head: the hood of a cobra, or small horns and fins. */
  head: 'hood' | 'horned';
  scale: number;
}

/**
 * The snout points to the right. The upper head is painted after the lower jaw and the inside of
 * the mouth, so it covers the hinge. A `jaw` of 1 turns the lower jaw by 26 degrees and the upper
 * head by 6.5 degrees the other way.
 */
function skull(pen: Pen, { scales, belly, mark, eye, head }: Serpent, pose: BeastPose): void {
  const gape = pose.jaw * 26;
  if (head === 'horned')
    for (const far of [true, false])
      pen.within(far ? 0 : -8, -10, far ? -20 : -34, 1, () =>
        pen.path('M-4 4C-8 -8 -5 -20 0 -28C2 -16 6 -8 6 3Z', far ? '#b9a98c' : '#f1e3c4'),
      );
  pen.within(0, 6, gape, 1, () => {
    pen.path('M-8 -2L26 -1C26 5 14 9 2 9C-6 9 -10 4 -8 -2Z', deep(belly, 0.15));
    if (pose.jaw > 0.15) pen.line([6, 0, 24, -4, 34, -2, 40, -6], 2.2, '#d4304a');
  });
  if (pose.jaw > 0.15) pen.path('M-4 2L24 -1L20 8L0 12Z', '#6d1a2a');
  pen.within(0, 0, gape * -0.25, 1, () => {
    pen.path(
      'M-20 0C-20 -14 -6 -19 8 -15C20 -13 32 -6 33 2C31 7 20 7 10 8C-2 11 -20 10 -20 0Z',
      deep(scales, 0.34),
    );
    pen.path('M-16 -2C-15 -13 -4 -16 8 -12C18 -10 29 -5 30 0C26 4 14 2 6 3C-4 5 -16 5 -16 -2Z', {
      from: [10, -14, lit(scales, 0.25)],
      to: [-8, 6, scales],
    });
    pen.path('M-14 -8C-6 -14 4 -14 12 -11C6 -9 -4 -8 -14 -8Z', mark);
    if (pose.jaw > 0.15) for (const x of [18, 26]) pen.path(`M${x - 2} 4L${x - 1} 14L${x + 3} 4Z`, '#fff6e0');
    pen.oval(28, -3, 1.4, 1, '#241628');
    if (pose.pain > 0.5) pen.line([6, -8, 12, -4, 6, -2], 2, '#241628');
    else {
      pen.glow(10, -5, 11, 9, fade(eye, 0.7));
      pen.path('M3 -8C8 -10 14 -7 16 -3C10 -1 5 -3 3 -8Z', eye);
      pen.oval(10.5, -5, 1.1, 2.8, '#241628');
    }
  });
}

export function serpent(kind: Serpent): Beast<undefined> {
  const { scales, belly, mark } = kind;
  return {
    high: 108,
    middle: 48,
    glow: kind.eye,
    scale: kind.scale,
    claws: false,
    mouth: [58, -84],
    hang: () => () => undefined,
    paint(pen, pose, _hung, beat) {
      const wave = (way: number) => Math.sin((beat + way) * Math.PI * 2);
      const free = pose.loose;
      // Points from the tail to the head, when the snake lies on the ground
      const lie: Point[] = [
        [-74, -12 - wave(0.1) * 6],
        [-56, -6 + wave(0.3) * 3],
        [-34, -9],
        [-8, -8],
        [18, -10],
        [28, -22],
        [10, -33],
        [-14, -30],
        [-22, -44],
        [-8, -60 + pose.y * 0.4],
        [8 + pose.x * 0.5 + pose.tilt * 0.2, -74 + pose.y * 0.7 + wave(0.5) * 1.5],
      ];
      const points = lie.map(([x, y], i): Point => {
        const way = i / (lie.length - 1) - 0.5;
        // `way` runs from -0.5 at the tail to 0.5 at the head. The distance is never negative, so
        // the tail half needs the opposite direction: point 0 lies 65 behind the middle, and point
        // 10 lies 65 ahead of it.
        const stretched = towards(
          [pose.x, pose.y - 50],
          pose.tilt + 180 * Number(way < 0),
          Math.abs(way) * 130,
        );
        // The phase grows with the index, so the bend travels along the body. The last factor
        // falls from 1 to 0.5 over the front half, which keeps the head steadier.
        const slide = pose.stride * wave(i * 0.12) * 5 * (1 - Math.max(0, way));
        return [
          x + slide * 1.6 + (stretched[0] - x) * free,
          y - Math.abs(slide) * 0.5 + (stretched[1] + wave(i * 0.17) * 9 - y) * free,
        ];
      });
      const neck = points[points.length - 1];
      // y grows downwards: a positive `reach` moves the head forward and down, a negative one only
      // raises it.
      const head: Point = [
        neck[0] + 9 + Math.max(0, pose.reach) * 24 + pose.x * 0.35,
        neck[1] - 8 + Math.max(0, pose.reach) * 16 + Math.min(0, pose.reach) * 8,
      ];
      const body = [...points, head];
      // The width grows from 3 at the tail to 24 at about 38% of the length, and shrinks after 75%
      // to about 18 at the head.
      const width = (way: number) => 3 + 21 * Math.min(1, way * 2.6) * (1 - Math.max(0, way - 0.75) * 1.1);
      // `start` and `span` convert a position in the section to one on the whole body, so the
      // width doesn't jump where sections meet. With 12 points, the section from 5 to 8 covers
      // 5/11 to 8/11.
      const draw = (from: number, to: number) => {
        const part = body.slice(from, to + 1);
        const start = from / (body.length - 1);
        const span = (to - from) / (body.length - 1);
        const line = part.flat();
        const wide = (way: number) => width(start + way * span);
        pen.band(line, way => wide(way) + 1.5, deep(scales, 0.42));
        // Odd entries are y values. Raising only these leaves more of the dark band visible below,
        // as shade.
        pen.band(
          line.map((value, i) => value - (i % 2 ? 1.6 : 0)),
          way => wide(way) * 0.8,
          scales,
        );
        for (let i = 1; i < part.length; i++) {
          const [x1, y1] = part[i - 1];
          const [x2, y2] = part[i];
          const turn = (Math.atan2(y2 - y1, x2 - x1) * 180) / Math.PI;
          const w = wide((i - 0.5) / (part.length - 1));
          pen.within((x1 + x2) / 2, (y1 + y2) / 2, turn, 1, () => pen.path('M-5 0L0 -1L5 0L0 1Z', mark));
          pen.within((x1 + x2) / 2, (y1 + y2) / 2, turn, w / 20, () =>
            pen.path('M-6 -7C-2 -9 2 -9 6 -7L3 1L-3 1Z', mark),
          );
        }
      };
      draw(0, 5);
      draw(5, 8);
      const high = body.slice(8);
      // Painted before the last section, so that the neck lies in front of the hood. The path has
      // its top at negative y, and the added 90 degrees turn that top towards the head.
      if (kind.head === 'hood')
        pen.within(
          ...neck,
          (Math.atan2(head[1] - neck[1], head[0] - neck[0]) * 180) / Math.PI + 90,
          1,
          () => {
            pen.path(
              'M0 -12C18 -10 26 6 20 24C14 36 6 42 0 44C-6 42 -14 36 -20 24C-26 6 -18 -10 0 -12Z',
              deep(scales, 0.36),
            );
            pen.path(
              'M0 -9C14 -8 21 6 16 22C10 32 5 37 0 39C-5 37 -10 32 -16 22C-21 6 -14 -8 0 -9Z',
              lit(belly, 0.05),
            );
            for (const y of [2, 11, 20, 29])
              pen.line([-11 + y * 0.14, y, 11 - y * 0.14, y], 1.8, deep(belly, 0.3));
          },
        );
      draw(8, body.length - 1);
      // Leaves out the head point, so the stripe ends at the neck.
      pen.band(
        high.slice(0, -1).flatMap(([x, y], i) => [x + 5, y + (i ? 0 : 4)]),
        () => 8,
        belly,
      );
      pen.within(...head, pose.head + pose.tilt * 0.3 + 6, 1.1, () => skull(pen, kind, pose));
    },
  };
}
