let last = 0;

/** Returns a unique integer, used as the key of timers, bindings, sounds, images and red points. */
export function nextHashCode(): number {
  return ++last;
}

/** An object with a unique number. */
export interface Hashed {
  readonly hashCode: number;
}
