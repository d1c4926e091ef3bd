import { expect, test, vi } from 'vitest';

const asked = vi.hoisted(() => new Set<string>());

vi.mock('#sandbox/content/deeds', async importOriginal => {
  const { deed } = await importOriginal<typeof import('#sandbox/content/deeds')>();
  return { deed: (name: string) => asked.add(name) && deed(name) };
});

test('reports every action that a condition of a task counts', async () => {
  await import('#sandbox/content/index');
  const sources = import.meta.glob<string>(['./**/*.ts', '!./**/*.test.ts', '!./deeds.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  const told = Object.values(sources).flatMap(source =>
    [...source.matchAll(/\b(?:did\([\w.]+, |measure\(deed\()'(\w+)'/g)].map(([, name]) => name),
  );
  expect(asked.size).toBeGreaterThan(10);
  expect([...asked].filter(name => !told.includes(name))).toEqual([]);
});
