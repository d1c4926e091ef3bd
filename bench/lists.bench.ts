/*
 * Loads the page once in the browser and reports both of its times, each against 16 ms.
 */
import { inBrowser } from './browser';

export async function run() {
  const { refill, reopen } = await inBrowser<{ refill: number; reopen: number }>('bench/pages/lists.ts');
  return [
    { name: 'refilling a list with 200 rows of lists', value: refill, budget: 16, unit: 'ms' },
    { name: 'opening a window again', value: reopen, budget: 16, unit: 'ms' },
  ];
}
