/*
 * Checks how a stage fits screens of various proportions, with and without covered strips at the
 * top and bottom.
 */
import { expect, test } from 'vitest';
import { Stage } from './Stage';

const NOTCH = { top: 47, bottom: 34 };
const PLAIN = { top: 0, bottom: 0 };

// The design's own ratio, 603 / 375 or about 1.61, is the limit and still passes; 800 / 600 is
// squat.
test.each([
  ['9:16', 360, 640, PLAIN, false],
  ['9:19.5 with a notch', 390, 844, NOTCH, false],
  ['the proportions of the design', 375, 603, PLAIN, false],
  ['the proportions of the design and a notch', 375, 603, NOTCH, true],
  ['3:4', 600, 800, PLAIN, true],
  ['landscape orientation', 844, 390, PLAIN, true],
])(
  'isScreenSquat returns whether the design is too high for a screen with %s',
  (_, width, height, covered, isSquat) => {
    const stage = new Stage();
    stage.fit(width, height, covered);
    expect(stage.isScreenSquat).toBe(isSquat);
  },
);

test('insets are 0 with "showAll", and the covered heights with "fixedWidth"', () => {
  const stage = new Stage();
  stage.fit(375, 650, NOTCH);
  // The margin on each side is 47, the larger covered height, because the page is centred.
  expect([stage.insets, (650 - stage.stageHeight * stage.pageScale) / 2]).toEqual([
    PLAIN,
    expect.closeTo(47),
  ]);
  stage.scaleMode = 'fixedWidth';
  // The stage has 1300 units for 650 pixels, so 47 and 34 pixels become 94 and 68.
  expect([stage.insets, stage.stageHeight]).toEqual([{ top: 94, bottom: 68 }, 1300]);
});
