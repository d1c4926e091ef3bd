let last = 0;

/** A unique whole number, never given twice: it keys timers, bindings, sounds, images and red points. */
export function nextHashCode(): number {
  return ++last;
}

/** Anything that carries such a number. */
export interface Hashed {
  readonly hashCode: number;
}
