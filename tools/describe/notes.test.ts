/*
 * Searches the raw text of the `calls.ts` files for doc comments and expects each one in the
 * result of `callNotes`, so a comment that its syntax walk misses fails the test.
 */
import { expect, test } from 'vitest';
import { oneLine } from './fields';
import { callNotes } from './notes';

const files: Record<string, string> = import.meta.glob('../../src/{features/**,player/*}/calls.ts', {
  query: '?raw',
  import: 'default',
  eager: true,
});

test('contains each comment on the calls of a feature', () => {
  const { notes, about } = callNotes();
  const texts = [...notes.values(), ...Object.values(about)].join('\n');
  const comments = Object.values(files).flatMap(code =>
    Array.from(code.matchAll(/\/\*\*(.*?)\*\//gs), ([, text]) => oneLine(text.replace(/^\s*\*+/gm, ''))),
  );
  // Guards the next check, which would also pass with no comments at all.
  expect(comments.length).toBeGreaterThan(100);
  expect(comments.filter(comment => !texts.includes(comment))).toEqual([]);
});
