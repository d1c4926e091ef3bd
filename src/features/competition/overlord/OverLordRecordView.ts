/*
 * Shows the records that the player's component keeps, and names the event that the component
 * dispatches after its records change.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import type { KingFightRecordViewSkin } from './skins';

export interface OverLordRecordView extends PartsOf<typeof KingFightRecordViewSkin> {}

/** Window that lists the latest challenges. */
export class OverLordRecordView extends DialogView {
  static override skin = 'KingFightRecordViewSkin';
  override autoClose = true;
  override commands = [Events.overlordSeatsChanged];

  override update(): void {
    // The component has already sorted the records from new to old, left out those without text,
    // and limited them to ten.
    this.itemList.collection = Player.in?.overLord?.getRecList() ?? [];
  }
}

classes.register('OverLordRecordView', OverLordRecordView);
