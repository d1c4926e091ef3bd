/*
 * Draws the chapter maps from above: ground, river, mountains, trees and buildings, either as
 * single tiles or as one large picture. `land` does the work for both in coordinates of the whole
 * map. It derives everything from the chapter and the grid cell, never from the tile, which is why
 * separately drawn tiles fit together. `chapterMap` adds the path on top of such a land, and
 * `chapterSign` draws the marker separately.
 */
import { CHAPTER_PLACES, MAP, SIGN_MIDDLE } from '#features/dungeons/mainStage/chapterPlaces';
import { chapters } from '../../content/stages';
import { type Brush, darker, disc, fade, glow, lighter, mix, newBrush, type Point } from '../paint';
import { between, hashOf, randomOf } from '../random';
import { type BuildingKind, paintBuilding } from '../scenery/buildings';
import { moodOf } from '../scenery/moods';
import { paintOne, type Range } from '../scenery/mountains';
import { paintTree } from '../scenery/trees';

const chartTile = 512;
const step = 64;

/**
 * Returns a tile of a chapter's hand-drawn map. No border is visible between tiles: objects have fixed positions on the
 * whole map, and a tile also contains the parts of objects that extend into it from neighbouring tiles.
 */
export function chart(chapter: string, row: number, column: number): Brush {
  return land(chapter, column * chartTile, row * chartTile, chartTile, chartTile);
}

/** Returns the map that shows all chapters, and the path from each chapter to the next. */
export function chapterMap(): Brush {
  // Uses as many places as there are chapters, and moves each point from the corner of the sign to
  // its middle, so that the path runs through the signs.
  const stops = CHAPTER_PLACES.slice(0, chapters.length).map(
    ({ x, y }): Point => [x + SIGN_MIDDLE.x, y + SIGN_MIDDLE.y + MAP.top],
  );
  const brush = land('bamboo', 0, 0, MAP.width, MAP.height);
  brush.lineCap = brush.lineJoin = 'round';
  // The same path three times, from wide to narrow: a dark border, the light surface and red
  // dashes. An empty dash list is needed for the solid lines.
  for (const [width, colour, dashes] of [
    [30, '#3a2a1466', []],
    [22, '#ecd8ae', []],
    [5, '#a8432f', [12, 16]],
  ] as const) {
    brush.lineWidth = width;
    brush.strokeStyle = colour;
    brush.setLineDash([...dashes]);
    brush.beginPath();
    for (const [index, [x, y]] of stops.entries()) {
      // The first stop has no predecessor and uses itself, so its curve has no length and just
      // starts the path.
      const [fromX, fromY] = stops[index - 1] ?? [x, y];
      // The sections of the path bend to the left and to the right in turn.
      const bend = index % 2 ? 0.22 : -0.22;
      // The control point is the middle of the section, moved at a right angle to it by 22% of its
      // length. From (0, 0) to (100, 0) an odd index gives (50, −22) and an even one (50, 22).
      const [bendX, bendY] = [(fromX + x) / 2 + (y - fromY) * bend, (fromY + y) / 2 - (x - fromX) * bend];
      brush.quadraticCurveTo(bendX, bendY, x, y);
    }
    brush.stroke();
  }
  return brush;
}

/** Returns the picture that marks a chapter on the map: a pavilion on a hill. */
export function chapterSign(): Brush {
  const brush = newBrush(156, 128);
  glow(brush, 78, 70, 78, '#fff0c0aa', 1.2);
  for (const [y, colour] of [
    [104, '#4b3216'],
    [98, '#d9bd80'],
  ] as const) {
    disc(brush, 78, y, 62, 20);
    brush.fillStyle = colour;
    brush.fill();
  }
  brush.translate(78, 0);
  paintBuilding.pavilion(brush, randomOf('chapter'), 102, 96, moodOf('city').buildings);
  return brush;
}

/**
 * `left` and `top` are positions on the whole map and must be multiples of `step`. Otherwise
 * `rank` and `along` would be fractions, and neighbouring tiles would get different seeds for the
 * same area.
 */
function land(chapter: string, left: number, top: number, width: number, height: number): Brush {
  const brush = newBrush(width, height);
  const mood = moodOf(chapter);
  const ground = mix(mood.ground.verge, '#d9c79a', 0.42);
  const mountain: Omit<Range, 'base' | 'height'> = {
    shape: 'peaks',
    count: 1,
    colour: mood.hills[0].colour,
    lit: mood.hills[0].lit ?? lighter(mood.hills[0].colour, 0.4),
    cap: mood.hills[0].cap,
    haze: ground,
  };
  // From here on, all drawing uses coordinates of the whole map.
  brush.translate(-left, -top);
  brush.fillStyle = ground;
  brush.fillRect(left, top, width, height);
  // Cells around the tile that are also included. Three cells are 192 pixels, just more than the
  // radius of 190 of the glows below, so no glow that reaches into the tile is missing.
  const reach = 3;
  const cells: { x: number; y: number; seed: string }[] = [];
  for (let rank = top / step - reach; rank < (top + height) / step + reach; rank++)
    for (let along = left / step - reach; along < (left + width) / step + reach; along++) {
      const seed = `${chapter} ${rank} ${along}`;
      const random = randomOf(seed);
      // The two calls of `random` must stay in this order, since x takes the first number and y
      // the second. The offset is less than one cell.
      cells.push({ x: (along + random()) * step, y: (rank + random()) * step, seed });
    }
  for (const { x, y, seed } of cells) {
    const tone = hashOf(`${seed} tone`) % 3;
    glow(brush, x, y, 190, fade([lighter(ground, 0.3), darker(ground, 0.3), mood.mist][tone], 0.16), 1.3);
  }
  paintRiver(brush, chapter, left, top, mood.water?.colour ?? '#5f9fb8', ground);
  // Sorted from top to bottom, so that objects further down cover those behind them. The river is
  // already painted and lies under all of them.
  for (const { x, y, seed } of cells.sort((a, b) => a.y - b.y)) {
    const random = randomOf(`${seed} thing`);
    const choice = random();
    // Keeps the bank free: its widest stroke reaches 39 pixels from the middle, so at least 21
    // pixels remain to the foot of an object.
    if (Math.abs(y - riverAt(chapter, x)) < 60) continue;
    // Skips objects that can't be seen in the tile. They rise from their foot at `y`, and a
    // mountain is up to 120 high, so the limit below the tile is 130 but only 10 above it.
    if (x < left - 160 || x > left + width + 160 || y < top - 10 || y > top + height + 130) continue;
    brush.save();
    brush.translate(x, 0);
    // About 30% of the cells get a mountain, 32% a tree and 3% a building; the rest stay empty.
    if (choice < 0.3) {
      const peak = between(random, 60, 120);
      paintOne(brush, random, { ...mountain, base: y, height: peak }, peak * between(random, 0.6, 0.95));
    } else if (choice < 0.62)
      paintTree[mood.wood.kind](brush, random, y, between(random, 40, 74), mood.trees);
    else if (choice < 0.65) {
      const kinds: BuildingKind[] = ['pagoda', 'pavilion', 'tower', 'gate'];
      paintBuilding[kinds[Math.floor(random() * 4)]](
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

/**
 * Returns the y position of the river at `x` on the whole map. The chapter only shifts the waves.
 * The result stays between 620 − 216 = 404 and 620 + 216 = 836.
 */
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
      // Skips a course that lies completely above or below the picture. With its bank, the first
      // one covers at most y = 365 to 875, well within 300 to 1000.
      if (top > 1000 + turns || top + brush.canvas.height < 300 + turns) continue;
      brush.beginPath();
      // The line starts and ends 96 pixels outside the picture to hide its ends. Tiles start at
      // multiples of 16, so neighbours use the same points and their lines match at the border.
      for (let x = left - 96; x <= left + brush.canvas.width + 96; x += 16)
        brush.lineTo(x, riverAt(chapter, x) + turns);
      brush.stroke();
    }
  }
}
