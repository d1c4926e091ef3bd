import { chromium } from 'playwright-core';
import { type Entry, Evening } from '../tests/browser/evening/Evening';
import { ensureChromium, findChromium } from './chromium';

/** `npm run evening -- 60` plays for an hour. */
const minutes = Number(process.argv[3]) || 30;
/** Megabytes that a window takes once it was open; `npm run bench -- heap` tells whether it ever takes more. */
const WINDOW = 0.28;
/** What may grow by so much from the third quarter of the evening to the last. */
const BUDGETS: readonly [kind: string, of: (entry: Entry) => number, budget: number][] = [
  ['heap beside the windows', ({ heap, windows }) => heap - WINDOW * windows, 1.05],
  ['textures', ({ textures }) => textures, 1.25],
];

if (!ensureChromium()) throw new Error('This needs Chromium, on the PATH or named by CHROMIUM');
const browser = await chromium.launch({ executablePath: findChromium() });

const line = (...cells: unknown[]) => console.log(cells.map(cell => String(cell).padStart(9)).join(''));
line('minute', 'level', 'round', 'defeats', 'heap', 'textures', 'windows', 'task');
const { faults, diary } = await Evening.play(browser, minutes, entry => {
  const { minute, level, round, defeats, heap, textures, windows, task } = entry;
  line(minute, level, round, defeats, heap.toFixed(1), textures.toFixed(0), windows, task);
});
await browser.close();

const secondHalf = diary.slice(Math.floor(diary.length / 2));
const middle = Math.floor(secondHalf.length / 2);
for (const [kind, of, budget] of BUDGETS) {
  const mean = (entries: Entry[]) => entries.reduce((sum, entry) => sum + of(entry), 0) / entries.length;
  const growth = mean(secondHalf.slice(middle)) / mean(secondHalf.slice(0, middle));
  console.log(`${kind}, the last quarter against the third: ${growth.toFixed(3)} (budget ${budget})`);
  if (!(growth <= budget)) faults.add(`The ${kind} grew`);
}
console.log(faults.size ? [...faults].join('\n') : 'Nothing went wrong.');
console.log('Pictures: .sandbox/screens/evening/');
process.exit(faults.size ? 1 : 0);
