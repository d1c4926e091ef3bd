/*
 * Draws the frames and surfaces of the user interface: item backgrounds, rings, stretchable
 * panels, progress bars and seals. Most are built from filled shapes stacked from the outside in,
 * where each smaller shape leaves a rim of the one below visible. `cell` and `ring` take their
 * colours from `qualities` by an index that `qualityOf` limits to the table, while the others get
 * their colours from the caller. Each function returns a new brush and shares no drawing state
 * with the others.
 */
import { type Brush, darker, disc, down, fade, glow, lighter, line, newBrush, round } from '../paint';
import { font } from '../type';

/**
 * Colours for each quality of an item: `edge` for the frame and `ground` for the background. Texts of the same quality
 * have a similar colour.
 */
export const qualities: readonly (readonly [edge: string, ground: string])[] = [
  ['#6d7382', '#2a2e3a'],
  ['#5fae6b', '#1f4a35'],
  ['#4d9be0', '#1b3f66'],
  ['#a86fe0', '#41235f'],
  ['#ee7f3c', '#6b2f0d'],
  ['#f2bd3d', '#6b4a0d'],
  ['#ef5a4c', '#6d1a1a'],
  ['#ffd9f2', '#4a2a7a'],
];

/**
 * Without a digit the quality is 1, and '9' becomes 7, the last index of `qualities`. The text
 * must be numeric: NaN would pass through both limits. A longer table needs a higher limit here.
 */
export const qualityOf = (digit: string | undefined): number => Math.min(7, Math.max(0, Number(digit ?? 1)));

/** Returns the background of an item. */
export function cell(size: number, quality: number): Brush {
  const brush = newBrush(size, size);
  const [edge, ground] = qualities[quality];
  const radius = size * 0.11;
  // Sets the path of a rounded square that is `inset` pixels smaller on each side. Its corners get
  // tighter towards the inside: at size 100 the radius falls from 10.5 to 7.5. It stays positive
  // at the innermost inset of 7 only from size 32 on.
  const plate = (inset: number) => {
    brush.beginPath();
    brush.roundRect(inset, inset, size - inset * 2, size - inset * 2, radius - inset * 0.5);
  };
  plate(1);
  brush.fillStyle = '#0a0c12';
  brush.fill();
  plate(2);
  brush.fillStyle = line(brush, [0, 0], [size, size], lighter(edge, 0.55), edge, darker(edge, 0.35), edge);
  brush.fill();
  plate(5.5);
  brush.fillStyle = darker(ground, 0.55);
  brush.fill();
  plate(7);
  brush.fillStyle = round(
    brush,
    size / 2,
    size * 0.36,
    size * 0.66,
    lighter(edge, 0.12),
    [0.35, edge],
    ground,
  );
  brush.fill();
  brush.save();
  // Clips to the last plate, whose path is still current, so that the lights don't spill onto the
  // frame.
  brush.clip();
  glow(brush, size / 2, size * 0.04, size * 0.6, fade('#ffffff', 0.28), 2.4);
  // The qualities 5 to 7 get two more lights in opposite corners. The 'screen' mode only
  // brightens, and `restore` below ends both this mode and the clipping.
  if (quality > 4) {
    brush.globalCompositeOperation = 'screen';
    for (const [x, y] of [
      [0.12, 0.88],
      [0.88, 0.14],
    ] as const)
      glow(brush, size * x, size * y, size * 0.3, fade(edge, 0.8));
  }
  brush.restore();
  return brush;
}

/** Returns a round frame for buffs and skills. Its centre is transparent. */
export function ring(size: number, quality: number): Brush {
  const brush = newBrush(size, size);
  const [edge] = qualities[quality];
  const middle = size / 2;
  // The dark ring touches the edge of the picture: at size 48 it covers the radii 18 to 24. The
  // coloured one covers 19 to 23 and leaves a dark line of one pixel on both sides.
  for (const [radius, width, colour] of [
    [middle - 3, 6, '#1b1208'],
    [middle - 3, 4, line(brush, [0, 0], [size, size], lighter(edge, 0.6), edge, darker(edge, 0.4))],
  ] as const) {
    disc(brush, middle, middle, radius);
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    brush.stroke();
  }
  return brush;
}

/**
 * `face` is a gradient from top to bottom, `edge` the outer border and `rim` the thin line inside
 * it. A panel with `shadow` is drawn smaller to leave space for it.
 */
interface PanelLook {
  face: readonly string[];
  edge: string;
  rim: string;
  radius: number;
  shadow?: boolean;
}

/**
 * `satisfies` checks each look but keeps the exact keys, so a misspelt panel name is a type error.
 */
export const panels = {
  paper: { face: ['#f8ecd2', '#ecd8ae'], edge: '#9a6b2f', rim: '#fff5dc', radius: 16, shadow: true },
  inset: { face: ['#e6d0a0', '#efdcb4'], edge: '#c39a5e', rim: '#d9bf8a', radius: 10 },
  band: { face: ['#0b101ccc', '#0b101ccc'], edge: '#b9945066', rim: '#ffffff12', radius: 9 },
  gold: { face: ['#ffe5a0', '#f4b544', '#d88a22'], edge: '#8f5314', rim: '#fff6d8', radius: 12 },
} satisfies Record<string, PanelLook>;

/** Returns a panel that can be stretched: the game keeps the size of its corners, which are smaller than 24 pixels. */
export function panel(width: number, height: number, look: PanelLook): Brush {
  const brush = newBrush(width, height);
  const inset = look.shadow ? 6 : 2;
  // Sets the path of the panel, `more` pixels further inside. The radius is limited by the height,
  // so low panels get round ends: for `paper` at height 40 it is min(16, 14) = 14, and 11 for the
  // face.
  const plate = (more: number) => {
    brush.beginPath();
    brush.roundRect(
      inset + more,
      inset + more,
      width - (inset + more) * 2,
      height - (inset + more) * 2,
      Math.max(2, Math.min(look.radius, height / 2 - inset) - more * 0.6),
    );
  };
  plate(0);
  if (look.shadow) {
    brush.shadowColor = '#000000aa';
    brush.shadowBlur = 7;
    brush.shadowOffsetY = 2;
  }
  brush.fillStyle = look.edge;
  brush.fill();
  // Only the outermost shape casts a shadow. Without this line, the rim and the face would also
  // darken the border around them.
  brush.shadowColor = 'transparent';
  plate(3);
  brush.fillStyle = look.rim;
  brush.fill();
  plate(5);
  brush.fillStyle = down(brush, inset, height - inset, ...look.face);
  brush.fill();
  return brush;
}

/**
 * Without `colours` this is the empty track with a border; with them it is the filling, which gets
 * a light stripe near its top instead.
 */
export function bar(width: number, height: number, colours: readonly string[] | undefined): Brush {
  const brush = newBrush(width, height);
  brush.beginPath();
  brush.roundRect(1, 1, width - 2, height - 2, height / 2);
  brush.fillStyle = colours ? down(brush, 0, height, ...colours) : '#05080ddd';
  brush.fill();
  if (!colours) {
    brush.strokeStyle = '#8d6b35';
    brush.lineWidth = 2;
    brush.stroke();
    return brush;
  }
  brush.beginPath();
  brush.roundRect(height * 0.3, height * 0.14, width - height * 0.6, height * 0.26, height * 0.13);
  brush.fillStyle = '#ffffff55';
  brush.fill();
  return brush;
}

/**
 * Returns a small seal with one or two characters. If the seal is higher than wide, the characters are written from top
 * to bottom.
 */
export function seal(size: number, text: string, colour: string, shade: string, height = size): Brush {
  const brush = newBrush(size, height);
  brush.beginPath();
  brush.roundRect(2, 2, size - 4, height - 4, size * 0.2);
  brush.fillStyle = line(brush, [0, 0], [size, size], lighter(colour, 0.25), colour, shade);
  brush.fill();
  brush.strokeStyle = '#ffe9b8';
  brush.lineWidth = size * 0.05;
  brush.stroke();
  // In a column each character is drawn separately at a fixed size. Otherwise the text stays in
  // one piece, and two characters get a smaller font than one.
  const isColumn = height > size;
  brush.font = isColumn
    ? font('heavy', size * 0.72, text)
    : font('display', size * (text.length > 1 ? 0.4 : 0.7), text);
  brush.textAlign = 'center';
  brush.textBaseline = 'middle';
  // Set after the frame is finished, so that only the text has a shadow.
  brush.shadowColor = '#00000099';
  brush.shadowBlur = 3;
  brush.fillStyle = '#fffaf0';
  const words = isColumn ? [...text] : [text];
  // Spreads the characters evenly around 52% of the height. For two characters at size 30 and
  // height 56, the middles are at 29.12 ∓ 11.7, so about 17.4 and 40.8. A single word has the
  // offset 0.
  for (const [index, word] of words.entries())
    brush.fillText(word, size / 2, height * 0.52 + (index - (words.length - 1) / 2) * size * 0.78);
  return brush;
}
