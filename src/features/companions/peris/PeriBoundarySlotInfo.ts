/*
 * Describes one boundary of a peri by looking it up in the track that owns it. Only the level is
 * fixed; the getters read the track anew, so `isUnlock` follows the peri's progress without an
 * update here.
 */
import { type Prop, PropUtils } from '#data/PropUtils';
import type { SpiritData } from '#data/tables';
import { classes } from '#platform/core/classes';
import type { BoundaryStep } from './tables';

/**
 * The part of `PeriBoundaryInfo` needed here. Declaring it avoids an import of that file, which
 * itself imports this one.
 */
interface Track {
  readonly level: number;
  readonly steps: readonly BoundaryStep[];
}

/** A boundary (rank) of a peri, with its attributes and skill level. */
export class PeriBoundarySlotInfo {
  constructor(
    private readonly track: Track,
    private readonly cfg: SpiritData,
    readonly level: number,
  ) {}

  get #step(): BoundaryStep | undefined {
    // Levels start at 1, the array at 0: level 3 reads `steps[2]`.
    return this.track.steps[this.level - 1];
  }

  get periId(): number {
    return this.cfg.id;
  }
  get isUnlock(): boolean {
    return this.track.level >= this.level;
  }
  get curRes(): string {
    return this.#step?.titleRes ?? '';
  }
  get curName(): string {
    return this.#step?.nameStr ?? '';
  }
  get curSkillLv(): number {
    return this.#step?.skillLv ?? 0;
  }

  /** Difference between the attributes of this boundary and those of the previous one. */
  get curAddAtts(): Prop[] {
    // If an attribute rises from 200 to 300, the result is 100. One that the previous boundary
    // lacks keeps its full value.
    const previous = PropUtils.getPropsByRandomAttId(this.track.steps[this.level - 2]?.attId);
    return PropUtils.getPropsByRandomAttId(this.#step?.attId).map(prop => ({
      ...prop,
      value: prop.value - (previous.find(({ name }) => name === prop.name)?.value ?? 0),
    }));
  }
}

classes.register('com.PeriBoundarySlotInfo', PeriBoundarySlotInfo);
