import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Advance = (player: Entity<'Player'>) => void;

const advances: Advance[] = [];

/**
 * Registers a function that gives a player some progress in a feature. The developer command `debug_advancement` calls
 * all registered functions.
 */
export function advance(step: Advance): void {
  advances.push(step);
}

command('debug_advancement', player => {
  for (const step of advances) step(player);
});
