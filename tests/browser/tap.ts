import type { Page } from 'playwright-core';

/**
 * Returns the position of the control with this name. If several controls have the name, returns the position of the
 * front one. Returns undefined if a tap doesn't reach the control.
 */
const PLACE = `(name => {
  const find = node => {
    if (!node?.visible) return;
    if (node.name === name) return node;
    for (const child of [...node.children].reverse()) {
      const found = find(child);
      if (found) return found;
    }
  };
  const stage = window.classes?.find('core.App').stage;
  const part = find(stage);
  if (!part) return;
  const place = part.toGlobal({ x: part.width / 2, y: part.height / 2 });
  for (let at = stage.touch.find(place.x, place.y); at; at = at.parent) if (at === part) return place;
})`;

/** Taps a control of the game by its name. Waits until the control is visible and not covered. */
export async function tap(page: Page, part: string): Promise<void> {
  const place = await page.waitForFunction(`${PLACE}('${part}')`);
  const { x, y } = (await place.jsonValue()) as { x: number; y: number };
  await page.mouse.click(x, y);
}
