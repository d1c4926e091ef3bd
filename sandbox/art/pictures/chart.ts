import { type Brush, darker, fade, glow, lighter, mix, newBrush } from '../paint';
import { between, hashOf, randomOf } from '../random';
import { type BuildingKind, paintBuilding } from '../scenery/buildings';
import { moodOf } from '../scenery/moods';
import { paintOne, type Range } from '../scenery/mountains';
import { paintTree } from '../scenery/trees';

const chartTile = 512;
const step = 64;

/**
 * A square of a hand-drawn map. Whatever stands on it follows from its place on the whole map alone, and each
 * square also draws what reaches in from its neighbours, so squares join whichever is drawn first.
 */
export function chart(chapter: string, row: number, column: number): Brush {
  const brush = newBrush(chartTile, chartTile);
  const mood = moodOf(chapter);
  const ground = mix(mood.ground.verge, '#d9c79a', 0.42);
  const mountain: Omit<Range, 'base' | 'height'> = {
    shape: 'peaks',
    count: 1,
    colour: mood.hills[0]!.colour,
    lit: mood.hills[0]!.lit ?? lighter(mood.hills[0]!.colour, 0.4),
    cap: mood.hills[0]!.cap,
    haze: ground,
  };
  const [left, top] = [column * chartTile, row * chartTile];
  brush.translate(-left, -top);
  brush.fillStyle = ground;
  brush.fillRect(left, top, chartTile, chartTile);
  const reach = 3;
  const cells: { x: number; y: number; seed: string }[] = [];
  for (let rank = top / step - reach; rank < (top + chartTile) / step + reach; rank++)
    for (let along = left / step - reach; along < (left + chartTile) / step + reach; along++) {
      const seed = `${chapter} ${rank} ${along}`;
      const random = randomOf(seed);
      cells.push({ x: (along + random()) * step, y: (rank + random()) * step, seed });
    }
  for (const { x, y, seed } of cells) {
    const tone = hashOf(`${seed} tone`) % 3;
    glow(brush, x, y, 190, fade([lighter(ground, 0.3), darker(ground, 0.3), mood.mist][tone]!, 0.16), 1.3);
  }
  paintRiver(brush, chapter, left, top, mood.water?.colour ?? '#5f9fb8', ground);
  for (const { x, y, seed } of cells.sort((a, b) => a.y - b.y)) {
    const random = randomOf(`${seed} thing`);
    const choice = random();
    if (Math.abs(y - riverAt(chapter, x)) < 60) continue;
    if (x < left - 160 || x > left + chartTile + 160 || y < top - 10 || y > top + chartTile + 130) continue;
    brush.save();
    brush.translate(x, 0);
    if (choice < 0.3) {
      const height = between(random, 60, 120);
      paintOne(brush, random, { ...mountain, base: y, height }, height * between(random, 0.6, 0.95));
    } else if (choice < 0.62)
      paintTree[mood.wood.kind](brush, random, y, between(random, 40, 74), mood.trees);
    else if (choice < 0.65) {
      const kinds: BuildingKind[] = ['pagoda', 'pavilion', 'tower', 'gate'];
      paintBuilding[kinds[Math.floor(random() * 4)]!](
        brush,
        random,
        y,
        between(random, 70, 100),
        mood.buildings,
      );
    }
    brush.restore();
  }
  return brush;
}

function riverAt(chapter: string, x: number): number {
  const turn = hashOf(chapter) % 100;
  return 620 + Math.sin(x / 310 + turn) * 170 + Math.sin(x / 127 + turn * 3) * 46;
}

function paintRiver(
  brush: Brush,
  chapter: string,
  left: number,
  top: number,
  water: string,
  ground: string,
): void {
  for (const [width, colour] of [
    [78, mix(ground, '#fff3d0', 0.4)],
    [62, mix(water, '#1f3a5a', 0.25)],
    [50, water],
    [8, lighter(water, 0.35)],
  ] as const) {
    brush.strokeStyle = colour;
    brush.lineWidth = width;
    for (const turns of [0, 1150]) {
      if (top > 1000 + turns || top + chartTile < 300 + turns) continue;
      brush.beginPath();
      for (let x = left - 96; x <= left + chartTile + 96; x += 16)
        brush.lineTo(x, riverAt(chapter, x) + turns);
      brush.stroke();
    }
  }
}
