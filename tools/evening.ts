import { chromium } from 'playwright-core';
import { type Entry, Evening } from '../tests/browser/evening/Evening';
import { ensureChromium, findChromium } from './chromium';

// `npm run evening -- 60` plays for 60 minutes.
const minutes = Number(process.argv[3]) || 30;
/** Maximum growth of the textures' size from the third to the last quarter of the time. 1.25 means 25% more. */
const TEXTURES = 1.25;
/**
 * Number of minutes without taps at the end. Only the growth of the heap in this time is checked, because each new
 * window makes the heap larger.
 */
const REST = 5;
const HEAP = 1.05;

if (!ensureChromium()) throw new Error('Chromium was not found. Install it, or set CHROMIUM to its path');
const browser = await chromium.launch({ executablePath: findChromium() });

const line = (...cells: unknown[]) => console.log(cells.map(cell => String(cell).padStart(9)).join(''));
line('minute', 'level', 'round', 'defeats', 'heap', 'textures', 'windows', 'task');
const tell = ({ minute, level, round, defeats, heap, textures, windows, task }: Entry) =>
  line(minute, level, round, defeats, heap.toFixed(1), textures.toFixed(0), windows, task);
const { faults, diary, growthAtRest } = await Evening.play(browser, minutes, { tell, rest: REST });
await browser.close();

const secondHalf = diary.slice(Math.floor(diary.length / 2));
const middle = Math.floor(secondHalf.length / 2);
const mean = (entries: Entry[]) => entries.reduce((sum, entry) => sum + entry.textures, 0) / entries.length;
const growth = mean(secondHalf.slice(middle)) / mean(secondHalf.slice(0, middle));
for (const [kind, value, budget] of [
  ['textures in the last quarter, relative to the third', growth, TEXTURES],
  [`heap after ${REST} minutes without taps, relative to before`, growthAtRest, HEAP],
] as const) {
  console.log(`${kind}: ${value.toFixed(3)} (budget ${budget})`);
  if (!(value <= budget)) faults.add(`Over budget: ${kind}`);
}
console.log(faults.size ? [...faults].join('\n') : 'No faults');
console.log('Pictures: .sandbox/screens/evening/');
process.exit(faults.size ? 1 : 0);
