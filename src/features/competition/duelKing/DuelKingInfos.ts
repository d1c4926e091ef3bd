import { use } from '#platform/core/classes';
import type { StrongestKingData } from './tables';

const ladder = () => use('DuelKingCon');

/**
 * Grade of the duel ladder. `isEnough` is true if the player can claim the reward of the grade, and `isGot`
 * if the player has claimed it.
 */
export class DuelKingCfg {
  readonly id: number;
  readonly name: string;
  readonly grade2: string;
  readonly grade: number;
  readonly res: string;
  readonly winIntegral: number;
  readonly loseIntegral: number;
  readonly rankingMax: number;
  readonly upgradeMin: number;
  readonly seasonAwards: number;
  readonly upgradeGrade: number;

  constructor(row: StrongestKingData) {
    this.id = row.id;
    this.name = row.name ?? '';
    this.grade2 = row.grade2 ?? '';
    this.grade = row.grade ?? 0;
    this.res = row.res ?? '';
    this.winIntegral = row.winIntegral ?? 0;
    this.loseIntegral = row.loseIntegral ?? 0;
    this.rankingMax = row.rankingMax ?? 0;
    this.upgradeMin = row.upgradeMin ?? 0;
    this.seasonAwards = row.seasonAwards ?? 0;
    this.upgradeGrade = row.upgradeGrade ?? 0;
  }

  get isGot(): boolean {
    return (ladder()?.maxRiseGrade ?? 0) <= this.id;
  }
  get isEnough(): boolean {
    return (ladder()?.myGuardId ?? 0) <= this.id && !this.isGot;
  }
}

/** Reward for reaching a certain number of duel points. */
export class DuelKingPointInfo {
  constructor(
    readonly id: number,
    readonly point: number,
    readonly drop: number,
  ) {}

  get isGot(): boolean {
    return (ladder()?.maxPointGrade ?? 0) >= this.id;
  }
  get isEnough(): boolean {
    return (ladder()?.point ?? 0) >= this.point && !this.isGot;
  }
}
