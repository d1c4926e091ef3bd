import { pass } from '#platform/core/testing';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { open, view } from '../wholeGame.testing';
import { differences, saysOf } from './says.testing';

export type Page = readonly [name: WindowName, params?: unknown];

/**
 * Opens each page, runs `action`, and opens the page again. Returns the parts that show the change only after the page
 * was opened again.
 */
export async function staleAfter(action: () => unknown, pages: readonly Page[]): Promise<string[]> {
  const stale: string[] = [];
  for (const [name, params] of pages) {
    await open(name, params);
    await action();
    await pass(800);
    const said = saysOf(view(name));
    UI.in.closeOpenedUI();
    await open(name, params);
    await pass(500);
    stale.push(...differences(said, saysOf(view(name))).map(part => `${name} ${params ?? ''} ${part}`));
    UI.in.closeOpenedUI();
  }
  return stale;
}
