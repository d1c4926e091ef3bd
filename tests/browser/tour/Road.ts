import type { Tourist } from './Tourist';

/** Plays through one area. `player` has a high level and all functions. `arrive` logs in further players. */
export type Road = (
  player: Tourist,
  arrive: (name: string) => Promise<Tourist>,
  /** Restarts the server with its saved state. */
  restart: () => Promise<void>,
) => Promise<void>;
