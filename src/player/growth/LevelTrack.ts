import { type Prop, PropUtils } from '#data/PropUtils';
import { mergeAtts } from '../items/atts';
import { AttSource } from './AttSource';

/** Change of level and experience. Windows use it to animate progress bars. */
export interface TrackMove {
  readonly oldLevel: number;
  readonly oldExp: number;
  readonly newLevel: number;
  readonly newExp: number;
}

/**
 * Level and experience of something that can be upgraded, such as a companion. The attributes are calculated
 * on first use and kept until the level or the experience changes.
 */
export abstract class LevelTrack extends AttSource {
  /** Whether experience already gives attributes before the next level is reached. */
  protected readonly givesByExp: boolean = true;
  private _exp = 0;
  private _nextAtts: Prop[] | undefined;

  constructor(private _level = 0) {
    super();
  }

  abstract get isFullLevel(): boolean;

  /** Calculates the attributes of the next level. */
  protected makeNextAtts(): Prop[] {
    return [];
  }

  /** Called by `setLevelAndExp`, even if nothing has changed. */
  protected onSet(_move: TrackMove): void {}

  get level(): number {
    return this._level;
  }

  get exp(): number {
    return this._exp;
  }

  get nextAtts(): Prop[] {
    return (this._nextAtts ??= this.makeNextAtts());
  }

  override updateAtts(): void {
    this._nextAtts = undefined;
    super.updateAtts();
  }

  /** Sets the level and the experience. A value that is missing stays unchanged. */
  setLevelAndExp(level?: number | null, exp?: number | null): void {
    const { _level: oldLevel, _exp: oldExp } = this;
    const newLevel = level ?? oldLevel;
    const newExp = exp ?? oldExp;
    this._level = newLevel;
    this._exp = newExp;
    if (newLevel !== oldLevel || (this.givesByExp && newExp !== oldExp)) this.updateAtts();
    this.onSet({ oldLevel, oldExp, newLevel, newExp });
  }
}

/**
 * Returns the attributes of a level, and the additional attributes for its experience. `spanAttId` is the ID
 * of the attributes for `span` points of experience.
 */
export function attsWithin(attId: number, spanAttId = 0, exp = 0, span = 0): Prop[] {
  const added = span ? PropUtils.getPropsByRandomAttId(spanAttId, exp / span) : [];
  return mergeAtts(added, PropUtils.getPropsByRandomAttId(attId));
}
