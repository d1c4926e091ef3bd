/*
 * Paints jewellery and other ornaments on the finished hair, in the coordinates of the face.
 * `paintOrnament` picks the painter by `look.ornament`, and the painters build on `gem` and
 * `flower`. One-sided ornaments flip the brush with `look.turn` and restore it. `paintHairCrown`
 * is separate because it belongs to a hair style, not to an ornament.
 */
import { type Brush, darker, disc, down, fade, lighter, line, round } from '../paint';
import { fill, stroke } from '../shape';
import type { Look, Ornament } from './look';

/**
 * The highlight lies half a `size` from the centre, up and to the left. The far edge is thus 1.5
 * sizes away from it, beyond the gradient's 1.3, and gets the full dark colour.
 */
function gem(brush: Brush, x: number, y: number, size: number, colour: string): void {
  brush.fillStyle = round(
    brush,
    x - size * 0.3,
    y - size * 0.4,
    size * 1.3,
    '#ffffff',
    [0.35, lighter(colour, 0.3)],
    darker(colour, 0.4),
  );
  disc(brush, x, y, size);
  brush.fill();
}

/**
 * The petals reach 0.7 + 0.62 = 1.32 sizes from the centre, so a flower of size 20 is about 26
 * pixels in radius.
 */
function flower(brush: Brush, x: number, y: number, size: number, colour: string): void {
  for (let petal = 0; petal < 5; petal++) {
    const angle = (petal / 5) * Math.PI * 2 - 0.3;
    const [px, py] = [x + Math.cos(angle) * size * 0.7, y + Math.sin(angle) * size * 0.7];
    // The gradient is centred on the flower, not on the petal, so that each petal is white at its
    // inner end.
    brush.fillStyle = round(brush, x, y, size * 1.5, '#ffffff', colour);
    disc(brush, px, py, size * 0.62);
    brush.fill();
    brush.strokeStyle = fade(darker(colour, 0.5), 0.35);
    brush.lineWidth = 1;
    brush.stroke();
  }
  gem(brush, x, y, size * 0.3, '#f2b53a');
}

/**
 * `none` has an empty function, so the caller needs no check.
 */
export const paintOrnament: Record<Ornament, (brush: Brush, look: Look) => void> = {
  none: () => {},
  // `lookOf` gives this ornament to women only.
  pin: (brush, look) => {
    brush.save();
    brush.scale(look.turn, 1);
    // The light, thinner stroke one pixel higher makes the dark one look like a shaded lower edge.
    stroke(brush, 'M-78,-66 L84,-100', darker(look.trim, 0.3), 6);
    stroke(brush, 'M-78,-67 L84,-101', lighter(look.trim, 0.25), 3);
    flower(brush, 58, -84, 14, '#f3c4d0');
    for (const [x, length] of [
      [66, 30],
      [74, 42],
      [82, 26],
    ] as const) {
      stroke(brush, `M${x},-92 L${x},${-92 + length}`, look.trim, 1.6);
      // The gem overlaps the end of its thread: with length 30 the thread ends at y = -62, and the
      // gem spans -64 to -56.
      gem(brush, x, -90 + length, 4, '#7fd0c8');
    }
    brush.restore();
  },
  flower: (brush, look) => {
    brush.save();
    brush.scale(look.turn, 1);
    // Calls the function `flower` above, not this entry of the table.
    flower(brush, 50, -58, 20, '#f08fa8');
    flower(brush, 68, -34, 13, '#ffc7cf');
    flower(brush, 30, -80, 11, '#ffd9de');
    brush.restore();
  },
  band: (brush, look) => {
    fill(
      brush,
      'M-57,-40 C-30,-62 30,-62 57,-40 L58,-27 C30,-48 -30,-48 -58,-27Z',
      down(brush, -60, -27, lighter(look.cloth, 0.2), darker(look.cloth, 0.3)),
    );
    // Strokes the upper and lower edges only; the short ends at the temples stay without a line.
    stroke(brush, 'M-57,-40 C-30,-62 30,-62 57,-40 M-58,-27 C-30,-48 30,-48 58,-27', look.trim, 2);
    gem(brush, 0, -49, 9, '#5fc0a0');
  },
  tiara: (brush, look) => {
    const points = 'M-44,-70 L-50,-104 L-22,-92 L0,-122 L22,-92 L50,-104 L44,-70 C20,-80 -20,-80 -44,-70Z';
    fill(brush, points, down(brush, -122, -70, lighter(look.trim, 0.5), look.trim, darker(look.trim, 0.25)));
    stroke(brush, points, fade(darker(look.trim, 0.75), 0.7), 1.6);
    gem(brush, 0, -93, 9, '#d9453f');
  },
  ribbon: (brush, look) => {
    brush.save();
    brush.scale(look.turn, 1);
    // The colour of the clothes, whatever its hue.
    const red = look.cloth;
    fill(
      brush,
      'M44,-84 C66,-118 98,-112 92,-86 C88,-72 62,-72 44,-84Z M44,-84 C36,-116 8,-122 6,-100 C6,-84 26,-78 44,-84Z',
      line(brush, [0, -110], [90, -70], lighter(red, 0.4), red, darker(red, 0.35)),
    );
    fill(
      brush,
      'M44,-84 C64,-50 74,-10 96,20 L82,26 C66,-8 50,-44 40,-82Z',
      down(brush, -84, 26, red, lighter(red, 0.25)),
    );
    // Hides the point where the loops and the tail meet, so it must come last.
    gem(brush, 44, -85, 7, look.trim);
    brush.restore();
  },
};

/** Paints the small golden crown around a topknot. */
export function paintHairCrown(brush: Brush, gold: string): void {
  // The pin comes first, so that the crown covers its middle.
  stroke(brush, 'M-40,-112 L40,-104', darker(gold, 0.4), 5);
  stroke(brush, 'M-40,-113 L40,-105', lighter(gold, 0.4), 2.4);
  const crown =
    'M-21,-94 C-26,-112 -22,-122 -17,-128 L-9,-116 L0,-134 L9,-116 L17,-128 C22,-122 26,-112 21,-94 C10,-88 -10,-88 -21,-94Z';
  fill(brush, crown, line(brush, [-20, -130], [22, -90], lighter(gold, 0.55), gold, darker(gold, 0.45)));
  stroke(brush, crown, fade(darker(gold, 0.75), 0.7), 1.5);
  gem(brush, 0, -104, 5.5, '#d9453f');
}
