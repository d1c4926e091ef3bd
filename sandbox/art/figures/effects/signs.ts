/*
 * Builds short animations from a palette and a few sizes. Each factory returns the timing of a
 * film together with a `scene` function, which draws one complete picture for the time `t`,
 * running from 0 towards 1. Scenes keep no state between calls: positions, sizes and opacity
 * follow from `t`, the loop index and `scatter`, so pictures can be drawn in any order. Later
 * drawing covers earlier drawing, so shadows and glows come before the details. The helpers at the
 * top calculate points on closed lines, and `running` sends lights along them.
 */
import { deep, fade, lit } from '../colours';
import type { Pen } from '../Pen';
import { circle } from './blessings';
import { type Film, flare, scatter, settle } from './effect';
import type { Element } from './elements';

/**
 * A full turn in radians, for `Math.sin` and `Math.cos`. The rotation passed to `pen.within` is in
 * degrees instead, as the steps of 90 in `corners` show.
 */
const TURN = Math.PI * 2;
/**
 * Films spread this first and then set their own values. In the opposite order, the 20 frames of
 * `edging` would be reset to 12.
 */
const LOOP = { frames: 12, hold: 2, loop: true } as const;

/**
 * Four-pointed star: tips at the distance `r`, with inner corners between them at 0.2 `r` on both
 * axes. For a radius of 10 these corners are at 2, 2.
 */
const star = (pen: Pen, x: number, y: number, r: number, colour: string) => {
  const w = r * 0.2;
  // Many callers let the radius swing down to zero, and some sizes can be tiny. Such stars are
  // left out here, so callers needn't check.
  if (r > 0.3)
    pen.poly(
      [x, y - r, x + w, y - w, x + r, y, x + w, y + w, x, y + r, x - w, y + w, x - r, y, x - w, y - w],
      colour,
    );
};

/**
 * Returns 13 points as a flat list of x and y, 26 numbers, with both ends included. The 12 steps
 * are fixed, so a long or strongly bent line has to be put together from several calls.
 */
function curve(at: (t: number) => readonly [number, number], from: number, to: number): number[] {
  const points: number[] = [];
  for (let i = 0; i <= 12; i++) points.push(...at(from + ((to - from) * i) / 12));
  return points;
}

/**
 * Width of a band by the position along it, from 0 to 1. It is zero at both ends and reaches
 * `thick` in the middle, so the band has no blunt ends.
 */
const swell = (thick: number) => (t: number) => thick * Math.sin(t * Math.PI);

/** Draws a light that moves along a closed line. */
function running(
  pen: Pen,
  at: (t: number) => readonly [number, number],
  t: number,
  colours: Element,
  runners: number,
  thick: number,
): void {
  // The lights are spaced evenly, so the picture repeats as soon as each one reaches the place of
  // the next. Callers in a loop therefore divide their time by the number of runners: with 3
  // runners and `t / 3`, each light covers a third of the line.
  for (let i = 0; i < runners; i++) {
    const head = t + i / runners;
    // The more runners, the shorter each trail: 0.21 of the line for two, 0.16 for three. At the
    // start of a film the trail begins below 0, so `at` must accept values outside 0 to 1.
    const line = curve(at, head - 0.3 / runners - 0.06, head);
    pen.band(line, swell(thick * 1.9), fade(colours.body, 0.6));
    pen.band(line, swell(thick * 0.8), colours.light);
    // The band narrows to nothing at its head, so the glow is centred slightly behind it.
    pen.glow(...at(head - 0.03), thick * 2.6, thick * 2.6, fade(colours.light, 0.8));
  }
}

/**
 * Starts at the right and moves downwards first, as y grows downwards: a quarter of the way around
 * a radius of 10 is the point 0, 10.
 */
const round = (r: number) => (t: number) => [Math.cos(t * TURN) * r, Math.sin(t * TURN) * r] as const;

/**
 * Returns a function that calculates points on the edge of a square with round corners. While the function's argument
 * grows from 0 to 1, the point moves once around the square.
 */
const square = (half: number) => (t: number) => {
  // The small exponent pushes the circle out towards a square: at 45 degrees, 0.707 becomes about
  // 0.91, so the corner stays round. The sign is handled separately because a negative number with
  // a fractional exponent gives NaN. The speed isn't even: points lie close together at the
  // corners and far apart in the middle of the sides.
  const [cos, sin] = [Math.cos(t * TURN), Math.sin(t * TURN)];
  return [
    Math.sign(cos) * Math.abs(cos) ** 0.28 * half,
    Math.sign(sin) * Math.abs(sin) ** 0.28 * half,
  ] as const;
};

/**
 * Returns a function that calculates points on the edge of a panel. While the function's argument grows from 0 to 1,
 * the point moves once around the panel, at a constant speed.
 */
function panelEdge(wide: number, high: number, radius: number) {
  // Lengths of the straight parts in the order top, right, bottom, left. Both dimensions must be
  // at least twice the radius, or a length becomes negative.
  const sides = [wide, high, wide, high].map(side => side - 2 * radius);
  const bend = (radius * Math.PI) / 2;
  // Each side counts together with the corner that follows it. A panel of 310 by 92 with radius 12
  // has straight parts of 286 and 68, corners of about 18.8, and a whole edge of about 783.
  const length = 2 * (sides[0] + sides[1]) + 4 * bend;
  return (t: number): readonly [number, number] => {
    // The remainder of a negative number is negative in JavaScript, so 1 is added and the
    // remainder taken again: -0.14 becomes 0.86. The trails in `edging` need this, as they start
    // before 0.
    let left = (((t % 1) + 1) % 1) * length;
    let side = 0;
    // Subtracts whole sides until the rest lies on the current one. The limit of 3 keeps the index
    // inside the list, even if rounding leaves a tiny rest after the last side.
    while (side < 3 && left > sides[side] + bend) left -= sides[side++] + bend;
    // Calculates the point as if it was on the upper side of the panel, then rotates it to the actual side.
    const straight = sides[side];
    // Zero on the straight part; along the corner it grows to a quarter turn.
    const angle = Math.max(0, left - straight) / radius;
    const x = Math.min(left, straight) - straight / 2 + Math.sin(angle) * radius;
    // Half of the neighbouring side plus the radius is the distance from the centre. On the upper
    // side of a 310 by 92 panel this gives -34 - 12 = -46, half the height.
    const y = -sides[(side + 1) % 4] / 2 - Math.cos(angle) * radius;
    const [cos, sin] = [Math.cos((side * TURN) / 4), Math.sin((side * TURN) / 4)];
    return [x * cos - y * sin, x * sin + y * cos];
  };
}

/** Draws an egg with light in its cracks. */
function shell(pen: Pen, colours: Element, breath: number, cracked: number): void {
  // The centre lies `high` above the origin, so the egg grows upwards from its lower end and
  // doesn't leave the ground while `breath` changes.
  const [wide, high] = [62 * breath, 82 * breath];
  pen.glow(0, -high, wide * 1.7, high * 1.5, fade(colours.body, 0.45 + 0.3 * cracked));
  pen.oval(0, -high, wide, high, colours.deep);
  pen.oval(-3, -high - 3, wide * 0.9, high * 0.92, colours.body);
  pen.oval(-14, -high - 22, wide * 0.5, high * 0.5, fade(colours.light, 0.55));
  for (let i = 0; i < 5; i++) {
    const [x, y] = [(scatter(i) - 0.5) * wide * 1.2, -high + (scatter(i + 9) - 0.5) * high * 1.2];
    pen.oval(x, y, 7, 9, fade(colours.deep, 0.5));
  }
  // An intact egg ends here. Just above the limit, the calculation below already gives two points,
  // the fewest that make a line.
  if (cracked <= 0.25) return;
  const cracks = [
    -wide * 0.85,
    -high,
    -30,
    -high - 14,
    -12,
    -high + 12,
    10,
    -high - 16,
    30,
    -high + 8,
    wide * 0.85,
    -high - 6,
  ];
  // The crack has six points and grows from left to right. Multiplying after rounding keeps x and
  // y together: 0.5 shows three points, which are six numbers.
  pen.line(cracks.slice(0, 2 * Math.ceil(cracked * 6)), 5, colours.light);
}

/** Effects for buttons, icons and figures in windows. Their origin is in the centre. */
export const SIGNS = {
  halo: (colours: Element, r = 84): Film => ({
    ...LOOP,
    scene(pen, t) {
      pen.hoop(0, 0, r, r, 9, fade(colours.body, 0.34));
      pen.hoop(0, 0, r, r, 3, fade(colours.light, 0.8));
      running(pen, round(r), t / 3, colours, 3, 7);
      for (let i = 0; i < 6; i++)
        star(
          pen,
          ...round(r + 7)((i + 0.5) / 6 - t / 6),
          9 * Math.abs(Math.sin((t + i / 3) * Math.PI)),
          colours.light,
        );
    },
  }),

  frame: (colours: Element, half = 44): Film => ({
    ...LOOP,
    // The outline is made of four quarters, because a single call of `curve` has too few points
    // for four round corners. The quarters meet in the middle of the sides, where the line is
    // straight and a joint doesn't show.
    scene(pen, t) {
      pen.line(
        [0, 0.25, 0.5, 0.75].flatMap(from => curve(square(half), from, from + 0.25)),
        3,
        fade(colours.body, 0.75),
      );
      running(pen, square(half), t / 2, colours, 2, 6);
    },
  }),

  /** Two lights that move around a panel without covering its text. */
  edging: (colours: Element, wide: number, high: number): Film => ({
    ...LOOP,
    frames: 20,
    scene(pen, t) {
      const edge = panelEdge(wide, high, 12);
      // Like `curve`, but with a chosen number of steps. At 200 steps around a 310 by 92 panel,
      // points are about 4 units apart, close enough for the small corners.
      const trace = (from: number, to: number, steps: number) =>
        Array.from({ length: steps + 1 }, (_, i) => edge(from + ((to - from) * i) / steps)).flat();
      const whole = trace(0, 1, 200);
      pen.line(whole, 8, fade(colours.body, 0.2 + 0.1 * Math.sin(t * TURN)));
      pen.line(whole, 2.5, colours.body);
      // Two heads, half the edge apart. Each moves half the way during the film, so they have
      // changed places when it starts again.
      for (const head of [t / 2, t / 2 + 0.5]) {
        // The width grows from 0 at the end of the trail to 6 at the head, unlike the trails of
        // `running`, which are widest in the middle.
        pen.band(trace(head - 0.14, head, 36), w => 6 * w, colours.light);
        pen.glow(...edge(head), 15, 15, fade(colours.light, 0.9));
        star(pen, ...edge(head), 10, '#ffffff');
      }
    },
  }),

  /** Light below a floating icon, with a few rising sparks. */
  pool: (colours: Element, r = 52): Film => ({
    ...LOOP,
    frames: 16,
    hold: 3,
    scene(pen, t) {
      const breath = Math.sin(t * TURN);
      pen.glow(0, -r * 0.8, r * 1.25, r * 1.25, fade(colours.body, 0.5 + 0.12 * breath), 0.5);
      pen.glow(0, 0, r * 1.2, r * 0.3, fade(colours.light, 0.75));
      for (let i = 0; i < 4; i++) {
        // The sparks are a quarter of the way apart and start again at the bottom when they reach
        // 1. Their size is a sine that is zero at both ends, so the jump isn't visible.
        const up = (i / 4 + t) % 1;
        const x = (i % 2 ? 1 : -1) * r * (0.95 + 0.15 * scatter(i));
        star(pen, x, -up * r * 1.6, 8 * Math.sin(up * Math.PI), colours.light);
      }
    },
  }),

  /** Reflection that moves over a button. A pause follows. */
  gleam: (colours: Element, wide = 250, high = 70): Film => ({
    frames: 16,
    hold: 2,
    loop: true,
    scene(pen, t) {
      // The reflection crosses in the first 59 % of the film and then waits beyond the right edge,
      // which makes the pause. For a width of 250 it goes from -187.5 to 187.5. Below a width of
      // about 188, part of the broadest strip would still be on the button during the pause.
      const x = -wide * 0.75 + Math.min(1, t * 1.7) * wide * 1.5;
      // Cuts the strips off at the sides of the button. A strip that is completely outside gets
      // four corners with the same x and so has no area.
      const within = (value: number) => Math.max(-wide / 2, Math.min(wide / 2, value));
      for (const [broad, alpha] of [
        [46, 0.28],
        [26, 0.42],
        [8, 0.8],
      ] as const) {
        const [a, b] = [x - broad / 2, x + broad / 2];
        pen.poly(
          [
            within(a + 24),
            -high / 2,
            within(b + 24),
            -high / 2,
            within(b - 24),
            high / 2,
            within(a - 24),
            high / 2,
          ],
          fade(colours.light, alpha),
        );
      }
    },
  }),

  /** Hand that taps the place it points at. */
  hand: (colours: Element): Film => ({
    frames: 10,
    hold: 2,
    loop: true,
    scene(pen, t) {
      const press = Math.max(0, Math.sin(t * TURN));
      // The ring starts at `t` = 0.28, just after the hand is pressed furthest at 0.25. Its
      // opacity falls to zero as it reaches its full size, which hides the restart.
      const wave = (t + 0.72) % 1;
      pen.hoop(0, 0, 10 + wave * 40, 10 + wave * 40, 5 * (1 - wave) + 0.3, fade(colours.light, 1 - wave));
      // When pressed, the hand moves from 17, 19 to 4, 4 and shrinks from 1.1 to 1.04, so the
      // fingertip approaches the origin.
      pen.within(4 + (1 - press) * 13, 4 + (1 - press) * 15, -38, 1.1 - press * 0.06, () => {
        const skin = '#ffe9cf';
        const edge = '#7a3f22';
        pen.path(
          'M-15 44C-20 34 -22 26 -17 22C-13 20 -10 24 -8 27L-8 2C-8 -6 5 -6 5 2L5 18C9 14 15 16 15 21C20 19 24 22 24 27C29 26 31 30 30 35C29 46 27 52 22 60L-4 60C-8 54 -12 50 -15 44Z',
          skin,
          edge,
          3,
        );
        pen.line([5, 18, 5, 30], 1.8, edge);
        pen.line([15, 22, 15, 32], 1.8, edge);
        pen.line([24, 28, 24, 35], 1.6, edge);
        pen.path('M-8 57L26 57L27 73L-9 73Z', '#c0392f', edge, 3);
        pen.path('M-8 59L26 59L26 64L-8 64Z', '#f5cf6a');
      });
    },
  }),

  /** Corners of a frame, which move towards the highlighted control. */
  corners: (colours: Element): Film => ({
    ...LOOP,
    scene(pen, t) {
      const out = 58 + Math.sin(t * TURN) * 8;
      // Draws the lower right corner four times, rotated by quarter turns. All four therefore move
      // in and out together, between 50 and 66 from the centre.
      for (const turn of [0, 90, 180, 270])
        pen.within(0, 0, turn, 1, () => {
          pen.line([out, out - 26, out, out, out - 26, out], 9, fade(colours.deep, 0.75));
          pen.line([out, out - 26, out, out, out - 26, out], 4, colours.light);
        });
    },
  }),

  /**
   * Text that appears large and shrinks to its final size. `excess` is the additional size at the start: 1 means twice
   * the final size. With `stays`, the text doesn't fade out.
   */
  banner: (text: string, colours: Element, stays = false, excess = 1.3): Film => ({
    frames: 18,
    hold: 2,
    scene(pen, t) {
      // The text lands at `t` = 0.2, when this reaches 1. Unless it stays, it begins to vanish at
      // 0.8.
      const hit = Math.min(1, t * 5);
      const gone = stays ? 0 : Math.max(0, (t - 0.8) / 0.2);
      const size = 76;
      // Spreading the text counts whole characters, even those that take two UTF-16 units. Two
      // characters give a half width of about 134.
      const half = [...text].length * size * 0.62 + 40;
      const ink = settle(t * 3) * half;
      pen.within(0, 0, -3, [1, 1 - gone * 0.7], () => {
        pen.band(
          [-ink, 5, -ink * 0.5, -2, 0, 4, ink * 0.5, 0, ink, -4],
          w => 78 * Math.sin(w * Math.PI) ** 0.45,
          fade('#140c1e', 0.72 * (1 - gone)),
        );
        pen.line([-ink * 0.92, -37, ink * 0.9, -41], 2.4, fade(colours.body, 1 - gone));
        pen.line([-ink * 0.9, 41, ink * 0.92, 36], 2.4, fade(colours.body, 1 - gone));
      });
      if (hit >= 1) {
        // Zero at the moment the text lands and 1 at about `t` = 0.53, when the ring has faded
        // out. The stars use 0.7 of this speed and last until about 0.68.
        const ring = (t - 0.2) * 3;
        if (ring < 1)
          pen.hoop(
            0,
            0,
            half * (0.4 + ring),
            40 + ring * 70,
            9 * (1 - ring) + 0.3,
            fade(colours.light, 0.8 * (1 - ring)),
          );
        for (let i = 0; i < 14; i++) {
          const own = Math.min(1, ring * 0.7);
          star(
            pen,
            (scatter(i) - 0.5) * half * 2.3 * settle(own + 0.2),
            (scatter(i + 5) - 0.5) * 130 * settle(own + 0.2),
            13 * (1 - own) * scatter(i + 9),
            colours.light,
          );
        }
      }
      // Squaring makes the text shrink slowly at first and fastest just before it lands. With an
      // excess of 1.3 the scale is 2.3 at the start, about 1.98 halfway and 1 on landing. While
      // the text vanishes, it grows again to 1.3.
      const scale = (1 + excess * (1 - hit ** 2)) * (1 + gone * 0.3);
      pen.within(0, 0, 0, scale, () =>
        pen.words(
          text,
          0,
          0,
          size,
          {
            from: [0, -36, fade('#fffbe3', (hit * 0.8 + 0.2) * (1 - gone))],
            to: [0, 36, fade(colours.body, (hit * 0.8 + 0.2) * (1 - gone))],
          },
          fade(deep(colours.deep, 0.6), 1 - gone),
        ),
      );
    },
  }),

  /** Text that doesn't disappear. A reflection moves over it regularly. */
  motto: (text: string, colours: Element): Film => ({
    ...LOOP,
    frames: 10,
    hold: 3,
    scene(pen, t) {
      const size = 76;
      // Size, half width, tilt and ink are the same as in `banner`, so that an appearing text and
      // its lasting version match. Change them in both places.
      const half = [...text].length * size * 0.62 + 40;
      pen.within(0, 0, -3, 1, () => {
        pen.band(
          [-half, 5, -half * 0.5, -2, 0, 4, half * 0.5, 0, half, -4],
          w => 78 * Math.sin(w * Math.PI) ** 0.45,
          fade('#140c1e', 0.72),
        );
        pen.line([-half * 0.92, -37, half * 0.9, -41], 2.4, colours.body);
        pen.line([-half * 0.9, 41, half * 0.92, 36], 2.4, colours.body);
      });
      pen.words(
        text,
        0,
        0,
        size,
        { from: [0, -36, '#fffbe3'], to: [0, 36, colours.body] },
        deep(colours.deep, 0.6),
      );
      // The sine is negative for half of the film, so each star is hidden for that time. The shift
      // by `i / 7` makes them twinkle one after the other.
      for (let i = 0; i < 7; i++)
        star(
          pen,
          (scatter(i) - 0.5) * half * 1.8,
          (scatter(i + 5) - 0.5) * 96,
          13 * Math.max(0, Math.sin((t + i / 7) * TURN)),
          '#ffffff',
        );
    },
  }),

  /** Ring, rays and stars after an upgrade. */
  flash: (colours: Element, r = 74): Film => ({
    frames: 12,
    hits: [5],
    scene(pen, t) {
      const left = 1 - t;
      const strong = flare(t, 0.25);
      // The blend mode `lighter` adds colours, so the glow brightens what is below it instead of
      // covering it.
      pen.blend(1, 'lighter', () =>
        pen.glow(0, 0, r * 1.25 * strong, r * 1.25 * strong, fade(colours.light, 0.85 * strong), 0.1),
      );
      for (let i = 0; i < 10; i++)
        pen.within(0, 0, i * 36 + t * 40, 1, () =>
          pen.band(
            [r * 0.2, 0, r * 0.7 * settle(t * 2), 0, r * 1.3 * settle(t * 2) + 1, 0],
            w => 9 * left * Math.sin(w * Math.PI),
            fade(colours.light, 0.8 * left),
          ),
        );
      pen.hoop(0, 0, r * (0.3 + settle(t)), r * (0.3 + settle(t)), 9 * left + 0.3, fade(colours.body, left));
      for (let i = 0; i < 12; i++) {
        const angle = scatter(i) * TURN;
        // Stars slow down on their way out as `settle` levels off. The term `t * t * 22` below
        // pulls them down faster and faster, like falling sparks.
        const far = r * (0.5 + scatter(i + 4)) * settle(t);
        star(
          pen,
          Math.cos(angle) * far,
          Math.sin(angle) * far + t * t * 22,
          14 * left * (0.4 + scatter(i + 8) * 0.6),
          colours.light,
        );
      }
    },
  }),

  /** Slowly rotating rays behind an item or a figure. */
  rays: (colours: Element, r = 190): Film => ({
    ...LOOP,
    frames: 8,
    hold: 3,
    scene(pen, t) {
      pen.glow(0, 0, r * 0.8, r * 0.8, fade(colours.body, 0.5));
      for (let i = 0; i < 14; i++) {
        const far = r * (i % 2 ? 1 : 0.78);
        // Long and short rays alternate, so the wheel looks the same only after two steps. Turning
        // by `t * 2` steps closes the loop; a single step would swap long and short rays.
        pen.within(0, 0, (360 / 14) * (i + t * 2), 1, () =>
          pen.poly([10, -3, far, -far * 0.08, far, far * 0.08, 10, 3], {
            from: [10, 0, fade(colours.light, 0.62)],
            to: [far, 0, fade(colours.body, 0)],
          }),
        );
      }
    },
  }),

  /** Bright platform below a figure. */
  stand: (colours: Element, r = 130): Film => ({
    ...LOOP,
    scene(pen, t) {
      circle(pen, t, r, colours, 2);
      for (let i = 0; i < 12; i++) {
        const angle = (i / 12 + t / 12) * TURN;
        // The vertical radius is about a third of the horizontal one, which makes the circle of
        // light beams look like it lies on the ground.
        const [x, y] = [Math.cos(angle) * r * 0.9, Math.sin(angle) * r * 0.29];
        const high = 40 + 34 * Math.sin((t + i / 4) * TURN);
        pen.poly([x - 3, y, x - 2, y - high, x + 2, y - high, x + 3, y], {
          from: [0, y, fade(colours.light, 0.6)],
          to: [0, y - high, fade(colours.body, 0)],
        });
      }
      for (let i = 0; i < 8; i++) {
        const up = (scatter(i) + t) % 1;
        star(pen, (scatter(i + 3) - 0.5) * r * 1.7, -up * 130, 8 * Math.sin(up * Math.PI), colours.light);
      }
    },
  }),

  portal: (colours: Element, r = 82): Film => ({
    ...LOOP,
    scene(pen, t) {
      // Everything inside is drawn round and squeezed to 74 % of its width, which gives an upright
      // oval.
      pen.within(0, 0, 0, [0.74, 1], () => {
        pen.glow(0, 0, r * 1.35, r * 1.35, fade(colours.body, 0.7), 0.3);
        pen.oval(0, 0, r * 0.92, r * 0.92, deep(colours.deep, 0.5));
        // Each arm winds inwards by about three quarters of a turn. During the film the arms
        // rotate by a fifth of a turn, so each ends where its neighbour began.
        for (let i = 0; i < 5; i++) {
          const arm = curve(
            w => [
              Math.cos((w * 0.8 + i / 5 - t / 5) * TURN) * r * 0.9 * (1 - w),
              Math.sin((w * 0.8 + i / 5 - t / 5) * TURN) * r * 0.9 * (1 - w),
            ],
            0,
            0.94,
          );
          pen.band(arm, w => 17 * (1 - w), fade(colours.body, 0.85));
          pen.band(arm, w => 6 * (1 - w), colours.light);
        }
        pen.hoop(0, 0, r * 0.95, r * 0.95, 8, colours.body);
        pen.hoop(0, 0, r * 0.95, r * 0.95, 2.6, colours.light);
      });
    },
  }),

  orb: (colours: Element, r = 22): Film => ({
    ...LOOP,
    scene(pen, t) {
      const beat = 1 + Math.sin(t * TURN) * 0.1;
      pen.glow(0, 0, r * 2.1 * beat, r * 2.1 * beat, fade(colours.body, 0.8));
      pen.oval(0, 0, r * beat * 0.8, r * beat * 0.8, colours.body);
      pen.oval(-r * 0.12, -r * 0.16, r * 0.5, r * 0.5, colours.light);
      // The radius of this path doesn't follow the beat. The body grows to 0.88 `r` at most, so it
      // stays inside the path at 1.05 `r`.
      running(pen, round(r * 1.05), t / 2, colours, 2, 4);
    },
  }),

  /** Egg that grows and shrinks slightly. */
  egg: (colours: Element): Film => ({
    ...LOOP,
    scene: (pen, t) => shell(pen, colours, 1 + Math.sin(t * TURN) * 0.03, 0),
  }),

  /** Egg that trembles, cracks and bursts. */
  hatching: (colours: Element): Film => ({
    frames: 18,
    hold: 2,
    hits: [11],
    scene(pen, t) {
      // Stays 0 until `t` = 0.6 and then grows to 1. The whole scene depends on it: at 0 the shell
      // is drawn, above 0 the pieces.
      const burst = Math.max(0, (t - 0.6) / 0.4);
      // Nine swings per film, whose strength grows until `t` = 0.5.
      const shake = Math.sin(t * TURN * 9) * 7 * Math.min(1, t * 2);
      // The last argument goes from 0 to 1 before the burst. Cracks appear when it passes 0.25, at
      // `t` = 0.15.
      if (!burst) pen.within(shake, 0, shake / 3, 1, () => shell(pen, colours, 1, t / 0.6));
      pen.blend(1, 'lighter', () => {
        const r = 60 + 85 * settle(burst);
        // Rises with the time up to 0.6, jumps to almost 1 at the burst and then fades to 0.
        const strength = burst ? 1 - burst : t;
        pen.glow(0, -70, r, r, fade(colours.light, 0.9 * strength), 0.2);
      });
      for (let i = 0; burst && i < 14; i++) {
        const angle = scatter(i) * TURN;
        const far = 40 + 95 * settle(burst) * (0.5 + scatter(i + 5) / 2);
        pen.within(
          Math.cos(angle) * far,
          Math.sin(angle) * far - 70 + burst * 60,
          360 * (scatter(i) + burst),
          1,
          () => pen.poly([-12, 8, 0, -12, 13, 6], fade(colours.body, 1 - burst)),
        );
      }
    },
  }),

  /** Liquid with a moving surface. The origin is at the surface. */
  surface: (colours: Element, wide = 96): Film => ({
    ...LOOP,
    scene(pen, t) {
      for (const [shift, tone] of [
        [0.4, fade(colours.deep, 0.8)],
        [0, colours.body],
      ] as const) {
        // One and a half waves fit across the width. The time shifts them by exactly one wave, so
        // the loop has no seam. The darker layer comes first and runs 0.4 of a wave ahead.
        const top = curve(w => [(w - 0.5) * wide, Math.sin((w * 1.5 + t + shift) * TURN) * 4 + 2], 0, 1);
        pen.poly([...top, wide / 2, wide, -wide / 2, wide], tone);
        // A shift of 0 marks the front layer, and only that one gets a bright edge.
        if (!shift) pen.line(top, 2.2, colours.light);
      }
    },
  }),

  /** Coins that jump up and disappear. */
  coins: (colours: Element): Film => ({
    frames: 14,
    scene(pen, t) {
      for (let i = 0; i < 9; i++) {
        // Each coin starts a little after the one before. The first is in the air until `t` =
        // 0.71, the last from 0.26 to 0.97, so no coin is left at the end.
        const own = Math.max(0, Math.min(1, t * 1.4 - i * 0.045));
        if (own <= 0 || own >= 1) continue;
        const x = (scatter(i) - 0.5) * 150 * own;
        const y = -Math.sin(own * Math.PI) * (44 + scatter(i + 3) * 50);
        // Narrows and widens the coin as if it were spinning. The constants added to the widths
        // below keep a thin edge visible when this is 0.
        const flat = Math.abs(Math.cos(own * 9 + i));
        pen.oval(x, y, 11 * flat + 1.4, 11, colours.deep);
        pen.oval(x, y, 8.4 * flat + 0.6, 8.4, colours.body);
        pen.oval(x - 1, y - 2, 4 * flat, 4, colours.light);
      }
      pen.glow(0, 0, 70 * flare(t), 34 * flare(t), fade(colours.light, 0.7));
    },
  }),

  packet: (colours: Element): Film => ({
    ...LOOP,
    scene(pen, t) {
      pen.glow(0, 0, 92, 92, fade(colours.body, 0.55));
      // The tilt swings twice while the packet moves up and down once. Both are zero at the start
      // and end of the film.
      pen.within(0, Math.sin(t * TURN) * -5, Math.sin(t * TURN * 2) * 5, 1, () => {
        pen.path('M-38 -52C-38 -57 38 -57 38 -52L38 52C38 57 -38 57 -38 52Z', '#a01c22');
        pen.path('M-34 -50L34 -50L34 50L-34 50Z', { from: [0, -50, '#f0584a'], to: [0, 50, '#c22a2a'] });
        pen.path('M-34 -50L34 -50L34 -18C14 2 -14 2 -34 -18Z', '#d83a34', '#f5cf6a', 2.4);
        pen.oval(0, -6, 16, 16, '#c98a2a');
        pen.oval(0, -7, 13, 13, '#ffe08a');
        pen.words('福', 0, -7, 19, '#b8322a', '#ffe08a');
      });
      for (let i = 0; i < 6; i++)
        star(
          pen,
          (scatter(i) - 0.5) * 130,
          (scatter(i + 7) - 0.5) * 140,
          12 * Math.max(0, Math.sin((t + i / 6) * TURN)),
          colours.light,
        );
    },
  }),

  die: (colours: Element): Film => ({
    frames: 14,
    scene(pen, t) {
      // Three full turns, so the die ends upright.
      const roll = t * 1080;
      // The die touches the ground at `t` = 0.4 and 0.8. The factor `1 - t` makes each jump lower
      // and is what brings the die down at the end, where the sine alone would be at its highest.
      pen.within(0, -Math.abs(Math.sin(t * Math.PI * 2.5)) * 46 * (1 - t), roll, 1, () => {
        pen.path(
          'M-30 -25C-30 -30 -25 -30 -25 -30L25 -30C30 -30 30 -25 30 -25L30 25C30 30 25 30 25 30L-25 30C-30 30 -30 25 -30 25Z',
          '#fff6e6',
          '#8a5a3a',
          3,
        );
        const dots = [
          [[0, 0]],
          [
            [-12, -12],
            [12, 12],
          ],
          [
            [-13, -13],
            [0, 0],
            [13, 13],
          ],
          [
            [-12, -12],
            [12, -12],
            [-12, 12],
            [12, 12],
          ],
        ][Math.floor(t * 9) % 4];
        // The faces with one to four dots follow each other, nine changes per film: at `t` = 0.5,
        // 4.5 is rounded down to 4, and 4 % 4 selects the single dot, which has its own colour.
        for (const [x, y] of dots) pen.oval(x, y, 6, 6, dots.length === 1 ? colours.deep : '#3a2430');
      });
    },
  }),

  /** Lever of a slot machine, at rest or being pulled. */
  lever: (colours: Element, pulled: boolean): Film => ({
    frames: pulled ? 12 : 6,
    hold: pulled ? 1 : 4,
    loop: !pulled,
    scene(pen, t) {
      // The pulled lever is furthest down, at 128 degrees, at `t` = 0.45. It is back at 0.91 and
      // then stands still. At rest it only sways by 2 degrees.
      const turn = pulled ? Math.sin(Math.min(1, t * 1.1) * Math.PI) * 128 : Math.sin(t * TURN) * 2;
      pen.oval(0, 0, 21, 21, '#6d4a2a');
      pen.oval(0, 0, 15, 15, '#e7b34f');
      pen.within(0, 0, turn, 1, () => {
        pen.capsule(0, 0, 7, 0, -82, 5, '#8a93a8');
        pen.capsule(-1.5, 0, 3, -1.5, -82, 2, '#e6ecf6');
        pen.oval(0, -94, 19, 19, colours.deep);
        pen.oval(1, -96, 15, 15, colours.body);
        pen.oval(-5, -102, 5, 4, colours.light);
      });
    },
  }),

  /**
   * Name of a skill. It appears at the left edge of the screen, where it covers neither the boss's health bar nor the
   * current task.
   */
  callout: (text: string, colours: Element): Film => ({
    frames: 16,
    hold: 2,
    scene(pen, t) {
      const come = settle(t * 4);
      const gone = Math.max(0, (t - 0.8) / 0.2);
      const wide = [...text].length * 62 + 90;
      // Comes in from the left by its whole width and leaves the same way. For two characters that
      // is 214 units.
      pen.within(-wide * (1 - come) - wide * gone, 200, -4, 1, () => {
        // The shifted width function gives the ink a broad left end and a pointed right end.
        // `Math.min` stops the sine at half a turn; beyond it the sine is negative, and the
        // fractional exponent would give NaN.
        pen.band(
          [-30, 4, wide * 0.4, -2, wide * 0.8, 2, wide + 30, -6],
          w => 84 * Math.sin(Math.min(1, w + 0.18) * Math.PI) ** 0.4,
          fade('#140c1e', 0.75),
        );
        pen.poly([0, -38, wide * 0.96, -43, wide * 0.9, -39, 0, -34], colours.body);
        pen.poly([0, 38, wide * 0.86, 34, wide * 0.8, 38, 0, 42], colours.body);
        pen.words(
          text,
          wide / 2 + 6,
          0,
          60,
          { from: [0, -30, '#fffbe3'], to: [0, 30, colours.body] },
          deep(colours.deep, 0.6),
        );
        for (let i = 0; i < 6; i++)
          star(
            pen,
            wide * scatter(i + 2),
            (scatter(i) - 0.5) * 90,
            14 * Math.max(0, Math.sin((t * 2 + i / 6) * TURN)),
            colours.light,
          );
      });
    },
  }),

  /**
   * Title above a figure's head. It shows an emblem if `text` is empty. The origin of the coordinates is at the bottom.
   */
  title: (text: string, colours: Element, rank: number): Film => ({
    ...LOOP,
    scene(pen, t) {
      // The plate grows by 12 on each side per character. Up to two characters, and for the
      // emblem, the minimum of 44 applies.
      const half = Math.max(44, [...text].length * 12 + 18);
      pen.glow(0, -20, half * 1.3, 34, fade(colours.body, 0.5 + 0.14 * Math.sin(t * TURN)));
      // A horizontal scale of -1 mirrors the ornament, so both sides share the same paths.
      for (const side of [-1, 1])
        pen.within(half * side, -20, 0, [side, 1], () => {
          // Two to four layers, repeating every three ranks: rank 5 gives 2 + 2 = 4, rank 6 gives
          // 2 again.
          for (let i = 0; i < 2 + (rank % 3); i++)
            pen.within(0, 4 - i * 5, -i * 17 + Math.sin(t * TURN) * 2, 1, () => {
              pen.path('M-6 -4C8 -9 22 -8 32 -14C28 -2 14 6 -6 5Z', deep(colours.deep, 0.2));
              pen.path('M-4 -3C8 -7 20 -7 28 -11C24 -2 12 3 -4 3Z', i % 2 ? colours.light : colours.body);
            });
        });
      pen.poly(
        [-half, -20, -half + 12, -36, half - 12, -36, half, -20, half - 12, -4, -half + 12, -4],
        colours.body,
      );
      pen.poly(
        [-half + 4, -20, -half + 14, -33, half - 14, -33, half - 4, -20, half - 14, -7, -half + 14, -7],
        { from: [0, -33, deep(colours.deep, 0.35)], to: [0, -7, deep(colours.deep, 0.7)] },
      );
      if (text)
        pen.words(
          text,
          0,
          -20,
          22,
          { from: [0, -31, '#fffbe3'], to: [0, -9, colours.light] },
          deep(colours.deep, 0.8),
        );
      else for (const x of [-17, 0, 17]) star(pen, x, -20, x ? 8 : 12, colours.light);
      // The reflection goes on to 1.6 times the half width but is drawn only while it is on the
      // plate. The rest of the film is a pause.
      const x = -half + half * 2.6 * t;
      if (x < half - 14) pen.poly([x, -33, x + 7, -33, x - 1, -7, x - 8, -7], fade('#ffffff', 0.5));
    },
  }),

  /** Light above a valuable item on the ground. */
  beam: (colours: Element): Film => ({
    ...LOOP,
    scene(pen, t) {
      const wide = 24 + Math.sin(t * TURN) * 3;
      // The broad beam in the body colour comes first, then a narrower, lighter core at 45 % of
      // its width.
      for (const share of [1, 0.45])
        pen.poly([-wide * share, 0, -wide * share * 0.6, -170, wide * share * 0.6, -170, wide * share, 0], {
          from: [0, 0, fade(share < 1 ? colours.light : colours.body, 0.8)],
          to: [0, -170, fade(colours.body, 0)],
        });
      pen.glow(0, 0, 52, 17, fade(colours.light, 0.8));
      for (let i = 0; i < 6; i++) {
        // The sparks are spaced evenly in time. They have shrunk to nothing at both ends of their
        // way, so their return to the ground can't be seen.
        const up = (i / 6 + t) % 1;
        star(pen, (scatter(i) - 0.5) * 46, -up * 140, 7 * Math.sin(up * Math.PI), lit(colours.light, 0.5));
      }
    },
  }),
};
