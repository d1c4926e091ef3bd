import { type Prop, PropUtils } from '#data/PropUtils';
import { mergeAtts } from '../items/atts';
import { AttSource } from './AttSource';

/** From where to where a track has gone. Screens run their bars by it. */
export interface TrackMove {
  readonly oldLevel: number;
  readonly oldExp: number;
  readonly newLevel: number;
  readonly newExp: number;
}

/** A level with the experience inside it. What both give is worked out when somebody asks, and kept until they change. */
export abstract class LevelTrack extends AttSource {
  /** Whether experience gives something before the level is full. */
  protected readonly givesByExp: boolean = true;
  private _exp = 0;
  private _nextAtts: Prop[] | undefined = undefined;

  constructor(private _level = 0) {
    super();
  }

  abstract get isFullLevel(): boolean;

  /** What the next level will give. */
  protected makeNextAtts(): Prop[] {
    return [];
  }

  /** After every setting, also of what it was already: the server has answered. */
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

  /** What isn't given stays as it is. */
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

/** What a level gives for good, with what each `span` of experience inside it adds. */
export function attsWithin(attId: number, spanAttId = 0, exp = 0, span = 0): Prop[] {
  const added = span ? PropUtils.getPropsByRandomAttId(spanAttId, exp / span) : [];
  return mergeAtts(added, PropUtils.getPropsByRandomAttId(attId));
}
