/*
 * Paints the neck and clothes of a portrait, from the throat down to y 372. The paths share one
 * coordinate system with x 0 in the middle of the figure, so the caller must have placed the brush
 * accordingly. paintBody works from back to front: sleeves, neck, skirt, chest, collars and sash,
 * and finally whatever the kind of dress adds on top. Shades and outlines are mostly derived from
 * the few colours of the look, and the folds take their seeds from these colours too.
 */
import { type Brush, darker, disc, down, fade, glow, lighter, line, mix, round } from '../paint';
import { between, randomOf } from '../random';
import { fill, inside, stroke, twice } from '../shape';
import type { Dress, Look } from './look';

/** SVG paths of the clothes: the upper part down to the belt, the skirt below, and one wide sleeve. */
const cuts = {
  woman: {
    chest:
      'M-20,96 C-44,110 -74,112 -90,128 C-92,170 -76,230 -62,290 L62,290 C76,230 92,170 90,128 C74,112 44,110 20,96 L0,180Z',
    skirt: 'M-62,284 C-80,310 -94,340 -104,372 L104,372 C94,340 80,310 62,284Z',
    sleeve: 'M70,116 C98,116 114,136 122,170 C134,226 150,300 172,372 L92,372 C94,310 90,250 76,190Z',
    waist: 62,
  },
  man: {
    chest:
      'M-27,96 C-58,112 -96,112 -116,130 C-118,180 -98,240 -84,290 L84,290 C98,240 118,180 116,130 C96,112 58,112 27,96 L0,180Z',
    skirt: 'M-84,284 C-98,310 -110,340 -118,372 L118,372 C110,340 98,310 84,284Z',
    sleeve: 'M88,116 C122,116 142,138 150,176 C160,234 172,304 190,372 L112,372 C116,310 112,250 98,196Z',
    waist: 84,
  },
};

/**
 * The two collar bands cross on the chest, and `over` is painted second. Its lower end at y 292
 * disappears behind the sash. Coordinates must stay whole numbers in the form "x,y", because
 * `shift` rewrites them as text.
 */
const under = 'M-34,90 L-50,108 L-10,196 L12,172Z';
const over = 'M34,90 L50,108 L-14,292 L-58,292 L-46,250Z';

/** Paints cloth with vertical folds and light from the upper left. */
function cloth(brush: Brush, outline: string, colour: string, seed: string, folds = 15): void {
  fill(
    brush,
    outline,
    line(brush, [-150, 100], [150, 330], lighter(colour, 0.22), colour, darker(colour, 0.4)),
  );
  inside(brush, outline, () => {
    // The length of the outline is part of the seed, so the two collars get different folds
    // although both pass the seed "collar".
    const random = randomOf(`${seed}${outline.length}`);
    for (let i = 0; i < folds; i++) {
      const x = between(random, -150, 150);
      const width = between(random, 5, 16);
      // Folds spread outwards on their way down. One with x 100 starts at 72 and ends around 124,
      // give or take 14.
      const bend = x * 0.24 + between(random, -14, 14);
      brush.beginPath();
      brush.moveTo(x * 0.72, 110);
      brush.quadraticCurveTo(x * 0.8 + bend * 0.2, 230, x + bend, 372);
      brush.lineTo(x + bend + width, 372);
      // Returns to the starting point, which makes the fold a wedge: a point at y 110 and `width`
      // wide at the bottom. Every third fold is light and the others are dark.
      brush.quadraticCurveTo(x * 0.8 + bend * 0.2 + width * 0.4, 230, x * 0.72, 110);
      brush.fillStyle = i % 3 ? fade(darker(colour, 0.6), 0.32) : fade(lighter(colour, 0.5), 0.22);
      brush.fill();
    }
  });
}

/**
 * Paints the clothed body. The order of the calls is the order of the layers, so moving one
 * changes what hides what.
 */
export function paintBody(brush: Brush, look: Look): void {
  const { sex, skin } = look;
  const { chest, skirt, sleeve, waist } = cuts[sex];
  const shade = mix(skin, '#9a4a40', 0.42);
  const edge = fade(darker(look.cloth, 0.8), 0.55);
  // The cuts contain one sleeve, which serves both sides. The side with a positive sign gets
  // darker cloth, because the light comes from the left.
  twice(brush, side => {
    cloth(brush, sleeve, side > 0 ? darker(look.cloth, 0.12) : look.cloth, `sleeve${look.cloth}`, 7);
    stroke(brush, sleeve, edge, 1.6);
  });
  // Comes before the chest, whose outline leaves a V open down to y 180. The skin reaches y 200,
  // so no gap shows at its tip.
  paintNeck(brush, look, shade);
  cloth(brush, skirt, look.cloth, `skirt${look.cloth}`, 12);
  cloth(brush, chest, look.cloth, `${look.cloth}${look.hair}`, 9);
  paintMotifs(brush, look, chest);
  stroke(brush, chest, edge, 1.6);
  // Limits the collars to a shape that narrows to the waist at y 290. Without it, the white edge
  // of the upper collar would stick out beside the woman's waist: it reaches x -68, her waist only
  // -62.
  inside(brush, `M-200,80 L200,80 L${waist},290 L${-waist},290Z`, () => {
    // The number moves a white copy of the band towards the neck, so that a strip of it shows
    // beside the coloured band. Its sign also tells the two bands apart when the trim is drawn.
    for (const [outline, colour, white] of [
      [under, look.lining, 9],
      [over, look.lining, -10],
    ] as const) {
      fill(brush, shift(outline, white, -3), '#f8f2ea');
      stroke(brush, shift(outline, white, -3), fade('#7a5a4a', 0.4), 1.2);
      cloth(brush, outline, colour, 'collar', 4);
      stroke(brush, outline, fade(darker(colour, 0.7), 0.5), 1.4);
      stroke(brush, white > 0 ? 'M-47,110 L-9,196' : 'M47,110 L-16,292', look.trim, 3.4);
    }
  });
  paintSash(brush, look, waist);
  // Comes last, so that plates, fur or a cloak lie over the collars and the sash.
  dresses[look.dress](brush, look);
}

function paintNeck(brush: Brush, look: Look, shade: string): void {
  const wide = look.sex === 'man' ? 27 : 19;
  brush.fillStyle = down(brush, 60, 150, shade, [0.4, mix(look.skin, shade, 0.5)], look.skin);
  brush.beginPath();
  brush.moveTo(-wide, 50);
  brush.bezierCurveTo(-wide, 90, -wide - 4, 102, -52, 114);
  brush.lineTo(0, 200);
  brush.lineTo(52, 114);
  brush.bezierCurveTo(wide + 4, 102, wide, 90, wide, 50);
  brush.fill();
  glow(brush, 0, 84, 46, fade(darker(shade, 0.35), 0.6), 2.2);
  stroke(brush, 'M-5,118 C-16,120 -26,118 -36,116 M5,118 C16,120 26,118 36,116', fade(shade, 0.8), 1.6);
}

/**
 * Moves a path by editing its text: "-34,90" moved by 9 and -3 becomes "-25,87". This works only
 * for absolute commands and whole numbers, since a decimal point would split a number.
 */
const shift = (outline: string, dx: number, dy: number) =>
  outline.replace(/(-?\d+),(-?\d+)/g, (_, x, y) => `${Number(x) + dx},${Number(y) + dy}`);

/**
 * The sash is 4 units wider than the waist on each side and hides the seam where chest and skirt
 * overlap, between y 284 and 290.
 */
function paintSash(brush: Brush, look: Look, waist: number): void {
  const wide = waist + 4;
  const band = `M${-wide},262 C${-wide / 2},274 ${wide / 2},274 ${wide},262 L${wide + 5},304 C${wide / 2},318 ${-wide / 2},318 ${-wide - 5},304Z`;
  fill(
    brush,
    band,
    line(brush, [-wide, 262], [wide, 310], lighter(look.trim, 0.35), look.trim, darker(look.trim, 0.45)),
  );
  stroke(brush, band, fade(darker(look.trim, 0.7), 0.7), 1.6);
  const rim = `M${-wide},268 C${-wide / 2},280 ${wide / 2},280 ${wide},268 M${-wide - 4},298 C${-wide / 2},312 ${wide / 2},312 ${wide + 4},298`;
  stroke(brush, rim, fade(darker(look.lining, 0.3), 0.8), 2.6);
  // The factor 2.4 spreads the two tails: their centres are near -8 and 9 at the top, but at about
  // -22 and 19 at the bottom.
  for (const x of [-9, 8]) {
    const tail = `M${x - 5},300 L${x + 7},300 L${x * 2.4 + 9},372 L${x * 2.4 - 9},372Z`;
    fill(brush, tail, down(brush, 300, 372, darker(look.trim, 0.3), look.trim));
    stroke(brush, tail, fade(darker(look.trim, 0.7), 0.5), 1.2);
  }
  brush.fillStyle = round(brush, -4, 285, 20, '#eafff4', '#7fd0ae', '#2f7f68');
  disc(brush, 0, 290, 14);
  brush.fill();
  brush.strokeStyle = darker(look.trim, 0.5);
  brush.lineWidth = 2;
  brush.stroke();
}

/** Paints a faint pattern of clouds on the cloth. */
function paintMotifs(brush: Brush, look: Look, body: string): void {
  // Clipping to the body lets the same positions serve both cuts, as clouds beyond the edge are
  // cut off.
  inside(brush, body, () => {
    for (const [x, y, size] of [
      [-108, 214, 1],
      [112, 250, 1.1],
      [70, 170, 0.7],
      [-84, 320, 0.9],
      [-66, 160, 0.6],
    ] as const) {
      brush.save();
      brush.translate(x, y);
      brush.scale(size, size);
      stroke(
        brush,
        'M-26,8 C-30,-6 -14,-12 -8,-2 C-8,-18 16,-18 14,-2 C26,-8 32,8 20,10 L-20,10 M-8,-2 C-4,4 -12,8 -15,3 M14,-2 C10,4 4,0 8,-5',
        fade(look.trim, 0.4),
        2.6,
      );
      brush.restore();
    }
  });
}

/**
 * The type requires an entry for each kind of dress. A robe adds nothing, because paintBody
 * already paints it completely.
 */
const dresses: Record<Dress, (brush: Brush, look: Look) => void> = {
  robe: () => {},
  armour: (brush, look) => {
    const metal = mix(look.lining, '#8d93a5', 0.55);
    twice(brush, () => {
      // Counts down so that the lowest plate is painted first and each higher one overlaps it. The
      // outer end drops by the full 21 units per plate, the end at the neck by only 0.3 of that,
      // so the plates fan out.
      for (let plate = 3; plate >= 0; plate--) {
        const drop = plate * 21;
        const outline = `M56,${110 + drop * 0.3} C92,${90 + drop * 0.6} 138,${100 + drop} 158,${142 + drop} C163,${160 + drop} 158,${172 + drop} 146,${178 + drop} C126,${146 + drop} 94,${132 + drop * 0.8} 62,${138 + drop * 0.4}Z`;
        fill(
          brush,
          outline,
          line(brush, [60, 100 + drop], [160, 190 + drop], lighter(metal, 0.5), metal, darker(metal, 0.5)),
        );
        stroke(brush, outline, look.trim, 2.6);
      }
      brush.fillStyle = round(brush, 104, 126, 14, '#fff3c8', look.trim, darker(look.trim, 0.5));
      disc(brush, 108, 130, 10);
      brush.fill();
    });
  },
  fur: (brush, look) => {
    const random = randomOf(look.hair);
    const white = mix('#f6f0ea', look.cloth, 0.12);
    // Three layers from dark to light, each 3 units higher than the last, so that darker fur shows
    // below the bright tips.
    for (let layer = 0; layer < 3; layer++) {
      const tone = [darker(white, 0.3), darker(white, 0.1), lighter(white, 0.5)][layer];
      for (let i = 0; i < 74; i++) {
        const along = between(random, -1, 1);
        // Starts at 26 on either side, which leaves the throat free. For `along` 0.5, x is 68 and
        // y is about 120 before the random part.
        const x = Math.sign(along) * (26 + Math.abs(along) * 84);
        const y = 108 + Math.abs(along) ** 1.4 * 32 + between(random, -13, 15) - layer * 3;
        // Hair points straight down near the middle and turns outwards to about 41 degrees below
        // the horizontal at the shoulders, with up to half a radian of variation.
        const angle = Math.atan2(1.3, along * 1.5) + between(random, -0.5, 0.5);
        const length = between(random, 16, 30);
        brush.beginPath();
        brush.moveTo(x - 5, y);
        brush.quadraticCurveTo(
          x + Math.cos(angle) * length * 0.5 - 5,
          y + Math.sin(angle) * length * 0.5,
          x + Math.cos(angle) * length,
          y + Math.sin(angle) * length,
        );
        brush.quadraticCurveTo(
          x + Math.cos(angle) * length * 0.4 + 6,
          y + Math.sin(angle) * length * 0.4,
          x + 5,
          y,
        );
        brush.fillStyle = fade(tone, 0.9);
        brush.fill();
      }
    }
  },
  cloak: (brush, look) => {
    const tone = look.lining;
    twice(brush, () => {
      const outline =
        'M22,100 C50,84 66,92 74,108 C124,112 158,138 172,190 C182,250 186,320 188,370 L118,370 C118,280 104,200 66,150 C46,132 30,122 22,100Z';
      fill(brush, outline, line(brush, [40, 100], [190, 340], lighter(tone, 0.2), tone, darker(tone, 0.5)));
      stroke(brush, 'M24,104 C44,128 100,170 116,370', look.trim, 4);
      stroke(
        brush,
        'M110,140 C142,200 152,290 154,370 M140,150 C164,220 170,300 172,370',
        fade(darker(tone, 0.8), 0.4),
        4,
      );
      stroke(brush, outline, fade(darker(tone, 0.8), 0.5), 1.5);
    });
    // The cord is drawn after both halves of the cloak, and the clasps after the cord, so that
    // they cover its ends at x 44 on each side.
    stroke(brush, 'M-44,132 C-20,146 20,146 44,132', look.trim, 4);
    twice(brush, () => {
      brush.fillStyle = round(brush, 42, 128, 11, '#fff6d0', look.trim, darker(look.trim, 0.5));
      disc(brush, 45, 131, 9);
      brush.fill();
    });
  },
};
