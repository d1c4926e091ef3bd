import { classes } from '#platform/core/classes';
import type { FrameMove, FrameNotice, FrameSound } from './FrameArt';

/** What a render tells its owner. */
export class RenderEvent {
  /** The art is there, or known to be missing. */
  static readonly RES_READY = 'resReady';
  /** Once at the end of a play that does not loop; its last picture stays. */
  static readonly RENDER_PLAY_END = 'renderPlayEnd';
  /** At every step, also when there is no way to go. */
  static readonly RENDER_FRAME_MOVE = 'renderFrameMove';
  static readonly RENDER_FRAME_EVENT = 'renderFrameEvent';
  static readonly RENDER_FRAME_SOUND = 'renderFrameSound';
}

declare module '../events' {
  interface DisplayEvents {
    resReady: DisplayEvent;
    renderPlayEnd: DisplayEvent;
    renderFrameMove: DisplayEvent<FrameMove>;
    renderFrameEvent: DisplayEvent<FrameNotice>;
    renderFrameSound: DisplayEvent<FrameSound>;
  }
}

classes.register('core.RenderEvent', RenderEvent);
