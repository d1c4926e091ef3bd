import type { IncomingMessage } from 'node:http';
import type { Connect } from 'vite';

const THIS_MACHINE = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/**
 * Whether a request comes from a page other than the game's own: from another site, or from another program on this
 * machine. Checks the headers that browsers send. Other programs don't send them and are accepted.
 */
export function isStranger({ headers }: IncomingMessage): boolean {
  const { host = '', origin } = headers;
  // A foreign host name can point to this machine. Its pages would have the same origin.
  if (!THIS_MACHINE.test(host)) return true;
  if (origin !== undefined && origin.replace(/^https?:\/\//, '') !== host) return true;
  return !['same-origin', 'none', undefined].includes(headers['sec-fetch-site'] as string | undefined);
}

const PAGE = /^\/([\w-]+\.html)?(\?|$)/;

/**
 * Blocks requests from other sites, except for links to the game's pages. The development server can do more than serve
 * the game: one of its paths opens an editor.
 */
export const keepStrangersOut: Connect.NextHandleFunction = (request, response, next) => {
  const { host = '', 'sec-fetch-dest': destination } = request.headers;
  const isLink = THIS_MACHINE.test(host) && destination === 'document' && PAGE.test(request.url ?? '');
  if (isLink || !isStranger(request)) return next();
  response.statusCode = 403;
  response.end();
};
