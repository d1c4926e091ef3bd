/*
 * Draws a small hopping creature in one of three shapes, and supplies its measures and glow
 * colour. The work happens in `paint`, which turns the beat and the pose into a hop, a squash and
 * a lean, opens nested pen frames for them and draws from back to front inside. Nothing hangs from
 * these creatures and no state is kept between calls, so a picture depends on the arguments alone.
 * The ground is y = 0, and up is negative.
 */
import { deep, fade, lit, mix } from '../colours';
import type { Pen } from '../Pen';
import type { Beast, BeastPose } from './beast';

/** Round creature that hops. */
export interface Blob {
  kind: 'mushroom' | 'slime' | 'flower';
  body: string;
  /**
   * Slimes don't use this colour. Their glow comes from `body` instead.
   */
  cap: string;
  spot: string;
  scale: number;
}

/**
 * (x, y) is the centre of the first eye. The second eye is 17 * size further right and narrowed to
 * 0.82, which turns the face a little sideways. Pain above 0.5 swaps the eyes for chevrons, but
 * the mouth still follows `jaw`.
 */
function eyes(pen: Pen, pose: BeastPose, x: number, y: number, size: number): void {
  for (const [at, narrow] of [
    [x, 1],
    [x + 17 * size, 0.82],
  ] as const) {
    if (pose.pain > 0.5) pen.line([at - 4, y - 3, at + 2, y, at - 4, y + 3], 2.2, '#241628');
    else {
      pen.oval(at, y, 4.2 * size * narrow, 6.2 * size, '#241628');
      pen.oval(at + 1.4, y - 2.2 * size, 1.7 * size, 2.1 * size, '#ffffff');
      pen.line([at - 5 * narrow, y - 9 * size, at + 4 * narrow, y - 7 * size], 2, '#241628');
    }
  }
  // Half the height of the mouth: 1.6 at jaw 0 and 9.6 at jaw 1. The centre drops by 0.4 of it, so
  // the mouth opens mostly downwards.
  const gape = 1.6 + pose.jaw * 8;
  pen.oval(x + 9 * size, y + 9 * size + gape * 0.4, 4 + pose.jaw * 3, gape, '#6d1a34');
  if (pose.jaw > 0.3) pen.path(`M${x + 5} ${y + 8}L${x + 8} ${y + 14}L${x + 11} ${y + 8}Z`, '#fff6e0');
}

export function blob(kind: Blob): Beast<undefined> {
  const { body, cap, spot } = kind;
  return {
    high: 96,
    middle: 40,
    glow: lit(kind.kind === 'slime' ? body : cap, 0.3),
    scale: kind.scale,
    upright: true,
    claws: false,
    mouth: [40, -34],
    hang: () => () => undefined,
    paint(pen, pose, _hung, beat) {
      // Cutting off the negative half of the sine keeps the creature on the ground for half of
      // each beat.
      const hop = Math.max(0, Math.sin(beat * Math.PI * 2)) * pose.stride;
      // At stride 1 this is 1.14 at the top of the hop and 0.94 at the low point of the sine. The
      // width is scaled by 1 / sqrt(breath), about 0.94 and 1.03, so the body gets thinner as it
      // gets taller. The root needs a value above 0.
      const breath = 1 + Math.sin(beat * Math.PI * 2) * 0.02 + (hop - 0.25 * pose.stride) * 0.16;
      const lean = pose.tilt * (pose.loose > 0.5 ? 1 : 0.8);
      const top = pose.y * 0.8;
      pen.within(pose.x, -hop * 26 - 26 * pose.loose * 0.4, 0, [1 / Math.sqrt(breath), breath], () => {
        // This frame and the next one move the pivot of the lean. At loose 0 the creature tips
        // around its base, and at loose 1 around a point 30 above it.
        pen.within(0, -30 * pose.loose, lean, 1, () => {
          pen.within(0, 30 * pose.loose, 0, 1, () => {
            if (kind.kind === 'slime') {
              const dome = 'M-44 -4C-48 -40 -26 -66 4 -66C34 -66 50 -38 45 -4C44 2 -43 2 -44 -4Z';
              pen.within(0, top * 0.4, 0, 1, () => {
                pen.path(dome, fade(deep(body, 0.3), 0.95));
                pen.within(2, -3, 0, 0.9, () =>
                  pen.path(dome, {
                    from: [10, -62, fade(lit(body, 0.35), 0.96)],
                    to: [-10, 0, fade(body, 0.9)],
                  }),
                );
                pen.glow(-10, -22, 22, 20, fade(lit(spot, 0.3), 0.7));
                pen.oval(-12, -22, 8, 7, spot);
                pen.oval(-18, -50, 9, 5, fade('#ffffff', 0.75), -36);
                pen.oval(-29, -38, 3.4, 2.6, fade('#ffffff', 0.7));
                eyes(pen, pose, 10, -34, 1.05);
                for (const [x, h] of [
                  [-34, 9],
                  [36, 7],
                ] as const)
                  pen.path(`M${x - 7} -3C${x - 6} ${h - 8} ${x + 6} ${h - 8} ${x + 7} -3Z`, body);
                if (pose.reach > 0.1)
                  pen.blob(
                    [34, -34, 44 + pose.reach * 36, -44, 52 + pose.reach * 38, -30, 40, -20],
                    lit(body, 0.14),
                  );
              });
              // Ends this callback early, because the feet, stem and head below belong to the
              // other two kinds.
              return;
            }
            const foot = (x: number, tone: string) =>
              pen.within(x, 0, 0, 1, () => pen.path('M-10 0C-11 -10 4 -12 11 -6C15 -3 14 0 13 0Z', tone));
            // The feet move in opposite directions: step 9 puts them at 5 and -3, step -9 at 23
            // and -21.
            const step = Math.sin(beat * Math.PI * 2) * 9 * pose.stride;
            foot(14 - step, deep(body, 0.42));
            foot(-12 + step, deep(body, 0.24));
            pen.path(
              'M-22 -4C-26 -20 -24 -34 -18 -46L22 -46C28 -34 30 -18 25 -4C16 3 -14 3 -22 -4Z',
              deep(body, 0.3),
            );
            pen.path('M-18 -6C-21 -20 -19 -34 -14 -46L20 -46C25 -34 26 -18 22 -8C14 -3 -11 -2 -18 -6Z', {
              from: [14, -44, lit(body, 0.3)],
              to: [-10, -4, body],
            });
            const hand = pose.reach;
            pen.tube(-18, -26, 5.5, -28 + Math.max(0, hand) * 40, -18 + hand * -16, 5.5, body);
            // The mushroom has its face on the stem, so it comes before the cap, which may overlap
            // it. The flower's face goes on top of its disc.
            if (kind.kind === 'mushroom') eyes(pen, pose, 4, -26, 0.95);
            pen.within(3, -44 + top * 0.5, pose.head * 0.5 + lean * 0.2, 1, () => {
              if (kind.kind === 'flower') {
                for (let i = 0; i < 8; i++)
                  pen.within(0, -10, i * 45 + 12, 1, () => {
                    pen.path('M8 -10C22 -18 42 -12 46 0C42 12 22 18 8 10Z', i % 2 ? cap : deep(cap, 0.22));
                    pen.path('M12 -4C24 -9 36 -6 40 0C34 3 22 3 12 2Z', lit(cap, 0.28));
                  });
                pen.oval(0, -10, 24, 22, deep(spot, 0.25));
                pen.oval(1, -11.5, 20, 18, spot);
                eyes(pen, pose, -3, -13, 0.9);
                return;
              }
              pen.path('M-52 2C-54 -30 -26 -56 2 -56C32 -56 56 -30 54 2C40 14 -38 14 -52 2Z', deep(cap, 0.4));
              pen.path('M-44 3C-20 -6 22 -6 46 3C34 11 -32 11 -44 3Z', mix(body, '#6d3f4f', 0.35));
              pen.path('M-48 -2C-48 -29 -24 -52 2 -52C30 -52 51 -28 50 -2C34 -10 -30 -10 -48 -2Z', {
                from: [14, -50, lit(cap, 0.24)],
                to: [-18, 0, cap],
              });
              for (const [x, y, rx, ry] of [
                [-26, -24, 8, 9],
                [0, -40, 10, 7],
                [24, -24, 9, 10],
                [-4, -17, 6, 5],
                [41, -11, 4, 5],
              ] as const)
                pen.oval(x, y, rx, ry, spot);
              pen.path('M-34 -30C-28 -42 -14 -49 0 -50C-14 -44 -26 -36 -34 -30Z', fade('#ffffff', 0.5));
            });
          });
        });
      });
    },
  };
}
