import { WINGS } from '../beasts/flyer';
import { deep, fade, lit } from '../colours';
import { inAir, whirl } from '../motion/air';
import { around, type Point } from '../motion/bones';
import type { Moment, Rig } from '../motion/figure';
import type { Pen } from '../Pen';
import { bones, Drapery, type Hung, type Look, type Pose, paintHuman, STANCE } from './human';
import { paintTrail, paintWeapon, type Weapon } from './weapons';

/** Additional features of supernatural people. */
export interface Grace {
  wings?: { shape: keyof typeof WINGS; colour: string; tip: string };
  /** Colour of the ring of light behind the head. */
  halo?: string;
  /** Height above the ground in pixels. 0: the person stands on the ground. */
  hover?: number;
}

const HIGH = 140;

/** Runs `draw` with the coordinates of a body that is rotated around its hips. */
function turned(pen: Pen, pose: Pose, draw: () => void): void {
  const [x, y] = bones(pose).hip;
  pen.within(x, y, pose.spin, 1, () => pen.within(-x, -y, 0, 1, draw));
}

function paintWings(
  pen: Pen,
  { shape, colour, tip }: NonNullable<Grace['wings']>,
  pose: Pose,
  beat: number,
): void {
  const { neck } = bones(pose);
  const beaten = Math.sin(beat * Math.PI * 4) * 14;
  for (const near of [false, true])
    pen.within(neck[0] - 5, neck[1] + 10, pose.lean - (near ? 22 : -4) - beaten, [-1.15, 1.15], () => {
      const tone = near ? colour : deep(colour, 0.3);
      pen.path(WINGS[shape], deep(tone, 0.28));
      pen.within(3, -3, 0, 0.88, () =>
        pen.path(WINGS[shape], { from: [2, 0, tone], to: [42, -46, near ? tip : deep(tip, 0.25)] }),
      );
      pen.line([4, -2, 20, -22, 36, -44], 1.8, fade(lit(tip, 0.6), 0.8));
      if (shape !== 'bat') pen.line([6, -1, 26, -12, 44, -22], 1.6, fade(lit(tip, 0.6), 0.7));
    });
}

/**
 * Returns the body of a person. Omit `weapon` if the weapon is a separate figure, which the game draws in front of this
 * one.
 */
export function person(look: Look, scale: number, weapon?: Weapon, grace: Grace = {}): Rig<Pose, Hung> {
  const glow = weapon?.glow ?? lit(look.sash, 0.4);
  const { wings, halo, hover = 0 } = grace;
  return {
    rest: STANCE,
    hang() {
      const drapery = new Drapery(look);
      return (pose, wind) => {
        const pull: Point = around([wind, 1.15], [0, 0], -pose.spin);
        const body = bones(pose);
        const hung = drapery.follow(body, [pull[0] * (Math.sign(pose.side) || 1), pull[1]], pose.lean);
        // If the body lies on the ground, rotates hair and cloth with it.
        if (Math.abs(pose.spin) > 60)
          for (const strand of [hung.cape, hung.sash, hung.tail, hung.front, ...hung.locks])
            for (let i = 0; i < strand.length; i += 2) {
              const [x, y] = around([strand[i], strand[i + 1]], body.hip, pose.spin);
              [strand[i], strand[i + 1]] = around([x, Math.min(y, -3)], body.hip, -pose.spin) as [
                number,
                number,
              ];
            }
        return hung;
      };
    },
    paint(pen, { pose: own, hung, motion, tick, beat }) {
      const pose = hover ? { ...own, rise: own.rise + hover + Math.sin(beat * Math.PI * 2) * 3 } : own;
      const spark = around(bones(pose).farHand, bones(pose).hip, pose.spin);
      const size = { high: HIGH, reach: 100 * (weapon?.size ?? 0.9), scale };
      inAir(pen, weapon ? pose : { ...pose, ring: 0 }, glow, size, [spark[0] + 6, spark[1]], () =>
        turned(pen, pose, () => {
          if (halo) {
            const [x, y] = bones(pose).head;
            pen.glow(x, y - 2, 44, 44, fade(halo, 0.5));
            pen.hoop(x, y - 2, 30, 30, 3.4, halo);
          }
          if (wings) paintWings(pen, wings, pose, beat);
          paintHuman(pen, look, pose, hung, weapon && (() => paintWeapon(pen, weapon, pose)));
        }),
      );
      if (weapon) pen.within(0, hover * -scale, 0, scale, () => paintTrail(pen, weapon, motion, tick));
      pen.thin(1 - pose.seen);
    },
  };
}

/** Returns a separate weapon. It performs the same motions as the person who holds it. */
export const arm = (weapon: Weapon, scale: number): Rig<Pose, undefined> => ({
  rest: STANCE,
  hang: () => () => undefined,
  paint(pen: Pen, { pose, motion, tick }: Moment<Pose, undefined>) {
    const alone = { ...pose, ring: 0, aura: 0, dust: 0, spark: 0, streak: 0 };
    inAir(pen, alone, weapon.glow, { high: HIGH, reach: 0, scale }, [0, 0], () =>
      turned(pen, pose, () => {
        paintWeapon(pen, weapon, pose);
        // Cuts a hole into the weapon, so that the hand of the person behind it is visible.
        pen.blend(1, 'destination-out', () => pen.oval(...bones(pose).nearHand, 6, 6, '#000000'));
      }),
    );
    pen.within(0, 0, 0, scale, () => {
      whirl(pen, pose, weapon.glow, 100 * weapon.size, true);
      paintTrail(pen, weapon, motion, tick);
    });
    pen.thin(1 - pose.seen);
  },
});
