import { type Random, randomOf, speaksOf } from '../random';

/** What the name of a folder tells: its words choose a kind, its number the variant, and chance the rest. */
export class FolderName {
  /** The last number in the name; 1 without one. */
  readonly number: number;
  private readonly random: Random;

  constructor(readonly text: string) {
    this.number = Number(text.match(/(\d{1,6})(?!.*\d)/)?.[1] ?? 1);
    // The number stays out: neighbours then step through a list instead of meeting by chance.
    this.random = randomOf(text.replace(/\d+/g, ''));
  }

  /** Whether one of the words, parted by blanks, stands in the name. */
  says(words: string): boolean {
    return speaksOf(this.text, words.split(' '));
  }

  /** The first row whose words stand in the name. */
  choice<T>(rows: readonly (readonly [words: string, thing: T])[]): T | undefined {
    return rows.find(([words]) => this.says(words))?.[1];
  }

  /** One of a list: names that differ in their number only take turns. */
  turn<T>(list: readonly T[]): T {
    return list[(Math.floor(this.random() * list.length) + this.number) % list.length];
  }
}
