import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { GameService } from '#platform/core/remote/GameService';

/** Milliseconds in which the server has to answer. Slow phone networks need several seconds. */
const PATIENCE = 8000;
/**
 * If the timer for the answer fires more than this number of milliseconds late, the page was in the background. The client
 * then asks again instead of disconnecting.
 */
const LATE = 1000;

/** Functions to call for the next answers of the server. */
let questions: (() => void)[] = [];

/**
 * Calls `onAnswer` when the server has handled all requests that were sent so far. If the server doesn't answer, ends the
 * connection, because a socket can close without an event. Sends `reqEncounterAward`: the server always answers this
 * request, which changes nothing, and it handles requests in order.
 */
export function askServer(onAnswer: () => void = () => {}): void {
  const player = use('Player');
  if (!player || !GameService.connected) {
    onAnswer();
    return;
  }
  const deadline = Date.now() + PATIENCE;
  const timer = Functor.delay(() => {
    // The first question still waits for its answer, which calls `onAnswer`.
    if (Date.now() - deadline > LATE) askServer();
    else GameService.disconnect();
  }, PATIENCE);
  questions.push(() => {
    clearTimeout(timer);
    onAnswer();
  });
  player.hall.reqEncounterAward();
}

/** Called when the connection has ended. */
export function endQuestions(): void {
  const open = questions;
  questions = [];
  for (const end of open) end();
}

App.addL(Events.ladderAwardKnown, () => questions.shift()?.());
