import { Item } from '#data/items';
import { holds } from '#player/growth/GrowthCom';

export interface ComposeNames {
  name?: string;
  /** Title of the special attributes. */
  propName?: string;
}
export interface ComposeStep {
  level?: number;
  /** Item that is composed of `costNum` pieces of `synthesizingItem`. */
  finalItem?: number;
  synthesizingItem?: number;
  costNum?: number;
}

/** Tab of one slot at one grade, with the pieces that are needed for composing. */
export abstract class ComposeSlot<S extends ComposeStep = ComposeStep> {
  /** Highest grade whose one-time reward was given. */
  awardLv = 0;
  /** Red point code. */
  abstract readonly type: number;

  constructor(
    readonly slotId: number,
    protected readonly step: S,
  ) {}

  protected abstract get names(): ComposeNames | undefined;
  /** ID of the worn item. */
  protected abstract get wornId(): number | undefined;
  /** Whether the described piece has at least this grade. */
  abstract get isActive(): boolean;
  /** Describes what the grade gives, in markup. */
  abstract get spStr(): string;

  get grade(): number {
    return this.step.level ?? 0;
  }
  get finalItem(): number {
    return this.step.finalItem ?? 0;
  }
  get synthesizingItem(): number {
    return this.step.synthesizingItem ?? 0;
  }
  get costNum(): number {
    return this.step.costNum ?? 0;
  }
  get label(): string {
    return this.names?.name ?? '';
  }
  get propName(): string {
    return this.names?.propName ?? '';
  }
  get redIndex(): string {
    return JSON.stringify([this.grade, this.slotId]);
  }

  get targetItem() {
    return Item.getItemObject(0, this.finalItem);
  }
  get costItemArr() {
    return Array.from({ length: this.costNum }, () => Item.getItemObject(0, this.synthesizingItem));
  }

  set_awardLv(level: number): void {
    if (typeof level === 'number' && !Number.isNaN(level)) this.awardLv = level;
  }

  /** Number of pieces that the bag must hold: the worn one counts as well. */
  get bagNum(): number {
    return this.costNum - (this.wornId === this.synthesizingItem ? 1 : 0);
  }
  canCompose(): boolean {
    return !!this.synthesizingItem && holds(this.synthesizingItem, this.bagNum);
  }
}
