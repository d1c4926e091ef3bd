import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { type SuitCondition, SuitConstD } from '#data/SuitConstD';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { conditionDesc } from './conditionDesc';
import { SuitLevelInfo } from './SuitLevelInfo';
import type { SuitSysInfo } from './SuitSysInfo';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.suitRaised]: { type: number };
  }
}

/** Suit with its current level. */
export class SuitInfo {
  #curIndex = 0;
  #cur!: SuitLevelInfo;
  #next!: SuitLevelInfo;

  /**
   * `othersEquipInfos` contains the slots of another player. If it is set, the suit raises no events and adds
   * no attributes.
   */
  constructor(
    private readonly parent: SuitSysInfo | undefined,
    readonly cfg: Loaded<'SuitGroupData'> | undefined,
    readonly othersEquipInfos?: readonly any[],
  ) {
    this.setSuitIndex(0);
    this.updateCurIndex();
  }

  get type(): number {
    return this.cfg?.type ?? 0;
  }
  get name(): string {
    return this.cfg?.name ?? '';
  }

  /** Current suit level. 0 if no level has been reached. */
  get curIndex(): number {
    return this.#curIndex;
  }
  get curSuitLevelInfo(): SuitLevelInfo {
    return this.#cur;
  }
  get nextSuitLevelInfo(): SuitLevelInfo {
    return this.#next;
  }
  setSuitIndex(level: number): void {
    this.#curIndex = level;
    this.#cur = new SuitLevelInfo(this, this.cfg, Math.max(1, level));
    this.#next = new SuitLevelInfo(this, this.cfg, Math.max(1, level) + 1);
  }

  get isFullLevel(): boolean {
    return !this.#next.curIndexCfg;
  }
  get addPowerNum(): number {
    return this.isFullLevel ? 0 : this.#next.ability - this.#cur.ability;
  }
  get curAtts(): Prop[] {
    return this.#cur.isActive ? this.#cur.curAtts : [];
  }
  get ability(): number {
    return this.#cur.isActive ? this.#cur.ability : 0;
  }

  /**
   * Sets the highest level whose conditions are met. Conditions of lower levels don't matter. If no level
   * qualifies, keeps the current one.
   */
  updateCurIndex(raisesEvent = true): void {
    const met = (this.cfg?.data ?? []).findLastIndex(
      ({ para = [] }) => SuitConstD.getCurNum(this.type, para, this.othersEquipInfos).isMeet,
    );
    const level = met + 1;
    if (!level || level === this.#curIndex) return;
    this.setSuitIndex(level);
    if (!this.parent?.isInitFinished || this.othersEquipInfos?.length) return;
    if (raisesEvent) App.dispatch(Events.suitRaised, { type: this.type });
    use('SuitCon')?.updateSuitPropByType(this.type);
  }

  /** Returns this suit with the level that another player reaches with the equipment in `slots`. */
  getTempInfo(slots: readonly any[]): SuitInfo {
    return new SuitInfo(undefined, this.cfg, slots);
  }

  getSuitPara(level: number): readonly SuitCondition[] | null {
    return level > 0 ? (this.cfg?.data?.[level - 1]?.para ?? []) : null;
  }

  curConditionDesc(conditions: readonly SuitCondition[], isCountShown = true): string {
    const { type, othersEquipInfos: slots } = this;
    return conditionDesc(conditions, { type, msgId: this.cfg?.des ?? '', slots, isCountShown });
  }
}

classes.register('com.SuitInfo', SuitInfo);
