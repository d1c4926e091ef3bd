import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import { Dump } from '#calls';
import { MAX_PACKET } from '#platform/core/remote/bytes';
import { SOCKET_PATH } from '#platform/core/remote/link';
import type { GameServer, ServerOptions } from '../modules';
import { isStranger } from '../strangers';
import { controls, pages } from './core/area';
import './core/areas';
import { sparingLog } from './core/sparingLog';
import { World } from './core/World';

/** Maximum size of data that a client hasn't received yet, in bytes. If it is exceeded, the client is disconnected. */
const MOST_UNREAD = MAX_PACKET * 4;

/** Starts the game server on the port of the page's HTTP server. */
export function startServer({ http, folder, fresh, log: write }: ServerOptions): GameServer {
  const log = sparingLog(write);
  const world = new World({ schema: Dump.instance, folder, fresh, log });
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: MAX_PACKET * 4,
    // Handles one packet of each client in turn, so that a client with thousands of requests doesn't block the other
    // clients.
    allowSynchronousEvents: false,
  });

  const upgrade = (request: IncomingMessage, stream: Duplex, head: Buffer) => {
    // Without this listener, an error would end the process.
    stream.on('error', () => {});
    const isGame = addressOf(request)[0] === SOCKET_PATH;
    // Vite's sockets use the same event, so connections to other paths than the game's are left to Vite.
    if (!isGame && http.listenerCount('upgrade') > 1) return;
    if (!isGame || isStranger(request)) {
      stream.destroy();
      return;
    }
    sockets.handleUpgrade(request, stream, head, socket => {
      const session = world.welcome({
        send(packet) {
          if (socket.bufferedAmount > MOST_UNREAD) socket.terminate();
          else if (socket.readyState === socket.OPEN) socket.send(packet);
        },
        close: () => socket.close(),
      });
      // Clients never send text. A text message is handled as an empty packet, which is logged as invalid.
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
      if (!page) return next();
      response.statusCode = statusOf(request, controls.has(path));
      if (response.statusCode !== 200) return void response.end();
      const answer = page(new URLSearchParams(query), world);
      const isPage = typeof answer === 'string';
      response.setHeader('content-type', isPage ? 'text/html; charset=utf-8' : 'application/json');
      // Prevents other sites from showing this page in a hidden frame, in which a developer could click a button by
      // mistake.
      response.setHeader('content-security-policy', "frame-ancestors 'none'");
      response.end(isPage ? answer : JSON.stringify(answer));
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

/**
 * Returns the HTTP status of a request. Only pages on this machine are allowed, and requests that change something must
 * use POST.
 */
function statusOf(request: IncomingMessage, isControl: boolean): number {
  const isNear = /^(::ffff:)?127\.|^::1$/.test(request.socket.remoteAddress ?? '');
  if (!isNear || isStranger(request)) return 403;
  return isControl && request.method !== 'POST' ? 405 : 200;
}
