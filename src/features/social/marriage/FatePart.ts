import type { FateCon } from './FateCon';

/**
 * What `FateCon` holds: a part for each tie of fate. All that a part has besides the members of this base, `FateCon`
 * has as well: screens and the server ask it, and parts ask it for one another.
 */
export abstract class FatePart {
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
