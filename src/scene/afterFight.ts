import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { isA, use } from '#platform/core/classes';

/** Whether the player is in a fight that he has entered. In the main stage heroes fight by themselves. */
export function isFighting(): boolean {
  const room = use('SceneManager')?.room;
  return !!room && !isA(room, 'MainRoom');
}

/** For windows that nobody has asked for: a fight under way ends before they open. A new login begins without them. */
export function afterFight(open: () => void): void {
  if (!isFighting()) {
    open();
    return;
  }
  const player = use('Player');
  const wait = () => {
    const isHere = use('Player') === player;
    if (isHere && isFighting()) return;
    App.removeL(Events.sceneLoading, wait);
    if (isHere) open();
  };
  App.addL(Events.sceneLoading, wait);
}
