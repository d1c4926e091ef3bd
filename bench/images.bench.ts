import { inBrowser } from './browser';

export async function run() {
  const value = await inBrowser<number>('bench/pages/images.ts');
  return [{ name: '1,000 moving images, CPU time of a frame', value, budget: 1.15, unit: '× bare PixiJS' }];
}
