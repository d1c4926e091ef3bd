import { Strand } from './bones';
import type { Key, Motion } from './motion';
import { every } from './motion';

/** What every kind of beast does, whatever its limbs are. Angles in degrees; down and clockwise count up. */
export interface BeastPose {
  x: number;
  y: number;
  rise: number;
  /** The trunk turned about its middle: below 0 it rears. */
  tilt: number;
  tall: number;
  side: number;
  head: number;
  /** How wide the jaws are open. */
  jaw: number;
  /** The striking limb: −1 drawn back, 1 struck out. */
  reach: number;
  /** Steps made, and how long they are; wings beat to the same count. */
  gait: number;
  stride: number;
  /** Feet that left the ground hang from the body. */
  loose: number;
  pain: number;
  seen: number;
  cut: number;
  dust: number;
  ring: number;
  spark: number;
  aura: number;
}

export const STILL: BeastPose = {
  x: 0,
  y: 0,
  rise: 0,
  tilt: 0,
  tall: 1,
  side: 1,
  head: 0,
  jaw: 0,
  reach: 0,
  gait: 0,
  stride: 0,
  loose: 0,
  pain: 0,
  seen: 1,
  cut: 0,
  dust: 0,
  ring: 0,
  spark: 0,
  aura: 0,
};

type Act = Motion<BeastPose>;
type Part = Partial<BeastPose>;

const BULLET = [['bullet', '0,0']] as const;
const QUAKE = [
  ['bullet', '0,0'],
  ['play_shake', '2:0:8:200'],
] as const;

const COILED: Part = { x: -12, y: 8, tilt: 4, head: -10, reach: -0.7, tall: 0.95 };
const SNAP: Part = { x: 24, y: 2, tilt: -5, head: 12, reach: 0.5, jaw: 0, tall: 1 };
const REARED: Part = { x: -8, y: -4, tilt: -34, head: 14, jaw: 0.7, reach: -1, tall: 1.05 };
const SWIPED: Part = { x: 20, y: 6, tilt: 10, head: 4, jaw: 0.5, reach: 1, cut: 1 };
const HURT: Part = { x: -10, y: 4, tilt: -10, head: -22, jaw: 0.6, pain: 1, reach: -0.3 };
const FLUNG: Part = { tilt: -36, head: -24, jaw: 0.6, pain: 1, loose: 1, reach: -0.4, y: -6 };
const FELLED: Part = { tilt: -176, y: 26, head: -14, loose: 1, pain: 1, reach: -0.2, jaw: 0.2 };

const keys = (...list: Key<BeastPose>[]) => list;

export const BEAST_MOTIONS: Readonly<Record<string, Act>> = {
  C_idle: {
    ticks: 30,
    loop: true,
    keys: keys([0, {}], [10, { y: 2, head: 2, tall: 0.985, gait: 0.33 }], [20, { y: 1, head: -2, tall: 1.005, gait: 0.67 }]),
    drawn: every(5, 30),
  },
  C_run: {
    ticks: 14,
    loop: true,
    wind: -2.4,
    keys: keys([0, { stride: 1, tilt: -5, y: -3 }], [7, { stride: 1, tilt: 5, y: 2, gait: 0.5 }]),
    drawn: every(2, 14),
  },
};
export { Strand };
