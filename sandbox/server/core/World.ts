import type { Props } from '#platform/core/remote/calls';
import { type Dial, type Link, type LinkEvents, linkPair } from '#platform/core/remote/link';
import type { Schema } from '#platform/core/remote/Schema';
import { oneLine } from '../../modules';
import type { Entity } from './Entity';
import { SaveFile } from './SaveFile';
import { Session } from './Session';

/** What areas keep, by their names. Plain data, since it is saved as it stands. */
export type Areas = Record<string, object>;

/** All that is kept of one player. */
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
  /** Where the state is saved. Without one it lives in memory only. */
  readonly folder?: string;
  /** Begin with nothing. */
  readonly fresh?: boolean;
}

/** The game server: its characters, who is connected, and what is kept. */
export class World {
  /** So that it can stand wherever something in it can. */
  readonly world = this;
  readonly schema: Schema;
  readonly log: (line: string) => void;
  characters = new Map<number, Character>();
  areas: Areas = {};
  readonly sessions = new Set<Session>();
  /** Refusals for developers to switch on. */
  readonly refusals = { version: false, name: false };

  private readonly file: SaveFile<{ characters: Character[]; areas: Areas }> | undefined;
  private readonly logged = new Set<string>();
  private lastEid = 1000;

  constructor({ schema, log, folder, fresh }: WorldOptions) {
    this.schema = schema;
    this.log = log;
    if (!folder) return;
    const state = () => ({ characters: [...this.characters.values()], areas: this.areas });
    this.file = new SaveFile(folder, log, state);
    if (fresh) this.file.clear();
    this.file.load(({ characters, areas }) => {
      this.characters = new Map(characters.map(character => [character.rid, character]));
      this.areas = { ...areas };
    });
  }

  /** Milliseconds that its words take to a client in the same process. Tests play with it. */
  lag = 0;

  /** How such a client connects: `SocketService.instance.dial = world.dial`. */
  readonly dial: Dial = (_address, events) => {
    let session: Session | undefined;
    let due = 0;
    let waiting = 0;
    let isLost = false;
    /** In their order, also when the line gets faster. */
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
        // What was still on its way never comes.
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

  /** For a session whose connection is gone. */
  dismiss(session: Session): void {
    if (this.sessions.delete(session)) session.end();
  }

  /** For what would otherwise fill the log. */
  logOnce(line: string): void {
    if (!this.logged.has(line)) this.log(line);
    this.logged.add(line);
  }

  /** A fault in a step that concerns no single client is told to the developer, and stops nothing else. */
  attempt(name: string, step: () => void): void {
    try {
      step();
    } catch (failure) {
      this.log(`${name}: ${oneLine(failure)}`);
    }
    this.save();
  }

  nextEid(): number {
    return ++this.lastEid;
  }

  /** The players in the game now. */
  get players(): Entity<'Player'>[] {
    return [...this.sessions].flatMap(session => session.player ?? []);
  }

  /** Called after everything that may have changed what is kept. */
  save(): void {
    this.file?.saveSoon();
  }

  /** Returns when all changes are in the file. */
  saveNow(): void {
    this.file?.save();
  }

  close(): void {
    for (const session of [...this.sessions]) session.drop();
    this.saveNow();
  }
}
