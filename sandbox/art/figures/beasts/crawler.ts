/*
 * Draws a low creature with a shell, three or four pairs of legs and, depending on its kind, claws
 * or a bent tail. Each picture is built from the pose and the beat, with no state between calls.
 * Limbs and tail start from points that `onTrunk` moves with the body, and the order runs from the
 * far legs and far claw through tail, body and head to the near legs and near claw. The head is
 * drawn inside the body's frame, so it inherits the tilt.
 */
import { deep, fade, lit, mix } from '../colours';
import { joint, type Point, towards } from '../motion/bones';
import { type Beast, onTrunk } from './beast';

/** Creature with a shell and many legs. */
export interface Crawler {
  kind: 'beetle' | 'scorpion' | 'spider' | 'crab';
  shell: string;
  limb: string;
  mark: string;
  eye: string;
  scale: number;
}

export function crawler(kind: Crawler): Beast<undefined> {
  const { shell, limb, mark, eye } = kind;
  const spider = kind.kind === 'spider';
  // Height of the body's centre. The spider stands higher, and its leg bones are longer to match,
  // 38 + 44 instead of 26 + 30.
  const MIDDLE = spider ? 46 : 34;
  const legs = kind.kind === 'beetle' ? 3 : 4;
  return {
    high: 92,
    middle: MIDDLE,
    glow: eye,
    scale: kind.scale,
    claws: false,
    mouth: [56, -MIDDLE],
    hang: () => () => undefined,
    paint(pen, pose, _hung, beat) {
      const at = (x: number, y: number) => onTrunk(pose, MIDDLE, x, y);
      // Spreads the legs evenly: with three, the roots are at -18, 4 and 26 and the feet around
      // -46, 0 and 46. The division by legs - 1 needs at least two legs per side.
      const leg = (i: number, near: boolean) => {
        const root = at(-18 + (i * 44) / (legs - 1) + (near ? 0 : 5), 6);
        // Neighbouring legs are half a cycle apart and the far side is a quarter cycle ahead, so
        // the feet don't all lift together.
        const step = (beat + i * 0.5 + (near ? 0 : 0.25)) * Math.PI * 2;
        const spread = -46 + (i * 92) / (legs - 1);
        const x = spread + (near ? -4 : 8) + Math.cos(step) * 13 * pose.stride;
        const y = (near ? 1 : -5) - Math.max(0, Math.sin(step)) * 12 * pose.stride;
        // Where the foot dangles when `loose` is 1. Odd legs hang 8 lower, so the limp feet don't
        // form a straight row.
        const hangs = at(spread * 0.8, 34 + (i % 2) * 8);
        const foot: Point = [x + (hangs[0] - x) * pose.loose, y + (hangs[1] - y) * pose.loose - 1];
        // Legs with a foot behind the centre bend one way and the others the opposite way. A foot
        // at exactly 0, like the beetle's middle one, counts as a front leg.
        const knee = joint(root, foot, spider ? 38 : 26, spider ? 44 : 30, spread < 0 ? -1 : 1);
        const tone = near ? limb : deep(limb, 0.42);
        pen.tube(...root, 5, ...knee, 4.2, tone);
        pen.tube(...knee, 4.2, ...foot, 1.6, tone);
        pen.oval(...knee, 4.6, 4.6, near ? mark : deep(mark, 0.42));
      };
      for (let i = 0; i < legs; i++) leg(i, false);
      const claw = (near: boolean) => {
        if (kind.kind === 'beetle' || spider) return;
        const root = at(28, near ? 4 : -2);
        const raise = pose.reach;
        // Reach -1 swings the claw up to -100 degrees, and reach 1 lowers it to 6. The near claw
        // adds 8 and the far one takes off 14, so both stay visible.
        const angle = (raise < 0 ? -8 + 92 * raise : -8 + 14 * raise) + (near ? 8 : -14);
        const elbow = towards(root, angle + 34, 20);
        const wrist = towards(elbow, angle - 26, 18 + Math.max(0, raise) * 16);
        const tone = near ? shell : deep(shell, 0.4);
        pen.tube(...root, 6, ...elbow, 6, near ? limb : deep(limb, 0.42));
        pen.tube(...elbow, 6, ...wrist, 7, near ? limb : deep(limb, 0.42));
        // Pulling back opens the claw as much as a wide jaw does. At reach -1 it is 32, and at
        // reach 1 with a closed jaw it is 10. The halves turn by 0.6 and -0.5 of it, which makes a
        // gap of about 35 or 11 degrees.
        const open = 10 + Math.max(-raise, pose.jaw) * 22;
        pen.within(...wrist, angle - 14, kind.kind === 'crab' ? 1.4 : 1.05, () => {
          pen.within(4, 3, open * 0.6, 1, () => {
            pen.path('M-4 3C4 13 22 13 30 0C22 4 14 3 8 -3Z', deep(tone, 0.3));
          });
          pen.oval(0, 0, 12, 11, deep(tone, 0.3));
          pen.within(2, -3, -open * 0.5, 1, () => {
            pen.path('M-8 -3C-2 -17 24 -18 34 2C24 -5 16 -4 8 5Z', deep(tone, 0.3));
            pen.path('M-4 -4C2 -13 20 -14 29 -2C20 -7 12 -6 6 1Z', lit(tone, 0.14));
          });
          pen.oval(-0.6, -1, 8.4, 7.6, tone);
        });
      };
      claw(false);
      if (kind.kind === 'scorpion') {
        // The tail bends over the back. It moves forward when the scorpion strikes.
        let point = at(-36, -2);
        let angle = 200 + pose.tilt + Math.sin(beat * Math.PI * 2) * 4;
        // Added after each of the six segments. At rest, without tilt or sway, they point at 200,
        // 237, 274, 311, 348 and 385 degrees: backwards, up, then forward over the back. Reach
        // makes the curl tighter.
        const bend = 37 + pose.reach * 9;
        for (let i = 0; i < 6; i++) {
          const next = towards(point, angle, 15);
          pen.tube(...point, 9 - i * 0.8, ...next, 8.4 - i * 0.8, i % 2 ? shell : lit(shell, 0.1));
          point = next;
          angle += bend;
        }
        // The loop has added `bend` once too often by now. Taking it off gives the direction of
        // the last segment, and the sting points 20 degrees further down.
        pen.within(...point, angle - bend + 20, 1, () => {
          pen.oval(4, 0, 9, 7.5, deep(mark, 0.2));
          pen.oval(5, -1, 6.4, 5, lit(mark, 0.2));
          pen.path('M9 -6C20 -8 28 0 30 10C24 4 16 4 10 5Z', '#fff0d0');
        });
      }
      pen.within(pose.x, pose.y - MIDDLE, pose.tilt, 1, () => {
        if (spider) {
          pen.oval(-24, -8, 32, 26, deep(shell, 0.36));
          pen.oval(-22, -11, 27, 21, { from: [0, -26, lit(shell, 0.25)], to: [-10, 16, shell] });
          pen.path('M-34 -26L-22 -14L-34 -2L-40 -14Z', mark);
          pen.path('M-18 -27L-10 -16L-18 -6L-23 -16Z', lit(mark, 0.2));
          pen.oval(16, -2, 20, 17, deep(shell, 0.36));
          pen.oval(17, -4, 16, 13, lit(shell, 0.1));
        } else {
          const tall = kind.kind === 'beetle' ? 1.3 : 1;
          // Stretches just the height, around y = 4. The beetle gets a higher dome with the same
          // width.
          pen.within(0, 4, 0, [1, tall], () => {
            pen.path(
              'M-44 4C-44 -18 -22 -28 2 -28C28 -28 44 -14 44 2C40 14 -38 16 -44 4Z',
              deep(shell, 0.38),
            );
            pen.path('M-40 0C-38 -17 -20 -25 2 -25C25 -25 40 -13 40 -1C24 6 -24 8 -40 0Z', {
              from: [12, -25, lit(shell, 0.3)],
              to: [-10, 4, shell],
            });
            if (kind.kind === 'beetle') {
              pen.line([-40, 0, -16, -12, 20, -14], 2.2, deep(shell, 0.5));
              pen.path('M18 -23C30 -20 40 -12 40 -1C34 1 26 2 20 2C24 -6 24 -15 18 -23Z', deep(mark, 0.1));
            } else
              for (const x of [-26, -12, 2, 16])
                pen.line([x, -22, x + 6, -10, x + 4, 4], 2.2, deep(shell, 0.45));
            for (const [x, y, r] of [
              [-22, -12, 4.6],
              [-6, -17, 3.6],
              [-8, -5, 3],
            ] as const)
              pen.oval(x, y, r, r * 0.8, mix(mark, shell, 0.15));
            pen.path('M-26 -19C-12 -26 10 -27 22 -22C8 -22 -12 -21 -26 -19Z', fade('#ffffff', 0.5));
          });
        }
        pen.within(spider ? 30 : 38, spider ? -2 : 2, pose.head, 1, () => {
          if (kind.kind === 'beetle') {
            pen.path(
              'M-4 -6C10 -8 18 -20 20 -38C28 -34 30 -28 28 -22C36 -24 42 -22 44 -16C34 -14 26 -6 16 4Z',
              deep(mark, 0.3),
            );
            pen.path(
              'M2 -5C13 -8 21 -20 22 -33C26 -28 25 -22 22 -16C30 -19 36 -18 39 -16C29 -13 22 -6 13 0Z',
              lit(mark, 0.15),
            );
          }
          pen.oval(2, 0, 13, 11, deep(shell, 0.45));
          pen.oval(3, -1.4, 10, 8, deep(shell, 0.12));
          const bite = 8 + pose.jaw * 18;
          // The mandibles share a base turn of 20 and open unevenly. With the jaw shut they are at
          // 28 and 16 degrees, with it fully open at 46 and 7.
          for (const way of [1, -0.5])
            pen.within(11, 5, bite * way + 20, 1, () =>
              pen.path('M-2 -3C8 -4 15 0 16 7C10 3 4 4 -2 3Z', '#f1e3c4'),
            );
          const list = spider
            ? [
                [1, -5, 3.4],
                [8, -5, 3],
                [-3, -1, 2],
                [5, 0, 2.2],
                [11, -1, 1.8],
              ]
            : [
                [3, -3, 4],
                [10, -3, 3.2],
              ];
          // Without the cast, the rows would be inferred as plain number arrays instead of
          // triples.
          for (const [x, y, r] of list as [number, number, number][]) {
            if (pose.pain > 0.5) pen.line([x - 2, y, x + 2, y], 1.8, '#241628');
            else {
              pen.glow(x, y, r * 2.3, r * 2.3, fade(eye, 0.7));
              pen.oval(x, y, r, r, lit(eye, 0.2));
            }
          }
        });
      });
      for (let i = 0; i < legs; i++) leg(i, true);
      claw(true);
    },
  };
}
