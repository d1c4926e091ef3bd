import type { Container } from 'pixi.js';
import { Point } from '#platform/engine/geometry';
import { screen } from '#platform/engine/screen';

// What somebody says on the screen, in a bubble or a dialog: lines that rise by themselves keep clear of it.

/** From the upper to the lower edge, on the stage. */
export interface Band {
  readonly top: number;
  readonly bottom: number;
}

interface Words extends Container {
  readonly width: number;
  readonly height: number;
}

/** Those that show, with how far the speaker's head stands out of them. */
const said = new Map<Words, number>();
const corner = new Point();

export function beginWords(words: Words, head = 0): void {
  said.set(words, head);
}

export function endWords(words: Words): void {
  said.delete(words);
}

export function spokenBands(): Band[] {
  const { stage } = screen;
  if (!stage) return [];
  return [...said]
    .filter(([words]) => words.visible && words.parent)
    .map(([words, head]) => {
      const { y } = stage.toLocal({ x: 0, y: 0 }, words, corner);
      return { top: y - head, bottom: y + words.height };
    });
}
