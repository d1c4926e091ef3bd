/*
 * Paints trees, and smaller things such as grass, stones and shadows, from simple filled shapes.
 * Trees are drawn around x = 0, so callers must move the brush first. Their wood comes from limb,
 * which fills a tapering outline, or from branch, which forks recursively and collects the places
 * for leaves. foliage then covers such places with layers of small ellipses. Sizes are shares of
 * the tree's height, and larger trees get more detail.
 */
import { type Brush, disc, down, fade, glow, line, mix, type Point } from '../paint';
import { between, pick, type Random } from '../random';

export type TreeKind = 'pine' | 'fir' | 'bamboo' | 'blossom' | 'bare';

export interface TreeColours {
  wood: string;
  /** Colours of the leaves, from the dark underside to the bright top. */
  leaves?: readonly [dark: string, middle: string, lit: string];
  /**
   * Bamboo and bare trees ignore this colour.
   */
  snow?: string;
}

/**
 * Without leaf colours, all three shades are the colour of the wood.
 */
const leavesOf = ({ leaves, wood }: TreeColours) => leaves ?? ([wood, wood, wood] as const);

/** Functions that draw a tree. `size` is its height. The middle of its lower edge is at (0, y). */
export const paintTree: Record<
  TreeKind,
  (brush: Brush, random: Random, y: number, size: number, colours: TreeColours) => void
> = {
  pine: (brush, random, y, size, colours) => {
    const lean = between(random, -0.22, 0.22) * size;
    // Maps a share of the trunk, from 0 at the ground to 1 at the tip, to a point. The power makes
    // the trunk lean more towards the top, and the sine adds a slight wave. Branches use the same
    // function, so they stay attached to the trunk.
    const trunk = (share: number): Point => [
      lean * share ** 1.6 + Math.sin(share * 7) * size * 0.025,
      y - size * 0.86 * share,
    ];
    limb(brush, trunk, size * 0.036, colours.wood);
    const pads = 7;
    for (let i = 0; i < pads; i++) {
      // Branches start at 42% of the trunk and alternate between left and right. The last one, at
      // about 92%, has no side and forms the crown.
      const share = 0.42 + (i / pads) * 0.58;
      const [x, at] = trunk(share);
      const side = i === pads - 1 ? 0 : i % 2 ? 1 : -1;
      const reach = size * between(random, 0.16, 0.3) * (1.25 - share * 0.6);
      const end: Point = [x + side * reach, at - size * 0.03];
      limb(
        brush,
        along => [x + (end[0] - x) * along, at + (end[1] - at) * along ** 2],
        size * 0.016,
        colours.wood,
      );
      foliage(
        brush,
        random,
        end[0],
        end[1],
        reach * 1.05 + size * 0.04,
        size * 0.052,
        colours,
        size > 160 ? 46 : 16,
      );
    }
  },
  fir: (brush, random, y, size, colours) => {
    const width = size * between(random, 0.19, 0.26);
    brush.fillStyle = colours.wood;
    brush.fillRect(-size * 0.02, y - size * 0.14, size * 0.04, size * 0.14);
    const tiers = 7;
    const [dark, middle, lit] = leavesOf(colours);
    for (let tier = 0; tier < tiers; tier++) {
      // Tiers are painted from bottom to top. Each is 0.22 of the height tall but only about 0.11
      // above the previous one, so it covers the upper half of that tier.
      const bottom = y - size * 0.08 - (size * 0.78 * tier) / tiers;
      const top = bottom - size * 0.22;
      const reach = width * (1 - tier / (tiers + 0.6));
      brush.beginPath();
      brush.moveTo(0, top);
      const teeth = 12;
      for (let i = 0; i <= teeth; i++) {
        const across = 1 - (2 * i) / teeth;
        // The lower edge hangs down in the middle, and every second point is lower still, which
        // gives the jagged fringe.
        const droop = (1 - Math.abs(across)) * 0.05 + (i % 2 ? 0.022 : 0);
        brush.lineTo(across * reach, bottom + size * (droop - 0.03));
      }
      brush.closePath();
      brush.fillStyle = line(brush, [-reach, top], [reach, bottom], lit, middle, dark);
      brush.fill();
      // Snow belongs to its tier and is painted before the next one, which then partly covers it.
      // It lies mostly on the left side.
      if (!colours.snow) continue;
      brush.beginPath();
      brush.moveTo(0, top);
      brush.quadraticCurveTo(-reach * 0.3, bottom - size * 0.1, -reach * 0.98, bottom - size * 0.03);
      brush.quadraticCurveTo(-reach * 0.4, bottom - size * 0.01, -reach * 0.1, bottom - size * 0.04);
      brush.quadraticCurveTo(reach * 0.2, bottom - size * 0.07, reach * 0.34, bottom - size * 0.09);
      brush.closePath();
      brush.fillStyle = colours.snow;
      brush.fill();
    }
  },
  bamboo: (brush, random, y, size, colours) => {
    const [dark, middle, lit] = leavesOf(colours);
    const width = size * 0.017 + 2;
    const lean = between(random, -0.09, 0.09) * size;
    const joints = Math.round(between(random, 9, 13));
    const place = (share: number): Point => [lean * share ** 2, y - size * share];
    for (let joint = 0; joint < joints; joint++) {
      // Each piece ends slightly before the next one starts, which leaves a visible gap at the
      // joint. With 10 joints, piece 4 runs from 0.4 to 0.4955 of the height.
      const [from, to] = [place(joint / joints), place((joint + 0.955) / joints)];
      const slim = width * (1 - (0.45 * joint) / joints);
      brush.fillStyle = line(brush, [from[0] - slim, 0], [from[0] + slim, 0], middle, lit, dark);
      brush.beginPath();
      brush.moveTo(from[0] - slim, from[1]);
      brush.lineTo(to[0] - slim * 0.9, to[1]);
      brush.lineTo(to[0] + slim * 0.9, to[1]);
      brush.lineTo(from[0] + slim, from[1]);
      brush.fill();
      // The lower part of the stem stays bare. With 10 joints, the first four pieces have no
      // leaves.
      if (joint < joints * 0.38) continue;
      for (let spray = 0; spray < 2; spray++) {
        const side = random() < 0.5 ? -1 : 1;
        const twig = size * between(random, 0.05, 0.13);
        const end: Point = [to[0] + side * twig, to[1] - twig * between(random, 0, 0.5)];
        brush.strokeStyle = middle;
        brush.lineWidth = Math.max(1, slim * 0.3);
        brush.beginPath();
        brush.moveTo(...to);
        brush.quadraticCurveTo(to[0] + side * twig * 0.6, to[1] - twig * 0.5, ...end);
        brush.stroke();
        for (let i = 0; i < 7; i++) {
          const along = between(random, 0.45, 1.05);
          // A quarter turn points downwards because y grows downwards. Subtracting `side` tilts
          // the hanging leaves outwards, away from the stem.
          const angle = Math.PI / 2 - side * between(random, 0.1, 1.1);
          blade(
            brush,
            to[0] + (end[0] - to[0]) * along,
            to[1] + (end[1] - to[1]) * along,
            angle,
            size * between(random, 0.045, 0.085),
            pick(random, leavesOf(colours)),
          );
        }
      }
    }
  },
  blossom: (brush, random, y, size, colours) => {
    // Filled by branch with the position and reach of each cluster of blossom. At depth 4 there
    // are 42 clusters, at depth 3 there are 14.
    const tips: [x: number, y: number, size: number][] = [];
    branch(
      brush,
      random,
      [0, y],
      -Math.PI / 2 + between(random, -0.15, 0.15),
      size * 0.3,
      size * 0.052,
      size > 160 ? 4 : 3,
      colours.wood,
      tips,
    );
    // Lower clusters are painted first, so that the upper ones cover them.
    tips.sort((a, b) => b[1] - a[1]);
    for (const [x, at, reach] of tips)
      foliage(brush, random, x, at, reach * 1.25, reach * 0.62, colours, size > 160 ? 26 : 9);
    // Loose petals around the clusters. The vertical range extends further down than up, as if
    // they were falling.
    for (let i = 0; i < 26; i++) {
      const [x, at] = pick(random, tips);
      brush.fillStyle = fade(leavesOf(colours)[2], 0.8);
      disc(
        brush,
        x + between(random, -0.14, 0.14) * size,
        at + between(random, -0.1, 0.3) * size,
        size * 0.006 + 0.6,
        size * 0.004 + 0.5,
      );
      brush.fill();
    }
  },
  bare: (brush, random, y, size, colours) => {
    // Branches one level deeper than the largest blossom tree. The collected tips are not needed,
    // so they go into an array that is dropped.
    branch(
      brush,
      random,
      [0, y],
      -Math.PI / 2 + between(random, -0.2, 0.2),
      size * 0.33,
      size * 0.06,
      5,
      colours.wood,
      [],
    );
  },
};

function limb(brush: Brush, place: (share: number) => Point, width: number, colour: string): void {
  const steps = 12;
  brush.beginPath();
  // Walks up the left side with 13 points and back down the right side with 13 more, which gives a
  // closed outline. `width` is half the thickness at the start and shrinks to a quarter at the
  // end.
  for (let i = 0; i <= steps * 2 + 1; i++) {
    const back = i > steps;
    const share = (back ? steps * 2 + 1 - i : i) / steps;
    const [x, y] = place(share);
    brush.lineTo(x + (back ? 1 : -1) * width * (1 - share * 0.75), y);
  }
  brush.closePath();
  brush.fillStyle = line(brush, [-width * 2, 0], [width * 2, 0], mix(colour, '#ffffff', 0.14), colour);
  brush.fill();
}

function branch(
  brush: Brush,
  random: Random,
  from: Point,
  angle: number,
  length: number,
  width: number,
  depth: number,
  colour: string,
  tips: [number, number, number][],
): void {
  const to: Point = [from[0] + Math.cos(angle) * length, from[1] + Math.sin(angle) * length];
  const bend = between(random, -0.18, 0.18) * length;
  brush.strokeStyle = colour;
  brush.lineCap = 'round';
  brush.lineWidth = width;
  brush.beginPath();
  brush.moveTo(...from);
  brush.quadraticCurveTo((from[0] + to[0]) / 2 + bend, (from[1] + to[1]) / 2, ...to);
  brush.stroke();
  // Clusters sit on the last three levels, including forks that continue, so that the crown is
  // filled inside as well.
  if (depth <= 2) tips.push([to[0], to[1], length * 1.1]);
  if (depth === 0) return;
  const arms = depth > 3 ? 3 : 2;
  for (let arm = 0; arm < arms; arm++) {
    // Spreads the arms evenly around the current direction: two arms get the factors -0.5 and 0.5,
    // three get -1, 0 and 1. The second random number keeps the middle arm from going straight on.
    const turn = (arm - (arms - 1) / 2) * between(random, 0.5, 0.95) + between(random, -0.2, 0.2);
    const next = angle + turn;
    // The angle is pulled 8% towards straight up. A horizontal branch to the right, with angle 0,
    // becomes about -0.13 and so rises slightly.
    branch(
      brush,
      random,
      to,
      next * 0.92 - 0.08 * (Math.PI / 2),
      length * between(random, 0.62, 0.82),
      width * 0.62,
      depth - 1,
      colour,
      tips,
    );
  }
}

/** Paints the leaves of a tree: large and dark at the bottom, smaller and brighter at the top. */
function foliage(
  brush: Brush,
  random: Random,
  x: number,
  y: number,
  reach: number,
  height: number,
  colours: TreeColours,
  count: number,
): void {
  const leaf = height * 0.3 + reach * 0.04;
  leavesOf(colours).forEach((colour, layer) => {
    const spread = 1 - layer * 0.13;
    const small = [1, 0.62, 0.4][layer];
    brush.fillStyle = colour;
    brush.beginPath();
    // Brighter layers have more but smaller leaves, shifted up and to the left. A count of 16
    // gives 16, 28 and 39 leaves.
    for (let i = 0; i < count * (1 + layer * 0.7); i++) {
      const angle = random() * Math.PI * 2;
      // The square root spreads leaves evenly over the area. Without it, they would crowd in the
      // middle.
      const out = Math.sqrt(random()) * spread;
      const size = leaf * small * between(random, 0.6, 1.2);
      const px = x - layer * reach * 0.06 + Math.cos(angle) * reach * out;
      const py = y - layer * height * 0.36 + Math.sin(angle) * height * out * (1 - layer * 0.16);
      // Starts at the first point of the ellipse, so that no line connects it to the previous
      // leaf. The whole layer is then a single path that is filled once.
      brush.moveTo(px + size, py);
      brush.ellipse(px, py, size, size * 0.6, 0, 0, Math.PI * 2);
    }
    brush.fill();
  });
  if (!colours.snow) return;
  brush.fillStyle = colours.snow;
  brush.beginPath();
  for (let i = 0; i < 14; i++) {
    // Snow follows an arch: its patches are highest in the middle and become lower and smaller
    // towards the sides.
    const across = between(random, -0.85, 0.75);
    const size = leaf * between(random, 0.7, 1.3) * (1 - Math.abs(across) * 0.4);
    brush.moveTo(x + across * reach + size, y);
    brush.ellipse(
      x + across * reach,
      y - height * (1.05 - across ** 2 * 0.6),
      size * 1.4,
      size * 0.5,
      0,
      0,
      Math.PI * 2,
    );
  }
  brush.fill();
}

/** Paints the branch of a pine that extends into the picture from the side. */
export function paintBough(brush: Brush, random: Random, length: number, colours: TreeColours): void {
  // The branch grows to the left from the origin, so callers place its thick end at the side of
  // the picture.
  const place = (share: number): Point => [
    -length * share,
    Math.sin(share * 2.6) * length * 0.16 + share * length * 0.1,
  ];
  limb(brush, place, length * 0.035, colours.wood);
  for (let i = 0; i < 8; i++) {
    const [x, y] = place(0.12 + (i / 8) * 0.9);
    // Twigs alternate between rising by 5% of the length and hanging down by 10%.
    const drop = (i % 2 ? 0.1 : -0.05) * length;
    limb(brush, along => [x - along * length * 0.06, y + drop * along], length * 0.011, colours.wood);
    foliage(
      brush,
      random,
      x - length * 0.06,
      y + drop,
      length * between(random, 0.13, 0.2),
      length * 0.034,
      colours,
      50,
    );
  }
}

/** Paints a slim leaf. */
export function blade(
  brush: Brush,
  x: number,
  y: number,
  angle: number,
  length: number,
  colour: string,
  width = 0.13,
): void {
  const [cos, sin] = [Math.cos(angle) * length, Math.sin(angle) * length];
  brush.beginPath();
  brush.moveTo(x, y);
  // Two curves meet at the tip and bulge to opposite sides. `width` is a share of the length: a
  // leaf of length 100 with 0.13 is about 13 across at its widest.
  brush.quadraticCurveTo(x + cos * 0.4 - sin * width, y + sin * 0.4 + cos * width, x + cos, y + sin);
  brush.quadraticCurveTo(x + cos * 0.4 + sin * width, y + sin * 0.4 - cos * width, x, y);
  brush.fillStyle = colour;
  brush.fill();
}

export function groundShadow(brush: Brush, y: number, size: number): void {
  // Must be painted before the object that stands on it, since it would otherwise darken its foot.
  glow(brush, 0, y, size * 0.3, '#05080f88', 6);
}

export function grassTuft(
  brush: Brush,
  random: Random,
  x: number,
  y: number,
  size: number,
  colours: readonly string[],
): void {
  for (let i = 0; i < 7; i++) {
    // The blades point upwards and lean up to 0.7 radians, about 40 degrees, to either side.
    blade(
      brush,
      x + between(random, -0.3, 0.3) * size,
      y,
      -Math.PI / 2 + between(random, -0.7, 0.7),
      size * between(random, 0.5, 1),
      pick(random, colours),
      0.09,
    );
  }
}

export function stone(
  brush: Brush,
  random: Random,
  x: number,
  y: number,
  size: number,
  colour: string,
  lit: string,
): void {
  // `size` is half the width of the stone, and the height is always less than that, so stones look
  // flat. The lower edge is a straight line at y.
  const height = size * between(random, 0.45, 0.75);
  glow(brush, x, y, size * 1.3, '#05080f77', 3.4);
  brush.beginPath();
  brush.moveTo(x - size, y);
  brush.bezierCurveTo(x - size * 0.95, y - height * 0.8, x - size * 0.5, y - height * 1.1, x, y - height);
  brush.bezierCurveTo(x + size * 0.6, y - height * 0.95, x + size * 0.98, y - height * 0.5, x + size, y);
  brush.closePath();
  brush.fillStyle = down(brush, y - height, y, lit, colour, mix(colour, '#05060d', 0.35));
  brush.fill();
}
