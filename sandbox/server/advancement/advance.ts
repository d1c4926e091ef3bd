import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Advance = (player: Entity<'Player'>) => void;

const advances: Advance[] = [];

/** What a way of growing does when a developer wants to see it halfway. */
export function advance(step: Advance): void {
  advances.push(step);
}

command('debug_advancement', player => {
  for (const step of advances) step(player);
});
