/*
 * Turns the last segment of a path into a texture of 96 × 96 pixels, drawn on a canvas without
 * loading a file.
 */
import { DOMAdapter, ImageSource, Texture } from 'pixi.js';

const SIZE = 96;
const LETTERS_A_LINE = 12;

/** Draws a placeholder for a missing picture. It shows the file name of the picture. */
export function placeholder(source: string): Texture {
  const canvas = DOMAdapter.get().createCanvas(SIZE, SIZE) as HTMLCanvasElement;
  const context = canvas.getContext('2d')!;
  context.fillStyle = 'rgb(60 20 70 / 70%)';
  context.fillRect(0, 0, SIZE, SIZE);
  context.strokeStyle = '#ff9cf5';
  // Offsets of half a pixel keep the thin border sharp and inside the canvas.
  context.strokeRect(0.5, 0.5, SIZE - 1, SIZE - 1);
  context.fillStyle = '#fff';
  context.font = '12px sans-serif';
  const name = source.split('/').pop()!;
  for (let line = 0; line * LETTERS_A_LINE < name.length; line++) {
    const letters = name.slice(line * LETTERS_A_LINE, (line + 1) * LETTERS_A_LINE);
    // Baselines run from y = 18 to 93, so at most 72 characters are visible.
    context.fillText(letters, 6, 18 + line * 15, SIZE - 12);
  }
  return new Texture({ source: new ImageSource({ resource: canvas }) });
}
