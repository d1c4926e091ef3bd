/*
 * Shows the first entries of the current room's `itemList` in a dialog. The window stores no
 * rewards itself, but reads them from the room in `update`.
 */
import * as Events from '#framework/events';
import { classes, isA } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { SceneManager } from '#scene/SceneManager';
import { UIView } from '#ui/UIView';
import { SHOWN_AWARDS } from './DemonSlayRecordItem';
import type { PainkillerRewardViewSkin } from './skins';

export interface DemonSlayRewardView extends PartsOf<typeof PainkillerRewardViewSkin> {}

/** Window with the rewards for the bosses that the player has killed most recently. */
export class DemonSlayRewardView extends UIView {
  static override skin = 'PainkillerRewardViewSkin';
  override layerIndex = Layer.DIALOG;
  override autoClose = true;
  override commands = [Events.demonRewardAdded];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.close);
  }

  override update(): void {
    const room = SceneManager.in.room;
    // `slice` takes entries from the front, so the latest kills appear only if the room puts new
    // ones there. Of 7 entries, it shows those at index 0 to 4. In a different room, the list
    // keeps its former collection.
    if (isA(room, 'CutSoulRoom')) this.recordList.collection = room.itemList.slice(0, SHOWN_AWARDS);
  }
}

classes.register('DemonSlayRewardView', DemonSlayRewardView);
