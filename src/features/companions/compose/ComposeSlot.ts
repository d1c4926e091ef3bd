import { Item } from '#data/items';
import { holds } from '#player/growth/GrowthCom';

/** What a table says of a slot, and of each grade of the pieces that it wears. */
export interface ComposeNames {
  name?: string;
  /** Of the lines that tell what each grade gives. */
  propName?: string;
}
export interface ComposeStep {
  level?: number;
  /** So many pieces of `synthesizingItem` make one of `finalItem`. */
  finalItem?: number;
  synthesizingItem?: number;
  costNum?: number;
}

/** A slot at one grade: which pieces make the piece of that grade. It is a tab of the page that composes them. */
export abstract class ComposeSlot<S extends ComposeStep = ComposeStep> {
  /** Up to this grade, what is given once was given. */
  awardLv = 0;
  /** Of its red point. */
  abstract readonly type: number;

  constructor(
    readonly slotId: number,
    protected readonly step: S,
  ) {}

  protected abstract get names(): ComposeNames | undefined;
  /** The item that the slot wears now. */
  protected abstract get wornId(): number | undefined;
  /** The piece that it speaks of has at least this grade. */
  abstract get isActive(): boolean;
  /** What the grade gives, in markup. */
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

  /** How many pieces the bag must give: the worn one counts as one of them. */
  get bagNum(): number {
    return this.costNum - (this.wornId === this.synthesizingItem ? 1 : 0);
  }
  canCompose(): boolean {
    return !!this.synthesizingItem && holds(this.synthesizingItem, this.bagNum);
  }
}
