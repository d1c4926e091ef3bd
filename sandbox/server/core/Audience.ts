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

interface Shown {
  /** Any class: the compiler can't tell all of them apart here. */
  readonly name: 'Sprite';
  /** What it was made with, and what has changed since: those who come later see the same. */
  readonly values: Record<string, unknown>;
  copies: readonly Entity[];
}

/** Several clients that see the same objects, under the same numbers. Those who have left see nothing more. */
export class Audience implements Viewers {
  private readonly shown = new Map<Thing, Shown>();
  private sessions: readonly Session[];
  private readonly world: World;

  constructor(sessions: readonly Session[], world = sessions[0].world) {
    this.sessions = sessions;
    this.world = world;
  }

  create<C extends ClassName>(name: C, props: Partial<Props<C>> = {}): Thing<C> {
    const eid = this.world.nextEid();
    const shown: Shown = {
      name: name as 'Sprite',
      values: { ...props },
      copies: this.sessions.map(session => session.create(name, { ...props }, eid)),
    };
    const first = new Map(this.world.schema.classOf(name)!.props.map(prop => [prop.name, prop.first]));
    const present = () => shown.copies.filter(({ session }) => this.world.sessions.has(session));
    const client = new Proxy({} as Thing<C>['client'], {
      get:
        (_, call: string) =>
        (...values: unknown[]) => {
          for (const copy of present()) (copy.client as any)[call](...values);
        },
    });
    const shared = new Proxy(shown.values, {
      get: (values, property: string) => values[property] ?? first.get(property),
      set(values, property: string, value) {
        for (const copy of present()) (copy.props as any)[property] = value;
        values[property] = value;
        return true;
      },
    }) as Props<C>;
    const thing = { eid, client, props: shared };
    this.shown.set(thing, shown);
    return thing;
  }

  /** What one client alone sees of it. */
  copyFor<C extends ClassName>(thing: Thing<C>, session: Session): Entity<C> | undefined {
    return this.shown.get(thing)?.copies.find(copy => copy.session === session) as Entity<C> | undefined;
  }

  /** He comes later, and sees all that is there. */
  admit(session: Session): void {
    this.sessions = [...this.sessions, session];
    for (const [{ eid }, shown] of this.shown) {
      shown.copies = [...shown.copies, session.create(shown.name, { ...shown.values }, eid)];
    }
  }

  /** He goes, and everything goes from his sight. */
  dismiss(session: Session): void {
    this.sessions = this.sessions.filter(each => each !== session);
    for (const shown of [...this.shown.values()].reverse()) {
      for (const copy of shown.copies) if (copy.session === session) session.remove(copy);
      shown.copies = shown.copies.filter(copy => copy.session !== session);
    }
  }

  remove(thing: Thing): void {
    for (const copy of this.shown.get(thing)?.copies ?? []) copy.session.remove(copy);
    this.shown.delete(thing);
  }
}
