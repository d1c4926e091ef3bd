import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Wake = (player: Entity<'Player'>) => void;

const wakes: Wake[] = [];

/** What a kind of companions does when a developer wants to see some of them awake. */
export function awaken(wake: Wake): void {
  wakes.push(wake);
}

command('debug_companions', player => {
  for (const wake of wakes) wake(player);
});
