import { guarded } from '../log';
import type { Packet } from './packets';

/** One connection to a server, whatever carries it. */
export interface Link {
  send(packet: Packet): void;
  close(): void;
}

/** What a link reports, always in a task of its own. */
export interface LinkEvents {
  opened(): void;
  received(packet: Uint8Array): void;
  /** Once, whoever closed it, also when it never opened. */
  closed(): void;
}

export type Dial = (address: string, events: LinkEvents) => Link;

/** The path that the game's sockets share, beside whatever else a server offers. */
export const SOCKET_PATH = '/game';

export const dialWebSocket: Dial = (address, events) => {
  const socket = new WebSocket(address);
  socket.binaryType = 'arraybuffer';
  socket.onopen = () => events.opened();
  socket.onclose = () => events.closed();
  // Texts are none of ours; a packet without bytes is dropped as broken.
  socket.onmessage = ({ data }) =>
    events.received(data instanceof ArrayBuffer ? new Uint8Array(data) : new Uint8Array());
  return {
    send: packet => socket.readyState === WebSocket.OPEN && socket.send(packet),
    close: () => socket.close(),
  };
};

/**
 * Two ends in one process. As with a real socket, every packet arrives as a copy, in order, in a later task.
 */
export function linkPair(near: LinkEvents, far: LinkEvents): [near: Link, far: Link] {
  let queue: (() => void)[] = [];
  let open = true;
  const later = (step: () => void) => {
    if (queue.push(step) === 1) setTimeout(deliver);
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
