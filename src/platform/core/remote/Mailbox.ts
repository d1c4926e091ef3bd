import { classes } from '../classes';
import { Functor } from '../Functor';
import { type Hashed, nextHashCode } from '../hash';
import { isPaidTwice, noteRequest } from './answers';
import type { Calls, Role } from './calls';
import { RpcDef } from './RpcDef';
import { RpcInterface } from './RpcInterface';
import type { MethodEntry } from './Schema';

type Caller = (...args: unknown[]) => void;

/** Type of a server object with its calls as methods: `hall: Remote<'Player', 'hall'>`. */
export type Remote<C extends string, R extends Role> = Mailbox & Calls<C, R>;

/** Represents an object on a server. Has a method for each call that the object accepts. */
export class Mailbox implements Hashed {
  /** Subclasses of `Mailbox`. The key consists of the entity class and the server, for example 'Player@hall'. */
  private static readonly _classMap = new Map<string, typeof Mailbox>();

  readonly hashCode = nextHashCode();
  declare readonly methodDefs: ReadonlyMap<string, MethodEntry>;
  private readonly methodMap = new Map<string, Caller>();

  constructor(
    readonly $className: string,
    readonly $server: Role,
    readonly $eid: number,
    readonly $channel: number,
  ) {}

  static createNew<C extends string, R extends Role>(
    className: C,
    server: R,
    eid = 0,
    channel = 0,
  ): Remote<C, R> {
    const key = `${className}@${server}`;
    let type = Mailbox._classMap.get(key);
    if (!type) {
      const defs = RpcDef.getClassMethods(className, server);
      type = class extends Mailbox {};
      Object.defineProperty(type.prototype, 'methodDefs', { value: defs });
      for (const name of defs.keys()) {
        Object.defineProperty(type.prototype, name, {
          get(this: Mailbox) {
            return this.getMethod(name);
          },
        });
      }
      Mailbox._classMap.set(key, type);
    }
    return new type(className, server, eid, channel) as Remote<C, R>;
  }

  /** Removes all subclasses. Called when the schema changes. */
  static reset(): void {
    Mailbox._classMap.clear();
  }

  /** Unused in this project, but kept for extensions. */
  hasMethod(name: string): boolean {
    return this.methodDefs.has(name);
  }

  /** Returns the function that sends a call. If there is no such method, logs an error and returns undefined. */
  getMethod(name: string): Caller | undefined {
    let caller = this.methodMap.get(name);
    if (!caller) {
      const entry = this.methodDefs.get(name);
      if (!entry) {
        RpcInterface.errorLog?.(`RPC method not defined: ${this} ${name}`);
        return undefined;
      }
      caller = (...args) => {
        if (isPaidTwice(entry, args)) return;
        this.callRpcMethod(entry, true, args);
        noteRequest(entry, args);
      };
      this.methodMap.set(name, caller);
    }
    return caller;
  }

  /**
   * Sends a call without waiting for an answer. Errors are logged. `direct` is false for a call that has already waited
   * for `simSendDelayTime`.
   */
  callRpcMethod(entry: MethodEntry, direct: boolean, args: readonly unknown[]): void {
    if (direct) {
      RpcInterface.debugLog?.(`Calling RPC method: ${this} ${entry}`);
      if (RpcInterface.simSendDelayTime >= 0) {
        Functor.delay(() => this.callRpcMethod(entry, false, args), RpcInterface.simSendDelayTime);
        return;
      }
    }
    try {
      const packet = RpcInterface.createRpcPacket(entry.id, this.$eid, this.$channel);
      packet.params = args;
      RpcInterface.sendRpcPacket(packet, this.$channel);
    } catch (failure) {
      RpcInterface.errorLog?.(`Calling RPC method error: ${this} ${entry}\n${(failure as Error).message}`);
    }
  }

  toString(): string {
    return `<Mailbox ${this.$className}@${this.$server}[${this.$channel}] eid=${this.$eid}>`;
  }
}

classes.register('core.Mailbox', Mailbox);
