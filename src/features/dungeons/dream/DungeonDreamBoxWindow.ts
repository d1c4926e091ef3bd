/*
 * Shows the possible drops of the box that was passed as the window's parameter, together with a
 * text about stars and a mark for a claimed box. All values are read from the box in `update`, and
 * nothing is written back to it.
 */
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { listNamedRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { BoxStatus, type FairylandChapterBoxInfo } from './FairylandChapterBoxInfo';
import type { DungeonDreamBoxWindowSkin } from './skins';

const COLUMNS = 3;

export interface DungeonDreamBoxWindow extends PartsOf<typeof DungeonDreamBoxWindowSkin> {}

/** Window with the rewards of a chapter's box, and the number of stars that are missing to open it. */
export class DungeonDreamBoxWindow extends DialogView<FairylandChapterBoxInfo> {
  static override skin = 'DungeonDreamBoxWindowSkin';
  override autoClose = true;

  protected override initUI(): void {
    listNamedRewards(this.itemList, COLUMNS);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.closeBtn, this.close);
    this.itemList.scrollV = 0;
  }

  override update(): void {
    const { params: box } = this;
    // Without a box, the parts keep what they showed before.
    if (!box) return;
    this.itemList.collection = box.dropItemArr;
    const { starNum } = box.fairylandChapterInfo;
    // Clamped at 0, which selects the second text. A box that needs 9 stars has 2 missing at 7
    // stars; at 12 stars the result is 0 and not -3.
    const missing = Math.max(0, box.num - starNum);
    this.starTxt.markup = missing
      ? Msg.getPHE('fairyland_box_reward_star_num_desc', starNum, missing)
      : Msg.getPHE('fairyland_box_reward_star_num_desc_2', starNum);
    show(this.claimedTxt, box.status === BoxStatus.CLAIMED);
  }
}

classes.register('DungeonDreamBoxWindow', DungeonDreamBoxWindow);
