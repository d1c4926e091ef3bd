type Line<T extends string, Found = never> = T extends `${infer Word} ${infer Rest}`
  ? Line<Rest, Found | Word>
  : Found | T;
type Lines<T extends string, Found = never> = T extends `${infer First}\n${infer Rest}`
  ? Lines<Rest, Found | Line<First>>
  : Found | Line<T>;

/** Union type of all words in a literal text. */
export type Words<T extends string> = Exclude<Lines<T>, ''>;

/** Splits a text into words, whose type is the union of these words. */
export const wordsOf = <const T extends string>(text: T) => text.trim().split(/\s+/) as Words<T>[];
