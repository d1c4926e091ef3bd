import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { Dump } from '../../src/calls';
import { MAX_PACKET } from '../../src/platform/core/remote/bytes';
import { SOCKET_PATH } from '../../src/platform/core/remote/link';
import type { GameServer, ServerOptions } from '../modules';
import { pages } from './core/area';
import './core/areas';
import { World } from './core/World';

/** Attaches the game server to the page's own port. */
export function startServer({ http, folder, fresh, log }: ServerOptions): GameServer {
  const world = new World({ schema: Dump.instance, folder, fresh, log });
  const sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_PACKET * 4 });

  const upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    // Vite's own sockets come this way too.
    if (addressOf(request)[0] !== SOCKET_PATH) return;
    if (isForeign(request)) {
      stream.destroy();
      return;
    }
    sockets.handleUpgrade(request, stream, head, socket => {
      const session = world.welcome({
        send: packet => socket.readyState === socket.OPEN && socket.send(packet),
        close: () => socket.close(),
      });
      // The game sends no texts; an empty packet counts as broken.
      socket.on('message', (data, binary) => session.receive(binary ? (data as Buffer) : new Uint8Array()));
      socket.on('error', failure => log(`A socket failed: ${failure.message}`));
      socket.on('close', () => world.dismiss(session));
    });
  };
  http.on('upgrade', upgrade);

  return {
    handle(request, response, next) {
      const [path, query] = addressOf(request);
      const page = pages.get(path);
      if (!page || isForeign(request)) return next();
      response.setHeader('content-type', 'application/json');
      response.end(JSON.stringify(page(new URLSearchParams(query), world)));
    },
    close() {
      http.off('upgrade', upgrade);
      world.close();
      for (const socket of sockets.clients) socket.terminate();
    },
  };
}

function addressOf(request: IncomingMessage): [path: string, query?: string] {
  return request.url!.split('?') as [string, string?];
}

/** Pages of other sites could otherwise play, and a browser would let them. */
function isForeign({ headers: { origin } }: IncomingMessage): boolean {
  return !!origin && !/^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/.test(origin);
}
