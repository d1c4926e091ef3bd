import { expect, test } from 'vitest';
import { Stage } from './Stage';

const NOTCH = { top: 47, bottom: 34 };
const PLAIN = { top: 0, bottom: 0 };

test.each([
  ['9:16', 360, 640, PLAIN, false],
  ['9:19.5 with a notch', 390, 844, NOTCH, false],
  ['the shape of the design', 375, 603, PLAIN, false],
  ['the same with a notch', 375, 603, NOTCH, true],
  ['3:4', 600, 800, PLAIN, true],
  ['on its side', 844, 390, PLAIN, true],
])('whether a screen is too squat to be filled: %s', (_, width, height, covered, isSquat) => {
  const stage = new Stage();
  stage.fit(width, height, covered);
  expect(stage.isScreenSquat).toBe(isSquat);
});

test('a stage that fills the screen tells what is covered; one that is shown whole keeps clear of it', () => {
  const stage = new Stage();
  stage.fit(375, 650, NOTCH);
  expect([stage.insets, (650 - stage.stageHeight * stage.pageScale) / 2]).toEqual([
    PLAIN,
    expect.closeTo(47),
  ]);
  stage.scaleMode = 'fixedWidth';
  expect([stage.insets, stage.stageHeight]).toEqual([{ top: 94, bottom: 68 }, 1300]);
});
