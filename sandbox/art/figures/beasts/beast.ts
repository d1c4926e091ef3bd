/*
 * Turns the description of one kind of beast into a rig and holds the motions that beasts share. A
 * motion's keys name partial poses at tick numbers, mostly built by spreading a few named poses
 * and overriding single values. For each pose, the rig asks the kind for its hanging parts and
 * then has it paint the body, with orbs behind and in front. Both steps first pass the pose
 * through the same correction for upright beasts, so the hanging parts and the body agree. Claw
 * trails are drawn after the body, and the fading of the whole picture comes last.
 */
import { fade, lit } from '../colours';
import { FLAME } from '../effects/effect';
import { type Air, CALM_AIR, inAir } from '../motion/air';
import { type Point, towards } from '../motion/bones';
import type { Rig } from '../motion/figure';
import { every, type Key, type Motion } from '../motion/motion';
import type { Pen } from '../Pen';

/** Pose of a beast. All kinds of bodies use the same values. Angles are in degrees, and increase clockwise. */
export interface BeastPose extends Air {
  /**
   * Shifts the torso, the mouth, the orbs and the claw trails sideways. Positive values go
   * forwards, to the side where the claw trails appear.
   */
  x: number;
  /**
   * Grows downwards, so 8 lowers the torso. Height in the air is held separately in `rise`, which
   * counts upwards.
   */
  y: number;
  /** Rotation of the torso around its centre. The value is negative if the beast raises its front legs. */
  tilt: number;
  /**
   * The motions below use values from −30, when thrown up by a hit, to 20, when bent over by one.
   */
  head: number;
  /** Opening of the jaws, from 0 to 1. */
  jaw: number;
  /** Position of the limb that strikes. −1: drawn back, 1: stretched out. */
  reach: number;
  /** Length of the beast's steps. */
  stride: number;
  /** 0: the feet stand on the ground. 1: the feet hang from the body. */
  loose: number;
  /**
   * The poses below set this to 1 while the beast is hit, thrown or lying down, and otherwise
   * leave it out.
   */
  pain: number;
  /** Strength of the light that the claws leave behind them, from 0 to 1. */
  cut: number;
}

/**
 * The rest pose of the rig. CALM_AIR supplies the values that come from `Air`, so that the object
 * is a complete pose.
 */
export const STILL: BeastPose = {
  ...CALM_AIR,
  x: 0,
  y: 0,
  tilt: 0,
  head: 0,
  jaw: 0,
  reach: 0,
  stride: 0,
  loose: 0,
  pain: 0,
  cut: 0,
};

/** Kind of beast. It is drawn around the point between its feet, and is about 100 pixels high. */
export interface Beast<H> {
  /** Total height of the beast. */
  high: number;
  /** Height of the torso's centre above the ground. */
  middle: number;
  /**
   * Colour of the orbs and of the wide part of the claw trails. It is also handed to `inAir`.
   */
  glow: string;
  /**
   * Enlarges the finished beast. `high` is measured before this factor: a beast with `high` 120
   * and `scale` 1.5 gets claw trails at 1.8 times their drawn size.
   */
  scale: number;
  /**
   * Each call returns a new function that computes the hanging parts for a pose. The kind chooses
   * the type H freely, because `beast` only passes the result on to `paint`.
   */
  hang(): (pose: BeastPose, wind: number, beat: number) => H;
  /** True if the beast stands on two legs. Such a beast falls on its back, while other beasts roll over. */
  upright?: boolean;
  /** Number of lights that circle a boss. */
  orbs?: number;
  /** True if a blow leaves the light trails of three claws, false if it leaves a single arc. */
  claws: boolean;
  /** Position of the mouth, where projectiles start. */
  mouth: Point;
  /**
   * Runs between the orbs behind the beast and those in front of it. Draw only through `pen`: it
   * records the bounds, and fading later erases only inside these bounds.
   */
  paint(pen: Pen, pose: BeastPose, hung: H, beat: number): void;
}

/**
 * Limits how far an upright beast turns when it falls, so that it ends flat on its back instead of
 * rolling over. Other beasts keep the pose unchanged.
 */
function fallen(kind: Beast<any>, pose: BeastPose): BeastPose {
  // Keep the tilt of attack poses above −50, or upright beasts will not show it in full. The
  // steepest one below is −46, in C_attack5.
  if (!kind.upright || pose.tilt > -50) return pose;
  // Maps the tilts from −50 to −172, the tilt of FELLED, to 0 to 1. The correction starts at 0, so
  // there is no jump at −50.
  const over = (-50 - pose.tilt) / 122;
  // FELLED gives `over` = 1, so the tilt becomes −90 and `y` goes from 24 to 26. TUMBLED with −120
  // gives about 0.57, so the tilt becomes about −73. The copy leaves the caller's pose untouched.
  return { ...pose, tilt: -50 - over * 40, y: pose.y + over * 2 };
}

export const beast = <H>(kind: Beast<H>): Rig<BeastPose, H> => ({
  rest: STILL,
  hang() {
    // Called once per `hang`, outside the returned function, so that the same follower serves all
    // poses of one sequence.
    const follow = kind.hang();
    // Needs the same correction as `paint`. Otherwise the hanging parts of a fallen upright beast
    // would be computed for a torso at −172 degrees, but painted on one at −90.
    return (pose, wind, beat) => follow(fallen(kind, pose), wind, beat);
  },
  paint(pen, { pose: own, hung, beat }) {
    const pose = fallen(kind, own);
    const { high, scale, glow } = kind;
    // Follows only the shift of the body, not its tilt or the angle of the head.
    const mouth: Point = [kind.mouth[0] + pose.x + 8, kind.mouth[1] + pose.y];
    // Paints one half of the ring of orbs. The two calls, with false and true, together draw each
    // orb exactly once.
    const circling = (near: boolean) => {
      const count = kind.orbs ?? 0;
      for (let i = 0; i < count; i++) {
        // Spreads the orbs evenly: three orbs are 120 degrees apart. They complete one round while
        // `beat` grows by 1, so whole numbers of `beat` give the same picture.
        const angle = (beat + i / count) * Math.PI * 2;
        // The comparison `> 0` is evaluated before `!==`. A positive sine means the front half of
        // the ring, and a sine of exactly 0 counts as the back half.
        if (Math.sin(angle) > 0 !== near) continue;
        // Orbs in front are larger than those behind. With a height of 200, the factor runs from
        // 0.75 at the back to 1.25 at the front.
        const size = (high / 200) * (1 + Math.sin(angle) * 0.25);
        // Front orbs also hang lower, which makes the ring look tilted. With a height of 100, `y`
        // runs from −74 at the back to −42 at the front.
        const y = -high * 0.58 + Math.sin(angle) * high * 0.16;
        pen.within(pose.x + Math.cos(angle) * high * 0.6, y, 0, size, () => {
          pen.glow(0, 0, 30, 30, fade(glow, 0.75));
          pen.path(FLAME, lit(glow, 0.2));
          pen.within(0, 3, 0, 0.55, () => pen.path(FLAME, '#ffffff'));
        });
      }
    };
    // The orbs are painted inside this callback, so they get the same treatment in the air as the
    // body.
    inAir(pen, pose, glow, { high, scale, reach: high * 0.85 }, mouth, () => {
      circling(false);
      kind.paint(pen, pose, hung, beat);
      circling(true);
    });
    // This part runs outside `inAir`, so it has to apply `scale` and `rise` itself. The trail
    // shapes are drawn for a beast 100 high, hence `high / 100`.
    if (pose.cut > 0.1)
      pen.within(pose.x * scale, -pose.rise * scale, 0, scale * (high / 100), () => {
        // Claws leave three narrow trails, at x 36, 48 and 60, each 5 lower than the one before.
        // Without claws, the middle trail alone is stretched to 1.9 times its width.
        for (const i of kind.claws ? [-1, 0, 1] : [0])
          pen.within(48 + i * 12, -48 + i * 5, 18, kind.claws ? [0.85, 0.92] : [1.9, 1.1], () => {
            pen.path('M-8 -44C20 -26 24 18 -4 50C10 16 8 -20 -8 -44Z', fade(glow, 0.55 * pose.cut));
            pen.path('M-5 -38C14 -22 17 16 -2 42C9 14 7 -18 -5 -38Z', fade('#ffffff', 0.9 * pose.cut));
          });
      });
    // Must stay last: it removes opacity from everything already painted, and later shapes would
    // keep full strength. With `seen` at 1 the share is 0 and nothing happens.
    pen.thin(1 - pose.seen);
  },
});

/** Returns the position of a point on the torso in a pose. `x` and `y` are relative to the torso's centre. */
export function onTrunk(pose: BeastPose, middle: number, x: number, y: number): Point {
  // Turns the offset into an angle and a distance, so that the tilt can simply be added. With a
  // tilt of −34, the point (30, 0) moves to about (25, −17) from the centre: the front rises.
  // `rise` is not included.
  const angle = (Math.atan2(y, x) * 180) / Math.PI;
  return towards([pose.x, pose.y - middle], angle + pose.tilt, Math.hypot(x, y));
}

type Part = Partial<BeastPose>;

const BULLET = [['bullet', '0,0']] as const;
/**
 * For heavy blows of the skills: the shake happens on the same tick as the bullet. Normal attacks
 * use BULLET alone.
 */
const QUAKE = [
  ['bullet', '0,0'],
  ['play_shake', '2:0:8:200'],
] as const;

const COILED: Part = { x: -13, y: 8, tilt: 5, head: -12, reach: -0.5, tall: 0.95 };
/**
 * Usually followed one tick later by SNAP, which closes the jaws. In C_attack1 the jaws are open
 * at tick 7, and the bullet comes with SNAP at tick 8.
 */
const BITE: Part = { x: 26, y: 2, tilt: 3, head: 6, reach: 0.4, jaw: 1, streak: 0.6 };
const SNAP: Part = { x: 28, y: 4, tilt: 6, head: 12, reach: 0.3 };
const REARED: Part = { x: -8, y: -5, tilt: -34, head: 16, jaw: 0.7, reach: -1, tall: 1.05 };
/**
 * Has no `cut` on purpose of the keys that use it: they add `cut: 1` only at the moment of the
 * blow, and a later plain SWIPED holds the stance without the trail.
 */
const SWIPED: Part = { x: 18, y: 7, tilt: 10, head: 2, jaw: 0.5, reach: 1 };
/**
 * Includes a height of 52. Keys for higher jumps override `rise`, for example with 104 in C_skill3
 * or 190 in C_exeunt.
 */
const LEAPT: Part = { x: 6, rise: 52, tilt: -18, loose: 1, jaw: 0.6, reach: -0.6 };
/**
 * The moment of landing. The key after it often presses the body flatter before it recovers:
 * C_attack3 goes from 0.88 through 0.82 to 0.95.
 */
const SLAMMED: Part = { x: 22, y: 11, tilt: 9, tall: 0.88, head: 8, reach: 0.6 };
const INHALED: Part = { x: -10, y: -2, tilt: -12, head: -22, tall: 1.05, reach: -0.2 };
const SPAT: Part = { x: 12, y: 6, tilt: 7, head: 12, jaw: 1, reach: 0.2 };
const HURT: Part = { x: -11, y: 4, tilt: -9, head: -20, jaw: 0.6, pain: 1, reach: -0.3 };
/**
 * Ends D_stand_air and starts D_air_up_behit. The motions of a fall join because each starts with
 * the pose that ended the one before, so change such poses in both places.
 */
const FLUNG: Part = { tilt: -30, head: -24, jaw: 0.6, pain: 1, loose: 1, reach: -0.4, y: -6 };
/**
 * Ends D_air_down_behit, and both starts and ends D_air_idle, so that the fall can continue
 * without a jump.
 */
const TUMBLED: Part = { ...FLUNG, tilt: -120 };
/**
 * The tilt of −172 is also the end of the range in `fallen`. If it changes, the divisor 122 there
 * has to change too, or upright beasts no longer lie at −90 degrees.
 */
const FELLED: Part = { tilt: -172, y: 24, head: -14, loose: 1, pain: 1, jaw: 0.25 };

/**
 * Returns its arguments as an array. The parameter type makes TypeScript check each entry as a key
 * of a beast's pose.
 */
const keys = (...list: Key<BeastPose>[]) => list;

/** Motions of all beasts. Each kind draws limbs and jaws in its own way. */
export const BEAST_MOTIONS: Readonly<Record<string, Motion<BeastPose>>> = {
  C_idle: {
    ticks: 30,
    loop: true,
    keys: keys([0, {}], [10, { y: 2, head: 3, tall: 0.98 }], [20, { y: 1, head: -2, tall: 1.005 }]),
    drawn: every(5, 30),
  },
  C_run: {
    ticks: 14,
    loop: true,
    wind: -2.4,
    keys: keys([0, { stride: 1, tilt: -6, y: -3 }], [7, { stride: 1, tilt: 6, y: 2 }]),
    drawn: every(2, 14),
  },
  C_charge: {
    ticks: 8,
    loop: true,
    wind: -4,
    keys: keys(
      [0, { stride: 1.2, tilt: -4, y: 3, head: 12, streak: 1 }],
      [4, { stride: 1.2, tilt: 7, y: 5, head: 14, streak: 1 }],
    ),
    drawn: every(2, 8),
  },
  C_entry: {
    ticks: 22,
    keys: keys(
      [0, { ...LEAPT, x: 0, rise: 150, seen: 0.8 }],
      [6, { ...SLAMMED, x: 0, rise: 0, dust: 0.05 }, 'slow'],
      [8, { ...SLAMMED, x: 0, tall: 0.82, dust: 0.3 }, 'fast'],
      [13, { ...INHALED, dust: 1 }],
      [16, { ...SPAT, x: 2, aura: 0.5 }, 'fast'],
      [22, {}],
    ),
    drawn: [0, 3, 6, 8, 13, 16, 19],
    sounds: { 6: 'thud', 15: 'roar' },
  },
  C_exeunt: {
    ticks: 14,
    keys: keys([0, {}], [4, COILED], [14, { ...LEAPT, x: 0, rise: 190, seen: 0 }, 'fast']),
    drawn: [0, 3, 5, 8, 11],
    sounds: { 4: 'step_jump' },
  },

  C_attack1: {
    ticks: 16,
    keys: keys([0, {}], [5, COILED], [7, BITE, 'even'], [8, SNAP, 'even'], [11, SNAP], [16, {}]),
    drawn: [3, 5, 7, 8, 12],
    move: { 5: [8, 0], 6: [14, 0], 7: [6, 0] },
    events: { 8: BULLET },
    sounds: { 7: 'hit_bite' },
  },
  C_attack2: {
    ticks: 17,
    keys: keys([0, {}], [5, REARED], [6, REARED], [8, { ...SWIPED, cut: 1 }, 'slow'], [11, SWIPED], [17, {}]),
    drawn: [2, 5, 7, 8, 11, 14],
    move: { 7: [12, 0], 8: [6, 0] },
    events: { 8: BULLET },
    sounds: { 7: 'cut_claw' },
  },
  C_attack3: {
    ticks: 20,
    keys: keys(
      [0, {}],
      [4, COILED],
      [8, LEAPT, 'fast'],
      [11, { ...SLAMMED, rise: 0 }, 'slow'],
      [12, { ...SLAMMED, tall: 0.82, dust: 0.2 }, 'fast'],
      [16, { ...SLAMMED, tall: 0.95, dust: 1 }],
      [20, {}],
    ),
    drawn: [3, 6, 9, 11, 12, 15],
    move: { 5: [10, 0], 6: [10, 0], 7: [10, 0], 8: [10, 0], 9: [10, 0] },
    events: { 11: BULLET },
    sounds: { 4: 'step_jump', 11: 'heavy_slam' },
  },
  C_attack4: {
    ticks: 16,
    keys: keys(
      [0, {}],
      [4, COILED],
      [6, { y: 2, reach: 0.8, ring: 0.7 }, 'even'],
      [8, { y: 2, side: -1, reach: 0.8, ring: 1 }, 'even'],
      [10, { y: 2, reach: 0.8, ring: 0.9 }, 'even'],
      [16, {}],
    ),
    drawn: [3, 6, 7, 8, 9, 10, 13],
    events: { 7: BULLET, 10: BULLET },
    sounds: { 5: 'sword_whirl' },
  },
  C_attack5: {
    ticks: 19,
    keys: keys(
      [0, {}],
      [6, { ...REARED, tilt: -44 }],
      [8, { ...REARED, tilt: -46 }],
      [10, { ...SLAMMED, x: 8 }, 'slow'],
      [11, { ...SLAMMED, x: 8, tall: 0.84, dust: 0.15 }],
      [15, { ...SLAMMED, x: 6, tall: 0.95, dust: 1 }],
      [19, {}],
    ),
    drawn: [3, 6, 9, 10, 11, 15],
    events: { 10: BULLET },
    sounds: { 10: 'heavy_slam' },
  },
  C_attack6: {
    ticks: 20,
    keys: keys(
      [0, {}],
      [6, { ...INHALED, spark: 0.6, aura: 0.5 }],
      [9, { ...INHALED, x: -12, spark: 1, aura: 0.8 }],
      [11, { ...SPAT, spark: 1.8, aura: 0.4 }, 'fast'],
      [15, SPAT],
      [20, {}],
    ),
    drawn: [4, 8, 11, 13, 17],
    events: { 11: BULLET },
    sounds: { 10: 'cast' },
  },

  C_skill1: {
    ticks: 24,
    keys: keys(
      [0, {}],
      [4, { ...COILED, aura: 0.7 }],
      [6, BITE, 'even'],
      [7, SNAP, 'even'],
      [10, { ...COILED, x: 4 }],
      [12, BITE, 'even'],
      [13, SNAP, 'even'],
      [15, { ...REARED, x: 8 }],
      [17, { ...SWIPED, x: 26, cut: 1 }, 'slow'],
      [24, {}],
    ),
    drawn: [4, 6, 7, 10, 12, 15, 17, 20],
    events: { 7: BULLET, 13: BULLET, 17: BULLET },
    sounds: { 6: 'hit_bite', 12: 'hit_bite', 16: 'cut_claw' },
  },
  C_skill2: {
    ticks: 24,
    keys: keys(
      [0, {}],
      [4, { ...COILED, aura: 0.8 }],
      [6, { reach: 0.8, ring: 0.7, rise: 6 }, 'even'],
      [8, { side: -1, reach: 0.8, ring: 1, rise: 12, loose: 1 }, 'even'],
      [10, { reach: 0.8, ring: 1, rise: 18, loose: 1 }, 'even'],
      [12, { side: -1, reach: 0.8, ring: 1, rise: 18, loose: 1 }, 'even'],
      [14, { reach: 0.8, ring: 1, rise: 12, loose: 1 }, 'even'],
      [17, { ...SLAMMED, x: 0, dust: 0.2 }, 'slow'],
      [24, { dust: 1 }],
    ),
    drawn: [3, 6, 8, 10, 12, 14, 17, 20],
    events: { 6: BULLET, 10: BULLET, 14: BULLET },
    sounds: { 5: 'sword_whirl', 10: 'sword_whirl' },
  },
  C_skill3: {
    ticks: 26,
    keys: keys(
      [0, {}],
      [4, { ...COILED, aura: 0.5 }],
      [10, { ...LEAPT, rise: 104, aura: 1 }, 'fast'],
      [13, { ...LEAPT, rise: 106, tilt: 10, aura: 1.1 }],
      [16, { ...SLAMMED, aura: 0.5 }, 'slow'],
      [17, { ...SLAMMED, tall: 0.78, dust: 0.15 }],
      [22, { ...SLAMMED, tall: 0.94, dust: 1 }],
      [26, {}],
    ),
    drawn: [4, 7, 12, 15, 16, 17, 21],
    events: { 5: [['hit_stiff_begin', '']], 16: QUAKE, 22: [['hit_stiff_end', '']] },
    sounds: { 4: 'step_jump', 16: 'heavy_slam' },
  },
  C_skill4: {
    ticks: 24,
    keys: keys(
      [0, {}],
      [6, { ...INHALED, aura: 1, spark: 0.6 }],
      [11, { ...INHALED, x: -13, aura: 1.4, spark: 1.5 }],
      [13, { ...SPAT, aura: 0.9, spark: 2.6 }, 'fast'],
      [18, { ...SPAT, spark: 0.8 }],
      [24, {}],
    ),
    drawn: [3, 6, 10, 13, 15, 19],
    events: { 13: QUAKE, 16: BULLET },
    sounds: { 6: 'buff_charge', 12: 'roar' },
  },
  C_skill5: {
    ticks: 26,
    keys: keys(
      [0, {}],
      [5, { ...REARED, tilt: -40, aura: 0.8 }],
      [7, { ...SLAMMED, x: 6, dust: 0.1, aura: 0.6 }, 'slow'],
      [12, { ...REARED, tilt: -40, aura: 1 }],
      [14, { ...SLAMMED, x: 10, dust: 0.1, aura: 0.8 }, 'slow'],
      [20, { ...SLAMMED, x: 8, tall: 0.95, dust: 1 }],
      [26, {}],
    ),
    drawn: [3, 5, 7, 9, 12, 14, 18, 22],
    events: { 7: QUAKE, 14: QUAKE },
    sounds: { 7: 'heavy_slam', 14: 'heavy_slam' },
  },
  C_skill6: {
    ticks: 26,
    keys: keys(
      [0, {}],
      [6, { ...COILED, x: -18, aura: 1 }],
      [9, { ...COILED, x: -20, aura: 1.4 }],
      [11, { ...BITE, x: 44, aura: 0.8, streak: 1 }, 'even'],
      [13, { ...REARED, x: 34 }, 'even'],
      [15, { ...SWIPED, x: 42, cut: 1 }, 'slow'],
      [19, { ...SWIPED, x: 38 }],
      [26, {}],
    ),
    drawn: [4, 8, 11, 13, 15, 18, 22],
    move: { 9: [20, 0], 10: [24, 0] },
    events: { 9: [['hit_stiff_begin', '']], 11: BULLET, 15: QUAKE, 19: [['hit_stiff_end', '']] },
    sounds: { 6: 'buff_charge', 10: 'hit_bite', 14: 'cut_claw' },
  },

  C_defence: {
    ticks: 10,
    keys: keys(
      [0, { y: 3, tall: 0.96 }],
      [2, { x: -8, y: 7, tall: 0.93, head: 12, reach: 0.3 }, 'fast'],
      [10, {}],
    ),
    drawn: [0, 2, 6],
    move: { 0: [-5, 0], 1: [-3, 0], 2: [-2, 0] },
  },
  D_behit1: {
    ticks: 9,
    keys: keys([0, { x: -5, head: -10, pain: 1 }], [2, HURT, 'fast'], [4, HURT], [9, {}]),
    drawn: [0, 2, 6],
    move: { 0: [-6, 0], 1: [-4, 0], 2: [-2, 0] },
  },
  D_behit2: {
    ticks: 12,
    keys: keys(
      [0, { x: -6, y: 4, head: 12, pain: 1 }],
      [2, { ...HURT, x: -16, tilt: 7, y: 9, head: 20, tall: 0.92 }, 'fast'],
      [6, { ...HURT, x: -15, tilt: 6, y: 9, head: 16, tall: 0.94 }],
      [12, {}],
    ),
    drawn: [0, 2, 6, 9],
    move: { 0: [-9, 0], 1: [-6, 0], 2: [-4, 0], 3: [-2, 0] },
  },
  D_stand_air: {
    ticks: 4,
    keys: keys([0, HURT], [4, FLUNG, 'fast']),
    drawn: [0, 2],
  },
  D_air_up_behit: {
    ticks: 8,
    keys: keys([0, FLUNG], [3, { ...FLUNG, tilt: -58, head: -30 }, 'fast'], [8, { ...FLUNG, tilt: -84 }]),
    drawn: [0, 4],
  },
  D_air_down_behit: {
    ticks: 8,
    keys: keys([0, { ...FLUNG, tilt: -84 }], [8, TUMBLED]),
    drawn: [0, 4],
  },
  D_air_idle: {
    ticks: 8,
    keys: keys([0, TUMBLED], [4, { ...TUMBLED, tilt: -126, head: -16 }], [8, TUMBLED]),
    drawn: [0, 4],
  },
  D_air_land: {
    ticks: 12,
    keys: keys(
      [0, { ...FELLED, tilt: -150, tall: 0.86, dust: 0.05 }],
      [4, { ...FELLED, rise: 14, dust: 0.4 }, 'fast'],
      [7, { ...FELLED, tall: 0.94, dust: 0.8 }, 'slow'],
      [12, { ...FELLED, dust: 1 }],
    ),
    drawn: [0, 3, 7],
    move: { 0: [-6, 0], 2: [-5, 0], 4: [-4, 0], 6: [-3, 0] },
    sounds: { 0: 'thud' },
  },
  D_land_stand: {
    ticks: 14,
    keys: keys(
      [0, FELLED],
      [5, { tilt: -70, y: 12, loose: 0.8, head: -10, rise: 8 }],
      [9, { y: 12, tall: 0.92, head: 12 }],
      [14, {}],
    ),
    drawn: [0, 4, 8, 12],
  },
  // Death of the beast. The animation starts in the air, so that a beast that already lies on the ground falls again.
  D_land: {
    ticks: 15,
    keys: keys(
      [0, { ...FELLED, tilt: -105, y: 6, rise: 14 }],
      [3, { ...FELLED, tilt: -140, rise: 26 }, 'fast'],
      [7, { ...FELLED, tall: 0.88, dust: 0.1 }, 'slow'],
      [11, { ...FELLED, dust: 0.6 }],
      [15, { ...FELLED, dust: 1 }],
    ),
    drawn: [0, 3, 5, 7, 11],
    sounds: { 7: 'thud' },
  },
};

/**
 * PACK_MOTIONS extends this motion from 15 to 21 ticks. It copies the lists of keys and drawn
 * ticks before adding to them, so large beasts keep the version without the fade.
 */
const FALL = BEAST_MOTIONS.D_land;

/**
 * Motions of small beasts. They appear without a roar, because many appear together. They fade out after they have
 * fallen.
 */
export const PACK_MOTIONS: typeof BEAST_MOTIONS = {
  ...BEAST_MOTIONS,
  C_entry: { ...BEAST_MOTIONS.C_entry, sounds: { 6: 'thud' } },
  D_land: {
    ...FALL,
    ticks: 21,
    keys: [...FALL.keys, [21, { ...FELLED, dust: 1, seen: 0 }, 'even']],
    drawn: [...FALL.drawn, 16, 18, 20],
  },
};
