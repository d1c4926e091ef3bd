import { guarded } from '../log';
import type { Packet } from './packets';

/** A connection to a server, through a socket or in the same process. */
export interface Link {
  send(packet: Packet): void;
  close(): void;
}

/** Events of a link. They are always raised asynchronously. */
export interface LinkEvents {
  opened(): void;
  received(packet: Uint8Array): void;
  /** Called once, whichever side closed the connection, and also if it couldn't be opened. */
  closed(): void;
}

export type Dial = (address: string, events: LinkEvents) => Link;

/** Path of the game's sockets on the server. */
export const SOCKET_PATH = '/game';

export const dialWebSocket: Dial = (address, events) => {
  const socket = new WebSocket(address);
  socket.binaryType = 'arraybuffer';
  socket.onopen = () => events.opened();
  socket.onclose = () => events.closed();
  // The game only sends binary messages. A text message becomes an empty packet, which is dropped as invalid.
  socket.onmessage = ({ data }) =>
    events.received(data instanceof ArrayBuffer ? new Uint8Array(data) : new Uint8Array());
  return {
    send(packet) {
      if (socket.readyState === WebSocket.OPEN) socket.send(packet);
    },
    close: () => socket.close(),
  };
};

/**
 * Connects a client and a server in the same process. As with a real socket, packets are copied, and arrive in
 * order and asynchronously.
 */
export function linkPair(near: LinkEvents, far: LinkEvents): [near: Link, far: Link] {
  let queue: (() => void)[] = [];
  let open = true;
  const later = (step: () => void) => {
    queue.push(step);
    if (queue.length === 1) setTimeout(deliver);
  };
  const deliver = () => {
    const steps = queue;
    queue = [];
    for (const step of steps) guarded(step, undefined);
  };
  const end = (events: LinkEvents): Link => ({
    send(packet) {
      if (!open) return;
      const copy = packet.slice();
      later(() => events.received(copy));
    },
    close() {
      if (!open) return;
      open = false;
      later(() => {
        near.closed();
        far.closed();
      });
    },
  });
  later(() => {
    far.opened();
    near.opened();
  });
  return [end(far), end(near)];
}
