import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import type { Link } from '#platform/core/remote/link';
import { cover, type IncomingCall, readCall, writeCall, writeProps } from '#platform/core/remote/packets';
import type { MethodEntry } from '#platform/core/remote/Schema';
import { oneLine } from '#sandbox/modules';
import { answerOf, followers, joinListeners, leaveListeners } from './area';
import { isBounded } from './bounds';
import { callsBy } from './callsBy';
import { Entity } from './Entity';
import type { Character, World } from './World';

/** One connected client. */
export class Session {
  readonly client: Calls<'Client', 'server'>;
  /** Current step of the login. */
  stage: 'connected' | 'checked' | 'ready' | 'login' = 'connected';
  account: { readonly name: string; readonly svrId: number } | undefined;
  character: Character | undefined;
  player: Entity<'Player'> | undefined;

  readonly #entities = new Map<number, Entity>();
  /** IDs of removed entities. The client may still send calls for them for a moment. */
  readonly #gone = new Set<number>();
  #seed: number | undefined;

  constructor(
    readonly world: World,
    private readonly link: Link,
  ) {
    const methods = world.schema.methodsOf('Client', 'server');
    this.client = callsBy(methods, (entry, args) => this.send(entry, 0, args)) as Calls<'Client', 'server'>;
    const seed = 1 + Math.floor(Math.random() * 2 ** 30);
    this.client.setNetSeed(seed, 0);
    this.#seed = seed;
  }

  /** Creates an entity on the client. */
  create<C extends ClassName>(
    className: C,
    props: Partial<Props<C>> = {},
    eid = this.world.nextEid(),
  ): Entity<C> {
    const type = this.world.schema.classOf(className)!;
    const entity = new Entity<C>(this, type, eid, props);
    this.#entities.set(entity.eid, entity);
    this.client.createEntity(entity.eid, type.id, true, writeProps(type, props));
    return entity;
  }

  remove({ eid }: { readonly eid: number }): void {
    const entity = this.#entities.get(eid);
    if (!entity) return;
    this.#entities.delete(eid);
    this.#gone.add(eid);
    if (this.#gone.size > 500) this.#gone.delete(this.#gone.values().next().value!);
    entity.end();
    this.client.removeEntity(eid);
  }

  /** Ends the connection with a reason. `code` is the ID of a message. */
  refuse(code: number): void {
    this.client.connectError(code);
    this.drop();
  }

  drop(): void {
    this.link.close();
    this.world.dismiss(this);
  }

  send(entry: MethodEntry, eid: number, args: readonly unknown[]): void {
    const packet = writeCall(entry, eid, args);
    if (this.#seed !== undefined) cover(packet, this.#seed);
    this.link.send(packet);
  }

  /** Handles a packet. Invalid packets are only logged. */
  receive(packet: Uint8Array): void {
    const { world } = this;
    if (!world.sessions.has(this)) return;
    let call: IncomingCall;
    try {
      call = readCall(world.schema, packet, false, this.#seed);
    } catch (failure) {
      world.log(`Packet of ${packet.length} bytes dropped: ${(failure as Error).message}`);
      return;
    }
    const { entry, eid, args } = call;
    const type = world.schema.classOf(entry.className)!;
    const name = `${type.name}.${entry.name}`;
    const target = entry.isStatic ? this : this.#entities.get(eid);
    if (!target && this.#gone.has(eid)) return;
    if (target instanceof Entity ? target.type !== type : !target) {
      world.log(`${name} refused: the client has no entity ${eid} of this class`);
      return;
    }
    if (!isBounded(args)) {
      world.log(`${name} refused: a text or list is too long (${packet.length} bytes)`);
      return;
    }
    const answer = answerOf([type.name, ...type.bases], entry.name);
    if (answer) this.run(name, () => answer(target, ...args));
    else world.logOnce(`No area answers ${name}`);
  }

  /** Creates the player's entity, and calls all functions that were registered with `whenJoined`. */
  enter(character: Character): void {
    this.character = character;
    const player = this.create('Player', character.props);
    this.player = player;
    for (const { visit } of joinListeners) this.run('joined', () => visit(player));
  }

  /**
   * Calls the functions that were registered with `follow` for these properties of the player. Must run after the
   * changed properties have been sent.
   */
  tell(entity: Entity, names: Iterable<string>): void {
    if (entity !== this.player) return;
    for (const name of names) {
      for (const follower of followers.get(name) ?? []) this.run(name, () => follower(entity));
    }
  }

  /** Called when the connection has ended. */
  end(): void {
    const { player } = this;
    if (player) for (const visit of leaveListeners) this.run('left', () => visit(player));
    this.player = undefined;
    for (const entity of this.#entities.values()) entity.end();
    this.#entities.clear();
  }

  /** Runs `step`. If it throws an error, logs it and shows it on the client's screen. */
  run(name: string, step: () => void): void {
    try {
      step();
    } catch (failure) {
      this.world.log(`${name}: ${oneLine(failure)}`);
      this.client.recvSvrErr(`${name}: ${(failure as Error).message}`);
    }
    this.world.save();
  }
}
