import { classes } from '../classes';
import { Functor } from '../Functor';
import { type Hashed, nextHashCode } from '../hash';
import { noteRequest } from './answers';
import type { Calls, Role } from './calls';
import { RpcDef } from './RpcDef';
import { RpcInterface } from './RpcInterface';
import type { MethodEntry } from './Schema';

type Caller = (...args: unknown[]) => void;

/** A mailbox with the calls of its class: `hall: Remote<'Player', 'hall'>`. */
export type Remote<C extends string, R extends Role> = Mailbox & Calls<C, R>;

/** Stands for one object on a server. It has an operation for each call that the object takes. */
export class Mailbox implements Hashed {
  /** A class of mailboxes for each class and role, by 'Player@hall'. */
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

  /** Forgets what was made from a former schema. */
  static reset(): void {
    Mailbox._classMap.clear();
  }

  /** Nothing in this game asks for it. */
  hasMethod(name: string): boolean {
    return this.methodDefs.has(name);
  }

  getMethod(name: string): Caller | undefined {
    let caller = this.methodMap.get(name);
    if (!caller) {
      const entry = this.methodDefs.get(name);
      if (!entry) {
        RpcInterface.errorLog?.(`RPC method not defined: ${this} ${name}`);
        return undefined;
      }
      caller = (...args) => this.callRpcMethod(entry, true, args);
      this.methodMap.set(name, caller);
    }
    return caller;
  }

  /** Sends a call. Nobody waits for an answer, and a call that can't be sent is only logged. */
  callRpcMethod(entry: MethodEntry, direct: boolean, args: readonly unknown[]): void {
    if (direct) {
      noteRequest(entry);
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
