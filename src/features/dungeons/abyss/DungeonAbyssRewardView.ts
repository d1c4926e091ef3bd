/*
 * Shows the items for a stage's first victory and lets the player claim them. `update` fills the
 * window from the stage in `params` and remembers the item IDs, which `#claim` later needs for the
 * animation into the bag. Whether the claim goes out is decided by `AbyssCon`.
 */
import { BAG_BUTTON } from '#data/ItemFromID_D';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { UISound } from '#ui/UISound';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { AbyssCon } from './AbyssCon';
import type { AbyssItemInfo } from './AbyssItemInfo';
import type { DungeonAbyssRewardViewSkin } from './skins';

const COLUMNS = 3;

export interface DungeonAbyssRewardView extends PartsOf<typeof DungeonAbyssRewardViewSkin> {}

/** Window with the award for the first victory in a stage. */
export class DungeonAbyssRewardView extends DialogView<AbyssItemInfo> {
  static override skin = 'DungeonAbyssRewardViewSkin';
  override autoClose = true;
  /**
   * IDs of the items last put in the list, kept so that the animation matches what was shown.
   */
  #itemIds: number[] = [];

  protected override initUI(): void {
    listNamedRewards(this.itemList, COLUMNS);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.#claim, UISound.OPEN_BOX);
  }

  override update(): void {
    const { params: stage } = this;
    if (!stage) return;
    show(this.receivedImg, stage.hasReceive);
    show(this.sureBtn, !stage.hasReceive);
    this.subTitle.text = Msg.getPHE('msg_abyss_reward_title', stage.name);
    const items = stage.firstItems;
    if (items.length) {
      this.#itemIds = items.map(({ id }) => id);
      this.itemList.collection = items;
      this.itemList.scrollV = 0;
    }
    // For a best stage of 4, stage 4 gets the label for claiming, but stage 5 only the one for
    // confirming.
    const isReached = stage.id <= (Player.in?.maxAbyssDungeonId ?? 0);
    this.sureBtn.label = Msg.getPHE(isReached ? 'get_item_and_quit' : 'common_alert_sure_sure');
  }

  #claim(): void {
    // The animation starts when the request is sent, without waiting for the server's answer. For
    // a stage not yet reached nothing is sent, and the `false` suppresses the message.
    if (this.params && AbyssCon.in?.reqGetAbyssDungeonFirstAward(this.params.id, false)) {
      App.dispatch(Events.itemsFly, { itemIds: this.#itemIds, toUI: BAG_BUTTON });
      this.#itemIds = [];
    }
    // Closes in either case, so for an unreached stage the button simply dismisses the window.
    this.close();
  }
}

classes.register('DungeonAbyssRewardView', DungeonAbyssRewardView);
