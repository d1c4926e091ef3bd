import { setTimeout as sleep } from 'node:timers/promises';
import type { BrowserContext, Page } from 'playwright-core';
import { photograph } from './sparePixels';

/**
 * Time limit of each step in milliseconds. The time starts again whenever the page has loaded a file, because loading
 * can take minutes while all tests run at once.
 */
const PATIENCE = 90_000;
/** Time limit of a step in milliseconds if the page keeps loading files, for example because a fight continues. */
const LONGEST = 300_000;
/** Maximum time for the picture of a page that may have crashed, in milliseconds. */
const LAST_LOOK = 10_000;
/** Methods of a page that have the time limit. */
const STEPS = [
  'click',
  'evaluate',
  'goto',
  'reload',
  'screenshot',
  'waitForFunction',
  'waitForSelector',
] as const;

/** Time at which each page has last loaded a file, in milliseconds. */
const loadedAt = new WeakMap<Page, number>();

/** Opens a page on which each step has a time limit. Playwright's own limits don't apply to `evaluate`. */
export async function openPage(context: BrowserContext): Promise<Page> {
  context.setDefaultTimeout(0);
  const page = await context.newPage();
  page.on('requestfinished', () => loadedAt.set(page, Date.now()));
  for (const name of STEPS) {
    const run = page[name].bind(page) as (...values: unknown[]) => Promise<unknown>;
    const runInTime = async (...values: unknown[]) => {
      let isDone = false;
      const result = run(...values).finally(() => (isDone = true));
      const limit = until(page, `${name} ${values[0]}`.slice(0, 200), async () => isDone);
      return Promise.race([result, limit.then(() => result)]);
    };
    Object.assign(page, { [name]: runInTime });
  }
  return page;
}

/**
 * Repeats `look` until it returns something, and returns the result. Errors of `look` are ignored, because the page may
 * be loading. After the time limit, saves a picture of the page and throws an error with `step`, the last error, and the
 * lines from `explain`.
 */
export async function until<T>(
  page: Page,
  step: string,
  look: () => Promise<T>,
  explain: () => Iterable<string> = () => [],
): Promise<NonNullable<T>> {
  const start = Date.now();
  const end = () => Math.min(start + LONGEST, Math.max(start, loadedAt.get(page) ?? 0) + PATIENCE);
  let lastFailure: unknown;
  while (Date.now() < end()) {
    const found = await look().catch(failure => void (lastFailure = failure));
    if (found) return found;
    await sleep(100);
  }
  const name = step.replace(/[^\p{L}\d]+/gu, ' ').slice(0, 60);
  const picture = `.sandbox/screens/timed out, ${name.trim()}.png`;
  await Promise.race([photograph(page, picture).catch(() => {}), sleep(LAST_LOOK)]);
  throw new Error(
    [`Timed out: ${step}`, `Picture: ${picture}`, lastFailure ?? [], ...explain()].flat().join('\n'),
  );
}
