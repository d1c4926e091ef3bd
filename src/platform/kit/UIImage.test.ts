/*
 * Loads two pictures from a test server and follows one image through a change of source and its
 * removal from the stage.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { Stage } from '../engine/Stage';
import '../resources/AssetAdapter';
import { Resource } from '../resources/Resource';
import { png, TestServer } from '../resources/testServer';
import { UIImage } from './UIImage';

afterEach(() => {
  vi.unstubAllGlobals();
});

test('UIImage keeps its file while it is on the stage, and ignores touches on transparent parts', async () => {
  const server = new TestServer({ 'agent.png': png(40, 20), 'other.png': png(4, 4) });
  // Tries to free the file first. Content that is still there afterwards is in use.
  const isKept = (path: string) => {
    Resource.at(path, 'image').free();
    return !!Resource.contentAt(path, 'image');
  };
  const stage = new Stage();
  const image = new UIImage();
  image.source = 'agent.png';
  stage.addChild(image);
  await server.settled();
  expect(isKept('agent.png')).toBe(true);

  image.width = 80;
  expect([image.hits(10, 10), image.hits(70, 10)]).toEqual([true, true]);
  image.pixelHitTest = true;
  // The picture is drawn at twice its width, so 10 and 70 fall on its transparent and opaque
  // parts, and 90 lies outside.
  expect([image.hits(10, 10), image.hits(70, 10), image.hits(90, 10)]).toEqual([false, true, false]);

  // Without a width of its own, the image keeps the proportions 40:20, so a height of 10 gives 20.
  image.width = Number.NaN;
  image.height = 10;
  expect(image.width).toBe(20);

  image.source = 'other.png';
  await server.settled();
  expect([isKept('agent.png'), isKept('other.png')]).toEqual([false, true]);
  stage.removeChild(image);
  expect(isKept('other.png')).toBe(false);
  expect(image.texture.width).toBe(4);
});
