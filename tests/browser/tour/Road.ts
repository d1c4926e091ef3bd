import type { Tourist } from './Tourist';

/**
 * Plays through one area of the game. `player` has a high level and can use all game features. `arrive` logs in further
 * players.
 */
export type Road = (
  player: Tourist,
  arrive: (name: string) => Promise<Tourist>,
  /** Saves the players and restarts the server. */
  restart: () => Promise<void>,
) => Promise<void>;
