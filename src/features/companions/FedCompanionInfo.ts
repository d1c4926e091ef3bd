import { holds } from '#player/growth/GrowthCom';
import { Player } from '#player/Player';
import type { SkillRecord } from '#ui/widgets/icons/SkillIconItem';
import { CompanionInfo } from './CompanionInfo';
import type { FeedingTrack } from './FeedingTrack';
import type { StepTrack } from './StepTrack';
import type { CompanionRow } from './tables';

/** A companion that is activated with an item and gets experience from food. */
export abstract class FedCompanionInfo<R extends CompanionRow> extends CompanionInfo<R> {
  abstract readonly levelInfo: FeedingTrack<any>;
  abstract readonly starInfo: StepTrack<any, any>;
  abstract getLevelInfoByLevel(level?: number): FeedingTrack<any>;
  abstract getStarInfoByStar(star?: number): StepTrack<any, any>;
  abstract readonly skillLevel: number;
  /** Text about how the player unlocks the companion's skill or raises its level. */
  abstract readonly conditionDesc: string;
  /** Called when the companion is activated, but not for companions that were already active at the login. */
  protected abstract onActivated(): void;

  get level(): number {
    return this.levelInfo.level;
  }
  override get isActive(): boolean {
    return this.level !== 0;
  }
  set_isActive(flag: boolean): void {
    if (flag === this.isActive) return;
    this.levelInfo.setLevelAndExp(1);
    this.starInfo.setLevelAndExp(1);
    this.isFirstActive = true;
    if (this.isLoaded) this.onActivated();
  }

  canActivate(): boolean {
    return !this.isActive && holds(this.activationItem, this.activationItemNum);
  }
  canUpLevel(): boolean {
    const { isFullLevel, moneyType, moneyNum, consumeType, consumeNumber } = this.levelInfo;
    if (!this.isActive || isFullLevel) return false;
    return !!Player.in?.checkCurrencyEnough(moneyType, moneyNum) && holds(consumeType, consumeNumber);
  }
  checkRedPoint_UpLevelTab(): boolean {
    return this.canActivate() || this.canUpLevel() || this.canUpBattle();
  }

  /** Data for the icon of the companion's skill. */
  get shownSkill(): SkillRecord {
    const { skillCfg, skillLevel, isActive: isUnlock, conditionDesc: conditionTxt } = this;
    return { skillCfg, skillLevel, isUnlock, conditionTxt, isShowNext: true };
  }

  /** Power that the companion has when it is activated. */
  get activateAbility(): number {
    return this.getLevelInfoByLevel().ability + this.getStarInfoByStar().ability;
  }
}
