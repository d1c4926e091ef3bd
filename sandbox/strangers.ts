import type { IncomingMessage } from 'node:http';
import type { Connect } from 'vite';

const THIS_MACHINE = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/**
 * Returns whether a request comes from a page that doesn't belong to the game. This can be a page on another site, or
 * on another port of this computer. Programs other than browsers send neither `origin` nor `sec-fetch-site`, so their
 * requests are accepted.
 */
export function isStranger({ headers }: IncomingMessage): boolean {
  const { host = '', origin } = headers;
  // Refuses requests with a host name that isn't in `THIS_MACHINE`. Other sites can have a name that leads to this
  // computer, and `origin` would then match `host`.
  if (!THIS_MACHINE.test(host)) return true;
  if (origin !== undefined && origin.replace(/^https?:\/\//, '') !== host) return true;
  return !['same-origin', 'none', undefined].includes(headers['sec-fetch-site'] as string | undefined);
}

const PAGE = /^\/([\w-]+\.html)?(\?|$)/;

/**
 * Refuses requests from other sites. Only links to the game's pages are allowed. This protects the computer, because
 * the development server can do more than serve the game: for example, one of its paths opens an editor.
 */
export const keepStrangersOut: Connect.NextHandleFunction = (request, response, next) => {
  const { host = '', 'sec-fetch-dest': destination } = request.headers;
  const isLink = THIS_MACHINE.test(host) && destination === 'document' && PAGE.test(request.url ?? '');
  if (isLink || !isStranger(request)) return next();
  response.statusCode = 403;
  response.end();
};
