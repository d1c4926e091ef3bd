/*
 * Paints ranges of mountains and banks of mist across the full width of a map. Hills and dunes
 * become one continuous silhouette, while other shapes are placed as separate mountains, and haze
 * then covers the lower edge of either. For a separate mountain, makeMountain uses up all random
 * numbers and returns plain points, which paintMountain fills without any randomness. This split
 * lets acrossSeam paint a mountain twice at the map's edge with identical outlines.
 */
import { type Brush, darker, down, fade, glow, mix, outline, type Point } from '../paint';
import { between, type Random, wavyLine } from '../random';
import { acrossSeam, mapWidth } from './plane';

type MountainShape = 'peaks' | 'pillars' | 'dunes' | 'mesas' | 'hills';

/** Row of mountains with the same shape and colours. */
export interface Range {
  shape: MountainShape;
  /** y coordinate of the lower edge of the mountains. */
  base: number;
  /** Height of the tallest mountain. */
  height: number;
  /**
   * Number of separate mountains. For hills and dunes, it is passed to wavyLine instead.
   */
  count: number;
  /**
   * If `lit` is set, this colours only the shaded side and the folds, apart from its share in the
   * mist.
   */
  colour: string;
  /** Colour of the mist at the lower edge. */
  haze: string;
  /** Colour of the side that faces the sun. If omitted, mountains have a single colour. */
  lit?: string;
  /** Colour of the snow at the top. */
  cap?: string;
  /** Colour of glowing cracks. */
  crack?: string;
}

export function paintRange(brush: Brush, random: Random, range: Range): void {
  const rolling = range.shape === 'hills' || range.shape === 'dunes';
  if (rolling) paintRolling(brush, random, range);
  else {
    const step = mapWidth / range.count;
    // The shuffled order varies which neighbour overlaps which. Each mountain still keeps to its
    // own slot: with a count of 5, a slot is 268 wide and place 2 gives an x from 589.6 to 750.4.
    const places = Array.from({ length: range.count }, (_, i) => i).sort(() => random() - 0.5);
    for (const place of places) {
      const x = (place + between(random, 0.2, 0.8)) * step;
      const height = range.height * between(random, 0.5, 1);
      // Half the width of the foot. The cast only satisfies the type checker, because the lookup
      // uses the real shape and rolling shapes took the other branch. A peak with a height of 200
      // gets 144.5 to 221.
      const width =
        { peaks: 0.85, pillars: 0.3, mesas: 0.5 }[range.shape as 'peaks'] *
        height *
        between(random, 0.85, 1.3);
      const mountain = makeMountain(random, range, width, height);
      acrossSeam(brush, x, width * 1.4, () => paintMountain(brush, range, height, mountain));
    }
  }
  brush.fillStyle = down(
    brush,
    range.base - range.height * 0.42,
    range.base,
    fade(range.haze, 0),
    fade(range.haze, 0.9),
  );
  // The extra pixel overlaps the solid haze below, so that no gap shows at `base`.
  brush.fillRect(0, range.base - range.height * 0.42, mapWidth, range.height * 0.42 + 1);
  brush.fillStyle = range.haze;
  brush.fillRect(0, range.base, mapWidth, 400);
}

/** Paints a single mountain at x = 0. */
export function paintOne(brush: Brush, random: Random, range: Range, width: number): void {
  // Uses the full height of the range without random scaling, and adds no haze. `width` is half
  // the width of the foot.
  paintMountain(brush, range, range.height, makeMountain(random, range, width, range.height));
}

/**
 * Points of one mountain, with x relative to its middle and y in map coordinates. Only `body` is
 * the real outline; the other shapes may extend beyond it and rely on the clipping in
 * paintMountain.
 */
interface Mountain {
  body: Point[];
  shade: Point[];
  folds: Point[][];
  cap: Point[];
}

/** Returns an irregular line between two points. */
function jagged(random: Random, from: Point, to: Point, rough: number, depth = 5): Point[] {
  // The end point is left out, so that joined lines don't repeat it and callers must add the last
  // one themselves. A depth of 5 gives 32 points, 4 gives 16 and 3 gives 8.
  if (depth === 0) return [from];
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
  const push = (random() - 0.5) * rough;
  const share = between(random, 0.35, 0.65);
  // Moves a point near the middle at right angles to the line. With a `rough` of 0.32, a line of
  // length 100 is pushed aside by up to 16, and shorter pieces by proportionally less.
  const middle: Point = [from[0] + dx * share - dy * push, from[1] + dy * share + dx * push];
  return [...jagged(random, from, middle, rough, depth - 1), ...jagged(random, middle, to, rough, depth - 1)];
}

function makeMountain(random: Random, range: Range, width: number, height: number): Mountain {
  const { base } = range;
  const top: Point = [0, base - height];
  let left: Point[];
  let right: Point[];
  if (range.shape === 'peaks') {
    left = jagged(random, [-width, base], top, 0.32);
    right = jagged(random, top, [width, base], 0.32);
  } else {
    const flat = width * (range.shape === 'mesas' ? 0.62 : 0.4);
    const shoulder = base - height * between(random, 0.82, 0.95);
    left = [
      ...jagged(random, [-width, base], [-width * 0.86, shoulder], 0.16),
      ...jagged(random, [-width * 0.86, shoulder], [-flat * 0.5, top[1]], 0.3, 3),
    ];
    right = [
      ...jagged(
        random,
        [flat * 0.4, top[1] + height * 0.015],
        [width * 0.8, shoulder + height * 0.06],
        0.3,
        3,
      ),
      ...jagged(random, [width * 0.8, shoulder + height * 0.06], [width, base], 0.16),
    ];
  }
  // Ridge from the summit to the foot that separates the lit left side from the shaded right side.
  const spine = jagged(random, top, [width * between(random, -0.1, 0.25), base], 0.42);
  const folds: Point[][] = [];
  for (let i = 0; i < 7; i++) {
    const from = spine[Math.floor(between(random, 0.1, 0.75) * spine.length)];
    const side = i % 2 ? 1 : -1;
    // A fold descends at most 80% of the way to the base, so even its lowest corner, at 1.1 times
    // `reach`, stays above the base.
    const reach = (base - from[1]) * between(random, 0.35, 0.8);
    const to: Point = [from[0] + side * reach * between(random, 0.4, 0.75), from[1] + reach];
    const crest = jagged(random, from, to, 0.35, 4);
    folds.push([
      ...crest,
      to,
      [to[0] - reach * 0.22, to[1] + reach * 0.1],
      [from[0] - reach * 0.06, from[1] + reach * 0.4],
    ]);
  }
  // The snow line is ragged around half the height, from 36% to 66% above the base. Snow and folds
  // are computed even if the range doesn't show them, so changing colours doesn't change the
  // random sequence or the shapes.
  const snow = base - height * 0.5;
  const cap: Point[] = [
    [width, snow - height],
    [-width, snow - height],
    [-width, snow],
  ];
  for (let x = -width; x < width; x += width / 9) cap.push([x, snow + height * between(random, -0.16, 0.14)]);
  return {
    body: [...left, top, ...right, [width, base]],
    shade: [...spine, [width * 2, base], [width * 2, top[1]]],
    folds,
    cap,
  };
}

function paintMountain(brush: Brush, range: Range, height: number, mountain: Mountain): void {
  const top = range.base - height;
  brush.save();
  outline(brush, mountain.body);
  brush.fillStyle = down(
    brush,
    top,
    range.base,
    range.lit ?? range.colour,
    [0.75, mix(range.colour, range.haze, 0.45)],
    range.haze,
  );
  brush.fill();
  // Everything painted from here on is cut off at the outline, including the glow of the cracks.
  // The final restore removes this clipping.
  brush.clip();
  if (range.cap) {
    outline(brush, mountain.cap);
    brush.fillStyle = range.cap;
    brush.fill();
  }
  if (range.lit) {
    outline(brush, mountain.shade);
    // Snow is already painted at this point, so a weaker shade is used to let it show through.
    brush.fillStyle = down(
      brush,
      top,
      range.base,
      fade(range.colour, range.cap ? 0.62 : 1),
      [0.8, fade(range.colour, 0.25)],
      fade(range.colour, 0),
    );
    brush.fill();
    for (const fold of mountain.folds) {
      outline(brush, fold);
      const [start] = fold as [Point];
      brush.fillStyle = down(
        brush,
        start[1],
        start[1] + height * 0.5,
        fade(darker(range.colour, 0.25), 0.5),
        fade(range.colour, 0),
      );
      brush.fill();
    }
  }
  if (range.crack) {
    brush.shadowColor = range.crack;
    brush.shadowBlur = 14;
    brush.strokeStyle = range.crack;
    brush.lineWidth = 3;
    for (const fold of mountain.folds.slice(0, 3)) {
      brush.beginPath();
      // Takes only points of the crest, not the corners that close the fold. The first lineTo
      // after beginPath acts as a moveTo.
      for (const [x, y] of fold.slice(0, 15)) brush.lineTo(x, y);
      brush.stroke();
    }
  }
  brush.restore();
}

function paintRolling(brush: Brush, random: Random, range: Range): void {
  const soft = range.shape === 'dunes';
  const shape = wavyLine(random, range.count, soft ? 2 : 5, soft ? 0.35 : 0.42);
  // A wave value of 0 gives 55% of the height and 1 gives the full height. The line is drawn once
  // without acrossSeam, so it joins at the map's edge only if `shape` returns the same value for 0
  // and 1.
  const heightAt = (x: number) => range.base - range.height * (0.55 + 0.45 * shape(x / mapWidth));
  brush.beginPath();
  brush.moveTo(0, range.base + 2);
  // The map's width is a multiple of 4, so the last point lies exactly on the right edge.
  for (let x = 0; x <= mapWidth; x += 4) brush.lineTo(x, heightAt(x));
  brush.lineTo(mapWidth, range.base + 2);
  brush.fillStyle = down(
    brush,
    range.base - range.height,
    range.base,
    range.lit ?? range.colour,
    [0.4, range.colour],
    range.haze,
  );
  brush.fill();
}

/** Paints wide clouds of mist. They hide the lower edges of the objects behind them. */
export function paintMist(
  brush: Brush,
  random: Random,
  y: number,
  colour: string,
  count: number,
  size = 1,
): void {
  for (let i = 0; i < count; i++) {
    // All random values of a cloud are chosen before acrossSeam, so that both drawings match.
    // `size` scales the radius as well as the vertical scatter.
    const reach = between(random, 160, 380) * size;
    const at = y + between(random, -26, 26) * size;
    const strength = between(random, 0.25, 0.6);
    acrossSeam(brush, random() * mapWidth, reach, () =>
      glow(brush, 0, at, reach, fade(colour, strength), 6.5),
    );
  }
}
