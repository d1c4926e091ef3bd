/*
 * Checks that a second registration of the same call or state name throws, and that saved state
 * gets newly declared fields without losing its values.
 */
import { expect, test } from 'vitest';
import { answer, keep, keepForAll } from './area';

const owner = (areas: Record<string, object>) =>
  ({ character: { areas }, world: { areas: {}, save() {} } }) as unknown as Parameters<
    ReturnType<typeof keep>
  >[0];

test('throws if two areas answer the same call or use the same name for their state', () => {
  answer('Gateway', { heartBeat() {} });
  expect(() => answer('Gateway', { heartBeat() {} })).toThrow('heartBeat');
  keep('twins', () => ({}));
  // Doesn't collide with the line before, because `keepForAll` claims the name `all twins`.
  keepForAll('twins', () => ({}));
  expect(() => keep('twins', () => [])).toThrow('twins');
});

test('adds missing fields to a state that an older version has saved, at any depth', () => {
  const state = keep('grown', () => ({
    pet: { level: 1, skin: { id: 3, isNew: true }, partner: null as object | null },
    found: [] as number[],
    bag: [] as number[],
    count: 5,
  }));
  // `bag` was saved as an object but is declared as a list, so the new `[]` replaces it. `count:
  // 0` stays, because only absent keys are filled.
  const saved = { pet: { level: 9, skin: { id: 7 }, partner: { id: 1 } }, found: [4], bag: {}, count: 0 };
  expect(state(owner({ grown: saved }))).toEqual({
    pet: { level: 9, skin: { id: 7, isNew: true }, partner: { id: 1 } },
    found: [4],
    bag: [],
    count: 0,
  });
});
