import { Item } from '#data/items';
import { holds } from '#player/growth/GrowthCom';

export interface ComposeNames {
  name?: string;
  /** Title of the special attributes. */
  propName?: string;
}
export interface ComposeStep {
  level?: number;
  /** Item that the player gets for `costNum` pieces of `synthesizingItem`. */
  finalItem?: number;
  synthesizingItem?: number;
  costNum?: number;
}

/** Equipment slot at a certain grade, with the material for composing the equipment. */
export abstract class ComposeSlot<S extends ComposeStep = ComposeStep> {
  /** Highest grade that this slot has reached so far. */
  awardLv = 0;
  /** Code of the slot's red point. */
  abstract readonly type: number;

  constructor(
    readonly slotId: number,
    readonly cfg: S,
  ) {}

  protected abstract get names(): ComposeNames | undefined;
  /** ID of the item that is worn in the slot. */
  protected abstract get wornId(): number | undefined;
  /** Whether the special attributes of this grade are active. */
  abstract get isActive(): boolean;
  /** Text about the special attributes of this grade, as markup. */
  abstract get spStr(): string;

  get grade(): number {
    return this.cfg.level ?? 0;
  }
  get finalItem(): number {
    return this.cfg.finalItem ?? 0;
  }
  get synthesizingItem(): number {
    return this.cfg.synthesizingItem ?? 0;
  }
  get costNum(): number {
    return this.cfg.costNum ?? 0;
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
    if (Number.isFinite(level)) this.awardLv = level;
  }

  /**
   * Number of `synthesizingItem` that the player needs in the bag. It is one less if the player wears this item in the
   * slot.
   */
  get bagNum(): number {
    return this.costNum - (this.wornId === this.synthesizingItem ? 1 : 0);
  }
  canCompose(): boolean {
    return !!this.synthesizingItem && holds(this.synthesizingItem, this.bagNum);
  }
}
