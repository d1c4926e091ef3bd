import { chromium } from 'playwright-core';
import { type Entry, Evening } from '../tests/browser/evening/Evening';
import { ensureChromium, findChromium } from './chromium';

/** `npm run evening -- 60` plays for an hour. */
const minutes = Number(process.argv[3]) || 30;
/** By so much the last quarter of the evening may lie above the one before it. */
const BUDGETS = { heap: 1.05, textures: 1.25 } as const;

if (!ensureChromium()) throw new Error('This needs Chromium, on the PATH or named by CHROMIUM');
const browser = await chromium.launch({ executablePath: findChromium() });

const line = (...cells: unknown[]) => console.log(cells.map(cell => String(cell).padStart(9)).join(''));
line('minute', 'level', 'round', 'defeats', 'heap', 'textures', 'task');
const { faults, diary } = await Evening.play(browser, minutes, entry => {
  const { minute, level, round, defeats, heap, textures, task } = entry;
  line(minute, level, round, defeats, heap.toFixed(1), textures.toFixed(0), task);
});
await browser.close();

const secondHalf = diary.slice(Math.floor(diary.length / 2));
const middle = Math.floor(secondHalf.length / 2);
for (const [kind, budget] of Object.entries(BUDGETS) as [keyof typeof BUDGETS, number][]) {
  const mean = (entries: Entry[]) => entries.reduce((sum, entry) => sum + entry[kind], 0) / entries.length;
  const growth = mean(secondHalf.slice(middle)) / mean(secondHalf.slice(0, middle));
  console.log(`${kind}, the last quarter against the third: ${growth.toFixed(3)} (budget ${budget})`);
  if (!(growth <= budget)) faults.add(`The ${kind} grew`);
}
console.log(faults.size ? [...faults].join('\n') : 'Nothing went wrong.');
console.log('Pictures: .sandbox/screens/evening/');
process.exit(faults.size ? 1 : 0);
