import type { CallList } from './platform/core/remote/calls';
import { Schema } from './platform/core/remote/Schema';

const files = import.meta.glob<Record<string, CallList | readonly CallList[]>>(
  ['./framework/calls/*.ts', './*/calls.ts', './features/*/calls.ts', '!./**/*.test.ts'],
  { eager: true },
);

/** Every remote call of the game, gathered from the areas: the one table that client and server share. */
export const Dump = new Schema(
  13233,
  Object.values(files).flatMap(file => Object.values(file).flat() as CallList[]),
);
