/*
 * Draws a heavy two-legged creature whose hide, horns, weapon and royal dress are chosen by its
 * description. For each picture, `paint` derives the shoulders, hips and cape corners from the
 * pose through `onTrunk`, finds the elbows and knees with `joint`, and draws from back to front:
 * cape, far arm, legs, trunk, face, near arm, shoulder armour. That order alone decides what
 * covers what. Everything is computed afresh from the pose and the beat, with no state between
 * calls.
 */
import { deep, fade, lit, mix } from '../colours';
import { joint, type Point, towards } from '../motion/bones';
import type { Pen } from '../Pen';
import { WEAPONS, type Weapon } from '../people/weapons';
import { type Beast, type BeastPose, onTrunk } from './beast';

/** Heavy creature on two legs, with long arms. */
export interface Brute {
  hide: 'stone' | 'fur' | 'skin' | 'wood';
  body: string;
  /**
   * Stone creatures don't use this colour. Fur also uses it for the beard, and wood just for the
   * line across the chest.
   */
  belly: string;
  mark: string;
  eye: string;
  /**
   * With 1, just the near horn is drawn. With 2, the far horn is added behind the head.
   */
  horns: 0 | 1 | 2;
  club: boolean;
  /**
   * Scales the drawn trunk, the limb thickness and the height of the neck. Limb lengths, the
   * shoulder and hip points and the size of the head stay the same, so a large value gives a
   * stockier creature, not a taller one.
   */
  bulk: number;
  scale: number;
  /** Colour of a king's cape. Kings also have a crown, armour and an axe. */
  regal?: string;
}

/**
 * Height of the trunk's centre above the ground. The trunk is painted around this point, and each
 * `onTrunk` call gets the same value, so limbs and trunk stay together when the pose tilts.
 */
const MIDDLE = 64;
const AXE: Weapon = {
  kind: 'axe',
  metal: '#c9d2e4',
  trim: '#e7b34f',
  grip: '#4a2f3a',
  glow: '#ff7a4a',
  size: 1,
};

/**
 * Draws the head around its own origin; the caller has already moved and turned the frame. The far
 * horn and the leaves come before the skull so that it hides their roots, and the near horn and
 * the crown come after it.
 */
function face(pen: Pen, kind: Brute, pose: BeastPose): void {
  const { hide, body, belly, mark, eye, horns } = kind;
  const bone = '#f1e3c4';
  const horn = (far: boolean) =>
    pen.within(far ? 13 : -9, -14, far ? 14 : -12, far ? 0.85 : 1, () =>
      pen.path('M-6 3C-12 -10 -6 -22 6 -30C4 -20 6 -12 7 1Z', {
        from: [0, 0, deep(far ? deep(bone) : bone, 0.3)],
        to: [4, -28, far ? deep(bone) : lit(bone, 0.5)],
      }),
    );
  if (horns === 2) horn(true);
  if (hide === 'wood') {
    for (const [x, y, size] of [
      [-14, -18, 11],
      [4, -25, 13],
      [18, -18, 9],
    ] as const) {
      pen.oval(x, y, size, size * 0.8, deep(mark, 0.2));
      pen.oval(x + 1, y - 2, size * 0.76, size * 0.55, lit(mark, 0.16));
    }
  }
  pen.path(
    'M-18 -6C-18 -20 -4 -24 8 -22C22 -20 26 -8 25 4C24 14 16 20 6 19C-8 18 -18 8 -18 -6Z',
    deep(body, 0.34),
  );
  pen.path('M-14 -7C-14 -18 -3 -21 8 -20C20 -18 23 -8 22 2C21 10 14 14 6 14C-6 13 -14 6 -14 -7Z', {
    from: [12, -18, lit(body, 0.2)],
    to: [-6, 12, body],
  });
  pen.path('M-6 -8C4 -14 16 -14 24 -8L23 -3C14 -7 4 -6 -5 -1Z', deep(body, 0.4));
  if (pose.pain > 0.5) {
    pen.line([1, -2, 6, 1, 1, 3], 2.2, '#241628');
    pen.line([20, -3, 15, 0, 20, 2], 2.2, '#241628');
  } else
    for (const [x, size] of [
      [5, 1],
      [17, 0.85],
    ] as const) {
      pen.glow(x, 0, 9 * size, 7 * size, fade(eye, 0.75));
      pen.path(
        `M${x - 4} ${-2.6}C${x} -3 ${x + 3} -1 ${x + 4} ${1}C${x} 3.4 ${x - 3} 2 ${x - 4} -2.6Z`,
        lit(eye, 0.3),
      );
    }
  // Runs from 3 at jaw 0 to 11 at jaw 1. The mouth shape is 12 high, so its vertical scale goes
  // from 5/12 to 13/12. The tusks keep their tips at y = 1 while their bases sink with the jaw,
  // from 10.8 to 15.6.
  const gape = 3 + pose.jaw * 8;
  pen.within(0, 8, 0, [1, (2 + gape) / 12], () =>
    pen.path('M-1 0C6 -3 16 -3 21 0C20 10 14 12 9 12C3 12 -1 10 -1 0Z', '#3a1224'),
  );
  for (const [x, way] of [
    [1.5, 1],
    [18.5, 1],
  ] as const)
    pen.poly([x - 2.6, 9 + gape * 0.6, x + way, 1, x + 3.4, 9 + gape * 0.6], bone);
  if (hide === 'fur')
    pen.path(
      'M-18 -2L-25 4L-18 6L-24 14L-15 13L-16 22L-7 17L-2 24L4 17C-6 14 -14 8 -18 -2Z',
      lit(belly, 0.1),
    );
  if (horns > 0) horn(false);
  if (kind.regal) {
    pen.path('M-17 -9L-19 -28L-8 -20L0 -34L8 -21L20 -30L25 -8C12 -15 -4 -16 -17 -9Z', deep('#e7b34f', 0.3));
    pen.path('M-14 -11L-15 -23L-7 -17L1 -29L8 -18L18 -25L22 -11C12 -16 -2 -17 -14 -11Z', '#f5cf6a');
    pen.oval(2, -17, 3.2, 4, lit(eye, 0.3));
  }
}

export function brute(kind: Brute): Beast<undefined> {
  const { hide, body, belly, mark, bulk } = kind;
  const stone = hide === 'stone';
  // Draws one limb segment between two points. For stone, the second boulder takes the mean
  // radius: from 14 to 11 gives 12.5, drawn at 12.5 * 1.12 = 14. No boulder sits at the far end,
  // because the next segment or the fist starts there.
  const bone = (pen: Pen, from: Point, r1: number, to: Point, r2: number, tone: string) => {
    if (!stone) return pen.tube(...from, r1, ...to, r2, tone);
    // Stone golems consist of boulders.
    for (const [share, r] of [
      [0.14, r1],
      [0.62, (r1 + r2) / 2],
    ] as const) {
      const x = from[0] + (to[0] - from[0]) * share;
      const y = from[1] + (to[1] - from[1]) * share;
      rock(pen, x, y, r * 1.12, tone);
    }
    return undefined;
  };
  // The outline is drawn for a radius of about 10, hence the scale r / 10. The turn is derived
  // from the position, so neighbouring boulders don't look alike, yet the same pose gives the same
  // picture. At (10, -20) it is 70 - 60 = 10 degrees. For negative sums `%` gives a negative turn,
  // which is fine here.
  const rock = (pen: Pen, x: number, y: number, r: number, tone: string) =>
    pen.within(x, y, (x * 7 + y * 3) % 40, r / 10, () => {
      pen.path('M-10 -3L-5 -9L4 -10L10 -4L9 5L3 10L-6 9L-10 4Z', deep(tone, 0.36));
      pen.path('M-7 -3L-3 -8L4 -8.6L8 -3L5 3L-3 4Z', lit(tone, 0.12));
    });
  return {
    high: 122,
    middle: MIDDLE,
    glow: kind.eye,
    scale: kind.scale,
    upright: true,
    claws: !kind.club && !kind.regal && !stone,
    orbs: kind.regal ? 4 : 0,
    mouth: [52, -82],
    hang: () => () => undefined,
    paint(pen, pose, _hung, beat) {
      const arm = (near: boolean) => {
        const shoulder = onTrunk(pose, MIDDLE, near ? -12 : 25, near ? -22 : -24);
        // The far arm joins in with 60 percent of the movement, so the near arm leads the strike.
        const raise = near ? pose.reach : pose.reach * 0.6;
        const sway = Math.sin(beat * Math.PI * 2 + (near ? 0 : 2)) * (4 + 20 * pose.stride);
        // Angles are in degrees, with 0 pointing forward and 90 down. At rest the arm hangs at 76
        // plus the sway. Reach -1 gives 76 - 190 = -114, up and slightly behind the head. Reach 1
        // gives 16, almost straight ahead, and the factor (1 - raise) has removed the sway by
        // then.
        const angle = raise < 0 ? 76 + 190 * raise : 76 - 60 * raise + (1 - raise) * sway;
        const hand = towards(shoulder, angle + pose.tilt * 0.5, 44 + Math.abs(raise) * 10);
        // The two bones add up to 58, while the hand is at most 54 from the shoulder for a reach
        // between -1 and 1. The elbow therefore keeps a bend.
        const elbow = joint(shoulder, hand, 29, 29, near ? -1 : -1);
        const tone = near ? body : deep(body, 0.36);
        // The weapon is painted before the arm so that the hand covers the grip. An axe takes
        // precedence over a club when both are set.
        if (kind.regal && near) pen.within(...hand, angle - 104, 1.2, () => WEAPONS.axe.paint(pen, AXE));
        else if (kind.club && near)
          pen.within(...hand, angle - 62, 1, () => {
            pen.path('M-16 -4L26 -6L62 -15C74 -12 76 12 62 15L26 6L-16 4Z', deep('#7a5230', 0.3));
            pen.path('M-14 -3L26 -5L60 -12C68 -10 70 0 62 3L26 1L-14 1Z', '#9a6b40');
            for (const x of [40, 54]) pen.path(`M${x} -10L${x + 5} -22L${x + 10} -12Z`, '#e8dcc0');
            pen.path('M24 -7L31 -8L31 8L24 7Z', '#c9a34e');
          });
        bone(pen, shoulder, 14 * bulk, elbow, 11 * bulk, tone);
        bone(pen, elbow, 11 * bulk, hand, 12.5 * bulk, tone);
        if (stone) rock(pen, hand[0], hand[1], 14 * bulk, tone);
        else {
          pen.tube(
            ...hand,
            11.5 * bulk,
            ...towards(hand, angle, 5),
            10.5 * bulk,
            near ? mix(body, mark, 0.25) : deep(mix(body, mark, 0.25), 0.36),
          );
          // Three claws, spread sideways by 6 at the root and 7 at the tip, so they fan out
          // slightly.
          for (const i of [-1, 0, 1])
            pen.capsule(
              ...towards(towards(hand, angle, 13), angle + 90, i * 6),
              3,
              ...towards(towards(hand, angle, 17), angle + 90, i * 7),
              1.4,
              near ? '#f1e3c4' : '#a3937f',
            );
        }
      };
      const leg = (near: boolean) => {
        const hip = onTrunk(pose, MIDDLE, near ? -12 : 14, 24);
        // Half a turn between the legs, so one foot is lifted while the other is on the ground.
        const step = beat * Math.PI * 2 + (near ? 0 : Math.PI);
        let x = (near ? -18 : 20) + Math.cos(step) * 22 * pose.stride;
        let y = -Math.max(0, Math.sin(step)) * 15 * pose.stride;
        const hangs = onTrunk(pose, MIDDLE, near ? -16 : 16, 52);
        // `loose` blends the foot from its place on the ground to a point that hangs from the
        // trunk. At 0 the feet ignore the trunk, and at 1 they follow it completely.
        x += (hangs[0] - x) * pose.loose;
        y += (hangs[1] + 6 - y) * pose.loose;
        // The ankle is 7 above the sole, which leaves room for the foot shape drawn at (x, y).
        const foot: Point = [x, y - 7];
        const tone = near ? body : deep(body, 0.36);
        bone(pen, hip, 15 * bulk, joint(hip, foot, 20, 20, 1), 12 * bulk, tone);
        // The arguments of `joint` must match those of the thigh above, or the two segments won't
        // meet at the knee.
        bone(pen, joint(hip, foot, 20, 20, 1), 12 * bulk, foot, 9 * bulk, tone);
        pen.within(x, y, 0, 1, () =>
          pen.path(
            'M-13 0C-14 -12 4 -14 12 -8C18 -5 18 0 17 0Z',
            near ? mix(body, mark, 0.3) : deep(mix(body, mark, 0.3), 0.36),
          ),
        );
      };
      if (kind.regal) {
        const cape = kind.regal;
        // The hem trails behind the movement: stride 1 shifts it back by 22, and a trunk moved
        // forward shifts it by half that distance. The inner corner gets half of the sway, so the
        // cape also spreads.
        const sway = Math.sin(beat * Math.PI * 2) * 6 - pose.stride * 22 - pose.x * 0.5;
        const [left, right] = [onTrunk(pose, MIDDLE, -30, -34), onTrunk(pose, MIDDLE, 22, -38)];
        const [low, far] = [
          onTrunk(pose, MIDDLE, -62 + sway, 54),
          onTrunk(pose, MIDDLE, -6 + sway * 0.5, 58),
        ];
        pen.blob(
          [
            ...left,
            ...right,
            ...far,
            (low[0] + far[0]) / 2,
            low[1] - 6,
            ...low,
            low[0] + 6,
            (left[1] + low[1]) / 2,
          ],
          deep(cape, 0.4),
        );
        // The same outline, moved inwards by a few units. The darker shape below stays visible as
        // an edge.
        pen.blob(
          [
            left[0] + 4,
            left[1] + 3,
            ...right,
            far[0] - 8,
            far[1] - 8,
            (low[0] + far[0]) / 2,
            low[1] - 14,
            low[0] + 9,
            low[1] - 7,
            low[0] + 13,
            (left[1] + low[1]) / 2,
          ],
          cape,
        );
        pen.line([left[0] - 2, left[1] + 14, low[0] + 26, low[1] - 12], 2.4, deep(cape, 0.4));
      }
      arm(false);
      leg(false);
      leg(true);
      pen.within(pose.x, pose.y - MIDDLE, pose.tilt, bulk, () => {
        const trunk = stone
          ? 'M-30 -18L-18 -36L8 -42L32 -30L36 -8L26 20L6 30L-20 28L-32 8Z'
          : 'M-31 -14C-30 -34 -10 -42 8 -40C28 -38 38 -22 36 -4C35 16 26 30 4 31C-20 32 -32 14 -31 -14Z';
        pen.path(trunk, deep(body, 0.36));
        // The trunk is drawn again at 0.86 and shifted towards the light, which leaves a dark rim
        // that is thicker at the lower left.
        pen.within(2, -4, 0, 0.86, () =>
          pen.path(trunk, { from: [14, -38, lit(body, 0.2)], to: [-8, 26, body] }),
        );
        if (stone) {
          pen.line([-20, -12, -8, -4, -10, 10, 2, 18], 2.6, deep(body, 0.5));
          pen.glow(14, -6, 18, 18, fade(kind.eye, 0.8));
          pen.path('M14 -18L22 -6L14 7L6 -6Z', lit(kind.eye, 0.25));
          pen.line([14, 7, 12, 17], 2.4, fade(kind.eye, 0.9));
          pen.path('M-26 -20L-14 -36L4 -39L-4 -30L-16 -26Z', fade(mark, 0.9));
        } else {
          pen.path(
            'M-2 -20C14 -26 30 -16 31 0C31 16 20 26 8 26C-6 24 -10 8 -8 -6C-7 -12 -6 -17 -2 -20Z',
            hide === 'wood' ? deep(body, 0.2) : belly,
          );
          pen.line([2, 4, 12, 7, 24, 4], 2, deep(belly, 0.3));
          if (hide === 'fur')
            for (const [x, y] of [
              [-29, -16],
              [-28, -2],
              [-25, 12],
              [-14, 22],
            ] as const)
              pen.path(`M${x + 8} ${y - 9}L${x - 8} ${y + 9}L${x + 11} ${y + 7}Z`, body);
          if (hide === 'wood') {
            pen.line([-18, -22, -12, 0, -18, 18], 2.4, deep(body, 0.5));
            pen.line([6, -18, 10, 2, 6, 22], 2.4, deep(body, 0.5));
            pen.oval(-20, -30, 13, 8, mark);
          }
        }
        if (hide === 'skin') {
          pen.path(
            'M-31 12C-14 20 16 20 34 10L32 22C26 28 20 30 14 31L10 44L2 33L-8 42L-12 31C-24 28 -29 20 -31 12Z',
            mark,
          );
          pen.path('M-31 12C-14 20 16 20 34 10L33 16C16 25 -14 25 -30 18Z', deep(mark, 0.35));
          pen.oval(12, 18, 6, 6, '#e7b34f');
        }
      });
      // The neck height includes `bulk` because the trunk is drawn with that scale, but the head
      // itself is drawn at 1. The head takes half of the tilt, so it stays more upright than the
      // trunk.
      pen.within(...onTrunk(pose, MIDDLE, 22, -38 * bulk), pose.tilt * 0.5 + pose.head, 1, () =>
        face(pen, kind, pose),
      );
      arm(true);
      // Comes after the near arm, because the armour has to cover the shoulder. It turns back by
      // up to 18 degrees as the arm reaches forward.
      if (kind.regal)
        pen.within(...onTrunk(pose, MIDDLE, -14, -27), pose.tilt - pose.reach * 18, 1.15, () => {
          for (const [x, turn] of [
            [-12, -44],
            [0, -14],
            [11, 16],
          ] as const)
            pen.within(x, -8, turn, 1, () => pen.path('M-5 4L0 -18L5 4Z', '#f1e3c4'));
          pen.path('M-22 8C-24 -12 -8 -20 4 -18C18 -16 24 -2 20 12C8 6 -8 5 -22 8Z', deep('#e7b34f', 0.42));
          pen.path('M-18 3C-18 -10 -6 -16 4 -14C14 -12 19 -2 17 6C6 1 -8 1 -18 3Z', {
            from: [6, -14, '#ffe6a0'],
            to: [-6, 6, '#d0923a'],
          });
          // TypeScript drops the check of `kind.regal` inside a callback, hence the assertion. The
          // surrounding `if` guarantees the value.
          pen.path('M-22 8C-8 5 8 6 20 12L18 19C6 13 -8 12 -21 15Z', deep(kind.regal!, 0.2));
          pen.oval(1, -5, 4, 4.4, lit(kind.eye, 0.2));
        });
    },
  };
}
