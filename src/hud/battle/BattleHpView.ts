import type { Room } from '#scene/Room';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';

/**
 * Base class for views with several health bars. Updated when the units or players in the room have changed.
 */
export abstract class BattleHpView extends View {
  override touchEnabled = false;
  override touchChildren = false;

  override command(): void {
    this.later(this.update);
  }

  override update(): void {
    const room = SceneManager.in.room;
    if (room) this.show(room);
  }

  protected abstract show(room: Room): void;
}
