/*
 * Holds the poses and timings that animate people, as data for one shared player of motions. A key
 * gives a tick, the pose fields it sets and sometimes a way to get there. Poses are built by
 * spreading one into another, so later fields win, and a change to BACK or LUNGE reaches each pose
 * made from it. `drawn`, `move`, `events` and `sounds` count the same ticks as the keys, so
 * shifting a key usually means shifting them too. Looping motions have no key at their closing
 * tick; the others end with one.
 */
import { every, type Motion } from '../motion/motion';
import type { Pose } from './human';

/**
 * A pose names only the fields that it changes. `{}` changes none, which is how most actions start
 * from the standing pose and return to it.
 */
type Part = Partial<Pose>;

/**
 * In C_attack1 and C_attack3 this falls on the same tick as the key in which the weapon arrives, 6
 * and 7, so the hit and the picture agree.
 */
const BULLET = [['bullet', '0,0']] as const;
/**
 * Already contains the event of BULLET, so a tick with QUAKE needs no BULLET beside it. C_skill3,
 * C_skill4 and C_skill6 use it for their last or only blow.
 */
const QUAKE = [
  ['bullet', '0,0'],
  ['play_shake', '3:6:10:220'],
] as const;
/**
 * Needs an OPEN later in the same motion. C_skill3 has the pair at ticks 5 and 23, C_skill6 at 8
 * and 21.
 */
const GUARDED = [['hit_stiff_begin', '']] as const;
/**
 * Ends what GUARDED began. It has to stay below the `ticks` of its motion: 23 of 28 in C_skill3
 * and 21 of 27 in C_skill6.
 */
const OPEN = [['hit_stiff_end', '']] as const;

// Short forms for parts of a pose: `lead` for the hand with the weapon, `free` for the other hand, and `feet` for both
// feet.
const lead = (hand: number, reach: number, blade: number): Part => ({ hand, reach, blade });
/**
 * A distance below 35 bends the elbow, since upper arm and forearm are 17.5 each.
 */
const free = (off: number, offReach: number): Part => ({ off, offReach });
/**
 * The near foot comes first. Steps swap the two groups of three: C_run gives (32, -5, -22) to the
 * near foot at tick 0 and to the far foot at tick 8, half of its 16 ticks later.
 */
const feet = (
  footX: number,
  footY: number,
  toe: number,
  backX: number,
  backY: number,
  backToe: number,
): Part => ({
  footX,
  footY,
  toe,
  backX,
  backY,
  backToe,
});

// Poses that several actions share.
const CALM: Part = { cry: 0, cut: 0 };
/**
 * Weight drawn back before a blow: the hips go 8 back and, with y 9 against 4 at rest, 5 down. It
 * sets no arms, so whatever is built on it adds its own.
 */
const BACK: Part = { x: -8, y: 9, lean: -12, head: 10, footX: -22, backX: 15 };
/**
 * The near leg is almost straight: from (11, -43) to (-32, -5) it covers 57.4 of its 58. `cry` and
 * `cut` are on here, so a key that holds the pose after the blow has to spread CALM after LUNGE,
 * not before it.
 */
const LUNGE: Part = { x: 14, y: 14, lean: 26, head: -16, footX: -32, toe: 16, backX: 38, cry: 1, cut: 1 };
/**
 * -90 is straight up and -180 straight back, so -122 holds the weapon hand above and behind the
 * shoulder, ready for a downward cut.
 */
const HIGH: Part = { ...BACK, ...lead(-122, 27, -166), ...free(12, 27) };
/**
 * Start of the rising cut in C_attack2, with the weapon hand low behind the body. y, lean and head
 * stand after BACK and replace its values, so the torso bends forward here.
 */
const LOW: Part = { ...BACK, y: 17, lean: 16, head: -8, ...lead(140, 29, 160), ...free(44, 20) };
/**
 * The hand goes straight back while the blade keeps pointing forward. On the way to STAB the blade
 * turns by only 6 degrees, from -5 to 1, so the movement reads as a push.
 */
const DRAWN: Part = { ...BACK, y: 13, lean: 0, ...lead(176, 22, -5), ...free(2, 31) };
/**
 * Reach 35 is twice 17.5, so the arm is fully stretched. A larger value would put the hand beyond
 * the end of the arm.
 */
const STAB: Part = { ...LUNGE, x: 18, ...lead(0, 35, 1), ...free(178, 29) };
/**
 * The hips sink to 33 above the ground while the feet stay, which bends both knees. It gathers
 * strength for a jump: each motion that uses it lifts the body in its next key.
 */
const CROUCH: Part = { y: 25, lean: 23, head: -17, ...lead(120, 27, 140), ...free(120, 27) };
/**
 * `loose` 1 makes the feet move with the hips, as they must in the air, and the negative heights
 * pull them up towards the body. `rise` isn't set, so each key that uses this gives its own.
 */
const TUCKED: Part = { loose: 1, ...feet(-12, -20, 30, 16, -16, 10) };
/**
 * Highest point before a SLAM, with both hands near -90, straight up. It doesn't set `cut`, so the
 * light of the weapon begins with the blow and not in the jump.
 */
const OVERHEAD: Part = { ...TUCKED, ...lead(-98, 31, -128), ...free(-78, 31), lean: -14, head: 8 };
/**
 * Keeps the wide feet of LUNGE but sinks the hips to 34 above the ground. It has no `rise`, so the
 * body is back on the ground in the key that uses it.
 */
const SLAM: Part = { ...LUNGE, x: 12, y: 24, lean: 34, head: -24, ...lead(34, 35, 42), ...free(50, 33) };
/**
 * The arms point in opposite directions, 8 and 176. `cut` isn't set, as `ring` shows the path of
 * the weapon; C_attack4 enters the turn with `cut` 1 and `ring` 0.
 */
const WHIRL: Part = { y: 8, lean: 8, ...lead(8, 35, 2), ...free(176, 30), cry: 1, ring: 1 };
/**
 * WHIRL seen mirrored. Taking the two in turn looks like spinning: the five keys of C_skill2 from
 * tick 6 to 14 make two full turns.
 */
const ABOUT: Part = { ...WHIRL, side: -1 };
/**
 * The spin lays the body on its back with the feet in front. The hips are at 46 - 58 = -12, which
 * leaves 12 for the thickness of the body. D_air_land and D_land end like this and D_land_stand
 * begins with it, so they join without a jump.
 */
const DOWN: Part = {
  ...{ y: 46, spin: -88, lean: 0, head: 0, loose: 1, pain: 1 },
  ...feet(4, 2, 10, -6, -3, 16),
  ...lead(58, 32, 70),
  ...free(172, 30),
};
/**
 * Motions in the air are joined by their spin: D_stand_air ends at -24, where D_air_up_behit
 * begins, and that one ends at -64, where D_air_down_behit begins. Change both ends of a joint
 * together.
 */
const THROWN: Part = {
  ...{ y: 2, spin: -42, lean: -16, head: 18, loose: 1, pain: 1, cry: 0.7 },
  ...feet(20, -8, 24, 30, -20, 34),
  ...lead(10, 33, -20),
  ...free(-16, 32),
};
/**
 * With a spin past -90 the shoulders are a little lower than the hips. D_air_down_behit ends here
 * and D_air_idle begins and ends here, so the idle fall can follow or repeat smoothly.
 */
const FALLING: Part = { ...THROWN, lean: -6, spin: -96, footX: 10, backX: 4, hand: -30, off: -60 };
/**
 * The hips go back while the torso folds 34 forward. `pain` 1 is above 0.5, so the eyes are shut.
 */
const BENT: Part = {
  ...{ x: -8, y: 13, lean: 34, head: 10, footX: -20, backX: 8, pain: 1, cry: 0.6 },
  ...lead(72, 24, 40),
  ...free(70, 20),
};
/**
 * The torso is thrown back, opposite to BENT. D_behit1 has this at ticks 2 and 4, which holds it
 * for a moment before the recovery.
 */
const REELING: Part = {
  ...{ x: -10, y: 8, lean: -20, head: -14, footX: -24, backX: 12, pain: 1, cry: 0.4 },
  ...lead(36, 32, 10),
  ...free(24, 31),
};
/**
 * Sets only the torso, because arms and feet change sides from one stride to the next and C_run
 * adds them. y 4 here against -1 in PASSING makes the body bob by 5.
 */
const STRIDE: Part = { y: 4, lean: 21, head: -13 };
/**
 * Moment between two strides, when the body is highest. The weapon hand at 146 is midway between
 * the 152 and 140 of the strides.
 */
const PASSING: Part = { y: -1, lean: 22, head: -13, ...lead(146, 27, 168), ...free(94, 22) };
/**
 * The head makes up for the deep lean: 46 * 0.7 - 34 = -1.8, so it stays almost straight above the
 * neck.
 */
const DASH: Part = { y: 12, lean: 46, head: -34, ...lead(4, 32, 4), ...free(172, 30), streak: 1 };
/**
 * C_skill5 adds the `rise`, from 14 to 20. The aura of 1.2 gives the glow an opacity of 0.504,
 * still below its limit of 0.62.
 */
const FLOATING: Part = { loose: 1, ...feet(-5, 0, 42, 6, 0, 32), aura: 1.2 };

/**
 * Motions of people. Separate clothes and weapons use the same motions, so that their frames match those of the body.
 */
export const HUMAN_MOTIONS: Readonly<Record<string, Motion<Pose>>> = {
  C_idle: {
    ticks: 30,
    loop: true,
    wind: -0.3,
    keys: [
      [0, {}],
      [8, { y: 5.5, lean: 9.5, hand: 51, blade: -31 }],
      [15, { y: 7, lean: 11, head: -7, hand: 55, blade: -27, off: 122 }],
      [23, { y: 5, lean: 9, hand: 51, blade: -31 }],
    ],
    drawn: every(5, 30),
  },
  C_run: {
    ticks: 16,
    loop: true,
    wind: -2.6,
    keys: [
      [0, { ...STRIDE, ...lead(152, 27, 174), ...free(40, 22), ...feet(32, -5, -22, -30, -16, 62) }],
      [4, { ...PASSING, ...feet(0, 0, 0, 0, -30, 40) }],
      [8, { ...STRIDE, ...lead(140, 27, 162), ...free(152, 27), ...feet(-30, -16, 62, 32, -5, -22) }],
      [12, { ...PASSING, ...feet(0, -30, 40, 0, 0, 0) }],
    ],
    drawn: every(2, 16),
  },
  C_charge: {
    ticks: 8,
    loop: true,
    wind: -4.2,
    keys: [
      [0, { ...DASH, ...feet(30, -6, 0, -42, -14, 60) }],
      [4, { ...DASH, y: 10, ...feet(-42, -14, 60, 30, -6, 0) }],
    ],
    drawn: every(2, 8),
  },
  C_entry: {
    ticks: 24,
    wind: 0.6,
    keys: [
      [0, { ...OVERHEAD, rise: 170, seen: 0.8 }],
      [6, { ...SLAM, ...CALM, head: -10, blade: 20 }, 'slow'],
      [8, { ...SLAM, ...CALM, y: 28, blade: 24, dust: 0.15 }, 'fast'],
      [14, { ...SLAM, ...CALM, blade: 20, dust: 1 }, 'fast'],
      [18, { lean: -4, ...lead(-60, 31, -84), off: 110 }],
      [24, {}],
    ],
    drawn: [0, 3, 6, 8, 11, 15, 18, 21],
    sounds: { 6: 'thud' },
  },
  C_exeunt: {
    ticks: 16,
    wind: 0.8,
    keys: [
      [0, {}],
      [5, CROUCH],
      [7, { ...TUCKED, y: -4, hand: 110, off: 100, rise: 30, dust: 0.1 }],
      [16, { ...TUCKED, lean: 10, hand: 110, off: 100, rise: 200, seen: 0, dust: 1 }, 'fast'],
    ],
    drawn: [0, 3, 5, 7, 9, 12],
    sounds: { 6: 'step_jump' },
  },
  C_attack1: {
    ticks: 14,
    keys: [
      [0, {}],
      [3, HIGH],
      [4, { ...HIGH, blade: -172 }],
      [6, { ...LUNGE, ...lead(4, 34, 16), ...free(170, 28) }, 'even'],
      [8, { ...LUNGE, ...lead(44, 33, 66), ...free(176, 28) }, 'fast'],
      [10, { ...LUNGE, ...CALM, ...lead(46, 32, 68), ...free(172, 28) }],
      [14, {}],
    ],
    drawn: [2, 4, 5, 6, 7, 9, 12],
    move: { 4: [8, 0], 5: [14, 0], 6: [6, 0] },
    events: { 6: BULLET },
    sounds: { 5: 'sword' },
  },
  C_attack2: {
    ticks: 14,
    keys: [
      [0, {}],
      [3, LOW],
      [4, { ...LOW, blade: 166 }],
      [6, { ...LUNGE, y: 6, lean: 10, ...lead(-8, 34, -14), ...free(150, 28) }, 'even'],
      [8, { ...LUNGE, y: 0, lean: -8, head: 2, ...lead(-78, 33, -104), ...free(140, 30) }, 'fast'],
      [10, { ...LUNGE, ...CALM, y: 1, lean: -6, head: 0, ...lead(-80, 32, -106), ...free(140, 30) }],
      [14, {}],
    ],
    drawn: [2, 4, 5, 6, 7, 9, 12],
    move: { 4: [6, 0], 5: [10, 0], 6: [6, 0] },
    events: { 6: BULLET },
    sounds: { 5: 'sword' },
  },
  C_attack3: {
    ticks: 15,
    keys: [
      [0, {}],
      [4, DRAWN],
      [5, { ...DRAWN, x: -10 }],
      [7, STAB, 'fast'],
      [10, { ...STAB, ...CALM, x: 16 }],
      [15, {}],
    ],
    drawn: [2, 4, 6, 7, 9, 12],
    move: { 5: [8, 0], 6: [18, 0], 7: [8, 0] },
    events: { 7: BULLET },
    sounds: { 6: 'sword_stab' },
  },
  C_attack4: {
    ticks: 16,
    keys: [
      [0, {}],
      [3, LOW],
      [5, { ...WHIRL, cut: 1, ring: 0 }, 'even'],
      [7, ABOUT, 'even'],
      [9, WHIRL, 'even'],
      [11, { ...LUNGE, ...CALM, y: 10, lean: 12, ...lead(30, 34, 40), ...free(170, 30) }, 'fast'],
      [16, {}],
    ],
    drawn: [3, 5, 6, 7, 8, 9, 11, 14],
    move: { 5: [8, 0], 6: [8, 0], 7: [8, 0] },
    events: { 6: BULLET, 9: BULLET },
    sounds: { 5: 'sword_whirl' },
  },
  C_attack5: {
    ticks: 19,
    keys: [
      [0, {}],
      [3, CROUCH],
      [8, { ...OVERHEAD, rise: 58, cry: 1 }, 'fast'],
      [9, { ...OVERHEAD, blade: -146, rise: 56, cry: 1 }],
      [11, { ...SLAM, ...lead(10, 35, 16) }, 'slow'],
      [12, { ...SLAM, dust: 0.2 }, 'fast'],
      [15, { ...SLAM, ...CALM, y: 20, dust: 1 }, 'fast'],
      [19, {}],
    ],
    drawn: [3, 6, 9, 11, 12, 14, 17],
    move: { 5: [8, 0], 6: [8, 0], 9: [8, 0], 10: [10, 0] },
    events: { 11: BULLET },
    sounds: { 3: 'step_jump', 11: 'heavy_slam' },
  },
  C_attack6: {
    ticks: 18,
    keys: [
      [0, {}],
      [5, { ...BACK, ...lead(60, 22, -88), ...free(170, 18), spark: 0.7 }],
      [7, { ...BACK, x: -10, ...lead(62, 22, -92), ...free(172, 17), spark: 1 }],
      [9, { ...LUNGE, cut: 0, y: 9, lean: 16, ...lead(122, 27, 140), ...free(-4, 34), spark: 1.5 }, 'fast'],
      [13, { ...LUNGE, ...CALM, y: 9, lean: 15, ...lead(122, 27, 138), ...free(-4, 33) }, 'fast'],
      [18, {}],
    ],
    drawn: [3, 6, 9, 10, 13, 16],
    events: { 9: BULLET },
    sounds: { 8: 'cast' },
  },

  // Series of stabs
  C_skill1: {
    ticks: 23,
    keys: [
      [0, {}],
      [4, { ...DRAWN, aura: 0.6 }],
      [6, { ...STAB, ...lead(-12, 35, -12) }, 'fast'],
      [9, { ...DRAWN, x: 4 }],
      [11, { ...STAB, ...lead(14, 35, 14) }, 'fast'],
      [14, { ...DRAWN, x: 4 }],
      [16, { ...STAB, x: 24, lean: 32, aura: 0.6 }, 'fast'],
      [18, { ...STAB, ...CALM, x: 22, lean: 30 }],
      [23, {}],
    ],
    drawn: [3, 6, 9, 11, 14, 16, 18, 21],
    move: { 5: [10, 0], 10: [10, 0], 15: [16, 0] },
    events: { 6: BULLET, 11: BULLET, 16: BULLET },
    sounds: { 5: 'sword_stab', 10: 'sword_stab', 15: 'sword_stab' },
  },
  // Jump with a full turn
  C_skill2: {
    ticks: 24,
    keys: [
      [0, {}],
      [4, { ...LOW, aura: 0.6 }],
      [6, { ...WHIRL, rise: 4 }, 'even'],
      [8, { ...ABOUT, rise: 12, loose: 1 }, 'even'],
      [10, { ...WHIRL, rise: 18, loose: 1 }, 'even'],
      [12, { ...ABOUT, rise: 20, loose: 1 }, 'even'],
      [14, { ...WHIRL, rise: 14, loose: 1 }, 'even'],
      [17, { ...SLAM, y: 18, dust: 0.2 }, 'slow'],
      [20, { ...SLAM, ...CALM, y: 16, dust: 1 }, 'fast'],
      [24, {}],
    ],
    drawn: [3, 6, 8, 10, 12, 14, 17, 20],
    move: { 6: [6, 0], 8: [6, 0], 10: [6, 0], 12: [6, 0] },
    events: { 6: BULLET, 10: BULLET, 14: BULLET },
    sounds: { 5: 'sword_whirl', 10: 'sword_whirl' },
  },
  // Attack from above
  C_skill3: {
    ticks: 28,
    keys: [
      [0, {}],
      [4, { ...CROUCH, aura: 0.4 }],
      [10, { ...OVERHEAD, rise: 96, aura: 0.8, cry: 1 }, 'fast'],
      [14, { ...OVERHEAD, blade: -150, rise: 98, aura: 1, cry: 1 }],
      [17, { ...SLAM, ...lead(10, 35, 16) }, 'slow'],
      [18, { ...SLAM, dust: 0.15 }, 'fast'],
      [23, { ...SLAM, ...CALM, y: 22, dust: 1 }, 'fast'],
      [28, {}],
    ],
    drawn: [4, 7, 11, 15, 17, 18, 21, 25],
    move: { 6: [8, 0], 8: [8, 0], 15: [10, 0], 16: [12, 0] },
    events: { 5: GUARDED, 17: QUAKE, 23: OPEN },
    sounds: { 4: 'step_jump', 17: 'heavy_slam' },
  },
  // Single powerful cut
  C_skill4: {
    ticks: 23,
    keys: [
      [0, {}],
      [5, { ...HIGH, ...lead(168, 25, 176), aura: 0.8 }],
      [9, { ...HIGH, x: -11, ...lead(172, 24, 184), aura: 1.2 }],
      [11, { ...LUNGE, ...lead(6, 35, 4), ...free(176, 30), aura: 0.6, ring: 0.9 }, 'even'],
      [13, { ...LUNGE, x: 18, ...lead(-20, 35, -34), ...free(176, 30) }, 'fast'],
      [17, { ...LUNGE, ...CALM, x: 17, ...lead(-22, 34, -36), ...free(174, 30) }],
      [23, {}],
    ],
    drawn: [3, 6, 9, 11, 12, 14, 20],
    move: { 10: [12, 0], 11: [10, 0] },
    events: { 11: QUAKE },
    sounds: { 5: 'buff_charge', 10: 'sword' },
  },
  // Spell with the weapon raised
  C_skill5: {
    ticks: 28,
    wind: 0.3,
    keys: [
      [0, {}],
      [6, { ...FLOATING, lean: -4, ...lead(-84, 33, -90), ...free(30, 16), rise: 14, spark: 0.6 }],
      [18, { ...FLOATING, lean: -7, ...lead(-88, 34, -92), ...free(24, 20), rise: 20, spark: 1.2, cry: 1 }],
      [21, { ...LUNGE, y: 10, lean: 14, ...lead(8, 34, 6), ...free(-6, 33) }, 'slow'],
      [28, { cut: 0 }],
    ],
    drawn: [3, 6, 11, 16, 19, 21, 25],
    events: { 9: BULLET, 15: BULLET, 21: BULLET },
    sounds: { 5: 'buff_charge', 9: 'cast' },
  },
  // Dash through the enemy and back
  C_skill6: {
    ticks: 27,
    keys: [
      [0, {}],
      [4, { ...LOW, y: 24, lean: 30, head: -22, ...lead(130, 20, 170), aura: 0.6 }],
      [8, { ...LOW, y: 26, lean: 32, head: -24, ...lead(132, 20, 172), aura: 1 }],
      [10, { ...STAB, x: 34, y: 16, lean: 38, head: -28, streak: 1 }, 'even'],
      [12, { ...STAB, x: 28, y: 14, side: -1, ...lead(20, 35, 24), ring: 1 }, 'even'],
      [14, { ...HIGH, x: 14 }, 'even'],
      [16, { ...LUNGE, x: 26, ...lead(30, 34, 46), ...free(176, 30) }, 'even'],
      [21, { ...LUNGE, ...CALM, x: 24, ...lead(32, 34, 48), ...free(176, 30) }],
      [27, {}],
    ],
    drawn: [4, 8, 10, 12, 14, 15, 16, 19, 24],
    move: { 9: [24, 0], 10: [24, 0], 15: [10, 0] },
    events: { 8: GUARDED, 10: BULLET, 12: BULLET, 16: QUAKE, 21: OPEN },
    sounds: { 9: 'sword_stab', 12: 'sword_whirl', 15: 'sword' },
  },

  C_defence: {
    ticks: 10,
    keys: [
      [0, { x: -3, y: 8, lean: -4, ...lead(20, 24, -70) }],
      [2, { x: -8, y: 11, lean: -10, head: 8, footX: -24, ...lead(6, 26, -84), ...free(10, 22) }, 'fast'],
      [6, { x: -7, y: 10, lean: -8, head: 6, footX: -22, ...lead(8, 26, -82), ...free(12, 22) }],
      [10, {}],
    ],
    drawn: [0, 2, 7],
    move: { 0: [-5, 0], 1: [-3, 0], 2: [-2, 0] },
  },
  D_behit1: {
    ticks: 9,
    keys: [
      [0, { x: -5, lean: -10, head: -8, pain: 1 }],
      [2, REELING, 'fast'],
      [4, REELING],
      [9, {}],
    ],
    drawn: [0, 2, 6],
    move: { 0: [-6, 0], 1: [-4, 0], 2: [-2, 0] },
  },
  D_behit2: {
    ticks: 12,
    keys: [
      [0, { x: -4, lean: 18, head: 4, pain: 1 }],
      [2, BENT, 'fast'],
      [6, { ...BENT, y: 15 }],
      [12, {}],
    ],
    drawn: [0, 2, 6, 9],
    move: { 0: [-9, 0], 1: [-6, 0], 2: [-4, 0], 3: [-2, 0] },
  },
  D_stand_air: {
    ticks: 4,
    keys: [
      [0, { ...BENT, x: 0 }],
      [4, { ...THROWN, spin: -24 }, 'fast'],
    ],
    drawn: [0, 2],
  },
  D_air_up_behit: {
    ticks: 8,
    wind: 0.6,
    keys: [
      [0, { ...THROWN, spin: -24 }],
      [3, { ...THROWN, lean: -24, spin: -50 }, 'fast'],
      [8, { ...THROWN, spin: -64 }],
    ],
    drawn: [0, 3],
  },
  D_air_down_behit: {
    ticks: 8,
    keys: [
      [0, { ...THROWN, spin: -64 }],
      [8, FALLING],
    ],
    drawn: [0, 4],
  },
  D_air_idle: {
    ticks: 8,
    keys: [
      [0, FALLING],
      [4, { ...FALLING, spin: -100, hand: -40 }],
      [8, FALLING],
    ],
    drawn: [0, 4],
  },
  D_air_land: {
    ticks: 13,
    keys: [
      [0, { ...DOWN, lean: -8, footX: 10, footY: -12 }],
      [4, { ...DOWN, rise: 16, lean: -10, footX: 12, footY: -16, dust: 0.3 }, 'fast'],
      [8, { ...DOWN, dust: 0.8 }, 'slow'],
      [13, { ...DOWN, dust: 1 }],
    ],
    drawn: [0, 3, 6, 8],
    move: { 0: [-6, 0], 2: [-5, 0], 4: [-4, 0], 6: [-3, 0] },
    sounds: { 0: 'thud' },
  },
  D_land_stand: {
    ticks: 16,
    keys: [
      [0, DOWN],
      [5, { y: 38, spin: -30, lean: 20, loose: 0.7, footX: 10, backX: 22, hand: 110, off: 130, pain: 1 }],
      [10, { y: 28, lean: 30, head: -10, footX: -22, toe: 30, backX: 18, hand: 70, off: 60 }],
      [16, {}],
    ],
    drawn: [0, 4, 8, 12],
  },
  D_land: {
    ticks: 16,
    keys: [
      [0, { ...THROWN, spin: -58, y: 22 }],
      [4, { ...FALLING, y: 26, rise: 12 }, 'fast'],
      [8, { ...DOWN, dust: 0.3 }, 'slow'],
      [10, { ...DOWN, rise: 5, dust: 0.6 }, 'fast'],
      [13, { ...DOWN, dust: 1 }, 'slow'],
      [16, DOWN],
    ],
    drawn: [0, 3, 6, 8, 10, 13],
    sounds: { 8: 'thud' },
  },
};
