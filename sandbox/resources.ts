import { createHash } from 'node:crypto';
import type { Connect } from 'vite';
import { oneLine } from './modules.ts';
import { isStranger } from './strangers.ts';

export interface Resource {
  type: string;
  body: string | Uint8Array;
}

/**
 * Maximum number of requests at the same time. More are refused, because drawing a picture takes long. The game itself
 * sends fewer.
 */
const MOST_AT_ONCE = 100;

/**
 * Answers requests for paths that start with "/resource/". Unless `keeps` is set, browsers ask again each time, but get
 * the content only if it has changed.
 */
export function resources(
  find: (path: string) => Promise<Resource | undefined>,
  log: (line: string) => void,
  /** Number of seconds for which browsers may keep pictures and sounds without asking again. */
  keeps = 0,
): Connect.NextHandleFunction {
  let underWay = 0;
  return async (request, response, next) => {
    if (!request.url?.startsWith('/resource/')) return next();
    const answer = (status: number, headers = {}) => response.writeHead(status, headers);
    if (request.method !== 'GET' && request.method !== 'HEAD') return answer(405).end();
    if (isStranger(request)) return answer(403).end();
    if (underWay >= MOST_AT_ONCE) return answer(503, { 'Retry-After': 1 }).end();
    const address = request.url.split('?')[0];
    underWay++;
    try {
      const found = await find(decodeURIComponent(address).slice(1));
      if (!found) return answer(404).end();
      const etag = `"${createHash('sha1').update(found.body).digest('hex')}"`;
      const isKept = keeps && address.startsWith('/resource/assets/');
      const headers = { 'Cache-Control': isKept ? `max-age=${keeps}` : 'no-cache', ETag: etag };
      if (request.headers['if-none-match'] === etag) return answer(304, headers).end();
      answer(200, {
        ...headers,
        'Content-Type': found.type,
        'Content-Length': Buffer.byteLength(found.body),
      }).end(request.method === 'GET' ? found.body : undefined);
    } catch (failure) {
      if (failure instanceof URIError) return answer(400).end();
      log(`${address}: ${oneLine(failure)}`);
      answer(500).end();
    } finally {
      underWay--;
    }
  };
}
