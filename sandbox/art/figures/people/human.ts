/*
 * Turns a pose into the joints of a body and paints a dressed person over them. `bones` gives the
 * joints, Drapery takes them each tick to move hair and cloth, and `paintHuman` works them out
 * again from the pose and paints everything from back to front. All of this happens in the body's
 * own space, before any spin: x points forward, y down, and the ground is at 0. The strands carry
 * their state from tick to tick, so ticks have to be simulated in order.
 */
import { deep, fade, lit, mix } from '../colours';
import { type Air, CALM_AIR } from '../motion/air';
import { joint, type Point, Strand, towards } from '../motion/bones';
import type { Pen } from '../Pen';
import { HAIR, shine } from './hair';

/** Pose of a person. Angles are in degrees. 0 points forward, and angles increase towards the ground. */
export interface Pose extends Air {
  /** Horizontal position of the hips, relative to that of a standing person. */
  x: number;
  /**
   * Height of the hips. They are at y - 58, so a larger value lowers them: the standing pose has
   * 4, which puts them 54 above the ground.
   */
  y: number;
  /**
   * Tilt of the torso. 0 is upright, and positive values bend it forward.
   */
  lean: number;
  head: number;
  /** Rotation of the whole body around the hips. */
  spin: number;
  /** 0: the feet stay on the ground. 1: the feet move with the hips. */
  loose: number;
  /** Angle from the shoulder to the hand with the weapon. */
  hand: number;
  /** Distance from the shoulder to the hand with the weapon. */
  reach: number;
  blade: number;
  /** Angle from the shoulder to the other hand. */
  off: number;
  /** Distance from the shoulder to the other hand. */
  offReach: number;
  /** Horizontal position of the ankle that is nearer to the viewer. */
  footX: number;
  /**
   * Height of that ankle. 0 puts a level sole on the ground, and negative values lift it.
   */
  footY: number;
  /** Angle of the foot that is nearer to the viewer. */
  toe: number;
  /** Horizontal position of the ankle that is farther from the viewer. */
  backX: number;
  backY: number;
  /** Angle of the foot that is farther from the viewer. */
  backToe: number;
  /** Pain, from 0 to 1. The eyes are closed above 0.5. */
  pain: number;
  /** Opening of the mouth, from 0 to 1. */
  cry: number;
  /** Strength of the light that the weapon leaves behind it, from 0 to 1. */
  cut: number;
}

/**
 * Rest pose of both `person` and `arm`. From hip to ankle the near leg has 49.7 to cover and its
 * two parts add up to 58, so the knee stays bent.
 */
export const STANCE: Pose = {
  ...CALM_AIR,
  x: 0,
  y: 4,
  lean: 8,
  head: -4,
  spin: 0,
  loose: 0,
  hand: 48,
  reach: 27,
  blade: -34,
  off: 128,
  offReach: 27,
  footX: -16,
  footY: 0,
  toe: 0,
  backX: 14,
  backY: 0,
  backToe: 0,
  pain: 0,
  cry: 0,
  cut: 0,
};

export interface Look {
  skin: string;
  eyes: string;
  hair: string;
  /**
   * Index into HAIR, from 0 to 7. Another number makes the constructor of Drapery throw, because
   * there is no style to read the locks from.
   */
  style: number;
  lashes: boolean;
  /** Colour of the coat. */
  coat: string;
  /** Colour of the clothes below the coat. */
  inner: string;
  /** Colour of the leather parts. */
  dark: string;
  /** Colour of the metal edges of the clothes. */
  trim: string;
  sleeves: 'wide' | 'bracer' | 'bare';
  chest: 'collar' | 'plate' | 'bodice';
  /** Length of the skirt. */
  skirt: number;
  /** Size of the shoulder pads, relative to the normal size. 0: no shoulder pads. */
  pads: number;
  /**
   * Without a colour the cape isn't painted, but its strand is still simulated.
   */
  cape?: string;
  sash: string;
}

const HIPS = 58;
const TORSO = 34;
const NECK = 21;
const THIGH = 29;
const SHIN = 29;
/**
 * Length of the upper arm and of the forearm. Together they make 35, the largest reach that the
 * motions use.
 */
const ARM = 17.5;

export interface Bones {
  hip: Point;
  neck: Point;
  head: Point;
  headTurn: number;
  near: Point;
  nearElbow: Point;
  nearHand: Point;
  far: Point;
  farElbow: Point;
  farHand: Point;
  nearKnee: Point;
  nearFoot: Point;
  farKnee: Point;
  farFoot: Point;
}

/** Returns the positions of the joints. They don't include the rotation by `spin`. */
export function bones(pose: Pose): Bones {
  const { lean } = pose;
  const hip: Point = [pose.x, pose.y - HIPS];
  const neck = towards(hip, lean - 90, TORSO);
  // The shoulders sit a little down the spine from the neck, the near one behind it and the far
  // one in front, which shows the chest half turned to the viewer.
  const near = towards(towards(neck, lean + 90, 6), lean + 180, 8.5);
  const far = towards(towards(neck, lean + 90, 5), lean, 8);
  const nearHand = towards(near, pose.hand, pose.reach);
  const farHand = towards(far, pose.off, pose.offReach);
  // At loose 0 the feet ignore the hips, so lowering the hips bends the knees. At loose 1 they
  // take the full shift: y 46 and footY 2 put the ankle at 2 + 46 - 5 = 43.
  const withX = pose.x * pose.loose;
  // The ankle is 5 above the sole, which is the height of the boot that `leg` draws below it.
  const withY = pose.y * pose.loose - 5;
  const nearFoot: Point = [pose.footX + withX, pose.footY + withY];
  const farFoot: Point = [pose.backX + withX, pose.backY + withY];
  return {
    hip,
    neck,
    head: towards(neck, lean * 0.7 + pose.head - 90, NECK),
    headTurn: lean * 0.4 + pose.head,
    near,
    nearElbow: joint(near, nearHand, ARM, ARM, -1),
    nearHand,
    far,
    farElbow: joint(far, farHand, ARM, ARM, -1),
    farHand,
    nearKnee: joint([hip[0] - 3, hip[1] + 1], nearFoot, THIGH, SHIN, 1),
    nearFoot,
    farKnee: joint([hip[0] + 4, hip[1] + 1], farFoot, THIGH, SHIN, 1),
    farFoot,
  };
}

/** Points along each piece of hair and cloth in one tick. */
export interface Hung {
  locks: number[][];
  cape: number[];
  tail: number[];
  front: number[];
  sash: number[];
}

/** Simulates a person's loose hair, cape, skirt and sash. */
export class Drapery {
  readonly #locks: Strand[];
  readonly #cape = new Strand(5, 12, 112, 0.16);
  readonly #tail: Strand;
  readonly #front: Strand;
  readonly #sash = new Strand(4, 9, 100, 0.05);

  constructor(private readonly look: Look) {
    this.#locks = HAIR[look.style].locks.map(
      ([, , rest, links, length]) => new Strand(links, length, rest, 0.2),
    );
    // Three links add up to the length of the skirt. `side` reads exactly the three joints below
    // the fixed end, so another number of links needs a change there too.
    this.#tail = new Strand(3, look.skirt / 3, 104, 0.3);
    this.#front = new Strand(3, look.skirt / 3, 82, 0.3);
  }

  /** Simulates one tick. `pull` is the force of wind and weight. */
  follow(b: Bones, pull: Point, lean: number): Hung {
    HAIR[this.look.style].locks.forEach(([x, y], i) => {
      // The head is painted turned and enlarged by HEAD, so the root of a lock goes through the
      // same turn and scale to stay in its place on the hair.
      const out = towards(b.head, b.headTurn, x * HEAD);
      this.#locks[i].follow(towards(out, b.headTurn + 90, y * HEAD), b.headTurn, pull);
    });
    this.#cape.follow(towards(b.neck, lean + 140, 9), lean, pull);
    const half = pull.map(force => force * 0.7) as unknown as Point;
    this.#tail.follow(towards(b.hip, lean + 200, 8), lean * 0.5, half);
    this.#front.follow(towards(b.hip, lean - 12, 8), lean * 0.5, half);
    this.#sash.follow(towards(b.hip, lean + 190, 8), 0, pull);
    const locks = this.#locks;
    const cape = this.#cape;
    const tail = this.#tail;
    const front = this.#front;
    const sash = this.#sash;
    // The lists are copies, so that one handed out earlier keeps its values when the strands move
    // on.
    return {
      locks: locks.map(lock => [...lock.points]),
      cape: [...cape.points],
      tail: [...tail.points],
      front: [...front.points],
      sash: [...sash.points],
    };
  }
}

/**
 * Scale of the head. Drapery above reads it only when `follow` runs, which is after the module has
 * loaded.
 */
const HEAD = 1.1;
const FACE = 'M-9 -8C-8 -16 14 -18 16 -6C17 0 16.5 5 15 9C13 14 9 18 6 18C2 18 -5 13 -8 8C-11 6 -12 0 -9 -8Z';
const INK = '#20142e';

function paintHead(pen: Pen, look: Look, pose: Pose): void {
  const { skin, hair, trim, sash, eyes } = look;
  const style = HAIR[look.style];
  // From here on, later shapes cover earlier ones: back hair, face, features, front hair,
  // ornaments. Painting the front hair any earlier would put the brows on top of the fringe.
  style.behind?.(pen, hair, trim, sash);
  pen.path(style.back, deep(hair, 0.35));
  pen.path(FACE, { from: [10, -6, lit(skin, 0.35)], to: [-6, 15, deep(skin, 0.14)] });
  pen.oval(-8.5, 4, 3, 4.2, deep(skin, 0.12));
  if (pose.pain > 0.5) {
    pen.line([0.8, 1.2, 5, 3.6, 0.8, 6], 1.8, INK);
    pen.line([14.6, 1.2, 11.2, 3.6, 14.6, 6], 1.8, INK);
  } else {
    pen.oval(3.6, 3.4, 3.1, 4.7, INK);
    pen.oval(12.5, 3.2, 2.2, 4.3, INK);
    pen.oval(3.8, 5, 2.2, 2.7, eyes);
    pen.oval(12.6, 4.8, 1.5, 2.3, eyes);
    pen.oval(4.9, 1.4, 1.3, 1.6, '#ffffff');
    pen.oval(13.2, 1.3, 0.9, 1.3, '#ffffff');
    pen.line(look.lashes ? [-1.4, 1.8, 0.8, -1.3, 6.8, -1.3] : [-0.2, -0.2, 7, -1], 1.7, INK);
    pen.line([10.2, -1.2, 14.8, -0.5], 1.6, INK);
  }
  // Any pain or cry, however slight, gives the full frown. It lowers the inner ends of the brows
  // from -4.2 to -3.2.
  const frown = pose.pain || pose.cry ? 1.8 : 0.8;
  pen.line([-0.4, -5 - frown * 0.3, 6.2, -5 + frown], look.lashes ? 1 : 1.6, deep(hair, 0.2));
  pen.line([10.4, -5 + frown, 14.8, -5], look.lashes ? 1 : 1.5, deep(hair, 0.2));
  if (pose.cry || pose.pain) pen.oval(8.8, 12.4, 2.5, 1.4 + pose.cry * 1.3, '#7a2436');
  else pen.line([7.2, 12.2, 10.4, 11.8], 1.2, '#9c4a4e');
  pen.oval(0.4, 9.4, 2.8, 1.6, fade('#ff7a6b', 0.4));
  pen.oval(14, 8.8, 1.5, 1.4, fade('#ff7a6b', 0.4));
  pen.path(style.front, { from: [12, -20, lit(hair, 0.22)], to: [-10, 8, hair] });
  shine(pen, hair);
  style.over?.(pen, hair, trim, sash);
}

/**
 * Paints cape, hair, far arm, legs, skirt, chest, head, weapon, near arm and shoulder pad, in that
 * order. `hung` must come from the same pose, or hair and cloth come away from the body. The
 * weapon is a callback so that it can be painted in the middle of this order.
 */
export function paintHuman(pen: Pen, look: Look, pose: Pose, hung: Hung, weapon?: () => void): void {
  const b = bones(pose);
  const { coat, inner, dark, trim, skin, hair, sash, chest } = look;
  const { tail, front } = hung;

  const arm = (from: Point, elbow: Point, hand: Point, back: boolean) => {
    const tone = (colour: string) => (back ? deep(colour, 0.34) : colour);
    const along = Math.atan2(hand[1] - elbow[1], hand[0] - elbow[0]) / (Math.PI / 180);
    if (look.sleeves === 'bare') {
      pen.tube(...from, 6, ...elbow, 5, tone(skin));
      pen.tube(...elbow, 5, ...hand, 4.4, tone(skin));
      pen.tube(...towards(elbow, along, 5), 5.6, ...towards(hand, along, -4), 5.2, tone(dark));
    } else {
      pen.tube(...from, 7, ...elbow, 6, tone(coat));
      if (look.sleeves === 'bracer') {
        pen.tube(...elbow, 5.6, ...hand, 5, tone(dark));
        pen.tube(...towards(elbow, along, 3), 6, ...towards(elbow, along, 4), 6, tone(trim));
      } else {
        // The lower corner hangs almost straight down from the hand whatever the direction of the
        // arm, so a wide sleeve falls open under a raised arm.
        const drop = towards(hand, 100, 15);
        const heel = towards(hand, along + 180, 3);
        pen.blob(
          [
            ...towards(elbow, along - 100, 6),
            ...towards(heel, along - 90, 6),
            ...drop,
            ...towards(drop, 180, 7),
            ...towards(elbow, along + 110, 7),
          ],
          tone(deep(coat, 0.28)),
        );
        pen.blob(
          [
            ...towards(elbow, along - 95, 5),
            ...towards(heel, along - 90, 5.4),
            ...towards(drop, -90, 4),
            ...towards(elbow, along + 90, 5),
          ],
          tone(coat),
        );
        pen.line([...towards(heel, along - 90, 5.5), ...drop], 2.4, tone(trim));
      }
    }
    pen.tube(...hand, 5, ...towards(hand, along, 2.5), 4.6, tone(skin));
  };

  const leg = (hip: Point, knee: Point, foot: Point, toe: number, back: boolean) => {
    const tone = (colour: string) => (back ? deep(colour, 0.34) : colour);
    const cloth = tone(deep(coat, 0.42));
    pen.tube(...hip, 9, ...knee, 7, cloth);
    const top = [knee[0] + (foot[0] - knee[0]) * 0.28, knee[1] + (foot[1] - knee[1]) * 0.28] as const;
    pen.tube(...knee, 6.8, ...top, 6.4, cloth);
    pen.tube(...top, 6.9, ...foot, 5, tone(dark));
    pen.within(...foot, toe, 1, () => {
      pen.path('M-6 -4C-2 -6 4 -5 6 -3C12 -2 15 1 14.5 5L-6.5 5C-7.5 2 -7 -2 -6 -4Z', tone(dark));
      pen.path('M-6.5 3.2L14.6 3.2L14.5 5L-6.5 5Z', tone(deep(dark, 0.4)));
    });
    const up = Math.atan2(knee[1] - foot[1], knee[0] - foot[0]) / (Math.PI / 180);
    pen.line([...towards(top, up + 90, 6), ...towards(top, up - 90, 6)], 2, tone(trim));
  };

  // The skirt always covers the knees.
  const side = (strand: number[], direction: 1 | -1) => {
    const edge: number[] = [];
    for (let i = 1; i <= 3; i++) {
      const y = strand[i * 2 + 1];
      // Multiplying by `direction` makes outward positive on both sides, so one maximum serves the
      // front edge and the back edge.
      let x = strand[i * 2] * direction;
      for (const [knee, foot] of [
        [b.nearKnee, b.nearFoot],
        [b.farKnee, b.farFoot],
      ] as const) {
        const [top, low] = y < knee[1] ? [b.hip, knee] : [knee, foot];
        // Share of the way down the thigh or shin at this height. `|| 1` avoids a division by zero
        // when both ends are level. Knee (10, -30), foot (14, -5) and y -20 give 0.4, so the leg
        // is at 11.6 and a front edge at 15 moves out to 19.6.
        const down = Math.max(0, Math.min(1, (y - top[1]) / (low[1] - top[1] || 1)));
        x = Math.max(x, (top[0] + (low[0] - top[0]) * down) * direction + 8);
      }
      edge.push(x * direction, y);
    }
    return edge;
  };

  if (look.cape) {
    const points = hung.cape;
    pen.band(points, share => 17 + share * 24, deep(look.cape, 0.35));
    pen.band(
      points.map((value, i) => value + (i % 2 ? -2 : 2.5)),
      share => 13 + share * 16,
      look.cape,
    );
    pen.line(
      points.slice(4).map((value, i) => value + (i % 2 ? 2 : -5)),
      1.6,
      deep(look.cape, 0.35),
    );
  }
  const locks = HAIR[look.style].locks;
  locks.forEach((lock, i) => {
    // A lock swells from 0.72 of its width to about 0.89 near a third of its length, then narrows
    // to 0.07 at the tip.
    const width = (share: number) => lock[5] * (0.72 + share * 1.1 - share * share * 1.75);
    pen.band(hung.locks[i], width, i ? lit(hair, 0.12) : deep(hair, 0.18));
  });
  arm(b.far, b.farElbow, b.farHand, true);
  if (look.skirt > 40)
    pen.blob([...towards(b.hip, 200, 9), ...side(tail, -1), ...side(front, 1).slice(0, 2)], deep(coat, 0.5));
  leg([b.hip[0] + 4, b.hip[1]], b.farKnee, b.farFoot, pose.backToe, true);
  leg([b.hip[0] - 3, b.hip[1]], b.nearKnee, b.nearFoot, pose.toe, false);

  const left = side(tail, -1);
  const right = side(front, 1);
  // Point on the line between the lowest points of both edges. With those at (-20, -10) and (20,
  // -6), `hem(0.5, -6)` gives (0, -14).
  const hem = (share: number, drop: number): [number, number] => [
    left[4] + (right[4] - left[4]) * share,
    left[5] + (right[5] - left[5]) * share + drop,
  ];
  const waistLeft = towards(b.hip, pose.lean + 202, 10.5);
  const waistRight = towards(b.hip, pose.lean - 22, 10.5);
  // The dark base runs down the front edge, back along the hem and up the rear edge, so the points
  // of `left` are read in reverse. The two panels painted over it leave a gap in which it shows as
  // the inside of the skirt.
  pen.blob(
    [
      ...waistLeft,
      ...waistRight,
      ...right,
      ...hem(0.66, 3),
      ...hem(0.33, 3),
      left[4],
      left[5],
      left[2],
      left[3],
      left[0],
      left[1],
    ],
    deep(coat, 0.3),
  );
  const split = towards(b.hip, pose.lean + 60, 6);
  pen.blob(
    [
      ...waistLeft,
      ...split,
      ...hem(0.5, -6),
      ...hem(0.42, 1),
      ...hem(0.06, -1),
      left[2] + 2.5,
      left[3],
      left[0] + 2,
      left[1],
    ],
    coat,
  );
  pen.blob(
    [
      ...split,
      ...waistRight,
      right[0] - 2,
      right[1],
      right[2] - 2,
      right[3],
      ...hem(0.94, 0),
      ...hem(0.6, 2),
      ...hem(0.58, -8),
    ],
    lit(coat, 0.08),
  );
  pen.line([...hem(0.07, -1), ...hem(0.24, 2), ...hem(0.43, 1)], 2.2, trim);
  pen.line([...hem(0.6, 2), ...hem(0.78, 2.4), ...hem(0.93, 0)], 2.2, trim);

  pen.within(...b.hip, pose.lean, 1, () => {
    if (chest === 'plate') {
      pen.path(
        'M-13.5 -30C-10 -38 9 -39 13.5 -30C15.5 -20 11 -11 10.5 1L-11 1C-12 -11 -16 -22 -13.5 -30Z',
        deep(dark, 0.2),
      );
      pen.path('M-11 -30C-7 -36 8 -37 12 -30C14 -22 10 -14 9 -9L-9 -9C-10 -14 -13 -22 -11 -30Z', {
        from: [10, -34, lit(trim, 0.5)],
        to: [-8, -8, deep(trim, 0.3)],
      });
      pen.path('M-7 -28C-2 -31 6 -31 10 -28C10 -22 6 -17 2 -14C-3 -17 -7 -22 -7 -28Z', coat);
      pen.oval(2, -23, 3, 3.4, lit(sash, 0.4));
    } else {
      pen.path(
        'M-13.5 -30C-10 -38 9 -39 13.5 -30C14.5 -20 9.5 -12 10.5 1L-11 1C-10.5 -12 -15 -22 -13.5 -30Z',
        { from: [9, -34, lit(coat, 0.18)], to: [-8, 0, deep(coat, 0.2)] },
      );
      pen.path('M-4 -38L9 -38L4 -17Z', chest === 'bodice' ? skin : inner);
      pen.path('M-7 -37L-2.6 -38.5L6.5 -14L2 -11.5Z', trim);
      pen.path('M11 -36L7 -38.5L1.5 -25L4.4 -18Z', trim);
      if (chest === 'bodice') pen.path('M-9 -20C-2 -16 6 -16 11 -21L10 -8L-9.5 -8Z', lit(inner, 0.1));
    }
    pen.path('M-11.8 -8C-5 -6 4 -6 10.8 -8.4L11 1C4 3 -5 3 -11.8 1Z', sash);
    pen.path('M-11.8 -4.6C-5 -2.6 4 -2.6 10.9 -5L11 -2C4 0 -5 0 -11.8 -2Z', trim);
  });
  pen.band(hung.sash, share => 4 + share * 4, sash);
  pen.capsule(...b.neck, 5, ...towards(b.neck, pose.lean - 90, 5), 5, deep(skin, 0.3));
  pen.within(...b.head, b.headTurn, HEAD, () => paintHead(pen, look, pose));
  // The weapon comes after the body and before the near arm, so that the hand closes over it.
  weapon?.();
  arm(b.near, b.nearElbow, b.nearHand, false);
  if (look.pads) {
    // The pad follows a quarter of the arm's turn. In the standing pose that gives 8 + (48 - 90) *
    // 0.25 = -2.5 degrees.
    pen.within(...b.near, pose.lean + (pose.hand - 90) * 0.25, look.pads, () => {
      pen.path('M-9 3C-11 -6 -4 -11 3 -9C9 -7 10 0 8 6C3 3 -4 2 -9 3Z', deep(trim, 0.35));
      pen.path('M-6.5 0C-8 -6 -3 -9 3 -7.4C7 -6 8 -1 7 3C3 0.6 -2 -0.4 -6.5 0Z', lit(trim, 0.15));
      pen.path('M-9 3C-4 2 3 3 8 6L7 10C2 7 -4 6 -9 7Z', mix(coat, dark, 0.4));
    });
  }
}
