/*
 * Builds looping effects that surround a figure, in the colours of an element. `BLESSINGS` maps a
 * name to a function that returns a film for the front and, for some names, another for the back,
 * so that a ring or glow can enclose the body. The scenes keep no state and compute a picture from
 * `t` alone; `rising` and `scatter` give a particle the same path in each picture. Where equal
 * parts circle around, they advance by the distance to the next part in one loop, so the
 * repetition has no jump in their positions. `BLESSING_WORDS` links words to the names.
 */
import { fade } from '../colours';
import type { Pen } from '../Pen';
import { type Film, FLAME, scatter } from './effect';
import type { Element } from './elements';

type Blessing = (colours: Element) => { front: Film; back?: Film };

const TURN = Math.PI * 2;
/**
 * 12 pictures of 2 ticks last 24 ticks, which is one second. Because of `loop`, `film` divides by
 * 12 and not by 11, so `t` ends at 11/12 and the first picture isn't shown twice in a row.
 */
const LOOP = { frames: 12, hold: 2, loop: true } as const;

/**
 * Draws half of a ring around the feet: the half in front of the figure if `near` is set, otherwise the half behind it.
 */
function girdle(
  pen: Pen,
  rx: number,
  ry: number,
  y: number,
  near: boolean,
  width: number,
  colour: string,
): void {
  const points: number[] = [];
  for (let i = 0; i <= 16; i++) {
    // y grows downwards, so the angles from 0 to 180 degrees give the lower half, which is nearer
    // to the viewer. With a `y` of -4 and an `ry` of 15, the middle point of that half is at 11.
    const angle = ((near ? 0 : Math.PI) + (i / 16) * Math.PI) as number;
    points.push(Math.cos(angle) * rx, y + Math.sin(angle) * ry);
  }
  pen.line(points, width, colour);
}

/**
 * Draws `count` objects that repeatedly rise and fade. `draw` gets the object's index, and its height and opacity from
 * 0 to 1.
 */
function rising(count: number, t: number, draw: (i: number, up: number, strong: number) => void): void {
  for (let i = 0; i < count; i++) {
    // The index spreads the objects evenly, and `scatter` makes the spacing irregular. For index 3
    // of 9, a scatter value of 0.5 and a `t` of 0.75, the sum 0.333 + 0.1 + 0.75 wraps to about
    // 0.18. The opacity is 0 at both ends of the path, which hides the jump from the top back to
    // the ground. It stays between 0 and 1, as `fade` needs for two hex digits.
    const up = (i / count + scatter(i) * 0.2 + t) % 1;
    draw(i, up, Math.sin(up * Math.PI));
  }
}

/** Draws a slowly rotating magic circle on the ground. */
export function circle(pen: Pen, t: number, size: number, colours: Element, rich = 1): void {
  // The coordinates inside are for a radius of 1. The squashing is outside the rotations, so the
  // signs turn in the plane of the ground and keep to the ellipse. A `size` of 78 gives a half
  // height of about 25.
  pen.within(0, 0, 0, [size, size * 0.32], () => {
    pen.glow(0, 0, 1.12, 1.12, fade(colours.body, 0.42), 0.3);
    pen.hoop(0, 0, 0.98, 0.98, 0.05, colours.body);
    pen.hoop(0, 0, 0.86, 0.86, 0.022, colours.light);
    pen.hoop(0, 0, 0.52, 0.52, 0.03, fade(colours.light, 0.9));
    // Must be a whole number, or the last gap differs from the others. With the default there are
    // 8 signs, and each moves by 45 degrees per loop, to the place of the next.
    const signs = 6 + rich * 2;
    for (let i = 0; i < signs; i++)
      pen.within(0, 0, (360 / signs) * (i + t), 1, () => {
        pen.poly([0.92, -0.05, 1.02, 0, 0.92, 0.05, 0.82, 0], colours.light);
        pen.line([0.6, -0.09, 0.7, 0, 0.6, 0.09, 0.76, 0.09], 0.028, fade(colours.body, 0.95));
      });
    // Two triangles form a six-pointed star. They turn against the signs, by 120 degrees per loop,
    // after which a triangle looks the same again.
    for (const turn of [0, 60])
      pen.within(0, 0, turn - (t * 360) / 3, 1, () =>
        pen.line([0.5, 0, -0.25, 0.433, -0.25, -0.433, 0.5, 0], 0.03, fade(colours.light, 0.85)),
      );
  });
}

const FEATHERS = 6;

export const BLESSINGS = {
  /** Wings on both sides of the figure. */
  wings: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        pen.glow(0, -34, 70, 52, fade(colours.body, 0.3));
        const beat = Math.sin(t * TURN) * 7;
        for (const side of [-1, 1])
          pen.within(0, -24, 0, [side, 1], () => {
            // Counts down, so the longest feather is drawn last and lies on top. The lengths go
            // from 42 to 92.
            for (let i = FEATHERS - 1; i >= 0; i--) {
              const length = 92 - i * 10;
              // The feathers fan out from -64 to 31 degrees. The longest one swings by the full 7
              // degrees, the shortest by about 1, so the wing bends and doesn't turn as a stiff
              // plate.
              pen.within(5, i * 2, -64 + i * 19 + beat * (1 - i / FEATHERS), 1, () => {
                const spine = [0, 0, length * 0.5, -7, length, 3];
                // The three bands share this spine and get narrower, which leaves the dark one as
                // a border. The factor 0.85 keeps the sine above 0 at the end, so the tip is about
                // 7 wide and not pointed.
                pen.band(spine, w => 3 + 9 * Math.sin(w * Math.PI * 0.85), fade(colours.deep, 0.8));
                pen.band(spine, w => 2 + 7 * Math.sin(w * Math.PI * 0.85), colours.body);
                pen.band(spine, w => 0.6 + 2.6 * Math.sin(w * Math.PI), colours.light);
              });
            }
          });
      },
    },
  }),
  /** Two war flags in the wind. */
  flags: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        pen.glow(0, -44, 70, 56, fade(colours.body, 0.3));
        for (const side of [-1, 1])
          pen.within(side * 10, 10, side * 16, [side, 1], () => {
            // `share` is the distance from the pole. It also scales the wave, so the cloth stays
            // attached at the pole and moves by up to 5 at its free edge. `side` shifts the phase,
            // so the two flags don't move in step.
            const wave = (share: number) => Math.sin((t + share * 0.6 + side * 0.1) * TURN) * 5 * share;
            const edge = (y: number) =>
              [0.33, 0.66, 1].map(share => `L${4 + 52 * share} ${y + wave(share) + 6 * share}`).join('');
            // Lower edge, from the free end back to the pole, because the path runs around the
            // cloth. The share of 1 is missing here, as the path already contains that corner: -62
            // + 6 gives its -56.
            const back = [0.66, 0.33]
              .map(share => `L${4 + 52 * share} ${-62 + wave(share) + 6 * share}`)
              .join('');
            pen.line([0, 0, 0, -128], 6, colours.deep);
            pen.line([0, 0, 0, -128], 3, colours.light);
            pen.path(
              `M2 -120${edge(-120)}L44 ${-88 + wave(0.8)}L56 ${-56 + wave(1)}${back}L2 -62Z`,
              colours.body,
            );
            pen.path(`M2 -120${edge(-120)}L50 ${-108 + wave(0.9)}L2 -110Z`, colours.light);
            pen.oval(0, -131, 5, 6, colours.light);
          });
      },
    },
  }),
  aura: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        // The ring in `back` must use the same radii and height, or the two halves don't meet at
        // the sides.
        girdle(pen, 52, 15, -4, true, 4, fade(colours.body, 0.8));
        girdle(pen, 52, 15, -4, true, 1.6, colours.light);
        rising(9, t, (i, up, strong) => {
          // `rising` uses `scatter(i)` for the delay. The shifted index gives an independent
          // number, so the column doesn't depend on the delay.
          const x = (scatter(i + 4) - 0.5) * 92;
          pen.capsule(
            x,
            -up * 120,
            0.5,
            x,
            -up * 120 - 16,
            1.9 * strong + 0.2,
            fade(colours.light, 0.9 * strong),
          );
        });
      },
    },
    back: {
      ...LOOP,
      scene(pen, t) {
        pen.glow(0, -50, 58, 84, fade(colours.body, 0.34 + 0.1 * Math.sin(t * TURN)));
        girdle(pen, 52, 15, -4, false, 4, fade(colours.body, 0.7));
      },
    },
  }),
  shield: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        // The surface, both rims and the hexagons use these radii, so they swell and shrink
        // together.
        const [rx, ry] = [62 + Math.sin(t * TURN) * 1.6, 84 + Math.sin(t * TURN) * 2];
        pen.oval(0, -72, rx, ry, {
          from: [20, -140, fade(colours.light, 0.3)],
          to: [-20, 0, fade(colours.body, 0.16)],
        });
        pen.hoop(0, -72, rx, ry, 4.5, fade(colours.body, 0.72));
        pen.hoop(0, -72, rx - 2.4, ry - 2.4, 1.5, fade(colours.light, 0.95));
        for (let i = 0; i < 7; i++) {
          // The 7 hexagons move by one seventh of a turn per loop, each to the place of the next.
          const angle = (i / 7 + t / 7) * TURN;
          const [x, y] = [Math.cos(angle) * rx * 0.72, -72 + Math.sin(angle) * ry * 0.74];
          pen.poly(
            [x - 9, y, x - 4.5, y - 8, x + 4.5, y - 8, x + 9, y, x + 4.5, y + 8, x - 4.5, y + 8],
            fade(colours.light, 0.22),
          );
        }
        pen.within(0, -72, 0, 1, () =>
          pen.band([-40, -46, -28, -60, -10, -70], w => 7 * Math.sin(w * Math.PI), fade('#ffffff', 0.8)),
        );
      },
    },
  }),
  burning: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        rising(10, t * 1, (i, up, strong) => {
          const size = 1.3 * strong + 0.2;
          pen.within((scatter(i + 2) - 0.5) * 66, -8 - up * 92, Math.sin((t + i) * TURN) * 8, size, () => {
            pen.path(FLAME, fade(colours.deep, 0.8));
            // The path's base is at y = 10. The offsets keep the smaller flames near it: 2 + 7.2
            // gives 9.2 here, and 4 + 4 gives 8 for the innermost one.
            pen.within(0, 2, 0, 0.72, () => pen.path(FLAME, colours.body));
            pen.within(0, 4, 0, 0.4, () => pen.path(FLAME, colours.light));
          });
        });
      },
    },
  }),
  frozen: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        pen.poly([-42, 4, -50, -60, -28, -132, 14, -148, 44, -96, 48, -20, 38, 6], fade(colours.body, 0.4));
        pen.poly([-42, 4, -50, -60, -28, -132, -12, -70, -20, 4], fade(colours.light, 0.34));
        pen.poly([14, -148, 44, -96, 22, -60], fade(colours.light, 0.42));
        // Repeats the corners of the whole block, so both lists must change together. The line
        // isn't closed, which leaves the bottom without an edge.
        pen.line(
          [-42, 4, -50, -60, -28, -132, 14, -148, 44, -96, 48, -20, 38, 6],
          2.6,
          fade(colours.light, 0.9),
        );
        pen.line([-28, -132, -12, -70, 22, -60, 44, -96], 1.4, fade(colours.light, 0.7));
        for (const [i, x] of [-40, -16, 18, 42].entries())
          pen.poly([x - 11, 6, x - 3, -26 - (i % 2) * 12, x + 10, 6], i % 2 ? colours.body : colours.light);
        // Goes from 0 to 1 and back once per loop. Only the four long points of a star depend on
        // it, while the corners between them stay 2.4 from the centre lines. At 0 the star has no
        // area and disappears.
        const twinkle = Math.abs(Math.sin(t * Math.PI));
        for (const [x, y] of [
          [-26, -96],
          [26, -110],
          [10, -34],
        ] as const)
          pen.poly(
            [
              x,
              y - 11 * twinkle,
              x + 2.4,
              y - 2.4,
              x + 11 * twinkle,
              y,
              x + 2.4,
              y + 2.4,
              x,
              y + 11 * twinkle,
              x - 2.4,
              y + 2.4,
              x - 11 * twinkle,
              y,
              x - 2.4,
              y - 2.4,
            ],
            '#ffffff',
          );
      },
    },
  }),
  dazed: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        girdle(pen, 36, 10, -158, true, 2, fade(colours.body, 0.6));
        for (let i = 0; i < 4; i++) {
          const angle = (i / 4 + t / 4) * TURN;
          // The sine is positive in the near half of the orbit, so a star grows to 1.3 in front
          // and shrinks to 0.7 behind the head.
          const size = 1 + Math.sin(angle) * 0.3;
          pen.within(Math.cos(angle) * 36, -158 + Math.sin(angle) * 10, t * 90, size, () => {
            pen.path(
              'M0 -10L2.8 -3.4L9.6 -3L4.4 1.5L6 8.2L0 4.6L-6 8.2L-4.4 1.5L-9.6 -3L-2.8 -3.4Z',
              '#8a5a12',
            );
            // The same outline at 74% leaves a dark border around the star.
            pen.within(0, 0, 0, 0.74, () =>
              pen.path(
                'M0 -10L2.8 -3.4L9.6 -3L4.4 1.5L6 8.2L0 4.6L-6 8.2L-4.4 1.5L-9.6 -3L-2.8 -3.4Z',
                '#ffe15a',
              ),
            );
          });
        }
      },
    },
  }),
  swift: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        for (let i = 0; i < 3; i++) {
          const points: number[] = [];
          for (let k = 0; k <= 10; k++) {
            // Each streak covers 10 steps of 0.045, a little less than half a turn, and makes one
            // full turn per loop. The thirds keep the three streaks apart.
            const angle = (t + i / 3 + k * 0.045) * TURN;
            points.push(Math.cos(angle) * 50, -14 - i * 34 + Math.sin(angle) * 13);
          }
          pen.band(points, w => 8 * Math.sin(w * Math.PI), fade(colours.body, 0.8));
          pen.band(points, w => 3 * Math.sin(w * Math.PI), colours.light);
        }
      },
    },
  }),
  might: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        rising(5, t, (i, up, strong) => {
          // Needs one entry for each object that `rising` draws. With a larger count, x would be
          // undefined.
          const x = [-36, 20, -8, 40, -22][i];
          pen.within(x, -20 - up * 110, 0, 0.6 + strong * 0.6, () => {
            pen.path('M0 -12L12 2L12 9L0 -4L-12 9L-12 2Z', fade(colours.deep, strong));
            pen.path('M0 -9L9 2L9 5L0 -5L-9 5L-9 2Z', fade(colours.light, strong));
            pen.path('M0 0L12 14L12 20L0 8L-12 20L-12 14Z', fade(colours.body, strong));
          });
        });
      },
    },
    back: {
      ...LOOP,
      scene: (pen, t) => pen.glow(0, -56, 60 + Math.sin(t * TURN) * 5, 88, fade(colours.body, 0.42)),
    },
  }),
  mending: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        rising(9, t, (i, up, strong) => {
          const x = (scatter(i + 3) - 0.5) * 84 + Math.sin((up + i) * TURN) * 5;
          // Half the thickness and half the length of a bar. The two bars form a plus sign, which
          // measures 3.4 by 10.8 at full strength and vanishes at both ends of its path.
          const [a, b] = [1.7 * strong, 5.4 * strong];
          const y = -up * 126;
          pen.poly([x - a, y - b, x + a, y - b, x + a, y + b, x - a, y + b], colours.light);
          pen.poly([x - b, y - a, x + b, y - a, x + b, y + a, x - b, y + a], colours.light);
          pen.glow(x, y, 10 * strong, 10 * strong, fade(colours.body, 0.7));
        });
      },
    },
  }),
  venom: colours => ({
    front: {
      ...LOOP,
      scene(pen, t) {
        rising(10, t, (i, up, strong) => {
          // The radius is at most 8 and falls to 0 at both ends of the path. The highlight takes
          // its size and offset from it, so it stays at the upper left of the bubble.
          const size = (3 + scatter(i) * 5) * strong;
          const x = (scatter(i + 5) - 0.5) * 82;
          pen.oval(x, -6 - up * 120, size, size, fade(colours.body, 0.85));
          pen.oval(x - size * 0.3, -6 - up * 120 - size * 0.3, size * 0.32, size * 0.32, colours.light);
        });
      },
    },
    back: { ...LOOP, scene: pen => pen.glow(0, -40, 60, 62, fade(colours.deep, 0.5)) },
  }),
  // `hold` must follow the spread to replace its value. The loop takes 36 ticks, or 1.5 seconds.
  circle: colours => ({
    front: { ...LOOP, hold: 3, scene: (pen, t) => circle(pen, t, 78, colours) },
  }),
} satisfies Record<string, Blessing>;

/**
 * Derived from the keys, so a new blessing extends the type, and a misspelt name in the table
 * below doesn't compile.
 */
export type BlessingName = keyof typeof BLESSINGS;

/**
 * The words in one string are alternatives, separated by spaces. Several effects share a picture:
 * "slow" gives the same streaks as "speed". `aura` has no entry, so this table doesn't lead to it.
 */
export const BLESSING_WORDS: readonly (readonly [words: string, blessing: BlessingName])[] = [
  ['wings', 'wings'],
  ['flags', 'flags'],
  ['halo ring circle select 环', 'circle'],
  ['shield guard armor armour defence 盾 护', 'shield'],
  ['fire burn burning flame 火 燃', 'burning'],
  ['ice freeze frozen frost 冰 冻', 'frozen'],
  ['stun dizzy daze sleep 晕 眩', 'dazed'],
  ['speed swift wind haste slow 速 风', 'swift'],
  ['power attack rage might 攻 怒', 'might'],
  ['heal regen life cure 愈', 'mending'],
  ['poison toxic venom bleed 毒', 'venom'],
];
