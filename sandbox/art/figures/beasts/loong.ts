/*
 * Paints a flying dragon along a curve of points that is computed anew for each frame from pose
 * and beat. Legs, fins, belly and scales take their place and angle from that curve, so a change
 * to it moves them together. The head sits just beyond the last point and is drawn by a separate
 * function in its own coordinates. Only the two whiskers carry state between frames: hang creates
 * them, the function it returns moves them, and paint receives their points.
 */
import { deep, fade, lit } from '../colours';
import { type Point, Strand, towards } from '../motion/bones';
import type { Pen } from '../Pen';
import { type Beast, onTrunk } from './beast';

/** Chinese dragon, which always flies. */
export interface Loong {
  scales: string;
  belly: string;
  mane: string;
  horn: string;
  eye: string;
  scale: number;
}

const MIDDLE = 84;
/**
 * Segments of the spine, which has one point more than this. The legs are tied to fixed point
 * numbers, so another value would shift them along the body.
 */
const LINKS = 15;

function skull(pen: Pen, { scales, belly, mane, horn, eye }: Loong, jaw: number, pain: boolean): void {
  for (const far of [true, false]) {
    const tone = far ? deep(horn, 0.35) : horn;
    pen.within(far ? 2 : -8, -16, far ? -22 : -42, 1, () => {
      pen.line([0, 0, -3, -16, -13, -30, -14, -46], 5, deep(tone, 0.25));
      pen.line([0, 0, -3, -16, -13, -30, -14, -46], 2.6, lit(tone, 0.25));
      pen.line([-4, -18, 8, -28, 9, -38], 3.4, tone);
      pen.line([-13, -31, -24, -36], 3, tone);
    });
  }
  const flick = 'M-8 -22L-30 -34L-27 -20L-46 -22L-35 -8L-52 2L-34 6L-44 20L-24 16L-24 30L-6 20Z';
  pen.path(flick, deep(mane, 0.2));
  pen.within(-8, 0, 0, 0.76, () =>
    pen.path('M4 -22L-22 -34L-21 -20L-40 -22L-30 -8L-46 2L-28 6L-38 20L-18 16L-18 30L4 20Z', lit(mane, 0.18)),
  );
  // Degrees by which the lower jaw hangs: 3 when closed and 29 at jaw 1. It is painted before the
  // upper skull, which covers the hinge.
  const gape = jaw * 26 + 3;
  pen.within(0, 9, gape, 1, () => {
    pen.path('M-10 -3L38 -2C40 6 26 11 6 11C-6 11 -12 6 -10 -3Z', deep(belly, 0.22));
    for (const x of [14, 23, 32]) pen.path(`M${x - 3} -1L${x} -9L${x + 3} -1Z`, '#fff6e0');
    pen.path('M4 9L8 26L14 12L20 28L24 10Z', mane);
  });
  if (jaw > 0.1) pen.path('M-4 6L34 3L26 14L2 18Z', '#7a1a2a');
  pen.path(
    'M-24 2C-26 -16 -8 -24 8 -20C18 -20 24 -14 30 -13C40 -16 50 -10 48 0C48 8 38 9 28 9L10 12C-6 16 -22 14 -24 2Z',
    deep(scales, 0.34),
  );
  pen.path(
    'M-20 0C-21 -14 -7 -20 8 -17C17 -17 22 -11 30 -10C38 -12 45 -8 44 -2C40 4 28 3 18 4C4 8 -18 10 -20 0Z',
    {
      from: [14, -18, lit(scales, 0.28)],
      to: [-8, 8, scales],
    },
  );
  for (const x of [16, 26, 38]) pen.path(`M${x - 3} 7L${x} 17L${x + 3.4} 7Z`, '#fff6e0');
  pen.oval(43, -5, 3, 2.4, deep(scales, 0.6));
  pen.path('M-4 -17C6 -26 18 -22 24 -13C14 -15 6 -14 -4 -11Z', mane);
  if (pain) pen.line([4, -9, 13, -5, 4, -2], 2.6, '#241628');
  else {
    pen.glow(11, -6, 20, 15, fade(eye, 0.8));
    pen.path('M2 -10C10 -12 18 -7 20 -2C12 0 5 -3 2 -10Z', lit(eye, 0.35));
    pen.oval(12, -6, 1.7, 3.6, '#241628');
  }
}

export function loong(kind: Loong): Beast<number[][]> {
  const { scales, belly, mane } = kind;
  return {
    high: 176,
    middle: MIDDLE,
    glow: kind.eye,
    scale: kind.scale,
    claws: true,
    mouth: [116, -128],
    hang() {
      const whiskers = [new Strand(6, 13, 150, 0.12), new Strand(6, 12, 30, 0.12)];
      return (pose, wind, beat) => {
        // The whiskers hang from a fixed place on the trunk and not from the waving spine. The
        // spine ends around x 68, y -38, so this offset has to be adapted when the curve below
        // changes.
        const head = onTrunk(pose, MIDDLE, 92, -44);
        for (const [i, whisker] of whiskers.entries())
          whisker.follow(head, pose.tilt, [wind + Math.sin((beat + i * 0.4) * Math.PI * 2) * 0.9, 0.2]);
        return whiskers.map(whisker => [...whisker.points]);
      };
    },
    paint(pen, pose, whiskers, beat) {
      const strike = Math.max(0, pose.reach);
      const points: Point[] = [];
      for (let i = 0; i <= LINKS; i++) {
        const way = i / LINKS;
        // The body holds one and three quarter waves, which travel from tail to head. The sine
        // repeats when beat grows by 1, so the motion loops without a seam.
        const wave = Math.sin((way * 1.75 - beat) * Math.PI * 2);
        const x = -128 + way * 196;
        // The wave swings 27 units at the tail but about 12 at the neck. The cubic term lifts
        // mostly the front: 46 at the neck, not quite 6 halfway.
        const y = 8 + wave * 27 * (1 - way * 0.55) - way ** 3 * 46;
        // A strike moves each point by its share of the length, so the neck goes 18 forward and 16
        // down while the tail stays.
        points.push(onTrunk(pose, MIDDLE, x + strike * way * 18, y + strike * way * 16));
      }
      // Gives 15 at the tail, 38 at its thickest a little past the middle, and about 36 at the
      // neck.
      const width = (way: number) => 5 + 33 * Math.sin(Math.min(1, 0.1 + way * 1.05) ** 0.8 * Math.PI * 0.62);
      const turn = (i: number) => {
        // The direction comes from the neighbours on both sides. Clamping makes the two ends use
        // themselves in place of a neighbour that doesn't exist.
        const [a, b] = [points[Math.max(0, i - 1)], points[Math.min(LINKS, i + 1)]];
        return (Math.atan2(b[1] - a[1], b[0] - a[0]) * 180) / Math.PI;
      };
      for (const [x, y, r] of [
        [-70, -18, 26],
        [-30, -8, 34],
        [30, -12, 30],
        [74, -22, 22],
      ] as const)
        pen.glow(
          x + pose.x + Math.sin(beat * Math.PI * 2 + x) * 6,
          y,
          r * 1.6,
          r * 0.8,
          fade('#f3ecff', 0.5),
          0.2,
        );
      const leg = (i: number, near: boolean) => {
        const root = points[i];
        // Of the two near legs, at points 4 and 10, only the front one is above 8 and joins in a
        // strike.
        const reach = near && i > 8 ? pose.reach : 0;
        const swing = Math.sin((beat + i * 0.21) * Math.PI * 2) * 10;
        const knee = towards(root, turn(i) + 108 + swing - reach * 64, 26);
        const paw = towards(knee, turn(i) + 36 + swing - reach * 44, 24 + Math.max(0, reach) * 10);
        const tone = near ? scales : deep(scales, 0.42);
        pen.tube(...root, 12, ...knee, 8.5, tone);
        pen.tube(...knee, 8, ...paw, 7, tone);
        pen.poly(
          [knee[0] - 4, knee[1], knee[0] - 20, knee[1] + 8, knee[0] + 2, knee[1] + 10],
          near ? mane : deep(mane, 0.42),
        );
        for (const claw of [-34, 0, 34]) {
          const out = turn(i) + 36 + swing - reach * 44 + claw;
          pen.capsule(
            ...towards(paw, out, 5),
            3.6,
            ...towards(paw, out, 16),
            0.8,
            near ? '#fff0d0' : '#a59a8a',
          );
        }
      };
      // The far legs and the fins come before the body, which hides their roots; the near legs
      // come after it.
      leg(5, false);
      leg(11, false);
      // Flame at the end of the tail
      pen.within(...points[0], turn(0) + 180, 1, () => {
        pen.path('M-6 -6L12 -18L14 -8L34 -14L28 -2L48 4L28 8L32 20L12 12L-6 8Z', deep(mane, 0.2));
        pen.path('M-2 -3L12 -11L14 -4L28 -7L24 0L36 4L22 5L20 12L10 7L-2 5Z', lit(mane, 0.2));
      });
      for (let i = 1; i < LINKS; i++)
        pen.within(...points[i], turn(i), width(i / LINKS) / 30, () =>
          pen.path('M-9 -10L-14 -32L2 -20L10 -11Z', i % 2 ? mane : deep(mane, 0.18)),
        );
      const line = points.flat();
      pen.band(line, way => width(way) + 3, deep(scales, 0.42));
      pen.band(line, way => width(way), scales);
      const low = points.flatMap(([x, y], i) => [...towards([x, y], turn(i) + 90, width(i / LINKS) * 0.27)]);
      pen.band(low, way => width(way) * 0.4, deep(belly, 0.12));
      for (let i = 1; i < LINKS * 2; i++) {
        // Moves in half links: i = 5 gives 2.5, the middle between points 2 and 3, and an even i
        // gives the same point twice, hence the point itself.
        const at = i / 2;
        const [a, b] = [points[Math.floor(at)], points[Math.ceil(at)]];
        const w = width(at / LINKS);
        pen.within((a[0] + b[0]) / 2, (a[1] + b[1]) / 2, turn(Math.round(at)), w / 34, () => {
          pen.path('M-4 -12C2 -10 4 -4 3 2C-1 -2 -4 -6 -4 -12Z', fade(lit(scales, 0.5), 0.75));
          pen.path('M-1 5L3 16L0 16L-4 6Z', fade(deep(belly, 0.4), 0.8));
        });
      }
      leg(4, true);
      leg(10, true);
      const neck = points[LINKS];
      const head = towards(neck, turn(LINKS) - 6, 15);
      // The head takes its angle from the pose and not from the spine, which keeps the face steady
      // while the body waves.
      pen.within(...head, pose.tilt * 0.4 + pose.head + 4, 1.16, () =>
        skull(pen, kind, pose.jaw, pose.pain > 0.5),
      );
      for (const whisker of whiskers) {
        pen.band(whisker, way => 4.4 - way * 3.4, deep(kind.horn, 0.15));
      }
    },
  };
}
