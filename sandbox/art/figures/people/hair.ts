import { deep, fade, lit } from '../colours';
import type { Pen } from '../Pen';

/** Loose lock of hair: position on the head, angle at rest, number and length of its links, and width. */
export type Lock = readonly [
  x: number,
  y: number,
  rest: number,
  links: number,
  length: number,
  width: number,
];

export interface HairStyle {
  /** SVG path of the hair behind the face. It fits a head that has a radius of 19 and looks to the right. */
  back: string;
  /** SVG path of the hair in front of the face, for the same head. */
  front: string;
  locks: readonly Lock[];
  /** Draws knots and ornaments behind the face. */
  behind?: (pen: Pen, hair: string, trim: string, cloth: string) => void;
  over?: (pen: Pen, hair: string, trim: string, cloth: string) => void;
}

const FULL = 'M-16 -4C-20 -20 -6 -28 8 -25C21 -22 22 -8 18 0L-1 16C-12 19 -16 8 -16 -4Z';
const CLOSE = 'M-15 -4C-18 -18 -5 -25 8 -23C20 -20 20 -8 17 0L-2 13C-12 14 -15 6 -15 -4Z';

const SWEPT =
  'M-13 8C-20 -8 -10 -25 6 -24C19 -23 23 -10 18 0C17 -6 14.5 -9.5 11.5 -11.5C11.5 -7 10 -4 7.5 -1.5C7.5 -6.5 6 -10 3.5 -12.5C2 -7 -2 -3.5 -6 -2.5C-5.5 2 -6.5 7 -10 13C-12 12 -13 10 -13 8Z';
const PARTED =
  'M-13 6C-20 -9 -9 -25 6 -24C19 -23 23 -9 17.5 4C17.5 -4 14 -10 7 -14C5 -8 -1 -3 -6 -2C-5 4 -5 12 -9 20C-13 16 -14 11 -13 6Z';
const SPIKES =
  'M-14 6C-22 -6 -20 -12 -26 -16C-19 -17 -16 -20 -18 -27C-11 -23 -7 -26 -4 -33C0 -26 6 -27 12 -31C11 -25 17 -23 24 -22C19 -17 20 -9 17.5 -1C16 -6 14 -9.5 11.5 -11C11 -6 9 -3.5 6.5 -1.5C7 -7 5 -10 3 -12C1 -6 -2 -3.5 -6 -2.5C-6 2 -7 6 -10 10C-12 10 -13 8 -14 6Z';
const FRINGE =
  'M-13 8C-20 -8 -9 -25 6 -24C20 -23 22 -9 17.5 3C17 -1 16.5 -4 16 -6C12 -4.5 1 -4 -5 -5C-5 2 -5 11 -8 17C-12 15 -14 12 -13 8Z';

const pin = (pen: Pen, x: number, y: number, turn: number, trim: string, gem: string) =>
  pen.within(x, y, turn, 1, () => {
    pen.line([-13, 0, 13, 0], 2, trim);
    pen.oval(13, 0, 3, 3, gem);
  });

const petals = (pen: Pen, x: number, y: number, size: number, colour: string) => {
  for (let i = 0; i < 5; i++)
    pen.within(x, y, i * 72, size, () => pen.oval(2.6, 0, 2.6, 1.9, i % 2 ? colour : lit(colour, 0.3)));
  pen.oval(x, y, size * 1.2, size * 1.2, '#ffe38a');
};

export const HAIR: readonly HairStyle[] = [
  {
    // Topknot with a golden ring, and a long ponytail
    back: CLOSE,
    front: SWEPT,
    locks: [
      [-9, -21, 152, 5, 10.5, 15],
      [-7, -22, 140, 4, 9, 9],
    ],
    over: (pen, hair, trim, cloth) => {
      pen.oval(-6, -27, 7.5, 6.5, deep(hair, 0.15), -30);
      pen.path('M-13 -23L-3 -29L0 -23L-10 -17.5Z', trim);
      pin(pen, -5, -24.5, -28, lit(trim, 0.3), cloth);
    },
  },
  {
    // Long loose hair with a headband
    back: FULL,
    front: PARTED,
    locks: [
      [-10, 2, 104, 5, 10, 20],
      [-13, -2, 118, 4, 10, 12],
    ],
    over: (pen, _hair, trim, cloth) => {
      pen.line([-15, -7, -4, -12, 8, -13, 18, -8], 3, cloth);
      pen.oval(9.5, -13, 2.6, 2.6, trim);
    },
  },
  {
    // Short untidy hair
    back: CLOSE,
    front: SPIKES,
    locks: [[-13, 0, 130, 3, 8, 10]],
    over: (pen, _hair, _trim, cloth) => {
      pen.line([-16, -6, -4, -11.5, 8, -12.5, 18, -8], 3.4, cloth);
    },
  },
  {
    // Two round buns with ribbons
    back: CLOSE,
    front: FRINGE,
    locks: [
      [-13, -16, 112, 4, 9, 5],
      [-10, 6, 100, 3, 9, 11],
    ],
    behind: (pen, hair) => {
      pen.oval(13, -23, 7.5, 7.5, deep(hair, 0.3));
    },
    over: (pen, hair, trim, cloth) => {
      pen.oval(-9, -23, 9, 8.5, deep(hair, 0.25));
      pen.oval(-8.3, -23.6, 7, 6.6, hair);
      pen.line([-15, -17, -9, -15.5, -3, -17], 3, cloth);
      petals(pen, -14, -14, 1.1, trim);
    },
  },
  {
    // Long smooth hair with flowers
    back: FULL,
    front: FRINGE,
    locks: [
      [-10, 0, 100, 6, 11, 22],
      [-13, 2, 108, 5, 11, 12],
    ],
    over: (pen, _hair, trim, cloth) => {
      petals(pen, -9, -13, 1.7, cloth);
      petals(pen, -13, -7, 1.1, lit(cloth, 0.4));
      pen.line([-12, -4, -13, 3], 1, trim);
      pen.oval(-13, 4.5, 1.6, 2.2, trim);
    },
  },
  {
    // High ponytail with a thin golden crown
    back: CLOSE,
    front: PARTED,
    locks: [
      [-10, -20, 140, 6, 11, 17],
      [-12, -18, 128, 5, 10, 9],
    ],
    over: (pen, _hair, trim, cloth) => {
      pen.path('M-12 -14L-15 -23L-7 -20L-4 -29L2 -21L9 -26L10 -18C3 -21 -5 -20 -12 -14Z', trim);
      pen.oval(-3, -21.5, 2, 2.4, cloth);
    },
  },
  {
    // Two ponytails, one in front of the head and one behind
    back: CLOSE,
    front: FRINGE,
    locks: [
      [-14, -13, 122, 5, 11, 14],
      [12, -16, 62, 4, 10, 10],
    ],
    over: (pen, _hair, trim, cloth) => {
      pen.path('M-14 -13L-24 -20L-21 -9Z', cloth);
      pen.path('M-14 -13L-9 -24L-4 -15Z', lit(cloth, 0.15));
      pen.oval(-14, -14, 2.8, 2.8, trim);
    },
  },
  {
    // Small knot and thin ponytail of old people
    back: CLOSE,
    front:
      'M-13 8C-20 -8 -10 -24 6 -23C19 -22 22 -10 18 -1C16 -9 11 -13 4 -13C-1 -12 -5 -8 -7 -1C-7 4 -8 8 -10 11C-12 11 -13 10 -13 8Z',
    locks: [[-9, -16, 140, 5, 10, 9]],
    over: (pen, hair, trim, cloth) => {
      pen.oval(-4, -25, 6, 5.5, deep(hair, 0.1));
      pin(pen, -4, -24, -12, trim, cloth);
    },
  },
];

/** Draws the reflection of light on smooth hair. */
export const shine = (pen: Pen, hair: string) =>
  pen.path('M-10 -13C-5 -20 8 -21 15 -14C8 -18 -2 -17.5 -10 -13Z', fade(lit(hair, 0.7), 0.55));
