import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { PetData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { holds } from '#player/growth/GrowthCom';
import { ShareView } from '#ui/widgets/ShareView';
import { type CompanionCost, type CompanionEvent, type CompanionSystem, HeroType } from '../CompanionInfo';
import type { CompanionMove } from '../CompanionTrack';
import { FedCompanionInfo } from '../FedCompanionInfo';
import { PetLevelInfo } from './PetLevelInfo';
import { PetStarInfo } from './PetStarInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.petsLoaded]: undefined;
    /** The pet in battle has changed. `idArr` contains the IDs of the previous and the new pet. */
    [Events.petSent]: CompanionEvent;
    [Events.petActivated]: CompanionEvent;
    [Events.petFed]: CompanionMove;
    [Events.petStarred]: CompanionMove;
  }
}

/** A pet. It is activated with an item, gets levels from food, and can get stars. */
export class PetInfo extends FedCompanionInfo<PetData> {
  override readonly heroType = HeroType.PET;
  readonly effectActionName = 'idle';
  /** Only peris have such an image. */
  readonly starIconRes = '';
  readonly levelInfo: PetLevelInfo;
  readonly starInfo: PetStarInfo;

  constructor(parent: CompanionSystem | undefined, cfg: PetData, level = 0, step = 0) {
    super(parent, cfg);
    // Without `parent`, the level and the stars have no owner and raise no events.
    const owner = parent && this;
    this.levelInfo = new PetLevelInfo(owner, level);
    this.starInfo = new PetStarInfo(owner, cfg.starId ?? 0, step);
  }

  protected override get tracks() {
    return [this.levelInfo, this.starInfo];
  }

  override updateProps(): void {
    use('PetCon')?.updatePetPropById(this.id);
  }

  override get quality(): number {
    return this._cfg.quality ?? 0;
  }
  get initStarLv(): number {
    return this._cfg.initStarLv || 1;
  }
  get headRes(): string | undefined {
    return this._cfg.head ? ConstD.getPetHeadIconUrl(this._cfg.head) : undefined;
  }
  get star(): number {
    return this.starInfo.star;
  }
  override get skillLevel(): number {
    return this.starInfo.skillLv;
  }

  protected override onActivated(): void {
    // The first pet isn't presented here, because a story presents it.
    if (this.id !== Data.getSystemParam('SYSTEM_PETACTIVTY_ID')) {
      ShareView.showView_Pet(this.effectRes, this.effectActionName);
    }
    use('FetterCon')?.triggerRedTip();
    this.tell(Events.petActivated);
  }

  override get conditionDesc(): string {
    if (!this.isActive) return Msg.getPHE('common_open_after_active');
    const star = this.starInfo.getNeedStar(this.skillLevel + 1);
    return star ? Msg.getPHE('hero_skill_unlock_condition_desc', star) : '';
  }

  protected override costOf(kind: string, slot: number): CompanionCost {
    return kind === 'star' ? this.starInfo.cost : this.levelInfo.costAt(slot);
  }

  // Red points

  canUpStar(): boolean {
    const { isFullStar, consumeItem, singleUse } = this.starInfo;
    return this.isActive && !isFullStar && holds(consumeItem, singleUse);
  }
  checkRedPoint_UpStarTab(): boolean {
    return this.canActivate() || this.canUpStar() || this.canUpBattle();
  }

  // Previews of other levels

  getLevelInfoByLevel(level = 1): PetLevelInfo {
    return new PetLevelInfo(undefined, level);
  }
  getStarInfoByStar(step = 1): PetStarInfo {
    return new PetStarInfo(undefined, this.starInfo.starId, step);
  }
  /** Returns a copy of this pet with the given levels. Used to show another player's pet. */
  getTempInfo(level = 1, step = 1): PetInfo {
    return new PetInfo(undefined, this._cfg, level, step);
  }
}

classes.register('com.PetInfo', PetInfo, ['IItemActivationTip']);
