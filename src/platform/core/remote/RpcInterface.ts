import { classes } from '../classes';
import { PacketError } from './bytes';
import { writeCall } from './packets';
import { RpcDef } from './RpcDef';
import type { MethodEntry } from './Schema';
import { SocketService } from './SocketService';

/** A call that is about to be sent. */
export class RpcPacket {
  params: readonly unknown[] = [];

  constructor(
    readonly entry: MethodEntry,
    readonly eid: number,
  ) {}
}

/** Connects the mailboxes to the socket. There is only one connection, so `_channel` has no effect. */
export class RpcInterface {
  static errorLog: ((...parts: unknown[]) => void) | undefined;
  static debugLog: ((...parts: unknown[]) => void) | undefined;
  /** Delay of outgoing calls in milliseconds, to simulate a slow connection. Negative for no delay. */
  static simSendDelayTime = -1;

  static createRpcPacket(id: number, eid: number, _channel = 0): RpcPacket {
    // The highest byte of the ID is the role that receives the call.
    const entry = RpcDef.schema.method(id & 0xffffff);
    if (entry?.id !== id) throw new PacketError(`unknown call ${id}`);
    return new RpcPacket(entry, eid);
  }

  static sendRpcPacket(packet: RpcPacket, _channel = 0): void {
    SocketService.instance.send(writeCall(packet.entry, packet.eid, packet.params));
  }
}

classes.register('core.RpcInterface', RpcInterface);
