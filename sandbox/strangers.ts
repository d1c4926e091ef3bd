import type { IncomingMessage } from 'node:http';
import type { Connect } from 'vite';

const THIS_MACHINE = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/**
 * Whether another page than the game's own asks: one of another site, or of another program on this machine.
 * Browsers name the origin wherever they let pages read the answer, and the relation of both at every request.
 * What isn't a browser names neither.
 */
export function isStranger({ headers }: IncomingMessage): boolean {
  const { host = '', origin } = headers;
  // Another site's name may lead to this machine, and its page then has the same origin as ours.
  if (!THIS_MACHINE.test(host)) return true;
  if (origin !== undefined && origin.replace(/^https?:\/\//, '') !== host) return true;
  return !['same-origin', 'none', undefined].includes(headers['sec-fetch-site'] as string | undefined);
}

const PAGE = /^\/([\w-]+\.html)?(\?|$)/;

/**
 * The development server offers more than the game: one of its addresses opens an editor here. Links on other pages
 * may lead to a page of the game, and to nothing else.
 */
export const keepStrangersOut: Connect.NextHandleFunction = (request, response, next) => {
  const { host = '', 'sec-fetch-dest': destination } = request.headers;
  const isLink = THIS_MACHINE.test(host) && destination === 'document' && PAGE.test(request.url ?? '');
  if (isLink || !isStranger(request)) return next();
  response.statusCode = 403;
  response.end();
};
