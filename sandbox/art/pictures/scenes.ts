/*
 * Paints the landscapes that fill the login page, windows and loading screens. Each picture starts
 * as a new canvas of the requested size, gets its scenery from paintScene under a shifted
 * coordinate system, and returns to plain pixels for the layers on top. The order of these layers
 * matters: later ones cover earlier ones, and the reflection in the lake copies what is already
 * painted. Backgrounds and showcases derive their mood and sideways shift from the name, while the
 * login page has a fixed mood.
 */
import { type Brush, disc, down, fade, glow, mix, newBrush } from '../paint';
import { between, hashOf, randomOf } from '../random';
import { type Mood, moodOf, moods } from '../scenery/moods';
import { paintMist } from '../scenery/mountains';
import { paintScene } from '../scenery/pictures';
import { horizon } from '../scenery/plane';
import { paintBough } from '../scenery/trees';
import { fill } from '../shape';

/**
 * The listed fields replace those of moods.sunset. The copy is shallow, so `wood` needs its own
 * spread to keep its other fields. The light's x of 470 is repeated in paintReflection, so change
 * both together.
 */
const evening: Mood = {
  ...moods.sunset,
  sky: [
    [0, '#0b1230'],
    [0.3, '#1d2a5c'],
    [0.5, '#4b4a86'],
    [0.64, '#a8658a'],
    [0.74, '#ee9a72'],
    [0.82, '#ffd59a'],
  ],
  stars: 220,
  light: { kind: 'sun', x: 470, y: 770, radius: 92, colour: '#ffe9b8', halo: '#ff9a5c', reach: 560 },
  clouds: { y: 560, spread: 520, count: 15, size: 230, colour: '#5a4a80', lit: '#ffab84' },
  far: [
    { shape: 'peaks', base: 1040, height: 360, count: 6, colour: '#7d6a96', haze: '#ffc495', lit: '#cf9a9c' },
  ],
  hills: [
    {
      shape: 'pillars',
      base: 1046,
      height: 430,
      count: 7,
      colour: '#4a4677',
      haze: '#d99a94',
      lit: '#8f6f94',
    },
    { shape: 'peaks', base: 1050, height: 210, count: 7, colour: '#333763', haze: '#a8798c', lit: '#64557f' },
  ],
  distant: [
    { kind: 'pagoda', x: 172, y: 905, size: 330 },
    { kind: 'tower', x: 640, y: 985, size: 130 },
  ],
  wood: { ...moods.sunset.wood, count: 30 },
};

const waterLine = horizon + 6;

/** Returns the picture behind the login page: a lake at sunset. The sky leaves space for the title. */
export function loginPicture(width: number, height: number): Brush {
  const brush = newBrush(width, height);
  const top = 196;
  brush.translate(0, top);
  paintScene(brush, evening, 'login', ['sky', 'hills']);
  // Back to canvas pixels. `shore` already includes `top`, so the shift would otherwise count
  // twice.
  brush.setTransform(1, 0, 0, 1, 0, 0);
  const shore = waterLine + top;
  // Must come before the mist, the rock and the bough, because it mirrors whatever the canvas
  // holds above the shore.
  paintReflection(brush, width, height, shore);
  paintMist(brush, randomOf('login mist'), shore - 4, '#ffd9b0', 10, 0.8);
  paintLedge(brush, height);
  brush.save();
  brush.translate(width + 20, 44);
  paintBough(brush, randomOf('bough'), 430, { wood: '#15142b', leaves: ['#10122a', '#1d1f40', '#54456e'] });
  brush.restore();
  brush.fillStyle = down(brush, height - 420, height, '#0a0d1c00', '#0a0d1ce6');
  brush.fillRect(0, height - 420, width, 420);
  return brush;
}

function paintReflection(brush: Brush, width: number, height: number, shore: number): void {
  const depth = height - shore;
  brush.save();
  brush.beginPath();
  brush.rect(0, shore, width, depth);
  brush.clip();
  // The copy ends at the shore, so its bottom edge is the line at which the picture is mirrored.
  const mirror = newBrush(width, shore);
  mirror.drawImage(brush.canvas, 0, 0);
  brush.translate(0, shore);
  // The negative factor flips the copy and 0.62 flattens it: a point 100 pixels above the shore
  // appears 62 pixels below it.
  brush.scale(1, -0.62);
  brush.drawImage(mirror.canvas, 0, -shore);
  brush.restore();
  brush.fillStyle = down(
    brush,
    shore,
    height,
    fade('#ffc79a', 0.35),
    [0.08, fade('#3a3a6b', 0.35)],
    [1, '#0d1230'],
  );
  brush.fillRect(0, shore, width, depth);
  const random = randomOf('ripples');
  for (let i = 0; i < 260; i++) {
    // The power crowds the ripples near the shore, for example 0.25 becomes 0.125. A larger share
    // also makes a ripple longer, thicker and fainter, as if it were closer.
    const share = random() ** 1.5;
    const y = shore + 3 + share * depth * 0.8;
    const near = Math.abs(between(random, -1, 1)) ** 1.6;
    // The ripples gather below the sun at x 470. Their greatest distance from it grows from 60
    // pixels at the shore to almost 360 at the lower end.
    const x = 470 + (random() < 0.5 ? -1 : 1) * near * (60 + share * 300);
    brush.fillStyle = fade(
      random() < 0.7 ? '#ffd9a8' : '#2a2a5a',
      between(random, 0.15, 0.62) * (1 - share * 0.7),
    );
    disc(brush, x, y, between(random, 10, 44) * (0.4 + share * 1.4), 0.8 + share * 2.2);
    brush.fill();
  }
}

/** Paints a traveller with a sword on a rock above the water. */
function paintLedge(brush: Brush, height: number): void {
  const dark = '#12142b';
  brush.save();
  // The paths are drawn for a picture 1624 high, so this keeps the foot of the rock on the lower
  // edge. With a height of 1334, everything moves up by 290.
  brush.translate(0, height - 1624);
  const rock =
    'M750,1330 L716,1322 L690,1338 L640,1330 L604,1342 L560,1338 L520,1352 L486,1350 L462,1372 L430,1380 L452,1420 L430,1470 L470,1540 L440,1624 L750,1624Z';
  fill(brush, rock, down(brush, 1320, 1600, '#2b2a4f', dark));
  fill(
    brush,
    'M750,1330 L716,1322 L690,1338 L640,1330 L604,1342 L560,1338 L520,1352 L486,1350 L462,1372 L486,1362 L524,1362 L562,1350 L606,1354 L642,1342 L692,1350 L750,1344Z',
    '#d98f7a',
  );
  brush.translate(588, 1344);
  fill(
    brush,
    'M-10,0 L-7,-46 L-15,-50 C-44,-34 -66,-40 -92,-16 C-74,-50 -50,-66 -22,-92 C-20,-110 -12,-116 -6,-118 C-10,-134 0,-144 8,-142 C20,-141 22,-128 16,-118 C24,-116 28,-108 28,-96 L34,-60 L26,-48 L22,-46 L24,0 L12,0 L8,-40 L4,-40 L2,0Z',
    dark,
  );
  fill(
    brush,
    'M-2,-140 C-14,-150 -30,-146 -48,-132 C-34,-138 -18,-136 -6,-128Z M28,-74 L56,-12 L53,-10 L23,-70Z M22,-86 L36,-80 L34,-76 L20,-82Z',
    dark,
  );
  // This strip of light follows the left outline of the figure, the side towards the sun, so it
  // has to be painted after the dark shape.
  fill(
    brush,
    'M-22,-92 C-20,-110 -12,-116 -6,-118 C-10,-134 0,-144 8,-142 C-4,-140 -6,-128 -1,-117 C-10,-112 -14,-104 -16,-92 C-44,-66 -70,-44 -92,-16 C-74,-50 -50,-66 -22,-92Z',
    '#f0a07c',
  );
  brush.restore();
}

/** Returns a landscape for the background of a window or a loading screen. */
export function background(name: string, width: number, height: number): Brush {
  const brush = newBrush(width, height);
  const mood = moodOf(name);
  // The larger ratio wins, so that 750 by 1400 scene units cover the picture in both directions:
  // 1500 by 700 gives 2, not 0.5.
  const scale = Math.max(width / 750, height / 1400, 0.45);
  brush.save();
  brush.scale(scale, scale);
  // Counted in scene units, because the scale is already set. The name selects a shift to the
  // left, and y 1400 lands on the lower edge, so a low picture loses sky and not ground.
  brush.translate(-(hashOf(name) % 400), height / scale - 1400);
  paintScene(brush, mood, name, ['sky', 'hills', 'ground']);
  brush.restore();
  brush.fillStyle = down(
    brush,
    0,
    height,
    fade('#0a0f1c', 0.35),
    [0.3, fade('#0a0f1c', 0)],
    [0.7, fade('#0a0f1c', 0.05)],
    fade('#0a0f1c', 0.65),
  );
  brush.fillRect(0, 0, width, height);
  return brush;
}

/** Returns a landscape with a round platform. Windows show a figure on the platform. */
export function showcase(name: string, width: number, height: number): Brush {
  const brush = newBrush(width, height);
  const mood = moodOf(name);
  const floor = height * 0.87;
  const scale = Math.max(width / 900, 0.4);
  brush.save();
  brush.scale(scale, scale);
  // Puts the horizon 14 scene units below `floor`, where the ground painted next covers it.
  brush.translate(-(hashOf(name) % 380), floor / scale - horizon + 14);
  paintScene(brush, mood, name, ['sky', 'hills']);
  brush.restore();
  const dark = mix(mood.hills[0].colour, '#101828', 0.45);
  brush.fillStyle = down(
    brush,
    floor - height * 0.06,
    height,
    fade(mood.mist, 0),
    [0.25, fade(dark, 0.85)],
    dark,
  );
  brush.fillRect(0, floor - height * 0.06, width, height);
  glow(brush, width / 2, height * 0.5, width * 0.6, fade(mood.mist, 0.8));
  const reach = width * 0.27;
  glow(brush, width / 2, floor + 8, reach * 1.5, '#05080f99', 5);
  // The dark disc is painted first and slightly lower. The bright one then covers all but its
  // front rim, which looks like the thickness of the platform. For a width of 1000, the drop is
  // about 23 pixels.
  for (const [drop, colours] of [
    [reach * 0.085, ['#8a5f2c', '#2a1a14']],
    [0, ['#fff3d0', mix(mood.mist, '#c9974a', 0.35)]],
  ] as const) {
    disc(brush, width / 2, floor + drop, reach, reach * 0.15);
    brush.fillStyle = down(brush, floor - reach * 0.15, floor + reach * 0.2, ...colours);
    brush.fill();
  }
  brush.strokeStyle = '#b9863c';
  brush.lineWidth = 3;
  disc(brush, width / 2, floor, reach * 0.86, reach * 0.125);
  brush.stroke();
  return brush;
}
