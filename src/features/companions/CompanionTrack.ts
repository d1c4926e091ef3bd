import { LevelTrack, type TrackMove } from '#player/growth/LevelTrack';
import type { CompanionEvent } from './CompanionInfo';

/** How a track of one companion has moved. */
export interface CompanionMove extends CompanionEvent, TrackMove {}

interface Owner {
  /** Its lists have changed: the heroes get the new ones. */
  updateProps(): void;
  tell(code: string, move: TrackMove): void;
}

/** A level of one companion. Without an owner it only shows what a level would give. */
export abstract class CompanionTrack<O extends Owner> extends LevelTrack {
  /** Raised whenever the server has set it. */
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
