/*
 * Keeps the record of each soldier beside two growth tracks that count for all of them, and
 * answers questions that need both. The constructor fills the records from the data table, then
 * creates the tracks with this object as their owner, then indexes the exteriors found in the
 * records. Power and attributes are added up over tracks and records. Changes in a track come back
 * through `updateProps` and `tell`, which pass them on to `SoldierCon` and to the event
 * dispatcher.
 */
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { holds } from '#player/growth/GrowthCom';
import type { TrackMove } from '#player/growth/LevelTrack';
import { mergeAtts } from '#player/items/atts';
import { Player } from '#player/Player';
import { CompanionSysInfo } from '../CompanionSysInfo';
import { inListOrder, ranked } from '../companionOrder';
import type { SoldierExteriorInfo } from './SoldierExteriorInfo';
import { SoldierInfo } from './SoldierInfo';
import { SoldierGgLevelInfo, SoldierLevelInfo } from './SoldierLevelInfo';

/**
 * Records of all soldiers, including those that the player doesn't own. Also contains the level and the general grade,
 * which all soldiers share.
 */
export class SoldierSysInfo extends CompanionSysInfo<SoldierInfo> {
  readonly levelInfo: SoldierLevelInfo;
  readonly gLevelInfo: SoldierGgLevelInfo;
  /** Exteriors by the ID of their activation item. */
  readonly exteriorMap: Readonly<Record<number, SoldierExteriorInfo>>;

  constructor() {
    super({ loaded: Events.soldiersLoaded, fielded: Events.soldierSent });
    // Has to run before the exteriors are collected below, because they are read from these
    // records.
    this.fill(Data.getData('SoldierData'), row => new SoldierInfo(this, row));
    this.levelInfo = new SoldierLevelInfo(this, 1);
    this.gLevelInfo = new SoldierGgLevelInfo(this, 1);
    const exteriors = this.all.flatMap(({ exteriorList }) => exteriorList);
    // The keys are activation items, so two exteriors with the same item would leave just the
    // later one in the map.
    this.exteriorMap = Object.fromEntries(exteriors.map(exterior => [exterior.activationItem, exterior]));
  }

  protected override get fieldedId(): number {
    return Player.in?.upSoldierId ?? 0;
  }

  /** Soldiers in the order in which the lists show them. Those that can be activated come first. */
  override get infoArr(): SoldierInfo[] {
    const ready = this.all.filter(({ canActivate }) => canActivate);
    // Derived from `ready` instead of a second check of `canActivate`, so a soldier lands in
    // exactly one of the two groups.
    const others = this.all.filter(soldier => !ready.includes(soldier));
    return [...ranked(ready), ...inListOrder(others)];
  }

  get upSoldierId(): number {
    return this.upId;
  }
  set_upSoldierId(id: number): void {
    this.set_upId(id);
  }
  getUpFashionId(): number {
    return this.getInfoById(this.upId)?.fashionId ?? 0;
  }

  /** Unused in this project, but kept for extensions. */
  get curAtts(): Prop[] {
    return mergeAtts(
      this.levelInfo.curAtts,
      this.gLevelInfo.curAtts,
      ...this.all.map(({ curAtts }) => curAtts),
    );
  }
  override get ability(): number {
    return this.levelInfo.ability + this.gLevelInfo.ability + this.totalStarAbility;
  }
  /**
   * Has to read `super.ability`, because `this.ability` is the getter above, which calls this one
   * and would never end.
   */
  get totalStarAbility(): number {
    return super.ability;
  }

  canUpLevel(): boolean {
    return this.#canRaise(this.levelInfo);
  }
  canUpBone(): boolean {
    return this.#canRaise(this.gLevelInfo);
  }
  /**
   * Needs an activated soldier, a track below its full level, the items and the currency, in that
   * order. Without a player the result is false.
   */
  #canRaise(track: SoldierLevelInfo | SoldierGgLevelInfo): boolean {
    const { isFullLevel, consumeItem, consumeNumber, moneyType, moneyNum } = track;
    if (!this.isActivateAny || isFullLevel || !holds(consumeItem, consumeNumber)) return false;
    return !!Player.in?.checkCurrencyEnough(moneyType, moneyNum);
  }

  // Called by `levelInfo` and `gLevelInfo`

  updateProps(): void {
    use('SoldierCon')?.updateSysProp();
  }
  tell(code: string, move: TrackMove): void {
    // Before `isInitFinished` is set, changes are dropped and not sent later.
    if (this.isInitFinished) App.dispatch(code, move);
  }
}

classes.register('com.SoldierSysInfo', SoldierSysInfo);
