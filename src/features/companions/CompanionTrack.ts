import { LevelTrack, type TrackMove } from '#player/growth/LevelTrack';
import type { CompanionEvent } from './CompanionInfo';

/** Change of one companion's level or experience. */
export interface CompanionMove extends CompanionEvent, TrackMove {}

interface Owner {
  /** Gives the new attributes to all heroes. */
  updateProps(): void;
  tell(code: string, move: TrackMove): void;
}

/** Level of one companion. Without an owner it only computes what a level gives. */
export abstract class CompanionTrack<O extends Owner> extends LevelTrack {
  /** Event that is raised after each answer of the server. */
  protected abstract readonly code: string;

  constructor(
    readonly owner: O | undefined,
    level = 0,
  ) {
    super(level);
  }

  protected override onAtts(): void {
    this.owner?.updateProps();
  }

  protected override onSet(move: TrackMove): void {
    this.owner?.tell(this.code, move);
  }
}
