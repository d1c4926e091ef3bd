import { Data } from '#data/Data';
import { Feature } from '#data/features';
import type { SpiritData } from '#data/tables';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import type { TrackMove } from '#player/growth/LevelTrack';
import { StepTrack } from '../StepTrack';
import { PeriBoundarySlotInfo } from './PeriBoundarySlotInfo';
import type { PeriInfo } from './PeriInfo';
import type { BoundaryStep } from './tables';

/** Boundary (rank) of a peri. It determines the peri's quality and skill level. The last boundary unlocks the stars. */
export class PeriBoundaryInfo extends StepTrack<PeriInfo, BoundaryStep> {
  protected override readonly code = Events.periBoundaryRaised;
  /** Records of the boundaries that the page shows. The first boundary has no record. */
  readonly slotInfoArr: readonly PeriBoundarySlotInfo[];

  constructor(
    peri: PeriInfo | undefined,
    readonly cfg: SpiritData,
    level = 0,
  ) {
    super(peri, level);
    this.slotInfoArr = this.steps.flatMap(({ star = 0 }, place) =>
      star >= 2 ? new PeriBoundarySlotInfo(this, cfg, place + 1) : [],
    );
  }

  override get steps(): readonly BoundaryStep[] {
    return Data.getItem('SpiritGradationData', this.cfg.spiritGradationId ?? 0)?.data ?? [];
  }
  protected override get isOpened(): boolean {
    return NewFunction.isOpen(Feature.PERI_BOUNDARIES);
  }

  get quality(): number {
    return this.curStarCfg?.color ?? 1;
  }
  get curSkillLv(): number {
    return this.curStarCfg?.skillLv ?? 0;
  }
  get nextSkillLv(): number {
    return this.nextStarCfg?.skillLv ?? 0;
  }
  get curLvName(): string {
    return this.curStarCfg?.nameStr ?? '';
  }
  get nextLvName(): string {
    return this.nextStarCfg?.nameStr ?? '';
  }

  getSlotInfoByLevel(level: number): PeriBoundarySlotInfo | undefined {
    return this.slotInfoArr.find(slot => slot.level === level);
  }
  /** Record of the current boundary. While the peri is at the first boundary, this is the record of the second one. */
  get curSlotInfo(): PeriBoundarySlotInfo | undefined {
    return this.getSlotInfoByLevel(Math.max(2, this.level));
  }
  /** Unused in this project, but kept for extensions. */
  get nextSlotInfo(): PeriBoundarySlotInfo | undefined {
    return this.getSlotInfoByLevel(this.level + 1);
  }

  /** Returns the name of the first boundary with this skill level. */
  getNeedBoundary(skillLevel: number): string {
    return this.firstWith('skillLv', skillLevel, 'nameStr') ?? '';
  }

  protected override onSet(move: TrackMove): void {
    const { oldLevel, oldExp, newLevel, newExp } = move;
    const stars = this.owner?.newStarInfo;
    const isMoved = newLevel !== oldLevel || newExp !== oldExp;
    // The last boundary unlocks the stars. Sets the first star here, because the server sends it later.
    if (isMoved && this.isFullLevel && stars && !stars.level && !stars.exp) stars.setLevelAndExp(1);
    super.onSet(move);
  }
}

classes.register('com.PeriBoundaryInfo', PeriBoundaryInfo);
