import { classes } from '../classes';
import { prepareFrame } from '../frame';
import { GameConfig } from '../GameConfig';
import { GameLog, guarded } from '../log';
import { PacketError } from './bytes';
import { type Dial, dialWebSocket, type Link, type LinkEvents, SOCKET_PATH } from './link';
import { cover, type IncomingCall, type Packet, readCall } from './packets';
import { RpcDef } from './RpcDef';
import { SocketInterface } from './SocketInterface';

interface Connection {
  link?: Link;
  open: boolean;
}

/** The connection to the game server. Sends packets, and passes received calls to `onCall`. */
export class SocketService {
  static readonly instance = new SocketService();

  /**
   * If false, exceptions of handlers are thrown again asynchronously, so that the page's error handler
   * reports them.
   */
  catchRecvErrors = true;
  /**
   * Seed for the encryption of packets. Undefined until the server has sent a seed, and after the connection has ended.
   */
  encryptSeed: number | undefined;
  /**
   * Function that opens the connection. Replaced by another function if the development server (`sandbox/`) runs in the
   * same process as the client.
   */
  dial: Dial = dialWebSocket;
  /** Called for each call of the server. */
  onCall: ((call: IncomingCall) => void) | undefined;

  /** The current connection, open or being opened. */
  #connection: Connection | undefined;
  /** True if `prepareFrame` will be called after the current burst of calls. */
  #isInBurst = false;

  get connected(): boolean {
    return !!this.#connection?.open;
  }

  /** Opens a connection, unless one is open or being opened. */
  connect(): void {
    if (this.#connection) return;
    const connection: Connection = { open: false };
    this.#connection = connection;
    // Events of previous connections are ignored.
    const isCurrent = () => this.#connection === connection;
    const events: LinkEvents = {
      opened: () => {
        if (!isCurrent()) return;
        connection.open = true;
        if (SocketInterface.onConnect) guarded(SocketInterface.onConnect, undefined);
      },
      received: packet => {
        if (isCurrent()) this.receive(packet);
      },
      closed: () => {
        if (isCurrent()) this.#end();
      },
    };
    const scheme = GameConfig.WS_TYPE ? 'wss' : 'ws';
    try {
      connection.link = this.dial(
        `${scheme}://${GameConfig.SVR_HOST}:${GameConfig.SVR_PORT}${SOCKET_PATH}`,
        events,
      );
    } catch (failure) {
      // `dial` throws if the browser refuses the address.
      SocketInterface.errorLog?.(failure);
      setTimeout(events.closed);
    }
  }

  disconnect(): void {
    const link = this.#connection?.link;
    if (!link) return;
    link.close();
    this.#end();
  }

  send(packet: Packet): void {
    const connection = this.#connection;
    if (!connection?.open) {
      SocketInterface.debugLog?.('The call is dropped, because there is no connection');
      return;
    }
    if (this.encryptSeed !== undefined && GameConfig.CTX_PACKET) cover(packet, this.encryptSeed);
    connection.link?.send(packet);
  }

  /** Prepares the next frame once for all calls that arrive together. Each call comes in its own packet. */
  #prepareAfterBurst(): void {
    if (this.#isInBurst) return;
    this.#isInBurst = true;
    setTimeout(() => {
      this.#isInBurst = false;
      prepareFrame();
    });
  }

  /** Reads a packet and runs its call. Invalid packets are logged and dropped. */
  receive(packet: Uint8Array): void {
    this.#prepareAfterBurst();
    let call: IncomingCall;
    try {
      call = readCall(RpcDef.schema, packet, true, this.encryptSeed);
    } catch (failure) {
      SocketInterface.errorLog?.(`Packet of ${packet.length} bytes dropped: ${(failure as Error).message}`);
      return;
    }
    this.onCall?.(call);
  }

  /** Calls the handler with this name, if there is one. Exceptions are logged, so that later calls still run. */
  run(owner: object, name: string, args: readonly unknown[]): void {
    const handler = (owner as Record<string, unknown>)[name];
    if (typeof handler !== 'function') return;
    try {
      handler.apply(owner, args);
    } catch (failure) {
      // A handler throws a `PacketError` if it reads an invalid raw block.
      if (failure instanceof PacketError)
        SocketInterface.errorLog?.(`Call of ${name} dropped: ${failure.message}`);
      else if (this.catchRecvErrors) GameLog.error(failure);
      else
        setTimeout(() => {
          throw failure;
        });
    }
  }

  #end(): void {
    this.#connection = undefined;
    this.encryptSeed = undefined;
    if (SocketInterface.onDisconnect) guarded(SocketInterface.onDisconnect, undefined);
  }
}

classes.register('core.SocketService', SocketService);
