/*
 * Holds the looks of the side-view maps as plain data and picks one of them for a map name.
 * Nothing is painted here: the chosen entry is handed to the painting code, which reads its
 * colours, counts and positions. The types tie each part of a look to the module that paints it,
 * so a ground goes to the ground painter and a grove combines tree colours with a number and a
 * size range. The names in the table are more than labels, because the lookup compares them with
 * the map name, and their order decides between several matches.
 */
import type { Stops } from '../paint';
import { hashOf } from '../random';
import type { BuildingColours, BuildingKind } from './buildings';
import type { Ground } from './ground';
import type { Range } from './mountains';
import type { Clouds, Light } from './sky';
import type { TreeColours, TreeKind } from './trees';

/**
 * One building at a fixed place. Unlike the trees of a grove, which are described by a count and a
 * size range, buildings are listed one by one, so a mood controls exactly what stands where.
 */
export interface Placed {
  /**
   * Selects the shape. The colours don't depend on it: they come from the mood's `buildings`, so a
   * gate and a lantern in the same mood share one palette.
   */
  kind: BuildingKind;
  /**
   * Position along the map. The table uses values from 180 to 1180. The same x in `distant` and
   * `beside` doesn't keep two buildings in line, because the hills move more slowly than the road
   * when the camera moves.
   */
  x: number;
  /**
   * The table uses 965 to 1005 for distant buildings and 1050 to 1066 for those beside the road.
   * Both ranges lie above the road, which begins at 1100, and the larger values belong to the
   * nearer buildings.
   */
  y: number;
  /**
   * Size on the picture, with the distance already included. A pavilion, for example, has 120 to
   * 140 among the distant buildings and 260 to 330 beside the road. Moving an entry from one list
   * to the other therefore needs a new size too.
   */
  size: number;
}

/**
 * A group of trees of one kind. The colours are inherited, so they stand directly beside the count
 * and the size. Mind the two meanings of `wood`: in a mood it is the whole grove on the hills, but
 * inside a grove it is a single colour. The bare trees of `desert` and `lava` have no `leaves`,
 * and the groves of `snow` add a colour for snow.
 */
export interface Grove extends TreeColours {
  /**
   * Selects the shape of the trees and leaves the colours open. The kind `blossom` serves for pink
   * trees in `cherry`, for orange ones in `autumn` and for green ones along the road in `lake`.
   */
  kind: TreeKind;
  /**
   * Number of trees. On the hills it ranges from 6 in `desert` to 46 in `snow`. Along the road it
   * is 5 or less, except for 10 firs in `snow` and 26 bamboos, where the trees are meant to stand
   * closely.
   */
  count: number;
  /**
   * Limits for the size of a tree, with the smaller number first. As with buildings, the distance
   * is included: the firs of `snow` have 60 to 130 on the hills and 180 to 380 along the road. The
   * upper limit also depends on the kind, since bamboo stops at 410 to fit into the picture while
   * the trees of `autumn` go up to 420.
   */
  size: readonly [low: number, high: number];
}

/**
 * Colours and level of a lake. In the table, `lake` is the one mood that has it, so a change to
 * this type affects a single entry there.
 */
export interface Water {
  /**
   * Level of the lake in map coordinates. It has to suit the mountains and buildings of the same
   * mood: `lake` uses 960 and gives its hills a base of 985, whereas the hills of the other moods
   * have bases from 1050 to 1070. Its distant buildings are higher up as well, at 965 and 975.
   */
  y: number;
  colour: string;
  /**
   * Darker than `colour` in the table: #2a3a70 beside #5c6ea8.
   */
  deep: string;
  /**
   * Bright tone on the water. In `lake` it is a pale orange close to the lowest colour of the sky,
   * so the water matches the light above the horizon.
   */
  light: string;
}

/**
 * Look of a map: colours, weather, buildings and plants. All positions are map coordinates. The road extends from y =
 * 1100 to 1330.
 */
export interface Mood {
  /**
   * Pairs of a position and a colour, from the top of the sky downwards. Positions start at 0 and
   * must increase. The last one in the table is between 0.82 and 0.84 rather than 1; in a canvas
   * gradient the last colour simply continues from there. The colours get lighter on the way down,
   * which puts the brightest part of the sky near the horizon.
   */
  sky: Stops;
  /**
   * Number of stars; a mood without stars omits it. This is independent of the light: `sunset` has
   * a sun and 130 stars, while `storm` has a moon and no stars.
   */
  stars?: number;
  /**
   * Sun or moon with its halo. The type allows a mood without it, although every entry in the
   * table has one, so code that reads it has to handle undefined. `reach` is far larger than
   * `radius`, for example 420 to 47 in `sunset`.
   */
  light?: Light;
  /**
   * Required, unlike the stars and the light. The clouds have a base colour and a lighter one for
   * `lit`. Their y is 560 to 620 in the table, except in `moon`, where 800 puts them lower than
   * the moon at 640. The weather comes mainly from count and size: `storm` has 22 clouds of size
   * 300, `bamboo` has 7 of size 200.
   */
  clouds: Clouds;
  /** Distant mountains, starting with the farthest. They don't scroll when the camera moves. */
  far: readonly Range[];
  /** Nearer mountains. They move more slowly than the road when the camera moves. */
  hills: readonly Range[];
  /**
   * A light tone that is close to the lowest colour of the sky, such as #ffd9b0 beside #ffd39a in
   * `sunset`. When the end of the sky gradient changes, this colour should be adapted, or the mist
   * no longer matches the horizon.
   */
  mist: string;
  /** Lake between the hills and the road. */
  water?: Water;
  /**
   * One palette for the distant buildings and for those beside the road, so a change here affects
   * both lists. The windows have a warm yellow or orange tone in every mood, even where the rest
   * of the palette is cold, as in `storm`.
   */
  buildings: BuildingColours;
  /** Buildings on the hills. */
  distant: readonly Placed[];
  /** Buildings beside the road. */
  beside: readonly Placed[];
  /** Trees on the hills. */
  wood: Grove;
  /** Trees along the road. */
  trees: Grove;
  /**
   * Surface and colours of the ground and the road. Some values depend on each other. `lake`,
   * `moon` and `city` have a built surface, for which the ground painter skips stones, so their
   * `stones: 1` merely satisfies the type. `snow` has no blades, so with 0.55 nearly half of the
   * spots beside the road stay empty. In `lava` the value 1 puts a stone on every spot, and it is
   * the one mood whose ground has cracks.
   */
  ground: Ground;
}

/**
 * The keys are searched for inside map names, so renaming one changes which maps use it. The order
 * counts as well: an earlier key wins if a name contains two of them. Adding, removing or moving
 * an entry can also give another look to maps whose names contain no key, because these are
 * assigned by position and by the number of entries. The key type is a plain string, so the
 * compiler doesn't notice a misspelt mood name.
 */
export const moods: Record<string, Mood> = {
  sunset: {
    sky: [
      [0, '#0d1730'],
      [0.36, '#1f3459'],
      [0.55, '#46638c'],
      [0.68, '#a9828c'],
      [0.76, '#eaa877'],
      [0.82, '#ffd39a'],
    ],
    stars: 130,
    light: { kind: 'sun', x: 505, y: 742, radius: 47, colour: '#ffeec2', halo: '#ffb066', reach: 420 },
    clouds: { y: 600, spread: 420, count: 11, size: 180, colour: '#5d5f86', lit: '#ffc08a' },
    far: [
      {
        shape: 'peaks',
        base: 1040,
        height: 330,
        count: 7,
        colour: '#75759b',
        haze: '#f0bd93',
        lit: '#c59c9c',
      },
    ],
    hills: [
      {
        shape: 'peaks',
        base: 1050,
        height: 300,
        count: 6,
        colour: '#454f7a',
        haze: '#c0979a',
        lit: '#8b7597',
      },
      { shape: 'hills', base: 1070, height: 130, count: 5, colour: '#2d3a5c', haze: '#74688a' },
    ],
    mist: '#ffd9b0',
    buildings: { wall: '#3d2b35', roof: '#27304a', edge: '#c79a55', window: '#ffb35c' },
    distant: [{ kind: 'pagoda', x: 660, y: 985, size: 250 }],
    beside: [
      { kind: 'gate', x: 1010, y: 1062, size: 330 },
      { kind: 'lantern', x: 330, y: 1066, size: 120 },
    ],
    wood: {
      kind: 'fir',
      wood: '#26304c',
      leaves: ['#26304c', '#2f3b5a', '#51557a'],
      count: 44,
      size: [50, 110],
    },
    trees: {
      kind: 'pine',
      wood: '#33262d',
      leaves: ['#16262f', '#2b463e', '#8f8a5a'],
      count: 4,
      size: [230, 400],
    },
    ground: {
      surface: 'earth',
      verge: '#4a5643',
      road: '#8f6f54',
      near: '#262c2f',
      light: '#ffd39a',
      stones: 0.12,
      blades: ['#34463a', '#566540', '#a38d51'],
      litter: ['#d9a05e', '#c2774a'],
    },
  },
  bamboo: {
    sky: [
      [0, '#050d18'],
      [0.4, '#0b2230'],
      [0.62, '#174149'],
      [0.76, '#3f7a72'],
      [0.84, '#86b79c'],
    ],
    stars: 170,
    light: { kind: 'moon', x: 250, y: 610, radius: 62, colour: '#eef6df', halo: '#8fd8b8', reach: 430 },
    clouds: { y: 560, spread: 300, count: 7, size: 200, colour: '#163640', lit: '#6fa999' },
    far: [
      {
        shape: 'pillars',
        base: 1040,
        height: 380,
        count: 11,
        colour: '#2c5a5c',
        haze: '#7fb39c',
        lit: '#4b7f76',
      },
    ],
    hills: [
      {
        shape: 'pillars',
        base: 1050,
        height: 300,
        count: 9,
        colour: '#17393f',
        haze: '#5b9384',
        lit: '#2d5d5a',
      },
      { shape: 'hills', base: 1070, height: 150, count: 4, colour: '#102c31', haze: '#34635a' },
    ],
    mist: '#a9dcc0',
    buildings: { wall: '#2a2f33', roof: '#16343a', edge: '#7fae8e', window: '#ffc46b' },
    distant: [{ kind: 'pavilion', x: 480, y: 990, size: 130 }],
    beside: [
      { kind: 'lantern', x: 520, y: 1066, size: 130 },
      { kind: 'lantern', x: 1160, y: 1066, size: 130 },
    ],
    wood: {
      kind: 'bamboo',
      wood: '#14363a',
      leaves: ['#14363a', '#1e4a48', '#3d7468'],
      count: 40,
      size: [170, 330],
    },
    trees: {
      kind: 'bamboo',
      wood: '#0f2a28',
      leaves: ['#0e2f2c', '#1d5645', '#7fbf7c'],
      count: 26,
      // Taller trees would be cut off at the top of the picture.
      size: [300, 410],
    },
    ground: {
      surface: 'earth',
      verge: '#1f4238',
      road: '#4b5f52',
      near: '#0e1f22',
      light: '#b8f0cf',
      stones: 0.2,
      blades: ['#16382f', '#2c5c45', '#6aa56b'],
      litter: ['#7fae6e', '#b9c977'],
    },
  },
  snow: {
    sky: [
      [0, '#16294d'],
      [0.36, '#2f5688'],
      [0.6, '#7ea9cf'],
      [0.76, '#cfe3ee'],
      [0.84, '#fbeee2'],
    ],
    light: { kind: 'sun', x: 190, y: 700, radius: 38, colour: '#fffaf0', halo: '#ffe9cf', reach: 380 },
    clouds: { y: 560, spread: 420, count: 10, size: 190, colour: '#9db8d4', lit: '#ffffff' },
    far: [
      {
        shape: 'peaks',
        base: 1040,
        height: 430,
        count: 6,
        colour: '#7d9dc2',
        haze: '#e4eff5',
        lit: '#b5cbe0',
        cap: '#ffffff',
      },
    ],
    hills: [
      {
        shape: 'peaks',
        base: 1050,
        height: 350,
        count: 5,
        colour: '#4f74a0',
        haze: '#cfe2ee',
        lit: '#86a7c8',
        cap: '#f4faff',
      },
      { shape: 'hills', base: 1070, height: 120, count: 5, colour: '#a9c6dd', haze: '#e3eff6' },
    ],
    mist: '#ffffff',
    buildings: { wall: '#5b3b3d', roof: '#dbe9f3', edge: '#ffffff', window: '#ffb45e' },
    distant: [{ kind: 'tower', x: 620, y: 990, size: 210 }],
    beside: [
      { kind: 'gate', x: 1040, y: 1062, size: 300 },
      { kind: 'lantern', x: 240, y: 1066, size: 120 },
    ],
    wood: {
      kind: 'fir',
      wood: '#4a6885',
      leaves: ['#54789a', '#6c90b0', '#9fbdd4'],
      snow: '#eef6fb',
      count: 46,
      size: [60, 130],
    },
    trees: {
      kind: 'fir',
      wood: '#3a3a45',
      leaves: ['#1f3d55', '#2e5670', '#4d7c92'],
      snow: '#f3f9fd',
      count: 10,
      size: [180, 380],
    },
    ground: {
      surface: 'snow',
      verge: '#dceaf4',
      road: '#b4cbe0',
      near: '#6f8fb2',
      light: '#ffffff',
      stones: 0.55,
      litter: ['#ffffff', '#eaf5ff'],
    },
  },
  desert: {
    sky: [
      [0, '#35295a'],
      [0.34, '#76497a'],
      [0.56, '#c8705f'],
      [0.72, '#f2a860'],
      [0.83, '#ffdd9e'],
    ],
    light: { kind: 'sun', x: 390, y: 790, radius: 84, colour: '#ffe3a6', halo: '#ff9a55', reach: 520 },
    clouds: { y: 580, spread: 300, count: 7, size: 220, colour: '#9a5a70', lit: '#ffbf7f' },
    far: [
      {
        shape: 'mesas',
        base: 1040,
        height: 240,
        count: 6,
        colour: '#b06a62',
        haze: '#ffcf94',
        lit: '#d98f70',
      },
    ],
    hills: [
      {
        shape: 'dunes',
        base: 1055,
        height: 210,
        count: 3,
        colour: '#c07c55',
        haze: '#eeb67c',
        lit: '#f2b473',
      },
      {
        shape: 'dunes',
        base: 1070,
        height: 120,
        count: 4,
        colour: '#8f5444',
        haze: '#c98d62',
        lit: '#d48f5c',
      },
    ],
    mist: '#ffe0ae',
    buildings: { wall: '#8a5a48', roof: '#6b3f3c', edge: '#e0a868', window: '#ffcf7a' },
    distant: [{ kind: 'ruin', x: 560, y: 1000, size: 190 }],
    beside: [
      { kind: 'ruin', x: 250, y: 1062, size: 330 },
      { kind: 'ruin', x: 960, y: 1058, size: 230 },
    ],
    wood: { kind: 'bare', wood: '#8f5444', count: 6, size: [40, 80] },
    trees: { kind: 'bare', wood: '#4d2b2c', count: 2, size: [170, 260] },
    ground: {
      surface: 'sand',
      verge: '#d79a5f',
      road: '#b97a4d',
      near: '#5c3530',
      light: '#ffdf9e',
      stones: 0.6,
      blades: ['#7a5a35', '#a98345', '#d9b566'],
    },
  },
  lake: {
    sky: [
      [0, '#101b3f'],
      [0.36, '#27407a'],
      [0.58, '#6a7fb8'],
      [0.72, '#d9a5b5'],
      [0.83, '#ffe2c4'],
    ],
    stars: 90,
    light: { kind: 'moon', x: 520, y: 640, radius: 54, colour: '#fff6e0', halo: '#ffd0b8', reach: 400 },
    clouds: { y: 600, spread: 380, count: 9, size: 200, colour: '#7079a8', lit: '#ffd3c4' },
    far: [{ shape: 'hills', base: 1000, height: 230, count: 4, colour: '#7c86b4', haze: '#f0c6bd' }],
    hills: [{ shape: 'hills', base: 985, height: 130, count: 5, colour: '#4d5a90', haze: '#a08fb0' }],
    mist: '#ffe4d4',
    water: { y: 960, colour: '#5c6ea8', deep: '#2a3a70', light: '#ffe6c8' },
    buildings: { wall: '#5a2f38', roof: '#2b3d66', edge: '#e5b66a', window: '#ffc873' },
    distant: [
      { kind: 'pagoda', x: 340, y: 965, size: 260 },
      { kind: 'pavilion', x: 880, y: 975, size: 120 },
    ],
    beside: [
      { kind: 'pavilion', x: 900, y: 1050, size: 330 },
      { kind: 'lantern', x: 180, y: 1050, size: 130 },
      { kind: 'lantern', x: 520, y: 1050, size: 130 },
    ],
    wood: {
      kind: 'blossom',
      wood: '#4d4a72',
      leaves: ['#5b5c92', '#7a76aa', '#b59cc0'],
      count: 14,
      size: [40, 70],
    },
    trees: {
      kind: 'blossom',
      wood: '#40293a',
      leaves: ['#1f4a55', '#3b7a72', '#a3c78b'],
      count: 2,
      size: [250, 340],
    },
    ground: {
      surface: 'planks',
      verge: '#7d5a4a',
      road: '#8a6250',
      near: '#2b2438',
      light: '#ffe0b8',
      stones: 1,
    },
  },
  lava: {
    sky: [
      [0, '#0c0710'],
      [0.4, '#21101c'],
      [0.62, '#4a1a1d'],
      [0.76, '#a33a1c'],
      [0.84, '#ff8a3c'],
    ],
    light: { kind: 'sun', x: 390, y: 610, radius: 74, colour: '#ff9a55', halo: '#ff5a22', reach: 520 },
    clouds: { y: 600, spread: 420, count: 12, size: 230, colour: '#1c1016', lit: '#8f3520' },
    far: [
      {
        shape: 'peaks',
        base: 1040,
        height: 360,
        count: 6,
        colour: '#3b1a20',
        haze: '#e0622a',
        lit: '#6b2a24',
        crack: '#ff8a35',
      },
    ],
    hills: [
      {
        shape: 'pillars',
        base: 1050,
        height: 420,
        count: 8,
        colour: '#24121a',
        haze: '#b5441f',
        lit: '#4a1f20',
      },
      { shape: 'hills', base: 1070, height: 110, count: 6, colour: '#1a0e16', haze: '#7a2c1a' },
    ],
    mist: '#ff9a4a',
    buildings: { wall: '#241419', roof: '#1a0f16', edge: '#a34a24', window: '#ff7a2e' },
    distant: [{ kind: 'tower', x: 560, y: 995, size: 230 }],
    beside: [
      { kind: 'ruin', x: 300, y: 1062, size: 300 },
      { kind: 'ruin', x: 1010, y: 1060, size: 380 },
    ],
    wood: { kind: 'bare', wood: '#1a0e16', count: 14, size: [50, 100] },
    trees: { kind: 'bare', wood: '#150b12', count: 3, size: [220, 340] },
    ground: {
      surface: 'rock',
      verge: '#3a1d20',
      road: '#4a2a2a',
      near: '#120a10',
      light: '#ff9a55',
      stones: 1,
      crack: '#ff6a1e',
      litter: ['#ffb05a', '#ff7a2e'],
    },
  },
  cherry: {
    sky: [
      [0, '#3a5f9e'],
      [0.36, '#6f9fd0'],
      [0.6, '#b5d3e8'],
      [0.76, '#ffe1e2'],
      [0.84, '#fff3e6'],
    ],
    light: { kind: 'sun', x: 560, y: 560, radius: 40, colour: '#fffbee', halo: '#ffeccc', reach: 380 },
    clouds: { y: 560, spread: 460, count: 11, size: 210, colour: '#b9cbe6', lit: '#ffffff' },
    far: [{ shape: 'hills', base: 1040, height: 300, count: 4, colour: '#93b3d0', haze: '#fbe5e6' }],
    hills: [
      { shape: 'hills', base: 1055, height: 230, count: 4, colour: '#7fae9e', haze: '#e8dcd8' },
      { shape: 'hills', base: 1070, height: 130, count: 5, colour: '#6a9c7c', haze: '#b9cfae' },
    ],
    mist: '#fff4f2',
    buildings: { wall: '#8a3f3c', roof: '#3d5a78', edge: '#f0c878', window: '#ffe2a0' },
    distant: [{ kind: 'pagoda', x: 590, y: 985, size: 220 }],
    beside: [{ kind: 'gate', x: 420, y: 1062, size: 310 }],
    wood: {
      kind: 'blossom',
      wood: '#7a5a6a',
      leaves: ['#d595ae', '#efb9c8', '#ffe3e8'],
      count: 26,
      size: [60, 120],
    },
    trees: {
      kind: 'blossom',
      wood: '#4f3336',
      leaves: ['#d98aa5', '#f0a3ba', '#ffe2e9'],
      count: 4,
      size: [270, 400],
    },
    ground: {
      surface: 'earth',
      verge: '#79a660',
      road: '#c2a67c',
      near: '#3f6247',
      light: '#fff3cf',
      stones: 0.08,
      blades: ['#4f8250', '#79ad58', '#b4d274'],
      litter: ['#ffc2d2', '#ffe3ea', '#f59ab5'],
    },
  },
  moon: {
    sky: [
      [0, '#070a22'],
      [0.34, '#141c4a'],
      [0.58, '#34418a'],
      [0.74, '#7d86c8'],
      [0.84, '#c9cdf2'],
    ],
    stars: 320,
    light: { kind: 'moon', x: 370, y: 640, radius: 128, colour: '#f2f3ff', halo: '#9fb0ff', reach: 540 },
    clouds: { y: 800, spread: 300, count: 13, size: 230, colour: '#3f4b92', lit: '#c9d2ff' },
    far: [
      {
        shape: 'pillars',
        base: 1040,
        height: 260,
        count: 8,
        colour: '#5560a8',
        haze: '#bcc4f2',
        lit: '#8590d0',
      },
    ],
    hills: [{ shape: 'hills', base: 1060, height: 110, count: 6, colour: '#5a66b0', haze: '#a9b3ea' }],
    mist: '#dfe4ff',
    buildings: { wall: '#5b639f', roof: '#2c3a7d', edge: '#e9ddb0', window: '#ffe7a8' },
    distant: [
      { kind: 'tower', x: 250, y: 985, size: 300 },
      { kind: 'pagoda', x: 600, y: 990, size: 330 },
      { kind: 'tower', x: 1000, y: 985, size: 250 },
    ],
    beside: [
      { kind: 'gate', x: 660, y: 1052, size: 360 },
      { kind: 'lantern', x: 200, y: 1052, size: 140 },
      { kind: 'lantern', x: 1130, y: 1052, size: 140 },
    ],
    wood: {
      kind: 'blossom',
      wood: '#47528f',
      leaves: ['#6571b5', '#8d99d8', '#d5dcff'],
      count: 12,
      size: [50, 90],
    },
    trees: {
      kind: 'blossom',
      wood: '#3a3f70',
      leaves: ['#4f6fae', '#8fb0e0', '#e8f4ff'],
      count: 2,
      size: [260, 340],
    },
    ground: {
      surface: 'slabs',
      verge: '#8b95cf',
      road: '#7d88c4',
      near: '#262c5e',
      light: '#eef1ff',
      stones: 1,
      litter: ['#ffffff', '#ffe7a8'],
    },
  },
  autumn: {
    sky: [
      [0, '#2a3a5c'],
      [0.36, '#5c7390'],
      [0.58, '#b5a68f'],
      [0.74, '#f0c98a'],
      [0.84, '#ffe9bd'],
    ],
    light: { kind: 'sun', x: 230, y: 690, radius: 44, colour: '#fff3cf', halo: '#ffd083', reach: 430 },
    clouds: { y: 570, spread: 420, count: 9, size: 200, colour: '#9a958f', lit: '#ffe6b8' },
    far: [
      {
        shape: 'peaks',
        base: 1040,
        height: 320,
        count: 6,
        colour: '#93938f',
        haze: '#f5d6a0',
        lit: '#c6b193',
      },
    ],
    hills: [
      { shape: 'hills', base: 1050, height: 250, count: 4, colour: '#a8763f', haze: '#e8bd7f' },
      { shape: 'hills', base: 1070, height: 140, count: 5, colour: '#8a4f2c', haze: '#c08a50' },
    ],
    mist: '#ffe6b5',
    buildings: { wall: '#5a2f2a', roof: '#3a3f4a', edge: '#d9a050', window: '#ffc468' },
    distant: [{ kind: 'pavilion', x: 560, y: 990, size: 140 }],
    beside: [
      { kind: 'pavilion', x: 360, y: 1062, size: 260 },
      { kind: 'lantern', x: 900, y: 1066, size: 120 },
    ],
    wood: {
      kind: 'blossom',
      wood: '#6b4030',
      leaves: ['#a8552c', '#cf8238', '#f0b95a'],
      count: 30,
      size: [70, 140],
    },
    trees: {
      kind: 'blossom',
      wood: '#3d2623',
      leaves: ['#9c2f1f', '#da6a24', '#ffc04d'],
      count: 5,
      size: [260, 420],
    },
    ground: {
      surface: 'earth',
      verge: '#8f7a3c',
      road: '#a8794d',
      near: '#46301f',
      light: '#ffe0a0',
      stones: 0.1,
      blades: ['#7a6a30', '#a88a3c', '#d9b24f'],
      litter: ['#e0702a', '#f5a53a', '#c23f22', '#ffcf5a'],
    },
  },
  storm: {
    sky: [
      [0, '#0a0f1c'],
      [0.36, '#1b2638'],
      [0.6, '#3b4d62'],
      [0.76, '#70889a'],
      [0.84, '#a9bcc4'],
    ],
    light: { kind: 'moon', x: 560, y: 560, radius: 42, colour: '#eef5f7', halo: '#b5cad8', reach: 420 },
    clouds: { y: 560, spread: 460, count: 22, size: 300, colour: '#1a2333', lit: '#66798c' },
    far: [
      {
        shape: 'mesas',
        base: 1040,
        height: 340,
        count: 6,
        colour: '#42536a',
        haze: '#9fb2bd',
        lit: '#64778b',
      },
    ],
    hills: [
      {
        shape: 'pillars',
        base: 1050,
        height: 400,
        count: 8,
        colour: '#27364a',
        haze: '#7f95a3',
        lit: '#435669',
      },
      {
        shape: 'peaks',
        base: 1070,
        height: 170,
        count: 8,
        colour: '#1b283a',
        haze: '#506475',
        lit: '#30425a',
      },
    ],
    mist: '#c2d3da',
    buildings: { wall: '#2e2d38', roof: '#1a2535', edge: '#7f93a5', window: '#ffbf6a' },
    distant: [{ kind: 'tower', x: 420, y: 990, size: 250 }],
    beside: [{ kind: 'ruin', x: 960, y: 1060, size: 260 }],
    wood: {
      kind: 'fir',
      wood: '#1e2c3e',
      leaves: ['#1e2c3e', '#283a4f', '#3f556b'],
      count: 34,
      size: [50, 110],
    },
    trees: {
      kind: 'pine',
      wood: '#20202b',
      leaves: ['#101c26', '#1e3540', '#52707a'],
      count: 4,
      size: [220, 360],
    },
    ground: {
      surface: 'rock',
      verge: '#3d4d56',
      road: '#55636b',
      near: '#141c26',
      light: '#cfe0e6',
      stones: 0.65,
      blades: ['#22343a', '#3a5050', '#6b827a'],
    },
  },
  city: {
    sky: [
      [0, '#0c1430'],
      [0.36, '#1f2f60'],
      [0.58, '#4f5590'],
      [0.72, '#b57f95'],
      [0.83, '#ffcf9a'],
    ],
    stars: 150,
    light: { kind: 'moon', x: 200, y: 560, radius: 46, colour: '#fff6dc', halo: '#ffd9a8', reach: 360 },
    clouds: { y: 620, spread: 360, count: 9, size: 200, colour: '#56598c', lit: '#ffc9a3' },
    far: [
      {
        shape: 'peaks',
        base: 1040,
        height: 250,
        count: 7,
        colour: '#6c6a98',
        haze: '#e8ae97',
        lit: '#a98aa0',
      },
    ],
    hills: [{ shape: 'hills', base: 1060, height: 150, count: 5, colour: '#3b4272', haze: '#8f7796' }],
    mist: '#ffd2ae',
    buildings: { wall: '#63303a', roof: '#263459', edge: '#e0ac60', window: '#ffc268' },
    distant: [
      { kind: 'pagoda', x: 180, y: 1000, size: 300 },
      { kind: 'tower', x: 420, y: 1005, size: 200 },
      { kind: 'tower', x: 640, y: 1000, size: 240 },
      { kind: 'pagoda', x: 900, y: 1005, size: 240 },
      { kind: 'tower', x: 1180, y: 1000, size: 260 },
    ],
    beside: [
      { kind: 'pavilion', x: 230, y: 1052, size: 330 },
      { kind: 'gate', x: 680, y: 1052, size: 380 },
      { kind: 'pavilion', x: 1110, y: 1052, size: 300 },
      { kind: 'lantern', x: 440, y: 1056, size: 140 },
      { kind: 'lantern', x: 900, y: 1056, size: 140 },
    ],
    wood: {
      kind: 'pine',
      wood: '#33335c',
      leaves: ['#2f3763', '#444a78', '#75689a'],
      count: 10,
      size: [60, 110],
    },
    trees: {
      kind: 'blossom',
      wood: '#3d2a36',
      leaves: ['#a8557a', '#e08fa5', '#ffd5d8'],
      count: 2,
      size: [240, 300],
    },
    ground: {
      surface: 'slabs',
      verge: '#8a7f8a',
      road: '#857684',
      near: '#2a2740',
      light: '#ffdcae',
      stones: 1,
      litter: ['#ffc2cf', '#ffdfb0'],
    },
  },
};

/** Returns the mood whose name is contained in `name`. If there is none, the whole name determines the mood. */
export function moodOf(name: string): Mood {
  // Object.keys returns these names in the order in which the table lists them. The search and the
  // fallback below both rely on that order.
  const names = Object.keys(moods);
  // The comparison is case-sensitive, and the first key in table order wins: a name with both
  // `moon` and `lake` gets `lake`. Without a match, the remainder of the hash is the index. With
  // 11 moods, a hash of 25 gives 25 % 11 = 3, which is `desert`. This needs a hash that is a whole
  // number and not negative, or the index would hit no entry. An empty name matches no key and
  // takes this way too. The same name gives the same mood again, so the layers of a map fit
  // together.
  return moods[names.find(mood => name.includes(mood)) ?? names[hashOf(name) % names.length]];
}
