import { expect, test, vi } from 'vitest';

const asked = vi.hoisted(() => new Set<string>());

vi.mock('#sandbox/content/actions', async importOriginal => {
  const { action } = await importOriginal<typeof import('#sandbox/content/actions')>();
  return { action: (name: string) => asked.add(name) && action(name) };
});

test('reports every action that a condition of a task counts', async () => {
  await import('#sandbox/content/index');
  const sources = import.meta.glob<string>(['./**/*.ts', '!./**/*.test.ts', '!./actions.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  const told = Object.values(sources).flatMap(source =>
    [...source.matchAll(/\b(?:did\([\w.]+, |addMeasure\(action\()'(\w+)'/g)].map(([, name]) => name),
  );
  expect(asked.size).toBeGreaterThan(10);
  expect([...asked].filter(name => !told.includes(name))).toEqual([]);
});
