import { expect, test } from 'vitest';
import type { OpenFunctionData } from '#data/tables';
import { tableParts } from './index';

test('whatever leads to a page asks whether its window is open', () => {
  const functions = tableParts.flatMap(({ table, rows }) =>
    table === 'OpenFunctionData' ? (rows as OpenFunctionData[]) : [],
  );
  const owned = new Set(functions.flatMap(({ relateUI }) => relateUI?.split(';') ?? []));
  // The names of pages stand in a table of their own, and lead nowhere.
  const texts = JSON.stringify(tableParts.filter(({ table }) => table !== 'UIViewNameData'));
  const links = [
    ...new Set(Array.from(texts.matchAll(/"(\w+View):(\d+)"/g), ([, view, page]) => [view, page].join(':'))),
  ];
  expect(links.length).toBeGreaterThan(50);
  expect(links.filter(link => owned.has(link.split(':')[0]) && !owned.has(link))).toEqual([]);
});
