/*
 * Draws the small symbols and controls that the picture table in index.ts asks for, such as dice,
 * stars, loading frames and round faces. Each exported function creates its own image, paints it
 * in layers from back to front and returns its brush, so no drawing depends on an earlier call.
 * The helper `disc` only sets the current path, so a fill or stroke must follow before the next
 * shape. Measurements are mostly fractions of the requested size, which lets one drawing serve
 * several sizes.
 */
import { type Brush, darker, disc, down, fade, glow, lighter, line, newBrush, round } from '../paint';
import { hashOf } from '../random';
import { paintWords } from '../type';

/**
 * Returns a new image whose origin is its middle, so coordinates run from `-width / 2` to `width /
 * 2`. The shift stays on the returned brush: anyone who draws on it later also starts from the
 * middle.
 */
const centred = (width: number, height: number): Brush => {
  const brush = newBrush(width, height);
  brush.translate(width / 2, height / 2);
  return brush;
};

/** Returns the soft shadow below a figure. */
export function shadow(width: number, height: number): Brush {
  const brush = centred(width, height);
  // Flattens everything drawn after it, so the round gradient becomes an ellipse. With a width of
  // 121 the square below ends up about 44 pixels tall and fits in a height of 80.
  brush.scale(1, 0.36);
  brush.fillStyle = round(brush, 0, 0, width * 0.47, '#00000090', [0.6, '#00000066'], '#00000000');
  brush.fillRect(-width / 2, -width / 2, width, width);
  return brush;
}

/**
 * Returns a light made of two glows on the same centre: a wide one in `colour`, then a narrower
 * white core on top. Both get the proportions of the image, for example 69 / 92 = 0.75.
 */
export function softLight(width: number, height: number, colour: string): Brush {
  const brush = centred(width, height);
  glow(brush, 0, 0, width / 2, colour, width / height);
  glow(brush, 0, 0, width / 5, '#ffffff', width / height);
  return brush;
}

/** Returns the yin and yang symbol in a golden ring. */
export function taiji(size: number): Brush {
  const brush = centred(size, size);
  glow(brush, 0, 0, size / 2, '#ffd98a66');
  const radius = size * 0.42;
  disc(brush, 0, 0, radius + 8);
  brush.fillStyle = line(brush, [-radius, -radius], [radius, radius], '#ffe2a3', '#8f5314');
  brush.fill();
  const [light, dark] = [
    line(brush, [0, -radius], [0, radius], '#fffaf0', '#e3cfa0'),
    line(brush, [0, -radius], [0, radius], '#33445f', '#0d121c'),
  ];
  // The whole circle is filled dark first. The light half then only has to cover its own part, and
  // no gap can show between the two.
  disc(brush, 0, 0, radius);
  brush.fillStyle = dark;
  brush.fill();
  brush.beginPath();
  // Angles grow clockwise because y points down. The first arc runs from the bottom over the left
  // side to the top, the second adds the upper lobe on the right, and the third runs backwards to
  // cut out the lower lobe.
  brush.arc(0, 0, radius, Math.PI / 2, -Math.PI / 2);
  brush.arc(0, -radius / 2, radius / 2, -Math.PI / 2, Math.PI / 2);
  brush.arc(0, radius / 2, radius / 2, -Math.PI / 2, Math.PI / 2, true);
  brush.fillStyle = light;
  brush.fill();
  for (const [y, colour] of [
    [-radius / 2, dark],
    [radius / 2, light],
  ] as const) {
    // The upper lobe is light and gets the dark dot, the lower one the reverse.
    disc(brush, 0, y, radius * 0.15);
    brush.fillStyle = colour;
    brush.fill();
  }
  return brush;
}

/**
 * Positions of the dots on each side of a die, starting with the side 1. Each digit is a position on a grid of 3 × 3.
 */
const PIPS = ['4', '08', '048', '0268', '02468', '035268'];

/**
 * Returns one side of a die. A number outside 1 to 6 has no entry in `PIPS` and gives a blank
 * side.
 */
export function dieFace(size: number, number: number): Brush {
  const brush = centred(size, size);
  const half = size * 0.44;
  brush.beginPath();
  brush.roundRect(-half, -half, 2 * half, 2 * half, size * 0.16);
  brush.fillStyle = line(brush, [-half, -half], [half, half], '#fffdf4', '#e6cf9f');
  brush.fill();
  brush.lineWidth = size * 0.03;
  brush.strokeStyle = '#8f5314';
  brush.stroke();
  // On the side 1, the dot is larger. The dots of the sides 1 and 4 are red.
  for (const place of PIPS[number - 1] ?? '') {
    // Turns the digit into a column and a row from -1 to 1. The digit 5 gives x = 1 and y = 0, the
    // middle of the right column.
    const [x, y] = [(Number(place) % 3) - 1, Math.floor(Number(place) / 3) - 1];
    disc(brush, x * size * 0.24, y * size * 0.24, size * (number === 1 ? 0.14 : 0.08));
    brush.fillStyle = number === 1 || number === 4 ? '#c0392b' : '#2b1a10';
    brush.fill();
  }
  return brush;
}

export function closeButton(size: number): Brush {
  const brush = centred(size, size);
  // The discs shrink from dark edge to golden ring to red face, so each leaves a border of the one
  // before. The first lies one pixel lower, which makes the edge thicker at the bottom.
  disc(brush, 0, 1, size * 0.46);
  brush.fillStyle = '#1b1208';
  brush.fill();
  disc(brush, 0, 0, size * 0.44);
  brush.fillStyle = line(brush, [0, -size / 2], [0, size / 2], '#fff0c4', '#c49a4a', '#7a5220');
  brush.fill();
  disc(brush, 0, 0, size * 0.37);
  brush.fillStyle = round(brush, 0, -size * 0.14, size * 0.5, '#f07a5a', '#a82a1c');
  brush.fill();
  brush.strokeStyle = '#fff4dc';
  brush.lineCap = 'round';
  brush.lineWidth = size * 0.09;
  const reach = size * 0.14;
  brush.beginPath();
  brush.moveTo(-reach, -reach);
  brush.lineTo(reach, reach);
  brush.moveTo(reach, -reach);
  brush.lineTo(-reach, reach);
  brush.stroke();
  return brush;
}

export function tickBox(size: number): Brush {
  const brush = newBrush(size, size);
  brush.beginPath();
  // The inset of 2 leaves room for the outer half of the 3 pixel line, which would otherwise be
  // cut off at the image's border.
  brush.roundRect(2, 2, size - 4, size - 4, size * 0.2);
  brush.fillStyle = down(brush, 0, size, '#d9c08a', '#f4e4bf');
  brush.fill();
  brush.strokeStyle = '#8f6a35';
  brush.lineWidth = 3;
  brush.stroke();
  return brush;
}

export function tick(size: number): Brush {
  const brush = newBrush(size, size);
  brush.lineCap = 'round';
  brush.lineJoin = 'round';
  // The same stroke is drawn twice, and the wider dark one must come first to remain as an
  // outline. At size 40 the widths are 10.4 and 6, so 2.2 pixels show on each side.
  for (const [width, colour] of [
    [0.26, '#0f4a28'],
    [0.15, '#4fd07f'],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = size * width;
    brush.beginPath();
    brush.moveTo(size * 0.2, size * 0.52);
    brush.lineTo(size * 0.42, size * 0.76);
    brush.lineTo(size * 0.82, size * 0.24);
    brush.stroke();
  }
  return brush;
}

/** Returns an arrow that points up. */
export function arrow(width: number, height: number): Brush {
  const brush = newBrush(width, height);
  // The second pass draws the same outline moved inwards by `inset`, which leaves the dark shape
  // visible as an edge.
  for (const [inset, colour] of [
    [0, '#5a2a08'],
    [2.5, down(brush, 0, height, '#fff3c0', '#f2a53a')],
  ] as const) {
    brush.beginPath();
    brush.moveTo(width / 2, inset);
    brush.lineTo(width - inset * 1.6, height * 0.62 + inset * 0.2);
    brush.lineTo(width - inset * 1.6, height - inset);
    brush.lineTo(width / 2, height * 0.5 - inset * 0.4);
    brush.lineTo(inset * 1.6, height - inset);
    brush.lineTo(inset * 1.6, height * 0.62 + inset * 0.2);
    brush.closePath();
    brush.fillStyle = colour;
    brush.fill();
  }
  return brush;
}

export function star(size: number, lit: boolean): Brush {
  const brush = centred(size, size);
  for (const [scale, colour] of [
    [0.5, lit ? '#6b3a08' : '#10151f'],
    [0.4, lit ? round(brush, 0, -size * 0.1, size * 0.5, '#fffbe0', '#ffd34d', '#e8891c') : '#4a5264'],
  ] as const) {
    brush.beginPath();
    for (let i = 0; i < 10; i++) {
      // Even steps are the five tips and odd steps the notches between them, at 0.48 of the reach.
      const reach = size * scale * (i % 2 ? 0.48 : 1);
      // Subtracting a quarter turn makes the first tip point up. The lower tips reach less far
      // from the centre than the top one, so the small shift in y balances the star in its square.
      const angle = (i / 10) * Math.PI * 2 - Math.PI / 2;
      brush.lineTo(Math.cos(angle) * reach, Math.sin(angle) * reach + size * 0.03);
    }
    brush.closePath();
    brush.fillStyle = colour;
    brush.fill();
  }
  return brush;
}

export function dot(size: number, colour: string): Brush {
  const brush = centred(size, size);
  // The radius plus half of the line below is 0.495 of the size, so the pale rim just fits inside
  // the image.
  disc(brush, 0, 0, size * 0.46);
  brush.fillStyle = round(
    brush,
    -size * 0.12,
    -size * 0.16,
    size * 0.6,
    lighter(colour, 0.55),
    colour,
    darker(colour, 0.4),
  );
  brush.fill();
  brush.strokeStyle = '#ffffff55';
  brush.lineWidth = size * 0.07;
  brush.stroke();
  return brush;
}

/** Returns a horizontal ornament: a knot in the middle, and a line on each side that fades out. */
export function flourish(width: number, height: number): Brush {
  const brush = centred(width, height);
  brush.fillStyle = line(brush, [-width / 2, 0], [width / 2, 0], '#c49a4a00', '#e0b866', '#c49a4a00');
  brush.fillRect(-width / 2, -1, width, 2);
  for (const side of [-1, 1]) {
    brush.beginPath();
    brush.ellipse(side * height * 0.62, 0, height * 0.34, height * 0.2, side * 0.5, 0, Math.PI * 2);
    brush.strokeStyle = '#c49a4a';
    brush.lineWidth = 2;
    brush.stroke();
  }
  // This turns the square into a diamond. It has to come after the line and the loops, because it
  // would tilt them too.
  brush.rotate(Math.PI / 4);
  brush.fillStyle = '#e0b866';
  brush.fillRect(-height * 0.14, -height * 0.14, height * 0.28, height * 0.28);
  return brush;
}

/** Returns one of the 12 frames of the loading animation. */
export function waiting(frame: number, width: number, height: number): Brush {
  const brush = centred(width, height);
  // Each frame is 30 degrees further clockwise, so frame 12 looks like frame 0 and the animation
  // closes.
  brush.rotate((frame / 12) * Math.PI * 2);
  const size = width * 0.36;
  glow(brush, 0, 0, width / 2, '#ffcf7a88');
  for (const side of [0, 1]) {
    // Both halves use the same path, half a turn apart. After two passes the turns add up to a
    // full circle, so the dots below are again placed in the frame's own direction.
    brush.rotate(Math.PI);
    brush.beginPath();
    brush.arc(0, 0, size, -Math.PI / 2, Math.PI / 2);
    brush.arc(0, size / 2, size / 2, Math.PI / 2, -Math.PI / 2, true);
    brush.arc(0, -size / 2, size / 2, Math.PI / 2, -Math.PI / 2);
    brush.fillStyle = side ? '#fff3d0' : '#22304e';
    brush.fill();
  }
  for (const side of [-1, 1]) {
    disc(brush, 0, (side * size) / 2, size * 0.15);
    brush.fillStyle = side > 0 ? '#fff3d0' : '#22304e';
    brush.fill();
  }
  brush.strokeStyle = '#c49a4a';
  brush.lineWidth = 3;
  disc(brush, 0, 0, size + 1);
  brush.stroke();
  for (let i = 0; i < 8; i++) {
    // Negative angles put the smaller, fainter dots behind the first one, as a tail to the
    // clockwise motion.
    const angle = -i * 0.16;
    disc(brush, Math.cos(angle) * (size + 9), Math.sin(angle) * (size + 9), 4.4 - i * 0.5);
    brush.fillStyle = fade('#ffd98a', 1 - i / 8);
    brush.fill();
  }
  return brush;
}

const eyes = ['open', 'smile', 'closed', 'wink', 'wide', 'cross', 'heart', 'sad'] as const;
const mouths = ['smile', 'laugh', 'flat', 'frown', 'oh', 'kiss', 'teeth', 'tongue'] as const;

/** Returns a round face whose expression depends on the number. */
export function emoticon(number: number, size: number): Brush {
  const brush = centred(size, size);
  // From here on the face is drawn in units of a 100 × 100 square, so the fixed numbers below and
  // in `paintMouth` hold for any size.
  brush.scale(size / 100, size / 100);
  disc(brush, 0, 0, 46);
  const angry = number % 11 === 5;
  brush.fillStyle = round(
    brush,
    -14,
    -18,
    70,
    '#fffbd0',
    angry ? '#ff9a5a' : '#ffd23c',
    angry ? '#d9401c' : '#ee9a1c',
  );
  brush.fill();
  brush.strokeStyle = '#9a5410';
  brush.lineWidth = 3;
  brush.stroke();
  for (const side of [-1, 1]) glow(brush, side * 27, 12, 13, '#ff7a5a88');
  brush.strokeStyle = '#5a2a0c';
  brush.fillStyle = '#5a2a0c';
  brush.lineWidth = 5;
  brush.lineCap = 'round';
  const look = eyes[number % eyes.length];
  for (const side of [-1, 1]) {
    const x = side * 17;
    // A wink shuts only the right eye. The number 3 selects it, so its left eye is drawn as an
    // open oval.
    const shut = look === 'closed' || look === 'smile' || (look === 'wink' && side > 0);
    brush.beginPath();
    if (look === 'cross') {
      brush.moveTo(x - 6, -14);
      brush.lineTo(x + 6, -4);
      brush.moveTo(x + 6, -14);
      brush.lineTo(x - 6, -4);
      brush.stroke();
    } else if (shut) {
      // The closed eye is the lower part of a circle and sags, while the smiling or winking eye is
      // the upper part and arches.
      brush.arc(
        x,
        look === 'closed' ? -14 : -4,
        8,
        look === 'closed' ? 0.3 : Math.PI + 0.3,
        look === 'closed' ? Math.PI - 0.3 : -0.3,
      );
      brush.stroke();
    } else {
      disc(brush, x, -9, look === 'wide' ? 9 : 6, look === 'wide' ? 10 : 8);
      brush.fillStyle = look === 'heart' ? '#e02a4a' : '#5a2a0c';
      brush.fill();
      disc(brush, x - 2, -12, 2.4);
      brush.fillStyle = '#ffffff';
      brush.fill();
    }
  }
  // The eyes repeat after 8 numbers. The hash keeps the mouth from simply following them, so 1 and
  // 9 share their eyes but can have different mouths.
  paintMouth(brush, mouths[(hashOf(`mouth ${number}`) + number) % mouths.length]);
  return brush;
}

/**
 * Paints the mouth in the 100 unit space of `emoticon`. The mouths drawn as lines rely on the
 * stroke colour, width and round ends that were set there for the eyes.
 */
function paintMouth(brush: Brush, mouth: (typeof mouths)[number]): void {
  brush.fillStyle = '#7a1f1c';
  brush.beginPath();
  if (mouth === 'laugh' || mouth === 'teeth' || mouth === 'tongue') {
    // This is the lower half of a circle, closed by a straight upper lip at y = 11. The teeth hang
    // from that lip, and the tongue reaches 4 units below the mouth.
    brush.arc(0, 11, 18, 0, Math.PI);
    brush.closePath();
    brush.fill();
    brush.beginPath();
    if (mouth === 'tongue') brush.ellipse(0, 25, 9, 8, 0, 0, Math.PI * 2);
    else brush.rect(-14, 11, 28, 6);
    brush.fillStyle = mouth === 'tongue' ? '#ff7a8a' : '#ffffff';
    brush.fill();
  } else if (mouth === 'oh' || mouth === 'kiss') {
    brush.ellipse(0, 20, mouth === 'oh' ? 9 : 5, mouth === 'oh' ? 11 : 5, 0, 0, Math.PI * 2);
    brush.fill();
  } else if (mouth === 'flat') {
    brush.moveTo(-12, 20);
    brush.lineTo(12, 20);
    brush.stroke();
  } else {
    // The smile is the lower part of a circle and the frown the upper part of one centred further
    // down, so its corners drop.
    if (mouth === 'smile') brush.arc(0, 8, 17, 0.4, Math.PI - 0.4);
    else brush.arc(0, 32, 15, Math.PI + 0.5, -0.5);
    brush.stroke();
  }
}

/**
 * Returns a label with a VIP level. The text isn't measured here, so the caller must pass a width
 * that suits the number of digits: `emotion` in index.ts uses 63 up to level 9 and 75 from level
 * 10.
 */
export function vipMark(level: number, width: number, height: number): Brush {
  const brush = newBrush(width, height);
  brush.beginPath();
  brush.roundRect(1, 1, width - 2, height - 2, height * 0.3);
  brush.fillStyle = down(brush, 0, height, '#ff9a5a', '#b8281c');
  brush.fill();
  brush.strokeStyle = '#ffe08a';
  brush.lineWidth = 2;
  brush.stroke();
  paintWords(brush, `VIP${level}`, width / 2, height * 0.78, {
    face: 'heavy',
    size: height * 0.68,
    colours: ['#fffbe0', '#ffd34d'],
    edge: '#5a1208',
  });
  return brush;
}
