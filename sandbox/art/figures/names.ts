import { type Random, randomOf, speaksOf } from '../random';

/**
 * Name of an animation folder. Its words determine the kind of figure, and its last number the variant. A random
 * generator that is seeded with the name determines the rest.
 */
export class FolderName {
  /** Last number in the folder's name, or 1 if the name contains none. */
  readonly number: number;
  readonly #random: Random;

  constructor(readonly text: string) {
    this.number = Number(text.match(/(\d{1,6})(?!.*\d)/)?.[1] ?? 1);
    // The number isn't part of the seed, so that consecutive numbers choose consecutive entries of a list.
    this.#random = randomOf(text.replace(/\d+/g, ''));
  }

  /** Returns whether the name contains one of the words in `words`, which are separated by spaces. */
  says(words: string): boolean {
    return speaksOf(this.text, words.split(' '));
  }

  /** Returns the `thing` of the first row whose `words` include a word of this name. */
  choice<T>(rows: readonly (readonly [words: string, thing: T])[]): T | undefined {
    return rows.find(([words]) => this.says(words))?.[1];
  }

  /** Returns an entry of a list. If two names differ only by consecutive numbers, they get consecutive entries. */
  turn<T>(list: readonly T[]): T {
    return list[(Math.floor(this.#random() * list.length) + this.number) % list.length];
  }
}
