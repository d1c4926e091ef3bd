import { classes } from '#platform/core/classes';
import type { FrameMove, FrameNotice, FrameSound } from './FrameArt';

/** Events of `MmeRender`. */
export class RenderEvent {
  /** The files have been loaded or are missing. */
  static readonly RES_READY = 'resReady';
  /** An action has ended. Its last picture stays visible. Not raised for actions that are repeated forever. */
  static readonly RENDER_PLAY_END = 'renderPlayEnd';
  /** Raised at each step of the animation, even if the step has no movement. */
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
