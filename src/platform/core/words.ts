type Line<T extends string, Found = never> = T extends `${infer Word} ${infer Rest}`
  ? Line<Rest, Found | Word>
  : Found | T;
type Lines<T extends string, Found = never> = T extends `${infer First}\n${infer Rest}`
  ? Lines<Rest, Found | Line<First>>
  : Found | Line<T>;

/** The names in a text, for the compiler. */
export type Words<T extends string> = Exclude<Lines<T>, ''>;

/** Splits at blanks and line ends. */
export const wordsOf = <const T extends string>(text: T) => text.trim().split(/\s+/) as Words<T>[];
