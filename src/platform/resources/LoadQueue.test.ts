/*
 * Fills a queue with loads that never end, so that its limits show in which loads begin.
 */
import { expect, test } from 'vitest';
import { LoadQueue } from './LoadQueue';

test('at most four loads with a negative priority run at a time, so that other files load without delay', async () => {
  const queue = new LoadQueue(10);
  const begun: string[] = [];
  const load = (name: string, priority: number) =>
    void queue.run({ priority }, () => {
      begun.push(name);
      return new Promise(() => {});
    });
  for (let each = 0; each < 12; each++) load('ahead', -1);
  for (let each = 0; each < 3; each++) load('seen', 1);
  await new Promise(done => setTimeout(done));
  // Four of the twelve early loads start. The three others bring the total to seven, below the
  // limit of 10.
  expect(begun).toEqual([...Array(4).fill('ahead'), 'seen', 'seen', 'seen']);
});
