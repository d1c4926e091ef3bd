import type { FateCon } from './FateCon';

/**
 * Base class of the parts of `FateCon`. `FateCon` also has all members that a part declares. Other code only uses
 * `FateCon`.
 */
export abstract class FatePart {
  /** Private, because `FateCon` gets all other properties of its parts. */
  readonly #fate: FateCon;

  constructor(fate: FateCon) {
    this.#fate = fate;
  }

  protected get fate(): FateCon {
    return this.#fate;
  }
  protected get owner(): FateCon['owner'] {
    return this.fate.owner;
  }
  protected isOpen(prompt = true): boolean {
    return this.fate.isOpen(prompt);
  }
}
