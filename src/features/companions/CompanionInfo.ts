import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { App } from '#platform/core/App';
import type { LevelTrack } from '#player/growth/LevelTrack';
import { mergeAtts } from '#player/items/atts';
import { ComBattleHeadItemInfo } from './ComBattleHeadItemInfo';
import type { CompanionRow } from './tables';

export const HeroType = { SOLDIER: 2, PET: 4, PERI: 5, STOIC: 6 } as const;

export interface CompanionCost {
  /** ID of the item that must be paid, or the type of money. */
  readonly id: number;
  readonly num: number;
}

/** Properties of `CompanionSysInfo` that companion records read. */
export interface CompanionSystem {
  readonly upId: number;
  readonly isInitFinished: boolean;
}

/** Data of events about companions. `idArr` contains the IDs of the companions that have changed. */
export interface CompanionEvent {
  readonly idArr: readonly number[];
}

/** A companion. Without `parent` the record only calculates values, for a preview or for another player's companion. */
export abstract class CompanionInfo<R extends CompanionRow = CompanionRow> extends ComBattleHeadItemInfo {
  abstract readonly heroType: (typeof HeroType)[keyof typeof HeroType];
  abstract readonly quality: number;
  /** Levels, stars and similar progress of the companion. Each track gives attributes. */
  protected abstract readonly tracks: readonly LevelTrack[];
  readonly activationItemNum = 1;
  /** Code of the red point on the companion's icon. Set by the list that shows the companion. */
  redPointType: number | undefined;
  /** Whether the companion was activated since the login and hasn't been sent into battle yet. */
  private _isFirstActive = false;

  constructor(
    protected readonly _parent: CompanionSystem | undefined,
    protected readonly _cfg: R,
  ) {
    super();
  }

  /** Whether the record only calculates values, and gives no attributes to the heroes. */
  get isTemp(): boolean {
    return !this._parent;
  }

  protected abstract costOf(kind: string, slot: number): CompanionCost;
  /** Updates the attributes that the companion gives to all heroes. */
  abstract updateProps(): void;

  get id(): number {
    return this._cfg.id;
  }
  get sortId(): number {
    return this._cfg.sortId ?? 0;
  }
  get name(): string {
    return this._cfg.name ?? '';
  }
  get score(): number {
    return this._cfg.score ?? 0;
  }
  get heroId(): number {
    return this._cfg.heroId;
  }
  /** Name of the companion's animation. */
  get effectRes(): string {
    return this._cfg.effectRes ?? '';
  }
  get activationItem(): number {
    return this._cfg.activationItem ?? 0;
  }
  /**
   * ID of the item that the player gets for an activation item that is no longer needed. `demolitionNum` is the number
   * of items.
   */
  get activationItem2(): number {
    return this._cfg.activationItem2 ?? 0;
  }
  get demolitionNum(): number {
    return this._cfg.demolitionNum ?? 0;
  }
  /** Number of items `activationItem2` with which a soldier can be activated instead; 0 if this isn't possible. */
  get activationItemNum2(): number {
    return this._cfg.costNum2 ?? 0;
  }

  get heroCfg(): Loaded<'HeroData'> | undefined {
    return Data.getItem('HeroData', this.heroId);
  }
  get skillCfg(): Loaded<'SkillDataNew'> | undefined {
    return Data.getItem('SkillDataNew', this.heroCfg?.aoyiSkillId ?? 0);
  }
  get rhombusIcon(): string | undefined {
    const header = this.heroCfg?.heroResCfg.header;
    return header === undefined ? undefined : ConstD.getBattleHeadById(header);
  }

  get isBattle(): boolean {
    return this._parent?.upId === this.id;
  }

  get curAtts(): Prop[] {
    return mergeAtts(...this.tracks.map(({ curAtts }) => curAtts));
  }

  get ability(): number {
    return this.tracks.reduce((sum, { ability }) => sum + ability, 0);
  }

  /**
   * Returns what the next upgrade costs: the item ID for `slot` 1, or the type of money for `slot` 2. `kind` is the
   * kind of upgrade, such as "star". For an inactive companion, returns the ID of the activation item.
   */
  get_costItemId(kind: string, slot = 1): number {
    return this.costFor(kind, slot).id;
  }
  get_costItemNum(kind: string, slot = 1): number {
    return this.costFor(kind, slot).num;
  }

  abstract readonly isActive: boolean;

  protected activationCost(_kind: string, _slot: number): CompanionCost {
    return { id: this.activationItem, num: this.activationItemNum };
  }

  costFor(kind: string, slot = 1): CompanionCost {
    return this.isActive ? this.costOf(kind, slot) : this.activationCost(kind, slot);
  }

  set isFirstActive(flag: boolean) {
    this._isFirstActive = flag;
  }
  canUpBattle(): boolean {
    return this.isActive && !this.isBattle && this._isFirstActive;
  }

  /** Whether the server has sent all companions. Before that, the record raises no events. */
  get isLoaded(): boolean {
    return !!this._parent?.isInitFinished;
  }

  tell(code: string, move?: object): void {
    if (this.isLoaded) App.dispatch(code, { idArr: [this.id], ...move });
  }
}
