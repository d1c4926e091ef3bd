import type { Container } from 'pixi.js';
import { Point } from '#platform/engine/geometry';
import { screen } from '#platform/engine/screen';

// Speech bubbles and dialogs on the screen. Floating messages avoid them.

/** Vertical range on the stage. */
export interface Band {
  readonly top: number;
  readonly bottom: number;
}

interface Words extends Container {
  readonly width: number;
  readonly height: number;
}

/** Visible texts, with the height by which the speaker's head extends above them. */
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
