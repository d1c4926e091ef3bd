import { readCall } from '#platform/core/remote/packets';
import { answerOf } from './area';
import type { Entity } from './Entity';
import type { Session } from './Session';
import type { Character, World } from './World';

/**
 * Second player for tests. Has no client; the server's calls are recorded.
 *
 *   const guest = new Guest(world, '小红');
 *   guest.ask('sendMsg', 2, '你好');
 *   expect(guest.told('onSendMsg')).toEqual([…]);
 */
export class Guest {
  readonly character: Character;
  #session!: Session;
  #calls: { readonly name: string; readonly args: unknown[] }[] = [];

  constructor(
    private readonly world: World,
    name: string,
    props: Character['props'] = {},
  ) {
    const rid = Math.max(100_000, ...world.characters.keys()) + 1;
    const own = { rid, svrId: 1, name, sex: 1, job: 1, ...props };
    this.character = { rid, account: `guest ${rid}`, svrId: 1, props: own, areas: {} };
    world.characters.set(rid, this.character);
    this.enter();
  }

  get rid(): number {
    return this.character.rid;
  }
  get player(): Entity<'Player'> {
    return this.#session.player!;
  }

  enter(): void {
    const { world } = this;
    let seed: number | undefined;
    this.#session = world.welcome({
      send: packet => {
        const { entry, args } = readCall(world.schema, packet.slice(), true, seed);
        if (entry.name === 'setNetSeed') seed = args[0] as number;
        this.#calls.push({ name: entry.name, args });
      },
      close() {},
    });
    this.#session.enter(this.character);
  }

  leave(): void {
    this.world.dismiss(this.#session);
  }

  ask(name: string, ...args: unknown[]): void {
    answerOf(['Player'], name)!(this.player, ...args);
  }

  /** Sends a request and returns the arguments of the answer. */
  answerTo(request: string, answer: string, ...args: unknown[]): any[] {
    this.told(answer);
    this.ask(request, ...args);
    return this.told(answer)[0];
  }

  /** Returns and removes all recorded calls. */
  toldAll(): readonly { readonly name: string; readonly args: unknown[] }[] {
    return this.#calls.splice(0);
  }

  /** Returns and removes the recorded calls with this name, as lists of arguments. */
  told(name: string): unknown[][] {
    const found = this.#calls.filter(call => call.name === name).map(({ args }) => args);
    this.#calls = this.#calls.filter(call => call.name !== name);
    return found;
  }

  forget(): void {
    this.#calls = [];
  }
}
