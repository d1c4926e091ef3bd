import type { Finish } from '../finish';
import type { Pen } from '../Pen';
import type { Motion } from './motion';
import { poseAt } from './motion';

export type Picture = (pen: Pen) => void;

/** A picture, for how many ticks it stays, and what the game hears when it comes. */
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

/** One animation folder. Actions are worked out when asked for. */
export interface Figure {
  /** A sheet for each action, or one for all. */
  sheets: 'each' | 'one';
  finish?: Finish;
  actions: Readonly<Record<string, () => Act>>;
}

/** A moment of a motion, with all that hangs from the body as it hangs just then. */
export interface Moment<P, H> {
  pose: P;
  hung: H;
  tick: number;
  /** Runs on evenly, by one for each round of a loop: steps, wing beats and waves keep to it. */
  beat: number;
  motion: Motion<P>;
}

/** A body that follows motions. */
export interface Rig<P extends object, H> {
  rest: P;
  /** Makes what hangs from the body; `follow` moves it by one tick, and gives its state. */
  hang(): (pose: P, wind: number, beat: number) => H;
  paint(pen: Pen, moment: Moment<P, H>): void;
}

/**
 * Plays a motion on a body. A body and its weapon come out picture for picture alike.
 * `sparing` leaves out every other picture that nothing happens at: large bodies move slowly anyway.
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
  // Cloth has to hang quietly, or to swing along already, before the first picture.
  for (let tick = -2 * Math.max(ticks, 16); tick < 0; tick++) follow(pose(loop ? tick : 0), wind, beat(tick));

  const starts = new Set([0, ...drawn.slice(1)]);
  for (const tick of [...Object.keys(move), ...Object.keys(events), ...Object.keys(sounds)].map(Number))
    starts.add(tick);
  // An offset counts at each step that a frame stays: so such a frame stays for one only.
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
