import { classes } from './classes';
import { Functor } from './Functor';
import { GameLog, guarded } from './log';

/** Milliseconds after which a silent server counts as failed, so that callers can try again. */
const PATIENCE = 20_000;

export class HttpManager {
  /** Calls back once with the parsed answer, or with its text; with nothing when the request failed. */
  static get(url: string, callback: (answer: any) => unknown, owner?: unknown, asText = false): void {
    fetch(url, { signal: AbortSignal.timeout(PATIENCE) })
      .then(response => {
        if (!response.ok) throw new Error(`Status ${response.status}`);
        return response.text();
      })
      .then(text => (asText ? text : Functor.parse(text)))
      .catch(failure => GameLog.warning('Request failed', failure))
      .then(answer => guarded(callback, owner, answer));
  }
}

classes.register('core.HttpManager', HttpManager);
