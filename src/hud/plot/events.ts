import type { RectLike } from '#data/PlotConstD';
import type * as Events from '#framework/events';
import type { PlotScript } from '#platform/core/PlotScript';
import type { PointLike } from '#platform/core/Random';
import type { Words } from '#platform/core/words';

export type Callback = () => unknown;

/** Task whose dialog has started a plot. */
export interface TaskState {
  taskId: number;
  state: number;
}

export interface Line {
  text: string;
  /** Row ID in `HeroData`. 0 for the player. */
  actorId: number;
  actorName?: string;
  actorPic?: string;
  /** 0 for the left side, otherwise right. */
  side: number;
  /** Milliseconds until the line closes automatically. 0 means only by a tap. */
  duration: number;
  /** Called when the line has closed. */
  callback?: Callback;
  skipHandler?: Callback;
  taskState?: TaskState;
}

/** Common data of all guides. */
export interface Pointing {
  relateUI: string;
  /** Called when the control has disappeared. Returns whether the guide ends. */
  onHide: () => boolean;
  callback: Callback;
  script: PlotScript;
  index: number;
}

declare module '#platform/core/App' {
  interface AppEvents extends Record<Words<'c49 c52 c53 c54 c58 c59 c65 c67 c70 c72 c74 c179'>, undefined> {
    [Events.plotWanted]: { plotId: number; oldStyle?: boolean; taskState?: TaskState; callback?: Callback };
    [Events.plotSkipped]: { plotId?: number };
    [Events.plotStateAsked]: { callback?: (listing: string) => unknown } | undefined;
    [Events.plotFinished]: { plotId: number };
    [Events.scriptStarted]: { script: PlotScript };
    [Events.plotStyleChanged]: { style: 'old' } | undefined;
    [Events.plotSkippable]: { plotId?: number };
    [Events.guidesClosed]: { flag: number; skip?: boolean; script: PlotScript };
    [Events.guideStepClosed]: { script: PlotScript; index: number };
    [Events.arrowWanted]: Pointing & { showPos: PointLike; direction: number; still: boolean };
    [Events.focusWanted]: Pointing & {
      focusRect?: RectLike;
      maskAlpha: number;
      still: boolean;
      pressMode: number;
      halo: number;
    };
    [Events.guideTextWanted]: Pointing & {
      text: string;
      showPos: PointLike;
      size: PointLike;
      img?: string;
      actorId: number;
    };
    [Events.bubbleWanted]: Line & { y: number };
    [Events.dialogWanted]: Line;
  }
}
