/*
 * Builds the rigs that draw a person and a loose weapon. Each tick, pose and wind go through
 * `hang` to a Drapery, and the hair and cloth it returns reach `paint` as `hung`. Painting runs
 * from back to front: air and far ring, body, near ring and trail, then dust and spark. Only body
 * and weapon go through `stand`, so the effects work out rise and spin for themselves.
 */
import { around, type Point } from './bones';
import { fade, lit } from './colours';
import type { Moment, Rig } from './figure';
import { bones, Drapery, type Hung, type Look, type Pose, paintHuman, STANCE } from './human';
import type { Pen } from './Pen';
import { paintTrail, paintWeapon, type Weapon } from './weapons';

/** Puts a body's own drawing where its pose says: whirled, squashed, thrown, in the air. */
function stand(pen: Pen, pose: Pose, scale: number, draw: () => void): void {
  const [x, y] = bones(pose).hip;
  // The width never drops below 0.6, so a turning body doesn't shrink to a line: side 0.2 gives
  // 0.6, side -0.2 gives -0.6, and side 0 counts as facing forward.
  const across = (Math.sign(pose.side) || 1) * Math.max(0.6, Math.abs(pose.side));
  // Stretching keeps the bulk of the figure: tall 1.21 makes it 1.21 times as high and 1.1 times
  // narrower. The inner pair of shifts brings the hip to the origin for the turn and then back.
  pen.within(0, -pose.rise * scale, 0, [(scale * across) / Math.sqrt(pose.tall), scale * pose.tall], () =>
    pen.within(x, y, pose.spin, 1, () => pen.within(-x, -y, 0, 1, draw)),
  );
}

/** What the air shows around a moving body: light, dust, speed. */
function airBehind(pen: Pen, pose: Pose, glow: string): void {
  if (pose.aura > 0.02) {
    pen.glow(0, -62, 66, 92, fade(glow, Math.min(0.62, pose.aura * 0.42)), 0.05);
    for (let i = 0; i < 6; i++) {
      const x = (i - 2.5) * 17;
      // The remainder keeps the lower end of each mote between 30 and 120 above the ground. A
      // growing aura lifts it, and past the top it starts again at the bottom.
      const y = -30 - ((i * 47 + pose.aura * 160) % 90);
      pen.capsule(x, y, 0.6, x, y - 22 * pose.aura, 1.7, fade(lit(glow, 0.5), 0.7));
    }
  }
  if (pose.streak > 0.02)
    for (let i = 0; i < 7; i++) {
      const y = -16 - i * 15;
      const x = -22 - ((i * 29) % 34);
      pen.capsule(x - 46 - ((i * 17) % 38), y, 0.3, x, y, 1.9, fade(lit(glow, 0.6), 0.62 * pose.streak));
    }
}

function airBefore(pen: Pen, pose: Pose, glow: string): void {
  if (pose.dust > 0.02 && pose.dust < 1)
    for (let i = 0; i < 8; i++) {
      const way = (i - 3.5) / 3.5;
      const out = 12 + pose.dust * 46;
      const size = (9 - Math.abs(way) * 3) * (1.25 - pose.dust * 0.7);
      pen.oval(
        way * out,
        -3 - pose.dust * 9 * (1 - way * way),
        size,
        size * 0.72,
        fade('#e8dcc4', 0.62 * (1 - pose.dust)),
      );
    }
  if (pose.spark > 0.02) {
    // `bones` leaves out the spin, and this light is drawn outside `stand`, so the hand has to be
    // turned around the hip here.
    const [x, y] = around(bones(pose).farHand, bones(pose).hip, pose.spin);
    const size = 13 * pose.spark;
    pen.glow(x + 6, y - pose.rise, size * 2.1, size * 2.1, fade(glow, 0.85), 0.08);
    pen.oval(x + 6, y - pose.rise, size * 0.42, size * 0.42, lit(glow, 0.85));
  }
}

/** The ring of a whirl, its far half behind the body and its near half before it. */
function ring(pen: Pen, pose: Pose, weapon: Weapon, near: boolean): void {
  if (pose.ring < 0.05) return;
  const points = (rx: number, ry: number): number[] => {
    const list: number[] = [];
    for (let i = 0; i <= 14; i++) {
      // y grows downwards, so 0 to 180 degrees is the lower half, which passes before the body,
      // and 180 to 360 is the upper half behind it.
      const angle = ((near ? 0 : 180) + i * (180 / 14)) * (Math.PI / 180);
      list.push(Math.cos(angle) * rx, -64 - pose.rise + Math.sin(angle) * ry);
    }
    return list;
  };
  const reach = 100 * weapon.size;
  const width = (way: number) => (4 + 17 * Math.sin(way * Math.PI)) * (near ? 1 : 0.7);
  pen.band(points(reach, 24), width, fade(weapon.glow, 0.42 * pose.ring));
  pen.band(points(reach, 25), way => width(way) * 0.42, fade('#ffffff', 0.85 * pose.ring));
}

/** A person in full dress; unarmed when the weapon is a figure of its own that is laid over this one. */
export function person(look: Look, scale: number, weapon?: Weapon): Rig<Pose, Hung> {
  const glow = weapon?.glow ?? lit(look.sash, 0.4);
  return {
    rest: STANCE,
    hang() {
      const drapery = new Drapery(look);
      return (pose, wind) => {
        // The strands live in the body's own space, which `stand` later turns and mirrors. Wind
        // and weight are turned the other way first, so that cloth still falls to the ground when
        // the body lies flat.
        const pull: Point = around([wind, 1.15], [0, 0], -pose.spin);
        return drapery.follow(bones(pose), [pull[0] * (Math.sign(pose.side) || 1), pull[1]], pose.lean);
      };
    },
    paint(pen, { pose, hung, motion, tick }) {
      pen.within(0, 0, 0, scale, () => {
        airBehind(pen, pose, glow);
        if (weapon) ring(pen, pose, weapon, false);
      });
      stand(pen, pose, scale, () =>
        paintHuman(pen, look, pose, hung, weapon && (() => paintWeapon(pen, weapon, pose))),
      );
      pen.within(0, 0, 0, scale, () => {
        if (weapon) {
          ring(pen, pose, weapon, true);
          paintTrail(pen, weapon, motion, tick);
        }
        airBefore(pen, pose, glow);
      });
      pen.thin(1 - pose.seen);
    },
  };
}

/** A weapon alone, held by nobody, that moves with whoever wears it. */
export const arm = (weapon: Weapon, scale: number): Rig<Pose, undefined> => ({
  rest: STANCE,
  hang: () => () => undefined,
  paint(pen: Pen, { pose, motion, tick }: Moment<Pose, undefined>) {
    stand(pen, pose, scale, () => paintWeapon(pen, weapon, pose));
    pen.within(0, 0, 0, scale, () => {
      // The far half is left out, because this figure lies over the body and would cover it.
      ring(pen, pose, weapon, true);
      paintTrail(pen, weapon, motion, tick);
    });
    pen.thin(1 - pose.seen);
  },
});
