/*
 * Paints the hair of a portrait in two passes, because the body and face lie between them.
 * `paintBackHair` runs before the body, and `paintHair` runs after the face and covers the top of
 * the head. Both look up the outlines of `look.style` in one table and colour them with shades of
 * `look.hair`. `paintStrands` adds the fine lines to both passes and relies on its caller to
 * confine them to an outline.
 */
import { type Brush, darker, down, fade, lighter, mix } from '../paint';
import { between, randomOf } from '../random';
import { fill, inside, stroke, twice } from '../shape';
import type { HairStyle, Look } from './look';

interface Style {
  /** Outline of the hair behind the body. */
  back?: string;
  /** Outline of the hair above the forehead. It is painted over the hair on top of the head (`crown`). */
  front: string;
  /** Outline of the lock on one side. The other side is mirrored. */
  lock?: string;
  /**
   * Hair on top of the head. It is filled without strands or an outline of its own.
   */
  crown: string;
}

/**
 * The lower edge arches up to y = -46 in the middle, which leaves the forehead open, and reaches
 * down to y = 24 at the temples.
 */
const crown =
  'M-60,24 C-78,-52 -50,-106 0,-106 C50,-106 78,-52 60,24 C58,-10 46,-40 0,-46 C-46,-40 -58,-10 -60,24Z';

/**
 * The paths use the coordinates of the face, with the centre of the head at (0, 0). The style
 * `crown` is not the field `crown`: its `back` includes a topknot from y = -152 to -96, around
 * which `paintHairCrown` fits.
 */
const styles: Record<HairStyle, Style> = {
  loose: {
    back: 'M-66,-40 C-92,30 -98,130 -112,214 C-80,232 -44,226 -30,190 L30,190 C44,226 80,232 112,214 C98,130 92,30 66,-40Z',
    front:
      'M6,-100 C-6,-64 -28,-32 -58,2 C-58,-14 -56,-22 -58,-30 C-76,-66 -44,-102 6,-100Z M-4,-100 C4,-62 26,-30 59,4 C58,-12 57,-22 59,-30 C76,-66 46,-104 -4,-100Z M-8,-98 C-16,-70 -26,-44 -18,-18 C-10,-40 0,-66 6,-98Z',
    lock: 'M50,-34 C70,0 66,60 74,112 C78,140 72,160 62,176 C62,130 50,70 52,30 C52,6 50,-14 50,-34Z',
    crown,
  },
  swept: {
    back: 'M-66,-40 C-88,20 -88,90 -96,160 C-70,176 -44,170 -34,140 L34,140 C50,172 80,178 100,150 C86,100 88,20 66,-40Z',
    front:
      'M-30,-92 C-4,-60 34,-44 64,2 C76,-56 44,-104 -6,-102 C-44,-102 -68,-66 -62,0 C-56,-34 -46,-62 -30,-92Z M-30,-92 C-30,-60 -8,-34 30,-22 C12,-50 -8,-74 -30,-92Z',
    lock: 'M52,-20 C66,10 62,50 66,90 C66,108 60,122 52,134 C54,96 46,60 50,26Z',
    crown,
  },
  ponytail: {
    back: 'M20,-96 C90,-130 128,-60 112,30 C104,84 128,120 118,176 C96,150 84,110 82,60 C82,0 70,-50 30,-70Z M-60,-30 C-66,10 -58,40 -44,60 L44,60 C58,40 66,10 60,-30Z',
    front:
      'M-10,-98 C-20,-66 -40,-40 -62,-14 C-72,-58 -46,-96 -10,-98Z M-12,-98 C0,-70 10,-52 22,-36 C32,-50 30,-80 -12,-98Z M0,-98 C28,-80 48,-48 62,-10 C74,-56 44,-100 0,-98Z',
    lock: 'M52,-28 C64,0 60,36 62,66 C62,80 58,90 52,98 C52,70 46,44 49,20Z',
    crown,
  },
  buns: {
    back: 'M-74,-92 A26,26 0 1 1 -22,-92 A26,26 0 1 1 -74,-92Z M22,-92 A26,26 0 1 1 74,-92 A26,26 0 1 1 22,-92Z M-62,-30 C-80,40 -76,110 -86,170 C-66,182 -46,172 -40,140 L40,140 C46,172 66,182 86,170 C76,110 80,40 62,-30Z',
    front:
      'M0,-96 C-12,-60 -30,-38 -58,-20 C-66,-62 -38,-98 0,-96Z M0,-96 C12,-60 30,-38 58,-20 C66,-62 38,-98 0,-96Z M0,-94 C-12,-70 -14,-50 -8,-34 C2,-46 8,-70 0,-94Z',
    lock: 'M50,-30 C64,4 62,50 68,96 C70,116 66,130 58,142 C58,104 48,62 50,26Z',
    crown,
  },
  fringe: {
    back: 'M-66,-40 C-86,30 -84,130 -90,206 C-60,214 -44,210 -36,190 L36,190 C44,210 60,214 90,206 C84,130 86,30 66,-40Z',
    front:
      'M-60,2 C-74,-62 -42,-102 0,-102 C42,-102 74,-62 60,2 C58,-10 54,-20 50,-26 C49,-16 46,-8 42,-3 C41,-14 36,-24 31,-29 C31,-17 28,-8 23,-3 C21,-14 15,-25 9,-30 C9,-18 5,-8 -1,-4 C-3,-16 -8,-25 -14,-30 C-13,-18 -17,-8 -23,-3 C-24,-15 -30,-24 -36,-29 C-35,-17 -38,-8 -43,-2 C-45,-12 -49,-20 -53,-25 C-56,-16 -59,-8 -60,2Z',
    lock: 'M50,-20 C62,6 62,60 64,84 L50,84 C48,60 46,30 50,-20Z',
    crown,
  },
  crown: {
    back: 'M-62,-30 C-72,30 -70,90 -84,150 C-60,160 -44,150 -38,120 L38,120 C44,150 60,160 84,150 C70,90 72,30 62,-30Z M-17,-96 C-30,-124 -20,-152 0,-152 C20,-152 30,-124 17,-96Z',
    front:
      'M0,-66 C-14,-60 -40,-50 -56,-14 C-74,-60 -46,-104 0,-104 C46,-104 74,-60 56,-14 C40,-50 14,-60 0,-66Z',
    lock: 'M50,-34 C64,-4 60,36 62,74 C62,92 58,104 50,114 C52,80 44,50 48,20Z',
    crown,
  },
  wild: {
    back: 'M-58,-40 L-100,-20 L-78,6 L-108,44 L-76,50 L-92,92 L-56,76 L56,76 L92,92 L76,50 L108,44 L78,6 L100,-20 L58,-40Z',
    front:
      'M-62,6 C-84,-30 -66,-76 -42,-88 L-60,-112 L-18,-104 L-8,-128 L16,-106 L48,-116 L44,-92 C70,-76 82,-30 62,6 C60,-8 56,-18 50,-26 L40,2 L28,-32 L10,-4 L-2,-36 L-22,0 L-32,-32 L-48,0 L-52,-26 C-58,-16 -60,-6 -62,6Z',
    crown,
  },
};

/**
 * The caller paints this before it tilts the head, so the back hair stays upright with the body.
 */
export function paintBackHair(brush: Brush, look: Look): void {
  const { back } = styles[look.style];
  if (!back) return;
  // Darkest at the top, where the head is in front of it, and the plain hair colour at the lower
  // ends.
  fill(brush, back, down(brush, -100, 210, darker(look.hair, 0.35), darker(look.hair, 0.18), look.hair));
  inside(brush, back, () => paintStrands(brush, look, 0.5));
}

export function paintHair(brush: Brush, look: Look): void {
  const { front, lock, crown: top } = styles[look.style];
  const tone = down(brush, -106, 30, lighter(look.hair, 0.12), look.hair, darker(look.hair, 0.16));
  const edge = fade(darker(look.hair, 0.75), 0.6);
  // The locks come before the top and front hair, which hide their upper ends.
  if (lock)
    twice(brush, side => {
      // Makes one lock narrower and longer, measured from the centre of the face: its tip moves
      // from y = 134 to about 150.
      if (look.style === 'swept' && side === look.turn) brush.scale(0.94, 1.12);
      fill(brush, lock, down(brush, -30, 170, look.hair, lighter(look.hair, 0.1)));
      stroke(brush, lock, edge, 1.2);
    });
  brush.save();
  // The front hair of these two styles is parted to one side, so it is flipped with the turn. The
  // locks are already done and are not affected.
  if (look.style === 'swept' || look.style === 'ponytail') brush.scale(look.turn, 1);
  fill(brush, top, tone);
  fill(brush, front, tone);
  inside(brush, front, () => {
    paintStrands(brush, look, 1);
    // A wide, faint band with a narrow, brighter one on it gives the shine. Both come after the
    // strands, which would otherwise darken them.
    stroke(brush, 'M-56,-52 C-34,-74 34,-74 56,-52', fade(lighter(look.hair, 0.65), 0.32), 9);
    stroke(brush, 'M-50,-54 C-30,-72 30,-72 50,-54', fade(lighter(look.hair, 0.8), 0.35), 3);
  });
  // Stroked last and outside the `inside` call, so that neither strands nor shine cover the line.
  stroke(brush, front, edge, 1.4);
  brush.restore();
}

/** Paints fine lines from the top of the head. */
function paintStrands(brush: Brush, look: Look, strength: number): void {
  // The seed is the style, not the name of the character, so the same style gets the same strands
  // in every portrait. Each strand takes six numbers in a fixed order; an extra call would change
  // all the strands after it.
  const random = randomOf(look.style);
  for (let i = 0; i < 26; i++) {
    const x = between(random, -1, 1);
    const light = random() < 0.45;
    // `strength` scales the opacity: 0.15 to 0.4 for the front hair, and 0.075 to 0.2 for the back
    // hair with its strength of 0.5.
    brush.strokeStyle = fade(
      light ? lighter(look.hair, 0.4) : mix(look.hair, '#05060d', 0.7),
      strength * between(random, 0.15, 0.4),
    );
    brush.lineWidth = between(random, 0.8, 2.2);
    brush.beginPath();
    // One `x` sets the whole strand, so the strands start close together and fan out. With x = 0.5
    // it starts at 7, bends past 30 and 39, and ends at 42, give or take 8.
    brush.moveTo(x * 14, -104);
    brush.bezierCurveTo(x * 60, -80, x * 78, -20, x * 84 + between(random, -8, 8), between(random, 20, 230));
    brush.stroke();
  }
}
