/*
 * Holds the state of one bond and combines its members, its activation attributes and its upgrade
 * tracks. The members are records owned by other components, so their stars and active flags are
 * read afresh at each check. Changes come in through `set_isActive` and the tracks, and `tell`
 * reports them once the first load is done. The `can...` getters answer for the red points whether
 * a step is possible now.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { holds } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import { Player } from '#player/Player';
import type { CompanionEvent, CompanionInfo } from '../CompanionInfo';
import { PeriCon } from '../peris/PeriCon';
import { PetCon } from '../pets/PetCon';
import { SoldierCon } from '../soldiers/SoldierCon';
import { FetterBreakInfo } from './FetterBreakInfo';
import { FetterNormalLevelInfo } from './FetterNormalLevelInfo';
import { FetterSpecialLevelInfo } from './FetterSpecialLevelInfo';
import { FetterStarInfo } from './FetterStarInfo';
import type { ChainData } from './tables';

declare module '#platform/core/App' {
  interface AppEvents {
    /**
     * Has no content, since it concerns all bonds; the others carry the ID of the changed bond.
     */
    [Events.chainsKnown]: undefined;
    [Events.chainActivated]: CompanionEvent;
    [Events.chainRaised]: CompanionEvent;
    [Events.chainSpecialRaised]: CompanionEvent;
    [Events.chainStarred]: CompanionEvent;
    [Events.chainBroken]: CompanionEvent;
  }
}

/** Record of a companion that belongs to a bond. `SoldierCon`, `PetCon` or `PeriCon` updates the record. */
export type Partner = CompanionInfo & { readonly star: number };

/** Functions that return a companion by its ID. The key is the `activityType` in `ChainData`. */
const PARTNERS: Readonly<Record<number, (id: number) => Partner | undefined>> = {
  // Gives undefined while the component doesn't exist yet, and the bond is then built without this
  // member. Hence the order in which the components must be created.
  3: id => SoldierCon.in?.sysInfo.getInfoById(id),
  5: id => PetCon.in?.petSysInfo.getPetInfoById(id),
  6: id => PeriCon.in?.periSysInfo.getPeriInfoById(id),
};

/**
 * The only thing that a bond needs from its owner.
 */
interface Chains {
  get_isInit(): boolean;
}

/**
 * A bond of companions. The player can activate it when all its companions are active. It then gives attributes to all
 * heroes.
 */
export class FetterInfo {
  /**
   * Looked up once, in the constructor. The list stays the same, but the records in it change.
   */
  readonly assistInfoArr: readonly Partner[];
  #isActive = false;
  readonly #nLvInfo: FetterNormalLevelInfo;
  readonly #sLvInfo: FetterSpecialLevelInfo;
  private readonly _starInfo: FetterStarInfo;
  readonly #breakInfo: FetterBreakInfo | undefined;

  /** Without `parent` the bond only calculates values and raises no events. */
  constructor(
    private readonly parent: Chains | undefined,
    private readonly cfg: ChainData,
  ) {
    // An unknown type or ID yields an empty array, which `flatMap` drops. Of three entries with
    // one known pet, one member remains.
    this.assistInfoArr = (cfg.datas ?? []).flatMap(
      ({ activityType, para1 }) => PARTNERS[activityType]?.(para1) ?? [],
    );
    this.#nLvInfo = new FetterNormalLevelInfo(this);
    this.#sLvInfo = new FetterSpecialLevelInfo(this);
    this._starInfo = new FetterStarInfo(this);
    // Created after the star track, which it updates through `get_starInfo()`. It is missing if
    // `breakId` is 0, so callers must allow for undefined.
    this.#breakInfo = this.breakId ? new FetterBreakInfo(this) : undefined;
  }

  get isTemp(): boolean {
    return !this.parent;
  }
  get id(): number {
    return this.cfg.id;
  }
  get name(): string {
    return this.cfg.name ?? '';
  }
  get icon(): string {
    return this.cfg.icon ?? '';
  }
  get color(): number {
    return this.cfg.color ?? 0;
  }
  get value(): number {
    return this.cfg.value ?? 0;
  }
  get initialStar(): number {
    return this.cfg.initialStar ?? 0;
  }
  get activationId(): number {
    return this.cfg.activationId ?? 0;
  }
  get upgradeId(): number {
    return this.cfg.upgradeId ?? 0;
  }
  get highUpgradeId(): number {
    return this.cfg.highUpgradeId ?? 0;
  }
  get starId(): number {
    return this.cfg.starId ?? 0;
  }
  get breakId(): number {
    return this.cfg.breakId ?? 0;
  }
  /** Parameters of the bond's red points. */
  get redKeys(): [quality: number, id: number] {
    // The order matters: `FetterCon` reads the ID from the second place.
    return [this.color, this.id];
  }

  get_nLvInfo(): FetterNormalLevelInfo {
    return this.#nLvInfo;
  }
  get_sLvInfo(): FetterSpecialLevelInfo {
    return this.#sLvInfo;
  }
  get_starInfo(): FetterStarInfo {
    return this._starInfo;
  }
  get_breakInfo(): FetterBreakInfo | undefined {
    return this.#breakInfo;
  }
  /** Upgrade tracks of the bond: normal levels, special levels, stars and breakthroughs. */
  get #tracks() {
    const tracks = [this.#nLvInfo, this.#sLvInfo, this._starInfo];
    return this.#breakInfo ? [...tracks, this.#breakInfo] : tracks;
  }

  get_isActive(): boolean {
    return this.#isActive;
  }
  set_isActive(flag: boolean): void {
    // Without this return, a repeated activation would reset the stars that the bond has gained.
    if (flag === this.#isActive) return;
    this.#isActive = flag;
    // Comes before the attributes are updated, so that they are calculated from the initial stars.
    this._starInfo.set_level(this.initialStar);
    for (const track of this.#tracks) track.updateAtts();
    this.tell(Events.chainActivated);
  }

  tell(code: string): void {
    // Silent for a temporary bond and until the first load is complete.
    if (this.parent?.get_isInit()) App.dispatch(code, { idArr: [this.id] });
  }

  get_progress(): number {
    return this.assistInfoArr.filter(({ isActive }) => isActive).length;
  }
  get_cfgActivateAtts(): Prop[] {
    // In the test, row 100 with a `value` of 2 gives 200. An inactive bond gives nothing.
    return this.#isActive ? PropUtils.getPropsByRandomAttId(this.activationId, this.value) : [];
  }
  get_cfgActivateAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.get_cfgActivateAtts());
  }
  /** Unused in this project, but kept for extensions. */
  get_curAtts(): Prop[] {
    return mergeAtts(this.get_cfgActivateAtts(), ...this.#tracks.map(track => track.get_curAtts()));
  }
  get_ability(): number {
    // The sum starts with the power of the activation. For the new bond in the test: 200 + 402 +
    // 301 + 804 + 501 = 2208.
    return this.#tracks.reduce((sum, track) => sum + track.get_ability(), this.get_cfgActivateAbility());
  }
  /** Power that the bond has when it is activated. */
  get_activateAbility(): number {
    // A second bond from the same configuration is activated instead of this one. This bond keeps
    // its state, and no event is raised because the copy has no parent.
    const active = new FetterInfo(undefined, this.cfg);
    active.set_isActive(true);
    return active.get_ability();
  }

  // Checks for the red points

  get canActive(): boolean {
    return !this.#isActive && this.assistInfoArr.every(({ isActive }) => isActive);
  }
  get canNormalUp(): boolean {
    const level = this.#nLvInfo;
    const player = Player.in;
    if (!this.#isActive || level.get_isFullLevel() || !player) return false;
    // The same limits as in `FetterCon.reqLvUpChain`. They must agree, or a red point would lead
    // to a refused request.
    if (level.get_roleLv() > player.level || level.get_star() > this._starInfo.get_sLevel()) return false;
    // An empty list leaves its variable undefined, which means that there is nothing of this kind
    // to pay.
    const [item] = level.get_consumeItem();
    const [money] = level.get_consumeMoney();
    return (
      (!item || holds(item.itemId, item.num)) &&
      (!money || player.ownCurrencyNum(money.moneyType) >= money.num)
    );
  }
  get canSpecialUp(): boolean {
    const level = this.#sLvInfo;
    return (
      this.#isActive && !level.get_isFullLevel() && holds(level.get_consumeItem(), level.get_consumeNumber())
    );
  }
  get canStar(): boolean {
    return this.#isActive && !this._starInfo.get_isFullLevel() && this.allowsStar;
  }
  /** Whether the bond can get another star: all its companions must have more stars than the bond. */
  get allowsStar(): boolean {
    // The comparison is strict: with pets at 3 stars, a bond with 2 stars can rise, but one with 3
    // can't.
    return this.assistInfoArr.every(({ star }) => this._starInfo.get_level() < star);
  }
  get canBreak(): boolean {
    const level = this.#breakInfo;
    // A bond without breakthroughs never shows this red point.
    if (!this.#isActive || !level || level.get_isFullLevel()) return false;
    return holds(level.get_consumeItem(), level.get_consumeNumber());
  }
}

classes.register('com.FetterInfo', FetterInfo);
