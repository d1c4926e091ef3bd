import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import type { SoldierData } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { byWear } from '#player/growth/exteriors';
import { holds } from '#player/growth/GrowthCom';
import type { TrackMove } from '#player/growth/LevelTrack';
import { mergeAtts } from '#player/items/atts';
import { ShareView } from '#ui/widgets/ShareView';
import { type CompanionCost, type CompanionEvent, CompanionInfo, HeroType } from '../CompanionInfo';
import type { CompanionMove } from '../CompanionTrack';
import { SoldierExteriorInfo } from './SoldierExteriorInfo';
import { SoldierSkillModuleInfo } from './SoldierSkillModuleInfo';
import { SoldierStarInfo } from './SoldierStarInfo';
import type { SoldierSysInfo } from './SoldierSysInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.soldiersLoaded]: undefined;
    /** The soldier in battle has changed. `idArr` contains the IDs of the previous and the new soldier. */
    [Events.soldierSent]: CompanionEvent;
    [Events.soldierActivated]: CompanionEvent;
    [Events.soldiersRaised]: TrackMove;
    [Events.soldiersGraded]: TrackMove;
    [Events.soldierStarred]: CompanionMove;
    [Events.soldierExteriorRaised]: undefined;
    [Events.soldierExteriorGraded]: undefined;
    [Events.soldierExteriorWorn]: { readonly exteriorId: number };
    [Events.soldierExteriorWon]: { readonly exteriorId: number };
  }
}

const NOTHING: CompanionCost = { id: 0, num: 0 };

/** A soldier with its stars and exteriors. The level and the general grade are the same for all soldiers. */
export class SoldierInfo extends CompanionInfo<SoldierData> {
  override readonly heroType = HeroType.SOLDIER;
  readonly effectActionName = 'idle';
  readonly starInfo: SoldierStarInfo;
  readonly skillModuleInfo: SoldierSkillModuleInfo;
  readonly exteriors: Readonly<Record<number, SoldierExteriorInfo>>;
  readonly exteriorList: SoldierExteriorInfo[];
  /** ID of the worn exterior; 0 if the soldier wears none. */
  fashionId = 0;
  /** ID of the exterior in the last request. The page selects this exterior after the answer and sets the ID to 0. */
  curExteriorId = 0;
  #isActive = false;
  #tValueArr: number[] | undefined;

  constructor(
    readonly sysInfo: SoldierSysInfo,
    cfg: SoldierData,
  ) {
    super(sysInfo, cfg);
    this.starInfo = new SoldierStarInfo(this, this.starId, this.initStarLv);
    this.skillModuleInfo = new SoldierSkillModuleInfo(this, cfg.buffId ?? 0);
    this.exteriorList = (cfg.exteriorId ?? []).flatMap(id => {
      const row = Data.getItem('SoldierExteriorData', id);
      return row ? new SoldierExteriorInfo(row, this.id) : [];
    });
    this.exteriors = Object.fromEntries(this.exteriorList.map(exterior => [exterior.id, exterior]));
  }

  protected override get tracks() {
    return [this.starInfo];
  }

  override updateProps(): void {
    use('SoldierCon')?.updateSoldierPropById(this.id);
  }

  override get quality(): number {
    return this._cfg.quality ?? 0;
  }
  get starId(): number {
    return this._cfg.starId ?? 0;
  }
  get initStarLv(): number {
    return this._cfg.initStarLv || 1;
  }
  get star(): number {
    return this.starInfo.star;
  }
  get headRes(): string | undefined {
    return this._cfg.head ? ConstD.getSoldierHeadIconUrl(this._cfg.head) : undefined;
  }
  get heroBustUrl(): string | undefined {
    const bust = this.heroCfg?.heroResCfg.bust;
    return bust ? ConstD.getHeroBust(bust) : undefined;
  }
  get skillCfgArr(): (Loaded<'SkillDataNew'> | undefined)[] {
    return (this.heroCfg?.skillList ?? []).map(id => Data.getItem('SkillDataNew', id));
  }
  get tValueArr(): readonly number[] {
    return (this.#tValueArr ??= (this._cfg.tValue || '')
      .split(',')
      .map(text => Number.parseInt(text, 10) || 0));
  }
  /** Element of the soldier; 0 if it has none. */
  get type(): number {
    return this.heroCfg?.element ?? 0;
  }
  /** Name of the soldier's animation, or of the worn exterior's animation. */
  get wornRes(): string {
    return this.fashionId ? (this.exteriors[this.fashionId]?.effectRes ?? '') : this.effectRes;
  }

  override get isActive(): boolean {
    return this.#isActive;
  }
  set_isActive(flag: boolean): void {
    if (flag === this.#isActive) return;
    this.#isActive = flag;
    this.starInfo.setLevelAndExp(this.initStarLv);
    this.starInfo.updateAtts();
    // The first active soldier also makes the common level and grade effective.
    this.sysInfo.updateProps();
    if (!this.isLoaded) return;
    this.isFirstActive = true;
    if (flag) {
      ShareView.showView_Soldier(this.effectRes, this.effectActionName);
      use('FetterCon')?.triggerRedTip();
    }
    this.tell(Events.soldierActivated);
  }

  // Costs

  protected override costOf(kind: string, slot: number): CompanionCost {
    if (kind === 'star') return this.starInfo.cost;
    if (kind !== 'gg' && kind !== 'level') return NOTHING;
    const { levelInfo, gLevelInfo } = this.sysInfo;
    return (kind === 'gg' ? gLevelInfo : levelInfo).costAt(slot);
  }

  /** The general grade has its own cost even if the soldier is inactive, because all soldiers share the grade. */
  protected override activationCost(kind: string, slot: number): CompanionCost {
    if (kind === 'gg') return this.costOf(kind, slot);
    if (slot === 1) return super.activationCost(kind, slot);
    return slot === 2 ? { id: this.activationItem2, num: this.activationItemNum2 } : NOTHING;
  }

  // Red points

  get canActivate(): boolean {
    return !this.#isActive && (holds(this.activationItem, this.activationItemNum) || this.needsSecondItem);
  }
  /** Whether the player has enough of the second activation item, but not of the first one. */
  get needsSecondItem(): boolean {
    const { activationItem, activationItemNum, activationItem2, activationItemNum2 } = this;
    return (
      activationItemNum2 !== 0 &&
      !holds(activationItem, activationItemNum) &&
      holds(activationItem2, activationItemNum2)
    );
  }
  canUpStar(): boolean {
    const { isFullLevel, consumeItem, singleUse } = this.starInfo;
    return this.#isActive && !isFullLevel && holds(consumeItem, singleUse);
  }
  checkRedPoint_UpLevelTab(): boolean {
    return this.canActivate || this.canUpStar() || this.canUpBattle();
  }
  checkRedPoint_BoneTab(): boolean {
    return false;
  }

  // Previews of other levels

  getStarInfoByStar(level: number): SoldierStarInfo {
    return new SoldierStarInfo(undefined, this.starId, level);
  }
  /** Power that the soldier has when it is activated. */
  get activateAbility(): number {
    return this.getStarInfoByStar(1).ability;
  }
  /** Attributes that the soldier has when it is activated. */
  get aictivateProp(): Prop[] {
    return this.getStarInfoByStar(1).curAtts;
  }

  // Exteriors

  /** Returns the exteriors in the order of the lists. Also sorts `exteriorList` itself. */
  getExteriorList(): SoldierExteriorInfo[] {
    return this.exteriorList.sort(byWear);
  }

  setExteriorInfo(wornId: number, list: readonly Struct<'SoldierFashion'>[]): void {
    for (const { soldierId, fashionId, level, grade, exp } of list) {
      if (soldierId === this.id) this.exteriors[fashionId]?.setInfo(level, grade, exp);
    }
    this.wear(wornId);
  }

  wear(exteriorId: number): void {
    const previous = this.exteriors[this.fashionId];
    const next = this.exteriors[exteriorId];
    if (previous) previous.isSelect = false;
    this.fashionId = exteriorId || 0;
    if (next) next.isSelect = true;
  }

  allExteriorAtt(): Prop[] {
    return mergeAtts(...this.exteriorList.map(({ levelAtt }) => levelAtt));
  }
  allExteriorGradeAtt(): Prop[] {
    return mergeAtts(...this.exteriorList.flatMap(({ gradeAtt, gradeExpAtt }) => [gradeAtt, gradeExpAtt]));
  }
  get exteriorPropTip() {
    return { propArr: this.allExteriorAtt(), title: Msg.getPHE('soldier_exterior_level_att_title') };
  }
  get exteriorGradePropTip() {
    return { propArr: this.allExteriorGradeAtt(), title: Msg.getPHE('soldier_exterior_grade_att_title') };
  }
}

classes.register('com.SoldierInfo', SoldierInfo, ['IItemActivationTip']);
