/*
 * Builds the animated effects of skills from the three colours of an element. A caller picks an
 * entry of `FORCES` by name and calls it with colours, and gets a front film and, for some
 * entries, a back film that draws only the ring on the ground. Scenes keep no state between
 * frames: each picture is worked out from `t`, which the formulas treat as running from 0 to 1,
 * and from `scatter`, which is given the index of a part to vary it. Up is negative y, and the
 * ground is near y = 0. Later shapes cover earlier ones, so wide dark layers mostly come first and
 * narrow light ones last.
 */
import { fade, lit } from '../colours';
import type { Pen } from '../Pen';
import { type Film, FLAME, flare, scatter, settle } from './effect';
import type { Element } from './elements';

/**
 * A missing `back` means that nothing is drawn behind. Where both exist they have the same number
 * of frames, 12 or 14, so that the ring keeps pace with the front; change both together.
 */
type Force = (colours: Element) => { front: Film; back?: Film };

/** Runs `draw` so that the colours of overlapping lights are added up, and become white. */
const shine = (pen: Pen, draw: () => void) => pen.blend(1, 'lighter', draw);

/** Draws an arc of light, which is thickest in the middle. */
function arc(
  pen: Pen,
  rx: number,
  ry: number,
  from: number,
  to: number,
  thick: number,
  colour: string,
): void {
  // Flat list in the order x, y, x, y, which is the form that `band` takes here.
  const points: number[] = [];
  // The limit is inclusive: 12 steps give 13 points, so both end angles are part of the arc.
  for (let i = 0; i <= 12; i++) {
    // Degrees become radians here. From -74 to 74, point 6 lies at 0 degrees, which is straight to
    // the right.
    const angle = (from + ((to - from) * i) / 12) * (Math.PI / 180);
    points.push(Math.cos(angle) * rx, Math.sin(angle) * ry);
  }
  // The sine makes both ends pointed. The power 0.8 fills out the shoulders: a quarter of the way
  // along, 0.71 becomes about 0.76 of the full thickness.
  pen.band(points, t => thick * Math.sin(t * Math.PI) ** 0.8, colour);
}

/**
 * Angle, distance and size take their `scatter` values from different indexes (+0, +40, +80), so
 * that they don't depend on each other. `from` shifts all three, which gives an effect a pattern
 * of its own.
 */
function sparks(pen: Pen, count: number, t: number, reach: number, colours: Element, from = 0): void {
  for (let i = 0; i < count; i++) {
    const angle = scatter(i + from) * 360;
    const far = reach * (0.35 + scatter(i + 40 + from) * 0.65) * settle(t);
    const size = (1.4 + scatter(i + 80 + from) * 3) * (1 - t);
    // Size falls to 0 as `t` reaches 1, so sparks drop out one by one, the smallest first, instead
    // of lingering as dots.
    if (size < 0.3) continue;
    pen.within(0, 0, angle, 1, () => {
      // The spark is drawn along the x axis, and the surrounding `within` turns it. With `far` at
      // 50, the body runs from 39 to 50 and the light tip from 45 to 50, both thicker at the outer
      // end.
      pen.capsule(far * 0.78, 0, size * 0.4, far, 0, size, colours.body);
      pen.capsule(far * 0.9, 0, size * 0.2, far, 0, size * 0.6, colours.light);
    });
  }
}

/** Draws a ring of light that spreads over the ground. */
function shock(pen: Pen, t: number, reach: number, colours: Element): void {
  // The ring starts at radius 14, not 0, so that it's already visible around the feet of the
  // figure.
  const r = 14 + reach * settle(t);
  const left = 1 - t;
  // Without this, the constant 0.5 and 0.4 in the widths would leave a hairline ring at the very
  // end.
  if (left <= 0.02) return;
  // The vertical radius is 0.3 of the horizontal one, which lays the ring flat on the ground. At
  // `t` = 0.5 it's 5 wide with an opacity of 0.3.
  pen.hoop(0, 0, r, r * 0.3, 9 * left + 0.5, fade(colours.body, 0.6 * left));
  pen.hoop(0, 0, r * 0.96, r * 0.285, 3.4 * left + 0.4, fade(colours.light, 0.9 * left));
}

/**
 * Shared by `burst` and `spikes`, so a change here alters both.
 */
const GROUND: Film['shake'] = [3, '2:0:6:160'];

/** Returns the effect of a hit. */
const impact = (colours: Element, size: number): Film => ({
  frames: 6,
  hits: [1],
  sound: 'hit',
  // `size` scales everything inside the first `within`, positions as well as widths. That is how
  // `smash` gets a hit 1.7 times as large from the same drawing.
  scene(pen, t) {
    const left = 1 - t;
    pen.within(0, -66, 0, size, () => {
      shine(pen, () => pen.glow(0, 0, 46 * left + 8, 46 * left + 8, fade(colours.body, 0.8 * left)));
      // Eight rays, 45 degrees apart and turned by 14, so that none lies exactly level or upright.
      for (let i = 0; i < 8; i++)
        pen.within(0, 0, i * 45 + 14, 1, () => {
          // Odd rays are short and even rays long, which gives a star. The inner end of a ray also
          // moves outwards with `t`: halfway through, it starts at 35% of the ray's length.
          const long = (i % 2 ? 26 : 46) * (0.5 + settle(t) * 0.8);
          pen.band(
            [long * t * 0.7, 0, long * 0.6, 0, long, 0],
            w => 9 * left * Math.sin(w * Math.PI),
            colours.light,
          );
        });
      // Inside the scaled block, so the reach of 56 becomes about 95 for `smash`.
      sparks(pen, 7, t, 56, colours, 3);
    });
  },
});

/** Effects of skills. Cuts and projectiles have no sound, because the attacking figure already plays a sound. */
export const FORCES = {
  slash: colours => ({
    front: {
      frames: 8,
      hits: [2],
      scene(pen, t) {
        // The leading edge sweeps from -118 degrees towards 68. `settle` gets up to 1.5 here, so
        // it has to accept arguments above 1.
        const turned = -118 + settle(t * 1.5) * 186;
        // Holds 1 until `t` = 0.35 and then falls evenly to 0; at 0.675 it's 0.5. `Math.max`
        // prevents values above 1 during the hold.
        const left = 1 - Math.max(0, t - 0.35) / 0.65;
        pen.within(26, -76, -16, 1.22, () => {
          // The tail trails by up to 150 degrees. It lengthens until `t` is about 0.44, and later
          // `left` pulls it up to the leading edge, which closes the arc. The limit of -122 stops
          // it from reaching back behind the start of the swing.
          const tail = Math.max(-122, turned - 150 * Math.min(1, 0.3 + t * 1.6) * left);
          // The lighter arcs start 6 and 18 degrees later and have slightly larger radii, so the
          // bright part sits at the outer edge and near the front of the cut.
          arc(pen, 106, 74, tail, turned, 40 * left + 2, fade(colours.deep, 0.5 * left));
          arc(pen, 108, 75, tail + 6, turned, 28 * left + 1, fade(colours.body, 0.75 * left));
          arc(pen, 111, 77, tail + 18, turned, 12 * left + 0.6, colours.light);
        });
        pen.within(108, -58, 0, 1, () => sparks(pen, 9, t, 58, colours));
      },
    },
  }),
  stab: colours => ({
    front: {
      frames: 7,
      hits: [1],
      scene(pen, t) {
        // The square delays the fading: at half time 0.75 is left, where a straight line would
        // give 0.5.
        const left = 1 - t ** 2;
        const reach = 70 + 130 * settle(t * 1.6);
        // Only the height is scaled by `left`, so the thrust becomes thinner without losing its
        // length.
        pen.within(8, -70, 0, [1, left], () => {
          // The middle point of the bands moves from 0.5 to 0.6 and 0.7 of the reach, so the
          // lighter layers begin later and stay closer to the tip.
          pen.band(
            [10, 0, reach * 0.5, 0, reach, 0],
            w => 34 * Math.sin(w * Math.PI),
            fade(colours.deep, 0.5),
          );
          pen.band(
            [18, 0, reach * 0.6, 0, reach, 0],
            w => 22 * Math.sin(w * Math.PI),
            fade(colours.body, 0.8),
          );
          pen.band([34, 0, reach * 0.7, 0, reach + 8, 0], w => 9 * Math.sin(w * Math.PI), colours.light);
        });
        // The rings are drawn outside the squeezed block, so they stay tall while the blade thins.
        // At a reach of 200 they sit at x = 90 and x = 150.
        for (const share of [0.45, 0.75])
          pen.within(reach * share, -70, 0, 1, () =>
            pen.hoop(0, 0, 5 + 8 * t, 16 + 20 * t, 4 * left, fade(colours.light, 0.7 * left)),
          );
      },
    },
  }),
  claw: colours => ({
    front: {
      frames: 7,
      hits: [2],
      scene(pen, t) {
        const left = 1 - Math.max(0, t - 0.3) / 0.7;
        // Used as the vertical scale, so each mark is drawn out lengthwise, as if it were being
        // torn open.
        const grown = settle(t * 2.4);
        // Three marks at x = 44, 70 and 96, each 7 lower than the one before. Their width shrinks
        // to a tenth but not to 0.
        for (const i of [-1, 0, 1])
          pen.within(70 + i * 26, -66 + i * 7, 24, [left * 0.9 + 0.1, grown], () => {
            pen.path('M-12 -58C26 -34 32 24 -8 62C16 20 12 -26 -12 -58Z', fade(colours.body, 0.85 * left));
            pen.path('M-7 -46C18 -26 22 18 -5 50C12 16 9 -20 -7 -46Z', fade(colours.light, left));
          });
        pen.within(76, -60, 0, 1, () => sparks(pen, 8, t, 62, colours, 9));
      },
    },
  }),
  spark: colours => ({ front: impact(colours, 1) }),
  // The spread has to come first, because later keys win: `smash` keeps the frames and hits of
  // `impact` but replaces its sound.
  smash: colours => ({ front: { ...impact(colours, 1.7), sound: 'smash', shake: [0, '1:6:0:130'] } }),
  burst: colours => ({
    front: {
      frames: 11,
      hits: [2],
      shake: GROUND,
      sound: 'heavy_blast',
      scene(pen, t) {
        const left = 1 - t;
        pen.within(0, -52, 0, 1, () => {
          // Nine puffs, 40 degrees apart. The extra angle from `scatter` breaks up the even
          // circle.
          for (let i = 0; i < 9; i++) {
            const angle = i * 40 + scatter(i) * 30;
            const far = (18 + scatter(i + 7) * 36) * settle(t * 1.3);
            // The argument runs from 0.1 to 0.96 instead of 0 to 1, so the puffs are already past
            // the start of the curve in the first frame.
            const size = (18 + scatter(i + 3) * 14) * flare(t * 0.86 + 0.1, 0.34);
            const [x, y] = [
              Math.cos((angle * Math.PI) / 180) * far,
              Math.sin((angle * Math.PI) / 180) * far * 0.85 - t * 20,
            ];
            // Fire turns to smoke from the outside in: this layer becomes grey after `t` = 0.5,
            // the next one after 0.62.
            pen.oval(x, y, size, size, fade(t > 0.5 ? '#4a3a4f' : colours.deep, 0.82 * left + 0.1));
            pen.oval(x + 1, y - 2, size * 0.76, size * 0.76, fade(t > 0.62 ? '#6d5a68' : colours.body, left));
            // The opacity 1 - 1.5t is down to 0.1 at the limit of 0.6 and would be negative after
            // two thirds.
            if (t < 0.6) pen.oval(x + 2, y - 4, size * 0.46, size * 0.46, fade(colours.light, 1 - t * 1.5));
          }
          shine(pen, () =>
            pen.glow(0, 0, 96 * flare(t, 0.2), 96 * flare(t, 0.2), fade(colours.light, 0.9 * left), 0.12),
          );
          sparks(pen, 14, t, 108, colours);
        });
        // Outside the block that is raised by 52, because the ring belongs on the ground and not
        // at the centre of the blast.
        shock(pen, t, 104, colours);
      },
    },
  }),
  flames: colours => ({
    front: {
      frames: 12,
      hits: [3, 6, 9],
      sound: 'fire',
      scene(pen, t) {
        // A power below 1 lifts the middle values, so the fire looks strong for longer: 0.25
        // becomes about 0.44.
        const strong = flare(t, 0.3) ** 0.6;
        pen.glow(0, -56, 76 * strong, 96 * strong, fade(colours.body, 0.55 * strong));
        for (let i = 0; i < 11; i++) {
          const x = (scatter(i) - 0.5) * 92;
          // Height of a flame within its own cycle. The remainder makes it start again at the
          // bottom: an offset of 0.5 at `t` = 0.5 gives 1.8, so 0.8. The offsets keep the flames
          // out of step.
          const lick = (scatter(i + 5) + t * 2.6) % 1;
          // Flames shrink as they climb, from a factor of 1.15 to 0.4, and towards the sides, from
          // 1.25 in the middle to about 0.68 at x = 46. This gives the fire its pointed outline.
          const size =
            (2.1 + scatter(i + 9) * 2.4) * strong * (1.15 - lick * 0.75) * (1.25 - Math.abs(x) / 80);
          if (size < 0.2) continue;
          pen.within(
            x * (1 - lick * 0.4),
            -8 * size - lick * 62 * strong,
            (scatter(i + 2) - 0.5) * 26,
            [size, size * 1.3],
            () => {
              // One outline is used three times, at full size, 0.74 and 0.42. The small shifts
              // down keep the bright core near the base.
              pen.path(FLAME, fade(colours.deep, 0.85));
              pen.within(0, 2, 0, 0.74, () => pen.path(FLAME, colours.body));
              pen.within(0, 4, 0, 0.42, () => pen.path(FLAME, colours.light));
            },
          );
        }
        sparks(pen, 8, t, 100, colours, 20);
      },
    },
    back: { frames: 12, scene: (pen, t) => shock(pen, t, 80, colours) },
  }),
  crystals: colours => ({
    front: {
      frames: 12,
      hits: [3],
      sound: 'ice',
      scene(pen, t) {
        const grown = settle(t * 3.2);
        // The crystals stand unchanged until 0.72 and then fade; at 0.86, half is left.
        const left = t > 0.72 ? 1 - (t - 0.72) / 0.28 : 1;
        pen.glow(0, -40, 84 * left, 74 * left, fade(colours.body, 0.42 * left));
        for (let i = 0; i < 9; i++) {
          const x = (i - 4) * 17;
          // The middle crystal starts from a height of 62 and the outer ones from 26, before
          // `scatter` adds to it. With the tilt of 9 degrees per step, they form a fan.
          const high = (62 - Math.abs(i - 4) * 9 + scatter(i) * 26) * grown;
          pen.within(x, 4 + (i % 3) * 3, (i - 4) * 9, [0.7 + scatter(i + 3) * 0.5, 1], () =>
            pen.blend(left, 'source-over', () => {
              // The dark shape is slightly wider than the two facets on it, so its edge remains as
              // an outline. The facets meet near x = 0 and go from light to mid tone.
              pen.poly([-9, 0, -8, -high * 0.72, 0, -high, 8, -high * 0.68, 9, 0], colours.deep);
              pen.poly([-6, 0, -6, -high * 0.7, 0, -high * 0.95, 1, 0], colours.light);
              pen.poly([1, 0, 0, -high * 0.95, 6, -high * 0.66, 7, 0], colours.body);
            }),
          );
        }
        // The splinters run on their own clock, which is 0 at `t` = 0.66 and 1 at the end. They
        // start just before the crystals begin to fade.
        if (t > 0.66) pen.within(0, -40, 0, 1, () => sparks(pen, 14, (t - 0.66) / 0.34, 88, colours));
      },
    },
    back: { frames: 12, scene: (pen, t) => shock(pen, t, 84, colours) },
  }),
  strike: colours => ({
    front: {
      frames: 9,
      hits: [1, 4],
      shake: [1, '3:5:8:180'],
      sound: 'thunder',
      scene(pen, t) {
        const left = 1 - t;
        // Each pair is a bolt and its own time. The second bolt's time is negative until `t` is
        // about 0.32, so it strikes after the first.
        for (const [bolt, part] of [
          [0, t],
          [1, t * 1.7 - 0.55],
        ] as const) {
          const strong = flare(part, 0.14);
          if (strong <= 0) continue;
          const line: number[] = [];
          // Ten points from y = -248 down to about 0. The sideways spread narrows from 46 to 4.6,
          // so the bolt lands near its aim. `Math.floor` holds a shape for a fifth of the bolt's
          // time and then jumps to another, which makes it flicker instead of glide.
          for (let i = 0; i <= 9; i++)
            line.push(
              (scatter(i + bolt * 31 + Math.floor(part * 5) * 13) - 0.5) * 46 * (1 - i / 10) +
                (bolt ? 18 : -6),
              -248 + i * 27.5,
            );
          pen.line(line, 17 * strong, fade(colours.deep, 0.45));
          pen.line(line, 9 * strong, fade(colours.body, 0.9));
          pen.line(line, 3.6 * strong, '#ffffff');
          // Takes points 3 to 5 of the bolt. Even positions are x and shift by 0, 22 and 44; odd
          // ones are y and shift by 7, 21 and 35, so the branch leaves the bolt to the lower
          // right.
          const fork = line.slice(6, 12).map((value, i) => value + (i % 2 ? i * 7 : i * 11));
          pen.line(fork, 3.4 * strong, colours.body);
        }
        shine(pen, () => pen.glow(0, -10, 92 * left, 46 * left, fade(colours.light, 0.85 * left)));
        pen.within(0, -8, 0, 1, () => sparks(pen, 12, t, 86, colours));
        shock(pen, t, 92, colours);
      },
    },
  }),
  tornado: colours => ({
    front: {
      frames: 12,
      hits: [2, 5, 8],
      speed: 8,
      sound: 'wind',
      scene(pen, t) {
        const strong = flare(t, 0.2) ** 0.5;
        // Nine rings from the bottom up: the radius grows from 10 to 64 while the height goes from
        // 8 to 150, which makes a funnel.
        for (let i = 0; i < 9; i++) {
          const up = i / 8;
          const r = (10 + up * 54) * strong;
          // Two full turns during the film. The 62 degrees between neighbouring rings twist the
          // funnel.
          const turned = t * 720 + i * 62;
          pen.within(Math.sin(t * 9 + i * 0.7) * 7, -8 - up * 142, 0, 1, () => {
            // Covers 215 of 360 degrees; the gap is what makes the turning visible. The light arc
            // below stays inside this range.
            arc(
              pen,
              r,
              r * 0.27,
              turned,
              turned + 215,
              14 * strong,
              fade(i % 2 ? colours.body : colours.deep, 0.6 * strong),
            );
            arc(
              pen,
              r * 0.96,
              r * 0.25,
              turned + 40,
              turned + 190,
              5 * strong,
              fade(colours.light, 0.92 * strong),
            );
          });
        }
        for (let i = 0; i < 7; i++) {
          const angle = (t * 2.2 + scatter(i)) * Math.PI * 2;
          const up = scatter(i + 9);
          // `angle` is in radians, and the factor 57 turns it roughly into degrees for the tilt of
          // the speck.
          pen.oval(
            Math.cos(angle) * (24 + up * 56),
            -14 - up * 136,
            3.6 * strong,
            2 * strong,
            colours.light,
            angle * 57,
          );
        }
      },
    },
    back: { frames: 12, scene: (pen, t) => shock(pen, t, 70, colours) },
  }),
  spikes: colours => ({
    front: {
      frames: 12,
      hits: [2, 5],
      shake: GROUND,
      sound: 'heavy_earth',
      scene(pen, t) {
        for (let i = 0; i < 6; i++) {
          // Each spike starts 0.13 after its neighbour on the left, so they break out in a row.
          // The last one begins at `t` of about 0.34.
          const own = t * 1.9 - i * 0.13;
          // Rises quickly, stands until `own` = 1.05 and then sinks, down to 0 at 1.3.
          const grown = settle(own * 4) * (own > 1.05 ? Math.max(0, 1 - (own - 1.05) * 4) : 1);
          // This also skips the stones below, so a spike that isn't visible throws none.
          if (grown <= 0.02) continue;
          const high = (48 + scatter(i) * 44 + i * 5) * grown;
          pen.within(-64 + i * 29, 5, 6 + scatter(i + 5) * 12, 1, () => {
            pen.poly([-17, 0, -9, -high * 0.6, 2, -high, 10, -high * 0.5, 18, 0], colours.deep);
            pen.poly([-12, 0, -6, -high * 0.58, 2, -high * 0.94, 2, 0], colours.body);
            pen.poly([-12, 0, -6, -high * 0.58, -3, -high * 0.7, -5, 0], fade(colours.light, 0.8));
          });
          for (let k = 0; k < 3; k++) {
            // Capped at 1, where the size becomes 0; otherwise the radius would turn negative
            // after `own` = 0.67. The sine lifts the stones by up to 52 halfway through the
            // flight.
            const fly = Math.min(1, own * 1.5);
            const size = 5 * (1 - fly);
            pen.oval(
              -64 + i * 29 + (scatter(i * 3 + k) - 0.5) * 60 * fly,
              -8 - Math.sin(fly * Math.PI) * 52,
              size,
              size * 0.8,
              colours.deep,
            );
          }
        }
      },
    },
  }),
  pillar: colours => ({
    front: {
      frames: 12,
      hits: [3, 6],
      sound: 'light',
      scene(pen, t) {
        const strong = flare(t, 0.25) ** 0.7;
        const wide = 46 * strong;
        // Three beams inside each other, narrower and more opaque towards the middle. Each fades
        // to nothing at y = -240, so that the beam has no hard upper edge.
        for (const [share, alpha, tone] of [
          [1, 0.35, colours.deep],
          [0.74, 0.55, colours.body],
          [0.38, 0.95, colours.light],
        ] as const)
          pen.poly(
            [-wide * share, 4, wide * share * -0.86, -240, wide * share * 0.86, -240, wide * share, 4],
            {
              from: [0, 0, fade(tone, alpha * strong)],
              to: [0, -240, fade(tone, 0)],
            },
          );
        shine(pen, () => pen.glow(0, -6, 92 * strong, 34 * strong, fade(colours.light, 0.9)));
        for (let i = 0; i < 10; i++) {
          const up = (scatter(i) + t * 1.5) % 1;
          // Size reaches 0 at the top of the climb, which hides the jump back to the ground.
          const size = 3.4 * strong * (1 - up);
          const x = (scatter(i + 6) - 0.5) * 96;
          pen.poly(
            [x, -up * 190 - size * 3, x + size, -up * 190, x, -up * 190 + size * 3, x - size, -up * 190],
            colours.light,
          );
        }
      },
    },
    back: { frames: 12, scene: (pen, t) => shock(pen, t, 96, colours) },
  }),
  cloud: colours => ({
    front: {
      frames: 12,
      hold: 2,
      hits: [2, 5, 8],
      sound: 'water_poison',
      scene(pen, t) {
        const strong = flare(t, 0.3) ** 0.6;
        for (let i = 0; i < 12; i++) {
          // The cloud widens from 60% to its full width of 136 and drifts up by 14. The puffs are
          // translucent, so places where they overlap look denser.
          const x = (scatter(i) - 0.5) * 136 * (0.6 + t * 0.4);
          const y = -12 - scatter(i + 4) * 52 - t * 14;
          const size = (14 + scatter(i + 8) * 16) * strong;
          pen.oval(x, y, size, size * 0.8, fade(colours.deep, 0.42));
          pen.oval(x + 2, y - 3, size * 0.72, size * 0.56, fade(colours.body, 0.5));
        }
        for (let i = 0; i < 8; i++) {
          const up = (scatter(i + 20) + t * 1.3) % 1;
          const size = (3 + scatter(i + 3) * 5) * strong * (1 - up * 0.5);
          const x = (scatter(i + 30) - 0.5) * 110;
          pen.oval(x, -8 - up * 86, size, size, fade(colours.body, 0.9));
          // Small highlight to the upper left, which makes the disc look like a bubble.
          pen.oval(x - size * 0.3, -8 - up * 86 - size * 0.35, size * 0.34, size * 0.34, colours.light);
        }
      },
    },
  }),
  ball: colours => ({
    front: {
      frames: 12,
      hits: [1, 3, 5, 7, 9],
      speed: 32,
      scene(pen, t) {
        pen.within(20, -68, 0, 1, () => {
          // The ball flies for the first 85% of the film and bursts in the rest.
          if (t < 0.85) {
            for (let i = 0; i < 8; i++) {
              const age = i / 8;
              // The swing is multiplied by `age`, so the trail is still at the ball and waves more
              // the farther back it is.
              const y = Math.sin(t * 22 - i * 0.9) * 7 * age;
              pen.oval(
                -age * 82,
                y,
                17 * (1 - age) + 2,
                13 * (1 - age) + 1.5,
                fade(i % 2 ? colours.deep : colours.body, 0.7 * (1 - age)),
              );
            }
            shine(pen, () => pen.glow(0, 0, 46, 42, fade(colours.body, 0.75)));
            pen.oval(0, 0, 18, 17, colours.body);
            pen.oval(3, -2, 12, 11, colours.light);
            pen.oval(5, -3, 6, 6, '#ffffff');
            for (const turn of [0, 130, 250])
              pen.within(0, 0, t * 900 + turn, 1, () =>
                arc(pen, 24, 24, 0, 74, 4, fade(colours.light, 0.85)),
              );
          } else {
            const gone = (t - 0.85) / 0.15;
            pen.glow(0, 0, 60, 60, fade(colours.light, 0.9 * (1 - gone)));
            // The time goes from 0.2 to 0.9, so the sparks are already spread out when the ball
            // vanishes.
            sparks(pen, 12, 0.2 + gone * 0.7, 74, colours);
          }
        });
      },
    },
  }),
  wave: colours => ({
    front: {
      frames: 12,
      hits: [3, 6, 9],
      speed: 24,
      scene(pen, t) {
        const strong = flare(t, 0.16) ** 0.5;
        pen.within(10, -68, 0, [1, 0.7 + t * 0.4], () => {
          // Counts down so that the faint echoes, up to 51 behind, are painted first and the thick
          // crescent (`i` = 0) covers them.
          for (let i = 3; i >= 0; i--)
            pen.within(-i * 17, 0, 0, 1 - i * 0.08, () =>
              arc(
                pen,
                40,
                84,
                -74,
                74,
                (i ? 12 : 34) * strong,
                fade(colours.body, (i ? 0.3 : 0.72) * strong),
              ),
            );
          arc(pen, 43, 84, -66, 66, 20 * strong, fade(lit(colours.body, 0.4), 0.9 * strong));
          arc(pen, 46, 84, -58, 58, 8 * strong, fade('#ffffff', strong));
          for (let i = 0; i < 6; i++)
            pen.capsule(
              -60 - scatter(i) * 46,
              (i - 2.5) * 24,
              0.3,
              -18 - scatter(i + 4) * 20,
              (i - 2.5) * 22,
              1.7,
              fade(colours.light, 0.7 * strong),
            );
        });
      },
    },
  }),
  rain: colours => ({
    front: {
      frames: 14,
      hits: [4, 7, 10],
      sound: 'sword',
      shake: [4, '2:0:5:140'],
      scene(pen, t) {
        for (let i = 0; i < 8; i++) {
          const own = t * 2.2 - i * 0.13;
          // Before 0 a sword hasn't started, and at 1.2 it has faded out. The last one starts at
          // `t` of about 0.41 and is gone by 0.96.
          if (own <= 0 || own >= 1.2) continue;
          // A sword lands when `own` is about 0.42; the cap then holds it in the ground.
          const fall = Math.min(1, own * 2.4);
          const left = own > 0.8 ? Math.max(0, 1 - (own - 0.8) / 0.4) : 1;
          // 5 and 8 have no common factor, so the eight swords take eight different places, in the
          // order 0, 5, 2, 7, 4, 1, 6, 3, and don't fall neatly from left to right.
          const x = -78 + ((i * 5) % 8) * 22;
          const y = -230 * (1 - fall) + 2;
          pen.within(x - (1 - fall) * 42, y, 10, 1, () => {
            if (fall < 1) pen.band([0, -150, 0, -96, 0, -46], w => 11 * w, fade(colours.body, 0.5));
            pen.blend(left, 'source-over', () => {
              pen.poly([-5.5, -50, 5.5, -50, 4, -9, 0, 3, -4, -9], colours.body);
              pen.poly([-2.4, -50, 2.4, -50, 1.4, -8, 0, 0, -1.4, -8], colours.light);
              pen.poly([-11, -55, 11, -55, 9, -50, -9, -50], colours.deep);
              pen.poly([-2.2, -67, 2.2, -67, 2.2, -55, -2.2, -55], colours.deep);
            });
          });
          // The ring waits for the landing and has its own clock, which is near 0 at that moment.
          // The scale of 0.42 reduces the reach of 70 to about 29.
          if (fall >= 1)
            pen.within(x, 0, 0, 0.42, () => shock(pen, Math.min(1, (own - 0.4) * 1.6), 70, colours));
        }
      },
    },
  }),
  motes: colours => ({
    front: {
      frames: 14,
      hits: [4],
      sound: 'heal',
      scene(pen, t) {
        const strong = flare(t, 0.3) ** 0.6;
        pen.glow(0, -62, 64 * strong, 92 * strong, fade(colours.body, 0.36 * strong));
        for (let i = 0; i < 12; i++) {
          const up = (scatter(i) * 0.8 + t * 1.2) % 1;
          const x = Math.sin(up * 6 + i) * 12 + (scatter(i + 5) - 0.5) * 80;
          // The sine makes a mote vanish at both ends of its climb, so the return to the bottom
          // isn't seen.
          const size = (2.4 + scatter(i + 9) * 3) * strong * Math.sin(up * Math.PI);
          // Indexes 0, 3, 6 and 9 become plus signs, and the other eight become diamonds.
          if (i % 3) {
            pen.poly(
              [
                x,
                -up * 150 - size * 2.6,
                x + size,
                -up * 150,
                x,
                -up * 150 + size * 2.6,
                x - size,
                -up * 150,
              ],
              colours.light,
            );
          } else {
            // Half the thickness and half the length of an arm; the two rectangles below swap them
            // to form the cross.
            const [a, b] = [size * 0.9, size * 2.5];
            pen.poly(
              [x - a, -up * 150 - b, x + a, -up * 150 - b, x + a, -up * 150 + b, x - a, -up * 150 + b],
              colours.body,
            );
            pen.poly(
              [x - b, -up * 150 - a, x + b, -up * 150 - a, x + b, -up * 150 + a, x - b, -up * 150 + a],
              colours.body,
            );
          }
        }
      },
    },
    back: { frames: 14, scene: (pen, t) => shock(pen, t, 74, colours) },
  }),
} satisfies Record<string, Force>;

/**
 * Derived from the keys, so the rows of words below can only name effects that exist.
 */
export type ForceName = keyof typeof FORCES;

/** Words in a folder's name that choose an effect of a skill. The words of the elements follow at the end. */
export const FORCE_WORDS: readonly (readonly [words: string, force: ForceName])[] = [
  ['slash cut chop arc zhan 斩', 'slash'],
  ['stab thrust pierce ci 刺', 'stab'],
  ['claw bite rip 爪 咬', 'claw'],
  ['hit impact spark shouji 击', 'spark'],
  ['smash', 'smash'],
  ['ball orb arrow shot missile qiu jian 球 箭', 'ball'],
  ['wave qi 波 气', 'wave'],
  ['rain meteor fall yu 雨 陨', 'rain'],
  ['explosion explode burst blast bomb bao 爆', 'burst'],
  ['heal cure life 愈', 'motes'],
  ['pillar beam ray holy light guang 光', 'pillar'],
  ['fire flame flames huo 火 炎 焰', 'flames'],
  ['ice frost crystal bing 冰 霜', 'crystals'],
  ['thunder lightning bolt lei 雷 电', 'strike'],
  ['wind storm tornado feng 风', 'tornado'],
  ['earth rock spike spikes quake tu 土 石 岩', 'spikes'],
  ['poison toxic cloud smoke du 毒', 'cloud'],
];
