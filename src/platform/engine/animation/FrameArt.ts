import { Rectangle, Texture } from 'pixi.js';

type Pair = readonly [number, number];

/** File that describes the animations of a folder. */
export interface FrameDescription {
  /** True if each action has its own picture, named like the action. Otherwise there is one picture for all actions. */
  isNew?: boolean;
  /** Number of steps per second, for animations that play automatically. The default is `FRAME_RATE`. */
  frameRate?: number;
  mc?: Readonly<Record<string, ActionDescription>>;
}

export interface ActionDescription {
  /** Named positions on the character, relative to the point between its feet. */
  points?: Readonly<Record<string, Pair>>;
  frames: readonly FrameRecord[];
}

export interface FrameRecord {
  /** Area of the frame in the picture file: x, y, width and height in pixels. */
  cut: readonly [number, number, number, number];
  /** Position of the frame's upper left corner, relative to the point between the character's feet. */
  at: Pair;
  /** Number of steps for which the frame is shown. The default is 1. */
  hold?: number;
  /** Movement per step in pixels while the frame is shown. The values are for a character that faces right. */
  move?: Pair;
  events?: readonly (readonly [name: string, parameter?: string])[];
  sound?: string;
}

export interface FrameMove {
  readonly offsetx: number;
  readonly offsety: number;
}

export interface FrameNotice {
  readonly frameEventName: string;
  readonly frameEventParam: string;
}

export interface FrameSound {
  readonly frameEventParam: string;
}

/**
 * A picture that is shown from step `start` up to, but not including, `end`. Events and sound are raised at `start`.
 */
export interface Frame {
  readonly start: number;
  readonly end: number;
  readonly move?: FrameMove;
  readonly events?: readonly FrameNotice[];
  readonly sound?: FrameSound;
  /** Texture of the frame. Undefined until the picture has been loaded. */
  texture?: Texture;
}

/** An action that can be played. */
export interface Clip {
  /** Number of steps that the action takes. */
  readonly length: number;
  readonly frames: readonly Frame[];
  readonly points?: ActionDescription['points'];
}

/** Steps per second of animations that declare no other rate. */
export const FRAME_RATE = 24;

/** Actions and textures of a folder, shared by all objects that show them. */
export class FrameArt {
  readonly frameRate: number;
  /** Loaded pictures by file name. The value is undefined if a file is missing. */
  readonly sheets = new Map<string, Texture | undefined>();
  readonly #clips = new Map<string, Clip>();

  constructor(
    readonly folder: string,
    private readonly description: FrameDescription,
  ) {
    const { frameRate = 0, mc = {} } = description;
    this.frameRate = frameRate > 0 ? frameRate : FRAME_RATE;
    for (const [action, { frames, points }] of Object.entries(mc)) {
      let length = 0;
      const timed = frames.map(({ hold = 1, move, events, sound }): Frame => {
        const start = length;
        length += Math.max(1, Math.trunc(hold));
        return {
          start,
          end: length,
          move: move && { offsetx: move[0], offsety: move[1] },
          events: events?.map(([name, parameter = '']) => ({
            frameEventName: name,
            frameEventParam: parameter,
          })),
          sound: sound ? { frameEventParam: sound } : undefined,
        };
      });
      if (length) this.#clips.set(action, { length, frames: timed, points });
    }
  }

  clip(action: string): Clip | undefined {
    return this.#clips.get(action);
  }

  /** Returns the file names, without extension, of the pictures for an action or for all actions. */
  sheetNames(action?: string): string[] {
    if (!this.description.isNew) return [folderName(this.folder)];
    if (action === undefined) return [...this.#clips.keys()];
    return this.#clips.has(action) ? [action] : [];
  }

  /** Returns whether the pictures of an action have been loaded or are missing. */
  hasSheet(action: string): boolean {
    return this.sheetNames(action).every(name => this.sheets.has(name));
  }

  /** Creates the textures of the frames from a loaded picture. If the picture is missing, the textures are empty. */
  addSheet(name: string, sheet: Texture | undefined): void {
    if (this.sheets.has(name) && this.sheets.get(name) === sheet) return;
    this.sheets.set(name, sheet);
    for (const [action, { frames }] of this.#clips) {
      if (this.description.isNew && action !== name) continue;
      const records = this.description.mc![action].frames;
      frames.forEach((frame, i) => {
        // Successive frames with the same picture share a texture.
        const isSame = i > 0 && samePicture(records[i], records[i - 1]);
        frame.texture = isSame ? frames[i - 1].texture : cutPicture(sheet, records[i]);
      });
    }
  }
}

/** Returns the frame that an action shows at a step, or undefined after the end of the action. */
export function frameAt({ frames }: Clip, step: number): Frame | undefined {
  for (const frame of frames) if (step < frame.end) return frame;
  return undefined;
}

export function folderName(folder: string): string {
  return folder.split('/').findLast(part => part) ?? '';
}

function samePicture(a: FrameRecord, b: FrameRecord): boolean {
  return a.cut.every((value, i) => value === b.cut[i]) && a.at.every((value, i) => value === b.at[i]);
}

/** Creates the texture of a frame. Its anchor is the point between the feet. */
function cutPicture(sheet: Texture | undefined, { cut, at }: FrameRecord): Texture {
  const [x, y, width, height] = cut;
  if (!sheet || !(width > 0 && height > 0)) return Texture.EMPTY;
  return new Texture({
    source: sheet.source,
    frame: new Rectangle(sheet.frame.x + x, sheet.frame.y + y, width, height),
    defaultAnchor: { x: -at[0] / width, y: -at[1] / height },
  });
}
