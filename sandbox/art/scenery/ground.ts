/*
 * Paints the ground of a map from the horizon down to the viewer: verge, road or paved rows,
 * cracks, a rail, plants, stones and litter, and separately a dark strip for the foreground. Both
 * entry points read their colours and surface from the same kind of description. Slabs and planks
 * take another path through the code than the natural surfaces. Long or large shapes at a random x
 * are drawn around x = 0 inside acrossSeam. Later layers cover earlier ones, so the order of the
 * calls matters.
 */
import { type Brush, darker, disc, down, fade, glow, lighter, line, mix, outline } from '../paint';
import { between, pick, type Random, wavyLine } from '../random';
import { acrossSeam, horizon, mapWidth, roadFloor, roadTop } from './plane';
import { grassTuft, stone } from './trees';

type Surface = 'earth' | 'snow' | 'sand' | 'slabs' | 'planks' | 'rock';

export interface Ground {
  /**
   * Slabs and planks count as built: they get a straight edge, paved rows and a rail, but no tufts
   * or stones. The other four values are painted alike here and differ by their colours.
   */
  surface: Surface;
  /** Colour of the strip of ground behind the road. */
  verge: string;
  /** Colour of the road. */
  road: string;
  /** Colour of the dark edge in front of the road. */
  near: string;
  /** Colour of the light on the road. */
  light: string;
  /** Colours of the grass or reeds along the road's edges. If omitted, nothing grows there. */
  blades?: readonly string[];
  /** Colours of petals, leaves or sparks on the ground. */
  litter?: readonly string[];
  /**
   * Chance from 0 to 1 that a spot beside the road gets a stone. With 0.12, about one spot in
   * eight is a stone and the others are grass. Without `blades` those others stay empty beside the
   * road, but become stones in the foreground.
   */
  stones: number;
  /** Colour of the light from cracks in the ground. */
  crack?: string;
}

const end = 1590;

export function paintGround(brush: Brush, random: Random, ground: Ground): void {
  const edge = wavyLine(random, 5, 4, 0.5);
  const built = ground.surface === 'slabs' || ground.surface === 'planks';
  const edgeAt = (x: number) => horizon + (built ? 0 : edge(x / mapWidth) * 12);
  brush.beginPath();
  brush.moveTo(0, end);
  for (let x = 0; x <= mapWidth; x += 5) brush.lineTo(x, edgeAt(x));
  brush.lineTo(mapWidth, end);
  brush.closePath();
  brush.fillStyle = down(
    brush,
    horizon - 10,
    end,
    [0, lighter(ground.verge, 0.12)],
    [0.12, ground.verge],
    [0.5, mix(ground.verge, ground.near, 0.5)],
    [0.75, ground.near],
    [1, darker(ground.near, 0.5)],
  );
  brush.fill();
  // The outline of the ground is still the current path after the fill, so it becomes the clip for
  // the road, the glows and the cracks. The clip has to end before the rail and the details,
  // because these rise above the edge.
  brush.save();
  brush.clip();
  paintRoad(brush, random, ground);
  for (let i = 0; i < 70; i++) {
    const y = between(random, horizon + 20, 1480);
    const reach = between(random, 40, 190) * (0.5 + (y - horizon) / 400);
    const colour =
      random() < 0.5
        ? fade(ground.light, between(random, 0.06, 0.2))
        : fade(ground.near, between(random, 0.1, 0.35));
    acrossSeam(brush, random() * mapWidth, reach, () => glow(brush, 0, y, reach, colour, 9));
  }
  if (ground.crack) paintCracks(brush, random, ground.crack);
  brush.restore();
  if (built) paintRail(brush, ground);
  paintDetails(brush, random, ground, built);
}

function paintRoad(brush: Brush, random: Random, ground: Ground): void {
  // Both lines take numbers from `random` before the built surfaces branch off. Moving them below
  // the branch would change the pattern of slabs and planks.
  const [far, near] = [wavyLine(random, 4, 3), wavyLine(random, 3, 3)];
  if (ground.surface === 'slabs' || ground.surface === 'planks') {
    paintCourses(brush, random, ground);
    return;
  }
  // Four shapes from wide and faint to narrow and strong give the road a soft edge. Where they all
  // overlap, 0.84 * 0.75 * 0.65 * 0.5, or about 0.2, of the verge still shows through.
  for (const [grow, alpha] of [
    [30, 0.16],
    [18, 0.25],
    [6, 0.35],
    [0, 0.5],
  ] as const) {
    brush.beginPath();
    for (let x = 0; x <= mapWidth; x += 10) brush.lineTo(x, roadTop - 8 - grow + far(x / mapWidth) * 14);
    for (let x = mapWidth; x >= 0; x -= 10)
      brush.lineTo(x, roadFloor + 26 + grow * 2 + near(x / mapWidth) * 22);
    brush.closePath();
    brush.fillStyle = down(
      brush,
      roadTop - 20,
      roadFloor + 80,
      fade(lighter(ground.road, 0.16), alpha),
      fade(ground.road, alpha),
      fade(mix(ground.road, ground.near, 0.6), alpha),
    );
    brush.fill();
  }
  for (let i = 0; i < 16; i++) paintRut(brush, random, ground);
}

/** Paints a long rut in the road. */
function paintRut(brush: Brush, random: Random, ground: Ground): void {
  const y = between(random, roadTop, roadFloor + 20);
  const depth = (y - horizon) / 300;
  const bend = wavyLine(random, 2, 3);
  const length = between(random, 260, 620);
  acrossSeam(brush, random() * mapWidth, length, () => {
    for (const [drop, colour] of [
      [0, fade(ground.near, 0.3)],
      [3 * depth + 1, fade(ground.light, 0.13)],
    ] as const) {
      brush.beginPath();
      for (let x = 0; x <= length; x += 20) {
        // The sine tapers the rut to a point at both ends. Halfway along, with a depth of 0.5,
        // `slim` is 4 and the strip is 2 px high, because the upper edge moves by half of it.
        const slim = Math.sin((x / length) * Math.PI) * (2 + depth * 4);
        brush.lineTo(x - length / 2, y + drop + bend(x / 900) * 9 - slim / 2);
      }
      for (let x = length; x >= 0; x -= 20) brush.lineTo(x - length / 2, y + drop + bend(x / 900) * 9);
      brush.fillStyle = colour;
      brush.fill();
    }
  });
}

/** Paints rows of paving stones or planks. Rows that are nearer to the viewer are wider. */
function paintCourses(brush: Brush, random: Random, ground: Ground): void {
  let y = horizon + 14;
  let depth = 15;
  while (y < end) {
    const planks = ground.surface === 'planks';
    // A whole number of pieces fills the map's width exactly, so a row can continue across the
    // seam. In the first row, slabs aim for 15 * 3.4 = 51 px and planks for 210 + 15 * 4 = 270 px.
    const pieces = Math.max(5, Math.round(mapWidth / (planks ? 210 + depth * 4 : depth * 3.4)));
    const width = mapWidth / pieces;
    const shift = random() * width;
    for (let i = 0; i < pieces; i++) {
      const tone = mix(ground.road, random() < 0.5 ? ground.near : ground.light, random() * 0.2);
      // Pieces darken towards the viewer: not at all up to y = 1200, by half at 1365, and by no
      // more than 0.85 from about 1480 on.
      const shade = mix(tone, ground.near, Math.min(0.85, Math.max(0, (y - 1200) / 330)));
      acrossSeam(brush, i * width + shift, width, () => {
        brush.fillStyle = down(brush, y, y + depth, lighter(shade, 0.07), shade);
        brush.fillRect(-width / 2, y, width, depth);
        brush.fillStyle = fade('#05060d', 0.3);
        brush.fillRect(-width / 2, y, Math.max(1.5, depth * 0.05), depth);
        brush.fillStyle = fade(ground.light, 0.16);
        brush.fillRect(-width / 2, y, width, Math.max(1, depth * 0.045));
      });
    }
    brush.fillStyle = fade('#05060d', 0.38);
    brush.fillRect(0, y + depth - 2, mapWidth, 2 + depth * 0.03);
    y += depth;
    // The rows are 15, 17.55 and about 20.5 px high, and so on. The last one may reach past `end`,
    // where the clip cuts it off.
    depth *= 1.17;
  }
}

function paintCracks(brush: Brush, random: Random, colour: string): void {
  for (let i = 0; i < 15; i++) {
    const y = between(random, horizon + 25, 1420);
    const depth = 0.25 + (y - horizon) / 380;
    const length = between(random, 180, 460) * (0.5 + depth);
    const way = wavyLine(random, 3, 5, 0.62);
    acrossSeam(brush, random() * mapWidth, length, () => {
      for (const [width, alpha, tone] of [
        [26, 0.13, colour],
        [9, 0.6, colour],
        [3, 1, lighter(colour, 0.6)],
      ] as const) {
        const place = (x: number) => y + way(x / 700) * 17 * depth;
        // x must stay between 0 and `length`. Outside, the sine can be negative, and a fractional
        // power of a negative number is NaN.
        const slim = (x: number) => Math.sin((x / length) * Math.PI) ** 0.7 * width * depth * 0.5;
        brush.beginPath();
        for (let x = 0; x <= length; x += 7) brush.lineTo(x - length / 2, place(x) - slim(x));
        for (let x = length; x >= 0; x -= 7) brush.lineTo(x - length / 2, place(x) + slim(x) * 0.8);
        brush.fillStyle = fade(tone, alpha);
        brush.fill();
      }
    });
  }
}

/** Paints a railing behind a road of stone or wood. */
function paintRail(brush: Brush, ground: Ground): void {
  const tone = mix(ground.road, ground.light, 0.3);
  const bar = (y: number, height: number) => {
    brush.fillStyle = down(brush, y, y + height, lighter(tone, 0.25), darker(tone, 0.35));
    brush.fillRect(0, y, mapWidth, height);
  };
  bar(horizon - 34, 6);
  bar(horizon - 16, 4);
  bar(horizon, 12);
  const posts = 20;
  for (let i = 0; i < posts; i++) {
    // Half a gap at both ends makes the distance between two posts across the seam equal to the
    // other distances.
    const x = ((i + 0.5) * mapWidth) / posts;
    brush.fillStyle = line(brush, [x - 6, 0], [x + 6, 0], lighter(tone, 0.3), tone, darker(tone, 0.45));
    brush.fillRect(x - 6, horizon - 42, 12, 46);
    disc(brush, x, horizon - 45, 7, 6);
    brush.fill();
  }
}

function paintDetails(brush: Brush, random: Random, ground: Ground, built: boolean): void {
  const rows = [
    { y: horizon + 4, spread: 12, size: 15, count: 90 },
    { y: roadTop - 22, spread: 22, size: 21, count: 60 },
    { y: roadFloor + 62, spread: 34, size: 40, count: 46 },
  ];
  for (const row of built ? [] : rows) {
    // Sorting by y paints from back to front, so nearer plants and stones cover those behind them.
    const items = Array.from({ length: row.count }, () => row.y + between(random, -1, 1) * row.spread).sort(
      (a, b) => a - b,
    );
    for (const y of items) {
      const size = row.size * between(random, 0.6, 1.3);
      acrossSeam(brush, random() * mapWidth, size * 3, random => {
        if (random() < ground.stones)
          stone(
            brush,
            random,
            0,
            y,
            size * 0.75,
            mix(ground.near, ground.road, 0.6),
            lighter(ground.road, 0.25),
          );
        else if (ground.blades) grassTuft(brush, random, 0, y, size, ground.blades);
      });
    }
  }
  if (!ground.litter) return;
  for (let i = 0; i < 170; i++) {
    const y = between(random, horizon + 15, 1430);
    const size = 1.2 + (y - horizon) / 110;
    brush.fillStyle = fade(pick(random, ground.litter), between(random, 0.5, 0.95));
    disc(brush, between(random, 8, mapWidth - 8), y, size * 1.5, size * 0.7);
    brush.fill();
  }
}

/** Paints dark, low plants and stones between the viewer and the road. */
export function paintFront(brush: Brush, random: Random, ground: Ground, light: string): void {
  const dark = darker(ground.near, 0.62);
  const edge = wavyLine(random, 3, 3);
  brush.beginPath();
  brush.moveTo(0, end);
  for (let x = 0; x <= mapWidth; x += 10) brush.lineTo(x, 1452 + edge(x / mapWidth) * 26);
  brush.lineTo(mapWidth, end);
  brush.fillStyle = down(brush, 1420, 1540, fade(dark, 0.92), dark);
  brush.fill();
  if (ground.surface === 'slabs' || ground.surface === 'planks') return;
  for (let i = 0; i < 34; i++) {
    const size = between(random, 46, 120);
    const tone = mix(dark, light, random() * 0.14);
    acrossSeam(brush, random() * mapWidth, size * 1.5, random => {
      // With `stones` at 1 this is never true, because random numbers are expected to stay below
      // 1. Such ground gets dark stones here even if it has blades.
      if (ground.blades && random() > ground.stones)
        grassTuft(brush, random, 0, 1470, size, [dark, tone, mix(tone, ground.blades[0], 0.35)]);
      else {
        const width = size * 0.8;
        outline(brush, [
          [-width, 1500],
          [-width * 0.7, 1500 - size * 0.34],
          [-width * 0.1, 1500 - size * 0.5],
          [width * 0.55, 1500 - size * 0.36],
          [width, 1500],
        ]);
        brush.fillStyle = down(brush, 1500 - size * 0.5, 1500, tone, dark);
        brush.fill();
      }
    });
  }
}
