/*
 * Paints four-legged beasts that differ only in their coat: proportions, ears, muzzle, crest,
 * horns, tails and colours. The trunk follows the pose, while the feet are placed on the ground
 * independently of it and the knees are solved in between, so the body can sway over standing
 * paws. The tails are strands that keep state between frames; hang creates them, the function it
 * returns moves them, and paint gets their points. Depth comes purely from the order of painting,
 * from the tails through the far legs, trunk and head to the near front leg.
 */
import { deep, fade, lit, mix } from '../colours';
import { joint, type Point, Strand, towards } from '../motion/bones';
import type { Pen } from '../Pen';
import { type Beast, type BeastPose, onTrunk } from './beast';

export interface Coat {
  fur: string;
  belly: string;
  mark: string;
  eye: string;
  horn: string;
  ears: 'wolf' | 'fox' | 'round' | 'ox';
  muzzle: 'long' | 'short' | 'boar';
  crest: 'none' | 'mane' | 'spikes' | 'ruff';
  horns: 'none' | 'one' | 'antlers' | 'bull';
  tails: number;
  /** Angle between two neighbouring tails, in degrees. */
  fan?: number;
  /**
   * Thickness of a tail. Only tails above 8 get a tip in the belly colour, so the tiger with
   * exactly 8 has none.
   */
  brush: number;
  stripes: boolean;
  /**
   * Stretches the trunk in height but not in length, and thickens legs and neck by the same
   * factor.
   */
  bulk: number;
  /**
   * Sets the height of the trunk: 1 puts it at 30 + 22 = 52, and the boar's 0.75 at 46.5.
   */
  legs: number;
  scale: number;
  flame?: string;
  /** Colour of a boss's cloth. Bosses also wear gold. */
  regal?: string;
}

interface Hung {
  tails: number[][];
}

/**
 * Open beginning of a path, from the back of the head over the brow to (24, -6). Each muzzle goes
 * on from there and closes it, so the outlines have to keep that joint.
 */
const SKULL = 'M-17 3C-19 -13 -6 -20 7 -16C13 -14 18 -9 24 -6';
const MUZZLES = {
  long: `${SKULL}C32 -5 37 -2 37 2C37 6 33 7 29 7L10 10C2 15 -13 13 -17 3Z`,
  short: `${SKULL}C28 -5 30 -1 30 3C30 7 27 9 22 9L8 11C0 15 -13 13 -17 3Z`,
  boar: `${SKULL}C33 -6 38 -5 39 0C40 6 36 9 30 9L8 12C0 16 -13 14 -17 3Z`,
};
/**
 * Right end of each muzzle, repeated by hand from the paths above. Jaw, teeth and nose are placed
 * relative to it, so both tables have to change together.
 */
const TIPS = { long: 37, short: 30, boar: 39 };

function paintHead(pen: Pen, coat: Coat, pose: BeastPose): void {
  const { fur, belly, mark, horn, eye } = coat;
  const tip = TIPS[coat.muzzle];
  // Called once before the skull and once after it, so that the far ear is partly covered and the
  // near one lies on top. Pain folds the ears back, by 40 degrees at 1.
  const ear = (far: boolean) => {
    const tone = far ? deep(fur, 0.4) : fur;
    pen.within(far ? 6 : -5, -13, pose.pain * -40, far ? 0.92 : 1, () => {
      if (coat.ears === 'round') {
        pen.oval(-2, -6, 7, 7, tone);
        pen.oval(-1, -5, 4, 4, far ? tone : mix(fur, '#d8707a', 0.5));
      } else if (coat.ears === 'ox') {
        pen.path('M2 -2C-8 -10 -20 -8 -24 0C-16 6 -6 6 2 3Z', tone);
      } else {
        const high = coat.ears === 'fox' ? -30 : -23;
        pen.path(`M-9 2C-10 -8 -8 ${high + 8} -6 ${high}C2 ${high + 8} 7 -8 8 2Z`, tone);
        if (!far)
          pen.path(
            `M-5 1C-6 -6 -5 ${high + 12} -4 ${high + 6}C1 ${high + 13} 4 -6 4 1Z`,
            mix(fur, '#3a1730', 0.6),
          );
      }
    });
  };
  ear(true);
  if (coat.horns === 'antlers')
    for (const back of [true, false]) {
      const tone = back ? deep(horn, 0.35) : horn;
      pen.within(back ? 5 : -2, -15, back ? 16 : -6, 1, () => {
        pen.line([0, 0, -6, -16, -4, -32, -12, -44], 4, tone);
        pen.line([-6, -16, 7, -24, 9, -33], 3, tone);
        pen.line([-4, -32, 6, -42], 2.6, tone);
      });
    }
  // Lower jaw
  pen.within(2, 8, pose.jaw * 30, 1, () => {
    pen.path(`M-4 -3L${tip - 8} -3C${tip - 9} 3 ${tip - 20} 6 4 6C-2 6 -5 2 -4 -3Z`, deep(belly, 0.2));
    // Up to 0.15 the mouth counts as closed, and the teeth and its dark inside are left out.
    if (pose.jaw > 0.15)
      for (const x of [8, 15, tip - 12]) pen.path(`M${x - 2.4} -2L${x} -8L${x + 2.4} -2Z`, '#fff6e0');
  });
  if (pose.jaw > 0.15) pen.path(`M0 4L${tip - 5} 3L${tip - 9} 9L4 12Z`, '#6d1a2a');
  pen.path(MUZZLES[coat.muzzle], { from: [8, -16, lit(fur, 0.16)], to: [-4, 12, deep(fur, 0.16)] });
  pen.path(`M4 10C10 2 22 2 ${tip - 1} 0C${tip} 5 ${tip - 5} 7 ${tip - 8} 7L10 10Z`, belly);
  if (pose.jaw > 0.15)
    for (const x of [14, 21, tip - 7]) pen.path(`M${x - 2.4} 6L${x} 13L${x + 2.4} 6Z`, '#fff6e0');
  if (coat.muzzle === 'boar') {
    pen.oval(tip - 1, 1, 3.4, 6.5, mix(belly, '#c05a5a', 0.5));
    pen.path('M20 7C22 -2 28 -8 33 -9C31 -3 28 4 26 8Z', '#fff3d6');
  } else pen.oval(tip - 2, -2, 3.6, 3, '#241628');
  pen.path('M-15 2C-22 6 -26 12 -27 18C-21 16 -18 16 -14 17C-15 20 -16 22 -16 25C-8 22 -2 18 2 12Z', fur);
  if (pose.pain > 0.5) pen.line([6, -8, 11, -4, 5, -2], 2, '#241628');
  else {
    pen.glow(10, -5, 10, 8, fade(eye, 0.6));
    pen.path('M3 -8C8 -9 13 -6 15 -2C10 -1 5 -3 3 -8Z', eye);
    pen.oval(10.5, -4.6, 1.3, 2.3, '#241628');
    pen.line([1, -10, 9, -9.4, 15.5, -4.5], 2.2, deep(mark, 0.35));
  }
  if (coat.stripes) {
    pen.path('M-4 -17C0 -12 2 -9 1 -5C-4 -8 -6 -12 -4 -17Z', mark);
    pen.path('M-11 -12C-8 -8 -7 -4 -9 0C-13 -4 -14 -8 -11 -12Z', mark);
  }
  ear(false);
  if (coat.horns === 'one')
    pen.path('M5 -15C10 -26 18 -36 28 -42C26 -30 20 -18 13 -12Z', {
      from: [6, -14, deep(horn, 0.2)],
      to: [26, -40, lit(horn, 0.6)],
    });
  if (coat.horns === 'bull')
    pen.path('M0 -14C-2 -26 8 -36 24 -36C18 -30 12 -24 12 -13Z', {
      from: [2, -14, deep(horn, 0.3)],
      to: [22, -36, lit(horn, 0.5)],
    });
}

export function quadruped(coat: Coat): Beast<Hung> {
  const { fur, belly, mark, bulk } = coat;
  const HIGH = 30 + 22 * coat.legs;
  const spot = (pose: BeastPose, x: number, y: number) => onTrunk(pose, HIGH, x, y);
  return {
    high: HIGH + 46,
    middle: HIGH,
    glow: coat.flame ?? coat.eye,
    scale: coat.scale,
    claws: true,
    orbs: coat.regal ? 5 : 0,
    mouth: [82, -HIGH - 30],
    hang() {
      // The tails fan out around 196 degrees, which is backwards and slightly up. Three tails with
      // the default 17 start at 179, 196 and 213; nine with a fan of 3.5 stay between 182 and 210.
      const tails = Array.from(
        { length: coat.tails },
        (_, i) =>
          new Strand(5, 11 + coat.brush * 0.12, 196 + (i - (coat.tails - 1) / 2) * (coat.fan ?? 17), 0.32),
      );
      return (pose, wind, beat) => {
        for (const [i, tail] of tails.entries())
          tail.follow(spot(pose, -36, -8), pose.tilt + Math.sin((beat + i * 0.13) * Math.PI * 2) * 9, [
            wind,
            0.25,
          ]);
        return { tails: tails.map(tail => [...tail.points]) };
      };
    },
    paint(pen, pose, hung, beat) {
      const brush = (points: number[], tone: string, tip: string) => {
        // A share of brush: 0.35 at the root, about 0.78 just before the middle and 0.15 at the
        // end. A brush of 15 gives roughly 5.3, 11.7 and 2.3.
        const width = (way: number) => coat.brush * (0.35 + 1.9 * way - 2.1 * way * way);
        pen.band(points, width, deep(tone, 0.35));
        // The list alternates x and y, so only the odd entries, the y values, are lowered. That
        // raises the lighter band and leaves more shadow underneath.
        pen.band(
          points.map((v, i) => v - (i % 2 ? coat.brush * 0.06 : 0)),
          way => width(way) * 0.74,
          tone,
        );
        // Six numbers are three whole points. An odd count would swap x and y for the rest of the
        // tail.
        if (coat.brush > 8) pen.band(points.slice(6), way => coat.brush * (0.95 - way * 0.95), tip);
      };
      for (const [i, tail] of hung.tails.entries()) brush(tail, i % 2 ? deep(fur, 0.15) : fur, belly);

      const leg = (front: boolean, near: boolean) => {
        const root = spot(pose, front ? 24 + (near ? -2 : 5) : -26 + (near ? -2 : 6), front ? 4 : 2);
        // Offsets in radians keep the four legs out of step: 2.6 for the hind pair and 0.8 for the
        // far side.
        const step = beat * Math.PI * 2 + (front ? 0 : 2.6) + (near ? 0 : 0.8);
        let x = (front ? 29 : -33) + (near ? -3 : 7) + Math.cos(step) * 26 * pose.stride;
        // The maximum holds the foot on the ground for half of the cycle; in the other half it
        // rises by up to 17. At stride 0 the beast stands still.
        let y = -Math.max(0, Math.sin(step)) * 17 * pose.stride;
        // A positive reach strikes with the near front paw, 40 forward and 30 up at 1. A negative
        // one rears: at -1 the near paw goes 12 forward and 52 up, and the far one below rises by
        // 30.
        if (front && near && pose.reach) {
          x += pose.reach > 0 ? pose.reach * 40 : pose.reach * -12;
          y -= pose.reach > 0 ? pose.reach * 30 : pose.reach * -52;
        }
        if (front && !near && pose.reach < 0) y += pose.reach * 30;
        const hangs = spot(pose, (front ? 34 : -38) + (near ? 0 : 8), HIGH * 0.62);
        // Blends between a planted foot and one that dangles from the trunk. At loose 0 the
        // trunk's position has no influence; at loose 1 the foot follows it completely.
        const foot: Point = [x + (hangs[0] - x) * pose.loose, y + (hangs[1] - y) * pose.loose - 4];
        const long = HIGH * 0.5;
        // Both bones are half the trunk's height long. The last argument bends front and hind
        // knees in opposite directions.
        const knee = joint(root, foot, long, long, front ? 1 : -1);
        const tone = near ? fur : deep(fur, 0.42);
        pen.tube(...root, front ? 10 * bulk : 13 * bulk, ...knee, 5.6 * bulk, tone);
        pen.tube(
          ...knee,
          5.4 * bulk,
          ...foot,
          4.6 * bulk,
          near ? mix(fur, mark, 0.5) : deep(mix(fur, mark, 0.5), 0.42),
        );
        pen.within(...foot, 0, 1, () => pen.path('M-6 4C-7 -3 3 -5 9 4Z', near ? mark : deep(mark, 0.4)));
        if (coat.flame) pen.glow(foot[0], foot[1], 15, 11, fade(coat.flame, 0.75), 0.05);
      };
      leg(false, false);
      leg(true, false);

      const neck = spot(pose, 34, -16);
      const head = towards(neck, pose.tilt * 0.4 - 42, 22);
      // Inside this block the outlines are drawn around the centre of the trunk, and bulk acts on
      // y only. The cloth further down repeats the same transformation, so it fits heavy bodies as
      // well.
      pen.within(pose.x, pose.y - HIGH, pose.tilt, [1, bulk], () => {
        const back =
          'M-42 -6C-44 -20 -28 -25 -12 -22C4 -20 16 -29 32 -25C46 -22 50 -6 42 8C34 20 14 20 2 14C-12 10 -24 18 -34 13C-42 9 -42 2 -42 -6Z';
        pen.path(back, deep(fur, 0.3));
        pen.path(
          'M-40 -8C-41 -19 -28 -23 -12 -20C4 -18 16 -27 31 -23C43 -20 46 -8 40 2C30 11 14 9 2 6C-12 3 -24 9 -34 6C-40 3 -40 -2 -40 -8Z',
          { from: [10, -26, lit(fur, 0.18)], to: [0, 10, fur] },
        );
        pen.path('M42 4C36 20 14 20 2 14C-8 11 -16 14 -24 16C-12 8 0 8 12 10C24 12 34 10 42 4Z', belly);
        if (coat.stripes)
          for (const x of [-30, -18, -6, 6, 18])
            pen.path(`M${x} -22C${x + 5} -14 ${x + 5} -6 ${x} 2C${x - 4} -6 ${x - 5} -14 ${x} -22Z`, mark);
        else
          pen.path(
            'M-41 -10C-40 -22 -28 -24 -12 -21C4 -19 16 -28 32 -24C20 -22 8 -14 -8 -15C-22 -16 -34 -18 -41 -10Z',
            fade(mark, 0.75),
          );
        // Each spike is 12 wide at a spacing of 11, so neighbours overlap by 1 and leave no gap.
        // The tips alternate between -36 and -41.
        if (coat.crest === 'spikes')
          for (let i = 0; i < 6; i++)
            pen.path(
              `M${-34 + i * 11} -19L${-33 + i * 11} ${-36 - (i % 2) * 5}L${-22 + i * 11} -20Z`,
              i % 2 ? coat.horn : deep(coat.horn, 0.2),
            );
      });
      pen.capsule(...spot(pose, 26, -8), 19 * bulk, ...head, 13, deep(fur, 0.24));
      pen.capsule(...spot(pose, 28, -11), 16 * bulk, ...head, 11, fur);
      // Mane and ruff share one shape, and the mane is just 1.25 times as large. It is painted
      // over the neck and hides the joint with the trunk.
      if (coat.crest === 'mane' || coat.crest === 'ruff')
        pen.within(...neck, pose.tilt * 0.6 - 4, coat.crest === 'mane' ? 1.25 : 1, () => {
          pen.path(
            'M20 -24C8 -34 -8 -30 -14 -20L-24 -19L-18 -11L-28 -4L-17 1L-22 11L-9 11L-8 21L3 13L10 22L14 9C24 2 28 -14 20 -24Z',
            deep(mark, 0.1),
          );
          pen.path(
            'M18 -20C8 -28 -4 -25 -9 -17L-16 -14L-10 -8L-16 -1L-7 2L-8 9L2 7L7 13L12 4C20 -2 23 -13 18 -20Z',
            lit(mark, 0.16),
          );
        });
      // The cloth and collar come after the crest, so that a mane can't cover them, and before the
      // near legs and the head.
      if (coat.regal) {
        const cloth = coat.regal;
        pen.within(pose.x, pose.y - HIGH, pose.tilt, [1, bulk], () => {
          pen.path(
            'M-22 -24C-10 -22 2 -23 10 -26C14 -10 13 4 10 16L2 11L-6 18L-14 11L-21 16C-25 2 -25 -12 -22 -24Z',
            deep(cloth, 0.25),
          );
          pen.path(
            'M-18 -23C-8 -21 0 -22 7 -24C10 -10 9 0 7 9L1 5L-6 11L-12 5L-17 9C-20 -2 -20 -12 -18 -23Z',
            cloth,
          );
          pen.line([-21, 14, -14, 9, -6, 16, 2, 9, 10, 14], 2.6, '#f0c45a');
          pen.oval(-5, -6, 6, 6, '#f0c45a');
          pen.oval(-5, -6, 3.4, 3.4, '#fff6d8');
        });
        pen.within(...onTrunk(pose, HIGH, 37, -18), pose.tilt * 0.5 - 32, 1, () => {
          pen.path('M-7 -17C-2 -20 4 -19 7 -16L9 20C4 24 -4 24 -8 20Z', deep('#e7b34f', 0.3));
          pen.path('M-4 -16C-1 -18 3 -17 5 -15L6 18C2 20 -3 20 -5 18Z', '#f5cf6a');
          for (const y of [-8, 2, 12]) pen.oval(1, y, 2.8, 3.2, lit(cloth, 0.3));
          pen.glow(1, 26, 12, 12, fade(coat.flame ?? coat.eye, 0.8));
          pen.oval(1, 25, 5.4, 5.4, lit(coat.flame ?? coat.eye, 0.4));
        });
      }
      leg(false, true);
      pen.within(...head, pose.tilt * 0.35 + pose.head, 1.08, () => paintHead(pen, coat, pose));
      // Comes after the head, so that a striking paw passes in front of the face.
      leg(true, true);
    },
  };
}
