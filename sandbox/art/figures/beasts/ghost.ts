/*
 * Builds a floating, legless beast: trailing rags of cloth, a hooded head with one of four faces,
 * and two arms. Motion and drawing are separate: hang creates the strands and returns a function
 * that moves them for one frame, and paint draws that frame from the returned points and the pose.
 * Only the strands carry state from frame to frame, so each ghost on show needs its own call of
 * hang. Bob, arms and face are computed anew from pose and beat.
 */
import { deep, fade, lit, mix } from '../colours';
import { Strand, towards } from '../motion/bones';
import { type Beast, onTrunk } from './beast';

/** Ghost of cloth and light, without legs. */
export interface Ghost {
  cloth: string;
  lining: string;
  glow: string;
  face: 'mask' | 'skull' | 'fox' | 'child';
  lantern: boolean;
  scale: number;
}

/**
 * Height of the trunk's centre above the ground. Offsets passed to onTrunk start from there, and
 * negative y points up.
 */
const MIDDLE = 74;

export function ghost(kind: Ghost): Beast<number[][]> {
  const { cloth, lining, glow } = kind;
  return {
    high: 128,
    middle: MIDDLE,
    glow,
    scale: kind.scale,
    upright: true,
    claws: true,
    mouth: [34, -92],
    hang() {
      // The index starts at -1, and -1 % 2 is -1 in JavaScript, so the second arguments are 9, 11,
      // 13 and 11. The angles of 115, 104, 93 and 82 degrees fan the rags out around straight
      // down.
      const rags = [-1, 0, 1, 2].map(i => new Strand(5, 11 + (i % 2) * 2, 104 - i * 11, 0.16));
      return (pose, wind, beat) => {
        // Here i is the array index from 0 to 3, unlike in the map above, so the rags hang at x
        // -18, -6, 6 and 18. The shift of 0.2 beats between neighbours lets a gust pass along the
        // hem.
        for (const [i, rag] of rags.entries())
          rag.follow(onTrunk(pose, MIDDLE, (i - 1.5) * 12, 10), pose.tilt, [
            wind + Math.sin((beat + i * 0.2) * Math.PI * 2) * 0.9,
            0.7,
          ]);
        // Copies the points, because the strands go on moving with the next call while this frame
        // has to stay as it is.
        return rags.map(rag => [...rag.points]);
      };
    },
    paint(pen, pose, rags, beat) {
      // Swings up to 5 units either way and fades as the body goes loose; at loose 1 the bobbing
      // has stopped.
      const bob = Math.sin(beat * Math.PI * 2) * 5 * (1 - pose.loose);
      pen.within(0, bob, 0, 1, () => {
        pen.glow(pose.x, pose.y - MIDDLE + 6, 62, 70, fade(glow, 0.34));
        const arm = (near: boolean) => {
          const shoulder = onTrunk(pose, MIDDLE, near ? -12 : 14, -18);
          const raise = near ? pose.reach : pose.reach * 0.8;
          // Angles are in degrees with y pointing down, so the resting 42 is forward and down. A
          // raise of 1 gives -4, almost level, and -1 gives -108, up and slightly back. Both
          // branches meet at 42, so the arm doesn't jump at 0.
          const angle = raise < 0 ? 42 + 150 * raise : 42 - 46 * raise;
          const elbow = towards(shoulder, angle + (near ? 26 : 10), 19);
          const hand = towards(elbow, angle - 16, 18 + Math.max(0, raise) * 14);
          const tone = near ? cloth : deep(cloth, 0.36);
          const drop = towards(hand, 98, 24);
          pen.blob(
            [
              ...towards(shoulder, angle - 90, 8),
              ...towards(hand, angle - 106, 6),
              ...drop,
              ...towards(drop, 190, 10),
              ...towards(elbow, 120, 10),
            ],
            deep(tone, 0.3),
          );
          pen.blob(
            [
              ...towards(shoulder, angle - 80, 6),
              ...towards(hand, angle - 106, 5),
              ...towards(drop, -96, 6),
              ...towards(elbow, 100, 7),
            ],
            tone,
          );
          const skin = near ? mix(glow, '#ffffff', 0.55) : mix(glow, cloth, 0.4);
          pen.capsule(...hand, 4.6, ...towards(hand, angle - 16, 4), 4, skin);
          for (const turn of [-26, -4, 18])
            pen.capsule(
              ...towards(hand, angle - 16, 5),
              1.9,
              ...towards(hand, angle - 16 + turn, 14),
              0.7,
              skin,
            );
          if (near && kind.lantern) {
            const hook = towards(hand, angle - 16, 6);
            pen.line([...hook, hook[0], hook[1] + 10], 1.6, '#5a3c28');
            pen.glow(hook[0], hook[1] + 21, 30, 30, fade('#ffb04a', 0.75));
            pen.oval(hook[0], hook[1] + 21, 9.5, 11.5, '#e8562f');
            pen.oval(hook[0] + 1, hook[1] + 20, 6, 8.5, '#ffd27a');
            pen.capsule(hook[0] - 5, hook[1] + 10, 1.8, hook[0] + 5, hook[1] + 10, 1.8, '#7a4a22');
            pen.capsule(hook[0] - 5, hook[1] + 32, 1.8, hook[0] + 5, hook[1] + 32, 1.8, '#7a4a22');
          }
        };
        // Later shapes cover earlier ones: far arm, rags, body, head, near arm. The near arm stays
        // last so that its hand and lantern pass in front of the cloth.
        arm(false);
        for (const [i, rag] of rags.entries()) {
          pen.band(rag, way => 25 - way * 22, i % 2 ? deep(cloth, 0.42) : deep(cloth, 0.3));
          pen.band(rag, way => 15 - way * 14, i % 2 ? deep(cloth, 0.16) : cloth);
        }
        pen.within(pose.x, pose.y - MIDDLE, pose.tilt, 1, () => {
          pen.path(
            'M-23 -14C-20 -32 20 -34 25 -14C28 2 27 14 25 24C14 30 -14 30 -25 24C-27 10 -26 -2 -23 -14Z',
            deep(cloth, 0.34),
          );
          pen.path(
            'M-19 -13C-16 -28 17 -30 22 -13C24 0 24 10 22 18C12 23 -10 23 -20 18C-22 8 -22 -2 -19 -13Z',
            { from: [12, -28, lit(cloth, 0.18)], to: [-8, 20, cloth] },
          );
          pen.path('M-2 -30L16 -28L10 6Z', lining);
          pen.path('M-6 -29L0 -31L13 8L7 12Z', deep(lining, 0.3));
          pen.path('M-21 8C-8 13 12 13 24 8L24 15C12 20 -10 20 -21 15Z', lining);
        });
        pen.within(...onTrunk(pose, MIDDLE, 7, -44), pose.tilt * 0.5 + pose.head, 1.12, () => {
          // Back of the hood. Its front edge is painted after the face, which therefore sits
          // between two layers of cloth.
          pen.path('M-20 8C-24 -18 -8 -30 6 -28C22 -26 26 -8 22 8C18 20 -14 22 -20 8Z', deep(cloth, 0.46));
          const pale =
            kind.face === 'skull' ? '#f2ead8' : kind.face === 'child' ? mix(glow, '#ffffff', 0.7) : '#fff7ea';
          pen.path('M-9 -8C-8 -18 16 -18 18 -6C19 4 15 14 7 16C-3 16 -10 4 -9 -8Z', pale);
          const shut = pose.pain > 0.5;
          for (const [x, size] of [
            [2, 1],
            [12.5, 0.8],
          ] as const) {
            if (shut) pen.line([x - 3, -2, x, 0, x + 3, -2], 1.8, '#241628');
            else {
              pen.oval(
                x,
                -1,
                3.6 * size,
                kind.face === 'fox' ? 2 : 5 * size,
                '#241628',
                kind.face === 'fox' ? 14 : 0,
              );
              pen.glow(x, -1, 6, 6, fade(glow, 0.95));
              pen.oval(x, -1, 1.5, 1.7, '#ffffff');
            }
          }
          if (kind.face === 'mask') {
            pen.line([-4, -8, 4, -6], 2, '#c0303f');
            pen.line([10, -6, 16, -8], 2, '#c0303f');
            pen.oval(7, 9, 3.2, 1.6 + pose.jaw * 2.6, '#c0303f');
          } else if (kind.face === 'skull') {
            pen.path('M6 3L8.4 7L5 7Z', '#241628');
            pen.line([1, 10, 13, 9], 1.6, '#241628');
            for (const x of [3, 6, 9, 12]) pen.line([x, 8, x, 12], 1.2, '#241628');
          } else pen.oval(8, 7.6, 2.4, 1 + pose.jaw * 3.4, '#7a2a44');
          pen.path(
            'M-20 10C-23 -18 -8 -29 6 -28C20 -27 25 -12 22 2C20 -10 14 -18 4 -17C-8 -16 -12 -4 -11 12C-14 16 -18 14 -20 10Z',
            { from: [12, -24, lit(cloth, 0.2)], to: [-14, 8, cloth] },
          );
          if (kind.face === 'fox')
            for (const [x, turn] of [
              [-9, -18],
              [13, 12],
            ] as const)
              pen.within(x, -22, turn, 1, () => {
                pen.path('M-8 4C-9 -8 -5 -16 -1 -23C5 -15 9 -6 9 4Z', deep(cloth, 0.12));
                pen.path('M-4 3C-5 -6 -2 -11 0 -16C3 -10 5 -4 5 3Z', '#e0485a');
              });
        });
        arm(true);
      });
    },
  };
}
