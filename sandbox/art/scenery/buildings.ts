/*
 * Draws stylised buildings from simple shapes, stacked from the ground up or layered from back to
 * front. Each entry of `paintBuilding` works in fractions of `size` and shares helpers for
 * storeys, roofs, beams and spires. These helpers draw around x = 0, so a part elsewhere needs a
 * moved brush. Later shapes hide the joints of earlier ones, which makes the order of the calls
 * matter. Only `ruin` uses the random numbers.
 */
import { type Brush, disc, down, fade, glow, lighter, line, mix, outline } from '../paint';
import { between, type Random } from '../random';

export type BuildingKind = 'pagoda' | 'gate' | 'pavilion' | 'ruin' | 'lantern' | 'tower';

export interface BuildingColours {
  /**
   * Also the colour of posts, rails and window bars.
   */
  wall: string;
  roof: string;
  edge: string;
  /**
   * Also tints the glow around lit parts.
   */
  window: string;
}

/** Functions that draw a building. `size` is its height. The middle of its lower edge is at (0, y). */
export const paintBuilding: Record<
  BuildingKind,
  (brush: Brush, random: Random, y: number, size: number, colours: BuildingColours) => void
> = {
  pagoda: (brush, _random, y, size, colours) => {
    const tiers = 5;
    // The base starts here and is 0.05 sizes high, so it reaches 0.01 below the ground line.
    let bottom = y - size * 0.04;
    brush.fillStyle = colours.roof;
    brush.fillRect(-size * 0.2, bottom, size * 0.4, size * 0.05);
    for (let tier = 0; tier < tiers; tier++) {
      const width = size * (0.3 - tier * 0.038);
      const height = size * (0.125 - tier * 0.008);
      storey(brush, bottom, width, height, colours);
      roof(brush, bottom - height, width * 1.75, height * 0.85, colours);
      // Moves up by less than the roof's height of 0.85, so the next storey covers the roof's top
      // and no gap shows. The five tiers end at about 0.92 of `size`, which leaves 0.08 for the
      // spire. A sixth would end above 1 and turn the spire upside down, so change the number of
      // tiers and the factors together.
      bottom -= height + height * 0.62;
    }
    spire(brush, bottom, y - size, size * 0.012, colours.edge);
  },
  tower: (brush, _random, y, size, colours) => {
    let bottom = y;
    for (const [width, height] of [
      [0.34, 0.26],
      [0.27, 0.2],
      [0.2, 0.15],
    ] as const) {
      storey(brush, bottom, width * size, height * size, colours);
      roof(brush, bottom - height * size, width * size * 1.6, size * 0.1, colours);
      // The roof is 0.1 high but counts as 0.06, so the next storey overlaps it. The three storeys
      // end at 0.61 + 0.18 = 0.79 of `size`, and the spire fills the rest.
      bottom -= height * size + size * 0.06;
    }
    spire(brush, bottom, y - size, size * 0.012, colours.edge);
  },
  gate: (brush, _random, y, size, colours) => {
    // Four posts: the outer pair is lower and carries the side roofs, the inner pair carries the
    // main roof. They come first, so that beams and roofs cover their tops.
    for (const x of [-0.52, -0.3, 0.3, 0.52]) {
      const outer = Math.abs(x) > 0.4;
      const top = y - size * (outer ? 0.56 : 0.72);
      brush.fillStyle = line(
        brush,
        [size * x - 9, 0],
        [size * x + 9, 0],
        lighter(colours.wall, 0.16),
        colours.wall,
        mix(colours.wall, '#05060d', 0.4),
      );
      brush.fillRect(size * (x - 0.022), top, size * 0.044, y - top);
      brush.fillStyle = colours.roof;
      brush.fillRect(size * (x - 0.04), y - size * 0.06, size * 0.08, size * 0.06);
    }
    // The low beam crosses all four posts, the high one only the inner pair.
    beam(brush, -0.54 * size, 0.54 * size, y - size * 0.55, size * 0.045, colours);
    beam(brush, -0.33 * size, 0.33 * size, y - size * 0.72, size * 0.12, colours);
    brush.save();
    brush.translate(-0.42 * size, 0);
    roof(brush, y - size * 0.57, size * 0.36, size * 0.1, colours);
    // Translations add up: from -0.42 this moves to +0.42. The main roof needs the middle again,
    // hence the `restore` before it.
    brush.translate(0.84 * size, 0);
    roof(brush, y - size * 0.57, size * 0.36, size * 0.1, colours);
    brush.restore();
    roof(brush, y - size * 0.76, size * 0.86, size * 0.18, colours);
  },
  pavilion: (brush, _random, y, size, colours) => {
    brush.fillStyle = down(brush, y - size * 0.1, y, lighter(colours.wall, 0.12), colours.roof);
    brush.fillRect(-size * 0.52, y - size * 0.08, size * 1.04, size * 0.08);
    // The glow lies behind the posts and rails, which stand out dark against it.
    glow(brush, 0, y - size * 0.3, size * 0.42, fade(colours.window, 0.55), 1.3);
    for (const x of [-0.42, -0.2, 0.2, 0.42]) {
      brush.fillStyle = colours.wall;
      // The posts end at 0.06 above the ground, within the floor, whose top is at 0.08.
      brush.fillRect(size * (x - 0.016), y - size * 0.56, size * 0.032, size * 0.5);
    }
    brush.strokeStyle = colours.wall;
    brush.lineWidth = size * 0.014;
    for (const at of [0.13, 0.2]) {
      brush.beginPath();
      brush.moveTo(-size * 0.44, y - size * at);
      brush.lineTo(size * 0.44, y - size * at);
      brush.stroke();
    }
    roof(brush, y - size * 0.54, size * 1.3, size * 0.26, colours);
    // Starts at 0.76, below the top of the lower roof at 0.8, and so hides its ridge.
    roof(brush, y - size * 0.76, size * 0.62, size * 0.2, colours);
    spire(brush, y - size * 0.9, y - size, size * 0.016, colours.edge);
  },
  ruin: (brush, random, y, size, colours) => {
    for (let i = 0; i < 5; i++) {
      // The columns stand 0.24 sizes apart, from -0.48 to 0.48, each shifted by up to 8 pixels
      // whatever the size.
      const x = (i - 2) * size * 0.24 + between(random, -8, 8);
      const height = size * between(random, 0.25, 0.95);
      const width = size * 0.045;
      const top = y - height;
      // The uneven points at the top make the column look broken. The left corner is up to 0.05
      // sizes lower than the peak.
      outline(brush, [
        [x - width, y],
        [x - width, top + between(random, 0, 0.05) * size],
        [x - width * 0.3, top],
        [x + width * 0.4, top + size * 0.03],
        [x + width, top + size * 0.01],
        [x + width, y],
      ]);
      brush.fillStyle = line(
        brush,
        [x - width, 0],
        [x + width, 0],
        lighter(colours.wall, 0.25),
        colours.wall,
        mix(colours.wall, '#05060d', 0.45),
      );
      brush.fill();
      brush.fillStyle = fade('#05060d', 0.22);
      for (let ring = 1; ring < 6; ring++)
        if (ring * size * 0.16 < height) brush.fillRect(x - width, y - ring * size * 0.16, width * 2, 2);
      brush.fillStyle = colours.wall;
      brush.fillRect(x - width * 1.5, y - size * 0.04, width * 3, size * 0.04);
    }
  },
  lantern: (brush, _random, y, size, colours) => {
    brush.fillStyle = line(brush, [-4, 0], [4, 0], lighter(colours.wall, 0.2), colours.wall);
    brush.fillRect(-size * 0.025, y - size * 0.96, size * 0.05, size * 0.96);
    brush.fillRect(-size * 0.03, y - size * 0.95, size * 0.3, size * 0.035);
    // Centre and radius of the lamp, which hangs near the end of the arm that reaches to x = 0.27.
    const [x, at, reach] = [size * 0.23, y - size * 0.7, size * 0.13];
    glow(brush, x, at, size * 0.75, fade(colours.window, 0.5));
    brush.fillStyle = colours.wall;
    brush.fillRect(x - 1, at - size * 0.24, 2, size * 0.1);
    // This only sets the path. The `fill` below uses it once the gradient is assigned, so no other
    // path may begin in between.
    disc(brush, x, at, reach, reach * 1.15);
    brush.fillStyle = line(
      brush,
      [x - reach, 0],
      [x + reach, 0],
      mix(colours.window, '#c2331a', 0.6),
      lighter(colours.window, 0.5),
      mix(colours.window, '#c2331a', 0.75),
    );
    brush.fill();
    // Caps above and below hide the rounded ends of the lamp; the thin strip is a tassel.
    brush.fillStyle = colours.edge;
    brush.fillRect(x - reach * 0.5, at - reach * 1.25, reach, reach * 0.22);
    brush.fillRect(x - reach * 0.5, at + reach * 1.05, reach, reach * 0.22);
    brush.fillRect(x - 1, at + reach * 1.2, 2, reach * 0.9);
  },
};

/**
 * `bottom` is the lower edge, and the wall grows upwards from it.
 */
function storey(brush: Brush, bottom: number, width: number, height: number, colours: BuildingColours): void {
  brush.fillStyle = line(
    brush,
    [-width / 2, 0],
    [width / 2, 0],
    lighter(colours.wall, 0.1),
    colours.wall,
    mix(colours.wall, '#05060d', 0.35),
  );
  brush.fillRect(-width / 2, bottom - height, width, height);
  // The radius of 0.8 widths exceeds half the wall, so the light spills out at the sides.
  glow(brush, 0, bottom - height * 0.45, width * 0.8, fade(colours.window, 0.35));
  const windows = 3;
  for (let i = 0; i < windows; i++) {
    // Spreads the centres evenly: -0.3, 0 and 0.3 widths. With a window width of 0.18, the outer
    // ones end at 0.39, inside the wall's edge at 0.5.
    const x = ((i + 0.5) / windows - 0.5) * width * 0.9;
    brush.fillStyle = down(
      brush,
      bottom - height * 0.8,
      bottom,
      lighter(colours.window, 0.3),
      colours.window,
    );
    brush.beginPath();
    // The upper radii are half the window's width and form a round arch; the lower corners stay
    // square.
    brush.roundRect(x - width * 0.09, bottom - height * 0.74, width * 0.18, height * 0.6, [
      width * 0.09,
      width * 0.09,
      0,
      0,
    ]);
    brush.fill();
    brush.fillStyle = colours.wall;
    brush.fillRect(x - width * 0.008, bottom - height * 0.74, width * 0.016, height * 0.6);
  }
}

/** Draws a roof with raised corners. `y` is its lower edge. */
function roof(brush: Brush, y: number, width: number, height: number, colours: BuildingColours): void {
  const half = width / 2;
  // The roof's shadow on the wall below, so the storey has to be drawn before its roof.
  brush.fillStyle = fade('#05060d', 0.35);
  brush.fillRect(-half * 0.62, y, half * 1.24, height * 0.22);
  brush.beginPath();
  brush.moveTo(-half * 0.42, y - height);
  // The corners lie 0.3 heights above `y`, while the middle of the eaves sags 0.1 below it. With a
  // height of 100, that is 30 up and 10 down.
  brush.quadraticCurveTo(-half * 0.56, y - height * 0.12, -half, y - height * 0.3);
  brush.quadraticCurveTo(-half * 0.62, y + height * 0.16, 0, y + height * 0.1);
  brush.quadraticCurveTo(half * 0.62, y + height * 0.16, half, y - height * 0.3);
  brush.quadraticCurveTo(half * 0.56, y - height * 0.12, half * 0.42, y - height);
  brush.closePath();
  brush.fillStyle = down(
    brush,
    y - height,
    y,
    lighter(colours.roof, 0.2),
    colours.roof,
    mix(colours.roof, '#05060d', 0.3),
  );
  brush.fill();
  brush.save();
  // The tile lines run on to 0.2 heights below `y`, past the eaves, and the clip cuts them off. It
  // must be gone before the trim, or half of that line would be lost.
  brush.clip();
  brush.strokeStyle = fade('#05060d', 0.2);
  brush.lineWidth = Math.max(1, height * 0.03);
  for (let i = -7; i <= 7; i++) {
    brush.beginPath();
    // The lines fan out from the narrow ridge to the eaves: with `half` 100, the last one runs
    // from x = 42 to x = 100.
    brush.moveTo((i / 7) * half * 0.42, y - height);
    brush.quadraticCurveTo((i / 7) * half * 0.55, y - height * 0.3, (i / 7) * half, y + height * 0.2);
    brush.stroke();
  }
  brush.restore();
  brush.strokeStyle = colours.edge;
  brush.lineWidth = Math.max(1.2, height * 0.07);
  brush.beginPath();
  brush.moveTo(-half, y - height * 0.3);
  brush.quadraticCurveTo(-half * 0.62, y + height * 0.16, 0, y + height * 0.1);
  brush.quadraticCurveTo(half * 0.62, y + height * 0.16, half, y - height * 0.3);
  // Starts a second part of the same path, so that eaves and ridge are stroked together without a
  // line between them.
  brush.moveTo(-half * 0.46, y - height);
  brush.lineTo(half * 0.46, y - height);
  brush.stroke();
}

function beam(
  brush: Brush,
  from: number,
  to: number,
  y: number,
  height: number,
  colours: BuildingColours,
): void {
  // Here `y` is the upper edge, unlike in `storey` and `roof`.
  brush.fillStyle = down(brush, y, y + height, lighter(colours.wall, 0.2), colours.wall);
  brush.fillRect(from, y, to - from, height);
  brush.fillStyle = colours.edge;
  // At least one pixel, so that the trim stays visible on small buildings.
  brush.fillRect(from, y, to - from, Math.max(1, height * 0.09));
  brush.fillRect(from, y + height * 0.9, to - from, Math.max(1, height * 0.09));
}

/**
 * `from` is the foot and `to` the tip, and `width` is half the width of the foot.
 */
function spire(brush: Brush, from: number, to: number, width: number, colour: string): void {
  outline(brush, [
    [-width, from],
    [0, to],
    [width, from],
  ]);
  brush.fillStyle = colour;
  brush.fill();
  for (const share of [0.15, 0.4, 0.6]) {
    // The discs shrink towards the tip, from about 2.2 to 1.7 times `width` in horizontal radius.
    disc(brush, 0, from + (to - from) * share, width * 2.4 * (1 - share * 0.5), width * 1.2);
    brush.fill();
  }
}
