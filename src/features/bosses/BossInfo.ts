import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import type { Tables } from '#data/tables';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';

/** Columns of a boss table that `BossInfo` reads. */
export interface BossRow {
  readonly id: number;
  readonly bossName?: string;
  readonly headPicId?: string;
  readonly bossLevel?: number;
  /** Player level that the boss requires. */
  readonly minLevelLimit?: number;
  /** The client doesn't use this column. */
  readonly maxLevelLimit?: number;
  /** Rebirth grade that the boss requires. */
  readonly minGradeLimit?: number;
  readonly showRewardItem?: readonly number[];
}

/**
 * Base class for the data of a boss. Use `create` instead of `new`: `create` first sets the fields of the
 * subclass, and then checks whether the boss is unlocked.
 */
export class BossInfo<R extends BossRow = BossRow> {
  protected _isUnlock = false;
  /** True if the player has no attempts left today. */
  protected _isKilled = true;
  protected _isCanchallenge = false;
  /** True when `create` has finished. Before that, `tell` dispatches no events. */
  protected _isFinishedInit = false;
  protected readonly _bossCfg: R | undefined;

  constructor(
    readonly cfgType: keyof Tables,
    readonly id: number,
  ) {
    this._bossCfg = Data.getItem(cfgType, id) as R | undefined;
  }

  static create<T extends BossInfo, A extends unknown[]>(this: new (...args: A) => T, ...args: A): T {
    const info = new this(...args);
    info.updateIsUnlock();
    info.updateIsCanchallenge();
    info._isFinishedInit = true;
    return info;
  }

  // State

  get isUnlock(): boolean {
    return this._isUnlock;
  }

  updateIsUnlock(): void {
    const { level = 0, grade = 0 } = Player.in ?? {};
    const isUnlock = level >= this.minLevelLimit && grade >= this.minGradeLimit;
    if (isUnlock === this._isUnlock) return;
    this._isUnlock = isUnlock;
    this.updateIsCanchallenge();
    this.tell(Events.bossLockChanged);
  }

  get isKilled(): boolean {
    return this._isKilled;
  }
  set isKilled(value: boolean) {
    if (value === this._isKilled) return;
    this._isKilled = value;
    this.updateIsCanchallenge();
    this.tell(Events.bossFell);
  }

  /** Unused in this project, but kept for extensions. */
  get isCanchallenge(): boolean {
    return this._isCanchallenge;
  }

  updateIsCanchallenge(): void {
    this._isCanchallenge = this._isUnlock && !this._isKilled;
  }

  protected tell(
    code:
      | typeof Events.bossLockChanged
      | typeof Events.bossFell
      | typeof Events.bossSweepChanged
      | typeof Events.bossCountChanged,
  ): void {
    if (this._isFinishedInit) App.dispatch(code, { cfgType: this.cfgType, id: this.id });
  }

  // Values from the table row

  get bossName(): string {
    return this._bossCfg?.bossName ?? '';
  }

  get headPicId(): string {
    return this._bossCfg?.headPicId ?? '';
  }

  /** Unused in this project, but kept for extensions. */
  get bossLevel(): number {
    return this._bossCfg?.bossLevel ?? 0;
  }

  get minLevelLimit(): number {
    return this._bossCfg?.minLevelLimit ?? 0;
  }

  /** Unused in this project, but kept for extensions. */
  get maxLevelLimit(): number {
    return this._bossCfg?.maxLevelLimit ?? 0;
  }

  get minGradeLimit(): number {
    return this._bossCfg?.minGradeLimit ?? 0;
  }

  get showRewardItem(): readonly number[] {
    return this._bossCfg?.showRewardItem ?? [];
  }

  get showItems(): ItemLike[] {
    return this.showRewardItem.flatMap(id => Item.getItemObject(0, id, 1) ?? []);
  }
}

classes.register('com.BossInfo', BossInfo);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.bossLockChanged]: { cfgType: string; id: number };
    [Events.bossFell]: { cfgType: string; id: number };
  }
}
