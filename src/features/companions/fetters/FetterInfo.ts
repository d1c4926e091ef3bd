import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { holds } from '#player/growth/GrowthCom';
import { mergeAtts } from '#player/items/atts';
import type { CompanionEvent, CompanionInfo } from '../CompanionInfo';
import { FetterBreakInfo } from './FetterBreakInfo';
import { FetterNormalLevelInfo } from './FetterNormalLevelInfo';
import { FetterSpecialLevelInfo } from './FetterSpecialLevelInfo';
import { FetterStarInfo } from './FetterStarInfo';
import type { ChainData } from './tables';

declare module '#platform/core/App' {
  interface AppEvents {
    /** All have come. */
    c643: undefined;
    /** One has become active; its normal level, special level, stars and break have moved. */
    c644: CompanionEvent;
    c645: CompanionEvent;
    c646: CompanionEvent;
    c647: CompanionEvent;
    c648: CompanionEvent;
  }
}

/** A companion, as its own component holds it. */
export type Partner = CompanionInfo & { readonly star: number };

/** Where the companions of each kind are found. */
const PARTNERS: Readonly<Record<number, (id: number) => Partner | undefined>> = {
  3: id => use('SoldierCon')?.sysInfo.getInfoById(id),
  5: id => use('PetCon')?.petSysInfo.getPetInfoById(id),
  6: id => use('PeriCon')?.periSysInfo.getPeriInfoById(id),
};

interface Chains {
  get_isInit(): boolean;
}

/** Companions who belong together. When all of them are awake, their chain makes every hero stronger. */
export class FetterInfo {
  readonly assistInfoArr: readonly Partner[];
  private _isActive = false;
  private readonly _nLvInfo: FetterNormalLevelInfo;
  private readonly _sLvInfo: FetterSpecialLevelInfo;
  private readonly _starInfo: FetterStarInfo;
  private readonly _breakInfo: FetterBreakInfo | undefined;

  /** Without the others it is only there to be counted, and nobody hears of it. */
  constructor(
    private readonly parent: Chains | undefined,
    private readonly cfg: ChainData,
  ) {
    this.assistInfoArr = (cfg.datas ?? []).flatMap(
      ({ activityType, para1 }) => PARTNERS[activityType]?.(para1) ?? [],
    );
    this._nLvInfo = new FetterNormalLevelInfo(this);
    this._sLvInfo = new FetterSpecialLevelInfo(this);
    this._starInfo = new FetterStarInfo(this);
    this._breakInfo = this.breakId ? new FetterBreakInfo(this) : undefined;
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
  /** Of its red points. */
  get redKeys(): [quality: number, id: number] {
    return [this.color, this.id];
  }

  get_nLvInfo(): FetterNormalLevelInfo {
    return this._nLvInfo;
  }
  get_sLvInfo(): FetterSpecialLevelInfo {
    return this._sLvInfo;
  }
  get_starInfo(): FetterStarInfo {
    return this._starInfo;
  }
  get_breakInfo(): FetterBreakInfo | undefined {
    return this._breakInfo;
  }
  /** In the order in which their gifts are given. */
  get #tracks() {
    const { _nLvInfo, _sLvInfo, _starInfo, _breakInfo } = this;
    return [_nLvInfo, _sLvInfo, _starInfo, ...(_breakInfo ? [_breakInfo] : [])];
  }

  get_isActive(): boolean {
    return this._isActive;
  }
  set_isActive(flag: boolean): void {
    if (flag === this._isActive) return;
    this._isActive = flag;
    this._starInfo.set_level(this.initialStar);
    for (const track of this.#tracks) track.updateAtts();
    this.tell(Events.chainWoken);
  }

  tell(code: string): void {
    if (this.parent?.get_isInit()) App.dispatch(code, { idArr: [this.id] });
  }

  // What it gives

  get_progress(): number {
    return this.assistInfoArr.filter(({ isActive }) => isActive).length;
  }
  get_cfgActivateAtts(): Prop[] {
    return this._isActive ? PropUtils.getPropsByRandomAttId(this.activationId, this.value) : [];
  }
  get_cfgActivateAbility(): number {
    return AbilityUtils.calculateAttListAbility(this.get_cfgActivateAtts());
  }
  /** All of it together. Nothing in this game asks for it. */
  get_curAtts(): Prop[] {
    return mergeAtts(this.get_cfgActivateAtts(), ...this.#tracks.map(({ curAtts }) => curAtts));
  }
  get_ability(): number {
    return this.#tracks.reduce((sum, { ability }) => sum + ability, this.get_cfgActivateAbility());
  }
  /** What it would give right after its activation. */
  get_activateAbility(): number {
    const active = new FetterInfo(undefined, this.cfg);
    active.set_isActive(true);
    return active.get_ability();
  }

  // What the player can do next

  get canActive(): boolean {
    return !this._isActive && this.assistInfoArr.every(({ isActive }) => isActive);
  }
  get canNormalUp(): boolean {
    const level = this._nLvInfo;
    const player = use('Player');
    if (!this._isActive || level.isFullLevel || !player) return false;
    if (level.get_roleLv() > player.level || level.get_star() > this._starInfo.get_sLevel()) return false;
    const [item] = level.get_consumeItem();
    const [money] = level.get_consumeMoney();
    return (
      (!item || holds(item.itemId, item.num)) &&
      (!money || player.ownCurrencyNum(money.moneyType) >= money.num)
    );
  }
  get canSpecialUp(): boolean {
    const level = this._sLvInfo;
    return this._isActive && !level.isFullLevel && holds(level.get_consumeItem(), level.get_consumeNumber());
  }
  get canStar(): boolean {
    return this._isActive && !this._starInfo.isFullLevel && this.allowsStar;
  }
  /** No member has fewer stars than the next one of the chain. */
  get allowsStar(): boolean {
    return this.assistInfoArr.every(({ star }) => this._starInfo.level < star);
  }
  get canBreak(): boolean {
    const level = this._breakInfo;
    if (!this._isActive || !level || level.isFullLevel) return false;
    return holds(level.get_consumeItem(), level.get_consumeNumber());
  }
}

classes.register('com.FetterInfo', FetterInfo);
