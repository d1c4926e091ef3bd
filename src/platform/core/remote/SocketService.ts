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

/** The connection to the game server: opens it, covers and sends packets, hands received calls on. */
export class SocketService {
  static readonly instance = new SocketService();

  /** Off, a failure in a handler is thrown again in a later task, where the page's own reports see it. */
  catchRecvErrors = true;
  /** Set by the server once the socket is open, gone with the connection. */
  encryptSeed: number | undefined;
  /** How a socket is opened. The sandbox in the same process has a way of its own. */
  dial: Dial = dialWebSocket;
  /** Who gets the server's calls. */
  onCall: ((call: IncomingCall) => void) | undefined;

  /** The open or opening connection. */
  private connection: Connection | undefined;
  private isInBurst = false;

  get connected(): boolean {
    return !!this.connection?.open;
  }

  /** Does nothing while a connection is open or being opened. */
  connect(): void {
    if (this.connection) return;
    const connection: Connection = { open: false };
    this.connection = connection;
    // What a former connection still has to say is of no interest.
    const current = () => this.connection === connection;
    const events: LinkEvents = {
      opened: () => {
        if (!current()) return;
        connection.open = true;
        if (SocketInterface.onConnect) guarded(SocketInterface.onConnect, undefined);
      },
      received: packet => current() && this.receive(packet),
      closed: () => current() && this.end(),
    };
    const scheme = GameConfig.WS_TYPE ? 'wss' : 'ws';
    try {
      connection.link = this.dial(
        `${scheme}://${GameConfig.SVR_HOST}:${GameConfig.SVR_PORT}${SOCKET_PATH}`,
        events,
      );
    } catch (failure) {
      // The browser refuses the address.
      SocketInterface.errorLog?.(failure);
      setTimeout(events.closed);
    }
  }

  disconnect(): void {
    const link = this.connection?.link;
    if (!link) return;
    link.close();
    this.end();
  }

  send(packet: Packet): void {
    const { connection } = this;
    if (!connection?.open) {
      SocketInterface.debugLog?.('Not connected: a call is dropped');
      return;
    }
    // Without CTX_PACKET the traffic stays readable for developers.
    if (this.encryptSeed !== undefined && GameConfig.CTX_PACKET) cover(packet, this.encryptSeed);
    connection.link?.send(packet);
  }

  /** Calls come in bursts, a packet each. What they bring to the screen is prepared once, behind the last. */
  private prepareBehindBurst(): void {
    if (this.isInBurst) return;
    this.isInBurst = true;
    setTimeout(() => {
      this.isInBurst = false;
      prepareFrame();
    });
  }

  /** A packet that can't be read costs one line in the log and nothing else. */
  receive(packet: Uint8Array): void {
    this.prepareBehindBurst();
    let call: IncomingCall;
    try {
      call = readCall(RpcDef.schema, packet, true, this.encryptSeed);
    } catch (failure) {
      SocketInterface.errorLog?.(`Packet of ${packet.length} bytes dropped: ${(failure as Error).message}`);
      return;
    }
    this.onCall?.(call);
  }

  /** Calls a handler by name, where there is one. Its failure does not stop what comes behind it. */
  run(owner: object, name: string, args: readonly unknown[]): void {
    const handler = (owner as Record<string, unknown>)[name];
    if (typeof handler !== 'function') return;
    try {
      handler.apply(owner, args);
    } catch (failure) {
      // Raw blocks are read by the handlers.
      if (failure instanceof PacketError) SocketInterface.errorLog?.(`${name} dropped: ${failure.message}`);
      else if (this.catchRecvErrors) GameLog.error(failure);
      else
        setTimeout(() => {
          throw failure;
        });
    }
  }

  private end(): void {
    this.connection = undefined;
    this.encryptSeed = undefined;
    if (SocketInterface.onDisconnect) guarded(SocketInterface.onDisconnect, undefined);
  }
}

classes.register('core.SocketService', SocketService);
