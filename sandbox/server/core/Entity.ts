import { TimerOwner } from '#platform/core/entity/TimerOwner';
import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import { writeProps } from '#platform/core/remote/packets';
import type { ClassEntry } from '#platform/core/remote/Schema';
import { callsBy } from './callsBy';
import type { Session } from './Session';
import type { Character, World } from './World';

/** Entity of one client. Its timers end when it is removed. */
export class Entity<C extends ClassName = any> extends TimerOwner {
  readonly client: Calls<C, 'client'>;
  /** Changed properties are sent before the next call to the client, or at the end of the current task. */
  readonly props: Props<C>;

  readonly #changed = new Set<string>();

  constructor(
    readonly session: Session,
    readonly type: ClassEntry,
    readonly eid: number,
    private readonly values: Record<string, unknown>,
  ) {
    super();
    this.client = callsBy(this.world.schema.methodsOf(type.name, 'client'), (entry, args) => {
      const changed = this.#sendProps();
      session.send(entry, eid, args);
      // Must run after `session.send`, because the functions that `tell` calls could change `args`.
      session.tell(this, changed);
    }) as Calls<C, 'client'>;

    const first = new Map(type.props.map(prop => [prop.name, prop.first]));
    this.props = new Proxy(values, {
      get: (_, name: string) => values[name] ?? first.get(name),
      set: (_, name: string, value) => {
        if ((values[name] ?? first.get(name)) === value) return true;
        // Throws immediately if the value doesn't fit the property's type.
        writeProps(type, { [name]: value });
        values[name] = value;
        if (!this.#changed.size) queueMicrotask(() => this.session.tell(this, this.#sendProps()));
        this.#changed.add(name);
        return true;
      },
    }) as Props<C>;
  }

  get world(): World {
    return this.session.world;
  }

  /** Returns the character of the player whose client has this entity. */
  get character(): Character {
    return this.session.character!;
  }

  end(): void {
    this.#changed.clear();
    this.endTimers();
  }

  /** Sends all changed properties and returns their names. */
  #sendProps(): string[] {
    if (!this.#changed.size) return [];
    const changed = Object.fromEntries([...this.#changed].map(name => [name, this.values[name]]));
    this.#changed.clear();
    this.session.client.syncProperty(writeProps(this.type, changed, this.eid));
    this.world.save();
    return Object.keys(changed);
  }
}
