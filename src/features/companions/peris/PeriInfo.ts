/*
 * Joins the three ways in which a peri grows, its level, boundary and stars, into one record.
 * Quality and skill level come from the boundary, which also decides through `isOpen` whether the
 * stars are available. The same class serves for the player's own peris, which have a parent
 * system, and for detached previews, which have none. Changes to attributes are passed on to
 * `PeriCon`.
 */
import { ConstD } from '#data/ConstD';
import type { SpiritData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { holds } from '#player/growth/GrowthCom';
import { ShareView } from '#ui/widgets/ShareView';
import { type CompanionCost, type CompanionEvent, type CompanionSystem, HeroType } from '../CompanionInfo';
import type { CompanionMove } from '../CompanionTrack';
import { FedCompanionInfo } from '../FedCompanionInfo';
import { PeriBoundaryInfo } from './PeriBoundaryInfo';
import { PeriLevelInfo } from './PeriLevelInfo';
import { PeriStarInfo } from './PeriStarInfo';

/**
 * Adds the events of the peris to the typed event list of `App`, so that the data of each event is
 * checked where it is sent or heard.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.perisLoaded]: undefined;
    /** The peri in battle has changed. `idArr` contains the IDs of the previous and the new peri. */
    [Events.periSent]: CompanionEvent;
    [Events.periActivated]: CompanionEvent;
    [Events.periRaised]: CompanionMove;
    [Events.periBoundaryRaised]: CompanionMove;
    [Events.periStarred]: CompanionMove;
  }
}

/** A peri. `levelInfo` is its level, `starInfo` its boundary, and `newStarInfo` its stars. */
export class PeriInfo extends FedCompanionInfo<SpiritData> {
  override readonly heroType = HeroType.PERI;
  readonly levelInfo: PeriLevelInfo;
  readonly starInfo: PeriBoundaryInfo;
  readonly newStarInfo: PeriStarInfo;

  constructor(parent: CompanionSystem | undefined, cfg: SpiritData, level = 0, boundary = 0, star = 0) {
    super(parent, cfg);
    this.levelInfo = new PeriLevelInfo(this, level);
    this.starInfo = new PeriBoundaryInfo(this, cfg, boundary);
    // A row without `starId` uses 0. If the star table has no row for the ID, the peri has no star
    // steps and its buff ID is 0.
    this.newStarInfo = new PeriStarInfo(this, cfg.starId ?? 0, star);
  }

  protected override get tracks() {
    return [this.levelInfo, this.starInfo, this.newStarInfo];
  }

  override updateProps(): void {
    // Looked up by its registered name. An import would close a circle, as `PeriCon` imports
    // `PeriSysInfo`, which imports this class.
    use('PeriCon')?.updatePeriPropById(this.id);
  }

  get effectActionName(): string {
    return this.effectRes;
  }
  get headRes(): string | undefined {
    return this._cfg.head ? ConstD.getPeriHeadIconUrl(this._cfg.head) : undefined;
  }
  get star(): number {
    return this.newStarInfo.star;
  }
  override get quality(): number {
    return this.starInfo.quality;
  }
  get isOpen(): boolean {
    return this.newStarInfo.isOpen;
  }
  get starIconRes(): string {
    const slot = this.starInfo.curSlotInfo;
    // Empty until the current boundary is unlocked, so callers have to expect a peri without an
    // icon.
    return slot?.isUnlock ? slot.curRes : '';
  }
  override get skillLevel(): number {
    return this.starInfo.curSkillLv;
  }
  get nextSkillLevel(): number {
    return this.starInfo.nextSkillLv;
  }

  protected override onActivated(): void {
    ShareView.showView_Peri(this.effectRes, this.effectActionName);
    this.tell(Events.periActivated);
  }

  override get conditionDesc(): string {
    if (!this.isActive) return Msg.getPHE('common_open_after_active');
    // Looks for the boundary that brings the next skill level. In the test's table skill level 1
    // belongs to boundary 2, so a peri at boundary 1 with skill level 0 names boundary 2. If no
    // boundary gives a higher level, the text is empty.
    const boundary = this.starInfo.getNeedBoundary(this.skillLevel + 1);
    return boundary ? Msg.getPHE('peri_skill_unlock_condition_desc', boundary) : '';
  }

  protected override costOf(kind: string, slot: number): CompanionCost {
    // The slot matters just for levels. Any kind other than `level` and `star` gets the cost of
    // the boundary.
    if (kind === 'level') return this.levelInfo.costAt(slot);
    return kind === 'star' ? this.newStarInfo.cost : this.starInfo.cost;
  }

  // Red points

  canUpBoundary(): boolean {
    const { isFullLevel, consumeItem, singleUse } = this.starInfo;
    // Items for a single feeding are enough, not for the whole step. With `singleUse` 1 and
    // `consumeNumber` 2, one item already counts.
    return this.isActive && !isFullLevel && holds(consumeItem, singleUse);
  }
  canUpStar(): boolean {
    const { isOpen, isFullLevel, consumeItem, singleUse } = this.newStarInfo;
    // Stars also need `isOpen`, so items for them don't count before the last boundary is reached.
    return this.isActive && isOpen && !isFullLevel && holds(consumeItem, singleUse);
  }
  /**
   * `PeriBoundaryStackView` refers to this method by its name in a string, so both have to be
   * renamed together.
   */
  checkRedPoint_BoundaryTab(): boolean {
    return this.canUpBoundary();
  }

  // Previews of other levels

  getLevelInfoByLevel(level = 1): PeriLevelInfo {
    // Without an owner the level belongs to no peri, so a preview can't change the player's
    // records.
    return new PeriLevelInfo(undefined, level);
  }
  getStarInfoByStar(boundary = 1): PeriBoundaryInfo {
    return new PeriBoundaryInfo(undefined, this._cfg, boundary);
  }
  /** Returns a copy of this peri with the given levels. Used to show another player's peri. */
  getTempInfo(level = 1, boundary = 1, star = 1): PeriInfo {
    // The copy has its own boundary, and its stars open by that one: in the test, boundary 1 of 2
    // gives false and boundary 2 gives true.
    return new PeriInfo(undefined, this._cfg, level, boundary, star);
  }
}

classes.register('com.PeriInfo', PeriInfo, ['IItemActivationTip']);
