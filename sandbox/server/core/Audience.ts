import type { ClassName, Props } from '#platform/core/remote/calls';
import type { Entity } from './Entity';
import type { Session } from './Session';

/** What a server needs of an object to play with it, whether one client sees it or several do. */
export type Thing<C extends ClassName = any> = Pick<Entity<C>, 'eid' | 'client' | 'props'>;

/** Who sees the objects of a place. A session alone is one, too. */
export interface Viewers {
  create<C extends ClassName>(name: C, props?: Partial<Props<C>>): Thing<C>;
  remove(thing: Thing): void;
}

/** Several clients that see the same objects, under the same numbers. Those who have left see nothing more. */
export class Audience implements Viewers {
  private readonly copies = new Map<Thing, readonly Entity[]>();
  private readonly gone = new Set<Session>();

  constructor(readonly sessions: readonly Session[]) {}

  create<C extends ClassName>(name: C, props: Partial<Props<C>> = {}): Thing<C> {
    const eid = this.sessions[0].world.nextEid();
    const copies = this.sessions.map(session => session.create(name, { ...props }, eid));
    const present = () =>
      copies.filter(({ session }) => !this.gone.has(session) && session.world.sessions.has(session));
    const client = new Proxy({} as Thing<C>['client'], {
      get:
        (_, call: string) =>
        (...values: unknown[]) => {
          for (const copy of present()) (copy.client as any)[call](...values);
        },
    });
    const shared = new Proxy(copies[0].props, {
      set(_, property: string, value) {
        for (const copy of present()) (copy.props as any)[property] = value;
        return true;
      },
    });
    const thing = { eid, client, props: shared };
    this.copies.set(thing, copies);
    return thing;
  }

  /** What one client alone sees of it. */
  copyFor<C extends ClassName>(thing: Thing<C>, session: Session): Entity<C> | undefined {
    return this.copies.get(thing)?.find(copy => copy.session === session) as Entity<C> | undefined;
  }

  /** He goes, and everything goes from his sight. */
  dismiss(session: Session): void {
    this.gone.add(session);
    for (const copy of [...this.copies.values()].flat().reverse()) {
      if (copy.session === session) session.remove(copy);
    }
  }

  remove(thing: Thing): void {
    for (const copy of this.copies.get(thing) ?? []) copy.session.remove(copy);
    this.copies.delete(thing);
  }
}
