/*
 * Checks which part of a picture an Image shows, and where, for each value of `fit`, and that a
 * new source removes a frame's borders.
 */
import { Texture } from 'pixi.js';
import { expect, test } from 'vitest';
import { Image } from '.';

const shownOf = (image: Image) => {
  const { minX, minY, maxX, maxY } = image.visualBounds;
  const { width, height } = (image as unknown as { _texture: Texture })._texture.orig;
  // Adding 0 turns −0 into 0, because `toEqual` tells them apart.
  return { at: [minX + 0, minY + 0, maxX, maxY], ratio: width / height };
};

test('`fit` decides whether an image distorts its picture, crops it on both sides, or shows all of it', () => {
  const image = new Image();
  image.source = new Texture({
    source: Texture.WHITE.source,
    frame: { x: 0, y: 0, width: 200, height: 100 } as never,
  });
  Object.assign(image, { width: 100, height: 100 });
  image.validateTree();
  expect(shownOf(image)).toEqual({ at: [0, 0, 100, 100], ratio: 2 });
  image.fit = 'cover';
  expect(shownOf(image)).toEqual({ at: [0, 0, 100, 100], ratio: 1 });
  image.fit = 'contain';
  // The picture of 200 by 100 is halved to 100 by 50, which leaves 25 pixels free above and below.
  expect(shownOf(image)).toEqual({ at: [0, 25, 100, 75], ratio: 2 });
});

test('a picture that replaces a frame has no borders', () => {
  const image = new Image();
  image.frame = 'row';
  image.source = Texture.WHITE;
  expect(image.nineGrid).toBeUndefined();
});
