import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Wake = (player: Entity<'Player'>) => void;

const wakes: Wake[] = [];

/** Registers what activates some companions of one kind, for developers. */
export function awaken(wake: Wake): void {
  wakes.push(wake);
}

command('debug_companions', player => {
  for (const wake of wakes) wake(player);
});
