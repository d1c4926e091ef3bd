import type { RectLike } from '#data/PlotConstD';
import type { PlotScript } from '#platform/core/PlotScript';
import type { PointLike } from '#platform/core/Random';
import type { Words } from '#platform/core/words';

export type Callback = () => unknown;

/** Of the task whose dialog has asked for a plot. */
export interface TaskState {
  taskId: number;
  state: number;
}

export interface Line {
  text: string;
  /** A row of HeroData; 0 is the player. */
  actorId: number;
  actorName?: string;
  actorPic?: string;
  /** 0 is the left. */
  side: number;
  /** Milliseconds until it closes by itself; 0 leaves that to a tap. */
  duration: number;
  /** It has closed. */
  callback?: Callback;
  skipHandler?: Callback;
  taskState?: TaskState;
}

/** What all guides are asked for with. */
export interface Pointing {
  relateUI: string;
  /** The control has gone. Tells whether the guide ends with it. */
  onHide: () => boolean;
  callback: Callback;
  script: PlotScript;
  index: number;
}

declare module '#platform/core/App' {
  interface AppEvents extends Record<Words<'c49 c52 c53 c54 c58 c59 c65 c67 c70 c72 c74 c179'>, undefined> {
    /** For the manager: play, skip, tell its state. */
    c50: { plotId: number; oldStyle?: boolean; taskState?: TaskState; callback?: Callback };
    c51: { plotId?: number };
    c73: { callback?: (listing: string) => unknown } | undefined;
    /** A plot is done; a script has begun; it is of the old style; it may be skipped now. */
    c55: { plotId: number };
    c56: { script: PlotScript };
    c66: { style: 'old' } | undefined;
    c68: { plotId?: number };

    /** For the overlay: close a script's guides of some kinds, or that of one step. */
    c60: { flag: number; skip?: boolean; script: PlotScript };
    c61: { script: PlotScript; index: number };
    /** An arrow, a focus, a text. */
    c62: Pointing & { showPos: PointLike; direction: number; still: boolean };
    c63: Pointing & {
      focusRect?: RectLike;
      maskAlpha: number;
      still: boolean;
      pressMode: number;
      halo: number;
    };
    c64: Pointing & { text: string; showPos: PointLike; size: PointLike; img?: string; actorId: number };

    /** A line as a bubble whose foot stands at `y`, and one in the dialog. */
    c69: Line & { y: number };
    c71: Line;
  }
}
