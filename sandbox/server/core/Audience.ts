import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import type { Entity } from './Entity';
import type { Session } from './Session';
import type { World } from './World';

/** Entity that one or several clients see. Calls and changed properties are sent to all these clients. */
export interface Thing<C extends ClassName = any> {
  readonly eid: number;
  readonly client: Calls<C, 'client'>;
  readonly props: Props<C>;
}

/** One or several clients that see the same entities. `Session` and `Audience` implement this interface. */
export interface Viewers {
  create<C extends ClassName>(name: C, props?: Partial<Props<C>>): Thing<C>;
  remove(thing: Thing): void;
}

/** Calls whose latest arguments are stored, and sent to clients that join later. */
const LASTING = ['enterScene', 'onLocation', 'onSynHeroInfo', 'syncDeskList'];

/** Entity that several clients see. Each client has its own copy. */
class Shared<C extends ClassName = any> implements Thing<C> {
  readonly copies = new Map<Session, Entity<C>>();
  readonly client: Thing<C>['client'];
  readonly props: Props<C>;
  readonly #told = new Map<string, unknown[]>();

  constructor(
    world: World,
    private readonly name: C,
    private readonly values: Record<string, unknown>,
    readonly eid: number,
  ) {
    const first = new Map(world.schema.classOf(name)!.props.map(prop => [prop.name, prop.first]));
    this.client = new Proxy({} as Thing<C>['client'], {
      get:
        (_, call: string) =>
        (...args: unknown[]) => {
          if (LASTING.includes(call)) this.#told.set(call, args);
          for (const copy of this.copies.values()) (copy.client as any)[call](...args);
        },
    });
    this.props = new Proxy(values, {
      get: (_, property: string) => values[property] ?? first.get(property),
      set: (_, property: string, value) => {
        values[property] = value;
        for (const copy of this.copies.values()) (copy.props as any)[property] = value;
        return true;
      },
    }) as Props<C>;
  }

  showTo(session: Session): void {
    const copy = session.create(this.name, { ...this.values } as Partial<Props<C>>, this.eid);
    this.copies.set(session, copy);
    for (const [call, args] of this.#told) (copy.client as any)[call](...args);
  }

  hideFrom(session: Session): void {
    const copy = this.copies.get(session);
    this.copies.delete(session);
    if (copy) session.remove(copy);
  }
}

/** Several clients that see the same entities with the same IDs. Clients can join and leave at any time. */
export class Audience implements Viewers {
  readonly #things = new Map<Thing, Shared>();
  readonly #sessions = new Set<Session>();

  constructor(
    sessions: readonly Session[],
    private readonly world = sessions[0].world,
  ) {
    for (const session of sessions) this.admit(session);
  }

  create<C extends ClassName>(name: C, props: Partial<Props<C>> = {}): Thing<C> {
    const thing = new Shared<C>(this.world, name, { ...props }, this.world.nextEid());
    this.#things.set(thing, thing);
    for (const session of this.#sessions) thing.showTo(session);
    return thing;
  }

  /** Returns one client's copy of the entity. */
  copyFor<C extends ClassName>(thing: Thing<C>, session: Session): Entity<C> | undefined {
    return this.#things.get(thing)?.copies.get(session) as Entity<C> | undefined;
  }

  /** Adds a client and shows it the existing entities. */
  admit(session: Session): void {
    this.#sessions.add(session);
    for (const thing of this.#things.values()) thing.showTo(session);
  }

  /** Removes a client, and deletes the shared entities on this client. */
  dismiss(session: Session): void {
    this.#sessions.delete(session);
    for (const thing of [...this.#things.values()].reverse()) thing.hideFrom(session);
  }

  remove(thing: Thing): void {
    const shared = this.#things.get(thing);
    this.#things.delete(thing);
    for (const session of this.#sessions) shared?.hideFrom(session);
  }
}
