import type { Tourist } from './Tourist';

/** A way through one area. `player` is a fresh veteran, and `arrive` brings others. */
export type Road = (
  player: Tourist,
  arrive: (name: string) => Promise<Tourist>,
  /** Ends the server, and starts it again with what it has saved. */
  restart: () => Promise<void>,
) => Promise<void>;
