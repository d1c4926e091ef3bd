/*
 * Paints the ears, head, eyes, nose and mouth of a portrait in layers. The outlines are fixed
 * paths for each sex, while most colours are mixed from the skin, hair and eyes of the `Look`.
 * `paintFace` sets the order, derives the shade and edge colours that its two helpers share, and
 * moves the features towards `look.turn`.
 */
import { type Brush, darker, disc, down, fade, glow, lighter, mix, round } from '../paint';
import { fill, inside, stroke, twice } from '../shape';
import type { Look } from './look';

const heads = {
  woman:
    'M-52,-34 C-57,2 -52,34 -35,56 C-23,71 -9,80 0,80 C9,80 23,71 35,56 C52,34 57,2 52,-34 C46,-84 -46,-84 -52,-34Z',
  man: 'M-53,-34 C-57,4 -54,36 -40,58 C-28,76 -13,86 0,86 C13,86 28,76 40,58 C54,36 57,4 53,-34 C47,-84 -47,-84 -53,-34Z',
};

const eyeWhite = {
  woman: 'M-16,3 C-11,-11 9,-13 16,0 C12,9 -8,12 -16,3Z',
  man: 'M-16,2 C-10,-8 9,-9 16,-1 C11,7 -8,8 -16,2Z',
};

const lash = {
  woman: 'M-17,5 C-12,-11 8,-16 19,-3 C20,-4 21,-6 21,-8 C9,-21 -13,-15 -17,5Z',
  man: 'M-17,3 C-11,-9 8,-13 18,-3 C18,-5 18,-6 17,-7 C7,-16 -13,-12 -17,3Z',
};

/** Paints the head without hair. Its centre is at (0, 0), and its chin about 80 pixels lower. */
export function paintFace(brush: Brush, look: Look): void {
  const { sex, skin } = look;
  const shade = mix(skin, '#b8604a', 0.38);
  const edge = mix(skin, '#5a2a24', 0.62);
  // The ears come first because the head must cover their inner edges.
  twice(brush, () => {
    fill(brush, 'M50,-4 C62,-16 70,-2 64,16 C60,30 52,32 48,26Z', down(brush, -10, 30, skin, shade));
    stroke(brush, 'M55,4 C61,-2 62,8 57,17', fade(edge, 0.5), 1.4);
  });
  // The light follows the turn and the shade lies opposite: with `turn` 1 the gradient is centred
  // at x = 14, and the dark glow below at x = -58.
  fill(
    brush,
    heads[sex],
    round(brush, look.turn * 14, 0, 100, lighter(skin, 0.3), [0.55, skin], [1, mix(skin, shade, 0.7)]),
  );
  inside(brush, heads[sex], () => {
    glow(brush, 0, -62, 70, fade(shade, 0.75), 1.7);
    glow(brush, -look.turn * 58, 30, 44, fade(shade, 0.55), 0.7);
    for (const side of [1, -1])
      glow(brush, side * 30, 36, 20, fade('#f0705f', sex === 'woman' ? 0.42 : 0.18), 1.5);
  });
  stroke(brush, heads[sex], fade(edge, 0.55), 1.5);
  brush.save();
  // Only the features move, by 3.5 pixels; the outline of the head stays. The brush must be
  // restored afterwards, as the hair is painted with it next.
  brush.translate(look.turn * 3.5, 0);
  twice(brush, side => paintEye(brush, look, side, edge));
  paintNoseAndMouth(brush, look, shade, edge);
  brush.restore();
}

function paintEye(brush: Brush, look: Look, side: 1 | -1, edge: string): void {
  const { sex, eyes } = look;
  const hairy = mix(darker(look.hair, 0.35), '#2a1a1a', 0.35);
  const size = sex === 'woman' ? 1.14 : 1.05;
  // The eye paths lie around their own origin. Moving before scaling keeps the eye at x = 25; the
  // other way round, a woman's eye would land at 25 * 1.14 = 28.5. Neither step is undone here, so
  // the caller has to isolate them.
  brush.translate(25, 13);
  brush.scale(side === look.turn ? size * 0.94 : size, size);
  fill(brush, eyeWhite[sex], down(brush, -10, 8, '#d9d3dc', '#ffffff'));
  inside(brush, eyeWhite[sex], () => {
    // `side` cancels the mirroring, so both irises shift the same way in the picture.
    const x = side * look.turn * 1.6;
    const radius = sex === 'woman' ? 11.2 : 9;
    brush.fillStyle = down(brush, -radius, radius, darker(eyes, 0.55), [0.45, eyes], lighter(eyes, 0.72));
    disc(brush, x, -1, radius * 0.9, radius * 1.08);
    brush.fill();
    brush.fillStyle = darker(eyes, 0.85);
    disc(brush, x, -1.5, radius * 0.4, radius * 0.5);
    brush.fill();
    brush.fillStyle = '#ffffff';
    // The highlights use `side` for the same reason: the large one is on the left in both eyes, as
    // if from one light.
    disc(brush, x - side * 3.2, -5, radius * 0.28);
    brush.fill();
    disc(brush, x + side * 3, 4, radius * 0.14);
    brush.fill();
    glow(brush, 0, -12, 15, fade('#3a2a3a', 0.5), 1.8);
  });
  fill(brush, lash[sex], hairy);
  stroke(brush, 'M-10,8 C-2,11 8,9 14,3', fade(edge, 0.65), 1.2);
  stroke(
    brush,
    sex === 'woman' ? 'M-13,-13 C-5,-20 8,-20 17,-12' : 'M-12,-12 C-4,-16 8,-16 15,-10',
    fade(edge, 0.5),
    1.1,
  );
  const brow =
    sex === 'woman'
      ? 'M-17,-22 C-6,-30 10,-31 22,-23 C10,-28 -6,-26 -17,-22Z'
      : 'M-19,-17 C-7,-27 10,-30 24,-24 C12,-24 -5,-20 -18,-12Z';
  fill(brush, brow, hairy);
}

function paintNoseAndMouth(brush: Brush, look: Look, shade: string, edge: string): void {
  const woman = look.sex === 'woman';
  brush.save();
  // Flips the nose and its shadow with the turn. This is restored before the mouth, which is not
  // flipped.
  brush.scale(look.turn, 1);
  stroke(
    brush,
    woman ? 'M3,26 C5,33 6,37 2,40 C0,41 -3,41 -5,40' : 'M4,16 C7,28 9,36 4,40 C1,42 -4,42 -7,40',
    fade(edge, 0.6),
    1.5,
  );
  fill(brush, 'M4,22 C9,33 8,38 3,41 C7,41 12,39 10,33Z', fade(shade, 0.6));
  brush.restore();
  const lips = woman ? '#d9535a' : mix(shade, '#a8423a', 0.45);
  if (woman) {
    fill(brush, 'M-13,56 C-7,52 -3,52 0,54 C3,52 7,52 13,56 C7,60 -7,60 -13,56Z', lips);
    fill(brush, 'M-12,56.5 C-6,59 6,59 12,56.5 C7,66 -7,66 -12,56.5Z', lighter(lips, 0.22));
    fill(brush, 'M-5,60 C-2,61.5 2,61.5 5,60 C2,63 -2,63 -5,60Z', fade('#ffffff', 0.5));
    stroke(brush, 'M-14,56 C-6,59 6,59 14,56', fade(edge, 0.8), 1.3);
  } else {
    stroke(brush, 'M-15,58 C-6,61 6,61 16,57', fade(edge, 0.95), 1.9);
    stroke(brush, 'M-7,68 C-2,70 3,70 7,68', fade(shade, 0.9), 1.8);
  }
}
