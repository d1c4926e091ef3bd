import { classes } from './classes';
import { Functor } from './Functor';
import { GameLog, guarded } from './log';

/** Timeout of a request in milliseconds. */
const PATIENCE = 20_000;

export class HttpManager {
  /**
   * Sends a GET request, then calls the callback once. The callback receives the parsed JSON, the text if `asText` is
   * true, or undefined if the request has failed.
   */
  static get(url: string, callback: (answer: any) => unknown, owner?: unknown, asText = false): void {
    fetch(url, { signal: AbortSignal.timeout(PATIENCE) })
      .then(response => {
        if (!response.ok) throw new Error(`The server answered with status ${response.status}: ${url}`);
        return response.text();
      })
      .then(text => (asText ? text : Functor.parse(text)))
      .catch(failure => GameLog.warning('Request failed', failure))
      .then(answer => guarded(callback, owner, answer));
  }
}

classes.register('core.HttpManager', HttpManager);
