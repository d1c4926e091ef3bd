import { toColor, toCss } from './color';
import type { TextField } from './TextField';

/** Returns the space around the text in pixels that the outline needs. */
export function textPadding(field: TextField): number {
  return Math.ceil(field.stroke) + 2;
}

/** Draws the text of a field on a canvas. `textPadding` is the space between the text and the edges of the canvas. */
export function paintText(context: CanvasRenderingContext2D, field: TextField, resolution: number): void {
  const padding = textPadding(field);
  const { lines } = field.block;
  const { stroke, letterSpacing } = field.format;
  context.setTransform(resolution, 0, 0, resolution, padding * resolution, padding * resolution);
  context.textBaseline = 'alphabetic';
  context.lineJoin = 'round';
  context.letterSpacing = `${letterSpacing}px`;

  const drawElements = (draw: (text: string, x: number, y: number) => void, outline: boolean) => {
    for (const line of lines) {
      const left = field.lineX(line);
      for (const element of line.elements) {
        context.font = element.font;
        if (!outline) context.fillStyle = toCss(element.color);
        const x = left + element.x;
        const y = line.y + line.baseline;
        draw(element.text, x, y);
        if (element.underline && !outline) {
          // Distance and thickness of the underline depend on the font size.
          context.fillRect(x, y + element.size * 0.12, element.width, Math.max(1, element.size / 16));
        }
      }
    }
  };
  if (stroke > 0) {
    context.strokeStyle = toCss(toColor(field.strokeColor, 0));
    context.lineWidth = stroke * 2;
    drawElements((text, x, y) => context.strokeText(text, x, y), true);
  }
  drawElements((text, x, y) => context.fillText(text, x, y), false);
}
