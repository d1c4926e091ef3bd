import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { Functor } from '#platform/core/Functor';
import { GameStatic } from '#ui/GameStatic';

/**
 * Milliseconds until the interface becomes visible again after a step. Without this delay, the interface
 * would flicker between two steps that both hide it.
 */
const RETURN_MS = 100;

export function holdHideUI(): void {
  GameStatic.hideUI++;
  App.dispatch(Events.plotHidUI);
}

export function releaseHideUI(): void {
  GameStatic.hideUI--;
  Functor.delay(() => App.dispatch(Events.plotHidUI), RETURN_MS);
}
