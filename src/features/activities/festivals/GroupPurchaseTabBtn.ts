/*
 * Labels a tab with the name of its tier and ties the tab's red point to the claimable rewards of
 * that tier.
 */
import { classes } from '#platform/core/classes';
import { TAB_CORNER, TabBarItem2 } from '#ui/widgets/tabs/TabBarItem2';

const RED_POINT = 32_009;

/** Tab for one tier of a group purchase. */
export class GroupPurchaseTabBtn extends TabBarItem2 {
  override updateLabel(): void {
    this.labelDisplay.text = (this.data as { tabName?: string } | undefined)?.tabName ?? '';
  }

  override redPoint(): void {
    const record = this.data;
    // `hasReward` reads `this`, so the record is passed along with it.
    if (record) this.regRed(this, RED_POINT, record.hasReward, record, [], ...TAB_CORNER);
    else this.unregRed(this);
  }
}

classes.register('GroupPurchaseTabBtn', GroupPurchaseTabBtn);
