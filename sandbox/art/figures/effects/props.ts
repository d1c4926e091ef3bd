/*
 * Draws scenery as films: an island with a pavilion, a tower or a camp, a cart, and a still frame
 * for a portrait. The three island builders take a colour and return a scene, and `placeScene`
 * picks one of them by number; they share the helpers for flags and ground. Parts are painted from
 * back to front, so the order of the calls decides what covers what. The looping films move only
 * in ways that repeat over `t` from 0 to 1, and a new movement must do the same or the loop will
 * jump.
 */
import { deep, fade, lit } from '../colours';
import type { Pen } from '../Pen';
import type { Film } from './effect';

/**
 * Multiplying `t` by this gives a sine one full period per loop.
 */
const TURN = Math.PI * 2;
const WOOD = '#8a5a38';
const GOLD = '#e7b34f';

/**
 * `x` and `y` are the foot of the pole. A negative `long` makes the cloth fly to the left, as on
 * the cart.
 */
const flag = (pen: Pen, x: number, y: number, t: number, colour: string, long = 34) => {
  pen.capsule(x, y, 1.8, x, y - 44, 1.4, deep(WOOD, 0.2));
  const points: number[] = [];
  // The factor i / 6 is 0 at the pole and 1 at the free end, so the cloth stays attached and flaps
  // most at its tip.
  for (let i = 0; i <= 6; i++)
    points.push(x + (i / 6) * long, y - 34 + Math.sin((i / 5 - t) * TURN) * 3.2 * (i / 6));
  // The same line is drawn twice, wide and dark and then narrower, which leaves a border along the
  // cloth.
  pen.band(points, () => 19, deep(colour, 0.3));
  pen.band(points, () => 13, colour);
  pen.oval(x, y - 46, 3, 3, GOLD);
};

const roof = (pen: Pen, y: number, half: number, high: number, colour: string) => {
  // The shape is drawn for a `half` of 60 and a `high` of 30 and then scaled. The pavilion's upper
  // roof, 40 by 26, gets about 0.67 and 0.87.
  pen.within(0, y, 0, [half / 60, high / 30], () => {
    pen.path(
      'M-74 -8C-56 -6 -40 -14 -30 -30L30 -30C40 -14 56 -6 74 -8C66 2 56 4 48 4L-48 4C-56 4 -66 2 -74 -8Z',
      deep(colour, 0.38),
    );
    pen.path('M-64 -6C-50 -6 -36 -14 -27 -28L27 -28C36 -14 50 -6 64 -6C40 -2 -40 -2 -64 -6Z', {
      from: [0, -30, lit(colour, 0.25)],
      to: [0, 0, colour],
    });
    // The ribs spread from top to bottom to follow the slope: the outermost goes from x = 20.8 to
    // 39.
    for (const x of [-26, -13, 0, 13, 26]) pen.line([x * 0.8, -28, x * 1.5, -4], 1.8, deep(colour, 0.3));
    pen.path('M-32 -34L32 -34L29 -28L-29 -28Z', GOLD);
  });
};

const isle = (pen: Pen) => {
  pen.oval(0, 4, 84, 22, fade('#0d0a18', 0.4));
  pen.path('M-80 0C-70 -18 70 -18 80 0C70 18 -70 18 -80 0Z', '#5d7a4a');
  pen.path('M-72 -2C-60 -15 60 -15 72 -2C50 8 -50 8 -72 -2Z', '#84a85f');
};

const pavilion = (colour: string) => (pen: Pen, t: number) => {
  isle(pen);
  pen.path('M-46 -6L46 -6L50 4L-50 4Z', '#b9ad9a');
  pen.path('M-46 -6L46 -6L47 -2L-47 -2Z', '#ddd2bd');
  pen.path('M-36 -46L36 -46L36 -6L-36 -6Z', '#7a3a30');
  for (const x of [-33, -12, 12, 33]) pen.tube(x, -46, 3.6, x, -8, 3.6, '#c0503a');
  pen.path('M-9 -36C-9 -42 9 -42 9 -36L9 -6L-9 -6Z', '#ffd98a');
  // The opacity of the light swings between 0.35 and 0.65, once per loop.
  pen.glow(0, -22, 24, 28, fade('#ffcf70', 0.5 + 0.15 * Math.sin(t * TURN)));
  // The lower roof covers the tops of the walls and columns, and the upper storey is then set on
  // it. Moving these calls would expose the joints.
  roof(pen, -44, 60, 30, colour);
  pen.path('M-22 -86L22 -86L22 -70L-22 -70Z', '#9a4636');
  roof(pen, -84, 40, 26, colour);
  flag(pen, 44, -54, t, colour);
};

const tower = (colour: string) => (pen: Pen, t: number) => {
  isle(pen);
  pen.path('M-34 0L-26 -92L26 -92L34 0Z', '#8f8a94');
  pen.path('M-26 -4L-20 -90L10 -90L14 -4Z', '#b8b2b8');
  for (const [x, y] of [
    [-14, -24],
    [8, -40],
    [-10, -58],
    [10, -74],
    [16, -16],
  ] as const)
    pen.path(`M${x - 8} ${y}L${x + 7} ${y}L${x + 6} ${y - 8}L${x - 7} ${y - 8}Z`, '#9d97a2');
  pen.path('M-9 -2L-9 -22C-9 -32 9 -32 9 -22L9 -2Z', '#4a3036');
  pen.path(
    'M-36 -90L36 -90L36 -106L26 -106L26 -98L12 -98L12 -106L-12 -106L-12 -98L-26 -98L-26 -106L-36 -106Z',
    '#a49ea8',
  );
  for (const x of [-12, 12]) pen.path(`M${x - 4} -66L${x + 4} -66L${x + 4} -80L${x - 4} -80Z`, '#ffd98a');
  flag(pen, 0, -98, t, colour, 40);
};

const camp = (colour: string) => (pen: Pen, t: number) => {
  isle(pen);
  pen.path('M-58 2C-44 -20 -22 -52 -8 -74C8 -50 34 -20 52 2Z', deep(colour, 0.35));
  pen.path('M-50 0C-36 -22 -18 -50 -8 -69C-8 -40 -12 -18 -14 0Z', colour);
  pen.path('M-8 -69C6 -50 28 -20 44 0L10 0C6 -24 -2 -46 -8 -69Z', lit(colour, 0.16));
  pen.path('M-14 0C-12 -20 -9 -38 -8 -50C-2 -36 6 -20 10 0Z', '#3a2430');
  for (const [x, y] of [
    [-34, -20],
    [28, -20],
  ] as const)
    pen.line([x - 10, y + 14, x + 8, y + 14], 3, GOLD);
  // Two flickers per loop, between 0.88 and 1.12.
  const burn = 1 + Math.sin(t * TURN * 2) * 0.12;
  pen.glow(62, -10, 26 * burn, 24 * burn, fade('#ffb04a', 0.85));
  pen.path('M52 2L74 -4L74 2L52 -4Z', deep(WOOD, 0.3));
  // `burn` changes only the height, so the flame licks upwards while its width stays the same.
  pen.within(63, -9, 0, [0.62, 0.62 * burn], () => {
    pen.path('M0 10C-11 9 -11 -2 -3 -9C-2 -16 2 -20 5 -23C4 -14 11 -8 10 0C9 7 5 10 0 10Z', '#ff7a2a');
    pen.within(0, 3, 0, 0.6, () =>
      pen.path('M0 10C-11 9 -11 -2 -3 -9C-2 -16 2 -20 5 -23C4 -14 11 -8 10 0C9 7 5 10 0 10Z', '#ffe08a'),
    );
  });
  flag(pen, -10, -70, t, colour, 30);
};

/**
 * The position in these two lists is what the numbers given to `placeScene` select, so reordering
 * them changes existing places.
 */
const PLACES = [pavilion, tower, camp];
const BANNERS = ['#2f7d78', '#b8402f', '#35508a', '#6f3f9e', '#c98a2a'];

/**
 * Numbers beyond the lists wrap round: kind 4 is the tower and colour 7 is the third banner. Both
 * must be whole and not negative, because -1 % 3 is -1, which finds no entry.
 */
export const placeScene = (kind: number, colour: number): Film => ({
  scene: PLACES[kind % PLACES.length](BANNERS[colour % BANNERS.length]),
  frames: 8,
  hold: 3,
  loop: true,
});

/** Square frame behind the portrait of a player, with a shadow below. */
export const headStand: Film = {
  frames: 1,
  // Takes no `t`, as the single frame is still. The squares of 78, 74 and 66 leave a dark edge and
  // a gold rim around the field.
  scene(pen) {
    pen.oval(0, 36, 35, 8, fade('#0d0a18', 0.45));
    pen.path('M-39 -39L39 -39L39 39L-39 39Z', deep(GOLD, 0.45));
    pen.path('M-37 -37L37 -37L37 37L-37 37Z', GOLD);
    pen.path('M-33 -33L33 -33L33 33L-33 33Z', '#1d2638');
  },
};

/** Moving cart with a covered load and a lantern. */
export const cart = (colour: number): Film => ({
  frames: 8,
  hold: 2,
  loop: true,
  scene(pen, t) {
    const cloth = BANNERS[colour % BANNERS.length];
    // The absolute value gives two jolts per loop, and the minus sign makes both go up, by at most
    // 2.4.
    const bump = Math.abs(Math.sin(t * TURN)) * -2.4;
    pen.oval(0, 2, 76, 10, fade('#0d0a18', 0.4));
    // The centre is at -`r`, so wheels of different sizes both touch the ground at y = 0.
    const wheel = (x: number, r: number, tone: string) => {
      pen.oval(x, -r, r, r, deep(tone, 0.45));
      pen.oval(x, -r, r - 4, r - 4, '#2a1c20');
      // Four full-width lines make eight spokes, 45 degrees apart. A quarter turn per loop
      // therefore ends on the same picture as it began.
      for (let i = 0; i < 4; i++)
        pen.within(x, -r, i * 45 + t * 90, 1, () => pen.line([-r + 3, 0, r - 3, 0], 3.2, tone));
      pen.oval(x, -r, 5, 5, GOLD);
    };
    wheel(34, 19, deep(WOOD, 0.2));
    // Only the body is inside the jolting block; the wheels stay on the ground.
    pen.within(0, bump, 0, 1, () => {
      pen.tube(44, -30, 3.4, 96, -22, 2.6, WOOD);
      pen.path('M-60 -42L56 -42L50 -22L-52 -22Z', deep(WOOD, 0.3));
      pen.path('M-57 -42L54 -42L51 -33L-54 -33Z', lit(WOOD, 0.12));
      pen.path('M-54 -42C-56 -86 -30 -98 0 -98C30 -98 52 -86 50 -42Z', deep(cloth, 0.36));
      pen.path('M-48 -44C-48 -82 -26 -92 0 -92C26 -92 46 -82 45 -44Z', {
        from: [10, -94, lit(cloth, 0.24)],
        to: [-10, -44, cloth],
      });
      for (const x of [-26, 0, 26]) pen.line([x * 0.7, -91, x * 1.1, -44], 2.2, deep(cloth, 0.3));
      pen.path('M-14 -52L14 -52L14 -74L-14 -74Z', GOLD);
      pen.path('M-10 -55L10 -55L10 -71L-10 -71Z', deep(cloth, 0.5));
      pen.glow(60, -58, 24, 24, fade('#ffc060', 0.8));
      pen.capsule(60, -62, 6, 60, -54, 6, '#f0603a');
      pen.oval(60, -58, 3.6, 5, '#ffe6a0');
      flag(pen, -50, -62, t, cloth, -28);
    });
    // Drawn last so that this larger wheel covers the body, while the body covers the front wheel.
    wheel(-30, 24, WOOD);
  },
});
