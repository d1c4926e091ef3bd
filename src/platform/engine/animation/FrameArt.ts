import { Rectangle, Texture } from 'pixi.js';

type Pair = readonly [number, number];

/** The file that tells how a folder's pictures move, as it comes. */
export interface FrameDescription {
  /** A sheet for each action, named after it; else one for the whole folder. */
  isNew?: boolean;
  /** For renders that play by themselves. */
  frameRate?: number;
  mc?: Readonly<Record<string, ActionDescription>>;
}

export interface ActionDescription {
  points?: Readonly<Record<string, Pair>>;
  frames: readonly FrameRecord[];
}

export interface FrameRecord {
  /** Place in the sheet: x, y, width, height. */
  cut: readonly [number, number, number, number];
  /** The picture's corner, seen from the point between the feet. */
  at: Pair;
  /** For how many steps it stays. */
  hold?: number;
  /** The way at each of these steps, for a figure that faces right. */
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

/** A picture with the steps that it covers; its events and its sound belong to the first of them. */
export interface Frame {
  readonly start: number;
  readonly end: number;
  readonly move?: FrameMove;
  readonly events?: readonly FrameNotice[];
  readonly sound?: FrameSound;
  /** None until its sheet is there. */
  texture?: Texture;
}

/** An action ready to play. */
export interface Clip {
  /** In steps, as all places in an action are. */
  readonly length: number;
  readonly frames: readonly Frame[];
  readonly points?: ActionDescription['points'];
}

/** The art of one folder: its actions, and pictures cut once for all who show them. */
export class FrameArt {
  readonly frameRate: number;
  /** What has arrived, by file name; none in place of a missing one. */
  readonly sheets = new Map<string, Texture | undefined>();
  readonly #clips = new Map<string, Clip>();

  constructor(
    readonly folder: string,
    private readonly description: FrameDescription,
  ) {
    const { frameRate = 0, mc = {} } = description;
    this.frameRate = frameRate > 0 ? frameRate : 24;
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

  /** File names, without extension, of the sheet of an action or of all sheets. */
  sheetNames(action?: string): string[] {
    if (!this.description.isNew) return [folderName(this.folder)];
    if (action === undefined) return [...this.#clips.keys()];
    return this.#clips.has(action) ? [action] : [];
  }

  /** Whether the pictures of an action are there, or known to be missing. */
  hasSheet(action: string): boolean {
    return this.sheetNames(action).every(name => this.sheets.has(name));
  }

  /** Cuts the pictures out of a sheet that is new. Without one they are empty. */
  addSheet(name: string, sheet: Texture | undefined): void {
    if (this.sheets.has(name) && this.sheets.get(name) === sheet) return;
    this.sheets.set(name, sheet);
    for (const [action, { frames }] of this.#clips) {
      if (this.description.isNew && action !== name) continue;
      const records = this.description.mc![action].frames;
      frames.forEach((frame, i) => {
        // A picture that goes on under a new event stays the same texture.
        const goesOn = i > 0 && samePicture(records[i], records[i - 1]);
        frame.texture = goesOn ? frames[i - 1].texture : cutPicture(sheet, records[i]);
      });
    }
  }
}

/** The frame that covers a step; none behind the end. */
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

/** A sprite that takes over the texture's anchor stands with its feet on its own origin. */
function cutPicture(sheet: Texture | undefined, { cut, at }: FrameRecord): Texture {
  const [x, y, width, height] = cut;
  if (!sheet || !(width > 0 && height > 0)) return Texture.EMPTY;
  return new Texture({
    source: sheet.source,
    frame: new Rectangle(sheet.frame.x + x, sheet.frame.y + y, width, height),
    defaultAnchor: { x: -at[0] / width, y: -at[1] / height },
  });
}
