/** Type that has the members of all types in a union: `{ a: 1 } & { b: 2 }` for `{ a: 1 } | { b: 2 }`. */
export type Intersection<U> = (U extends unknown ? (each: U) => void : never) extends (all: infer I) => void
  ? I
  : never;
