import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Advance = (player: Entity<'Player'>) => void;

const advances: Advance[] = [];

/** Registers a step that gives a player some progress in a feature, for a developer command. */
export function advance(step: Advance): void {
  advances.push(step);
}

command('debug_advancement', player => {
  for (const step of advances) step(player);
});
