/*
 * Draws a hovering creature with one of three wing shapes and, if asked for, long tail plumes. The
 * plumes are the one part with memory: `hang` creates their strands and returns a function that
 * moves them on by a step and hands out their points, which `paint` then receives. The rest
 * follows from the pose and the beat. The far wing lies behind body and head, and the near wing is
 * drawn last, over both.
 */
import { deep, fade, lit, mix } from '../colours';
import { Strand } from '../motion/bones';
import { type Beast, onTrunk } from './beast';

/** Flying creature, which hovers and always beats its wings. */
export interface Flyer {
  wings: 'bat' | 'bird' | 'moth';
  body: string;
  belly: string;
  wing: string;
  tip: string;
  eye: string;
  /** Number of long tail feathers. */
  plumes: number;
  crest: boolean;
  /**
   * Scales body, head and wings around the trunk's centre, and moves the neck and the root of the
   * plumes along with them. The length of the plumes doesn't change.
   */
  size: number;
  scale: number;
  /** True for bosses, which glow. */
  regal?: boolean;
}

/**
 * Each outline starts near (0, 0), where the wing joins the body, so turning the frame swings the
 * wing around its root. `BONES` uses the same coordinates, so a changed outline needs its lines
 * changed too.
 */
export const WINGS = {
  bat: 'M0 2C4 -20 16 -44 34 -58C38 -50 48 -46 62 -46C54 -36 54 -26 58 -16C46 -18 38 -12 36 -2C28 -8 18 -8 14 4Z',
  bird: 'M0 4C2 -18 14 -42 36 -60C38 -54 40 -50 46 -50C44 -44 46 -40 52 -40C48 -34 50 -30 54 -28C48 -22 48 -18 50 -16C42 -10 34 -6 26 0L12 9Z',
  moth: 'M0 2C2 -24 18 -50 42 -52C58 -50 56 -28 44 -16C54 -12 54 6 40 10C26 12 10 10 0 2Z',
};
const BONES = {
  bat: [
    [2, 0, 34, -57],
    [8, -6, 57, -17],
    [6, -10, 60, -45],
    [8, -2, 36, -3],
  ],
  bird: [
    [6, 0, 38, -48],
    [9, 3, 44, -36],
    [12, 5, 44, -22],
  ],
  moth: [
    [2, 0, 38, -46],
    [4, 1, 42, 4],
  ],
} as const;

const MIDDLE = 66;

export function flyer(kind: Flyer): Beast<number[][]> {
  const { body, belly, wing, tip, eye, size } = kind;
  // Moths have a slim body, a small head and raised wings.
  const isMoth = kind.wings === 'moth';
  return {
    high: 112,
    middle: MIDDLE,
    glow: tip,
    scale: kind.scale,
    claws: true,
    orbs: kind.regal ? 4 : 0,
    mouth: [46, -MIDDLE - 14],
    // The strands live in this closure and are changed on each step, so two creatures need a
    // `hang` call each.
    hang() {
      const plumes = Array.from(
        { length: kind.plumes },
        (_, i) => new Strand(5, 13, 168 + i * 13 - kind.plumes * 6, 0.28),
      );
      return (pose, wind, beat) => {
        for (const [i, plume] of plumes.entries())
          plume.follow(
            onTrunk(pose, MIDDLE, -20 * size, 4),
            pose.tilt + Math.sin((beat + i * 0.2) * Math.PI * 2) * 10,
            [wind, 0.5],
          );
        // Copies the points, so a later step can't change a list that was already handed out. Each
        // list is flat: x, y, x, y.
        return plumes.map(plume => [...plume.points]);
      };
    },
    paint(pen, pose, plumes, beat) {
      // Moves the whole creature, plumes included, because all drawing is inside this one frame. A
      // limp creature stops bobbing.
      const bob = Math.sin(beat * Math.PI * 2) * 5 * (1 - pose.loose);
      // Flying creatures strike with their wings, so `reach` moves the wings.
      const beaten = Math.sin(beat * Math.PI * 4) * (1 - Math.abs(pose.reach)) + pose.reach * 1.1;
      pen.within(0, bob, 0, 1, () => {
        if (kind.regal) pen.glow(pose.x - 4, pose.y - MIDDLE, 84, 74, fade(tip, 0.5));
        for (const [i, plume] of plumes.entries()) {
          // The half-sine makes the plume widest at 0.625 of its length: 3 at the root, 10 there,
          // about 7 at the end. The brighter band on top peaks at 5, so a dark edge remains.
          pen.band(plume, way => 3 + 7 * Math.sin(way * Math.PI * 0.8), deep(wing, 0.2));
          pen.band(plume, way => 1 + 4 * Math.sin(way * Math.PI * 0.8), i % 2 ? tip : lit(wing, 0.2));
          // Index of the last point's x, with its y right after it.
          const end = plume.length - 2;
          if (kind.wings === 'bird') pen.oval(plume[end], plume[end + 1], 6, 6, deep(tip, 0.2));
          if (kind.wings === 'bird') pen.oval(plume[end], plume[end + 1], 3, 3, lit(tip, 0.5));
        }
        const spread = (near: boolean) =>
          pen.within(
            ...onTrunk(pose, MIDDLE, near ? -4 : 6, -8),
            pose.tilt + (isMoth ? 14 : near ? -16 : 8) + beaten * (isMoth ? 26 : 48),
            [(near ? -1 : 0.8) * size, size * (1 - Math.abs(beaten) * 0.12)],
            () => {
              const tone = near ? wing : deep(wing, 0.36);
              pen.path(WINGS[kind.wings], deep(tone, 0.3));
              pen.within(3, -3, 0, 0.88, () =>
                pen.path(WINGS[kind.wings], {
                  from: [2, 0, tone],
                  to: [44, -46, near ? tip : deep(tip, 0.36)],
                }),
              );
              for (const [x1, y1, x2, y2] of BONES[kind.wings])
                pen.line([x1, y1, x2, y2], 2, deep(tone, 0.25));
              if (isMoth) {
                pen.oval(36, -32, 9, 10, deep(tip, 0.5));
                pen.oval(36, -32, 5, 6, lit(tip, 0.5));
              }
            },
          );
        spread(false);
        pen.within(pose.x, pose.y - MIDDLE, pose.tilt, [size, isMoth ? size * 0.6 : size], () => {
          pen.path(
            'M-24 2C-22 -12 -6 -20 8 -18C20 -16 24 -4 20 6C14 18 -2 20 -14 14C-20 12 -24 8 -24 2Z',
            deep(body, 0.34),
          );
          pen.path('M-20 0C-18 -11 -5 -17 8 -15C17 -13 20 -4 16 3C8 10 -4 10 -12 8C-17 6 -20 4 -20 0Z', {
            from: [8, -16, lit(body, 0.22)],
            to: [-6, 8, body],
          });
          pen.path('M18 0C16 14 0 19 -12 14C-2 12 8 8 18 0Z', belly);
          for (const x of [-4, 5])
            pen.line([x, 14, x + 2, 22 + pose.cut * 4, x + 7, 24], 2.6, deep(tip, 0.3));
        });
        pen.within(
          ...onTrunk(pose, MIDDLE, 20 * size, (isMoth ? -9 : -18) * size),
          pose.tilt * 0.5 + pose.head,
          size * (isMoth ? 0.72 : 1.05),
          () => {
            if (kind.wings === 'bat') {
              pen.path('M2 -8L10 -30L16 -7Z', deep(body, 0.4));
              pen.path('M-12 -6L-13 -31L4 -11Z', body);
              pen.path('M-9 -8L-10 -24L1 -11Z', mix(body, '#d8707a', 0.5));
            }
            if (isMoth)
              for (const turn of [-58, -28])
                pen.within(6, -10, turn, 1, () =>
                  pen.band([0, 0, 10, -1, 20, -5, 26, -12], way => 1.5 + way * 3, deep(tip, 0.3)),
                );
            if (kind.crest)
              for (const [x, turn] of [
                [-8, -58],
                [-3, -34],
                [3, -12],
              ] as const)
                pen.within(x, -10, turn, 1, () => pen.path('M-3 3C-6 -8 -3 -18 0 -24C4 -16 6 -6 3 3Z', tip));
            pen.oval(0, 0, 15.5, 14, deep(body, 0.34));
            pen.oval(1.4, -1.4, 12.4, 11, lit(body, 0.08));
            if (kind.wings === 'bird') {
              // The lower half of the beak opens by 16 degrees at jaw 1 and the upper half by 9.6
              // the other way.
              const gape = pose.jaw * 16;
              pen.within(10, 3, gape, 1, () =>
                pen.path('M-2 0C6 0 12 1 18 4C10 6 2 7 -3 5Z', deep('#f0a035', 0.25)),
              );
              pen.within(10, 1, -gape * 0.6, 1, () =>
                pen.path('M-3 -5C6 -7 18 -3 24 5C14 3 6 3 -3 3Z', '#f5b64c'),
              );
            } else {
              if (pose.jaw > 0.1) pen.oval(8, 7, 5, 1.5 + pose.jaw * 5, '#5a1428');
              // Moths get an empty list and so have no fangs.
              for (const x of isMoth ? [] : [4.5, 11]) pen.path(`M${x - 2} 5L${x} 12L${x + 2} 5Z`, '#fff6e0');
            }
            if (pose.pain > 0.5) pen.line([2, -5, 7, -2, 2, 1], 2.1, '#241628');
            else {
              pen.glow(5, -2, 10, 9, fade(eye, 0.6));
              pen.oval(5, -2, 4.6, 5, eye);
              pen.oval(6.2, -2, 1.8, 3.4, '#241628');
              pen.oval(5, -4, 1.3, 1.3, '#ffffff');
              if (!isMoth) pen.line([-1, -8, 10, -5], 2.2, deep(body, 0.55));
            }
          },
        );
        // Has to stay last, or the body and the head would cover the near wing.
        spread(true);
      });
    },
  };
}
