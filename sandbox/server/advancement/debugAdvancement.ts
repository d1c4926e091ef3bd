import type { Entity } from '../core/Entity';
import { command } from '../developer';

type Handler = (player: Entity<'Player'>) => void;

const handlers: Handler[] = [];

/**
 * Registers a function that gives a player some progress in a feature. The developer command `debug_advancement` calls
 * all registered functions.
 */
export function onDebugAdvancement(handler: Handler): void {
  handlers.push(handler);
}

command('debug_advancement', player => {
  for (const handler of handlers) handler(player);
});
