/*
 * Paints the pictures of a map from a mood and a seed. paintPlane creates one picture per plane,
 * while paintScene paints several planes into an existing one; both call the same painters, which
 * work in map coordinates. Each plane gets its own random sequence from the seed and its name, so
 * it looks the same whichever other planes are painted.
 */
import { type Brush, disc, down, fade, newBrush } from '../paint';
import { between, type Random, randomOf } from '../random';
import { type BuildingColours, paintBuilding } from './buildings';
import { paintFront, paintGround } from './ground';
import type { Grove, Mood, Placed, Water } from './moods';
import { paintMist, paintRange, type Range } from './mountains';
import { acrossSeam, horizon, mapWidth, type PlaneName, planes, tileSize } from './plane';
import { paintClouds, paintLight, paintSky, paintStars } from './sky';
import { groundShadow, paintTree } from './trees';

const painters: Record<PlaneName, (brush: Brush, random: Random, mood: Mood) => void> = {
  sky: (brush, random, mood) => {
    brush.save();
    // paintSky starts at y = 0, so the origin is moved to the upper edge of the sky. The other
    // functions here use map coordinates.
    brush.translate(0, planes.sky.y);
    paintSky(brush, planes.sky.rows * tileSize, mood.sky);
    brush.restore();
    // Stars use up random numbers, so adding or removing them also changes the clouds, the far
    // mountains and the mist.
    if (mood.stars) paintStars(brush, random, mood.stars, 800);
    if (mood.light) paintLight(brush, mood.light);
    paintClouds(brush, random, mood.clouds);
    for (const range of mood.far) paintRange(brush, random, range);
    paintMist(brush, random, horizon - 50, mood.mist, 7);
  },
  hills: (brush, random, mood) => {
    mood.hills.forEach((range, i) => {
      paintRange(brush, random, range);
      // Distant buildings stand on the rearmost range and are painted before the next one, so that
      // nearer hills can cover them. Without any hills, they are not painted.
      if (i === 0)
        for (const building of mood.distant) {
          paintMound(brush, building, range);
          place(brush, building, mood.buildings);
        }
      if (i < mood.hills.length - 1) paintMist(brush, random, range.base - range.height * 0.28, mood.mist, 6);
    });
    // The trees stand around the far edge of the water, which is painted afterwards and covers
    // what extends below that edge.
    paintGrove(brush, random, mood.wood, mood.water?.y ?? horizon + 22);
    if (mood.water) paintWater(brush, random, mood.water);
    paintMist(brush, random, horizon - 5, mood.mist, 9, 0.9);
  },
  ground: (brush, random, mood) => {
    paintGrove(brush, random, mood.trees, horizon + 12);
    for (const building of mood.beside) place(brush, building, mood.buildings);
    paintGround(brush, random, mood.ground);
  },
  front: (brush, random, mood) => paintFront(brush, random, mood.ground, mood.mist),
};

export function paintPlane(plane: PlaneName, mood: Mood, seed: string): Brush {
  const { y, rows } = planes[plane];
  const brush = newBrush(mapWidth, rows * tileSize);
  // Shifts map coordinates into the picture. The ground starts at y = 566, so the horizon at 1040
  // lies at 474 in its picture.
  brush.translate(0, -y);
  painters[plane](brush, randomOf(`${seed} ${plane}`), mood);
  return brush;
}

/**
 * Paints several layers of a map into another picture, for example a banner. The coordinates of `brush` must be map
 * coordinates.
 */
export function paintScene(brush: Brush, mood: Mood, seed: string, names: readonly PlaneName[]): void {
  for (const name of names) painters[name](brush, randomOf(`${seed} ${name}`), mood);
}

function paintWater(brush: Brush, random: Random, water: Water): void {
  brush.fillStyle = down(
    brush,
    water.y,
    horizon + 40,
    fade(water.light, 0.9),
    [0.12, water.colour],
    water.deep,
  );
  // The rectangle may extend beyond the gradient, where the last colour continues.
  brush.fillRect(0, water.y, mapWidth, 200);
  for (let i = 0; i < 130; i++) {
    // A single number sets the distance of a glint, so that nearer ones are lower, longer and
    // thicker. At 0 it lies 3 below the edge with a thickness value of 0.8, at 1 it lies 103 below
    // with 2.4.
    const share = random();
    const reach = between(random, 14, 60) * (0.4 + share);
    brush.fillStyle = fade(random() < 0.6 ? water.light : water.deep, between(random, 0.12, 0.5));
    acrossSeam(brush, random() * mapWidth, reach, () => {
      disc(brush, 0, water.y + 3 + share * 100, reach, 0.8 + share * 1.6);
      brush.fill();
    });
  }
}

/** Paints the hill below a distant building. */
function paintMound(brush: Brush, { x, y, size }: Placed, range: Range): void {
  acrossSeam(brush, x, size, () => {
    const reach = size * 0.62;
    brush.beginPath();
    brush.moveTo(-reach, horizon + 20);
    // The summit is 6 above the foot of the building, so the building stands slightly sunk into
    // the mound.
    brush.bezierCurveTo(-reach * 0.6, y + 2, -reach * 0.45, y - 6, 0, y - 6);
    brush.bezierCurveTo(reach * 0.45, y - 6, reach * 0.6, y + 2, reach, horizon + 20);
    brush.fillStyle = down(brush, y - 6, horizon + 10, range.colour, fade(range.haze, 0.9));
    brush.fill();
  });
}

function place(brush: Brush, { kind, x, y, size }: Placed, colours: BuildingColours): void {
  // The building uses the random numbers from acrossSeam, which depend only on x. Moving it
  // sideways can change its details, but nothing painted later in the plane.
  acrossSeam(brush, x, size, random => paintBuilding[kind](brush, random, y, size, colours));
}

function paintGrove(brush: Brush, random: Random, grove: Grove, y: number): void {
  // Each tree gets its own slot, which avoids large gaps. With 10 trees, a slot is 134 wide and
  // tree 3 stands between 415.4 and 522.6.
  const trees = Array.from({ length: grove.count }, (_, i) => ({
    x: ((i + between(random, 0.1, 0.9)) / grove.count) * mapWidth,
    y: y + between(random, -10, 10),
    size: between(random, ...grove.size),
  }));
  for (const tree of trees.sort((a, b) => a.y - b.y)) {
    // This `random` deliberately hides the outer one. With the outer one, the two halves of a tree
    // at the map's edge would differ.
    acrossSeam(brush, tree.x, tree.size * 0.8, random => {
      groundShadow(brush, tree.y, tree.size);
      paintTree[grove.kind](brush, random, tree.y, tree.size, grove);
    });
  }
}
