import { LevelTrack, type TrackMove } from './LevelTrack';

export interface TempTrackMove extends TrackMove {
  readonly oldTempExp: number;
  readonly newTempExp: number;
}

/**
 * Level with additional temporary experience. It counts like normal experience, but expires if the level isn't
 * completed in time.
 */
export abstract class TempLevelTrack extends LevelTrack {
  #tempExp = 0;
  #formerTempExp = 0;

  protected abstract onMove(move: TempTrackMove): void;

  get tempExp(): number {
    return this.#tempExp;
  }

  override setLevelAndExp(level?: number | null, exp?: number | null, tempExp?: number | null): void {
    this.#formerTempExp = this.#tempExp;
    this.#tempExp = tempExp ?? this.#tempExp;
    super.setLevelAndExp(level, exp);
  }

  protected override onSet(move: TrackMove): void {
    const oldTempExp = this.#formerTempExp;
    const newTempExp = this.#tempExp;
    // After a change of the level or the normal experience, the base class has already updated the attributes.
    const isUpdated = move.oldLevel !== move.newLevel || move.oldExp !== move.newExp;
    if (!isUpdated && oldTempExp !== newTempExp) this.updateAtts();
    this.onMove({ ...move, oldTempExp, newTempExp });
  }
}
