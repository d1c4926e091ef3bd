import type { RectLike } from '#data/PlotConstD';
import type * as Events from '#framework/events';
import type { PlotScript } from '#platform/core/PlotScript';
import type { PointLike } from '#platform/core/Random';

export type Callback = () => unknown;

/** Task whose dialog has started a plot. */
export interface TaskState {
  taskId: number;
  state: number;
}

export interface Line {
  text: string;
  /** ID of the speaker in `HeroData`. 0 means the player. */
  actorId: number;
  actorName?: string;
  actorPic?: string;
  /** Side of the screen on which the speaker appears. 0 is left, 1 is right. */
  side: number;
  /**
   * Milliseconds after which the dialog line closes automatically. 0 means that only a tap closes the line.
   */
  duration: number;
  /** Called when the dialog line has closed. */
  callback?: Callback;
  skipHandler?: Callback;
  /** Unused in this project, but kept for extensions. */
  taskState?: TaskState;
}

/** Data that every kind of guide needs. */
export interface Pointing {
  relateUI: string;
  /** Called when the control at which the guide is shown has disappeared. Returns whether the guide ends. */
  onHide: () => boolean;
  callback: Callback;
  script: PlotScript;
  index: number;
}

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.targetPreviewHidden]: undefined;
    [Events.plotTookStage]: undefined;
    [Events.plotLeftStage]: undefined;
    [Events.plotScriptReleased]: undefined;
    [Events.guideQueueStarted]: undefined;
    [Events.guideQueueEnded]: undefined;
    [Events.plotsSynced]: undefined;
    [Events.plotHidUI]: undefined;
    [Events.plotDialogClosing]: undefined;
    [Events.plotDialogClosed]: undefined;
    [Events.plotUIUpdated]: undefined;
    [Events.plotHidHeroes]: undefined;
    [Events.plotWanted]: { plotId: number; oldStyle?: boolean; taskState?: TaskState; callback?: Callback };
    [Events.plotSkipped]: { plotId?: number };
    [Events.plotStateAsked]: { callback?: (listing: string) => unknown } | undefined;
    [Events.plotFinished]: { plotId: number };
    [Events.scriptStarted]: { script: PlotScript };
    [Events.plotStyleChanged]: { style: 'old' } | undefined;
    [Events.plotSkippable]: { plotId?: number };
    [Events.guidesClosed]: { flag: number; skip?: boolean; script: PlotScript };
    [Events.guideStepClosed]: { script: PlotScript; index: number };
    [Events.arrowWanted]: Pointing & {
      showPos: PointLike;
      direction: number;
      /** Unused in this project, but kept for extensions. */
      still: boolean;
    };
    [Events.focusWanted]: Pointing & {
      focusRect?: RectLike;
      /** Unused in this project, but kept for extensions. */
      maskAlpha: number;
      still: boolean;
      pressMode: number;
      halo: number;
    };
    [Events.guideTextWanted]: Pointing & {
      text: string;
      showPos: PointLike;
      /** Unused in this project, but kept for extensions. */
      size: PointLike;
      img?: string;
      actorId: number;
    };
    [Events.bubbleWanted]: Line & { y: number };
    [Events.dialogWanted]: Line;
  }
}
