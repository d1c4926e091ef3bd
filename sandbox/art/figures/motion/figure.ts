import type { Finish } from '../finish';
import type { Pen } from '../Pen';
import type { Motion } from './motion';
import { poseAt } from './motion';

export type Picture = (pen: Pen) => void;

/**
 * Frame of an animation. `hold` is its duration in ticks of 1/24 s. `events` are the events that it triggers in the
 * game.
 */
export interface Frame {
  picture: Picture;
  hold: number;
  move?: readonly [number, number];
  events?: readonly (readonly [string, string])[];
  sound?: string;
}

export interface Act {
  frames: readonly Frame[];
  points?: Readonly<Record<string, readonly [number, number]>>;
}

/** Content of an animation folder. The functions in `actions` are called only when an action is requested. */
export interface Figure {
  /** Whether each action has its own picture sheet, or all actions share one. */
  sheets: 'each' | 'one';
  finish?: Finish;
  actions: Readonly<Record<string, () => Act>>;
}

/** State of a body in one tick of a motion, including its hair and cloth. */
export interface Moment<P, H> {
  pose: P;
  hung: H;
  tick: number;
  /**
   * Number of completed repetitions of the motion, with fractions. Steps, wing beats and waves depend on this value.
   */
  beat: number;
  motion: Motion<P>;
}

/** Body that can perform motions. */
export interface Rig<P extends object, H> {
  rest: P;
  /** Creates hair and cloth. Returns a function that simulates one tick and returns their state. */
  hang(): (pose: P, wind: number, beat: number) => H;
  paint(pen: Pen, moment: Moment<P, H>): void;
}

/**
 * Returns the frames of a motion. A body and its separate weapon get frames of the same durations. `sparing` is for
 * large bodies, which move slowly. It omits every other picture, unless the picture triggers an event or the motion
 * repeats.
 */
export function perform<P extends object, H>(
  rig: Rig<P, H>,
  motion: Motion<P>,
  sparing = false,
): readonly Frame[] {
  const { ticks, loop, wind = 0, move = {}, events = {}, sounds = {} } = motion;
  const drawn =
    sparing && !loop ? motion.drawn.filter((tick, i) => i % 2 === 0 || events[tick]) : motion.drawn;
  const follow = rig.hang();
  const beat = (tick: number) => tick / (loop ? ticks : 16);
  const pose = (tick: number) => poseAt(motion, rig.rest, tick);
  // Simulates the time before the first frame, so that hair and cloth start in a natural position.
  for (let tick = -2 * Math.max(ticks, 16); tick < 0; tick++) follow(pose(loop ? tick : 0), wind, beat(tick));

  const starts = new Set([0, ...drawn.slice(1)]);
  for (const tick of [...Object.keys(move), ...Object.keys(events), ...Object.keys(sounds)].map(Number))
    starts.add(tick);
  // Frames with a movement last one tick, because the game applies the movement in each tick.
  for (const tick of Object.keys(move).map(Number)) if (tick + 1 < ticks) starts.add(tick + 1);

  const frames: Frame[] = [];
  let picture: Picture = () => {};
  let last: Frame | undefined;
  for (let tick = 0; tick < ticks; tick++) {
    const now = pose(tick || drawn[0]);
    const moment = { pose: now, hung: follow(now, wind, beat(tick)), tick, beat: beat(tick), motion };
    if (!tick || (drawn.includes(tick) && tick !== drawn[0])) picture = pen => rig.paint(pen, moment);
    if (starts.has(tick)) {
      last = { picture, hold: 1, move: move[tick], events: events[tick], sound: sounds[tick] };
      frames.push(last);
    } else if (last) last.hold++;
  }
  return frames;
}
