/*
 * Reports the ratio that the page's `run` returns, without changing it.
 */
import { inBrowser } from './browser';

export async function run() {
  const value = await inBrowser<number>('bench/pages/images.ts');
  return [{ name: 'a frame with 1,000 moving images, CPU time', value, budget: 1.15, unit: '× bare PixiJS' }];
}
