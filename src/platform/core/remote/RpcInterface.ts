import { classes } from '../classes';
import { PacketError } from './bytes';
import { writeCall } from './packets';
import { RpcDef } from './RpcDef';
import type { MethodEntry } from './Schema';
import { SocketService } from './SocketService';

/** A call on its way out. */
export class RpcPacket {
  params: readonly unknown[] = [];

  constructor(
    readonly entry: MethodEntry,
    readonly eid: number,
  ) {}
}

/** Between the mailboxes and the socket. */
export class RpcInterface {
  static errorLog: ((...parts: unknown[]) => void) | undefined;
  static debugLog: ((...parts: unknown[]) => void) | undefined;
  /** Milliseconds by which calls go out late, to feel a slow line; negative for none. */
  static simSendDelayTime = -1;

  static createRpcPacket(id: number, eid: number, _channel = 0): RpcPacket {
    const entry = RpcDef.schema.method(id & 0xffffff);
    if (entry?.id !== id) throw new PacketError(`unknown call ${id}`);
    return new RpcPacket(entry, eid);
  }

  static sendRpcPacket(packet: RpcPacket, _channel = 0): void {
    SocketService.instance.send(writeCall(packet.entry, packet.eid, packet.params));
  }
}

classes.register('core.RpcInterface', RpcInterface);
