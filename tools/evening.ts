import { chromium } from 'playwright-core';
import { type Entry, Evening } from '../tests/browser/evening/Evening';
import { ensureChromium, findChromium } from './chromium';

/** `npm run evening -- 60` plays for an hour. */
const minutes = Number(process.argv[3]) || 30;
/** By so much the last quarter of the evening may lie above the one before it. */
const TEXTURES = 1.25;
/** Windows are kept, so the heap grows with what he opens: it is compared over minutes in which he only looks on. */
const REST = 5;
const HEAP = 1.05;

if (!ensureChromium()) throw new Error('This needs Chromium, on the PATH or named by CHROMIUM');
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
  ['textures, the last quarter against the third', growth, TEXTURES],
  ['heap, after a rest against before', growthAtRest, HEAP],
] as const) {
  console.log(`${kind}: ${value.toFixed(3)} (budget ${budget})`);
  if (!(value <= budget)) faults.add(`It grew too much: ${kind}`);
}
console.log(faults.size ? [...faults].join('\n') : 'Nothing went wrong.');
console.log('Pictures: .sandbox/screens/evening/');
process.exit(faults.size ? 1 : 0);
