/*
 * Holds the level of one skill and answers from it what the skill costs, adds and unlocks next.
 * Configuration rows are looked up by level when a getter is read, so `#level` is the main state,
 * and only the attributes of the next level and the buff thresholds are cached here. A level
 * change runs through `set_level`, which recomputes the attributes and then raises an event.
 */
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import type { Price } from '#player/growth/GrowthCom';
import { PromoteModule, raise } from './PromoteModule';
import type { PromoteSkillModuleInfo } from './PromoteSkillModuleInfo';

/**
 * Skill of a promotion system. A certain level of the system unlocks the skill, then the player can upgrade
 * it.
 */
export class PromoteSkillInfo extends PromoteModule {
  #level = 0;
  #nextAtts: Prop[] | undefined;
  /** Lowest skill level for each level of the skill's buff. */
  readonly #buffLevels = new Map<number, number>();

  constructor(
    private readonly module: PromoteSkillModuleInfo,
    private readonly cfg: Loaded<'UpgradeSkillData'>,
    readonly unlockLevel: number,
  ) {
    super(module.parent);
    for (const { lv, buffLevel = 0 } of cfg.data ?? []) {
      // Several skill levels can share a buff level, so the lowest is kept. For rows with `lv` 1,
      // 2, 3 and `buffLevel` 1, 1, 2 the map ends as 1 to 1 and 2 to 3. A missing entry counts as
      // infinity, so the first row wins the comparison.
      this.#buffLevels.set(buffLevel, Math.min(lv, this.getNeedSkillLv(buffLevel)));
    }
  }

  get #row() {
    // Rows must be ordered by level from 1. Level 0 reads index -1 and gives undefined, so the
    // getters fall back to 0.
    return this.cfg.data?.[this.#level - 1];
  }
  get #nextRow() {
    return this.cfg.data?.[this.#level];
  }

  get id(): number {
    return this.cfg.id;
  }
  get name(): string {
    return this.cfg.name || '';
  }
  get icon(): string {
    return this.cfg.icon || '';
  }
  get buffId(): number {
    return this.cfg.buffId || 0;
  }
  get type(): number {
    return this.module.type;
  }

  get level(): number {
    return this.#level;
  }
  set_level(level: number): void {
    if (!isNewNumber(level, this.#level)) return;
    this.#level = level;
    this.updateAtts();
    raise(this.parent, Events.promotionSkillRaised, { skillId: this.id });
  }

  get isActive(): boolean {
    return this.#level > 0;
  }
  set_isActive(flag: boolean): void {
    if (flag && !this.isActive) this.set_level(1);
  }

  get isFullLevel(): boolean {
    return !this.#nextRow;
  }
  get consumeItem(): number {
    return this.#row?.consumeItem || 0;
  }
  get consumeNumber(): number {
    return this.#row?.consumeNumber || 0;
  }
  get price(): Price {
    return { itemId: this.consumeItem, num: this.consumeNumber };
  }
  get curAddAttId(): number {
    return this.#row?.addAttId || 0;
  }
  get nextAddAttId(): number {
    return this.#nextRow?.addAttId || 0;
  }
  get buffLevel(): number {
    return this.#row?.buffLevel || 0;
  }

  /** Returns the skill level required for a level of the buff. */
  getNeedSkillLv(buffLevel: number): number {
    return this.#buffLevels.get(buffLevel) ?? Number.POSITIVE_INFINITY;
  }
  get isMaxBuffLv(): boolean {
    return this.buffLevel === Math.max(...this.#buffLevels.keys());
  }

  protected override makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.curAddAttId);
  }
  get nextAtts(): Prop[] {
    return (this.#nextAtts ??= PropUtils.getPropsByRandomAttId(this.nextAddAttId));
  }

  protected override onAtts(): void {
    // The cached attributes belong to the old level, so they are dropped before the module is told
    // to update.
    this.#nextAtts = undefined;
    this.module.updateAtts();
    super.onAtts();
  }
}

classes.register('com.PromoteSkillInfo', PromoteSkillInfo);
