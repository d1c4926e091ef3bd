import { type Brush, darker, disc, down, fade, glow, lighter, line, mix, newBrush, round } from '../paint';
import { head } from '../portraits';
import { between, pick, randomOf } from '../random';
import { cell, qualities } from './frames';
import { glyphOf, paintGlyph } from './glyphs';
import { thingOf } from './things';

const cream = '#fff4dc';

/** Paints a glyph with a dark edge, a soft shadow and light from above. */
function solidGlyph(
  brush: Brush,
  drawing: string,
  x: number,
  y: number,
  size: number,
  tint: string,
  strength = 0.32,
): void {
  brush.save();
  brush.shadowColor = '#000000cc';
  brush.shadowBlur = size * 0.07;
  brush.shadowOffsetY = size * 0.035;
  paintGlyph(brush, drawing, x, y, size, darker(tint, 0.82));
  brush.shadowColor = 'transparent';
  for (const [dx, dy] of [
    [-1, 0],
    [1, 0],
    [0, -1],
    [0, 1],
  ] as const)
    paintGlyph(
      brush,
      drawing,
      x + dx * size * 0.014,
      y + dy * size * 0.014,
      size,
      fade(darker(tint, 0.82), 0.8),
    );
  const colours = down(
    brush,
    60,
    460,
    lighter(tint, 0.75),
    mix(cream, tint, strength),
    mix(tint, '#a8641e', 0.18),
  );
  paintGlyph(brush, drawing, x, y, size, colours);
  brush.restore();
}

/**
 * Returns the icon of an item. It has no background, because the game shows it in front of a frame in the colour of the
 * item's quality.
 */
export function itemIcon(name: string, size: number): Brush {
  const brush = newBrush(size, size);
  const { drawing, tint = cream } = glyphOf(name, 'item');
  if (tint !== cream) glow(brush, size / 2, size / 2, size * 0.42, fade(tint, 0.32));
  solidGlyph(brush, drawing, size / 2, size / 2, size * 0.72, tint);
  return brush;
}

const lights = ['#ffb04d', '#7fd8ff', '#b48cff', '#8ff0b0', '#ff8a7a', '#ffe16a'];

/**
 * Paints a golden ring. Afterwards, the current path of `brush` is the circle inside the ring, for the next fill or
 * clip.
 */
function rim(brush: Brush, size: number): void {
  const middle = size / 2;
  disc(brush, middle, middle, middle - 2);
  brush.fillStyle = '#1b1208';
  brush.fill();
  disc(brush, middle, middle, middle - 3);
  brush.fillStyle = line(brush, [0, 0], [size, size], '#fff0c4', '#c49a4a', '#7a5220', '#d9b060');
  brush.fill();
  disc(brush, middle, middle, middle - size * 0.065);
}

/** Returns the portrait of the figure that uses a skill, in the same round frame as the icons of skills. */
export function face(name: string, size: number): Brush {
  const brush = newBrush(size, size);
  rim(brush, size);
  brush.clip();
  brush.drawImage(head(name, size).canvas, 0, 0);
  return brush;
}

/** Returns a round button that contains `picture`. */
export function vessel(picture: Brush, size: number): Brush {
  const brush = newBrush(size, size);
  rim(brush, size);
  brush.fillStyle = round(brush, size / 2, size * 0.36, size * 0.6, '#3c536f', '#141c2b');
  brush.fill();
  const { width, height } = picture.canvas;
  const scale = (size * 0.92) / Math.max(width, height);
  brush.drawImage(
    picture.canvas,
    (size - width * scale) / 2,
    (size - height * scale) / 2,
    width * scale,
    height * scale,
  );
  return brush;
}

/**
 * Returns a round icon. The icon of a skill or a buff has a colour that fits the drawing. The icon of a button is blue,
 * or golden if the button is selected.
 */
export function medal(
  name: string,
  size: number,
  kind: 'skill' | 'buff' | 'function',
  chosen = false,
): Brush {
  const brush = newBrush(size, size);
  const middle = size / 2;
  const random = randomOf(`medal ${name}`);
  const { drawing, tint } = glyphOf(name, kind);
  const light = tint ?? pick(random, lights);
  const enamel = kind === 'function';
  const ground = enamel
    ? chosen
      ? ['#e9b14c', '#7a4310']
      : ['#3c536f', '#141c2b']
    : [mix(light, '#3a2244', 0.3), mix(light, '#0a0c18', 0.86)];
  rim(brush, size);
  brush.fillStyle = round(brush, middle, size * 0.36, size * 0.6, ...(ground as [string, string]));
  brush.fill();
  brush.save();
  brush.clip();
  if (!enamel) {
    brush.globalCompositeOperation = 'screen';
    for (let i = 0; i < 9; i++) {
      const turn = between(random, 0, 7);
      brush.beginPath();
      brush.ellipse(
        middle,
        middle,
        size * between(random, 0.3, 0.5),
        size * between(random, 0.1, 0.34),
        turn,
        0,
        between(random, 1.4, 3.4),
      );
      brush.strokeStyle = fade(light, between(random, 0.2, 0.6));
      brush.lineWidth = size * between(random, 0.012, 0.05);
      brush.stroke();
    }
    glow(brush, middle, middle, size * 0.42, fade(light, 0.55));
    brush.globalCompositeOperation = 'source-over';
  }
  glow(brush, middle, size * 0.04, size * 0.46, fade('#ffffff', 0.24), 2);
  brush.restore();
  solidGlyph(
    brush,
    drawing,
    middle,
    middle,
    size * (enamel ? 0.6 : 0.64),
    enamel ? '#ffdf9a' : mix(light, cream, 0.55),
  );
  return brush;
}

const purses: readonly (readonly [words: RegExp, drawing: string, tint: string])[] = [
  [/gold|coin|jin|money|金|铜|_1$|01$/i, 'two-coins', '#ffd66b'],
  [/bind|_3$|03$|绑/i, 'emerald', '#9df0b2'],
  [/ingot|yuan|diamond|_2$|02$|元宝|钻/i, 'cut-diamond', '#8fe3ff'],
  [/exp|经验/i, 'book-aura', '#b8f0a0'],
  [/honor|arena|荣誉/i, 'laurel-crown', '#ffb08a'],
  [/guild|party|贡献/i, 'knight-banner', '#ffb3cf'],
];

/** Returns the small icon of a currency. Its colours are bright, because the icon is shown beside numbers. */
export function currencyIcon(name: string, size: number): Brush {
  const brush = newBrush(size, size);
  const plain = name.replace(/^(?:currency|money)_/, '');
  const known = purses.find(([words]) => words.test(plain));
  const { drawing, tint } =
    thingOf(plain) ?? (known ? { drawing: known[1], tint: known[2] } : glyphOf(plain, 'item'));
  solidGlyph(brush, drawing, size / 2, size / 2, size * 0.9, tint ?? pick(randomOf(name), lights), 1);
  return brush;
}

/** Returns a diamond in the colour of a quality. */
export function gem(size: number, quality: number): Brush {
  const brush = newBrush(size, size);
  const colour = mix(qualities[quality][0], cream, 0.25);
  solidGlyph(brush, 'cut-diamond', size / 2, size / 2, size * 0.9, colour, 1);
  return brush;
}

/** Returns an empty slot with a faint picture of the item that belongs there. */
export function emptySlot(drawing: string, size: number): Brush {
  const brush = cell(size, 0);
  paintGlyph(brush, drawing, size / 2, size / 2, size * 0.58, '#d9c9a86b');
  return brush;
}
