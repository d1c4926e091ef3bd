import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import type { Entity } from './Entity';
import type { Session } from './Session';
import type { World } from './World';

/** What a server needs of an object to play with it, whether one client sees it or several do. */
export interface Thing<C extends ClassName = any> {
  readonly eid: number;
  readonly client: Calls<C, 'client'>;
  readonly props: Props<C>;
}

/** Who sees the objects of a place. A session alone is one, too. */
export interface Viewers {
  create<C extends ClassName>(name: C, props?: Partial<Props<C>>): Thing<C>;
  remove(thing: Thing): void;
}

/** Calls that still hold for whoever comes later. */
const LASTING = ['enterScene', 'onLocation', 'onSynHeroInfo', 'syncDeskList'];

/** One object, with a copy for each client. */
class Shared<C extends ClassName = any> implements Thing<C> {
  readonly copies = new Map<Session, Entity<C>>();
  readonly client: Thing<C>['client'];
  readonly props: Props<C>;
  private readonly told = new Map<string, unknown[]>();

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
          if (LASTING.includes(call)) this.told.set(call, args);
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
    for (const [call, args] of this.told) (copy.client as any)[call](...args);
  }

  hideFrom(session: Session): void {
    const copy = this.copies.get(session);
    this.copies.delete(session);
    if (copy) session.remove(copy);
  }
}

/** Several clients that see the same objects, under the same numbers. They may come and go. */
export class Audience implements Viewers {
  private readonly things = new Map<Thing, Shared>();
  private readonly sessions = new Set<Session>();

  constructor(
    sessions: readonly Session[],
    private readonly world = sessions[0].world,
  ) {
    for (const session of sessions) this.admit(session);
  }

  create<C extends ClassName>(name: C, props: Partial<Props<C>> = {}): Thing<C> {
    const thing = new Shared<C>(this.world, name, { ...props }, this.world.nextEid());
    this.things.set(thing, thing);
    for (const session of this.sessions) thing.showTo(session);
    return thing;
  }

  /** What one client alone sees of it. */
  copyFor<C extends ClassName>(thing: Thing<C>, session: Session): Entity<C> | undefined {
    return this.things.get(thing)?.copies.get(session) as Entity<C> | undefined;
  }

  /** He comes, and sees all that is there already. */
  admit(session: Session): void {
    this.sessions.add(session);
    for (const thing of this.things.values()) thing.showTo(session);
  }

  /** He goes, and everything goes from his sight. */
  dismiss(session: Session): void {
    this.sessions.delete(session);
    for (const thing of [...this.things.values()].reverse()) thing.hideFrom(session);
  }

  remove(thing: Thing): void {
    const shared = this.things.get(thing);
    this.things.delete(thing);
    for (const session of this.sessions) shared?.hideFrom(session);
  }
}
