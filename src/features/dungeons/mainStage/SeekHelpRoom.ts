/*
 * Runs the client's side of a fight for another player. Creating the room closes the help windows,
 * and both outcomes go through `end`, which hands the result to the scene manager.
 */
import { ItemUtils } from '#data/ItemUtils';
import { classes, reach, use } from '#platform/core/classes';
import type { Props, Struct } from '#platform/core/remote/calls';
import { RRoom } from '#scene/RRoom';
import { UI } from '#ui/UI';

/** The fight in which one player helps another through his round. */
export interface SeekHelpRoom extends Props<'SeekHelpRoom'> {}
export class SeekHelpRoom extends RRoom {
  override onCreate(): void {
    super.onCreate();
    UI.in.closeUI('StageHelpWindowView');
    UI.in.closeUI('StageHelpView');
  }

  onPass(items: readonly Struct<'ItemInfo'>[]): void {
    this.end(1, items);
    reach('PlatformUtils')?.postGameLog(6);
  }

  onFail(): void {
    // Passes no items, so the drops are decoded from an empty list.
    this.end(2);
  }

  /**
   * `result` is 1 for a victory and 2 for a defeat.
   */
  private end(result: number, items: readonly Struct<'ItemInfo'>[] = []): void {
    this.waiting = true;
    const drops = ItemUtils.decodeDropItems(items);
    use('SceneManager')?.battleOver(this.$eid, this.sceneType, this.battleId, result, drops);
  }
}

classes.register('SeekHelpRoom', SeekHelpRoom);
declare module '#platform/core/classes' {
  interface Classes {
    SeekHelpRoom: typeof SeekHelpRoom;
  }
}
