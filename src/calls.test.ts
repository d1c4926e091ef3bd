import { expect, test } from 'vitest';
import { Dump } from './calls';
test('x', () => {
  console.log(Dump.problems, Dump.MethodList.length, Dump.version);
  const by: any = {};
  for (const e of Dump.MethodList) (by[e.className] ??= []).push(e.id & 0xffffff);
  for (const k in by) console.log(k, by[k].length, Math.min(...by[k]), Math.max(...by[k]));
  expect(1).toBe(1);
});
