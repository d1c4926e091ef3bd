import type { Tourist } from './Tourist';

/**
 * Plays through one area of the game. `player` has a high level and can use all game features. `arrive` logs in further
 * players.
 */
export type Road = (
  player: Tourist,
  arrive: (name: string) => Promise<Tourist>,
  /** Restarts the server. The players are saved before. */
  restart: () => Promise<void>,
) => Promise<void>;
