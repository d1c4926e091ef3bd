import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Handler = (player: Entity<'Player'>) => void;

const handlers: Handler[] = [];

/**
 * Registers a function that unlocks some companions of one kind. The developer command `debug_companions` calls all
 * registered functions.
 */
export function onDebugCompanions(handler: Handler): void {
  handlers.push(handler);
}

command('debug_companions', player => {
  for (const handler of handlers) handler(player);
});
