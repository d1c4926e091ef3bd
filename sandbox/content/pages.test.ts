import { expect, test } from 'vitest';
import type { OpenFunctionData } from '#data/tables';
import { tableParts } from './index';

test('every page that a link opens belongs to a function, so that the link checks whether it is unlocked', () => {
  const functions = tableParts.flatMap(({ table, rows }) =>
    table === 'OpenFunctionData' ? (rows as OpenFunctionData[]) : [],
  );
  const owned = new Set(functions.flatMap(({ relateUI }) => relateUI?.split(';') ?? []));
  // Ignores the table with the titles of pages, which contains no links.
  const texts = JSON.stringify(tableParts.filter(({ table }) => table !== 'UIViewNameData'));
  const links = [
    ...new Set(Array.from(texts.matchAll(/"(\w+View):(\d+)"/g), ([, view, page]) => [view, page].join(':'))),
  ];
  expect(links.length).toBeGreaterThan(50);
  expect(links.filter(link => owned.has(link.split(':')[0]) && !owned.has(link))).toEqual([]);
});
