/*
 * Draws hand weapons and the light that a fast swing or stab leaves behind. Each weapon is a
 * drawing along the x axis, together with the stretch that its blade covers. One path turns,
 * scales and paints this drawing at the near hand, in the coordinates of the body. The other path
 * samples the motion at recent moments, calculates where the blade was above the ground, and fills
 * the area it passed. Both must place the weapon alike, or the light comes loose from the blade.
 */
import { deep, fade, lit, mix } from '../colours';
import { around, type Point, towards } from '../motion/bones';
import { type Motion, poseAt } from '../motion/motion';
import type { Pen } from '../Pen';
import { bones, type Pose, STANCE } from './human';

export interface Weapon {
  kind: WeaponKind;
  metal: string;
  trim: string;
  grip: string;
  /** Colour of the light on the blade's edge, and of the light that the moving weapon leaves behind it. */
  glow: string;
  size: number;
}

/** Drawing of a weapon along the x axis. The hand is at x = 0. The blade extends from `from` to `to`. */
interface Shape {
  /**
   * These distances apply before `size`. `paintTrail` places the light with them, so they must
   * follow when the outline in `paint` changes.
   */
  from: number;
  to: number;
  paint: (pen: Pen, weapon: Weapon) => void;
}

/**
 * The colour changes across the blade, so `half` roughly matches half its width: 5 for the sword,
 * whose edges lie at -4.4 and 4.4.
 */
const steel = (
  metal: string,
  half: number,
): { from: [number, number, string]; to: [number, number, string] } => ({
  from: [0, -half, lit(metal, 0.75)],
  to: [0, half, deep(metal, 0.12)],
});

export const WEAPONS = {
  sword: {
    from: 12,
    to: 88,
    paint(pen, { metal, trim, grip, glow }) {
      pen.path('M-13 -2.2L8 -2.2L8 2.2L-13 2.2Z', grip);
      pen.oval(-14, 0, 3.4, 3.4, trim);
      pen.path('M7 -8C9 -5 9 5 7 8L11 8C14 4 14 -4 11 -8Z', trim);
      pen.path('M11 -4.4L76 -3.6L90 0L76 3.6L11 4.4Z', steel(metal, 5), mix(metal, glow, 0.6), 1);
      pen.path('M13 -0.7L78 -0.5L78 0.6L13 0.9Z', mix(metal, glow, 0.7));
    },
  },
  sabre: {
    from: 14,
    to: 80,
    paint(pen, { metal, trim, grip, glow }) {
      pen.path('M-15 -2.4L8 -2.4L8 2.4L-15 2.4Z', grip);
      pen.oval(-17, 0, 4.6, 4.6, trim);
      pen.oval(-17, 0, 2.2, 2.2, grip);
      pen.path('M7 -7L11 -8L12 7L7 7Z', trim);
      pen.path(
        'M12 -4C40 -6 62 -11 84 -20C80 -4 66 7 46 8C32 8.6 20 7 12 5Z',
        steel(metal, 10),
        mix(metal, glow, 0.6),
        1,
      );
      pen.path('M14 -1C40 -2.6 60 -7 78 -14C62 -4 42 0.5 14 2Z', mix(metal, glow, 0.5));
      pen.line([7, 8, 5, 14, 7, 20], 2, '#d4402e');
    },
  },
  greatsword: {
    from: 16,
    to: 104,
    paint(pen, { metal, trim, grip, glow }) {
      pen.path('M-22 -2.8L10 -2.8L10 2.8L-22 2.8Z', grip);
      pen.oval(-23, 0, 4.4, 4.4, trim);
      pen.path('M8 -14L15 -9L15 9L8 14C11 5 11 -5 8 -14Z', trim);
      pen.path('M14 -8L84 -9L106 0L84 9L14 8L18 0Z', steel(metal, 9), mix(metal, glow, 0.5), 1.2);
      pen.path('M22 -2.4L80 -2.8L88 0L80 2.8L22 2.4Z', glow);
      pen.path('M24 -1L80 -1L84 0L80 1L24 1Z', lit(glow, 0.7));
    },
  },
  spear: {
    from: 44,
    to: 106,
    paint(pen, { metal, trim, grip, glow }) {
      pen.path('M-52 -1.9L80 -1.9L80 1.9L-52 1.9Z', { from: [0, -2, lit(grip, 0.3)], to: [0, 2, grip] });
      pen.path('M-58 0L-50 -3L-50 3Z', trim);
      pen.path('M68 -3L80 -3L80 3L68 3Z', trim);
      pen.blob([72, 2, 78, 3, 74, 13, 66, 20, 66, 10], '#d4402e');
      pen.path('M79 -3C84 -9 92 -7 110 0C92 7 84 9 79 3Z', steel(metal, 7), mix(metal, glow, 0.6), 1);
      pen.path('M81 -0.7L104 0L81 0.9Z', mix(metal, glow, 0.8));
    },
  },
  staff: {
    from: 40,
    to: 84,
    paint(pen, { trim, grip, glow }) {
      pen.path('M-46 -2L66 -2L66 2L-46 2Z', { from: [0, -2, lit(grip, 0.35)], to: [0, 2, grip] });
      pen.oval(-46, 0, 3, 3, trim);
      pen.path('M62 -3C72 -16 88 -15 92 -7C84 -9 78 -7 77 0C78 7 84 9 92 7C88 15 72 16 62 3Z', trim);
      pen.glow(83, 0, 19, 19, fade(glow, 0.9), 0.1);
      pen.oval(83, 0, 6.4, 6.4, glow);
      pen.oval(84, -1.6, 2.8, 2.8, '#ffffff');
    },
  },
  fan: {
    from: 12,
    to: 50,
    paint(pen, { metal, trim, grip, glow }) {
      pen.path('M-8 -2L10 -2L10 2L-8 2Z', grip);
      // The nine ribs turn from 16 - 44 = -28 to 16 + 44 = 60 degrees. For odd `i`, `i % 2` is 1
      // or -1, and both count as true, so the colours alternate.
      for (let i = -4; i <= 4; i++)
        pen.within(4, 0, 16 + i * 11, 0.86, () => {
          pen.path('M0 0L42 -6.6L48 0L42 6.6Z', i % 2 ? metal : mix(metal, glow, 0.45), trim, 0.8);
          pen.path('M38 -6L42 -6.6L48 0L42 6.6L38 6L43 0Z', trim);
        });
      pen.oval(4, 0, 3.6, 3.6, trim);
    },
  },
  axe: {
    from: 34,
    to: 88,
    paint(pen, { metal, trim, grip, glow }) {
      pen.path('M-30 -2.6L82 -2.6L82 2.6L-30 2.6Z', { from: [0, -3, lit(grip, 0.25)], to: [0, 3, grip] });
      pen.oval(-30, 0, 4, 4, trim);
      pen.path(
        'M54 2C56 12 50 22 44 28C62 34 82 30 92 20C84 14 80 8 80 2Z',
        steel(metal, 26),
        mix(metal, glow, 0.5),
        1.2,
      );
      pen.path('M56 -2L60 -14L67 -7L74 -14L78 -2Z', metal);
      pen.path('M52 -4L82 -4L82 4L52 4Z', trim);
      pen.path('M48 27C62 31 80 28 89 20.5C80 24 64 27 48 27Z', lit(glow, 0.5));
    },
  },
  claws: {
    from: 8,
    to: 44,
    paint(pen, { metal, trim, glow }) {
      pen.path('M-6 -7L7 -7L9 7L-6 7Z', trim);
      for (const [y, length] of [
        [-5, 38],
        [0, 44],
        [5, 38],
      ] as const)
        pen.path(
          `M7 ${y - 1.8}C20 ${y - 5} 30 ${y - 5} ${length} ${y + 3}C30 ${y + 1} 20 ${y + 1} 7 ${y + 2}Z`,
          lit(metal, 0.4),
          mix(metal, glow, 0.6),
          0.8,
        );
    },
  },
} satisfies Record<string, Shape>;

export type WeaponKind = keyof typeof WEAPONS;

/**
 * Returns the position of a point on the weapon when a person holds the weapon in this pose. `along` is the distance of
 * the point from the hand.
 */
function inHand(pose: Pose, along: number): Point {
  const { hip, nearHand } = bones(pose);
  // Repeats the rotation around the hip that `turned` in person.ts gives to the body, because
  // ground coordinates don't contain it.
  const [x, y] = around(towards(nearHand, pose.blade, along), hip, pose.spin);
  // `tall` stretches y and narrows x by its square root: at 1.21, y grows by 21% and x is divided
  // by 1.1. `rise` is subtracted because y points down.
  return [(x * pose.side) / Math.sqrt(pose.tall), y * pose.tall - pose.rise];
}

/**
 * `pen` must already use the coordinates of the rotated body, because only hand, blade angle and
 * size are applied here.
 */
export const paintWeapon = (pen: Pen, weapon: Weapon, pose: Pose): void => {
  const { nearHand } = bones(pose);
  pen.within(...nearHand, pose.blade, weapon.size, () => WEAPONS[weapon.kind].paint(pen, weapon));
};

/**
 * Draws the light that a fast weapon leaves behind it. `pen` must use the coordinates of the ground, not those of the
 * body.
 */
export function paintTrail(pen: Pen, weapon: Weapon, motion: Motion<Pose>, tick: number): void {
  const shape = WEAPONS[weapon.kind];
  const sharp = poseAt(motion, STANCE, tick).cut;
  if (sharp < 0.1) return;
  const tips: Point[] = [];
  const roots: Point[] = [];
  const steps = 20;
  for (let i = 0; i <= steps; i++) {
    // Runs from 2.1 ticks ago at i = 0 to now at i = 20. Early in a motion, this asks `poseAt` for
    // negative ticks.
    const pose = poseAt(motion, STANCE, tick - 2.1 * (1 - i / steps));
    tips.push(inHand(pose, shape.to * weapon.size * 1.03));
    // The light begins at 30% of the blade. For a sword of size 1 this is 12 + 76 * 0.3 = 34.8,
    // and the outer edge is at 88 * 1.03 = 90.64.
    roots.push(inHand(pose, (shape.from + (shape.to - shape.from) * 0.3) * weapon.size));
  }
  let distance = 0;
  for (let i = 1; i <= steps; i++)
    distance += Math.hypot(tips[i][0] - tips[i - 1][0], tips[i][1] - tips[i - 1][1]);
  // A tip path of 40 pixels gives no light, 70 gives half and 100 gives full strength, each times
  // `sharp`. Shorter paths give negative values, which the next line catches.
  const strength = Math.min(1, (distance - 40) / 60) * sharp;
  if (strength <= 0) return;
  const [tip, before] = [tips[steps], tips[0]];
  const aim = poseAt(motion, STANCE, tick).blade;
  const along = towards([0, 0], aim, 1);
  const ahead = (tip[0] - before[0]) * along[0] + (tip[1] - before[1]) * along[1];
  // `ahead` is the tip's movement in the direction of the blade. A straight stab of 100 pixels
  // gives 100, above the limit of 90. A quarter circle of radius 90 is about 141 long but gives
  // only 90, below 127, so it counts as a swing.
  if (ahead > 0.9 * distance) {
    // A stab leaves a straight light around the weapon's tip.
    pen.within(tip[0], tip[1], aim, weapon.size, () => {
      pen.path('M-96 0C-50 -15 0 -11 46 0C0 11 -50 15 -96 0Z', fade(weapon.glow, 0.5 * strength));
      pen.path('M-70 0C-30 -7 10 -5 38 0C10 5 -30 7 -70 0Z', fade('#ffffff', 0.85 * strength));
    });
    return;
  }
  // Follows the tips from oldest to newest and returns on the inner side in reverse, which closes
  // the outline. `share` is 0 at the oldest sample, so the band starts as a point, and reaches
  // `thick` at the newest.
  const crescent = (thick: number): number[] => {
    const back: number[] = [];
    for (let i = steps; i >= 0; i--) {
      const [tip, root] = [tips[i], roots[i]];
      const share = (i / steps) ** 1.2 * thick;
      back.push(tip[0] + (root[0] - tip[0]) * share, tip[1] + (root[1] - tip[1]) * share);
    }
    return [...tips.flat(), ...back];
  };
  // The wide, faint layer comes first, because the narrow, bright ones must lie on top of it.
  pen.poly(crescent(1), fade(lit(weapon.glow, 0.25), 0.34 * strength));
  pen.poly(crescent(0.62), fade(lit(weapon.glow, 0.45), 0.6 * strength));
  pen.poly(crescent(0.24), fade('#ffffff', 0.92 * strength));
}
