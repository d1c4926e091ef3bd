/*
 * Paints two kinds of wide pictures with lettering: a landscape with a figure, and a cloth ribbon
 * for the result of a fight. Both work from back to front on a new brush, so the order of the
 * steps decides what covers what. Their positions are shares of the width and height, so they fit
 * various sizes. The name selects the scene, the figure and the wording, while `banner` gets its
 * text from the caller.
 */
import { type Brush, down, fade, glow, line, newBrush } from '../paint';
import { beast, bust } from '../portraits';
import { hashOf } from '../random';
import { moodOf } from '../scenery/moods';
import { paintScene } from '../scenery/pictures';
import { gold, measure, paintWords } from '../type';
import { phraseOf } from './phrases';

/**
 * Returns a wide picture of a landscape with a text on the left and a figure on the right. If `isStage` is set, the
 * figure is omitted, because the game shows its own figure in front of the picture.
 */
export function banner(name: string, width: number, height: number, words: string, isStage = false): Brush {
  const brush = newBrush(width, height);
  // The larger ratio makes the scene cover the whole picture. For 690 × 220 the ratios are 0.6 and
  // 0.29, so 0.6 is used and a section of 1150 × 367 scene units is visible.
  const scale = Math.max(width / 1150, height / 760);
  brush.save();
  brush.scale(scale, scale);
  // Moves the section sideways by less than 180 units depending on the name, and puts the scene's
  // y = 1062 at the bottom edge of the picture.
  brush.translate(-(hashOf(name) % 180), height / scale - 1062);
  paintScene(brush, moodOf(name), name, ['sky', 'hills']);
  brush.restore();
  // Darkens the left side so that the text stays readable, and leaves the part from 72% of the
  // width on unchanged for the figure.
  brush.fillStyle = line(brush, [0, 0], [width, 0], '#0b1020d9', [0.42, '#0b102099'], [0.72, '#0b102000']);
  brush.fillRect(0, 0, width, height);
  glow(brush, width * 0.8, height * 0.5, height * 0.7, fade('#ffe0a0', 0.5));
  // `beast` comes first; the bust is drawn only if it returns nothing. The bust is 1.5 times as
  // high as the picture, so its lower part is cut off.
  const animal = isStage ? undefined : beast(name, height * 1.7, height * 0.94);
  const high = height * 1.5;
  if (animal) brush.drawImage(animal.canvas, width * 0.76 - height * 0.85, height * 0.03);
  else if (!isStage)
    brush.drawImage(bust(name).canvas, width * 0.81 - high * 0.37, height * 0.04, high * 0.74, high);
  brush.strokeStyle = '#b98d43';
  brush.lineWidth = 4;
  brush.strokeRect(2, 2, width - 4, height - 4);
  if (!words) return brush;
  // A copy, because `size` is changed below and `gold` is shared.
  const style = { ...gold, size: Math.min(height * 0.3, 76), spacing: 4 };
  const room = width * 0.56;
  // Shrinks text that is too wide, but never enlarges it. At a width of 750 there is room for 420
  // pixels, so a text measuring 525 gets 0.8 times its size. The next line must measure again,
  // because it places the text by its new width.
  style.size *= Math.min(1, room / measure(words, style));
  paintWords(brush, words, width * 0.06 + measure(words, style) / 2, height * 0.5 + style.size * 0.36, style);
  brush.fillStyle = line(brush, [width * 0.06, 0], [width * 0.5, 0], '#ffd98a', '#ffd98a00');
  brush.fillRect(width * 0.06, height * 0.5 + style.size * 0.62, width * 0.44, 2);
  return brush;
}

/** Returns the banner above the result of a fight. */
export function resultBanner(name: string, width: number, height: number): Brush {
  const brush = newBrush(width, height);
  // A name counts as a victory unless it contains one of these words, so an unknown name gives the
  // winning colours.
  const won = !/lose|fail|shibai|败/i.test(name);
  const [light, cloth, shade] = won ? ['#ffcf5a', '#c2382a', '#6b1410'] : ['#9fb4d0', '#4a5468', '#232938'];
  const middle = width / 2;
  glow(brush, middle, height * 0.48, width * 0.5, fade(light, 0.75), 2.2);
  // Draws the two ends of the ribbon as mirror images, with a notch at 0.44. They start at 0.3 of
  // the width from the middle, and the front piece, which is painted later, reaches to 0.36 and
  // overlaps them.
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.moveTo(middle + side * width * 0.3, height * 0.42);
    brush.lineTo(middle + side * width * 0.49, height * 0.46);
    brush.lineTo(middle + side * width * 0.44, height * 0.63);
    brush.lineTo(middle + side * width * 0.49, height * 0.82);
    brush.lineTo(middle + side * width * 0.3, height * 0.78);
    brush.fillStyle = down(brush, height * 0.4, height * 0.82, cloth, shade);
    brush.fill();
  }
  brush.beginPath();
  brush.moveTo(middle - width * 0.36, height * 0.36);
  brush.quadraticCurveTo(middle, height * 0.24, middle + width * 0.36, height * 0.36);
  brush.lineTo(middle + width * 0.36, height * 0.72);
  brush.quadraticCurveTo(middle, height * 0.6, middle - width * 0.36, height * 0.72);
  brush.closePath();
  brush.fillStyle = down(brush, height * 0.26, height * 0.72, light, [0.08, cloth], shade);
  brush.fill();
  brush.strokeStyle = light;
  brush.lineWidth = 4;
  brush.stroke();
  paintWords(brush, phraseOf(name), middle, height * 0.68, {
    ...gold,
    size: height * 0.5,
    spacing: 14,
    colours: won ? gold.colours : ['#ffffff', '#cfdbee', '#7f93b5'],
    edge: won ? '#3a1806' : '#141a28',
    glow: light,
  });
  return brush;
}
