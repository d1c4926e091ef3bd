import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Wake = (player: Entity<'Player'>) => void;

const wakes: Wake[] = [];

/**
 * Registers a function that unlocks some companions of one kind. The developer command `debug_companions` calls all
 * registered functions.
 */
export function awaken(wake: Wake): void {
  wakes.push(wake);
}

command('debug_companions', player => {
  for (const wake of wakes) wake(player);
});
