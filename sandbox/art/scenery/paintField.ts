/*
 * Paints a field seen from above its far edge, from back to front: grass with blotches of colour,
 * the river, the roads, and finally trees, stones and tufts. The river and roads are fixed, while
 * the objects are scattered at random. isFree then drops those that would stand in the way, using
 * its own simplified copy of the river's course.
 */
import { type Brush, darker, down, fade, glow, lighter } from '../paint';
import { between, type Random } from '../random';
import { crossings, field, roads } from './field';
import { moodOf } from './moods';
import { mapWidth, tileSize } from './plane';
import { grassTuft, groundShadow, paintTree, stone } from './trees';

const [TOP, FLOOR] = [field.y, field.y + field.rows * tileSize];
const GRASS = '#6d8a4c';
const ROAD = '#c9a873';

export function paintField(brush: Brush, random: Random): void {
  brush.fillStyle = down(brush, TOP, FLOOR, lighter(GRASS, 0.16), GRASS, darker(GRASS, 0.3));
  brush.fillRect(0, TOP, mapWidth, FLOOR - TOP);
  for (let i = 0; i < 160; i++) {
    const colour = fade(random() < 0.5 ? '#c6d27e' : '#35562f', between(random, 0.08, 0.26));
    glow(
      brush,
      random() * mapWidth,
      between(random, TOP, FLOOR),
      between(random, 60, 210),
      colour,
      between(random, 1.4, 3),
    );
  }
  paintRiver(brush);
  // The widths are the outer loop, so that all roads get their dark edge before any gets its
  // surface. Otherwise the edge of one road would cut across another where they meet.
  for (const [wide, colour] of [
    [56, fade('#3c3a20', 0.28)],
    [44, darker(ROAD, 0.24)],
    [34, ROAD],
    [12, fade('#f2dcae', 0.5)],
  ] as const) {
    // Roads refer to crossings by numbers that start at 1.
    for (const [from, to] of roads) paintRoad(brush, crossings[from - 1], crossings[to - 1], wide, colour);
  }
  const { trees, ground } = moodOf('autumn');
  // These are 330 attempts; fewer objects remain after the filter.
  const things = Array.from({ length: 330 }, () => ({
    x: random() * mapWidth,
    y: between(random, TOP + 60, FLOOR),
    kind: random(),
  })).filter(({ x, y }) => isFree(x, y));
  // Objects lower in the picture are nearer, so they are painted later and cover those behind
  // them.
  for (const { x, y, kind } of things.sort((a, b) => a.y - b.y)) {
    brush.save();
    brush.translate(x, 0);
    // `kind` decides what is painted: below 0.2 a fir, below 0.42 the tree of the mood, below 0.6
    // a stone, otherwise grass.
    if (kind < 0.42) {
      const size = between(random, 70, 130);
      groundShadow(brush, y, size);
      paintTree[kind < 0.2 ? 'fir' : trees.kind](brush, random, y, size, trees);
    } else if (kind < 0.6) stone(brush, random, 0, y, between(random, 8, 20), '#8d8a7c', '#c9c6b4');
    else grassTuft(brush, random, 0, y, between(random, 10, 22), ground.blades ?? [GRASS]);
    brush.restore();
  }
}

type Place = readonly [x: number, y: number];

function paintRoad(brush: Brush, [x, y]: Place, [toX, toY]: Place, wide: number, colour: string): void {
  brush.lineCap = 'round';
  brush.lineWidth = wide;
  brush.strokeStyle = colour;
  brush.beginPath();
  brush.moveTo(x, y);
  // Bends the road slightly.
  const [aside, below] = [(toY - y) * 0.07, (x - toX) * 0.07];
  // The control point is shifted sideways by 7% of the road's length, which moves the middle of
  // the curve by half of that. A road from (0, 0) to (200, 0) has its control point at (100, -14)
  // and passes through (100, -7). Swapping the ends bends it to the other side.
  brush.quadraticCurveTo((x + toX) / 2 + aside, (y + toY) / 2 + below, toX, toY);
  brush.stroke();
}

function paintRiver(brush: Brush): void {
  brush.lineCap = 'round';
  for (const [wide, colour] of [
    [92, '#8a9a58'],
    [74, '#356f80'],
    [56, '#4f95a3'],
    [16, fade('#d4f1ee', 0.35)],
  ] as const) {
    brush.lineWidth = wide;
    brush.strokeStyle = colour;
    brush.beginPath();
    // The river starts and ends 60 beyond the map, so that its round ends, at most 46 in radius,
    // stay out of sight.
    brush.moveTo(-60, 640);
    brush.bezierCurveTo(260, 700, 330, 960, 460, 960);
    brush.bezierCurveTo(640, 960, 760, 940, 860, 980);
    brush.bezierCurveTo(960, 1020, 1010, 700, mapWidth + 60, 660);
    brush.stroke();
  }
}

/** Returns whether a point is free, which means that no crossing, road or river is there. */
function isFree(x: number, y: number): boolean {
  // Measures the distance to the nearest point of a line segment. For a line from (0, 0) to (100,
  // 0) and the point (150, 30), the share 1.5 is limited to 1 and the distance is about 58.3. If
  // both ends are equal, `|| 1` avoids a division by zero and the distance to that place remains.
  const near = (from: Place, to: Place, reach: number) => {
    const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
    const share = Math.max(
      0,
      Math.min(1, ((x - from[0]) * dx + (y - from[1]) * dy) / (dx * dx + dy * dy || 1)),
    );
    return Math.hypot(x - from[0] - share * dx, y - from[1] - share * dy) < reach;
  };
  // Straight pieces that roughly follow the curves in paintRiver. If the river moves, these points
  // must move too.
  const river: readonly Place[] = [
    [-60, 640],
    [190, 760],
    [330, 920],
    [460, 960],
    [860, 975],
    [1010, 860],
    [1140, 720],
    [1400, 660],
  ];
  return (
    !crossings.some(place => near(place, place, 130)) &&
    !roads.some(([from, to]) => near(crossings[from - 1], crossings[to - 1], 56)) &&
    !river.slice(1).some((to, index) => near(river[index], to, 70))
  );
}
