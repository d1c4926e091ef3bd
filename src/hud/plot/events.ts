import type { RectLike } from '#data/PlotConstD';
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
    /** Requests to the plot manager: play, skip, and list the state. */
    c50: { plotId: number; oldStyle?: boolean; taskState?: TaskState; callback?: Callback };
    c51: { plotId?: number };
    c73: { callback?: (listing: string) => unknown } | undefined;
    /** A plot has finished, a script has started, the old style is on or off, and a plot can be skipped. */
    c55: { plotId: number };
    c56: { script: PlotScript };
    c66: { style: 'old' } | undefined;
    c68: { plotId?: number };

    /** Requests to close guides: some kinds of a script, or that of one step. */
    c60: { flag: number; skip?: boolean; script: PlotScript };
    c61: { script: PlotScript; index: number };
    /** Requests to show an arrow, a focus or a text. */
    c62: Pointing & { showPos: PointLike; direction: number; still: boolean };
    c63: Pointing & {
      focusRect?: RectLike;
      maskAlpha: number;
      still: boolean;
      pressMode: number;
      halo: number;
    };
    c64: Pointing & { text: string; showPos: PointLike; size: PointLike; img?: string; actorId: number };

    /** Requests to show a line: as a bubble with its lower edge at `y`, or in the dialog. */
    c69: Line & { y: number };
    c71: Line;
  }
}
