/*
 * Searches all table rows, at any depth, for links that open windows, and checks that the window
 * classes exist.
 */
import { expect, test } from 'vitest';
import { windowClasses } from '#ui/registration/views';
import { tableParts } from './index';
import { Link } from './pages';
import '#game';

test('whatever leads to a window leads to one that exists', () => {
  const windows = windowClasses();
  const links = new Set<string>();
  const collect = (cell: unknown): void => {
    if (!cell || typeof cell !== 'object') return;
    const { linkType, linkProcess, linkParam } = cell as Record<string, unknown>;
    if (linkType === Link.OPEN_PANEL) links.add(String(linkProcess ?? linkParam ?? ''));
    for (const inner of Object.values(cell)) collect(inner);
  };
  for (const { rows } of tableParts) collect(rows);
  // A search that finds nothing would pass the next check.
  expect(links.size).toBeGreaterThan(50);
  // The class name ends at the first colon.
  expect([...links].filter(link => !windows.has(link.split(':')[0]))).toEqual([]);
});
