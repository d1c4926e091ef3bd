import type { Page } from 'playwright-core';

/** Where the foremost part of that name stands. */
const PLACE = `(name => {
  const find = node => {
    if (!node?.visible) return;
    if (node.name === name) return node;
    for (const child of [...node.children].reverse()) {
      const found = find(child);
      if (found) return found;
    }
  };
  const part = find(window.classes?.find('core.App').stage);
  return part?.toGlobal({ x: part.width / 2, y: part.height / 2 });
})`;

/** Taps a part of the game by its name, once it shows. */
export async function tap(page: Page, part: string): Promise<void> {
  const place = await page.waitForFunction(`${PLACE}('${part}')`);
  const { x, y } = (await place.jsonValue()) as { x: number; y: number };
  await page.mouse.click(x, y);
}
