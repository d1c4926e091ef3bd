import { LevelTrack, type TrackMove } from '#player/growth/LevelTrack';
import type { CompanionEvent } from './CompanionInfo';

/** Event data about a companion whose level or experience has changed. */
export interface CompanionMove extends CompanionEvent, TrackMove {}

export interface TrackOwner {
  /** Whether the owner only calculates values, for example for a preview. */
  readonly isTemp?: boolean;
  /** Updates the attributes that the companion gives to all heroes. */
  updateProps(): void;
  tell(code: string, move: TrackMove): void;
}

/**
 * Progress of a companion, such as its level or stars. Without `owner` it only calculates values, for example for a
 * preview.
 */
export abstract class CompanionTrack<O extends TrackOwner> extends LevelTrack {
  /** Event that is raised each time the server sends this progress, even if the progress hasn't changed. */
  protected abstract readonly code: string;

  constructor(
    readonly owner: O | undefined,
    level = 0,
  ) {
    super(level);
  }

  get isTemp(): boolean {
    return !this.owner || !!this.owner.isTemp;
  }

  protected override onAtts(): void {
    if (!this.isTemp) this.owner?.updateProps();
  }

  protected override onSet(move: TrackMove): void {
    this.owner?.tell(this.code, move);
  }
}
