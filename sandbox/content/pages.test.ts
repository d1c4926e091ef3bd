/*
 * Compares the page links in the content tables with the pages that features claim in `relateUI`;
 * windows that no feature claims by their plain name are ignored.
 */
import { expect, test } from 'vitest';
import type { OpenFunctionData } from '#data/tables';
import { tableParts } from './index';

test('links only to pages that belong to a game feature, so that locked pages stay closed', () => {
  const functions = tableParts.flatMap(({ table, rows }) =>
    table === 'OpenFunctionData' ? (rows as OpenFunctionData[]) : [],
  );
  const owned = new Set(functions.flatMap(({ relateUI }) => relateUI?.split(';') ?? []));
  // Leaves out the table with the titles of pages, because it contains no links.
  const texts = JSON.stringify(tableParts.filter(({ table }) => table !== 'UIViewNameData'));
  const links = [
    ...new Set(Array.from(texts.matchAll(/"(\w+View):(\d+)"/g), ([, view, page]) => [view, page].join(':'))),
  ];
  // Without a minimum, a pattern that finds nothing would let the next check pass on an empty
  // list.
  expect(links.length).toBeGreaterThan(50);
  expect(links.filter(link => owned.has(link.split(':')[0]) && !owned.has(link))).toEqual([]);
});
