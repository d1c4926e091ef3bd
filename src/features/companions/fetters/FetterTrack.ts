/*
 * Base for the levels of a bond, which read their data from a list of steps. A subclass supplies
 * the list and the event code, and may change the factor or the place in the list. A new level
 * goes through `set_level` to `LevelTrack`, and the hooks at the end pass changes on to
 * `FetterCon` and to the bond. An empty list gives attribute ID 0 and counts as full.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import { use } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import { LevelTrack } from '#player/growth/LevelTrack';
import type { FetterInfo } from './FetterInfo';

interface Step {
  readonly attId?: number;
}

/** A level of a bond. It starts at 1 and gives attributes only while the bond is active. */
export abstract class FetterTrack<S extends Step> extends LevelTrack {
  /** Event that is raised when this level has changed. */
  protected abstract readonly code: string;

  constructor(protected readonly chain: FetterInfo) {
    super(1);
  }

  protected abstract get steps(): readonly S[];

  /** Factor for the attributes that this level gives. */
  protected get multiple(): number {
    return 1;
  }
  protected override get isOpened(): boolean {
    return this.chain.get_isActive();
  }

  /**
   * Position that picks the step, counted from 1. `FetterStarInfo` adds breakthroughs to it, so it
   * can be higher than `level`.
   */
  protected get place(): number {
    return this.level;
  }
  protected get step(): S | undefined {
    return this.steps[this.place - 1];
  }
  protected get nextStep(): S | undefined {
    return this.steps[this.place];
  }
  get_level(): number {
    return this.level;
  }
  get_isFullLevel(): boolean {
    return this.isFullLevel;
  }
  get_curAtts(): Prop[] {
    return this.curAtts;
  }
  get_ability(): number {
    return this.ability;
  }
  get_attId(): number {
    return this.step?.attId ?? 0;
  }
  get_nextAttId(): number {
    return this.nextStep?.attId ?? 0;
  }

  override get isFullLevel(): boolean {
    // The list starts at index 0, so `steps[level]` is the next step. With 5 steps, level 4 finds
    // the fifth and level 5 finds nothing.
    return !this.steps[this.level];
  }

  protected override makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.get_attId(), this.multiple);
  }

  /** Returns the power that the next level adds. */
  get_upAbility(): number {
    const abilityOf = (attId: number) =>
      AbilityUtils.calculateAttListAbility(PropUtils.getPropsByRandomAttId(attId, this.multiple));
    return abilityOf(this.get_nextAttId()) - abilityOf(this.get_attId());
  }

  set_level(level: number): void {
    if (isNewNumber(level, this.level)) this.setLevelAndExp(level);
  }

  raise(): void {
    this.set_level(this.level + 1);
  }

  protected override onAtts(): void {
    // A temporary bond doesn't report its attributes to the controller.
    if (!this.chain.isTemp) use('FetterCon')?.updateFetterPropById(this.chain.id);
  }
  protected override onSet(): void {
    this.chain.tell(this.code);
  }
}
