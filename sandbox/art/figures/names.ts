import { type Random, randomOf, speaksOf } from '../random';

/** Name of a folder. Its words determine the kind of figure, its number the variant, and a random seed the rest. */
export class FolderName {
  /** Last number in the name, or 1. */
  readonly number: number;
  private readonly random: Random;

  constructor(readonly text: string) {
    this.number = Number(text.match(/(\d{1,6})(?!.*\d)/)?.[1] ?? 1);
    // The seed excludes the number, so that consecutive numbers choose consecutive entries of a list.
    this.random = randomOf(text.replace(/\d+/g, ''));
  }

  /** Returns true if the name contains one of the words, which are separated by spaces. */
  says(words: string): boolean {
    return speaksOf(this.text, words.split(' '));
  }

  /** Returns the value of the first row with a word that the name contains. */
  choice<T>(rows: readonly (readonly [words: string, thing: T])[]): T | undefined {
    return rows.find(([words]) => this.says(words))?.[1];
  }

  /** Returns an entry of a list. Names with consecutive numbers get consecutive entries. */
  turn<T>(list: readonly T[]): T {
    return list[(Math.floor(this.random() * list.length) + this.number) % list.length];
  }
}
