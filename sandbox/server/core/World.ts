import type { Props } from '#platform/core/remote/calls';
import { type Dial, type Link, type LinkEvents, linkPair } from '#platform/core/remote/link';
import type { Schema } from '#platform/core/remote/Schema';
import { oneLine } from '../../modules';
import type { Entity } from './Entity';
import { SaveFile } from './SaveFile';
import { Session } from './Session';

/**
 * Saved data of the server's game features, by name. The data is saved as JSON, so it can't contain maps, functions or
 * class instances.
 */
export type Areas = Record<string, object>;

/** Saved data of one player. */
export interface Character {
  readonly rid: number;
  readonly account: string;
  readonly svrId: number;
  readonly props: Partial<Props<'Player'>>;
  readonly areas: Areas;
}

export interface WorldOptions {
  readonly schema: Schema;
  readonly log: (line: string) => void;
  /** Folder of the saved state. Without it, the state is only kept in memory. */
  readonly folder?: string;
  /** Whether to delete the saved state at the start. */
  readonly fresh?: boolean;
}

/** The game server: characters, sessions and saved state. */
export class World {
  /** This object itself. Many functions only need an object with a `world`, so they accept a `World`, too. */
  readonly world = this;
  readonly schema: Schema;
  readonly log: (line: string) => void;
  characters = new Map<number, Character>();
  areas: Areas = {};
  readonly sessions = new Set<Session>();
  /** Errors at the login that developers can switch on for tests. */
  readonly refusals = { version: false, name: false };

  readonly #file: SaveFile<{ characters: Character[]; areas: Areas }> | undefined;
  readonly #logged = new Set<string>();
  #lastEid = 1000;

  constructor({ schema, log, folder, fresh }: WorldOptions) {
    this.schema = schema;
    this.log = log;
    if (!folder) return;
    const state = () => ({ characters: [...this.characters.values()], areas: this.areas });
    this.#file = new SaveFile(folder, log, state);
    if (fresh) this.#file.clear();
    this.#file.load(({ characters, areas }) => {
      this.characters = new Map(characters.map(character => [character.rid, character]));
      this.areas = { ...areas };
    });
  }

  /** Delay in milliseconds for packets between the server and a client in the same process. Only used by tests. */
  lag = 0;

  /** Connects a client in the same process: `SocketService.instance.dial = world.dial`. */
  readonly dial: Dial = (_address, events) => {
    let session: Session | undefined;
    let due = 0;
    let waiting = 0;
    let isLost = false;
    /** Runs `step` after the delay. Packets stay in order, even if `lag` becomes smaller. */
    const late = (step: () => void) => {
      if (!this.lag && !waiting) {
        step();
        return;
      }
      due = Math.max(Date.now() + this.lag, waiting ? due : 0);
      waiting++;
      setTimeout(() => {
        waiting--;
        if (!isLost) step();
      }, due - Date.now());
    };
    const slow: LinkEvents = {
      opened: events.opened,
      received: packet => late(() => events.received(packet)),
      closed: () => {
        // Packets that are still delayed when the connection closes are lost.
        isLost = true;
        events.closed();
      },
    };
    const [near, far] = linkPair(slow, {
      opened: () => {
        session = this.welcome(far);
      },
      received: packet => session?.receive(packet),
      closed: () => session && this.dismiss(session),
    });
    return near;
  };

  welcome(link: Link): Session {
    const session = new Session(this, link);
    this.sessions.add(session);
    return session;
  }

  /** Ends a session whose connection is closed. */
  dismiss(session: Session): void {
    if (this.sessions.delete(session)) session.end();
  }

  /** Logs a line, unless the same line was logged before. */
  logOnce(line: string): void {
    if (!this.#logged.has(line)) this.log(line);
    this.#logged.add(line);
  }

  /** Runs `step`, and logs its errors. Used for functions that the server runs without a client's request. */
  attempt(name: string, step: () => void): void {
    try {
      step();
    } catch (failure) {
      this.log(`${name}: ${oneLine(failure)}`);
    }
    this.save();
  }

  nextEid(): number {
    return ++this.#lastEid;
  }

  /** All players who are in the game. */
  get players(): Entity<'Player'>[] {
    return [...this.sessions].flatMap(session => session.player ?? []);
  }

  /** Must be called after each change of the saved state. */
  save(): void {
    this.#file?.saveSoon();
  }

  /** Saves all changes, and returns when they are in the file. */
  saveNow(): void {
    this.#file?.save();
  }

  close(): void {
    for (const session of [...this.sessions]) session.drop();
    this.saveNow();
  }
}
