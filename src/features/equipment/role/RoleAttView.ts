/*
 * Dialog that shows the current player's display attributes in a scrolling list. Each update
 * fetches them again, and without a player the list gets undefined in place of a collection.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { RoleAttViewSkin } from './skins';

export interface RoleAttView extends PartsOf<typeof RoleAttViewSkin> {}

/** Lists the player's attributes. */
export class RoleAttView extends DialogView {
  static override skin = 'RoleAttViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.attList.scrollV = 0;
  }

  override update(): void {
    this.attList.collection = Player.in?.props.getDisplayProps();
  }
}

classes.register('RoleAttView', RoleAttView);
