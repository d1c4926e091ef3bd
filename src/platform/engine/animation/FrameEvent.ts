import { classes } from '#platform/core/classes';

/** Names of events that characters and effects raise in a fight. Some of them come from the animation files. */
export class FrameEvent {
  static readonly RES_COMPLETE = 'res_complete';
  static readonly ACTION_PLAY_END = 'action_play_end';
  static readonly ACTION_INTERRUPT = 'action_interrupt';
  static readonly EFFECT_PLAY_END = 'effect_play_end';
  static readonly FRAME_MOVE = 'frame_move';
  static readonly FRAME_SOUND = 'frame_sound';
  static readonly BULLET = 'bullet';
  static readonly HIT = 'hit';
  static readonly HIT_STIFF_BEGIN = 'hit_stiff_begin';
  static readonly HIT_STIFF_END = 'hit_stiff_end';
  static readonly PLAY_SHAKE = 'play_shake';
}

/** Arguments of the handlers, by event. */
export interface FrameEvents {
  res_complete: [];
  action_play_end: [];
  action_interrupt: [];
  /** Raised when an effect has ended. `entry` describes this effect. */
  effect_play_end: [entry: any];
  frame_move: [offsetx: number, offsety: number];
  frame_sound: [name: string];
  /**
   * Launches a bullet. The text is "x,y". A positive `x` moves the start of the bullet backwards by this number of
   * pixels.
   */
  bullet: [text: string];
  hit: [];
  hit_stiff_begin: [];
  hit_stiff_end: [];
  /** Shakes the map. The text is "kind:x:y:ms", see `shakeMap`. */
  play_shake: [text: string];
}

classes.register('core.FrameEvent', FrameEvent);
